/*
 * Runs XML and binary documents through their loaders and checks what the registered element
 * loaders get to see. Most tests write a document to a temporary folder and load it; NoteLoad,
 * registered under two element names, then notes its calls in the global events. To examine
 * attribute values, a test sets the global look, which NoteLoad calls from within Load while the
 * element can be read. Bad input is judged by the result of loading, by the absence of events and
 * by the messages in a log file in the same folder.
 */
#include "core/Log.h"
#include "loading/Documents.h"
#include "loading/HashName.h"
#include "loading/IElementLoad.h"
#include "loading/NodeRegistrator.h"
#include "loading/formats/BinDocumentLoad.h"
#include "loading/formats/XMLDocumentLoad.h"
#include "support/BinDocumentWriter.h"
#include "support/NoThreads.h"
#include "support/TempFolder.h"

#include <gmock/gmock.h>

#include <cstring>

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {
// Global because the loaders are created by element name while a document is read, so a test can't
// hand them anything directly.
std::vector<std::string> events;
std::function<void(IElementLoad&)> look;

// A loader of elements that records its calls. For an element b with the parent a, it records "b in a" and "b
// ends in a". When the loader is destroyed, it records "~b".
class NoteLoad : public ILoadable
{
public:
    ~NoteLoad() override { events.push_back("~" + m_name); }
    void Load(ILoadable* parent, IElementLoad& element) override
    {
        // The name has to be read first, because the later entries and those of the children use
        // it.
        m_name = Attribute("name", element).GetText();
        events.push_back(m_name + " in " + NameOf(parent));
        if (look)
            look(element);
    }
    void EndLoad(ILoadable* parent) override { events.push_back(m_name + " ends in " + NameOf(parent)); }

private:
    static std::string NameOf(ILoadable* loader)
    {
        return loader ? static_cast<NoteLoad*>(loader)->m_name : "none";
    }
    std::string m_name;
};
const RegisterElement<NoteLoad> note("TestNote");
const RegisterElement<NoteLoad> other("TestOther");

class DocumentTest : public testing::Test
{
protected:
    DocumentTest()
    {
        events.clear();
        look = nullptr;
        OpenLog(m_folder.Path("log.txt"));
    }
    // This body runs before m_folder is destroyed, so the log has left the folder by then.
    ~DocumentTest() override { OpenLog(""); }

    bool LoadXml(const std::string& text, const char* rootName = nullptr)
    {
        return XMLDocumentLoad(rootName).Load(m_folder.Write("a.xml", text), 0);
    }
    bool LoadBin(const std::string& bytes, const char* rootName = nullptr)
    {
        return BinDocumentLoad(rootName).Load(m_folder.Write("a.xmlb", bytes), 0);
    }
    bool LoadBin(const BinDocumentElement& root, const char* rootName = nullptr)
    {
        return LoadBin(WriteBinDocument(root), rootName);
    }
    // Calls `function` with an element that has these attributes, as the engine calls a loader.
    void LookXml(const std::string& attributes, std::function<void(IElementLoad&)> function)
    {
        look = std::move(function);
        ASSERT_TRUE(LoadXml("<TestNote " + attributes + "/>"));
        ASSERT_FALSE(events.empty());
    }

    TempFolder m_folder;
};

// BinTree builds the same elements, so that one expected order serves both formats. Change the two
// together.
const char* const TREE = R"(<?xml version="1.0"?>
<Root>
    <TestNote name="a"> text <!-- a comment -->
        <TestOther name="b"/>
        <Unknown> <TestNote name="c"/> </Unknown>
    </TestNote>
    <TestNote name="d"/>
</Root>)";

BinDocumentElement BinTree()
{
    return {"Root",
            {},
            {{"TestNote",
              {{"name", "a"}},
              {{"TestOther", {{"name", "b"}}, {}}, {"Unknown", {}, {{"TestNote", {{"name", "c"}}, {}}}}}},
             {"TestNote", {{"name", "d"}}, {}}}};
}

TEST_F(DocumentTest, AFolderIsReadWithItsGeneratedDocumentsFirst)
{
    for (const std::string name : {"b.xml", "made/yard/z.xml", "a.xml", "notes.txt"})
        m_folder.Write("gate/" + name, "<TestNote name='" + name + "'/>");
    m_folder.Write("gate/c.xmlb", WriteBinDocument({"TestNote", {{"name", "c.xmlb"}}, {}}));
    Documents::LoadFolder(m_folder.Path("gate"));
    // Each document holds one element, so the destructor entries alone give the reading order. The
    // files were written in a different order, and notes.txt must not appear.
    std::erase_if(events, [](const std::string& event) { return !event.starts_with('~'); });
    EXPECT_THAT(events, ElementsAre("~made/yard/z.xml", "~a.xml", "~b.xml", "~c.xmlb"));
}

TEST_F(DocumentTest, XmlAndBinaryDocumentsAreReadInTheSameOrder)
{
    // A loader lives until its whole document is read, and then the last one created goes first.
    // The element c gets no parent, because no loader is registered for the Unknown element around
    // it.
    const auto order = ElementsAre("a in none", "b in a", "b ends in a", "c in none", "c ends in none",
                                   "a ends in none", "d in none", "d ends in none", "~d", "~c", "~b", "~a");
    EXPECT_TRUE(LoadXml(TREE));
    EXPECT_THAT(events, order);
    events.clear();
    EXPECT_TRUE(LoadBin(BinTree()));
    EXPECT_THAT(events, order);
}

TEST_F(DocumentTest, OnlyElementsWithTheGivenNameAreRead)
{
    EXPECT_TRUE(LoadXml(TREE, "TestNote"));
    // The entry for b is missing because its element has another name. In XML, c is still found
    // inside the skipped Unknown element.
    EXPECT_THAT(events, ElementsAre("a in none", "c in none", "c ends in none", "a ends in none", "d in none",
                                    "d ends in none", "~d", "~c", "~a"));
    events.clear();
    // In a binary document, the children of a skipped element are skipped too, except those of the root
    // element.
    EXPECT_TRUE(LoadBin(BinTree(), "TestNote"));
    EXPECT_THAT(events,
                ElementsAre("a in none", "a ends in none", "d in none", "d ends in none", "~d", "~a"));
}

TEST_F(DocumentTest, BadXmlIsRefused)
{
    EXPECT_FALSE(LoadXml("<TestNote name='a'>"));
    EXPECT_FALSE(LoadXml(""));
    // Nesting of 100,000 levels must be refused and not followed until the stack runs out. The
    // comment, the CDATA section and the quoted values contain what looks like the end of an
    // element, so a depth count that believed them would stay too low.
    for (const char* step :
         {"<a>", "<a><!-- </a> -->", "<a><![CDATA[</a>]]>", "<a b='/>'>", "<a b=\"></a>\">"}) {
        std::string deep;
        for (int i = 0; i < 100'000; ++i)
            deep += step;
        EXPECT_FALSE(LoadXml(deep)) << step;
    }
    EXPECT_FALSE(XMLDocumentLoad(nullptr).Load(m_folder.Path("missing.xml"), 0));
    EXPECT_TRUE(LoadXml("<!-- nothing -->"));
    EXPECT_THAT(events, IsEmpty());
    EXPECT_THAT(m_folder.Read("log.txt"), HasSubstr("# Loading:" + m_folder.Path("missing.xml") + "...\n"));
}

TEST_F(DocumentTest, WordsInXmlAreRead)
{
    // Flags are read up to the first unknown word: B_NORMAL|XYZ|DYNAMIC gives 0x100 without the
    // 0x10 of DYNAMIC, while DYNAMICS still gives 0x10 by its beginning. A blend needs both
    // numbers: COMMON_05_06 becomes 0x05060008, but COMMON_05 gives the same 0xFFFF0008 as COMMON.
    // The argument of GetParticleMode selects the attribute and the bits of the result: 240 reads
    // force_type, where CENTER is 32. Of nine hexadecimal digits the last eight remain, and the |
    // 1 changes nothing there, since 9 is odd.
    const struct {
        const char* attribute;
        int (*read)(IElementLoad&);
        unsigned value;
    } cases[] = {
        {"blend='COLORFUL'", [](IElementLoad& e) { return e.GetBlend(); }, 3},
        {"blend='Normal'", [](IElementLoad& e) { return e.GetBlend(); }, 0},
        {"blend='COMMON_05_06'", [](IElementLoad& e) { return e.GetBlend(); }, 0x05060008},
        {"blend='COMMON_05'", [](IElementLoad& e) { return e.GetBlend(); }, 0xFFFF0008},
        {"blend='COMMON'", [](IElementLoad& e) { return e.GetBlend(); }, 0xFFFF0008},
        {"flag='B_NORMAL|B_PRESSED|DYNAMIC'", [](IElementLoad& e) { return e.GetFlags(); }, 0x510},
        {"flag='B_NORMAL|XYZ|DYNAMIC'", [](IElementLoad& e) { return e.GetFlags(); }, 0x100},
        {"flag='|DYNAMIC'", [](IElementLoad& e) { return e.GetFlags(); }, 0x10},
        {"flag='DYNAMICS|A_ONCE'", [](IElementLoad& e) { return e.GetFlags(); }, 0x10},
        {"type='BUTTON'", [](IElementLoad& e) { return e.GetType(); }, 1},
        {"type='Buttons'", [](IElementLoad& e) { return e.GetType(); }, 0},
        {"align='center'", [](IElementLoad& e) { return e.GetAlign(); }, 0},
        {"align='Center'", [](IElementLoad& e) { return e.GetAlign(); }, 15},
        {"align='LEFT|TOP'", [](IElementLoad& e) { return e.GetAlign(); }, 5},
        {"velocity_type='tangent'", [](IElementLoad& e) { return e.GetParticleMode(15); }, 2},
        {"force_type='CENTER'", [](IElementLoad& e) { return e.GetParticleMode(240); }, 32},
        {"influence_type='Sqrt'", [](IElementLoad& e) { return e.GetParticleMode(3840); }, 768},
        {"velocity_type='tangent'", [](IElementLoad& e) { return e.GetParticleMode(1); }, 0},
        {"color='80FF00aB'", [](IElementLoad& e) { return static_cast<int>(e.GetColor()); }, 0x80FF00AB},
        {"color=''", [](IElementLoad& e) { return static_cast<int>(e.GetColor()); }, 0xFFFFFFFF},
        {"", [](IElementLoad& e) { return static_cast<int>(e.GetColor()); }, 0xFFFFFFFF},
        {"h='0xFF'", [](IElementLoad& e) { return static_cast<int>(e.GetHex("h")); }, 0xFF},
        {"h='123456789'", [](IElementLoad& e) { return static_cast<int>(e.GetHex("h")); }, 0x23456789 | 1},
        {"h=''", [](IElementLoad& e) { return static_cast<int>(e.GetHex("h")); }, 0},
    };
    for (const auto& c : cases)
        LookXml(c.attribute, [&](IElementLoad& e) {
            // Compared as unsigned, so that values with the top bit set, such as 0x80FF00AB, match
            // by their bits.
            EXPECT_EQ(static_cast<unsigned>(c.read(e)), c.value) << c.attribute;
        });
}

TEST_F(DocumentTest, AMisspeltWordIsLoggedOnce)
{
    LookXml("blend='ADD' flag='DYNAMIC | B_NORMAL' type='Buton' align='LEFT|UP' velocity_type='CENTER'",
            [](IElementLoad& element) {
                element.GetBlend();
                EXPECT_EQ(element.GetFlags(), 0x10);
                element.GetType();
                element.GetAlign();
                element.GetParticleMode(15);
                element.GetParticleMode(240);
            });
    const std::string log = m_folder.Read("log.txt");
    for (const char* fault :
         {"blend=\"ADD\"", "flag=\"DYNAMIC | B_NORMAL\"", "type=\"Buton\"", "align=\"LEFT|UP\""})
        EXPECT_THAT(log,
                    HasSubstr(std::string("a.xml:1: <TestNote> ") + fault + " contains an unknown word\n"));
    // GetParticleMode must leave no message, neither for CENTER nor for the missing force_type.
    // The underscore keeps the logged type="Buton" from matching.
    EXPECT_THAT(log, testing::Not(HasSubstr("_type=")));
}

TEST_F(DocumentTest, AnInvalidHexadecimalNumberIsLoggedOnce)
{
    LookXml("color='red' x='0.5' v='80ffFFFF'", [](IElementLoad& element) {
        element.GetColor();
        element.GetHex("x");
        EXPECT_EQ(element.GetHex("v"), 0x80FFFFFFu);
        element.GetHex("missing");
    });
    const std::string log = m_folder.Read("log.txt");
    EXPECT_THAT(log, HasSubstr("a.xml:1: <TestNote> color=\"red\" isn't a hexadecimal number\n"));
    EXPECT_THAT(log, HasSubstr("a.xml:1: <TestNote> x=\"0.5\" isn't a hexadecimal number\n"));
    EXPECT_THAT(log, testing::Not(HasSubstr("v=")));
}

TEST_F(DocumentTest, NumbersInXmlAreRead)
{
    // Blanks before a number and text after it are allowed. As an integer, -1.5e1 ends at the dot
    // and gives -1, but as a float it is -15. The integer 4294967295 wraps to -1. The words info
    // and nan must not pass as infinity or not-a-number.
    const struct {
        const char* text;
        int asInt;
        float asFloat;
        int failed;
    } cases[] = {{"12", 12, 12, 0},      {" +12px", 12, 12, 0},
                 {"-1.5e1", -1, -15, 0}, {"4294967295", -1, 4294967295.0f, 0},
                 {"", 0, 0, 1},          {"px", 0, 0, 1},
                 {"info", 0, 0, 1},      {"nan", 0, 0, 1},
                 {"1,5", 1, 1, 0}};
    for (const auto& c : cases) {
        LookXml("v='" + std::string(c.text) + "'", [&](IElementLoad& element) {
            // Starts at 99 to show that a failed read stores 0.
            int value = 99;
            EXPECT_EQ(element.GetInt("v", value), c.failed) << c.text;
            EXPECT_EQ(value, c.asInt) << c.text;
            EXPECT_EQ(Attribute("v", element).AsFloat(), c.asFloat) << c.text;
        });
    }
    EXPECT_THAT(m_folder.Read("log.txt"), HasSubstr("a.xml:1: <TestNote> v=\"px\" isn't a number\n"));

    LookXml("y='3' yes='TRUE' no='1'", [](IElementLoad& element) {
        // The missing x counts as 0. Below, TRUE in capitals is true and 1 is not, while a missing
        // text is null for AsString but empty for GetText.
        EXPECT_EQ(element.GetPoint(), math::vector2(0, 3));
        EXPECT_TRUE(Attribute("yes", element).AsBool());
        EXPECT_FALSE(Attribute("no", element).AsBool());
        EXPECT_FALSE(Attribute("missing", element).AsBool());
        EXPECT_EQ(Attribute("missing", element).AsString(), nullptr);
        EXPECT_EQ(Attribute("missing", element).GetText(), "");
    });
}

TEST_F(DocumentTest, ValuesInBinaryDocumentsAreRead)
{
    using Value = BinDocumentElement::Value;
    // Here each value has a type. A float is cut towards zero, so -2.7 gives -2, and 1e30 is
    // capped at the largest int. An unsigned number keeps its bits as an int, so 0xFF00FF00
    // becomes negative, and its text is hexadecimal. Unlike in XML, the text TRUE is false. A null
    // asText leaves the text unchecked.
    const struct {
        Value value;
        int asInt;
        float asFloat;
        bool asBool;
        const char* asText;
    } cases[] = {
        {Value(-2.7f), -2, -2.7f, true, "-2.700000"},
        {Value(1e30f), 2147483647, 1e30f, true, nullptr},
        {Value(std::int32_t{-7}), -7, -7, true, "-7"},
        {Value(std::uint32_t{0xFF00FF00}), static_cast<int>(0xFF00FF00), 4278255360.0f, true, "FF00FF00"},
        {Value(true), 1, 1, true, "true"},
        {Value(false), 0, 0, false, "false"},
        {Value(std::string("12.5")), 12, 12.5f, false, "12.5"},
        {Value(std::string("TRUE")), 0, 0, false, "TRUE"},
        {Value(std::string("true")), 0, 0, true, "true"},
    };
    for (const auto& c : cases) {
        look = [&](IElementLoad& element) {
            EXPECT_EQ(Attribute("v", element).AsInt(), c.asInt);
            EXPECT_EQ(Attribute("v", element).AsFloat(), c.asFloat);
            EXPECT_EQ(Attribute("v", element).AsBool(), c.asBool);
            // The first text must stay valid when the second is read.
            const char* const text = Attribute("v", element).AsString();
            EXPECT_STREQ(Attribute("w", element).AsString(), "1");
            if (c.asText) {
                EXPECT_STREQ(text, c.asText);
            }
            EXPECT_EQ(Attribute("missing", element).AsString(), nullptr);
            EXPECT_EQ(element.GetColor(), 0xFFFFFFFF);
        };
        // Cleared for each case, so that the last check proves that this document reached the
        // loader.
        events.clear();
        ASSERT_TRUE(LoadBin({"TestNote", {{"v", c.value}, {"w", std::int32_t{1}}}, {}}));
        EXPECT_THAT(events, testing::Not(IsEmpty()));
    }
}

TEST_F(DocumentTest, DamagedBinaryDocumentsAreRefused)
{
    EXPECT_FALSE(LoadBin("<?xml version='1.0'?><TestNote/>"));
    EXPECT_FALSE(LoadBin(std::string("_NIB")));

    const std::string whole = WriteBinDocument(BinTree());
    const auto get = [&](std::int32_t at) {
        std::int32_t offset;
        std::memcpy(&offset, &whole[static_cast<std::size_t>(at)], sizeof offset);
        return offset;
    };
    const auto patch = [&](std::int32_t at, std::int32_t offset) {
        std::string bytes = whole;
        std::memcpy(&bytes[static_cast<std::size_t>(at)], &offset, sizeof offset);
        return bytes;
    };
    // The root record follows the 4-byte signature. A record has four 32-bit fields at offsets 0
    // to 12, so it takes 16 bytes.
    constexpr std::int32_t ROOT = 4, CHILD = 0, NEXT = 4, ATTRIBUTES = 8, NAME = 12;
    const auto size = static_cast<std::int32_t>(whole.size());
    const std::int32_t first = get(ROOT + CHILD);
    // A record at size - 15 would lack its last byte. Adding a length to 0x7FFFFFFF would
    // overflow, so a check that does this could miss it.
    for (const std::int32_t outside : {-2, size - 15, 0x7FFFFFFF}) {
        for (const std::int32_t field : {CHILD, NEXT, ATTRIBUTES})
            EXPECT_FALSE(LoadBin(patch(first + field, outside))) << field << " " << outside;
    }
    EXPECT_FALSE(LoadBin(patch(first + NAME, size)));
    // References that form a ring.
    const std::int32_t attribute = get(first + ATTRIBUTES);
    // Here the child leads back to the root; below, the sibling and the attribute lead to
    // themselves. Following such references without a limit would never end.
    EXPECT_FALSE(LoadBin(patch(first + CHILD, ROOT)));
    EXPECT_FALSE(LoadBin(patch(first + NEXT, first)));
    EXPECT_FALSE(LoadBin(patch(attribute, attribute)));
    // Not even the intact elements reached a loader, so the damage has to be noticed before the
    // first one is read.
    EXPECT_THAT(events, IsEmpty());
}

TEST_F(DocumentTest, AreReadAtOnceIfTheyCannotBeReadInTheBackground)
{
    const std::string path = m_folder.Write("a.xml", "<TestNote name='a'/>");
    Documents::AddThreaded(path, 1);
    // While this object exists, no thread can be started, so Load has to read the queued document
    // itself before it returns.
    const NoThreads none;
    EXPECT_TRUE(Documents::Load(path));
    EXPECT_THAT(events, ElementsAre("a in none", "a ends in none", "~a"));
}

TEST(HashName, KnownValues)
{
    // A missing name and an empty one must have different values. The value for abc pins down the
    // algorithm.
    EXPECT_EQ(HashName(nullptr), 0xFFFFFFFF);
    EXPECT_EQ(HashName(""), 0u);
    EXPECT_EQ(HashName("abc"), 0x4DA0ADB7u);
}
} // namespace
