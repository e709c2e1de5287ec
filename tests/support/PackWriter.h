#pragma once

#include <cstdint>
#include <string>
#include <vector>

// Builds pack files as the game's data comes in: paths, and bodies where asked for, in one Huffman code.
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
