#pragma once

#include <charconv>
#include <cmath>
#include <cstring>
#include <string_view>

// Reads the number at the start of a text: "12px" gives 12. The decimal separator is a point in every locale.
// Returns the text after the number. If there is no number, returns null and sets `out` to 0.
template <class Number>
const char* ParseNumber(const char* text, Number& out)
{
    out = 0;
    if (!text)
        return nullptr;
    text += std::strspn(text, " \t\r\n");
    if (*text == '+')
        ++text;
    const auto [end, error] = std::from_chars(text, text + std::strlen(text), out);
    // Reject infinity and NaN, which from_chars reads from words such as "info" and "nanny".
    if (error == std::errc() && std::isfinite(static_cast<double>(out)))
        return end;
    out = 0;
    return nullptr;
}

// True for a text such as "2,5". Its author means two and a half, but ParseNumber reads 2.
inline bool HasDecimalComma(std::string_view text)
{
    const std::size_t comma = text.find(',');
    return comma != text.npos && comma + 1 < text.size() && text.find_first_not_of("+-0123456789") == comma &&
           text.find_first_not_of("0123456789", comma + 1) == text.npos;
}
