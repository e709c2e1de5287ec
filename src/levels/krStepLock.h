#pragma once

#include "shell/story/krAdventure.h"

#include <optional>

class krHintEffect;

// A lock that the player sets himself, step by step. One hint leads him through all of them: its sparkles
// stay where the next step is, fly on once that is done, and come again when he does, until the lock is open.
class krStepLock : public krAdventure
{
public:
    // The zone of the lock: a hint that would show it leads through the lock's steps instead.
    explicit krStepLock(const char* lockZone) : m_lockZone(lockZone) {}

    void OnStart() override;
    void OnTimer(const std::string& name) override;
    bool ShowHint() override;
    void ShowHintParticle(Model* node) override;

protected:
    struct Step {
        Model* zone;
        // Of the screen.
        math::vector2 spot;
    };
    // The lock is still closed, and the player has all that it takes to open it.
    virtual bool CanBeSet() const = 0;
    // Nothing while the lock stands right.
    virtual std::optional<Step> FindNextStep() const = 0;

    bool IsLed() const;
    // To be called whenever the next step may have become another one.
    void LeadOn();

private:
    const char* const m_lockZone;
    ref<krHintEffect> m_sparkles;
    math::vector2 m_spot;
};
