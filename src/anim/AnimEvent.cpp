#include "anim/AnimEvent.h"

#include "anim/AnimationManager.h"
#include "audio/SoundManager.h"
#include "core/Log.h"
#include "loading/IDocumentLoad.h"
#include "loading/IElementLoad.h"
#include "scene/TransformNode.h"

#include <cmath>

void AnimEvent::LoadKey(float time, IElementLoad& point)
{
    const std::string name = Attribute("x", point).GetText();
    const std::string& file = point.GetDocument().GetPath();
    m_curve.AddKey(time, AnimationManager::Instance().GetEventId(name.c_str(), file.c_str()));
}

void AnimEvent::EndLoad(bool frames)
{
    CurveAnimation::EndLoad(frames);
    // A single key fires at the start of the animation, but Normalize may have moved it to the end.
    if (frames && m_curve.GetKeys().size() == 1)
        m_curve.GetKeys().front().t = 0.0f;
}

void AnimEvent::InitTarget(TransformNode* node)
{
    node->CreateAnimState(this, std::make_unique<State>());
}

void AnimEvent::ApplyOne(float progress, TransformNode* node)
{
    auto* state = static_cast<State*>(node->FindAnimState(this));
    if (!state)
        return;
    if (progress < state->progress && IsLoop()) {
        // The loop has started again: first fire the keys between the previous frame and the end.
        const ref<State> alive(state);
        FireUntil(1.0f, true, node);
        if (!alive)
            return;
        state->last = m_curve.FindKey(0.0f);
    }
    state->progress = progress;
    FireUntil(progress, false, node);
}

void AnimEvent::ResetOne(TransformNode* node)
{
    // Fire the keys at the start only at the first reset. Animator::Add also resets animations that are
    // already playing, and their keys must not fire again.
    const auto* state = static_cast<const State*>(node->FindAnimState(this));
    if (state && state->last < 0)
        FireUntil(0.0f, false, node);
}

void AnimEvent::FireUntil(float progress, bool beforeEnd, TransformNode* node)
{
    auto* state = static_cast<State*>(node->FindAnimState(this));
    if (!state)
        return;
    const int first = state->last + 1;
    const int end = m_curve.FindKey(progress);
    state->last = end;

    // A listener may end or restart this animation, or destroy the node. Each of these destroys the state,
    // and the loop must stop.
    const AnimationPtr<Animation> hold = HoldAnimation<Animation>(this);
    const ref<State> alive(state);
    for (int i = first; i <= end && alive; ++i) {
        const auto& key = m_curve.GetKeys()[static_cast<size_t>(i)];
        if (!beforeEnd || key.t < 1.0f)
            Fire(key.value, node);
    }
}

void AnimEvent::Fire(int value, TransformNode*)
{
    AnimationManager::EmitEvent(value);
}

void AnimSound::LoadKey(float time, IElementLoad& point)
{
    const float attenuation = static_cast<float>(Attribute("val", point).AsInt());
    m_volumes.push_back(std::clamp(std::pow(10.0f, attenuation / 3333.3f), 0.0f, 1.0f));
    m_curve.AddKey(time, static_cast<int>(m_names.size()));
    m_names.push_back(Attribute("x", point).GetText());
}

void AnimSound::InitTarget(TransformNode* node)
{
    // Stop the sounds of an earlier run that hasn't released this node yet.
    ReleaseTarget(node, true);
    auto state = std::make_unique<SoundState>();
    state->instances.assign(m_names.size(), -1);
    node->CreateAnimState(this, std::move(state));
}

void AnimSound::ApplyOne(float progress, TransformNode* node)
{
    auto* state = static_cast<SoundState*>(node->FindAnimState(this));
    if (!state)
        return;
    if (progress < state->progress) {
        if (IsLoop())
            FireUntil(1.0f, true, node);
        state->last = -1;
    }
    state->progress = progress;
    // Play nothing at the end: ReleaseTarget plays the remaining sounds, unless the animation was cut short.
    if (progress < 1.0f)
        FireUntil(progress, true, node);
}

void AnimSound::ReleaseTarget(TransformNode* node, bool cut)
{
    if (!cut)
        FireUntil(1.0f, true, node);
    if (auto* state = static_cast<SoundState*>(node->FindAnimState(this))) {
        for (const int instance : state->instances) {
            if (instance != -1 && (cut || SoundManager::Instance().IsLooped(instance)))
                SoundManager::Instance().Stop(instance);
        }
    }
    AnimEvent::ReleaseTarget(node, cut);
}

void AnimSound::Fire(int value, TransformNode* node)
{
    auto* state = static_cast<SoundState*>(node->FindAnimState(this));
    const auto index = static_cast<size_t>(value);
    if (!state || index >= state->instances.size())
        return;
    const std::string& name = m_names[index];
    state->instances[index] = PlaySoundEffect(name);
    if (state->instances[index] == -1 && !SoundManager::Instance().HasSound(name))
        LogOnce(name, "no sound %s for <Point> of %s", name.c_str(), GetWhere().c_str());
}

void AnimSound::SaveCurve(IFileMapperSaver& saver)
{
    AnimEvent::SaveCurve(saver);
    saver.WriteUInt(static_cast<std::uint32_t>(m_names.size()));
    for (const std::string& name : m_names)
        saver.WriteUInt(saver.WriteStringRef(name.c_str()));
    saver.WriteUInt(static_cast<std::uint32_t>(m_volumes.size()));
    for (const float volume : m_volumes)
        saver.WriteFloat(volume);
}

void AnimSound::LoadCurve(IFileMapperLoader& loader)
{
    AnimEvent::LoadCurve(loader);
    for (int count = loader.ReadCount(sizeof(std::uint32_t)); count > 0; --count) {
        const char* name = loader.GetString(loader.ReadUInt());
        m_names.emplace_back(name ? name : "");
    }
    for (int count = loader.ReadCount(sizeof(float)); count > 0; --count)
        m_volumes.push_back(loader.ReadFloat());
}
