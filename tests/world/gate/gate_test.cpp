// Tests the real chapter Gate.
#include "adventure/inventory/advInventory.h"
#include "game/Cursors.h"
#include "game/achievements/AchievementManager.h"
#include "levels/gate/GateShared.h"
#include "minigames/moving/mgPuzzle.h"
#include "minigames/tracks/mgHanoiAdvanced.h"
#include "scene/particles/ParticleEmitter.h"
#include "shell/bar/krGamePlayMenu.h"
#include "shell/diary/krDiary.h"
#include "shell/krUnique.h"
#include "tutorial/TutorialManager.h"
#include "ui/CollectionOfItems.h"
#include "ui/PanelManager.h"
#include "world/gate/GateTest.h"

namespace {
// Adds shortcuts to GateTest that put the profile into a known state and then check what the scene
// does with it. The shortcuts that set values write straight into the profile, so a test must call
// them before it enters the place that reads those values.
class GateSceneTest : public GateTest
{
protected:
    // Looks only at the story pages, which count from 0. The clue page that the first test checks
    // is numbered separately and does not count here.
    static bool HasPage(int page) { return krDiary::IsPageOpened("Sisters", page, krDiary::STORY); }
    // Expects the place without its chapter, so "garden" means "Gate_garden". It waits until the
    // game is free only if the place was reached in time. If not, it returns false at once.
    bool ArrivesIn(const std::string& place)
    {
        return RunUntil([&] { return GetPlace() == "Gate_" + place; }, 20) && WaitUntilFree();
    }

    // Marks the opening film, the title and the tutorial of the diary as seen.
    void SkipOpening()
    {
        // Both values belong to the current profile. A test that resets the profile has to call
        // SkipOpening again before it enters the next place.
        SetValue("gate_start_played_start1");
        Profile::Instance().SetLocalInt("ActivateDiaryPage_executed", 1, "Gate_gate");
    }
    void Give(const char* item) { advInventory::Instance().AddItem(item, false); }
    void CloseDiary()
    {
        // A failed assertion leaves only this helper. The calling test goes on and checks the
        // state that it finds.
        ASSERT_TRUE(WaitForPanel("Diary3"));
        // The diary appears before it accepts clicks, so the close button has to wait until input
        // is no longer blocked.
        RunUntil([] { return !Game().IsInputBlocked(); });
        ClickButton("Diary3", "button_close");
    }
};

// The parameter is the difficulty, from 1 to 3. Each test must set it before it opens the puzzle,
// because it decides how the puzzle starts.
class GateDifficultyTest : public GateSceneTest, public testing::WithParamInterface<int>
{
};
} // namespace

CHAPTER_TESTS(GateTest)

// --- The scenes ---

TEST_F(GateSceneTest, TheGateExplainsTheDiaryAndItsClueDisappearsOnceTheGateIsOpen)
{
    // SkipOpening is left out on purpose. It would mark the tutorial as done, and this test needs
    // it to be active.
    GoTo("gate", "Gate");
    EXPECT_TRUE(krDiary::IsPageOpened("Sisters", 0, krDiary::CLUES));
    EXPECT_TRUE(TutorialManager::Instance().GetTutorial("Diary")->IsActive());
    // An empty hint fails here too, because at(0) throws if there is no element.
    EXPECT_EQ(AskForHint().at(0)->GetName(), "DiaryButton");
    ClickOn("DiaryButton");
    CloseDiary();
    EXPECT_FALSE(TutorialManager::Instance().GetTutorial("Diary")->IsActive());

    // Only the film has to be marked as seen here, because the click on the diary has already
    // ended the tutorial. From here on, the chapter is played up to the garden.
    SetValue("gate_start_played_start1");
    ASSERT_TRUE(PlayUntil([] { return GetPlace() == "Gate_garden" && IsFree(); }));
    EXPECT_FALSE(krDiary::IsPageOpened("Sisters", 0, krDiary::CLUES));
    // Whatever is picked up on the way to the garden must also be used up on the way.
    EXPECT_EQ(advInventory::Instance().GetItemCount(), 0);
    EXPECT_TRUE(Game().FindCollection("Wallpapers")->HasItem("Wallpapers_Garden"));
}

TEST_F(GateSceneTest, ATutorialExplainsTheWayBackInTheFirstPlaceThatNeedsIt)
{
    SkipOpening();
    // Each round begins with a player who has not seen the tutorial, once with the crates as the
    // first place and once with the mailbox.
    for (const char* first : {"crates", "mailbox"}) {
        GoTo(first, "Gate");
        TransformNode* arrow = Find("__delme_tutorial_arrow");
        ASSERT_TRUE(arrow) << first;
        // Clicks where the arrow stands and not on a named zone. This also proves that the arrow
        // points at the exit that leads back to the gate.
        ClickZone(arrow->GetWorldPosition());
        ASSERT_TRUE(ArrivesIn("gate"));
        // The list contains the first place as well, so a second visit to the same place is
        // covered along with a visit to the other one.
        for (const char* later : {"mailbox", "crates"}) {
            GoTo(later, "Gate");
            EXPECT_FALSE(FindPanel("Tutorial"))
                << "The tutorial appears again in " << later << ", after " << first;
        }
        // Without the reset, the second round would start with the tutorial already seen. The
        // reset also discards what SkipOpening has set.
        PanelManager::Instance().NewPanel("MainMenu");
        Game().ResetProfile();
        SkipOpening();
    }
    // The last reset has made the tutorial due again, so this value alone must keep it away.
    SetValue("intro_tutorial_skiped");
    GoTo("crates", "Gate");
    EXPECT_FALSE(FindPanel("Tutorial"));
}

TEST_F(GateSceneTest, AfterQuittingDuringTheOpeningFilmItPlaysOnceMore)
{
    // Starts the place directly, because the test has to step in while the film is still running.
    Game().StartAdventure("start", "Gate", false, false);
    ASSERT_TRUE(WaitForFilm("Main_Gate_Start1"));
    RunSeconds(2);
    SkipFilm();
    // The film has been skipped, but the scene has not yet shown its zones. A crash at this moment
    // must not make the film count as seen.
    EXPECT_FALSE(CurrentLevel()->GetMenuZoneRoot()->IsVisible());
    Crash();

    GoTo("start", "Gate");
    EXPECT_TRUE(HasPage(0));
    EXPECT_TRUE(CurrentLevel()->GetMenuZoneRoot()->IsVisible());
    // By now the opening has run to its end once, so another start must show no film at all.
    Game().StartAdventure("start", "Gate", false, false);
    EXPECT_EQ(GetFilm(), "");
}

TEST_F(GateSceneTest, TheRoadStaysZoomedInBehindTheTitleAfterTheOpeningFilm)
{
    Game().StartAdventure("start", "Gate", false, false);
    ASSERT_TRUE(WaitForFilm("Main_Gate_Start1"));
    const auto* frame = FindPanel("Movie_widescreen")->FindChild<Model>("frame");
    // The frame has to vanish while the film is still running, which the next check confirms. The
    // change from film to scene then happens without the frame.
    ASSERT_TRUE(RunUntil([&] { return !frame->IsDrawable(); }, 16));
    EXPECT_EQ(GetFilm(), "Main_Gate_Start1");

    const TransformNode* road = CurrentLevel()->GetLevelRoot();
    ASSERT_TRUE(RunUntil([] { return GetFilm().empty(); }, 3));
    // Keeps the exact scale. Three seconds later it must be the same number, so even a slow drift
    // of the zoom would fail the test.
    const float near = road->GetScale().x;
    EXPECT_GT(near, 1.05f);
    RunSeconds(3);
    EXPECT_EQ(road->GetScale().x, near);
    ASSERT_TRUE(RunUntil([] { return CurrentLevel()->GetMenuZoneRoot()->IsVisible(); }, 5));
    // The road has 1.5 seconds to zoom out after the zones appear. Then it must be exactly at
    // scale 1 and position 0, with no remainder of the movement.
    RunSeconds(1.5f);
    EXPECT_EQ(road->GetScale().x, 1);
    EXPECT_EQ(road->GetPosition().x, 0);
}

TEST_F(GateSceneTest, EachTallBoxOpensOnlyWhileTheOtherIsClosed)
{
    SkipOpening();
    GoTo("crates", "Gate");
    // Boxes 12 and 11 exclude each other, so the second click only brings a remark. Box 20 is
    // independent of them and opens while box 12 is still open.
    ClickZone("zone_box12_open");
    ClickZone("zone_box11_open");
    EXPECT_TRUE(Shows("box12_open") && !Shows("box11_open"));
    EXPECT_TRUE(CurrentLevel()->GetTutorialTextPanel());
    ClickZone("zone_box20_open");
    EXPECT_TRUE(Shows("box20_open"));
    // Close box 12 with a click on its lid. A click on its shoes or its label would only show a remark.
    ClickZone(math::vector2(1010, 180));
    ClickZone("zone_box11_open");
    RunSeconds(1);
    EXPECT_TRUE(Shows("box11_open") && !Shows("box12_open"));
}

TEST_F(GateSceneTest, ThePostcardIsUnderTheLidAndCanBeTakenOnce)
{
    GoTo("crates", "Gate");
    EXPECT_FALSE(FindModel("fact_01")->IsVisible());
    ClickZone("zone_box11_open");
    // Lifting the lid only uncovers the postcard. The page is added by the click on the card
    // itself.
    EXPECT_FALSE(HasPage(1));
    ClickZone("zone_fact");
    EXPECT_TRUE(HasPage(1));
    ASSERT_TRUE(CurrentLevel()->GetTutorialTextPanel());
    // The text table returns wide strings, while Read returns UTF-8, so the expected text is
    // converted before the comparison.
    EXPECT_EQ(Read("Text"), WideToUtf8(PanelManager::Instance().GetText("ID_HINT_GATE_POSTCARD")));
    // Enters the place again to prove that both facts are kept: the box stays open, and the
    // postcard does not come back.
    GoTo("crates", "Gate");
    EXPECT_TRUE(FindModel("box11_open")->IsVisible());
    EXPECT_FALSE(FindModel("fact_01")->IsVisible());
}

TEST_F(GateSceneTest, TheBoardsComeOffInAnyOrderAndStayOff)
{
    SkipOpening();
    Give("gate_crowbar");
    GoTo("gate", "Gate");
    // The order 3, 1, 2 shows that no board depends on its neighbour. With only two boards off,
    // the click on the close-up must still leave the player at the gate.
    UseItem("gate_crowbar", "zone_board3");
    UseItem("gate_crowbar", "zone_board1");
    ClickZone("zone_gomini_gate_ho_zoom");
    EXPECT_EQ(GetPlace(), "Gate_gate");

    GoTo("gate", "Gate");
    EXPECT_TRUE(FindModel("bg_board3_down")->IsVisible());
    EXPECT_FALSE(FindModel("bg_board3_up")->IsVisible());
    UseItem("gate_crowbar", "zone_board2");
    // The crowbar must survive the first two boards and disappear with the third. If it went
    // earlier, the last board could not be removed.
    EXPECT_FALSE(Has("gate_crowbar"));
    ClickZone("zone_gomini_gate_ho_zoom");
    EXPECT_EQ(GetPlace(), "Gate_gate_ho_zoom");
}

TEST_F(GateSceneTest, TheLeavesShowARemarkOnceTheirSearchIsFinished)
{
    SkipOpening();
    // The boards must be off as well. Otherwise they alone would keep the close-up shut, and the
    // finished search would not be tested.
    SetValue("Gate_boards_tearoff");
    SetValue("gate_HO_finished");
    GoTo("gate", "Gate");
    ClickZone("zone_gomini_gate_ho_zoom");
    // Gives a close-up that opens by mistake the time to appear before the place is checked.
    RunSeconds(1);
    EXPECT_EQ(GetPlace(), "Gate_gate");
    ASSERT_TRUE(CurrentLevel()->GetTutorialTextPanel());
    EXPECT_EQ(Read("Text"), WideToUtf8(PanelManager::Instance().GetText("ID_HINT_GATE_PIECES_DONE")));
}

TEST_F(GateSceneTest, TheBellPullIsVisibleAgainAfterTheBellHasRung)
{
    // Both places use the same names for the zone and the bell pull, but each has its own film
    // panel, for example "Main_Gate_porch_bell". The loop uses std::string so that the name can be
    // joined with +.
    for (const std::string place : {"porch", "door_house"}) {
        GoTo(place, "Gate");
        ClickZone("zone_look_bell");
        RunSeconds(1);
        EXPECT_TRUE(Shows("bg_bell_pull")) << place;
        EXPECT_FALSE(FindPanel("Main_Gate_" + place + "_bell"));
    }
}

TEST_F(GateSceneTest, TheDollMovesToTheBarAndTheGlovesCanBeTaken)
{
    GoTo("garden", "Gate");
    ClickZone("zone_gomini_doll_zoom");
    const ref<Model> doll = FindModel("doll");
    // The seat in the bar has the same name as the doll in the close-up, so it is searched for
    // inside the bar's own pane.
    Model* seat = Game().GetGamePlayMenuPane()->FindChild<Model>("doll");
    EXPECT_FALSE(seat->IsVisible());
    ClickZone("zone_doll");
    // The doll must end its way within 2 units of the seat. Otherwise it would jump when the
    // seat's picture takes its place.
    EXPECT_LT((doll->GetWorldPosition() - seat->GetWorldPosition()).Length(), 2);
    EXPECT_TRUE(seat->IsVisible());
    ASSERT_TRUE(CurrentLevel()->GetTutorialTextPanel());
    EXPECT_EQ(Read("Text"), WideToUtf8(PanelManager::Instance().GetText("ID_HINT_GATE_DOLL_TAKEN")));
    ClickZone("zone_key");
    EXPECT_TRUE(Has("Gate_Garden_Gloves"));
    LeaveCloseUp();
    EXPECT_FALSE(FindModel("doll")->IsVisible() || FindModel("bg_gloves")->IsVisible());

    // The garden and the close-up have separate pictures of the gloves, so the close-up is opened
    // again to check that they are gone there too.
    Game().StartMiniAdventure("doll_zoom", "Gate", false);
    EXPECT_FALSE(FindModel("glove")->IsVisible());
}

TEST_F(GateSceneTest, AClickOnTheWellTakesTheShears)
{
    SkipOpening();
    Give("gate_crank");
    GoTo("garden", "Gate");
    // The crank only brings the shears up. They stay in the scene until the well is clicked, and
    // the second visit shows that they are not offered twice.
    UseItem("gate_crank", "zone_well");
    EXPECT_TRUE(FindModel("bg_shears")->IsVisible());
    ClickZone("zone_well");
    EXPECT_TRUE(Has("gate_shears"));
    EXPECT_FALSE(FindModel("bg_shears")->IsVisible());
    GoTo("garden", "Gate");
    EXPECT_FALSE(FindModel("bg_shears")->IsVisible());
}

TEST_F(GateSceneTest, ARemovedBoardIsMissingInAllViewsOfTheGate)
{
    SkipOpening();
    Give("gate_crowbar");
    GoTo("gate", "Gate");
    UseItem("gate_crowbar", "zone_board2");
    // The views name the same boards differently: board 2 is "bg_board2" at the mailbox and
    // "bg_boardsup2" at the start. Board 1 is checked too, so that a view which hides all boards
    // would fail.
    for (const auto& [place, nailed] : {std::pair{"mailbox", "bg_board"}, {"start", "bg_boardsup"}}) {
        GoTo(place, "Gate");
        EXPECT_TRUE(FindModel(std::string(nailed) + "1")->IsVisible()) << place;
        EXPECT_FALSE(FindModel(std::string(nailed) + "2")->IsVisible()) << place;
    }
    // This relies on the order of the loop, which ends at the start. Only there is the fallen
    // board looked up by this name.
    EXPECT_TRUE(FindModel("bg_boardsdown2")->IsVisible());
}

// --- The puzzles ---

TEST_F(GateSceneTest, PiecesUsedOnTheDistantMailboxStayInHandOnTheWayThere)
{
    SkipOpening();
    GoTo("gate", "Gate");
    Give("gate_puzzlepieces");
    // Using the pieces on the distant mailbox only leads the player there. If that used them up,
    // the next use on the puzzle itself would have nothing to work with.
    UseItem("gate_puzzlepieces", "zone_goto_mailbox");
    ASSERT_TRUE(ArrivesIn("mailbox"));
    UseItem("gate_puzzlepieces", "zone_minigame");
    EXPECT_TRUE(ArrivesIn("mini_game"));
}

TEST_F(GateSceneTest, TheMailboxShowsARemarkIfThePlayerHasItsPieces)
{
    SkipOpening();
    Give("gate_puzzlepieces");
    GoTo("mailbox", "Gate");
    ClickZone("zone_minigame");
    ASSERT_TRUE(WaitForPanel("AdvTutorial", 2));
    EXPECT_EQ(CurrentLevel()->GetTutorialTextPanel()->FindChild<Model>("Text")->GetText(),
              PanelManager::Instance().GetText("ID_HINT_GATE_MAILBOX_AT_HAND"));
}

TEST_F(GateSceneTest, PlacedPiecesOfTheJigsawAreVisibleOnTheMailbox)
{
    SkipOpening();
    GoTo("mailbox", "Gate");
    EXPECT_FALSE(FindModel("bg_pieces_in")->IsVisible());
    Give("gate_puzzlepieces");
    UseItem("gate_puzzlepieces", "zone_minigame");
    ASSERT_TRUE(ArrivesIn("mini_game"));
    LayPieces(5);
    // The names are collected while the puzzle is open, because Current only works on the level
    // that is running. After GoTo, the puzzle is no longer that level.
    std::set<std::string> loose;
    for (const Model* piece : Current<mgPuzzle>().GetLoosePieces())
        loose.insert(piece->GetName());
    // Five laid pieces leave at most 20 - 5 = 15 loose. The check is an upper bound, because the
    // puzzle may place some pieces by itself, depending on the difficulty.
    EXPECT_LT(loose.size(), 16u);

    GoTo("mailbox", "Gate");
    EXPECT_EQ(CursorOver("zone_minigame"), CURSOR_ZOOM);
    EXPECT_TRUE(FindModel("bg_pieces_in")->IsVisible());
    for (int number = 1; number <= 20; ++number) {
        // The numbers match between the two scenes. If "item_7" is no longer loose, "bg_piece_7"
        // must be visible on the mailbox, and otherwise hidden.
        const bool fitted = !loose.contains("item_" + std::to_string(number));
        EXPECT_EQ(FindModel("bg_piece_" + std::to_string(number))->IsVisible(), fitted) << number;
    }
}

TEST_P(GateDifficultyTest, TheJigsawPlacesNoMorePiecesAfterACrash)
{
    Game().SetGameDifficulty(GetParam());
    // The puzzle places 7, 2 or 0 of its 20 pieces by itself, so 13, 18 or 20 are loose at
    // difficulty 1, 2 or 3.
    const std::size_t loose = 20 - std::array{7, 2, 0}[GetParam() - 1];
    // The second visit must find the same number as the first. If the pieces were placed again
    // after the crash, difficulty 1 would have 6 loose pieces instead of 13.
    for (int visit = 0; visit < 2; ++visit) {
        GoToPuzzle("mini_game", "Gate");
        EXPECT_EQ(Current<mgPuzzle>().GetLoosePieces().size(), loose);
        Crash();
    }
}

TEST_P(GateDifficultyTest, TheDoorCanBeSolvedOnceBothFiguresAreIn)
{
    Game().SetGameDifficulty(GetParam());
    Give("gate_dummy_holly");
    GoToPuzzle("door_minigame", "Gate");
    const std::string atFirst = DescribePositions("dummy_*");
    // Puts in the one figure that the player has and then tries three moves. None of them may
    // change a position while the other figure is missing.
    SlideFigures(3);
    EXPECT_EQ(DescribePositions("dummy_*"), atFirst);

    Give("gate_dummy_heather");
    SlideFigures(ALL_MOVES);
    EXPECT_TRUE(ArrivesIn("door_house"));
    EXPECT_TRUE(FindModel("burned_door")->IsVisible());
}

TEST_P(GateDifficultyTest, TheDoorShowsTheFiguresAsInThePuzzle)
{
    Game().SetGameDifficulty(GetParam());
    // Maps each figure's number to the station where it stands. The puzzle and the views draw the
    // door at different places and sizes, so stations can be compared where coordinates can't. The
    // prefix is empty in the puzzle and "bg_" in the views.
    const auto tellPlaces = [](const std::string& prefix) {
        std::map<std::string, std::string> places;
        for (const char* station : {"a", "b", "c", "m", "g", "h", "d", "e", "f"}) {
            Model* slot = FindModel(prefix + "slot_" + station);
            for (const char* number : {"1", "2", "3", "4", "5"}) {
                Model* figure = FindModel(prefix + "dummy_" + number);
                // A figure belongs to a station if it is less than 8 units away. One that is near
                // no station gets no entry, and the maps then differ.
                if ((figure->GetWorldPosition() - slot->GetWorldPosition()).Length() < 8)
                    places[number] = station;
            }
        }
        return places;
    };
    GoToPuzzle("door_minigame", "Gate");
    const auto atFirst = tellPlaces("");
    for (const char* view : {"porch", "door_house"}) {
        GoTo(view, "Gate");
        EXPECT_EQ(tellPlaces("bg_"), atFirst) << view;
    }
    GoToPuzzle("door_minigame", "Gate");

    Give("gate_dummy_holly");
    Give("gate_dummy_heather");
    SlideFigures(3);
    const auto left = tellPlaces("");
    // Makes sure that the moves had an effect. Otherwise the views could pass the next comparison
    // by still showing the first state.
    EXPECT_NE(left, atFirst);
    for (const char* view : {"porch", "door_house"}) {
        GoTo(view, "Gate");
        EXPECT_EQ(tellPlaces("bg_"), left) << view;
    }
}
// The values must stay within 1 to 3, because the jigsaw test uses the value minus 1 as an index
// into an array of three numbers.
INSTANTIATE_TEST_SUITE_P(World, GateDifficultyTest, testing::Values(1, 2, 3));

TEST_F(GateSceneTest, TheDoorCountsAsSolvedEvenIfThePlayerLeavesWhileItBurns)
{
    Give("gate_dummy_holly");
    Give("gate_dummy_heather");
    GoToPuzzle("door_minigame", "Gate");
    SlideFigures(ALL_MOVES);
    // The lock shows that the door is still burning, so the player really leaves in the middle of
    // it.
    ASSERT_TRUE(Profile::Instance().IsLocked());
    PanelManager::Instance().NewPanel("MainMenu");
    ASSERT_TRUE(WaitForPanel("MainMenu"));
    EXPECT_EQ(AchievementManager::Instance().Find("PZ_WithoutSkip_All")->GetValue(), 1);
}

TEST_F(GateSceneTest, TheDoorCanBeSkippedOnlyWithBothFiguresAndUsesThemUp)
{
    Give("gate_dummy_holly");
    GoToPuzzle("door_minigame", "Gate");
    // One figure is not enough, and the refused call must leave the puzzle as it is, so that the
    // same call succeeds once the second figure is there.
    EXPECT_FALSE(CurrentLevel()->Skip());
    Give("gate_dummy_heather");
    EXPECT_TRUE(CurrentLevel()->Skip());
    RunSeconds(1);
    EXPECT_TRUE(FindModel("dummy_1")->IsVisible() && FindModel("dummy_3")->IsVisible());
    // The skip has to do what the player would have done by hand: both figures count as put in,
    // and neither is left in the inventory.
    EXPECT_TRUE(IsSet(HOLLY_IN) && IsSet(HEATHER_IN));
    EXPECT_EQ(advInventory::Instance().GetItemCount(), 0);
    EXPECT_TRUE(ArrivesIn("door_house"));
}

TEST_F(GateSceneTest, ALockGlintsUntilItsRemarkWasReadAndAgainOnceThePlayerHasItsPieces)
{
    SkipOpening();
    SetValue("Gate_house_door_shutdown");
    const struct {
        const char* place;
        const char* zone;
        std::vector<const char*> items;
    } locks[] = {{"mailbox", "zone_minigame", {"gate_puzzlepieces"}},
                 {"door_house", "zone_gomg_door_minigame", {"gate_dummy_holly", "gate_dummy_heather"}}};
    // Each lock is checked in three states, and the place is entered anew for each: untouched it
    // glints, after its remark it doesn't, and with all its items in hand it glints again.
    for (const auto& [place, zone, items] : locks) {
        GoTo(place, "Gate");
        EXPECT_TRUE(Glints(zone));
        ClickZone(zone);
        GoTo(place, "Gate");
        EXPECT_FALSE(Glints(zone));
        for (const char* item : items)
            Give(item);
        GoTo(place, "Gate");
        EXPECT_TRUE(Glints(zone));
    }
}

TEST_F(GateSceneTest, TheDoorsFiguresCanBeMovedOnlyOnceBothTwinsAreIn)
{
    Give("gate_dummy_holly");
    GoToPuzzle("door_minigame", "Gate");
    // Removes the remark that may already be there, so that the panel found below can only come
    // from the attempt to skip.
    CurrentLevel()->HideTutorialText();
    RunSeconds(1);
    EXPECT_FALSE(krGamePlayMenu::Current()->OnSkipPressed());
    EXPECT_TRUE(CurrentLevel()->GetTutorialTextPanel())
        << "A remark must say why the doll can't skip the puzzle yet";

    // This figure is on the board from the start, yet the cursor must not offer to take it before
    // the twins are in.
    EXPECT_EQ(CursorOver("dummy_2"), CURSOR_PLAIN);
    for (const char* figure : {"gate_dummy_holly", "gate_dummy_heather"}) {
        Give(figure);
        // The figures are dropped at a plain point of the board, because the player doesn't have
        // to hit their exact places.
        UseItem(figure, {640, 300});
    }
    RunSeconds(1);
    for (const char* figure : {"dummy_1", "dummy_2", "dummy_3"})
        EXPECT_EQ(CursorOver(figure), CURSOR_TAKE) << figure;
}

TEST_F(GateSceneTest, TheLettersGiveOneKeyAndWaitUntilTheCardIsRead)
{
    SkipOpening();
    GoToPuzzle("letters", "Gate");
    ClickOn("zone_gate_gate_key");
    EXPECT_FALSE(Has("gate_gate_key")) << "The player must not get the key while letters cover it";
    EXPECT_TRUE(CurrentLevel()->Skip());
    // The diary opens by itself some time after the puzzle is skipped. The player reaches the gate
    // only after closing it.
    RunSeconds(8);
    EXPECT_TRUE(krDiary::Instance().IsOpen());
    CloseDiary();
    EXPECT_TRUE(ArrivesIn("gate"));

    GoToPuzzle("letters", "Gate");
    EXPECT_FALSE(FindModel("zone_gate_gate_key")->IsVisible());
    EXPECT_FALSE(CurrentLevel()->Skip());
    // The one item is the key from the first visit. The second visit must neither show it nor hand
    // out another through a skip.
    EXPECT_EQ(advInventory::Instance().GetItemCount(), 1);
}

TEST_F(GateSceneTest, ALetterDroppedOnTheBarStaysAboveIt)
{
    SkipOpening();
    GoToPuzzle("letters", "Gate");
    for (const math::vector2 corner : {math::vector2(20, 700), {1260, 700}}) {
        Model* letter = Current<mgMovingItemsBase>().GetItems().back();
        DragTo(letter, corner);
        RunSeconds(1);
        const math::rect box = letter->GetWorldRect();
        // Measures the distance to the nearer side of the screen, which is 1280 units wide. A box
        // from 5 to 105 gives min(5, 1175) = 5, which is close enough.
        EXPECT_LT(std::min(box.left, 1280 - box.right), 10);
        // The pointer lets go at height 700, but the letter's lower edge must come to rest near
        // 613, where the bar does not cover it.
        EXPECT_NEAR(box.bottom, 613, 3);
    }
}

TEST_F(GateSceneTest, TheNoteUnderTheLettersGlintsEveryFiveSeconds)
{
    SkipOpening();
    GoToPuzzle("letters", "Gate");
    const ParticleEmitter* glint = FindModel("note_fact")->FindChild<ParticleEmitter>("*");
    ASSERT_TRUE(glint && glint->IsStopped());
    ASSERT_TRUE(RunUntil([&] { return !glint->IsStopped(); }, 3.1f));
    // Each glint must be over after 4.5 seconds and the next one must start within another 0.7.
    // This allows a period between 4.5 and 5.2 seconds.
    for (int round = 0; round < 2; ++round) {
        RunSeconds(4.5f);
        EXPECT_TRUE(glint->IsStopped());
        EXPECT_TRUE(RunUntil([&] { return !glint->IsStopped(); }, 0.7f));
    }
}

TEST_F(GateSceneTest, TheDollArrivesOnTheBarWithSparks)
{
    SkipOpening();
    GoTo("garden", "Gate");
    ClickZone("zone_gomini_doll_zoom");
    ClickOn("zone_doll");
    const Model* seat = Game().GetGamePlayMenuPane()->FindChild<Model>("doll");
    EXPECT_TRUE(RunUntil([&] { return seat->FindChild<ParticleEmitter>("*") != nullptr; }, 2));
    // The sparks must be removed from the seat, not just stopped, because a stopped emitter would
    // still be found.
    EXPECT_TRUE(RunUntil([&] { return !seat->FindChild<ParticleEmitter>("*"); }, 3));
}

TEST_F(GateSceneTest, APlayerWhoQuitsBetweenKeyAndNoteStillGetsTheNote)
{
    SkipOpening();
    GoToPuzzle("letters", "Gate");
    CurrentLevel()->Skip();
    // Saves exactly between the two events, so that the crash brings the player back with the
    // puzzle done but without the note.
    Profile::Instance().Save();
    Crash();
    // If the page were already there, the rest of the test would prove nothing.
    ASSERT_FALSE(HasPage(2));
    Game().StartAdventure("gate", "Gate", false, false);
    EXPECT_TRUE(RunUntil([] { return HasPage(2); }));
}

TEST_F(GateSceneTest, ASolvedPuzzleThatIsOpenedAgainShowsItsSolutionAndCloses)
{
    SkipOpening();
    // Each entry holds the puzzle, the value that marks it as solved, a picture that belongs to
    // the solution, and the place that follows.
    for (const auto& [puzzle, flag, picture, after] :
         {std::tuple{"mini_game", MAILBOX_OPEN, "solved_puzzle", "gate"},
          {"door_minigame", DOOR_SOLVED, "dummy_1", "door_house"}}) {
        SetValue(flag);
        const std::string place = std::string("Gate_") + puzzle;
        Game().StartMinigame(puzzle, "Gate", false, false, false);
        // Waits only for the place and not for free input, because a solved puzzle closes by
        // itself and could be gone by then.
        ASSERT_TRUE(RunUntil([&] { return GetPlace() == place; }));
        RunSeconds(1);
        EXPECT_TRUE(FindModel(picture)->IsVisible()) << puzzle;
        EXPECT_TRUE(ArrivesIn(after)) << puzzle;
    }
    // Showing the solution again must not count as solving the puzzle once more.
    EXPECT_FALSE(AchievementManager::Instance().HasPendingNotifications());
}

TEST_F(GateSceneTest, TheExitBackReachesDownToTheClosedDrawer)
{
    SkipOpening();
    GoTo("crates", "Gate");
    // Clicks a fixed point, because a click on the zone by its name would not show how far down
    // the zone reaches.
    Click(640, 670);
    EXPECT_TRUE(ArrivesIn("gate"));
}

TEST_F(GateSceneTest, NoPieceOfTheJigsawStartsUnderAnother)
{
    SkipOpening();
    GoToPuzzle("mini_game", "Gate");
    std::vector<math::vector2> places;
    for (int number = 1; number <= 20; ++number) {
        const math::vector2 place = FindModel("item_" + std::to_string(number))->GetWorldRect().GetCenter();
        // Compares each piece with those before it, so every pair of the 20 pieces is checked
        // exactly once.
        for (const math::vector2& other : places)
            EXPECT_GT((place - other).Length(), 60) << number;
        places.push_back(place);
    }
}

TEST_F(GateSceneTest, AReplayDoesNotChangeTheSavedGame)
{
    // This visit sets the place where the saved game would resume. The replays below must not
    // replace it with their own.
    GoTo("crates", "Gate");
    for (const Puzzle& puzzle : Describe().puzzles) {
        // The last argument is what makes this a replay. The other test that starts a minigame
        // directly passes false there.
        Game().StartMinigame(puzzle.name, "Gate", false, false, true);
        ASSERT_TRUE(PlayUntil([] { return FindPanel("Dairy_Puzzles_HO") != nullptr; })) << puzzle.name;
    }
    EXPECT_FALSE(IsSet(MAILBOX_OPEN) || IsSet(DOOR_SOLVED) || HasPage(2));
    EXPECT_EQ(advInventory::Instance().GetItemCount(), 0);
    EXPECT_EQ(krUnique::Current()->GetResumeLocation(), "crates");
    EXPECT_TRUE(krUnique::Current()->GetStringMap().empty());
}
