/*
 * Checks how achievements are unlocked, counted, saved and announced. Unlock and AddProgress
 * change the profile and return the score gained; their last argument decides whether a
 * notification is queued. Saving and showing notifications happen in later frames, so the tests
 * run frames before they look at either. Many checks rely on AllAchievements, whose counter rises
 * with each achievement that is unlocked.
 */
#include "AchievementTest.h"
#include "support/Allocations.h"

namespace {
// Other code may save too, so tests compare this count before and after a step instead of
// expecting a fixed number.
int CountSaves(const std::vector<std::string>& log)
{
    return static_cast<int>(
        std::ranges::count_if(log, [](const std::string& line) { return line.starts_with("Save Common"); }));
}

TEST_F(AchievementTest, AnUnlockCountsOnceAndIsSaved)
{
    EXPECT_EQ(Achievements().Unlock("FirstNight", 4, false), 10);
    // A repeated unlock gives no score and must not replace the level number: 4 is still stored
    // below.
    EXPECT_EQ(Achievements().Unlock("FirstNight", 5, false), 0);
    EXPECT_TRUE(HasLogged("[VxLog]: !achievement('FirstNight')"));
    Profile& profile = Profile::Instance();
    RunFrames();
    // Going back to the saved state drops whatever was not written, so the values below prove that
    // the frame has saved them.
    profile.RevertToSaved();
    EXPECT_EQ(profile.GetGlobalInt("ach_FirstNight"), 1);
    EXPECT_EQ(profile.GetGlobalInt("ach_lvl_FirstNight"), 4);
    EXPECT_EQ(profile.GetGlobalInt("ach_AllAchievements_val"), 1);
    EXPECT_THAT(Achievements().CollectNew(4), testing::ElementsAre(&Get("FirstNight")));
    EXPECT_FALSE(Achievements().HasPendingNotifications());

    // The unlocked state belongs to the player, so the same Achievement object must be locked
    // again in a fresh profile.
    profile.CreateDefaultProfile();
    EXPECT_FALSE(Get("FirstNight").IsUnlocked());
}

TEST_F(AchievementTest, ACounterUnlocksAtItsThresholdAndContinuesToCount)
{
    // Finder1 needs three steps: the third returns its score of 5, and the fourth still raises the
    // counter to 4 but gives nothing.
    for (const int score : {0, 0, 5, 0})
        EXPECT_EQ(Achievements().AddProgress("Finder1", 1, true), score);
    EXPECT_TRUE(Achievements().CheckState("Finder1", true, 4));
    EXPECT_TRUE(Achievements().CheckState("AllAchievements", false, 1));
    EXPECT_TRUE(HasLogged("Achievement:: Finder1, value = 4"));
    // Adding INT_MAX to 4 would overflow, so the counter must stop at the largest value.
    Achievements().AddProgress("Finder1", INT_MAX, true);
    EXPECT_EQ(Get("Finder1").GetValue(), INT_MAX);
}

TEST_F(AchievementTest, DisabledOrHiddenAchievementsNeitherUnlockNorCount)
{
    Add("Off", "add_score='1'", "0");
    Add("Hidden", "add_score='1' hide='1' group='Finder' group_num='1'");
    // FirstNight exists already, so this second definition must be ignored: its score stays 10 and
    // it is not counted twice.
    Add("FirstNight", "add_score='99'");
    for (const char* name : {"Off", "Hidden", "Unknown"}) {
        EXPECT_EQ(Achievements().Unlock(name, 0, true), 0);
        EXPECT_EQ(Achievements().AddProgress(name, 1, true), 0);
    }
    EXPECT_TRUE(Achievements().CheckState("Hidden", false, 1));
    EXPECT_TRUE(Achievements().CheckState("Finder1", false, 0));
    EXPECT_TRUE(Achievements().CheckState("AllAchievements", false, 0));
    // The six achievements of the examples and "Hidden", which is enabled although it can't be
    // unlocked. "Off" is left out.
    EXPECT_EQ(Achievements().GetEnabledCount(), 7);
    EXPECT_EQ(Get("FirstNight").score, 10);

    // Finder3 takes Finder1 and Finder2 with it, which makes three. "Hidden" is in the same group
    // but must not make it four.
    Achievements().Unlock("Finder3", 0, true);
    EXPECT_TRUE(Achievements().CheckState("AllAchievements", false, 3));
}

TEST_F(AchievementTest, TheLastStepUnlocksItsGroupAndAllWithOneSave)
{
    Achievements().Unlock("FirstNight", 0, false);
    Achievements().Unlock("Stowaway", 0, false);
    const int saves = CountSaves(GetLog());
    // One step of 30 unlocks Finder3, which brings in Finder1 and Finder2. With the two from above
    // this makes five, so AllAchievements unlocks as the sixth.
    Achievements().AddProgress("Finder3", 30, true);
    EXPECT_EQ(CountSaves(GetLog()), saves)
        << "The code that reported the progress must be able to finish before the save";
    RunFrames(2);
    EXPECT_EQ(CountSaves(GetLog()), saves + 1);
    EXPECT_TRUE(Achievements().CheckState("Finder1", true, 0));
    EXPECT_TRUE(Achievements().CheckState("AllAchievements", true, 6))
        << "AllAchievements must count itself too";

    RunFrames();
    // The whole group gets one notification, that of its highest member. Finder1 and Finder2 are
    // not announced separately.
    EXPECT_EQ(GetText(Find("AchievementNotification"), "name"), u"ID_FINDER3");
    EXPECT_EQ(GetStars(Find("AchievementNotification")), "***");
    // A notification stays for about three seconds, so after 3.2 the next one in the queue is on
    // the screen.
    RunSeconds(3.2f);
    EXPECT_EQ(GetText(Find("AchievementNotification"), "name"), u"ID_ALL");
    EXPECT_EQ(GetStars(Find("AchievementNotification")), "");
    RunSeconds(3.2f);
    EXPECT_FALSE(Achievements().HasPendingNotifications());
}

TEST_F(AchievementTest, FrequentQueriesAllocateNothing)
{
    Profile& profile = Profile::Instance();
    const auto play = [&] {
        // The names are too long for the buffer inside a std::string, so any temporary string made
        // from them would show up as an allocation.
        Achievements().Unlock("AllAchievements", 0, false);
        profile.SetLocalInt("a_key_too_long_for_a_short_string", 1, "a_scope_too_long_for_a_short_string");
        return profile.GetLocalInt("a_key_too_long_for_a_short_string",
                                   "a_scope_too_long_for_a_short_string");
    };
    for (const bool locked : {false, true}) {
        profile.Lock(locked);
        // The first round may allocate, because it unlocks the achievement and creates the key.
        // Only the repetition is measured, once for each state of the lock.
        play();
        const long before = CountAllocations();
        EXPECT_EQ(play(), 1);
        EXPECT_EQ(CountAllocations(), before);
    }
}

TEST_F(AchievementTest, ANotificationWaitsDuringAPauseAndAClickOnItReachesThePanelBelow)
{
    Open("Behind",
         R"(<PanelControl type="Button" mdl_idx="box" x="450" y="20"><Action name="close"/></PanelControl>)");
    Achievements().Unlock("Finder2", 0, true);
    RunFrames();
    EXPECT_EQ(GetStars(Find("AchievementNotification")), "**.");
    App::SetPause(true);
    // The pause is longer than a notification's whole time, so the notification would be gone if
    // its clock had kept running. The click that follows misses it and must not close it either.
    RunSeconds(4);
    App::SetPause(false);
    Click(100, 300);
    ASSERT_TRUE(IsOpen("AchievementNotification"));

    // This point lies on the notification and on the button beneath it. One click must close both
    // panels.
    Click(460, 30);
    RunFrames(2);
    EXPECT_FALSE(Achievements().HasPendingNotifications());
    EXPECT_FALSE(IsOpen("Behind"));
}

TEST_F(AchievementTest, ANotificationClosedByATravelReturnsForItsRemainingTime)
{
    Achievements().Unlock("FirstNight", 0, true);
    Achievements().Unlock("Stowaway", 0, true);
    // Each round uses up one second. With the 0.8 seconds below, 2.8 have passed and the first
    // notification is still due; at 3.2 it is over. If a return started its time again, FirstNight
    // would still be shown then.
    for (const bool animate : {false, true}) {
        RunSeconds(1);
        PanelManager::Instance().CloseAllPanels(animate);
        EXPECT_TRUE(Achievements().HasPendingNotifications())
            << "the notification must stay pending, because the end of an act waits for it";
    }
    RunSeconds(0.8f);
    EXPECT_EQ(GetText(Find("AchievementNotification"), "name"), u"ID_FIRST_NIGHT");
    RunSeconds(0.4f);
    EXPECT_EQ(GetText(Find("AchievementNotification"), "name"), u"ID_STOWAWAY");

    // Lock "Stowaway" again, as if the player's profile had gone back to an earlier state. Its notification
    // must not return.
    Profile::Instance().SetGlobalInt("ach_Stowaway", 0);
    PanelManager::Instance().CloseAllPanels(false);
    RunFrames(2);
    EXPECT_FALSE(Achievements().HasPendingNotifications());
}

TEST_F(AchievementTest, AchievementsShownInTheWindowCountAsSeen)
{
    Achievements().Unlock("FirstNight", 0, true);
    Achievements().Unlock("Stowaway", 0, true);
    // Only Stowaway is marked as posted, so the icon must be hidden in the first window and
    // visible in the second.
    Get("Stowaway").MarkPosted();
    Achievements().ShowWindow("FirstNight");
    EXPECT_FALSE(Achievements().HasPendingNotifications());
    EXPECT_EQ(GetText(Find("AchievementWindow"), "description"), u"ID_FIRST_NIGHT_TEXT");
    EXPECT_FALSE(Find("fb_icon")->IsVisible());
    // An achievement counts as seen when its window closes or shows another one, not when it
    // opens.
    EXPECT_FALSE(Get("FirstNight").IsSeen());

    Achievements().ShowWindow("Stowaway");
    RunFrames();
    EXPECT_TRUE(Get("FirstNight").IsSeen());
    EXPECT_TRUE(Find("fb_icon")->IsVisible());
    Achievements().CloseWindow();
    RunFrames();
    EXPECT_TRUE(Get("Stowaway").IsSeen());
    EXPECT_FALSE(Find("AchievementWindow"));
}

TEST_F(AchievementTest, LoadingAgainDropsAllReferencesToTheOldAchievements)
{
    Achievements().ShowWindow("FirstNight");
    Achievements().Unlock("Stowaway", 0, true);
    // Loading destroys the achievements while the window and the queue still refer to them. The
    // frames and CloseWindow must then run without touching the old objects.
    Achievements().Load();
    RunFrames(2);
    Achievements().CloseWindow();
    EXPECT_FALSE(Achievements().Find("FirstNight"));
    EXPECT_FALSE(Achievements().HasPendingNotifications());
}
} // namespace
