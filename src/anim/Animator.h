#pragma once

#include "anim/IAnimation.h"
#include "core/Callback.h"

#include <vector>

class Animation;
class TransformNode;
struct AnimState;

// Plays animations on one node: applies them with the progress of the node's clock. At the end, it applies
// their last state, emits SIGNAL_ANIMATION_COMPLETE and calls the functions that were added to its base class
// Callback.
//
// AnimationManager creates Animators, at most one for each node. If an Animator is destroyed early, it
// applies the last state of its animations, unless the program is quitting.
class Animator : public Callback, public ref_object
{
public:
    ~Animator() override;

    using Callback::Add;
    // Adds an animation, and resets all animations of this Animator to their start. Null adds an entry that
    // plays nothing and never ends.
    void Add(IAnimation* animation);
    void AddByIndex(int index);
    // For an unknown name, adds the empty animation, which changes nothing.
    void AddByName(const char* name);

    // Applies the animations for this frame. False if nothing is left to play, or if a callback or a listener
    // has destroyed this Animator. Call this once a frame, after AdvanceClock.
    bool Update();
    void AdvanceClock();
    void ResetAll();

    // Resets the animations to their start, unless the Animator is paused or the node's clock is already past
    // `time`. AnimationManager::Update calls this function once for each new Animator. `time` is the length
    // of the frame, in seconds.
    void Start(float time);
    bool IsStarted() const { return m_started; }
    void SetPaused(bool paused) { m_paused = paused; }
    bool IsPaused() const { return m_paused; }

    TransformNode* GetTarget() const { return m_target.Get(); }
    // Appends the animations in the order in which they were added.
    void GetAnimations(std::vector<IAnimation*>& out) const;

private:
    friend class AnimationManager;
    explicit Animator(TransformNode* node);

    // The node that one animation of a chain changes.
    struct Target {
        // Null if the node wasn't found or has been destroyed. If the animation stores a state on the node,
        // also null after the same animation was started there again: the new run has replaced `state`.
        TransformNode* Get() const { return keepsState && !state ? nullptr : node.Get(); }

        ref<TransformNode> node;
        ref<AnimState> state;
        bool keepsState = false;
    };
    struct Entry {
        AnimationPtr<IAnimation> animation;
        // Only set if `animation` is of the class Animation: `chain` is the same object as `animation`, and
        // `targets` are the nodes that the animations of the chain change.
        Animation* chain = nullptr;
        std::vector<Target> targets;
    };

    static std::vector<Target> BindTargets(Animation* chain, TransformNode* node);
    template <class Visit>
    void VisitTargets(size_t index, Visit visit);
    void Apply(size_t index, float progress);
    bool Finish(float progress);
    void ReleaseEntry(Entry& entry, bool cut);

    std::vector<Entry> m_entries;
    ref<TransformNode> m_target;
    bool m_paused = false;
    bool m_started = false;
};
