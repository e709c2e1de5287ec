#include "shell/bar/DrawerFinger.h"

#include "adventure/inventory/advInventory.h"
#include "game/GameLevel.h"
#include "game/GameManager.h"
#include "input/DragDistance.h"
#include "input/Mouse.h"
#include "render/Gfx.h"

namespace {
// A finger has tapped an item in the drawer, and is free for the tap that uses it.
bool HoldsTappedItem(const TransformNode* drawer)
{
    const DragRecord* drag = GameManager::CurrentDrag();
    return drag && drag->pickUp && drag->item->IsDescendantOf(drawer);
}

// What lies in the drawer reaches down there too, but nobody aims at a thing so low.
bool IsBelowAllItems(math::vector2 point)
{
    int width = 0;
    int height = 0;
    Gfx::Instance().GetResolution(width, height);
    return point.y > static_cast<float>(height) - GetTouchThreshold();
}
} // namespace

void DrawerFinger::Update()
{
    const GameLevel* level = GameManager::CurrentLevel();
    const DragRecord* drag = GameManager::CurrentDrag();
    // A tap that only puts away a card, or comes while the last use is still shown, doesn't tell what the
    // finger wants.
    const bool isTap = Mouse::Instance().WentDown(0) && (!level || level->TakesInput());
    if (drag && dynamic_cast<const advInventoryItem*>(drag->item.Get()))
        m_awaitsTap = true;
    else if (isTap || advInventory::Instance().GetItemCount() == 0)
        m_awaitsTap = false;
}

bool DrawerFinger::Opens(const TransformNode* drawer, bool isAtEdge) const
{
    if (HoldsTappedItem(drawer))
        return true;
    Mouse& mouse = Mouse::Instance();
    // The pointer stays where a finger was lifted. There it calls nothing.
    if (!isAtEdge || !mouse.IsTouchActive(0))
        return false;
    mouse.CaptureTouch(0);
    mouse.DropSecondPress();
    return true;
}

bool DrawerFinger::Shuts(const TransformNode* drawer, bool isAtEdge) const
{
    Mouse& mouse = Mouse::Instance();
    if (!isAtEdge || !mouse.IsPress(0) || mouse.IsTouchCaptured(0) || HoldsTappedItem(drawer) ||
        !IsBelowAllItems(mouse.GetRawPosition()))
        return false;
    mouse.DropSecondPress();
    mouse.ForgetPress(0);
    return true;
}

bool DrawerFinger::KeepsOpen() const
{
    // What the finger carries may be meant for something behind the drawer.
    const DragRecord* drag = GameManager::CurrentDrag();
    return m_awaitsTap && !(drag && !drag->pickUp);
}
