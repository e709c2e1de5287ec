#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <variant>

// The values that a test expects, by name. They can be stored in a binary file.
class tmValueStore
{
public:
    // A text may be null.
    using Text = std::optional<std::string>;
    // The index of each type in this list is also its number in the file.
    using Value = std::variant<std::int32_t, float, Text>;

    // Adds the values in the file. False if the file is missing or damaged. The values before the damage are
    // still added.
    bool Load(const std::string& path);

    // Null if the name is unknown or null.
    const Value* Find(const char* name) const;
    // These functions return -1 or null if there is no value of this type.
    int GetInt(const char* name) const;
    float GetFloat(const char* name) const;
    const char* GetString(const char* name) const;

    // Each function replaces an existing value, even one of another type.
    void SetInt(const std::string& name, int value) { m_values[name] = value; }
    void SetFloat(const std::string& name, float value) { m_values[name] = value; }
    void SetString(const std::string& name, const char* value);

    bool Save(const std::string& path) const;

private:
    std::map<std::string, Value, std::less<>> m_values;
};
