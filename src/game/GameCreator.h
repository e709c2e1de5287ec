#pragma once

#include "core/Singleton.h"

#include <map>
#include <string>

class GameLevel;

// Creates levels by chapter and name. Holds a factory for every level that has its own class.
class GameCreator : public Singleton<GameCreator>
{
public:
    static constexpr bool SERVES_ALL_RUNS = true;
    using Factory = GameLevel* (*)();
    using Factories = std::map<std::pair<std::string, std::string>, Factory>;

    // Replaces an earlier factory for the same names.
    void RegisterLevel(const std::string& level, const std::string& chapter, Factory factory);
    bool IsRegistered(const std::string& level, const std::string& chapter) const;
    // For names without a factory, returns the game manager's default level, which may be null.
    GameLevel* CreateLevel(const std::string& level, const std::string& chapter) const;

    // The keys are pairs of chapter and level. Tests use this function to restore factories that they have
    // replaced.
    Factories& GetFactories() { return m_factories; }

private:
    Factories m_factories;
};

// Registers the class of a level, for example:
//
//     const RegisterLevel<krMothers_Kitchen> kitchen("Kitchen", "Mothers");
template <class Level>
struct RegisterLevel {
    RegisterLevel(const char* level, const char* chapter)
    {
        GameCreator::Instance().RegisterLevel(level, chapter, []() -> GameLevel* { return new Level; });
    }
};
