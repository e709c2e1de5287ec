#pragma once

#include <string>

// What a player has typed, written so that a text with tags shows it letter by letter.
inline std::u16string EscapeTags(const std::u16string& text)
{
    std::u16string escaped;
    for (const char16_t character : text)
        escaped.append(character == u'%' ? 2 : 1, character);
    return escaped;
}
