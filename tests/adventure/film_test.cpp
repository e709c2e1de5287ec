#include "adventure/TravelTest.h"

#include "audio/MusicManager.h"
#include "audio/SoundManager.h"
#include "game/GameProperties.h"
#include "game/achievements/AchievementManager.h"
#include "scene/Stage.h"

namespace {
using testing::ElementsAre;

// The values that StoryManager returns to the engine, and the films that have ended.
struct Story {
    float skipDelay = 1.5f;
    bool skipIsDisabled = false;
    std::function<bool(const std::string& film)> chain;
    std::vector<std::string> ended;
} story;
const ResetAfterServices reset([] { story = {}; });

class StoryManager : public advGameManager
{
    float GetMovieSkipDelay(const std::string&, const std::string&, bool& bDisable) override
    {
        bDisable = story.skipIsDisabled;
        return story.skipDelay;
    }
    void RunTransition(TransformNode* movie) override
    {
        story.ended.push_back(movie->GetName());
        if (!story.chain || !story.chain(story.ended.back()))
            advGameManager::RunTransition(movie);
    }
};

class FilmTest : public TravelTest
{
protected:
    std::unique_ptr<GameManager> CreateGameManager() override { return std::make_unique<StoryManager>(); }
    void SetUp() override
    {
        TravelTest::SetUp();
        LoadXml(R"(<Panels><Panel name="Menu"/>
          <Panel name="Main_Long"><Transitions><FadeIn name="way_home" duration="5000"/></Transitions></Panel>
        </Panels>)");
    }
    void WaitForFilm()
    {
        ASSERT_TRUE(RunUntil([] { return Travel().IsMoviePlaying() && !FindPanel("Fader"); }));
        RunSeconds(0.15f);
    }
    static void PlayOverScene(const char* film, bool bShowSkip = true)
    {
        ASSERT_TRUE(Travel().PlayMovie(film, "Mill", false, bShowSkip, false, false));
    }
    static int Value(const char* key) { return Profile::Instance().GetGlobalInt(key); }
};

TEST_F(FilmTest, AFilmPlaysInItsFrameAndTheTravelFollowsEvenWhileInputIsBlocked)
{
    ClickOn("item_key");
    Travel().StartMovieAndAdventure("Main_Way_home", "Home", "Home", "Garden", true, true);
    ASSERT_TRUE(RunUntil([] { return FindPanel("Loading"); }));
    WaitForFilm();
    EXPECT_EQ(Find("Main_Way_home")->GetParent(), FindPanel("Movie_widescreen"));
    EXPECT_EQ(GetPlace(), "");
    EXPECT_TRUE(Profile::Instance().IsLocked());
    ASSERT_TRUE(Reaches("Home_Garden"));
    EXPECT_FALSE(Profile::Instance().IsLocked() || Find("Movie_widescreen"));
    EXPECT_EQ(Value("CutScene_Skip"), -1);
    EXPECT_EQ(Value("Main_Way_home_Skipped"), -1);
}

TEST_F(FilmTest, AFilmKeepsUpWithTheRealClockWhenFramesAreSlow)
{
    PlayOverScene("Main_Long");
    WaitForFilm();
    const float before = Find("Main_Long")->GetTime();
    // An animation of the frame around the film. It may have to end together with the film.
    Find("Movie_widescreen")->PlayAnimationIndex(-1, 5);
    RunFrames(12, 0.25f);
    EXPECT_NEAR(Find("Main_Long")->GetTime() - before, 3, 0.25f);
    EXPECT_NEAR(Find("Movie_widescreen")->GetTime(), 3, 0.25f);
    RunFrames(12, 0.25f);
    EXPECT_THAT(story.ended, ElementsAre("Main_Long"));
}

TEST_F(FilmTest, APlaceHasItsMusicAgainAfterAFilmThatPlayedOverIt)
{
    setenv("ALSOFT_DRIVERS", "null", 1);
    SoundManager::Instance().SetDevice(AudioDevice::OpenLoopback(44100));
    MusicManager& music = MusicManager::Instance();
    for (const char* name : {"hall", "null"})
        music.AddMusic(name, {TestData("/sound/tone.ogg"), 1});
    music.Play("hall", false);
    PlayOverScene("Main_Long");
    ASSERT_TRUE(RunUntil([] { return !story.ended.empty(); }));
    EXPECT_EQ(music.GetCurrentName(), "hall");
}

TEST_F(FilmTest, AFilmThatIsSkippedJustBeforeItsEndEndsOnce)
{
    Travel().StartMovieAndAdventure("Main_Long", "Mill", "Mill", "Hall", false, true);
    EXPECT_FALSE(Find("VideoSkip")->IsVisible());
    RunSeconds(4.85f);
    ClickOn("VideoSkip");
    Travel().SetupVideoSkip(nullptr);
    ASSERT_TRUE(Reaches("Mill_Hall"));
    EXPECT_THAT(story.ended, ElementsAre("Main_Long"));
    EXPECT_EQ(Value("Main_Long_Skipped"), 1);
    EXPECT_EQ(Value("CutScene_SkipActivated"), 1);
}

TEST_F(FilmTest, TheSkipButtonAppearsAfterOneClickOrAfterThreeIfItIsDisabled)
{
    story.skipDelay = 10000;
    for (const int clicks : {1, 3}) {
        story.skipIsDisabled = clicks == 3;
        PlayOverScene("Main_Long");
        WaitForFilm();
        for (int i = 0; i < clicks; ++i) {
            EXPECT_FALSE(Find("VideoSkip")->IsVisible());
            ClickOn({600, 300});
        }
        ClickOn("VideoSkip");
        EXPECT_FALSE(Travel().IsMoviePlaying() || Find("Movie_widescreen"));
    }
    PlayOverScene("Main_Long", false);
    WaitForFilm();
    ClickOn({600, 300});
    EXPECT_FALSE(Find("VideoSkip")->IsVisible());
}

TEST_F(FilmTest, AFilmOverASceneBlocksItsInputAndThenReleasesTheLock)
{
    Travel().PlayMovie("Main_Way_home", "Mill", true, false, false, false);
    WaitForFilm();
    ClickOn("item_key");
    EXPECT_EQ(Carried(), "");
    RunSeconds(1);
    EXPECT_FALSE(Profile::Instance().IsLocked());
    ClickOn("item_key");
    EXPECT_EQ(Carried(), "key 1/1");
}

TEST_F(FilmTest, TheEndOfAFilmReleasesOnlyItsOwnLock)
{
    PlayOverScene("Main_Way_home");
    Profile::Instance().ReleaseLocks();
    Profile::Instance().Lock(true);
    RunSeconds(1.2f);
    EXPECT_TRUE(Profile::Instance().IsLocked());
}

TEST_F(FilmTest, OpeningTheMainMenuCancelsTheTravelAfterAFilm)
{
    // Open the menu just before the film begins, and then in the middle of the film.
    for (const float seconds : {0.1f, 1.0f}) {
        Travel().StartMovieAndAdventure("Main_Long", "Mill", "Mill", "Loft", true, true);
        RunSeconds(seconds);
        PanelManager::Instance().NewPanel("Menu");
        EXPECT_FALSE(Travel().IsMoviePlaying());
        GoTo("Hall");
        PlayOverScene("Main_Long");
        RunSeconds(6);
        EXPECT_EQ(GetPlace(), "Mill_Hall");
    }
}

TEST_F(FilmTest, AChainOfFilmsHasItsOwnDestination)
{
    story.chain = [](const std::string& film) {
        if (film == "Main_Way_home")
            Travel().StartMovieAndAdventure("Main_Long", "Mill", "Mill", "Hall", true, true);
        return film == "Main_Way_home";
    };
    Travel().StartMovieAndAdventure("Main_Way_home", "Mill", "Mill", "Loft", true, true);
    EXPECT_TRUE(Reaches("Mill_Hall"));
    EXPECT_THAT(story.ended, ElementsAre("Main_Way_home", "Main_Long"));
    EXPECT_EQ(CountLogged("AdvLoad: Mill_Loft"), 0);
}

TEST_F(FilmTest, AFilmThatStartsAtTheEndOfAnotherKeepsItsFrame)
{
    story.chain = [](const std::string& film) {
        if (film == "Main_Way_home")
            PlayOverScene("Main_Long");
        return film == "Main_Way_home";
    };
    PlayOverScene("Main_Way_home");
    RunSeconds(2);
    EXPECT_TRUE(Travel().IsMoviePlaying() && Find("Main_Long") && !Find("Main_Way_home"));
    RunSeconds(5);
    EXPECT_FALSE(Profile::Instance().IsLocked() || Find("Movie_widescreen"));
}

TEST_F(FilmTest, BetweenTwoFilmsNeitherPointerNorNotificationShows)
{
    GameProperties::Instance().SetString("achieve_Filmgoer", "1");
    LoadXml("<Achievements><achievement name='Filmgoer'/></Achievements>");
    LoadXml("<Panels><Panel name='AchievementNotification'/></Panels>");
    story.chain = [](const std::string& film) {
        if (story.ended.size() > 1)
            return false;
        AchievementManager::Instance().Unlock("Filmgoer", 0, true);
        Travel().StartMovieAndAdventure(film, "Mill", "Mill", "Hall", true, true);
        return true;
    };
    Travel().StartMovieAndAdventure("Main_Long", "Mill", "Mill", "Hall", true, true);
    ASSERT_TRUE(RunUntil([] { return !story.ended.empty(); }));
    bool isBare = true;
    EXPECT_TRUE(RunUntil([&] {
        isBare = isBare && !Stage::Instance().IsCursorVisible() && !FindPanel("AchievementNotification");
        return story.ended.size() > 1;
    }));
    EXPECT_TRUE(isBare);
    ASSERT_TRUE(Reaches("Mill_Hall"));
    EXPECT_TRUE(RunUntil([] { return FindPanel("AchievementNotification") != nullptr; }));
    EXPECT_TRUE(Stage::Instance().IsCursorVisible());
}

TEST_F(FilmTest, AReplayLeadsBackToItsPanel)
{
    Travel().ReplayMovie("Main_Way_home", "Mill",
                         advTransition{advTransition::NewPanel, "Menu", "", TransitionParams::Faded(0.3f)},
                         true, true);
    RunSeconds(2.5f);
    EXPECT_TRUE(FindPanel("Menu") && !Find("Movie_widescreen") && !Find("Fader"));
}

TEST_F(FilmTest, AFilmToAMissingPlaceLeadsBackToWhereItBegan)
{
    Travel().StartMovieAndAdventure("Main_Way_home", "Mill", "Mill", "Cellar", true, true);
    WaitForFilm();
    EXPECT_TRUE(Reaches("Mill_Yard"));
    EXPECT_EQ(CountLogged("Mill_Cellar"), 1);
}

TEST_F(FilmTest, AnIdleCursorHidesDuringAFilmOnly)
{
    PlayOverScene("Main_Long");
    RunSeconds(2.1f);
    EXPECT_FALSE(Stage::Instance().IsCursorVisible());
    PointAt({300, 300});
    RunFrames();
    EXPECT_TRUE(Stage::Instance().IsCursorVisible());
    RunSeconds(2.1f);
    EXPECT_FALSE(Stage::Instance().IsCursorVisible());
    RunSeconds(1);
    EXPECT_TRUE(Stage::Instance().IsCursorVisible());
}
} // namespace
