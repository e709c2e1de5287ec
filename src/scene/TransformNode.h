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

// A node of the scene tree, which contains everything on the screen. A node owns its children, and releases
// them when it is destroyed. Code that needs a child even after that must call AddRef.
//
// The last Release destroys the node at once, not at the end of the frame. So any call to other code may
// destroy a node. If you need a node after such a call, hold a weak reference (ref<>), and check it.
class TransformNode : public Animatable
{
public:
    enum Flags : std::uint32_t {
        Visible = 0x01,
        Dirty = 0x02,
        // Scale and rotation are applied. Without this flag, a node only has a position.
        Scaled = 0x04,
        InheritColor = 0x08,
        // The lower the node is on the screen, the further in front its sprites are drawn.
        Dynamic = 0x10,
        // The children are drawn even if the node is hidden.
        ShowChilds = 0x20,
        // A rotation animation multiplies its angles by the node's tag / 1000, unless the tag is 0.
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

    // Makes the node the first child of the new parent, and moves it to the parent's layer. A null parent
    // means the root of the scene tree.
    void AttachTo(TransformNode* parent, bool keepWorldPosition = false);
    // Removes the node from the tree, together with everything below it.
    void Detach();
    // Attaches a new node. If the parent is dynamic, the node becomes dynamic, too.
    void JoinTree(TransformNode* parent);

    int AddRef() { return ++m_references; }
    // Removes a reference, and returns how many are left. The last Release destroys the node.
    int Release();
    int GetReferenceCount() const { return m_references; }

    // --- Name and attributes ---

    void SetName(std::string name) { m_name = std::move(name); }
    const std::string& GetName() const { return m_name; }
    // Returns the part of the name that begins at this offset. Null if the name isn't longer than the offset.
    const char* GetNameTail(std::size_t offset) const;

    ATTRIBUTE_DESCRIPTOR* FindAttribute(const char* name) const;
    ATTRIBUTE_DESCRIPTOR* AddAttribute(const char* name);
    // Replaces all attributes.
    void SetAttributes(AttributeList attributes) { m_attributes = std::move(attributes); }
    // These functions return -1 or null if there is no such attribute.
    int GetAttributeInt(const char* name) const;
    float GetAttributeFloat(const char* name) const;
    const char* GetAttributeString(const char* name) const;
    void SetAttributeInt(const char* name, int value);
    void SetAttributeFloat(const char* name, float value);
    void SetAttributeString(const char* name, const char* value);
    bool HasIntAttribute(const char* name) const;
    bool HasStringAttribute(const char* name) const;

    // --- Position, scale and rotation, relative to the parent ---

    math::vector2 GetPosition() const { return m_position; }
    math::vector2 GetScale() const { return m_scale; }
    float GetRotation() const { return m_rotation; }
    void SetPosition(math::vector2 position);
    void SetScale(math::vector2 scale);
    void SetRotation(float radians);

    // The position in the coordinates of another node. If `frame` is null, the position on the screen.
    math::vector2 GetPositionIn(TransformNode* frame);
    void SetPositionIn(math::vector2 point, TransformNode* frame);
    math::vector2 GetWorldPosition();
    void SetWorldPosition(math::vector2 point);
    const math::matrix3& GetMatrix();

    void MarkDirty();
    bool IsDirty() const { return HasFlags(Dirty); }
    void ApplyTransformChange();

    // --- Visibility and flags ---

    // Sends SIGNAL_NODE_VISIBILITY even if nothing changes.
    void SetVisible(bool visible);
    // True if the node and all its ancestors are visible. If an ancestor has ShowChilds, neither that
    // ancestor nor those above it are checked. If `checkDrawable` is true, a fully transparent node counts as
    // hidden, unless its parent has ShowChilds.
    bool IsVisible(bool checkDrawable = false) const;
    void SetShowChilds(bool show) { SetFlag(ShowChilds, show); }
    bool IsShowChilds() const { return HasFlags(ShowChilds); }
    // Does nothing if the node already has this state, even if its children don't.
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

    // Returns the first match below this node. The search visits the newest child first, and everything below
    // a child before the next child.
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
    // Follows a path such as "box/lid*". Null if a step is missing. Every step is a direct child of class T.
    template <class T = TransformNode>
    T* FindChildByPath(const std::string& path) const;
    template <class T = TransformNode>
    T* FindDirectChild(const char* pattern) const;

    // --- Animation and movement ---

    // These functions end the current animation, and set the node's clock to the start. They return false if
    // code that was notified of the end has destroyed the node. In PrepareAnimation, a duration of 0 or less
    // means the animation's own duration.
    bool PrepareAnimation(int index, float duration); // nothing calls it
    bool PrepareTimeline(IAnimation* animation, float duration);
    // An unknown name plays an empty animation, which only takes time.
    Animator* PlayAnimation(const char* name, float duration = -1);
    Animator* PlayAnimationIndex(int index, float duration = -1);
    Animator* PlayAnimationThen(const char* name, float duration, NodeCallback done);
    Animator* PlayAnimationThen(const char* name, NodeCallback done);
    Animator* PlayAnimationIndexThen(int index, float duration, NodeCallback done);
    Animator* PlayAnimationIndexThen(int index, NodeCallback done);
    Animator* StartAnimation(IAnimation* animation, float duration);
    Animator* StartAnimationThen(IAnimation* animation, float duration, NodeCallback done);
    void SetAnimationPaused(bool paused, bool recursive);
    // Ends the node's animations, which jump to their last state. If `recursive` is true, also ends those of
    // all nodes below. `flag` has no effect.
    void RemoveAnimators(bool flag = true, bool recursive = false);

    // MoveTo takes a speed in units per second, and MoveToIn a duration in seconds. If this value isn't above
    // 0, they return null and do nothing.
    Animator* MoveTo(math::vector2 target, float speed);
    Animator* MoveToIn(math::vector2 target, float time);
    Animator* MoveToThen(math::vector2 target, float speed, NodeCallback done);
    Animator* MoveToInThen(math::vector2 target, float time, NodeCallback done);
    // These functions call the object's member function at the end. If the object is destroyed before then,
    // nothing is called.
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
    // Returns `speed`, adjusted so that a move to the target takes at least `shortest` and at most `longest`
    // seconds. A limit of 0 has no effect.
    float GetMoveSpeed(math::vector2 target, float speed, float shortest, float longest) const;

    // --- Overridden by visible nodes ---

    // The parts of a colour that SetColor changes. Any other number, which data may contain, means
    // ColorAndAlpha.
    enum ColorPart { ColorAndAlpha = 0, OnlyColor = 1, OnlyAlpha = 2 };
    // Colours are ARGB.
    virtual void SetColor(std::uint32_t, int /*part*/) {}
    virtual std::uint32_t GetColor() const { return 0xFFFFFFFF; }
    virtual void SetBlend(std::uint32_t) {}
    virtual ModelPositions GetPositions() const { return {}; }
    // Changes the sort values of all sprites by the same amount, so that the lowest (or highest) gets the
    // given value.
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

    // Passes the sprites of this node and of everything below it to the renderer. Skips a hidden node and,
    // unless the node has ShowChilds, everything below it.
    void Render(Gfx& gfx);
    // Passes the node's sprites to the renderer. True if the node may have moved during the call.
    virtual bool Draw(Gfx&) { return true; }

protected:
    // Protected, because only Release may destroy a node.
    ~TransformNode() override;

    // OnTransformChanged is called when the world matrix has changed.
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
    // The members from here to the first members of Model are read for every visible node in every frame.
    // Keep them together, so that the processor needs to load less memory.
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
