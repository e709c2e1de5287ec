// Checks how fast data is read. The engine may take at most twice as long to read an XML document as the
// XML parser alone. Unpacking a file may take at most a quarter of the time of a simple decoder, which
// follows the Huffman tree bit by bit.

#include "Compare.h"
#include "core/math/Random.h"
#include "loading/IElementLoad.h"
#include "loading/NodeRegistrator.h"
#include "loading/formats/XMLDocumentLoad.h"
#include "loading/packs/HuffmanTree.h"
#include "support/PackWriter.h"
#include "support/TempFolder.h"

#include <benchmark/benchmark.h>

#include <iterator>

#include <tinyxml.h>

namespace {
constexpr int CONTROLS = 3000;

// Returns a document as long as the description of a large scene, and as irregular as one written by hand.
// The processor would learn the pattern of a regular text, and read it faster than real documents.
std::string MakeDocument()
{
    math::Random random;
    const auto word = [&] {
        static const char* const SYLLABLES[] = {"ki",  "tchen", "lamp", "o",    "ver", "gar", "den",
                                                "sis", "ter",   "_",    "door", "key", "mo",  "the",
                                                "r",   "box",   "1",    "2",    "old", "li"};
        std::string text;
        for (int i = random.NextInt(2, 5); i > 0; --i)
            text += SYLLABLES[random.NextBelow(std::size(SYLLABLES))];
        return text;
    };
    const auto number = [&](int below) { return std::to_string(random.NextBelow(below)); };

    std::string text = "<?xml version=\"1.0\"?>\n<Root>\n<BenchPanel name=\"Kitchen\" layer=\"3\">\n";
    for (int i = 0; i < CONTROLS; ++i) {
        text += "    <BenchControl name=\"" + word() + "\" mdl_idx=\"" + word() + "\"";
        if (random.NextBelow(2))
            text += " type=\"Button\" flag=\"B_NORMAL|DYNAMIC\"";
        text += " x=\"" + number(1280) + ".5\" y=\"" + number(720) + "\"";
        if (random.NextBelow(2))
            text += " relative=\"true\"";
        if (random.NextBelow(3))
            text += " sort=\"" + number(2000) + "\" color=\"" + number(99999999) + "\"";
        text += ">\n        <BenchAttribute name=\"" + word() + "\" type=\"INT\" val=\"" + number(7) +
                "\"/>\n    </BenchControl>\n";
    }
    return text + "</BenchPanel>\n</Root>\n";
}

int elementsRead = 0;

// Reads the most common attributes of a control, as the game's loader does.
class BenchLoad : public ILoadable
{
public:
    void Load(ILoadable*, IElementLoad& element) override
    {
        m_name = Attribute("name", element).GetText();
        m_model = Attribute("mdl_idx", element).GetText();
        m_position = element.GetPoint();
        m_sort = Attribute("sort", element).AsInt();
        m_relative = Attribute("relative", element).AsBool();
        m_type = element.GetType();
        m_flags = element.GetFlags();
        m_color = element.GetColor();
        elementsRead += !m_name.empty();
    }

private:
    std::string m_name;
    std::string m_model;
    math::vector2 m_position;
    int m_sort = 0;
    bool m_relative = false;
    int m_type = 0;
    int m_flags = 0;
    std::uint32_t m_color = 0;
};

// Reads the same attributes as the loader of an <Attribute> element. Reads "type" as a text: GetType expects
// the type of a control, and would write an error to the log each time.
class BenchAttributeLoad : public ILoadable
{
public:
    void Load(ILoadable*, IElementLoad& element) override
    {
        m_name = Attribute("name", element).GetText();
        m_type = Attribute("type", element).GetText();
        m_value = Attribute("val", element).AsInt();
        elementsRead += !m_name.empty();
    }

private:
    std::string m_name;
    std::string m_type;
    int m_value = 0;
};

const RegisterElement<BenchLoad> panel("BenchPanel");
const RegisterElement<BenchLoad> control("BenchControl");
const RegisterElement<BenchAttributeLoad> attribute("BenchAttribute");

void XmlThroughTheFramework(benchmark::State& state)
{
    const std::string text = MakeDocument();
    const TempFolder folder;
    const std::string path = folder.Write("a.xml", text);
    const auto read = [&] {
        elementsRead = 0;
        XMLDocumentLoad(nullptr).Load(path, 0);
        return Require(state, elementsRead == 1 + 2 * CONTROLS, "not all elements were read");
    };
    const auto parse = [&] {
        TiXmlDocument document;
        document.Parse(text.c_str());
        return Require(state, !document.Error(), "the document can't be parsed");
    };
    Compare(state, 2, read, parse);
}

// A pack, which is an archive of data files, with a single compressed file. Finds the file's Huffman tree and
// its compressed bits in the pack.
struct PackedBody {
    explicit PackedBody(const std::string& text)
    {
        PackWriter writer;
        writer.Add("a", text, true);
        pack = writer.Build();
        ByteReader reader(pack.data(), pack.size());
        reader.Skip(12);
        tree.Read(reader);
        reader.Skip(4);
        const auto nameBits = reader.Read<std::uint32_t>();
        reader.Skip((nameBits + 7) / 8 + 4);
        const auto offset = reader.Read<std::uint32_t>();
        bits = reader.Read<std::uint32_t>();
        body = reinterpret_cast<const std::uint8_t*>(pack.data()) + offset;
    }
    std::string pack;
    HuffmanTree tree;
    const std::uint8_t* body;
    std::size_t bits;
};

struct Node {
    char symbol = 0;
    std::unique_ptr<Node> children[2];
    explicit Node(ByteReader& reader)
    {
        const std::uint8_t flags = reader.ReadByte();
        for (int bit = 0; bit < 2; ++bit) {
            if (flags & 1 << bit)
                children[bit] = std::make_unique<Node>(reader);
        }
        if (!flags)
            symbol = reader.Read<char>();
    }
};

void UnpackBody(benchmark::State& state)
{
    const std::string text = MakeDocument();
    const PackedBody packed(text);
    ByteReader reader(packed.pack.data(), packed.pack.size());
    reader.Skip(12);
    const Node root(reader);
    const auto unpack = [&] { return packed.tree.Decode(packed.body, packed.bits).size == text.size(); };
    const auto unpackBitByBit = [&] {
        std::string unpacked;
        const Node* node = &root;
        for (std::size_t bit = 0; bit < packed.bits; ++bit) {
            node = node->children[packed.body[bit / 8] >> bit % 8 & 1].get();
            if (!node->children[0]) {
                unpacked += node->symbol;
                node = &root;
            }
        }
        return unpacked.size() == text.size();
    };
    Compare(state, 0.25, unpack, unpackBitByBit);
}

BENCHMARK(XmlThroughTheFramework)->Iterations(ROUNDS)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK(UnpackBody)->Iterations(ROUNDS)->UseManualTime()->Unit(benchmark::kMillisecond);
} // namespace

int main(int argc, char** argv)
{
    return RunBenchmarks(argc, argv);
}
