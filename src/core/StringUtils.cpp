/*
 * Compares, parses, splits and converts 8-bit and UTF-16 text. The functions for the two character
 * widths share templates, so a change to a template affects both. There are two kinds of
 * conversion: Narrow and Widen map each character on its own, while WideToUtf8 and Utf8ToWide work
 * on whole code points and put NO_CHARACTER in place of invalid ones. The pointer overloads write
 * into a buffer that belongs to the thread and to the direction of the conversion.
 */
#include "core/StringUtils.h"

#include "core/Log.h"

#include <algorithm>
#include <bit>
#include <limits>

namespace {
template <class Char>
bool StartsWithText(const Char* text, const Char* prefix)
{
    if (!text || !prefix)
        return false;
    // If the text is shorter, its terminator differs from the prefix character and ends the loop,
    // so nothing is read past the end. An empty prefix matches every text that isn't null.
    while (*prefix && *text == *prefix) {
        ++text;
        ++prefix;
    }
    return !*prefix;
}

template <class Char>
int ParseDigits(const Char* text)
{
    const bool negative = *text == '-';
    if (negative)
        ++text;
    // Spaces and a plus sign aren't skipped, so they fail here, as does a lone minus. The caller
    // can't tell this result from a parsed "-1".
    if (*text < '0' || *text > '9')
        return -1;
    long long value = 0;
    // Limit the value after each digit, so that a long number can't overflow. "-2147483648"
    // therefore becomes -2147483647.
    for (; *text >= '0' && *text <= '9'; ++text)
        value = std::min<long long>(value * 10 + (*text - '0'), std::numeric_limits<int>::max());
    return static_cast<int>(negative ? -value : value);
}

template <class Char>
std::vector<std::basic_string<Char>> SplitText(const std::basic_string<Char>& text, Char separator)
{
    std::vector<std::basic_string<Char>> pieces;
    std::size_t begin = 0;
    for (std::size_t end; (end = text.find(separator, begin)) != text.npos; begin = end + 1)
        pieces.push_back(text.substr(begin, end - begin));
    // "a,b," gives two pieces, because `begin` is then equal to the size. ",a" gives an empty
    // piece and "a", and an empty text gives no pieces.
    if (begin < text.size())
        pieces.push_back(text.substr(begin));
    return pieces;
}

int Sign(int value)
{
    return (value > 0) - (value < 0);
}

unsigned char LowerAscii(char c)
{
    // The unsigned result makes bytes from 0x80 sort after ASCII in CompareNoCase, even if char is
    // signed.
    return static_cast<unsigned char>(c >= 'A' && c <= 'Z' ? c - 'A' + 'a' : c);
}

constexpr std::size_t BUFFER_SIZE = 1024;

// Copies the text into the buffer, and converts each character. Cuts a text that doesn't fit. Returns null
// for null.
template <class To, class From>
const To* CopyInto(To (&buffer)[BUFFER_SIZE], const From* text, To (*convert)(From))
{
    if (!text)
        return nullptr;
    std::size_t length = 0;
    // Stop at index 1023 at the latest, so that the terminator still fits.
    for (; length < BUFFER_SIZE - 1 && text[length]; ++length)
        buffer[length] = convert(text[length]);
    buffer[length] = 0;
    return buffer;
}

char Narrow(char16_t c)
{
    // Keeps only the low 8 bits: U+0141 becomes 0x41, which is "A".
    return static_cast<char>(c);
}

char16_t Widen(char c)
{
    // Extends the sign: byte 0xE9 becomes 0xFFE9, not 0x00E9. Narrow turns it back into the same
    // byte.
    return static_cast<char16_t>(static_cast<signed char>(c));
}

constexpr char32_t NO_CHARACTER = 0xFFFD;

bool IsSurrogate(char32_t code)
{
    return code >= 0xD800 && code <= 0xDFFF;
}

// Removes the first character from a UTF-8 text, and returns it. Removes at least one byte even if the text
// is invalid.
char32_t TakeCharacter(std::string_view& text)
{
    const auto lead = static_cast<unsigned char>(text.front());
    text.remove_prefix(1);
    // The number of leading one bits is the length of the sequence: 0 for ASCII, 3 for 0xE2.
    const int length = std::countl_one(lead);
    if (length == 0)
        return lead;
    // A length of 1 is a continuation byte without a lead byte. UTF-8 has no sequences longer than
    // 4 bytes.
    if (length == 1 || length > 4)
        return NO_CHARACTER;

    // Keep the bits of the lead byte that belong to the character. For 0xE2, the mask is 0x0F and
    // the result is 2.
    char32_t code = lead & (0x7Fu >> length);
    for (int i = 1; i < length; ++i) {
        // Leave the unexpected byte in the text, because it may start the next character.
        if (text.empty() || (text.front() & 0xC0) != 0x80)
            return NO_CHARACTER;
        // For the bytes E2 82 AC, the code grows from 0x2 to 0x82 and then to 0x20AC.
        code = code << 6 | (text.front() & 0x3F);
        text.remove_prefix(1);
    }
    // The lowest codes that need 2, 3 and 4 bytes. A smaller code was written with too many bytes,
    // such as C0 80 for 0, and is invalid.
    constexpr char32_t LOWEST[] = {0x80, 0x800, 0x10000};
    return code < LOWEST[length - 2] || code > 0x10FFFF || IsSurrogate(code) ? NO_CHARACTER : code;
}
} // namespace

bool StartsWith(const char* text, const char* prefix)
{
    return StartsWithText(text, prefix);
}

bool StartsWithW(const char16_t* text, const char16_t* prefix)
{
    return StartsWithText(text, prefix);
}

int Compare(const char* a, const char* b)
{
    if (!a || !b)
        return (a != nullptr) - (b != nullptr);
    // Include the terminator of the shorter text, so that "ab" comes before "abc".
    return Sign(std::char_traits<char>::compare(
        a, b, std::min(std::char_traits<char>::length(a), std::char_traits<char>::length(b)) + 1));
}

int CompareNoCase(const char* a, const char* b)
{
    if (!a || !b)
        return (a != nullptr) - (b != nullptr);
    // Equal characters that aren't null mean that neither text has ended, so checking `*a` is
    // enough.
    while (*a && LowerAscii(*a) == LowerAscii(*b)) {
        ++a;
        ++b;
    }
    return LowerAscii(*a) - LowerAscii(*b);
}

int ParseInt(const char* text)
{
    return text ? ParseDigits(text) : -1;
}

int ParseIntW(const char16_t* text)
{
    if (!text) {
        Log("Can't atoi");
        return -1;
    }
    return ParseDigits(text);
}

std::string ReplaceAll(const std::string& text, const std::string& pattern, const std::string& replacement)
{
    // An empty pattern would be found at the same position again and again, and the loop below
    // would never end.
    if (pattern.empty())
        return text;
    std::string result;
    std::size_t begin = 0;
    // Continue after the match in the source text. The replacement isn't searched, so it may
    // contain the pattern.
    for (std::size_t found; (found = text.find(pattern, begin)) != text.npos; begin = found + pattern.size())
        result.append(text, begin, found - begin).append(replacement);
    return result.append(text, begin);
}

std::vector<std::string> Split(const std::string& text, char separator)
{
    return SplitText(text, separator);
}

std::vector<std::u16string> SplitW(const std::u16string& text, char16_t separator)
{
    return SplitText(text, separator);
}

std::string WideToNarrow(const std::u16string& text)
{
    std::string narrow(text.size(), '\0');
    std::transform(text.begin(), text.end(), narrow.begin(), Narrow);
    return narrow;
}

std::u16string NarrowToWide(const std::string& text)
{
    std::u16string wide(text.size(), u'\0');
    std::transform(text.begin(), text.end(), wide.begin(), Widen);
    return wide;
}

const char* WideToNarrow(const char16_t* text)
{
    thread_local char buffer[BUFFER_SIZE];
    return CopyInto(buffer, text, Narrow);
}

const char16_t* NarrowToWide(const char* text)
{
    thread_local char16_t buffer[BUFFER_SIZE];
    return CopyInto(buffer, text, Widen);
}

std::string WideToUtf8(std::u16string_view text)
{
    std::string bytes;
    for (std::size_t i = 0; i < text.size(); ++i) {
        char32_t code = text[i];
        // Join a surrogate pair, and skip its second half: D83D DE00 becomes 0x1F600. A half
        // without its partner is invalid.
        if ((code & 0xFC00) == 0xD800 && i + 1 < text.size() && (text[i + 1] & 0xFC00) == 0xDC00)
            code = 0x10000 + ((code & 0x3FF) << 10) + (text[++i] & 0x3FFu);
        else if (IsSurrogate(code))
            code = NO_CHARACTER;

        // The number of bytes after the lead byte. U+20AC needs 2, so its lead is 0xE0 | 0x2,
        // followed by 0x82 and 0xAC.
        const int following = (code >= 0x80) + (code >= 0x800) + (code >= 0x10000);
        constexpr char32_t LEADS[] = {0, 0xC0, 0xE0, 0xF0};
        bytes += static_cast<char>(LEADS[following] | code >> 6 * following);
        for (int rest = following - 1; rest >= 0; --rest)
            bytes += static_cast<char>(0x80 | (code >> 6 * rest & 0x3F));
    }
    return bytes;
}

std::u16string Utf8ToWide(std::string_view text)
{
    std::u16string wide;
    while (!text.empty()) {
        const char32_t code = TakeCharacter(text);
        // Codes from 0x10000 need a surrogate pair. Only the high half needs the subtraction,
        // because 0x10000 has no bits in the low ten.
        if (code >= 0x10000)
            wide += static_cast<char16_t>(0xD800 | (code - 0x10000) >> 10);
        wide += static_cast<char16_t>(code >= 0x10000 ? 0xDC00 | (code & 0x3FF) : code);
    }
    return wide;
}

bool IntLess(const int* a, const int* b)
{
    return *a < *b;
}

std::string ToLower(std::string text)
{
    for (char& c : text)
        c = static_cast<char>(LowerAscii(c));
    return text;
}
