// Opens the menus, bars and books of the game, with the contents of the real chapters. If PICTURES=FOLDER is
// set in the environment, saves a picture of each in that folder. SCREEN=1024x768 sets the size of the
// pictures. art/photograph joins them into one sheet.
#include "adventure/inventory/advInventory.h"
#include "adventure/scene/HOStage.h"
#include "core/RunSettings.h"
#include "game/ValueNames.h"
#include "game/achievements/AchievementManager.h"
#include "render/Gfx.h"
#include "shell/MenuTest.h"
#include "shell/bonus/krBonusMaterials.h"
#include "shell/bonus/krCollectionOfFigures.h"
#include "shell/debug/Cheats.h"
#include "shell/diary/krDiary.h"
#include "shell/diary/krFacts.h"

namespace {
constexpr const char* EXTRAS = "Bonus_Materials";

class PanelsTest : public MenuTest
{
protected:
    void SetUp() override
    {
        Settings settings = {.pictures = WantsPictures(), .realChapters = true};
        if (const char* screen = std::getenv("SCREEN"))
            std::sscanf(screen, "%dx%d", &settings.width, &settings.height);
        settings.narrow = settings.width * 9 < settings.height * 16;
        if (settings.narrow)
            FillScreen();
        StartShell(settings);
        SetWaitingFrame(0.1f);
        GetRunSettings().minimized = true;
    }

    void Shoot(const std::string& name, float settling = 1.5f)
    {
        RunSeconds(settling);
        TakePicture(name);
    }
    void Look(const std::string& panel, const std::string& name = {})
    {
        ASSERT_TRUE(WaitForPanel(panel));
        RunSeconds(1);
        Pencil::FinishTextEffects(FindPanel(panel));
        Shoot(name.empty() ? panel : name);
    }
    void Visit(const std::string& from, const std::string& button, const std::string& panel)
    {
        ClickButton(from, button);
        // The books of the bonus section share their panels, so name the picture after the button.
        Look(panel, from == EXTRAS ? button : panel);
        Dismiss(panel);
    }

    void ShootFilm(const std::string& film, const std::string& name)
    {
        ASSERT_TRUE(WaitForFilm(film));
        // Draw the frames. Otherwise, the film wouldn't continue.
        GetRunSettings().minimized = false;
        Shoot(name, 4);
        SkipFilm();
    }
    // Calls Look for each page, from the open page to the last.
    void Leaf(int mode, int pages, const std::string& book = "Diary3")
    {
        for (int page = 0; page < pages; ++page) {
            if (page > 0)
                ClickButton(book, "NextPage");
            Look(FormatString("Diary_BonusMaterials_%d_%d", mode, page));
        }
    }

    void VisitMenus();
    void VisitScenes();
    void VisitExtras();
};

void PanelsTest::VisitMenus()
{
    Look("MainMenu", "The first start");
    ClickButton("MainMenu", "Start");
    WaitForPanel("GameMode");
    RunSeconds(1.5f);
    Type(u"Heather");
    Look("GameMode");
    PressKey(13);
    ShootFilm("Main_Intro_Full_Part1", "A film");
    OpenMenuAnew();
    Visit("MainMenu", "button_options", "Options");
    Visit("MainMenu", "button_close_bonus_content", "PromptEnterName");
    ClickButton("MainMenu", "Profile");
    Look("SelProfile");
    Visit("SelProfile", "DeleteQuestion0", "Profile_Delete");
    Dismiss("SelProfile");

    ClickButton("MainMenu", "Walkthrough");
    Look("Walkthrough_Start");
    Dismiss("Walkthrough_Start");
    Look("Walkthrough_Contents");
    ClickButton("Walkthrough_Contents", "Chapter_3");
    Look("Walkthrough_Screens");
    Dismiss("Walkthrough_Screens");

    // These notices appear only in special situations, so open them directly.
    OpenMenuAnew();
    for (const char* notice :
         {"QuitQuestion", "ProfileExist", "Notification_ProfileCorrupted", "ContentLocked", "GameComplete"}) {
        PanelManager::Instance().AddPanel(notice);
        Look(notice);
        Dismiss(notice);
    }
}

void PanelsTest::VisitScenes()
{
    Game().StartAdventure("gate", "Gate", false, false);
    Look("Tutorial");
    ClickOn("DiaryButton");
    Look("Diary3", "A clue");
    Dismiss("Diary3");

    SkipIntroduction();
    GoTo("corridor_02", "Sisters");
    for (const char* item : {"sisters_fuse", "sisters_pencil", "sisters_sieve", "sisters_cellar_key"})
        advInventory::Instance().AddItem(item, false);
    OpenBar();
    Scene()->ShowHint();
    Shoot("The bar and a hint");
    const std::string bar = Game().GetGamePlayMenuPane()->GetName();
    ClickButton(bar, "MapButton");
    Look("Map_Legend");
    Dismiss("Map_Sisters");
    ClickButton(bar, "MenuButton");
    Look("Pause");
    OpenOptions("Pause");
    Look("Options", "Options in a game");
    Dismiss("Options");
    Dismiss("Pause");

    GetRunSettings().minimized = false;
    ClickZone("zone_gomini_message_zoom");
    Shoot("A close-up");
    LeaveCloseUp();
    GoToPuzzle("Fusebox", "Sisters");
    Shoot("A puzzle");
    SetHOStage("secretaire_HO", "Sisters", 1);
    GoTo("secretaire_HO", "Sisters");
    Shoot("A search");

    GoTo("Yard", "Mothers");
    Shoot("A scene", 8);
    GoTo("study", "Sisters");
    advInventory::Instance().AddItemWithInfo("sisters_glasses");
    Shoot("A new item", 1);
    WaitUntilFree();
    krCollectionOfFigures::Find()->AddItem("Mailman");
    Look("Notification1_Figures");
    Dismiss("Notification1_Figures");
    krDiary::OpenAllPages("Sisters", krDiary::STORY);
    krDiary::SetCurrentMode(krDiary::STORY, "Sisters");
    krDiary::SetCurrentPage(5, "Sisters", krDiary::STORY);
    krFacts::SetFactState(3, false);
    krDiary::Instance().Open("Sisters", false);
    AchievementManager::Instance().Unlock("Fact", -1, true);
    Look("Diary3", "A fact and its achievement");
    ClickButton("Diary3", "button_facts");
    Look("Facts");
    EXPECT_GT(FindPanel("Facts")->GetLayer(), FindPanel("Diary3")->GetLayer())
        << "The facts must lie above the diary";
    ClickButton("Facts", "button_close");
    ASSERT_TRUE(RunUntil([] { return !FindPanel("Facts"); }, 3));
    Dismiss("Diary3");
}

void PanelsTest::VisitExtras()
{
    Set(GAME_OVER, STORY_FINISHED);
    krBonusMaterials::UnlockAll();
    for (const char* seen : {"Main_Intro_Full_Part1_completed", "Main_Sisters_Door_completed",
                             "Sisters_bathroom_HO_Completed", "Gate_mini_game_Completed"})
        Set(seen, 1);
    OpenMenuAnew();
    Look("MainMenu");
    ClickButton("MainMenu", "button_bonus_material");
    Look(EXTRAS);
    constexpr std::pair<const char*, const char*> sections[] = {
        {"CutScenes", "Diary3"},         {"HiddenObject", "Dairy_Puzzles_HO"},
        {"Puzzles", "Dairy_Puzzles_HO"}, {"Wallpapers", "Diary3"},
        {"Music", "Bonus_Music"},        {"DeletedScenes", "Deleted_Scenes"},
        {"Kestrune2", "Diary3"}};
    for (const auto& [button, panel] : sections)
        Visit(EXTRAS, button, panel);

    ClickButton(EXTRAS, "MakingOf");
    Look("Diary3", "MakingOf");
    Visit("Diary_BonusMaterials_0_0", "FromScratch", "MakingOf_FromScratch1");
    Dismiss("Diary3");
    ClickButton(EXTRAS, "Figures");
    Look("Collection_Figures");
    Visit("Collection_Figures", "*Cook", "Info_Figures");
    Dismiss("Collection_Figures");
    ClickButton(EXTRAS, "Achievements");
    Look("Achievements");
    Visit("Achievements", "*_CertainPartGame1", "AchievementWindow");

    OpenMenuAnew();
    OpenOptions();
    ClickButton("Options", "*redits*");
    WaitForFilm("Main_Credits");
    Shoot("The credits", 12);
}

using ExtrasTest = PanelsTest;
} // namespace

TEST_F(PanelsTest, EachOpensWithoutAProblemInTheLog)
{
    VisitMenus();
    VisitScenes();
    VisitExtras();
    EXPECT_THAT(GetLogProblems(), testing::IsEmpty());
}

// After a film, the loading picture stays dark at first. Otherwise, it would interrupt a story that continues
// in the next film.
TEST_F(PanelsTest, TheLoadingPictureAppearsAtOnceOnlyAfterTheMainMenu)
{
    const auto isDarkAfter = [this](const char* panel) {
        PanelManager::Instance().NewPanel(panel);
        RunSeconds(1);
        const PaneObject* loading = PanelManager::Instance().NewPanel("Loading");
        RunSeconds(1);
        return loading->FindChild<Model>("cover")->GetColor() >> 24 > 0xF0;
    };
    EXPECT_FALSE(isDarkAfter("MainMenu"));
    EXPECT_TRUE(isDarkAfter("Movie_widescreen"));
}

TEST_F(ExtrasTest, EveryPageAndSlideCanBeOpened)
{
    SkipIntroduction();
    Set(GAME_OVER, STORY_FINISHED);
    krBonusMaterials::UnlockAll();
    Game().AddCheat(CHEAT_BONUS, CHEAT_BONUS, true, false);
    OpenMenuAnew();
    ClickButton("MainMenu", "button_bonus_material");
    constexpr std::tuple<const char*, int, int, const char*> books[] = {
        {"Wallpapers", 1, 1, "Diary3"},
        {"CutScenes", 2, 4, "Diary3"},
        {"HiddenObject", 4, 3, "Dairy_Puzzles_HO"},
        {"Puzzles", 6, 7, "Dairy_Puzzles_HO"},
        {"Kestrune2", 7, 2, "Diary3"}};
    for (const auto& [button, mode, pages, book] : books) {
        ClickButton(EXTRAS, button);
        Leaf(mode, pages, book);
        Dismiss(book);
    }
    for (const auto& [button, mode, pages] :
         {std::tuple("AlternativeReality", 3, 1), std::tuple("MissingCharacters", 5, 3)}) {
        ClickButton(EXTRAS, "MakingOf");
        Leaf(0, 2);
        ClickButton("Diary_BonusMaterials_0_1", button);
        Leaf(mode, pages);
        ClickButton(FormatString("Diary_BonusMaterials_%d_%d", mode, pages - 1), "MakingOf");
        EXPECT_TRUE(FindPanel("Diary_BonusMaterials_0_0"));
        Dismiss("Diary3");
    }

    ClickButton(EXTRAS, "MakingOf");
    ClickButton("Diary_BonusMaterials_0_0", "FromScratch");
    for (int number = 1;; ++number) {
        const std::string slide = FormatString("MakingOf_FromScratch%d", number);
        ASSERT_NO_FATAL_FAILURE(Look(slide));
        if (!FindPanel(slide)->FindChild<PanelControl>("NextPage")) {
            Dismiss(slide);
            break;
        }
        ClickButton(slide, "NextPage");
    }
    Dismiss("Diary3");

    ClickButton(EXTRAS, "DeletedScenes");
    ClickButton("Deleted_Scenes", "Play_BloodyIntroduction");
    ShootFilm("Main_Bloody_Introduction", "The film that was cut");
    Look("Deleted_Scenes");
    EXPECT_THAT(GetLogProblems(), testing::IsEmpty());
}

TEST_F(ExtrasTest, TheEndOfAnActUnlocksTheFilmsOfItsPage)
{
    constexpr std::size_t prefix = std::string_view("Cutscene_").size();
    int page = 0;
    for (const char* act : {ACT_I, ACT_II, ACT_III, ACT_BONUS}) {
        Game().OnActEnd(act);
        const std::string name = FormatString("Diary_BonusMaterials_2_%d", page++);
        const auto films = PanelManager::Instance().FindControlDescriptors(name.c_str(), "Cutscene_*");
        EXPECT_FALSE(films.empty()) << name;
        for (const auto& film : films)
            EXPECT_GT(Get("Main_" + film->name.substr(prefix) + SUFFIX_FILM_SEEN), 0) << film->name;
    }
}

TEST_F(ExtrasTest, TheDiaryHasAPuzzlesClueOnlyWhileItIsReplayed)
{
    SkipIntroduction();
    Set(GAME_OVER, STORY_FINISHED);
    constexpr std::tuple<const char*, const char*, int> clues[] = {{"Sisters", "chest_puzzle", 3},
                                                                   {"Sisters", "GlassesCase", 10},
                                                                   {"Mothers", "PaintingsOrder", 2},
                                                                   {"Mothers", "Sculls", 5}};
    for (const auto& [chapter, puzzle, page] : clues) {
        // Add the puzzle's clue to the diary and remove it again, as the story does before the puzzle can be
        // replayed.
        krDiary::OpenPage(chapter, page, krDiary::CLUES);
        krDiary::DeactivatePage(chapter, page, krDiary::CLUES);
        Game().StartMinigame(puzzle, chapter, false, false, true);
        WaitUntilFree();
        ClickButton(Game().GetGamePlayMenuPane()->GetName(), "DiaryButton");
        EXPECT_TRUE(WaitForPanel(FormatString("Diary_%s_0_%d", chapter, page))) << puzzle;
        Dismiss("Diary3");
        PanelManager::Instance().AddPanel("Pause");
        ClickButton("Pause", "ToExtras");
        ASSERT_TRUE(WaitForPanel("Dairy_Puzzles_HO")) << puzzle;
        EXPECT_FALSE(krDiary::IsPageOpened(chapter, page, krDiary::CLUES)) << puzzle;
    }
}
