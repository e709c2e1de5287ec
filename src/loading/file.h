#pragma once

#include <cstddef>
#include <cstdint>
#include <cstdio>
#include <memory>
#include <string>
#include <vector>

// Files as the data names them: "%%" stands for the language, both slashes are alike, loose files come before
// those of the mounted packs. Upper and lower case are alike in packs only: on disk a file is found under its
// name as written, or in lower case. Any thread may call these.
namespace file {
// An open file, on disk or in a pack. Each has a position of its own.
class Stream;

// Null when there is no such file, or it is no ordinary one.
Stream* Open(const std::string& path, const char* mode);
// Exactly this path, and not in the packs.
Stream* OpenOnDisk(const std::string& path, const char* mode);
// Number of whole elements read.
std::size_t Read(void* buffer, std::size_t elementSize, std::size_t count, Stream* stream);
// 0 when done; a position before the start changes nothing.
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
// The paths of all files in a folder and in the folders inside it, sorted.
std::vector<std::string> ListBelow(const std::string& folder);
// A plain copy outside the packs; nothing is left behind when it fails.
bool CopyToDisk(const std::string& source, const std::string& destination);

// The pack of the game; the packs of languages are merged into it, its own files winning.
bool MountPack(const std::string& path);
bool MountAdditionalPack(const std::string& path);
// Open streams keep their pack.
void Unmount();
// A pack appended to the program itself.
bool MountEmbedded(); // nothing calls it

// The path of a data file on disk: as written, else in lower case; both slashes count.
std::string DiskPath(const std::string& path);

// What "%%" stands for from now on; told by the application.
void SetLanguage(const std::string& language);
std::string WithLanguage(const std::string& path);
} // namespace file

// The folder of the player's files for this application, in that of its publisher; no slash at the end. When
// it can't be made now, it is still the place where all later starts look.
std::string GetAppDataFolder(const std::string& publisher, const std::string& applicationName);
