#pragma once

#include "audio/IVolumeSlider.h"
#include "ui/controls/PanelControl.h"

// A slider: a knob on a horizontal or vertical track, with a value from 0 to 1. The description's model shows
// the knob. Sliders ignore the description's "hide", "showchilds", "data", scale, rotation, flags and text.
class PanelControlSliderHor : public PanelControl, public IVolumeSlider
{
public:
    static PanelControlSliderHor* Create(TransformNode* parent,
                                         std::shared_ptr<const CONTROL_DESCRIPTOR> description);
    TransformNode* Clone() override;

    bool Setup() override;
    bool UpdateInput() override;

    float GetValue() const { return m_value; }
    // Moves the knob. If `notify` is true, emits SIGNAL_SLIDER_MOVED.
    using PanelControl::SetPosition;
    void SetPosition(float value, bool notify);
    // Like SetPosition, but also emits SIGNAL_SLIDER_COMMITTED if `notify` is true, as at the end of a drag.
    void SetValue(float value, bool notify);

    const std::string& GetControlName() const override { return GetName(); }
    float GetSliderValue() const override { return m_value; }

private:
    using PanelControl::PanelControl;
    void OnCaptureEnded() override;
    bool BeginDrag(math::vector2 point);
    float GetValueAt(math::vector2 point);
    bool IsBeyondEnd(math::vector2 point);

    Model* m_knob = nullptr;
    // Where the track starts, and how far the knob can move along it. In local coordinates.
    float m_trackStart = 0;
    float m_length = 0;
    float m_value = 0;
    bool m_vertical = false;
};
