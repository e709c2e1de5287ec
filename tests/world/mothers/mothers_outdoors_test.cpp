// Tests the orchard and the cemetery of the old house. The tests give the player the items from other places.
#include "adventure/scene/HOStage.h"
#include "shell/bar/krGamePlayMenu.h"
#include "shell/bonus/krCollectionOfFigures.h"
#include "ui/PanelManager.h"
#include "world/mothers/MothersOutdoorsTest.h"
#include "world/mothers/MothersVisit.h"

namespace {
class OutdoorsTest : public MothersVisit<MothersOutdoorsTest>
{
protected:
    Chapter Describe() override { return {.name = "Mothers", .isOver = {}, .puzzles = GetOutdoorsPuzzles()}; }

    // Reads a flag of the whole chapter, not of a single place. Any value above 0 counts as set.
    static bool Has(const char* flag) { return Profile::Instance().GetChapterInt(flag, "Mothers") > 0; }
};
} // namespace

TEST_F(OutdoorsTest, TheTreeHouseIsSearchedTwice)
{
    Enter("Yard", {"RopeLadder", "Pole"});
    for (const bool first : {true, false}) {
        ASSERT_TRUE(PlayUntil([=] {
            // In the first round the comparison with true demands that the emblem is still
            // missing; in the second, the comparison with false demands that the player has it.
            // The shutter must be shut in the first search and no longer in the second.
            return GetPlace() == "Mothers_Tree_House_HO" && IsFree() && Holds("ShellEmblem") != first;
        }));
        EXPECT_EQ(Shows("bg_shutter_shut"), first);
    }
    ASSERT_TRUE(PlayUntil([] { return Holds("Weight_2") && GetPlace() == "Mothers_Yard" && IsFree(); }));
    EXPECT_TRUE(Holds("ShellEmblem"));
    EXPECT_TRUE(Shows("bg_ladder") && Shows("bg_shutter_open") && Shows("bg_marrow_taken"));
}

TEST_F(OutdoorsTest, AllItemsOfTheCemeteryCanBeFound)
{
    Enter("Cemetery", {"Lighter", "Trowel", "Bishop"});
    ASSERT_TRUE(PlayUntil([] { return Holds("Scull"); }));
    // In the story, the key and the crown come from the room of the mace. Handing them over after
    // the skull splits the cemetery into the part before the temple and the part after it.
    Give({"TrunkKey", "Crown"});
    GoTo("Cemetery", "Mothers");
    ASSERT_TRUE(PlayUntil(
        [] { return Holds("Winch") && Holds("Gears") && GetPlace() == "Mothers_Cemetery" && IsFree(); }));

    for (const char* change : {"bg_trunk_open", "bg_tray_out", "bg_tarpaulin_off", "bg_crown", "bg_nest_down",
                               "bg_dug", "bg_sundial_clean", "bg_urn_open", "bg_King_in", "bg_Knight_in"})
        EXPECT_TRUE(Shows(change)) << change;
    for (const char* figurine : {"Gardener", "DarkDahlia"})
        EXPECT_TRUE(krCollectionOfFigures::Find()->HasItem(figurine)) << figurine;
}

TEST_F(OutdoorsTest, ThePumpkinCanBeFoundAsSoonAsItBurns)
{
    // The stage is set before the scene is entered, so that the search begins with the matches and
    // the pumpkin in play.
    SetHOStage("Trunk_HO", "Mothers", 1);
    Enter("Trunk_HO");
    DragTo("drag_matches", "zone_pumpkin");
    // Two frames are far too short for a lighting effect to play out, so the click falls right at
    // its start. The flying state then proves that the click was accepted, and three seconds later
    // neither the dark nor the burning picture may be left.
    RunFrames(2);
    ClickOn("zone_pumpkin");
    EXPECT_EQ(FindModel("pumpkin on")->GetTag(), STATE_FLYING);
    RunSeconds(3);
    EXPECT_FALSE(Shows("bg_pumpkin") || Shows("pumpkin on"));
}

TEST_F(OutdoorsTest, AFigureIsVisibleInItsPillarAsSoonAsThePlayerLeavesThePuzzle)
{
    Enter("Cemetery", {"Bishop"});
    OpenPillar("Bishop");
    TurnArrow(0);
    // The puzzle is left right after the turn, without a pause for the figure to settle. The king
    // wasn't given to the player, so his empty pillar is the counterexample.
    LeavePuzzle();
    ASSERT_TRUE(WaitUntil([] { return Scene() && IsFree(); }, 10));
    EXPECT_TRUE(Shows("bg_Bishop_in"));
    EXPECT_FALSE(Shows("bg_King_in"));
}

TEST_F(OutdoorsTest, AVisitedPillarGlintsWhileThePlayerHasItsMissingPart)
{
    // Visits the king's pillar, puts in the given part unless the argument is null, leaves, and
    // tells whether the pillar glints afterwards.
    const auto glintsAfterALook = [this](const char* putIn) {
        OpenPillar("King");
        if (putIn)
            UseItem(putIn, "zone_chess_figure");
        RunSeconds(1);
        LeavePuzzle();
        EXPECT_TRUE(WaitUntil([] { return Scene() && IsFree(); }, 10));
        return Glints("zone_gomg_PilarsKing");
    };
    Enter("Cemetery", {});
    // A pillar that hasn't been visited glints even without items. After a look it is quiet, and
    // the queen changes nothing because she belongs elsewhere. The king makes it glint until he is
    // put in, and the compass, the second missing part, makes it glint again.
    EXPECT_TRUE(Glints("zone_gomg_PilarsKing"));
    EXPECT_FALSE(glintsAfterALook(nullptr));
    Give({"Queen"});
    EXPECT_FALSE(glintsAfterALook(nullptr));
    Give({"King"});
    EXPECT_TRUE(glintsAfterALook(nullptr));
    EXPECT_FALSE(glintsAfterALook("Mothers_King"));
    Give({"Compass"});
    EXPECT_TRUE(glintsAfterALook(nullptr));
}

TEST_F(OutdoorsTest, APillarShowsRemarksAboutItsMissingParts)
{
    Enter("Cemetery", {});
    OpenPillar("King");
    for (const char* hollow : {"zone_chess_figure", "zone_compass"}) {
        // The remark about the first hollow must be gone before the second click. Otherwise its
        // panel would pass for the answer about the compass.
        ASSERT_TRUE(WaitUntil([] { return !PanelManager::Instance().FindPanel("AdvTutorial"); }, 20));
        ClickOn(hollow);
        EXPECT_TRUE(WaitForPanel("AdvTutorial", 2)) << hollow;
    }
}

TEST_F(OutdoorsTest, ACompletePillarPointsToTheOthersUntilAllAreSolved)
{
    // Presses the skip button and returns the text that it brings up, or an empty text if no panel
    // appears. The old remark is hidden first and given a second to go, so that it can't be read
    // as the answer.
    const auto askDoll = [this] {
        RunSeconds(1);
        CurrentLevel()->HideTutorialText();
        RunSeconds(1);
        krGamePlayMenu::Current()->OnSkipPressed();
        const PaneObject* band = CurrentLevel()->GetTutorialTextPanel();
        return band ? band->FindChild<Model>("Text")->GetText() : u"";
    };
    Enter("Cemetery", {"King", "Compass"});
    OpenPillar("King");
    UseItem("Mothers_King", "zone_chess_figure");
    UseItem("Mothers_Compass", "zone_compass");
    // The king's pillar has both its parts, but three figures are still missing elsewhere, so the
    // hint points to the other pillars.
    EXPECT_EQ(askDoll(), PanelManager::Instance().GetText("ID_HINT_MOTHERS_PILLAR_OTHER"));

    Give({"Bishop", "Queen", "Knight"});
    // The skip is called at the king's pillar, yet it settles the others too: the queen's pillar
    // has no hint to give afterwards.
    ASSERT_TRUE(CurrentLevel()->Skip());
    LeavePuzzle();
    OpenPillar("Queen");
    EXPECT_EQ(askDoll(), u"");
}

TEST_F(OutdoorsTest, AFigureStillStandsInItsPillarWhenThePlayerComesBack)
{
    Enter("Cemetery", {"King"});
    OpenPillar("King");
    UseItem("Mothers_King", "zone_chess_figure");
    LeavePuzzle();
    // The king was given once and has been used, so the figure seen on this second visit can come
    // only from the saved state.
    OpenPillar("King");
    EXPECT_TRUE(CurrentLevel()->GetGamePanel()->FindChild<Model>("chess_figure")->IsVisible());
}

TEST_F(OutdoorsTest, AfterASkipTheQueensPillarStaysOpenUntilItsFigurineIsTaken)
{
    Enter("Cemetery", {"King", "Bishop", "Queen", "Knight", "Compass"});
    OpenPillar("King");
    ASSERT_TRUE(CurrentLevel()->Skip());
    // All pillars count as solved after the skip, but the queen's must still let the player in,
    // because her figurine hasn't been taken.
    OpenPillar("Queen");
    ClickOn("zone_figurka");
    EXPECT_TRUE(Has("Mothers_Pilars_takefigure"));

    GoTo("Cemetery", "Mothers");
    ClickZone("zone_gomg_PilarsQueen");
    // With the figurine gone, the click must not open the pillar. A second passes before the
    // check, so that a change of place would have had time to begin.
    RunSeconds(1);
    EXPECT_EQ(GetPlace(), "Mothers_Cemetery");
}
