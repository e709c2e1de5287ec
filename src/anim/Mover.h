#pragma once

#include "anim/IAnimation.h"
#include "core/IUpdate.h"
#include "core/math/vector2.h"
#include "core/ref.h"

class TransformNode;

// Moves one node in a straight line. An animation of the kind "mod_position" can bend the path. While a Mover
// exists, it drives the node's clock, so that the move can slow down and speed up.
class Mover : public ref_object, public IAnimation, public IUpdate
{
public:
    explicit Mover(TransformNode* node);
    ~Mover() override;

    // Starts a move. SetBySpeed returns the duration of the move, and SetByTime its speed.
    float SetBySpeed(math::vector2 start, math::vector2 target, float speed);
    float SetByTime(math::vector2 start, math::vector2 target, float time);
    // Starts another move at the same speed.
    void Retarget(math::vector2 start, math::vector2 target) { SetBySpeed(start, target, m_speed); }
    // Nothing calls it.
    void SetStartAndSpeed(math::vector2 start, float speed) { SetBySpeed(start, m_targetPoint, speed); }
    // Moves the start of the path. Call this if the node gets another parent during the move, so that the
    // path still starts at the same place on the screen.
    void ShiftStart(math::vector2 offset) { m_start += offset; }

    float GetSpeed() const { return m_speed; } // nothing calls it
    math::vector2 GetPosition() const { return m_position; }
    math::vector2 GetTarget() const { return m_targetPoint; }
    // If true, the last frame of the move may place the node beyond the target.
    void SetExtrapolate(bool extrapolate) { m_extrapolate = extrapolate; } // nothing calls it

    // Sets how fast the move's time runs: 1 is normal, and below 0 the node moves back. If `rate` isn't 0, it
    // is added to the scale each second. As soon as the result is below 0 or above 1, the scale is set to
    // that limit and stays there.
    void SetTimeScale(float scale, float rate);
    void GetTimeScale(float& scale, float& rate) const; // nothing calls it
    void RampDown(float seconds);
    void RampUp(float seconds);

    // Places the node relative to its path: (0, 0) is the start, (1, 0) the target, and y an offset to the
    // side. The unit is the length of the path.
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
