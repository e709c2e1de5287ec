// Tests the kitchen, the bathroom, the gallery and Mother's room. The tests give the player the items from
// other places.
#include "ui/PanelManager.h"
#include "world/mothers/MothersServiceTest.h"
#include "world/mothers/MothersVisit.h"

namespace {
class ServiceTest : public MothersVisit<MothersServiceTest>
{
protected:
    Chapter Describe() override { return {.name = "Mothers", .isOver = {}, .puzzles = GetServicePuzzles()}; }

    // Builds both the zone and the place from one name: "Boxes" gives the zone "zone_gomg_Boxes"
    // and the place "Mothers_Boxes". The puzzle must end by returning to a room, or the wait
    // fails.
    void Solve(const std::string& puzzle)
    {
        Take("zone_gomg_" + puzzle, puzzle);
        SolvePuzzle(Level());
        ASSERT_TRUE(WaitUntil([] { return Scene() && IsFree(); }, 10));
    }
    // Waits until the action has run its course, up to 30 seconds. For an item that is refused and
    // stays in the hand, the tests call UseItem and PutItemBack instead.
    void Use(const std::string& item, const char* zone)
    {
        UseItem("Mothers_" + item, zone);
        ASSERT_TRUE(WaitUntil([] { return Scene() && IsFree(); }, 30));
    }
    // Checks for the panel first, so the text is read only if there is one. The text table holds
    // wide strings and Read returns UTF-8, hence the conversion.
    static bool Says(const char* text)
    {
        return CurrentLevel()->GetTutorialTextPanel() &&
               Read("Text") == WideToUtf8(PanelManager::Instance().GetText(text));
    }
};
} // namespace

TEST_F(ServiceTest, TheKitchenKeepsItsState)
{
    Enter("Kitchen", {"Oil"});
    Take("zone_knife", "Kitchen");
    Solve("Boxes");
    Use("Oil", "zone_trapdoor");
    ClickZone("zone_bolt");

    // Entering the kitchen again rebuilds it from the saved state, so pictures left over from the
    // actions above can't satisfy the checks.
    GoTo("Kitchen", "Mothers");
    EXPECT_TRUE(Holds("Knife") && Holds("PostalEmblem"));
    EXPECT_FALSE(Shows("bg_knife"));
    EXPECT_TRUE(Shows("bg_trap_open") && Shows("bg_door_open"));
}

TEST_F(ServiceTest, TheKitchensRackShowsTheBoxesAsInThePuzzle)
{
    Enter("Kitchen");
    const math::vector2 soda = Middle(Node("goods_Soda"));
    const math::vector2 tea = Middle(Node("goods_Tea"));
    Take("zone_gomg_Boxes", "Boxes");
    // Two moves change the stack without solving the puzzle. The kitchen must show this state in
    // between, not just the first and the last one.
    RestackBoxes(2);
    LeavePuzzle();
    ASSERT_TRUE(WaitUntil([] { return GetPlace() == "Mothers_Kitchen" && IsFree(); }, 10));

    // The tea has moved to the other side of the rack, on top of the soap.
    const math::rect soap = Node("goods_YellowSoap")->GetWorldRect();
    const math::rect moved = Node("goods_Tea")->GetWorldRect();
    EXPECT_GT(Middle(Node("goods_Tea")).x, tea.x + 100);
    // Equal left edges put the tea in the soap's column. Since y grows downwards, the tea stands
    // on the soap when its bottom edge meets the soap's top edge. The soda, which wasn't moved,
    // must stay where it was, within 2 units.
    EXPECT_NEAR(moved.left, soap.left, 2);
    EXPECT_NEAR(moved.bottom, soap.top, 2);
    EXPECT_NEAR(Middle(Node("goods_Soda")).x, soda.x, 2);
    EXPECT_NEAR(Middle(Node("goods_Soda")).y, soda.y, 2);
}

TEST_F(ServiceTest, TheBottlesStandInTheBathroomAsInTheirPuzzle)
{
    // Returns the names of the bottles from left to right, with the upper shelf first.
    const auto tellOrder = [](const std::string& prefix, const std::string& oil) {
        // The key holds the shelf and then x. Because false sorts before true, the upper shelf
        // comes first, and within a shelf the map sorts from left to right.
        std::map<std::pair<bool, float>, std::string> order;
        // The oil stands on the upper shelf and Poppy on the lower one, so the middle between them
        // separates the shelves. With the oil at y 100 and Poppy at y 300, a bottle at y 290 is
        // beyond 200 and belongs to the lower shelf.
        const float between = (Middle(Node(prefix + "Poppy")).y + Middle(Node(oil)).y) / 2;
        for (Model* bottle : Nodes((prefix + "*").c_str())) {
            const math::vector2 place = Middle(bottle);
            // In the puzzle, the oil's name matches the pattern of the other bottles; in the
            // bathroom it doesn't. It is left out here and added below under one common name, so
            // that both lists can be compared.
            if (bottle->GetName() != oil)
                order[{place.y > between, place.x}] = bottle->GetName().substr(prefix.size());
        }
        order[{false, Middle(Node(oil)).x}] = "oil";
        std::string names;
        for (const auto& [place, name] : order)
            names += name + " ";
        return names;
    };
    GoToPuzzle("Pairs", "Mothers");
    const std::string near = tellOrder("item_", "item_flacon_2");
    GoTo("Bathroom", "Mothers");
    EXPECT_EQ(tellOrder("bg_loose_", "bg_oil"), near);
}

TEST_F(ServiceTest, TheEmptyCupboardStaysEmptyInGamesOfOlderVersions)
{
    // Older versions of the game saved the removed bottles under other names.
    Profile::Instance().SetChapterInt("Mothers_pairs_finished", 1, "Mothers");
    GoTo("Bathroom", "Mothers");
    EXPECT_TRUE(
        std::ranges::none_of(Nodes("bg_loose_*"), [](const Model* each) { return each->IsVisible(); }));
}

TEST_F(ServiceTest, TheRoomsShowTheStateOfTheirPuzzles)
{
    const auto count = [](const char* pictures) {
        return std::ranges::count_if(Nodes(pictures), [](const Model* each) { return each->IsVisible(); });
    };
    GoToPuzzle("Pairs", "Mothers");
    SolvePairs(3);
    GoTo("Bathroom", "Mothers");
    // Each solved pair removes two of the 14 bottles, so three pairs leave 8. The oil isn't part
    // of this count and must still be there.
    EXPECT_EQ(count("bg_loose_*"), 2 * (7 - 3));
    EXPECT_TRUE(Shows("bg_oil"));

    GoToPuzzle("Junk", "Mothers");
    DragTo(Middle(Node("item_17")), {300, 300});
    RunSeconds(1);
    GoTo("2nd_Floor", "Mothers");
    // Nobody has lit the sconce in this test, so the lit view is switched on by hand before its
    // pieces are checked.
    Node("bg_lit")->SetVisible(true);
    // Each piece has two pictures, one for the heap and one for the floor. The moved piece 17 has
    // changed from the first to the second, while the untouched 16 must show the opposite.
    EXPECT_TRUE(Shows("bg_piece_17") && Shows("bg_loose_16"));
    EXPECT_FALSE(Shows("bg_loose_17") || Shows("bg_piece_16"));
    ClickZone("zone_look_strewn");
    EXPECT_TRUE(CurrentLevel()->GetTutorialTextPanel());

    Give({"Game_Handle"});
    GoToPuzzle("AtomicMemory", "Mothers");
    SolveAtomicMemory(2);
    GoTo("Mother", "Mothers");
    // Two solved pairs take 4 of the 24 pieces away, which leaves 20. The box stays shut, since
    // the puzzle isn't finished.
    EXPECT_EQ(count("bg_piece_*"), 24 - 2 * 2);
    EXPECT_TRUE(Shows("bg_handle"));
    EXPECT_FALSE(Shows("bg_box_open"));
    GoToPuzzle("AtomicMemory", "Mothers");
    ASSERT_TRUE(CurrentLevel()->Skip());
    GoTo("Mother", "Mothers");
    EXPECT_TRUE(Shows("bg_box_open")) << "The box must be open, although the player hasn't taken its label";

    // The flag makes the painting available without the steps that lead to it in the story.
    Profile::Instance().SetLocalInt("Run_Painting", 1, "Mothers_Painting");
    GoToPuzzle("Painting", "Mothers");
    ClickOn("brush1");
    RunSeconds(1);
    ClickOn("paint_blue");
    ClickOn(Node("white_3")->GetPositionIn(nullptr));
    RunSeconds(1.5f);
    // The colour is read from the puzzle after the stroke has had time to finish. The atelier is
    // compared with this value, so the test doesn't depend on the exact shade of the paint.
    const std::uint32_t blue = Node("white_3")->GetColor();
    GoTo("Atelier", "Mothers");
    EXPECT_EQ(count("bg_white_*"), 1);
    EXPECT_TRUE(Shows("bg_white_3"));
    EXPECT_EQ(Node("bg_white_3")->GetColor(), blue);
}

TEST_F(ServiceTest, TheLiftRisesWithEachWeightAndOpensAtTheThird)
{
    Enter("Kitchen", {"Oil", "Weight_1", "Weight_2"});
    Use("Oil", "zone_trapdoor");
    int count = 0;
    // The weights go in as 2, 3, 1, so the lift can't depend on the order of their numbers. Until
    // the increment near the end of a round, count is the number of weights used in earlier
    // rounds.
    for (const char* weight : {"Weight_2", "Weight_3", "Weight_1"}) {
        // The player can take the iron, which is Weight_3, only when it is the next weight to use.
        Take("zone_iron", "Kitchen");
        // In the first round the click on the iron yields nothing, in the second it yields the
        // weight, and by the third the weight has been used up.
        EXPECT_EQ(Holds("Weight_3"), count == 1);
        Take("zone_gomini_Weights_Zoom", "Weights_Zoom");
        // The car is clicked once before the new weight is in the pan. This must not open the
        // lift, not even in the last round.
        ClickZone("zone_car");
        EXPECT_FALSE(Shows("bg_lift_open"));
        Use(weight, "zone_PutLoadsAction");
        Take("zone_car", "Weights_Zoom");
        // The scale has a picture for each height of its pan. Only the current picture shows the weights in
        // the pan.
        EXPECT_EQ(Shows("bg_weights3_Weight2"), count == 0);
        // In the second round the pan holds weights 2 and 3 on the scale's next picture. In the
        // third, neither of these pictures may be visible. Weight 1 comes last, so it must not
        // appear on them in any round.
        EXPECT_EQ(Shows("bg_weights4_Weight2") && Shows("bg_weights4_Weight3"), count == 1);
        EXPECT_FALSE(Shows("bg_weights3_Weight1") || Shows("bg_weights4_Weight1"));
        ClickOn({60, 300});
        ASSERT_TRUE(WaitUntil([] { return GetPlace() == "Mothers_Kitchen" && IsFree(); }, 5));
        ++count;
        // Exactly one picture of the load may be visible: after two weights it is bg_load2, and
        // bg_load1 and bg_load3 must be hidden.
        for (const int load : {1, 2, 3})
            EXPECT_EQ(Shows(("bg_load" + std::to_string(load)).c_str()), load == count);
        EXPECT_EQ(Shows("bg_load1_Weight2"), count == 1);
        EXPECT_EQ(Shows("bg_load2_Weight2") && Shows("bg_load2_Weight3"), count == 2);
        EXPECT_FALSE(Shows("bg_load1_Weight1") || Shows("bg_load2_Weight1"));
        EXPECT_EQ(Shows("bg_lift_open"), count == 3);
    }
    Take("zone_gomini_Weights_Zoom", "Weights_Zoom");
    ClickZone("lockeditem_Mothers_MotherKey");
    EXPECT_TRUE(Holds("MotherKey"));
}

TEST_F(ServiceTest, TheCrowbarCannotBeUsedAsAWeight)
{
    Enter("Kitchen", {"Crowbar"});
    Take("zone_gomini_Weights_Zoom", "Weights_Zoom");
    // The crowbar is refused with its own remark and stays with the player. The scale's picture
    // for the first weight must not appear either.
    Use("Crowbar", "zone_PutLoadsAction");
    EXPECT_TRUE(Says("ID_HINT_MOTHERS_WEIGHTS_CROWBAR"));
    EXPECT_TRUE(Holds("Crowbar"));
    EXPECT_FALSE(Shows("bg_weights3"));
}

TEST_F(ServiceTest, ThePaintCanBeMixedOnlyAfterTheMirrorIsRead)
{
    Enter("Bathroom", {"Faucet", "DryPaint"});
    Solve("Pairs");
    EXPECT_TRUE(Holds("Oil"));
    Use("Faucet", "zone_basin");
    // The basin has its faucet by now, so the unread mirror is the one thing that still prevents
    // the mixing. The refused paint remains in the hand and has to be put back before the mirror
    // is clicked.
    UseItem("Mothers_DryPaint", "zone_basin");
    PutItemBack();
    EXPECT_FALSE(Holds("GreenPaint"));

    ClickOn("zone_mirror");
    // The mirror opens a page of the diary, which must be closed before the basin can be used
    // again.
    ClickButton("Diary3", "button_close");
    Use("DryPaint", "zone_basin");
    EXPECT_TRUE(Holds("GreenPaint"));
    EXPECT_EQ(Count().facts, 1);
}

TEST_F(ServiceTest, TheGalleryLeadsToTheCodeOfTheSafe)
{
    Enter("2nd_Floor", {"Lighter", "Keys", "MotherKey", "Game_Handle"});
    // In the dark the pole can be clicked but not taken. The same click succeeds once the sconce
    // is lit.
    Take("lockeditem_Mothers_Pole", "2nd_Floor");
    EXPECT_FALSE(Holds("Pole"));
    ClickZone("zone_rules");
    EXPECT_EQ(Count().facts, 0);
    // The sconce's zone must not reach over the middle of the window, or it would take the clicks
    // meant for the view outside.
    EXPECT_FALSE(Node("zone_sconce")->HitTest(Node("zone_look_window")->GetWorldPosition()));
    Use("Lighter", "zone_sconce");
    ClickZone("lockeditem_Mothers_Pole");
    EXPECT_TRUE(Holds("Pole"));
    Solve("Junk");
    // The crowbar isn't among the items given at the start. It comes from the heap of junk, so
    // this step depends on the puzzle before it.
    Use("Crowbar", "zone_boards");
    Use("Keys", "zone_atelier");
    Use("MotherKey", "zone_mother");
    Take("zone_goto_Mother", "Mother");
    Solve("AtomicMemory");
    EXPECT_TRUE(Shows("bg_box_open"));
    // This is the flag that TurnDials in MothersUpstairsTest waits for before it touches the dials
    // of the safe.
    EXPECT_EQ(Profile::Instance().GetChapterInt("safe_lock_code_found", "Mothers"), 1);
}

TEST_F(ServiceTest, TheLetterBesideTheHeapCanBeReadUnlessJunkCoversIt)
{
    GoToPuzzle("Junk", "Mothers");
    // Click the letter's edge. Without graphics, the bellows take clicks in their whole rectangle, which
    // covers the rest of the letter.
    const math::vector2 letter = Node("zone_letters")->GetWorldPosition() - math::vector2(36, 20);
    // Clicks the letter and tells whether its remark appears. The old text is hidden first, since
    // it would otherwise count as a new answer.
    const auto isRead = [&] {
        CurrentLevel()->HideTutorialText();
        RunSeconds(1);
        ClickOn(letter);
        return Says("ID_HINT_MOTHERS_JUNK_LETTERS");
    };
    Model* drum = Node("item_17");
    DragTo(Middle(drum), letter);
    RunSeconds(1);
    // Makes sure that the drum really lies over the clicked point. Without this, the next check
    // could fail or pass for another reason.
    EXPECT_TRUE(drum->HitTest(letter));
    EXPECT_FALSE(isRead());
    DragTo(letter, {640, 300});
    RunSeconds(1);
    EXPECT_FALSE(drum->HitTest(letter));
    // The click on the covered letter must not have used up the remark. It appears at the first
    // click that reaches the letter, and the next call finds it spent.
    EXPECT_TRUE(isRead());
    EXPECT_FALSE(isRead()) << "The remark must appear only once";
}

TEST_F(ServiceTest, AtLeastTwoObjectsCoverTheCrowbar)
{
    GoToPuzzle("Junk", "Mothers");
    Model* crowbar = Node("zone_mothers_crowbar");
    const math::rect box = crowbar->GetWorldRect();
    const std::vector<Model*> heap = Nodes("item_*");
    // Walks over the crowbar's rectangle in steps of 2 units and looks just at points where the
    // crowbar itself would take a click. With two objects over each of these points, taking away
    // any single one doesn't lay the crowbar bare there. The first point with fewer ends the test
    // and is printed.
    for (float y = box.top; y <= box.bottom; y += 2) {
        for (float x = box.left; x <= box.right; x += 2) {
            const auto covers = [=](Model* junk) { return junk->HitTest({x, y}); };
            if (crowbar->HitTest({x, y})) {
                ASSERT_GE(std::ranges::count_if(heap, covers), 2) << x << ", " << y;
            }
        }
    }
}
