/*
 * Tests how data files are found and read, from loose files on disk and from packs, and how
 * damaged packs are refused. The fixture makes a temporary folder the current one, so a path such
 * as data/a.xml leads to what a test has written through m_folder. Mount builds a pack there and
 * mounts it, and ReadAll then opens a path and gives its body or a marker. The current folder and
 * the mounted packs belong to the whole process, so the fixture resets both after a test.
 */
#include "core/Log.h"
#include "loading/FileBuffer.h"
#include "loading/file.h"
#include "loading/packs/Storage.h"
#include "support/PackWriter.h"
#include "support/StubApplication.h"
#include "support/TempFolder.h"

#include <gmock/gmock.h>

#include <thread>

namespace {
// Works in a temporary folder, because paths of data files are relative to the current folder.
class FileTest : public testing::Test
{
protected:
    FileTest()
    {
        std::filesystem::current_path(m_folder.Path(""));
        OpenLog("log.txt");
    }
    // This body runs before m_folder is destroyed, so by then the pack is unmounted and the
    // process has left the folder.
    ~FileTest() override
    {
        OpenLog("");
        file::Unmount();
        std::filesystem::current_path("/");
    }

    // A file that can't be opened gives "(none)", which keeps it apart from an empty file. The
    // size is passed along because a body can contain zero bytes.
    static std::string ReadAll(const std::string& path)
    {
        const FileBuffer buffer(path);
        return buffer.IsValid() ? std::string(buffer.GetData(), buffer.GetSize()) : "(none)";
    }
    void Mount(std::initializer_list<std::pair<std::string, std::string>> files, bool compressed = false)
    {
        PackWriter pack;
        for (const auto& [path, body] : files)
            pack.Add(path, body, compressed);
        m_folder.Write("data.dat", pack.Build());
        ASSERT_TRUE(file::MountPack("data.dat"));
    }

    TempFolder m_folder;
};

TEST_F(FileTest, ThePlayersFolderIsTheSameEvenIfItCouldNotBeCreated)
{
    // An ordinary file stands where the data folder should be, so no folder can be created below
    // it.
    const std::string home = m_folder.Write("home", "in its way");
    setenv("XDG_DATA_HOME", home.c_str(), 1);
    const std::string folder = GetAppDataFolder("House", "Game");
    EXPECT_FALSE(std::filesystem::exists(folder));
    std::filesystem::remove(home);
    EXPECT_EQ(GetAppDataFolder("House", "Game"), folder);
    EXPECT_TRUE(std::filesystem::is_directory(folder));
}

// Returns a text with every character. Some characters are so rare that the compression gives them long
// codes.
std::string LongText()
{
    std::string text;
    // After each byte value comes a run of 1 to 8192 equal letters, from 'a' to 'n'. In the end,
    // 'a' occurs 20 times and 'n' 147457 times, which is what makes the codes so unequal in
    // length.
    for (int i = 0; i < 256; ++i)
        text += static_cast<char>(i) +
                std::string(static_cast<std::size_t>(1) << (i % 14), static_cast<char>('a' + i % 14));
    return text;
}

TEST_F(FileTest, RawAndCompressedBodies)
{
    for (const bool compressed : {false, true}) {
        for (const std::string& body : {LongText(), std::string("x"), std::string()}) {
            Mount({{"data/a.bin", body}, {"other.txt", "other"}}, compressed);
            EXPECT_EQ(ReadAll("data/a.bin"), body);
            EXPECT_EQ(ReadAll("other.txt"), "other");
        }
    }
}

TEST_F(FileTest, NamesAreFoundWithAnySlashesAndLetterCase)
{
    Mount({{"data/textures\\a.png", "packed"}, {"data/a.png", "upper"}, {"data/en/fonts.xml", "english"}});
    EXPECT_EQ(ReadAll("Data\\Textures/A.PNG"), "packed");
    EXPECT_EQ(ReadAll("data/missing/a.png"), "(none)");
    EXPECT_EQ(ReadAll("data/%%/fonts.xml"), "english");
    // The %% in a path stands for the language, so the same path now leads to data/de, which the
    // pack doesn't have.
    StubApplication().SetLanguage("de");
    EXPECT_EQ(ReadAll("data/%%/fonts.xml"), "(none)");

    // The pack stays mounted, but a loose file goes before a packed one, even if its letter case
    // differs.
    m_folder.Write("data/textures/a.png", "loose");
    EXPECT_EQ(ReadAll("Data/Textures\\A.png"), "loose");
    m_folder.Write("Data/Textures/A.png", "loose as written");
    EXPECT_EQ(ReadAll("Data/Textures\\A.png"), "loose as written");
    EXPECT_TRUE(file::Exists("DATA/a.png"));
    EXPECT_FALSE(file::Exists("data"));
}

TEST_F(FileTest, OnlyOrdinaryFilesOpen)
{
    m_folder.Write("folder/a.txt", "");
    EXPECT_EQ(ReadAll("folder"), "(none)");
    EXPECT_EQ(ReadAll("folder/"), "(none)");
    EXPECT_EQ(ReadAll("folder/a.txt"), "");
}

TEST_F(FileTest, EachStreamHasItsPosition)
{
    m_folder.Write("loose.txt", "0123456789");
    Mount({{"packed.txt", "0123456789"}});
    for (const char* const path : {"loose.txt", "packed.txt"}) {
        const file::StreamPtr stream(file::Open(path, "rb"));
        const file::StreamPtr other(file::Open(path, "rb"));
        ASSERT_TRUE(stream && other) << path;
        char buffer[16] = {};
        // With ten characters, -3 from the end is position 7. The other stream reads "01" into the
        // same buffer, and the next read puts "789" over it. The terminating zero comes from the
        // initialization.
        EXPECT_EQ(file::Seek(stream.get(), -3, SEEK_END), 0);
        EXPECT_EQ(file::Read(buffer, 1, 2, other.get()), 2u);
        EXPECT_EQ(file::Read(buffer, 1, 16, stream.get()), 3u);
        EXPECT_STREQ(buffer, "789");
        EXPECT_TRUE(file::Eof(stream.get()));
        EXPECT_FALSE(file::Eof(other.get()));

        EXPECT_EQ(file::Seek(stream.get(), 4, SEEK_SET), 0);
        // 4 - 5 would lie before the start, so the call fails and the position stays 4. A position
        // beyond the end is allowed, as with fseek, and reading there gives nothing but isn't an
        // error.
        EXPECT_NE(file::Seek(stream.get(), -5, SEEK_CUR), 0);
        EXPECT_EQ(file::Tell(stream.get()), 4);
        EXPECT_EQ(file::Seek(stream.get(), 99, SEEK_SET), 0);
        EXPECT_EQ(file::Read(buffer, 1, 1, stream.get()), 0u);
        EXPECT_EQ(file::Error(stream.get()), 0);
    }
}

TEST_F(FileTest, TheGamesOwnFilesReplaceThoseOfALanguagePack)
{
    PackWriter language;
    language.Add("data/a.xml", "language", true);
    language.Add("data/b.xml", "only here", true);
    m_folder.Write("en.dat", language.Build());

    // A language pack also works without any other pack.
    ASSERT_TRUE(file::MountAdditionalPack("EN.dat"));
    EXPECT_EQ(ReadAll("data/a.xml"), "language");

    // Mounting a main pack drops the language pack, which therefore has to be mounted again after
    // it.
    Mount({{"data/a.xml", "game"}});
    EXPECT_EQ(ReadAll("data/b.xml"), "(none)");
    ASSERT_TRUE(file::MountAdditionalPack("en.dat"));
    EXPECT_EQ(ReadAll("data/a.xml"), "game");
    EXPECT_EQ(ReadAll("data/b.xml"), "only here");
    EXPECT_THAT(m_folder.Read("log.txt"), testing::HasSubstr("# file exists in pack:a.xml\n"));
    EXPECT_FALSE(file::MountAdditionalPack("missing.dat"));
}

TEST_F(FileTest, AFolderListsItsLooseAndItsPackedFilesOnce)
{
    // This differs from the packed b.xml only in letter case, so the two count as one file, listed
    // as it is spelled on disk. The folder data/gates must not match, although its name begins
    // with data/gate.
    m_folder.Write("data/gate/B.xml", "loose");
    m_folder.Write("data/gate/made/c.xml", "loose");
    Mount({{"data/gate/a.xml", "packed"}, {"data/gate/b.xml", "packed"}, {"data/gates/d.xml", "packed"}});
    EXPECT_THAT(file::ListBelow("data/gate"),
                testing::ElementsAre("data/gate/B.xml", "data/gate/a.xml", "data/gate/made/c.xml"));
    EXPECT_THAT(file::ListBelow("data/nowhere"), testing::IsEmpty());
}

TEST_F(FileTest, AnOpenStreamKeepsItsPack)
{
    Mount({{"a.txt", "still here"}});
    const file::StreamPtr stream(file::Open("a.txt", "rb"));
    file::Unmount();
    EXPECT_EQ(ReadAll("a.txt"), "(none)");
    char buffer[16] = {};
    EXPECT_EQ(file::Read(buffer, 1, 16, stream.get()), 10u);
    EXPECT_STREQ(buffer, "still here");
}

TEST_F(FileTest, ThreadsReadWhilePacksComeAndGo)
{
    Mount({{"en/a.txt", "packed"}}, true);
    std::vector<std::thread> threads;
    for (int i = 0; i < 3; ++i) {
        threads.emplace_back([] {
            for (int j = 0; j < 200; ++j)
                EXPECT_THAT(ReadAll("%%/a.txt"), testing::AnyOf("packed", "(none)"));
        });
    }
    for (int i = 0; i < 50; ++i) {
        file::MountPack("data.dat");
        // The long name doesn't fit into the space that common std::string implementations keep
        // inside the object, so reading it without a lock could meet freed memory.
        file::SetLanguage(i % 2 ? "en" : "a language with a long name");
    }
    // The threads must end before the fixture unmounts the pack and leaves the folder.
    for (std::thread& thread : threads)
        thread.join();
}

TEST_F(FileTest, ADamagedPackIsRefused)
{
    PackWriter writer;
    writer.Add("data/a.xml", LongText(), true);
    writer.Add("b", "raw", false);
    const std::string whole = writer.Build();
    // Tries the lengths 0 to 8 one by one, then 10, 12, 14, 16, 19 and so on in growing steps, so
    // a long pack needs few rounds. The whole length is left out, because that pack is valid.
    for (std::size_t size = 0; size < whole.size(); size += 1 + size / 8) {
        m_folder.Write("cut.dat", whole.substr(0, size));
        EXPECT_FALSE(file::MountPack("cut.dat")) << size;
    }
    EXPECT_THAT(m_folder.Read("log.txt"), testing::HasSubstr("# Damaged pack:cut.dat\n"));
}

TEST_F(FileTest, APackInsideAnotherFileIsFound)
{
    PackWriter pack;
    pack.Add("a.txt", "embedded", false);
    // The bare word in front of the pack is bait. The search must go on past it.
    const std::string path = m_folder.Write("program", "code PACKFILE code" + pack.Build() + "more code");
    file::Storage storage;
    testing::internal::CaptureStdout();
    ASSERT_TRUE(storage.OpenEmbedded(path));
    EXPECT_EQ(testing::internal::GetCapturedStdout(), "") << "opening a pack must not write to the terminal";
    const file::Storage::Entry* const entry = storage.OpenEntry("a.txt");
    ASSERT_TRUE(entry);
    EXPECT_EQ(std::string(reinterpret_cast<const char*>(entry->body), entry->size), "embedded");
    EXPECT_FALSE(storage.OpenEmbedded(m_folder.Write("other", "code PACKFILE code")));
}

TEST_F(FileTest, FilesInPacksCannotBeWritten)
{
    Mount({{"folder/a.txt", "packed"}});
    // The folder exists only inside the pack, because Mount writes nothing but data.dat to the
    // disk.
    EXPECT_EQ(file::Open("folder/a.txt", "wb"), nullptr);
    EXPECT_EQ(file::Open("folder/a.txt", "r+b"), nullptr);
    {
        const file::StreamPtr stream(file::Open("new.txt", "wb"));
        EXPECT_TRUE(stream);
    }
    EXPECT_EQ(ReadAll("new.txt"), "");

    EXPECT_TRUE(file::CopyToDisk("folder/a.txt", m_folder.Path("copy.txt")));
    EXPECT_EQ(m_folder.Read("copy.txt"), "packed");
    EXPECT_FALSE(file::CopyToDisk("folder/a.txt", m_folder.Path("nowhere/copy.txt")));
    EXPECT_FALSE(file::CopyToDisk("missing.txt", m_folder.Path("copy.txt")));
    EXPECT_EQ(m_folder.Read("copy.txt"), "packed");
}
} // namespace
