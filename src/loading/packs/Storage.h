#pragma once

#include "loading/packs/HuffmanTree.h"
#include "platform/System.h"

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

namespace file {
// The directory of one pack, and of those that were merged into it.
class Storage
{
public:
    // False when there is no such pack, or it is damaged.
    bool Open(const std::string& path);
    // A pack somewhere inside another file, such as the program.
    bool OpenEmbedded(const std::string& path);

    // Takes in the files of another pack; those that are already here win.
    void Merge(const Storage& other);

    // A pack stays mapped as long as anybody reads from it.
    struct Pack {
        explicit Pack(const std::string& path) : file(path) {}
        MappedFile file;
        HuffmanTree tree;
    };
    struct Entry {
        std::shared_ptr<const Pack> pack;
        const std::uint8_t* body = nullptr;
        std::size_t size = 0; // of a compressed body: in bits
        bool compressed = false;
    };
    // Upper and lower case, / and \ are alike. Null for an unknown path.
    const Entry* OpenEntry(const std::string& path) const;
    std::vector<std::string> ListBelow(const std::string& folder) const;

private:
    bool Parse(const std::shared_ptr<Pack>& pack, std::size_t base);

    std::unordered_map<std::string, Entry> m_entries;
};
} // namespace file
