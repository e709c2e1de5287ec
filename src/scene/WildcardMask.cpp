#include "scene/WildcardMask.h"

bool WildcardMask::Match(const char* name) const
{
    if (!m_pattern || !name)
        return m_pattern == name;

    const char* pattern = m_pattern;
    const char* lastStar = nullptr;
    // True while the loop looks for the character that follows the star. `pattern` still points to the star.
    bool skipping = false;
    while (*pattern) {
        if (!skipping && *pattern == '*') {
            if (!pattern[1])
                return true;
            skipping = true;
            lastStar = pattern;
        }
        if (!*name)
            return false;

        const char wanted = skipping ? pattern[1] : *pattern;
        if (wanted == '?' || wanted == *name) {
            pattern += skipping ? 2 : 1;
            skipping = false;
        } else if (!skipping) {
            if (!lastStar)
                return false;
            // Go back to the last star, and compare the same character again.
            pattern = lastStar;
            continue;
        }
        ++name;
    }
    return !*name;
}
