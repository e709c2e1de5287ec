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
    // That of the action, but while a command asks about another place.
    advAdventure2* GetLevel() const { return m_level.Get(); }
    void SetLevel(advAdventure2* level);
    bool IsSceneAlive() const override { return m_level || !m_hadLevel; }

private:
    advActionParams m_params;
    ref<advAdventure2> m_level;
    bool m_hadLevel;
};
