#pragma once

#include "core/IUpdate.h"
#include "scene/particles/ParticleEmitter.h"

#include <optional>

// A hint as the player sees it: a sparkle flies to its target, bursts there and glitters for a while.
//
// Nobody needs to keep it: it hangs on its target, and goes with it or when its time is over.
class krHintEffect : public TransformNode, public IUpdate
{
public:
    // Start and spot are points of the screen; without a spot it flies to the target's middle. The seconds
    // count from the arrival.
    static krHintEffect* Create(math::vector2 start, Model& target, float duration,
                                std::optional<math::vector2> spot = std::nullopt);

    // For a way back: an arrow hangs over it from the arrival on. The tag CURSOR_DOWN says the same.
    void PointDown() { m_pointsDown = true; }

    bool Update(float time) override;

protected:
    ~krHintEffect() override;

private:
    krHintEffect(math::vector2 start, Model* target, float duration, math::vector2 spot);
    ParticleEmitter* AddEmitter(const char* effect, int layer, int sort);
    void OnArrived(TransformNode*);
    void AddArrow(int layer, int sort);
    void Pulse();

    ref<Model> m_target;
    ref<ParticleEmitter> m_emitter;
    // The arrow hangs in the target's panel, so that what opens over that covers it too; not in the target,
    // which may be turned.
    ref<Model> m_arrow;
    bool m_pointsDown = false;
    bool m_arrived = false;
    float m_remaining;
    float m_time = 0;
};
