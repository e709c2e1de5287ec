#pragma once

#include "anim/AnimationKinds.h"
#include "scene/Animatable.h"

#include <string>
#include <vector>

// Emits SIGNAL_ANIMATION_EVENT when the animation passes a key. In a loop, keys fire in every round, with two
// exceptions: keys at time 0 (the start) fire only in the first round, and keys at time 1 (the end) only if
// the loop is cut short.
class AnimEvent : public CurveAnimation<int>
{
public:
    std::uint32_t GetTypeId() const override { return FourCC("EVNT"); }
    void LoadKey(float time, IElementLoad& point) override;
    void EndLoad(bool frames) override;
    void InitTarget(TransformNode* node) override;
    void ApplyOne(float progress, TransformNode* node) override;
    void ResetOne(TransformNode* node) override;

protected:
    // How far the animation has played on one node: the index of the last key passed, or -1, and the progress
    // in the previous frame.
    struct State : AnimState {
        int last = -1;
        float progress = 0.0f;
    };
    // Fires the keys up to this progress that haven't fired yet. If `beforeEnd` is true, keys at time 1 don't
    // fire.
    void FireUntil(float progress, bool beforeEnd, TransformNode* node);
    virtual void Fire(int value, TransformNode* node);

private:
    void SetValue(int, TransformNode*) override {}
};

// Plays a sound when the animation passes a key, in every round of a loop. Keys at time 1 (the end) play
// nothing.
class AnimSound : public AnimEvent
{
public:
    std::uint32_t GetTypeId() const override { return FourCC("SND_"); }
    void LoadKey(float time, IElementLoad& point) override;
    void InitTarget(TransformNode* node) override;
    void ApplyOne(float progress, TransformNode* node) override;
    void ResetOne(TransformNode*) override {}
    // If the animation was cut short, stops its sounds. If it has ended normally, plays the sounds that are
    // still due, and stops only looped sounds.
    void ReleaseTarget(TransformNode* node, bool cut) override;

protected:
    void Fire(int value, TransformNode* node) override;
    void SaveCurve(IFileMapperSaver& saver) override;
    void LoadCurve(IFileMapperLoader& loader) override;

private:
    struct SoundState : State {
        std::vector<int> instances;
    };

    // One entry for each key. The volumes are stored, but not used: each sound plays at its default volume.
    std::vector<std::string> m_names;
    std::vector<float> m_volumes;
};
