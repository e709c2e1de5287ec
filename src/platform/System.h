#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <vector>

// What the program asks of the operating system beside its window.
namespace System {
// --- Time ---

// Nanoseconds of a clock that only runs forward.
std::int64_t GetCounter();
std::uint32_t GetMilliseconds();
void Sleep(int milliseconds);
// From now on GetCounter gives this value, until the next call; for runs that must repeat exactly.
void SetFixedCounter(std::int64_t nanoseconds);

// --- Memory ---

// From now on the memory that a picture leaves is kept for the next one: to fetch it from the machine can
// take longer than to draw a frame.
void KeepMemoryOfPictures();
// Gives back all memory that is kept so. That may take longer than a frame: call it where nobody sees the
// game halt.
void GiveFreeMemoryBack();

// --- Folders and files; no path ends in a slash ---

enum class UserFolder { Documents, Music, Pictures, ApplicationData };
// Empty for a user without a home.
std::string GetUserFolder(UserFolder folder);
std::string GetProgramPath();
std::string GetProgramFolder();
bool SetCurrentFolder(const std::string& path);
// False only when it is certain that nothing has this name.
bool Exists(const std::string& path);
bool IsFolder(const std::string& path);
// With the folders above it; true when it is there afterwards.
bool CreateFolder(const std::string& path);
// The paths of all that a folder holds, in their order.
std::vector<std::string> ListFiles(const std::string& folder);
bool DeleteFile(const std::string& path);
bool RenameFile(const std::string& path, const std::string& newPath);
// Puts a new file in place of an old one. A kill or a full disk leaves one of the two, whole. So does a power
// cut when it waits for the disk, which may take longer than a frame. When it can't, errno says why.
bool ReplaceFile(const std::string& path, const void* data, std::size_t size, bool waitForDisk = false);
// From now on a file that would grow beyond what the machine allows is one that can't be written, as on a
// full disk. Otherwise it ends the program.
void BearFileLimit();
// What ReplaceFile has left behind in a folder when the program was killed.
void DeleteUnfinishedFiles(const std::string& folder);

// --- Other programs ---

// False when another run of the program holds the lock; that one is then asked to show itself. One that is
// ending is waited for, but it may hang, as on a disk that no longer answers: after ten seconds this is false
// too, and `unended` is the number of its process. The lock lasts as long as the process.
bool LockInstance(const std::string& path, int* unended = nullptr);
// From now on this process counts as ending, though it may still have to wait for the disk.
void AnnounceEnd();
// Whether another start asked this program to show itself since the last call.
bool TakeShowRequest();

bool IsDebuggerAttached();

// Starts a program with these arguments, without a shell, and waits for its end: its exit status, -1 when it
// could not run.
int Run(const std::vector<std::string>& command);
// Opens a file or an address with the program that the player chose for it. Main thread only.
void Open(const std::string& target);
// A target of Open that no program could open, told once; empty for none. That may be known only some time
// after Open.
std::string TakeUnopened();
} // namespace System

// A file mapped into memory for reading.
class MappedFile
{
public:
    // Only ordinary files; IsValid tells whether it worked. An empty file is valid.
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
