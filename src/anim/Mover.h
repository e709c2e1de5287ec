#pragma once

#include "anim/IAnimation.h"
#include "core/IUpdate.h"
#include "core/math/vector2.h"
#include "core/ref.h"

class TransformNode;

// Moves one node in a straight line, which a "mod_position" animation may bend. While it lives it drives the
// node's clock, so that the move can slow down and speed up.
class Mover : public ref_object, public IAnimation, public IUpdate
{
public:
    explicit Mover(TransformNode* node);
    ~Mover() override;

    // Starts the move; each gives the time or the speed that follows.
    float SetBySpeed(math::vector2 start, math::vector2 target, float speed);
    float SetByTime(math::vector2 start, math::vector2 target, float time);
    // With the speed as it is.
    void Retarget(math::vector2 start, math::vector2 target) { SetBySpeed(start, target, m_speed); }
    // Nothing calls it.
    void SetStartAndSpeed(math::vector2 start, float speed) { SetBySpeed(start, m_targetPoint, speed); }
    // For a node that got another parent on its way: it still comes from the same place on the screen.
    void ShiftStart(math::vector2 offset) { m_start += offset; }

    float GetSpeed() const { return m_speed; } // nothing calls it
    math::vector2 GetPosition() const { return m_position; }
    math::vector2 GetTarget() const { return m_targetPoint; }
    // Beyond the target, as long as the clock runs on.
    void SetExtrapolate(bool extrapolate) { m_extrapolate = extrapolate; } // nothing calls it

    // The factor on the time, below 0 for the way back, and its change a second.
    void SetTimeScale(float scale, float rate);
    void GetTimeScale(float& scale, float& rate) const; // nothing calls it
    void RampDown(float seconds);
    void RampUp(float seconds);

    // Places the node in the frame of the move: (1, 0) is the target, y leads sideways.
    void Modulate(math::vector2 offset);

    void Apply(float progress, TransformNode* node) override;
    bool Update(float) override { return true; }
    void PreUpdate(float time) override;

private:
    float Begin(math::vector2 start, math::vector2 target, float time);

    ref<TransformNode> m_node;
    math::vector2 m_start;
    math::vector2 m_targetPoint;
    math::vector2 m_position;
    float m_rampRate = 0.0f;
    float m_timeScale = 1.0f;
    float m_speed = 1.0f;
    bool m_extrapolate = false;
};
