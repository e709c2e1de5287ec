#pragma once

#include "ui/PanelControl.h"

// A knob on a track, across or downwards. Its value runs from 0 to 1.
class PanelControlSliderHor : public PanelControl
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

private:
    using PanelControl::PanelControl;
    float GetValueAt(math::vector2 point) const;
    void ReleaseKnob(float value);

    Model* m_knob = nullptr;
    math::vector2 m_trackStart;
    math::vector2 m_trackEnd;
    float m_length = 0;
    float m_value = 0;
    bool m_vertical = false;
};
