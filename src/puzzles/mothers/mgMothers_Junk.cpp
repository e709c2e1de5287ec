#include "game/profile/Profile.h"
#include "minigames/moving/mgLookupInTrash.h"
#include "puzzles/Finds.h"
#include "puzzles/FramedPuzzle.h"

namespace {
constexpr char CROWBAR[] = "zone_mothers_crowbar";
constexpr char LETTERS[] = "zone_letters";
constexpr char PUT_ASIDE[] = "mothers_lumber_put_aside";

const PuzzleTable TABLE = {
    .finished = {PuzzleFlag::Chapter, "Mothers_crowbar_found"},
    .winSound = SOUND_FOUND,
    .lockTime = PuzzleTable::NEVER,
    .returnTo = "2nd_Floor",
};

// The heap of lumber in the gallery, with a crowbar under it.
class mgMothers_Junk : public FramedPuzzle<mgLookupInTrash>
{
public:
    mgMothers_Junk() : FramedPuzzle(TABLE) {}

    bool OnZoneClick(Model* zone, int touch) override
    {
        if (zone->GetName() == LETTERS) {
            // The letters disappear when the player reads them. So ignore the click if their text can't be
            // shown yet.
            if (IsTutorialTextFading())
                return true;
            ShowTutorialText("$ID_HINT_MOTHERS_JUNK_LETTERS");
        }
        return FramedPuzzle::OnZoneClick(zone, touch);
    }

    void OnDragLift(TransformNode* node) override
    {
        FramedPuzzle::OnDragLift(node);
        if (!IsFromInventory(node))
            PlaySoundEffect(SOUND_MOVED);
    }

    bool OnDrop(TransformNode* node, Model* target) override
    {
        const bool taken = FramedPuzzle::OnDrop(node, target);
        if (taken) {
            PlaySoundEffect(SOUND_MOVED);
            // Make the scene of the gallery show this piece beside the heap from now on.
            SaveValue(node->GetName(), 1);
            Profile::Instance().SetChapterInt(PUT_ASIDE, 1, GetChapter());
        }
        return taken;
    }

    void OnWin() override
    {
        if (EarnsReward())
            GiveCrowbar();
        FramedPuzzle::OnWin();
    }

protected:
    void OnZoneFound(Model* zone) override
    {
        if (NameContains(*zone, CROWBAR))
            Win();
    }

private:
    void GiveCrowbar()
    {
        Model* crowbar = FindNode(CROWBAR);
        AddFoundItem("Mothers_Crowbar", crowbar);
        FadeOut(crowbar, 0.3f);
    }
};

const RegisterLevel<mgMothers_Junk> registration("Junk", "Mothers");
} // namespace
