#pragma once

class Gfx;

// What the renderer knows of a sprite. In every pass the scene queues its drawables; the renderer sorts them
// by their keys and lets each emit its quads.
class IDrawable
{
public:
    IDrawable() = default;
    // A copy isn't queued where the original is.
    IDrawable(const IDrawable& other) : m_sortKey(other.m_sortKey), m_lastX(other.m_lastX) {}
    IDrawable& operator=(const IDrawable& other)
    {
        m_sortKey = other.m_sortKey;
        m_lastX = other.m_lastX;
        return *this;
    }
    // Leaves the queue and the end-of-frame list.
    virtual ~IDrawable();

    virtual bool IsOnScreen() { return true; }
    // Whether Update is wanted after this frame.
    virtual bool NeedsUpdate() { return false; }
    // Gives its quads to Gfx::DrawQuad or DrawQuadFaded, or itself to Gfx::DrawNode.
    virtual void Draw() = 0;
    virtual void Update() {}
    // For those that called DrawNode: their place in the order has come, and they draw themselves.
    virtual bool Render(Gfx&) { return true; }

    // Lower keys lie further back; of equal ones the one that stood further right.
    int GetSortKey() const { return m_sortKey; }
    float GetLastX() const { return m_lastX; }

protected:
    int m_sortKey = 0;
    float m_lastX = 0;

private:
    friend class Gfx;
    bool m_awaitsUpdate = false;
};

// Told when the window changes its mode.
class IDeviceListener
{
public:
    virtual bool OnDeviceLost(Gfx&) { return true; }
    virtual bool OnDeviceReset(Gfx&) { return true; }

protected:
    ~IDeviceListener() = default;
};
