#pragma once

#include "core/Singleton.h"
#include "core/ref.h"

#include <functional>
#include <memory>
#include <variant>
#include <vector>

// The broadcast channels. The comments name the argument of each signal.
enum SignalChannel {
    SIGNAL_PANEL_CREATED = 0,        // PaneObject
    SIGNAL_PANEL_SET_UP = 1,         // PaneObject
    SIGNAL_PANEL_DESTROYED = 2,      // PaneObject
    SIGNAL_BUTTON_PRESSED = 3,       // PanelControlButton
    SIGNAL_BUTTON_ENTERED = 4,       // PanelControlButton
    SIGNAL_BUTTON_NORMAL = 5,        // PanelControlButton
    SIGNAL_SLIDER_COMMITTED = 6,     // PanelControlSliderHor
    SIGNAL_SLIDER_MOVED = 7,         // PanelControlSliderHor
    SIGNAL_ANIMATION_COMPLETE = 8,   // TransformNode
    SIGNAL_PROGRESS_CHANGED = 9,     // PanelControlProgress
    SIGNAL_ANIMATION_EVENT = 10,     // event number
    SIGNAL_PAUSE = 11,               // 1 paused, 0 running
    SIGNAL_ACTIVATION = 12,          // 1 the window is active, 0 it isn't
    SIGNAL_FADE_SCREEN = 13,         // 1 dim, 0 undim
    SIGNAL_TUTORIAL_EVENT = 14,      // index of the event in TutorialManager::GetEventNames
    SIGNAL_TUTORIAL_STEP_TAKEN = 15, // TutorialCell::flag of the event
    SIGNAL_TUTORIAL_STEP_SHOWN = 16, // index of the step
    SIGNAL_EMITTER_FINISHED = 17,    // ParticleEmitter
    SIGNAL_SCORES_FINISHED = 18,     // always 1
    SIGNAL_NODE_VISIBILITY = 19,     // TransformNode
    SIGNAL_TUTORIAL_ACTIVE = 20,     // 1 started, 0 ended
    SIGNAL_TOUCH_CANCELLED = 21,     // number of the touch
    SIGNAL_LOGO_STEP = 36,           // 1 no logo is left, 0 the next logo was opened
    SIGNAL_COUNT = 37,
};

// The argument of a signal: a number or an object.
class SignalArgument
{
public:
    SignalArgument(int number) : m_value(number) {}
    SignalArgument(ref_object* object) : m_value(object) {}

    int AsInt() const { return std::holds_alternative<int>(m_value) ? std::get<int>(m_value) : 0; }
    // Returns the object if it has this class, otherwise null.
    template <class T>
    T* As() const
    {
        return std::holds_alternative<ref_object*>(m_value) ? dynamic_cast<T*>(std::get<ref_object*>(m_value))
                                                            : nullptr;
    }

private:
    friend class Signal;
    std::variant<int, ref_object*> m_value;
};

class Signal;

// A subscription to a channel. Make it a member of the subscriber, so that it is disconnected when the
// subscriber is destroyed. A slot can be connected to only one channel at a time. A copy starts disconnected.
class SignalSlot
{
public:
    SignalSlot() = default;
    SignalSlot(const SignalSlot&) {}
    SignalSlot& operator=(const SignalSlot&) { return *this; }
    ~SignalSlot() { Disconnect(); }

    // Connects a member function to a channel, for example slot.Connect(SIGNAL_PAUSE, this,
    // &GameLevel::OnPause). The newest connection is called first.
    template <class Owner, class Base>
    void Connect(int channel, Owner* owner, void (Base::*handler)(SignalArgument));
    void Disconnect();
    bool IsConnected() const { return m_channel != nullptr; }

private:
    friend class Signal;

    Signal* m_channel = nullptr;
    SignalSlot* m_prev = nullptr;
    SignalSlot* m_next = nullptr;
    std::function<void(SignalArgument)> m_handler;
};

// A channel: the list of its connected slots, newest first.
class Signal
{
public:
    Signal() = default;
    Signal(const Signal&) = delete;
    Signal& operator=(const Signal&) = delete;
    ~Signal();

    void Attach(SignalSlot& slot);
    void DisconnectAll();
    // Calls all slots that were connected at the start of the call, except those that are disconnected before
    // their turn. Handlers may connect, disconnect and destroy any slot, and may emit signals themselves. If
    // a handler destroys the object in the argument, the remaining handlers get null.
    void Emit(SignalArgument argument);

private:
    friend class SignalSlot;
    // A running Emit, which may be nested in another one. If its next slot is disconnected, it continues with
    // the slot after that.
    struct RunningEmit {
        SignalSlot* next;
        RunningEmit* outer;
    };

    SignalSlot* m_first = nullptr;
    RunningEmit* m_runningEmits = nullptr;
};

class SignalManager : public Singleton<SignalManager>
{
public:
    SignalManager();

    // Null if there is no channel with this index.
    Signal* GetSignal(unsigned index);
    // Adds this number of channels, and disconnects all slots.
    bool Grow(unsigned count);

private:
    std::vector<std::unique_ptr<Signal>> m_signals;
};

void EmitSignal(int channel, SignalArgument argument);

template <class Owner, class Base>
void SignalSlot::Connect(int channel, Owner* owner, void (Base::*handler)(SignalArgument))
{
    Disconnect();
    m_handler = [owner, handler](SignalArgument argument) { (owner->*handler)(argument); };
    if (Signal* signal = SignalManager::Instance().GetSignal(static_cast<unsigned>(channel)))
        signal->Attach(*this);
}
