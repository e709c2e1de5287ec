#include "puzzles/sisters/House.h"
#include "puzzles/sisters/SliderPuzzle.h"

namespace {
constexpr const char* INSERT_SOUNDS[] = {"HairDryer_insert1", "HairDryer_insert2", "HairDryer_insert3"};

const PuzzleTable TABLE = {
    .finished = {PuzzleFlag::Global, "sisters_hairdryer_puzzle_finished"},
    .quitTime = PuzzleTable::AT_ONCE,
    .lockTime = PuzzleTable::NEVER,
    .returnTo = "bathroom",
};

// The hair dryer, to be put together and set. Nothing in the story needs it.
class mgSisters_hairdryer : public SliderPuzzle
{
public:
    mgSisters_hairdryer() : SliderPuzzle(TABLE, "HairDryer_slider1") {}

    bool OnZoneClick(Model* zone, int touch) override
    {
        if (!PuzzleWays::IsExit(zone))
            PlaySoundEffect("HairDryer_insert3");
        return SliderPuzzle::OnZoneClick(zone, touch);
    }

protected:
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
    std::size_t m_insertCount = 0;
};

const RegisterLevel<mgSisters_hairdryer> registration("hairdryer", "Sisters");
} // namespace
