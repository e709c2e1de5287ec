#pragma once

#include <memory>

class Animator;
class TransformNode;

// Base class of everything that an Animator plays. Sets a node to the state for a given progress, usually
// from 0 to 1. Reference-counted: the last Release deletes the object.
class IAnimation
{
public:
    IAnimation() = default;
    IAnimation(const IAnimation&) = delete;
    IAnimation& operator=(const IAnimation&) = delete;
    virtual ~IAnimation() = default;

    virtual void Apply(float progress, TransformNode* node) = 0;
    virtual void Reset(TransformNode* node) { Apply(0.0f, node); }

    // A looping animation repeats: at its end, the node's clock wraps around.
    void SetLoop(bool loop) { m_loop = loop; }
    bool IsLoop() const { return m_loop; }

    // AddRef and Release return the new count.
    int AddRef() { return ++m_references; }
    int Release();

    // The Animator that plays this animation. Null for animations from documents, because several nodes can
    // play them at the same time.
    void SetOwner(Animator* owner) { m_owner = owner; }
    Animator* GetOwner() const { return m_owner; }

private:
    bool m_loop = false;
    int m_references = 0;
    Animator* m_owner = nullptr;
};

struct AnimationReleaser {
    void operator()(IAnimation* animation) const { animation->Release(); }
};
// Holds one reference.
template <class T>
using AnimationPtr = std::unique_ptr<T, AnimationReleaser>;

template <class T>
AnimationPtr<T> HoldAnimation(T* animation)
{
    if (animation)
        animation->AddRef();
    return AnimationPtr<T>(animation);
}
