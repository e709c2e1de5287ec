// The functions of TransformNode that play animations on a node, and that move it.

#include "scene/INodeAnimation.h"
#include "scene/TransformNode.h"

// --- Playing ---

bool TransformNode::PrepareAnimation(int index, float duration)
{
    return INodeAnimation::Get().Prepare(this, index, duration);
}

bool TransformNode::PrepareTimeline(IAnimation*, float duration)
{
    const ref<TransformNode> alive(this);
    RemoveAnimators();
    // Stop: the old animation has applied its last state, and code that was notified of this has destroyed
    // the node.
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
    return PlayAnimationIndexThen(INodeAnimation::Get().Find(name), duration, std::move(done));
}

Animator* TransformNode::PlayAnimationIndexThen(int index, NodeCallback done)
{
    return PlayAnimationIndexThen(index, -1.0f, std::move(done));
}

Animator* TransformNode::PlayAnimationIndexThen(int index, float duration, NodeCallback done)
{
    return INodeAnimation::Get().Play(this, index, duration, std::move(done));
}

Animator* TransformNode::StartAnimation(IAnimation* animation, float duration)
{
    return StartAnimationThen(animation, duration, nullptr);
}

Animator* TransformNode::StartAnimationThen(IAnimation* animation, float duration, NodeCallback done)
{
    return INodeAnimation::Get().Start(this, animation, duration, std::move(done));
}

void TransformNode::SetAnimationPaused(bool paused, bool recursive)
{
    INodeAnimation::Get().SetPaused(this, paused);
    for (TransformNode* child = recursive ? GetFirstChild() : nullptr; child; child = child->GetNextSibling())
        child->SetAnimationPaused(paused, true);
}

void TransformNode::RemoveAnimators(bool, bool recursive)
{
    // Use weak references: an animation applies its last state when it is removed, and code that is notified
    // of this may destroy other nodes below this one.
    std::vector<ref<TransformNode>> below;
    if (recursive) {
        for (TransformNode* node : FindChildren("*"))
            below.emplace_back(node);
    }
    INodeAnimation::Get().RemoveAnimator(this);
    for (const ref<TransformNode>& node : below) {
        if (node)
            INodeAnimation::Get().RemoveAnimator(node.Get());
    }
}

// --- Moving ---

namespace {
// Moves the node from its current position to the target. Checks the parameters first, because a call without
// effect must not end the current movement. Stores the position before it calls CreateAnimator, which ends
// the current movement: the node then jumps to the end of that movement.
Animator* Move(TransformNode* node, math::vector2 target, float speed, float time, NodeCallback done)
{
    if (!(speed > 0.0f) && !(time > 0.0f))
        return nullptr;
    const math::vector2 start = node->GetPosition();
    Animator* animator = INodeAnimation::Get().CreateAnimator(node, std::move(done));
    return animator ? node->StartMove(animator, start, target, speed, time) : nullptr;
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
            INodeAnimation::Get().RemoveAnimator(this);
        return nullptr;
    }
    if (!animator)
        animator = INodeAnimation::Get().CreateAnimator(this, nullptr);
    if (animator)
        INodeAnimation::Get().AddMover(*animator, this, m_mover, start, target, speed, time);
    return animator;
}

void TransformNode::ApplyMoverOffset(math::vector2 offset)
{
    INodeAnimation::Get().Modulate(m_mover, offset);
}

float TransformNode::GetMoveSpeed(math::vector2 target, float speed, float shortest, float longest) const
{
    const float distance = (GetPosition() - target).Length();
    // If the node is already at the target, still return a speed above 0. Otherwise, the move wouldn't run,
    // and its callback would never be called.
    if (distance == 0.0f)
        return speed;
    const float time = distance / speed;
    if (shortest > 0.0f && shortest > time)
        return distance / shortest;
    return longest > 0.0f && time > longest ? distance / longest : speed;
}
