#include "anim/AnimationManager.h"

#include "anim/AnimationKinds.h"
#include "core/Log.h"
#include "core/RunSettings.h"
#include "core/Signal.h"
#include "core/Timer.h"
#include "loading/cache/FileMapperLoad.h"
#include "scene/TransformNode.h"

#include <algorithm>
#include <cstring>

namespace {
const RegisterFileMapper<AnimationManager> chunk(FourCC("ANMS"));
}

AnimationManager::AnimationManager() = default;
AnimationManager::~AnimationManager() = default;

// --- The animations ---

int AnimationManager::AddAnimation(AnimationPtr<Animation> animation)
{
    const std::string name = animation->GetName();
    Slot& slot = m_slots[static_cast<size_t>(FindOrAddIndex(name))];
    slot = {std::move(animation), name, {}, -1};
    return static_cast<int>(&slot - m_slots.data());
}

int AnimationManager::FindOrAddIndex(const std::string& name)
{
    const auto [entry, isNew] = m_names.try_emplace(name, static_cast<int>(m_slots.size()));
    if (isNew)
        m_slots.emplace_back();
    return entry->second;
}

int AnimationManager::FindAnimation(const char* name) const
{
    const auto entry = name ? m_names.find(std::string_view(name)) : m_names.end();
    return entry != m_names.end() ? entry->second : -1;
}

const AnimationManager::Slot* AnimationManager::FindAnimationEntry(const char* name) const
{
    const int index = FindAnimation(name);
    return index != -1 ? &m_slots[static_cast<size_t>(index)] : nullptr;
}

Animation* AnimationManager::GetAnimation(int index)
{
    if (index == -1)
        return &Animation::Empty();
    if (index < 0 || static_cast<size_t>(index) >= m_slots.size())
        return nullptr;
    Slot& slot = m_slots[static_cast<size_t>(index)];
    if (!slot.animation && !slot.damaged)
        LoadFromCache(slot);
    // If the animation can't be loaded, return the empty one: code may wait for the end of the animation.
    return slot.animation ? slot.animation.get() : &Animation::Empty();
}

Animation* AnimationManager::GetAnimationByName(const char* name)
{
    const int index = FindAnimation(name);
    return index != -1 ? GetAnimation(index) : nullptr;
}

const char* AnimationManager::GetAnimationName(int index) const
{
    return index >= 0 && static_cast<size_t>(index) < m_slots.size()
               ? m_slots[static_cast<size_t>(index)].name.c_str()
               : nullptr;
}

// --- Playing ---

Animator* AnimationManager::CreateAnimator(TransformNode* node)
{
    const ref<TransformNode> alive(node);
    RemoveAnimator(node);
    // RemoveAnimator has applied the last state of the old animations. Code that was notified of this may
    // have destroyed the node.
    if (!alive)
        return nullptr;
    std::unique_ptr<Animator> animator(new Animator(node));
    const ref<Animator> result(animator.get());
    m_animators.emplace_back(animator.get());
    m_byNode[node].swap(animator);
    // During RemoveAnimator, a listener may have started its own Animator on this node. The swap has then
    // moved the listener's Animator to `animator`. Destroy it before you read `result`: its destructor
    // applies its last state, and a listener may react by destroying the Animator that was created here.
    animator.reset();
    return result.Get();
}

Animator* AnimationManager::FindAnimator(const TransformNode* node) const
{
    const auto entry = m_byNode.find(node);
    // The entry may belong to a destroyed node that had the same address.
    const bool found = entry != m_byNode.end() && entry->second->GetTarget() == node;
    return found ? entry->second.get() : nullptr;
}

void AnimationManager::RemoveAnimator(TransformNode* node, bool)
{
    // Take the Animator out of the table before it is destroyed: its destructor applies the last state, which
    // may lead to another call of this function.
    const auto animator = m_byNode.extract(node);
}

void AnimationManager::Update()
{
    if (!GetRunSettings().active)
        return;

    RemoveOrphanedAnimators();
    std::erase_if(m_animators, [](const ref<Animator>& animator) { return !animator; });
    for (const ref<Animator>& animator : m_animators)
        animator->AdvanceClock();

    // Animators that are created during this loop are appended to the list. Don't update them until the next
    // frame. No entry is erased during the loop.
    const size_t count = m_animators.size();
    for (size_t i = 0; i < count; ++i) {
        Animator* animator = m_animators[i].Get();
        if (animator && !animator->Update() && m_animators[i])
            RemoveAnimator(m_animators[i]->GetTarget());
    }

    const float time = Timer::Instance().GetDeltaTime();
    for (size_t i = 0; i < m_animators.size(); ++i) {
        if (m_animators[i] && !m_animators[i]->IsStarted())
            m_animators[i]->Start(time);
    }
}

void AnimationManager::RemoveOrphanedAnimators()
{
    const auto isOrphaned = [](const ref<Animator>& animator) { return animator && !animator->GetTarget(); };
    if (std::none_of(m_animators.begin(), m_animators.end(), isOrphaned))
        return;
    // Collect the orphaned Animators first, and destroy them after the loop: their destructors apply the last
    // states, which may lead to calls that change the table.
    std::vector<std::unique_ptr<Animator>> orphans;
    for (auto entry = m_byNode.begin(); entry != m_byNode.end();) {
        if (entry->second->GetTarget()) {
            ++entry;
        } else {
            orphans.push_back(std::move(entry->second));
            entry = m_byNode.erase(entry);
        }
    }
}

float AnimationManager::FindAnimationTimeNear(TransformNode* node, float x, float y, math::vector2& out)
{
    std::vector<IAnimation*> animations;
    if (const Animator* animator = FindAnimator(node))
        animator->GetAnimations(animations);
    if (animations.empty() || !animations.front())
        return 0.0f;

    const math::vector2 place = node->GetPosition();
    const math::vector2 point(x, y);
    const auto at = [&](float time) {
        animations.front()->Apply(time, node);
        return node->GetPosition();
    };
    float low = 0.0f;
    float high = 1.0f;
    for (int i = 0; i < 100; ++i) {
        const float middle = (low + high) / 2.0f;
        const bool nearHigh = (at(high) - point).Length() < (at(low) - point).Length();
        (nearHigh ? low : high) = middle;
    }
    const float time = (low + high) / 2.0f;
    out = at(time);
    node->SetPosition(place);
    return time;
}

// --- Events ---

int AnimationManager::GetEventId(const char* name, const char* file) const
{
    for (const Event* event = m_eventTable; event && event->name; ++event) {
        if (std::strcmp(event->name, name) == 0)
            return event->id;
    }
    Log("Animation event:%s not defined in file:%s", name, file);
    return 0;
}

void AnimationManager::EmitEvent(int id)
{
    EmitSignal(SIGNAL_ANIMATION_EVENT, id);
}

void AnimationManager::EmitAnimationComplete(TransformNode* node)
{
    EmitSignal(SIGNAL_ANIMATION_COMPLETE, node);
}

// --- Data cache ---

void AnimationManager::LoadFromCache(Slot& slot)
{
    FileMapperLoadAdd reader;
    reader.SetMapper(GetId(), this);
    FileMapperLoader& cache =
        reader.Open(slot.file, false) ? static_cast<FileMapperLoader&>(reader) : FileMapperLoad::Instance();
    if (cache.IsOpen())
        slot.animation.reset(static_cast<Animation*>(CreateAt(cache, slot.offset)));
    slot.damaged = !slot.animation;
    if (slot.animation)
        slot.animation->SetName(slot.name);
    else
        Log("can't load animation:%s from %s: an empty animation is played instead", slot.name.c_str(),
            slot.file.c_str());
}

int AnimationManager::GetObjectCount(int)
{
    return static_cast<int>(m_slots.size());
}

void AnimationManager::Describe(int, int index, FileMapperEntry& entry)
{
    const Slot& slot = m_slots[static_cast<size_t>(index)];
    entry = {slot.animation.get(), slot.name, {}, 0};
    if (!slot.animation) {
        entry.file = slot.file;
        entry.offset = slot.offset;
    }
}

void AnimationManager::AddObject(int, const char* name, int offset, const char* file)
{
    m_slots[static_cast<size_t>(FindOrAddIndex(name))] = {nullptr, name, file ? file : "", offset};
}

IFileMapperObject* AnimationManager::CreateAt(IFileMapperLoader& loader, int offset)
{
    return CreateObjectAt(loader, *this, offset, [&loader] {
        return std::unique_ptr<IFileMapperObject>(CreateAnimationKind(loader.ReadUInt()).release());
    });
}
