#include "loading/HuffmanTree.h"

#include <algorithm>

bool HuffmanTree::Read(ByteReader& reader)
{
    constexpr std::size_t MOST_NODES = 0x10000;
    m_nodes.clear();

    // The places that wait for their subtree; the last one comes next in the file.
    struct Place {
        std::size_t parent;
        int bit;
    };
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
    BuildTable();
    return true;
}

void HuffmanTree::BuildTable()
{
    m_shortestCode = TABLE_BITS;
    for (std::size_t code = 0; code < m_table.size(); ++code) {
        Step& step = m_table[code];
        step = {};
        const Node* node = &m_nodes[0];
        for (int bit = 0; bit < TABLE_BITS && step.count < TEXT_SIZE; ++bit) {
            const std::uint16_t child = node->children[code >> bit & 1];
            if (!child)
                break;
            node = &m_nodes[child];
            if (node->IsLeaf()) {
                if (step.count == 0)
                    m_shortestCode = std::min<std::size_t>(m_shortestCode, static_cast<std::size_t>(bit) + 1);
                step.text[step.count++] = node->symbol;
                step.bits = static_cast<std::uint8_t>(bit + 1);
                node = &m_nodes[0];
            }
        }
    }
}

HuffmanTree::Text HuffmanTree::Decode(const std::uint8_t* coded, std::size_t bits) const
{
    // Each step writes its whole text, used or not. Memory that nothing is written to is never really taken.
    const std::size_t most = bits / m_shortestCode + TEXT_SIZE;
    Text text{std::make_unique_for_overwrite<char[]>(most), 0};
    char* out = text.data.get();

    std::size_t pos = 0;
    while (pos < bits) {
        // One load holds at least 57 bits.
        while (pos + 64 <= bits) {
            std::uint64_t word;
            std::memcpy(&word, coded + pos / 8, sizeof word);
            word >>= pos % 8;
            const Step* step = nullptr;
            for (int i = 0; i < 57 / TABLE_BITS; ++i) {
                step = &m_table[word & (m_table.size() - 1)];
                std::memcpy(out, step->text, TEXT_SIZE);
                out += step->count;
                word >>= step->bits;
                pos += step->bits;
            }
            if (step->count == 0)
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
        if (node->IsLeaf())
            *out++ = node->symbol;
    }
    text.size = static_cast<std::size_t>(out - text.data.get());
    return text;
}
