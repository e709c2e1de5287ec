#pragma once

#include "adventure/actions/advActionBase.h"
#include "game/profile/TemporaryScope.h"

#include <memory>
#include <string>
#include <vector>

// Gives access to the actions of any place, even if the place isn't open. The constructor creates the place's
// scene without showing it. While this object exists, the profile's current scope is that of the place, so
// that the actions read the right values.
class LocationActions
{
public:
    LocationActions(const std::string& chapter, const std::string& location);
    ~LocationActions();
    LocationActions(const LocationActions&) = delete;
    LocationActions& operator=(const LocationActions&) = delete;

    // Returns the scene to pass in the actions' parameters. Null if the place isn't a scene with actions, for
    // example if it is a puzzle.
    advAdventure2* GetScene() const { return m_scene.get(); }
    // Appends the actions of zones, then the actions without a zone.
    void GetActions(std::vector<advActionBase*>& out) const;
    advActionBase* FindAction(const std::string& name) const;

private:
    TemporaryScope m_temporaryScope;
    std::unique_ptr<advAdventure2> m_scene;
};
