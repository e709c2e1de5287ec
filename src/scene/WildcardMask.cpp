#include "scene/WildcardMask.h"

bool WildcardMask::Match(const char* name) const
{
    if (!m_pattern || !name)
        return m_pattern == name;

    const char* pattern = m_pattern;
    const char* lastStar = nullptr;
    // Looking for the character behind the star; the pattern still stands at the star.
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
            // The same character once more, now against the star.
            pattern = lastStar;
            continue;
        }
        ++name;
    }
    return !*name;
}
