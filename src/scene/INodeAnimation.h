#pragma once

#include "core/Callback.h"
#include "core/math/vector2.h"

class Animator;
class IAnimation;
class Mover;

// What nodes ask of the animations that play on them. Those stand in a later room, since they drive nodes;
// that room serves this interface.
class INodeAnimation
{
public:
    // There is one, from before main.
    static INodeAnimation& Get() { return *s_instance; }

    // -1 for an unknown name, which is the index of the empty animation.
    virtual int Find(const char* name) = 0;
    // A duration of 0 or less is the animation's own.
    virtual bool Prepare(TransformNode* node, int index, float duration) = 0;
    virtual Animator* Play(TransformNode* node, int index, float duration, NodeCallback done) = 0;
    virtual Animator* Start(TransformNode* node, IAnimation* animation, float duration,
                            NodeCallback done) = 0;

    // In place of the node's Animator; null when cutting that short did away with the node.
    virtual Animator* CreateAnimator(TransformNode* node, NodeCallback done) = 0;
    // By speed when that is above 0, else by time. The node's reference is set before the first step.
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
