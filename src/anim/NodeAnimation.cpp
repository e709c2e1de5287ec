#include "anim/AnimationManager.h"
#include "anim/Mover.h"
#include "scene/INodeAnimation.h"
#include "scene/TransformNode.h"

namespace {
// Gives nodes access to the animation manager.
class NodeAnimation final : public INodeAnimation
{
public:
    int Find(const char* name) override { return AnimationManager::Instance().FindAnimation(name); }

    bool Prepare(TransformNode* node, int index, float duration) override
    {
        Animation* animation = AnimationManager::Instance().GetAnimation(index);
        return animation &&
               node->PrepareTimeline(animation, duration > 0.0f ? duration : animation->GetDuration());
    }

    Animator* Play(TransformNode* node, int index, float duration, NodeCallback done) override
    {
        if (!Prepare(node, index, duration))
            return nullptr;
        return PlayOnNewAnimator(node, AnimationManager::Instance().GetAnimation(index), std::move(done));
    }

    Animator* Start(TransformNode* node, IAnimation* animation, float duration, NodeCallback done) override
    {
        // Hold a reference: usually the animation was just created, and has no other owner yet.
        const AnimationPtr<IAnimation> hold = HoldAnimation(animation);
        if (!node->PrepareTimeline(animation, duration))
            return nullptr;
        return PlayOnNewAnimator(node, animation, std::move(done));
    }

    Animator* CreateAnimator(TransformNode* node, NodeCallback done) override
    {
        Animator* animator = AnimationManager::Instance().CreateAnimator(node);
        if (animator && done)
            animator->AddFunction(std::move(done));
        return animator;
    }

    void AddMover(Animator& animator, TransformNode* node, ref<Mover>& mover, math::vector2 start,
                  math::vector2 target, float speed, float time) override
    {
        auto* created = new Mover(node);
        mover = created;
        if (speed > 0.0f)
            created->SetBySpeed(start, target, speed);
        else
            created->SetByTime(start, target, time);
        animator.Add(created);
    }

    void Modulate(const ref<Mover>& mover, math::vector2 offset) override
    {
        if (mover)
            mover->Modulate(offset);
    }

    void SetPaused(TransformNode* node, bool paused) override
    {
        if (Animator* animator = AnimationManager::Instance().FindAnimator(node))
            animator->SetPaused(paused);
    }

    void RemoveAnimator(TransformNode* node) override
    {
        if (AnimationManager::IsAlive())
            AnimationManager::Instance().RemoveAnimator(node);
    }

private:
    // Plays an animation with a new Animator. Add applies the animation's first state at once. Code that is
    // notified of this may start another animation on the node, which destroys the new Animator. Returns null
    // in that case.
    Animator* PlayOnNewAnimator(TransformNode* node, IAnimation* animation, NodeCallback done)
    {
        const ref<Animator> animator(CreateAnimator(node, std::move(done)));
        if (animator)
            animator->Add(animation);
        return animator.Get();
    }
};

NodeAnimation nodeAnimation;
} // namespace
