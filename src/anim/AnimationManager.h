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

// Owns the animations of all documents, and the Animators that play them.
class AnimationManager final : public Singleton<AnimationManager>, public IFileMapper
{
public:
    ~AnimationManager();

    // --- The animations ---

    // A registered animation. Until it is loaded, `file` and `offset` are its place in a data cache. An empty
    // `file` means the cache that FileMapperLoad has opened.
    struct Slot {
        AnimationPtr<Animation> animation;
        std::string name;
        std::string file;
        int offset = -1;
        bool damaged = false;
    };

    // Registers a chain of animations under the name of its first animation, and returns the index for
    // GetAnimation. If the name is taken, the new chain replaces the old chain, but nodes that already play
    // the old chain continue.
    int AddAnimation(AnimationPtr<Animation> animation);
    // -1 for an unknown name.
    int FindAnimation(const char* name) const;
    // Null for an unknown name. The pointer is valid until the next animation is added.
    const Slot* FindAnimationEntry(const char* name) const; // nothing calls it
    // Returns Animation::Empty for -1, and null for any other index out of range.
    Animation* GetAnimation(int index);
    Animation* GetAnimationByName(const char* name);
    const char* GetAnimationName(int index) const; // nothing calls it

    // --- Playing ---

    // Replaces the node's Animator with a new one. The old Animator applies the last state of its animations.
    // Returns null if code that was notified of this has destroyed the node or the new Animator.
    Animator* CreateAnimator(TransformNode* node);
    Animator* FindAnimator(const TransformNode* node) const;
    void RemoveAnimator(TransformNode* node, bool = true);
    // Plays an animation with a new Animator, and calls the function when the animation ends. Doesn't set the
    // node's clock or duration: call TransformNode::PrepareAnimation first. Nothing calls it.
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

    // Call this once a frame.
    void Update();

    // Estimates the progress at which the node's first animation brings the node closest to (x, y), and sets
    // `out` to the node's position at that progress. Doesn't move the node. Meant for dragging a node along
    // its path. Nothing calls it.
    float FindAnimationTimeNear(TransformNode* node, float x, float y, math::vector2& out);

    // --- Events ---

    struct Event {
        const char* name;
        int id;
    };
    // Sets the names and ids of the events that animation documents can use. The table isn't copied, so it
    // must stay valid. Its last entry must have a null name.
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

    int FindOrAddIndex(const std::string& name);
    void LoadFromCache(Slot& slot);
    // Destroys the Animators of nodes that no longer exist. Such an Animator remains if an animation was
    // started on a node while the node was being destroyed.
    void RemoveOrphanedAnimators();

    std::vector<Slot> m_slots;
    std::map<std::string, int, std::less<>> m_names;
    // In order of creation.
    std::vector<ref<Animator>> m_animators;
    std::unordered_map<const TransformNode*, std::unique_ptr<Animator>> m_byNode;
    const Event* m_eventTable = nullptr;
};
