#pragma once

#include "scene/Model.h"

#include <string>
#include <vector>

class advAdventure;

bool IsHOStubZone(const TransformNode& zone);

// The entrance to a search. The attribute "stub" of its zone marks a search that doesn't exist in the game
// yet. A click on the zone then gives the player the search's item at once.
class advHOStub
{
public:
    void Setup(Model& zone, const std::string& chapter);
    const Model* GetZone() const { return m_zone.Get(); }

    // Called when the player returns to the scene from a close-up. Does nothing, because the other functions
    // read the state from the profile each time.
    void Refresh(advAdventure&) {}

    bool IsOpen() const;
    // If the zone is marked as a stub, gives the player the item for the open stage of the search (see
    // GetHOStage), closes the search, and returns true. Otherwise, returns false: the caller then takes the
    // player to the search.
    bool Enter(advAdventure& scene) const;

private:
    ref<Model> m_zone;
    bool m_isStub = false;
    // One item for each stage of the search.
    std::vector<std::string> m_rewards;
    std::string m_location;
    std::string m_chapter;
};
