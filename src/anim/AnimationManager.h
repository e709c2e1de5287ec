#pragma once

#include "anim/Animation.h"
#include "anim/Animator.h"
#include "core/Singleton.h"
#include "core/math/vector2.h"
#include "loading/cache/IFileMapper.h"

#include <map>
#include <string>
#include <unordered_map>
#include <vector>

// Owns the animations of all documents, by name and by index, and everything that plays.
class AnimationManager final : public Singleton<AnimationManager>, public IFileMapper
{
public:
    ~AnimationManager();

    // --- The animations ---

    // An animation that is not loaded yet stands at the offset of a cache file.
    struct Slot {
        AnimationPtr<Animation> animation;
        std::string name;
        std::string file;
        int offset = -1;
        bool damaged = false;
    };

    // Registers the group that this one heads, and gives its index. A later group of the same name takes the
    // place of the earlier one, which lives on until nobody plays it any more.
    int AddAnimation(AnimationPtr<Animation> animation);
    // -1 for an unknown name.
    int FindAnimation(const char* name) const;
    // Null for an unknown name; good until the next animation is added.
    const Slot* FindAnimationEntry(const char* name) const; // nothing calls it
    // -1 gives the empty animation, an index past the last one null.
    Animation* GetAnimation(int index);
    Animation* GetAnimationByName(const char* name);
    const char* GetAnimationName(int index) const; // nothing calls it

    // --- Playing ---

    // Replaces the node's Animator. Null when cutting the old one short did away with the node.
    Animator* CreateAnimator(TransformNode* node);
    Animator* FindAnimator(const TransformNode* node) const;
    void RemoveAnimator(TransformNode* node, bool = true);
    // A new Animator that plays the animation on the clock as it stands (see
    // TransformNode::PrepareAnimation).
    template <class T>
    Animator* PlayWithCallback(const char* name, TransformNode* node, void (T::*function)(TransformNode*),
                               T* owner)
    {
        const ref<Animator> animator(CreateAnimator(node));
        if (animator) {
            animator->Add(owner, function);
            animator->AddByName(name);
        }
        return animator.Get();
    }

    // Once a frame.
    void Update();

    // For dragging a node along its path: the time at which its first animation comes nearest to the point,
    // and the place that it has then. The node stays where it is.
    float FindAnimationTimeNear(TransformNode* node, float x, float y, math::vector2& out);

    // --- Events ---

    struct Event {
        const char* name;
        int id;
    };
    // The table is not copied; a null name ends it.
    void SetEventTable(const Event* table) { m_eventTable = table; }
    int GetEventId(const char* name, const char* file) const;
    static void EmitEvent(int id);
    static void EmitAnimationComplete(TransformNode* node);

    // --- Data cache ---

    std::uint32_t GetId() override { return FourCC("ANMS"); }
    int GetTableCount() override { return 1; }
    int GetObjectCount(int table) override;
    void Describe(int table, int index, FileMapperEntry& entry) override;
    void AddObject(int table, const char* name, int offset, const char* file) override;
    IFileMapperObject* CreateAt(IFileMapperLoader& loader, int offset) override;

private:
    friend class Singleton<AnimationManager>;
    AnimationManager();

    int TakeIndex(const std::string& name);
    void LoadFromCache(Slot& slot);
    // Ends the Animators of nodes that have died: the last state of a dying node may have started one more on
    // it.
    void RemoveLeftOvers();

    std::vector<Slot> m_slots;
    std::map<std::string, int, std::less<>> m_names;
    // In the order of their creation.
    std::vector<ref<Animator>> m_animators;
    std::unordered_map<const TransformNode*, std::unique_ptr<Animator>> m_byNode;
    const Event* m_eventTable = nullptr;
};
