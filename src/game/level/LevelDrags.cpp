#include "game/level/LevelDrags.h"

#include "anim/AnimationManager.h"
#include "core/RunSettings.h"
#include "game/GameLevel.h"
#include "game/level/NodeLists.h"
#include "input/DragDistance.h"
#include "input/Mouse.h"
#include "scene/Stage.h"

namespace {
// Added to the sort value of a lifted item, so that it is drawn above all layers that documents use.
constexpr int LIFTED_SORT = 1'500'000;

bool HasMouse()
{
    return !GetRunSettings().IsTouchScreen();
}

void AddSort(TransformNode* node, int delta)
{
    if (Model* model = node ? node->AsModel() : nullptr)
        model->AddSort(delta, true);
}

bool IsCarried(const DragRecord& drag)
{
    return drag.IsRunning() && !drag.pickUp;
}

bool HasMovedAway(const DragRecord& drag)
{
    Mouse& mouse = Mouse::Instance();
    mouse.SelectTouch(drag.touch);
    // Use a slightly shorter distance than other gestures, so that the drag captures the touch before they
    // do.
    return (mouse.GetRawPosition() - drag.startPosition).Length() > 0.9f * GetGestureDragDistance();
}

// True if the item doesn't snap to the pointer. The pieces of many puzzles are such loose items: they stay
// where the player lets go of them.
bool IsLoose(const DragRecord& drag)
{
    return !drag.pickUp && !drag.snapToCursor;
}

// True if the player has moved a loose item (see IsLoose) with this press, even a short way. The release then
// drops the item. If the player only clicks the item, it follows the pointer until the next click.
bool HasPushed(const DragRecord& drag)
{
    constexpr float still = 8;
    const Mouse& mouse = Mouse::Instance();
    return IsLoose(drag) && (mouse.GetRawPosition() - mouse.GetPressPosition()).Length() > still;
}
} // namespace

LevelDrags::~LevelDrags()
{
    // Clear the mouse's drag flag. Otherwise, every touch would count as captured in all later levels.
    if (Mouse::IsAlive() && !std::ranges::all_of(m_records, &DragRecord::ended))
        Mouse::Instance().SetDragHeld(false);
}

// --- Items and drop zones ---

void LevelDrags::AddItem(TransformNode* node)
{
    if (!node)
        return;
    node->SetAttributeInt("Dragable", 1);
    m_items.emplace_back(node);
    m_level.AddZone(node);
}

bool LevelDrags::RemoveItem(TransformNode* node)
{
    if (!EraseNode(m_items, node))
        return false;
    node->SetAttributeInt("Dragable", 0);
    return true;
}

bool LevelDrags::RemoveItemByName(const std::string& name)
{
    const auto found = std::ranges::find_if(
        m_items, [&name](const ref<TransformNode>& item) { return item && item->GetName() == name; });
    return found != m_items.end() && RemoveItem(found->Get());
}

bool LevelDrags::IsDragable(const TransformNode* node)
{
    return node && node->GetAttributeInt("Dragable") > 0;
}

void LevelDrags::AddDropZone(TransformNode* node)
{
    if (Model* zone = node ? node->AsModel() : nullptr)
        m_dropZones.push_back({zone});
}

bool LevelDrags::RemoveDropZone(const TransformNode* node)
{
    return node &&
           EraseFirst(m_dropZones, [node](const DropZone& entry) { return entry.zone.Get() == node; });
}

bool LevelDrags::RemoveDropZoneByName(const std::string& name)
{
    return EraseFirst(m_dropZones,
                      [&name](const DropZone& entry) { return entry.zone && entry.zone->GetName() == name; });
}

// --- The records ---

DragRecord* LevelDrags::Find(const TransformNode* node)
{
    // Search from the end: if one of the node's drags is still running, it is the newest.
    const auto found = std::find_if(m_records.rbegin(), m_records.rend(),
                                    [node](const DragRecord& drag) { return drag.item.Get() == node; });
    return node && found != m_records.rend() ? &*found : nullptr;
}

const DragRecord* LevelDrags::GetFirstRunning() const
{
    const auto found = std::ranges::find_if(m_records, &DragRecord::IsRunning);
    return found != m_records.end() ? &*found : nullptr;
}

bool LevelDrags::IsPointerBusy() const
{
    const DragRecord* drag = GetFirstRunning();
    return drag && drag->lifted && (HasMouse() || drag->pickUp);
}

template <class Visit>
void LevelDrags::ForEachRunning(Visit visit)
{
    auto drag = m_records.begin();
    for (std::size_t left = m_records.size(); left > 0; --left, ++drag) {
        if (drag->IsRunning())
            visit(*drag);
    }
}

bool LevelDrags::HideItems(bool hide)
{
    ForEachRunning([hide](DragRecord& drag) {
        drag.hiddenByLock = hide && drag.item->HasFlags(TransformNode::Visible);
        drag.item->SetVisible(!hide);
    });
    return GetFirstRunning() != nullptr;
}

// --- Start ---

bool LevelDrags::TryStart(TransformNode* node, int touch, bool pickUp)
{
    // Don't replace the picked-up item while the input is locked: an action may still be using it.
    if (m_level.IsInputLocked())
        return false;
    const ref<TransformNode> item(node);
    bool refused = false;
    ForEachRunning([&](DragRecord& drag) {
        const bool isIt = drag.item.Get() == node;
        // The player drags an item that a click has picked up. Allow this: Start will end the older drag of
        // the item.
        if (isIt && drag.pickUp && !pickUp)
            return;
        // Refuse if an item is being dragged. Also refuse if `node` is already picked up: the click then only
        // puts it back.
        refused |= !drag.pickUp || isIt;
        if (drag.pickUp)
            End(drag.item.Get(), true, false, false);
    });
    if (refused)
        return false;
    Mouse::Instance().CaptureTouch(touch);
    return Start(item.Get(), touch, false, pickUp);
}

bool LevelDrags::Start(TransformNode* node, int touch, bool animateSnap, bool pickUp)
{
    EndDragsWithoutItem();
    if (!node || m_level.IsInputLocked() || m_level.IsClosed() || (HasMouse() && GetFirstRunning()))
        return false;

    // Create the record in a list of its own, because the level may still refuse the drag. When the record is
    // moved to m_records later, its address stays the same.
    std::list<DragRecord> fresh;
    DragRecord& drag = fresh.emplace_back(node, touch);
    if (const DragRecord* old = Find(node); old && !old->ended) {
        if (!old->pickUp)
            return false;
        End(node, true, true, false);
        Mouse::Instance().CaptureTouch(touch);
    }
    if (!drag.item || !TryAttach(drag, pickUp))
        return false;
    if (!pickUp)
        m_level.OnDragStart(drag);
    if (drag.item && !pickUp)
        Snap(drag, animateSnap);

    m_records.splice(m_records.end(), fresh);
    if (m_records.size() == 1)
        m_level.OnFirstDragStarted();
    if (drag.IsRunning() && drag.lifted)
        m_level.OnDragLift(node);
    if (drag.IsRunning() && pickUp)
        PickUp(*node);
    m_view.GetPanning().OnDragStarted(drag.item.Get());
    return true;
}

bool LevelDrags::TryAttach(DragRecord& drag, bool pickUp)
{
    TransformNode* node = drag.item.Get();
    AnimationManager& animations = AnimationManager::Instance();
    const ref<Animator> animator(animations.FindAnimator(node));
    if (!m_level.CanDrag(node, drag) || !drag.item || m_level.IsClosed())
        return false;

    // The player may catch an item while it moves. RemoveAnimator then puts the item at the end of its move,
    // and Attach stores that place as the item's home. After that, put the item back to where the player
    // caught it.
    const math::vector2 place = node->GetWorldPosition();
    const bool caught = animator && !animator->IsPaused();
    if (caught)
        animations.RemoveAnimator(node);
    if (!drag.item)
        return false;
    drag.Attach(m_level.GetGamePanel(), pickUp);
    if (caught)
        node->SetWorldPosition(place);

    Mouse& mouse = Mouse::Instance();
    if (pickUp || (!m_level.IsZoomEnabled() && !deferredLift)) {
        mouse.CaptureTouch(drag.touch);
        if (!pickUp)
            mouse.SetDragHeld(true);
    }
    drag.lifted = mouse.IsTouchCaptured(drag.touch);
    return true;
}

void LevelDrags::Snap(DragRecord& drag, bool animate)
{
    TransformNode& item = *drag.item.Get();
    if (!drag.snapToCursor) {
        drag.heldPosition = item.GetPosition();
        return;
    }
    constexpr float speed = 400;
    drag.heldPosition = drag.cursorOffset - item.GetPositions().Get("Cursor");
    if (animate)
        drag.snapMove = item.MoveTo(drag.heldPosition, speed);
    else
        item.SetPosition(drag.heldPosition);
}

void LevelDrags::PickUp(TransformNode& node)
{
    Stage::Instance().ShowCursor();
    if (IsDragable(&node))
        return;
    // Make the item draggable while it is picked up, so that a finger can also drag it, even out of the bar.
    m_level.AddDragableItem(&node);
    node.SetAttributeInt("bRemoveDragableItem", 1);
    node.SetAttributeInt("bIgnoreMenuZone", 1);
}

void LevelDrags::Raise(TransformNode* node)
{
    AddSort(node, LIFTED_SORT);
    node->SetVisible(true);
    Stage::Instance().HideCursor();
}

// --- A frame: drops and new drags ---

void LevelDrags::UpdateInput(float time)
{
    EndDragsWithoutItem();
    const PaneObject* panel = m_level.GetGamePanel();
    if ((panel && !panel->IsActive()) || m_level.IsOutOfReach() || HoldUntilLift(time))
        return;
    ForEachRunning([this](DragRecord& drag) {
        const int touch = CaptureDroppingTouch(drag);
        if (touch == -1)
            return;
        // First move the item to the pointer, which may have moved far since the last frame.
        Follow(drag, 0);
        if (drag.IsRunning())
            Drop(drag, touch);
    });
    StartPressedItems();
}

bool LevelDrags::HoldUntilLift(float time)
{
    const auto drag = std::ranges::find_if(m_records, &DragRecord::IsRunning);
    if (drag == m_records.end() || !HasMouse())
        return false;
    CountDown(drag->liftTimer, time);
    if (drag->liftTimer <= 0 || HasMovedAway(*drag) || HasPushed(*drag))
        return false;
    if (!drag->lifted && Mouse::Instance().IsTouchCaptured(drag->touch))
        End(drag->item.Get(), true, false, false);
    return true;
}

int LevelDrags::CaptureDroppingTouch(DragRecord& drag)
{
    Mouse& mouse = Mouse::Instance();
    if (drag.pickUp) {
        for (const int touch : mouse.GetTouches()) {
            if (mouse.WentUp(touch) && !mouse.IsTouchCaptured(touch) && !m_level.IsInputLocked() &&
                !m_level.IsTouchOverMenuZone(touch)) {
                mouse.CaptureTouch(touch);
                return touch;
            }
        }
        return -1;
    }
    if (mouse.WentUp(drag.touch))
        return drag.touch;
    // The finger was lifted while the level wasn't being updated. Treat this as a drop that hits no target.
    if (!HasMouse() && !mouse.IsTouchActive(drag.touch) && !m_level.OnDrop(drag.item.Get(), nullptr))
        End(drag.item.Get(), true, false, false);
    return -1;
}

void LevelDrags::Drop(DragRecord& drag, int touch)
{
    Mouse& mouse = Mouse::Instance();
    mouse.SelectTouch(touch);
    // Ignore the second press of a double click, so that the player keeps the item. With the first press,
    // they may have taken the item, or used it on something without using it up. A press that has dragged the
    // item isn't a click.
    const bool isDragged = drag.press == mouse.GetPressNumber() || HasPushed(drag);
    if (mouse.MayBeDoubleClick() && !isDragged)
        return;
    // This click puts down a loose item (see IsLoose). If it was the first half of a double click, ignore the
    // second press, which would take the item again.
    if (IsLoose(drag) && !isDragged)
        mouse.DropSecondPress();
    const std::vector<DropZone> targets = FindTargets(drag);
    if (!targets.empty() && m_level.DropOnTargets(targets, drag))
        return;
    if (drag.IsRunning() && !m_level.OnDrop(drag.item.Get(), nullptr))
        End(drag.item.Get(), true, false, true);
}

std::vector<DropZone> LevelDrags::FindTargets(const DragRecord& drag) const
{
    const Mouse& mouse = Mouse::Instance();
    const math::vector2 pointer = mouse.GetRawPosition();
    const math::vector2 point = pointer + drag.cursorOffset;
    if (!mouse.IsInInputArea() || m_level.IsPointInMenuZone(point))
        return {};
    // A carried item hits a target with its whole picture. A picked-up item stays in its place, so the
    // pointer must hit the target.
    Model* carried = drag.pickUp ? nullptr : drag.item->AsModel();
    const auto isHit = [&](const DropZone& target) {
        return target.zone && (carried ? target.zone->Intersects(*carried)
                                       : target.zone->HitTestRadius(point, GetTouchThreshold()));
    };
    std::vector<DropZone> targets;
    std::ranges::copy_if(m_dropZones, std::back_inserter(targets), isHit);
    // On a touch screen, the item is held beside the finger. But the player may mean the target under the
    // fingertip, so try that target, too, after all others.
    if (carried && point != pointer && !m_level.IsPointInMenuZone(pointer)) {
        std::ranges::copy_if(m_dropZones, std::back_inserter(targets), [&](const DropZone& target) {
            return target.zone && target.zone->HitTest(pointer) && !isHit(target);
        });
    }
    return targets;
}

void LevelDrags::StartPressedItems()
{
    Mouse& mouse = Mouse::Instance();
    // While an item is picked up, only this item can be dragged.
    const DragRecord* first = GetFirstRunning();
    const ref<TransformNode> tapped = first && first->pickUp ? first->item : nullptr;
    for (const int touch : mouse.GetTouches()) {
        if (!multiDrag && std::ranges::any_of(m_records, IsCarried))
            return;
        const bool free = tapped ? !mouse.IsTouchCaptured(touch) : m_level.IsTouchFree(touch, false);
        if (!mouse.IsPress(touch) || !free)
            continue;
        mouse.SelectTouch(touch);
        Model* item = mouse.IsInInputArea() ? FindItemAt(mouse.GetPosition()) : nullptr;
        if (item && (!tapped || item == tapped.Get()))
            m_level.OfferPress(*item, [&] { return Start(item, touch, false, false); });
    }
}

Model* LevelDrags::FindItemAt(math::vector2 point)
{
    const bool inMenu = m_level.IsPointInMenuZone(point);
    Model* top = nullptr;
    for (const ref<TransformNode>& item : m_items) {
        Model* model = item ? item->AsModel() : nullptr;
        if (!model || !model->HitTest(point) || (inMenu && model->GetAttributeInt("bIgnoreMenuZone") < 1))
            continue;
        if (const DragRecord* drag = Find(model); drag && IsCarried(*drag))
            continue;
        if (!top || model->GetSort(false, false) > top->GetSort(false, false))
            top = model;
    }
    return top;
}

// --- A frame: running drags ---

void LevelDrags::UpdateItems(float time)
{
    if (m_records.empty())
        return;
    EndDragsWithoutItem();
    m_records.remove_if([](const DragRecord& drag) { return drag.ended; });
    ForEachRunning([this, time](DragRecord& drag) { Follow(drag, time); });
    if (m_records.empty())
        m_level.OnAllDragsEnded();
}

void LevelDrags::Follow(DragRecord& drag, float time)
{
    Mouse& mouse = Mouse::Instance();
    mouse.SelectTouch(drag.touch);
    const math::vector2 pointer = mouse.GetRawPosition();
    const math::vector2 point = mouse.GetPosition() + drag.cursorOffset;
    drag.elapsed += time;
    // The press has become a click on a zone, so end the drag.
    if (!drag.lifted && mouse.IsTouchCaptured(drag.touch)) {
        End(drag.item.Get(), true, true, true);
        return;
    }

    if (drag.elapsed > GetRunSettings().dragTime || HasMovedAway(drag)) {
        drag.liftTimer = -1;
        if (!drag.lifted) {
            mouse.CaptureTouch(drag.touch);
            mouse.SetDragHeld(true);
            drag.lifted = true;
            m_level.OnDragLift(drag.item.Get());
        }
    }
    if (IsCarried(drag) && drag.carrier) {
        drag.carrier->SetPositionIn(pointer, nullptr);
        m_level.OnDragMove(drag.item.Get());
    }
    TrackDropZones(drag, point);
}

void LevelDrags::TrackDropZones(DragRecord& drag, math::vector2 point)
{
    // Loop by index, because OnDragOverZone may change the list.
    for (std::size_t i = 0; i < m_dropZones.size() && drag.IsRunning(); ++i) {
        DropZone& entry = m_dropZones[i];
        if (entry.zone && entry.zone->HitTest(point) != entry.inside) {
            entry.inside = !entry.inside;
            m_level.OnDragOverZone(drag.item.Get(), entry.zone.Get(), entry.inside);
        }
    }
}

void LevelDrags::KeepInView()
{
    if (const auto drag = std::ranges::find_if(m_records, IsCarried); drag != m_records.end())
        m_view.GetPanning().ScrollToShow(drag->item.Get(),
                                         drag->snapToCursor ? drag->cursorOffset : math::vector2(), false);
}

// --- End ---

bool LevelDrags::End(TransformNode* node, bool goBack, bool noAnimation, bool remove)
{
    Mouse::Instance().SetDragHeld(false);
    DragRecord* drag = Find(node);
    if (!drag || drag->ended)
        return drag != nullptr;
    drag->ended = true;

    const bool onlyForThisDrag = node->GetAttributeInt("bRemoveDragableItem") > 0;
    if (onlyForThisDrag)
        node->SetAttributeInt("bRemoveDragableItem", 0);
    if (onlyForThisDrag || (remove && !goBack))
        m_level.RemoveDragableItem(node);

    // From here on, the level's code may destroy the item.
    if (drag->lifted) {
        m_level.ReturnDraggedItem(node, goBack, noAnimation);
    } else {
        drag->Detach(m_level.GetGamePanel());
        if (goBack)
            node->SetPosition(drag->homePosition);
        m_level.OnDragEnd(*drag, true);
    }
    m_view.GetPanning().OnDragEnded(drag->item.Get());
    ShowCursorUnlessLocked();
    if (goBack && drag->hiddenByLock && drag->item)
        node->SetVisible(true);
    return true;
}

void LevelDrags::PutBack(TransformNode* node, bool goBack, bool noAnimation)
{
    if (DragRecord* drag = Find(node)) {
        drag->Detach(m_level.GetGamePanel());
        m_level.OnDragEnd(*drag, false);
        if (drag->item)
            m_level.AnimateReturn(node, goBack, noAnimation, drag->homePosition);
        AddSort(drag->item.Get(), -LIFTED_SORT);
    }
    ShowCursorUnlessLocked();
}

void LevelDrags::EndAll(bool goBack, bool noAnimation)
{
    EndDragsWithoutItem();
    ForEachRunning([&](DragRecord& drag) { End(drag.item.Get(), goBack, noAnimation, false); });
}

void LevelDrags::CancelTouch(int touch)
{
    ForEachRunning([&](DragRecord& drag) {
        if (!multiDrag && drag.touch == touch) {
            Mouse::Instance().ReleaseTouch(touch);
            End(drag.item.Get(), false, false, false);
        }
    });
}

void LevelDrags::EndDragsWithoutItem()
{
    for (DragRecord& drag : m_records) {
        if (drag.ended || drag.item)
            continue;
        drag.ended = true;
        drag.Detach(nullptr);
        Mouse::Instance().SetDragHeld(false);
        ShowCursorUnlessLocked();
    }
}

void LevelDrags::ShowCursorUnlessLocked() const
{
    if (!m_level.IsInputLocked())
        Stage::Instance().ShowCursor();
}
