#include "loading/Documents.h"

#include "core/LoaderLock.h"
#include "core/Log.h"
#include "core/Singleton.h"
#include "core/Thread.h"
#include "loading/file.h"
#include "loading/formats/BinDocumentLoad.h"
#include "loading/formats/XMLDocumentLoad.h"

#include <algorithm>
#include <thread>

namespace {
// Protected by the loader lock.
std::vector<std::string> threadedPaths;
std::vector<std::jthread> threads;
int progressTotal = 0;
int progressDone = 0;

const ResetAfterServices reset([] {
    Documents::JoinThreads();
    threadedPaths.clear();
    progressTotal = progressDone = 0;
});

// The nested documents that this thread is reading, the outermost first.
thread_local std::vector<std::string> openDocuments;

bool IsBinary(const std::string& path)
{
    return path.ends_with(".xmlb");
}

bool ReadDocument(const std::string& path, IData* parent, int flags)
{
    std::unique_ptr<IDocumentLoad> reader;
    if (IsBinary(path))
        reader = std::make_unique<BinDocumentLoad>(nullptr);
    else
        reader = std::make_unique<XMLDocumentLoad>(nullptr);
    reader->SetParent(parent);
    openDocuments.push_back(path);
    const bool done = reader->Load(path, flags);
    openDocuments.pop_back();
    if (!done && reader->GetFault().empty())
        Log("can't load data:%s", path.c_str());
    else if (!done)
        Log("can't load data:%s (%s)", path.c_str(), reader->GetFault().c_str());
    return done;
}

void ReadOnThread(const std::string& path)
{
    constexpr int threadedFlag = 1;
    ReadDocument(path, nullptr, threadedFlag);
    const LoaderLock lock;
    LoaderLock::SetThreadCount(LoaderLock::GetThreadCount() - 1);
    if (LoaderLock::GetThreadCount() == 0 && threadedPaths.empty())
        progressDone = progressTotal;
}

// Reads the document on a new thread. False if the system can't start another thread.
bool StartLoaderThread(const std::string& path)
{
    const LoaderLock lock;
    std::jthread thread = StartThread([path] { ReadOnThread(path); });
    if (!thread.joinable()) {
        Log("Can't start a thread for %s: the current thread reads it instead", path.c_str());
        return false;
    }
    threads.push_back(std::move(thread));
    // Count the thread here and not in the thread itself. Otherwise the next frame could update the game
    // while the document is being read.
    LoaderLock::SetThreadCount(LoaderLock::GetThreadCount() + 1);
    return true;
}

// Removes the path from threadedPaths, so that only one Load starts a thread for it. False if the path isn't
// in this list.
bool RemoveThreaded(const std::string& path)
{
    const LoaderLock lock;
    const auto found = std::ranges::find(threadedPaths, path);
    if (found == threadedPaths.end())
        return false;
    threadedPaths.erase(found);
    return true;
}
} // namespace

namespace Documents {
void AddThreaded(const std::string& path, int weight)
{
    const LoaderLock lock;
    threadedPaths.push_back(path);
    progressTotal += std::max(weight, 0);
}

bool Load(const std::string& path, IData* parent, int flags)
{
    if (std::ranges::find(openDocuments, path) != openDocuments.end()) {
        Log("%s: refers to %s, which is still being read: it is not read again", openDocuments.back().c_str(),
            path.c_str());
        return false;
    }
    // If there is a parent, read the document on this thread: the caller needs the result directly after this
    // call.
    if (RemoveThreaded(path) && !parent && StartLoaderThread(path))
        return true;
    return ReadDocument(path, parent, flags);
}

std::vector<std::string> ListFolder(const std::string& folder)
{
    std::vector<std::string> paths = file::ListBelow(folder);
    std::erase_if(paths, [](const std::string& path) { return !path.ends_with(".xml") && !IsBinary(path); });
    std::stable_partition(paths.begin(), paths.end(), [&](const std::string& path) {
        return path.find("/made/", folder.size()) != std::string::npos;
    });
    return paths;
}

void LoadFolder(const std::string& folder)
{
    for (const std::string& path : ListFolder(folder))
        Load(path);
}

void AdvanceProgress()
{
    const LoaderLock lock;
    ++progressDone;
}

float GetProgress()
{
    const LoaderLock lock;
    if (progressTotal == 0)
        return LoaderLock::GetThreadCount() > 0 ? 0.0f : 1.0f;
    return std::clamp(static_cast<float>(progressDone) / static_cast<float>(progressTotal), 0.0f, 1.0f);
}

void JoinThreads()
{
    // Repeat this, because a document may start threads for further documents.
    for (;;) {
        // The destructor of this vector waits for the threads. By then, the lock has been released.
        std::vector<std::jthread> ended;
        {
            const LoaderLock lock;
            ended.swap(threads);
        }
        if (ended.empty())
            return;
    }
}
} // namespace Documents
