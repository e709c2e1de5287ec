/*
 * Checks the text helpers, above all at their edges: null pointers, empty texts, bytes above 0x7F
 * and numbers that are too large. Two kinds of conversion are kept apart. One maps single bytes to
 * wide characters and back without interpreting them, while the other translates between UTF-8 and
 * UTF-16 and replaces what is invalid.
 */
#include "core/StringUtils.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {
TEST(StringUtils, StartsWith)
{
    EXPECT_TRUE(StartsWith("kitchen_door", "kitchen"));
    EXPECT_TRUE(StartsWith("k", ""));
    EXPECT_FALSE(StartsWith("kit", "kitchen"));
    EXPECT_FALSE(StartsWith(nullptr, ""));
    EXPECT_TRUE(StartsWithW(u"kitchen", u"kit"));
}

TEST(StringUtils, Compare)
{
    // Null comes before an empty text. Bytes are compared as unsigned, so 0xE9 follows "e".
    // Without case, "abc" precedes "ABCD" because it is shorter, while with case 'a' follows 'A'.
    const struct {
        const char* a;
        const char* b;
        int order;
        int orderNoCase;
    } cases[] = {
        {nullptr, nullptr, 0, 0}, {nullptr, "", -1, -1},
        {"", nullptr, 1, 1},      {"a", "b", -1, -1},
        {"ABC", "abc", -1, 0},    {"abc", "ABCD", 1, -1},
        {"a", "ab", -1, -1},      {"\xE9", "e", 1, 1},
        {"abc", "abc", 0, 0},     {"\xC9t\xE9", "\xC9T\xE9", 1, 0},
    };
    // Only the sign of CompareNoCase is defined, whereas Compare must return exactly -1, 0 or 1.
    const auto sign = [](int value) { return (value > 0) - (value < 0); };
    for (const auto& c : cases) {
        EXPECT_EQ(Compare(c.a, c.b), c.order) << (c.a ? c.a : "null");
        EXPECT_EQ(sign(CompareNoCase(c.a, c.b)), c.orderNoCase) << (c.a ? c.a : "null");
    }
}

TEST(StringUtils, ParseInt)
{
    // A text without a leading number gives -1, which a caller cannot tell from a real "-1". A
    // number that is too large is limited to the highest int.
    const struct {
        const char* text;
        int value;
    } cases[] = {{"42px", 42},
                 {"-7", -7},
                 {"x1", -1},
                 {"", -1},
                 {"-", -1},
                 {nullptr, -1},
                 {"99999999999", 2147483647}};
    for (const auto& c : cases)
        EXPECT_EQ(ParseInt(c.text), c.value);
    EXPECT_EQ(ParseIntW(u"42px"), 42);
    EXPECT_EQ(ParseIntW(nullptr), -1);
}

TEST(StringUtils, ReplaceAndSplit)
{
    EXPECT_EQ(ReplaceAll("a%%b%%", "%%", "en"), "aenben");
    // The search goes on after the inserted text. Otherwise a replacement that contains the
    // pattern would never end.
    EXPECT_EQ(ReplaceAll("a%%%b", "%%", "%%"), "a%%%b");
    EXPECT_EQ(ReplaceAll("ab", "", "x"), "ab");
    // A separator at the end adds no empty part, but one at the start or in the middle does.
    EXPECT_THAT(Split("a,,b,", ','), ElementsAre("a", "", "b"));
    EXPECT_THAT(Split(",a", ','), ElementsAre("", "a"));
    EXPECT_THAT(Split("", ','), IsEmpty());
    EXPECT_THAT(SplitW(u"a|b", u'|'), ElementsAre(u"a", u"b"));
}

TEST(StringUtils, BytesAreTheSameAfterAConversionToWideTextAndBack)
{
    // The byte is widened as a signed char: 0xE9 is -23, which becomes 0xFFE9 and not U+00E9.
    EXPECT_EQ(NarrowToWide("\xE9")[0], 0xFFE9);
    EXPECT_STREQ(WideToNarrow(NarrowToWide("caf\xE9")), "caf\xE9");
    EXPECT_EQ(WideToNarrow(static_cast<const char16_t*>(nullptr)), nullptr);
    // A std::string is converted completely. A C string is cut off after 1,023 characters.
    const std::string text(3000, '\xE9');
    EXPECT_EQ(WideToNarrow(NarrowToWide(text)), text);
    EXPECT_EQ(WideToNarrow(NarrowToWide(text.c_str())), text.substr(0, 1023));
}
} // namespace

TEST(Utf8, CharactersOfEveryLengthAreConvertedBothWays)
{
    // The characters take one, two, two, three and four bytes. The last one is a surrogate pair in
    // UTF-16.
    const std::u16string wide = u"a\u00E9\u0416\u20AC\U0001F56F";
    const std::string bytes = "a\xC3\xA9\xD0\x96\xE2\x82\xAC\xF0\x9F\x95\xAF";
    EXPECT_EQ(WideToUtf8(wide), bytes);
    EXPECT_EQ(Utf8ToWide(bytes), wide);
}

// An invalid sequence becomes a single replacement character, however many bytes it has, and the
// "z" after it must survive.
TEST(Utf8, InvalidBytesBecomeReplacementCharacters)
{
    // The literal is split because "\xBDa" would be read as one longer hexadecimal escape.
    EXPECT_EQ(WideToUtf8(std::u16string{0xD800, u'a'}), "\xEF\xBF\xBD"
                                                        "a");
    // A continuation byte without a first byte, a truncated character, an overlong encoding, half of a
    // surrogate pair, a number beyond the last character, and a byte that never occurs in UTF-8.
    for (const std::string bytes :
         {"\x80", "\xE2\x82", "\xC0\xAF", "\xED\xA0\x80", "\xF4\x90\x80\x80", "\xFF"})
        EXPECT_EQ(Utf8ToWide(bytes + "z"), u"\uFFFDz") << testing::PrintToString(bytes);
}
