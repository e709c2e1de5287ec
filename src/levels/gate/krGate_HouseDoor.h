#pragma once

#include "shell/story/krAdventure.h"

// A front door that creaks in the wind, slams, and opens once its puzzle is solved. No place uses this class:
// the game's own front door is "door_house".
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
