#pragma once

class Gfx;

// The interface through which the renderer draws a sprite. To draw a frame, the scene tree queues its
// drawables. Then the renderer sorts them by their keys, and calls Draw on each.
class IDrawable
{
public:
    IDrawable() = default;
    // Doesn't copy m_awaitsUpdate, because the copy isn't in the renderer's lists.
    IDrawable(const IDrawable& other) : m_sortKey(other.m_sortKey), m_lastX(other.m_lastX) {}
    IDrawable& operator=(const IDrawable& other)
    {
        m_sortKey = other.m_sortKey;
        m_lastX = other.m_lastX;
        return *this;
    }
    // Removes the drawable from the renderer's queue and its list of updates.
    virtual ~IDrawable();

    virtual bool IsOnScreen() { return true; }
    // True if Update must be called after this frame.
    virtual bool NeedsUpdate() { return false; }
    // Passes the drawable's quads to Gfx::DrawQuad or DrawQuadFaded, or the drawable itself to Gfx::DrawNode.
    virtual void Draw() = 0;
    virtual void Update() {}
    // Draws an object that doesn't consist of quads. If Draw has called Gfx::DrawNode, the renderer calls
    // Render later, at the object's place in the drawing order.
    virtual bool Render(Gfx&) { return true; }

    // Drawables with lower keys lie further back. If two keys are equal, the drawable with the higher
    // GetLastX lies further back. GetLastX returns the x at which the drawable was last drawn, or 0.
    int GetSortKey() const { return m_sortKey; }
    float GetLastX() const { return m_lastX; }

protected:
    int m_sortKey = 0;
    float m_lastX = 0;

private:
    friend class Gfx;
    bool m_awaitsUpdate = false;
};

// Notified before and after the renderer adapts to a new mode or size of the window.
class IDeviceListener
{
public:
    virtual bool OnDeviceLost(Gfx&) { return true; }
    virtual bool OnDeviceReset(Gfx&) { return true; }

protected:
    ~IDeviceListener() = default;
};
