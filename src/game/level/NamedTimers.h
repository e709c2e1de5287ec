#pragma once

#include <array>
#include <map>
#include <string>

class GameLevel;

// A level's named timers. When a timer has run out, the level's OnTimer is called once. If several timers run
// out in the same frame, these calls may come in any order. If the order matters, use
// puzzles/mothers/TimedSteps.h.
class NamedTimers
{
public:
    void Set(const std::string& name, float seconds);
    void Update(float time, GameLevel& level);

private:
    // Update processes one map after the other. Set writes to the map that isn't being processed.
    std::array<std::map<std::string, float>, 2> m_maps;
    std::size_t m_current = 0;
};
