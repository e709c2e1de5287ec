#include "minigames/grids/mgLookupBehind.h"
#include "puzzles/Finds.h"
#include "puzzles/FramedPuzzle.h"

namespace {
constexpr char EMBLEM[] = "zone_znak";
constexpr PuzzleFlag EMBLEM_FOUND = {PuzzleFlag::Chapter, "Mothers_PostalEmblem_found"};

const PuzzleTable TABLE = {
    .finished = {PuzzleFlag::Chapter, "mothers_boxes_finished"},
    .winSound = SOUND_FOUND,
    .returnTo = "Kitchen",
};

// The wall of grocer's boxes in the kitchen, which hides an emblem.
class mgMothers_Boxes : public FramedPuzzle<mgLookupBehind>
{
public:
    mgMothers_Boxes() : FramedPuzzle(TABLE) { SetGravity(true); }

    void OnWin() override
    {
        if (EarnsReward())
            GiveEmblem();
        FramedPuzzle::OnWin();
    }

protected:
    bool CanLeaveOffGrid() override { return false; }

    void OnItemPlaced(Model* box, bool initial) override
    {
        if (!initial)
            PlaySoundEffect(SOUND_MOVED);
        FramedPuzzle::OnItemPlaced(box, initial);
    }

    void OnZoneUncovered(Model* zone) override
    {
        if (NameContains(*zone, EMBLEM))
            Win();
    }

private:
    void GiveEmblem()
    {
        AddFoundItem("Mothers_PostalEmblem", FindNode(EMBLEM));
        EMBLEM_FOUND.Set(*this);
    }
};

const RegisterLevel<mgMothers_Boxes> registration("Boxes", "Mothers");
} // namespace
