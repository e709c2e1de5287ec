// Plays the bonus chapter from start to end. Also tests how it begins and ends, and the details of its rooms.
#include "adventure/inventory/advInventory.h"
#include "adventure/map/Route.h"
#include "adventure/scene/HOStage.h"
#include "game/Cursors.h"
#include "game/profile/Profile.h"
#include "input/Mouse.h"
#include "shell/diary/krDiary.h"
#include "shell/menus/MainMenu.h"
#include "shell/story/Acts.h"
#include "ui/PanelManager.h"
#include "world/admissions/AdmissionsTest.h"

namespace {
// Prepares the profile so that a test can start in the middle of the chapter. Give, Mark and
// SetInChapter only change stored state, so the tests enter a place after calling them and then
// look at what it shows.
class WardsTest : public AdmissionsTest
{
protected:
    static void Give(const std::string& item)
    {
        advInventory::Instance().AddItem("Admissions_" + item, false);
    }
    static bool Carries(const std::string& item)
    {
        return advInventory::Instance().IsItemComplete("Admissions_" + item);
    }
    static void Mark(const std::string& place, const std::string& action)
    {
        // Mark("Entrance", "FitBulb") sets FitBulb_executed to 1 for Admissions_Entrance, as if
        // the player had already done the action.
        Profile::Instance().SetLocalInt(action + "_executed", 1, "Admissions_" + place);
    }
    static void SetInChapter(const char* name) { Profile::Instance().SetChapterInt(name, 1, "Admissions"); }

    void EnterHallAfterTheRound()
    {
        SkipIntroduction();
        // All three marks must be set before GoTo, so that the hall opens as it is after the
        // porter has been followed.
        Mark("Entrance", "Arrive");
        Mark("Entrance", "go_Left_Corridor_Movie");
        Mark("Entrance", "FollowPorter");
        GoTo("Entrance", "Admissions");
    }
};
} // namespace

CHAPTER_TESTS(AdmissionsTest)

TEST_F(WardsTest, TheFirstClickReadsTheBookAndAFilmShowsThePorter)
{
    SkipIntroduction();
    SetValue(GAME_OVER, STORY_FINISHED);
    // The finished story has to be saved before the crash, because the restarted game must find it
    // in the profile to offer the bonus chapter.
    Profile::Instance().Save();
    Crash();
    ClickButton("MainMenu", "button_open_bonus_content");
    ASSERT_TRUE(WaitForPanel("Diary_Admissions_1_1", 30))
        << "The diary must open to explain why the player is here";
    EXPECT_EQ(Profile::Instance().GetGlobalInt(GAME_OVER), BONUS_BEGUN);
    ClickButton("Diary3", "button_close");
    ASSERT_TRUE(RunUntil([] { return GetPlace() == "Admissions_Entrance" && IsFree(); }));

    // This is the player's first click in the hall. It adds page 2 to the diary and leaves the
    // player in the Entrance, although it is aimed at the deer.
    ClickZone("zone_gomini_Deer");
    ASSERT_EQ(GetPlace(), "Admissions_Entrance");
    EXPECT_TRUE(krDiary::IsPageOpened("Admissions", 2, krDiary::STORY));
    ClickZone("zone_goto_Right_Corridor");
    ASSERT_EQ(GetPlace(), "Admissions_Right_Corridor");
    ClickZone("zone_goto_Entrance");
    ClickOn("zone_goto_Left_Corridor");
    ASSERT_TRUE(WaitForFilm("Main_Admissions_Security_Run"));
    SkipFilm();
    EXPECT_TRUE(RunUntil([] { return GetPlace() == "Admissions_Left_Corridor"; }));
}

TEST_F(WardsTest, TheGoodsDoorNeedsKeypadAndNoteAndThenLeadsToTheMainMenu)
{
    SkipIntroduction();
    // These two flags and the wheel replace the earlier part of the chapter. The keypad and the
    // end remain to be played.
    SetInChapter("admissions_locker_game_finished");
    SetInChapter("admissions_basement_code_founded");
    Give("Wheel");
    GoTo("Basement", "Admissions");
    UseItem("Admissions_Wheel", "zone_door");
    ClickZone("zone_door");
    // The wheel is in place, but the keypad isn't solved yet, so the door must answer with a
    // remark.
    EXPECT_TRUE(CurrentLevel()->GetTutorialTextPanel());

    ClickZone("zone_gomg_Basement_Lock");
    PressKeypad(2);
    // Clears two keys of an unfinished code. The full code typed next is accepted only if nothing
    // of them is left.
    ClickOn("zone_item_clear");
    PressKeypad(ALL_MOVES);
    ASSERT_TRUE(RunUntil([] { return GetPlace() == "Admissions_Basement" && IsFree(); }));
    EXPECT_TRUE(FindModel("bg_accepted")->IsVisible());
    ClickZone("zone_door");
    // Even with the code accepted, this click must not end the act, because the note is still to
    // be found. PlayUntil then plays the rest.
    EXPECT_FALSE(Scene()->FindAction("OnActEnd")->IsExecuted());

    ASSERT_TRUE(PlayUntil([] { return Scene()->FindAction("OnActEnd")->IsExecuted(); }));
    EXPECT_TRUE(krDiary::IsPageOpened("Admissions", 15, krDiary::STORY));
    EXPECT_TRUE(FindPanel("Main_Admissions_Basement_door"))
        << "The door must move behind the notices of the achievements";
    ASSERT_TRUE(WaitForFilm("Main_Admissions_End_Run"));
    SkipFilm();
    ASSERT_TRUE(WaitForPanel("MainMenu"));
    EXPECT_EQ(Profile::Instance().GetGlobalInt(GAME_OVER), BONUS_FINISHED);
}

TEST_F(WardsTest, TheBulbIsNotUsedUntilTheFirstSearchIsFinished)
{
    EnterHallAfterTheRound();
    Give("Crank");
    Give("Bulb");
    // The crank comes first because it opens the way to the search. The bulb is then offered while
    // that search is still at stage 1.
    UseItem("Admissions_Crank", "zone_shutter");
    UseItem("Admissions_Bulb", "zone_lamp");
    // An item that has been used leaves the inventory, so still carrying the bulb means that the
    // lamp refused it.
    EXPECT_TRUE(Carries("Bulb"));
    EXPECT_EQ(Profile::Instance().GetGlobalInt("Admissions_Reception_HO_HOStage"), 1);
}

TEST_F(WardsTest, AStoneInTheWrongEyeShowsARemarkAndStaysInTheHand)
{
    EnterHallAfterTheRound();
    Give("Ruby");
    ClickZone("zone_gomini_Deer");
    TakeItem("Admissions_Ruby");
    CarryTo("zone_emerald");
    Release();
    EXPECT_TRUE(RunUntil([] { return CurrentLevel()->GetTutorialTextPanel() != nullptr; }));
    EXPECT_FALSE(Scene()->FindAction("EmmeraldActions")->IsExecuted());
    // The ruby isn't taken again here. A plain click can insert it only if it stayed in the hand
    // after the wrong eye.
    ClickOn("zone_ruby");
    EXPECT_TRUE(RunUntil([] { return Scene()->FindAction("RubiActions")->IsExecuted(); }));
    EXPECT_FALSE(CurrentLevel()->GetTutorialTextPanel()) << "The remark about the wrong eye must disappear";
}

TEST_F(WardsTest, AMoonDialStaysWhereItIsPut)
{
    // Puts a dial on a spindle and returns whether the first and the third spindle show one. The
    // picture from afar is read after closing the close-up, and the one from near after entering
    // the corridor again, so both must agree even when the place is rebuilt from the profile.
    const auto put = [this](const std::string& item, const char* zone) {
        ClickZone("zone_gomini_Dials");
        UseItem(item, zone);
        ClickZone("bg_button_close");
        const std::pair fromAfar(FindModel("bg_gate_dial1")->IsVisible(),
                                 FindModel("bg_gate_dial3")->IsVisible());
        GoTo("Left_Corridor", "Admissions");
        ClickZone("zone_gomini_Dials");
        const std::pair fromNear(FindModel("bg_button1")->IsVisible(), FindModel("bg_button3")->IsVisible());
        EXPECT_EQ(fromAfar, fromNear);
        return fromNear;
    };
    SkipIntroduction();
    Give("Dial_1");
    GoTo("Left_Corridor", "Admissions");
    // The dials go on spindles with other numbers than their own: dial 1 on spindle 3, then dial 2
    // on spindle 1. The result goes from (false, true) to (true, true), so neither dial may jump
    // to another spindle.
    EXPECT_EQ(put("Admissions_Dial_1", "zone_button3"), std::pair(false, true));
    EXPECT_FALSE(Carries("Dial_1"));
    Give("Dial_2");
    GoTo("Left_Corridor", "Admissions");
    EXPECT_EQ(put("Admissions_Dial_2", "zone_button1"), std::pair(true, true));
    EXPECT_FALSE(Carries("Dial_2"));
    // HintLock2 must not be available once both dials are in, although neither is on the spindle
    // with its own number.
    EXPECT_FALSE(Scene()->IsActionAvailable("HintLock2"));
}

TEST_F(WardsTest, OnlyABareSpindleShowsTheRemarkAboutBareSpindles)
{
    GoTo("Left_Corridor", "Admissions");
    ClickZone("zone_gomini_Dials");
    // Clicking the same spindle again must repeat its remark, and another spindle has a remark of
    // its own: zone_button2 expects the text ending in 0 twice, and zone_button3 the one ending in
    // 1.
    for (const auto& [zone, text] :
         {std::pair("zone_button2", "0"), {"zone_button2", "0"}, {"zone_button3", "1"}}) {
        ClickZone(zone);
        ASSERT_TRUE(CurrentLevel()->GetTutorialTextPanel()) << zone;
        // The expected text is looked up by its id, so the test doesn't depend on the wording or
        // the language.
        EXPECT_EQ(Read("Text"), WideToUtf8(PanelManager::Instance().GetText(
                                    std::string("ID_HINT_ADMISSIONS_DIALS_DIAL_MISSING_") + text)))
            << zone;
    }
}

TEST_F(WardsTest, OldSavedGamesShowAMoonDialWhereItWasPut)
{
    // Sets only the stored value, without giving or using a dial, as a loaded game would. Both the
    // close-up and the view from afar must show the third dial from this value alone.
    Profile::Instance().SetLocalInt("spindle3", 1, "Admissions_Dials");
    GoTo("Left_Corridor", "Admissions");
    ClickZone("zone_gomini_Dials");
    EXPECT_FALSE(FindModel("bg_button1")->IsVisible());
    EXPECT_TRUE(FindModel("bg_button3")->IsVisible());
    ClickZone("bg_button_close");
    EXPECT_TRUE(FindModel("bg_gate_dial3")->IsVisible());
}

TEST_F(WardsTest, AClickWhileADialIsPutInDoesNotInterruptIt)
{
    SkipIntroduction();
    Give("Dial_1");
    GoTo("Left_Corridor", "Admissions");
    ClickZone("zone_gomini_Dials");
    TakeItem("Admissions_Dial_1");
    CarryTo(GetPointerForHeldItem(FindModel("zone_button3")->GetWorldRect().GetCenter()));
    Release();
    // If input weren't locked at this moment, the click below wouldn't fall into the insertion,
    // and the test would prove nothing.
    ASSERT_TRUE(Scene()->IsInputLocked());
    const math::rect lock = FindModel("zone_lock")->GetWorldRect();
    MovePointer(lock.GetCenter().x, lock.top + 30);
    Press();
    Release();
    WaitUntilFree();
    // The dial leaves the inventory only when the insertion has run to its end.
    EXPECT_FALSE(Carries("Dial_1"));
}

TEST_F(WardsTest, ALockWithoutItsPartsShowsARemarkAtOnce)
{
    SkipIntroduction();
    for (const auto& [place, lock] : {std::pair("Basement", "zone_gomg_LockerGame"),
                                      {"Right_Corridor", "zone_gomg_RightCorridorLockMG"}}) {
        GoTo(place, "Admissions");
        ClickZone(lock);
        // The explicit limit of 5 makes a late remark fail the test.
        EXPECT_TRUE(RunUntil([] { return CurrentLevel()->GetTutorialTextPanel() != nullptr; }, 5)) << lock;
    }
}

TEST_F(WardsTest, SpringsUsedOnTheOfficeDoorStayInHandWhenItsLockOpens)
{
    SkipIntroduction();
    Give("Springs");
    GoTo("Right_Corridor", "Admissions");
    UseItem("Admissions_Springs", "zone_gomg_RightCorridorLockMG");
    ASSERT_EQ(GetPlace(), "Admissions_RightCorridorLockMG");
    // Gives the new level time to run, so that a drag which ends shortly after the change of level
    // is noticed.
    RunSeconds(1);
    const DragRecord* held = CurrentLevel()->GetRunningDrag();
    ASSERT_TRUE(held);
    // The springs must follow the mouse in the lock, within 30 units, and not hang where the drag
    // began at the door.
    EXPECT_LT((held->item->GetWorldPosition() - Mouse::Instance().GetRawPosition()).Length(), 30);
}

TEST_F(WardsTest, InsertedItemsAreAlsoVisibleFromOtherPlaces)
{
    SkipIntroduction();
    // Each row names a place, the picture it must show, and the other place and action that insert
    // the item.
    const struct {
        const char *place, *picture, *doneIn, *action;
    } cases[] = {{"Surveillance", "bg_disk_in", "Computer_Monitor", "InsertFloppy"},
                 {"Computer", "bg_disk_in", "Computer_Monitor", "InsertFloppy"},
                 {"Computer", "bg_tape_in", "Computer_Camera", "InsertTape"},
                 {"Computer_Monitor", "bg_tape_in", "Computer_Camera", "InsertTape"}};
    SetInChapter("admissions_surveillance_game_finished");
    // The first round expects every picture to be hidden, the second expects it after marking the
    // action. This order matters, because marks stay in the profile.
    for (const bool done : {false, true}) {
        for (const auto& [place, picture, doneIn, action] : cases) {
            if (done)
                Mark(doneIn, action);
            GoTo(place, "Admissions");
            EXPECT_EQ(FindModel(picture)->IsVisible(), done) << place << " " << picture;
        }
    }
    GoTo("Right_Corridor", "Admissions");
    EXPECT_TRUE(FindModel("bg_screens_on")->IsVisible())
        << "The screens must be visible through the porter's door";
}

TEST_F(WardsTest, ThePigeonholesAreDarkUntilTheHallsLampHasABulb)
{
    SkipIntroduction();
    for (const int stage : {1, 2}) {
        // The bulb belongs to the hall and not to the search, so it is marked there before the
        // pigeonholes are entered at stage 2.
        if (stage == 2)
            Mark("Entrance", "FitBulb");
        SetHOStage("Reception_HO", "Admissions", stage);
        GoTo("Reception_HO", "Admissions");
        EXPECT_EQ(FindModel("bg_dark")->IsVisible(), stage == 1);
    }
}

TEST_F(WardsTest, TheBellDisappearsFromTheCounterOnceItIsFoundInTheSearch)
{
    EnterHallAfterTheRound();
    EXPECT_TRUE(FindModel("bg_bell")->IsVisible());
    // The value 0 stands for a bell already taken in the search. The hall is entered again so that
    // it reads the new value.
    Profile::Instance().SetLocalInt("bell", 0, "Admissions_Reception_HO");
    GoTo("Entrance", "Admissions");
    EXPECT_FALSE(FindModel("bg_bell")->IsVisible());
}

TEST_F(WardsTest, TheDeerOpensItsMouthEvenIfThePlayerQuitsAfterTheSecondEye)
{
    EnterHallAfterTheRound();
    Mark("Deer", "EmmeraldActions");
    Give("Ruby");
    ClickZone("zone_gomini_Deer");
    TakeItem("Admissions_Ruby");
    CarryTo("zone_ruby");
    Release();
    ASSERT_TRUE(RunUntil([] { return Scene()->FindAction("RubiActions")->IsExecuted(); }));
    // Saves as soon as the second eye counts as inserted, and quits before the test has seen the
    // mouth open. After the restart, the deer must catch up from the two executed actions alone.
    Profile::Instance().Save();
    Crash();

    GoTo("Entrance", "Admissions");
    ASSERT_TRUE(FindRouteNode("Deer"));
    EXPECT_GT(FindRouteNode("Deer")->executable, 0) << "Hints must lead to the deer";
    ClickZone("zone_gomini_Deer");
    // The locker dial lies in the mouth, so the click has to wait until the mouth has opened.
    RunSeconds(3);
    ClickZone("lockeditem_Admissions_LockerDial_2");
    EXPECT_TRUE(Carries("LockerDial_2"));
}

TEST_F(WardsTest, ThePageCanBeTakenFromTheDeerBeforeTheLockerDial)
{
    EnterHallAfterTheRound();
    Mark("Deer", "EmmeraldActions");
    Give("Ruby");
    ClickZone("zone_gomini_Deer");
    UseItem("Admissions_Ruby", "zone_ruby");
    RunSeconds(3);
    // Takes the page while the locker dial is still in the mouth. Afterwards the roll must be
    // gone, the jaw must look open from the hall, and the dial must still be there to take.
    ClickOn("zone_mouth");
    ASSERT_TRUE(WaitForFilm("Main_Admissions_Statue_Run"));
    SkipFilm();
    ASSERT_TRUE(RunUntil([] { return GetPlace() == "Admissions_Entrance" && IsFree(); }));
    EXPECT_TRUE(FindModel("bg_dropped_jaw")->IsVisible());

    ClickZone("zone_gomini_Deer");
    EXPECT_FALSE(FindModel("bg_roll")->IsVisible());
    ClickZone("lockeditem_Admissions_LockerDial_2");
    EXPECT_TRUE(Carries("LockerDial_2"));
}

TEST_F(WardsTest, TheMapAlsoGlowsWhereOnlyASearchIsLeft)
{
    // Opens the map, reads the glow of the hall and folds the map again, so that the next call
    // finds the same starting state.
    const auto hallGlows = [this] {
        ClickOn(Game().GetGamePlayMenuPane()->FindChild<Model>("MapButton"));
        RunSeconds(1);
        const Model* hall = FindPanel("Map_Admissions")->FindChild<Model>("zone_Entrance");
        const bool glows = hall->FindChild("1_Glow2.tga")->IsVisible();
        ClickButton("Map_Legend", "FoldMap");
        RunSeconds(1);
        return glows;
    };
    EnterHallAfterTheRound();
    GiveMapAndDoll();
    GoTo("Left_Corridor", "Admissions");
    EXPECT_FALSE(hallGlows());

    // With the shutter raised and the search at stage 1, the search is what is left to do in the
    // hall. Before that, the same map must not glow there.
    Mark("Entrance", "RaiseShutter");
    SetHOStage("Reception_HO", "Admissions", 1);
    EXPECT_TRUE(hallGlows());
}

TEST_F(WardsTest, NoRemarkZoneCoversThePortersExitOrScreen)
{
    SkipIntroduction();
    GoTo("Surveillance", "Admissions");
    // Clicks a fixed point of the screen instead of a named zone. A remark zone lying over the
    // exit would catch this click, and the player wouldn't leave. The click on the monitor below
    // works the same way.
    Click(640, 580);
    EXPECT_TRUE(RunUntil([] { return GetPlace() == "Admissions_Right_Corridor" && IsFree(); }));

    Give("Floppy");
    GoTo("Computer_Monitor", "Admissions");
    UseItem("Admissions_Floppy", "zone_drive");
    Click(640, 230);
    EXPECT_TRUE(RunUntil([] { return GetPlace() == "Admissions_EMail1"; }));
}

TEST_F(WardsTest, TheCoverOfTheElectricBoxShowsARemarkAndTheWayBackIsBesideIt)
{
    SkipIntroduction();
    GoTo("E_Box", "Admissions");
    // The same point is used twice. Before the cover is unscrewed it leads back, and afterwards it
    // lies on the cover and shows a remark, so the way back is then tested at x = 640.
    EXPECT_EQ(CursorOver({850, 640}), CURSOR_DOWN);
    Mark("E_Box", "UnscrewCover");
    GoTo("E_Box", "Admissions");
    Model* cover = FindModel("zone_look_cover");
    // Tries a grid of 6 rows and 7 columns, with y from 500 to 680 and x from 700 to 970. Points
    // outside the shape of the cover are skipped.
    for (float y = 500; y < 688; y += 36) {
        for (float x = 700; x < 1000; x += 45) {
            if (cover->HitTest({x, y}))
                EXPECT_EQ(CursorOver({x, y}), CURSOR_QUESTION) << x << ", " << y;
        }
    }
    EXPECT_FALSE(Glints("zone_look_cover"));
    Click(850, 640);
    EXPECT_TRUE(Scene()->GetTutorialTextPanel());
    // The remark has to be over before the next click, which is meant for the way back.
    WaitUntilFree();
    Click(640, 640);
    EXPECT_TRUE(RunUntil([] { return GetPlace() == "Admissions_Surveillance"; }));
}

TEST_F(WardsTest, FinishedZonesDoNotGlint)
{
    SkipIntroduction();
    Game().SetGameDifficulty(GameManager::CASUAL);
    GoTo("Office", "Admissions");
    EXPECT_TRUE(Glints("zone_photograph"));
    EXPECT_TRUE(Glints("zone_projector"))
        << "The projector must glint, because it has a remark about its missing reel";

    // Marks everything that can be done with the photograph and the projector. The zones are
    // judged after entering the office again.
    for (const char* action : {"ReadPhotograph", "FitReel", "RunProjector", "NoteFilm"})
        Mark("Office", action);
    GoTo("Office", "Admissions");
    EXPECT_FALSE(Glints("zone_photograph"));
    EXPECT_FALSE(Glints("zone_projector"));
    // The screen must still glint. This shows that the two zones above lost their glint by being
    // finished, and not because all glints are off.
    EXPECT_TRUE(Glints("zone_screen"));
}
