// Tests items that the player uses in a sensible place, where they still don't help. A special remark
// explains why, and the player keeps the item.
#include "adventure/inventory/advInventory.h"
#include "game/profile/Profile.h"
#include "ui/PanelManager.h"
#include "world/ChapterPlayer.h"

namespace {
struct Idea {
    std::string name;
    std::string chapter;
    std::string place;
    std::string item;
    std::string zone;
    const char* answer;
    // Actions of the place that have already run.
    std::vector<std::string> steps = {};
};

void PrintTo(const Idea& idea, std::ostream* out)
{
    *out << idea.name;
}

class TriedItemTest : public ChapterPlayer, public testing::WithParamInterface<Idea>
{
};
} // namespace

TEST_P(TriedItemTest, ARemarkExplainsWhyItDoesNotHelpAndThePlayerKeepsIt)
{
    const Idea& idea = GetParam();
    SkipIntroduction();
    for (const std::string& step : idea.steps)
        Profile::Instance().SetLocalInt(step + "_executed", 1, idea.chapter + "_" + idea.place);
    advInventory::Instance().AddItem(idea.item, false);
    GoTo(idea.place, idea.chapter);

    UseItem(idea.item, idea.zone);
    ASSERT_TRUE(CurrentLevel()->GetTutorialTextPanel());
    EXPECT_EQ(Read("Text"), WideToUtf8(PanelManager::Instance().GetText(idea.answer)));
    EXPECT_TRUE(advInventory::Instance().IsItemComplete(idea.item));
}

INSTANTIATE_TEST_SUITE_P(, TriedItemTest,
                         testing::Values(Idea{.name = "IceOnTheBoiler",
                                              .chapter = "Sisters",
                                              .place = "bathroom_chest",
                                              .item = "sisters_ice",
                                              .zone = "zone_look_boiler",
                                              .answer = "ID_HINT_SISTERS_CLOSET_ICE"},
                                         Idea{.name = "LighterAtTheString",
                                              .chapter = "Mothers",
                                              .place = "Hall",
                                              .item = "Mothers_Lighter",
                                              .zone = "zone_cord",
                                              .answer = "ID_HINT_MOTHERS_HALL_CORD_FLAME",
                                              .steps = {"LightFire"}},
                                         Idea{.name = "KnifeAtTheStringBeforeTheFire",
                                              .chapter = "Mothers",
                                              .place = "Hall",
                                              .item = "Mothers_Knife",
                                              .zone = "zone_cord",
                                              .answer = "ID_HINT_MOTHERS_HALL_DARK_KNIFE"},
                                         Idea{.name = "HousekeepersKeysAtTheCemetery",
                                              .chapter = "Mothers",
                                              .place = "House_Front",
                                              .item = "Mothers_Keys",
                                              .zone = "zone_gate",
                                              .answer = "ID_HINT_MOTHERS_FRONT_GATE_KEYS"},
                                         Idea{.name = "CatOverTheBill",
                                              .chapter = "Mothers",
                                              .place = "Carved_Door",
                                              .item = "Mothers_CatEmblem",
                                              .zone = "zone_cat",
                                              .answer = "ID_HINT_MOTHERS_CARVED_BILL"},
                                         Idea{.name = "SextonsKeyInTheSewingBox",
                                              .chapter = "Mothers",
                                              .place = "Mace",
                                              .item = "Mothers_TrunkKey",
                                              .zone = "zone_look_box",
                                              .answer = "ID_HINT_MOTHERS_MACE_BOX_KEY"},
                                         Idea{.name = "BulbInTheProjector",
                                              .chapter = "Admissions",
                                              .place = "Office",
                                              .item = "Admissions_Bulb",
                                              .zone = "zone_projector",
                                              .answer = "ID_HINT_ADMISSIONS_OFFICE_BULB"}),
                         [](const testing::TestParamInfo<Idea>& idea) { return idea.param.name; });
