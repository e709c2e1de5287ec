#include "platform/System.h"

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <chrono>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <limits>
#include <optional>
#include <thread>

#include <fcntl.h>
#include <malloc.h>
#include <pwd.h>
#include <spawn.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <time.h>
#include <unistd.h>

namespace fs = std::filesystem;

namespace {
constexpr std::string_view UNFINISHED = ".unfinished";

std::atomic<std::int64_t> fixedCounter = -1;

// Returns the folder that is stored in the environment variable. Ignores relative paths, because they would
// depend on the current folder.
std::string GetFolderVariable(const char* name)
{
    const char* value = std::getenv(name);
    return value && *value == '/' ? value : "";
}

std::string GetHome()
{
    if (std::string home = GetFolderVariable("HOME"); !home.empty())
        return home;
    const passwd* user = getpwuid(getuid());
    return user && user->pw_dir && *user->pw_dir == '/' ? user->pw_dir : "";
}

// Returns one of the user's folders, for example the folder for music. The desktop lists them in the file
// user-dirs.dirs, as shell assignments such as XDG_MUSIC_DIR="$HOME/Music". If the folder isn't listed or
// doesn't exist, returns the home folder.
std::string FindUserDir(const std::string& key)
{
    std::string folder = GetFolderVariable("XDG_CONFIG_HOME");
    if (folder.empty())
        folder = GetHome() + "/.config";
    std::ifstream list(folder + "/user-dirs.dirs");
    const std::string start = key + "=\"";
    for (std::string line; std::getline(list, line);) {
        const std::size_t end = line.rfind('"');
        if (!line.starts_with(start) || end < start.size())
            continue;
        std::string path = line.substr(start.size(), end - start.size());
        if (path.starts_with("$HOME"))
            path.replace(0, 5, GetHome());
        while (path.size() > 1 && path.ends_with('/'))
            path.pop_back();
        if (System::IsFolder(path))
            return path;
    }
    return GetHome();
}

volatile std::sig_atomic_t showRequested = 0;

extern "C" void OnShowRequest(int)
{
    showRequested = 1;
}

// The lock file. This process locks the first byte until it ends, and all other bytes until MarkAsExiting.
int instanceFile = -1;

struct flock LockFrom(off_t start, short type = F_WRLCK)
{
    struct flock lock {
    };
    lock.l_type = type;
    lock.l_start = start;
    return lock;
}

// Returns the ID of a process that has locked any byte of the file from `start` on. 0 if there is none.
pid_t FindHolder(int file, off_t start)
{
    struct flock lock = LockFrom(start);
    return fcntl(file, F_GETLK, &lock) == 0 && lock.l_type != F_UNLCK ? std::max(lock.l_pid, 0) : 0;
}

std::vector<char*> Arguments(const std::vector<std::string>& command)
{
    std::vector<char*> arguments;
    for (const std::string& part : command)
        arguments.push_back(const_cast<char*>(part.c_str()));
    arguments.push_back(nullptr);
    return arguments;
}

std::optional<pid_t> Spawn(const std::vector<std::string>& command)
{
    pid_t child = 0;
    if (command.empty() || posix_spawnp(&child, command.front().c_str(), nullptr, nullptr,
                                        Arguments(command).data(), environ) != 0)
        return std::nullopt;
    return child;
}

// A target that is being opened, and the program that opens it. `program` is empty if it couldn't be started.
struct Opening {
    std::string target;
    std::optional<pid_t> program;
};
std::vector<Opening> openings;

// Returns no value while the program is running, and -1 if it was killed.
std::optional<int> GetExitStatus(pid_t program, bool wait)
{
    int status = 0;
    pid_t ended;
    do
        ended = waitpid(program, &status, wait ? 0 : WNOHANG);
    while (ended < 0 && errno == EINTR);
    if (ended == 0)
        return std::nullopt;
    return ended > 0 && WIFEXITED(status) ? WEXITSTATUS(status) : -1;
}

bool WriteAll(int file, const char* data, std::size_t size)
{
    while (size > 0) {
        const ssize_t written = write(file, data, size);
        if (written < 0 && errno == EINTR)
            continue;
        if (written <= 0)
            return false;
        data += written;
        size -= static_cast<std::size_t>(written);
    }
    return true;
}
} // namespace

namespace System {
std::int64_t GetCounter()
{
    if (const std::int64_t fixed = fixedCounter; fixed >= 0)
        return fixed;
    timespec now{};
    clock_gettime(CLOCK_MONOTONIC, &now);
    return std::int64_t{now.tv_sec} * 1'000'000'000 + now.tv_nsec;
}

std::uint32_t GetMilliseconds()
{
    return static_cast<std::uint32_t>(GetCounter() / 1'000'000);
}

void Sleep(int milliseconds)
{
    std::this_thread::sleep_for(std::chrono::milliseconds(milliseconds));
}

void SetFixedCounter(std::int64_t nanoseconds)
{
    fixedCounter = nanoseconds;
}

void ReusePictureMemory()
{
    // When a block is freed, return it to the system at once only if it is larger than a full-screen picture.
    // By default, the library raises this limit each time a larger block is freed, and then keeps blocks of
    // that size too.
    constexpr int largest = 4 * 1024 * 1024;
    mallopt(M_MMAP_THRESHOLD, largest);
    // Don't return free memory at the end of the heap automatically: this could cause a delay in the middle
    // of the game.
    mallopt(M_TRIM_THRESHOLD, std::numeric_limits<int>::max());
    // Use a single heap. With separate heaps, threads couldn't reuse each other's memory.
    mallopt(M_ARENA_MAX, 1);
}

void ReleaseUnusedMemory()
{
    malloc_trim(0);
}

std::string GetUserFolder(UserFolder folder)
{
    switch (folder) {
    case UserFolder::Documents:
        return FindUserDir("XDG_DOCUMENTS_DIR");
    case UserFolder::Music:
        return FindUserDir("XDG_MUSIC_DIR");
    case UserFolder::Pictures:
        return FindUserDir("XDG_PICTURES_DIR");
    case UserFolder::ApplicationData:
        break;
    }
    if (std::string data = GetFolderVariable("XDG_DATA_HOME"); !data.empty())
        return data;
    const std::string home = GetHome();
    return home.empty() ? "" : home + "/.local/share";
}

std::string GetProgramPath()
{
    std::error_code error;
    return fs::read_symlink("/proc/self/exe", error).string();
}

std::string GetProgramFolder()
{
    const std::string folder = fs::path(GetProgramPath()).parent_path().string();
    return folder.empty() ? "." : folder;
}

bool SetCurrentFolder(const std::string& path)
{
    return chdir(path.c_str()) == 0;
}

bool Exists(const std::string& path)
{
    std::error_code error;
    return fs::symlink_status(path, error).type() != fs::file_type::not_found;
}

bool IsFolder(const std::string& path)
{
    std::error_code error;
    return fs::is_directory(path, error);
}

bool CreateFolder(const std::string& path)
{
    std::error_code error;
    fs::create_directories(path, error);
    return IsFolder(path);
}

std::vector<std::string> ListFiles(const std::string& folder)
{
    std::vector<std::string> paths;
    std::error_code error;
    for (fs::directory_iterator entry(folder, error), end; entry != end; entry.increment(error))
        paths.push_back(entry->path().string());
    std::ranges::sort(paths);
    return paths;
}

bool DeleteFile(const std::string& path)
{
    return unlink(path.c_str()) == 0;
}

bool RenameFile(const std::string& path, const std::string& newPath)
{
    return rename(path.c_str(), newPath.c_str()) == 0;
}

bool ReplaceFile(const std::string& path, const void* data, std::size_t size, bool waitForDisk)
{
    std::string temporary = (path + ".XXXXXX").append(UNFINISHED);
    const int file = mkstemps(temporary.data(), UNFINISHED.size());
    if (file < 0)
        return false;
    bool done = WriteAll(file, static_cast<const char*>(data), size);
    // Write the content to the disk before the file gets its final name. Many file systems write the new name
    // first, and the content much later.
    if (done && waitForDisk)
        done = fsync(file) == 0 || errno == EINVAL || errno == ENOTSUP;
    // Ignore errors: some file systems have no file permissions, and don't need them.
    if (done)
        fchmod(file, 0644);
    done = close(file) == 0 && done;
    if (done && RenameFile(temporary, path))
        return true;
    const int reason = errno;
    DeleteFile(temporary);
    errno = reason;
    return false;
}

void IgnoreFileSizeSignal()
{
    std::signal(SIGXFSZ, SIG_IGN);
}

void DeleteUnfinishedFiles(const std::string& folder)
{
    for (const std::string& path : ListFiles(folder))
        if (path.ends_with(UNFINISHED))
            DeleteFile(path);
}

bool LockInstance(const std::string& path, int* unended)
{
    // Set the handler before taking the lock. Otherwise, the signal that another instance sends would end
    // this program.
    struct sigaction action {
    };
    action.sa_handler = OnShowRequest;
    action.sa_flags = SA_RESTART;
    sigaction(SIGUSR1, &action, nullptr);

    const int file = open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0644);
    if (file < 0)
        return true; // The player must be able to play even if the folder is write-protected.
    const auto take = [file] {
        struct flock lock = LockFrom(0);
        return fcntl(file, F_SETLK, &lock) == 0;
    };
    constexpr int pause = 50;
    int patience = 10'000;
    for (pid_t ending = 0; !take() && (ending = FindHolder(file, 0)) != 0 && FindHolder(file, 1) == 0;
         patience -= pause) {
        if (patience <= 0) {
            close(file);
            if (unended)
                *unended = ending;
            return false;
        }
        Sleep(pause);
    }
    // Try again: the process that held the lock may have ended while FindHolder looked for it.
    if (take()) {
        const std::string id = std::to_string(getpid()) + "\n";
        if (ftruncate(file, 0) == 0)
            WriteAll(file, id.data(), id.size());
        instanceFile = file;
        return true; // Keep the file open: this process then holds the lock until it ends.
    }
    // If the file system doesn't support locks, no other process can hold the lock.
    const bool isHeld = errno == EACCES || errno == EAGAIN;
    // Get the process from the lock: the number in the file may belong to an earlier process.
    if (const pid_t holder = isHeld ? FindHolder(file, 1) : 0; holder != 0)
        kill(holder, SIGUSR1);
    close(file);
    return !isHeld;
}

void MarkAsExiting()
{
    struct flock used = LockFrom(1, F_UNLCK);
    if (instanceFile >= 0)
        fcntl(instanceFile, F_SETLK, &used);
}

bool TakeShowRequest()
{
    // Clear the flag only if it was set. Otherwise, a signal that arrives between reading and clearing the
    // flag would be lost.
    if (!showRequested)
        return false;
    showRequested = 0;
    return true;
}

bool IsDebuggerAttached()
{
    std::ifstream status("/proc/self/status");
    for (std::string word; status >> word;)
        if (word == "TracerPid:")
            return status >> word && word != "0";
    return false;
}

int Run(const std::vector<std::string>& command)
{
    const std::optional<pid_t> program = Spawn(command);
    return program ? *GetExitStatus(*program, true) : -1;
}

void Open(const std::string& target)
{
    openings.push_back({target, Spawn({"xdg-open", target})});
}

std::string TakeFailedOpen()
{
    for (auto opening = openings.begin(); opening != openings.end();) {
        const std::optional<int> status =
            opening->program ? GetExitStatus(*opening->program, false) : std::optional(1);
        if (!status) {
            ++opening;
            continue;
        }
        std::string target = std::move(opening->target);
        opening = openings.erase(opening);
        // A killed program (-1) isn't a failure: it may be a browser that has opened the target long ago.
        if (*status > 0)
            return target;
    }
    return "";
}
} // namespace System
