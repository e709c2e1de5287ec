// Tests the functions that panels call by name, such as those for the map, the diary and the developers'
// panels.
#include "shell/MenuTest.h"

#include "adventure/inventory/advInventory.h"
#include "adventure/scene/HOStage.h"
#include "shell/UiCallbackTable.h"
#include "shell/bar/krGamePlayMenu.h"
#include "shell/debug/Cheats.h"
#include "shell/diary/krDiary.h"
#include "ui/Functors.h"

#include <filesystem>

namespace {
// Lives as long as the program, so the object below sets it back to 0. Otherwise a test would also
// see the knocks of earlier ones.
int knocks = 0;
const ResetAfterServices reset([] { knocks = 0; });
// A global object, so the action is registered before the first test starts and panels can find it
// by name.
const RegisterUiCallbacks callbacks([](Functors& functors) {
    functors.AddAction("test_knock", [](PanelControl*) { ++knocks; });
});

class CallbacksTest : public MenuTest
{
protected:
    // Presses a button with this name and action, on a new panel.
    void Call(const std::string& action, const std::string& button = "button",
              const std::string& attributes = "")
    {
        // The counter gives every call its own panel name, "Caller1", "Caller2" and so on, so a
        // call never meets the panel of an earlier one. The arguments are pasted between single
        // quotes, so they must not contain an apostrophe.
        const std::string panel = "Caller" + std::to_string(++m_calls);
        LoadXml("<Panels><Panel name='" + panel + "'><PanelControl type='Button' name='" + button +
                "'><Action name='" + action + "'/>" + attributes + "</PanelControl></Panel></Panels>");
        // Presses the button through its object, so it needs no picture and no place on the
        // screen.
        PanelManager::Instance().AddPanel(panel)->FindChild<PanelControlButton>("*")->Press();
        RunSeconds(1);
    }

private:
    int m_calls = 0;
};

TEST_F(CallbacksTest, FunctionsCanBeRegisteredInALevelsFile)
{
    Call("test_knock");
    EXPECT_EQ(knocks, 1);
}

TEST_F(CallbacksTest, WithoutALevelNothingHappens)
{
    // These actions work on a level, and here only the main menu is open. Each must return without
    // closing the menu, locking the profile or logging a problem.
    for (const char* action :
         {"ShowMap", "CloseMap", "MapZoneClick", "MapButtonClick", "OpenDiary", "zoom_close", "ho_tut_skip",
          "question", "gameplay_hint", "gameplay_skip", "gameplay_lock", "email_minigame",
          "bonus_materials_ho", "bonus_materials_pz", "animation"})
        Call(action);
    EXPECT_TRUE(FindPanel("MainMenu")->IsActive());
    EXPECT_FALSE(Profile::Instance().IsLocked());
    EXPECT_THAT(GetLogProblems(), testing::IsEmpty());
}

TEST_F(CallbacksTest, TheBarHidesOnlyIfThereIsAMapToShow)
{
    // There is a panel "Map_Gate", yet the Gate must show no map below. So the existence of a
    // panel alone must not decide it.
    LoadXml("<Panels><Panel name='Map_Lodge'/><Panel name='Map_Gate'/></Panels>");
    const auto isBarShown = [] {
        return Game().GetGamePlayMenuPane()->FindChild("DockingPane")->IsVisible();
    };
    for (const auto& [location, chapter] : {std::pair("start", "Gate"), {"House_Front", "Mothers"}}) {
        GoTo(location, chapter);
        Call("ShowMap");
        EXPECT_FALSE(FindPanel("Map_*")) << chapter;
        EXPECT_TRUE(isBarShown()) << chapter;
    }

    GoTo("Hall");
    Call("ShowMap");
    EXPECT_TRUE(FindPanel("Map_Lodge"));
    EXPECT_FALSE(isBarShown());
    EXPECT_EQ(Get("map_had_been_opened"), 1);
    // The same action closes the map if it is open, and must then bring the bar back.
    Call("ShowMap");
    EXPECT_FALSE(FindPanel("Map_*"));
    EXPECT_TRUE(isBarShown());

    Call("ShowMap");
    // Closing the map by its own panel must bring the bar back too, not just a second call of the
    // action.
    Dismiss("Map_Legend");
    EXPECT_TRUE(isBarShown());
}

TEST_F(CallbacksTest, TheGateUsesTheDiaryOfTheChapterSisters)
{
    LoadXml("<Panels><Panel name='Diary_Sisters_1_1'/></Panels>");
    GoTo("start", "Gate");
    // The page is opened for Sisters while the level belongs to Gate. The expected name is built
    // from chapter, mode and page, and the mode STORY is 1.
    krDiary::OpenPage("Sisters", 1, krDiary::STORY);
    Call("OpenDiary");
    EXPECT_TRUE(FindPanel("Diary_Sisters_1_1"));
}

TEST_F(CallbacksTest, TheBarReturnsAfterADialog)
{
    LoadXml(
        "<Panels><Panel name='Words' createFunc='herodialog_begin' destroyFunc='herodialog_end'/></Panels>");
    GoTo("Hall");
    Model& doll = *Game().GetGamePlayMenuPane()->FindChild<Model>("doll");
    // The highest byte of the colour is the opacity. The doll counts as hidden if it is fully
    // transparent or lies below the screen's height of 720.
    const auto isSeen = [&doll] { return doll.GetColor() >> 24 > 0 && doll.GetWorldPosition().y < 720; };
    PaneObject* words = PanelManager::Instance().AddPanel("Words");
    RunSeconds(2);
    EXPECT_FALSE(isSeen());
    words->Close();
    RunSeconds(2);
    EXPECT_TRUE(isSeen());
}

TEST_F(CallbacksTest, AJumpByCheatResetsProgressAndGivesTheNeededItems)
{
    SkipIntroduction();
    // The jumps reset the progress, but this choice must survive them.
    Game().SetGameDifficulty(krGameManager::EXPERT);
    const std::tuple<const char*, const char*, const char*> jumps[] = {
        {"debug_panel", "ToGates", "Gate_start"},
        {"debug_panel", "MotherHouseFrontStartBtn", "Mothers_House_Front"},
        {"debug_panel", "desk_ho_2", "Lodge_Desk_HO"},
        {"debug_StartAdv", "Lodge_Attic", "Lodge_Attic"},
        {"debug_StartMG", "Lodge_Riddle", "Lodge_Riddle"}};
    for (const auto& [action, button, place] : jumps) {
        Set("old", 1);
        // Every jump gets the same attributes, though only "desk_ho_2" is expected to land in the
        // level that they name.
        Call(action, button,
             "<Attribute name='level' val='Desk_HO'/><Attribute name='chapter' val='Lodge'/>"
             "<Attribute name='stage' type='INT' val='2'/>");
        RunSeconds(3);
        EXPECT_EQ(GetPlace(), place);
        EXPECT_EQ(Get("old"), -1) << button;
        EXPECT_EQ(Get("gameplay_doll_found"), 1) << button;
        // Compares two bools, so the lighter must be there in the chapter Mothers and must be
        // missing everywhere else.
        EXPECT_EQ(advInventory::Instance().IsItemComplete("Mothers_Lighter"),
                  GetPlace().starts_with("Mothers_"))
            << button;
        EXPECT_EQ(Get("game_profile_created"), 1) << button;
        EXPECT_EQ(Game().GetGameDifficulty(), krGameManager::EXPERT) << button;
        // The stage 2 must hold for its own jump and be gone after the next one, where -1 is
        // expected again.
        EXPECT_EQ(GetHOStage("Desk_HO", "Lodge"), GetPlace() == "Lodge_Desk_HO" ? 2 : -1) << button;
    }
}

TEST_F(CallbacksTest, TheSecondObjectOfTheTestLevelCanBeDragged)
{
    PanelManager::Instance().CloseAllPanels(false);
    OpenLevel("Level1", "Chapter1");
    const math::vector2 first = FindModel("object1")->GetWorldPosition();
    DragTo({300, 600}, "object2");
    DragTo("object1", {300, 200});
    DragTo("object2", {900, 200});
    RunSeconds(2);
    // The first object returns to its place after the drag, while the second stays within 10
    // pixels of where it was dropped.
    EXPECT_EQ(FindModel("object1")->GetWorldPosition(), first);
    EXPECT_LT((FindModel("object2")->GetWorldPosition() - math::vector2(900, 200)).Length(), 10);
}

class CheatsMarkerTest : public MenuTest, public testing::WithParamInterface<bool>
{
    // Left empty because the test must prepare its folder before it starts the shell itself.
    void SetUp() override {}
};

TEST_P(CheatsMarkerTest, CheatsNeedTheirFile)
{
    constexpr int f1 = 112;
    const bool marked = GetParam();
    // The link lets the shell run in the temporary folder with the game's data. The marker file
    // can then be present or absent there without touching the real folder.
    std::filesystem::create_directory_symlink(GameRoot("/data"), TempPath("data"));
    // An empty file is enough: its presence counts, not its content.
    if (marked)
        WriteFile(TempPath("quorlin cheats.rtf"), "");
    StartShell({.folder = TempPath(""), .realChapters = true});

    PressKey('U');
    EXPECT_EQ(IsOffered("MainMenu", "button_open_bonus_content"), marked);
    for (const char key : std::string_view("\tKEVLA"))
        PressKey(key);
    EXPECT_EQ(Game().IsCheatActive(CHEAT_FRAMES), marked);
    EXPECT_EQ(Game().IsCheatActive(CHEAT_BONUS), marked);
    // The same four keys are pressed in both rounds, and keysOn only states what is expected. The
    // panel must stay closed after the first round and open in the second, so the first round
    // changes a state that the second relies on.
    for (const bool keysOn : {false, true}) {
        for (const int key : {int{'Q'}, int{'X'}, int{'J'}, f1})
            PressKey(key);
        EXPECT_EQ(FindPanel("DebugPanel") != nullptr, marked && keysOn);
    }
}
INSTANTIATE_TEST_SUITE_P(Marked, CheatsMarkerTest, testing::Bool());
} // namespace
