/*
 * Builds a control from a shared description and keeps track of which control holds the mouse.
 * Creation only stores the description and joins the tree; Setup must follow to apply model, name,
 * place, text and flags. A copy shares the description and runs Setup itself, so changes made to
 * the first control since its own Setup aren't taken over here. The captured control is a plain
 * static pointer, which the destructor clears.
 */
#include "ui/controls/PanelControl.h"

#include "anim/AnimationManager.h"
#include "scene/sprites/SpriteText.h"
#include "ui/PaneObject.h"
#include "ui/PanelManager.h"

#include <utility>

namespace {
PanelControl* s_captured = nullptr;
}

PanelControl* PanelControl::Create(TransformNode* parent,
                                   std::shared_ptr<const CONTROL_DESCRIPTOR> description)
{
    return Place(new PanelControl(std::move(description)), parent);
}

PanelControl::PanelControl(std::shared_ptr<const CONTROL_DESCRIPTOR> description)
    : m_description(std::move(description))
{
}

PanelControl::~PanelControl()
{
    // The manager may be gone before the last control is destroyed, so ask before using it.
    if (AnimationManager::IsAlive())
        AnimationManager::Instance().RemoveAnimator(this);
    // Clear the pointer directly. SetCaptured would call OnCaptureEnded on a control that is
    // already half destroyed.
    if (s_captured == this)
        s_captured = nullptr;
}

TransformNode* PanelControl::Clone()
{
    return SetUpCopy(Create(GetParent(), m_description));
}

bool PanelControl::Setup()
{
    if (!m_description)
        return false;
    const CONTROL_DESCRIPTOR& description = *m_description;
    ShowModel(*this);
    SetupNode();
    SetShowChilds(description.showChildren);
    // The rectangle is registered before the description's scale, rotation and text are applied.
    PanelManager::Instance().AddControlBounds(GetWorldRect());
    SetScale(description.scale);
    SetRotation(description.rotation);
    if (description.text)
        SetupText(*description.text);
    SetVisible(!description.hidden);
    if (description.flags != 0)
        AddFlags(description.flags);
    SetTag(description.data);
    return true;
}

void PanelControl::SetupNode()
{
    SetName(m_description->name);
    // A world position depends on the parents, so the control must already be in the tree, as it
    // is after Create.
    if (m_description->absolute)
        SetWorldPosition(m_description->position);
    else
        SetPosition(m_description->position);
    // Set the attributes before the text: a text with several pages reads its current page from them, and
    // stores the index of its last page there.
    if (m_description->attributes)
        SetAttributes(CopyAttributes(m_description->attributes));
}

void PanelControl::ShowModel(Model& node) const
{
    const std::string& model = m_description->model;
    // An empty name means a control without a model, which is not worth a log entry.
    if (node.SetModelByName(model.c_str()) || model.empty())
        return;
    Log("no model %s for %s", model.c_str(), GetWhere().c_str());
}

std::string PanelControl::GetWhere() const
{
    const PaneObject* panel = GetPane();
    return "<PanelControl> " + (m_description ? m_description->name : GetName()) + " of " +
           (panel && panel->GetDescription() ? panel->GetDescription()->GetWhere() : "no panel");
}

void PanelControl::SetupText(const TEXT_DESCRIPTOR& text)
{
    SpriteText* sprite = GetTextSprite();
    sprite->SetFont(text.font.empty() ? nullptr : text.font.c_str(), [this] { return GetWhere(); });
    sprite->SetColor(text.color);
    sprite->SetAlignment(static_cast<int>(text.align));
    sprite->SetPixelSnap(text.pixels);
    sprite->SetPosition(text.offset);
    // By default, a text is shown in all states of a button. If the description's flags contain states, show
    // the text only in these states.
    if ((text.flags & Sprite::AnyState) != 0)
        sprite->ClearFlags(Sprite::AnyState);
    sprite->SetFlags(text.flags);
    if (GetDescriptor() && GetDescriptor()->rect)
        sprite->SetSort(GetDescriptor()->rectSort);
    if (!text.text.empty())
        SetText(text.text);
}

bool PanelControl::SetupWithModel(std::shared_ptr<const CONTROL_DESCRIPTOR> description,
                                  std::shared_ptr<const MODEL_DESCRIPTOR> model)
{
    if (description)
        m_description = std::move(description);
    // Setup shows the model named in the description, which can replace this one. That is why the
    // model is set again afterwards, and moved only in the second call.
    SetModel(model);
    const bool done = Setup();
    SetModel(std::move(model));
    return done;
}

void PanelControl::ResetState()
{
    ResetStatesBelow(*this);
}

void PanelControl::ResetStatesBelow(const TransformNode& node)
{
    // Resetting a control can emit signals whose listeners destroy it. The reference is then empty
    // and the next sibling can't be found, so the loop ends.
    for (ref<TransformNode> child(node.GetFirstChild()); child; child = child->GetNextSibling()) {
        if (auto* control = dynamic_cast<PanelControl*>(child->AsModel()))
            control->ResetState();
        if (!child)
            return;
    }
}

PaneObject* PanelControl::FindPane(const TransformNode* node)
{
    // The search starts at the parent, so a panel passed as `node` is not its own result. The
    // nearest panel wins.
    for (TransformNode* parent = node->GetParent(); parent; parent = parent->GetParent()) {
        if (auto* panel = dynamic_cast<PaneObject*>(parent))
            return panel;
    }
    return nullptr;
}

void PanelControl::SetCaptured(PanelControl* control)
{
    // The pointer changes before the notification, so OnCaptureEnded already sees the new owner.
    // Capturing again with the same control notifies nobody.
    PanelControl* before = std::exchange(s_captured, control);
    if (before && before != control)
        before->OnCaptureEnded();
}

PanelControl* PanelControl::GetCaptured()
{
    return s_captured;
}
