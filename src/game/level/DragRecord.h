#pragma once

#include "anim/Animator.h"
#include "core/math/vector2.h"
#include "scene/TransformNode.h"

// One drag of an item. It may end before the item is lifted.
struct DragRecord {
    DragRecord(TransformNode* node, int byTouch);

    // Saves the item's home position. If `asPickUp` is true, the item stays there until a click uses it.
    // Otherwise, attaches the item to a carrier that follows the pointer.
    void Attach(TransformNode* gamePanel, bool asPickUp);
    // Attaches the item to its old parent again, or to the game panel if that parent is gone. The item keeps
    // its place on the screen.
    void Detach(TransformNode* gamePanel);
    bool IsRunning() const { return !ended && item; }

    ref<TransformNode> item;
    int touch;
    // The number of the newest press when the drag started (see Mouse::GetPressNumber).
    int press;
    bool pickUp = false;
    // True once the drag has captured its touch. The item is then drawn above all others.
    bool lifted = false;
    bool ended = false;

    // --- For GameLevel::CanDrag to set ---

    bool snapToCursor = false;
    // If false, the carrier is a PositionNode, which doesn't pass the level's scale on to the item.
    bool carrierIsModel = true;
    // The offset from the pointer to the point at which the item is held. On a touch screen, this offset
    // keeps the finger from covering the item.
    math::vector2 cursorOffset;

    // --- Places ---

    ref<TransformNode> homeParent;
    math::vector2 homePosition;
    // Follows the pointer. The item's parent during the drag, unless the item was picked up.
    ref<TransformNode> carrier;
    // The item's position on the carrier, and the animation that moves the item there.
    math::vector2 heldPosition;
    ref<Animator> snapMove;

    // --- Since the press ---

    math::vector2 startPosition;
    float elapsed = 0;
    // While this timer runs, releasing the mouse button doesn't drop the item: the release may be the end of
    // the click with which the player took the item.
    float liftTimer;
    bool hiddenByLock = false;
};
