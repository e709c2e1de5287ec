#pragma once

#include "core/Callback.h"
#include "core/math/vector2.h"

class Animator;
class IAnimation;
class Mover;

// The interface through which nodes play animations. The code in src/anim implements it. Nodes can't call
// that code directly, because src/anim depends on this folder.
class INodeAnimation
{
public:
    // The only instance, which is created before main.
    static INodeAnimation& Get() { return *s_instance; }

    // Returns the index of an animation. For an unknown name, returns -1, the index of the empty animation.
    virtual int Find(const char* name) = 0;
    // In Prepare and Play, a duration of 0 or less means the animation's own duration.
    virtual bool Prepare(TransformNode* node, int index, float duration) = 0;
    virtual Animator* Play(TransformNode* node, int index, float duration, NodeCallback done) = 0;
    virtual Animator* Start(TransformNode* node, IAnimation* animation, float duration,
                            NodeCallback done) = 0;

    // Replaces the node's Animator with a new one. The old Animator applies the last state of its animations.
    // Returns null if code that was notified of this has destroyed the node or the new Animator.
    virtual Animator* CreateAnimator(TransformNode* node, NodeCallback done) = 0;
    // Moves the node from `start` to `target`. If `speed` is above 0, the node moves at this speed (units per
    // second). Otherwise, the move takes `time` seconds. Before the move begins, the new Mover is stored in
    // `mover`, a member of the node.
    virtual void AddMover(Animator& animator, TransformNode* node, ref<Mover>& mover, math::vector2 start,
                          math::vector2 target, float speed, float time) = 0;
    virtual void Modulate(const ref<Mover>& mover, math::vector2 offset) = 0;

    virtual void SetPaused(TransformNode* node, bool paused) = 0;
    virtual void RemoveAnimator(TransformNode* node) = 0;

protected:
    INodeAnimation() { s_instance = this; }
    ~INodeAnimation() = default;

private:
    inline static INodeAnimation* s_instance = nullptr;
};
