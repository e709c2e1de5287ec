#pragma once

#include "anim/AnimationKinds.h"
#include "scene/Animatable.h"

#include <string>
#include <vector>

// Emits a number when the progress passes a key, each key once; in a loop at every round, but for keys at the
// very start.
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
    // How far the keys have come on a node.
    struct State : AnimState {
        int last = -1;
        float progress = 0.0f;
    };
    // Fires the keys up to this progress that haven't been fired; with beforeEnd, only those before time 1.
    void FireUntil(float progress, bool beforeEnd, TransformNode* node);
    virtual void Fire(int value, TransformNode* node);

private:
    void SetValue(int, TransformNode*) override {}
};

// Plays a sound when the progress passes a key, at every round of a loop.
class AnimSound : public AnimEvent
{
public:
    std::uint32_t GetTypeId() const override { return FourCC("SND_"); }
    void LoadKey(float time, IElementLoad& point) override;
    void InitTarget(TransformNode* node) override;
    void ApplyOne(float progress, TransformNode* node) override;
    void ResetOne(TransformNode*) override {}
    // Looped sounds end here; when the animation was cut short, all do.
    void ReleaseTarget(TransformNode* node, bool cut) override;

protected:
    void Fire(int value, TransformNode* node) override;
    void SaveCurve(IFileMapperSaver& saver) override;
    void LoadCurve(IFileMapperLoader& loader) override;

private:
    struct SoundState : State {
        std::vector<int> instances;
    };

    // One of each for every key; playing uses the volume of the sound itself.
    std::vector<std::string> m_names;
    std::vector<float> m_volumes;
};
