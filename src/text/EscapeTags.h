#pragma once

#include <string>

// Doubles each '%' of a text that the player has typed, so that it isn't read as the start of a tag.
inline std::u16string EscapeTags(const std::u16string& text)
{
    std::u16string escaped;
    for (const char16_t character : text)
        escaped.append(character == u'%' ? 2 : 1, character);
    return escaped;
}
