/*
 * Keeps level factories in a map and calls the one that matches, or asks the current game manager
 * if there is none.
 */
#include "game/GameCreator.h"

#include "game/GameManager.h"

void GameCreator::RegisterLevel(const std::string& level, const std::string& chapter, Factory factory)
{
    // The chapter comes first in the key, unlike in the parameters.
    m_factories[{chapter, level}] = factory;
}

bool GameCreator::IsRegistered(const std::string& level, const std::string& chapter) const
{
    return m_factories.contains({chapter, level});
}

GameLevel* GameCreator::CreateLevel(const std::string& level, const std::string& chapter) const
{
    if (const auto found = m_factories.find({chapter, level}); found != m_factories.end())
        return found->second();
    return GameManager::Current()->CreateDefaultLevel(level, chapter);
}
