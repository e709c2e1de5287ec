#include "core/LoaderLock.h"

#include "platform/System.h"

#include <atomic>
#include <cassert>
#include <mutex>
#include <utility>

namespace {
// Not a recursive mutex, because LoaderRelease must release the lock at once, even if this thread has taken
// it several times. loaderDepth counts the nested calls of Lock on this thread.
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
    // Wait a moment before taking the lock back. Otherwise a waiting loader thread would hardly ever get it.
    if (runningThreads > 0)
        System::Sleep(1);
    if (m_depth > 0)
        loaderMutex.lock();
    loaderDepth = m_depth;
}
