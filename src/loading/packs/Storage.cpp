/*
 * Builds a list of the files in a pack, whose entries point directly into the mapped memory. Only
 * the names are decoded here, while the files stay as they are stored. Open and OpenEmbedded both
 * use Parse, which empties the list first, so merge other packs after opening. Each entry shares
 * ownership of its Pack, which keeps the memory mapped even after the Storage is gone.
 */
#include "loading/packs/Storage.h"

#include "core/Log.h"
#include "core/StringUtils.h"

#include <algorithm>
#include <string_view>

namespace file {
namespace {
constexpr std::string_view MAGIC = "PACKFILE";

std::string WithSlashes(std::string path)
{
    std::replace(path.begin(), path.end(), '\\', '/');
    return path;
}
} // namespace

bool Storage::Open(const std::string& path)
{
    const auto pack = std::make_shared<Pack>(path);
    if (!pack->file.IsValid())
        return false;
    if (!Parse(pack, 0)) {
        Log("Damaged pack:%s", path.c_str());
        return false;
    }
    return true;
}

bool Storage::OpenEmbedded(const std::string& path)
{
    const auto pack = std::make_shared<Pack>(path);
    if (!pack->file.IsValid())
        return false;
    DebugOutput("file opened\n");
    // Try every occurrence of MAGIC, because the program also contains this text as a constant.
    const std::string_view bytes(pack->file.GetData(), pack->file.GetSize());
    for (std::size_t at = bytes.find(MAGIC); at != bytes.npos; at = bytes.find(MAGIC, at + 1)) {
        DebugOutput(FormatString("file found:%zu\n", at));
        if (Parse(pack, at)) {
            DebugOutput("file loading\n");
            return true;
        }
    }
    DebugOutput("file not loading\n");
    return false;
}

bool Storage::Parse(const std::shared_ptr<Pack>& pack, std::size_t base)
{
    m_entries.clear();
    const std::span bytes(reinterpret_cast<const std::uint8_t*>(pack->file.GetData()) + base,
                          pack->file.GetSize() - base);
    ByteReader reader(bytes);
    const auto magic = reader.ReadBytes(MAGIC.size());
    const auto count = reader.Read<std::uint32_t>();
    if (reader.HasFailed() || !pack->tree.Read(reader))
        return false;
    DebugOutput(FormatString("mw:%.8s\n", reinterpret_cast<const char*>(magic.data())));
    DebugOutput(FormatString("num files: %u\n", count));
    // This number isn't used, but it must be read to reach the first entry.
    reader.Read<std::uint32_t>();

    for (std::uint32_t i = 0; i < count && !reader.HasFailed(); ++i) {
        const auto nameBits = reader.Read<std::uint32_t>();
        // Round up to whole bytes: a name of 13 bits takes 2 bytes. Converting to size_t first
        // prevents a 32-bit overflow.
        const auto codedName = reader.ReadBytes((std::size_t{nameBits} + 7) / 8);
        const bool compressed = reader.Read<std::uint32_t>() != 0;
        const auto offset = reader.Read<std::uint32_t>();
        const auto size = reader.Read<std::uint32_t>();
        if (reader.HasFailed())
            break;

        const HuffmanTree::Text name = pack->tree.Decode(codedName.data(), nameBits);
        // A compressed size of 20 bits takes 3 bytes. The check below subtracts the offset only
        // after comparing it with the pack's size, so the subtraction can't wrap around. The
        // offset of an empty file is ignored.
        const std::size_t bodyBytes = compressed ? (std::size_t{size} + 7) / 8 : size;
        if (!name.data || (size > 0 && (offset > bytes.size() || bodyBytes > bytes.size() - offset))) {
            reader.Fail();
            break;
        }
        // If a path occurs twice, the first file is used.
        m_entries.try_emplace(WithSlashes(std::string(name.data.get(), name.size)),
                              Entry{pack, bytes.data() + (size > 0 ? offset : 0), size, compressed});
    }
    // One damaged entry makes the whole pack fail, so don't keep the entries that were read before
    // it.
    if (reader.HasFailed())
        m_entries.clear();
    return !reader.HasFailed();
}

void Storage::Merge(const Storage& other)
{
    for (const auto& [path, entry] : other.m_entries) {
        // The entry that was there first stays. Only the file name is logged: without a slash,
        // npos + 1 is 0, which keeps the whole path.
        if (!m_entries.try_emplace(path, entry).second)
            Log("file exists in pack:%s", path.substr(path.rfind('/') + 1).c_str());
    }
}

const Storage::Entry* Storage::OpenEntry(const std::string& path) const
{
    const auto found = m_entries.find(ToLower(WithSlashes(path)));
    return found == m_entries.end() ? nullptr : &found->second;
}

std::vector<std::string> Storage::ListBelow(const std::string& folder) const
{
    // The slash prevents "levels" from also matching "levels2/a.png". The folder must therefore be
    // passed without a slash at its end. Files in subfolders are included.
    const std::string start = ToLower(WithSlashes(folder)) + '/';
    std::vector<std::string> paths;
    for (const auto& [path, entry] : m_entries) {
        if (path.starts_with(start))
            paths.push_back(path);
    }
    return paths;
}
} // namespace file
