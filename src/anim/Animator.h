#pragma once

#include "anim/IAnimation.h"
#include "core/Callback.h"

#include <vector>

class Animation;
class TransformNode;
struct AnimState;

// Plays animations on one node. In every frame, it applies them with the progress of the node's clock. At the
// end, it applies their last state, emits SIGNAL_ANIMATION_COMPLETE and calls the functions that were added
// to its base class Callback.
//
// AnimationManager creates Animators, at most one for each node. If an Animator is destroyed early, it
// applies the last state of its animations.
class Animator : public Callback, public ref_object
{
public:
    ~Animator() override;

    using Callback::Add;
    // Adds an animation, and resets all animations of this Animator to their start. Null adds an entry that
    // plays nothing and never ends.
    void Add(IAnimation* animation);
    void AddByIndex(int index);
    // An unknown name plays the empty animation.
    void AddByName(const char* name);

    // Applies the animations for this frame. Call it once a frame, after AdvanceClock. False if nothing is
    // left to play, or if a callback or a listener has destroyed this Animator.
    bool Update();
    void AdvanceClock();
    void ResetAll();

    // Resets the animations to their start, unless the node's clock was set to a later time. Called at the
    // end of the frame that created the Animator. `time` is the length of that frame, in seconds.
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
        // Null if the node was destroyed. Also null if the animation was started on the node again, because
        // the new run has replaced the state.
        TransformNode* Get() const { return keepsState && !state ? nullptr : node.Get(); }

        ref<TransformNode> node;
        ref<AnimState> state;
        bool keepsState = false;
    };
    struct Entry {
        AnimationPtr<IAnimation> animation;
        // Only set for an animation from a document: `chain` is the same object as `animation`, and `targets`
        // are the nodes that the animations of the chain change.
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
