#include "minigames/choosing/mgSwapItemsBase.h"
#include "puzzles/FramedPuzzle.h"
#include "puzzles/mothers/MothersShared.h"

namespace {
constexpr char MISSING_PICTURE[] = "item_picture_1";
constexpr char WALL[] = "*background*";
constexpr char HINT_GAP[] = "$ID_HINT_MOTHERS_PAINTINGS_GAP";
constexpr int PICTURES = 4;
constexpr int PAGE_OF_BANNERS = 2;

const PuzzleTable TABLE = {
    .items = {{.name = "Mothers_RepairedFrame",
               .added = {PuzzleFlag::Level, "Picture1_Added"},
               .mirror = {PuzzleFlag::Chapter, "mothers_paintings_order_picture_added"},
               .node = MISSING_PICTURE,
               .target = WALL,
               .sound = "painting_on_wall"}},
    .missingItemText = HINT_GAP,
    .itemsAtHandText = "$ID_HINT_MOTHERS_PAINTINGS_AT_HAND",
    .clue = PAGE_OF_BANNERS,
    .finished = {PuzzleFlag::Chapter, "mothers_paintings_order_finished"},
    .lockTime = PuzzleTable::NEVER,
    .returnTo = "Atelier",
};

// Three portraits and a gap. The player can't move the portraits until the music box has shown their order.
class mgMothers_PaintingsOrder : public FramedPuzzle<mgSwapItemsBase>
{
public:
    mgMothers_PaintingsOrder() : FramedPuzzle(TABLE) {}

    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        FramedPuzzle::Init(level, chapter, previousLevel, previousChapter);
        // Make the gap a click zone, because a portrait can be moved into it.
        if (!m_items.AreAllIn())
            AddZone(FindNode(MISSING_PICTURE));
        HideInstructionWithoutClue();
    }

    bool CanDrag(TransformNode* node, DragRecord& drag) override
    {
        if (!IsFromInventory(node) && !m_items.FindMissingAs(node) && RefuseWithoutClue())
            return false;
        return FramedPuzzle::CanDrag(node, drag);
    }

    bool CanSkip() const override { return IsOrderKnown() && FramedPuzzle::CanSkip(); }

    void OnWin() override
    {
        ShowSolved();
        FramedPuzzle::OnWin();
    }

protected:
    // The player may also drop the item on the portraits and on the gap, because they cover the wall.
    bool TakesItem(const NeededItem& item, Model* target) override
    {
        return IsAmong(mgSwapItemsBase::m_items, target) || FramedPuzzle::TakesItem(item, target);
    }

    void OnItemInserted(const NeededItem& item, Model* target) override
    {
        for (Model* wall : FindNodes(WALL))
            RemoveDropZone(wall);
        // Remove the gap from the click zones, because FramedPuzzle::OnItemInserted adds it a second time.
        RemoveZone(FindNode(MISSING_PICTURE));
        FramedPuzzle::OnItemInserted(item, target);
        HideInstructionWithoutClue();
        RefuseWithoutClue();
        CheckOrder();
    }

    bool ShowMissingItemText() override { return FramedPuzzle::ShowMissingItemText() || RefuseWithoutClue(); }

    // True once the order is known, even if the missing portrait isn't inserted yet: the other portraits can
    // be moved into the gap.
    bool HasMoves() const override { return IsOrderKnown(); }

    bool CannotMoveYet(const Model* piece) const override
    {
        return !HasMoves() && IsAmong(mgSwapItemsBase::m_items, piece);
    }

    void OnItemClicked(Model* picture) override
    {
        const bool gap = m_items.FindMissingAs(picture);
        if (gap && m_selection.IsEmpty())
            ShowTutorialText(HINT_GAP);
        else if (gap || !RefuseWithoutClue())
            FramedPuzzle::OnItemClicked(picture);
    }

    void OnItemsSwapped() override
    {
        PlaySoundEffect("painting_swap");
        CheckOrder();
    }

private:
    bool IsOrderKnown() const { return IsBonusReplay() || MUSIC_BOX_FINISHED.IsSet(*this); }

    // Without the clue, hides the instruction, which asks for moves that would be refused.
    void HideInstructionWithoutClue() const
    {
        if (!IsOrderKnown())
            StopAndShow(FindNode("instruction_bar"), false);
    }

    // If the player doesn't know the order yet, shows a text and returns true.
    bool RefuseWithoutClue()
    {
        if (!IsOrderKnown())
            ShowTutorialText("$ID_HINT_MOTHERS_PAINTINGS_NO_MUSICBOX");
        return !IsOrderKnown();
    }

    // Returns the portraits in their right order, from the left.
    std::vector<Model*> FindPictures() const
    {
        std::vector<Model*> pictures;
        for (int number = 1; number <= PICTURES; ++number) {
            if (Model* picture = RequireNode("item_picture_" + std::to_string(number)))
                pictures.push_back(picture);
        }
        return pictures;
    }

    // Returns the portraits' places on the wall. Their current positions may differ: a portrait may still be
    // gliding back from a drag.
    std::vector<math::vector2> GetHomes(const std::vector<Model*>& pictures) const
    {
        std::vector<math::vector2> homes;
        for (const Model* picture : pictures)
            homes.push_back(m_homes[static_cast<std::size_t>(IndexOf(mgSwapItemsBase::m_items, picture))]);
        return homes;
    }

    void CheckOrder()
    {
        if (m_items.AreAllIn() && IsOrderKnown() &&
            std::ranges::is_sorted(GetHomes(FindPictures()), {}, &math::vector2::x))
            Win();
    }

    // Hangs the portraits in the right order, in case the puzzle was skipped.
    void ShowSolved()
    {
        const std::vector<Model*> pictures = FindPictures();
        std::vector<math::vector2> homes = GetHomes(pictures);
        std::ranges::stable_sort(homes, {}, &math::vector2::x);
        for (std::size_t i = 0; i < pictures.size(); ++i) {
            PutAt(pictures[i], homes[i], GetGamePanel());
            Unselect(pictures[i]);
            pictures[i]->SetVisible(true);
        }
    }
};

const RegisterLevel<mgMothers_PaintingsOrder> registration("PaintingsOrder", "Mothers");
} // namespace
