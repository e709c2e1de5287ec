#pragma once

#include "audio/IVolumeSlider.h"
#include "ui/controls/PanelControl.h"

// A knob on a track, across or downwards. Its value runs from 0 to 1. The model of its description is the
// knob's; "hide", "showchilds", scale, rotation, flags, "data" and a text do nothing for a slider.
class PanelControlSliderHor : public PanelControl, public IVolumeSlider
{
public:
    static PanelControlSliderHor* Create(TransformNode* parent,
                                         std::shared_ptr<const CONTROL_DESCRIPTOR> description);
    TransformNode* Clone() override;

    bool Setup() override;
    bool UpdateInput() override;

    float GetValue() const { return m_value; }
    // Moves the knob; with notify, those who follow it are told.
    using PanelControl::SetPosition;
    void SetPosition(float value, bool notify);
    // The same, and the value counts as chosen.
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
    // Along the slider, in its own coordinates.
    float m_trackStart = 0;
    float m_length = 0;
    float m_value = 0;
    bool m_vertical = false;
};
