#pragma once

#include <cstdint>
#include <string>
#include <vector>

// Builds pack files, archives from which the engine can read its data. One Huffman code compresses all paths,
// and the contents of the files that were added with `compressed`.
class PackWriter
{
public:
    void Add(const std::string& path, const std::string& body, bool compressed);
    std::string Build() const;

private:
    struct File {
        std::string path;
        std::string body;
        bool compressed;
    };
    std::vector<File> m_files;
};
