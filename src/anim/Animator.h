#pragma once

#include "anim/IAnimation.h"
#include "core/Callback.h"

#include <vector>

class Animation;
class TransformNode;
struct AnimState;

// Plays animations on one node: reads the node's clock as a progress and applies each of them. At the end it
// applies their last state, announces it and calls back (the functions added to the Callback base).
// A node has at most one Animator, made by AnimationManager; cut short, it jumps to the last state.
class Animator : public Callback, public ref_object
{
public:
    ~Animator() override;

    using Callback::Add;
    // Shows progress 0 at once. Null: an entry that plays nothing and never ends.
    void Add(IAnimation* animation);
    void AddByIndex(int index);
    // An unknown name plays the empty animation.
    void AddByName(const char* name);

    // Once a frame, after the clock was advanced. False when nothing is left to play, or when this object was
    // deleted by one of those it told.
    bool Update();
    void AdvanceClock();
    void ResetAll();

    // At the end of the frame in which it was made; time is what a frame adds to a clock.
    void Start(float time);
    bool IsStarted() const { return m_started; }
    void SetPaused(bool paused) { m_paused = paused; }
    bool IsPaused() const { return m_paused; }

    TransformNode* GetTarget() const { return m_target.Get(); }
    // Appends them in the order in which they were added.
    void GetAnimations(std::vector<IAnimation*>& out) const;

private:
    friend class AnimationManager;
    explicit Animator(TransformNode* node);

    // The node that one animation of a chain drives.
    struct Target {
        // Null too when a later run of the animation has put its own state in the place of this one's.
        TransformNode* Get() const { return keepsState && !state ? nullptr : node.Get(); }

        ref<TransformNode> node;
        ref<AnimState> state;
        bool keepsState = false;
    };
    struct Entry {
        AnimationPtr<IAnimation> animation;
        // The same object when it came out of a document, and the node of each animation of its chain.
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
