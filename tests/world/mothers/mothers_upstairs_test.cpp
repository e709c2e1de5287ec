// The play-room, the atelier and Grandmother's room. What other rooms would give him, he is given.
#include "adventure/map/Route.h"
#include "shell/diary/krDiary.h"
#include "world/mothers/MothersUpstairsTest.h"

namespace {
class ToysAndPaintTest : public MothersUpstairsTest
{
protected:
    Chapter Describe() override { return {.name = "Mothers", .isOver = {}, .puzzles = GetUpstairsPuzzles()}; }

    void BeginIn(const char* place, std::initializer_list<std::string> items = {})
    {
        BecomeKnown();
        for (const std::string& item : items)
            advInventory::Instance().AddItem("Mothers_" + item, false);
        GoTo(place, "Mothers");
    }
    void Enter(const char* way, const std::string& place)
    {
        ClickZone(way);
        ASSERT_TRUE(WaitUntil([&] { return GetPlace() == "Mothers_" + place && IsFree(); }, 30))
            << GetPlace();
    }
    bool PlayUntilHeHas(const std::string& item)
    {
        return PlayUntil([&] { return Holds(item) && IsFree(); });
    }
    static bool Holds(const std::string& item)
    {
        return advInventory::Instance().IsItemComplete("Mothers_" + item);
    }
    static bool Knows(int fact) { return krDiary::IsPageOpened("Mothers", fact, krDiary::STORY); }
    static bool HasClue(int clue) { return krDiary::IsPageOpened("Mothers", clue, krDiary::CLUES); }
    static bool IsShown(const char* node) { return FindModel(node) && FindModel(node)->IsVisible(); }
};
} // namespace

TEST_F(ToysAndPaintTest, TheTrainBringsTheBatteryThatLightsTheRoomUnderTheHill)
{
    BeginIn("Play-Room", {"RailroadPiece", "Battery_2"});
    ASSERT_TRUE(PlayUntilHeHas("MusicBoxKey"));
    EXPECT_TRUE(Knows(10) && Knows(11));
    EXPECT_FALSE(Holds("RailroadPiece") || Holds("Battery_1") || Holds("Battery_2"));

    GoTo("Play-Room", "Mothers");
    EXPECT_TRUE(IsShown("bg_train_home") && IsShown("bg_doll_house_lit") && !IsShown("bg_ticket"));
    EXPECT_THAT(GetComplaintsOfPlay(), testing::IsEmpty());
}

TEST_F(ToysAndPaintTest, TheHintLeadsBackToADollsHouseThatWasLeftBeforeItLitUp)
{
    for (const char* done : {"setBatteries1_executed", "setBatteries2_executed"})
        Profile::Instance().SetLocalInt(done, 1, "Mothers_Doll_House");
    BeginIn("Play-Room");
    ASSERT_TRUE(FindRouteNode("Doll_House"));
    EXPECT_GT(FindRouteNode("Doll_House")->executable, 0);

    Enter("zone_gomini_Doll_House", "Doll_House");
    ASSERT_TRUE(WaitUntil([] { return IsShown("bg_lit") && IsFree(); }, 5));
    ClickOn("lockeditem_Mothers_MusicBoxKey");
    EXPECT_TRUE(WaitUntil([] { return Knows(11) && Holds("MusicBoxKey"); }, 5));
    EXPECT_THAT(GetComplaintsOfPlay(), testing::IsEmpty());
}

TEST_F(ToysAndPaintTest, TheKnightsTellTheOrderOfThePortraits)
{
    BeginIn("Grandmother", {"MusicBoxKey", "GreenPaint", "Glue"});
    ASSERT_TRUE(PlayUntil([] { return HasClue(2) && IsFree(); }));
    EXPECT_TRUE(Knows(15) && IsShown("bg_box_open"));

    GoTo("Atelier", "Mothers");
    ASSERT_TRUE(PlayUntilHeHas("Game_Handle"));
    EXPECT_TRUE(Knows(13));
    EXPECT_FALSE(Holds("GreenPaint") || Holds("Glue") || Holds("Painting") || Holds("RepairedFrame"));
    GoTo("Grandmother", "Mothers");
    EXPECT_FALSE(HasClue(2));
    EXPECT_THAT(GetComplaintsOfPlay(), testing::IsEmpty());
}

TEST_F(ToysAndPaintTest, TheSafeOpensToTheNumberOfTheBedAndOneClickTakesKeyAndLetter)
{
    Profile::Instance().SetChapterInt("safe_lock_code_found", 1, "Mothers");
    krDiary::OpenPage("Mothers", 3, krDiary::CLUES);
    BeginIn("Grandmother");
    Enter("zone_gomini_Safe", "Safe");
    ASSERT_TRUE(TurnDials());
    ASSERT_TRUE(WaitUntil([] { return IsShown("bg_door_open") && IsFree(); }, 5));
    EXPECT_FALSE(HasClue(3) || IsShown("bg_button1"));
    ClickOn("zone_look_shoes");
    EXPECT_TRUE(WaitForPanel("AdvTutorial", 2));

    ClickOn("lockeditem_Mothers_CemeteryKey");
    ASSERT_TRUE(WaitUntil([] { return Knows(16); }, 5));
    EXPECT_TRUE(Holds("CemeteryKey"));
    EXPECT_THAT(GetComplaintsOfPlay(), testing::IsEmpty());
}

TEST_F(ToysAndPaintTest, TheBrushReachesEveryPotWhereverItIsTakenUp)
{
    BecomeKnown();
    Profile::Instance().SetLocalInt("Run_Painting", 1, "Mothers_Painting");
    GoToPuzzle("Painting", "Mothers");
    const math::rect brush = Node("brush1")->GetWorldRect();
    ClickOn({brush.right - 15, brush.top + 15});
    RunSeconds(1);
    ClickOn("paint_green");
    ClickOn(Node("white_3")->GetPositionIn(nullptr));
    RunSeconds(1.5f);
    EXPECT_TRUE(IsShown("true_green_3"));
}
