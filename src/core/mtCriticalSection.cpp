/*
 * Implements the lock with std::recursive_mutex: a thread that holds it can lock it again, and
 * must unlock it equally often.
 */
#include "core/mtCriticalSection.h"

#include <mutex>

namespace {
class PCCriticalSection : public mtCriticalSection
{
public:
    void Lock() override { m_mutex.lock(); }
    void Unlock() override { m_mutex.unlock(); }

private:
    std::recursive_mutex m_mutex;
};
} // namespace

std::unique_ptr<mtCriticalSection> mtCriticalSection::Create()
{
    return std::make_unique<PCCriticalSection>();
}
