#include "minigames/moving/mgPuzzleAdvanced.h"
#include "puzzles/FramedPuzzle.h"
#include "puzzles/admissions/AdmissionsShared.h"

namespace {
constexpr char HINT_ZONE[] = "zone_sw_6";
constexpr char HINT[] = "$ID_HINT_ADMISSIONS_LOCKER_GAME";
constexpr char SOUND[] = "Large_Switch";

const PuzzleTable TABLE = {
    .exitInReplay = true,
    .items = {{.name = "Admissions_LockerDial_1",
               .added = {PuzzleFlag::Level, "Switch3_Added"},
               .mirror = {PuzzleFlag::Chapter, "admissions_locker_game_switch3_added"},
               .node = "switch_3",
               .sound = SOUND},
              {.name = "Admissions_LockerDial_2",
               .added = {PuzzleFlag::Level, "Switch5_Added"},
               .mirror = {PuzzleFlag::Chapter, "admissions_locker_game_switch5_added"},
               .node = "switch_5",
               .sound = SOUND}},
    .missingItemText = HINT,
    .itemsAtHandText = HINT,
    .finished = {PuzzleFlag::Chapter, "admissions_locker_game_finished"},
    .returnTo = "Basement",
};

// A locker with rotary switches, two of which have lost their dials. A letter says how to set the switches.
class mgAdmissions_LockerGame : public FramedPuzzle<mgPuzzleAdvanced>
{
public:
    mgAdmissions_LockerGame() : FramedPuzzle(TABLE) {}

    bool OnZoneClick(Model* zone, int touch) override
    {
        if (zone->GetName() != HINT_ZONE)
            return FramedPuzzle::OnZoneClick(zone, touch);
        ExplainRefusal();
        return true;
    }

    bool CanSkip() const override
    {
        return (IsBonusReplay() || HARROW_LETTER_READ.IsSet(*this)) && FramedPuzzle::CanSkip();
    }

    void OnWin() override
    {
        // If the puzzle is skipped, show the board as if the player had solved it.
        for (Model* dial : m_switches) {
            dial->SetVisible(true);
            StepSwitch(dial, dial->GetAttributeInt("RightValue"), true);
        }
        FramedPuzzle::OnWin();
    }

protected:
    // Shows the text even if both dials are inserted, because the player may still need the letter.
    void ExplainRefusal() override { ShowTutorialText(HINT); }

    // Only two dials are missing. The others can be turned from the start.
    bool HasMoves() const override { return true; }
    bool CannotMoveYet(const Model* zone) const override { return zone->GetName() == HINT_ZONE; }

    void InitBoard() override
    {
        FramedPuzzle::InitBoard();
        AddZone(FindNode(HINT_ZONE));
    }

    void SetStartValues() override
    {
        FramedPuzzle::SetStartValues();
        PlaySoundEffect(SOUND);
    }

    void OnItemInserted(const NeededItem& item, Model* target) override
    {
        FramedPuzzle::OnItemInserted(item, target);
        // The new dial may already be in the right position.
        CheckWin();
    }

    void ShowSwitch(Model* state, bool visible, bool animate) override
    {
        if (visible && animate && !IsWon())
            PlaySoundEffect(SOUND);
        FramedPuzzle::ShowSwitch(state, visible, animate);
    }

    void CheckWin() override
    {
        if (m_items.AreAllIn())
            FramedPuzzle::CheckWin();
    }
};

const RegisterLevel<mgAdmissions_LockerGame> registration("LockerGame", "Admissions");
} // namespace
