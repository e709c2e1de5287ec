#pragma once

#include "core/Singleton.h"

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <variant>

// A text, which may be null; a whole number; one with a fraction; or a colour, ARGB.
using GamePropertyValue = std::variant<std::optional<std::string>, int, float, std::uint32_t>;

// The named values by which the data tunes the game. What code sets lasts until the program ends.
class GameProperties : public Singleton<GameProperties>
{
public:
    virtual ~GameProperties() = default;

    // Each "property" of the document becomes a text.
    void LoadFile(const std::string& path);

    // Each replaces the value, and its kind with it.
    void SetString(std::string_view name, const char* text);
    void SetInt(std::string_view name, int value);
    void SetFloat(std::string_view name, float value);
    void SetColor(std::string_view name, std::uint32_t color);

    // A text gives the number that it begins with, 0 without one; another kind, or no property, gives -1.
    int GetInt(std::string_view name) const;
    float GetFloat(std::string_view name) const;
    // A text is hexadecimal after "0x", octal after "0", else decimal.
    std::uint32_t GetColor(std::string_view name) const;
    // Null for all but texts.
    const char* GetString(std::string_view name) const;
    bool HasString(std::string_view name) const;

    // Null for an unknown name.
    const GamePropertyValue* Find(std::string_view name) const;
    // A null text.
    static GamePropertyValue CreateValue() { return {}; } // nothing calls it

private:
    void Set(std::string_view name, GamePropertyValue value);

    std::map<std::string, GamePropertyValue, std::less<>> m_values;
};
