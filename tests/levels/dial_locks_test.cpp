/*
 * Checks the dial locks of two chapters from the player's side: the tests click zones, let game
 * time run, and then read the profile's flags and the models on the screen. A lock's dials react
 * only once its code_found flag is set, and its unlocked flag is the outcome. The parameterized
 * test puts three locks through the same course. The other tests each take one lock and look at
 * its sum rule, its missing dials, its handle or its hints.
 */
#include "scene/Stage.h"
#include "scene/sprites/Sprite.h"
#include "shell/bar/krGamePlayMenu.h"
#include "shell/effects/krHintEffect.h"
#include "support/ShellTest.h"

namespace {
struct Lock {
    const char* chapter;
    const char* place;
    // The lock has two flags: <prefix>_code_found and <prefix>_unlocked.
    const char* prefix;
    // The number of clicks that turn the first dial from position 3 to its lowest position, past the highest
    // one.
    int clicksRound;
    bool closes;
};

class DialLockTest : public ShellTest
{
protected:
    // Goes to a neighbouring place first, so that a second call really leaves the lock and enters
    // it anew. Place names begin with their chapter, as in Mothers_Table, so only the ending is
    // compared.
    void Open(const char* chapter, const char* place)
    {
        GoTo(chapter == std::string("Mothers") ? "Table" : "Entrance", chapter);
        Game().StartMiniAdventure(place, chapter, false);
        ASSERT_TRUE(RunUntil([&] { return GetPlace().ends_with(place); }));
        WaitUntilFree();
    }
    // A clicked dial has its new digit only after 0.2 seconds, so each click waits that long. The
    // pause is also well below the second for which a dial is held in its right position.
    void Turn(const char* zone, int clicks)
    {
        while (clicks-- > 0) {
            ClickOn(zone);
            RunSeconds(0.2f);
        }
    }
    static int GetPosition() { return Profile::Instance().GetLocalInt("lock_digit_zone_button1"); }
    // Returns the name of the node on which a hint sparkles. Empty if there is no hint.
    static std::string GetHintedDial()
    {
        const auto hints = Stage::Instance().GetRoot()->FindChildren<krHintEffect>("*");
        EXPECT_LE(hints.size(), 1u);
        return hints.empty() ? "" : hints.front()->GetParent()->GetName();
    }
    static std::vector<int> GetShownDigits(const char* dial)
    {
        std::vector<int> digits;
        for (int index = 0; index < FindModel(dial)->GetSpriteCount(); ++index) {
            // The top byte is the alpha value, so fully transparent sprites don't count.
            if (FindModel(dial)->GetSprite(index)->GetColor() >> 24)
                digits.push_back(index);
        }
        return digits;
    }
};

class EachDialLock : public DialLockTest, public testing::WithParamInterface<Lock>
{
};
} // namespace

TEST_P(EachDialLock, CanBeTurnedOnceTheCodeIsFoundAndOpensWithIt)
{
    const Lock& lock = GetParam();
    const std::string prefix = lock.prefix;
    Profile& profile = Profile::Instance();
    Open(lock.chapter, lock.place);
    if (FindModel("zone_gap")) {
        ClickZone("zone_gap");
        ClickZone("zone_gap");
    }
    Turn("zone_button1", 1);
    EXPECT_EQ(GetPosition(), 3);

    profile.SetChapterInt(prefix + "_code_found", 1, lock.chapter);
    Turn("zone_button1", lock.clicksRound);
    // Leaving and returning must keep the first dial's position, because the single click on the
    // second dial below has to complete the code.
    Open(lock.chapter, lock.place);
    EXPECT_LE(profile.GetChapterInt(prefix + "_unlocked", lock.chapter), 0);

    Turn("zone_button2", 1);
    EXPECT_EQ(profile.GetChapterInt(prefix + "_unlocked", lock.chapter), 1);
    RunSeconds(2);
    ASSERT_EQ(GetPlace().ends_with(lock.place), !lock.closes);
    if (!lock.closes) {
        EXPECT_TRUE(Scene()->FindAction("lockAction")->IsExecuted());
        Turn("zone_button1", 1);
        // The click above must not have moved the dial. The angle is computed with 3.14, which
        // gives 4.8844 radians; an exact pi would give 4.8869, and the tolerance of 0.0001 would
        // reject it.
        EXPECT_NEAR(FindModel("bg_button1")->GetRotation(), 280 * 3.14f / 180, 1e-4f);
        EXPECT_NEAR(FindModel("bg_button2")->GetRotation(), 240 * 3.14f / 180, 1e-4f);
    }
}

INSTANTIATE_TEST_SUITE_P(, EachDialLock,
                         testing::Values(Lock{"Admissions", "Dials", "dials_lock", 5, true},
                                         Lock{"Admissions", "Mirror_Lock", "mirror_lock", 7, true},
                                         Lock{"Mothers", "Safe", "safe_lock", 7, false}),
                         [](const auto& lock) { return lock.param.place; });

TEST_F(DialLockTest, TheSumOfTheDialsOpensALockWhateverEachOfThemShows)
{
    Profile::Instance().SetChapterInt("safe_lock_code_found", 1, "Mothers");
    Open("Mothers", "Safe");
    // The lock now asks for a sum of 6, and with a bit of -1 neither dial asks for a digit of its
    // own. Two clicks take the first dial from 3 to 5, and the sum is right only after the second.
    Scene()->GetGamePanel()->SetAttributeInt("controlValue", 6);
    for (const char* dial : {"zone_button1", "zone_button2"})
        FindModel(dial)->SetAttributeInt("bit", -1);
    Turn("zone_button1", 1);
    EXPECT_LE(Profile::Instance().GetChapterInt("safe_lock_unlocked", "Mothers"), 0);
    Turn("zone_button1", 1);
    EXPECT_EQ(Profile::Instance().GetChapterInt("safe_lock_unlocked", "Mothers"), 1);
    EXPECT_EQ(GetPosition(), 5) << "opening the lock must not change the player's digits";
}

TEST_F(DialLockTest, TheDialsOnlyTurnOnceBothAreInPlaceAndShowTheirTurn)
{
    Profile::Instance().SetChapterInt("dials_lock_code_found", 1, "Admissions");
    Open("Admissions", "Dials");
    ClickZone("zone_gap");
    Turn("zone_button1", 1);
    EXPECT_THAT(GetShownDigits("bg_button1"), testing::ElementsAre(3));

    ClickZone("zone_gap");
    // Clicked without Turn, to catch the moment between two digits: sprite 8 is shown first, and
    // sprite 4 follows within 0.2 seconds.
    ClickOn("zone_button1");
    EXPECT_THAT(GetShownDigits("bg_button1"), testing::ElementsAre(8));
    RunSeconds(0.2f);
    EXPECT_THAT(GetShownDigits("bg_button1"), testing::ElementsAre(4));
}

TEST_F(DialLockTest, TheMirrorsHandleShowsWhetherItIsOpen)
{
    for (const bool unlocked : {false, true}) {
        Profile::Instance().SetChapterInt("mirror_lock_unlocked", unlocked, "Admissions");
        Open("Admissions", "Mirror_Lock");
        EXPECT_EQ(FindModel("handle open")->IsVisible(), unlocked);
        EXPECT_EQ(FindModel("handle close")->IsVisible(), !unlocked);
    }
}

TEST_F(DialLockTest, AHintShowsTheNextDialUntilTheLockIsOpen)
{
    Profile::Instance().SetChapterInt("safe_lock_code_found", 1, "Mothers");
    Open("Mothers", "Safe");
    CurrentLevel()->SetHintTimeLeft(0);
    ASSERT_TRUE(krGamePlayMenu::Current()->OnHintPressed());
    EXPECT_GT(CurrentLevel()->GetHintTimeLeft(), 0);
    EXPECT_EQ(GetHintedDial(), "zone_button1");
    // Turn the second dial past its right position.
    Turn("zone_button2", 1);
    // The click above reached the right position, which holds the dial for a second. Without this
    // wait the next click would be ignored.
    RunSeconds(1);
    Turn("zone_button2", 1);
    EXPECT_EQ(GetHintedDial(), "zone_button1");

    LeaveCloseUp();
    EXPECT_EQ(GetHintedDial(), "");
    Open("Mothers", "Safe");
    RunSeconds(1.5f);
    EXPECT_EQ(GetHintedDial(), "zone_button1");
    CurrentLevel()->SetHintTimeLeft(0);
    EXPECT_TRUE(krGamePlayMenu::Current()->OnHintPressed());
    EXPECT_EQ(GetHintedDial(), "zone_button1");
    EXPECT_EQ(CurrentLevel()->GetHintTimeLeft(), 0)
        << "The player has already used a hint here, so this one must cost nothing";

    // The player clicks too often. But the dial stays in its right position, 1, until it hasn't been clicked
    // for a second.
    Turn("zone_button1", 14);
    // From 3, the first 7 clicks reach 1. The other 7 come 0.2 seconds apart and are ignored.
    EXPECT_EQ(GetPosition(), 1);
    EXPECT_EQ(GetHintedDial(), "zone_button2");
    RunSeconds(1);
    Turn("zone_button1", 1);
    EXPECT_EQ(GetHintedDial(), "zone_button1");
    // Both dials stand one step past their right positions, and a full turn has 9 steps, so 8
    // clicks bring each of them back.
    Turn("zone_button1", 8);
    Turn("zone_button2", 8);
    EXPECT_EQ(Profile::Instance().GetChapterInt("safe_lock_unlocked", "Mothers"), 1);
    EXPECT_EQ(GetHintedDial(), "");
}
