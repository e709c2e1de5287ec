#include "minigames/painting/mgHatching.h"
#include "puzzles/FramedPuzzle.h"
#include "puzzles/sisters/SistersShared.h"

namespace {
const PuzzleTable TABLE = {
    .items = {{.name = "sisters_pencil",
               .added = {PuzzleFlag::Chapter, "Safe_Pencil_Added"},
               .node = "item_*"}},
    .missingItemText = "$ID_HINT_SISTERS_NOTEPAD_BARE",
    .itemsAtHandText = "$ID_HINT_SISTERS_NOTEPAD_AT_HAND",
    .finished = HATCHING_FINISHED,
    // Long enough to look at the drawing that has appeared.
    .quitTime = 5,
    .lockTime = 3,
    .returnTo = "study",
};

// The notepad in the study. A drawing was made on a page that is no longer there. If the player rubs the next
// page with a pencil, the drawing becomes visible.
class mgSisters_Hatching : public FramedPuzzle<mgHatching>
{
public:
    mgSisters_Hatching() : FramedPuzzle(TABLE) { SetDoneThreshold(75); }

    bool CanDrag(TransformNode* node, DragRecord& drag) override
    {
        return (node != m_tool || m_items.AreAllIn()) && FramedPuzzle::CanDrag(node, drag);
    }

    bool OnZoneClick(Model* zone, int touch) override
    {
        if (zone != m_zone)
            return FramedPuzzle::OnZoneClick(zone, touch);
        ShowMissingItemText();
        return true;
    }

    void OnWin() override
    {
        FadeCover();
        FramedPuzzle::OnWin();
    }

protected:
    void InitBoard() override
    {
        FramedPuzzle::InitBoard();
        AddZone(m_zone);
    }
};

const RegisterLevel<mgSisters_Hatching> registration("Hatching", "Sisters");
} // namespace
