#pragma once

#include "loading/Saver.h"

#include <deque>
#include <mutex>
#include <optional>
#include <string>
#include <thread>

// Second copies of the players' files. The files themselves are left to the file system: that holds up no
// frame and bears a kill, but a power cut may leave them empty. So a thread writes each once more, out to the
// disk. It also deletes: what a file held may be safe only with the copies that were asked for before.
class SpareCopies
{
public:
    ~SpareCopies() { Finish(); }

    static std::string GetPath(const std::string& path) { return path + ".last"; }

    // What the file at this path holds now.
    void Write(const std::string& path, const Saver& content);
    // The file and its copy, as soon as the disk has all that was written before.
    void Delete(const std::string& path);
    // Before a path is used anew: true when its file was still to be deleted. That is gone now, and its copy
    // counts for nothing; the next one takes its place.
    bool TakeOver(const std::string& path);
    // Waits until the disk has all of them.
    void Finish();

private:
    struct Task {
        std::string path;
        // None: to be deleted.
        std::optional<Saver> content;
    };

    void Add(Task task);
    void Run();

    std::mutex m_lock;
    // In the order in which they were asked for.
    std::deque<Task> m_waiting;
    bool m_running = false;
    std::jthread m_thread;
};
