#pragma once

#include "shell/story/krAdventure.h"

// A front door that creaks in the wind, slams, and opens once its puzzle is solved. The game doesn't use this
// class: its front door is the scene "door_house", which has the class krGate_FrontDoor.
class krGate_HouseDoor : public krAdventure
{
public:
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override;

    void CreateActions() override;
    bool IsActionAvailable(const std::string& name) override;
    bool PlayActionVisual(const std::string& name, const advActionParams& params) override;
    bool ExecuteAction(const std::string& name, const advActionParams& params) override;
    bool OnAnimationComplete(const std::string& name) override;
    void PickUpItem(Model* node) override;

private:
    void SyncState();
};
