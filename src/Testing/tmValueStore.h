#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <variant>

// The values that a test expects, by their names, and the binary file that keeps them.
class tmValueStore
{
public:
    // A text may be null.
    using Text = std::optional<std::string>;
    // In the order of the types in the file.
    using Value = std::variant<std::int32_t, float, Text>;

    // Adds the values of the file. False when it is missing or damaged; what stood before the damage stays.
    bool Load(const std::string& path);

    // Null for an unknown name, and for none.
    const Value* Find(const char* name) const;
    // -1, or null, unless there is a value of this type.
    int GetInt(const char* name) const;
    float GetFloat(const char* name) const;
    const char* GetString(const char* name) const;

    // Each replaces a value of any type.
    void SetInt(const std::string& name, int value) { m_values[name] = value; }
    void SetFloat(const std::string& name, float value) { m_values[name] = value; }
    void SetString(const std::string& name, const char* value);

    bool Save(const std::string& path) const;

private:
    std::map<std::string, Value, std::less<>> m_values;
};
