/*
 * Runs a panel from frame to frame and carries it through its opening and closing transitions.
 * Update counts down the timers, then lets the panel be dragged or passes input to its controls,
 * unless it is blocked, delayed or hidden. Close detaches the panel from input and modal state and
 * hands it to PanelManager; when a fade-out ends, its callback releases the panel. Many of these
 * calls can run code that destroys the panel, so weak references are checked before members are
 * used again.
 */
#include "ui/PaneObject.h"

#include "anim/AnimationManager.h"
#include "core/App.h"
#include "core/Timer.h"
#include "input/Mouse.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControlButton.h"

#include <algorithm>

namespace {
const char* GetPattern(const PANELANIM_DESCRIPTOR& record)
{
    return record.panel.empty() ? nullptr : record.panel.c_str();
}

// The first match wins, so a record for "Shop*" must stand before one for "*". The result points
// into the vector, and `index` changes only on a match.
const PANELANIM_DESCRIPTOR* FindRecord(const std::vector<PANELANIM_DESCRIPTOR>& records, const char* panel,
                                       int& index)
{
    for (size_t i = 0; i < records.size(); ++i) {
        if (WildcardMask(GetPattern(records[i])).Match(panel)) {
            index = static_cast<int>(i);
            return &records[i];
        }
    }
    return nullptr;
}

const PANELANIM_DESCRIPTOR* At(const std::vector<PANELANIM_DESCRIPTOR>& records, int index)
{
    return index >= 0 && static_cast<size_t>(index) < records.size() ? &records[static_cast<size_t>(index)]
                                                                     : nullptr;
}

// `records` selects the fadeIn or fadeOut list. The patterns come from each panel's description
// and are matched against the name of the node; records without a panel name don't count.
std::vector<PaneObject*> FindPanelsWith(std::vector<PANELANIM_DESCRIPTOR> PANEL_DESCRIPTOR::*records,
                                        const TransformNode& node)
{
    std::vector<PaneObject*> found = PanelManager::Instance().FindPanels("*");
    std::erase_if(found, [&](const PaneObject* panel) {
        const auto& description = panel->GetDescription();
        return !description ||
               std::none_of(((*description).*records).begin(), ((*description).*records).end(),
                            [&](const PANELANIM_DESCRIPTOR& record) {
                                return !record.panel.empty() &&
                                       WildcardMask(record.panel.c_str()).Match(node.GetName().c_str());
                            });
    });
    return found;
}
} // namespace

PaneObject* PaneObject::Create(TransformNode* parent)
{
    auto* panel = new PaneObject;
    panel->AttachTo(parent);
    return panel;
}

PaneObject::~PaneObject()
{
    if (PanelManager::IsAlive()) {
        // A modal panel that is released without being closed must still unblock the other panels.
        if (!m_closing && !App::IsQuitting())
            PanelManager::Instance().EndModalState(*this);
        // Remove the panel from the lists before listeners are notified: they may close all panels or open a
        // new one.
        PanelManager::Instance().RemoveFromLists(this);
    }
    if (m_pausedApplication) {
        Log("%s Destroy", GetName().c_str());
        App::SetPause(false);
    }
    // Listeners get a panel whose derived part is already destroyed, so virtual calls on it end in
    // PaneObject. Its custom data and components are still in place.
    if (SignalManager::IsAlive())
        EmitSignal(SIGNAL_PANEL_DESTROYED, this);
    if (AnimationManager::IsAlive())
        AnimationManager::Instance().RemoveAnimator(this);
    if (m_customData)
        m_customData->OnPanelDestroyed();
    // Read the reference again, because OnPanelDestroyed may have deleted the data. Unlink the
    // data before deleting it, so that neither side keeps a pointer to the other.
    if (CustomData* data = m_customData.Get()) {
        SetCustomData(nullptr);
        if (data->DeleteWithPanel())
            delete data;
    }
    DeleteComponents();
}

// The records that FindFadeInRecord and FindFadeOutRecord return belong to the description, so
// don't keep them across this call.
void PaneObject::SetDescription(std::shared_ptr<const PANEL_DESCRIPTOR> description)
{
    m_description = std::move(description);
}

// Links both sides. The old data loses its back pointer only if that still leads here, since the
// data may have moved to another panel. The old data isn't deleted; only the destructor does that.
void PaneObject::SetCustomData(CustomData* data)
{
    if (m_customData && m_customData->m_panel == this)
        m_customData->m_panel = nullptr;
    m_customData = data;
    if (data)
        data->m_panel = this;
}

void PaneObject::Update()
{
    const float time = Timer::Instance().GetDeltaTime();
    if (m_inputDelay > 0)
        m_inputDelay -= time;
    // False means that the automatic press of the button returned false. Leave without touching
    // any member, because the press may have destroyed the panel.
    if (!UpdateExposure(time))
        return;
    // Blockers that were destroyed without RemoveBlocker have become null. Remove them before
    // IsActive is checked, or they could block the panel for good.
    std::erase_if(m_blockers, [](const ref<PaneObject>& blocker) { return !blocker; });
    // The order matters: a blocked or delayed panel neither notices that it was hidden nor moves
    // with the pointer, and while a drag goes on, the controls get no input.
    if (!IsActive() || UpdateHidden() || Drag())
        return;
    const ref<PaneObject> alive(this);
    UpdateControls(*this);
    if (alive)
        BeginDrag();
}

// Returns true for a hidden panel, which takes no input. When a panel becomes hidden, its controls are reset.
bool PaneObject::UpdateHidden()
{
    const bool hidden = !IsVisible() && !IsShowChilds();
    if (hidden && !m_hidden)
        ResetControlStates();
    m_hidden = hidden;
    return hidden;
}

// A negative value means that no countdown runs. With 0.01 left and a frame of 0.016, the value
// becomes -0.006, the button is pressed, and the next call returns at the top, so the press
// happens once.
bool PaneObject::UpdateExposure(float time)
{
    if (m_exposure < 0)
        return true;
    m_exposure -= time;
    if (m_exposure >= 0)
        return true;
    auto* button = FindChild<PanelControlButton>("exposure");
    return !button || button->Press();
}

void PaneObject::UpdateControls(TransformNode& node)
{
    // Use a weak reference: a control that handles its input may destroy itself or other controls around it.
    for (ref<TransformNode> child(node.GetFirstChild()); child; child = child->GetNextSibling()) {
        auto* control = dynamic_cast<PanelControl*>(child->AsModel());
        if (control && !control->UpdateInput())
            return;
        if (child && child->GetFirstChild())
            UpdateControls(*child.Get());
        // The loop step reads the next sibling from this child, so stop if the child is gone.
        if (!child)
            return;
    }
}

bool PaneObject::Drag()
{
    if (!m_dragging)
        return false;
    if (Mouse::Instance().IsDown(0)) {
        // The offset keeps the grabbed point under the pointer. A panel at (100, 50) grabbed at
        // (120, 60) has the offset (-20, -10); with the pointer at (150, 60), it moves to (130,
        // 50).
        SetPosition(Mouse::Instance().GetRawPosition() + m_dragOffset);
        return true;
    }
    // The drag area is in the coordinates of the pointer and stays put during the drag. On
    // release, it follows by the whole distance, (30, 0) in the example above.
    m_dragArea.Offset(GetPosition() - m_dragStart);
    m_dragging = false;
    return false;
}

void PaneObject::BeginDrag()
{
    // Update calls this after the controls, so a control that has captured the press keeps the
    // panel from being dragged.
    if (!m_description || !m_description->moveable || m_dragging || PanelControl::GetCaptured())
        return;
    const Mouse& mouse = Mouse::Instance();
    const math::vector2 pointer = mouse.GetRawPosition();
    if (!mouse.IsPress(0) || mouse.IsTouchCaptured(0) || !m_dragArea.Contains(pointer))
        return;
    m_dragging = true;
    m_dragStart = GetPosition();
    m_dragOffset = m_dragStart - pointer;
}

bool PaneObject::IsActive() const
{
    return !IsBlocked() && m_inputDelay <= 0;
}

void PaneObject::ResetControlStates()
{
    PanelControl::ResetStatesBelow(*this);
}

void PaneObject::Close(bool resetAllPanels, bool animate)
{
    if (m_closing)
        return;
    // Set this before anything else: the calls below can lead back to Close, which must then do
    // nothing.
    m_closing = true;
    CancelExposure();
    const ref<PaneObject> alive(this);
    if (const PanelControl* held = PanelControl::GetCaptured(); held && held->GetPane() == this)
        PanelControl::SetCaptured(nullptr);
    if (!alive)
        return;
    PanelManager& manager = PanelManager::Instance();
    manager.ResetControls(resetAllPanels ? nullptr : this);
    if (alive)
        manager.EndModalState(*this);
    if (!alive)
        return;
    if (animate) {
        manager.CloseTransition(*this);
    } else {
        m_fadingOut = false;
        // Without a transition, remove the animator, so that a fade-in that is still running
        // doesn't go on.
        AnimationManager::Instance().RemoveAnimator(this);
    }
    if (alive)
        manager.MoveToClosing(*this);
}

void PaneObject::AddModal(PaneObject* panel)
{
    // Don't add the same panel twice. Null always adds an entry, which blocks this panel until its next
    // Update.
    if (panel && std::any_of(m_blockers.begin(), m_blockers.end(),
                             [panel](const ref<PaneObject>& blocker) { return blocker.Get() == panel; }))
        return;
    m_blockers.push_back(panel);
    // Hold the buttons by weak references, because cancelling one press may destroy other buttons.
    const std::vector<PanelControlButton*> buttons = FindChildren<PanelControlButton>("*");
    for (const ref<PanelControlButton>& button :
         std::vector<ref<PanelControlButton>>(buttons.begin(), buttons.end())) {
        if (button)
            button->CancelPress();
    }
    // This drops the capture whichever panel holds it, while Close drops it only for a control of
    // its own panel.
    PanelControl::SetCaptured(nullptr);
}

void PaneObject::RemoveBlocker(PaneObject* panel)
{
    std::erase_if(m_blockers, [panel](const ref<PaneObject>& blocker) { return blocker.Get() == panel; });
}

const PANELANIM_DESCRIPTOR* PaneObject::FindFadeOutRecord(const char* panel, int& index) const
{
    if (!m_description)
        return nullptr;
    const std::vector<PANELANIM_DESCRIPTOR>& records = m_description->fadeOut;
    if (const PANELANIM_DESCRIPTOR* record = FindRecord(records, panel, index))
        return record;
    // If no pattern matches, the last record without a panel name serves as the default. `index`
    // then keeps the caller's value. Fade-in records have no such default.
    const auto last = std::find_if(records.rbegin(), records.rend(),
                                   [](const PANELANIM_DESCRIPTOR& record) { return record.panel.empty(); });
    return last != records.rend() ? &*last : nullptr;
}

const PANELANIM_DESCRIPTOR* PaneObject::FindFadeInRecord(const char* panel, int& index) const
{
    return m_description ? FindRecord(m_description->fadeIn, panel, index) : nullptr;
}

// An index outside the list does nothing. PlayFadeIn with a null record, in contrast, completes
// the transition at once.
void PaneObject::FadeIn(int index)
{
    const PANELANIM_DESCRIPTOR* record = m_description ? At(m_description->fadeIn, index) : nullptr;
    if (record)
        PlayFadeIn(record);
}

void PaneObject::FadeOut(int index)
{
    const PANELANIM_DESCRIPTOR* record = m_description ? At(m_description->fadeOut, index) : nullptr;
    if (record)
        PlayFadeOut(record);
}

void PaneObject::PlayFadeIn(const PANELANIM_DESCRIPTOR* record)
{
    m_fadingOut = false;
    const float seconds = PlayTransition(record, &PaneObject::OnFadeInDone);
    // Input returns after a part of the transition: 0.5 seconds with `enable` at 0.4 gives 0.2
    // seconds, but never less than the shortest delay. PlayTransition also returns 0 when the
    // panel has been destroyed, so the check on `seconds` protects this write.
    if (record && seconds > 0)
        m_inputDelay = std::max(seconds * record->enable, SHORTEST_INPUT_DELAY);
}

// With a null record, or one that yields no duration, the panel is released within this call, so
// callers must check that it still exists.
void PaneObject::PlayFadeOut(const PANELANIM_DESCRIPTOR* record)
{
    m_fadingOut = true;
    PlayTransition(record, &PaneObject::OnFadeOutDone);
}

float PaneObject::PlayTransition(const PANELANIM_DESCRIPTOR* record, Completion completion)
{
    AnimationManager& animations = AnimationManager::Instance();
    const int index = record ? animations.FindAnimation(record->name.c_str()) : -1;
    Animation* animation = index >= 0 ? animations.GetAnimation(index) : nullptr;
    if (!animation && record && !record->name.empty())
        Log("no animation %s for a transition of %s", record->name.c_str(),
            m_description->GetWhere().c_str());
    // The record's own duration comes first, then the length of the animation: 1.5 seconds give
    // 1500. The upper limit of a million seconds makes a billion milliseconds, which still fits an
    // int.
    int milliseconds = record ? record->duration : 0;
    if (milliseconds < 1 && animation)
        milliseconds = static_cast<int>(std::clamp(animation->GetDuration(), 0.0f, 1e6f) * 1000);
    if (milliseconds < 1) {
        (this->*completion)(this);
        return 0;
    }

    const float seconds = static_cast<float>(milliseconds) / 1000;
    SetInheritColor(true, true);
    SetDuration(seconds);
    // The record can't be null here, since without it there is neither a duration nor an
    // animation. The time starts below zero by the delay: 2000 milliseconds give -2 seconds.
    SetTime(-record->delay / 1000);
    Animator* animator = animations.CreateAnimator(this);
    // Null if the end of the previous transition has destroyed the panel.
    if (!animator)
        return 0;
    animator->Add(this, completion);
    if (animation)
        animator->Add(animation);
    // Without an animation that ends, the callback would never run, and a closing panel would never be
    // destroyed. So add the empty animation, which ends after the duration.
    if (!animation || animation->IsLoop())
        animator->AddByIndex(-1);
    return seconds;
}

void PaneObject::OnFadeInDone(TransformNode*)
{
    SetInheritColor(true, true);
}

void PaneObject::OnFadeOutDone(TransformNode*)
{
    Release();
}

// Colors only the direct children that inherit color, each of which applies it in its own way.
void PaneObject::SetColor(std::uint32_t color, int part)
{
    for (TransformNode* child = GetFirstChild(); child; child = child->GetNextSibling()) {
        if (!child->IsInheritColor())
            continue;
        child->SetColor(color, part);
        // Set the flag again after the change of color, so that the next call doesn't skip this
        // child.
        child->SetInheritColor(true, false);
    }
}

ModelPositions PaneObject::GetPositions() const
{
    return ModelPositions(m_description ? m_description->positions.get() : nullptr);
}

// The direct children get the layer in either case; `recursive` is only passed on to them.
void PaneObject::SetLayer(int layer, bool recursive)
{
    m_layer = layer;
    for (TransformNode* child = GetFirstChild(); child; child = child->GetNextSibling())
        child->SetLayer(layer, recursive);
}

// The reverse of FindFadeOutRecord: finds the panels that name this node in their records. Default
// records don't count here.
std::vector<PaneObject*> PaneObject::FindPanelsWithFadeOutFor(const TransformNode& node)
{
    return FindPanelsWith(&PANEL_DESCRIPTOR::fadeOut, node);
}

std::vector<PaneObject*> PaneObject::FindPanelsWithFadeInFor(const TransformNode& node)
{
    return FindPanelsWith(&PANEL_DESCRIPTOR::fadeIn, node);
}
