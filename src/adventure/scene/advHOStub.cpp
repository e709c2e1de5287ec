/*
 * Setup must run first: it reads the zone's name and attributes, which IsOpen and Enter then use
 * to look up the current stage of the search.
 */
#include "adventure/scene/advHOStub.h"

#include "adventure/scene/Exit.h"
#include "adventure/scene/HOStage.h"
#include "adventure/scene/advAdventure.h"
#include "scene/NodeNames.h"

bool IsHOStubZone(const TransformNode& zone)
{
    return NameContains(zone, "_HO");
}

void advHOStub::Setup(Model& zone, const std::string& chapter)
{
    const std::optional<Exit> exit = Exit::Find(zone.GetName());
    m_zone = &zone;
    m_isStub = zone.GetAttributeInt("stub") == 1;
    m_rewards = Split(GetTextAttribute(zone, "items"), ';');
    m_location = exit ? exit->target : "";
    m_chapter = chapter;
}

bool advHOStub::IsOpen() const
{
    return GetHOStage(m_location, m_chapter) >= 0;
}

bool advHOStub::Enter(advAdventure& scene) const
{
    if (!m_isStub)
        return false;
    // Stage 2 gives the second item, m_rewards[1]. The stage is then set to -1, so another click
    // gives nothing. If the stage has no item, Enter still returns true.
    if (const int stage = GetHOStage(m_location, m_chapter); stage > 0 && stage <= std::ssize(m_rewards)) {
        scene.GiveItem(m_rewards[static_cast<std::size_t>(stage - 1)], true);
        SetHOStage(m_location, m_chapter, -1);
    }
    return true;
}
