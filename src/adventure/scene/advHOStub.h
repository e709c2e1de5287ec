#pragma once

#include "scene/Model.h"

#include <string>
#include <vector>

class advAdventure;

bool IsHOStubZone(const TransformNode& zone);

// The way into a hidden-object scene. Where its zone has the attribute "stub", it stands in for a scene that
// isn't made yet, and hands out the reward without a search.
class advHOStub
{
public:
    void Setup(Model& zone, const std::string& chapter);
    const Model* GetZone() const { return m_zone.Get(); }

    // The scene has loaded its state. A stub keeps none: it asks the profile each time.
    void Refresh(advAdventure&) {}

    bool IsOpen() const;
    // False: it is no stub, and the caller travels.
    bool Enter(advAdventure& scene) const;

private:
    ref<Model> m_zone;
    bool m_isStub = false;
    // One for each stage.
    std::vector<std::string> m_rewards;
    std::string m_location;
    std::string m_chapter;
};
