#pragma once

#include "core/Singleton.h"
#include "core/ref.h"

#include <functional>
#include <memory>
#include <variant>
#include <vector>

// The numbered broadcast channels, with the argument that each carries.
enum SignalChannel {
    SIGNAL_PANEL_CREATED = 0,      // PaneObject
    SIGNAL_PANEL_SET_UP = 1,       // PaneObject
    SIGNAL_PANEL_DESTROYED = 2,    // PaneObject
    SIGNAL_BUTTON_PRESSED = 3,     // PanelControlButton
    SIGNAL_BUTTON_ENTERED = 4,     // PanelControl
    SIGNAL_BUTTON_NORMAL = 5,      // PanelControl
    SIGNAL_SLIDER_COMMITTED = 6,   // PanelControlSliderHor
    SIGNAL_SLIDER_MOVED = 7,       // PanelControlSliderHor
    SIGNAL_ANIMATION_COMPLETE = 8, // TransformNode, null when it died during the emit
    SIGNAL_PROGRESS_CHANGED = 9,   // PanelControlProgress
    SIGNAL_ANIMATION_EVENT = 10,   // event number
    SIGNAL_PAUSE = 11,             // 1 paused, 0 running
    SIGNAL_ACTIVATION = 12,        // 1 the window is active, 0 it isn't
    SIGNAL_FADE_SCREEN = 13,       // 1 dim, 0 undim
    SIGNAL_TUTORIAL_EVENT = 14,    // column of the tutorial's table
    SIGNAL_TUTORIAL_STEP_TAKEN = 15,
    SIGNAL_TUTORIAL_STEP_SHOWN = 16,
    SIGNAL_EMITTER_FINISHED = 17, // ParticleEmitter
    SIGNAL_SCORES_FINISHED = 18,
    SIGNAL_NODE_VISIBILITY = 19, // TransformNode
    SIGNAL_TUTORIAL_ACTIVE = 20,
    SIGNAL_TOUCH_CANCELLED = 21, // touch
    SIGNAL_LOGO_STEP = 36,       // 1 no logo is left, 0 the next one was opened
    SIGNAL_COUNT = 37,
};

// What an emit tells: a number, or an object.
class SignalArgument
{
public:
    SignalArgument(int number) : m_value(number) {}
    SignalArgument(ref_object* object) : m_value(object) {}

    int AsInt() const { return std::holds_alternative<int>(m_value) ? std::get<int>(m_value) : 0; }
    // The object when it is of this class, else null.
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

// One subscription, embedded in its owner, in at most one channel at a time. It leaves the channel when the
// owner dies. A copy starts disconnected.
class SignalSlot
{
public:
    SignalSlot() = default;
    SignalSlot(const SignalSlot&) {}
    SignalSlot& operator=(const SignalSlot&) { return *this; }
    ~SignalSlot() { Disconnect(); }

    // slot.Connect(SIGNAL_PAUSE, this, &GameLevel::OnPause); newest connections are called first.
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

// A channel: the connected slots, newest first.
class Signal
{
public:
    Signal() = default;
    Signal(const Signal&) = delete;
    Signal& operator=(const Signal&) = delete;
    ~Signal();

    void Attach(SignalSlot& slot);
    void DisconnectAll();
    // Calls every slot that was connected when the emit began and still is. Handlers may connect, disconnect
    // and destroy any slot, and emit again. An object that dies meanwhile is null for the later ones.
    void Emit(SignalArgument argument);

private:
    friend class SignalSlot;
    // An emit under way; a slot that leaves moves those that would come to it next on to the one behind it.
    struct Walk {
        SignalSlot* next;
        Walk* outer;
    };

    SignalSlot* m_first = nullptr;
    Walk* m_walks = nullptr;
};

class SignalManager : public Singleton<SignalManager>
{
public:
    SignalManager();

    // Null for an index outside.
    Signal* GetSignal(unsigned index);
    // Adds channels; all connections are lost.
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
