#pragma once

#include <array>
#include <map>
#include <string>

class GameLevel;

// A level's named timers. Each calls the level's OnTimer once. Timers that are due in the same frame run in
// the order of their names, not of their times. If the order matters, use puzzles/mothers/TimedSteps.h.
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
