/*
 * Checks what happens to the players' games when players are added, renamed, selected and deleted,
 * and how their scores are ranked. The tests give players different marks, so a later look at the
 * mark tells whose game is loaded. The fsync defined here stands in for that of the C library, so
 * BusyDisk can hold up such calls, whichever thread makes them. The two flags connect the test
 * with those threads and are therefore atomic.
 */
#include "ProfileTest.h"
#include "platform/System.h"

#include <atomic>
#include <chrono>
#include <thread>

#include <sys/syscall.h>
#include <unistd.h>

namespace {
std::atomic<bool> isDiskBusy = false;
std::atomic<bool> hadToWait = false;

// While this object exists, fsync waits, as if the disk were busy. If it has waited for ten seconds, it
// continues, and sets `hadToWait`.
class BusyDisk
{
public:
    BusyDisk()
    {
        // This must come first: with a leftover true, an fsync that starts right after the next
        // line wouldn't wait.
        hadToWait = false;
        isDiskBusy = true;
    }
    ~BusyDisk() { isDiskBusy = false; }
    BusyDisk(const BusyDisk&) = delete;
    BusyDisk& operator=(const BusyDisk&) = delete;
};
} // namespace

extern "C" int fsync(int file)
{
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
    // Once the ten seconds are over, the flag lets later calls through as well, so a test that
    // depends on the disk fails instead of hanging.
    while (isDiskBusy && !hadToWait) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        hadToWait = std::chrono::steady_clock::now() > end;
    }
    // Asks the kernel directly, because a call of fsync would end up in this function again.
    return static_cast<int>(syscall(SYS_fsync, file));
}

namespace {
using testing::ElementsAre;
using ProfilePlayers = ProfileTest;

TEST_F(ProfilePlayers, NamesOfAnyLettersHaveGamesOfTheirOwn)
{
    const std::u16string names[] = {u"ABC", u"Zoë", u"Жанна", u"../%s/\"", u"夜\U0001F56F", u""};
    int mark = 0;
    for (const std::u16string& name : names)
        AddPlayer(name, ++mark);
    ASSERT_TRUE(Restart());
    // Index 0 belongs to the fixture's own player, so the player at index i has mark i, the name
    // at i - 1, and the id i + 1. For "ABC" these are 1, 0 and 2.
    for (int i = 1; i <= mark; ++i) {
        EXPECT_EQ(GetMarkOf(i), i);
        EXPECT_EQ(*Players().GetCurrentName(), names[i - 1]);
        EXPECT_EQ(Players().GetCurrentPlayerId(), i + 1);
    }
    EXPECT_EQ(Players().SelectProfile(mark + 1), Profile::FAILED);
    EXPECT_EQ(GetMark(), mark);
}

TEST_F(ProfilePlayers, ANameWhoseFileNameIsTakenIsNotFree)
{
    AddPlayer(u"Goreza", 1);
    AddPlayer(u"Player1", 2);
    AddPlayer(u"Player3", 3);
    EXPECT_EQ(Players().GetDefaultName(), u"Player2");
    // ProfileExists() ignores upper and lower case, but PLAYER1 is still free, as it gives another
    // file name than Player1.
    EXPECT_TRUE(Players().ProfileExists(u"PLAYER1"));
    EXPECT_TRUE(Players().IsNameFree(u"PLAYER1"));
    EXPECT_FALSE(Players().ProfileExists(u"Player"));
    AddPlayer(u"player2", 4);
    EXPECT_EQ(Players().GetDefaultName(), u"Player4") << "Player2 would be refused, because player2 exists";

    ASSERT_EQ(Profile::MakeFileName(u"Tupavi"), "bad6123d");
    EXPECT_FALSE(Players().IsNameFree(u"Tupavi"));
    EXPECT_TRUE(Players().ProfileExists(u"Tupavi"));
    EXPECT_FALSE(Players().RenameProfile(u"Tupavi"));
    EXPECT_FALSE(Players().RenameProfile(u"Player3"));
    // Tupavi has the same file name as Goreza. Creating it must not start a new game over Goreza's
    // file, but selects Goreza, whose mark is 1.
    EXPECT_EQ(Players().CreateProfile(u"Tupavi"), Profile::NAME_EXISTED);
    EXPECT_EQ(GetMark(), 1);
    EXPECT_EQ(Players().GetProfileCount(), 5);
}

TEST_F(ProfilePlayers, AChangeOfPlayerLosesNothing)
{
    RecordWithInventory::inventory = "key";
    Players().CreateProfile(u"second");
    EXPECT_EQ(RecordWithInventory::inventory, "");
    RecordWithInventory::inventory = "lamp";
    // The player is already loaded, so the unsaved "lamp" must not be replaced by what is in the
    // file.
    Players().LoadCurrentProfile();
    EXPECT_EQ(RecordWithInventory::inventory, "lamp");
    Players().SelectProfile(0);
    EXPECT_EQ(RecordWithInventory::inventory, "key");
}

TEST_F(ProfilePlayers, RenamingKeepsTheGameAndDoesNotOverwriteAnOldFile)
{
    folder.Write(FileOf(u"new"), "somebody's");
    Players().SetGlobalInt("mark", 1);
    folder.Write(FileOf(u"new") + ".last", "somebody's copy");
    ASSERT_TRUE(Players().RenameProfile(u"new"));
    EXPECT_EQ(folder.Read(FileOf(u"new") + ".bad"), "somebody's");
    EXPECT_EQ(folder.Read(FileOf(u"new") + ".last.bad"), "somebody's copy");
    ASSERT_TRUE(Restart());
    EXPECT_FALSE(Exists(FileOf(u"abc")));
    EXPECT_THAT(GetNames(), ElementsAre(u"new"));
    EXPECT_EQ(GetMark(), 1);

    // With a folder in its place, the shared file can't be written. The rename must then be
    // undone: the list keeps the old name, and no file of the new name remains.
    System::DeleteFile(Players().GetCommonPath());
    System::CreateFolder(Players().GetCommonPath());
    EXPECT_FALSE(Players().RenameProfile(u"newer"));
    EXPECT_THAT(GetNames(), ElementsAre(u"new"));
    Profile::Destroy();
    EXPECT_TRUE(Exists(FileOf(u"new")));
    EXPECT_FALSE(Exists(FileOf(u"newer")));
}

TEST_F(ProfilePlayers, ChangesOfPlayersDoNotWaitForTheDisk)
{
    AddPlayer(u"second", 2);
    {
        const BusyDisk busy;
        // The name of a renamed or deleted player can be used again at once. A new player of that name starts
        // without progress.
        ASSERT_TRUE(Players().RenameProfile(u"renamed"));
        EXPECT_TRUE(Exists(FileOf(u"second")))
            << "the old file must be kept, because a power cut could still empty the new one";
        AddPlayer(u"second", 3);
        Players().SelectProfile(0);
        EXPECT_EQ(Players().DeleteCurrentProfile(), Profile::DELETED);
        Players().CreateProfile(u"abc");
        EXPECT_EQ(GetMark(), -1);
        Players().SetGlobalInt("mark", 4);
        // Index 1 is now the later "second", with mark 3. Its deletion makes "abc" current, with
        // mark 4, and the rename gives that player the name that has just become free.
        Players().SelectProfile(1);
        EXPECT_EQ(Players().DeleteCurrentProfile(), Profile::DELETED);
        ASSERT_TRUE(Players().RenameProfile(u"second"));
        AddPlayer(u"last", 5);
        EXPECT_EQ(Players().DeleteCurrentProfile(), Profile::DELETED);
    }
    // Start once with the files, and once with only their copies.
    for (int start = 0; start < 2; ++start) {
        ASSERT_TRUE(Restart());
        EXPECT_THAT(GetNames(), ElementsAre(u"renamed", u"second"));
        EXPECT_EQ(GetMarkOf(0), 2);
        EXPECT_EQ(GetMarkOf(1), 4);
        Profile::Destroy();
        EXPECT_FALSE(Exists(FileOf(u"abc")) || Exists(FileOf(u"last")));
        // Empties the files but not their copies, so the second start has to get the same players
        // from the copies.
        for (const char16_t* name : {u"renamed", u"second"})
            folder.Write(FileOf(name), "");
    }
    // The disk was busy until the end of the block above, so a change that waited for it could
    // have gone on only after the ten seconds, with this flag set.
    EXPECT_FALSE(hadToWait);
}

TEST_F(ProfilePlayers, DeletingAPlayerSelectsTheNextAndLeavesNoFiles)
{
    AddPlayer(u"second", 2);
    AddPlayer(u"third", 3);
    Players().SelectProfile(1);
    EXPECT_EQ(Players().DeleteCurrentProfile(), Profile::DELETED);
    EXPECT_EQ(GetMark(), 3);
    ASSERT_TRUE(Restart());
    EXPECT_THAT(GetNames(), ElementsAre(u"abc", u"third"));
    // The third player was current and the last in the list, so there is no next one and the
    // selection goes back to index 0.
    EXPECT_EQ(Players().DeleteCurrentProfile(), Profile::DELETED);
    EXPECT_EQ(Players().GetCurrentIndex(), 0);
    EXPECT_EQ(Players().DeleteCurrentProfile(), Profile::DELETED_LAST);
    EXPECT_EQ(Players().GetUnique(), nullptr);
    EXPECT_EQ(Players().DeleteCurrentProfile(), Profile::FAILED);
    EXPECT_FALSE(Players().RenameProfile(u"nobody"));

    EXPECT_FALSE(Restart());
    EXPECT_THAT(System::ListFiles(folder.Path("Profiles")),
                testing::Each(testing::StartsWith(Players().GetCommonPath())));
    EXPECT_THAT(GetErrors(), testing::IsEmpty());
    Players().CreateProfile(u"third");
    EXPECT_EQ(GetMark(), -1);
    // The ids 1 to 3 were used before, and must not return even though the list was empty.
    EXPECT_EQ(Players().GetCurrentPlayerId(), 4);
}

TEST_F(ProfilePlayers, EachPlayerKeepsTheirBestScore)
{
    ProfileScores& scores = Common().GetScores();
    EXPECT_FALSE(scores.AddScore("Unknown", 1));
    scores.AddEntry("Mode1", u"nobody", 0);
    scores.AddEntry("Mode1", u"champion", 50);
    EXPECT_EQ(scores.GetPlayerRank("Mode1"), -1);
    // The entry "nobody" has no points, so it doesn't count for the rank.
    scores.AddScore("Mode1", 0);
    // Ranks start at 0, which belongs to the champion with 50 points.
    EXPECT_EQ(scores.GetPlayerRank("Mode1"), 1);
    scores.AddScore("Mode1", 70);
    scores.AddScore("Mode1", 10);
    Players().CreateProfile(u"second");
    scores.AddScore("Mode1", 70);
    EXPECT_THAT(scores.GetNames("Mode1"), ElementsAre(u"abc", u"second", u"champion"));
    EXPECT_EQ(scores.GetTableSize("Mode1"), 4);

    Players().Save();
    Restart();
    // The champion and "nobody" aren't players in the list, so their entries are gone after the
    // restart. The equal scores keep the order in which they were reached.
    EXPECT_THAT(Common().GetScores().GetEntries("Mode1"),
                ElementsAre(testing::FieldsAre(70, u"abc", 1), testing::FieldsAre(70, u"second", 2)));
}

TEST_F(ProfilePlayers, AFullScoreTableDropsItsLowest)
{
    ProfileScores& scores = Common().GetScores();
    for (int score = 1; score <= 100; ++score)
        scores.AddEntry("Mode1", u"filler", score);
    EXPECT_EQ(scores.GetTableSize("Mode1"), 99);
    // The table holds 99 entries, so the score of 1 has already been dropped. The 1000 now pushes
    // out the 2, which leaves 3 as the lowest.
    scores.AddScore("Mode1", 1000);
    EXPECT_EQ(scores.GetTableSize("Mode1"), 99);
    EXPECT_EQ(scores.GetEntries("Mode1").back().score, 3);
}
} // namespace
