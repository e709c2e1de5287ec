#pragma once

#include "core/math/vector2.h"
#include "input/Recognizer.h"

// Zooms with the mouse wheel. The centre is the point where the pointer was when the zoom began.
class ZoomRecognizer : public Recognizer
{
public:
    ZoomRecognizer(float minimum, float maximum);

    bool IsRecognized() const override { return false; }
    // Ends the gesture. If `toOne` isn't 0, also resets the zoom to 1.
    void Reset(int toOne = 0) override;
    // If `kind` is 3, writes the centre (x, y) and the zoom to `out`. Always returns 4.
    int GetResult(float* out = nullptr, int kind = 0) const override;
    void Update() override;
    bool IsTracking() const override { return IsZooming(); }
    bool IsBlocked() const override { return m_blocked; }
    bool OwnsTouch(int) const override { return false; }

    // True if the wheel was turned in this frame.
    bool IsZooming() const { return m_zooming; }
    float GetZoom() const { return m_zoom; }
    void SetBlocked(bool blocked) { m_blocked = blocked; }  // nothing calls it
    void ForbidZoomIn(bool forbid) { m_noZoomIn = forbid; } // nothing calls it
    void ForbidZoomOut(bool forbid) { m_noZoomOut = forbid; }

private:
    float FilterStep(float step) const;

    math::vector2 m_centre;
    float m_zoom = 1;
    float m_minimum;
    float m_maximum;
    bool m_zooming = false;
    bool m_blocked = false;
    bool m_noZoomIn = false;
    bool m_noZoomOut = false;
};
