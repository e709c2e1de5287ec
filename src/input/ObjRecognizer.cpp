#include "input/ObjRecognizer.h"

#include "input/Mouse.h"
#include "scene/Model.h"

ObjRecognizer::ObjRecognizer(Model* parent, int direction, float threshold)
    : ObjRecognizer(parent,
                    Directions{direction == Up, direction == Right, direction == Down, direction == Left},
                    threshold)
{
}

ObjRecognizer::ObjRecognizer(Model* model, Directions allowed, float threshold)
    : m_model(model), m_hasModel(true), m_allowed(allowed), m_threshold(threshold)
{
    AttachTo(model);
}

ObjRecognizer::ObjRecognizer(TransformNode* parent, const math::rect& area, Directions allowed,
                             float threshold)
    : m_hasModel(false), m_area(area), m_allowed(allowed), m_threshold(threshold)
{
    AttachTo(parent);
}

void ObjRecognizer::TryBeginTouch()
{
    const int touch = m_hasModel ? m_mouse.GetTouchOnModel(m_model.Get()) : m_mouse.GetTouchInRect(m_area);
    if (touch == -1 || !m_mouse.IsPress(touch) || !Accepts(touch))
        return;
    m_touch = touch;
    m_handled = false;
    m_mouse.SelectTouch(touch);
    m_start = m_mouse.GetRawPosition();
}

void ObjRecognizer::Update()
{
    if (!IsEnabled() || IsSuspended() || IsBlocked())
        return;
    if (m_touch == -1) {
        TryBeginTouch();
        return;
    }
    m_mouse.SelectTouch(m_touch);
    if (m_mouse.IsDown(m_touch))
        return;

    const int touch = m_touch;
    m_touch = -1;
    int direction = GetDirection(m_mouse.GetRawPosition() - m_start, m_threshold);
    if (direction != None && !m_allowed[static_cast<std::size_t>(direction)])
        direction = None;
    // OnSwipe may destroy this object.
    const ref<Recognizer> self(this);
    const bool handled = OnSwipe(direction);
    if (self)
        m_handled = handled;
    if (handled)
        Capture(touch, "Obj Touch Capture\n");
}
