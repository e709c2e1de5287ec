// Tests the real chapter Intro.
#include "adventure/inventory/advInventory.h"
#include "game/profile/ProfileLock.h"
#include "input/Mouse.h"
#include "levels/intro/Prologue.h"
#include "scene/Stage.h"
#include "scene/sprites/Sprite.h"
#include "ui/PanelManager.h"
#include "world/intro/IntroTest.h"

namespace {
// Adds shortcuts that bring the player to a certain step of the room or the door, and readers for
// texts, remarks and arrows. The tests compare texts by their keys, so they don't depend on the
// wording.
class IntroSceneTest : public IntroTest
{
protected:
    // The answer is the name of a button: "button_ok" accepts the tutorial and "button_cancel"
    // declines it.
    void WakeUp(const char* answer)
    {
        GoTo("room", "Intro");
        ClickButton("Question", answer);
        RunSeconds(1);
    }
    // Follows the tutorial in its own order up to the point where the bulb is in the bar and the
    // text asks the player to take it. The tests that call this rely on that state.
    void TakeTheBulb()
    {
        WakeUp("button_ok");
        for (const char* zone :
             {"zone_switch", "zone_box02_open", "zone_lamp", "zone_nightstand", "lockeditem_intro_bulb"})
            ClickAfresh(zone);
    }
    // Clicks a zone. First closes any remark, because it could cover the zone.
    void ClickAfresh(const char* zone)
    {
        CurrentLevel()->HideTutorialText();
        RunSeconds(1);
        ClickZone(zone);
    }
    // The value has to be set before the door is entered, because otherwise the door starts with
    // its own tutorial.
    void ComeDown()
    {
        SetValue(TUTORIAL_DECLINED);
        GoTo("door", "Intro");
    }

    // Adds the prefix itself, so "TUT_INTRO_LAMP" reads the text "ID_TUT_INTRO_LAMP".
    static std::string Text(const std::string& key)
    {
        return WideToUtf8(PanelManager::Instance().GetText("ID_" + key));
    }
    // Returns an empty string if no remark is shown, so a test can compare with "" to say that
    // there must be none.
    static std::string Remark()
    {
        const PaneObject* panel = CurrentLevel()->GetTutorialTextPanel();
        return panel ? WideToUtf8(panel->FindChild<Model>("Text")->GetText()) : "";
    }
    // Searches the whole stage and counts, because a search for a single arrow would not notice a
    // second one that was left behind.
    static std::size_t CountArrows()
    {
        return Stage::Instance().GetRoot()->FindChildren("__delme_tutorial_arrow").size();
    }
};
} // namespace

CHAPTER_TESTS(IntroTest)

TEST_F(IntroSceneTest, CanBeFinishedAfterRandomInput)
{
    // Describe is needed for more than its result: it also sets the answers to the panels that
    // appear while the chapter is played.
    const Chapter chapter = Describe();
    // Random input can leave the room in two ways, back to the main menu or on to the letter. Only
    // in the first case must the game be started again before the chapter can be finished.
    const auto hasLeft = [] { return FindPanel("MainMenu") || FindPanel("Main_Letter_big"); };
    SetValue("game_profile_created");
    WakeUp("button_ok");
    PlayRoughly(hasLeft, 3, 40);
    if (FindPanel("MainMenu"))
        ClickButton("MainMenu", "Start");
    EXPECT_TRUE(PlayUntil(chapter.isOver));
    EXPECT_THAT(GetLogProblems(), testing::IsEmpty());
}

TEST_F(IntroSceneTest, PlaysItselfAfterEitherAnswer)
{
    SetWaitingFrame(LONG_FRAME);
    for (const char* answer : {"button_ok", "button_cancel"}) {
        WakeUp(answer);
        EXPECT_TRUE(PlayAutomatically([] { return GetFilm() == "Main_Intro_Letter"; }, 60)) << answer;
        // The next answer needs a player who has not been asked yet, so the profile is reset
        // between the rounds.
        PanelManager::Instance().NewPanel("MainMenu");
        Game().ResetProfile();
    }
}

// --- The room ---

TEST_F(IntroSceneTest, BeforeTheQuestionNothingWorksAndAfterANoOnlyTheSwitchDoes)
{
    GoTo("room", "Intro");
    EXPECT_EQ(Remark(), Text("HINT_INTRO_ROOM_WAKEUP"));
    ClickOn("zone_switch");
    // Gives the first remark time to disappear. If the click on the switch had been accepted, a
    // new remark or the light would show it.
    RunSeconds(10);
    EXPECT_EQ(Remark(), "");
    ClickButton("Question", "button_cancel");
    EXPECT_EQ(Remark(), Text("HINT_INTRO_ROOM_WAKEUP"));
    ClickAfresh("zone_nightstand");
    ClickAfresh("zone_box02_open");
    // The room is still dark, so neither of the two clicks above may have opened anything.
    EXPECT_FALSE(Shows("light") || Shows("box01_open") || Shows("box02_open"));
    ClickAfresh("zone_door");
    EXPECT_EQ(Remark(), Text("HINT_INTRO_ROOM_DOOR_0"));

    ClickAfresh("zone_switch");
    EXPECT_TRUE(Shows("light"));
    ClickAfresh("zone_switch");
    EXPECT_EQ(Remark(), Text("HINT_INTRO_ROOM_SWITCH_LIGHT"));
    // The same door that only gave a remark in the dark now lets the player out. The light makes
    // the difference, not the tutorial.
    ClickOn("zone_door");
    EXPECT_TRUE(WaitForFilm("Main_Intro_Stairs"));
}

TEST_F(IntroSceneTest, TheFirstRemarkAppearsAfterTheQuestionIsAnswered)
{
    for (const char* answer : {"button_ok", "button_cancel"}) {
        GoTo("room", "Intro");
        ASSERT_TRUE(WaitForPanel("Question"));
        EXPECT_EQ(Remark(), "");
        ClickButton("Question", answer);
        // The remark follows some time after the answer. Then the remark, the glint and the hint
        // must agree on the switch, whichever answer was given.
        RunSeconds(4);
        EXPECT_EQ(Remark(), Text("HINT_INTRO_ROOM_WAKEUP")) << answer;
        EXPECT_TRUE(Glints("zone_switch")) << answer;
        EXPECT_EQ(AskForHint().at(0)->GetName(), "zone_switch") << answer;
        PanelManager::Instance().NewPanel("MainMenu");
        Game().ResetProfile();
    }
}

TEST_F(IntroSceneTest, ExpertsGetNoTutorials)
{
    // The difficulty must be set before the room is entered, because the question would otherwise
    // be asked on arrival.
    Game().SetGameDifficulty(krGameManager::EXPERT);
    GoTo("room", "Intro");
    RunSeconds(3);
    EXPECT_FALSE(FindPanel("Question"));
    ClickZone("zone_switch");
    EXPECT_TRUE(Shows("light"));
    GoTo("door", "Intro");
    EXPECT_FALSE(FindPanel("Tutorial"));
}

TEST_F(IntroSceneTest, OnlyASecondYesOpensTheOptions)
{
    WakeUp("button_ok");
    EXPECT_FALSE(FindPanel("Options"));
    // The first yes has closed the panel, so the second one is passed to the level directly.
    CurrentLevel()->OnQuestionAnswer(true);
    EXPECT_TRUE(FindPanel("Options"));
}

TEST_F(IntroSceneTest, HintAndGlintsShowWhatTheTutorialWaitsFor)
{
    WakeUp("button_ok");
    for (const char* zone : {"zone_switch", "zone_box02_open"})
        ClickAfresh(zone);
    RunSeconds(2);
    ASSERT_EQ(Read("text_tutorial"), Text("TUT_INTRO_LAMP"));
    ASSERT_TRUE(Glints("zone_nightstand"));
    // The nightstand has a highlight too, but while the tutorial waits for the lamp, only the
    // lamp's may be active.
    for (const advZoneHighlight& highlight : Scene()->GetHighlights())
        EXPECT_EQ(highlight.active, highlight.node->GetName() == "zone_lamp") << highlight.node->GetName();
    EXPECT_EQ(AskForHint().at(0)->GetName(), "zone_lamp");

    const math::rect bulb = FindModel("bulb_crash")->GetWorldRect();
    // Clicks 5 units above the lower edge of the broken bulb. Even there the click must count for
    // the lamp and move the tutorial on to the nightstand.
    ClickZone({bulb.GetCenter().x, bulb.bottom - 5});
    EXPECT_EQ(Read("text_tutorial"), Text("TUT_INTRO_NIGHTSTAND"));
}

TEST_F(IntroSceneTest, AHintWithNothingToShowIsNotUsedUp)
{
    WakeUp("button_ok");
    // The hint must be fully charged. Otherwise the button could refuse for that reason, and the
    // test would not reach the case it is meant for.
    CurrentLevel()->SetHintTimeLeft(0);
    ClickOn("zone_switch");
    // Ask for a hint while the bulb is still flashing. The tutorial already shows the next step, but the
    // player can't do it yet.
    RunSeconds(0.3f);
    ClickOn("HintButton2");
    ASSERT_TRUE(HasLogged("AdvHint: Activated"));
    EXPECT_FALSE(Find("hint"));
    // The counter must still have the value that it has before any hint is used.
    EXPECT_EQ(Profile::Instance().GetGlobalInt("Hint_Use"), -1);
}

TEST_F(IntroSceneTest, TheTutorialFollowsTheBulbAndTheRoomKeepsItsState)
{
    TakeTheBulb();
    // A dropped bulb returns to the bar and the tutorial goes back one step. The second round
    // shows that this can be repeated, with exactly one arrow each time.
    for (int drops = 0; drops < 2; ++drops) {
        EXPECT_EQ(Read("text_tutorial"), Text("TUT_INTRO_BAR"));
        TakeItem("intro_bulb");
        EXPECT_EQ(Read("text_tutorial"), Text("TUT_INTRO_USE"));
        EXPECT_EQ(CountArrows(), 1u);
        UseItem("intro_bulb", {600, 580});
        RunSeconds(1);
        EXPECT_EQ(CountArrows(), 1u);
    }
    UseItem("intro_bulb", "zone_lamp2");
    RunSeconds(1);
    EXPECT_EQ(Read("text_tutorial"), Text("TUT_INTRO_LIGHT"));
    EXPECT_FALSE(Shows("box02_open"));
    ClickZone("zone_switch");
    // The tutorial limits where the player can click and locks the profile. Both must end with its
    // last step, or the player could not go on freely or save.
    EXPECT_FALSE(Mouse::Instance().HasInputAreas() || Profile::Instance().IsLocked());
    EXPECT_EQ(advInventory::Instance().GetItemCount(), 0);

    GoTo("room", "Intro");
    EXPECT_TRUE(Shows("light") && Shows("box01_open") && Shows("box03_open") && Shows("bulb_on"));
    EXPECT_FALSE(Shows("lockeditem_intro_bulb") || Shows("bulb_crash"));
}

TEST_F(IntroSceneTest, TheTutorialContinuesAfterALookIntoTheDiary)
{
    TakeTheBulb();
    ClickOn("DiaryButton");
    const PaneObject* book = WaitForPanel("Diary3");
    ASSERT_TRUE(book);
    const Model* arrow = FindModel("__delme_tutorial_arrow");
    // Combines layer and sort value into one number, so that they can be compared across layers.
    // An arrow in a lower layer stays behind the book as long as its sort value is less than
    // SORT_VALUES_PER_LAYER.
    EXPECT_LT(arrow->GetLayer() * Sprite::SORT_VALUES_PER_LAYER + arrow->GetSort(false, true),
              book->GetLayer() * Sprite::SORT_VALUES_PER_LAYER)
        << "The arrow of the tutorial must be behind the diary";
    ClickButton("Diary3", "button_close");
    RunSeconds(1);
    EXPECT_EQ(Read("text_tutorial"), Text("TUT_INTRO_BAR"));
    TakeItem("intro_bulb");
    EXPECT_EQ(Read("text_tutorial"), Text("TUT_INTRO_USE"));
}

TEST_F(IntroSceneTest, TheTutorialIsDoneByFinger)
{
    UseFinger();
    TakeTheBulb();
    // With a finger, one tap takes the bulb and a second tap on the lamp puts it in, without any
    // dragging.
    ClickOn("btn_0");
    EXPECT_EQ(Read("text_tutorial"), Text("TUT_INTRO_USE"));
    RunSeconds(0.5f);
    ClickOn("zone_lamp2");
    RunSeconds(1);
    EXPECT_EQ(Read("text_tutorial"), Text("TUT_INTRO_LIGHT"));
}

TEST_F(IntroSceneTest, LeavingDuringTheTutorialRestartsItWithoutTheBulb)
{
    TakeTheBulb();
    PanelManager::Instance().NewPanel("MainMenu");
    WaitForPanel("MainMenu");
    EXPECT_FALSE(Mouse::Instance().HasInputAreas());
    // Puts the bulb into the inventory as if it had been kept. The restarted tutorial must remove
    // it, because the player will find it again in the room.
    advInventory::Instance().AddItem("intro_bulb", false);
    GoTo("room", "Intro");
    EXPECT_EQ(advInventory::Instance().GetItemCount(), 0);
    EXPECT_FALSE(Shows("box01_open"));
    EXPECT_TRUE(WaitForPanel("Question"));
}

// --- The door ---

TEST_F(IntroSceneTest, TheDoorOpensOnlyWithChainLockAndHandleInThisOrder)
{
    ComeDown();
    EXPECT_FALSE(FindPanel("Tutorial"));
    // The lock is clicked twice because it has two remarks, which must come in this order. None of
    // these clicks may open anything while the chain is on.
    for (const auto& [zone, remark] :
         {std::pair{"zone_hand", "HAND"}, {"zone_lock", "LOCK_0"}, {"zone_lock", "LOCK_1"}}) {
        ClickAfresh(zone);
        EXPECT_EQ(Remark(), Text(std::string("HINT_INTRO_DOOR_") + remark));
    }
    ClickAfresh("zone_chain");
    GoTo("door", "Intro");
    // Only the chain has changed. The clicks on the lock before it must not have been remembered.
    EXPECT_TRUE(Shows("tsep2") && Shows("zamok"));
    EXPECT_FALSE(Shows("tsep1") || Shows("zamok_open"));
}

TEST_F(IntroSceneTest, ThePeepholeEndsItsTutorialAndShowsARemarkEachTime)
{
    // ComeDown is not used here, because it would decline the tutorial that the peephole is
    // supposed to end.
    GoTo("door", "Intro");
    EXPECT_TRUE(FindPanel("Tutorial"));
    for (int look = 0; look < 2; ++look) {
        ClickAfresh("zone_gomini_glazok_zoom");
        EXPECT_EQ(Remark(), Text("HINT_INTRO_DOOR_PEEPHOLE"));
        LeaveCloseUp();
        EXPECT_FALSE(FindPanel("Tutorial") || Profile::Instance().IsLocked());
    }

    ClickAfresh("zone_gomini_glazok_zoom");
    // Now two owners hold the profile locked, the close-up and this object. Leaving the close-up
    // may give up only one of the two.
    ProfileLock ofSomethingElse;
    ofSomethingElse.Acquire();
    LeaveCloseUp();
    EXPECT_TRUE(Profile::Instance().IsLocked())
        << "The close-up must release only its own lock of the profile";
}

TEST_F(IntroSceneTest, OpeningTheDoorLeadsStraightToTheLetter)
{
    ComeDown();
    for (const char* zone : {"zone_chain", "zone_lock", "zone_hand"})
        ClickZone(zone);
    ClickOn("zone_gomini_glazok_zoom");
    ASSERT_TRUE(WaitForPanel("EnterName"));
    EXPECT_TRUE(Scene()->GetHighlights().empty()) << "No zone may glint over the postman's face";
    ClickButton("EnterName", "button_sign");
    ASSERT_TRUE(WaitForPanel("Movie_ClickToContinue"));
    RunSeconds(1);
    // Clicks the picture at two points instead of using the button. The second click must not stop
    // the letter from following.
    Click(600, 300);
    Click(700, 300);
    ASSERT_TRUE(WaitForFilm("Main_Intro_Letter"));
    SkipFilm();
    EXPECT_TRUE(WaitForFilm("Main_Intro_car"));

    // If the player quits during the drive, the hint leads to the door handle again.
    Crash();
    // The chain and the lock stay open after the crash, so the handle is the one step left and
    // must be the only thing that the hint shows.
    GoTo("door", "Intro");
    const std::vector<ref<Model>> shown = AskForHint();
    ASSERT_EQ(shown.size(), 1u);
    EXPECT_EQ(shown.front()->GetName(), "zone_hand");
}
