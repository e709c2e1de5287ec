#pragma once

#include "core/Singleton.h"

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <variant>

// A text (which may be null), an integer, a float or an ARGB colour.
using GamePropertyValue = std::variant<std::optional<std::string>, int, float, std::uint32_t>;

// Named settings of the game, which are loaded from documents. Values that code sets are lost when the
// program ends.
class GameProperties : public Singleton<GameProperties>
{
public:
    virtual ~GameProperties() = default;

    // Adds each <property> element of the document as a text.
    void LoadFile(const std::string& path);

    // Each function replaces the value and its type.
    void SetString(std::string_view name, const char* text);
    void SetInt(std::string_view name, int value);
    void SetFloat(std::string_view name, float value);
    void SetColor(std::string_view name, std::uint32_t color);

    // GetInt returns the value of an integer, and GetFloat that of a float. For a text, both return the
    // number at its start, or 0 if there is none. For all other types, and for an unknown name, they return
    // -1.
    int GetInt(std::string_view name) const;
    float GetFloat(std::string_view name) const;
    // Reads a text as hexadecimal if it starts with "0x", as octal if it starts with "0", otherwise as
    // decimal.
    std::uint32_t GetColor(std::string_view name) const;
    // Null if the value isn't a text.
    const char* GetString(std::string_view name) const;
    bool HasString(std::string_view name) const;

    // Null for an unknown name.
    const GamePropertyValue* Find(std::string_view name) const;
    // Returns a null text.
    static GamePropertyValue CreateValue() { return {}; } // nothing calls it

private:
    void Set(std::string_view name, GamePropertyValue value);

    std::map<std::string, GamePropertyValue, std::less<>> m_values;
};
