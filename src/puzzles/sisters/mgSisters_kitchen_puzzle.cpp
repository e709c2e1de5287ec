#include "minigames/moving/mgPuzzle.h"
#include "puzzles/FramedPuzzle.h"
#include "puzzles/sisters/House.h"
#include "shell/diary/krDiary.h"

namespace {
constexpr char MISSING_PIECE[] = "item_23";
constexpr char GAP[] = "zone_missing_piece";

const PuzzleTable TABLE = {
    .items = {{.name = "sisters_pazlpart",
               .added = {PuzzleFlag::Level, "item_23_Added"},
               .mirror = {PuzzleFlag::Global, "sisters_kitchen_puzzle_part_inserted"},
               .node = MISSING_PIECE}},
    .finished = {PuzzleFlag::Global, "Sisters_kitchen_puzzle_finished"},
    .lockTime = 3,
    .returnTo = "balcony",
};

// The picture of kitchen tiles that locks the stair to the balcony. All but one piece can be laid at once.
class mgSisters_kitchen_puzzle : public FramedPuzzle<mgPuzzle>
{
public:
    mgSisters_kitchen_puzzle() : FramedPuzzle(TABLE) {}

    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        FramedPuzzle::Init(level, chapter, previousLevel, previousChapter);
        if (IsOver())
            return;
        if (Model* picture = FindNode("collect"))
            picture->SetVisible(false);
        Fade("fader", true);
        if (!m_items.AreAllIn())
            RemoveDragableItemByName(MISSING_PIECE);
        PlacePiecesOnce();
        OfferGap();
    }

    bool OnZoneClick(Model* zone, int touch) override
    {
        if (zone->GetName() != GAP)
            return FramedPuzzle::OnZoneClick(zone, touch);
        ShowTutorialText("$ID_HINT_SISTERS_KITCHEN_PUZZLE_MISSING", 1, true);
        return false;
    }

    void OnWin() override
    {
        if (!IsBonusReplay())
            krDiary::OpenPage(GetChapter(), CLUE_CHEST, krDiary::CLUES);
        ShowSolved();
        FramedPuzzle::OnWin();
    }

protected:
    void OnItemInserted(const NeededItem&, Model*) override
    {
        if (Model* piece = FindNode(MISSING_PIECE)) {
            piece->SetVisible(true);
            AddDragableItem(piece);
            MovePiece(MISSING_PIECE, GetPointer());
        }
        RemoveZone(FindNode(GAP));
        CheckWin();
    }

    void PlacePiece(Model* piece, bool instant) override
    {
        FramedPuzzle::PlacePiece(piece, instant);
        if (instant)
            return;
        PlaySoundEffect(SOUND_FITS);
        OfferGap();
    }

    void CheckWin() override
    {
        if (m_items.AreAllIn())
            FramedPuzzle::CheckWin();
    }

    void ShowSolved() override
    {
        for (Model* piece : FindNodes("item_*"))
            ShowNode(piece, false, 0);
        Fade("collect", true);
        Fade("fader", false);
    }

private:
    // Until then the gap is one among many.
    void OfferGap()
    {
        if (!m_items.AreAllIn() && GetLoosePieces().empty())
            AddZone(FindNode(GAP));
    }

    void Fade(const char* name, bool in)
    {
        if (Model* node = FindNode(name))
            node->PlayAnimation(in ? "fadein" : "fadeout");
    }
};

const RegisterLevel<mgSisters_kitchen_puzzle> registration("kitchen_puzzle", "Sisters");
} // namespace
