#include "game/profile/SpareCopies.h"

#include "core/Thread.h"
#include "platform/System.h"

#include <algorithm>
#include <utility>

void SpareCopies::Write(const std::string& path, const Saver& content)
{
    Add({path, content});
}

void SpareCopies::Delete(const std::string& path)
{
    Add({path, std::nullopt});
}

void SpareCopies::Add(Task task)
{
    {
        const std::lock_guard guard(m_lock);
        const auto last = std::find_if(m_waiting.rbegin(), m_waiting.rend(),
                                       [&task](const Task& other) { return other.path == task.path; });
        // If a copy of this file is already waiting, only replace its content. The copy keeps its place in
        // the queue, because a later deletion may have to wait for it.
        if (task.content && last != m_waiting.rend() && last->content) {
            last->content = std::move(task.content);
            return;
        }
        m_waiting.push_back(std::move(task));
        if (std::exchange(m_running, true))
            return;
    }
    m_thread = StartThread([this] { Run(); });
    if (!m_thread.joinable())
        Run();
}

bool SpareCopies::FinishDeletion(const std::string& path)
{
    const std::lock_guard guard(m_lock);
    const auto isDeletion = [&path](const Task& task) { return task.path == path && !task.content; };
    if (std::erase_if(m_waiting, isDeletion) == 0)
        return false;
    System::DeleteFile(path);
    return true;
}

void SpareCopies::Finish()
{
    m_thread = {};
}

void SpareCopies::Run()
{
    for (;;) {
        Task task;
        {
            const std::lock_guard guard(m_lock);
            m_running = !m_waiting.empty();
            if (!m_running)
                return;
            task = std::move(m_waiting.front());
            m_waiting.pop_front();
            // Delete while holding the lock. Otherwise, this thread could delete a new file that the caller
            // of FinishDeletion has just created.
            if (!task.content) {
                System::DeleteFile(task.path);
                System::DeleteFile(GetPath(task.path));
                continue;
            }
        }
        constexpr bool waitForDisk = true;
        task.content->WriteTo(GetPath(task.path), waitForDisk);
    }
}
