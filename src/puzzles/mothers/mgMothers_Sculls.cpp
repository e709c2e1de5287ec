#include "minigames/choosing/mgPassword.h"
#include "puzzles/FramedPuzzle.h"
#include "shell/diary/krDiary.h"

namespace {
constexpr char SOCKETS[] = "zone_set_sculls";
constexpr char RUNES[] = "zone_runes_HINT";
constexpr char CROSS[] = "zone_cross_HINT";
constexpr char ONE_MISSING[] = "$ID_HINT_MOTHERS_TEMPLE_LOOK_NO_SCULL";
constexpr char SKULLS[] = "bg_scull_mg*";
constexpr char GLOWS[] = "item_*";
constexpr char RAISED_CROSS[] = "bg_cross_up";
constexpr char SOUND_SKULL[] = "Mothers_catacomb_SculMG";
constexpr float FADE_TIME = 0.3f;
constexpr int PAGE_OF_RUNES = 5;

const PuzzleTable TABLE = {
    .items = {{.name = "Mothers_Scull",
               .added = {PuzzleFlag::Level, "Run_Sculls"},
               .mirror = {PuzzleFlag::Chapter, "Mothers_SetSculls"},
               .slot = SOCKETS,
               .hint = ONE_MISSING,
               .target = SOCKETS,
               .sound = "Scull_insert"}},
    .cheatAllowsSkip = true,
    .missingItemText = ONE_MISSING,
    .itemsAtHandText = ONE_MISSING,
    .clue = PAGE_OF_RUNES,
    .finished = {PuzzleFlag::Chapter, "mothers_sculls_finished"},
    .quitTime = 0.5f,
    .returnTo = "CrossMG",
    .returnsToPuzzle = true,
};

// The stone skulls at the temple's doors, which the player must press in the right order. Each correct skull
// glows, and a wrong skull turns off all glows. The last skull raises the cross, which is the next puzzle.
class mgMothers_Sculls : public FramedPuzzle<mgPassword>
{
public:
    mgMothers_Sculls() : FramedPuzzle(TABLE) {}

    bool OnZoneClick(Model* zone, int touch) override
    {
        if (zone->GetName() == RUNES)
            ShowTutorialText("$ID_HINT_MOTHERS_TEMPLE_LOOK_RUNES_EMPTY");
        else if (zone->GetName() == CROSS)
            ShowTutorialText("$ID_HINT_MOTHERS_TEMPLE_LOOK_CROSS");
        else if (NameContains(*zone, "zone_item") && !m_items.AreAllIn())
            ShowTutorialText(TABLE.items.front().hint);
        else
            return FramedPuzzle::OnZoneClick(zone, touch);
        return true;
    }

    bool OnDrop(TransformNode* node, Model* target) override
    {
        if (target && target->GetName() == RUNES && node->GetName() == "Mothers_Dictionary") {
            ShowTutorialText("$ID_HINT_MOTHERS_TEMPLE_LOOK_RUNES_DICTIONARY");
            krDiary::OpenPage(GetChapter(), PAGE_OF_RUNES, krDiary::CLUES);
            EndDrag(node);
            return true;
        }
        return FramedPuzzle::OnDrop(node, target);
    }

    void OnWin() override
    {
        ShowNodes(SKULLS, true, 0.1f);
        ShowNodes(GLOWS, true, FADE_TIME);
        ShowNodes("bg_cross", false, 0.5f);
        ShowNodes(RAISED_CROSS, true, 0.5f);
        ResetCursor();
        FramedPuzzle::OnWin();
        // In a replay, the puzzle of the cross doesn't follow, so leave the player time to look.
        if (IsBonusReplay())
            SetTimer(PuzzleNavigation::QUIT_TIMER, 3);
    }

protected:
    void InitBoard() override
    {
        FramedPuzzle::InitBoard();
        ShowNodes(GLOWS, false, 0);
        ShowNodes(RAISED_CROSS, false, 0);
        // Make the runes a drop zone for the dictionary, even if the skulls are already inserted: the player
        // may find the dictionary later than the skulls.
        if (!IsBonusReplay()) {
            AddDropZone(FindNode(RUNES));
            AddZone(FindNode(RUNES));
        }
        if (m_items.AreAllIn())
            return;
        ShowNodes(SKULLS, false, 0);
        AddZone(FindNode(CROSS));
    }

    // Without a code, the lock takes no input. So set the code only when the skulls are inserted.
    void SetupCode() override
    {
        if (m_items.AreAllIn())
            FramedPuzzle::SetupCode();
    }

    bool TakesItem(const NeededItem& item, Model* target) override
    {
        return FramedPuzzle::TakesItem(item, target) && RequireNode("sculls");
    }

    void OnItemInserted(const NeededItem&, Model* target) override
    {
        float delay = 0;
        for (Model* skull : FindNodes(SKULLS)) {
            FadeIn(skull, FADE_TIME);
            skull->SetTime(-delay);
            delay += FADE_TIME;
        }
        RemoveDropZone(target);
        SetupCode();
    }

    void OnDigitRight(int, int digit) override
    {
        if (Model* glow = FindNode("item_scull" + std::to_string(digit + 1) + "_glow")) {
            PlaySoundEffect(SOUND_SKULL);
            FadeIn(glow, FADE_TIME);
        }
    }

    void OnDigitWrong(int, int) override
    {
        PlaySoundEffect(SOUND_SKULL);
        ShowNodes(GLOWS, false, FADE_TIME);
        // Show a text. If the first press is wrong, no skull glows yet, so no glow can go out to show the
        // mistake.
        ShowTutorialText("$ID_HINT_MOTHERS_TEMPLE_LOOK_WRONG");
        ResetInput();
    }
};

const RegisterLevel<mgMothers_Sculls> registration("Sculls", "Mothers");
} // namespace
