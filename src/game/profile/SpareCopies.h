#pragma once

#include "loading/Saver.h"

#include <deque>
#include <mutex>
#include <optional>
#include <string>
#include <thread>

// Keeps a second copy of each player's file and of the shared file. When the game saves a file, it doesn't
// wait until the data is on the disk, because that would delay a frame. The file survives if the program is
// killed, but a power failure may leave it empty. So a thread writes the data again to the copy, and waits
// for the disk.
//
// The thread also deletes files, in the order of the requests. When a player is renamed, for example, the old
// file must stay until the copy of the new file is on the disk.
class SpareCopies
{
public:
    ~SpareCopies() { Finish(); }

    static std::string GetPath(const std::string& path) { return path + ".last"; }

    // Writes a copy of the file at this path. `content` is the file's current content.
    void Write(const std::string& path, const Saver& content);
    // Deletes the file and its copy, once everything that was requested earlier is on the disk.
    void Delete(const std::string& path);
    // If the file at this path is still waiting to be deleted, deletes it now and returns true. Call this
    // before the path is used for another player. If the result is true, ignore the file's spare copy, which
    // belongs to the old player: the next copy will replace it.
    bool FinishDeletion(const std::string& path);
    // Waits until all copies are on the disk.
    void Finish();

private:
    struct Task {
        std::string path;
        // Empty if the file must be deleted.
        std::optional<Saver> content;
    };

    void Add(Task task);
    void Run();

    std::mutex m_lock;
    // In the order of the requests.
    std::deque<Task> m_waiting;
    bool m_running = false;
    std::jthread m_thread;
};
