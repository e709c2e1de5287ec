/*
 * Shows the front door up close as the level door_house, placing the door figures anew in each
 * Init, once the base class has set up the scene.
 */
#include "game/GameCreator.h"
#include "levels/gate/DoorFigures.h"

namespace {
// A close view of the front door.
struct krGate_FrontDoor : krAdventure {
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        krAdventure::Init(level, chapter, previousLevel, previousChapter);
        PlaceDoorFigures(*this);
    }
};

const RegisterLevel<krGate_FrontDoor> registration("door_house", "Gate");
} // namespace
