// Tests the puzzles with jigsaws, junk, switches and sliders.
#include "minigames/ToyTest.h"

using JigsawTest = ToyTest;
using TrashTest = ToyTest;
using MechanismTest = ToyTest;
using LampsTest = ToyTest;

namespace {
// The tests compare this value to see which piece lies on top: a loose piece has 299, a placed one
// -1.
int SortOf(const TransformNode* node)
{
    return node->GetSort(false, false);
}
} // namespace

// --- Jigsaw ---

TEST_F(JigsawTest, PiecesStartGreyOnTheirMarkerOrInTheRectangle)
{
    OpenToy<ToyJigsaw>("jigsaw");
    // The pieces need a moment to reach their first places.
    RunSeconds(0.4f);
    EXPECT_THAT(PlaceOf("item_a"), IsNear(450, 500));
    EXPECT_FALSE(Find("InitialPosition_a")->IsVisible());
    // These three have no fixed place to compare with, so the test can check only the rectangle
    // they are scattered in.
    for (const char* name : {"item_b", "item_c", "item_d"}) {
        EXPECT_TRUE(math::rect(559, 179, 1131, 551).Contains(PlaceOf(name))) << name;
        EXPECT_EQ(Find(name)->GetColor(), 0xFFA0A0A0);
    }
}

TEST_F(JigsawTest, NoPieceIsScatteredUnderTheBar)
{
    const std::string board =
        LoadBoard(R"(<Panel><PanelControl name="RandomizeRect" mdl_idx="toy_area" y="500"/>
        <PanelControl name="item_a" mdl_idx="toy_piece" x="900" y="100"/></Panel>)");
    // The place is random, so a single opening would prove little.
    for (int i = 0; i < 20; ++i) {
        OpenToy<ToyJigsaw>(board);
        EXPECT_LT(PlaceOf("item_a").y, 640);
        CloseLevel();
    }
}

TEST_F(JigsawTest, APieceSnapsFromLessThanThirtyUnitsAndLiesBelowTheLooseOnes)
{
    const ToyJigsaw& jigsaw = OpenToy<ToyJigsaw>("jigsaw");
    // The piece belongs at (200, 200). This drop is exactly 30 units away and must fail, while the
    // next one, at 29, must snap.
    DragTo("item_a", {230, 200});
    EXPECT_FALSE(mgPuzzle::IsPlaced(Find("item_a")));
    EXPECT_EQ(SortOf(Find("item_a")), 299);

    DragTo("item_a", {229, 200});
    // The piece counts as placed from the moment it is dropped. The check comes before the wait,
    // so it does not depend on the movement to the exact place.
    EXPECT_EQ(Stored("item_a"), 1);
    RunSeconds(0.3f);
    EXPECT_THAT(PlaceOf("item_a"), IsNear(200, 200));
    EXPECT_EQ(Find("item_a")->GetColor(), 0xFFFFFFFF);
    EXPECT_EQ(SortOf(Find("item_a")), -1);
    // A placed piece must not be picked up again.
    Grab("item_a");
    EXPECT_FALSE(jigsaw.GetRunningDrag());
}

TEST_F(JigsawTest, APieceStaysAtTheSamePointOfThePointerAndInsideItsArea)
{
    // Half the height on the screen means that 10 pixels down are 20 units. The piece at (450,
    // 500) appears at (450, 250), so the grab below holds it 30 units right of and 20 units below
    // its own point.
    OpenToy<ToyJigsaw>("jigsaw").GetZoomNode()->SetScale({1.0f, 0.5f});
    Grab({480, 260});
    // The pointer is at (20, 20) in units, which asks for (-10, 0). The area stops the piece at
    // (150, 150).
    CarryTo({20, 10});
    EXPECT_THAT(PlaceOf("item_a"), IsNear(150, 150));
    // The pointer is at (530, 420) in units. Less the grip of (30, 20), that is (500, 400), so the
    // grip has survived the stop at the edge.
    CarryTo({530, 210});
    EXPECT_THAT(PlaceOf("item_a"), IsNear(500, 400));
}

TEST_F(JigsawTest, APieceHeldNearItsPlaceIsPlacedByAPauseButNotByLeaving)
{
    OpenToy<ToyJigsaw>("jigsaw");
    Grab("item_a");
    // The piece is about 7 units from its place, well within the 30 that let it snap.
    CarryTo({205, 205});
    Reopen<ToyJigsaw>();
    // The button is still down from the first visit, and has to go up before the next grab.
    Release();
    EXPECT_THAT(PlaceOf("item_a"), IsNear(450, 500));

    Grab("item_a");
    CarryTo({205, 205});
    PauseAndResume();
    Release();
    const ToyJigsaw& jigsaw = Reopen<ToyJigsaw>();
    EXPECT_THAT(PlaceOf("item_a"), IsNear(200, 200));
    // There are four pieces, and the placed one no longer has a zone.
    EXPECT_EQ(jigsaw.GetZones().size(), 3u);
}

TEST_F(JigsawTest, PiecesPlacedInAdvanceAreSavedAtOnceAndAllOfThemWinOnOpening)
{
    ToyJigsaw& jigsaw = OpenToy<ToyJigsaw>("jigsaw");
    jigsaw.PlaceRandomPieces(3);
    // Which pieces are placed is random, so the test adds up all four values.
    EXPECT_EQ(Stored("item_a") + Stored("item_b") + Stored("item_c") + Stored("item_d"), 3);
    // Only one piece is left. Asking for three must place that one and stop there.
    jigsaw.PlaceRandomPieces(3);
    EXPECT_TRUE(Reopen<ToyJigsaw>().IsWon());
    EXPECT_THAT(PlaceOf("item_d"), IsNear(300, 300));
}

TEST_F(JigsawTest, ASkipShowsTheSolvedPictureEvenWithAPieceInTheHand)
{
    ToyJigsaw& jigsaw = OpenToy<ToyJigsaw>("jigsaw");
    // The corner lies outside the area, so the piece is held back at (150, 150).
    jigsaw.MovePiece("_d", {0, 0});
    EXPECT_THAT(PlaceOf("item_d"), IsNear(150, 150));
    Grab("item_a");
    CarryTo({900, 500});
    // The button is still down here. The skip itself has to take the piece out of the hand, or it
    // would stay with the pointer.
    jigsaw.Skip();
    RunSeconds(1.2f);
    EXPECT_THAT(PlaceOf("item_a"), IsNear(200, 200));
    EXPECT_THAT(PlaceOf("item_d"), IsNear(300, 300));
}

TEST_F(JigsawTest, DraggingAPieceAllocatesNothing)
{
    OpenToy<ToyJigsaw>("jigsaw");
    Grab("item_a");
    CarryTo({20, 300});
    // The count must not include the start of the drag, so the piece gets time to settle first.
    // The pointer at x 20 is left of the area, which keeps the limit at work too.
    RunSeconds(1.5f);
    EXPECT_EQ(CountAllocationsOfFrames(20), 0);
}

// --- Junk ---

TEST_F(TrashTest, AnObjectIsFoundOnceAndTheExitStays)
{
    const ToyTrash& trash = OpenToy<ToyTrash>("trash");
    for (const char* zone : {"zone_coin", "zone_coin", "zone_goto_hall", "zone_goto_hall", "zone_key"})
        ClickOn(zone);
    // The second click on the coin adds nothing, while the exit is reported both times. The key is
    // clicked as well but must not appear.
    EXPECT_THAT(trash.found, ElementsAre("zone_coin", "zone_goto_hall", "zone_goto_hall"));
    EXPECT_FALSE(Find("zone_coin")->IsVisible());
    EXPECT_TRUE(Find("zone_goto_hall")->IsVisible());
}

TEST_F(TrashTest, OnlyPositionsOfRestingObjectsAreSaved)
{
    OpenToy<ToyTrash>("trash");
    DragTo("item_shoe", {800, 400});
    Grab("item_can");
    CarryTo({100, 500});
    // The can is still in the hand when the puzzle is left, so its old place counts. The shoe was
    // put down and keeps its new one.
    Reopen<ToyTrash>();
    Release();
    EXPECT_THAT(PlaceOf("item_shoe"), IsNear(800, 400));
    EXPECT_THAT(PlaceOf("item_can"), IsNear(420, 310));

    DragTo("item_shoe", {800, 680});
    // There is no wait after the drop on the bar. The shoe is still on its way back, and the place
    // it returns to must be saved.
    Reopen<ToyTrash>();
    EXPECT_THAT(PlaceOf("item_shoe"), IsNear(800, 400))
        << "an object that is dropped on the bar must go back";
}

TEST_F(TrashTest, AnItemGoesBackOnlyIfItWouldLieUnderTheBar)
{
    struct Case {
        const char* what;
        math::vector2 from;
        math::vector2 to;
        math::vector2 place;
    };
    // The first case ends at the limits of the area, (50, 580), and the second one starts from
    // there. It grips the rag 45 units below its middle, so a pointer at y 650 asks for 605, and
    // the limit makes that 580.
    const Case cases[] = {
        {"stopped above the bar, with the pointer on the bar", {400, 300}, {20, 700}, {50, 580}},
        {"held by its lower edge", {50, 625}, {300, 650}, {300, 580}},
    };
    OpenToy<ToyTrash>(LoadBoard(R"(<Panel>
        <PanelControl name="ItemMoveRect" mdl_idx="toy_area" y="230"/>
        <PanelControl name="zone_key" mdl_idx="toy_spot" x="900" y="300"/>
        <PanelControl name="item_rag" mdl_idx="toy_piece" x="400" y="300"/></Panel>)"));
    for (const bool quick : {false, true}) {
        for (const Case& each : cases) {
            SCOPED_TRACE(testing::Message() << each.what << (quick ? ", quickly" : ""));
            Grab(each.from);
            // The quick way moves and releases within one frame, so the release must use the
            // pointer's new position.
            quick ? MovePointer(each.to.x, each.to.y) : CarryTo(each.to);
            Release();
            RunSeconds(1);
            EXPECT_THAT(PlaceOf("item_rag"), IsNear(each.place.x, each.place.y));
        }
        // The second round needs the rag where the first case expects it.
        FindModel("item_rag")->SetPosition({400, 300});
    }
}

TEST_F(TrashTest, InvalidSavedPositionsAreIgnored)
{
    // The rag's place is far outside the area, and the can has an x without a y. Neither may be
    // used, not even in part.
    Store("trash", "item_rag_positionX", 5000);
    Store("trash", "item_rag_positionY", 100);
    Store("trash", "item_can_positionX", 100);
    OpenToy<ToyTrash>("trash");
    EXPECT_THAT(PlaceOf("item_rag"), IsNear(400, 300));
    EXPECT_THAT(PlaceOf("item_can"), IsNear(420, 310));

    // Cutting off the fractions gives 10 for 10.9, but -1 for -1.5, so the x has to be saved as 0.
    Find("item_can")->SetPosition({-1.5f, 10.9f});
    Reopen<ToyTrash>();
    EXPECT_THAT(PlaceOf("item_can"), IsNear(0, 10))
        << "the position must not be saved as -1, which means that none is stored";
}

// --- Switches and sliders ---

TEST_F(MechanismTest, TwoQuickClicksAreTwoStepsAndOnlyTheLastStateIsVisible)
{
    OpenToy<ToyMechanism>("mechanism");
    Model* dial = FindModel("switch_dial");
    const int start = dial->GetAttributeInt("Value");
    for (int i = 0; i < 2; ++i)
        DoubleClickOn(dial);
    RunSeconds(0.6f);
    // Two double clicks are four steps, and four steps round three states are the same as one.
    // From 2 the dial goes over 3, 1 and 2 to 3. If a double click were one step, the result would
    // differ.
    const int state = start % 3 + 1;
    EXPECT_EQ(dial->GetAttributeInt("Value"), state);
    for (int i = 1; i <= 3; ++i)
        EXPECT_EQ(dial->FindChild(FormatString("state%d", i))->IsVisible(), i == state) << i;
}

TEST_F(MechanismTest, ASliderKeepsToItsTrackAndSnapsInTheSameTimeAtAnyFrameRate)
{
    OpenToy<ToyMechanism>("mechanism");
    EXPECT_THAT(PlaceOf("controller_heat"), IsNear(900, 400));
    // Both rates run for 0.1 seconds below: 3 frames at 30 and 24 frames at 240. The slider must
    // be at the same point of its way in both cases.
    for (const int rate : {30, 240}) {
        // The grip is 10 units off, so a pointer at 1058 puts the slider at 1048. The pointer's y
        // of 200 must not pull it off the track.
        Grab(PlaceOf("controller_heat") + math::vector2(10, 10));
        CarryTo({1058, 200});
        EXPECT_THAT(PlaceOf("controller_heat"), IsNear(1048, 400));
        Release();
        // The slider needs 0.24 seconds to snap from 0.62 to 0.5 of its track. Release has already run the
        // first frame of this movement.
        RunFrames(rate / 10, 1.0f / static_cast<float>(rate));
        EXPECT_NEAR(PlaceOf("controller_heat").x, 1014.8f, 0.2f);
        RunSeconds(0.15f);
        EXPECT_THAT(PlaceOf("controller_heat"), IsNear(1000, 400));
    }
}

TEST_F(MechanismTest, ASliderWhoseDragIsCancelledSnapsOnceAndStillMoves)
{
    const ToyMechanism& mechanism = OpenToy<ToyMechanism>("mechanism");
    Grab("controller_heat");
    CarryTo({1170, 400});
    // The pause ends the drag, and that already snaps the slider. The release that follows must
    // not count as a second snap.
    PauseAndResume();
    Release();
    RunSeconds(1);
    EXPECT_EQ(mechanism.snaps, 1);
    EXPECT_THAT(PlaceOf("controller_heat"), IsNear(1200, 400));

    // The pointer goes beyond the left end of the track, so the slider stops at 800.
    DragTo("controller_heat", {700, 400});
    EXPECT_EQ(mechanism.snaps, 2);
    EXPECT_THAT(PlaceOf("controller_heat"), IsNear(800, 400));
}

TEST_F(MechanismTest, ASliderIsRightWithinTwentyPercentAndNeverStartsRight)
{
    // The track runs from 800 to 1200, so 50 is at 1000 and twenty percent are 80 units. 920 and
    // 1080 still win, but 916 and 1084 do not.
    for (const auto& [x, wins] :
         {std::pair(916, false), {920, true}, {1080, true}, {1084, false}, {916, false}}) {
        const ToyMechanism& mechanism = OpenToy<ToyMechanism>(
            LoadBoard(R"(<Panel><PanelControl name="controller_heat" mdl_idx="toy_knob" animation="toy_slide">
                <Attribute name="RightValue" type="INT" val="50"/></PanelControl></Panel>)"));
        // The start is checked on each opening, because a slider that began in the right range
        // would solve the puzzle by itself.
        EXPECT_GT(std::abs(PlaceOf("controller_heat").x - 1000), 80);
        DragTo("controller_heat", math::vector2(x, 400));
        EXPECT_EQ(mechanism.IsWon(), wins) << x;
        CloseLevel();
    }
}

TEST_F(MechanismTest, EverythingIsSavedAndAMovingSliderIsSavedAtItsGoal)
{
    const auto getSwitches = [] {
        return std::pair(FindModel("switch_dial")->GetAttributeInt("Value"),
                         FindModel("switch_flap")->GetAttributeInt("Value"));
    };
    OpenToy<ToyMechanism>("mechanism");
    for (const auto& [hand, notch] : {std::pair(1170, 1200), {1020, 1000}}) {
        // Leaving with the button down must give the same result as letting go first.
        for (const bool letsGo : {true, false}) {
            ClickOn("switch_dial");
            const auto left = getSwitches();
            Grab("controller_heat");
            CarryTo(math::vector2(hand, 400));
            if (letsGo)
                Release();
            Reopen<ToyMechanism>();
            // The button must be up before the next round clicks the dial.
            if (!letsGo)
                Release();
            EXPECT_EQ(getSwitches(), left);
            EXPECT_THAT(PlaceOf("controller_heat"), IsNear(notch, 400));
            EXPECT_FALSE(CurrentLevel()->IsWon());
        }
    }

    CloseLevel();
    // Store a state that the dial doesn't have. The puzzle must then ignore all saved values, including the
    // slider's.
    Store("mechanism", "switch_dial_Value", 4);
    OpenToy<ToyMechanism>("mechanism");
    EXPECT_LE(getSwitches().first, 3);
    EXPECT_THAT(PlaceOf("controller_heat"), IsNear(900, 400));
}

TEST_F(MechanismTest, APuzzleLeftAtTheMomentOfItsSolutionCountsAsSolved)
{
    OpenToy<ToyMechanism>("mechanism");
    SolveJigsaw();
    for (const auto& [name, right] : {std::pair("switch_dial", 2), {"switch_flap", 1}}) {
        // A click moves a switch on by one state and the states go round, so the loop reaches the
        // right one from any start.
        while (FindModel(name)->GetAttributeInt("Value") != right)
            ClickOn(name);
    }
    Grab("controller_heat");
    CarryTo({1100, 400});
    // The slider is still in the hand. If the puzzle were won already, the next check would say
    // nothing about leaving it.
    ASSERT_FALSE(CurrentLevel()->IsWon());
    EXPECT_TRUE(Reopen<ToyMechanism>().IsWon());
    Release();
}

TEST_F(MechanismTest, AClickOnAPlacedPieceDoesNotSwitchIt)
{
    Store("mechanism", "item_lid", 1);
    OpenToy<ToyMechanism>("mechanism");
    ClickOn("item_lid");
    // A click that switched the piece would have given it a Value.
    EXPECT_FALSE(Find("item_lid")->FindAttribute("Value"));
}

TEST_F(LampsTest, EveryClickTogglesAndTheLampsAreKept)
{
    const auto lamps = [] {
        std::string states;
        for (const char* name : {"object1", "object2", "object3"})
            states += mgSwitches::IsOn(FindModel(name)) ? '1' : '0';
        return states;
    };
    OpenToy<mgSwitches>("lamps");
    EXPECT_EQ(lamps(), "010");
    // This switch changes the first two lamps, so 010 and 100 take turns.
    for (const char* expected : {"100", "010", "100"}) {
        ClickOn("switch_1");
        EXPECT_EQ(lamps(), expected);
    }
    DoubleClickOn("switch_1");
    EXPECT_EQ(lamps(), "010") << "a double click must toggle the lamps only once";
    // Two quick clicks on different switches must both count. From 010 the third lamp goes on, and
    // the first two change places, which gives 101.
    DoubleClickOn("switch_3", "switch_1");
    EXPECT_EQ(lamps(), "101");
    ClickOn("switch_3");
    Reopen<mgSwitches>();
    EXPECT_EQ(lamps(), "100");
    ClickOn("switch_2");
    EXPECT_TRUE(Reopen<mgSwitches>().IsWon());
}
