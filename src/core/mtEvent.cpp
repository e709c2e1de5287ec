/*
 * Builds the event from a flag guarded by a mutex. The flag stays set until it is cleared, so a
 * Set before the Wait isn't lost, but two Sets before one Wait count once.
 */
#include "core/mtEvent.h"

#include <condition_variable>
#include <mutex>

// Shared with the waiting threads, because the event may be destroyed before they have returned from Wait.
struct mtEvent::State {
    std::mutex mutex;
    std::condition_variable changed;
    bool signalled = false;
    bool autoReset;
    explicit State(bool reset) : autoReset(reset) {}
};

mtEvent::mtEvent(bool autoReset) : m_state(std::make_shared<State>(autoReset)) {}

std::unique_ptr<mtEvent> mtEvent::Create()
{
    return std::make_unique<mtEvent>();
}

mtEvent::~mtEvent()
{
    const std::lock_guard lock(m_state->mutex);
    // Otherwise the first thread to wake would clear the flag and leave the others waiting.
    m_state->autoReset = false;
    m_state->signalled = true;
    m_state->changed.notify_all();
}

void mtEvent::Wait()
{
    const std::shared_ptr<State> state = m_state;
    std::unique_lock lock(state->mutex);
    // Set wakes all waiters, but they check the flag one at a time under the lock. With autoReset
    // the first clears it, and the rest go on waiting.
    state->changed.wait(lock, [&] { return state->signalled; });
    if (state->autoReset)
        state->signalled = false;
}

void mtEvent::Set(bool signalled)
{
    const std::lock_guard lock(m_state->mutex);
    m_state->signalled = signalled;
    m_state->changed.notify_all();
}
