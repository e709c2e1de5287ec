// Tests how chapters, films and acts follow each other.
#include "adventure/inventory/advInventory.h"
#include "game/achievements/AchievementManager.h"
#include "shell/diary/krDiary.h"
#include "shell/krUnique.h"
#include "shell/menus/MainMenu.h"
#include "support/ShellTest.h"
#include "ui/PanelManager.h"

namespace {
using testing::IsEmpty;

class StoryTest : public ShellTest
{
protected:
    void SetUp() override
    {
        ShellTest::SetUp();
        SkipIntroduction();
    }

    static int Value(const std::string& key) { return Profile::Instance().GetGlobalInt(key); }
    static bool Has(const std::string& achievement)
    {
        return AchievementManager::Instance().Find(achievement)->IsUnlocked();
    }
    static std::string GetResumePoint()
    {
        const krUnique& player = *krUnique::Current();
        return FormatString("%s_%s %u", player.GetResumeChapter().c_str(), player.GetResumeLocation().c_str(),
                            player.GetResumeKind());
    }
    void Arrive(const std::string& place)
    {
        ASSERT_TRUE(RunUntil([&] { return GetPlace() == place; }, 60)) << place << ", not " << GetPlace();
        WaitUntilFree();
    }
    void EndActAndAwait(const std::string& film)
    {
        ClickOn("zone_OnActEnd");
        WaitForFilm(film, 120);
    }
    void SitThroughCredits()
    {
        WaitForFilm("Main_Credits");
        for (int frame = 0; frame < 2000 && !FindPanel("MainMenu"); ++frame)
            RunFrames(1, 0.5f);
        WaitForPanel("MainMenu");
    }
};

// --- From film to film ---

TEST_F(StoryTest, TheStoryLeadsThroughAllItsFilmsAndActsBackToTheMenu)
{
    MainMenu::Start();
    WaitForFilm("Main_Intro_Full_Part1");
    EXPECT_EQ(FindPanel("Main_Intro_Full_Part1")->GetPosition(), math::vector2(0, 88));
    WaitForFilm("Main_Intro_Full_Part2");
    Arrive("Intro_room");
    ClickZone("zone_ShowMovie");
    ClickOn("zone_Hand");
    WaitForFilm("Main_Intro_Letter");
    WaitForFilm("Main_Intro_car");
    Arrive("Gate_start");
    EXPECT_TRUE(Has("CutScene1"));
    EXPECT_TRUE(krDiary::IsPageOpened("Sisters", 0, 1));

    ClickZone("zone_Enter");
    EndActAndAwait("Main_Sisters_Mummy");
    EXPECT_FALSE(AchievementManager::Instance().HasPendingNotifications());
    WaitForFilm("Main_Sisters-Mothers");
    Arrive("Mothers_House_Front");
    EXPECT_TRUE(advInventory::Instance().FindItemObject("Mothers_Lighter"));
    EXPECT_EQ(Value("Main_Sisters_Thrill3_completed"), 1);

    ClickZone("zone_Climb");
    ClickOn("zone_Read");
    WaitForFilm("Main_TheEndTape");
    Arrive("Mothers_Table");
    EndActAndAwait("Main_The_End");
    WaitForFilm("Main_PostCredit");
    SitThroughCredits();

    EXPECT_EQ(Value(GAME_OVER), STORY_FINISHED);
    for (const char* earned : {"CutScene2", "CutScene3", "WatchCredits", "CertainPartGame2", "FinishMainGame",
                               "NonStop_All", "Act_WithoutHint_All"})
        EXPECT_TRUE(Has(earned)) << earned;
    for (const char* missed : {"FinishMainGameExpert", "AllFactsAct", "FinishBonusChapter"})
        EXPECT_FALSE(Has(missed)) << missed;
    EXPECT_FALSE(Profile::Instance().IsLocked());
    EXPECT_THAT(GetLogProblemsOfPlay(), IsEmpty());
}

TEST_F(StoryTest, SkippingAFilmContinuesTheStoryWithoutItsAchievement)
{
    GoTo("door", "Intro");
    ClickOn("zone_Hand");
    WaitForFilm("Main_Intro_Letter");
    SkipFilm();
    Arrive("Gate_start");
    EXPECT_EQ(Value("Main_Intro_Letter_completed"), 1);
    EXPECT_FALSE(Has("CutScene1"));

    GoTo("Table", "Mothers");
    EndActAndAwait("Main_The_End");
    SitThroughCredits();
    EXPECT_EQ(Value(GAME_OVER), STORY_FINISHED);
    EXPECT_FALSE(Has("CutScene2"));
    EXPECT_FALSE(Has("CutScene3"));
}

TEST_F(StoryTest, CreditsFromTheOptionsDoNotCountAsAFilmOfTheStory)
{
    const auto play = [this] {
        ClickButton("MainMenu", "button_options");
        RunSeconds(1);
        ClickButton("Options", "button_credits");
    };
    play();
    WaitForFilm("Main_Credits");
    SkipFilm();
    WaitForPanel("MainMenu");
    EXPECT_FALSE(Has("WatchCredits"));
    EXPECT_EQ(Value("CutScene_SkipActivated"), -1)
        << "the credits must not count as a skipped film of the story";

    play();
    SitThroughCredits();
    EXPECT_TRUE(Has("WatchCredits"));
    EXPECT_FALSE(Has("CutScene3"));

    // Simulate a player who has seen all other films of the story, and has quit during the credits.
    Profile::Instance().SetGlobalInt(GAME_OVER, STORY_FINISHED);
    play();
    WaitForFilm("Main_Credits");
    SkipFilm();
    WaitForPanel("MainMenu");
    EXPECT_FALSE(Has("CutScene3"));
    play();
    SitThroughCredits();
    EXPECT_TRUE(Has("CutScene3"));
}

TEST_F(StoryTest, TheBonusChapterEndsInTheMenuAndIsSaved)
{
    GoTo("Entrance", "Admissions");
    EndActAndAwait("Main_Admissions_End_Run");
    WaitForPanel("MainMenu");
    Crash();
    EXPECT_EQ(Value(GAME_OVER), BONUS_FINISHED);
    EXPECT_TRUE(Has("Act_WithoutHint_Bonus"));
    EXPECT_FALSE(Has("Act_WithoutHint"));
}

TEST_F(StoryTest, AFilmWaitsUntilThePauseIsOver)
{
    GoTo("Hall");
    Game().StartMovieAndAdventure("Main_Lodge_Film", "Lodge", "Lodge", "Attic", true, true);
    WaitForFilm("Main_Lodge_Film");
    RunSeconds(1);
    Application::Current()->ShowPausePanel();
    RunSeconds(10);
    EXPECT_EQ(GetFilm(), "Main_Lodge_Film");
    EXPECT_TRUE(FindPanel("GlobalPause"));

    Application::Current()->HidePausePanel();
    RunUntil([] { return !App::IsPaused(); });
    RunSeconds(0.7f);
    EXPECT_EQ(GetFilm(), "Main_Lodge_Film");
    RunSeconds(0.5f);
    EXPECT_EQ(GetFilm(), "");
    Arrive("Lodge_Attic");
}

TEST_F(StoryTest, AFilmThatBeginsDuringAPauseWaitsToo)
{
    GoTo("Hall");
    Game().StartMovieAndAdventure("Main_Lodge_Film", "Lodge", "Lodge", "Attic", true, true);
    App::SetPause(true);
    RunSeconds(10);
    EXPECT_EQ(GetFilm(), "Main_Lodge_Film");
    App::SetPause(false);
    Arrive("Lodge_Attic");
}

// --- The end of an act ---

TEST_F(StoryTest, EachClickClosesANotificationBeforeTheLastFilm)
{
    GoTo("basement", "Sisters");
    ClickOn("zone_OnActEnd");
    int clicks = 0;
    for (; AchievementManager::Instance().HasPendingNotifications() && clicks < 50; ++clicks) {
        RunSeconds(0.5f);
        Click(640, 100);
    }
    // Only two notifications appear: for the end of the act, and for an act without hints. Allow two clicks
    // for each.
    EXPECT_LE(clicks, 4);
    EXPECT_TRUE(WaitForFilm("Main_Sisters_Mummy", 1));
}

// --- Quitting at the end of an act ---

TEST_F(StoryTest, AfterQuittingInTheLastFilmOfAnActItPlaysAgainWithoutNewRewards)
{
    GoTo("basement", "Sisters");
    // Run the action by its name, so that it is saved before the film, like an action that waits for an
    // animation. After a click, the profile would stay locked until the film begins.
    Scene()->RunActionByName("OnActEnd", advActionParams(Scene()));
    WaitForFilm("Main_Sisters-Mothers", 120);
    Crash();

    MainMenu::Start();
    WaitForFilm("Main_Sisters_Mummy", 120);
    Arrive("Mothers_House_Front");
    EXPECT_EQ(AchievementManager::Instance().Find("Act_WithoutHint_All")->GetValue(), 1);
    EXPECT_EQ(advInventory::Instance().GetItemCount(), 1);
}

TEST_F(StoryTest, QuittingDuringTheCreditsCountsAsFinishingTheStory)
{
    GoTo("Table", "Mothers");
    EndActAndAwait("Main_PostCredit");
    Crash();
    EXPECT_EQ(Value(GAME_OVER), STORY_FINISHED);
}

TEST_F(StoryTest, TheMenuWorksIfThePlayerLeavesWhileAnActEnds)
{
    GoTo("basement", "Sisters");
    ClickOn("zone_OnActEnd");
    ASSERT_TRUE(Game().IsInputBlocked());
    PanelManager::Instance().NewPanel("MainMenu");
    WaitForPanel("MainMenu");
    MainMenu::Start();
    Arrive("Sisters_basement");
}

TEST_F(StoryTest, TheGameIsNotLockedIfAnActHasNoLastAction)
{
    GoTo("Hall");
    Scene()->OnActEnd(nullptr);
    WaitUntilFree();
    EXPECT_FALSE(Profile::Instance().IsLocked());
    EXPECT_TRUE(HasLogged("Lodge_Hall has ended an act but has no action ActEnd"));
}

// --- Acts ---

TEST_F(StoryTest, HintsAreCountedSeparatelyForEachAct)
{
    const Achievement& all = *AchievementManager::Instance().Find("Act_WithoutHint_All");
    Game().OnActBegin(ACT_I);
    Profile::Instance().SetGlobalInt("Hint_Use", 1);
    Game().OnActEnd(ACT_I);
    EXPECT_EQ(all.GetValue(), 0);
    Game().OnActBegin(ACT_II);
    Game().OnActEnd(ACT_II);
    EXPECT_EQ(all.GetValue(), 1);
}

TEST_F(StoryTest, TheLastActUnlocksTheAchievementsForExpertsAndFacts)
{
    Game().SetGameDifficulty(krGameManager::EXPERT);
    Profile::Instance().SetGlobalInt("Game_Quit", 1);
    for (int page = 1; page <= 20; ++page)
        krDiary::OpenPage("Mothers", page, 1);
    Game().OnActEnd(ACT_II);
    EXPECT_FALSE(Has("AllFactsAct")) << "The achievement must stay locked, because fact 21 is missing";
    Game().OnActEnd(ACT_III);
    EXPECT_TRUE(Has("AllFactsAct"));
    EXPECT_TRUE(Has("FinishMainGameExpert"));
    EXPECT_FALSE(Has("NonStop_All"));
}

// --- Where the player goes on ---

TEST_F(StoryTest, OnlyATravelThatHappensInTheStoryMovesTheResumePoint)
{
    GoToPuzzle("Riddle");
    EXPECT_EQ(GetResumePoint(), "Lodge_Riddle 1");
    GoTo("Hall");
    ClickZone("zone_gomini_chest_zoom");
    EXPECT_EQ(GetResumePoint(), "Lodge_Hall 0");

    Game().StartAdventure("Nowhere", "Lodge", true, false);
    Game().BlockInput(1);
    Game().StartAdventure("Attic", "Lodge", true, false);
    Game().UnblockInput();
    Game().StartAdventure("Attic", "Lodge", false, true);
    EXPECT_EQ(GetPlace(), "Lodge_Attic");
    EXPECT_EQ(GetResumePoint(), "Lodge_Hall 0");
}

TEST_F(StoryTest, TheGameResumesAtTheLatestMilestone)
{
    const struct {
        const char* mark;
        const char* scope;
        const char* resumePoint;
    } cases[] = {
        {"nothing", "Intro_room", "Intro_room 0"},
        {"ShowMovie_executed", "Intro_room", "Intro_door 0"},
        {"Hand_executed", "Intro_door", "Gate_start 0"},
        {"zone_goto_garden_executed", "Gate_gate", "Gate_garden 0"},
        {"NewActionTMP_executed", "Gate_door_house", "Sisters_entrance 0"},
        {"OnActEnd_executed", "Sisters_basement", "Mothers_House_Front 0"},
        {"OnActEnd_executed", "Mothers_Table", "Admissions_Entrance 0"},
    };
    for (const auto& each : cases) {
        Profile::Instance().SetLocalInt(each.mark, 1, each.scope);
        Game().StartAdventure("Table", "Mother", true, false);
        EXPECT_EQ(GetResumePoint(), each.resumePoint);
    }
    Arrive("Admissions_Entrance");
}

TEST_F(StoryTest, ACrashLosesOnlyTheLastSeconds)
{
    GoTo("Hall");
    ClickZone("item_key");
    RunSeconds(7);
    Crash();
    EXPECT_EQ(advInventory::Instance().GetItemCount(), 1);

    // The main menu closes the puzzle before the save is due.
    GoToPuzzle("Riddle");
    Profile::Instance().SetGlobalInt("moved", 1);
    ClickButton(Game().GetGamePlayMenuPane()->GetName(), "MenuButton");
    ClickButton("Pause", "ToMenu");
    RunSeconds(7);
    Crash();
    EXPECT_EQ(Profile::Instance().GetGlobalInt("moved"), 1);
}

TEST_F(StoryTest, AnUnknownSavedPlaceIsReplacedByTheLatestMilestone)
{
    GoTo("Hall");
    const struct {
        const char* location;
        const char* chapter;
        std::uint32_t kind;
    } cases[] = {
        {"Nowhere", "Lodge", krUnique::RESUME_SCENE},
        {"Nowhere", "Lodge", krUnique::RESUME_PUZZLE},
        {"Hall", "Nowhere", krUnique::RESUME_SCENE},
        {"Hall", "Lodge", 7},
    };
    for (const auto& each : cases) {
        Profile::Instance().SetLocalInt("Hand_executed", 1, "Intro_door");
        krUnique::Current()->SetResumeLocation(each.location, each.chapter, each.kind);
        Profile::Instance().Save();
        Crash();
        MainMenu::Start();
        Arrive("Gate_start");
        EXPECT_TRUE(HasLogged("the player goes on from"));
    }
}

// --- The documents of a chapter ---

TEST_F(StoryTest, AChapterIsLoadedBehindItsLoadingScreenAndOnlyOnce)
{
    const auto isRead = [] { return krGameManager::HasPlace("Hall", "Lodge"); };
    GoTo("room", "Intro");
    Game().StartAdventure("Hall", "Lodge", true, false);
    RunUntil([&] { return isRead() || FindPanel("Loading"); });
    EXPECT_FALSE(isRead());
    Arrive("Lodge_Hall");
    const std::size_t actions = Scene()->GetAllActions().size();

    GoTo("room", "Intro");
    GoTo("Hall");
    EXPECT_EQ(Scene()->GetAllActions().size(), actions);
}

TEST_F(StoryTest, AFilmWithoutALoadingScreenFindsItsChapter)
{
    Game().PlayMovie("Main_Lodge_Film", "Lodge", false, true, false, false);
    EXPECT_EQ(GetFilm(), "Main_Lodge_Film");
    EXPECT_THAT(GetLogProblemsOfPlay(), IsEmpty());
}

TEST_F(StoryTest, AnExitToAMissingPlaceOfAnotherChapterLeadsBack)
{
    GoTo("Hall");
    Game().StartAdventure("Nowhere", "Gate", true, false);
    RunUntil([] { return FindPanel("Loading"); });
    Arrive("Lodge_Hall");
    EXPECT_EQ(GetResumePoint(), "Lodge_Hall 0");
}

// --- Difficulty ---

TEST_F(StoryTest, EachDifficultyHasItsOwnSettings)
{
    const std::pair<int, const char*> cases[] = {
        {1, "hint 30 skip 60 on, search 15 10 1, aquarium 12 20 1, pieces 7 3 0"},
        {2, "hint 120 skip 120 on, search 20 0 1, aquarium 15 0 1, pieces 2 0 0"},
        {3, "hint 1e+09 skip 1e+09 off, search 20 0 0, aquarium 15 0 0, pieces 0 0 0"},
        {7, "hint 1e+09 skip 1e+09 on, search 99 0 1, aquarium 99 0 1, pieces 0 0 0"},
    };
    const auto search = [](int stage) {
        int count = 99;
        int hidden = 99;
        bool mark = true;
        Game().GetHiddenObjectSettings("aquarium_HO", "Sisters", stage, count, hidden, mark);
        return std::string(FormatString("%d %d %d", count, hidden, mark));
    };
    for (const auto& [difficulty, numbers] : cases) {
        Game().SetGameDifficulty(difficulty);
        bool enabled = false;
        bool perLevel = true;
        const double hint = Game().GetHintTime("", "", enabled, perLevel);
        EXPECT_FALSE(perLevel);
        const double skip = Game().GetSkipTime("", "", enabled, perLevel);
        EXPECT_TRUE(perLevel);
        EXPECT_STREQ(FormatString("hint %g skip %g %s, search %s, aquarium %s, pieces %d %d %d", hint, skip,
                                  enabled ? "on" : "off", search(2).c_str(), search(1).c_str(),
                                  Game().GetPresetPieceCount("mini_game", "Gate"),
                                  Game().GetPresetPieceCount("kitchen_puzzle", "Sisters"),
                                  Game().GetPresetPieceCount("mini_game", "Sisters")),
                     numbers);
    }
}
} // namespace
