/*
 * Checks WalkthroughText::Parse with a table of small scripts. ToBytes encodes each script as the
 * parser's raw input, and Describe flattens the parsed titles and records into one string, so a
 * single comparison covers the whole result.
 */
#include "core/StringUtils.h"
#include "shell/menus/WalkthroughText.h"

#include <gtest/gtest.h>

namespace {
// Writes the low byte of each unit first: Č, U+010C, becomes 0C 01.
std::string ToBytes(std::u16string_view text)
{
    std::string bytes;
    for (const char16_t unit : text)
        bytes += {static_cast<char>(unit & 0xFF), static_cast<char>(unit >> 8)};
    return bytes;
}

// Returns the result of Parse as a text: "titles: section/picture[line|line|] ...".
std::string Describe(const std::string& bytes)
{
    const WalkthroughText text = WalkthroughText::Parse(bytes);
    std::u16string told;
    // Each title ends with a comma and each line below with a bar, so even an empty one would
    // show.
    for (const std::u16string& title : text.contents)
        told += title + u',';
    told += u':';
    for (const WalkthroughRecord& record : text.records) {
        told += u' ' + record.section + u'/' + NarrowToWide(record.screenshot) + u'[';
        for (const std::u16string& line : record.lines)
            told += line + u'|';
        told += u']';
    }
    return WideToUtf8(told);
}

TEST(WalkthroughText, IsReadWithAnyKindOfLineBreaks)
{
    using namespace std::literals;
    // Expected here: text before the first picture is dropped, as is the line "no", while "yes"
    // stays. A picture needs three digits, so 01 adds no record and 0078 gives 007. A zero
    // character ends the text, and the sv suffix keeps it in the literal.
    const std::pair<std::u16string_view, const char*> cases[] = {
        {u"", ":"},
        {u"Walkthrough Menu\nGate\nHouse\n\nGate\n## picture 001\nOpen it.\nGo in.\nHouse\n## picture "
         u"002\nČekej",
         "Gate,House,: Gate/001[Open it.|Go in.|] House/002[Čekej|]"},
        // A byte order mark before the first title, and a last line without a line break.
        {u"\uFEFFGate\r\nHouse\r\n\r\nGate\n## picture 001\r\nHouse", "Gate,House,: Gate/001[]"},
        {u"Gate\nGate\nbefore any picture\n## picture 001\nno\nyes", "Gate,: Gate/001[yes|]"},
        {u"Gate\nHouse\nGate\n## picture 001\nHouse\n## picture 002\nGate\n## picture 003",
         "Gate,House,: Gate/001[] House/002[] Gate/003[]"},
        {u"Gate\nGate\n##\r\n## picture 01\n## picture ../\n## picture 0078", "Gate,: Gate/007[]"},
        {u"Gate\nHouse\0\nCellar"sv, "Gate,House,:"},
    };
    for (const auto& [text, expected] : cases) {
        EXPECT_EQ(Describe(ToBytes(text)), expected);
        // The extra byte makes the length odd, even for the empty script.
        EXPECT_EQ(Describe(ToBytes(text) + 'x'), expected) << "half a character at the end must be ignored";
    }
}
} // namespace
