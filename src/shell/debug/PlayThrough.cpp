#include "shell/debug/PlayThrough.h"

#include "Testing/TestManager.h"
#include "game/CheatNames.h"
#include "game/profile/Profile.h"
#include "shell/menus/MainMenu.h"
#include "shell/story/krGameManager.h"
#include "ui/PaneObject.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControlButton.h"

namespace {
// The names of session values that record which steps are done. Session values are never saved, so the next
// run takes all steps again.
constexpr char PLAYER_RESET[] = "AUTO_ProfileReset";
constexpr char STORY_STARTED[] = "AUTO_SE_Started";
constexpr char BONUS_STARTED[] = "AUTO_CE_Started";

bool IsRunning(const char* run)
{
    return TestManager::Instance().IsTestRunning(AUTOMATIC_TEST, run);
}

void Finish(const char* run)
{
    TestManager::Instance().FinishTest(AUTOMATIC_TEST, run);
}

bool IsDone(const char* step)
{
    return Profile::Instance().GetSessionInt(step) > 0;
}

void MarkDone(const char* step)
{
    Profile::Instance().SetSessionInt(step, 1);
}

void Prepare(krGameManager& manager)
{
    manager.ResetProfile();
    MarkDone(PLAYER_RESET);
    if (!manager.SetCheatActive(CHEAT_AUTO_PLAY, true))
        manager.AddCheat(CHEAT_AUTO_PLAY, CHEAT_AUTO_PLAY, true, true);
    PanelManager::Instance().NewPanel("MainMenu");
}

void DriveStory(krGameManager& manager)
{
    if (Profile::Instance().GetGlobalInt(GAME_OVER) == STORY_FINISHED) {
        Finish(STORY_RUN);
    } else if (!IsDone(STORY_STARTED)) {
        MarkDone(STORY_STARTED);
        MainMenu::Start();
        manager.SetGameDifficulty(krGameManager::EXPERT);
    }
}

// Returns true if it has just pressed the button of the bonus chapter.
bool DriveBonusChapter()
{
    if (Profile::Instance().GetGlobalInt(GAME_OVER) == BONUS_FINISHED) {
        Finish(BONUS_RUN);
        return false;
    }
    const PaneObject* menu = MainMenu::Find();
    if (!menu || IsDone(BONUS_STARTED))
        return false;

    TestManager& tests = TestManager::Instance();
    auto* button = menu->FindChild<PanelControlButton>("button_open_bonus_content");
    // If only the bonus chapter is tested, press the button even if it is still locked.
    if (button &&
        (!tests.HasTest(AUTOMATIC_TEST, STORY_RUN) || (button->IsVisible() && button->IsEnabled()))) {
        MarkDone(BONUS_STARTED);
        MainMenu::OnButton(button);
        return true;
    }
    if (!IsRunning(STORY_RUN)) {
        tests.FailTest(AUTOMATIC_TEST, BONUS_RUN, "CE button didn't unlock after completion of main game",
                       818, ".\\krGameManager");
        Finish(BONUS_RUN);
    }
    return false;
}
} // namespace

bool DrivePlayThrough(krGameManager& manager)
{
    if (!(IsRunning(STORY_RUN) || IsRunning(BONUS_RUN)) || !MainMenu::Find())
        return false;
    if (!IsDone(PLAYER_RESET)) {
        Prepare(manager);
        return true;
    }
    if (IsRunning(STORY_RUN))
        DriveStory(manager);
    return IsRunning(BONUS_RUN) && DriveBonusChapter();
}

void FailPlayThroughAt(const std::string& chapter, const std::string& level)
{
    const bool inStory = IsRunning(STORY_RUN);
    if (!inStory && !IsRunning(BONUS_RUN))
        return;
    TestManager::Instance().FailTest(
        AUTOMATIC_TEST, inStory ? STORY_RUN : BONUS_RUN,
        FormatString("AutoPlay Dead lock. Stopped at locations %s_%s", chapter.c_str(), level.c_str()),
        inStory ? 884 : 889, ".\\krAdventure");
    Finish(STORY_RUN);
    Finish(BONUS_RUN);
    // Also finish the test of the achievements, because an unfinished test keeps the program running.
    // Normally, this test finishes when the first act begins, but the play-through may have stopped before
    // that.
    TestManager::Instance().FinishTest(ACHIEVEMENTS_TEST, ALL_ACHIEVEMENTS);
}
