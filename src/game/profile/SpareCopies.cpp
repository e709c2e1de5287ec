#include "game/profile/SpareCopies.h"

#include "core/Thread.h"

void SpareCopies::Write(const std::string& path, const Saver& content)
{
    {
        const std::lock_guard guard(m_lock);
        m_waiting.insert_or_assign(GetPath(path), content);
        if (m_running)
            return;
        m_running = true;
    }
    m_thread = StartThread([this] { Run(); });
    if (!m_thread.joinable())
        Run();
}

void SpareCopies::Finish()
{
    m_thread = {};
}

void SpareCopies::Run()
{
    for (;;) {
        std::map<std::string, Saver>::node_type copy;
        {
            const std::lock_guard guard(m_lock);
            m_running = !m_waiting.empty();
            if (!m_running)
                return;
            copy = m_waiting.extract(m_waiting.begin());
        }
        constexpr bool waitForDisk = true;
        copy.mapped().WriteTo(copy.key(), waitForDisk);
    }
}
