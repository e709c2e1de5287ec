#include "core/LoaderLock.h"

#include "platform/System.h"

#include <atomic>
#include <cassert>
#include <mutex>
#include <utility>

namespace {
// Plain, with the depth counted beside it: a recursive one could not be given up wholly.
std::mutex loaderMutex;
thread_local int loaderDepth = 0;
std::atomic<int> runningThreads = 0;
} // namespace

void LoaderLock::Lock()
{
    if (loaderDepth++ == 0)
        loaderMutex.lock();
}

void LoaderLock::Unlock()
{
    assert(loaderDepth > 0);
    if (--loaderDepth == 0)
        loaderMutex.unlock();
}

int LoaderLock::GetThreadCount()
{
    return runningThreads;
}

void LoaderLock::SetThreadCount(int count)
{
    runningThreads = count;
}

LoaderRelease::LoaderRelease() : m_depth(std::exchange(loaderDepth, 0))
{
    if (m_depth > 0)
        loaderMutex.unlock();
}

LoaderRelease::~LoaderRelease()
{
    // Taken back at once, the lock would hardly ever come to a thread that waits for it.
    if (runningThreads > 0)
        System::Sleep(1);
    if (m_depth > 0)
        loaderMutex.lock();
    loaderDepth = m_depth;
}
