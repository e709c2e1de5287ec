#pragma once

#include "adventure/actions/advActionParams.h"
#include "script/gsCommandParametr.h"

// The context in which an action's scripts run. Contains the action's parameters, which include its scene.
class advCommandParametr final : public gsCommandParametr
{
public:
    explicit advCommandParametr(const advActionParams& params);
    std::unique_ptr<gsCommandParametr> Clone() const override;

    const advActionParams& GetParams() const { return m_params; }
    bool IsSceneAlive() const override;

private:
    advActionParams m_params;
    bool m_hadLevel;
};

// Returns the scene in which a script runs. Null if there is none, or if the context is of another type.
advAdventure2* GetScene(const gsCommandParametr& context);
