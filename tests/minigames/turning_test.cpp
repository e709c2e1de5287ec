// Tests the puzzles with pipes, rings and poses, and the puzzle in which items are turned and swapped.
#include "minigames/ToyTest.h"

using testing::Pair;
using PipesTest = ToyTest;
using RingsTest = ToyTest;
using PoseTest = ToyTest;
using EmblemsTest = ToyTest;

// --- Pipes ---

TEST_F(PipesTest, TheConnectedPartOfTheLineLightsUpOnceATurnHasEnded)
{
    const ToyPipes& pipes = OpenToy<ToyPipes>("pipes");
    // The first pipe can't be turned: a click leaves it at 0 degrees and does not leave the input
    // locked.
    ClickOn("item_00");
    EXPECT_EQ(DegreesOf("item_00"), 0);
    EXPECT_FALSE(pipes.IsInputLocked());

    Model* bend = FindModel("item_10");
    // In rounds 0, 3 and 6, three clicks follow each other without a wait, and each must add its
    // quarter turn. The turns add up to 3, 4, 5, 8, 9, 10, 13 and 14 quarters, so the rounds end
    // at all four angles.
    for (int i = 0; i < 8; ++i) {
        const float before = bend->GetRotation();
        if (i % 3 == 0)
            DoubleClickOn(bend);
        ClickOn(bend);
        RunSeconds(0.25f);
        EXPECT_TRUE(IsSameAngle(bend->GetRotation(), before + (i % 3 == 0 ? 3 : 1) * 1.5708f)) << i;
        // Three quarter turns are 4.712, so the angle must start again near 0 after a full turn
        // instead of growing.
        EXPECT_LT(std::abs(bend->GetRotation()), 4.72f);
        // At an angle of 0, this pipe opens to the left and downwards. After a quarter turn, it opens to the
        // left and upwards.
        const bool opensLeft =
            IsSameAngle(bend->GetRotation(), 0) || IsSameAngle(bend->GetRotation(), 1.571f);
        EXPECT_EQ(pipes.lit.contains({1, 0}), opensLeft);
    }
}

TEST_F(PipesTest, QuickClicksPastTheSolutionStillWin)
{
    const ToyPipes& pipes = OpenToy<ToyPipes>("pipes");
    for (const char* cell : {"item_10", "item_11"}) {
        // The angle is only exact once a turn has ended, so each click gets its time before the
        // next check.
        while (!IsSameAngle(FindModel(cell)->GetRotation(), 0)) {
            ClickOn(cell);
            RunSeconds(0.25f);
        }
    }
    // Four quarter turns pass through every angle of the last pipe, so one of them completes the
    // line whatever the start was. The win must be noticed there, although more clicks may follow.
    for (int i = 0; i < 4; ++i)
        ClickOn("item_21");
    EXPECT_TRUE(pipes.IsWon());
}

TEST_F(PipesTest, AHiddenCellBreaksTheLineAndWithoutAnEntryNothingLightsUp)
{
    const ToyPipes& broken =
        OpenToy<ToyPipes>(ChangeBoard("pipes", R"(name="item_11")", R"(name="item_11" hide="true")"));
    // The hidden pipe already has the right angle, so the gap after {1, 0} can only come from its
    // being hidden.
    EXPECT_EQ(DegreesOf("item_11"), 0);
    SolvePipes();
    EXPECT_THAT(broken.lit, ElementsAre(Pair(0, 0), Pair(1, 0)));
    CloseLevel();

    const ToyPipes& closed = OpenToy<ToyPipes>(ChangeBoard("pipes", R"(val="Left")", R"(val="Top")"));
    SolvePipes();
    EXPECT_THAT(closed.lit, IsEmpty());
    EXPECT_FALSE(closed.IsWon());
}

TEST_F(PipesTest, ASkipShowsTheWholeLineEvenInTheMiddleOfATurn)
{
    ToyPipes& pipes = OpenToy<ToyPipes>("pipes");
    ClickOn("item_10");
    // The skip arrives while item_10 is turning. If that turn went on afterwards, the pipe would
    // end away from 0, and {1, 1} behind it would stay dark.
    EXPECT_TRUE(pipes.Skip());
    RunSeconds(0.5f);
    for (const char* cell : {"item_00", "item_10", "item_11"})
        EXPECT_TRUE(IsSameAngle(FindModel(cell)->GetRotation(), 0)) << cell;
    EXPECT_TRUE(pipes.lit.contains({1, 1}));
}

TEST_F(PipesTest, ARandomBoardNeverStartsSolved)
{
    // The game starts each pipe with one to three quarter turns. After two, this straight pipe would be
    // solved, so the game must choose again.
    const std::string board = LoadBoard(R"(<Panel><PanelControl name="grid_one">
        <Attribute name="NumCellsX" type="INT" val="1"/><Attribute name="NumCellsY" type="INT" val="1"/>
        <Attribute name="NumPoints" type="INT" val="1"/><Attribute name="StartConnect" val="Left"/>
        <Attribute name="PointX0" type="INT" val="0"/><Attribute name="PointY0" type="INT" val="0"/></PanelControl>
      <PanelControl name="item_0" mdl_idx="toy_piece">
        <Attribute name="CellX" type="INT" val="0"/><Attribute name="CellY" type="INT" val="0"/>
        <Attribute name="CanConnectLeft" type="INT" val="1"/><Attribute name="CanConnectRight" type="INT" val="1"/>
      </PanelControl></Panel>)");
    // The start is random, so one try proves little. If the three turns are equally likely, a game
    // that doesn't choose again would pass all 30 tries with a chance of (2/3)^30, about five in a
    // million.
    for (int i = 0; i < 30; ++i) {
        EXPECT_FALSE(OpenToy<ToyPipes>(board).IsWon());
        CloseLevel();
    }
}

// --- Rings ---

TEST_F(RingsTest, ARingTurnsOnTheSpotAndLocksWithinTenDegrees)
{
    const ToyRings& rings = OpenToy<ToyRings>("rings");
    // Each pair holds the angle to turn to and the angle after the release. 11 is just too far
    // from 0 to lock, while 351 is only 9 short of a full turn and locks at 0. TurnBy takes a
    // difference, so going from 11 to -170 is a turn by -181.
    for (const auto& [to, rests] : {std::pair(11.0f, 11.0f), {-170.0f, -170.0f}, {351.0f, 0.0f}}) {
        TurnBy("item_sun", to - DegreesOf("item_sun"));
        EXPECT_THAT(PlaceOf("item_sun"), IsNear(400, 300));
        EXPECT_EQ(Find("item_sun")->GetSort(false, false), 50);
        Release();
        EXPECT_NEAR(DegreesOf("item_sun"), rests, 0.5f);
    }
    EXPECT_EQ(Find("item_sun")->GetSort(false, false), 50);
    // The ring has locked in the last round, so it can't be taken again.
    Grab("item_sun");
    EXPECT_FALSE(rings.GetRunningDrag());
}

// --- Poses ---

TEST_F(PoseTest, ClicksStepToALimitAndBack)
{
    OpenToy<mgRotateParts>("pose");
    // The direction reverses at both limits, 90 and 0. The right angle, 60, is passed on the way
    // up and on the way back, and the mark must go each time the arm leaves it.
    for (const float degrees : {30.0f, 60.0f, 90.0f, 60.0f, 30.0f, 0.0f, 30.0f}) {
        ClickOn("item_arm");
        RunSeconds(0.1f);
        EXPECT_NEAR(DegreesOf("item_arm"), degrees, 0.01f);
        EXPECT_EQ(Find("item_arm")->GetAttributeInt("bPlaced"), degrees == 60 ? 1 : 0);
    }
}

TEST_F(PoseTest, ADragEndsAtTheNearerLimitAndSnapsToANotch)
{
    struct Case {
        const char* part;
        float turn;
        float held;
        float rests;
    };
    // Each turn starts where the part's previous case ended. The arm first reaches 170, nearer to
    // its limit of 90 than to 360. From 90 it then reaches 260, which is 170 past that limit but
    // only 100 short of 360, so it goes to 0. The head is held at 50 and goes on to 90; from
    // there, -140 leads to -50 and on to -90.
    const Case cases[] = {{"item_arm", 170, 90, 90},
                          {"item_arm", 170, 0, 0},
                          {"item_wheel", -100, 260, 270},
                          {"item_head", 50, 50, 90},
                          {"item_head", -140, -50, -90}};
    OpenToy<mgRotateParts>("pose");
    for (const Case& each : cases) {
        TurnBy(each.part, each.turn);
        EXPECT_NEAR(DegreesOf(each.part), each.held, 0.5f) << "case " << &each - cases;
        Release();
        RunSeconds(0.85f);
        EXPECT_NEAR(DegreesOf(each.part), each.rests, 0.01f) << "case " << &each - cases;
    }
}

TEST_F(PoseTest, APartCanBeTakenAgainWhileItStillMoves)
{
    OpenToy<mgRotateParts>("pose");
    TurnBy("item_head", 50);
    Release();
    RunSeconds(0.1f);
    // The part is still on its way from 50 to 90. Taking it must finish that movement first: 90 +
    // 10 = 100.
    TurnBy("item_head", 10);
    EXPECT_NEAR(DegreesOf("item_head"), 100, 0.5f)
        << "the second turn must start from the notch at 90 degrees";
}

TEST_F(PoseTest, PartsCountAsRightFromTheStartAndAfterFullTurns)
{
    // -90 is the same direction as 270, which the clicks reach from the other side. Only the arm
    // and the wheel are clicked, so the other parts must count as right without being touched.
    const mgBase& pose = OpenToy<mgRotateParts>(ChangeBoard("pose", R"(val="270")", R"(val="-90")"));
    for (const char* part : {"item_arm", "item_arm", "item_wheel", "item_wheel", "item_wheel"}) {
        EXPECT_FALSE(pose.IsWon());
        ClickOn(part);
        RunSeconds(0.1f);
    }
    EXPECT_TRUE(pose.IsWon());
}

// --- Turn and swap ---

TEST_F(EmblemsTest, AClickDuringASwapOrATurnEndsItAndStillCounts)
{
    const ToyEmblems& emblems = OpenToy<ToyEmblems>("emblems");
    const auto angle = [](const char* item) { return FindModel(item)->GetRotation(); };
    // 2 radians is no multiple of the step of 0.7854, so no turn in this test can bring an item
    // upright and lock its place.
    for (const char* item : {"item_1", "item_2", "item_3"})
        FindModel(item)->SetRotation(2);
    ClickOn("place_1");
    EXPECT_EQ(Find("item_2")->GetColor(), COLOR_SELECTED);
    ClickOn("place_3");
    EXPECT_NEAR(PlaceOf("item_1").x, 860, 30);
    // This click ends the swap at once and then chooses place_1, which by now holds item_1 instead
    // of item_2.
    ClickOn("place_1");
    EXPECT_THAT(PlaceOf("item_1"), IsNear(300, 300));
    EXPECT_EQ(Find("item_2")->GetColor(), COLOR_PLAIN);
    EXPECT_EQ(Find("item_1")->GetColor(), COLOR_SELECTED);
    ClickOn("place_2");
    DoubleClickOn("zone_rotate_clockwise_2");
    ClickOn("zone_rotate_counterclockwise_3");
    ClickOn("place_3");
    EXPECT_THAT(PlaceOf("item_1"), IsNear(600, 300));
    EXPECT_NEAR(angle("item_1"), 2 + 2 * 0.7854f, 0.001f);
    EXPECT_NEAR(angle("item_2"), 2 - 0.7854f, 0.001f);
    EXPECT_EQ(emblems.m_selection.Get().size(), 1u);
}

TEST_F(EmblemsTest, ADoubleClickChoosesAPlaceOnceAndTwoPlacesAreTwoClicks)
{
    const ToyEmblems& emblems = OpenToy<ToyEmblems>("emblems");
    DoubleClickOn("place_1");
    EXPECT_EQ(Find("item_2")->GetColor(), COLOR_SELECTED);
    // If both presses counted, the second would choose place_3 again after the swap, and the
    // selection would not be empty.
    DoubleClickOn("place_3");
    RunSeconds(0.6f);
    EXPECT_TRUE(emblems.m_selection.IsEmpty());
    EXPECT_THAT(PlaceOf("item_2"), IsNear(900, 300));
    DoubleClickOn("place_1", "place_3");
    RunSeconds(0.6f);
    EXPECT_THAT(PlaceOf("item_2"), IsNear(300, 300));
}

TEST_F(EmblemsTest, AnItemTurnedQuicklyStopsUpright)
{
    OpenToy<ToyEmblems>("emblems");
    ClickOn("place_1");
    ClickOn("place_3");
    FindModel("item_1")->SetRotation(-0.7854f);
    // The first click turns the item from -45 degrees to 0, which solves its place. The other two
    // must be ignored, or it would end at 90.
    for (int i = 0; i < 3; ++i)
        ClickOn("zone_rotate_clockwise_1");
    RunSeconds(0.3f);
    EXPECT_NEAR(DegreesOf("item_1"), 0, 0.01f);
}

TEST_F(EmblemsTest, ASolvedPlaceIsLockedAndStaysSo)
{
    OpenToy<ToyEmblems>("emblems");
    Find("item_1")->SetRotation(0);
    ClickOn("place_1");
    ClickOn("place_3");
    RunSeconds(0.6f);
    // The solved place must be restored from the saved state, and must still refuse both turning
    // and choosing.
    const ToyEmblems& emblems = Reopen<ToyEmblems>();
    ClickOn("zone_rotate_clockwise_1");
    ClickOn("place_1");
    RunSeconds(0.3f);
    EXPECT_TRUE(emblems.m_selection.IsEmpty());
    EXPECT_THAT(PlaceOf("item_1"), IsNear(300, 300));
    EXPECT_EQ(DegreesOf("item_1"), 0);
    EXPECT_NE(DegreesOf("item_2"), 0);
}

TEST_F(EmblemsTest, AnItemThatIsBroughtLaterIsSavedAtOnce)
{
    ToyEmblems& emblems = OpenToy<ToyEmblems>(ChangeBoard("emblems", R"(val="item_3")", R"(val="")"));
    // The level stays open, so the number can only be stored if PutItem itself leads to saving.
    emblems.PutItem(emblems.FindPlace("_2"), emblems.FindItem("item_3"), false);
    EXPECT_EQ(Stored("place_2_item"), 3);
}

TEST_F(EmblemsTest, SavedPlacesWithMissingOrRepeatedItemsAreIgnored)
{
    // With 2, item_2 is named twice and item_3 is missing; 7 and 10000 name no item. The whole
    // record must then be dropped: if only the bad entry were, item_1 would be in place_1 at 300.
    for (const int last : {2, 7, 10000}) {
        Store("emblems", "place_1_item", 1);
        Store("emblems", "place_2_item", 2);
        Store("emblems", "place_3_item", last);
        OpenToy<ToyEmblems>("emblems");
        EXPECT_THAT(PlaceOf("item_1"), IsNear(900, 300)) << last;
        CloseLevel();
    }
}

TEST_F(EmblemsTest, APressUnderTheBarOrOnAPanelThatTakesNoInputDoesNotCount)
{
    const ToyEmblems& emblems = OpenToy<ToyEmblems>("emblems");
    Find("place_1")->SetPosition({300, 620});
    ClickOn({300, 660});
    emblems.GetGamePanel()->SetEnabled(false);
    ClickOn({300, 600});
    EXPECT_TRUE(emblems.m_selection.IsEmpty());
    emblems.GetGamePanel()->SetEnabled(true);
    // The same point counts once the panel takes input again, so the panel alone was the reason
    // for the refusal before.
    ClickOn({300, 600});
    EXPECT_EQ(emblems.m_selection.Get().size(), 1u);
}
