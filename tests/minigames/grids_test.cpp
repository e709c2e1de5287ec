// Tests the puzzles with boxes, parts on cells, and sliding blocks.
#include "core/App.h"
#include "minigames/ToyTest.h"

using BoxesTest = ToyTest;
using RailsTest = ToyTest;
using BlocksTest = ToyTest;

// --- Boxes ---

TEST_F(BoxesTest, ABoxTakesTheNearestColumnAndFallsButABlockerDoesNot)
{
    OpenToy<ToyBoxes>("boxes");
    // A box is held by its middle and a cell is 60 wide, so a pointer at 435 puts the left edge at
    // 405. Column 380 is 25 units away and column 440 is 35 away, so the box takes 380.
    DragTo("item_lower", {435, 205});
    EXPECT_THAT(PlaceOf("item_lower"), IsNear(380, 200)) << "the lower box must rest on the shelf";
    EXPECT_THAT(PlaceOf("blocker_shelf"), IsNear(380, 260));
    EXPECT_THAT(PlaceOf("item_upper"), IsNear(200, 320)) << "the upper box must fall into the gap";

    // The left edge comes to 631, one unit past the middle between columns 600 and 660, so the box
    // must take 660. From there it falls to 320.
    DragTo("item_upper", {661, 230});
    EXPECT_THAT(PlaceOf("item_upper"), IsNear(660, 320));
    EXPECT_STREQ(Find("item_upper")->GetAttributeString("Grid"), "grid_2");
}

TEST_F(BoxesTest, ABoxGoesBackFromTakenCellsAndFromOutside)
{
    OpenToy<ToyBoxes>("boxes");
    // The first target is the blocker's cell at (380, 260), the second is the lower box's cell at
    // (200, 320), and the third lies outside both grids.
    for (const math::vector2 target : {math::vector2(410, 290), {230, 350}, {1000, 500}}) {
        DragTo("item_upper", target);
        RunSeconds(1);
        EXPECT_THAT(PlaceOf("item_upper"), IsNear(200, 260));
    }
}

TEST_F(BoxesTest, ABoxTakenWhileItSlidesBackFreesItsCells)
{
    ToyBoxes& boxes = OpenToy<ToyBoxes>("boxes");
    DragTo("item_upper", {1000, 550});
    // No wait comes before this drag, because the box must be caught while it is still sliding
    // back from the first one.
    DragTo("item_upper", {630, 350});
    EXPECT_EQ(boxes.FindGridHolding(FindModel("item_upper"))->GetArea(), Find("grid_2"));
    DragTo("item_lower", {690, 350});
    // This is the upper box's first cell, (200, 260). If the slide back had left that cell marked
    // as taken, the lower box could not land here and fall on to 320.
    DragTo("item_lower", {230, 290});
    EXPECT_THAT(PlaceOf("item_lower"), IsNear(200, 320));
}

TEST_F(BoxesTest, ABoxThatSlidesBackStillCoversItsPlaceAndDoesNotBlockOthers)
{
    const ToyBoxes& boxes = OpenToy<ToyBoxes>("boxes");
    DragTo("item_lower", {1000, 550});
    // The click comes while the lower box is away from its cell. The box must count as lying there
    // already, or the mark could be found during the slide.
    ClickOn("zone_mark");
    EXPECT_FALSE(boxes.IsWon());
    EXPECT_THAT(PlaceOf("item_lower"), IsNear(200, 320));

    // Now the upper box is the one sliding back. Taking the lower box away must still make it fall
    // one cell, from 260 to 320.
    DragTo("item_upper", {1000, 550});
    DragTo("item_lower", {630, 350});
    EXPECT_THAT(PlaceOf("item_lower"), IsNear(600, 320));
    EXPECT_THAT(PlaceOf("item_upper"), IsNear(200, 320)) << "the upper box must fall into the gap";
}

TEST_F(BoxesTest, ASpotThatABoxStillTouchesIsNotFound)
{
    ToyBoxes& boxes = OpenToy<ToyBoxes>("boxes");
    boxes.mayLeaveGrids = true;
    DragTo("item_upper", {1000, 400});
    // The box comes to rest at (160, 360), so its cell-sized square ends at x 220. The click at x
    // 245 misses the box itself, but the box still reaches into the spot, and that is enough to
    // refuse the find.
    DragTo("item_lower", {190, 390});
    ClickOn({245, 335});
    EXPECT_FALSE(boxes.IsWon());
    DragTo("item_lower", {100, 500});
    ClickOn({245, 335});
    EXPECT_TRUE(boxes.IsWon());
}

TEST_F(BoxesTest, CellsAndPositionsOutsideTheGridsAreSaved)
{
    OpenToy<ToyBoxes>("boxes").mayLeaveGrids = true;
    // This box stays outside the grids, at the pointer less half a cell: (1000, 400). The other
    // one lands in a column and falls, so the two cover both kinds of saved place.
    DragTo("item_lower", {1030, 430});
    DragTo("item_upper", {810, 230});
    Reopen<ToyBoxes>();
    EXPECT_THAT(PlaceOf("item_lower"), IsNear(1000, 400));
    EXPECT_THAT(PlaceOf("item_upper"), IsNear(780, 320));
}

TEST_F(BoxesTest, AStoredCellThatIsTakenOrOutsideIsDropped)
{
    // In a grid that starts at (200, 200), column 3 of row 1 is the blocker's place (380, 260).
    // The largest int is there because adding a width or an offset to it would overflow, and -5
    // tests the lower bound.
    for (const int column : {3, 4, 2147483647, -5}) {
        // The values must be stored before the puzzle opens, because they are read while it sets
        // up its board.
        Store("boxes", "item_upper_gridNum", 1);
        Store("boxes", "item_upper_cellX", column);
        Store("boxes", "item_upper_cellY", 1);
        OpenToy<ToyBoxes>("boxes");
        EXPECT_THAT(PlaceOf("item_upper"), IsNear(200, 260)) << column;
        CloseLevel();
    }
}

// --- Parts on cells ---

namespace {
// Lays the items side by side. Otherwise, they may hide each other.
void Spread()
{
    // x grows before it is used, so the first item lands at 830, the next at 960, and so on.
    float x = 700;
    for (Model* item : GameManager::CurrentLevel()->GetGamePanel()->FindChildren<Model>("item_*"))
        item->SetPosition({x += 130, 400.0f});
}
} // namespace

TEST_F(RailsTest, PartsOfAGroupMayChangePlacesButARightCellIsInItsOwnGrid)
{
    const mgBase& rails = OpenToy<mgPlaceItemOnGrid>("rails");
    Spread();
    // The two parts lie the other way round than they could: item_1 is also right at (130, 130),
    // as the next test shows. Either order must count.
    DragTo("item_1", {190, 130});
    DragTo("item_2", {130, 130});
    // The y of 190 is the same as in the right drop below, so the row number alone would look
    // correct. The grid is what makes this place wrong.
    DragTo("item_bridge", {460, 190});
    EXPECT_EQ(Find("item_bridge")->GetAttributeInt("CellY"), 1);
    EXPECT_FALSE(rails.IsWon());
    DragTo("item_bridge", {160, 190});
    EXPECT_TRUE(rails.IsWon());
    EXPECT_TRUE(Reopen<mgPlaceItemOnGrid>().IsWon());
}

TEST_F(RailsTest, APartOutsideTheGridIsNotRightAndOneDroppedOnTheBarGoesBack)
{
    OpenToy<mgPlaceItemOnGrid>("rails");
    Spread();
    DragTo("item_1", {130, 130});
    // This drop is on the bar. The part must slide back to its cell and keep RightPlaced, so the
    // wait comes before the checks.
    DragTo("item_1", {500, 680});
    RunSeconds(1);
    EXPECT_THAT(PlaceOf("item_1"), IsNear(100, 100));
    EXPECT_EQ(Find("item_1")->GetAttributeInt("RightPlaced"), 1);
    // Here the part may stay, although it lies on no cell. It then has CellX -1, and its free
    // position (300, 500) must survive reopening.
    DragTo("item_1", {330, 530});
    EXPECT_EQ(Find("item_1")->GetAttributeInt("RightPlaced"), 0);
    EXPECT_EQ(Find("item_1")->GetAttributeInt("CellX"), -1);
    Reopen<mgPlaceItemOnGrid>();
    EXPECT_THAT(PlaceOf("item_1"), IsNear(300, 500));
}

TEST_F(RailsTest, PartsMissingFromTheSavedStateAreScattered)
{
    // The state claims to be saved but holds no part. Such parts must be laid out afresh, and must
    // not be taken for solved.
    Store("rails", "Saved", 1);
    EXPECT_FALSE(OpenToy<mgPlaceItemOnGrid>("rails").IsWon());
    EXPECT_GE(PlaceOf("item_bridge").x, 800);
}

// --- Blocks ---

TEST_F(BlocksTest, ABlockMovesOneCellAlongItsAxesIntoFreeCells)
{
    struct Push {
        const char* block;
        // How far the pointer moves while it holds the block.
        math::vector2 way;
        math::vector2 place;
    };
    // The pushes share one board, so their order matters. The bolt is two cells long: at 460 it
    // ends at 580, where the gate stands, and the next push to the right fails. The gate itself
    // moves up only after that.
    const Push pushes[] = {
        {"block_bolt_x", {4, 4}, {400, 260}},   {"block_bolt_x", {-20, 0}, {400, 260}},
        {"block_bolt_x", {10, 20}, {400, 260}}, {"block_stone", {20, 0}, {400, 200}},
        {"block_gate_y", {0, 20}, {580, 260}},  {"block_bolt_x", {5, -4}, {460, 260}},
        {"block_bolt_x", {20, 0}, {460, 260}},  {"block_gate_y", {10, -10}, {580, 200}},
        {"block_gate_y", {0, -20}, {580, 200}},
    };
    OpenToy<ToyBlocks>("blocks");
    for (const Push& push : pushes) {
        PushBlock(push.block, push.way);
        // The loop variable must stay a reference into the array, because its address gives the
        // index of the push for the message.
        EXPECT_THAT(PlaceOf(push.block), IsNear(push.place.x, push.place.y)) << "push " << &push - pushes;
    }
}

TEST_F(BlocksTest, AHeldButtonKeepsPushingUnlessTheInputIsLocked)
{
    ToyBlocks& blocks = OpenToy<ToyBlocks>("blocks");
    blocks.SetInputLocked(true);
    PushBlock("block_gate_y", {0, -20});
    EXPECT_THAT(PlaceOf("block_gate_y"), IsNear(580, 260));
    blocks.SetInputLocked(false);
    // The same push now works. It also clears the row for the bolt, which needs two cells to the
    // right.
    PushBlock("block_gate_y", {0, -20});

    Grab("block_bolt_x");
    // One press carries the bolt over both cells. The pointer goes from 462 to 578 in steps of 2,
    // so no single step is long enough to be a push of its own.
    for (int x = 462; x < 580; x += 2)
        PointAt(math::vector2(x, 290));
    RunSeconds(0.3f);
    EXPECT_TRUE(blocks.IsWon());
}

TEST_F(BlocksTest, ABlockThatWasHeldBeforeAPauseStaysWhereItLies)
{
    OpenToy<ToyBlocks>("blocks");
    // The hold begins before the pause and its release falls into the pause. Afterwards the block
    // must not take the pointer's jump to x 900 for a push to the right.
    Grab("block_bolt_x");
    App::SetPause(true);
    Release();
    // End the pause during a press outside the board, as a click on a pause panel does.
    PointAt(math::vector2(900, 300));
    Press();
    App::SetPause(false);
    Release();
    RunSeconds(0.4f);
    EXPECT_THAT(PlaceOf("block_bolt_x"), IsNear(400, 260));
}

TEST_F(BlocksTest, BlocksCanBePushedInQuickSuccession)
{
    for (const bool finger : {false, true}) {
        // Nothing switches back to the mouse, so the mouse has to be the first round.
        if (finger)
            UseFinger();
        for (const float pause : {0.0f, 0.05f, 0.15f, 0.4f}) {
            SCOPED_TRACE(testing::Message() << (finger ? "finger, " : "mouse, ") << pause << " seconds");
            // The stored places are static and outlive the level. Without clearing them, the next
            // round would open with the blocks already moved.
            ToyBlocks::stored.clear();
            const ToyBlocks& blocks = OpenToy<ToyBlocks>("blocks");
            const auto push = [&](math::vector2 spot, math::vector2 way, bool again) {
                PointAt(spot);
                again ? PressAgain() : Press();
                // The block is moved and released within one frame.
                MovePointer(spot.x + way.x, spot.y + way.y);
                Release();
                // With a pause of 0 the next push starts while the block is still gliding.
                RunSeconds(pause);
            };
            push({610, 290}, {0, -20}, false);
            // The spot at x 500 lies on the bolt both at 400 to 520 and at 460 to 580, so two
            // pushes from the same spot take it to 520. The second one arrives as the second press
            // of a double click.
            push({500, 290}, {20, 0}, false);
            push({500, 290}, {20, 0}, true);
            // The puzzle is won when the last block arrives, or at the next press if that comes first.
            ClickOn({100, 100});
            EXPECT_TRUE(blocks.IsWon());
            CloseLevel();
        }
    }
}

TEST_F(BlocksTest, ABlockFollowsThePointerThereAndBack)
{
    for (const int speed : {4, 40, 120}) {
        SCOPED_TRACE(testing::Message() << speed << " pixels a step");
        ToyBlocks::stored.clear();
        OpenToy<ToyBlocks>("blocks");
        PushBlock("block_gate_y", {0, -20});
        // The hand holds the bolt 10 units from its left end, so the bolt belongs near x - 10. A
        // hand at 540 asks for 530, and the nearest cell is 520.
        int x = 410;
        Grab(math::vector2(x, 290));
        const auto moveTo = [&](int end) {
            while (x != end) {
                // The last step is shortened to end exactly at the goal. With speed 40, the way
                // from 410 to 470 goes over 450.
                x += std::clamp(end - x, -speed, speed);
                PointAt(math::vector2(x, 290));
            }
            RunSeconds(0.3f);
            return PlaceOf("block_bolt_x").x;
        };
        EXPECT_EQ(moveTo(470), 460);
        EXPECT_EQ(moveTo(410), 400);
        EXPECT_EQ(moveTo(540), 520);
        Release();
        CloseLevel();
    }
}

TEST_F(BlocksTest, ABlockThatMovesBothWaysFollowsThePointerRoundACorner)
{
    OpenToy<ToyBlocks>(LoadBoard(R"(<Panel>
        <PanelControl name="game_area" mdl_idx="toy_grid"/>
        <PanelControl name="block_a_xy" mdl_idx="toy_box"/>
        <PanelControl name="block_b" mdl_idx="toy_box" y="120"/>
        <PanelControl name="target_b" mdl_idx="toy_box"/></Panel>)"));
    Grab(math::vector2(30, 30));
    // The block is held at (30, 30), so its wanted place is the hand less 30, rounded to cells of
    // 60. For example, (140, 95) gives (110, 65) and so (120, 60). The last move goes back over
    // two cells at once.
    const std::pair<math::vector2, math::vector2> moves[] = {{{90, 40}, {60, 0}},    {{150, 50}, {120, 0}},
                                                             {{155, 90}, {120, 60}}, {{140, 95}, {120, 60}},
                                                             {{150, 35}, {120, 0}},  {{30, 30}, {0, 0}}};
    for (const auto& [hand, place] : moves) {
        CarryTo(hand);
        RunSeconds(0.4f);
        EXPECT_THAT(PlaceOf("block_a_xy"), IsNear(place.x, place.y)) << hand.x << ", " << hand.y;
    }
}

TEST_F(BlocksTest, AGlidingBlockIsSavedAtItsGoalAndPlacesThatDoNotFitAreDropped)
{
    OpenToy<ToyBlocks>("blocks");
    // The pointer moves 30 to the right, which sends the bolt one cell on. The puzzle is left
    // before it arrives, so the goal 460 must be saved.
    DragTo("block_bolt_x", {490, 290});
    Reopen<ToyBlocks>();
    EXPECT_THAT(PlaceOf("block_bolt_x"), IsNear(460, 260));
    CloseLevel();

    // These saved positions are invalid. In the first case, the bolt extends beyond game_area, and overlaps
    // the gate. In the second, the gate has left its own column.
    for (const auto& [bolt, gate] : {std::pair(580, 580), {400, 520}}) {
        ToyBlocks::stored = {{"block_bolt_x", {bolt, 260}}, {"block_gate_y", {gate, 260}}};
        OpenToy<ToyBlocks>("blocks");
        EXPECT_THAT(PlaceOf("block_bolt_x"), IsNear(400, 260));
        EXPECT_THAT(PlaceOf("block_gate_y"), IsNear(580, 260));
        // Places that do not fit are to be dropped without reporting a mistake.
        EXPECT_THAT(GetMistakes(), IsEmpty());
        CloseLevel();
    }
}

TEST_F(BlocksTest, TheCellSizeDividesAllSidesAndAlignMovesBlocksToTheGrid)
{
    // A block of 90 x 60 forces a cell of 30, the largest size that divides both sides.
    LoadXml(R"(<Models><Model id="middle"><Sprite w="90" h="60"/></Model></Models>)");
    OpenToy<ToyBlocks>(LoadBoard(R"(<Panel>
        <PanelControl name="game_area" mdl_idx="toy_grid"><Attribute name="Align" type="INT" val="1"/></PanelControl>
        <PanelControl name="block_a_xy" mdl_idx="middle" x="37" y="-9"/>
        <PanelControl name="block_b" mdl_idx="toy_plank" y="120"/>
        <PanelControl name="target_b" mdl_idx="toy_box"/></Panel>)"));
    // Align rounds to the nearest multiple of 30: 37 becomes 30, and -9 becomes 0.
    EXPECT_THAT(PlaceOf("block_a_xy"), IsNear(30, 0));
    // A short push moves the block by one cell. It must arrive at 30, which a cell of 60 would
    // miss.
    PushBlock("block_a_xy", {0, 10});
    EXPECT_THAT(PlaceOf("block_a_xy"), IsNear(30, 30));
}
