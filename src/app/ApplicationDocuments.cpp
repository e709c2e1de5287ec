#include "app/Application.h"
#include "app/NoLogo.h"
#include "core/Log.h"
#include "loading/formats/BinDocumentLoad.h"
#include "loading/formats/XMLDocumentLoad.h"
#include "platform/System.h"
#include "render/Gfx.h"

#include <algorithm>
#include <atomic>
#include <cassert>
#include <mutex>
#include <system_error>
#include <thread>
#include <utility>

namespace {
// Plain, with the depth counted beside it: a recursive one could not be given up wholly.
std::mutex loaderMutex;
thread_local int loaderDepth = 0;

// Guarded by the loader lock; the count can be read without it.
std::atomic<int> runningThreads = 0;
int progressTotal = 0;
int progressDone = 0;
std::vector<std::thread> threads;

// Those that this thread is reading, each named by the one before it.
thread_local std::vector<std::string> openDocuments;

bool ReadDocument(const std::string& path, IData* parent, int flags)
{
    constexpr std::string_view binary = ".xmlb";
    std::unique_ptr<IDocumentLoad> reader;
    if (path.ends_with(binary))
        reader = std::make_unique<BinDocumentLoad>(nullptr);
    else
        reader = std::make_unique<XMLDocumentLoad>(nullptr);
    reader->SetParent(parent);
    openDocuments.push_back(path);
    const bool done = reader->Load(path, flags);
    openDocuments.pop_back();
    if (!done)
        Log("can't load data:%s", path.c_str());
    return done;
}
} // namespace

void Application::LockLoader()
{
    if (loaderDepth++ == 0)
        loaderMutex.lock();
}

void Application::UnlockLoader()
{
    assert(loaderDepth > 0);
    if (--loaderDepth == 0)
        loaderMutex.unlock();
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

void Application::AddThreadedDocument(const std::string& path, int weight)
{
    const LoaderLock lock;
    m_threadedDocuments.push_back({path, weight});
    progressTotal += std::max(weight, 0);
}

bool Application::LoadDocument(const std::string& path, IData* parent, int flags)
{
    if (std::ranges::find(openDocuments, path) != openDocuments.end()) {
        Log("%s: names %s, which is still being read; it is not read again", openDocuments.back().c_str(),
            path.c_str());
        return false;
    }
    bool threaded = false;
    {
        const LoaderLock lock;
        if (const auto found = std::ranges::find(m_threadedDocuments, path, &ThreadedDocument::path);
            found != m_threadedDocuments.end()) {
            m_threadedDocuments.erase(found);
            // Whoever gives a parent uses what the document put into it right after this call.
            threaded = !parent;
        }
    }
    if (threaded && StartLoaderThread(path))
        return true;

    return ReadDocument(path, parent, flags);
}

bool Application::StartLoaderThread(const std::string& path)
{
    const LoaderLock lock;
    // Counted before it runs: the next frame must not update beside it.
    ++runningThreads;
    try {
        threads.emplace_back([this, path] {
            constexpr int threadedFlag = 1;
            ReadDocument(path, nullptr, threadedFlag);
            const LoaderLock endLock;
            if (--runningThreads == 0 && m_threadedDocuments.empty())
                progressDone = progressTotal;
        });
        return true;
    } catch (const std::system_error& error) {
        --runningThreads;
        Log("No thread for %s (%s): it is read at once", path.c_str(), error.what());
        return false;
    }
}

void Application::JoinLoaderThreads()
{
    // A document may start the thread of a further one.
    for (;;) {
        std::vector<std::thread> ended;
        {
            const LoaderLock lock;
            ended.swap(threads);
        }
        if (ended.empty())
            return;
        for (std::thread& thread : ended)
            thread.join();
    }
}

int Application::GetLoaderThreadCount() const
{
    return runningThreads;
}

void Application::SetLoaderThreadCount(int count)
{
    runningThreads = count;
}

void Application::AdvanceLoadProgress()
{
    const LoaderLock lock;
    ++progressDone;
}

float Application::GetLoadProgress() const
{
    const LoaderLock lock;
    if (progressTotal == 0)
        return runningThreads > 0 ? 0.0f : 1.0f;
    return std::clamp(static_cast<float>(progressDone) / static_cast<float>(progressTotal), 0.0f, 1.0f);
}

bool Application::LoadStartupDocument(const std::string& path, bool logosFirst)
{
    if (logosFirst && !XMLDocumentLoad("Logo").Load(path, 0)) {
        SetError(FormatString("can't load:%s", path.c_str()));
        return false;
    }
    if (!logosFirst || m_logos.empty()) {
        Gfx::Instance().HideCursor();
        NoLogo withoutLogos;
        if (!LoadDataInto(path, &withoutLogos))
            return false;
    }
    m_logoDocument = path;
    ShowNextLogo();
    return true;
}
