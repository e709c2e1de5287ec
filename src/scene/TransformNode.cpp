/*
 * Keeps the scene tree and computes its matrices only when they are needed. Setting a position,
 * scale or rotation stores the value and marks the node and everything below it as dirty; the next
 * GetMatrix brings the parents up to date first, then the node. Siblings form a doubly linked list
 * with the newest child in front, and Render walks it in that order. Nodes are counted by
 * reference, and a dying node detaches and releases its children. Attributes are kept in a linked
 * list that is searched by name.
 */
#include "scene/TransformNode.h"

#include "core/Signal.h"
#include "render/Gfx.h"
#include "scene/Stage.h"

#include <algorithm>

namespace {
TransformNode* GetRoot()
{
    // Null when no stage is alive. AttachTo(nullptr) then leaves the node without a parent, and
    // world positions are the same as screen positions.
    return Stage::IsAlive() ? Stage::Instance().GetRoot() : nullptr;
}

// Converts a point on the screen to the coordinates of a node. This is impossible if the node is scaled to 0.
// In that case, returns the point's offset from the node.
math::vector2 ToNodeCoordinates(math::vector2 point, TransformNode& node)
{
    math::matrix3 inverse = node.GetMatrix();
    // The second case reads the translation from the same copy, so it relies on Invert leaving the
    // matrix unchanged when it fails.
    return inverse.Invert() ? point.Transform(inverse) : point - inverse.GetTranslation();
}
} // namespace

TransformNode::~TransformNode()
{
    RemoveAnimators();
    Detach();
    // Detach each child before its release: if other code holds a reference, the child outlives this node.
    while (m_firstChild) {
        TransformNode* child = m_firstChild;
        // Detach makes the next sibling the first child, and this is what moves the loop on.
        child->Detach();
        child->Release();
    }
}

int TransformNode::Release()
{
    // While the node is being destroyed, callbacks may add and release references. Don't destroy the node
    // twice.
    if (--m_references > 0 || m_isDying)
        return std::max(m_references, 0);
    m_isDying = true;
    delete this;
    return 0;
}

TransformNode* TransformNode::GetLastChild() const
{
    TransformNode* last = m_firstChild;
    while (last && last->m_next)
        last = last->m_next;
    return last;
}

bool TransformNode::IsDescendantOf(const TransformNode* node) const
{
    // The search starts at the node itself, so a node counts as its own descendant.
    for (const TransformNode* ancestor = this; ancestor; ancestor = ancestor->m_parent) {
        if (ancestor == node)
            return true;
    }
    return false;
}

void TransformNode::Detach()
{
    if (m_parent && m_parent->m_firstChild == this)
        m_parent->m_firstChild = m_next;
    if (m_previous)
        m_previous->m_next = m_next;
    if (m_next)
        m_next->m_previous = m_previous;
    m_parent = m_next = m_previous = nullptr;
}

void TransformNode::AttachTo(TransformNode* parent, bool keepWorldPosition)
{
    // Read the layer before the root replaces a null parent: a null parent means layer 0, whatever
    // layer the root has.
    const int layer = parent ? parent->GetLayer() : 0;
    if (!parent)
        parent = GetRoot();
    // Don't attach a node below itself, and don't attach a node that is being destroyed.
    if (parent == this || (parent && parent->IsDescendantOf(this)) || m_isDying)
        return;

    // Take the position before Detach, because it depends on the old parent.
    const math::vector2 place = keepWorldPosition ? GetWorldPosition() : math::vector2();
    Detach();
    m_parent = parent;
    if (parent) {
        m_next = parent->m_firstChild;
        if (m_next)
            m_next->m_previous = this;
        parent->m_firstChild = this;
    }
    if (keepWorldPosition)
        SetWorldPosition(place);
    // The new parent may be dirty, and MarkDirty relies on everything below a dirty node being
    // dirty, too.
    MarkDirty();
    SetLayer(layer, true);
}

void TransformNode::JoinTree(TransformNode* parent)
{
    AttachTo(parent, false);
    if (m_parent && m_parent->IsDynamic())
        SetDynamic(true, true);
}

const char* TransformNode::GetNameTail(std::size_t offset) const
{
    return offset < m_name.size() ? m_name.c_str() + offset : nullptr;
}

ATTRIBUTE_DESCRIPTOR* TransformNode::FindAttribute(const char* name) const
{
    ATTRIBUTE_DESCRIPTOR* attribute = name ? m_attributes.get() : nullptr;
    while (attribute && attribute->name != name)
        attribute = attribute->next.get();
    return attribute;
}

ATTRIBUTE_DESCRIPTOR* TransformNode::AddAttribute(const char* name)
{
    auto attribute = std::make_unique<ATTRIBUTE_DESCRIPTOR>(name ? name : "");
    // The new attribute goes to the front, so FindAttribute finds it before an older one of the
    // same name.
    attribute->next = std::move(m_attributes);
    m_attributes = std::move(attribute);
    return m_attributes.get();
}

int TransformNode::GetAttributeInt(const char* name) const
{
    const ATTRIBUTE_DESCRIPTOR* attribute = FindAttribute(name);
    return attribute ? attribute->GetInt() : -1;
}

float TransformNode::GetAttributeFloat(const char* name) const
{
    const ATTRIBUTE_DESCRIPTOR* attribute = FindAttribute(name);
    return attribute ? attribute->GetFloat() : -1.0f;
}

const char* TransformNode::GetAttributeString(const char* name) const
{
    const ATTRIBUTE_DESCRIPTOR* attribute = FindAttribute(name);
    return attribute ? attribute->GetText() : nullptr;
}

void TransformNode::SetAttributeInt(const char* name, int value)
{
    ATTRIBUTE_DESCRIPTOR* attribute = FindAttribute(name);
    if (!attribute)
        attribute = AddAttribute(name);
    attribute->SetInt(value);
}

void TransformNode::SetAttributeFloat(const char* name, float value)
{
    ATTRIBUTE_DESCRIPTOR* attribute = FindAttribute(name);
    if (!attribute) {
        attribute = AddAttribute(name);
        attribute->type = ATTRIBUTE_DESCRIPTOR::Float;
    }
    attribute->SetFloat(value);
}

void TransformNode::SetAttributeString(const char* name, const char* value)
{
    ATTRIBUTE_DESCRIPTOR* attribute = FindAttribute(name);
    if (!attribute)
        attribute = AddAttribute(name);
    attribute->SetText(value ? value : "");
}

bool TransformNode::HasIntAttribute(const char* name) const
{
    // Tells a missing attribute from a stored -1, which GetAttributeInt can't do.
    const ATTRIBUTE_DESCRIPTOR* attribute = FindAttribute(name);
    return attribute && attribute->type == ATTRIBUTE_DESCRIPTOR::Int;
}

bool TransformNode::HasStringAttribute(const char* name) const
{
    const ATTRIBUTE_DESCRIPTOR* attribute = FindAttribute(name);
    return attribute && attribute->type == ATTRIBUTE_DESCRIPTOR::Text;
}

void TransformNode::SetPosition(math::vector2 position)
{
    m_position = position;
    MarkDirty();
}

void TransformNode::SetScale(math::vector2 scale)
{
    m_scale = scale;
    // The flag is set even for a scale of (1, 1).
    AddFlags(Scaled);
    MarkDirty();
}

void TransformNode::SetRotation(float radians)
{
    m_rotation = radians;
    AddFlags(Scaled);
    MarkDirty();
}

math::vector2 TransformNode::GetPositionIn(TransformNode* frame)
{
    const math::vector2 point = GetMatrix().GetTranslation();
    return frame ? ToNodeCoordinates(point, *frame) : point;
}

void TransformNode::SetPositionIn(math::vector2 point, TransformNode* frame)
{
    // Converts from the frame to the screen, then from the screen to the parent. Example without
    // scale or rotation: with the frame at (100, 50), the point (10, 5) is at (110, 55) on the
    // screen; with the parent at (30, 20), the new position is (80, 35).
    if (frame)
        point = point.Transform(frame->GetMatrix());
    SetPosition(m_parent ? ToNodeCoordinates(point, *m_parent) : point);
}

math::vector2 TransformNode::GetWorldPosition()
{
    return GetPositionIn(GetRoot());
}

void TransformNode::SetWorldPosition(math::vector2 point)
{
    SetPositionIn(point, GetRoot());
}

const math::matrix3& TransformNode::GetMatrix()
{
    if (IsDirty())
        UpdateMatrix();
    return m_matrix;
}

// Combines scale, rotation and position, in this order, with the parent's matrix.
void TransformNode::UpdateMatrix()
{
    if (m_parent) {
        // The recursion ends at the first clean ancestor, because everything above a clean node is
        // clean, too.
        m_parent->GetMatrix();
        // The flag is only added here, so a node keeps it even after it moves to a parent that
        // isn't scaled.
        if (m_parent->IsScaled())
            AddFlags(Scaled);
    }
    static const math::matrix3 screen;
    const math::matrix3& frame = m_parent ? m_parent->m_matrix : screen;
    const math::vector2 place = m_position.Transform(frame);
    // Skip the multiplications for most nodes, which only have a position.
    if (!IsScaled()) {
        m_matrix = frame;
    } else {
        math::matrix3 local;
        local.Scale(m_scale);
        math::matrix3 rotation;
        rotation.SetRotation(m_rotation);
        m_matrix = local * rotation * frame;
    }
    // Replaces the translation that came from the parent's matrix. The node's own scale and
    // rotation don't move its origin. Example: below a parent at (100, 100) with scale 2, the
    // position (10, 0) gives (120, 100).
    m_matrix.SetTranslation(place);
    ApplyTransformChange();
}

// Marks the node and everything below it as dirty. If the node is already dirty, so is everything below it,
// and the recursion can stop.
void TransformNode::MarkDirty()
{
    if (IsDirty())
        return;
    for (TransformNode* child = m_firstChild; child; child = child->m_next)
        child->MarkDirty();
    AddFlags(Dirty);
}

void TransformNode::ApplyTransformChange()
{
    if (!IsDirty())
        return;
    // Clear the flag before the call. If OnTransformChanged calls GetMatrix on a node that is
    // still dirty, UpdateMatrix would start again without end.
    SetFlag(Dirty, false);
    OnTransformChanged();
}

void TransformNode::SetVisible(bool visible)
{
    SetFlag(Visible, visible);
    // Sent after the flag has changed, so receivers that ask the node see its new state.
    EmitSignal(SIGNAL_NODE_VISIBILITY, this);
}

bool TransformNode::IsVisible(bool checkDrawable) const
{
    if (!HasFlags(Visible))
        return false;
    if (!m_parent || m_parent->IsShowChilds())
        return true;
    // Ancestors are asked with false, so a transparent ancestor doesn't hide this node.
    return m_parent->IsVisible(false) && (!checkDrawable || IsDrawable());
}

void TransformNode::SetDynamic(bool dynamic, bool recursive)
{
    if (IsDynamic() == dynamic)
        return;
    SetFlag(Dynamic, dynamic);
    for (TransformNode* child = m_firstChild; recursive && child; child = child->m_next)
        child->SetDynamic(dynamic, true);
    // Makes OnTransformChanged run again at the next GetMatrix, although the position is the same.
    MarkDirty();
}

void TransformNode::SetInheritColor(bool inherit, bool recursive)
{
    // Unlike SetDynamic, this continues to the children even if the node already has this state.
    SetFlag(InheritColor, inherit);
    for (TransformNode* child = m_firstChild; recursive && child; child = child->m_next)
        child->SetInheritColor(inherit, true);
}

void TransformNode::ClearScaled()
{
    SetFlag(Scaled, false);
    OnScaleReset();
}

void TransformNode::SetLayer(int layer, bool recursive)
{
    // A plain node stores no layer itself, but passes it down to nodes that override this method.
    for (TransformNode* child = m_firstChild; recursive && child; child = child->m_next)
        child->SetLayer(layer, true);
}

float TransformNode::DistanceTo(math::vector2 point)
{
    // The point must be in the parent's coordinates, as m_position is.
    return (m_position - point).Length();
}

void TransformNode::RefreshText(bool recursive)
{
    for (TransformNode* child = m_firstChild; recursive && child; child = child->m_next)
        child->RefreshText(true);
}

void TransformNode::Render(Gfx& gfx)
{
    if (HasFlags(Visible)) {
        GetMatrix();
        if (IsInheritColor())
            UpdateInheritedColor();
        // If Draw may have moved the node, update the matrix before the children are drawn.
        if (Draw(gfx))
            GetMatrix();
    } else if (!IsShowChilds()) {
        return;
    }
    // The next sibling is read after the child has been drawn, so drawing must not detach or
    // destroy that child.
    for (TransformNode* child = m_firstChild; child; child = child->m_next)
        child->Render(gfx);
}
