#pragma once

#include "core/Callback.h"
#include "core/StringUtils.h"
#include "core/math/matrix3.h"
#include "scene/ATTRIBUTE_DESCRIPTOR.h"
#include "scene/Animatable.h"
#include "scene/ModelPositions.h"
#include "scene/WildcardMask.h"

#include <string>
#include <vector>

class Animator;
class Gfx;
class Model;
class Mover;

// A node of the tree that everything on the screen hangs in. It owns its children; whoever keeps a node
// beyond its place in the tree holds a reference of his own.
//
// It dies at once, in the middle of a frame too: whoever waits for a panel's end hears of it in order, and
// the pictures of one place are gone before the next is loaded. So whoever calls out asks a ref<> after it.
class TransformNode : public Animatable
{
public:
    enum Flags : std::uint32_t {
        Visible = 0x01,
        Dirty = 0x02,
        // Scale and rotation count.
        Scaled = 0x04,
        InheritColor = 0x08,
        // Its sprites are drawn in the order of their height on the screen.
        Dynamic = 0x10,
        // The children are drawn even while the node is hidden.
        ShowChilds = 0x20,
        // A rotation animation turns it by its tag, in thousandths.
        ScaledRotation = 0x10000,
    };

    TransformNode() = default;
    TransformNode(const TransformNode&) = delete;
    TransformNode& operator=(const TransformNode&) = delete;

    // --- The tree ---

    TransformNode* GetParent() const { return m_parent; }
    TransformNode* GetFirstChild() const { return m_firstChild; }
    TransformNode* GetNextSibling() const { return m_next; }
    TransformNode* GetLastChild() const; // nothing calls it
    bool IsDescendantOf(const TransformNode* node) const;

    // Becomes the first child of the new parent, or of the stage's root for null, and takes its layer.
    void AttachTo(TransformNode* parent, bool keepWorldPosition = false);
    // Out of the tree, with all that hangs on it.
    void Detach();
    // For nodes just created: also dynamic when the parent is.
    void JoinTree(TransformNode* parent);

    int AddRef() { return ++m_references; }
    // Destroys the node with the last reference; gives what is left of them.
    int Release();
    int GetReferenceCount() const { return m_references; }

    // --- Name and attributes ---

    void SetName(std::string name) { m_name = std::move(name); }
    const std::string& GetName() const { return m_name; }
    // The name from this character on, null behind its end.
    const char* GetNameTail(std::size_t offset) const;

    ATTRIBUTE_DESCRIPTOR* FindAttribute(const char* name) const;
    ATTRIBUTE_DESCRIPTOR* AddAttribute(const char* name);
    // Replaces all.
    void SetAttributes(AttributeList attributes) { m_attributes = std::move(attributes); }
    // -1 and null for what isn't there.
    int GetAttributeInt(const char* name) const;
    float GetAttributeFloat(const char* name) const;
    const char* GetAttributeString(const char* name) const;
    void SetAttributeInt(const char* name, int value);
    void SetAttributeFloat(const char* name, float value);
    void SetAttributeString(const char* name, const char* value);
    bool HasIntAttribute(const char* name) const;
    bool HasStringAttribute(const char* name) const;

    // --- Place, in the parent's frame ---

    math::vector2 GetPosition() const { return m_position; }
    math::vector2 GetScale() const { return m_scale; }
    float GetRotation() const { return m_rotation; }
    void SetPosition(math::vector2 position);
    void SetScale(math::vector2 scale);
    void SetRotation(float radians);

    // In the frame of another node; null: on the screen.
    math::vector2 GetPositionIn(TransformNode* frame);
    void SetPositionIn(math::vector2 point, TransformNode* frame);
    math::vector2 GetWorldPosition();
    void SetWorldPosition(math::vector2 point);
    const math::matrix3& GetMatrix();

    void MarkDirty();
    bool IsDirty() const { return HasFlags(Dirty); }
    void ApplyTransformChange();

    // --- Visibility and flags ---

    // Sends SIGNAL_NODE_VISIBILITY even when nothing changes.
    void SetVisible(bool visible);
    // The node and all above it are shown; one that has ShowChilds shows its children even while it is hidden
    // itself. With checkDrawable, a node that is wholly transparent counts as hidden.
    bool IsVisible(bool checkDrawable = false) const;
    void SetShowChilds(bool show) { SetFlag(ShowChilds, show); }
    bool IsShowChilds() const { return HasFlags(ShowChilds); }
    // Its children stay as they are when the node itself doesn't change.
    void SetDynamic(bool dynamic, bool recursive);
    bool IsDynamic() const { return HasFlags(Dynamic); }
    void SetInheritColor(bool inherit, bool recursive);
    bool IsInheritColor() const { return HasFlags(InheritColor); }
    bool IsScaled() const { return HasFlags(Scaled); }
    void SetScaled() { AddFlags(Scaled); } // nothing calls it
    void ClearScaled();                    // nothing calls it

    void AddFlags(std::uint32_t bits) { m_flags |= bits; }
    bool HasFlags(std::uint32_t bits) const { return (m_flags & bits) != 0; }
    std::uint32_t GetFlags() const { return m_flags; }
    void SetFlags(std::uint32_t flags) { m_flags = flags; }

    // --- Search by name, with "*" and "?" (see WildcardMask); only nodes of class T are found ---

    // The first below this node, each child followed by what is below it; the newest child comes first.
    template <class T = TransformNode>
    T* FindChild(const char* pattern) const
    {
        return FindChild<T>(WildcardMask(pattern));
    }
    template <class T = TransformNode>
    std::vector<T*> FindChildren(const char* pattern, bool recursive = true) const
    {
        std::vector<T*> found;
        CollectChildren(WildcardMask(pattern), recursive, found);
        return found;
    }
    // "box/lid*": every step is a direct child of class T.
    template <class T = TransformNode>
    T* FindChildByPath(const std::string& path) const;
    template <class T = TransformNode>
    T* FindDirectChild(const char* pattern) const;

    // --- Animation and movement ---

    // Stops what plays, and sets the clock to the start; a duration of 0 or less is the animation's own.
    bool PrepareAnimation(int index, float duration); // nothing calls it
    bool PrepareTimeline(IAnimation* animation, float duration);
    // An unknown name is an animation that does nothing for that time.
    Animator* PlayAnimation(const char* name, float duration = -1);
    Animator* PlayAnimationIndex(int index, float duration = -1);
    Animator* PlayAnimationThen(const char* name, float duration, NodeCallback done);
    Animator* PlayAnimationThen(const char* name, NodeCallback done);
    Animator* PlayAnimationIndexThen(int index, float duration, NodeCallback done);
    Animator* PlayAnimationIndexThen(int index, NodeCallback done);
    Animator* StartAnimation(IAnimation* animation, float duration);
    Animator* StartAnimationThen(IAnimation* animation, float duration, NodeCallback done);
    void SetAnimationPaused(bool paused, bool recursive);
    // The first parameter has no effect.
    void RemoveAnimators(bool flag = true, bool recursive = false);

    // By speed (units a second), or in a time (seconds). Null when that is not above 0.
    Animator* MoveTo(math::vector2 target, float speed);
    Animator* MoveToIn(math::vector2 target, float time);
    Animator* MoveToThen(math::vector2 target, float speed, NodeCallback done);
    Animator* MoveToInThen(math::vector2 target, float time, NodeCallback done);
    // The object is only looked on: when it has died meanwhile, nothing is called.
    template <class T>
    Animator* MoveToWithCallback(math::vector2 target, float time, void (T::*function)(TransformNode*),
                                 T* object)
    {
        return MoveToInThen(target, time, CallMember(function, object));
    }
    template <class T>
    Animator* PlayAnimationWithCallback(const char* name, float duration, void (T::*function)(TransformNode*),
                                        T* object)
    {
        return PlayAnimationThen(name, duration, CallMember(function, object));
    }
    Animator* StartMove(Animator* animator, math::vector2 start, math::vector2 target, float speed,
                        float time);
    void ApplyMoverOffset(math::vector2 offset);
    const ref<Mover>& GetMover() const { return m_mover; }
    // The speed that keeps a move between the shortest and the longest time.
    float GetMoveSpeed(math::vector2 target, float speed, float shortest, float longest) const;

    // --- What visible nodes do ---

    // Which bytes of a colour SetColor takes; any other number, which data may hold, means both.
    enum ColorPart { ColorAndAlpha = 0, OnlyColor = 1, OnlyAlpha = 2 };
    // Colour ARGB.
    virtual void SetColor(std::uint32_t, int /*part*/) {}
    virtual std::uint32_t GetColor() const { return 0xFFFFFFFF; }
    virtual void SetBlend(std::uint32_t) {}
    virtual ModelPositions GetPositions() const { return {}; }
    // Shifts the sprites so that their lowest, or highest, has this sort value.
    virtual void SetSort(int, bool /*lowest*/, bool /*recursive*/) {}
    virtual int GetSort(bool /*lowest*/, bool /*recursive*/) const { return 0; }
    virtual void SetLayer(int layer, bool recursive);
    virtual int GetLayer() const { return 0; }
    virtual void FindMorphSprite() {}
    virtual void SetMorphVertex(int, math::vector2) {}
    virtual void Reserved1() {}
    virtual void Reserved2(int /*kind*/, float) {}
    virtual void UpdateInheritedColor() {}
    virtual TransformNode* Clone() { return nullptr; }
    virtual float DistanceTo(math::vector2 point);
    virtual void RefreshText(bool recursive);
    virtual bool IsDrawable() const { return true; }
    virtual Model* AsModel() { return nullptr; }

    // Draws the node, then its children. What hangs on a hidden node costs nothing.
    void Render(Gfx& gfx);
    // Hands the node's sprites to the renderer. True: the node may have moved meanwhile.
    virtual bool Draw(Gfx&) { return true; }

protected:
    // Nodes die by Release.
    ~TransformNode() override;

    // The world matrix has changed.
    virtual void OnTransformChanged() {}
    virtual void OnScaleReset() {}

private:
    void SetFlag(std::uint32_t bit, bool on) { m_flags = on ? m_flags | bit : m_flags & ~bit; }
    void UpdateMatrix();

    template <class T>
    T* FindChild(const WildcardMask& mask) const;
    template <class T>
    void CollectChildren(const WildcardMask& mask, bool recursive, std::vector<T*>& found) const;
    template <class T>
    T* AsMatch(const WildcardMask& mask)
    {
        return mask.Match(m_name.c_str()) ? dynamic_cast<T*>(this) : nullptr;
    }
    template <class T>
    static NodeCallback CallMember(void (T::*function)(TransformNode*), T* object)
    {
        return [function, object = ref<T>(object)](TransformNode* node) {
            if (object)
                (object.Get()->*function)(node);
        };
    }

    int m_references = 1;
    bool m_isDying = false;
    std::string m_name;
    AttributeList m_attributes;
    ref<Mover> m_mover;
    // From here on to the first members of Model stands together what every frame asks of every node: most of
    // its time would go by waiting for memory.
    math::vector2 m_scale{1, 1};
    float m_rotation = 0;
    math::vector2 m_position;
    std::uint32_t m_flags = Visible | Dirty | InheritColor;
    TransformNode* m_previous = nullptr;
    TransformNode* m_parent = nullptr;
    TransformNode* m_firstChild = nullptr;
    TransformNode* m_next = nullptr;

protected:
    math::matrix3 m_matrix;
};

template <class T>
T* TransformNode::FindChild(const WildcardMask& mask) const
{
    for (TransformNode* child = m_firstChild; child; child = child->m_next) {
        if (T* match = child->AsMatch<T>(mask))
            return match;
        if (T* below = child->FindChild<T>(mask))
            return below;
    }
    return nullptr;
}

template <class T>
void TransformNode::CollectChildren(const WildcardMask& mask, bool recursive, std::vector<T*>& found) const
{
    for (TransformNode* child = m_firstChild; child; child = child->m_next) {
        if (T* match = child->AsMatch<T>(mask))
            found.push_back(match);
        if (recursive)
            child->CollectChildren(mask, true, found);
    }
}

template <class T>
T* TransformNode::FindDirectChild(const char* pattern) const
{
    const WildcardMask mask(pattern);
    for (TransformNode* child = m_firstChild; child; child = child->m_next) {
        if (T* match = child->AsMatch<T>(mask))
            return match;
    }
    return nullptr;
}

template <class T>
T* TransformNode::FindChildByPath(const std::string& path) const
{
    T* found = nullptr;
    const TransformNode* node = this;
    for (const std::string& step : Split(path, '/')) {
        found = node->FindDirectChild<T>(step.c_str());
        if (!found)
            return nullptr;
        node = found;
    }
    return found;
}
