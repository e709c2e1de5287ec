/*
 * Serialises the added files into one string: a header with the file count and the code tree, then
 * the directory, then the bodies. Build first counts the bytes that will be compressed, makes one
 * Huffman code from them, and encodes with it. The counts must cover all text that is encoded
 * later, because a byte that wasn't counted has an empty code and would vanish from the output.
 */
#include "support/PackWriter.h"

#include <array>
#include <cstring>
#include <memory>
#include <queue>

namespace {
// A leaf has no children and carries a symbol. In an inner node, the symbol is unused.
struct Node {
    std::size_t count = 0;
    char symbol = 0;
    std::shared_ptr<Node> children[2];
};

class Code
{
public:
    explicit Code(const std::array<std::size_t, 256>& counts)
    {
        // A priority queue puts its greatest element on top, so the comparison is reversed to get
        // the rarest node first.
        const auto isRarer = [](const auto& a, const auto& b) { return a->count > b->count; };
        std::priority_queue<std::shared_ptr<Node>, std::vector<std::shared_ptr<Node>>, decltype(isRarer)>
            nodes(isRarer);
        for (std::size_t symbol = 0; symbol < counts.size(); ++symbol) {
            if (counts[symbol] > 0)
                nodes.push(std::make_shared<Node>(Node{counts[symbol], static_cast<char>(symbol), {}}));
        }
        // Joins the two rarest nodes until one tree is left. With a = 5, b = 2 and c = 1, c and b
        // join to 3, and this node joins a to 8. The codes are then a = 1, c = 00 and b = 01, so
        // the most frequent byte has the shortest code.
        while (nodes.size() > 1) {
            const auto first = nodes.top();
            nodes.pop();
            const auto second = nodes.top();
            nodes.pop();
            nodes.push(std::make_shared<Node>(Node{first->count + second->count, 0, {first, second}}));
        }
        m_root = nodes.empty() ? std::make_shared<Node>() : nodes.top();
        // A lone leaf as the root would have an empty code. Under a new root it gets the code 0,
        // so "aaa" takes three bits.
        if (!m_root->children[0]) // even a single symbol needs a code
            m_root = std::make_shared<Node>(Node{0, 0, {m_root, nullptr}});
        CollectCodes(*m_root, "");
    }

    std::string GetTree() const
    {
        std::string bytes;
        WriteNode(*m_root, bytes);
        return bytes;
    }

    // Returns the compressed bytes. `bits` receives the number of bits in them.
    std::string Encode(const std::string& text, std::uint32_t& bits) const
    {
        std::string bytes;
        bits = 0;
        for (const char c : text) {
            for (const char bit : m_codes[static_cast<unsigned char>(c)]) {
                // Bits fill each byte from the lowest upwards: 0, 1, 1 gives the byte 6. A new
                // byte starts at every eighth bit, and unused bits at the end stay zero.
                if (bits % 8 == 0)
                    bytes += '\0';
                if (bit == '1')
                    bytes.back() = static_cast<char>(bytes.back() | 1 << bits % 8);
                ++bits;
            }
        }
        return bytes;
    }

private:
    void CollectCodes(const Node& node, const std::string& code)
    {
        if (!node.children[0])
            m_codes[static_cast<unsigned char>(node.symbol)] = code;
        for (int bit = 0; bit < 2; ++bit) {
            if (node.children[bit])
                CollectCodes(*node.children[bit], code + static_cast<char>('0' + bit));
        }
    }
    static void WriteNode(const Node& node, std::string& bytes)
    {
        // Each node is written before its children. Its flags tell which children follow: 1 for
        // the first, 2 for the second, 3 for both. After 0 comes the leaf's symbol instead.
        const int flags = (node.children[0] ? 1 : 0) | (node.children[1] ? 2 : 0);
        bytes += static_cast<char>(flags);
        if (flags == 0)
            bytes += node.symbol;
        for (const auto& child : node.children) {
            if (child)
                WriteNode(*child, bytes);
        }
    }

    std::shared_ptr<Node> m_root;
    std::array<std::string, 256> m_codes;
};

void AppendNumber(std::string& bytes, std::size_t number)
{
    // Numbers take four bytes, in the byte order of this machine.
    const auto stored = static_cast<std::uint32_t>(number);
    bytes.append(reinterpret_cast<const char*>(&stored), sizeof stored);
}
} // namespace

void PackWriter::Add(const std::string& path, const std::string& body, bool compressed)
{
    m_files.push_back({path, body, compressed});
}

std::string PackWriter::Build() const
{
    std::array<std::size_t, 256> counts{};
    for (const File& file : m_files) {
        for (const char c : file.path + (file.compressed ? file.body : ""))
            ++counts[static_cast<unsigned char>(c)];
    }
    const Code code(counts);

    std::string pack = "PACKFILE";
    AppendNumber(pack, m_files.size());
    pack += code.GetTree();
    AppendNumber(pack, 0);

    // Write zeros for the offsets, and fill them in later: they depend on the directory's size.
    std::string directory;
    std::vector<std::pair<std::size_t, std::string>> bodies;
    for (const File& file : m_files) {
        std::uint32_t bits = 0;
        const std::string name = code.Encode(file.path, bits);
        AppendNumber(directory, bits);
        directory += name;
        AppendNumber(directory, file.compressed);
        // Remembers a position and not a pointer, because the directory may move in memory as it
        // grows.
        const std::size_t offsetAt = directory.size();
        AppendNumber(directory, 0);
        // This overwrites `bits`, so the length of the name must already be in the directory. The
        // size that follows is in bits for a compressed body, and in bytes for a plain one.
        const std::string body = file.compressed ? code.Encode(file.body, bits) : file.body;
        AppendNumber(directory, file.compressed ? bits : body.size());
        bodies.emplace_back(offsetAt, body);
    }
    std::string data;
    for (const auto& [offsetAt, body] : bodies) {
        // Offsets count from the start of the pack, and the directory has its final size by now.
        // If header and directory take 100 bytes and the first body 10, the offsets are 100 and
        // 110.
        const auto offset = static_cast<std::uint32_t>(pack.size() + directory.size() + data.size());
        std::memcpy(&directory[offsetAt], &offset, sizeof offset);
        data += body;
    }
    return pack + directory + data;
}
