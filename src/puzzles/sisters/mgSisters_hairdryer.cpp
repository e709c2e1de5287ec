#include "core/math/Scalar.h"
#include "puzzles/sisters/SistersShared.h"
#include "puzzles/sisters/SliderPuzzle.h"

namespace {
constexpr const char* INSERT_SOUNDS[] = {"HairDryer_insert1", "HairDryer_insert2", "HairDryer_insert3"};

const PuzzleTable TABLE = {
    .finished = DRYER_WHOLE,
    .quitTime = PuzzleTable::AT_ONCE,
    .lockTime = PuzzleTable::NEVER,
    .returnTo = "bathroom",
};

// A hair dryer that the player assembles and adjusts. The story doesn't need this puzzle.
class mgSisters_hairdryer : public SliderPuzzle
{
public:
    mgSisters_hairdryer() : SliderPuzzle(TABLE, "HairDryer_slider1") {}

    bool OnZoneClick(Model* zone, int touch) override
    {
        if (!PuzzleNavigation::IsExit(zone))
            PlaySoundEffect("HairDryer_insert3");
        return SliderPuzzle::OnZoneClick(zone, touch);
    }

    // Puts a part back if it lies in the place of another part. Otherwise, it would look inserted, and the
    // player couldn't see why the dryer doesn't run.
    void ReturnDraggedItem(TransformNode* node, bool goBack, bool noAnimation) override
    {
        SliderPuzzle::ReturnDraggedItem(node, goBack || LiesInWrongBed(node), noAnimation);
    }

    bool Update(float time) override
    {
        constexpr float degreesPerSecond = 900;
        if (!SliderPuzzle::Update(time))
            return false;
        if (Model* fan = m_runs ? FindNode("item_fan") : nullptr)
            fan->SetRotation(fan->GetRotation() + DegToRad(degreesPerSecond * time));
        return true;
    }

    void OnTimer(const std::string& name) override
    {
        if (name != WIN) {
            SliderPuzzle::OnTimer(name);
            return;
        }
        SliderPuzzle::CheckWin();
        // If a slider has moved while the dryer ran, the puzzle isn't won, and the dryer stops.
        m_runs = IsWon();
    }

protected:
    void SetStartValues() override
    {
        SliderPuzzle::SetStartValues();
        // Make sure that every switch is wrong. Otherwise, the player might click a switch that is right by
        // chance, and make it wrong.
        for (Model* node : m_switches) {
            if (node->GetAttributeInt("Value") == node->GetAttributeInt("RightValue"))
                StepSwitch(node, -1, false);
        }
    }

    // If everything is in its right place, lets the hair dryer run for a moment before the puzzle is won.
    void CheckWin() override
    {
        constexpr float runTime = 1.6f;
        if (m_runs || !m_initialised || IsOver() || !GetLoosePieces().empty() || !AreControlsRight())
            return;
        m_runs = true;
        PlaySoundEffect("Sisters_Dryer_Starts");
        SetTimer(WIN, runTime);
        LockInput(runTime);
    }

    void PlacePiece(Model* piece, bool instant) override
    {
        SliderPuzzle::PlacePiece(piece, instant);
        if (!instant)
            PlaySoundEffect(INSERT_SOUNDS[m_insertCount++ % std::size(INSERT_SOUNDS)]);
    }

    void ShowSwitch(Model* state, bool visible, bool animate) override
    {
        if (visible && animate)
            PlaySoundEffect(state->GetParent()->GetName() == "switch_ruchka" ? "Sisters_SwitchMG"
                                                                             : SOUND_SWITCH);
        SliderPuzzle::ShowSwitch(state, visible, animate);
    }

private:
    static constexpr char WIN[] = "Win";

    bool LiesInWrongBed(TransformNode* part)
    {
        const math::vector2 place = part->GetPositionIn(GetGamePanel());
        return std::ranges::any_of(GetItems(), [&](const Model* other) {
            return other != part &&
                   (place - GetRightPosition(other)).Length() < static_cast<float>(m_snapDistance);
        });
    }

    std::size_t m_insertCount = 0;
    bool m_runs = false;
};

const RegisterLevel<mgSisters_hairdryer> registration("hairdryer", "Sisters");
} // namespace
