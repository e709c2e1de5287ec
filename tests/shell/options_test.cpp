#include "shell/MenuTest.h"

#include "audio/MusicManager.h"
#include "game/achievements/AchievementManager.h"
#include "render/Gfx.h"
#include "scene/Stage.h"
#include "shell/story/Acts.h"
#include "ui/controls/PanelControlSliderHor.h"

namespace {
using OptionsTest = MenuTest;

std::vector<float> GetDisplay()
{
    std::vector<float> values(3);
    Gfx::Instance().GetGamma(values[0], values[1], values[2]);
    return values;
}

TEST_F(OptionsTest, TheyTakeEffectAtOnceAndAreSavedFromTheFirstRunOn)
{
    EXPECT_THAT(GetDisplay(), testing::ElementsAre(0.5f, 0, 0.5f));
    OpenOptions();
    EXPECT_EQ(Read("version"), "Ver. 1.0.171_FR");
    EXPECT_FALSE(IsOffered("Options", "brightness"))
        << "without a shader, the brightness must not be offered";
    EXPECT_TRUE(IsChecked("Options", "cb_custom_cursors"));
    EXPECT_TRUE(IsChecked("Options", "cb_figures"));

    Control<PanelControlSliderHor>("Options", "mus").SetValue(0.25f, true);
    Control<PanelControlSliderHor>("Options", "brightness").SetValue(0.75f, true);
    ClickButton("Options", "cb_custom_cursors");
    ClickButton("Options", "cb_figures");
    EXPECT_FLOAT_EQ(MusicManager::Instance().GetVolume(), 0.25f);
    EXPECT_THAT(GetDisplay(), testing::ElementsAre(0.75f, 0, 0.5f));
    EXPECT_TRUE(Stage::Instance().IsSystemCursor());
    EXPECT_EQ(Get("DontShowNotificationFigures"), 1);

    krApplication::Instance().OnQuit();
    MusicManager::Instance().SetVolume(1);
    Gfx::Instance().SetGamma(0.5f, 0, 0.5f);
    Stage::Instance().SetSystemCursor(false);
    krApplication::Instance().InitializeProfile();
    OpenMenuAnew();
    OpenOptions();
    EXPECT_FLOAT_EQ(Control<PanelControlSliderHor>("Options", "mus").GetValue(), 0.25f);
    EXPECT_THAT(GetDisplay(), testing::ElementsAre(0.75f, 0, 0.5f));
    EXPECT_FALSE(IsChecked("Options", "cb_custom_cursors"));
    EXPECT_FALSE(IsChecked("Options", "cb_figures"));
}

TEST_F(OptionsTest, OnATouchScreenThereIsNoOptionForTheCursor)
{
    GetRunSettings().touchScreen = 1;
    OpenOptions();
    EXPECT_FALSE(Control("Options", "cb_custom_cursors").IsVisible());
}

TEST_F(OptionsTest, TheDifficultiesRepeatAfterTheLast)
{
    Set("GameDifficulty", 0);
    OpenOptions();
    const std::tuple<const char*, int, const char*> steps[] = {{"button_diff_down", 3, "ID_EXPERT"},
                                                               {"button_diff_up", 1, "ID_CASUAL"},
                                                               {"label_diff", 2, "ID_ADVANCED"}};
    for (const auto& [button, difficulty, text] : steps) {
        ClickButton("Options", button);
        EXPECT_EQ(Game().GetGameDifficulty(), difficulty) << button;
        EXPECT_EQ(Control("Options", "label_diff").GetText(), PanelManager::Instance().GetText(text));
    }
}

TEST_F(OptionsTest, FromTheMenuTheyOpenTheCredits)
{
    OpenOptions();
    EXPECT_FALSE(IsOffered("Options", "button_figurines"));
    EXPECT_FALSE(IsOffered("Options", "button_acievments"));
    ClickButton("Options", "button_credits");
    WaitForFilm("Main_Credits");
    RunFrames(1500, 0.1f);
    ASSERT_TRUE(FindPanel("MainMenu"));
    EXPECT_TRUE(AchievementManager::Instance().Find("WatchCredits")->IsUnlocked());
    EXPECT_THAT(GetLogProblems(), testing::IsEmpty());
}

TEST_F(OptionsTest, TheCreditsNameTheLostSistersOnlyAfterTheStory)
{
    const auto find = [](const char* key) -> Model* {
        for (Model* line : FindPanel("Main_Credits")->FindChildren<Model>("line"))
            if (line->IsVisible(true) && line->GetText() == PanelManager::Instance().GetText(key))
                return line;
        return nullptr;
    };
    for (const int told : {0, 1}) {
        Set(GAME_OVER, told);
        OpenOptions();
        ClickButton("Options", "button_credits");
        WaitForFilm("Main_Credits");
        for (const char* sisters : {"ID_CREDITS_CAST_3", "ID_CREDITS_CAST_4", "ID_CREDITS_CAST_5"})
            EXPECT_EQ(find(sisters) != nullptr, told == 1) << sisters;
        Model* twin = find("ID_CREDITS_CAST_2");
        Model* porter = find("ID_CREDITS_CAST_6");
        ASSERT_TRUE(twin && porter);
        EXPECT_FLOAT_EQ(porter->GetWorldPosition().y - twin->GetWorldPosition().y, told ? 4 * 36 : 36)
            << "there must be no gap where names are missing";
        SkipFilm();
        WaitForPanel("MainMenu");
    }
}

TEST_F(OptionsTest, DuringAGameTheyOpenFigurinesAndAchievements)
{
    SkipIntroduction();
    GoTo("Hall");
    const std::pair<const char*, const char*> ways[] = {{"button_figurines", "Collection_Figures"},
                                                        {"button_acievments", "Achievements"}};
    for (const auto& [button, panel] : ways) {
        PanelManager::Instance().AddPanel("Pause");
        OpenOptions("Pause");
        EXPECT_FALSE(IsOffered("Options", "button_credits"));
        ClickButton("Options", button);
        RunSeconds(1);
        EXPECT_FALSE(FindPanel("Options") || FindPanel("Pause"));
        EXPECT_TRUE(App::IsPaused());
        Dismiss(panel);
        EXPECT_FALSE(App::IsPaused());
    }
}

TEST_F(OptionsTest, TextKeepsItsSizeWithoutADesktop)
{
    Gfx::Instance().SetFullScreen(true);
    EXPECT_EQ(Application::Current()->GetTextScale(), 1);
    EXPECT_FALSE(HasLogged(" nan"));
}

TEST_F(GameTest, OnlyAHighFullScreenGetsTheNarrowLayout)
{
    StartGame();
    Gfx& gfx = Gfx::Instance();
    const std::tuple<bool, float, bool> cases[] = {
        {true, 0.6090f, true}, {true, 0.6091f, false}, {false, 0.75f, true}};
    for (const auto& [fullScreen, heightByWidth, wide] : cases) {
        gfx.SetFullScreen(fullScreen);
        krApplication::Instance().ChooseWideMode(heightByWidth);
        EXPECT_EQ(gfx.IsWideScreen(), wide) << heightByWidth;
    }
}
} // namespace
