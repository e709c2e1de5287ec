/*
 * Converts the attributes of one binary element to the type that a loader asks for, whichever type
 * the document stores. Find walks the attribute chain by name hash, and the getters then switch on
 * the stored type. They first set the result to zero, false or null, which remains if the
 * attribute is missing or its type is unknown. Strings point into the document's buffer or into
 * texts kept by this object, so they must not be used after either is gone.
 */
#include "loading/formats/BinElementLoad.h"

#include "loading/HashName.h"
#include "loading/ParseNumber.h"

#include <algorithm>
#include <bit>
#include <limits>

namespace {
// These numbers are stored in the files. DocumentCheck tests text offsets for type 5 only, so no
// other type may be read as text.
enum Type { FLOAT = 1, INT = 2, UINT = 3, BOOL = 4, TEXT = 5 };

float AsFloat(const BinAttribute& attribute)
{
    // The value holds the bits of the float, not a number to convert: 0x3F800000 is 1.0.
    return std::bit_cast<float>(attribute.value);
}

int Truncate(float value)
{
    // Outside these limits, and for NaN, the conversion to int is undefined.
    constexpr float LIMIT = 2147483648.0f;
    // Negated because every comparison with NaN is false, so NaN ends up here as well. Otherwise
    // -2.9 becomes -2, and 3e9 becomes the largest int.
    if (!(value >= -LIMIT))
        return std::numeric_limits<int>::min();
    return value < LIMIT ? static_cast<int>(value) : std::numeric_limits<int>::max();
}
} // namespace

// If a name occurs twice, the first attribute in the chain counts.
std::optional<BinAttribute> BinElementLoad::Find(const char* name) const
{
    const std::uint32_t hash = HashName(name);
    BinAttribute attribute;
    for (std::int32_t offset = m_element.attributes; offset != -1; offset = attribute.next) {
        std::memcpy(&attribute, m_buffer.GetData() + offset, sizeof attribute);
        if (attribute.name == hash)
            return attribute;
    }
    return std::nullopt;
}

const char* BinElementLoad::GetText(const BinAttribute& attribute) const
{
    const auto offset = static_cast<std::int32_t>(attribute.value);
    return offset == -1 ? nullptr : m_buffer.GetData() + offset;
}

int BinElementLoad::AsInt(const char* name)
{
    int value = 0;
    return GetInt(name, value);
}

int BinElementLoad::GetInt(const char* name, int& out)
{
    out = 0;
    if (const std::optional<BinAttribute> attribute = Find(name)) {
        switch (attribute->type) {
        case FLOAT:
            out = Truncate(AsFloat(*attribute));
            break;
        case INT:
        case UINT:
            // Keeps all 32 bits, even if the int becomes negative. GetHex depends on this:
            // 0xFF8040C0 comes back unchanged after its cast to unsigned.
            out = static_cast<int>(attribute->value);
            break;
        case BOOL:
            out = attribute->value != 0;
            break;
        case TEXT: {
            // 64 bits also hold unsigned values: "4294967295" becomes -1 in the cast below, which
            // GetHex turns into 0xFFFFFFFF.
            std::int64_t value = 0;
            ParseNumber(GetText(*attribute), value);
            out = static_cast<int>(value);
            break;
        }
        }
    }
    return out;
}

void BinElementLoad::GetFloat(const char* name, float& out)
{
    out = 0;
    if (const std::optional<BinAttribute> attribute = Find(name)) {
        switch (attribute->type) {
        case FLOAT:
            out = AsFloat(*attribute);
            break;
        case INT:
            // The sign matters here, unlike in GetInt: the bits 0xFFFFFFFF are -1.0 as INT, but
            // about 4294967296.0 as UINT.
            out = static_cast<float>(static_cast<std::int32_t>(attribute->value));
            break;
        case UINT:
            out = static_cast<float>(attribute->value);
            break;
        case BOOL:
            out = attribute->value != 0;
            break;
        case TEXT:
            ParseNumber(GetText(*attribute), out);
            break;
        }
    }
}

bool BinElementLoad::GetBool(const char* name, bool& out)
{
    out = false;
    if (const std::optional<BinAttribute> attribute = Find(name)) {
        switch (attribute->type) {
        case FLOAT:
            out = AsFloat(*attribute) != 0;
            break;
        case INT:
        case UINT:
        case BOOL:
            out = attribute->value != 0;
            break;
        case TEXT:
            // Only the exact text "true" counts; "TRUE" and "1" are false.
            out = GetText(*attribute) && std::strcmp(GetText(*attribute), "true") == 0;
            break;
        }
    }
    return out;
}

const char* BinElementLoad::GetString(const char* name, const char*& out)
{
    out = nullptr;
    const std::optional<BinAttribute> attribute = Find(name);
    if (!attribute)
        return out;
    if (attribute->type == TEXT)
        return out = GetText(*attribute);
    if (attribute->type == BOOL)
        return out = attribute->value ? "true" : "false";

    // The longest result is the largest negative float: a sign, 39 digits, a point and 6 decimals,
    // 47 characters in all.
    char text[64];
    std::to_chars_result end{text, {}};
    // For example, the float 1.5 gives "1.500000", the signed -3 gives "-3", and the unsigned 255
    // gives "FF" without a prefix.
    if (attribute->type == FLOAT)
        end = std::to_chars(text, std::end(text), AsFloat(*attribute), std::chars_format::fixed, 6);
    else if (attribute->type == INT)
        end = std::to_chars(text, std::end(text), static_cast<std::int32_t>(attribute->value));
    else if (attribute->type == UINT)
        end = std::to_chars(text, std::end(text), attribute->value, 16);
    else
        return out;
    std::transform(text, end.ptr, text,
                   [](char c) { return c >= 'a' && c <= 'f' ? static_cast<char>(c - 32) : c; });
    // A forward_list never moves its elements, so pointers returned earlier stay valid when more
    // texts are added.
    return out = m_texts.emplace_front(text, end.ptr).c_str();
}

std::uint32_t BinElementLoad::GetColor()
{
    // Find tells a missing colour from a stored 0, which GetHex alone would return for both.
    return Find("color") ? GetHex("color") : 0xFFFFFFFF;
}

int BinElementLoad::GetParticleMode(int mask)
{
    // The masks are 0xF, 0xF0 and 0xF00, one group of four bits each. The value is returned as
    // stored and isn't shifted into its group.
    switch (mask) {
    case 15:
        return AsInt("velocity_type");
    case 240:
        return AsInt("force_type");
    case 3840:
        return AsInt("influence_type");
    default:
        return 0;
    }
}
