/*
 * Plays a list of animations on one node, at the progress that the node's clock gives. Adding an
 * animation binds each link of its chain to a node and resets the whole list. Update then applies
 * the entries until the progress reaches 1, where Finish applies the last states, drops the
 * entries that don't loop and runs the callbacks. Listeners may destroy the Animator during this,
 * so these functions watch a reference to it and stop once that is null.
 */
#include "anim/Animator.h"

#include "anim/AnimationManager.h"
#include "anim/Mover.h"
#include "core/App.h"
#include "core/Log.h"
#include "scene/TransformNode.h"
#include "scene/WildcardMask.h"

Animator::Animator(TransformNode* node) : m_target(node) {}

Animator::~Animator()
{
    // Animations that are cut short jump to their end, except while the program quits.
    const bool apply = AnimationManager::IsAlive() && !App::IsQuitting();
    for (size_t i = 0; i < m_entries.size(); ++i) {
        if (apply)
            Apply(i, 1.0f);
        ReleaseEntry(m_entries[i], true);
    }
}

void Animator::Add(IAnimation* animation)
{
    // The cast gives null for a mover and for a null animation, so `chain` tells chains apart from
    // everything else.
    Entry entry{HoldAnimation(animation), dynamic_cast<Animation*>(animation), {}};
    if (entry.chain)
        entry.targets = BindTargets(entry.chain, m_target.Get());
    else if (animation)
        animation->SetOwner(this);
    m_entries.push_back(std::move(entry));
    // A listener may destroy this Animator during the reset, so no member may be used after this
    // call.
    ResetAll();
}

void Animator::AddByIndex(int index)
{
    Add(AnimationManager::Instance().GetAnimation(index));
}

void Animator::AddByName(const char* name)
{
    AddByIndex(AnimationManager::Instance().FindAnimation(name));
}

// Returns one target for each animation of the chain, in the same order, even if no node was
// found. VisitTargets and ReleaseEntry rely on this, because they walk the chain and the targets
// in step.
std::vector<Animator::Target> Animator::BindTargets(Animation* chain, TransformNode* node)
{
    std::vector<Target> targets;
    for (Animation* animation = chain; animation; animation = animation->GetNext()) {
        const char* name = animation->GetTargetName().c_str();
        TransformNode* target = node;
        // An empty name, or one that matches the node itself, means the node. Any other name is
        // searched below it.
        if (node && *name && !WildcardMask(name).Match(node->GetName().c_str()))
            target = node->FindChild(name);
        AnimState* state = nullptr;
        if (target) {
            animation->InitTarget(target);
            state = target->FindAnimState(animation);
        } else if (node) {
            LogOnce(chain->GetName() + name, "no node %s below %s for the <Spline> of %s: it moves nothing",
                    name, node->GetName().c_str(), chain->GetWhere().c_str());
        }
        targets.push_back({target, state, state != nullptr});
    }
    return targets;
}

template <class Visit>
void Animator::VisitTargets(size_t index, Visit visit)
{
    // Applying an animation can send signals, and a listener may destroy this Animator.
    const ref<Animator> alive(this);
    // If a listener destroys the Animator, the entry's reference goes too. This one keeps the
    // animation from being deleted while its own code runs.
    const AnimationPtr<IAnimation> hold = HoldAnimation(m_entries[index].animation.get());
    Animation* animation = m_entries[index].chain;
    for (size_t i = 0; animation; animation = animation->GetNext(), ++i) {
        // Go through m_entries again on each pass: a listener may add an entry, which can move the
        // elements of the vector.
        if (TransformNode* node = m_entries[index].targets[i].Get())
            visit(animation, node);
        if (!alive)
            return;
    }
}

void Animator::Apply(size_t index, float progress)
{
    if (m_entries[index].chain) {
        VisitTargets(index, [progress](Animation* a, TransformNode* node) { a->ApplyOne(progress, node); });
    } else if (TransformNode* node = m_target.Get(); node && m_entries[index].animation) {
        const AnimationPtr<IAnimation> hold = HoldAnimation(m_entries[index].animation.get());
        hold->Apply(progress, node);
    }
}

void Animator::ResetAll()
{
    const ref<Animator> alive(this);
    for (size_t i = 0; alive && i < m_entries.size(); ++i) {
        if (m_entries[i].chain) {
            VisitTargets(i, [](Animation* a, TransformNode* node) { a->ResetOne(node); });
        } else if (TransformNode* node = m_target.Get(); node && m_entries[i].animation) {
            const AnimationPtr<IAnimation> hold = HoldAnimation(m_entries[i].animation.get());
            hold->Reset(node);
        }
    }
}

void Animator::Start(float time)
{
    // Set this before the reset, which may destroy the Animator.
    m_started = true;
    // Don't reset the animations if the node's clock was moved ahead, or if the Animator is paused.
    const TransformNode* node = m_target.Get();
    // With a frame of 0.02 seconds, a clock at 0 leads to a reset, but a clock at 0.5 keeps its
    // place.
    if (node && !m_paused && node->GetTime() <= time)
        ResetAll();
}

void Animator::AdvanceClock()
{
    if (TransformNode* node = m_target.Get(); node && !m_paused)
        node->TickClock();
}

void Animator::GetAnimations(std::vector<IAnimation*>& out) const
{
    for (const Entry& entry : m_entries)
        out.push_back(entry.animation.get());
}

bool Animator::Update()
{
    // True keeps an Animator that is paused or has lost its node, though it applies nothing.
    if (m_paused || !m_target)
        return true;
    const float progress = m_target->GetProgress();
    if (progress >= 1.0f)
        return Finish(progress);
    // A progress below 0 means that the start is delayed.
    const ref<Animator> alive(this);
    if (progress >= 0.0f) {
        for (size_t i = 0; alive && i < m_entries.size(); ++i)
            Apply(i, progress);
    }
    return alive && !m_entries.empty();
}

// Works in two passes, so that all last states are applied before the first entry is removed.
bool Animator::Finish(float progress)
{
    const ref<Animator> alive(this);
    for (size_t i = 0; i < m_entries.size(); ++i) {
        IAnimation* animation = m_entries[i].animation.get();
        if (!animation)
            continue;
        // A mover gets the real progress, such as 1.04, because it may be set to run past its
        // target. Other animations end at exactly 1.
        if (!animation->IsLoop())
            Apply(i, dynamic_cast<Mover*>(animation) ? progress : 1.0f);
        else if (m_target)
            m_target->WrapTime();
        if (!alive)
            return false;
    }

    bool ended = false;
    // Keep movers until the callbacks have run: a callback may call the node's GetMover.
    std::vector<AnimationPtr<IAnimation>> movers;
    // Only kept entries advance the index, since erasing moves the next entry to `i`. Null and
    // looping entries stay, and keep the Animator playing.
    for (size_t i = 0; i < m_entries.size();) {
        if (!m_entries[i].animation || m_entries[i].animation->IsLoop()) {
            ++i;
            continue;
        }
        // Take the entry out before erasing it, so that its animation still exists for
        // ReleaseEntry.
        Entry entry = std::move(m_entries[i]);
        m_entries.erase(m_entries.begin() + static_cast<std::ptrdiff_t>(i));
        ended = true;
        ReleaseEntry(entry, false);
        if (dynamic_cast<Mover*>(entry.animation.get()))
            movers.push_back(std::move(entry.animation));
    }
    if (ended) {
        if (m_target)
            AnimationManager::EmitAnimationComplete(m_target.Get());
        // Test `alive` first: the signal may have destroyed the Animator, and m_target with it.
        if (alive && m_target)
            Invoke(m_target.Get());
        movers.clear();
    }
    // A callback may have added a new animation, in which case the Animator plays on.
    return alive && !m_entries.empty();
}

void Animator::ReleaseEntry(Entry& entry, bool cut)
{
    size_t i = 0;
    for (Animation* animation = entry.chain; animation; animation = animation->GetNext(), ++i) {
        if (TransformNode* node = entry.targets[i].Get())
            animation->ReleaseTarget(node, cut);
    }
    // Another Animator may have become the owner since, and must remain so.
    if (!entry.chain && entry.animation && entry.animation->GetOwner() == this)
        entry.animation->SetOwner(nullptr);
}
