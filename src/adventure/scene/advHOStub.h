#pragma once

#include "scene/Model.h"

#include <string>
#include <vector>

class advAdventure;

bool IsHOStubZone(const TransformNode& zone);

// The entrance to a search. If its zone has the attribute "stub", the search hasn't been made yet, and a
// click gives the player its item at once.
class advHOStub
{
public:
    void Setup(Model& zone, const std::string& chapter);
    const Model* GetZone() const { return m_zone.Get(); }

    // Called when the scene has loaded its state. Does nothing, because a stub reads its state from the
    // profile each time.
    void Refresh(advAdventure&) {}

    bool IsOpen() const;
    // Returns false if the zone isn't a stub. The caller then travels to the search.
    bool Enter(advAdventure& scene) const;

private:
    ref<Model> m_zone;
    bool m_isStub = false;
    // One item for each stage.
    std::vector<std::string> m_rewards;
    std::string m_location;
    std::string m_chapter;
};
