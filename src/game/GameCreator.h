#pragma once

#include "core/Singleton.h"

#include <map>
#include <string>

class GameLevel;

// Knows the class of every level that has one of its own, by chapter and name.
class GameCreator : public Singleton<GameCreator>
{
public:
    static constexpr bool SERVES_ALL_RUNS = true;
    using Factory = GameLevel* (*)();
    using Factories = std::map<std::pair<std::string, std::string>, Factory>;

    // A later factory for the same names takes the place of the earlier one.
    void RegisterLevel(const std::string& level, const std::string& chapter, Factory factory);
    bool IsRegistered(const std::string& level, const std::string& chapter) const;
    // Names without a factory get the game manager's default level, which may be null.
    GameLevel* CreateLevel(const std::string& level, const std::string& chapter) const;

    // By chapter and level. A test puts back what it has replaced.
    Factories& GetFactories() { return m_factories; }

private:
    Factories m_factories;
};

// The one line that a level's file needs:
//
//     const RegisterLevel<krSisters_Kitchen> level("Kitchen", "Sisters");
template <class Level>
struct RegisterLevel {
    RegisterLevel(const char* level, const char* chapter)
    {
        GameCreator::Instance().RegisterLevel(level, chapter, []() -> GameLevel* { return new Level; });
    }
};
