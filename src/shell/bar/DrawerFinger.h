#pragma once

class TransformNode;

// What a finger wants of the drawer in the bar; there is none without a touch screen. A mouse only has to
// come near the lowest edge, and to stay there. A finger taps it, and is gone: its next tap tells whether the
// drawer is still wanted.
class DrawerFinger
{
public:
    // In each frame, before it is asked anything.
    void Update();

    // `isAtEdge` is where a mouse would call the drawer. A tap that opens or shuts it does nothing else.
    bool Opens(const TransformNode* drawer, bool isAtEdge) const;
    bool Shuts(const TransformNode* drawer, bool isAtEdge) const;
    bool KeepsOpen() const;

private:
    // The finger has used an item out of the drawer, or was refused, and may come for the next one.
    bool m_awaitsTap = false;
};
