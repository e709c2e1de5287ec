#include "adventure/inventory/advInventoryStrip.h"

#include "adventure/inventory/advInventory.h"
#include "core/RunSettings.h"
#include "game/GameLevel.h"
#include "game/GameManager.h"
#include "input/DragDistance.h"
#include "input/Mouse.h"
#include "scene/Stage.h"
#include "ui/PaneObject.h"
#include "ui/controls/PanelControlButton.h"

#include <utility>

namespace {
// Returns whether something in the slot is moving. Checks all children: the slot can contain the item's new
// model in flight, the old model and a counter.
bool HasMovingChild(const PanelControl& slot)
{
    const TransformNode* child = slot.GetFirstChild();
    while (child && !child->GetMover())
        child = child->GetNextSibling();
    return child;
}
} // namespace

advInventoryStrip::advInventoryStrip(advInventory& inventory, PaneObject& panel,
                                     std::vector<ref<PanelControl>>& slots)
    : m_inventory(inventory), m_panel(panel), m_slots(slots),
      m_template(panel.FindChild<PanelControl>("zone_item")), m_hold(GetRunSettings().dragTime)
{
    Mouse::Instance().SetGesturesWithMouse(true);
    // Remove the slots that are used with a mouse. They would cover the strip's slots and take their touches.
    for (PanelControl* slot : panel.FindChildren<PanelControl>("btn_*"))
        slot->Release();
    if (m_template) {
        m_template->SetEnabled(false);
        m_template->SetVisible(false);
    }
    Model* strip = panel.FindChild<Model>("scrolling_object");
    if (!strip)
        return;
    m_scroller = std::make_unique<advInventoryScroller>(*strip, [this] { UpdateSlotsInView(); });
    // Search this panel first. The scene tree may still contain the indicators of another bar, which is
    // fading out.
    TransformNode* indicators = panel.FindChild("PageIndicators");
    m_scroller->SetIndicatorParent(indicators ? indicators
                                              : Stage::Instance().GetRoot()->FindChild("PageIndicators"));
    m_scroller->SetPageButtons(panel.FindChild<PanelControl>("b_prev"),
                               panel.FindChild<PanelControl>("b_next"));
}

// --- Slots ---

float advInventoryStrip::GetSlotStep() const
{
    constexpr float spacing = 13;
    return m_template ? m_template->GetWorldRect().GetWidth() + spacing : 0;
}

bool advInventoryStrip::IsInView(PanelControl& slot) const
{
    return m_scroller->GetViewport().Contains(slot.GetWorldRect().GetCenter());
}

void advInventoryStrip::AddSlots(int count)
{
    for (int i = static_cast<int>(m_slots.size()); m_template && i < count; ++i) {
        auto* slot = static_cast<PanelControl*>(m_template->Clone());
        slot->SetName(FormatString("btn_%i", i));
        slot->SetPosition(m_template->GetPosition() +
                          math::vector2(GetSlotStep() * static_cast<float>(i), 0.0f));
        slot->SetVisible(true);
        // Let the strip's scroller have the touch. If the button captured it, swiping and holding wouldn't
        // work.
        if (auto* button = dynamic_cast<PanelControlButton*>(slot))
            button->SetInScroller(true);
        m_slots.emplace_back(slot);
    }
}

void advInventoryStrip::RemoveSlots(int count)
{
    for (; std::cmp_greater(m_slots.size(), count); m_slots.pop_back()) {
        PanelControl* slot = m_slots.back().Get();
        if (!slot)
            continue;
        // Keep the counters: the panel has only a fixed number of them.
        for (Model* counter : slot->FindChildren<Model>("text_*", false))
            counter->AttachTo(&m_panel);
        slot->Release();
    }
    if (m_scroller)
        m_scroller->UpdateScrollBounds(count * static_cast<int>(GetSlotStep()));
    SetPointed(nullptr);
}

// Hides the slots outside the strip's visible part, where they would cover the page buttons. A slot stays
// visible while an item flies to it.
void advInventoryStrip::HideSlotsOutOfView()
{
    for (const ref<PanelControl>& slot : m_slots) {
        if (slot)
            slot->SetVisible(IsInView(*slot.Get()) || HasMovingChild(*slot.Get()));
    }
}

void advInventoryStrip::UpdateSlotsInView()
{
    for (const ref<PanelControl>& slot : m_slots) {
        if (slot)
            slot->SetEnabled(IsInView(*slot.Get()));
    }
}

// --- Pages ---

void advInventoryStrip::NextPage()
{
    if (m_scroller)
        m_scroller->NextPage();
}

void advInventoryStrip::PrevPage()
{
    if (m_scroller)
        m_scroller->PrevPage();
}

void advInventoryStrip::ShowSlot(PanelControl* slot)
{
    if (!m_scroller || !slot)
        return;
    const float inStrip =
        slot->GetWorldRect().GetCenter().x + m_scroller->GetPosition().x - m_scroller->GetViewport().left;
    m_scroller->ShowPage(static_cast<int>(m_scroller->GetCell({inStrip, 0.0f}).x));
}

// --- The finger ---

void advInventoryStrip::Update()
{
    if (!m_scroller)
        return;
    m_scroller->SetInputEnabled(m_panel.IsVisible());
    HideSlotsOutOfView();
    PutBackUnmoved();

    Mouse& mouse = Mouse::Instance();
    PanelControl* pointed = nullptr;
    int touch = -1;
    for (const ref<PanelControl>& slot : m_slots) {
        const int on = slot && slot->IsEnabled() ? mouse.GetTouchOnModel(slot.Get()) : -1;
        if (on != -1 && mouse.IsTouchActive(on) && mouse.CanTakePress(*slot.Get()) &&
            m_scroller->IsInputAllowed()) {
            pointed = slot.Get();
            touch = on;
        }
    }
    SetPointed(pointed);
    if (mouse.IsPress(0))
        m_pressed = pointed;
    else if (mouse.IsUp(0))
        m_pressed.Reset();

    // Start a drag if the finger leaves the strip upwards. The strip only scrolls sideways, so this can't be
    // a swipe.
    if (m_pressed && mouse.GetRawPosition().y < m_scroller->GetViewport().top && m_scroller->IsInputAllowed())
        TakeItem(m_pressed.Get(), 0, false);
    else if (!pointed)
        m_hold.Reset();
    else if (m_hold.IsRecognized())
        TakeItem(pointed, m_hold.GetTouch(), false);
    // Ignore captured touches: they belong to a swipe or a hold, not to a tap.
    else if (mouse.WentUp(touch) && !mouse.IsTouchCaptured(touch))
        Tap(touch);
}

void advInventoryStrip::Tap(int touch)
{
    // Ignore the second tap of a double tap: it would undo the first.
    if (Mouse::Instance().MayBeDoubleClick() && m_pointed.Get() == m_tapped.Get()) {
        Mouse::Instance().CaptureTouch(touch);
        return;
    }
    PanelControl* slot = m_pointed.Get();
    const DragRecord* before = GameManager::CurrentDrag();
    TakeItem(slot, touch, true);
    m_tapped = GameManager::CurrentDrag() != before ? slot : nullptr;
}

// Puts back an item if the player lifts the finger without having moved the item. This happens after a tap on
// a picked-up item, or after a long press on a slot. Without this function, the level would then use the item
// on the zone behind it.
void advInventoryStrip::PutBackUnmoved()
{
    Mouse& mouse = Mouse::Instance();
    const DragRecord* drag = GameManager::CurrentDrag();
    if (!drag || drag->pickUp || !mouse.WentUp(drag->touch) ||
        !dynamic_cast<advInventoryItem*>(drag->item.Get()))
        return;
    mouse.SelectTouch(drag->touch);
    if ((mouse.GetRawPosition() - drag->startPosition).Length() < GetGestureDragDistance())
        GameManager::CurrentLevel()->CancelAllDrags(true, false);
}

void advInventoryStrip::SetPointed(PanelControl* slot)
{
    if (slot == m_pointed.Get())
        return;
    if (m_pointed) {
        DebugOutput(FormatString("%s_notover\n", m_pointed->GetName().c_str()));
        m_inventory.HideItemLabel();
        m_hold.Reset();
    }
    m_pointed = slot;
    if (slot)
        m_inventory.ShowItemLabel(slot);
}

void advInventoryStrip::TakeItem(PanelControl* slot, int touch, bool fromClick)
{
    SetPointed(nullptr);
    m_pressed.Reset();
    m_scroller->StopScrolling();
    // Capture the touch, so that the slot's button and the level ignore it.
    Mouse::Instance().CaptureTouch(touch);
    m_inventory.StartDrag(touch, slot, fromClick);
}
