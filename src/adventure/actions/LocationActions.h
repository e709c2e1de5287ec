#pragma once

#include "adventure/actions/advActionBase.h"
#include "game/profile/ScopeVisit.h"

#include <memory>
#include <string>
#include <vector>

// The actions of any place, open or not, for the time of one question. They belong to a scene that is never
// shown, and while this object lives the profile's current scope is that of the place.
class LocationActions
{
public:
    LocationActions(const std::string& chapter, const std::string& location);
    ~LocationActions();
    LocationActions(const LocationActions&) = delete;
    LocationActions& operator=(const LocationActions&) = delete;

    // For the actions' parameters. Null, and no actions, when the place is no scene with actions.
    advAdventure2* GetScene() const { return m_scene.get(); }
    // Appends those of the zones, then those without one.
    void GetActions(std::vector<advActionBase*>& out) const;
    advActionBase* FindAction(const std::string& name) const;

private:
    // First: it ends when the scene is gone.
    ScopeVisit m_visit;
    std::unique_ptr<advAdventure2> m_scene;
};
