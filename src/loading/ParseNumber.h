#pragma once

#include <charconv>
#include <cmath>
#include <cstring>

// The number at the start of a text, with a decimal point whatever the user's locale: "12px" is 12.
// False, and 0, when there is none.
template <class Number>
bool ParseNumber(const char* text, Number& out)
{
    out = 0;
    if (!text)
        return false;
    text += std::strspn(text, " \t\r\n");
    if (*text == '+')
        ++text;
    const bool found = std::from_chars(text, text + std::strlen(text), out).ec == std::errc();
    // "info" is no infinity, and "nanny" no number either.
    if (found && std::isfinite(static_cast<double>(out)))
        return true;
    out = 0;
    return false;
}
