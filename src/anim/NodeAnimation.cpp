// What scene nodes do with time: their clock, the animations that play on them, and their moves.

#include "anim/AnimationManager.h"
#include "anim/Mover.h"
#include "core/Timer.h"
#include "scene/TransformNode.h"

#include <cmath>

// --- The clock ---

float Animatable::GetProgress() const
{
    return m_duration > 0.0f ? m_time / m_duration : 1.0f;
}

void Animatable::SetProgress(float progress)
{
    m_time = m_duration * progress;
}

void Animatable::WrapTime()
{
    if (!(m_duration > 0.0f))
        m_time = 0.0f;
    else if (m_time > m_duration)
        m_time = std::fmod(m_time, m_duration);
}

void Animatable::SetClock(const char* name)
{
    m_clock = Timer::GetTimeSource(name);
}

void Animatable::TickClock()
{
    m_time = Timer::Instance().Advance(m_clock, m_time);
}

// --- What animations remember on the node ---

AnimState* Animatable::FindAnimState(const IAnimation* animation) const
{
    for (const auto& [owner, state] : m_states) {
        if (owner == animation)
            return state.get();
    }
    return nullptr;
}

void Animatable::CreateAnimState(const IAnimation* animation, std::unique_ptr<AnimState> state)
{
    RemoveAnimState(animation);
    m_states.emplace_back(animation, std::move(state));
}

void Animatable::RemoveAnimState(const IAnimation* animation)
{
    std::erase_if(m_states, [animation](const auto& entry) { return entry.first == animation; });
}

// --- Playing ---

namespace {
// The animation begins at once, and its first state may tell somebody who puts another one in its place: then
// there is no Animator to give back.
Animator* PlayOnNewAnimator(TransformNode* node, IAnimation* animation, NodeCallback done)
{
    const ref<Animator> animator(AnimationManager::Instance().CreateAnimator(node));
    if (!animator)
        return nullptr;
    if (done)
        animator->AddFunction(std::move(done));
    animator->Add(animation);
    return animator.Get();
}
} // namespace

bool TransformNode::PrepareAnimation(int index, float duration)
{
    Animation* animation = AnimationManager::Instance().GetAnimation(index);
    return animation && PrepareTimeline(animation, duration > 0.0f ? duration : animation->GetDuration());
}

bool TransformNode::PrepareTimeline(IAnimation*, float duration)
{
    const ref<TransformNode> alive(this);
    RemoveAnimators(true, false);
    // The last state of what played here may have told somebody who did away with this node.
    if (!alive)
        return false;
    SetInheritColor(true, true);
    SetDuration(duration);
    SetTime(0.0f);
    return true;
}

Animator* TransformNode::PlayAnimation(const char* name, float duration)
{
    return PlayAnimationThen(name, duration, nullptr);
}

Animator* TransformNode::PlayAnimationIndex(int index, float duration)
{
    return PlayAnimationIndexThen(index, duration, nullptr);
}

Animator* TransformNode::PlayAnimationThen(const char* name, NodeCallback done)
{
    return PlayAnimationThen(name, -1.0f, std::move(done));
}

Animator* TransformNode::PlayAnimationThen(const char* name, float duration, NodeCallback done)
{
    return PlayAnimationIndexThen(AnimationManager::Instance().FindAnimation(name), duration,
                                  std::move(done));
}

Animator* TransformNode::PlayAnimationIndexThen(int index, NodeCallback done)
{
    return PlayAnimationIndexThen(index, -1.0f, std::move(done));
}

Animator* TransformNode::PlayAnimationIndexThen(int index, float duration, NodeCallback done)
{
    if (!PrepareAnimation(index, duration))
        return nullptr;
    return PlayOnNewAnimator(this, AnimationManager::Instance().GetAnimation(index), std::move(done));
}

Animator* TransformNode::StartAnimation(IAnimation* animation, float duration)
{
    return StartAnimationThen(animation, duration, nullptr);
}

Animator* TransformNode::StartAnimationThen(IAnimation* animation, float duration, NodeCallback done)
{
    // As a rule it was just made, and nobody else holds it.
    const AnimationPtr<IAnimation> hold = HoldAnimation(animation);
    return PrepareTimeline(animation, duration) ? PlayOnNewAnimator(this, animation, std::move(done))
                                                : nullptr;
}

void TransformNode::SetAnimationPaused(bool paused, bool recursive)
{
    if (Animator* animator = AnimationManager::Instance().FindAnimator(this))
        animator->SetPaused(paused);
    for (TransformNode* child = recursive ? GetFirstChild() : nullptr; child; child = child->GetNextSibling())
        child->SetAnimationPaused(paused, true);
}

void TransformNode::RemoveAnimators(bool flag, bool recursive)
{
    if (!AnimationManager::IsAlive())
        return;
    // A last state may do away with other nodes below this one.
    std::vector<ref<TransformNode>> below;
    if (recursive) {
        for (TransformNode* node : FindChildren("*", true))
            below.emplace_back(node);
    }
    AnimationManager::Instance().RemoveAnimator(this, flag);
    for (const ref<TransformNode>& node : below) {
        if (node)
            AnimationManager::Instance().RemoveAnimator(node.Get(), flag);
    }
}

// --- Moving ---

namespace {
// What moved the node so far jumps to its end when it makes room. So a move that is refused must not come
// that far, and the start is the place where the player sees the node now.
Animator* Move(TransformNode* node, math::vector2 target, float speed, float time, NodeCallback done)
{
    if (!(speed > 0.0f) && !(time > 0.0f))
        return nullptr;
    const math::vector2 start = node->GetPosition();
    Animator* animator = AnimationManager::Instance().CreateAnimator(node);
    if (!animator)
        return nullptr;
    if (done)
        animator->AddFunction(std::move(done));
    return node->StartMove(animator, start, target, speed, time);
}
} // namespace

Animator* TransformNode::MoveTo(math::vector2 target, float speed)
{
    return Move(this, target, speed, 0.0f, nullptr);
}

Animator* TransformNode::MoveToIn(math::vector2 target, float time)
{
    return Move(this, target, 0.0f, time, nullptr);
}

Animator* TransformNode::MoveToThen(math::vector2 target, float speed, NodeCallback done)
{
    return Move(this, target, speed, 0.0f, std::move(done));
}

Animator* TransformNode::MoveToInThen(math::vector2 target, float time, NodeCallback done)
{
    return Move(this, target, 0.0f, time, std::move(done));
}

Animator* TransformNode::StartMove(Animator* animator, math::vector2 start, math::vector2 target, float speed,
                                   float time)
{
    if (!(speed > 0.0f) && !(time > 0.0f)) {
        if (animator)
            AnimationManager::Instance().RemoveAnimator(this);
        return nullptr;
    }
    if (!animator)
        animator = AnimationManager::Instance().CreateAnimator(this);
    if (!animator)
        return nullptr;
    auto* mover = new Mover(this);
    m_mover = mover;
    if (speed > 0.0f)
        mover->SetBySpeed(start, target, speed);
    else
        mover->SetByTime(start, target, time);
    animator->Add(mover);
    return animator;
}

void TransformNode::ApplyMoverOffset(math::vector2 offset)
{
    if (m_mover)
        m_mover->Modulate(offset);
}

ref<Mover> TransformNode::GetMover() const
{
    return m_mover;
}

float TransformNode::GetMoveSpeed(math::vector2 target, float speed, float shortest, float longest) const
{
    const float distance = (GetPosition() - target).Length();
    // A node that is there already still has to arrive.
    if (distance == 0.0f)
        return speed;
    const float time = distance / speed;
    if (shortest > 0.0f && shortest > time)
        return distance / shortest;
    return longest > 0.0f && time > longest ? distance / longest : speed;
}
