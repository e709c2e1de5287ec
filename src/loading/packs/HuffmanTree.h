#pragma once

#include "core/ByteReader.h"

#include <cstdint>
#include <memory>
#include <vector>

// The code of a pack: its paths and compressed bodies are bits that lead from the root to a symbol.
class HuffmanTree
{
public:
    // False when the tree is damaged.
    bool Read(ByteReader& reader);

    struct Text {
        std::unique_ptr<char[]> data;
        std::size_t size = 0;
    };
    // The bits are taken from the lowest of each byte upwards. Null data when they lead nowhere.
    Text Decode(const std::uint8_t* coded, std::size_t bits) const;

private:
    static constexpr int TABLE_BITS = 14;
    static constexpr int MOST_SYMBOLS = 7;

    // Child 0 is none, since the root is nobody's child.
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
    // For each value that the next bits can have: how many of them make whole symbols, and these symbols,
    // with their number in the last byte. The next step only waits for the first of the two, a small table
    // that stays close to the processor.
    std::vector<std::uint8_t> m_lengths;
    std::vector<std::uint64_t> m_texts;
    std::size_t m_shortestCode = 1;
};
