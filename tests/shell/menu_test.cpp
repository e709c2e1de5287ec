#include "shell/MenuTest.h"

#include "adventure/inventory/advInventory.h"
#include "scene/Stage.h"
#include "shell/diary/krDiary.h"
#include "shell/krUnique.h"
#include "support/PackWriter.h"

#include <filesystem>
#include <random>

namespace {
// Returns short names of the visible buttons that only some players get.
std::string ListEarnedButtons()
{
    std::string list;
    const std::pair<const char*, const char*> buttons[] = {{"Profile", "players"},
                                                           {"button_close_bonus_content", "locked"},
                                                           {"button_open_bonus_content", "wards"},
                                                           {"button_bonus_material", "extras"},
                                                           {"button_facts", "diary"},
                                                           {"button_cut_scenes", "films"},
                                                           {"debug_button", "debug"},
                                                           {"ResetProfile", "reset"}};
    for (const auto& [name, word] : buttons) {
        TransformNode* button = PanelManager::Instance().FindPanel("MainMenu")->FindChild(name);
        if (button->IsVisible() && button->GetWorldPosition().x < 1280)
            list += (list.empty() ? "" : " ") + std::string(word);
    }
    return list;
}

TEST_F(MenuTest, TheDataContainsTheSoundsThatTheCodeNames)
{
    const std::string sounds = ReadFile(GameRoot("/data/common/made/sound-interface.xml")) +
                               ReadFile(GameRoot("/data/common/music.xml"));
    for (const std::string name : {"btn_over", "btn_press", "SoundTest", "null", "silence"})
        EXPECT_NE(sounds.find(" name=\"" + name + "\""), std::string::npos) << name;
}

TEST_F(MenuTest, ANewPlayerEntersANameAndBeginsTheStory)
{
    ClickButton("MainMenu", "Start");
    RunSeconds(2);
    EXPECT_TRUE(IsChecked("GameMode", "cb_1"));
    ClickButton("GameMode", "cb_2");
    EXPECT_FALSE(IsChecked("GameMode", "cb_1"));
    EXPECT_EQ(Game().GetGameDifficulty(), 1) << "the difficulty must not change before the player accepts it";
    EnterName(u"Zoé");

    WaitForFilm("Main_Intro_Full_Part1");
    ASSERT_TRUE(RunUntil([] { return GetPlace() == "Intro_room"; }, 20));
    EXPECT_EQ(Get("Game_Quit"), 0);

    Restart();
    EXPECT_EQ(Profile::Instance().GetProfileCount(), 1);
    EXPECT_EQ(Read("PlayerName"), "Zoé");
    EXPECT_EQ(Game().GetGameDifficulty(), 2);
    EXPECT_EQ(Get("Game_Quit"), 1);
    ClickButton("MainMenu", "Start");
    EXPECT_TRUE(RunUntil([] { return GetPlace() == "Intro_room"; }, 2)) << "the films must not play again";
    EXPECT_THAT(GetLogProblems(), testing::IsEmpty());
}

TEST_F(MenuTest, ButtonsAppearOnceThePlayerHasEarnedThem)
{
    const std::pair<std::function<void()>, const char*> steps[] = {
        {[] {}, ""},
        {[] { Profile::Instance().CreateProfile(u"Other"); }, "players"},
        {SkipIntroduction, "players locked extras"},
        {[] { Set("Main_Intro_Full_Part1_completed", 1); }, "players locked extras films"},
        {[] { krDiary::OpenPage("Mothers", 1, krDiary::STORY); }, "players locked extras diary films"},
        {[] { Set(GAME_OVER, STORY_FINISHED); }, "players wards extras diary films"},
    };
    for (const auto& [step, buttons] : steps) {
        step();
        OpenMenuAnew();
        EXPECT_EQ(ListEarnedButtons(), buttons);
    }
    ClickButton("MainMenu", "button_facts");
    EXPECT_TRUE(krDiary::Instance().IsOpen());
    Dismiss("Diary3");

    ClickButton("MainMenu", "Profile");
    ClickButton("SelProfile", "Name0");
    ClickButton("SelProfile", "Ok");
    EXPECT_EQ(ListEarnedButtons(), "players locked extras")
        << "the buttons must be those of the selected player";
}

TEST_F(MenuTest, TheFirstThreeStartsShowThreeDifferentBackgrounds)
{
    for (const char* scenery : {"Main_Mainmenu1", "Main_Mainmenu2", "Main_Mainmenu3", "Main_Mainmenu?"}) {
        EXPECT_TRUE(FindPanel(scenery)) << scenery;
        Restart();
    }
    EXPECT_EQ(Get("Game_Quit"), -1) << "the value must not be set before a game has started";
    EXPECT_THAT(GetLogProblems(), testing::IsEmpty());
}

TEST_F(MenuTest, TheGameCanResumeInAPuzzle)
{
    SkipIntroduction();
    GoToPuzzle("Riddle");
    Restart();
    ClickButton("MainMenu", "Start");
    EXPECT_TRUE(RunUntil([] { return dynamic_cast<StandInPuzzle*>(CurrentLevel()) != nullptr; }));
}

TEST_F(MenuTest, TheBonusChapterComesAfterTheStory)
{
    SkipIntroduction();
    GoTo("Hall");
    OpenMenuAnew();
    ClickButton("MainMenu", "button_close_bonus_content");
    EXPECT_EQ(Control("PromptEnterName", "text").GetText(),
              PanelManager::Instance().GetText("ID_BONUS_CONTENT_NOT_AVAIBLE"));
    Dismiss("PromptEnterName");

    Set(GAME_OVER, STORY_FINISHED);
    OpenMenuAnew();
    ClickButton("MainMenu", "Start");
    WaitForPanel("GameComplete");
    const std::u16string wardsAreOpen = Control("GameComplete", "text").GetText();
    Dismiss("GameComplete");
    ClickButton("MainMenu", "button_open_bonus_content");
    ASSERT_TRUE(RunUntil([] { return GetPlace() == "Admissions_Entrance"; }));

    Set(GAME_OVER, BONUS_BEGUN);
    GoTo("Attic");
    for (const char* button : {"Start", "button_open_bonus_content"}) {
        OpenMenuAnew();
        ClickButton("MainMenu", button);
        EXPECT_TRUE(RunUntil([] { return GetPlace() == "Lodge_Attic"; })) << button;
    }

    Set(GAME_OVER, BONUS_FINISHED);
    OpenMenuAnew();
    for (const char* button : {"Start", "button_open_bonus_content"}) {
        ClickButton("MainMenu", button);
        WaitForPanel("GameComplete");
        EXPECT_NE(Control("GameComplete", "text").GetText(), wardsAreOpen)
            << "The text must not repeat that the wards are open";
        Dismiss("GameComplete");
    }
}

class InterruptedActionTest : public MenuTest
{
protected:
    void SetUp() override
    {
        MenuTest::SetUp();
        SkipIntroduction();
        Set("GameStarted", 1);
        Set("Game_Quit", 0);
    }

    // Begins an action that takes a minute. Then removes the key and sets values, as if the action did this.
    void BeginAction()
    {
        Game().LoadChapter("Lodge");
        LoadXml(R"(<Root><Panels><Panel name="Lodge_Well">
            <PanelControl name="zone_well" mdl_idx="stand_in_zone" x="400" y="300"/></Panel>
            <Panel name="Main_Lodge_Well"/></Panels>
            <AdventureAction PanelName="Lodge_Well" name="Drop" ZoneName="zone_well" bOnce="true">
            <ScriptFunction type="visual"><gsCmd type="gmWaitTime"><gsVal value="60"/></gsCmd></ScriptFunction>
            </AdventureAction></Root>)");
        GoTo("Well");
        advInventory::Instance().AddItem("key", false);
        WaitUntilFree();
        ClickOn("zone_well");
        ASSERT_TRUE(Profile::Instance().IsLocked());
        Set("splashed", 1);
        advInventory::Instance().RemoveItem("key");
        krUnique::Current()->SetStringMap({{"well", "full"}});
    }

    static void ExpectNoTrace()
    {
        EXPECT_FALSE(Profile::Instance().IsLocked());
        EXPECT_EQ(Get("splashed"), -1);
        EXPECT_TRUE(advInventory::Instance().IsItemComplete("key"));
        EXPECT_THAT(krUnique::Current()->GetStringMap(), testing::IsEmpty());
    }
};

TEST_F(InterruptedActionTest, OpeningTheMainMenuUndoesTheAction)
{
    BeginAction();
    Profile::Instance().SetSessionInt("AUTO_SE_Started", 1);
    PanelManager::Instance().AddPanel("Pause");
    ClickButton("Pause", "ToMenu");
    WaitForPanel("MainMenu");
    ExpectNoTrace();
    EXPECT_EQ(Profile::Instance().GetSessionInt("AUTO_SE_Started"), 1);
    EXPECT_FALSE(App::IsPaused());
}

TEST_F(InterruptedActionTest, OptionsChangedMeanwhileAreKeptInTheMainMenu)
{
    BeginAction();
    Game().SetGameDifficulty(GameManager::EXPERT);
    Set("DontShowNotificationFigures", 1);
    PanelManager::Instance().AddPanel("Pause");
    ClickButton("Pause", "ToMenu");
    WaitForPanel("MainMenu");
    EXPECT_EQ(Game().GetGameDifficulty(), GameManager::EXPERT);
    EXPECT_EQ(Get("DontShowNotificationFigures"), 1);
    ExpectNoTrace();
}

TEST_F(InterruptedActionTest, OptionsChangedMeanwhileAreKeptAfterQuitting)
{
    BeginAction();
    Game().SetGameDifficulty(GameManager::EXPERT);
    Set("DontShowNotificationFigures", 1);
    Restart();
    EXPECT_EQ(Game().GetGameDifficulty(), GameManager::EXPERT);
    EXPECT_EQ(Get("DontShowNotificationFigures"), 1);
    EXPECT_EQ(Get("Game_Quit"), 1);
}

TEST_F(InterruptedActionTest, QuittingUndoesTheAction)
{
    // These values are saved even if an action is interrupted. Set them first, so that the file doesn't
    // change later.
    Game().SetGameDifficulty(GameManager::EXPERT);
    Set("DontShowNotificationFigures", 1);
    Set("Game_Quit", 1);
    BeginAction();
    const std::string file = ReadFile(Profile::Instance().GetCurrentFilePath());
    Restart();
    ExpectNoTrace();
    EXPECT_EQ(ReadFile(Profile::Instance().GetCurrentFilePath()), file);
    EXPECT_TRUE(FindPanel("Main_Mainmenu2")) << "the shared file must be saved even if the action is undone";
}

TEST_F(MenuTest, ADamagedFileIsReportedOnce)
{
    krApplication::Instance().OnQuit();
    const std::string path = Profile::Instance().GetCommonPath();
    Profile::Destroy();
    for (const std::string& each : {path, SpareCopies::GetPath(path)})
        WriteFile(each, "rubbish");
    PanelManager::Instance().CloseAllPanels(false);
    krApplication::Instance().InitializeProfile();
    EXPECT_FALSE(FindPanel("Notification_ProfileCorrupted"));
    krApplication::Instance().ShowMainMenu();
    Dismiss("Notification_ProfileCorrupted");
    OpenMenuAnew();
    EXPECT_FALSE(FindPanel("Notification_ProfileCorrupted"));
}

TEST_F(MenuTest, QuittingMustBeConfirmed)
{
    PressKey(27);
    Dismiss("QuitQuestion");
    ClickButton("MainMenu", "Exit");
    ClickButton("QuitQuestion", "Quit");
    EXPECT_TRUE(App::IsQuitting());
}

// Presses buttons and keys, and drags, at any moment while panels open and close. The input is random, but
// the same in each run. Set MINUTES in the environment for a longer run, and SEED for other input.
TEST_F(MenuTest, TheMainMenuCanBeReachedAfterAnyInput)
{
    const auto getSetting = [](const char* name) {
        return std::getenv(name) ? std::atoi(std::getenv(name)) : 0;
    };
    std::minstd_rand random(static_cast<unsigned>(7 + getSetting("SEED")));
    const auto below = [&random](std::size_t count) { return random() / 64 % count; };
    const auto findButtons = [] {
        std::vector<PanelControl*> buttons;
        for (const PaneObject* panel : PanelManager::Instance().FindPanels("*"))
            for (PanelControl* control : panel->FindChildren<PanelControlButton>("*"))
                if (!panel->IsBlocked() && control->IsVisible())
                    buttons.push_back(control);
        return buttons;
    };

    std::set<std::string> seen;
    for (float seconds = 60.0f * static_cast<float>(std::max(getSetting("MINUTES"), 3)); seconds > 0;) {
        // Unlock some of the extras, so that more buttons appear. Also hide the button that would end the
        // test.
        SkipIntroduction();
        for (const char* value : {"Main_Intro_Full_Part1_completed", "Figures_Mailman_added",
                                  "Wallpapers_Wallpapers_Garden_added"})
            Set(value, 1);
        if (TransformNode* quit = Find("Quit"))
            quit->SetVisible(false);
        if (below(60) == 0 && IsFree())
            PanelManager::Instance().AddPanel("Pause");

        const std::vector<PanelControl*> buttons = findButtons();
        const math::vector2 place =
            buttons.empty() || below(8) == 0
                ? math::vector2(static_cast<int>(below(1280)), static_cast<int>(below(720)))
                : buttons[below(buttons.size())]->GetWorldRect().GetCenter();
        MovePointer(place.x, place.y);
        Press();
        if (below(8) == 0)
            MovePointer(place.x + static_cast<float>(below(200)), place.y);
        Release();
        if (below(4) == 0)
            Type({static_cast<char16_t>(u' ' + below(200))});
        if (below(12) == 0)
            PressKey(below(2) == 0 ? 13 : 27);
        const float frame = below(2) == 0 ? 0.1f : 0.01f;
        const int frames = static_cast<int>(below(6));
        RunFrames(frames, frame);
        seconds -= static_cast<float>(frames) * frame + 0.05f;
        for (const PaneObject* panel : PanelManager::Instance().FindPanels("*"))
            seen.insert(panel->GetName());
    }
    EXPECT_GE(seen.size(), 12u) << testing::PrintToString(seen);

    const auto isHome = [] { return FindPanel("MainMenu") && FindPanel("MainMenu")->IsActive(); };
    for (int step = 0; step < 100 && !isHome(); ++step) {
        if (IsFree() && !App::IsPaused())
            PanelManager::Instance().AddPanel("Pause");
        if (FindPanel("Pause") && !FindPanel("Pause")->IsBlocked())
            ClickButton("Pause", "ToMenu");
        else
            PressKey(27);
        RunFrames(30, 0.1f);
    }
    ASSERT_TRUE(isHome());
    EXPECT_EQ(PanelManager::Instance().FindPanels("*").size(), 2u)
        << "only the menu and its background may be open";
    EXPECT_FALSE(App::IsPaused());
    EXPECT_FALSE(Profile::Instance().IsLocked());
    OpenOptions();
    EXPECT_TRUE(FindPanel("Options"));
    EXPECT_THAT(GetLogProblems(), testing::IsEmpty());
}

TEST_F(MenuTest, AtRestItAllocatesNothing)
{
    RunFrames(600, 0.1f);
    EXPECT_EQ(CountAllocationsOfFrames(120), 0);
}

class PackedMenuTest : public MenuTest
{
    void SetUp() override {}
};

TEST_F(PackedMenuTest, WorksWithOnlyThePack)
{
    PackWriter pack;
    for (const char* folder : {"/data", "/walkthrough"}) {
        for (const auto& entry : std::filesystem::recursive_directory_iterator(GameRoot(folder))) {
            const std::string path = entry.path().lexically_relative(GameRoot()).generic_string();
            if (entry.is_regular_file())
                pack.Add(ToLower(path), ReadFile(entry.path()), path.ends_with(".xml"));
        }
    }
    WriteFile(TempPath("data.dat"), pack.Build());
    StartShell({.folder = TempPath(""), .realChapters = true});
    OpenOptions();
    EXPECT_TRUE(FindPanel("Options"));
    EXPECT_THAT(GetLogProblems(), testing::IsEmpty());
}
} // namespace
