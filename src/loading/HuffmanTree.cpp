/*
 * Rebuilds a binary code tree from a stream and decodes bit sequences with it. Read creates the
 * nodes and then has BuildTables work out, for each possible group of TABLE_BITS bits, which
 * symbols it contains. Decode looks up such groups while plenty of input is left, and walks the
 * tree itself for long codes and for the end. Call Decode only after Read has returned true,
 * because a failed Read leaves a partial tree without matching tables.
 */
#include "loading/HuffmanTree.h"

#include <algorithm>

bool HuffmanTree::Read(ByteReader& reader)
{
    // Child indexes are 16 bits wide, so index 0xFFFF is the last that fits.
    constexpr std::size_t MOST_NODES = 0x10000;
    m_nodes.clear();

    // The places that wait for their subtree; the last one comes next in the file.
    struct Place {
        std::size_t parent;
        int bit;
    };
    // An explicit stack replaces recursion, so a deep tree in a damaged file can't exhaust the
    // call stack. Bit -1 marks the root, which has no parent to link to.
    std::vector<Place> waiting = {{0, -1}};
    while (!waiting.empty()) {
        const Place place = waiting.back();
        waiting.pop_back();
        if (m_nodes.size() == MOST_NODES)
            return false;
        const std::size_t index = m_nodes.size();
        m_nodes.emplace_back();
        if (place.bit >= 0)
            m_nodes[place.parent].children[place.bit] = static_cast<std::uint16_t>(index);

        // Bit 0 of the flags announces child 0, and bit 1 announces child 1. A node with flags 0
        // is a leaf, and its symbol follows. With flags 3, child 1 is pushed first, so the whole
        // subtree of child 0 is read before it.
        const auto flags = reader.Read<std::uint8_t>();
        if (flags == 0)
            m_nodes[index].symbol = reader.Read<char>();
        if (flags & 2)
            waiting.push_back({index, 1});
        if (flags & 1)
            waiting.push_back({index, 0});
        if (flags > 3 || reader.HasFailed())
            return false;
    }
    BuildTables();
    return true;
}

// Fills one entry for each value of the next TABLE_BITS bits, lowest bit first. If 'a' has the
// code 0 and 'b' the code 1, 0, then an index whose lowest bits are 0, 1, 0 starts with "ab",
// which takes 3 bits.
void HuffmanTree::BuildTables()
{
    constexpr std::size_t SIZE = std::size_t{1} << TABLE_BITS;
    m_lengths.assign(SIZE, 0);
    m_texts.assign(SIZE, 0);
    m_shortestCode = TABLE_BITS;
    for (std::size_t code = 0; code < SIZE; ++code) {
        std::uint64_t text = 0;
        std::uint64_t count = 0;
        const Node* node = &m_nodes[0];
        for (int bit = 0; bit < TABLE_BITS && count < MOST_SYMBOLS; ++bit) {
            const std::uint16_t child = node->children[code >> bit & 1];
            if (!child)
                break;
            node = &m_nodes[child];
            if (node->IsLeaf()) {
                // The length is updated only at a leaf, so the bits of an unfinished code at the
                // end aren't consumed, and the next lookup starts with them. It stays 0 if not
                // even one code is complete.
                const auto length = static_cast<std::uint8_t>(bit + 1);
                if (count == 0)
                    m_shortestCode = std::min<std::size_t>(m_shortestCode, length);
                text |= std::uint64_t{static_cast<unsigned char>(node->symbol)} << 8 * count++;
                m_lengths[code] = length;
                node = &m_nodes[0];
            }
        }
        // The symbols fill the number from its lowest byte, and the top byte holds their count.
        m_texts[code] = text | count << 56;
    }
}

HuffmanTree::Text HuffmanTree::Decode(const std::uint8_t* coded, std::size_t bits) const
{
    // Each step writes a whole number, and the next one over what was too much. Memory that nothing is
    // written to is never really taken.
    const std::size_t most = bits / m_shortestCode + sizeof(std::uint64_t);
    Text text{std::make_unique_for_overwrite<char[]>(most), 0};
    char* out = text.data.get();

    std::size_t pos = 0;
    while (pos < bits) {
        // One load holds at least 57 bits.
        while (pos + 64 <= bits) {
            // The symbols come out in the right order only on a little-endian machine, where the
            // lowest byte is first in memory. The same holds for the bits of this word.
            std::uint64_t word;
            std::memcpy(&word, coded + pos / 8, sizeof word);
            word >>= pos % 8;
            std::uint8_t length = 0;
            // With 11 table bits this makes 5 lookups, which use at most 55 of the 57 bits. After
            // a length of 0 the word no longer changes, so the remaining lookups give 0 as well,
            // and testing the last length is enough.
            for (int i = 0; i < 57 / TABLE_BITS; ++i) {
                const std::size_t code = word & (m_lengths.size() - 1);
                length = m_lengths[code];
                word >>= length;
                pos += length;
                std::memcpy(out, &m_texts[code], sizeof(std::uint64_t));
                out += m_texts[code] >> 56;
            }
            if (length == 0)
                break;
        }

        // A code that is longer than the table's, or one of the last: bit by bit.
        const Node* node = &m_nodes[0];
        do {
            const std::uint16_t child = node->children[coded[pos / 8] >> pos % 8 & 1];
            if (!child)
                return {};
            node = &m_nodes[child];
            ++pos;
        } while (pos < bits && !node->IsLeaf());
        // If the input ends inside a code, the walk stops at an inner node and those bits produce
        // no symbol.
        if (node->IsLeaf())
            *out++ = node->symbol;
    }
    text.size = static_cast<std::size_t>(out - text.data.get());
    return text;
}
