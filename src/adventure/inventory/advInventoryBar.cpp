// The bar: places the items' models in the slots, updates the counters and the label, and lets the player
// take items out and put them back.

#include "adventure/inventory/advInventory.h"
#include "adventure/inventory/advInventoryStrip.h"
#include "adventure/scene/advAdventure.h"
#include "adventure/travel/advGameManager.h"
#include "anim/Mover.h"
#include "core/App.h"
#include "core/RunSettings.h"
#include "input/Mouse.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControlButton.h"

#include <algorithm>

namespace {
constexpr float RETURN_SPEED = 1200;

const DragRecord* FindRunningDrag(const advInventoryItem& object)
{
    GameLevel* level = GameManager::CurrentLevel();
    const DragRecord* drag = level ? level->FindDrag(&object) : nullptr;
    return drag && drag->IsRunning() ? drag : nullptr;
}

void Enable(const ref<PanelControl>& control, bool enabled)
{
    if (control)
        control->SetEnabled(enabled);
}
} // namespace

// --- Creating and releasing the bar ---

void advInventory::OnPanelCreated(PaneObject* panel)
{
    BuildBar(*panel);
    if (auto* scene = dynamic_cast<advAdventure*>(GameManager::CurrentLevel()))
        scene->OnInventoryItem(nullptr);
}

void advInventory::BuildBar(PaneObject& panel)
{
    ReleaseBar();
    m_panel = &panel;
    m_enteredSlot.Connect(SIGNAL_BUTTON_ENTERED, this, &advInventory::OnButtonEntered);
    m_leftSlot.Connect(SIGNAL_BUTTON_NORMAL, this, &advInventory::OnButtonLeft);

    if (GetRunSettings().IsTouchScreen()) {
        m_strip = std::make_unique<advInventoryStrip>(*this, panel, m_slots);
    } else {
        m_nextButton = panel.FindChild<PanelControl>("b_next");
        m_prevButton = panel.FindChild<PanelControl>("b_prev");
        while (auto* slot = panel.FindChild<PanelControl>(FormatString("btn_%i", GetSlotCount()))) {
            // Act on the press, so that the item follows the pointer at once.
            if (auto* button = dynamic_cast<PanelControlButton*>(slot))
                button->SetPressAtOnce(true);
            m_slots.emplace_back(slot);
        }
    }
    for (Model* text : panel.FindChildren<Model>("text_*")) {
        text->SetSort(advInventoryItem::SORT_ABOVE, true, true);
        m_counters.push_back({ParseInt(text->GetName().c_str() + std::string_view("text_").size()), text});
    }
    m_label = panel.FindChild<Model>("text");
    HideItemLabel();
    m_dragLayer = Model::Create(&panel);

    // Keep only the models that are in the player's hand or in flight. The old bar destroys the others.
    for (advInventoryRecord& record : m_records) {
        if (record.object && (record.object->m_arriving || IsInHand(*record.object.Get())))
            record.object->m_previous.Reset();
        else
            record.object.Reset();
    }
    Layout();
}

void advInventory::ReleaseBar()
{
    if (m_label)
        m_label->SetVisible(false);
    m_panel.Reset();
    m_enteredSlot.Disconnect();
    m_leftSlot.Disconnect();
    m_strip.reset();
    m_slots.clear();
    m_counters.clear();
    m_label.Reset();
    m_nextButton.Reset();
    m_prevButton.Reset();
    m_dragLayer.Reset();
}

void advInventory::OnPanelDestroyed(SignalArgument panel)
{
    if (m_panel && panel.As<PaneObject>() == m_panel.Get())
        ReleaseBar();
}

// --- Slots ---

PanelControl* advInventory::GetSlot(int position) const
{
    const int slot = position + m_offset;
    return slot >= 0 && slot < GetSlotCount() ? m_slots[static_cast<std::size_t>(slot)].Get() : nullptr;
}

const advInventoryRecord* advInventory::GetRecordInSlot(int slot) const
{
    const int position = slot - m_offset;
    const bool filled = slot >= 0 && slot < GetSlotCount() && position < GetItemCount();
    return filled ? &GetRecord(position) : nullptr;
}

const advInventoryRecord* advInventory::GetRecordIn(const PanelControl* slot) const
{
    const auto found = std::ranges::find(m_slots, slot, &ref<PanelControl>::Get);
    const advInventoryRecord* record = GetRecordInSlot(static_cast<int>(found - m_slots.begin()));
    return slot && record && record->object ? record : nullptr;
}

advInventoryItem* advInventory::CreateObject(advInventoryRecord& record)
{
    auto* object = new advInventoryItem(record.name);
    object->AttachTo(m_panel.Get());
    object->SetPartState(record.collected, record.needed);
    record.object = object;
    return object;
}

// Updates the bar to match the records.
void advInventory::Layout()
{
    if (!m_panel)
        return;
    if (m_strip)
        m_strip->AddSlots(GetItemCount());
    m_offset = m_strip ? 0 : std::clamp(m_offset, std::min(0, GetSlotCount() - GetItemCount()), 0);

    int position = 0;
    for (advInventoryRecord& record : m_records) {
        if (!record.object)
            CreateObject(record);
        for (advInventoryItem* object = record.object.Get(); object; object = object->m_previous.Get()) {
            object->SetBarPosition(position);
            PlaceObject(*object, GetSlot(position));
        }
        ++position;
    }

    if (m_strip) {
        m_strip->RemoveSlots(GetItemCount());
    } else {
        for (int slot = 0; slot < GetSlotCount(); ++slot)
            Enable(m_slots[static_cast<std::size_t>(slot)], GetRecordInSlot(slot) != nullptr);
        Enable(m_prevButton, m_offset < 0);
        Enable(m_nextButton, GetItemCount() + m_offset > GetSlotCount());
    }
    UpdateCounters();
}

void advInventory::PlaceObject(advInventoryItem& object, PanelControl* slot)
{
    if (object.m_showPanel)
        return;
    if (IsInHand(object)) {
        // An item that was picked up by a click waits above its slot. If the item now has another slot,
        // attach it to that slot.
        const DragRecord* drag = FindRunningDrag(object);
        if (drag && drag->pickUp && slot && object.GetParent() != slot)
            object.AttachTo(slot);
        return;
    }
    TransformNode* parent = slot ? static_cast<TransformNode*>(slot) : m_panel.Get();
    const ref<Mover> mover = object.GetMover();
    if (object.GetParent() != parent) {
        const math::vector2 before = object.GetPosition();
        object.AttachTo(parent, true);
        if (mover)
            mover->ShiftStart(object.GetPosition() - before);
    }
    if (!mover)
        object.SetPosition({});
    object.SetVisible(slot != nullptr);
}

// Shows on each counter how many parts of an item the player has. A part that is still in flight doesn't
// count yet.
void advInventory::UpdateCounters()
{
    int slot = 0;
    for (Counter& counter : m_counters) {
        if (!counter.text)
            continue;
        if (m_strip) {
            // Attach each counter to the slot of an item that has several parts. The strip's slots move, and
            // there may be more slots than counters.
            while (slot < GetItemCount() && GetRecord(slot).needed < 2)
                ++slot;
            counter.slot = slot++;
            if (PanelControl* place = GetSlot(counter.slot)) {
                counter.text->AttachTo(place);
                counter.text->SetPosition({});
            }
        }
        const advInventoryRecord* record = GetRecordInSlot(counter.slot);
        const advInventoryItem* landed = record && record->needed > 1 ? record->object.Get() : nullptr;
        while (landed && landed->m_arriving)
            landed = landed->m_previous.Get();
        counter.text->SetVisible(landed != nullptr);
        if (landed && landed->GetPartsCollected() >= record->needed)
            counter.text->SetText(FormatString("%i", record->needed));
        else if (landed)
            counter.text->SetText(FormatString("%i/%i", landed->GetPartsCollected(), record->needed));
    }
}

// --- Scrolling ---

void advInventory::NextPage()
{
    if (m_strip) {
        m_strip->NextPage();
        return;
    }
    --m_offset;
    Layout();
}

void advInventory::PrevPage()
{
    if (m_strip) {
        m_strip->PrevPage();
        return;
    }
    ++m_offset;
    Layout();
}

void advInventory::ShowItem(advInventoryItem* object)
{
    if (object && m_strip)
        m_strip->ShowSlot(GetSlot(object->GetBarPosition()));
    else if (object && m_panel)
        ScrollToPosition(object->GetBarPosition());
}

// Scrolls the bar until the item at this position is visible. On a touch screen, the strip stays where the
// player has scrolled it.
void advInventory::ScrollToPosition(int position)
{
    m_offset = std::max(std::min(m_offset, GetSlotCount() - 1 - position), -position);
    Layout();
}

// --- The label ---

void advInventory::ShowItemLabel(PanelControl* slot)
{
    m_pointed = slot;
    UpdateLabel();
}

void advInventory::HideItemLabel()
{
    m_pointed.Reset();
    UpdateLabel();
}

advInventoryItem* advInventory::FindItemForLabel() const
{
    if (const advInventoryRecord* pointed = GetRecordIn(m_pointed.Get()))
        return pointed->object.Get();
    // An item that was picked up by a tap keeps its label. Otherwise the player couldn't see which item the
    // next tap will use.
    const DragRecord* drag = GameManager::CurrentDrag();
    return drag && drag->pickUp ? dynamic_cast<advInventoryItem*>(drag->item.Get()) : nullptr;
}

void advInventory::UpdateLabel()
{
    if (!m_label)
        return;
    advInventoryItem* item = FindItemForLabel();
    if (item && (item->m_arriving || !item->IsVisible()))
        item = nullptr;
    if (item && item != m_labelled.Get())
        WriteLabel(*item);
    m_labelled = item;
    m_label->SetVisible(item != nullptr);
    // Move the label with the item: the drawer may still be sliding.
    if (item)
        m_label->SetWorldPosition(item->GetWorldPosition() + m_labelOffset);
}

void advInventory::WriteLabel(advInventoryItem& item)
{
    PanelManager& texts = PanelManager::Instance();
    std::u16string text = item.GetPartsCollected() == 0 ? texts.GetText("ID_DISABLED") : std::u16string();
    text += texts.GetText("ID_" + item.GetName());
    m_label->SetTextW(text);
    advGameManager::Instance().PlaceLabelAbove(&item, m_label.Get(), text);
    m_labelOffset = m_label->GetWorldPosition() - item.GetWorldPosition();
}

void advInventory::OnButtonEntered(SignalArgument control)
{
    ShowItemLabel(control.As<PanelControl>());
}

void advInventory::OnButtonLeft(SignalArgument control)
{
    const auto* button = control.As<PanelControl>();
    if (button && button->IsDescendantOf(m_panel.Get()))
        HideItemLabel();
}

// --- Taking items and putting them back ---

void advInventory::OnAction(PanelControl* control)
{
    const char* tail = control->GetNameTail(2);
    if (tail && StartsWith(tail, "next"))
        NextPage();
    else if (tail && StartsWith(tail, "prev"))
        PrevPage();
    else
        OnSlotAction(control, GetRunSettings().IsTouchScreen());
}

void advInventory::OnSlotAction(PanelControl* control, bool fromClick)
{
    // A button that acts on release no longer has a touch. Use touch 0 instead.
    const auto* button = dynamic_cast<PanelControlButton*>(control);
    StartDrag(button ? std::max(button->GetTouch(), 0) : 0, control, fromClick);
}

void advInventory::StartDrag(int touch, PanelControl* slot, bool fromClick)
{
    const advInventoryRecord* record = GetRecordIn(slot);
    GameLevel* level = GameManager::CurrentLevel();
    if (!record || !level || (m_dragLayer && m_dragLayer->GetFirstChild()))
        return;
    const ref<advInventoryItem> object = record->object;
    // Don't start a drag in a level that is paused or blocked. The level wouldn't notice the drop, so the
    // drag would continue, and no button would respond.
    if (object->m_showPanel || App::IsPaused() || level->IsOutOfReach())
        return;
    if (!record->IsComplete()) {
        auto* scene = dynamic_cast<advAdventure*>(level);
        if (scene && record->collected > 0)
            scene->GetItemPartHelpText(record->name);
        else if (scene)
            scene->GetItemHelpText(record->name);
        return;
    }
    if (!level->TryStartDrag(object.Get(), touch, fromClick) || !object)
        return;
    object->ShowActive(true);
    if (fromClick) {
        RaiseAboveSlot(*object.Get());
        object->PlayAnimation("fadein", 0.3f);
    }
}

void advInventory::RaiseAboveSlot(advInventoryItem& object)
{
    if (PanelControl* slot = GetSlot(object.GetBarPosition()))
        object.SetWorldPosition(slot->GetWorldPosition() -
                                math::vector2(0.0f, slot->GetWorldRect().GetHeight()));
}

bool advInventory::IsInHand(const advInventoryItem& object) const
{
    return FindRunningDrag(object) || (m_dragLayer && object.GetParent() == m_dragLayer.Get());
}

void advInventory::ReturnToBar(advInventoryItem* object, bool animate)
{
    if (!object)
        return;
    if (!m_panel) {
        // Destroy the model. Otherwise, it would remain in the scene. The next bar creates a new model.
        object->Release();
        return;
    }
    const math::vector2 place = object->GetWorldPosition();
    const bool glides = animate && object->IsVisible() && GetSlot(object->GetBarPosition());
    object->RemoveAnimators();
    object->ShowActive(false);
    object->AttachTo(m_panel.Get());
    Layout();
    if (glides) {
        object->SetWorldPosition(place);
        object->MoveTo({}, RETURN_SPEED);
    }
    ShowBar();
}

// --- Updating ---

bool advInventory::Update(float)
{
    if (!m_panel)
        return true;
    UpdateObjects();
    if (!App::IsPaused()) {
        UpdateDragLayer();
        if (m_strip)
            m_strip->Update();
    }
    UpdateLabel();
    return true;
}

// Detects changes that other code makes to the models without notice: flights and drags end, and panels
// destroy the models that are attached to them.
void advInventory::UpdateObjects()
{
    bool lost = false;
    for (const advInventoryRecord& record : m_records) {
        lost = lost || !record.object;
        if (record.object)
            record.object->ShowActive(IsInHand(*record.object.Get()));
        for (advInventoryItem* object = record.object.Get(); object; object = object->m_previous.Get()) {
            if (object->m_arriving && !object->m_showPanel && !object->GetMover())
                OnFlyFinished(*object);
        }
    }
    if (lost)
        Layout();
}

void advInventory::UpdateDragLayer()
{
    if (!m_dragLayer)
        return;
    const Mouse& mouse = Mouse::Instance();
    m_dragLayer->SetWorldPosition(mouse.GetPosition());
    auto* object = dynamic_cast<advInventoryItem*>(m_dragLayer->GetFirstChild());
    GameLevel* level = GameManager::CurrentLevel();
    if (object && mouse.IsPress(0) && level && level->TryStartDrag(object, 0, false))
        RemoveItemObject(object);
    else if (object && (mouse.IsPress(0) || mouse.IsPress(1)))
        ReturnToBar(object, true);
}
