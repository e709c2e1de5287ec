/*
 * Tests the binary files that a saver writes and reads: their bytes, the round trip of values, and
 * what happens to damaged, unfinished or wrongly read files. A saver is opened for writing, given
 * values and closed, and without Close the old file stays. Opening for reading checks the
 * checksum. The values must then be read with the types and in the order in which they were
 * written, and after a failed read the following ones fail too.
 */
#include "loading/Saver.h"
#include "support/TempFolder.h"

#include <gtest/gtest.h>

namespace {
// Appends the checksum in the byte order of the machine, which is low byte first on little-endian
// ones.
std::string WithCrc(const std::string& bytes, std::uint32_t crc)
{
    return bytes + std::string(reinterpret_cast<const char*>(&crc), sizeof crc);
}

class SaverTest : public testing::Test
{
protected:
    void SaveInt(int value)
    {
        Saver saver;
        ASSERT_TRUE(saver.OpenWrite(path));
        EXPECT_TRUE(saver.WriteInt(value));
        EXPECT_TRUE(saver.Close());
    }
    int LoadInt()
    {
        Saver saver;
        int value = -1;
        EXPECT_TRUE(saver.OpenRead(path));
        EXPECT_TRUE(saver.ReadInt(value));
        return value;
    }

    TempFolder folder;
    std::string path = folder.Path("a.prf");
};

TEST_F(SaverTest, TheFileContainsTypesValuesAndAChecksum)
{
    SaveInt(7);
    // The 1 is the type, and the value 7 takes four bytes. The length is given because the text
    // contains zeros.
    EXPECT_EQ(folder.Read("a.prf"), WithCrc(std::string("\1\7\0\0\0", 5), 0x6695E614));
    // The checksum is CRC-32. This is its known value for "abcd".
    folder.Write("a.prf", WithCrc("abcd", 0xED82CD11));
    EXPECT_TRUE(Saver().OpenRead(path));
}

TEST_F(SaverTest, ValuesAreReadAsTheyWereWritten)
{
    Saver saver;
    ASSERT_TRUE(saver.OpenWrite(path));
    saver.WriteInt(-5);
    saver.WriteUInt(0xFFFFFFFF);
    saver.WriteString(std::string("a\0b", 3));
    saver.WriteWString(u"\u0416enya");
    saver.WriteBool(true);
    saver.WriteFloat(0.25f);
    saver.WriteChar('x');
    saver.WriteCString("blob");
    // A null pointer comes back as an empty blob, which also has to clear what the vector held
    // before.
    saver.WriteCString(nullptr);
    ASSERT_TRUE(saver.Close());

    ASSERT_TRUE(saver.OpenRead(path));
    int i;
    std::uint32_t u;
    std::string s;
    std::u16string w;
    bool b;
    float f;
    char c;
    std::vector<char> blob;
    EXPECT_TRUE(saver.ReadInt(i) && saver.ReadUInt(u) && saver.ReadString(s) && saver.ReadWString(w) &&
                saver.ReadBool(b) && saver.ReadFloat(f) && saver.ReadChar(c) && saver.ReadBlob(blob));
    EXPECT_EQ(i, -5);
    EXPECT_EQ(u, 0xFFFFFFFF);
    EXPECT_EQ(s, std::string("a\0b", 3));
    EXPECT_EQ(w, u"\u0416enya");
    EXPECT_TRUE(b);
    EXPECT_EQ(f, 0.25f);
    EXPECT_EQ(c, 'x');
    EXPECT_EQ(std::string(blob.begin(), blob.end()), "blob");
    EXPECT_TRUE(saver.ReadBlob(blob));
    EXPECT_TRUE(blob.empty());
    // The checksum must not be read as a value.
    EXPECT_FALSE(saver.ReadInt(i));
    EXPECT_TRUE(saver.HasError());
}

TEST_F(SaverTest, ReadingStopsAtAValueOfAnotherType)
{
    Saver saver;
    saver.OpenWrite(path);
    saver.WriteString("ab");
    saver.WriteString("cd");
    saver.Close();
    ASSERT_TRUE(saver.OpenRead(path));
    int i = 5;
    std::string s = "old";
    char c = 'x';
    EXPECT_FALSE(saver.ReadInt(i));
    EXPECT_EQ(i, 0);
    // The next value is a string, but the failed ReadInt has already stopped the reading.
    EXPECT_FALSE(saver.ReadString(s));
    EXPECT_EQ(s, "");
    EXPECT_FALSE(saver.ReadChar(c));
    EXPECT_EQ(c, ' ');
}

TEST_F(SaverTest, ADamagedFileIsPutAside)
{
    SaveInt(7);
    std::string bytes = folder.Read("a.prf");
    // Changes the stored 7 to 6, while the checksum still belongs to the 7.
    bytes[1] ^= 1;
    folder.Write("a.prf", bytes);
    EXPECT_FALSE(Saver().OpenRead(path));
    EXPECT_FALSE(std::filesystem::exists(path));
    EXPECT_FALSE(Saver().OpenRead(path));

    folder.Write("a.prf", "another that is damaged");
    EXPECT_FALSE(Saver().OpenRead(path));
    EXPECT_EQ(folder.Read("a.prf.bad"), bytes);
    EXPECT_EQ(folder.Read("a.prf.2.bad"), "another that is damaged");
}

TEST_F(SaverTest, AnOldFileStaysUntilTheNewOneIsWhole)
{
    SaveInt(1);
    {
        Saver saver;
        ASSERT_TRUE(saver.OpenWrite(path));
        saver.WriteInt(2);
        // The saver isn't closed, as if the program had ended here.
    }
    EXPECT_EQ(LoadInt(), 1);

    Saver saver;
    EXPECT_FALSE(saver.OpenWrite(folder.Path("missing/a.prf")));
    EXPECT_FALSE(saver.WriteInt(1));
    EXPECT_FALSE(saver.OpenWrite(folder.Path("")));

    // The folder is deleted while the file is being written.
    std::filesystem::create_directory(folder.Path("gone"));
    ASSERT_TRUE(saver.OpenWrite(folder.Path("gone/a.prf")));
    saver.WriteInt(1);
    // This call removes only an empty folder and throws for a full one, so the saver must not have
    // put a file there before Close.
    std::filesystem::remove(folder.Path("gone"));
    EXPECT_FALSE(saver.Close());
}

TEST_F(SaverTest, ALengthBeyondTheFileIsAnError)
{
    // The length is 0x7FFFFFFF, but only two characters follow. The checksum is right, so the file
    // opens, and the error has to come from the length. The literal is split because "\x7Fab"
    // would be read as one hexadecimal escape.
    folder.Write("a.prf", WithCrc("\3\xFF\xFF\xFF\x7F"
                                  "ab",
                                  0xDCD6DAAD));
    Saver saver;
    ASSERT_TRUE(saver.OpenRead(path));
    std::string text;
    EXPECT_FALSE(saver.ReadString(text));
    EXPECT_TRUE(saver.HasError());
}
} // namespace
