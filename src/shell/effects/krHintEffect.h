#pragma once

#include "core/IUpdate.h"
#include "scene/particles/ParticleEmitter.h"

#include <optional>

// The effect that shows a hint to the player: a sparkle flies to the target, bursts there and glitters for a
// while.
//
// The effect is attached to the target. It is destroyed when its time is over, or with the target. The caller
// needn't keep a reference.
class krHintEffect : public TransformNode, public IUpdate
{
public:
    // `start` and `spot` are points of the screen. Without a spot, the sparkle flies to the target's centre.
    // `duration` is in seconds, from the sparkle's arrival.
    static krHintEffect* Create(math::vector2 start, Model& target, float duration,
                                std::optional<math::vector2> spot = std::nullopt);

    // Adds an arrow that points down at the target, once the sparkle has arrived. Call this for exits that
    // lead back. Targets with the tag CURSOR_DOWN always get the arrow.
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
    // The arrow is attached to the target's panel, so that a panel that opens over this one also covers the
    // arrow. It isn't attached to the target, because the target may be rotated.
    ref<Model> m_arrow;
    bool m_pointsDown = false;
    bool m_arrived = false;
    float m_remaining;
    float m_time = 0;
};
