#pragma once

#include <array>
#include <map>
#include <string>

class GameLevel;

// The timers of a level that are known by name; each calls its OnTimer once. Those that are due in the same
// frame come in the order of their names, not of their times: where that matters, plan steps (TimedSteps.h).
class NamedTimers
{
public:
    void Set(const std::string& name, float seconds);
    void Update(float time, GameLevel& level);

private:
    // An update passes over one and then over the other. New times go into the one that isn't being passed.
    std::array<std::map<std::string, float>, 2> m_maps;
    std::size_t m_current = 0;
};
