#pragma once

#include "core/ByteReader.h"

#include <array>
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
    static constexpr int TABLE_BITS = 11;
    static constexpr int TEXT_SIZE = 4;

    // Child 0 is none, since the root is nobody's child.
    struct Node {
        std::uint16_t children[2] = {0, 0};
        char symbol = 0;
        bool IsLeaf() const { return !children[0] && !children[1]; }
    };
    // The symbols that are complete within the next bits, and how many bits they take.
    struct Step {
        char text[TEXT_SIZE] = {};
        std::uint8_t count = 0;
        std::uint8_t bits = 0;
    };
    void BuildTable();

    std::vector<Node> m_nodes;
    std::array<Step, 1 << TABLE_BITS> m_table;
    std::size_t m_shortestCode = 1;
};
