#pragma once

#include "loading/packs/HuffmanTree.h"
#include "platform/System.h"

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

namespace file {
// The list of files in a pack, and in the packs that were merged into it.
class Storage
{
public:
    // False if the pack is missing or damaged.
    bool Open(const std::string& path);
    // Opens a pack that is part of another file, such as the program.
    bool OpenEmbedded(const std::string& path);

    // Adds the files of another pack, except those whose path already exists in this list.
    void Merge(const Storage& other);

    // A pack file, mapped into memory as long as an entry or an open stream uses it.
    struct Pack {
        explicit Pack(const std::string& path) : file(path) {}
        MappedFile file;
        HuffmanTree tree;
    };
    struct Entry {
        std::shared_ptr<const Pack> pack;
        const std::uint8_t* body = nullptr;
        std::size_t size = 0; // in bits if compressed, otherwise in bytes
        bool compressed = false;
    };
    // Looks for the path in lower case. Null for an unknown path. The path can contain both / and \.
    const Entry* OpenEntry(const std::string& path) const;
    std::vector<std::string> ListBelow(const std::string& folder) const;

private:
    bool Parse(const std::shared_ptr<Pack>& pack, std::size_t base);

    std::unordered_map<std::string, Entry> m_entries;
};
} // namespace file
