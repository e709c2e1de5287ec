// What the doll shows to those who ask her for each step.
#include "adventure/inventory/advInventory.h"
#include "world/ChapterPlayer.h"

using HintTest = ChapterPlayer;

TEST_F(HintTest, ShowsWhatCanBeTakenOrOpenedBeforeAPageOfTheStory)
{
    struct Case {
        const char* chapter;
        const char* place;
        std::vector<const char*> done;
        // A global value, or an item.
        const char* given;
        const char* shown;
        const char* page;
    };
    const Case cases[] = {
        {"Sisters", "backdoor", {"sisters_matches"}, "", "zone_icebox", "zone_parcels"},
        {"Sisters", "balcony", {"LookThroughGlass", "OpenLamp"}, "", "zone_bolt", "zone_signals"},
        {"Mothers",
         "Hall",
         {"LightFire", "UnlockCabinet"},
         "Mothers_CatEmblem",
         "lockeditem_Mothers_CatEmblem",
         "zone_bible"},
        {"Mothers", "Carved_Door", {}, "Mothers_PostalEmblem", "zone_bird", "zone_cat"},
        {"Mothers", "Temple Doors", {}, "", "zone_font", "zone_order"},
    };
    BecomeKnown();
    Profile& profile = Profile::Instance();
    profile.SetLocalInt("SwitchOnLight_executed", 1, "Sisters_stairs");
    for (const Case& each : cases) {
        SCOPED_TRACE(each.place);
        const std::string scope = std::string(each.chapter) + "_" + each.place;
        for (const std::string action : each.done)
            profile.SetLocalInt(action + "_executed", 1, scope);
        if (std::string_view(each.shown) == "zone_bird")
            advInventory::Instance().AddItem(each.given, false);
        else
            profile.SetGlobalInt(each.given, 1);
        GoTo(each.place, each.chapter);
        const std::vector<ref<Model>> shown = AskForHint();
        ASSERT_FALSE(shown.empty());
        EXPECT_EQ(shown.front()->GetName(), each.shown);
        EXPECT_TRUE(Scene()->AnswersClick(FindModel(each.page)));
    }
}

TEST_F(HintTest, PointsDownWhereItMeansTheWayBack)
{
    BecomeKnown();
    GoTo("Hall", "Mothers");
    for (const bool back : {false, true}) {
        Scene()->ShowHintParticle(back ? Scene()->FindWayBack() : FindModel("zone_hearth"));
        RunSeconds(1);
        EXPECT_EQ(Find("HintArrow") != nullptr, back);
    }
}
