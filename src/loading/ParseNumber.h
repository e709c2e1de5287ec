#pragma once

#include <charconv>
#include <cmath>
#include <cstring>
#include <string_view>

// The number at the start of a text, with a decimal point whatever the user's locale: "12px" is 12. Gives
// what follows it; null, and 0 for the number, when there is none.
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
    // "info" is no infinity, and "nanny" no number either.
    if (error == std::errc() && std::isfinite(static_cast<double>(out)))
        return end;
    out = 0;
    return nullptr;
}

// "0,5": its author means half, and whoever reads it as a number gets 0.
inline bool HasDecimalComma(std::string_view text)
{
    const std::size_t comma = text.find(',');
    return comma != text.npos && comma + 1 < text.size() && text.find_first_not_of("+-0123456789") == comma &&
           text.find_first_not_of("0123456789", comma + 1) == text.npos;
}
