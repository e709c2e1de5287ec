#pragma once

class TransformNode;

// Decides when a finger opens or closes the drawer, which holds the player's items in the bar. This class is
// only used on touch screens. With a mouse, the drawer is open while the pointer is near the lower edge of
// the screen. A finger doesn't stay there: it taps the edge to open the drawer. If the player has items left
// after using one, the drawer stays open until the next tap.
class DrawerFinger
{
public:
    // Call this once a frame, before the functions below.
    void Update();

    // These functions return true if the finger now opens the drawer, closes it or keeps it open. `isAtEdge`
    // is true if the pointer is where a mouse would open the drawer. A tap that opens or closes the drawer
    // has no other effect.
    bool Opens(const TransformNode* drawer, bool isAtEdge) const;
    bool Shuts(const TransformNode* drawer, bool isAtEdge) const;
    bool KeepsOpen() const;

private:
    // True while the player holds an item from the drawer. If items are left, this stays true until the next
    // tap: the player may want another item.
    bool m_awaitsTap = false;
};
