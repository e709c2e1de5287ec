/*
 * Creates the scene of a place while a DetachedLevels object exists, binds its actions and looks
 * them up there; without a scene, the lookups return null or append nothing.
 */
#include "adventure/actions/LocationActions.h"

#include "adventure/scene/advAdventure2.h"
#include "adventure/travel/advGameManager.h"
#include "game/DetachedLevels.h"

namespace {
std::unique_ptr<advAdventure2> CreateDetachedScene(const std::string& chapter, const std::string& location)
{
    const DetachedLevels detached;
    std::unique_ptr<GameLevel> level(advGameManager::Instance().CreateLevel(location, chapter));
    // The type is tested before the release, so a level of another type still belongs to `level`,
    // which deletes it on return, before `detached` is destroyed.
    if (!dynamic_cast<advAdventure2*>(level.get()))
        return nullptr;
    return std::unique_ptr<advAdventure2>(static_cast<advAdventure2*>(level.release()));
}
} // namespace

LocationActions::LocationActions(const std::string& chapter, const std::string& location)
{
    // The scope must be set before the scene is created and bound. These calls take the location
    // first, whereas the constructor takes the chapter first.
    advGameManager::Instance().SetLevelScope(location, chapter);
    m_scene = CreateDetachedScene(chapter, location);
    if (m_scene)
        m_scene->BindActions(location, chapter);
}

LocationActions::~LocationActions()
{
    // The scene is deleted explicitly while `detached` exists. As a member, it would otherwise be
    // destroyed after this body, when `detached` is already gone.
    const DetachedLevels detached;
    m_scene.reset();
}

void LocationActions::GetActions(std::vector<advActionBase*>& out) const
{
    if (m_scene)
        m_scene->GetAllActions(out);
}

advActionBase* LocationActions::FindAction(const std::string& name) const
{
    return m_scene ? m_scene->FindAction(name) : nullptr;
}
