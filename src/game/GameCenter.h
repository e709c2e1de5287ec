#pragma once

#include "core/Singleton.h"

#include <string>

// The achievement service of mobile devices. A desktop has none: achievements are reported to nobody.
class GameCenter : public Singleton<GameCenter>
{
public:
    virtual ~GameCenter() = default;

    void ReportAchievement(const std::string&, float /*percent*/) {}
    // The service's own buttons, where the data has them.
    void ShowButtons(); // nothing calls it
    void SetNodeVisible(const char* name, bool visible);
};
