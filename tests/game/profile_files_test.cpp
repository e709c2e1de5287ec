/*
 * Checks the files that keep the players' progress: their exact bytes, and what is left of the
 * progress after damage, a power cut, a full disk or a kill. A test saves, changes the files on
 * the disk, and calls Restart() to load them anew; then it compares names, marks, errors and the
 * bytes that remain. The expected bytes are put together by hand from the small functions at the
 * top, so a change of the format can't go unnoticed. The profile has to be destroyed before its
 * files are changed, because a thread may still be writing copies.
 */
#include "ProfileTest.h"
#include "core/Log.h"
#include "platform/System.h"
#include "support/Checksum.h"

#include <atomic>
#include <random>

#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

namespace {
using testing::Each;
using testing::ElementsAre;
using testing::ElementsAreArray;
using testing::EndsWith;
using testing::IsEmpty;
using testing::Not;
using namespace std::string_literals;

const std::string COMMON = "Profiles/common.dat";

// Returns five bytes: the tag, then the number in the byte order of the machine. On a
// little-endian one, Tagged(2, 7) gives 02 07 00 00 00.
std::string Tagged(char tag, std::uint32_t number)
{
    return tag + std::string(reinterpret_cast<const char*>(&number), sizeof number);
}

std::string Int(int number)
{
    return Tagged(1, static_cast<std::uint32_t>(number));
}

// Takes an int, so that a test can write -1 for 0xFFFFFFFF.
std::string UInt(int number)
{
    return Tagged(2, static_cast<std::uint32_t>(number));
}

std::string Text(const std::string& text)
{
    return Tagged(3, static_cast<std::uint32_t>(text.size())) + text;
}

// Three letters of two bytes each. The suffix `s` keeps the zeros, while a plain literal would end
// at the first one when it becomes a string.
const std::string ABC = Tagged(4, 3) + "a\0b\0c\0"s;
const std::string SETTINGS = Tagged(6, 0x3F800000) + Tagged(6, 0x3F800000) + UInt(0) + UInt(0) + UInt(0);

class ProfileFiles : public ProfileTest
{
protected:
    // Replaces the file and its copy.
    void Replace(const std::string& name, const std::string& bytes) const
    {
        Profile::Destroy();
        // The copy must get the same bytes, or the profile would continue with it and the damage
        // would have no effect.
        for (const std::string& each : {name, SpareCopies::GetPath(name)})
            folder.Write(each, bytes);
    }
    void Damage(const std::string& name) const
    {
        std::string bytes = folder.Read(name);
        // Flips one bit in the middle, so the length stays right and just the content disagrees
        // with the checksum.
        bytes[bytes.size() / 2] ^= 1;
        Replace(name, bytes);
    }
    static void Fill(int count, int value)
    {
        for (int i = 0; i < count; ++i)
            Players().SetLocalInt("value" + std::to_string(i), value, "Scope");
    }
};

TEST_F(ProfileFiles, TheFormatOfAPlayersFileHasNotChanged)
{
    Players().SetGlobalInt("a", -1);
    Players().SetGlobalInt("B", 7);
    Players().SetLocalScope("Here");
    Players().SetLocalInt("k", 3, "Away");
    Players().SetSessionInt("s", 1);
    RecordWithInventory::inventory = "key";
    ASSERT_TRUE(Players().Save());
    const std::string bytes = folder.Read("Profiles/10dfc93e.prf");
    // Names are in byte order, so "B" (66) comes before "a" (97), and "Away" before "Here". The
    // first "Here" is the current scope. It appears again in the list of two scopes with 0 values,
    // because nothing was set in it. The session value "s" isn't in the file, and the inventory
    // comes last.
    EXPECT_EQ(bytes, WithChecksum(UInt(1) + UInt(0) + "\1SRAV" + UInt(2) + Text("B") + UInt(7) + Text("a") +
                                  UInt(-1) + Text("Here") + UInt(2) + Text("Away") + UInt(1) + Text("k") +
                                  UInt(3) + Text("Here") + UInt(0) + Text("key")));
    EXPECT_EQ(Profile::MakeFileName(u""), "0");

    ASSERT_TRUE(Restart());
    EXPECT_EQ(Players().GetSessionInt("s"), -1);
    // Saving what has just been loaded must give the same bytes, which shows that loading loses
    // nothing.
    ASSERT_TRUE(Players().Save());
    EXPECT_EQ(folder.Read("Profiles/10dfc93e.prf"), bytes);
}

TEST_F(ProfileFiles, TheFormatOfTheSharedFileHasNotChanged)
{
    const auto file = [](int current) {
        return WithChecksum(UInt(6) + Int(1) + UInt(9) + ABC + SETTINGS + UInt(5) + UInt(77) + UInt(current) +
                            UInt(1) + ABC + Int(4) + UInt(1) + ABC + UInt(500) + UInt(1) + UInt(0));
    };
    folder.Write(COMMON, file(3));
    ASSERT_TRUE(Restart());
    EXPECT_EQ(Players().GetOnlineId(), 77);
    EXPECT_EQ(Common().launches, 4);
    ASSERT_TRUE(Players().Save());
    EXPECT_EQ(folder.Read(COMMON), file(0)) << "an index outside the list must become 0";
    Players().CreateProfile(u"new");
    EXPECT_EQ(Players().GetCurrentPlayerId(), 5);
}

TEST_F(ProfileFiles, ADamagedFileOfAnotherPlayerDoesNotAffectTheCurrentOne)
{
    AddPlayer(u"second", 2);
    AddPlayer(u"third", 3);
    Damage(FileOf(u"abc"));
    const std::string damaged = folder.Read(FileOf(u"abc"));
    ASSERT_TRUE(Restart());
    EXPECT_THAT(GetErrors(), IsEmpty());
    EXPECT_THAT(GetNames(), ElementsAre(u"second", u"third"));
    EXPECT_EQ(GetMark(), 3);
    EXPECT_EQ(folder.Read(FileOf(u"abc") + ".bad"), damaged);
}

TEST_F(ProfileFiles, TheLossOfTheCurrentPlayerIsReportedOnce)
{
    AddPlayer(u"second", 2);
    Damage(FileOf(u"second"));
    EXPECT_TRUE(Restart());
    EXPECT_THAT(GetErrors(), ElementsAre(PROFILE_ERROR_PLAYER));
    EXPECT_THAT(GetNames(), ElementsAre(u"abc"));

    for (const std::string& name : {FileOf(u"abc"), SpareCopies::GetPath(FileOf(u"abc"))})
        System::DeleteFile(folder.Path(name));
    EXPECT_FALSE(Restart());
    EXPECT_THAT(GetErrors(), ElementsAre(PROFILE_ERROR_PLAYER));
    EXPECT_FALSE(Restart());
    EXPECT_THAT(GetErrors(), IsEmpty()) << "an empty list must not be reported as damage";
}

TEST_F(ProfileFiles, APlayersFileThatCantBeUsedIsNeverWrittenOver)
{
    const std::string values = "\1SRAV" + UInt(1) + Text("mark") + UInt(9) + Text("") + UInt(0);
    // Apart from the first, these files have a correct checksum, so the content itself has to be
    // refused. The last one announces 4294967295 values and ends there.
    const std::string files[] = {
        "short",
        WithChecksum(UInt(40) + UInt(0) + Int(1234)),
        // In this file, the game's part was written by another version.
        WithChecksum(UInt(41) + UInt(0) + values + Int(5)),
        WithChecksum(UInt(42) + UInt(0) + "\1SRAV" + UInt(-1)),
    };
    const std::string name = FileOf(u"abc");
    for (const std::string& bytes : files) {
        Replace(name, bytes);
        EXPECT_FALSE(Restart());
        EXPECT_THAT(GetErrors(), ElementsAre(PROFILE_ERROR_PLAYER));
        EXPECT_EQ(Players().GetCurrentIndex(), -1);
        EXPECT_THAT(GetNames(), ElementsAre(u"abc"));

        EXPECT_EQ(Players().SelectProfile(0), Profile::FAILED);
        EXPECT_EQ(Players().SelectProfile(0), Profile::FAILED);
        // The third file contains mark 9, so -1 shows that nothing stays behind from a file that
        // was read in part.
        EXPECT_EQ(GetMark(), -1);
        // The files other than the first begin with the ids 40, 41 and 42, which must not be given
        // out again. No id can be read from "short".
        EXPECT_GT(Players().GetCurrentPlayerId(), bytes == "short" ? 1 : 40);
        EXPECT_EQ(folder.Read(name), bytes);

        // The first save moves the unusable file aside. The second finds a good file, which must
        // stay where it is, so there is no second ".bad" file.
        EXPECT_TRUE(Players().Save());
        EXPECT_TRUE(Players().Save());
        EXPECT_EQ(folder.Read(name + ".bad"), bytes);
        EXPECT_FALSE(Exists(name + ".2.bad"));
        System::DeleteFile(folder.Path(name + ".bad"));
    }
}

TEST_F(ProfileFiles, WithoutTheSharedFilePlayersFindTheirGamesByTheirNames)
{
    AddPlayer(u"Player1", 2);
    AddPlayer(u"third", 3);
    const std::string whole = folder.Read(COMMON);
    const std::string content = whole.substr(0, whole.size() - 4);
    // Three of these have a correct checksum: one with 2 instead of the leading number (tag and
    // number take 5 bytes), one that lacks its last byte, and one with an impossible count. In the
    // last, the content is whole but the four bytes of the checksum are wrong.
    const std::string files[] = {
        WithChecksum(UInt(2) + content.substr(5)),
        WithChecksum(content.substr(0, content.size() - 1)),
        WithChecksum(UInt(6) + Int(INT_MAX)),
        content + "crc?",
    };
    for (const std::string& bytes : files) {
        Replace(COMMON, bytes);
        EXPECT_FALSE(Restart());
        EXPECT_THAT(GetErrors(), ElementsAre(PROFILE_ERROR_COMMON));
        EXPECT_THAT(GetNames(), IsEmpty());
        // The default name is Player1, whose file is still there. The new entry must therefore
        // take over that game, with its mark 2 and its id 2.
        Players().CreateDefaultProfile();
        EXPECT_EQ(GetMark(), 2);
        EXPECT_EQ(Players().GetCurrentPlayerId(), 2);
        EXPECT_EQ(folder.Read(COMMON + ".bad"), bytes);
        System::DeleteFile(folder.Path(COMMON + ".bad"));
    }
    Players().CreateProfile(u"new");
    EXPECT_EQ(Players().GetCurrentPlayerId(), 4)
        << "the third player hasn't returned yet, so their id must stay reserved";
}

TEST_F(ProfileFiles, ThePlayerIsSavedEvenWhenTheSharedFileIsnt)
{
    // A folder in the place of the shared file makes writing that file fail, while the player's
    // own file can still be written.
    System::DeleteFile(folder.Path(COMMON));
    System::CreateFolder(folder.Path(COMMON));
    Players().SetGlobalInt("mark", 5);
    EXPECT_FALSE(Players().Save());
    EXPECT_TRUE(Players().LoadUnique("10dfc93e"));
    EXPECT_EQ(GetMark(), 5);
}

TEST_F(ProfileFiles, FilesEmptiedByAPowerCutAreRestoredFromTheirCopies)
{
    Common().launches = 5;
    Fill(1, 7);
    AddPlayer(u"second", 2);
    // The copies are left alone here, unlike in Replace(), so the profile has something to
    // continue with.
    const std::string files[] = {COMMON, FileOf(u"abc"), FileOf(u"second")};
    // After a power cut, a file can be empty, or contain only zeros.
    for (const std::string& left : {std::string(), std::string(200, '\0')}) {
        Profile::Destroy();
        for (const std::string& name : files)
            folder.Write(name, left);
        OpenLog(folder.Path("log.txt"));
        ASSERT_TRUE(Restart());
        EXPECT_THAT(GetErrors(), IsEmpty());
        EXPECT_EQ(Common().launches, 5);
        EXPECT_THAT(GetNames(), ElementsAre(u"abc", u"second"));
        EXPECT_EQ(GetMark(), 2);
        EXPECT_EQ(Players().SelectProfile(0), Profile::DONE);
        EXPECT_EQ(Players().GetLocalInt("value0", "Scope"), 7);
        EXPECT_THAT(folder.Read("log.txt"), testing::HasSubstr("continues with its last copy"));
        // From here on, the player's progress must be saved as usual.
        Players().SetLocalInt("value1", 8, "Scope");
        // A change of players saves the one who is left, so the new value must be there when that
        // player is selected again.
        Players().SelectProfile(1);
        EXPECT_TRUE(Players().Save());
        EXPECT_EQ(Players().SelectProfile(0), Profile::DONE);
        EXPECT_EQ(Players().GetLocalInt("value1", "Scope"), 8);
        Players().SelectProfile(1);
        EXPECT_TRUE(Players().Save());
        OpenLog("");
    }
}

TEST_F(ProfileFiles, AFullDiskCostsNoMoreThanTheLastSave)
{
    Fill(100, 1);
    ASSERT_TRUE(Players().Save());
    // A hundred values need at least 1600 bytes: "value0" takes 5 + 6, and its number 5 more. A
    // room of 1000 is thus too small as well, but lets a write begin and break off.
    for (const rlim_t room : {0, 1000}) {
        Fill(100, 2);
        {
            const FullDisk full(room);
            EXPECT_FALSE(Players().Save());
            EXPECT_FALSE(Players().RenameProfile(u"other"));
            EXPECT_EQ(Players().LoadCurrentProfile(), Profile::DONE);
        }
        EXPECT_EQ(Players().GetLocalInt("value99", "Scope"), 2)
            << "the new values must be kept, because the next save may succeed";
        // Destroy() doesn't save, so the values of 2 are lost with it, and the restart must find
        // those of the last successful save.
        Profile::Destroy();
        EXPECT_THAT(System::ListFiles(folder.Path("Profiles")), Each(Not(EndsWith(".unfinished"))));
        ASSERT_TRUE(Restart());
        EXPECT_THAT(GetNames(), ElementsAre(u"abc"));
        EXPECT_EQ(Players().GetLocalInt("value99", "Scope"), 1);
    }
}

TEST_F(ProfileFiles, OnlyTheFirstOfSeveralFailedSavesInARowIsReported)
{
    // The error of the first round is still in the list during the second. The successful save
    // between them ends the row, so the next failure is reported again and there are two.
    for (const std::size_t times : {1, 2}) {
        {
            const FullDisk full;
            EXPECT_FALSE(Players().Save());
            EXPECT_FALSE(Players().Save());
        }
        EXPECT_THAT(GetErrors(), ElementsAreArray(std::vector(times, int{PROFILE_ERROR_SAVE})));
        EXPECT_TRUE(Players().Save());
    }
}

TEST_F(ProfileFiles, AFolderThatCouldNotBeMadeAtTheStartIsMadeBeforeALaterSave)
{
    // Rename the folder instead of deleting it, because a thread may still be writing a copy there.
    std::filesystem::rename(folder.Path("Profiles"), folder.Path("gone"));
    EXPECT_TRUE(Players().Save());
    EXPECT_TRUE(Restart());
}

TEST_F(ProfileFiles, UnsavedProgressSurvivesAChangeOfPlayersWhileTheDiskIsFull)
{
    AddPlayer(u"second", 2);
    {
        const FullDisk full;
        Players().SetGlobalInt("mark", 20);
        // GetMarkOf() selects the player first. The second player can't be saved on leaving, so
        // their 20 has to wait in memory, and so does the 10 of the first player when the third is
        // created.
        EXPECT_EQ(GetMarkOf(0), -1);
        Players().SetGlobalInt("mark", 10);
        Players().CreateProfile(u"third");
        EXPECT_EQ(GetMarkOf(1), 20);
        EXPECT_EQ(GetMarkOf(0), 10);
        EXPECT_THAT(GetErrors(), ElementsAre(PROFILE_ERROR_SAVE));
    }
    EXPECT_TRUE(Players().Save());
    ASSERT_TRUE(Restart());
    EXPECT_THAT(GetNames(), ElementsAre(u"abc", u"second", u"third"));
    EXPECT_EQ(GetMark(), 10);
    EXPECT_EQ(GetMarkOf(1), 20);
}

// For a long run, set KILLS=1000 in the environment.
TEST_F(ProfileFiles, AKillAtAnyMomentKeepsOneOfTheLastTwoSavedStates)
{
    constexpr int VALUES = 200;
    const int kills = std::getenv("KILLS") ? std::atoi(std::getenv("KILLS")) : 60;
    // The counter lies in shared memory, because after a fork the child's changes to an ordinary
    // variable wouldn't reach the parent.
    auto* saved = new (mmap(nullptr, sizeof(int), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0))
        std::atomic<int>(0);
    Fill(VALUES, 0);
    Players().Save();
    // Make sure that no thread is writing a copy when the process forks.
    Restart();

    std::mt19937 random(1);
    for (int round = 0; round < kills; ++round) {
        const int first = *saved;
        const pid_t child = fork();
        ASSERT_GE(child, 0);
        if (child == 0) {
            // Ends the child by itself after 20 seconds if the parent stops before it can kill it.
            alarm(20);
            for (int number = first + 1;; ++number) {
                Fill(VALUES, number);
                // Every third state is stored by a rename, so that kills hit this path too. The
                // letter comes from the number: 3 gives "abcd", and 6 gives "abcg". Two renames in
                // a row never use the same name.
                if (number % 3 == 0 ? Players().RenameProfile(u"abc" + std::u16string(1, u'a' + number % 7))
                                    : Players().Save())
                    *saved = number;
            }
        }
        for (int wait = 0; *saved == first && wait < 100'000; ++wait)
            usleep(100);
        // Up to 3 milliseconds more let the kill fall on different steps of a save. The fixed seed
        // repeats the same delays in another run.
        usleep(random() % 3000);
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);

        ASSERT_GT(*saved, first);
        ASSERT_TRUE(Restart());
        ASSERT_THAT(GetErrors(), IsEmpty());
        const int loaded = Players().GetLocalInt("value0", "Scope");
        // The child may be killed after a save has succeeded but before it has stored the number,
        // so the loaded state can be newer than `saved`, but not older. The first and the last
        // value must agree, or two states would be mixed.
        ASSERT_GE(loaded, *saved);
        ASSERT_EQ(Players().GetLocalInt("value199", "Scope"), loaded);
        ASSERT_THAT(System::ListFiles(folder.Path("Profiles")), Each(Not(EndsWith(".unfinished"))));
        *saved = loaded;
    }
}
} // namespace
