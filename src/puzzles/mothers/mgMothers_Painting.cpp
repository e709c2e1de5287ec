#include "adventure/inventory/advInventory.h"
#include "core/RunSettings.h"
#include "game/CheatNames.h"
#include "minigames/painting/mgPaint.h"
#include "puzzles/FramedPuzzle.h"

namespace {
constexpr char GREEN_PAINT[] = "Mothers_GreenPaint";
constexpr char HINT_NO_PAINT[] = "$ID_HINT_MOTHERS_ATELIER_PAINTING_AND_PAINT";

const PuzzleTable TABLE = {
    .squashed = false,
    .items = {{.name = GREEN_PAINT,
               .added = {PuzzleFlag::Level, "Run_Painting"},
               .mirror = {PuzzleFlag::Chapter, "Mothers_SetGreenPaint"},
               .node = "paint_green",
               .slot = "zone_set_paint_green",
               .hint = HINT_NO_PAINT,
               .sound = "paint_on_molbert"}},
    .missingItemText = HINT_NO_PAINT,
    .itemsAtHandText = "$ID_HINT_MOTHERS_PAINTING_AT_HAND",
    .finished = {PuzzleFlag::Chapter, "mothers_painting_finished"},
    .lockTime = PuzzleTable::NEVER,
    .returnTo = "Atelier",
};

// The unfinished portrait on the easel. The player can colour it once they have added the green paint.
class mgMothers_Painting : public FramedPuzzle<mgPaint>
{
public:
    // Makes the brush jump so that its tip is at the pointer. If the player held the brush by its handle, the
    // tip wouldn't reach the pots at the edge of the screen.
    mgMothers_Painting() : FramedPuzzle(TABLE) { SetSnapToCursor(true); }

    bool OnZoneClick(Model* zone, int touch) override
    {
        if (!m_items.AreAllIn() && GameManager::Current()->IsCheatActive(CHEAT_ADD_ITEMS))
            advInventory::Instance().AddItem(GREEN_PAINT, true);
        if (!NameContains(*zone, "zone_hint_molbert"))
            return FramedPuzzle::OnZoneClick(zone, touch);
        if (!m_items.AreAllIn())
            ShowTutorialText(HINT_NO_PAINT);
        else if (GetRunSettings().IsTouchScreen() && IsDipped())
            return false; // a region of the picture gets the click
        else if (!IsOver())
            ShowTutorialText("$ID_HINT_MOTHERS_ATELIER_PAINTING", 2);
        return true;
    }

    void OnWin() override
    {
        // If the puzzle is skipped, show the finished picture.
        if (GetPercent() < 100) {
            ShowNodes("white_*", false);
            ShowNodes("true_*", true);
            ShowPercent("100%");
        }
        if (EarnsReward())
            advInventory::Instance().AddItemWithInfo("Mothers_Painting");
        FramedPuzzle::OnWin();
    }

protected:
    void InitBoard() override
    {
        if (m_items.AreAllIn()) {
            FramedPuzzle::InitBoard();
            return;
        }
        ShowNodes("true_*", false);
        ShowNodes("brush*", false);
        ShowPercent("0%");
        AddZone(FindNode("zone_hint_*"));
    }

    void OnItemInserted(const NeededItem& paint, Model* target) override
    {
        FramedPuzzle::OnItemInserted(paint, target);
        ShowNodes("brush*", true);
        InitBoard();
    }

private:
    void ShowPercent(const char* text)
    {
        if (Model* label = FindNode("Percent"))
            label->SetText(text);
    }
};

const RegisterLevel<mgMothers_Painting> registration("Painting", "Mothers");
} // namespace
