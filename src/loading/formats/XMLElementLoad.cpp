/*
 * Turns the attributes of one TinyXML element into the numbers, flags and strings that a loader
 * asks for. A getter looks its attribute up through Find, which also marks it as read in m_read,
 * and then converts the text with a word table or a number parser. A text that doesn't fit is
 * reported, but the getter still returns a value. ReportUnread depends on the marks, so call it
 * after the last getter.
 */
#include "loading/formats/XMLElementLoad.h"

#include "core/Log.h"
#include "core/StringUtils.h"
#include "loading/BlendType.h"
#include "loading/ParseNumber.h"

#include <cstring>
#include <span>

#include <tinyxml.h>

struct XMLElementLoad::Word {
    const char* text;
    int value;
};

namespace {
using Word = XMLElementLoad::Word;

constexpr const char* UNKNOWN_WORD = "contains an unknown word";

constexpr Word BLENDS[] = {
    {"NORMAL", Blend::NORMAL}, {"ADDITIVE", Blend::ADDITIVE},      {"WHITECOLOR", Blend::WHITE_COLOR},
    {"COLOR", Blend::COLOR},   {"BLACKCOLOR", Blend::BLACK_COLOR}, {"ALPHAREF", Blend::ALPHA_REF},
    {"LINE", Blend::LINE}};
constexpr Word FLAGS[] = {{"DYNAMIC", 0x10},       {"B_NORMAL", 0x100},     {"B_ACTIVE", 0x200},
                          {"B_PRESSED", 0x400},    {"B_DISABLED", 0x800},   {"B_CHECKED", 0x1000},
                          {"B_UNCHECKED", 0x2000}, {"A_ROTATION", 0x10000}, {"A_POSITION", 0x20000},
                          {"A_SCALE", 0x40000},    {"A_ONCE", 0x80000},     {"A_RESET", 0x100000},
                          {"A_REVERSE", 0x200000}};
constexpr Word TYPES[] = {{"Button", 1},    {"Checkbox", 2}, {"Editbox", 3}, {"Progress", 4},
                          {"Sliderhor", 5}, {"Particle", 6}, {"Panel", 7}};
constexpr Word ALIGNMENTS[] = {{"Center", 15}, {"Top", 7},    {"Bottom", 11},  {"Left", 13},
                               {"LeftTop", 5}, {"Right", 14}, {"RightTop", 6}, {"Expand", 31}};
constexpr Word ALIGN_FLAGS[] = {{"LEFT", 1}, {"RIGHT", 2}, {"TOP", 4}, {"BOTTOM", 8}, {"EXPAND", 16}};
constexpr Word VELOCITIES[] = {{"NORMAL", 1}, {"TANGENT", 2}, {"CENTER", 3}};
constexpr Word FORCES[] = {{"TANGENT", 16}, {"CENTER", 32}};
constexpr Word INFLUENCES[] = {{"LINEAR", 256}, {"SQUARE", 512}, {"SQRT", 768}};

// Returns 0 for null and for an unknown text, so a table that is searched here can't use 0 as a
// value.
int FindWord(const char* text, std::span<const Word> words, int (*compare)(const char*, const char*))
{
    for (const Word& word : words) {
        if (text && compare(text, word.text) == 0)
            return word.value;
    }
    return 0;
}

// Returns the first word in table order with which the text begins. If one word is the beginning
// of another, the longer one must come first.
const Word* FindPrefix(const char* text, std::span<const Word> words)
{
    for (const Word& word : words) {
        if (StartsWith(text, word.text))
            return &word;
    }
    return nullptr;
}

// Reads words that are separated by '|'. Stops at the first unknown word, and leaves `text` pointing to it.
int ParseFlags(const char*& text, std::span<const Word> words)
{
    int flags = 0;
    // For B_NORMAL|B_ACTIVE, the first round adds 0x100 and skips the '|'. The second adds 0x200
    // and stops at the NUL, so the result is 0x300.
    while (text && *text) {
        if (const Word* word = FindPrefix(text, words)) {
            flags |= word->value;
            text += std::strlen(word->text);
        }
        if (*text != '|')
            break;
        ++text;
    }
    return flags;
}
} // namespace

int XMLElementLoad::GetLine() const
{
    return m_element.Row();
}

// An attribute after the 64th is still found, but its bit has been shifted out to 0. It leaves no
// mark, so ReportUnread stops there too.
const char* XMLElementLoad::Find(const char* name)
{
    std::uint64_t bit = 1;
    for (const TiXmlAttribute* attribute = m_element.FirstAttribute(); attribute;
         attribute = attribute->Next(), bit <<= 1) {
        if (std::strcmp(attribute->Name(), name) == 0) {
            m_read |= bit;
            return attribute->Value();
        }
    }
    return nullptr;
}

void XMLElementLoad::ReportUnread()
{
    std::uint64_t bit = 1;
    for (const TiXmlAttribute* attribute = m_element.FirstAttribute(); attribute && bit != 0;
         attribute = attribute->Next(), bit <<= 1) {
        if ((m_read & bit) == 0)
            Report(attribute->Name(), "is an unknown attribute");
    }
}

const char* XMLElementLoad::GetName() const
{
    return m_element.Value();
}

int XMLElementLoad::GetWord(const char* name, std::span<const Word> words)
{
    const int value = FindWord(Find(name), words, CompareNoCase);
    if (!value)
        Report(name, UNKNOWN_WORD);
    return value;
}

int XMLElementLoad::GetFlagWords(const char* name, std::span<const Word> words)
{
    const char* text = Find(name);
    const int flags = ParseFlags(text, words);
    // ParseFlags has moved the text forward, so whatever is left begins with an unknown word. A
    // missing or empty attribute leaves nothing, and gives 0 without a report.
    if (text && *text)
        Report(name, UNKNOWN_WORD);
    return flags;
}

int XMLElementLoad::GetBlend()
{
    const char* const text = Find("blend");
    if (!StartsWith(text, "COMMON")) {
        const Word* const word = FindPrefix(text, BLENDS);
        if (!word)
            Report("blend", UNKNOWN_WORD);
        return word ? word->value : 0;
    }
    // In a text such as COMMON_05_06, the first number is the factor for the sprite, and the second is the
    // factor for the pixels behind it.
    const std::size_t length = std::strlen(text);
    // The numbers of COMMON_05_06 start at positions 7 and 10, which gives 5 << 24 | 6 << 16 |
    // Blend::GIVEN_FACTORS. The length check prevents reading beyond the end of a shorter text.
    const auto factor = [&](std::size_t at) {
        return static_cast<std::uint32_t>(at < length ? ParseInt(text + at) : -1);
    };
    return static_cast<int>(factor(7) << 24 | factor(10) << 16 | Blend::GIVEN_FACTORS);
}

int XMLElementLoad::GetFlags()
{
    return GetFlagWords("flag", FLAGS);
}

std::uint32_t XMLElementLoad::GetColor()
{
    const char* const text = Find("color");
    if (!text || !*text)
        return ParseColor(text);
    const std::uint32_t color = GetHex("color");
    if (std::strlen(text) == std::strlen("RRGGBB"))
        Report("color", "has no alpha value: write FF before it for an opaque colour");
    return color;
}

int XMLElementLoad::GetType()
{
    return GetWord("type", TYPES);
}

int XMLElementLoad::GetAlign()
{
    // Both tables use the same bits: LeftTop is 5, and so is LEFT|TOP, as 1 | 4. The whole words
    // must be compared with their case, because LEFT would otherwise match Left and give 13
    // instead of 1.
    const int whole = FindWord(Find("align"), ALIGNMENTS, Compare);
    return whole ? whole : GetFlagWords("align", ALIGN_FLAGS);
}

int XMLElementLoad::GetParticleMode(int mask)
{
    // The mask selects the group of bits that the caller wants. The values of each table lie
    // within its mask, for example 256 to 768 within 3840, so the three results can be combined.
    switch (mask) {
    case 15:
        return GetWord("velocity_type", VELOCITIES);
    case 240:
        return GetWord("force_type", FORCES);
    case 3840:
        return GetWord("influence_type", INFLUENCES);
    default:
        return 0;
    }
}

std::uint32_t XMLElementLoad::GetHex(const char* name)
{
    // Log characters that don't belong in a hexadecimal number, because ParseHex reads them as 0.
    const char* const text = Find(name);
    // strspn returns the length of the allowed beginning. If the text doesn't end there, the next
    // character is a wrong one.
    if (text && text[std::strspn(text, "0123456789ABCDEFabcdefxX ")] != '\0')
        Report(name, "isn't a hexadecimal number");
    return ParseHex(text);
}

bool XMLElementLoad::GetBool(const char* name, bool& out)
{
    const char* const text = Find(name);
    // Every text other than "true" gives false, but "false" and "0" are the only ones that do so
    // without a report.
    out = CompareNoCase(text, "true") == 0;
    if (!out && CompareNoCase(text, "false") != 0 && Compare(text, "0") != 0)
        Report(name, "is neither true nor false");
    return out;
}

const char* XMLElementLoad::GetString(const char* name, const char*& out)
{
    return out = Find(name);
}

void XMLElementLoad::GetFloat(const char* name, float& out)
{
    GetNumber(name, out);
}

int XMLElementLoad::GetInt(const char* name, int& out)
{
    // Documents contain signed and unsigned 32-bit numbers. Both fit into 64 bits.
    std::int64_t value = 0;
    const bool found = GetNumber(name, value);
    // An unsigned number keeps its 32 bits: 4294967295 becomes -1. This also sets `out` if no
    // number was found.
    out = static_cast<int>(value);
    return found ? 0 : 1;
}

template <class Number>
bool XMLElementLoad::GetNumber(const char* name, Number& out)
{
    // `rest` points behind the number. For "12px" it is "px", which is reported, but the 12 is
    // still used and counts as found.
    const char* const rest = ParseNumber(Find(name), out);
    if (!rest)
        Report(name, "isn't a number");
    else if (rest[std::strspn(rest, " \t\r\n")] != '\0')
        Report(name, FormatString("has \"%s\" after the number", rest));
    return rest != nullptr;
}
