#include "shell/bar/DrawerFinger.h"

#include "adventure/inventory/advInventory.h"
#include "game/GameLevel.h"
#include "game/GameManager.h"
#include "input/DragDistance.h"
#include "input/Mouse.h"
#include "render/Gfx.h"

namespace {
// True if the player has picked up an item from the drawer by a tap. The next tap uses the item.
bool HoldsTappedItem(const TransformNode* drawer)
{
    const DragRecord* drag = GameManager::CurrentDrag();
    return drag && drag->pickUp && drag->item->IsDescendantOf(drawer);
}

// True if the point is in the lowest strip of the screen. The drawer's items reach into this strip, but
// nobody aims at an item so low.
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
    // Ignore taps while the level takes no input: such a tap only closes a notice, or happens while the
    // previous item is still being used.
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
    // Open the drawer only while the finger touches the screen. After a tap, the pointer stays where the
    // finger was lifted, and would keep opening the drawer.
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
    mouse.DiscardPress(0);
    return true;
}

bool DrawerFinger::KeepsOpen() const
{
    // While the finger drags an item, let the drawer close: the item's target may be behind the drawer.
    const DragRecord* drag = GameManager::CurrentDrag();
    return m_awaitsTap && !(drag && !drag->pickUp);
}
