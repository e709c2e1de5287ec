// Tests the play-room, the atelier and Grandmother's room. The tests give the player the items from other
// rooms.
#include "adventure/map/Route.h"
#include "shell/diary/krDiary.h"
#include "world/mothers/MothersUpstairsTest.h"
#include "world/mothers/MothersVisit.h"

namespace {
class ToysAndPaintTest : public MothersVisit<MothersUpstairsTest>
{
protected:
    Chapter Describe() override { return {.name = "Mothers", .isOver = {}, .puzzles = GetUpstairsPuzzles()}; }

    bool PlayUntilHeHas(const std::string& item)
    {
        return PlayUntil([&] { return Holds(item) && IsFree(); });
    }
    static bool Knows(int fact) { return krDiary::IsPageOpened("Mothers", fact, krDiary::STORY); }
    static bool HasClue(int clue) { return krDiary::IsPageOpened("Mothers", clue, krDiary::CLUES); }
    // Returns the batteries that the current scene shows in the doll's house. "1_left" is battery 1 in the
    // left holder.
    static std::vector<std::string> GetSeenBatteries()
    {
        std::vector<std::string> all = {"1_left", "1_right", "2_left", "2_right"};
        std::erase_if(all, [](const std::string& battery) { return !Shows("bg_battery_" + battery); });
        return all;
    }
};
} // namespace

TEST_F(ToysAndPaintTest, TheTrainBringsTheBatteryForTheDollsHouse)
{
    Enter("Play-Room", {"RailroadPiece", "Battery_2"});
    ASSERT_TRUE(PlayUntilHeHas("MusicBoxKey"));
    EXPECT_TRUE(Knows(11) && Knows(12));
    EXPECT_FALSE(Holds("RailroadPiece") || Holds("Battery_1") || Holds("Battery_2"));

    GoTo("Play-Room", "Mothers");
    EXPECT_TRUE(Shows("bg_train_home") && Shows("bg_doll_house_lit") && !Shows("bg_ticket"));
    EXPECT_THAT(GetLogProblemsOfPlay(), testing::IsEmpty());
}

TEST_F(ToysAndPaintTest, TheHintLeadsBackToADollsHouseThatWasLeftBeforeItLitUp)
{
    for (const char* done : {"setBatteries1_executed", "setBatteries2_executed"})
        Profile::Instance().SetLocalInt(done, 1, "Mothers_Doll_House");
    Enter("Play-Room");
    ASSERT_TRUE(FindRouteNode("Doll_House"));
    EXPECT_GT(FindRouteNode("Doll_House")->executable, 0);

    Take("zone_gomini_Doll_House", "Doll_House");
    ASSERT_TRUE(WaitUntil([] { return Shows("bg_lit") && IsFree(); }, 5));
    // The first click only adds a page to the diary. The next click takes the key.
    ClickZone("lockeditem_Mothers_MusicBoxKey");
    EXPECT_TRUE(Knows(12));
    EXPECT_FALSE(Holds("MusicBoxKey"));
    // Wait, because the two clicks would otherwise count as a double click.
    RunSeconds(1);
    ClickZone("lockeditem_Mothers_MusicBoxKey");
    EXPECT_TRUE(Holds("MusicBoxKey"));
    EXPECT_THAT(GetLogProblemsOfPlay(), testing::IsEmpty());
}

TEST_F(ToysAndPaintTest, ABatteryStaysInTheHolderInWhichItWasPut)
{
    Enter("Play-Room", {"Battery_1", "Battery_2"});
    Take("zone_gomini_Doll_House", "Doll_House");
    UseItem("Mothers_Battery_1", "zone_right_socket");
    RunSeconds(1);
    UseItem("Mothers_Battery_2", "zone_right_socket");
    RunSeconds(1);
    EXPECT_TRUE(Shows("bg_battery_1_right") && Holds("Battery_2"));
    PutItemBack();
    LeaveCloseUp();
    EXPECT_THAT(GetSeenBatteries(), testing::ElementsAre("1_right"));

    Take("zone_gomini_Doll_House", "Doll_House");
    UseItem("Mothers_Battery_2", "zone_left_socket");
    EXPECT_TRUE(WaitUntil([] { return Shows("bg_lit"); }, 5));
    EXPECT_TRUE(Shows("bg_battery_2_left"));
    LeaveCloseUp();
    EXPECT_THAT(GetSeenBatteries(), testing::ElementsAre("1_right", "2_left"));
    EXPECT_THAT(GetLogProblemsOfPlay(), testing::IsEmpty());
}

TEST_F(ToysAndPaintTest, TheRoomShowsTheSameBatteriesAsTheDollsHouse)
{
    constexpr int none = -1;
    const std::tuple<int, int, std::vector<std::string>> cases[] = {{none, none, {}},
                                                                    {1, none, {"1_left"}},
                                                                    {1, 2, {"1_left", "2_right"}},
                                                                    {2, 1, {"1_right", "2_left"}}};
    SkipIntroduction();
    for (const auto& [left, right, batteries] : cases) {
        SCOPED_TRACE(FormatString("left %d, right %d", left, right));
        Profile::Instance().SetLocalInt("left", left, "Mothers_Doll_House");
        Profile::Instance().SetLocalInt("right", right, "Mothers_Doll_House");
        GoTo("Play-Room", "Mothers");
        EXPECT_EQ(GetSeenBatteries(), batteries);
        Take("zone_gomini_Doll_House", "Doll_House");
        EXPECT_EQ(GetSeenBatteries(), batteries);
    }
    EXPECT_THAT(GetLogProblemsOfPlay(), testing::IsEmpty());
}

TEST_F(ToysAndPaintTest, TheKnightsShowTheOrderOfThePortraits)
{
    Enter("Grandmother", {"MusicBoxKey", "GreenPaint", "Glue"});
    ASSERT_TRUE(PlayUntil([] { return HasClue(2) && IsFree(); }));
    EXPECT_TRUE(Knows(10) && Shows("bg_box_open"));

    GoTo("Atelier", "Mothers");
    ASSERT_TRUE(PlayUntilHeHas("Game_Handle"));
    EXPECT_TRUE(Knows(14));
    EXPECT_FALSE(Holds("GreenPaint") || Holds("Glue") || Holds("Painting") || Holds("RepairedFrame"));
    GoTo("Grandmother", "Mothers");
    EXPECT_FALSE(HasClue(2));
    EXPECT_THAT(GetLogProblemsOfPlay(), testing::IsEmpty());
}

TEST_F(ToysAndPaintTest, TheSafeOpensWithTheCodeFromTheClueAndGivesItsKeyAfterTheLetter)
{
    for (const char* value : {"mothers_musicbox_finished", "safe_lock_code_found"})
        Profile::Instance().SetChapterInt(value, 1, "Mothers");
    krDiary::OpenPage("Mothers", 3, krDiary::CLUES);
    Enter("Grandmother");
    Take("zone_gomini_Safe", "Safe");
    ASSERT_TRUE(TurnDials());
    ASSERT_TRUE(WaitUntil([] { return Shows("bg_door_open") && IsFree(); }, 5));
    EXPECT_FALSE(HasClue(3) || Shows("bg_button1"));
    ClickOn("zone_look_shoes");
    EXPECT_TRUE(WaitForPanel("AdvTutorial", 2));

    ClickOn("lockeditem_Mothers_CemeteryKey");
    ASSERT_TRUE(WaitUntil([] { return Knows(16); }, 5));
    EXPECT_FALSE(Holds("CemeteryKey"));
    ClickButton("Diary3", "button_close");
    LeaveCloseUp();
    EXPECT_FALSE(Shows("bg_safe_read")) << "The safe must not look empty while the key is in it";
    Take("zone_gomini_Safe", "Safe");
    ClickZone("lockeditem_Mothers_CemeteryKey");
    EXPECT_TRUE(Holds("CemeteryKey"));
    LeaveCloseUp();
    EXPECT_TRUE(Shows("bg_safe_read"));
    EXPECT_THAT(GetLogProblemsOfPlay(), testing::IsEmpty());
}

TEST_F(ToysAndPaintTest, TheSafeShowsARemarkIfThePlayerHasMissedItsCode)
{
    Enter("Grandmother");
    for (const bool read : {false, true}) {
        Profile::Instance().SetGlobalInt("Mothers_AtomicMemory_Completed", read);
        GoTo("Grandmother", "Mothers");
        Take("zone_gomini_Safe", "Safe");
        ClickOn("zone_button1");
        EXPECT_TRUE(WaitForPanel("AdvTutorial", 2));
        EXPECT_EQ(HasLogged("AdvAction ;MissLabel;"), read);
    }
}

// In older versions, the key came with the letter. Saved games from that time must still work.
TEST_F(ToysAndPaintTest, AKeyThatCameWithTheLetterCountsAsTaken)
{
    for (const char* value : {"mothers_musicbox_finished", "safe_lock_unlocked"})
        Profile::Instance().SetChapterInt(value, 1, "Mothers");
    for (const auto& [name, value] : {std::pair("AIAction_OpenLock_executed", 1),
                                      {"ReadLetter_executed", 1},
                                      {"lockeditem_Mothers_CemeteryKey", 2}})
        Profile::Instance().SetLocalInt(name, value, "Mothers_Safe");
    Enter("Grandmother", {"CemeteryKey"});
    EXPECT_TRUE(Shows("bg_safe_read"));
    ASSERT_TRUE(FindRouteNode("Safe"));
    EXPECT_EQ(FindRouteNode("Safe")->pending, 0);
}

TEST_F(ToysAndPaintTest, TheBrushReachesEveryPaintPotWhereverItIsHeld)
{
    SkipIntroduction();
    Profile::Instance().SetLocalInt("Run_Painting", 1, "Mothers_Painting");
    GoToPuzzle("Painting", "Mothers");
    const math::rect brush = Node("brush1")->GetWorldRect();
    ClickOn({brush.right - 15, brush.top + 15});
    RunSeconds(1);
    ClickOn("paint_green");
    ClickOn(Node("white_3")->GetPositionIn(nullptr));
    RunSeconds(1.5f);
    EXPECT_TRUE(Shows("true_green_3"));
}

TEST_F(ToysAndPaintTest, AFingerTapsAPaintPotAndThenTheRegion)
{
    SkipIntroduction();
    UseFinger();
    Give({"GreenPaint"});
    GoToPuzzle("Painting", "Mothers");
    UseItem("Mothers_GreenPaint", "zone_set_paint_green");
    ASSERT_TRUE(WaitUntil([] { return Shows("brush1") && IsFree(); }, 5));
    // The second click is on the sky, but closer to the centre of the curtain. The curtain must still stay
    // white.
    ClickOn("paint_red");
    ClickOn({460, 250});
    RunSeconds(1);
    EXPECT_FALSE(Shows("true_red_5"));

    ClickOn("brush1");
    for (Model* look : Nodes("true_*")) {
        const std::string& name = look->GetName();
        ClickOn("paint" + name.substr(4, name.rfind('_') - 4));
        ClickOn("white" + name.substr(name.rfind('_')));
        EXPECT_TRUE(Shows(name)) << name;
    }
    EXPECT_EQ(Read("Percent"), "100%");
}
