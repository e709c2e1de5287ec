/*
 * Writes numbers to a profile and reads them back, with and without a lock held, to pin down what
 * a lock delays. While locked, reads give the new value at once, but the saved file keeps the
 * state from before the lock. Locks are counted, so the pending writes are applied when the last
 * one goes, or when ReleaseLocks drops them all. The fixture's current player, reached through
 * Players(), is the state that the steps of a test share.
 */
#include "ProfileTest.h"
#include "game/profile/ProfileLock.h"
#include "platform/System.h"

namespace {
using ProfileValues = ProfileTest;

TEST_F(ProfileValues, EachKindAndScopeHasItsOwnValueLockedOrNot)
{
    Profile& profile = Players();
    // Both passes use the same profile, so each takes its own key; otherwise the second would not
    // start from -1.
    for (const bool locked : {false, true}) {
        const char* key = locked ? "locked" : "free";
        const auto read = [&] {
            // The order matches the setters below. Leaving out the scope means the current one,
            // Gate_Road, while "" is a scope of its own, hence 2 and 3.
            return std::vector{profile.GetGlobalInt(key),          profile.GetLocalInt(key),
                               profile.GetLocalInt(key, ""),       profile.GetLocalInt(key, "Other"),
                               profile.GetChapterInt(key, "Gate"), profile.GetSessionInt(key)};
        };
        profile.SetLocalScope("Gate_Road");
        EXPECT_THAT(read(), testing::Each(-1));
        if (locked)
            profile.Lock(true);
        profile.SetGlobalInt(key, 1);
        profile.SetLocalInt(key, 2);
        profile.SetLocalInt(key, 3, "");
        profile.SetLocalInt(key, 4, "Other");
        profile.SetChapterInt(key, 5, "Gate");
        profile.SetSessionInt(key, 6);
        EXPECT_THAT(read(), testing::ElementsAre(1, 2, 3, 4, 5, 6));
        profile.Lock(false);
        EXPECT_THAT(read(), testing::ElementsAre(1, 2, 3, 4, 5, 6));
        EXPECT_EQ(profile.GetLocalScope(), "Gate_Road");
    }
}

TEST_F(ProfileValues, WithoutALevelOrAPlayerNoValuesAreStored)
{
    Profile& profile = Players();
    // With no chapter named and no level running, the write is dropped and does not end up among
    // the local values either.
    profile.SetChapterInt("a", 1);
    EXPECT_EQ(profile.GetChapterInt("a"), -1);
    EXPECT_EQ(profile.GetLocalInt("a"), -1);

    profile.DeleteCurrentProfile();
    profile.SetGlobalInt("a", 1);
    profile.SetLocalScope("Scope");
    profile.SetLocalInt("a", 1);
    profile.SetSessionInt("a", 1);
    EXPECT_THAT(
        (std::vector{profile.GetGlobalInt("a"), profile.GetLocalInt("a"), profile.GetSessionInt("a")}),
        testing::Each(-1));
    EXPECT_FALSE(profile.Save());
}

TEST_F(ProfileValues, TheFileHoldsTheStateBeforeALockedAction)
{
    Players().SetGlobalInt("mark", 1);
    Players().Lock(true);
    // Two locks and one unlock leave one lock, so Save refuses and the restart finds 1, not 2.
    Players().Lock(true);
    Players().SetGlobalInt("mark", 2);
    Players().Lock(false);
    EXPECT_FALSE(Players().Save());
    ASSERT_TRUE(Restart());
    EXPECT_EQ(GetMark(), 1);
}

TEST_F(ProfileValues, APendingWriteKeepsItsScopeAndTheLastOneWins)
{
    Profile& profile = Players();
    profile.Lock(false);
    profile.SetLocalScope("First");
    profile.Lock(true);
    ASSERT_TRUE(profile.IsLocked()) << "an extra unlock must not cancel the next lock";
    profile.SetLocalInt("a", 1);
    profile.SetLocalInt("a", 2);
    // The pending write belongs to the scope that was current when it was made, not to the one
    // current at release.
    profile.SetLocalScope("Second");
    profile.ReleaseLocks();
    EXPECT_EQ(profile.GetLocalInt("a", "First"), 2);
    EXPECT_EQ(profile.GetLocalInt("a"), -1);
}

TEST_F(ProfileValues, PendingWritesCanBeDiscardedAndNeverReachAnotherPlayer)
{
    Players().SetGlobalInt("mark", 1);
    Players().Lock(true);
    Players().SetGlobalInt("mark", 2);
    Players().SetSessionInt("mark", 2);
    Players().DiscardPending();
    EXPECT_EQ(GetMark(), 1);
    EXPECT_EQ(Players().GetSessionInt("mark"), 2);

    // This write is still pending when the player changes. The unlock must then give 3 to neither
    // player: the new one has no mark, and the first keeps 1.
    Players().SetGlobalInt("mark", 3);
    Players().CreateProfile(u"next");
    EXPECT_TRUE(Players().IsLocked());
    Players().Lock(false);
    EXPECT_EQ(GetMark(), -1);
    EXPECT_EQ(GetMarkOf(0), 1);
}

TEST_F(ProfileValues, RevertingOnlyUndoesAnUnfinishedActionEvenIfTheDiskIsFull)
{
    enum class Disk { Usual, Full, WithoutHisFile };
    const char* const names[] = {"usual disk", "full disk", "full disk and deleted file"};
    for (const Disk disk : {Disk::Usual, Disk::Full, Disk::WithoutHisFile}) {
        SCOPED_TRACE(names[static_cast<int>(disk)]);
        std::optional<FullDisk> full;
        if (disk != Disk::Usual)
            full.emplace();
        if (disk == Disk::WithoutHisFile)
            System::DeleteFile(folder.Path(FileOf(u"abc")));
        const int mark = GetMark() + 1;
        Players().SetGlobalInt("mark", mark);
        // The inventory is changed on both sides of Lock, so getting "key" back shows that the
        // state was captured as the lock was taken.
        RecordWithInventory::inventory = "key";
        Players().Lock(true);
        RecordWithInventory::inventory = "";
        Players().SetGlobalInt("mark", 100);
        Players().SetSessionInt("replay", 1);
        EXPECT_TRUE(Players().RevertToSaved());
        Players().ReleaseLocks();
        EXPECT_EQ(RecordWithInventory::inventory, "key");
        EXPECT_EQ(GetMark(), mark);
        EXPECT_EQ(Players().GetSessionInt("replay"), 1);
    }
}

TEST_F(ProfileValues, AProfileLockIsReleasedOnceAndNeverReleasesAnotherLock)
{
    {
        ProfileLock lock;
        lock.Acquire();
        lock.Acquire();
        EXPECT_TRUE(Players().IsLocked());
    }
    EXPECT_FALSE(Players().IsLocked());

    // The count goes 1, 0, 1 for the first three calls. The lock of stale is already gone, so its
    // Release must leave the 1 alone; released then goes to 2 and back to 1 just once.
    ProfileLock stale, released;
    stale.Acquire();
    Players().ReleaseLocks();
    Players().Lock(true);
    stale.Release();
    released.Acquire();
    released.Release();
    released.Release();
    EXPECT_TRUE(Players().IsLocked());
}
} // namespace
