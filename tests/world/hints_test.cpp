// Tests what the hints of the real chapters show, and whether a lock can be opened by following a hint.
#include "adventure/inventory/advInventory.h"
#include "scene/Stage.h"
#include "shell/bar/krGamePlayMenu.h"
#include "shell/effects/krHintEffect.h"
#include "world/ChapterPlayer.h"

namespace {
// A lock or a clock that the player sets by hand.
struct Lock {
    const char* chapter;
    // The room, and the close-up in it.
    const char* room;
    const char* name;
    // The actions that the player has done in the close-up, and the chapter's value that is set once they
    // know the code.
    std::vector<const char*> done;
    const char* known;
    // The close-up's value that is set once the lock is open.
    const char* open;
};
const Lock LOCKS[] = {
    {"Mothers", "Grandmother", "Safe", {}, "safe_lock_code_found", "AIAction_OpenLock_executed"},
    {"Sisters",
     "2nd_Floor",
     "hole_zoom",
     {"LookThroughKeyhole_executed", "ReadScratches_executed"},
     "letter_lock_code_found",
     "AIAction_OpenLock_executed"},
    {"Admissions",
     "Left_Corridor",
     "Dials",
     {"DialsAction1_executed", "DialsAction2_executed"},
     "dials_lock_code_found",
     "AIAction_OpenLock_executed"},
    {"Admissions", "Office", "Mirror_Lock", {}, "mirror_lock_code_found", "AIAction_OpenLock_executed"},
    {"Sisters", "living_room", "clock_top_zoom", {"FitHand_executed"}, "", "SetClock_executed"},
};

enum class Manner { ByHand, ByFinger, ByDoubleClicks };
using LockAndManner = std::tuple<Lock, Manner>;

std::string NameLock(const LockAndManner& param)
{
    constexpr const char* manners[] = {"ByHand", "ByFinger", "ByDoubleClicks"};
    return std::string(std::get<Lock>(param).name) + manners[static_cast<int>(std::get<Manner>(param))];
}

class HintedLockTest : public ChapterPlayer, public testing::WithParamInterface<LockAndManner>
{
protected:
    // Null if no hint is shown.
    static krHintEffect* FindSparkles()
    {
        const auto all = Stage::Instance().GetRoot()->FindChildren<krHintEffect>("*");
        EXPECT_LE(all.size(), 1u);
        return all.empty() ? nullptr : all.front();
    }
};
} // namespace

TEST_P(HintedLockTest, OpensIfThePlayerClicksWhereTheHintPoints)
{
    const Lock& lock = std::get<Lock>(GetParam());
    const Manner manner = std::get<Manner>(GetParam());
    const std::string place = std::string(lock.chapter) + "_" + lock.name;
    Profile& profile = Profile::Instance();
    SkipIntroduction();
    if (manner == Manner::ByFinger)
        UseFinger();
    // ByHand tests the lock in its first state. In the other cases, the player has already turned its dials.
    if (manner != Manner::ByHand) {
        profile.SetLocalInt("lock_code_generated", 1, place);
        for (const char* dial : {"0", "1", "2", "3", "4"})
            profile.SetLocalInt(std::string("lock_digit_zone_button") + dial, 5, place);
        profile.SetLocalInt("clock_time", 10 * 60, place);
    }
    for (const char* action : lock.done)
        profile.SetLocalInt(action, 1, place);
    profile.SetLocalInt("PlayMessage_executed", 1, "Sisters_message_zoom");
    profile.SetChapterInt(lock.known, 1, lock.chapter);
    GoTo(lock.room, lock.chapter);
    // The room 2nd_Floor opens its close-up by itself, because the player has already looked through the
    // keyhole there.
    if (GetPlace() != place)
        Game().StartMiniAdventure(lock.name, lock.chapter, false);
    ASSERT_TRUE(RunUntil([&] { return GetPlace() == place && IsFree(); }));

    CurrentLevel()->SetHintTimeLeft(0);
    ASSERT_TRUE(krGamePlayMenu::Current()->OnHintPressed());
    const float recharge = CurrentLevel()->GetHintTimeLeft();
    EXPECT_GT(recharge, 0);
    SetClicksTwice(manner == Manner::ByDoubleClicks);
    const auto isOpen = [&] { return profile.GetLocalInt(lock.open, place) > 0; };
    int clicks = 0;
    for (; clicks < 40 && !isOpen(); ++clicks) {
        RunSeconds(1);
        ASSERT_TRUE(RunUntil([&] { return isOpen() || FindSparkles(); }))
            << "No hint is visible after " << clicks << " clicks";
        if (krHintEffect* sparkles = FindSparkles())
            ClickOn(sparkles->GetWorldPosition());
    }
    EXPECT_TRUE(isOpen()) << "The lock is still closed after " << clicks << " clicks";
    RunSeconds(1);
    EXPECT_FALSE(FindSparkles());
    EXPECT_THAT(GetLogProblemsOfPlay(), testing::IsEmpty());
}

INSTANTIATE_TEST_SUITE_P(, HintedLockTest,
                         testing::Combine(testing::ValuesIn(LOCKS),
                                          testing::Values(Manner::ByHand, Manner::ByFinger,
                                                          Manner::ByDoubleClicks)),
                         [](const auto& test) { return NameLock(test.param); });

using HintTest = ChapterPlayer;

TEST_F(HintTest, ShowsItemsAndLocksBeforeStoryPages)
{
    struct Case {
        const char* chapter;
        const char* place;
        std::vector<const char*> done;
        // A global value that is set, or an item that the player has.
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
    SkipIntroduction();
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

TEST_F(HintTest, PointsDownAtTheExitThatLeadsBack)
{
    SkipIntroduction();
    GoTo("Hall", "Mothers");
    for (const bool back : {false, true}) {
        Scene()->ShowHintParticle(back ? Scene()->FindExitBack() : FindModel("zone_hearth"));
        RunSeconds(1);
        EXPECT_EQ(Find("HintArrow") != nullptr, back);
    }
}
