/*
 * Gives callers one stream interface over ordinary files and the entries of mounted packs. Open
 * fills in the language, tries the disk and, for plain reading, falls back to a pack entry that
 * the Stream reads from memory. The mounted packs and the language are shared by all threads, so
 * the functions here take one mutex for them, and only briefly. A Stream holds its own reference
 * to its pack and so needs no lock once it is open.
 */
#include "loading/file.h"

#include "core/Log.h"
#include "core/Singleton.h"
#include "core/StringUtils.h"
#include "loading/FileBuffer.h"
#include "loading/packs/Storage.h"

#include <algorithm>
#include <cstring>
#include <filesystem>
#include <mutex>
#include <utility>

namespace file {
namespace {
// Protects `storage` and `language`: loader threads open files while the main thread mounts a pack.
std::mutex packLock;
std::unique_ptr<Storage> storage;
std::string language = "en";

const ResetAfterServices reset([] {
    storage.reset();
    language = "en";
});

// The error_code overload makes a missing or inaccessible path return false instead of throwing an
// exception.
bool IsOrdinaryFile(const std::string& path)
{
    std::error_code error;
    return std::filesystem::is_regular_file(path, error);
}

// Empty if there is no such file on disk.
std::string FindOnDisk(std::string path)
{
    std::replace(path.begin(), path.end(), '\\', '/');
    if (IsOrdinaryFile(path))
        return path;
    // The second attempt lowers the folders too: "Data\Map.BIN" is tried as "Data/Map.BIN", then
    // as "data/map.bin", but not as "Data/map.bin".
    path = ToLower(std::move(path));
    return IsOrdinaryFile(path) ? path : "";
}

std::unique_ptr<Storage> OpenStorage(const std::string& path)
{
    auto opened = std::make_unique<Storage>();
    return opened->Open(DiskPath(path)) ? std::move(opened) : nullptr;
}

// Callers open the pack before they get here, so other threads wait only for the exchange. Null
// unmounts everything and returns false, so a failed MountPack also leaves nothing mounted.
bool SetStorage(std::unique_ptr<Storage> opened)
{
    const std::lock_guard lock(packLock);
    storage = std::move(opened);
    return storage != nullptr;
}
} // namespace

// Reads a file on disk or in a pack. A file in a pack is read directly from the mapped pack, or from a
// decompressed copy.
class Stream
{
public:
    explicit Stream(std::FILE* file) : m_file(file) {}
    // At first m_data points into the mapped pack. For a compressed entry, entry.size is the size
    // before decoding, so both pointer and size are replaced by those of the decoded copy. If that
    // has no data, IsValid returns false and Open reports the damage.
    explicit Stream(const Storage::Entry& entry)
        : m_pack(entry.pack), m_data(reinterpret_cast<const char*>(entry.body)), m_size(entry.size)
    {
        if (entry.compressed) {
            m_unpacked = entry.pack->tree.Decode(entry.body, entry.size);
            m_data = m_unpacked.data.get();
            m_size = m_unpacked.size;
        }
    }
    ~Stream() { Close(); }
    // A copy would close the same m_file a second time.
    Stream(const Stream&) = delete;
    Stream& operator=(const Stream&) = delete;

    bool IsValid() const { return m_file || m_data; }

    std::size_t Read(void* buffer, std::size_t elementSize, std::size_t count)
    {
        if (m_file)
            return std::fread(buffer, elementSize, count, m_file);
        // Seek may place m_pos beyond the end. Without this test, m_size - m_pos would wrap
        // around, and an element size of 0 would divide by zero.
        if (elementSize == 0 || m_pos >= m_size)
            return 0;
        // Dividing rounds down to complete elements: with 10 bytes left and elements of 4 bytes,
        // at most 2 are read and m_pos advances by 8.
        count = std::min(count, (m_size - m_pos) / elementSize);
        std::copy_n(m_data + m_pos, elementSize * count, static_cast<char*>(buffer));
        m_pos += elementSize * count;
        return count;
    }

    int Seek(std::int64_t offset, int origin)
    {
        if (m_file)
            return std::fseek(m_file, offset, origin);
        const std::int64_t from = origin == SEEK_CUR   ? static_cast<std::int64_t>(m_pos)
                                  : origin == SEEK_END ? static_cast<std::int64_t>(m_size)
                                                       : 0;
        std::int64_t target;
        // A target beyond the end is accepted, and Read then returns 0. With a size of 100,
        // SEEK_END and -10 give 90, while -101 fails and leaves m_pos alone.
        if (__builtin_add_overflow(from, offset, &target) || target < 0)
            return -1;
        if (origin == SEEK_SET || origin == SEEK_CUR || origin == SEEK_END)
            m_pos = static_cast<std::size_t>(target);
        return 0;
    }

    std::int64_t Tell() { return m_file ? std::ftell(m_file) : static_cast<std::int64_t>(m_pos); }

    bool Eof()
    {
        if (!m_file)
            return m_pos >= m_size;
        // feof would only become true after a read has failed. Looking one byte ahead and putting
        // it back reports the end as soon as nothing is left, as for packs.
        const int next = std::fgetc(m_file);
        if (next != EOF)
            std::ungetc(next, m_file);
        return next == EOF;
    }

    int Error() { return m_file ? std::ferror(m_file) : 0; }
    // Clears m_file as well, so the destructor doesn't close it again after an explicit Close.
    int Close() { return m_file ? std::fclose(std::exchange(m_file, nullptr)) : 0; }

private:
    std::FILE* m_file = nullptr;
    // Keeps the pack mapped while m_data may point into it, even after Unmount.
    std::shared_ptr<const Storage::Pack> m_pack;
    HuffmanTree::Text m_unpacked;
    const char* m_data = nullptr;
    std::size_t m_size = 0;
    std::size_t m_pos = 0;
};

Stream* Open(const std::string& name, const char* mode)
{
    const std::string path = WithLanguage(name);
    Stream* const onDisk = OpenOnDisk(DiskPath(path), mode);
    // Modes that write, such as "wb" or "r+b", stop here, because packs are only read.
    if (onDisk || std::strpbrk(mode, "wa+"))
        return onDisk;

    Storage::Entry entry;
    {
        const std::lock_guard lock(packLock);
        const Storage::Entry* const found = storage ? storage->OpenEntry(path) : nullptr;
        if (!found)
            return nullptr;
        // Copy the entry under the lock: another thread may replace the storage that `found` came
        // from as soon as the lock is released.
        entry = *found;
    }
    // Decoding happens here, after the lock is released, so a large file doesn't hold up other
    // threads.
    auto stream = std::make_unique<Stream>(entry);
    if (!stream->IsValid()) {
        Log("Damaged file in pack:%s", path.c_str());
        return nullptr;
    }
    return stream.release();
}

Stream* OpenOnDisk(const std::string& path, const char* mode)
{
    // Only open regular files: fopen can also open a folder for reading, and it would wait for the other end
    // of a pipe.
    std::error_code error;
    // A path that doesn't exist passes this test, so that a writing mode can create the file.
    if (std::filesystem::exists(path, error) && !IsOrdinaryFile(path))
        return nullptr;
    std::FILE* const file = std::fopen(path.c_str(), mode);
    return file ? new Stream(file) : nullptr;
}

std::size_t Read(void* buffer, std::size_t elementSize, std::size_t count, Stream* stream)
{
    return stream->Read(buffer, elementSize, count);
}

int Seek(Stream* stream, std::int64_t offset, int origin)
{
    return stream->Seek(offset, origin);
}

std::int64_t Tell(Stream* stream)
{
    return stream->Tell();
}

bool Eof(Stream* stream)
{
    return stream->Eof();
}

int Error(Stream* stream)
{
    return stream->Error();
}

// The stream must not be used afterwards. For a written file, the result also tells whether the
// last buffered data could be written.
int Close(Stream* stream)
{
    const int result = stream->Close();
    delete stream;
    return result;
}

bool Exists(const std::string& name)
{
    const std::string path = WithLanguage(name);
    if (!FindOnDisk(path).empty())
        return true;
    const std::lock_guard lock(packLock);
    // This only looks up the entry and decodes nothing, so a damaged file in a pack still exists
    // here, although Open returns null for it.
    return storage && storage->OpenEntry(path);
}

std::vector<std::string> ListBelow(const std::string& folder)
{
    std::vector<std::string> paths;
    std::error_code error;
    // A missing folder or an error on the way ends the walk without an exception. Paths found so
    // far are kept, and the packs are still searched.
    for (std::filesystem::recursive_directory_iterator entry(folder, error), end; !error && entry != end;
         entry.increment(error)) {
        if (IsOrdinaryFile(entry->path()))
            paths.push_back(entry->path());
    }
    const std::lock_guard lock(packLock);
    for (std::string& packed : storage ? storage->ListBelow(folder) : std::vector<std::string>()) {
        // Paths from packs are in lower case, so the disk path is lowered to compare them:
        // "Data/A.bin" on disk hides "data/a.bin" in a pack, and the file is listed once.
        const auto isIt = [&](const std::string& path) { return ToLower(path) == packed; };
        if (std::ranges::none_of(paths, isIt))
            paths.push_back(std::move(packed));
    }
    std::ranges::sort(paths);
    return paths;
}

bool CopyToDisk(const std::string& source, const std::string& destination)
{
    // The source is read completely before the destination is touched, so an unreadable source
    // leaves an existing destination as it was.
    const FileBuffer buffer(source);
    return buffer.IsValid() && System::ReplaceFile(destination, buffer.GetData(), buffer.GetSize());
}

bool MountPack(const std::string& path)
{
    return SetStorage(OpenStorage(path));
}

bool MountAdditionalPack(const std::string& path)
{
    // Unlike in MountPack, a pack that can't be opened leaves the mounted ones in place. If
    // nothing is mounted yet, the new pack becomes the storage itself.
    std::unique_ptr<Storage> opened = OpenStorage(path);
    if (!opened)
        return false;
    const std::lock_guard lock(packLock);
    if (storage)
        storage->Merge(*opened);
    else
        storage = std::move(opened);
    return true;
}

void Unmount()
{
    SetStorage(nullptr);
}

bool MountEmbedded()
{
    auto opened = std::make_unique<Storage>();
    return opened->OpenEmbedded(System::GetProgramPath()) && SetStorage(std::move(opened));
}

std::string WithLanguage(const std::string& path)
{
    // The mutex isn't recursive, so Open and Exists must call this before they take the lock
    // themselves. With "en", "text/%%/a.xml" becomes "text/en/a.xml".
    const std::lock_guard lock(packLock);
    return ReplaceAll(path, "%%", language);
}

void SetLanguage(const std::string& code)
{
    const std::lock_guard lock(packLock);
    language = code;
}

std::string DiskPath(const std::string& path)
{
    const std::string found = FindOnDisk(path);
    if (!found.empty())
        return found;
    // Files that are yet to be created get here too, so they keep the case in which the caller
    // wrote them.
    std::string written = path;
    std::replace(written.begin(), written.end(), '\\', '/');
    return written;
}
} // namespace file

std::string GetAppDataFolder(const std::string& publisher, const std::string& applicationName)
{
    const std::string base = System::GetUserFolder(System::UserFolder::ApplicationData);
    // Without a user folder, the relative folder "Data" is used, and both names are left out.
    const std::string folder = base.empty() ? "Data" : base + "/" + publisher + "/" + applicationName;
    System::CreateFolder(folder);
    return folder;
}
