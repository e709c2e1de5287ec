#include "adventure/TravelTest.h"

#include "adventure/scene/HOStage.h"
#include "anim/AnimationManager.h"
#include "audio/MusicManager.h"
#include "core/RunSettings.h"
#include "game/CheatNames.h"
#include "game/GameCreator.h"
#include "platform/Events.h"
#include "platform/System.h"
#include "render/Gfx.h"
#include "scene/Stage.h"
#include "ui/controls/PanelControlProgress.h"

namespace {
using testing::ElementsAre;
using testing::IsEmpty;

// The calls of the functions that HookedManager overrides, such as "cursor 4".
std::vector<std::string> heard;
// How many documents of the next chapter are still to be loaded. Each takes a third of a second.
int unread = 0;
const ResetAfterServices reset([] {
    heard.clear();
    unread = 0;
});

class HookedManager : public advGameManager
{
    void ShowCursor(int kind) override { heard.push_back("cursor " + std::to_string(kind)); }
    void PlayLocationMusic(const std::string&, const std::string& location, bool bForce) override
    {
        if (!bForce)
            heard.push_back("music " + location);
    }
    int LoadNextDocument(const std::string&) override
    {
        if (unread == 0)
            return -1;
        System::SetFixedCounter(System::GetCounter() + 330'000'000);
        return --unread;
    }
    void OnMusicEnded() override
    {
        heard.push_back("music ended");
        advGameManager::OnMusicEnded();
    }
};

class Puzzle : public GameLevel
{
    void OnStart() override { Profile::Instance().SetGlobalInt("puzzle_seen", 1); }
    void OnInputBlocked(bool blocked) override { heard.push_back(blocked ? "blocked" : "free"); }
};
const RegisterLevel<Puzzle> puzzle("Sieve", "Mill");

class TransitionTest : public TravelTest
{
protected:
    std::unique_ptr<GameManager> CreateGameManager() override { return std::make_unique<HookedManager>(); }
    void SetUp() override
    {
        TravelTest::SetUp();
        LoadXml(R"(<Root>
          <Panels>
            <Panel name="Menu"/><Panel name="First"/><Panel name="Second"/>
            <Panel name="Minigame"/><Panel name="Mill_Sieve"/>
            <Panel name="Mill_Pond"><Transitions><FadeOut name="fadeout" duration="500"/></Transitions></Panel>
          </Panels>
          <AdventureAction PanelName="Mill_Pond" name="HearBrook" ActionType="Init">
            <ScriptFunction type="logic">
              <gsCmd type="advAddSound"><gsVal value="mill_brook"/><gsVal value="-1"/></gsCmd>
            </ScriptFunction>
          </AdventureAction></Root>)");
    }
    // Returns the opacity of the black fader, from 0 to 255.
    static unsigned Blackness()
    {
        const PaneObject* fader = FindPanel("Fader");
        return fader ? fader->GetFirstChild()->GetColor() >> 24 : 0;
    }
    static advTransition Later(const char* panel, float delay)
    {
        return {advTransition::AddPanel, panel, "", {.delay = delay}};
    }
};

// --- Fades ---

TEST_F(TransitionTest, TheSceneChangesUnderABlackScreen)
{
    EXPECT_FALSE(Travel().StartAdventure("Hall", "Mill", true, false));
    RunFrames(6);
    EXPECT_EQ(GetPlace(), "Mill_Yard");
    EXPECT_NEAR(Blackness(), 128, 25);
    ASSERT_TRUE(RunUntil([] { return GetPlace() == "Mill_Hall"; }, 0.15f));
    EXPECT_EQ(Blackness(), 255u);
    EXPECT_EQ(FindPanel("Fader")->GetLayer(), 9000);
    RunSeconds(0.25f);
    EXPECT_FALSE(Find("Fader") || Find("Mill_Yard"));
    EXPECT_EQ(Manager().GetLevels().size(), 1u);
}

TEST_F(TransitionTest, NothingReactsUnderTheFader)
{
    Travel().Dispatch({advTransition::AddPanel, "First", "", TransitionParams::Faded(1)});
    ClickOn("item_key");
    ClickOn("button_map");
    EXPECT_EQ(Carried(), "");
    EXPECT_FALSE(FindPanel("Map_Mill"));
    ASSERT_TRUE(Reaches("Mill_Yard"));
    EXPECT_TRUE(FindPanel("First"));
    ClickOn("item_key");
    EXPECT_EQ(Carried(), "key 1/1");
}

// The exits of the Loft and of the Hall lie at the same point. The second press of a double click must not
// take the Hall's exit.
TEST_F(TransitionTest, ADoubleClickTakesOnlyOneExitHoweverSlowItIs)
{
    for (const int touchScreen : {0, 1}) {
        GetRunSettings().touchScreen = touchScreen;
        for (const float pause : {0.05f, 0.15f, 0.25f, 0.4f}) {
            GoTo("Loft");
            ClickOn("zone_goto_Hall");
            RunSeconds(pause);
            PressAgain();
            RunSeconds(0.1f);
            Release();
            RunSeconds(1);
            EXPECT_EQ(GetPlace(), "Mill_Hall") << pause << " seconds";
        }
        // If the Hall takes long to load, the system reports the second press as a separate click.
        GoTo("Loft");
        ClickOn("zone_goto_Hall");
        RunUntil([] { return GetPlace() == "Mill_Hall"; });
        Press();
        Release();
        RunSeconds(1);
        EXPECT_EQ(GetPlace(), "Mill_Hall");
    }
    ClickOn("zone_goto_Yard");
    EXPECT_TRUE(Reaches("Mill_Yard"));
}

TEST_F(TransitionTest, ASecondRequestContinuesTheFadeOfTheFirst)
{
    Travel().StartAdventure("Hall", "Mill", true, false);
    RunFrames(6);
    unsigned before = Blackness();
    Travel().StartAdventure("Loft", "Mill", true, false);
    EXPECT_EQ(Blackness(), before);
    ASSERT_TRUE(RunUntil([] { return GetPlace() == "Mill_Loft"; }, 0.15f));

    RunFrames(4);
    before = Blackness();
    Travel().StartAdventure("Yard", "Mill", true, false);
    EXPECT_NEAR(Blackness(), before, 2);
    EXPECT_TRUE(Reaches("Mill_Yard"));
    EXPECT_EQ(CountLogged("AdvLoad: Mill_Hall"), 0);
}

TEST_F(TransitionTest, OpeningTheMainMenuCancelsAFadeAndItsTravel)
{
    Travel().StartAdventure("Hall", "Mill", true, false);
    RunFrames(3);
    PanelManager::Instance().NewPanel("Menu");
    RunSeconds(1);
    EXPECT_EQ(GetPlace(), "");
    EXPECT_FALSE(Travel().IsLevelCovered());
}

TEST_F(TransitionTest, EveryStyleEndsInTheNewSceneAlone)
{
    std::string from = "Yard";
    std::string to = "Hall";
    for (const int style : {2, 3, 77}) {
        SCOPED_TRACE(testing::Message() << "fade style " << style);
        Travel().Dispatch(
            {advTransition::StartAdventure, to, "Mill", {.fadeTime = 0.5f, .fadeStyle = style}});
        EXPECT_EQ(GetPlace(), "Mill_" + (style == 3 ? from : to));
        RunSeconds(0.2f);
        EXPECT_EQ(Find("Mill_" + from) != nullptr, style != 77);
        RunSeconds(3);
        EXPECT_EQ(GetPlace(), "Mill_" + to);
        EXPECT_FALSE(Find("Fader") || Find("Mill_" + from));
        EXPECT_EQ(Manager().GetLevels().size(), 1u);
        EXPECT_TRUE(FindPanel("Inventory")->IsActive());
        EXPECT_EQ(CurrentLevel()->GetGamePanel()->GetParent(), CurrentLevel()->GetZoomNode());
        std::swap(from, to);
    }
}

// --- The input block and the queue ---

TEST_F(TransitionTest, ABlockDropsNewRequestsButNoAcceptedOne)
{
    Travel().BlockInput(2);
    Travel().BlockInput(1);
    RunSeconds(1.5f);
    Travel().StartAdventure("Hall", "Mill", true, false);
    RunSeconds(0.6f);
    EXPECT_EQ(GetPlace(), "Mill_Yard");

    Travel().StartAdventure("Hall", "Mill", true, false);
    Travel().BlockInput(5);
    RunSeconds(0.5f);
    EXPECT_EQ(GetPlace(), "Mill_Hall");
}

TEST_F(TransitionTest, TheLevelIsNotifiedOnceOfABlockAndOfItsEndInFramesOfAnyLength)
{
    Travel().StartMinigame("Sieve", "Mill", false, false, false);
    Travel().UnblockInput();
    Travel().BlockInput(0.1f);
    Travel().BlockInput(0.2f);
    RunFrames(3, 1);
    EXPECT_THAT(heard, ElementsAre("blocked", "free"));
}

TEST_F(TransitionTest, QueuedTransitionsRunWhenTheirDelayIsOver)
{
    Travel().Dispatch(Later("Second", 0.3f));
    Travel().Dispatch(Later("First", 0.1f));
    EXPECT_TRUE(CurrentLevel()->IsInputLocked());
    RunSeconds(0.2f);
    EXPECT_TRUE(FindPanel("First") && !FindPanel("Second"));
    RunSeconds(0.15f);
    EXPECT_TRUE(FindPanel("Second"));
    EXPECT_FALSE(Travel().HasQueuedTransition());
}

// --- Chapters ---

TEST_F(TransitionTest, AnotherChapterComesAfterTheLoadingScreenWithAnEmptyHand)
{
    Items().AddItem("gear", false);
    Grab("btn_0");
    Travel().StartAdventure("Garden", "Home", false, false);
    RunSeconds(0.9f);
    EXPECT_TRUE(FindPanel("Loading"));
    EXPECT_EQ(GetPlace(), "");
    EXPECT_FALSE(Stage::Instance().IsCursorVisible());
    ASSERT_TRUE(Reaches("Home_Garden"));
    EXPECT_FALSE(FindPanel("Loading") || CurrentLevel()->GetRunningDrag());
    EXPECT_TRUE(Stage::Instance().IsCursorVisible());
}

TEST_F(TransitionTest, OnlyClicksMadeAfterAPlaceHasLoadedReachIt)
{
    Items().AddItem("gear", false);
    GoTo("Hall");
    const math::vector2 chest = Place("zone_gomini_Chest").point;
    for (const bool holdsItem : {false, true}) {
        SCOPED_TRACE(holdsItem);
        GoTo("Yard");
        if (holdsItem)
            ClickOn("btn_0");
        Travel().StartAdventure("Hall", "Mill", false, false);
        MovePointer(chest.x, chest.y);
        for (const Event::Type type :
             {Event::Type::ButtonDown, Event::Type::ButtonUp, Event::Type::ButtonDown, Event::Type::ButtonUp})
            GetPlatform().HandleEvent(Event{type});
        RunSeconds(0.3f);
        EXPECT_EQ(GetPlace(), "Mill_Hall");
        EXPECT_EQ(CurrentLevel()->GetRunningDrag() != nullptr, holdsItem);
    }
    CurrentLevel()->CancelAllDrags(true, true);
    // For the system, this is the second click of a double click.
    PressAgain();
    Release();
    EXPECT_TRUE(Reaches("Mill_Chest"));
}

TEST_F(TransitionTest, TheLoadingScreenFollowsTheRealClockWhileAChapterLoads)
{
    unread = 10;
    Travel().StartAdventure("Garden", "Home", false, false);
    const ref<PaneObject> loading(FindPanel("Loading"));
    loading->PlayAnimationIndex(-1, 60);
    RunSeconds(1);
    const float before = loading->GetTime();
    const auto* bar = loading->FindChild<PanelControlProgress>("progress");
    for (int frame = 1; frame <= 10; ++frame) {
        RunFrames(1, 0.35f);
        ASSERT_TRUE(loading);
        EXPECT_NEAR(bar->GetProgress(), static_cast<float>(frame) * 0.05f, 0.01f);
    }
    EXPECT_NEAR(loading->GetTime() - before, 3.5f, 0.3f);
    EXPECT_TRUE(Reaches("Home_Garden"));
}

TEST_F(TransitionTest, AReadyHintIsReadyInTheNextChapterToo)
{
    CurrentLevel()->SetHintTimeLeft(0);
    GoTo("Garden", "Home");
    EXPECT_TRUE(CurrentLevel()->IsHintReady());
}

TEST_F(TransitionTest, ClosingTheLoadingScreenCancelsTheTravelAndItCanOpenAgain)
{
    for (const bool preloading : {false, true}) {
        Travel().StartAdventure("Garden", "Home", false, false);
        FindPanel("Loading")->GetFirstChild()->SetProgress(preloading ? 1 : 0.5f);
        AnimationManager::Instance().Update();
        ASSERT_EQ(Gfx::Instance().IsPreloading(), preloading);
        PanelManager::Instance().NewPanel("Menu");
        RunSeconds(2);
        EXPECT_EQ(GetPlace(), "");
        EXPECT_TRUE(Stage::Instance().IsCursorVisible());
    }
    GoTo("Garden", "Home");
}

TEST_F(TransitionTest, ARequestDuringTheLoadingReplacesTheFirst)
{
    GoTo("Garden", "Home");
    Travel().StartAdventure("Loft", "Mill", false, false);
    RunSeconds(0.5f);
    GoTo("Hall");
    EXPECT_TRUE(Travel().StartMiniAdventure("Chest", "Mill", false));
    EXPECT_EQ(CountLogged("AdvLoad: Mill_Loft"), 0);
}

// --- Close-ups, puzzles, and the item in the player's hand ---

TEST_F(TransitionTest, ACloseUpLiesOverItsSceneAndATravelEndsBoth)
{
    GoTo("Hall");
    GameLevel* hall = CurrentLevel();
    EXPECT_FALSE(Travel().StartMiniAdventure("Chest", "Mill", true));
    RunFrames();
    EXPECT_EQ(GetPlace(), "Mill_Chest");
    EXPECT_EQ(Travel().GetTopAdventure(), hall);
    EXPECT_TRUE(hall->IsInputLocked());
    GoTo("Loft");
    EXPECT_EQ(Manager().GetLevels().size(), 1u);
    EXPECT_FALSE(CurrentLevel()->IsInputLocked());
}

TEST_F(TransitionTest, TheItemInTheHandTravelsAlong)
{
    Items().AddItem("gear", false);
    ClickOn("btn_0");
    CarryTo({300, 100});
    Travel().StartAdventure("Hall", "Mill", true, false);
    ASSERT_TRUE(Reaches("Mill_Hall"));
    EXPECT_EQ(Items().FindItemObject("gear")->GetWorldPosition(), math::vector2(300, 100));

    Travel().StartMiniAdventure("Chest", "Mill", false);
    Travel().StartAdventure("Loft", "Mill", false, false);
    ASSERT_TRUE(CurrentLevel()->GetRunningDrag());
    EXPECT_EQ(CurrentLevel()->GetRunningDrag()->item.Get(), Items().FindItemObject("gear"));
}

TEST_F(TransitionTest, ValuesThatAPuzzleSetsAtItsStartAreKeptExceptInAReplay)
{
    for (const bool replay : {true, false}) {
        Travel().StartMinigame("Sieve", "Mill", true, false, replay);
        ASSERT_TRUE(Reaches("Mill_Sieve"));
        EXPECT_TRUE(FindPanel("Minigame"));
        GoTo("Yard");
        EXPECT_FALSE(Profile::Instance().IsLocked());
        EXPECT_EQ(Profile::Instance().GetGlobalInt("puzzle_seen"), replay ? -1 : 1);
    }
}

// --- Mistakes in the data ---

TEST_F(TransitionTest, ThePlayerStaysWhenAPlaceIsMissing)
{
    Travel().StartAdventure("Cellar", "Mill", true, false);
    Travel().StartMiniAdventure("Crate", "Mill", true);
    Travel().StartMinigame("Sacks", "Mill", true, false, false);
    RunSeconds(1);
    for (const char* place : {"Mill_Cellar", "Mill_Crate", "Mill_Sacks"})
        EXPECT_EQ(CountLogged(place), 1) << place;
    ClickOn("item_key");
    EXPECT_EQ(Carried(), "key 1/1");
}

TEST_F(TransitionTest, APuzzleWithoutAClassIsAPlainScene)
{
    EXPECT_TRUE(dynamic_cast<advAdventure*>(Travel().StartMinigame("Hall", "Mill", false, false, false)));
    EXPECT_EQ(CountLogged("no class for Mill_Hall"), 1);
}

TEST_F(TransitionTest, TheLogExplainsWhyASearchWithoutAClassNeverBegins)
{
    SetHOStage("Hall", "Mill", 1);
    GoTo("Hall");
    EXPECT_EQ(CountLogged("no class for the search Mill_Hall"), 1);
}

class BareAdventureTest : public TravelTest
{
    void SetUp() override { LevelTest::SetUp(); }
};

TEST_F(BareAdventureTest, TheStoryGoesOnWithoutFaderLoadingScreenFilmAndFrame)
{
    LoadXml(R"(<Panels><Panel name="Bare_Room"/></Panels>)");
    Travel().StartMovieAndAdventure("Main_Lost", "Bare", "Bare", "Room", true, true);
    RunFrames(10);
    EXPECT_EQ(GetPlace(), "Bare_Room");
    EXPECT_FALSE(Profile::Instance().IsLocked() || Travel().IsLevelCovered() || Find("Main_Lost"));
    EXPECT_EQ(CountLogged("Loading,"), 1);
    EXPECT_EQ(CountLogged("Main_Lost"), 1);
}

// --- Loops, music and cursor ---

TEST_F(TransitionTest, ALoopThatTwoScenesShareIsNotInterrupted)
{
    const SceneSounds::Record* brook = Travel().FindSound("mill_brook");
    ASSERT_TRUE(brook);
    GoTo("Pond");
    EXPECT_EQ(brook->useCount, 1);
    // The pond's panel stays open for half a second after its level has ended.
    GoTo("Yard");
    RunSeconds(1);
    EXPECT_EQ(Travel().FindSound("mill_brook"), brook);
    GoTo("Hall");
    EXPECT_FALSE(Travel().FindSound("mill_brook"));

    Travel().AddSound("mill_brook");
    Travel().AddSound("mill_brook");
    EXPECT_TRUE(Travel().StopSound("mill_brook"));
    EXPECT_FALSE(Travel().StopSound("mill_brook"));
}

TEST_F(TransitionTest, TheMusicComesBackTenSecondsAfterItsEndHoweverManyScenesBegan)
{
    // Remove all callbacks for the end of the music, as MusicManager::PlayWithCallback does.
    MusicManager::Instance().Clear();
    GoTo("Loft");
    GoTo("Hall");
    MusicManager::Instance().Invoke();
    EXPECT_FALSE(Travel().StartLocationMusic("Mill", "Hall", false));
    RunFrames(99, 0.1f);
    EXPECT_THAT(heard, ElementsAre("music ended"));
    RunFrames(20, 0.1f);
    EXPECT_THAT(heard, ElementsAre("music ended", "music Hall"));
}

TEST_F(TransitionTest, TheCursorChangesOnlyWhenThePointerStays)
{
    for (int i = 0; i < 3; ++i) {
        PointAt("zone_well");
        RunFrames(2);
        PointAt({5, 5});
    }
    EXPECT_THAT(heard, IsEmpty());
    PointAt("zone_well");
    RunFrames(20);
    EXPECT_THAT(heard, ElementsAre("cursor 4"));
    // In a frame this long, the cursor changes at once.
    PointAt({5, 5});
    RunFrames(1, 0.2f);
    EXPECT_THAT(heard, ElementsAre("cursor 4", "cursor 0"));
}

TEST_F(TransitionTest, ADevelopersKeyChargesTheHint)
{
    CurrentLevel()->SetHintTime(100);
    Travel().OnChar('H');
    EXPECT_FALSE(CurrentLevel()->IsHintReady());
    Manager().AddCheat(CHEAT_KEYS, "", true, true);
    Travel().OnChar('H');
    EXPECT_TRUE(CurrentLevel()->IsHintReady());
}

TEST_F(TransitionTest, OneBarFadesIntoAnother)
{
    const ref<PaneObject> old(FindPanel("Inventory"));
    PaneObject* bar = Travel().FadePanels("Inventory", "Gameplay", 0.5f, false);
    EXPECT_EQ(CurrentLevel()->GetMenuZoneRoot(), bar);
    RunSeconds(0.25f);
    ASSERT_TRUE(old);
    EXPECT_FALSE(old->IsActive());
    EXPECT_NEAR(bar->GetFirstChild()->GetColor() >> 24, 128, 20);
    RunSeconds(0.3f);
    EXPECT_FALSE(old);
}
} // namespace
