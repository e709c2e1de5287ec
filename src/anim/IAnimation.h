#pragma once

#include <memory>

class Animator;
class TransformNode;

// What an Animator plays: puts a node into the state that belongs to a progress, as a rule from 0 to 1.
// Counted: whoever plays or keeps it holds a reference, and the last one to let go deletes it.
class IAnimation
{
public:
    IAnimation() = default;
    IAnimation(const IAnimation&) = delete;
    IAnimation& operator=(const IAnimation&) = delete;
    virtual ~IAnimation() = default;

    virtual void Apply(float progress, TransformNode* node) = 0;
    virtual void Reset(TransformNode* node) { Apply(0.0f, node); }

    // A looping animation winds the node's clock back at the end.
    void SetLoop(bool loop) { m_loop = loop; }
    bool IsLoop() const { return m_loop; }

    // Both give the new count.
    int AddRef() { return ++m_references; }
    int Release();

    // The Animator that plays it; only for animations that serve a single node.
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
