/*
 * Plays a puzzle in which figures travel along tracks from slot to slot, and checks where they
 * come to rest. The tests move the pointer and then read a figure's position or the name of its
 * slot. A figure trails the pointer and glides on after the release, so the fixture's helpers add
 * the waits, and tests that need a moving figure leave them out. Saved arrangements live in the
 * static ToyTracks::stored, which outlives a level, so tests that open the board in a loop clear
 * or set it first.
 */
#include "minigames/ToyTest.h"

namespace {
class TracksTest : public ToyTest
{
protected:
    ToyTracks& OpenTracks() { return OpenToy<ToyTracks>("tracks"); }
    // Gives the name of the slot only when the figure is at rest. GetSlot alone would already name
    // the goal of a figure that is still moving. The open level must be a ToyTracks.
    static std::string SlotOf(const char* figure)
    {
        const HanoiPiece* piece = Current<ToyTracks>().FindPiece(FindModel(figure));
        return piece->IsAtRest() ? piece->GetSlot()->node->GetName() : "in flight";
    }
    // Keeps the button down and waits, because the figure needs time to catch up with the pointer.
    void HoldAt(Place place)
    {
        CarryTo(place);
        RunSeconds(1.5f);
    }
    void LetGo()
    {
        Release();
        RunSeconds(2);
    }
};
} // namespace

TEST_F(TracksTest, AFigureFollowsTheCurveAndGlidesToTheNearerSlot)
{
    OpenTracks();
    Grab("dummy_blue");
    // The pointer is far below the track, so the figure stays at y 300. The east slot at 900 is
    // 110 away and the far one at 1150 is 140 away, so the figure glides east. From 1050 below,
    // the far slot is nearer.
    HoldAt({1010, 450});
    EXPECT_NEAR(PlaceOf("dummy_blue").x, 1010, 1);
    EXPECT_NEAR(PlaceOf("dummy_blue").y, 300, 0.1f);
    LetGo();
    EXPECT_EQ(SlotOf("dummy_blue"), "slot_east");

    DragTo("dummy_blue", {1050, 300});
    RunSeconds(2);
    EXPECT_THAT(PlaceOf("dummy_blue"), IsNear(1150, 300));

    Grab("dummy_red");
    HoldAt({450, 200});
    // The track bends here. On a straight line to the cross the figure would be at 300.
    EXPECT_NEAR(PlaceOf("dummy_red").y, 270, 1);
}

TEST_F(TracksTest, AFigureStopsHalfWayToAnotherOne)
{
    OpenTracks();
    Grab("dummy_red");
    HoldAt("slot_cross");
    HoldAt("slot_far");
    // The blue figure rests at 900 and the cross is at 600, so the red one is stopped at 750.
    EXPECT_NEAR(PlaceOf("dummy_red").x, 750, 2);
    LetGo();
    EXPECT_EQ(SlotOf("dummy_red"), "slot_south")
        << "the figure must go to the last free slot behind the cross";
    EXPECT_EQ(SlotOf("dummy_blue"), "slot_east");
}

TEST_F(TracksTest, AFigureReleasedNearTheCrossReturns)
{
    OpenTracks();
    Grab("dummy_red");
    // The cross is the nearest point with a name, but a figure cannot rest there, so it has to go
    // back to where it came from.
    HoldAt({560, 290});
    LetGo();
    EXPECT_EQ(SlotOf("dummy_red"), "slot_west");
}

TEST_F(TracksTest, WithoutAFreeSlotAFigureReturnsToTheLastOne)
{
    // A figure can't rest on the east slot or on the cross, and the blue figure occupies the far slot.
    std::string board = ReadBoard("tracks");
    // Turns is_dockable into no_dockable, a name the game does not know. The search starts at the
    // east slot's name, so the other slots keep theirs. If the text were not found, replace would
    // throw.
    board.replace(board.find("is_dockable", board.find("name=\"slot_east\"")), 2, "no");
    Manager().SetGameDifficulty(3);
    OpenToy<ToyTracks>(LoadBoard(board));
    Grab("dummy_red");
    for (const char* slot : {"slot_cross", "slot_east", "slot_far"})
        HoldAt(slot);
    // The red figure must really have passed the east slot. Otherwise its return to the west would
    // prove little.
    ASSERT_GT(PlaceOf("dummy_red").x, 1000);
    LetGo();
    EXPECT_EQ(SlotOf("dummy_red"), "slot_west");
    EXPECT_THAT(PlaceOf("dummy_red"), IsNear(300, 300));
}

TEST_F(TracksTest, AGlideIsTheSameAtAnyFrameRate)
{
    OpenTracks();
    std::vector<float> places;
    for (const int rate : {30, 240}) {
        Grab("dummy_blue");
        HoldAt({1000, 300});
        Release();
        // Both rates run for 0.2 seconds, with 6 or 48 frames. The wait below lets the figure
        // arrive, so the second round starts from the same slot.
        RunFrames(rate / 5, 1.0f / static_cast<float>(rate));
        places.push_back(PlaceOf("dummy_blue").x);
        RunSeconds(1);
    }
    EXPECT_NEAR(places[0], 930, 20);
    EXPECT_NEAR(places[0], places[1], 0.1f);
}

TEST_F(TracksTest, AQuickHandMovesOneFigureAfterAnother)
{
    for (const bool finger : {false, true}) {
        if (finger)
            UseFinger();
        // With short pauses a move begins while the one before is still running. With long ones
        // the figures have arrived.
        for (const float pause : {0.0f, 0.05f, 0.2f, 0.5f, 0.8f}) {
            SCOPED_TRACE(testing::Message() << (finger ? "finger, " : "mouse, ") << pause << " seconds");
            ToyTracks::stored.clear();
            ToyTracks& tracks = OpenTracks();
            // Grab the blue figure with a double click. The last of the moves below grabs it again on the
            // east slot, where it may not have arrived yet.
            ClickOn("slot_east");
            PressAgain();
            CarryTo("slot_far");
            Release();
            RunSeconds(pause);
            // Blue is on its way to the far slot. Red goes south, blue returns to the east and
            // passes on to the west, and red then takes the east slot, which solves the puzzle.
            for (const auto& [from, to] : {std::pair("slot_west", "slot_south"),
                                           {"slot_far", "slot_east"},
                                           {"slot_east", "slot_west"}}) {
                DragTo(from, to);
                RunSeconds(pause);
            }
            // SlotOf would fail here with short pauses, because red may still be moving. Its goal
            // is known at once.
            EXPECT_EQ(tracks.FindPiece(FindModel("dummy_red"))->GetSlot()->node->GetName(), "slot_south");
            // The puzzle is won when the last figure arrives, or at the next press if that comes first.
            DragTo("slot_south", "slot_east");
            ClickOn({100, 100});
            EXPECT_TRUE(tracks.IsWon());
            CloseLevel();
        }
    }
}

TEST_F(TracksTest, AMovingFigureCanBeStoppedAndAClickOnItDoesNotUndoItsMove)
{
    for (const bool drag : {false, true}) {
        UseFinger();
        ToyTracks::stored.clear();
        OpenTracks();
        DragTo("dummy_blue", "slot_far");
        // Aim a little ahead, because the figure keeps moving while the button goes down.
        Grab(PlaceOf("dummy_blue") + math::vector2(30, 0));
        // A figure that had already arrived would make the rest of the test meaningless.
        ASSERT_EQ(SlotOf("dummy_blue"), "in flight");
        const math::vector2 caught = PlaceOf("dummy_blue");
        RunSeconds(0.2f);
        // The figure must stand still for as long as it is held.
        EXPECT_THAT(PlaceOf("dummy_blue"), IsNear(caught.x, caught.y));
        if (drag)
            HoldAt("slot_east");
        LetGo();
        // A mere tap lets the figure go on to the far slot. A drag gives it a new goal.
        EXPECT_EQ(SlotOf("dummy_blue"), drag ? "slot_east" : "slot_far");
        CloseLevel();
    }
}

TEST_F(TracksTest, AMovingFigureIsSavedAtItsGoal)
{
    OpenTracks();
    DragTo("dummy_blue", "slot_far");
    ASSERT_EQ(SlotOf("dummy_blue"), "in flight");
    Reopen<ToyTracks>();
    EXPECT_EQ(SlotOf("dummy_blue"), "slot_far");
}

TEST_F(TracksTest, APauseEndsADragThatHasNotMovedTheFigure)
{
    OpenTracks();
    Grab("dummy_red");
    PauseAndResume();
    Release();
    // The name comes back only for a figure at rest, so this also shows that the drag has not left
    // it hanging.
    EXPECT_EQ(SlotOf("dummy_red"), "slot_west");
}

TEST_F(TracksTest, OnlyAnotherDifficultyRestartsTheGame)
{
    ToyTracks& tracks = OpenTracks();
    SlideFigure("dummy_blue", "slot_far");
    Manager().SetGameDifficulty(1);
    // Loading again at the same difficulty must keep the move made above.
    tracks.LoadState();
    EXPECT_EQ(SlotOf("dummy_blue"), "slot_far");

    // Red is still moving when the difficulty changes, so the restart has to end that movement
    // too.
    DragTo("dummy_red", {420, 280});
    Manager().SetGameDifficulty(2);
    RunSeconds(2);
    EXPECT_THAT(PlaceOf("dummy_red"), IsNear(600, 550));
    EXPECT_EQ(SlotOf("dummy_blue"), "slot_east");
    // Red starts in the south at this difficulty. Its old slot must be freed, or no figure could
    // go there.
    EXPECT_FALSE(tracks.FindSlot("slot_west")->occupied);
}

TEST_F(TracksTest, ASavedArrangementIsUsedOnlyIfAllFiguresFit)
{
    // The first place is free and is used. The second is taken by red, the third is the cross, and
    // the fourth does not exist, so blue starts in the east as usual.
    const std::pair<const char*, const char*> cases[] = {{"slot_far", "slot_far"},
                                                         {"slot_south", "slot_east"},
                                                         {"slot_cross", "slot_east"},
                                                         {"slot_gone", "slot_east"}};
    for (const auto& [stored, expected] : cases) {
        ToyTracks::stored = {{"dummy_red", "slot_south"}, {"dummy_blue", stored}};
        OpenTracks();
        EXPECT_EQ(SlotOf("dummy_blue"), expected) << stored;
        CloseLevel();
    }
    ToyTracks::stored = {{"dummy_red", "slot_east"}, {"dummy_blue", "slot_west"}};
    EXPECT_TRUE(OpenTracks().IsWon());
}

TEST_F(TracksTest, ASkipShowsTheFiguresOnTheirTargetsButKeepsTheArrangement)
{
    ToyTracks& tracks = OpenTracks();
    DragTo("dummy_blue", {1100, 300});
    tracks.Skip();
    RunSeconds(1);
    EXPECT_THAT(PlaceOf("dummy_red"), IsNear(900, 300));
    EXPECT_THAT(PlaceOf("dummy_blue"), IsNear(300, 300));
    CloseLevel();
    // The skip only shows the solution. The entry is read after closing, so a save on leaving is
    // covered as well.
    EXPECT_EQ(ToyTracks::stored["dummy_red"], "slot_west");
}

TEST_F(TracksTest, TwoClicksSendAFigureOverFreeSlots)
{
    auto* tracks = new ToyTracks;
    // The options are set before the puzzle opens, which is why the object is made here and not by
    // OpenToy.
    tracks->SetOptions(ToyTracks::DragPieces | ToyTracks::ClickSlots);
    OpenToy(*tracks, "tracks");
    const auto send = [this](const char* from, const char* to) {
        ClickOn(from);
        ClickOn(to);
    };
    // The way from west to far leads over the east slot, where blue rests.
    send("slot_west", "slot_far");
    EXPECT_EQ(SlotOf("dummy_red"), "slot_west") << "red must stay, because the blue figure is in its way";
    // Start each move before the previous one has ended.
    send("slot_west", "slot_south");
    send("slot_east", "slot_west");
    send("slot_south", "slot_east");
    RunSeconds(1);
    EXPECT_TRUE(tracks->IsWon());
}
