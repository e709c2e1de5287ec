#include "minigames/PanelData.h"
#include "minigames/grids/mgPlaceItemOnGrid.h"
#include "puzzles/FramedPuzzle.h"
#include "scene/particles/ParticleEmitter.h"
#include "scene/particles/ParticleManager.h"

namespace {
constexpr char MISSING_RAIL[] = "item_1";
constexpr char FIXED_RAILS[] = "zone_fixed_reils";

const PuzzleTable TABLE = {
    .items = {{.name = "Mothers_RailroadPiece",
               .added = {PuzzleFlag::Level, "item1_Added"},
               .mirror = {PuzzleFlag::Chapter, "Railroad_item1_Added"},
               .node = MISSING_RAIL,
               .hint = "$ID_HINT_MOTHERS_RAILROAD_SHORT"}},
    .cheatAllowsSkip = true,
    .finished = {PuzzleFlag::Chapter, "mothers_railroad_finished"},
    .returnTo = "Play-Room",
};

// The toy railway. Each rail lies on a cell, is in the player's hand, flies back to its pile, or rests in its
// pile. Resting rails aren't visible: they are outside the screen, and the pile only shows their number.
class mgMothers_Railroad : public FramedPuzzle<mgPlaceItemOnGrid>
{
public:
    mgMothers_Railroad() : FramedPuzzle(TABLE) {}

    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        FramedPuzzle::Init(level, chapter, previousLevel, previousChapter);
        // Say at once that a rail is missing. The board doesn't show this, and the player would try in vain
        // to finish the track with the other rails.
        m_items.ShowHintText();
    }

    // Takes a rail from its pile. This must happen on the press: on a touch screen, the click only comes when
    // the finger is lifted.
    bool OnZonePress(Model* zone, int touch) override
    {
        const auto rail =
            std::ranges::find_if(m_rails, [&](const Rail& each) { return IsOnOffer(each, zone); });
        if (rail == m_rails.end())
            return FramedPuzzle::OnZonePress(zone, touch);
        m_items.ShowHintText();
        PutAt(rail->node, zone->GetWorldPosition(), nullptr);
        if (!StartDrag(rail->node, touch, false, false))
            ReturnToPile(*rail);
        return true;
    }

    bool OnZoneClick(Model* zone, int touch) override
    {
        if (!NameContains(*zone, FIXED_RAILS))
            return FramedPuzzle::OnZoneClick(zone, touch);
        ShowTutorialText("$ID_HINT_MOTHERS_RAILROAD_MG");
        return true;
    }

    // Lets a rail that isn't on the grid fly back to its pile, whatever the parameters say. So a rail that
    // was dropped outside the board also returns.
    void AnimateReturn(TransformNode* node, bool goBack, bool noAnimation, math::vector2 position) override
    {
        if (Rail* rail = FindRail(node); rail && !IsInGrid(node))
            AnimateBackToPile(*rail);
        else
            FramedPuzzle::AnimateReturn(node, goBack, noAnimation, position);
    }

    void SaveState() override
    {
        FramedPuzzle::SaveState();
        // Only save the positions of rails on the grid. A rail in the player's hand or in flight may lie over
        // a cell that it is only passing.
        for (const Rail& rail : m_rails) {
            if (!IsInGrid(rail.node))
                SavePosition(rail.node, std::nullopt);
        }
    }

    void OnWin() override
    {
        // If the puzzle is skipped, show the finished track.
        for (Rail& rail : m_rails) {
            PutAt(rail.node, rail.rightPlace, GetGamePanel());
            rail.node->SetVisible(true);
            SetResting(rail, false);
        }
        FramedPuzzle::OnWin();
    }

protected:
    // Only one rail is missing. The others can be placed from the start.
    bool HasMoves() const override { return true; }

    void InitBoard() override
    {
        for (Model* node : FindNodes("item_*")) {
            if (Model* pile = FindNode("zone_" + node->GetParent()->GetName()))
                m_rails.push_back({node, pile, node->GetPositionIn(GetGamePanel())});
            else
                ReportMistake(
                    node, "has no pile (a zone_* with the name of its parent): it lies loose on the board");
        }
        for (Model* pile : FindNodes("zone_reils*")) {
            AddZone(pile);
            ShowCount(pile);
        }
        for (Model* screwed : FindNodes(std::string(FIXED_RAILS) + "*"))
            AddZone(screwed);
        FramedPuzzle::InitBoard();
    }

    void OnItemInserted(const NeededItem&, Model*) override
    {
        Model* node = FindNode(MISSING_RAIL);
        Rail* rail = FindRail(node);
        if (!rail)
            return;
        SetResting(*rail, false);
        node->SetVisible(true);
        AddZone(node);
        PutAt(node, GetPointer() - node->GetLocalRect().GetCenter(), GetGamePanel());
        if (mgSnapGrid* grid = FindGridAt(node); grid && grid->Place(node))
            OnItemPlaced(node, false);
        else
            AnimateBackToPile(*rail);
    }

    void OnItemLifted(Model* node) override
    {
        if (Rail* rail = FindRail(node))
            SetResting(*rail, false);
    }

    void OnItemPlaced(Model* node, bool initial) override
    {
        if (!initial)
            PlaySoundEffect("Gate_Letter_Move");
        node->SetAttributeInt("InGrid", 1);
        FramedPuzzle::OnItemPlaced(node, initial);
    }

    void OnItemRightPlaced(Model* rail, bool initial) override
    {
        if (initial)
            return;
        PlaySoundEffect("entrance_light_switch");
        if (ParticleEmitter* sparks = ParticleManager::Instance().CreateEmitter(rail, "HO_find_item", 0, 0)) {
            // One burst of sparks all over the rail.
            sparks->SetSpawnZone(rail);
            sparks->PreRun(0.2f);
            sparks->Dismiss();
        }
    }

    void OnItemPlacedOffGrid(Model* node, bool initial) override
    {
        node->SetAttributeInt("InGrid", 0);
        if (Rail* rail = FindRail(node); rail && initial)
            ReturnToPile(*rail);
        FramedPuzzle::OnItemPlacedOffGrid(node, initial);
    }

private:
    struct Rail {
        Model* node;
        Model* pile;
        // In the coordinates of the game panel.
        math::vector2 rightPlace;
        bool resting = false;
    };

    static bool IsInGrid(const TransformNode* rail) { return rail->GetAttributeInt("InGrid") > 0; }

    Rail* FindRail(const TransformNode* node)
    {
        const auto rail = std::ranges::find(m_rails, node, &Rail::node);
        return rail != m_rails.end() ? &*rail : nullptr;
    }

    bool IsOnOffer(const Rail& rail, const Model* pile) const
    {
        return rail.pile == pile && rail.resting && !m_items.FindMissingAs(rail.node);
    }

    void AnimateBackToPile(Rail& rail)
    {
        const math::vector2 target = rail.pile->GetPositionIn(rail.node->GetParent());
        const auto arrive = [this, alive = ref<GameLevel>(this), &rail](TransformNode*) {
            if (alive && !IsOver() && !FindRunningDrag(rail.node))
                ReturnToPile(rail);
        };
        if (!rail.node->MoveToThen(target, rail.node->GetMoveSpeed(target, 500, 0.3f, 0.8f), arrive))
            ReturnToPile(rail);
    }

    void ReturnToPile(Rail& rail)
    {
        constexpr float besideTheScreen = -300;
        rail.node->SetWorldPosition({besideTheScreen, rail.pile->GetWorldPosition().y});
        SetResting(rail, true);
    }

    void SetResting(Rail& rail, bool resting)
    {
        rail.resting = resting;
        ShowCount(rail.pile);
    }

    void ShowCount(Model* pile) const
    {
        const auto count = static_cast<int>(
            std::ranges::count_if(m_rails, [&](const Rail& rail) { return IsOnOffer(rail, pile); }));
        pile->SetAttributeInt("reils_count", count);
        pile->SetText(count > 0 ? std::to_string(count) : "");
        pile->SetVisible(count > 0);
    }

    // Filled only once, because the animations of returning rails hold references to its elements.
    std::vector<Rail> m_rails;
};

const RegisterLevel<mgMothers_Railroad> registration("Railroad", "Mothers");
} // namespace
