#pragma once

#include "core/ByteReader.h"

#include <cstdint>
#include <memory>
#include <vector>

// Decodes the file names and the compressed files of a pack. The bits of a symbol's code lead from the root
// of the tree to the symbol.
class HuffmanTree
{
public:
    // False if the tree is damaged.
    bool Read(ByteReader& reader);

    struct Text {
        std::unique_ptr<char[]> data;
        std::size_t size = 0;
    };
    // Decodes this number of bits, starting with the lowest bit of each byte. The result's data is null if
    // the bits contain an invalid code.
    Text Decode(const std::uint8_t* coded, std::size_t bits) const;

private:
    static constexpr int TABLE_BITS = 14;
    static constexpr int MOST_SYMBOLS = 7;

    // A child of 0 means that there is none, because the root is never a child.
    struct Node {
        std::uint16_t children[2] = {0, 0};
        char symbol = 0;
        bool IsLeaf() const { return !children[0] && !children[1]; }
    };
    struct Symbols {
        std::uint64_t text = 0;
        std::uint8_t count = 0;
        std::uint8_t length = 0; // in bits
    };
    void BuildTables();
    void FillTables(std::size_t read, int length, const Node& node, const Symbols& symbols);

    std::vector<Node> m_nodes;
    // Both tables have an entry for each value of the next TABLE_BITS bits. m_lengths contains the number of
    // these bits that form complete symbols. m_texts contains these symbols, and their count in the highest
    // byte.
    //
    // The tables are separate for speed: to find the next position, the decoder only needs m_lengths, which
    // is small enough for the processor's cache.
    std::vector<std::uint8_t> m_lengths;
    std::vector<std::uint64_t> m_texts;
    std::size_t m_shortestCode = 1;
};
