#include "shell/menus/WalkthroughText.h"

#include "core/Log.h"
#include "core/StringUtils.h"

#include <algorithm>

namespace {
constexpr char16_t BYTE_ORDER_MARK = 0xFEFF;
constexpr std::size_t NUMBER_PLACE = 11;
constexpr std::size_t NUMBER_LENGTH = 3;

// Reads UTF-16 text up to the first null character.
std::u16string Decode(std::string_view bytes)
{
    std::u16string text;
    for (; bytes.size() >= 2 && (bytes[0] || bytes[1]); bytes.remove_prefix(2))
        text += static_cast<char16_t>(static_cast<unsigned char>(bytes[0]) |
                                      static_cast<unsigned char>(bytes[1]) << 8);
    return text;
}

// Returns the three digits at NUMBER_PLACE. Empty if the line has none there.
std::string ReadScreenshotNumber(const std::u16string& line)
{
    if (line.size() < NUMBER_PLACE + NUMBER_LENGTH)
        return "";
    const std::u16string number = line.substr(NUMBER_PLACE, NUMBER_LENGTH);
    return number.find_first_not_of(u"0123456789") == number.npos ? WideToNarrow(number) : "";
}
} // namespace

WalkthroughText WalkthroughText::Parse(std::string_view bytes)
{
    WalkthroughText text;
    std::u16string section;
    int lineNumber = 0;
    for (std::u16string& line : SplitW(Decode(bytes), u'\n')) {
        ++lineNumber;
        if (line.size() <= 2 || line.find(u"Walkthrough Menu") != line.npos)
            continue;
        if (line.front() == BYTE_ORDER_MARK)
            line.erase(0, 1);
        if (line.back() == u'\r')
            line.pop_back();

        if (std::ranges::find(text.contents, line) != text.contents.end()) {
            section = line;
        } else if (section.empty()) {
            text.contents.push_back(std::move(line));
        } else if (line.find(u"##") == line.npos) {
            if (!text.records.empty())
                text.records.back().lines.push_back(std::move(line));
        } else if (std::string number = ReadScreenshotNumber(line); !number.empty()) {
            text.records.push_back({section, std::move(number)});
        } else {
            Log("Line %i of the walkthrough has no three digits after its first %zu characters, and is "
                "skipped",
                lineNumber, NUMBER_PLACE);
        }
    }
    return text;
}
