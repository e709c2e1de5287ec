/*
 * Drives the bonus section of the main menu as a player would, with clicks and waits, and then
 * checks panels, profile values and files on disk. The fixture's helpers open the section, count
 * the pages of a book and start the replay of a finished level. A replay test puts the player in
 * the Attic with a key, enters a level from a page, changes the profile and the inventory there,
 * and leaves in one of several ways. Afterwards the state from before the replay must be back.
 * Further tests cover replayed films, music tracks, saved wallpapers and songs, figurines and
 * achievements.
 */
#include "shell/MenuTest.h"

#include "adventure/inventory/advInventory.h"
#include "adventure/scene/HOStage.h"
#include "game/achievements/AchievementManager.h"
#include "scene/ModelTable.h"
#include "shell/bonus/krBonusMaterials.h"
#include "shell/bonus/krCollectionOfFigures.h"
#include "shell/diary/krDiary.h"
#include "shell/diary/krFacts.h"
#include "shell/krUnique.h"

#include <filesystem>

namespace {
// A plain C string. Tests like menu == MENU compare the text only because the other side is a
// std::string; between two C strings they would compare addresses.
constexpr const char* MENU = "Bonus_Materials";

class BonusTest : public MenuTest
{
protected:
    void SetUp() override
    {
        MenuTest::SetUp();
        SkipIntroduction();
    }

    // Begins with a fresh main menu, so a test can call it again after it has changed the profile
    // and see the section with the new state.
    void OpenSection()
    {
        OpenMenuAnew();
        ClickButton("MainMenu", "button_bonus_material");
        WaitForPanel(MENU);
    }

    // Builds the panel name of a page from its mode and page, both as used by krDiary: Page(4, 0)
    // gives "Diary_BonusMaterials_4_0".
    static std::string Page(int mode, int page)
    {
        return FormatString("Diary_BonusMaterials_%i_%i", mode, page);
    }

    // Turns the pages from the current one to the last, and returns their number.
    int CountPages(const std::string& book)
    {
        // The page already shown counts as one, and each turn adds one: a book of 7 pages takes 6
        // clicks. The limit of 20 ends the loop if the last page still offers "NextPage".
        int count = 1;
        for (WaitForPanel(book); count < 20 && IsOffered(book, "NextPage"); ++count) {
            ClickButton(book, "NextPage");
            RunSeconds(0.5f);
        }
        return count;
    }

    // Opens a page with the levels of the tests' chapter. The real pages only list the levels of the real
    // chapters.
    void OpenPageOfTheLodge()
    {
        // Each button bears the name of its level, because BeginReplayOf clicks the button by that
        // name. The actions differ: one is for searches, the other for puzzles.
        LoadXml(R"(<Panels><Panel name="Replays" layer="39" createFunc="bonus_materials_pz_ho">
            <PanelControl type="Button" name="Lodge_Desk_HO" mdl_idx="stand_in_zone" x="300" y="20">
                <Action name="bonus_materials_ho"/></PanelControl>
            <PanelControl type="Button" name="Lodge_Riddle" mdl_idx="stand_in_zone" x="700" y="20">
                <Action name="bonus_materials_pz"/></PanelControl></Panel></Panels>)");
        PanelManager::Instance().AddPanel("Replays");
    }

    // Starts a replay from the attic, while the player has the key. The level was finished before.
    void BeginReplayOf(const std::string& level)
    {
        // The place and the key must be set before the replay starts, since
        // ExpectNoTraceOfTheReplay compares with them at the end.
        GoTo("Attic");
        advInventory::Instance().AddItem("key", false);
        Set(level + "_Completed", 1);
        OpenSection();
        OpenPageOfTheLodge();
        // Two bools that differ mean that exactly one button is offered. Only one level has been
        // marked as completed, so the other must be locked.
        EXPECT_NE(IsOffered("Replays", "Lodge_Desk_HO"), IsOffered("Replays", "Lodge_Riddle"));
        ClickButton("Replays", level);
        // A failed ASSERT leaves this helper but not the test that called it. The test then goes
        // on without a running replay, so read the first failure first.
        ASSERT_TRUE(RunUntil([&] { return GetPlace() == level; }));
        WaitUntilFree();
        // These two changes belong to the replay: a new value and a lost item. Leaving must undo
        // both, so that "replayed" reads -1 again and the key is back.
        Set("replayed", 1);
        advInventory::Instance().RemoveItem("key");
    }

    // In a replay the pause panel must not offer "ToMenu". The way out is "ToExtras", which leads
    // back to the bonus section.
    void LeaveByThePause()
    {
        PanelManager::Instance().AddPanel("Pause");
        EXPECT_FALSE(IsOffered("Pause", "ToMenu"));
        ClickButton("Pause", "ToExtras");
    }

    // Call this after the replay has ended, in whatever way. A value of -1 means that nothing was
    // stored under that name.
    static void ExpectNoTraceOfTheReplay()
    {
        EXPECT_FALSE(Profile::Instance().IsLocked());
        EXPECT_EQ(Get("replayed"), -1);
        EXPECT_EQ(GetHOStage("Desk_HO", "Lodge"), -1);
        // The game must still resume in the Attic, where BeginReplayOf left the story, and not in
        // the replayed level.
        EXPECT_EQ(krUnique::Current()->GetResumeLocation(), "Attic");
        EXPECT_TRUE(advInventory::Instance().IsItemComplete("key"));
    }
};

TEST_F(BonusTest, ItsPartsOpenOnceThePlayerHasEarnedThem)
{
    OpenSection();
    EXPECT_FALSE(FindPanel("MainMenu"));
    // There are two kinds of lock. Wallpapers and Figures offer no click at all, while the two
    // sections below take the click and answer with the panel "ContentLocked".
    EXPECT_FALSE(IsOffered(MENU, "Wallpapers"));
    EXPECT_FALSE(IsOffered(MENU, "Figures"));
    for (const char* section : {"DeletedScenes", "Kestrune2"}) {
        ClickButton(MENU, section);
        Dismiss("ContentLocked");
    }
    Dismiss(MENU);
    EXPECT_TRUE(FindPanel("MainMenu"));

    // Opens the parts by their conditions: the finished story, one figurine and one wallpaper. A
    // single figurine opens the whole section, but the one that wasn't found stays hidden in it.
    Set(GAME_OVER, STORY_FINISHED);
    Set("Figures_Mailman_added", 1);
    Game().FindCollection("Wallpapers")->AddItem("Wallpapers_Garden");
    OpenSection();
    EXPECT_TRUE(Control(MENU, "Item_Mailman").IsVisible());
    EXPECT_FALSE(Control(MENU, "Item_YoungHeather").IsVisible());
    // A value of 0 in pages marks a panel that isn't a book with pages, and CountPages is left out
    // for it.
    struct Section {
        const char* button;
        const char* panel;
        int pages;
    };
    // Four buttons share the panel "Diary3" and two share "Dairy_Puzzles_HO". So the panel's name
    // alone doesn't show that the right book was opened, and the number of pages has to tell.
    const Section sections[] = {{"MakingOf", "Diary3", 2},
                                {"Wallpapers", "Diary3", 1},
                                {"CutScenes", "Diary3", 4},
                                {"Kestrune2", "Diary3", 2},
                                {"HiddenObject", "Dairy_Puzzles_HO", 3},
                                {"Puzzles", "Dairy_Puzzles_HO", 7},
                                {"DeletedScenes", "Deleted_Scenes", 0},
                                {"Music", "Bonus_Music", 0},
                                {"Figures", "Collection_Figures", 0},
                                {"Achievements", "Achievements", 0}};
    for (const Section& section : sections) {
        ClickButton(MENU, section.button);
        if (section.pages > 0) {
            EXPECT_EQ(CountPages(section.panel), section.pages) << section.button;
        }
        Dismiss(section.panel);
        // The next round clicks a button of this menu, so the test can't go on without it.
        ASSERT_TRUE(FindPanel(MENU)) << section.button;
    }
    EXPECT_THAT(GetLogProblems(), testing::IsEmpty());
}

TEST_F(BonusTest, TheMakingOfLeadsToSlidesAndOtherBooks)
{
    OpenSection();
    ClickButton(MENU, "MakingOf");
    ClickButton(Page(0, 0), "FromScratch");
    // Each slide is a panel of its own. Turning must replace the old one, not lay the new one over
    // it.
    ClickButton("MakingOf_FromScratch1", "NextPage");
    EXPECT_FALSE(FindPanel("MakingOf_FromScratch1"));
    ClickButton("MakingOf_FromScratch2", "PrevPage");
    Dismiss("MakingOf_FromScratch1");

    // Each round begins on the first page, because Escape leads there at the end of the round
    // before. That is why "NextPage" is needed every time.
    for (const auto& [button, pages] : {std::pair("AlternativeReality", 1), {"MissingCharacters", 3}}) {
        ClickButton("Diary3", "NextPage");
        ClickButton(Page(0, 1), button);
        EXPECT_FALSE(FindPanel(Page(0, 1)));
        EXPECT_EQ(CountPages("Diary3"), pages) << button;
        // 27 is the code of the Escape key. CountPages has left the other book on its last page,
        // and Escape must still lead to the first page of the making-of.
        PressKey(27);
        EXPECT_TRUE(WaitForPanel(Page(0, 0))) << "Escape must do the same as the button \"Back\"";
    }
    Dismiss("Diary3");
}

TEST_F(BonusTest, AFilmIsReplayedWithoutCounting)
{
    // Marks one film as seen. Its button is then offered, while "Cutscene_Intro_Stairs" stays
    // locked.
    Set("Main_Intro_Full_Part1_completed", 1);
    for (const std::string menu : {"MainMenu", MENU}) {
        SCOPED_TRACE(menu);
        menu == MENU ? OpenSection() : OpenMenuAnew();
        ClickButton(menu, menu == MENU ? "CutScenes" : "button_cut_scenes");
        EXPECT_FALSE(IsOffered(Page(2, 0), "Cutscene_Intro_Stairs"));
        EXPECT_TRUE(Control(Page(2, 0), "story_opens").IsVisible()) << "Nothing says what opens the locks";
        ClickButton(Page(2, 0), "Cutscene_Intro_Full_Part1");
        WaitForFilm("Main_Intro_Full_Part1");
        SkipFilm();
        // Leaves time for a following film to start, so that the next check would notice it.
        RunSeconds(3);

        EXPECT_EQ(GetFilm(), "") << "after a replayed film, the story must not continue";
        EXPECT_TRUE(FindPanel(menu));
        EXPECT_TRUE(WaitForPanel(Page(2, 0)));
        EXPECT_FALSE(krBonusMaterials::IsReplaying());
        EXPECT_FALSE(Profile::Instance().IsLocked());
        // Skipping a replayed film must not be recorded like a skip in the story, so both values
        // stay unset.
        EXPECT_EQ(Get("Main_Intro_Full_Part1_Skipped"), -1);
        EXPECT_EQ(Get("CutScene_SkipActivated"), -1);
        // From the main menu the book has 3 pages, not the 4 that the bonus section shows.
        // Counting leaves the book on its last page, so it is set back to page 0 for the second
        // round, which expects Page(2, 0) again.
        if (menu != MENU) {
            EXPECT_EQ(CountPages("Diary3"), 3) << "the page of the bonus chapter must be left out";
            krDiary::SetCurrentPage(0, krDiary::BONUS, 2);
        }
    }
}

TEST_F(BonusTest, AReplayedSearchLeadsBackToItsBook)
{
    // The page comes first and the mode last: page 0 of mode 4, which is Page(4, 0) below.
    krDiary::SetCurrentPage(0, krDiary::BONUS, 4);
    BeginReplayOf("Lodge_Desk_HO");
    LeaveByThePause();
    EXPECT_TRUE(WaitForPanel(Page(4, 0)));
    EXPECT_TRUE(FindPanel(MENU));
    ExpectNoTraceOfTheReplay();
}

TEST_F(BonusTest, ADialogDoesNotLockTheInputOfAReplay)
{
    BeginReplayOf("Lodge_Desk_HO");
    // BeginReplayOf has waited until the level is entered, so this is the scene of the replay.
    Scene()->ShowDialog("HiddenObject");
    EXPECT_FALSE(Scene()->IsInputLocked());
}

TEST_F(BonusTest, AReplayedPuzzleLeadsBackToThePageWhereItWasChosen)
{
    // Page 2 is chosen because a return to the first page would otherwise look like a return to
    // the remembered one.
    krDiary::SetCurrentPage(2, krDiary::BONUS, 6);
    BeginReplayOf("Lodge_Riddle");
    // The right answer ends the replay by itself, without the pause panel.
    ClickOn("zone_answer");
    EXPECT_TRUE(WaitForPanel(Page(6, 2)));
    ExpectNoTraceOfTheReplay();
}

TEST_F(BonusTest, AReplayedPuzzleCanBeLeftUnsolved)
{
    krDiary::SetCurrentPage(0, krDiary::BONUS, 6);
    BeginReplayOf("Lodge_Riddle");
    LeaveByThePause();
    EXPECT_TRUE(WaitForPanel(Page(6, 0)));
    ExpectNoTraceOfTheReplay();
}

TEST_F(BonusTest, AReplayCanBeLeftForTheMenu)
{
    BeginReplayOf("Lodge_Desk_HO");
    // Goes straight to the main menu, past the pause panel and its button. The replay must be
    // undone on this way too.
    OpenMenuAnew();
    ExpectNoTraceOfTheReplay();
}

TEST_F(BonusTest, QuittingDuringAReplayCountsAsQuittingTheGame)
{
    Set("GameStarted", 1);
    BeginReplayOf("Lodge_Riddle");
    Restart();
    ExpectNoTraceOfTheReplay();
    // The mark of quitting must reach the player's own profile, although the replay's other
    // changes are dropped.
    EXPECT_EQ(Get("Game_Quit"), 1);
}

TEST_F(BonusTest, OneTrackPlaysAtATime)
{
    // Both entries carry the same track name. So the control that was passed must decide which
    // buttons change, not the name of the track.
    LoadXml(R"(<Panels><Panel name="Tracks">
        <PanelControl name="one"><Attribute name="TrackName" val="waltz"/>
            <PanelControl type="Button" name="Play_1"/><PanelControl type="Button" name="Stop_1"/></PanelControl>
        <PanelControl name="two"><Attribute name="TrackName" val="waltz"/>
            <PanelControl type="Button" name="Play_2"/><PanelControl type="Button" name="Stop_2"/></PanelControl>
        </Panel></Panels>)");
    PanelManager::Instance().AddPanel("Tracks");
    // Each expected text joins the names of the offered buttons in the order of the loop below.
    // While entry one plays, that is "Stop_1" and "Play_2". Starting entry two must turn entry one
    // back to "Play_1".
    const std::tuple<const char*, bool, const char*> steps[] = {
        {"one", true, "Stop_1Play_2"}, {"two", true, "Play_1Stop_2"}, {"two", false, "Play_1Play_2"}};
    for (const auto& [entry, play, expected] : steps) {
        krBonusMaterials::Instance().PlayTrack(&Control("Tracks", entry), play);
        std::string offered;
        for (const char* button : {"Play_1", "Stop_1", "Play_2", "Stop_2"})
            offered += IsOffered("Tracks", button) ? button : "";
        EXPECT_EQ(offered, expected);
    }
}

TEST_F(BonusTest, AWallpapersFolderOpensOnceTheCopyIsThere)
{
    Game().FindCollection("Wallpapers")->AddItem("Wallpapers_Garden");
    OpenSection();
    ClickButton(MENU, "Wallpapers");
    EXPECT_FALSE(IsOffered(Page(1, 0), "Save_Wallpapers_House"));
    EXPECT_TRUE(Control(Page(1, 0), "opens_by").IsVisible()) << "Nothing says what opens the lock";
    ClickButton(Page(1, 0), "Save_Wallpapers_Garden");
    const std::string folder = TempPath(Application::Current()->GetAppName() + "/WallPapers");
    EXPECT_TRUE(std::filesystem::exists(folder + "/Garden.jpg"));
    // Compares with == inside EXPECT_TRUE, because EXPECT_EQ would print the bytes of both
    // pictures if they differed.
    EXPECT_TRUE(ReadFile(folder + "/Garden.jpg") == ReadFile(GameRoot("/wallpapers/Garden.jpg")));
    EXPECT_THAT(GetLogProblems(), testing::IsEmpty());

    // A plain file now takes the folder's name, so the next copy must fail. The folder has to be
    // removed first, or the file couldn't be written.
    std::filesystem::remove_all(folder);
    WriteFile(folder, "in the way");
    ClickButton(Page(1, 0), "Save_Wallpapers_Garden");
    EXPECT_TRUE(HasLogged("can't copy wallpapers/Garden.jpg to " + folder + "/Garden.jpg"));
    // The list holds the folder once, from the first click. The failed copy must not open it
    // again.
    EXPECT_THAT(GetOpenedOnDesktop(), testing::ElementsAre(folder));
}

TEST_F(BonusTest, EverySongCanBeSaved)
{
    OpenSection();
    ClickButton(MENU, "Music");
    const auto buttons = WaitForPanel("Bonus_Music")->FindChildren<Model>("Save_Bonus_Track");
    // Without this check, the loop would pass without testing anything if no button were found.
    EXPECT_FALSE(buttons.empty());
    for (Model* button : buttons) {
        ClickOn(button);
        // The track name belongs to the entry around the button. It is also the name of the saved
        // file, with ".mp3" added.
        const std::string song = button->GetParent()->GetAttributeString("TrackName");
        EXPECT_TRUE(std::filesystem::exists(
            TempPath(Application::Current()->GetAppName() + "/Music/" + song + ".mp3")));
    }
    EXPECT_THAT(GetLogProblems(), testing::IsEmpty());
}

// --- Figurines ---

TEST_F(BonusTest, FigurinesShowNotificationsUntilThePlayerTurnsThemOff)
{
    CollectionOfItems& figures = *krCollectionOfFigures::Find();
    figures.AddItem("Mailman");
    figures.AddItem("Grandfather");
    // Two figurines were added without a pause between them. The panel must show the caption of
    // the first.
    EXPECT_EQ(Control("Notification1_Figures", "Caption").GetText(),
              PanelManager::Instance().GetText("ID_Figure_Mailman"));
    Dismiss("Notification1_Figures");

    // Later figurines use the second notification, which also shows their description and a
    // checkbox.
    figures.AddItem("YoungHeather");
    EXPECT_EQ(Control("Notification2_Figures", "text").GetText(),
              PanelManager::Instance().GetText("ID_Info_YoungHeather"));
    Dismiss("Notification2_Figures");
    // Closing the panel without touching the checkbox leaves 0 here, so the next figurine is still
    // announced.
    EXPECT_EQ(Get("DontShowNotificationFigures"), 0);
    figures.AddItem("DarkDahlia");
    ClickButton("Notification2_Figures", "Checkbox_ShowNotification");
    Dismiss("Notification2_Figures");
    figures.AddItem("Mother");
    // The question mark stands for one character, so this covers both notifications.
    EXPECT_FALSE(FindPanel("Notification?_Figures"));

    EXPECT_TRUE(AchievementManager::Instance().Find("OneCollectible")->IsUnlocked());
    // Mailman, Grandfather, YoungHeather, DarkDahlia and Mother make 5. The last one counts
    // although it wasn't announced.
    EXPECT_EQ(AchievementManager::Instance().Find("AllCollectibles")->GetValue(), 5);

    figures.ShowPanel(false);
    EXPECT_FALSE(IsOffered("Collection_Figures", "Item_Cook"));
    ClickButton("Collection_Figures", "Item_Mother");
    EXPECT_EQ(Control("Info_Figures", "Text").GetText(), PanelManager::Instance().GetText("ID_Info_Mother"));
    EXPECT_FALSE(IsOffered("Info_Figures", "Btn_Prev"));
    Dismiss("Info_Figures");
    EXPECT_TRUE(FindPanel("Collection_Figures"));
    EXPECT_THAT(GetLogProblems(), testing::IsEmpty());
}

TEST_F(BonusTest, AFactAppearsAfterTheNotificationOfAFigurineHasBeenClosed)
{
    GoTo("Hall");
    ClickZone("zone_DoorOpenAction");
    const struct {
        const char* figurine;
        const char* notice;
        const char* fact;
    } finds[] = {{"zone_figurine_Mailman", "Notification1_Figures", "fact_act1_04"},
                 {"zone_figurine_Grandfather", "Notification2_Figures", "fact_act1_07"}};
    for (const auto& [figurine, notice, fact] : finds) {
        SCOPED_TRACE(notice);
        // The fact is found first, but takes a moment to appear. The click half a second later
        // brings up the figurine's notification, and the fact must wait behind it, even for 5
        // seconds, until it is closed.
        krFacts::Instance().AddFact(fact, true);
        RunSeconds(0.5f);
        ClickOn(figurine);
        RunSeconds(5);
        EXPECT_FALSE(FindPanel(fact));
        Dismiss(notice);
        EXPECT_TRUE(RunUntil([card = fact] { return FindPanel(card) && FindPanel(card)->IsVisible(); }));
        ClickButton(fact, "button_close_fact");
        WaitUntilFree();
        // Closing a fact that came from the scene must not leave its surrounding panel or the list
        // open.
        EXPECT_FALSE(FindPanel("Facts"));
    }
}

// --- Achievements ---

TEST_F(BonusTest, EveryAchievementIsAnnouncedListedAndShown)
{
    AchievementManager& achievements = AchievementManager::Instance();
    // The exact number of enabled achievements. Enabling or disabling one in the game's data means
    // changing it here.
    ASSERT_EQ(achievements.GetEnabledCount(), 44);
    achievements.Unlock("Fact", -1, true);
    EXPECT_TRUE(RunUntil([] { return FindPanel("AchievementNotification") != nullptr; }));
    // The announcement must also go away by itself, so that none is waiting when the menu opens.
    EXPECT_TRUE(RunUntil([&] { return !achievements.HasPendingNotifications(); }, 20));

    OpenSection();
    ClickButton(MENU, "Achievements");
    ClickButton("Achievements", "*_Fact");
    EXPECT_EQ(Control("AchievementWindow", "name").GetText(),
              PanelManager::Instance().GetText("ID_ACH_Fact"));
    Dismiss("AchievementWindow");
    EXPECT_TRUE(achievements.Find("Fact")->IsSeen());

    for (int i = 0; i < achievements.GetCount(); ++i) {
        const Achievement& achievement = *achievements.GetEnabledAt(i);
        // Looks up texts and pictures by their ids, without opening a window. So gaps in the data
        // also show for achievements that this test never unlocks.
        EXPECT_TRUE(PanelManager::Instance().HasText(achievement.captionId)) << achievement.name;
        EXPECT_TRUE(PanelManager::Instance().HasText(achievement.descriptionId)) << achievement.name;
        for (const std::string& model : {achievement.iconModel, achievement.imageModel})
            EXPECT_TRUE(ModelTable::Instance().FindModelDescriptor(model.c_str())) << achievement.name;
    }
    EXPECT_THAT(GetLogProblems(), testing::IsEmpty());
}
} // namespace
