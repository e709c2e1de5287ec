#include "loading/packs/HuffmanTree.h"

#include <algorithm>

bool HuffmanTree::Read(ByteReader& reader)
{
    constexpr std::size_t MOST_NODES = 0x10000;
    m_nodes.clear();

    // The branches whose subtree hasn't been read yet. The file continues with the subtree of the last
    // branch.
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
    BuildTables();
    return true;
}

void HuffmanTree::BuildTables()
{
    m_lengths.assign(std::size_t{1} << TABLE_BITS, 0);
    m_texts.assign(m_lengths.size(), 0);
    m_shortestCode = TABLE_BITS;
    FillTables(0, 0, m_nodes[0], {});
}

// Fills the table entries for all bit sequences that begin with `read`. These first `length` bits are the
// codes of the symbols in `symbols`, followed by the path from the root to `node`.
void HuffmanTree::FillTables(std::size_t read, int length, const Node& node, const Symbols& symbols)
{
    for (std::size_t bit = 0; bit < 2; ++bit) {
        const std::size_t nowRead = read | bit << length;
        const std::uint16_t child = node.children[bit];
        const Node* next = &m_nodes[child];
        Symbols found = symbols;
        if (child && next->IsLeaf()) {
            found.text |= std::uint64_t{static_cast<unsigned char>(next->symbol)} << 8 * found.count++;
            found.length = static_cast<std::uint8_t>(length + 1);
            if (found.count == 1)
                m_shortestCode = std::min<std::size_t>(m_shortestCode, found.length);
            next = &m_nodes[0];
        }
        if (child && length + 1 < TABLE_BITS && found.count < MOST_SYMBOLS) {
            FillTables(nowRead, length + 1, *next, found);
            continue;
        }
        // Further bits can't add a symbol here, so the entry is the same for all their values.
        for (std::size_t code = nowRead; code < m_lengths.size(); code += std::size_t{2} << length) {
            m_lengths[code] = found.length;
            m_texts[code] = found.text | std::uint64_t{found.count} << 56;
        }
    }
}

HuffmanTree::Text HuffmanTree::Decode(const std::uint8_t* coded, std::size_t bits) const
{
    // Each step below writes eight bytes, and the next step overwrites the bytes that weren't needed. The
    // buffer is large enough even if all codes have the shortest length. Its unused part costs nothing,
    // because the system only provides memory that is written to.
    const std::size_t most = bits / m_shortestCode + sizeof(std::uint64_t);
    Text text{std::make_unique_for_overwrite<char[]>(most), 0};
    char* out = text.data.get();

    std::size_t pos = 0;
    while (pos < bits) {
        // After the shift, the word still contains at least 57 valid bits.
        while (pos + 64 <= bits) {
            std::uint64_t word;
            std::memcpy(&word, coded + pos / 8, sizeof word);
            word >>= pos % 8;
            std::uint8_t length = 0;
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

        // Read bit by bit if the code is too long for the tables, or near the end.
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
