#pragma once

#include "loading/Saver.h"

#include <map>
#include <mutex>
#include <string>
#include <thread>

// Second copies of the players' files. The files themselves are left to the file system: that holds up no
// frame and bears a kill, but a power cut may leave them empty. So a thread writes each once more, out to the
// disk.
class SpareCopies
{
public:
    ~SpareCopies() { Finish(); }

    static std::string GetPath(const std::string& path) { return path + ".last"; }

    // What the file at this path holds now.
    void Write(const std::string& path, const Saver& content);
    // Waits until the disk has all of them.
    void Finish();

private:
    void Run();

    std::mutex m_lock;
    // By their paths: of each only the newest.
    std::map<std::string, Saver> m_waiting;
    bool m_running = false;
    std::jthread m_thread;
};
