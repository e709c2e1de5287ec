/*
 * Holds the checks and conversions that are the same for each document format. They read
 * attributes through the virtual getters of the derived class, and combine its line with the
 * document's path for log messages.
 */
#include "loading/IElementLoad.h"

#include "core/Log.h"
#include "loading/IDocumentLoad.h"

#include <bit>

bool IElementLoad::Require(const char* name)
{
    const char* const text = Attribute(name, *this).AsString();
    if (text && *text)
        return true;
    Log("%s: <%s> has no %s, and is ignored", GetPlace().c_str(), GetName(), name);
    LeaveOut();
    return false;
}

void IElementLoad::Report(const char* name, const char* fault)
{
    const char* const text = Attribute(name, *this).AsString();
    if (text && *text)
        Log("%s: <%s> %s=\"%s\" %s", GetPlace().c_str(), GetName(), name, text, fault);
}

std::uint32_t ParseHex(const char* text)
{
    // Characters that aren't hexadecimal digits count as 0. If there are more than eight characters, the
    // further digits are combined with the first ones by a bitwise OR.
    std::uint32_t value = 0;
    for (; text && *text; ++text) {
        // Setting the bit 0x20 turns 'A' to 'F' into lower case, so 'C' and 'c' both give 12. "1C"
        // becomes 1, then 0x1C.
        std::uint32_t digit = 0;
        if (*text >= '1' && *text <= '9')
            digit = static_cast<std::uint32_t>(*text - '0');
        else if ((*text | 0x20) >= 'a' && (*text | 0x20) <= 'f')
            digit = static_cast<std::uint32_t>((*text | 0x20) - 'a' + 10);
        value = std::rotl(value, 4) | digit;
    }
    return value;
}

std::uint32_t ParseColor(const char* text)
{
    // Null and empty texts are caught here because ParseHex would return 0 for them, which has an
    // alpha of 0 instead of opaque white.
    return text && *text ? ParseHex(text) : 0xFFFFFFFF;
}

std::string IElementLoad::GetPlace() const
{
    return m_document.GetPlace(GetLine());
}

math::vector2 IElementLoad::GetPoint()
{
    math::vector2 point;
    GetFloat("x", point.x);
    GetFloat("y", point.y);
    return point;
}
