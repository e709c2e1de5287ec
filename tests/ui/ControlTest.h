#pragma once

#include "PanelTest.h"
#include "core/Signal.h"

// Records the signals of controls in the order in which they are sent.
class Listener
{
public:
    Listener()
    {
        m_pressed.Connect(SIGNAL_BUTTON_PRESSED, this, &Listener::OnPressed);
        m_entered.Connect(SIGNAL_BUTTON_ENTERED, this, &Listener::OnEntered);
        m_normal.Connect(SIGNAL_BUTTON_NORMAL, this, &Listener::OnNormal);
        m_moved.Connect(SIGNAL_SLIDER_MOVED, this, &Listener::OnMoved);
        m_committed.Connect(SIGNAL_SLIDER_COMMITTED, this, &Listener::OnCommitted);
    }
    std::vector<std::string> Take() { return std::exchange(m_events, {}); }

private:
    void Add(const char* what, SignalArgument control)
    {
        m_events.push_back(what + control.As<PanelControl>()->GetName());
    }
    void OnPressed(SignalArgument control) { Add("press ", control); }
    void OnEntered(SignalArgument control) { Add("enter ", control); }
    void OnNormal(SignalArgument control) { Add("leave ", control); }
    void OnMoved(SignalArgument control) { Add("move ", control); }
    void OnCommitted(SignalArgument control) { Add("set ", control); }

    SignalSlot m_pressed, m_entered, m_normal, m_moved, m_committed;
    std::vector<std::string> m_events;
};

class ControlTest : public PanelTest
{
protected:
    void Point(float x, float y)
    {
        MovePointer(x, y);
        RunFrames();
    }
    void DoubleClick()
    {
        PressAgain();
        Release();
    }
};
