#pragma once

#include "adventure/actions/advActionParams.h"
#include "script/gsCommandParametr.h"

// The context of an action's scripts: its scene, and what the action was called with.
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

// The scene of a script. Null when it has none, as in a context of another kind.
advAdventure2* GetScene(const gsCommandParametr& context);
