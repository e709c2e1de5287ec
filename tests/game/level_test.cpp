#include "game/DeskTest.h"
#include "game/GameCreator.h"
#include "game/GameProperties.h"
#include "game/InputHold.h"
#include "game/achievements/AchievementManager.h"
#include "platform/Events.h"
#include "support/Examples.h"
#include "tutorial/TutorialManager.h"

namespace {
const RegisterLevel<ProbeLevel> registered("desk", "Study");
}

TEST_F(LevelTest, ALevelFromADataFileCanBePlayedToItsEnd)
{
    LoadData("data/levels/desk.xml");
    auto* desk = dynamic_cast<ProbeLevel*>(OpenLevel("desk", "Study"));
    ASSERT_TRUE(desk);
    EXPECT_TRUE(HasLogged("GameLevel::CreateGamePanel Study_desk; time = "));
    bool lit = false;
    desk->on["click zone_lamp"] = [&] { return lit = true; };
    desk->on["drop on drop_lock"] = [&] {
        if (lit)
            desk->GameWin(false);
        return lit;
    };

    DragTo({190, 400}, "drop_lock");
    RunSeconds(1);
    EXPECT_FALSE(desk->IsWon());
    ClickOn({110, 150});
    DragTo({190, 400}, "drop_lock");
    EXPECT_EQ(Profile::Instance().GetGlobalInt("Study_desk_Completed"), 1);
    EXPECT_TRUE(HasLogged("Game Win: desk"));
    EXPECT_FALSE(desk->Skip());

    CloseLevel();
    EXPECT_FALSE(CurrentLevel());
    EXPECT_FALSE(Find("Study_desk"));
}

TEST_F(LevelTest, TheExampleInTheDocumentationWorks)
{
    const std::vector<std::string> examples = GetExamples("Panel", "levels.md");
    ASSERT_EQ(examples.size(), 1u);
    ASSERT_TRUE(LoadXml(examples.front()));
    OpenLevel<ProbeLevel>("chest", "Attic");
    EXPECT_THAT(Find("zone_door")->GetPositionIn(nullptr), IsAt(50, 125));
    PointAt("zone_door");
    EXPECT_EQ(Manager().GetCursor(), 3);
    DragTo("item_key", "drop_lock");
    EXPECT_THAT(ProbeLevel::TakeEvents(), Contains("drop on drop_lock"));
}

TEST_F(DeskTest, ALevelAtRestAllocatesNothing)
{
    desk->skippable = true;
    desk->LoadHintTimer();
    desk->LoadSkipTimer();
    desk->SetTimer("a timer with a long name", 100);
    PointAt("zone_lamp");
    RunSeconds(1.5f);
    EXPECT_EQ(CountAllocationsOfFrames(180), 0);

    // Check the counter itself: this frame does allocate memory.
    Manager().AddDelayedCallEx(
        0, 0, [this](int) { desk->StartEffect("DeskFlash"); }, false);
    EXPECT_GT(CountAllocationsOfFrames(1), 0);
}

// --- Locks and timers ---

TEST_F(DeskTest, LockingAgainNeverShortensALock)
{
    desk->LockInput(2);
    desk->LockInput(1);
    RunSeconds(1.5f);
    EXPECT_TRUE(desk->IsInputLocked());
    desk->LockInput(1);
    RunSeconds(0.9f);
    EXPECT_TRUE(desk->IsInputLocked());
    RunSeconds(0.2f);
    EXPECT_FALSE(desk->IsInputLocked());
    EXPECT_TRUE(IsCursorShown());

    desk->SetInputLocked(true);
    desk->LockInput(1);
    RunSeconds(2);
    EXPECT_TRUE(desk->IsInputLocked());
}

TEST_F(DeskTest, AnInputHoldLocksTheInputUntilItIsDestroyed)
{
    {
        const InputHold one(desk.Get()), another(desk.Get());
        desk->LockInput(0.1f);
        RunSeconds(0.5f);
        EXPECT_TRUE(desk->IsInputLocked());
        EXPECT_FALSE(IsCursorShown());
    }
    EXPECT_FALSE(desk->IsInputLocked());
    EXPECT_TRUE(IsCursorShown());

    const InputHold outlivesItsLevel(desk.Get());
    desk->Close(true);
}

TEST_F(DeskTest, NamedTimersFireOnceAndCanBeSetAgain)
{
    desk->SetTimer("b", 0);
    desk->SetTimer("a", 0);
    desk->SetTimer("never", -1);
    desk->on["timer a"] = [this] {
        desk->SetTimer("later", 0.5f);
        return false;
    };
    RunFrames();
    EXPECT_THAT(Events(), ElementsAre("timer a", "timer b"));

    // Set "later" again. The new timer must replace the first one, although NamedTimers stores them in
    // different maps: the first one was set during an update.
    desk->SetTimer("later", 1);
    RunSeconds(0.9f);
    EXPECT_THAT(Events(), IsEmpty());
    RunSeconds(2);
    EXPECT_THAT(Events(), ElementsAre("timer later"));
}

TEST_F(DeskTest, APauseStopsTheLevelAndGivesTheCursorBack)
{
    ProbeLevel* drawer = OpenCloseUp();
    drawer->SetTimer("soon", 0.1f);
    Manager().SetCursor(4);
    const float time = drawer->GetLevelTime();
    App::SetPause(true);
    ClickOn("zone_letter");
    RunSeconds(1);
    EXPECT_EQ(Manager().GetCursor(), 0);
    EXPECT_EQ(drawer->GetLevelTime(), time);
    EXPECT_THAT(Events(), IsEmpty());
    App::SetPause(false);
    EXPECT_EQ(Manager().GetCursor(), 4);
}

// --- The view ---

TEST_F(DeskTest, ACloseUpDoesNotMoveOrScaleTheScene)
{
    Travel();
    desk = OpenLevel<ProbeLevel>("window", "Study");
    EXPECT_THAT(PlaceOf("zone_pane"), IsAt(400, 300)) << "an attribute of the wrong type must be ignored";
    EXPECT_TRUE(HasLogged("InitialPositionY of Study_window is not of the type FLOAT"));
    OpenCloseUp();
    EXPECT_THAT(PlaceOf("zone_pane"), IsAt(400, 300));
    EXPECT_THAT(PlaceOf("zone_letter"), IsAt(600, 300));
    EXPECT_NEAR(FindModel("zone_letter")->GetWorldRect().GetWidth(), 100, 0.01);

    Travel();
    OpenLevel<ProbeLevel>("nowhere", "Study");
    EXPECT_THAT(PlaceOf("zoom_parent"), IsAt(0, 0));
    EXPECT_THAT(Find("zoom_parent")->GetScale(), IsAt(1, 1));
    EXPECT_THAT(Find("zoom_parent")->FindChildren<PaneObject>("*", false), IsEmpty());
}

TEST_F(DeskTest, TheWheelZoomsAboutThePointerWhereThatIsAllowed)
{
    const auto turnWheel = [this] {
        Event event{Event::Type::Wheel};
        event.wheel = 1;
        GetPlatform().HandleEvent(event);
        RunFrames();
    };
    PointAt({400, 100});
    turnWheel();
    EXPECT_THAT(PlaceOf("zone_lamp"), IsAt(100, 100));
    desk->zoomable = true;
    for (int notch = 1; notch < 10; ++notch)
        turnWheel();
    EXPECT_THAT(PlaceOf("zone_book"), IsAt(400, 100));
    EXPECT_THAT(PlaceOf("zone_lamp"), IsAt(-200, 100));
}

// --- Hint, skip and win ---

TEST_F(DeskTest, TheHintChargesOnInTheNextSceneOfTheChapter)
{
    desk->LoadHintTimer();
    RunFrames(53, 0.1f);
    EXPECT_NEAR(desk->GetHintProgress(), 53, 1);
    ProbeLevel* drawer = OpenCloseUp();
    drawer->LoadHintTimer();
    EXPECT_EQ(drawer->GetHintTimeLeft(), 4);
    RunSeconds(4.1f);
    EXPECT_TRUE(drawer->IsHintReady());

    drawer->SaveHintTimer();
    EXPECT_EQ(Profile::Instance().GetChapterInt("HintTimer_time", "Study"), -2);
    CloseLevel();
    EXPECT_TRUE(desk->IsHintReady());
}

TEST_F(DeskTest, SkipTimeAndSolveTimeAreSavedInTheLevelsOwnScope)
{
    desk->skippable = true;
    desk->LoadSkipTimer();
    RunFrames(125, 0.1f);
    desk->SetSolveTime(12.5f);
    Profile& profile = Profile::Instance();
    profile.SetLocalScope("elsewhere");
    desk->SaveSkipTimer();
    desk->SaveTimeCount();
    EXPECT_EQ(profile.GetLocalInt("SkipTimer_time", "Study_desk"), 17);
    EXPECT_EQ(profile.GetLocalInt("TimeCount", "Study_desk"), 13000);

    profile.SetLocalInt("SkipTimer_time", 500, "Study_desk");
    desk->LoadSkipTimer();
    desk->LoadTimeCount();
    EXPECT_EQ(desk->GetSkipTimeLeft(), 30);
    EXPECT_EQ(desk->GetSolveTime(), 13);
}

TEST_F(DeskTest, TheSolveTimeRunsOnlyWhileThePlayerCanActAndTheLevelTimeAlways)
{
    LoadXml(R"(<Panels><Panel name="Card" modal="true"/></Panels>)");
    const auto measure = [this] {
        const float before = desk->GetSolveTime();
        RunSeconds(1);
        return desk->GetSolveTime() - before;
    };
    const float start = desk->GetLevelTime();
    EXPECT_NEAR(measure(), 1, 0.1f);
    desk->SetInputLocked(true);
    EXPECT_EQ(measure(), 0) << "the time must not run while the player has to wait";
    desk->SetInputLocked(false);
    const ref<PaneObject> card(PanelManager::Instance().AddPanel("Card"));
    EXPECT_EQ(measure(), 0) << "the time must not run while the player reads";
    card->Close();
    EXPECT_NEAR(measure(), 1, 0.1f);
    EXPECT_NEAR(desk->GetLevelTime() - start, 4, 0.2f);
}

TEST_F(DeskTest, AnEndlessRechargeDoesNotStartFull)
{
    desk->SetHintTime(1e9f);
    desk->SetHintTimeLeft(20);
    EXPECT_EQ(desk->GetHintProgress(), 99);
}

TEST_F(DeskTest, TheRightButtonSkipsWithACheatAndAutomaticPlaySkipsByItself)
{
    Manager().AddCheat("DEBUG", "", false, true);
    Manager().AddCheat("VOYL", "", true, true);
    desk->skippable = true;
    desk->LoadSkipTimer();
    desk->SetInputLocked(true);
    ClickOn({700, 50}, 1);
    EXPECT_FALSE(desk->IsWon());
    EXPECT_FALSE(desk->IsSkipReady());

    Manager().SetCheatActive("VOYL", false);
    Manager().SetCheatActive("DEBUG", true);
    EXPECT_TRUE(desk->IsSkipReady());
    ClickOn({700, 50}, 1);
    EXPECT_TRUE(HasLogged("Game Skipped: desk"));

    Manager().SetCheatActive("VOYL", true);
    ProbeLevel* drawer = OpenCloseUp();
    drawer->skippable = true;
    RunFrames(5);
    EXPECT_TRUE(drawer->IsWon());
    EXPECT_EQ(std::ranges::count(GetLog(), "Cheated game skip!"), 2);
}

TEST_F(DeskTest, WinsCountForThePuzzleAchievements)
{
    AchievementManager& achievements = AchievementManager::Instance();
    for (const std::string name : {"PZ_SolveTime_All", "PZ_WithoutSkip_All"}) {
        GameProperties::Instance().SetInt("achieve_" + name, 1);
        auto achievement = std::make_unique<Achievement>();
        achievement->name = name;
        achievement->valueToOpen = 100;
        achievements.Add(std::move(achievement));
    }
    Manager().AddCheat("VOYL", "", false, true);
    const struct {
        const char* what;
        float seconds;
        bool skipped, automatic, enabled, replay;
        int quick, withoutSkip;
    } wins[] = {
        {"quick", 59.4f, false, false, true, false, 1, 1},
        {"slow", 60, false, false, true, false, 1, 2},
        {"skipped", 1, true, false, true, false, 1, 2},
        {"skipped by automatic play", 1, true, true, true, false, 2, 3},
        {"in a level that doesn't count", 1, false, false, false, false, 2, 3},
        {"in a replay", 1, false, false, true, true, 2, 3},
    };
    for (const auto& win : wins) {
        Travel();
        desk = OpenLevel<ProbeLevel>("desk", "Study");
        desk->SetSolveTime(win.seconds);
        desk->SetAchievementsEnabled(win.enabled);
        desk->SetBonusReplay(win.replay);
        Manager().SetCheatActive("VOYL", win.automatic);
        desk->on["win"] = [&] {
            // The achievements must be counted before OnWin is called, because OnWin may start an effect that
            // locks the profile.
            EXPECT_EQ(achievements.Find("PZ_SolveTime_All")->GetValue(), win.quick) << win.what;
            EXPECT_EQ(achievements.Find("PZ_WithoutSkip_All")->GetValue(), win.withoutSkip) << win.what;
            return Travel();
        };
        desk->GameWin(win.skipped);
        EXPECT_FALSE(desk);
    }
}

// --- Effects ---

TEST_F(DeskTest, ALockingEffectLocksTheInputAndTheProfileWhileItPlays)
{
    const ref<PaneObject> flash(desk->StartLockingEffect("DeskFlash"));
    EXPECT_EQ(flash->GetParent(), desk->GetLevelRoot());
    RunSeconds(1.9f);
    EXPECT_TRUE(desk->IsInputLocked());
    EXPECT_TRUE(Profile::Instance().IsLocked());
    desk->on["finished DeskFlash"] = [] { return Profile::Instance().IsLocked(); };
    RunSeconds(0.2f);
    EXPECT_FALSE(desk->IsInputLocked());
    ASSERT_TRUE(flash) << "the profile must be unlocked before the level is notified";
    EXPECT_EQ(flash->GetAttributeInt("Lock"), 0);

    Profile::Instance().Lock(true);
    desk->StopEffect("DeskFlash");
    EXPECT_FALSE(flash);
    EXPECT_TRUE(Profile::Instance().IsLocked()) << "the effect must release its lock only once";
}

TEST_F(DeskTest, AnEffectAlwaysReleasesOnlyItsOwnLock)
{
    Profile& profile = Profile::Instance();
    desk->StartLockingEffect("DeskFlash");
    desk->StopEffect("DeskFlash");
    EXPECT_FALSE(profile.IsLocked());
    desk->StartLockingEffect("DeskFlash")->Release();
    EXPECT_FALSE(profile.IsLocked());

    desk->StartLockingEffect("DeskFlash");
    profile.ReleaseLocks();
    profile.Lock(true);
    RunSeconds(2.1f);
    EXPECT_TRUE(profile.IsLocked());
    profile.Lock(false);

    desk->StartLockingEffect("DeskFlash");
    CloseLevel();
    RunSeconds(2.1f);
    EXPECT_FALSE(profile.IsLocked());
    EXPECT_FALSE(Find("DeskFlash"));
}

TEST_F(DeskTest, TheEndOfAnEffectMayTravel)
{
    EXPECT_NE(desk->StartEffect("DeskFlash"), desk->StartEffect("DeskFlash"));
    desk->on["finished DeskFlash"] = [] { return !Travel(); };
    RunSeconds(2.1f);
    EXPECT_THAT(Events(), ElementsAre("finished DeskFlash", "close desk", "deleted desk"));
}

// --- Help and tutorials ---

class LevelTextTest : public DeskTest
{
protected:
    // Records the texts instead of showing them.
    struct Reader : GameLevel {
        void SetTutorialText(const std::string& id) override { texts.push_back(id); }
        std::vector<std::string> texts;
    };
};

TEST_F(LevelTextTest, VariantsAppearInTurn)
{
    for (const char* key : {"ID_A_0", "ID_A_1", "ID_A_2", "ID_B"})
        PanelManager::Instance().SetText(key, u"text");
    const struct {
        const char* name;
        int variants;
        bool cycle;
        std::vector<std::string> shown;
    } cases[] = {
        {"$ID_A", 3, true, {"$ID_A_0", "$ID_A_1", "$ID_A_2", "$ID_A_0"}},
        {"$ID_A", 3, false, {"$ID_A_0", "$ID_A_1", "$ID_A_2"}},
        {"$ID_B", 1, false, {"$ID_B"}},
        {"$ID_B", 1, true, {"$ID_B", "$ID_B", "$ID_B", "$ID_B"}},
        {"$ID_MISSING", 1, true, {}},
    };
    auto* reader = OpenLevel<Reader>("drawer", "Study");
    for (const auto& one : cases) {
        Profile::Instance().SetSessionInt(one.name, -1);
        for (int i = 0; i < 4; ++i)
            reader->ShowTutorialText(one.name, one.variants, one.cycle);
        EXPECT_EQ(std::exchange(reader->texts, {}), one.shown);
    }
}

TEST_F(LevelTextTest, ATextClosesAfterItsTimeOrByAClickThatDoesNothingElse)
{
    desk->SetTutorialText("first");
    RunSeconds(4.9f);
    desk->SetTutorialText("second");
    EXPECT_TRUE(desk->GetTutorialTextPanel());
    RunSeconds(0.2f);
    EXPECT_FALSE(desk->GetTutorialTextPanel());
    EXPECT_TRUE(desk->IsTutorialTextFading());

    // OnTutorialTextHidden isn't called here, just as it isn't called for a scene below a close-up. The next
    // text must still appear.
    RunSeconds(0.6f);
    desk->SetTutorialText("first");
    ASSERT_TRUE(desk->GetTutorialTextPanel());
    ClickOn({450, 110});
    EXPECT_FALSE(desk->GetTutorialTextPanel());
    EXPECT_THAT(Events(), ElementsAre("enter zone_book"));
}

TEST_F(LevelTextTest, ALongTextStaysLongEnoughToBeRead)
{
    PanelManager::Instance().SetText("ID_LONG", std::u16string(112, u'a'));
    desk->SetTutorialText("$ID_LONG");
    RunSeconds(7.7f);
    EXPECT_TRUE(desk->GetTutorialTextPanel());
    RunSeconds(0.3f);
    EXPECT_FALSE(desk->GetTutorialTextPanel());

    // The next text must stay for its own time, and not for that of the long text.
    RunSeconds(0.6f);
    desk->SetTutorialText("short");
    RunSeconds(5.1f);
    EXPECT_FALSE(desk->GetTutorialTextPanel());
}

TEST_F(LevelTextTest, ANewTextFadesOverTheOldOne)
{
    desk->SetTutorialText("first");
    const ref<TransformNode> first(Find("Text"));
    desk->OnTutorialTextHidden();
    desk->SetTutorialText("second");
    EXPECT_NE(Find("Text"), first.Get());
    EXPECT_TRUE(first && desk->IsTutorialTextFading());
    RunSeconds(0.3f);
    EXPECT_FALSE(first || desk->IsTutorialTextFading());
}

TEST_F(LevelTextTest, TextsAndTutorialsEndWithTheirLevel)
{
    Grab({190, 400});
    desk->AddTutorial("DeskTour");
    desk->AddTutorial("DeskTour");
    desk->SetTutorialText("first");
    EXPECT_FALSE(desk->GetRunningDrag());
    EXPECT_THAT(desk->GetTutorials(), ElementsAre("DeskTour"));
    EXPECT_TRUE(Mouse::Instance().HasInputAreas());

    CloseLevel();
    RunSeconds(0.6f);
    EXPECT_FALSE(TutorialManager::Instance().GetTutorial("DeskTour")->IsActive());
    EXPECT_FALSE(Mouse::Instance().HasInputAreas());
    EXPECT_FALSE(Find("AdvTutorial"));
}
