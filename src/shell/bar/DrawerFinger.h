#pragma once

class TransformNode;

// Decides when a finger opens or closes the drawer in the bar. It exists only on touch screens. A mouse opens
// the drawer by staying near the lower edge of the screen. A finger taps the edge and is lifted, so its next
// tap shows whether the player still needs the drawer.
class DrawerFinger
{
public:
    // Call it once a frame, before the functions below.
    void Update();

    // `isAtEdge` is true if the pointer is where a mouse would open the drawer. A tap that opens or closes
    // the drawer has no other effect.
    bool Opens(const TransformNode* drawer, bool isAtEdge) const;
    bool Shuts(const TransformNode* drawer, bool isAtEdge) const;
    bool KeepsOpen() const;

private:
    // True while the finger uses an item from the drawer, and until its next tap: the player may want another
    // item.
    bool m_awaitsTap = false;
};
