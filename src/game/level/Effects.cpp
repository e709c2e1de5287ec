// The effects of GameLevel: panels that a level plays over its picture.

#include "anim/AnimationManager.h"
#include "core/Timer.h"
#include "game/GameLevel.h"
#include "game/GameManager.h"
#include "game/profile/ProfileLock.h"
#include "ui/PanelManager.h"

#include <algorithm>

namespace {
// Locks the profile during an effect. The effect's panel owns this object, so the lock is released however
// the effect ends.
struct EffectLock : Component {
    ProfileLock lock;
};

void LockProfile(PaneObject& panel)
{
    auto component = std::make_unique<EffectLock>();
    component->lock.Acquire();
    panel.AddComponent(std::move(component));
    panel.SetAttributeInt("Lock", 1);
}

void UnlockProfile(PaneObject& panel)
{
    for (const std::unique_ptr<Component>& component : panel.GetComponents()) {
        if (auto* effect = dynamic_cast<EffectLock*>(component.get())) {
            effect->lock.Release();
            panel.SetAttributeInt("Lock", 0);
        }
    }
}

float GetLongestDuration(const Animator& animator)
{
    std::vector<IAnimation*> animations;
    animator.GetAnimations(animations);
    float longest = 0;
    for (IAnimation* entry : animations) {
        if (const auto* animation = dynamic_cast<Animation*>(entry))
            longest = std::max(longest, animation->GetDuration());
    }
    return longest;
}

Animator* FindAnimator(const PaneObject* panel)
{
    return panel ? AnimationManager::Instance().FindAnimator(panel) : nullptr;
}
} // namespace

PaneObject* GameLevel::AddAnimationPanel(const std::string& name)
{
    StopWatch watch;
    watch.Start();
    PaneObject* panel = PanelManager::Instance().AddPanel(name);
    if (panel)
        panel->AttachTo(GetLevelRoot());
    Log("GameLevel::AddAnimationPanel %s; time = %f", name.c_str(), watch.GetElapsed());
    return panel;
}

PaneObject* GameLevel::StartEffect(const std::string& name)
{
    PaneObject* panel = PanelManager::Instance().CreatePanel(name);
    if (panel)
        panel->AttachTo(GetLevelRoot());
    if (Animator* animator = FindAnimator(panel))
        animator->AddFunction(OnEffectFinished);
    return panel;
}

PaneObject* GameLevel::StartLockingEffect(const std::string& name)
{
    PaneObject* panel = StartEffect(name);
    if (const Animator* animator = FindAnimator(panel)) {
        LockInput(GetLongestDuration(*animator));
        LockProfile(*panel);
    }
    return panel;
}

PaneObject* GameLevel::StopEffect(const std::string& name)
{
    const ref<PaneObject> panel(PanelManager::Instance().FindPanel(name.c_str()));
    if (panel) {
        UnlockProfile(*panel.Get());
        panel->Close();
    }
    return panel.Get();
}

void GameLevel::OnEffectFinished(TransformNode* node)
{
    const ref<PaneObject> panel(dynamic_cast<PaneObject*>(node));
    if (!panel)
        return;
    UnlockProfile(*panel.Get());
    GameLevel* level = GameManager::Current() ? GameManager::Current()->GetOpenLevel() : nullptr;
    // Copy the name: the level may destroy the panel.
    const bool close = !level || level->OnAnimationComplete(std::string(panel->GetName()));
    if (close && panel)
        panel->Close();
}
