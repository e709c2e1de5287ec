#include "ui/controls/PanelControlSliderHor.h"

#include "core/RunSettings.h"
#include "core/Signal.h"
#include "input/Mouse.h"
#include "ui/PaneObject.h"

#include <algorithm>

namespace {
// With a mouse, the held knob follows the pointer on the track, and in a zone beyond each end of the track.
// This zone reaches up to END_ZONE from the end, and up to SIDE_ZONE to the side.
constexpr float END_ZONE = 100;
constexpr float SIDE_ZONE = 50;
} // namespace

PanelControlSliderHor* PanelControlSliderHor::Create(TransformNode* parent,
                                                     std::shared_ptr<const CONTROL_DESCRIPTOR> description)
{
    return Place(new PanelControlSliderHor(std::move(description)), parent);
}

TransformNode* PanelControlSliderHor::Clone()
{
    return SetUpCopy(Create(GetParent(), m_description));
}

bool PanelControlSliderHor::Setup()
{
    if (!m_description)
        return false;
    m_knob = Model::Create(this);
    ShowModel(*m_knob);
    m_knob->SetName("sldr");
    m_knob->SetFadeable(IsFadeable());
    SetupNode();
    m_vertical = GetAttributeInt("VerticalScrolling") > 0;

    // The track reaches from the centre of the knob at one end to its centre at the other end.
    const math::rect knob = m_knob->GetLocalRect();
    const auto* slider = dynamic_cast<const SLIDER_DESCRIPTOR*>(m_description.get());
    m_length = slider ? static_cast<float>(slider->offset) : 0.0f;
    math::rect track;
    if (m_vertical) {
        const float half = knob.GetHeight() / 2;
        track = {knob.left - 2, knob.top + half, knob.right + 2, knob.bottom + m_length - half};
    } else {
        const float half = knob.GetWidth() / 2;
        track = {knob.left + half, knob.top - 2, knob.right + m_length - half, knob.bottom + 2};
    }
    m_trackStart = m_vertical ? track.top : track.left;
    SetLocalRect(track.GetMin(), track.GetMax());
    SetClock(nullptr);
    return true;
}

void PanelControlSliderHor::SetPosition(float value, bool notify)
{
    m_value = value;
    const float distance = value * m_length;
    if (m_knob)
        m_knob->SetPosition(m_vertical ? math::vector2(0.0f, distance) : math::vector2(distance, 0.0f));
    SetTime(value);
    if (notify)
        EmitSignal(SIGNAL_SLIDER_MOVED, this);
}

void PanelControlSliderHor::SetValue(float value, bool notify)
{
    const ref<PanelControlSliderHor> alive(this);
    SetPosition(value, notify);
    if (alive && notify)
        EmitSignal(SIGNAL_SLIDER_COMMITTED, this);
}

float PanelControlSliderHor::GetValueAt(math::vector2 point)
{
    if (m_length <= 0)
        return m_value;
    math::matrix3 toLocal = GetMatrix();
    if (!toLocal.Invert())
        return m_value;
    const math::vector2 local = point.Transform(toLocal);
    return std::clamp(((m_vertical ? local.y : local.x) - m_trackStart) / m_length, 0.0f, 1.0f);
}

bool PanelControlSliderHor::UpdateInput()
{
    const Mouse& mouse = Mouse::Instance();
    const math::vector2 point = mouse.GetRawPosition();
    if (GetCaptured() != this) {
        if (BeginDrag(point))
            SetPosition(GetValueAt(point), true);
        return true;
    }
    // With a mouse, the knob stays where it is if the pointer has left the track at the side.
    const bool follows =
        GetRunSettings().IsTouchScreen() || GetWorldRect().Contains(point) || IsBeyondEnd(point);
    const float value = follows ? GetValueAt(point) : m_value;
    const bool released = mouse.IsUp(0);
    if (released || value != m_value)
        SetPosition(value, true);
    if (released)
        SetCaptured(nullptr);
    return true;
}

// Called when the player releases the knob, or when a panel ends the capture. Either way, the value shown is
// final.
void PanelControlSliderHor::OnCaptureEnded()
{
    EmitSignal(SIGNAL_SLIDER_COMMITTED, this);
}

bool PanelControlSliderHor::BeginDrag(math::vector2 point)
{
    Mouse& mouse = Mouse::Instance();
    if (!mouse.IsPress(0) || !mouse.CanTakePress(*this))
        return false;
    if (GetCaptured() || mouse.IsTouchCaptured(0) || !IsEnabled() || !IsVisible())
        return false;
    // Test the knob too, because it extends beyond the ends of the track.
    if (!GetWorldRect().Contains(point) && !(m_knob && m_knob->HitTest(point)))
        return false;
    mouse.SetPressTaker(this);
    SetCaptured(this);
    return true;
}

bool PanelControlSliderHor::IsBeyondEnd(math::vector2 point)
{
    math::rect zone = GetWorldRect();
    if (m_vertical) {
        zone = {zone.left - SIDE_ZONE, zone.top - END_ZONE, zone.right + SIDE_ZONE, zone.bottom + END_ZONE};
        return zone.Contains(point) && (point.y < zone.top + END_ZONE || point.y > zone.bottom - END_ZONE);
    }
    zone = {zone.left - END_ZONE, zone.top - SIDE_ZONE, zone.right + END_ZONE, zone.bottom + SIDE_ZONE};
    return zone.Contains(point) && (point.x < zone.left + END_ZONE || point.x > zone.right - END_ZONE);
}
