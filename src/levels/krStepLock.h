#pragma once

#include "shell/story/krAdventure.h"

#include <optional>

class krHintEffect;

// A lock that the player sets step by step. A single hint leads the player through all steps, until the lock
// is open. The hint's sparkles mark the next step, and fly on when the player has done this step. If the
// player leaves and returns, the sparkles appear again.
class krStepLock : public krAdventure
{
public:
    // `lockZone` is the zone of the lock. If a hint is about to show this zone while CanBeSet is true, it
    // shows the lock's next step instead.
    explicit krStepLock(const char* lockZone) : m_lockZone(lockZone) {}

    void OnStart() override;
    void OnTimer(const std::string& name) override;
    bool ShowHint() override;
    void ShowHintParticle(Model* node) override;

protected:
    struct Step {
        Model* zone;
        // In screen coordinates.
        math::vector2 spot;
    };
    // True if the lock is still closed, and the player has everything they need to open it.
    virtual bool CanBeSet() const = 0;
    // Nullopt if the lock is already set right.
    virtual std::optional<Step> FindNextStep() const = 0;

    bool IsHintActive() const;
    // Call this whenever the next step may have changed.
    void ShowNextStep();

private:
    const char* const m_lockZone;
    ref<krHintEffect> m_sparkles;
    math::vector2 m_spot;
};
