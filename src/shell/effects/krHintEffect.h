#pragma once

#include "core/IUpdate.h"
#include "scene/particles/ParticleEmitter.h"

#include <optional>

// A hint as the player sees it: a sparkle flies to its target, bursts there and glitters for a while. A way
// that leads down gets an arrow too.
//
// Nobody needs to keep it: it hangs on its target, and goes with it or when its time is over.
class krHintEffect : public TransformNode, public IUpdate
{
public:
    // Start and spot are points of the screen; without a spot it flies to the target's middle. The seconds
    // count from the arrival.
    static krHintEffect* Create(math::vector2 start, Model& target, float duration,
                                std::optional<math::vector2> spot = std::nullopt);

    bool Update(float time) override;

protected:
    ~krHintEffect() override;

private:
    krHintEffect(math::vector2 start, Model* target, float duration, math::vector2 spot);
    ParticleEmitter* AddEmitter(const char* effect, int layer, int sort);
    void OnArrived(TransformNode*);
    void AddArrow();
    void Pulse();

    ref<Model> m_target;
    ref<ParticleEmitter> m_emitter;
    // Under the stage's root, so that nothing covers or turns it.
    ref<Model> m_arrow;
    bool m_arrived = false;
    float m_remaining;
    float m_time = 0;
};
