/*
 * Carries an action's parameters to its scripts and tells whether their scene is still open.
 */
#include "adventure/actions/advCommandParametr.h"

#include "adventure/scene/advAdventure2.h"

advCommandParametr::advCommandParametr(const advActionParams& params)
    : m_params(params), m_hadLevel(params.GetLevel() != nullptr)
{
}

std::unique_ptr<gsCommandParametr> advCommandParametr::Clone() const
{
    auto clone = std::make_unique<advCommandParametr>(m_params);
    // If the scene has been destroyed, the constructor sees null and stores false. Without this
    // copy, IsSceneAlive would then return true.
    clone->m_hadLevel = m_hadLevel;
    return clone;
}

bool advCommandParametr::IsSceneAlive() const
{
    const advAdventure2* level = m_params.GetLevel();
    return level ? !level->IsClosed() : !m_hadLevel;
}

advAdventure2* GetScene(const gsCommandParametr& context)
{
    const auto* own = dynamic_cast<const advCommandParametr*>(&context);
    return own ? own->GetParams().GetLevel() : nullptr;
}
