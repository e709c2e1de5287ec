#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <vector>

// Functions of the operating system for time, memory, files and other programs.
namespace System {
// --- Time ---

// Returns the time of a clock that never runs backwards, in nanoseconds.
std::int64_t GetCounter();
std::uint32_t GetMilliseconds();
void Sleep(int milliseconds);
// Makes GetCounter return this fixed time, for runs that must be exactly repeatable. -1 restores the real
// time.
void SetFixedCounter(std::int64_t nanoseconds);

// --- Memory ---

// Call this once when the program starts. The program then keeps the memory of deleted pictures for new ones,
// because getting memory from the system can take longer than a frame.
void ReusePictureMemory();
// Returns unused memory to the system. This can take longer than a frame, so call it when the player won't
// notice a delay.
void ReleaseUnusedMemory();

// --- Folders and files; add a slash before you append a name to a folder ---

enum class UserFolder { Documents, Music, Pictures, ApplicationData };
// May be empty if the player has no home folder.
std::string GetUserFolder(UserFolder folder);
std::string GetProgramPath();
std::string GetProgramFolder();
bool SetCurrentFolder(const std::string& path);
// False only if there is certainly no file or folder with this name.
bool Exists(const std::string& path);
bool IsFolder(const std::string& path);
// Also creates missing parent folders. True if the folder exists afterwards.
bool CreateFolder(const std::string& path);
// Returns the paths of all files and folders in this folder, sorted.
std::vector<std::string> ListFiles(const std::string& folder);
bool DeleteFile(const std::string& path);
bool RenameFile(const std::string& path, const std::string& newPath);
// Writes a new file, and then replaces the old one with it. If the program is killed or the disk is full,
// either the old or the new file remains, and it is complete. If `waitForDisk` is true, this also holds after
// a power cut, but the call can take longer than a frame. If the function fails, errno holds the reason.
bool ReplaceFile(const std::string& path, const void* data, std::size_t size, bool waitForDisk = false);
// Makes writing fail, as on a full disk, if a file would exceed the size that the system allows. By default,
// the system would end the program.
void IgnoreFileSizeSignal();
// Deletes the temporary files that ReplaceFile has left in this folder because the program was killed.
void DeleteUnfinishedFiles(const std::string& folder);

// --- Other programs ---

// Takes the lock that prevents a second instance of the program, and holds it until this process ends. If
// another instance holds the lock, asks that instance to show its window, and returns false.
//
// If the other instance is already exiting, waits for its end. That process may hang, for example on a disk
// that no longer responds. So after ten seconds, the function returns false, and stores the ID of that
// process in `unended`.
bool LockInstance(const std::string& path, int* unended = nullptr);
// Call this when the program starts to exit. A new instance then waits for the end of this process, which may
// still be writing to the disk.
void MarkAsExiting();
// True if, since the last call, another instance of the program has asked this instance to show its window.
bool TakeShowRequest();

bool IsDebuggerAttached();

// Runs a program with its arguments, without a shell, and waits until it ends. Returns its exit status, or -1
// if the program couldn't be started or was killed.
int Run(const std::vector<std::string>& command);
// Opens a file or an address with the player's default program. Main thread only.
void Open(const std::string& target);
// Returns a target of Open that no program could open. Empty if there is none. Returns each target only once.
// Call this function regularly, because some failures are only detected some time after Open.
std::string TakeFailedOpen();
} // namespace System

// A file mapped into memory for reading.
class MappedFile
{
public:
    // Maps the file, which must be a regular file. If this fails, IsValid returns false. An empty file is
    // valid.
    explicit MappedFile(const std::string& path);
    ~MappedFile();
    MappedFile(const MappedFile&) = delete;
    MappedFile& operator=(const MappedFile&) = delete;

    bool IsValid() const { return m_valid; }
    const char* GetData() const { return m_data; }
    std::size_t GetSize() const { return m_size; }

private:
    const char* m_data = nullptr;
    std::size_t m_size = 0;
    bool m_valid = false;
};
