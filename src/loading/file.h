#pragma once

#include <cstddef>
#include <cstdint>
#include <cstdio>
#include <memory>
#include <string>
#include <vector>

// Opens files by the paths that the data uses. "%%" in a path stands for the language, and both kinds of
// slashes mean the same. Files on disk have priority over files in the mounted packs.
//
// In packs, paths are looked up in lower case. On disk, a file is found only under the exact path, or under
// the same path in lower case.
//
// These functions work on any thread.
namespace file {
// An open file, on disk or in a pack. Each stream has its own position.
class Stream;

// Null if the file can't be opened, or isn't a regular file.
Stream* Open(const std::string& path, const char* mode);
// Opens exactly this path, and doesn't look into the packs.
Stream* OpenOnDisk(const std::string& path, const char* mode);
// Returns the number of complete elements that were read.
std::size_t Read(void* buffer, std::size_t elementSize, std::size_t count, Stream* stream);
// Returns 0 if successful. If the new position would be negative, the position doesn't change.
int Seek(Stream* stream, std::int64_t offset, int origin);
std::int64_t Tell(Stream* stream);
bool Eof(Stream* stream);
int Error(Stream* stream);
int Close(Stream* stream);

struct Closer {
    void operator()(Stream* stream) const { Close(stream); }
};
// Closes the stream at the end of its scope.
using StreamPtr = std::unique_ptr<Stream, Closer>;

bool Exists(const std::string& path);
// Returns the sorted paths of all files in a folder and its subfolders.
std::vector<std::string> ListBelow(const std::string& folder);
// Copies a file, which may be in a pack, to this path on disk. If this fails, no partial file remains.
bool CopyToDisk(const std::string& source, const std::string& destination);

// MountPack mounts the pack of the game. MountAdditionalPack adds the pack of a language to it, but doesn't
// replace files of the game's pack.
bool MountPack(const std::string& path);
bool MountAdditionalPack(const std::string& path);
// Unmounts all packs. Open streams can still be read.
void Unmount();
// Mounts a pack that is appended to the program file.
bool MountEmbedded(); // nothing calls it

// Returns the path of a data file on disk: as written if that file exists, otherwise in lower case. If
// neither exists, returns the path as written. Replaces backslashes by slashes.
std::string DiskPath(const std::string& path);

// Sets the language that "%%" stands for. Call Application::SetLanguage instead, which also calls this
// function.
void SetLanguage(const std::string& language);
std::string WithLanguage(const std::string& path);
} // namespace file

// Returns the folder for the player's files of this application, without a slash at the end. Creates the
// folder if it is missing. If that fails, still returns its path, so that all runs look in the same place.
std::string GetAppDataFolder(const std::string& publisher, const std::string& applicationName);
