#pragma once

#include "input/Recognizer.h"

#include <array>

class Model;

// Lets the player turn a model around its origin by dragging. The inertia mode defines how the model
// continues to turn after its release. Angles are in radians unless a name says otherwise.
class ObjRotator : public Recognizer
{
public:
    enum Inertia {
        KeepTurning = 0,
        SlowDown = 1,
        SnapToSteps = 2,  // slows down, then turns slowly to the next of the equal steps around the circle
        SnapToTarget = 3, // slows down, then turns slowly to the target angle if that is near and ahead
    };

    ObjRotator(Model* node, float startAngle);

    bool IsRecognized() const override { return false; }
    // Releases the model. If the player isn't holding it, turns it to its target angle at once.
    void Reset(int = 0) override;
    int GetResult(float* = nullptr, int = 0) const override { return -1; }
    void Update() override;
    bool IsTracking() const override { return m_touch != -1; }
    bool OwnsTouch(int touch) const override { return touch == m_touch; }
    // Called when the model has come to rest after a release.
    virtual void OnStopped() {}

    void SetInertiaMode(int mode) { m_inertia = mode; }
    void SetSpinDownTime(float seconds) { m_spinDownTime = seconds; }
    // The number of equal steps in a full circle, for SnapToSteps. The target angle is one of them.
    void SetSnapCount(int count) { m_snapCount = count; }
    // The largest distance from the target angle at which SnapToTarget works.
    void SetSnapStepDegrees(float degrees);
    // Sets the target angle, and turns the model to it at once.
    void SetAngleDegrees(float degrees);

    float GetAngle() const { return m_angle; }
    float GetTargetAngle() const { return m_target; }
    // The velocity is in radians per second.
    float GetAngularVelocity() const { return m_lastStep; }
    float GetDeceleration() const { return m_deceleration; }
    int GetTouch() const { return m_touch; }
    Model* GetNode() const { return m_node.Get(); }

private:
    void TryBeginTouch();
    void Drag(float time);
    bool Spin(float time);
    void Stop();
    bool FindSnapAngle(float angle);
    void ApplyAngle(float angle);
    float GetNextStep(float angle, float velocity) const;

    ref<Model> m_node;
    int m_touch = -1;
    float m_angle;
    float m_target;
    float m_velocity = 0;
    float m_deceleration = 0;
    float m_lastStep = 0;
    bool m_released = false;

    int m_inertia = SlowDown;
    float m_spinDownTime = 1.5f;
    float m_snapStep = 0.17453294f;
    int m_snapCount = 1;
    bool m_snapping = false;
    float m_snapAngle = 0;

    // The direction from the model's origin to the pointer in the last frame.
    math::vector2 m_direction{1, 0};
    std::array<float, 10> m_samples{};
    std::size_t m_sampleIndex = 0;
};
