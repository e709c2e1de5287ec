#pragma once

// Matches names with a pattern: "*" stands for any number of characters, "?" for one. Most searches by name
// use this class. The comparison ends at the first place in the name where the end of the pattern fits, so
// "*x" doesn't match "xyx". Don't correct this: patterns in the data may rely on it.
class WildcardMask
{
public:
    WildcardMask() = default;
    explicit WildcardMask(const char* pattern) : m_pattern(pattern) {}

    // The pattern is not copied.
    void Set(const char* pattern) { m_pattern = pattern; }
    // A null pattern only matches a null name.
    bool Match(const char* name) const;

private:
    const char* m_pattern = nullptr;
};
