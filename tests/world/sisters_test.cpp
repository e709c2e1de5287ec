// The chapter Sisters from its first step to its last; and the rules of its ground floor.
#include "adventure/inventory/advInventory.h"
#include "levels/SceneTools.h"
#include "shell/diary/krDiary.h"
#include "world/SistersUpstairsTest.h"

#include <bitset>

namespace {
constexpr std::size_t FUSES = 4;

bool HasFuse()
{
    return advInventory::Instance().IsItemComplete("sisters_fuse");
}

class SistersTest : public SistersUpstairsTest
{
protected:
    Chapter Describe() override
    {
        std::vector<Puzzle> puzzles = {{"Fusebox", [this](int moves) { SetFuses(moves); }, ReadLamps}};
        for (const std::vector<Puzzle>& more : {GetYardPuzzles(), GetUpstairsPuzzles()})
            puzzles.insert(puzzles.end(), more.begin(), more.end());
        return {.name = "Sisters",
                .isOver = [] { return GetFilm() == "Main_Sisters_Mummy"; },
                .counts = {.searches = 3, .puzzles = 6, .figurines = 2, .facts = 12},
                .puzzles = puzzles};
    }

    void OpenFuseboxWithFuse()
    {
        BecomeKnown();
        GoTo("corridor_02", "Sisters");
        advInventory::Instance().AddItem("sisters_fuse", false);
        ClickZone("zone_gomg_Fusebox");
        ASSERT_EQ(GetPlace(), "Sisters_Fusebox");
    }
    // As they are seen: "1000" while only the first is lit.
    static std::string ReadLamps();
    // Puts in the fuse first, if the player has it.
    void SetFuses(int switches);
};

std::string SistersTest::ReadLamps()
{
    std::string lamps;
    for (std::size_t fuse = 1; fuse <= FUSES; ++fuse)
        lamps += FindPanel("Main_Sisters_Corridor-02 zoom_fuse" + std::to_string(fuse)) ? '1' : '0';
    return lamps;
}

void SistersTest::SetFuses(int switches)
{
    if (HasFuse())
        UseItem("sisters_fuse", "zone_fuse_slot");
    const std::vector<Model*> all = CurrentLevel()->GetGamePanel()->FindChildren<Model>("switch_*", true);
    const auto lightsAll = [&](std::bitset<FUSES> chosen) {
        std::string lamps = ReadLamps();
        for (std::size_t each = 0; each < all.size(); ++each) {
            for (std::size_t fuse = 0; chosen[each] && fuse < FUSES; ++fuse) {
                if (all[each]->GetAttributeInt(("object" + std::to_string(fuse + 1)).c_str()) > 0)
                    lamps[fuse] = lamps[fuse] == '1' ? '0' : '1';
            }
        }
        return lamps == "1111";
    };
    unsigned chosen = 0;
    while (!lightsAll(chosen))
        ASSERT_LT(++chosen, 1u << all.size()) << "No switches light all lamps from " << ReadLamps();
    for (std::size_t each = 0; each < all.size(); ++each) {
        if (std::bitset<FUSES>(chosen)[each] && switches-- > 0)
            ClickOn(all[each]);
    }
}
} // namespace

CHAPTER_TESTS(SistersTest)

TEST_F(SistersTest, TheCompassComesWithThePlanOfTheHouse)
{
    GoTo("entrance", "Sisters");
    const Model* compass = Game().GetGamePlayMenuPane()->FindChild<Model>("MapButton");
    EXPECT_FALSE(compass->IsVisible(false));
    ClickZone("zone_plan");
    EXPECT_TRUE(compass->IsVisible(false));
}

TEST_F(SistersTest, WhoeverQuitsAfterTheMessageStillGetsItsPage)
{
    BecomeKnown();
    SetValue("sisters_fusebox_finished");
    Profile::Instance().SetLocalInt("PutTape_executed", 1, "Sisters_message_zoom");
    GoTo("corridor_02", "Sisters");
    ClickZone("zone_gomini_message_zoom");
    ClickOn("zone_play");
    ASSERT_TRUE(WaitForFilm("Main_Answering_maschine"));
    SkipFilm();
    ASSERT_TRUE(RunUntil([] { return GetFilm().empty() && GetPlace() == "Sisters_corridor_02"; }));
    ASSERT_FALSE(krDiary::IsPageOpened("Sisters", 5, krDiary::STORY));

    Crash();
    Game().StartAdventure("corridor_02", "Sisters", false, false);
    EXPECT_TRUE(RunUntil([] { return krDiary::IsPageOpened("Sisters", 5, krDiary::STORY); }));
}

TEST_F(SistersTest, TheCellarWaitsForTheLightAndItsKeyIsKept)
{
    BecomeKnown();
    advInventory::Instance().AddItem("sisters_cellar_key", false);
    GoTo("stairs", "Sisters");
    UseItem("sisters_cellar_key", "zone_cellar");
    EXPECT_TRUE(CurrentLevel()->IsTutorialTextShown());
    EXPECT_EQ(GetPlace(), "Sisters_stairs");
    EXPECT_TRUE(advInventory::Instance().IsItemComplete("sisters_cellar_key"));
}

TEST_F(SistersTest, NothingSwitchesUntilTheFuseIsIn)
{
    OpenFuseboxWithFuse();
    EXPECT_EQ(ReadLamps(), "1000");
    ClickOn("switch_sw1");
    EXPECT_EQ(ReadLamps(), "1000");
    EXPECT_TRUE(CurrentLevel()->IsTutorialTextShown());

    ClickOn("zone_fuse_slot");
    RunSeconds(0.5f);
    EXPECT_FALSE(FindModel("fuse_crash")->IsVisible());
    EXPECT_FALSE(FindModel("object2")->IsVisible());

    UseItem("sisters_fuse", "zone_fuse_slot");
    EXPECT_FALSE(HasFuse());
    EXPECT_TRUE(FindModel("object2")->IsVisible());
    ClickOn("switch_sw1");
    EXPECT_EQ(ReadLamps(), "0100");
}

TEST_F(SistersTest, TheNewFusePushesOutTheBurntOneAndOutlivesACrash)
{
    OpenFuseboxWithFuse();
    UseItem("sisters_fuse", {900, 200});
    RunSeconds(0.5f);
    EXPECT_FALSE(FindModel("fuse_crash")->IsVisible());
    Profile::Instance().Save();

    Crash();
    GoToPuzzle("Fusebox", "Sisters");
    EXPECT_FALSE(HasFuse());
    EXPECT_FALSE(FindModel("fuse_crash")->IsVisible());
    SetFuses(ALL_MOVES);
    EXPECT_TRUE(IsSet("sisters_fusebox_finished"));
}

TEST_F(SistersTest, ASkipNeedsTheFuseUsesItUpAndLightsAllLamps)
{
    GoToPuzzle("Fusebox", "Sisters");
    EXPECT_FALSE(CurrentLevel()->Skip());
    advInventory::Instance().AddItem("sisters_fuse", false);
    EXPECT_TRUE(CurrentLevel()->Skip());
    EXPECT_FALSE(HasFuse());
    EXPECT_EQ(ReadLamps(), "1111");
    EXPECT_TRUE(RunUntil([] { return GetPlace() == "Sisters_corridor_02"; }));
}
