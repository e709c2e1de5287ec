/*
 * Delivers signals through linked lists of slots, which belong to the subscribers. Attach puts a
 * slot at the front of its channel, and Emit walks the list while handlers may change it. For
 * this, each running Emit is on a stack in its channel, where Disconnect corrects its next slot.
 */
#include "core/Signal.h"

void SignalSlot::Disconnect()
{
    if (!m_channel)
        return;
    // Nested emits may be waiting for the same slot, so check the whole stack.
    for (Signal::RunningEmit* emit = m_channel->m_runningEmits; emit; emit = emit->outer) {
        if (emit->next == this)
            emit->next = m_next;
    }
    (m_prev ? m_prev->m_next : m_channel->m_first) = m_next;
    if (m_next)
        m_next->m_prev = m_prev;
    m_channel = nullptr;
    m_prev = m_next = nullptr;
}

Signal::~Signal()
{
    DisconnectAll();
}

void Signal::DisconnectAll()
{
    while (m_first)
        m_first->Disconnect();
}

void Signal::Attach(SignalSlot& slot)
{
    slot.Disconnect();
    slot.m_channel = this;
    slot.m_next = m_first;
    if (m_first)
        m_first->m_prev = &slot;
    m_first = &slot;
}

void Signal::Emit(SignalArgument argument)
{
    const bool isObject = std::holds_alternative<ref_object*>(argument.m_value);
    // Becomes null if a handler destroys the object, so the loop builds a new argument from it for
    // each handler.
    const ref<ref_object> object = isObject ? std::get<ref_object*>(argument.m_value) : nullptr;

    RunningEmit emit{m_first, m_runningEmits};
    m_runningEmits = &emit;
    while (SignalSlot* slot = emit.next) {
        // Advance before the call, because the handler may destroy this slot.
        emit.next = slot->m_next;
        if (slot->m_handler)
            slot->m_handler(isObject ? SignalArgument(object.Get()) : argument);
    }
    m_runningEmits = emit.outer;
}

SignalManager::SignalManager()
{
    Grow(SIGNAL_COUNT);
}

Signal* SignalManager::GetSignal(unsigned index)
{
    return index < m_signals.size() ? m_signals[index].get() : nullptr;
}

bool SignalManager::Grow(unsigned count)
{
    // Keep the existing channels: one of them may be emitting a signal.
    for (const auto& signal : m_signals)
        signal->DisconnectAll();
    for (; count > 0; --count)
        m_signals.push_back(std::make_unique<Signal>());
    return true;
}

void EmitSignal(int channel, SignalArgument argument)
{
    // Before the channels are created, and after they are destroyed, there are no listeners.
    if (!SignalManager::IsAlive())
        return;
    // A negative channel becomes a huge index, for which GetSignal returns null.
    if (Signal* signal = SignalManager::Instance().GetSignal(static_cast<unsigned>(channel)))
        signal->Emit(argument);
}
