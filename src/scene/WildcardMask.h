#pragma once

// The one matcher of names: "*" stands for any run of characters, "?" for one. It goes back only to the last
// star and tries each character there once, so "*x" misses "xyx"; the names in the data count on that.
class WildcardMask
{
public:
    WildcardMask() = default;
    explicit WildcardMask(const char* pattern) : m_pattern(pattern) {}

    // The pattern is not copied.
    void Set(const char* pattern) { m_pattern = pattern; }
    // Null matches null alone.
    bool Match(const char* name) const;

private:
    const char* m_pattern = nullptr;
};
