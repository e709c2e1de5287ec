#pragma once

#include "anim/Animator.h"
#include "core/math/vector2.h"
#include "scene/TransformNode.h"

// One drag: pressed, lifted, ended. It may end without having lifted.
struct DragRecord {
    DragRecord(TransformNode* node, int byTouch);

    // Notes where the item is at home and, unless it is only picked up, hangs it on a carrier at the pointer.
    void Attach(TransformNode* gamePanel, bool asPickUp);
    // Hangs the item where it came from, or else on the game panel, at its place on the screen.
    void Detach(TransformNode* gamePanel);
    bool IsRunning() const { return !ended && item; }

    ref<TransformNode> item;
    int touch;
    // The number of the press that it has begun with.
    int press;
    bool pickUp = false;
    // The drag has taken its touch, and the item is raised above all others.
    bool lifted = false;
    bool ended = false;

    // --- For GameLevel::CanDrag to set ---

    bool snapToCursor = false;
    // Otherwise a PositionNode, which keeps the level's scale from the item.
    bool carrierIsModel = true;
    // From the pointer to the point that counts: a finger must not cover the item.
    math::vector2 cursorOffset;

    // --- Places ---

    ref<TransformNode> homeParent;
    math::vector2 homePosition;
    // Follows the pointer.
    ref<TransformNode> carrier;
    // The item's place on the carrier, and the move that takes it there.
    math::vector2 heldPosition;
    ref<Animator> snapMove;

    // --- Since the press ---

    math::vector2 startPosition;
    float elapsed = 0;
    // A mouse drops nothing while it runs: its first release may be the end of a click that took the item.
    float liftTimer;
    bool hiddenByLock = false;
};
