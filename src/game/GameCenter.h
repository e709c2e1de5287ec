#pragma once

#include "core/Singleton.h"

#include <string>

// The achievement service of mobile devices. This version of the game doesn't use it, so ReportAchievement
// does nothing.
class GameCenter : public Singleton<GameCenter>
{
public:
    virtual ~GameCenter() = default;

    void ReportAchievement(const std::string&, float /*percent*/) {}
    // Shows the service's own buttons, if the data has them.
    void ShowButtons(); // nothing calls it
    void SetNodeVisible(const char* name, bool visible);
};
