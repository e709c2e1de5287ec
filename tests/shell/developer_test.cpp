// Tests the automatic play-through and the cheats. Also tests the program's built-in tests, which check the
// achievements and the zones.
#include "Testing/TestManager.h"
#include "Testing/tmValueStore.h"
#include "core/InputRecord.h"
#include "game/GameCreator.h"
#include "game/GameProperties.h"
#include "platform/System.h"
#include "shell/debug/Cheats.h"
#include "shell/debug/PlayThrough.h"
#include "shell/debug/tmTestZones.h"
#include "shell/diary/krDiary.h"
#include "shell/krUnique.h"
#include "support/ShellTest.h"

#include <filesystem>

namespace {
using namespace std::string_literals;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

TestManager& Tests()
{
    return TestManager::Instance();
}

// Returns the test's own list, not a copy, so a caller that keeps the reference also sees failures
// added later. The test must have been named on the command line, because the pointer isn't
// checked.
const std::vector<std::string>& GetFailures(const char* testSwitch, const char* value)
{
    return Tests().FindCommandTest(testSwitch, value)->GetFailures();
}

// --- The play-through ---

class PlayThroughTest : public ShellTest
{
protected:
    // Left empty because each test starts the shell with its own command line.
    void SetUp() override {}
    // Runs long frames, as the game does without graphics. In each frame, films advance by one second, and
    // everything else by a tenth of a second.
    void RunToTheEnd()
    {
        // The limit keeps a stuck run from going on forever. It allows 300 seconds of play, at a
        // tenth of a second per frame.
        for (int frame = 0; frame < 3000 && !App::IsQuitting(); ++frame)
            RunFrames(1, 1);
        EXPECT_TRUE(Tests().AreAllTestsFinished())
            << "The play-through is stuck in '" << GetPlace() << "' " << GetFilm();
    }
};

TEST_F(PlayThroughTest, BothRunsResetThePlayerAndPassAllCheckpoints)
{
    StartShell({.commandLine = "-testAUTO SE -testAUTO CE"});
    // Starts with a player who has finished everything. The runs can then play from the beginning
    // only if they reset the profile.
    Profile::Instance().SetGlobalInt(GAME_OVER, BONUS_FINISHED);
    std::vector<tmCheckPoint*> points;
    for (const std::string act : {"act 1", "act 2", "act 3", "admission"}) {
        // Makes 8 check points, from "Begin of act 1" to "End of admission". They are added before
        // the run and examined after it.
        for (const char* turn : {"Begin of ", "End of "})
            points.push_back(Tests().AddCheckPoint(turn + act, AUTOMATIC_TEST, AUTOMATIC_TEST, STORY_RUN));
    }
    RunToTheEnd();

    for (tmCheckPoint* point : points) {
        point->Check();
        EXPECT_TRUE(point->HasPassed()) << point->GetName();
    }
    EXPECT_THAT(GetFailures(AUTOMATIC_TEST, STORY_RUN), IsEmpty());
    EXPECT_THAT(GetFailures(AUTOMATIC_TEST, BONUS_RUN), IsEmpty());
    EXPECT_EQ(Game().GetGameDifficulty(), krGameManager::EXPERT);
    EXPECT_THAT(GetLogProblemsOfPlay(), IsEmpty());
}

TEST_F(PlayThroughTest, TheBonusChapterCanBePlayedWithoutTheStory)
{
    StartShell({.commandLine = "-testAUTO CE"});
    RunToTheEnd();
    EXPECT_EQ(Profile::Instance().GetGlobalInt(GAME_OVER), BONUS_FINISHED);
    // The log must not mention the intro, which belongs to the story. So the bonus chapter has
    // started directly.
    EXPECT_FALSE(HasLogged("Intro"));
}

TEST_F(PlayThroughTest, ADeadEndFailsTheRunAndEndsIt)
{
    StartShell({.commandLine = "-testAUTO SE -testAUTO CE -testAchiv All"});
    RunFrames();
    // Marks the action as done although it never ran. The automatic player won't try it again, and
    // the way through the door stays closed.
    Profile::Instance().SetLocalInt("Hand_executed", 1, "Intro_door");
    RunToTheEnd();
    // Exactly one failure is expected, and it must name the place. The bonus run must still follow
    // and pass.
    EXPECT_THAT(GetFailures(AUTOMATIC_TEST, STORY_RUN),
                ElementsAre(HasSubstr("AutoPlay Dead lock. Stopped at locations Intro_door")));
    EXPECT_THAT(GetFailures(AUTOMATIC_TEST, BONUS_RUN), IsEmpty());
}

TEST_F(PlayThroughTest, ABonusButtonThatStaysLockedFailsTheRunOnce)
{
    StartShell({.commandLine = "-testAUTO SE -testAUTO CE"});
    // Declares the story run finished without playing it, so nothing has unlocked the bonus
    // chapter. The failure must be reported once and not in every frame.
    Tests().FinishTest(AUTOMATIC_TEST, STORY_RUN);
    RunToTheEnd();
    EXPECT_THAT(GetFailures(AUTOMATIC_TEST, BONUS_RUN), ElementsAre(HasSubstr("CE button didn't unlock")));
}

// --- The achievements' test ---

TEST_F(PlayThroughTest, AchievementsAreCheckedAtTheStartAndTheEndOfEachAct)
{
    StartShell({.commandLine = "-testAchiv All"});
    // Keeps a reference, so the checks below see the failures that the events in between add.
    const std::vector<std::string>& failures = GetFailures(ACHIEVEMENTS_TEST, ALL_ACHIEVEMENTS);
    Game().OnActBegin(ACT_I);
    EXPECT_THAT(failures, IsEmpty());
    // This test just watches the game, so it must never keep a play-through from ending.
    EXPECT_TRUE(Tests().AreAllTestsFinished());

    // Ends the act although nothing was played, so the achievements that belong to a finished act
    // are missing and must be reported.
    Game().OnActEnd(ACT_I);
    Game().CheckAchievement("Patience", true, 1);
    // Reads the expected number from the game's properties, so a change in the number of searches
    // doesn't break the test.
    const std::string searches = std::to_string(GameProperties::Instance().GetInt("Searches_ACT I"));
    // Every message begins with the act and the moment, as in "ACT I(End). Achievement Patience
    // not exists". The suffix s makes these std::string objects, which the concatenation below
    // needs.
    for (const std::string& failure :
         {"HO_FinishTime open state is wrong. Now: closed; Must be: open"s,
          "HO_FinishTime_All value is wrong. Now: 0; Must be: " + searches, "Patience not exists"s})
        EXPECT_THAT(failures, Contains(HasSubstr("ACT I(End). Achievement " + failure)));
    EXPECT_THAT(failures, Not(Contains(HasSubstr("Act_WithoutHint"))));

    Game().OnActEnd(ACT_III);
    EXPECT_TRUE(krDiary::IsPageOpened("Mothers", 20, 1));
}

// --- Cheats ---

class CheatTest : public ShellTest
{
protected:
    // Adds the cheat if it isn't registered yet, so the tests don't depend on which cheats the
    // shell has set up.
    static void Switch(const char* cheat, bool on)
    {
        if (!Game().FindCheat(cheat))
            Game().AddCheat(cheat, "", false, true);
        Game().SetCheatActive(cheat, on);
    }
    // Waits a second for movements to end. A control can be visible and still lie outside the
    // screen of 1280 by 720, so both are checked. The name must exist, because the result isn't
    // tested for null.
    bool IsShown(const char* name)
    {
        RunSeconds(1);
        Model* control = FindModel(name);
        return control->IsVisible(true) && control->GetWorldRect().Intersects({0, 0, 1280, 720});
    }
};

TEST_F(CheatTest, TheDevelopersButtonStaysWhileEitherOfItsCheatsIsOn)
{
    EXPECT_FALSE(IsShown("debug_button"));
    Switch(CHEAT_DEBUG_PANEL, true);
    EXPECT_TRUE(IsShown("debug_button"));
    EXPECT_FALSE(IsShown("ResetProfile"));
    // The second cheat goes on before the first goes off, so at least one is active all the time
    // and the button must not disappear. "ResetProfile" depends on CHEAT_DEBUG alone.
    Switch(CHEAT_DEBUG, true);
    Switch(CHEAT_DEBUG_PANEL, false);
    EXPECT_TRUE(IsShown("debug_button"));
    EXPECT_TRUE(IsShown("ResetProfile"));
    Switch(CHEAT_DEBUG, false);
    EXPECT_FALSE(IsShown("debug_button"));
    EXPECT_FALSE(IsShown("ResetProfile"));
}

TEST_F(CheatTest, CheatsOpenTheBonusSectionAndTheDiaryUntilAReset)
{
    Switch(CHEAT_BONUS, true);
    EXPECT_TRUE(IsShown("button_bonus_material"));
    // The story pages, mode 1, must be open afterwards even though false is passed. The clues,
    // mode 0, must stay closed until their own cheat is used.
    Switch(CHEAT_ALL_FACTS, false);
    EXPECT_TRUE(krDiary::IsPageOpened("Admissions", 1, 1));
    EXPECT_FALSE(krDiary::IsPageOpened("Sisters", 0, 0));
    Switch(CHEAT_ALL_CLUES, true);
    EXPECT_TRUE(krDiary::IsPageOpened("Sisters", 0, 0));
    // Gives the reset a resume location to remove; without it, the last check would pass anyway.
    krUnique::Current()->SetResumeLocation("Hall", "Lodge", krUnique::RESUME_SCENE);

    Game().ResetProfile();
    EXPECT_FALSE(IsShown("button_bonus_material"));
    EXPECT_FALSE(krDiary::IsPageOpened("Sisters", 0, 0));
    EXPECT_FALSE(krUnique::Current()->HasResumeLocation());
}

// --- The zones' test ---

TEST_F(ShellTest, TheZoneTestPlaysARecordingInEachPlaceAndCountsTheItems)
{
    GoTo("Attic");
    std::filesystem::create_directories(TempPath("testing"));
    std::filesystem::create_directories(TempPath("mouse"));
    // The list has two places, and the loop below records two files with the numbers 1 and 2, one
    // for each.
    WriteFile(TempPath("testing/TestZones_locations.xml"), R"(<Root>
        <TestZones_location chapter="Lodge" level="Attic"/>
        <TestZones_location chapter="Lodge" level="Hall"/></Root>)");
    tmValueStore expected;
    expected.SetInt("NumItemsInInventory", 1);
    expected.Save(TempPath("testing/TestZones_data.xml"));
    // Record a click on the point where the key lies in the Hall.
    for (const std::string number : {"1", "2"}) {
        // The recordings are made here by really clicking. The two seconds before and after the
        // click become part of them.
        ASSERT_TRUE(Tests().StartRecording(TempPath("mouse/Adventures_TestZones_" + number + ".mouse")));
        RunSeconds(2);
        Click(200, 450);
        RunSeconds(2);
        Tests().StopMouse();
    }

    // The zone test reads its files from the current folder. So the temporary folder becomes the
    // current one and gets a link to the game's data.
    std::filesystem::create_directory_symlink(GameRoot("/data"), TempPath("data"));
    System::SetCurrentFolder(TempPath(""));
    const tmTestZones* test = tmTestZones::Add();
    Tests().RunSuite(tmTestZones::GROUP);
    // ElementsAre with one matcher means exactly one failure. The log line below shows that a
    // replayed click has picked up the key.
    EXPECT_THAT(test->GetFailures(), ElementsAre(HasSubstr("Incorrect number of inventory items")));
    EXPECT_TRUE(HasLogged("AdvAction ;key;"));
    EXPECT_TRUE(test->IsReported());
}
} // namespace
