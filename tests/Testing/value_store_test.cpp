/*
 * Checks that a value store keeps its values and their types through a file, and what it keeps
 * when the file is damaged. The first test fixes the exact bytes of an entry, and the second
 * appends broken data to that same entry.
 */
#include "Testing/tmValueStore.h"
#include "support/GameTest.h"

namespace {
using namespace std::string_literals;
using ValueStoreTest = GameTest;

// An entry holds the length of the name with its end zero, the name, the type, the size and the
// value, lowest byte first. Here 7 + 1 * 256 gives 263. The s suffix keeps the zeros inside the
// text.
const std::string entryA = "\2\0\0\0a\0"s + "\0\0\0\0"s + "\4\0\0\0\7\1\0\0"s;

TEST_F(ValueStoreTest, ValuesComeBackFromTheirFileWithTheirLastType)
{
    const std::string path = TempPath("values");
    tmValueStore store;
    store.SetString("a", "text");
    // The number replaces the text of the same name, so the file has one entry.
    store.SetInt("a", 263);
    ASSERT_TRUE(store.Save(path));
    EXPECT_EQ(ReadFile(path), "\1\0\0\0"s + entryA);

    store.SetFloat("half", 0.5f);
    store.SetString("name", "Ada");
    store.SetString("empty", "");
    // A null text still makes an entry and comes back as null, not as an empty text.
    store.SetString("null", nullptr);
    ASSERT_TRUE(store.Save(path));
    tmValueStore read;
    ASSERT_TRUE(read.Load(path));
    EXPECT_EQ(read.GetInt("a"), 263);
    EXPECT_EQ(read.GetFloat("half"), 0.5f);
    EXPECT_STREQ(read.GetString("name"), "Ada");
    EXPECT_STREQ(read.GetString("empty"), "");
    EXPECT_TRUE(read.Find("null"));
    EXPECT_EQ(read.GetString("null"), nullptr);

    // Reading a value as another type converts nothing and gives -1 or null.
    EXPECT_EQ(read.GetInt("name"), -1);
    EXPECT_EQ(read.GetFloat("a"), -1.0f);
    EXPECT_EQ(read.GetString("a"), nullptr);
    EXPECT_FALSE(read.Find(nullptr));
    EXPECT_FALSE(read.Load(TempPath("missing")));
    EXPECT_FALSE(store.Save(TempPath("missing/values")));
}

TEST_F(ValueStoreTest, ValuesBeforeADamagedEntryAreKept)
{
    Start();
    const std::string key = "\2\0\0\0b\0"s;
    const std::pair<const char*, std::string> cases[] = {
        {"no second entry", ""},
        {"a number of eight bytes", key + "\0\0\0\0\10\0\0\0"s + "12345678"},
        {"a fraction without bytes", key + "\1\0\0\0\0\0\0\0"s},
        {"a name without its end", "\1\0\0\0b"s + "\0\0\0\0\4\0\0\0"s + "1234"},
        {"a text without its end", key + "\2\0\0\0\2\0\0\0"s + "xy"},
        {"a text longer than the file", key + "\2\0\0\0\377\377\377\377x\0"s},
    };
    for (const auto& [name, second] : cases) {
        // The count promises two entries, so even a file that just stops after the first one is
        // damaged.
        WriteFile(TempPath(name), "\2\0\0\0"s + entryA + second);
        tmValueStore store;
        EXPECT_FALSE(store.Load(TempPath(name))) << name;
        EXPECT_EQ(store.GetInt("a"), 263) << name;
        EXPECT_FALSE(store.Find("b")) << name;
        EXPECT_TRUE(HasLogged(name + " is damaged"s));
    }
}
} // namespace
