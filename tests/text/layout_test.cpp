#include "support/StubApplication.h"
#include "text/EscapeTags.h"
#include "text/LocalizedText.h"
#include "text/TextFormatter.h"
#include "text/gfxFont.h"

#include <gmock/gmock.h>

#include <cmath>

using testing::ElementsAre;

namespace {
enum { RIGHT = 2, CENTRED = 3, LEFT = 1, TOP = 4, MIDDLE = 12, BOTTOM = 8 };

std::u16string g_punctuation;

class Layout : public testing::Test
{
protected:
    static constexpr int ADVANCE = 10;

    Layout()
    {
        // Each letter is 10 units wide, and a line is 20 units high. The letter's texture coordinate
        // identifies the letter.
        for (char16_t code = ' '; code < 'z'; ++code)
            m_font.AddLetter(code, {static_cast<float>(code), 0, 0, 0, 8, 16, 1, 1});
        m_font.SetLineSpacing(4);
        m_style.font = &m_font;
        m_style.box = {0, 0, 100, 100};
        g_punctuation.clear();
        SetLocalizedTexts([](const std::string& key) -> const std::u16string* {
            const bool known = key == "ID_PUNCTUATION" || key == "ID_JAPAN_PUNCTUATION";
            return known ? &g_punctuation : nullptr;
        });
    }

    // Returns the laid-out text, such as "ab@0,20 c@50,20": each run of adjacent letters with its position.
    static std::string Read(const TextGlyphs& glyphs)
    {
        std::string read;
        math::vector2 next;
        std::string place;
        for (std::size_t i = 0; i < glyphs.rects.size(); ++i) {
            const math::vector2 pen = glyphs.rects[i].GetMin() - math::vector2(1, 0);
            if (i == 0 || pen.y != next.y || std::fabs(pen.x - next.x) > 0.01f) {
                read += place;
                place = "@" + std::to_string(static_cast<int>(pen.x)) + "," +
                        std::to_string(static_cast<int>(pen.y));
                read += i == 0 ? "" : " ";
            }
            read += glyphs.quads[i].vertex[0].u > 0 ? static_cast<char>(glyphs.quads[i].vertex[0].u) : '?';
            next = pen + math::vector2(ADVANCE, 0);
        }
        return read + place;
    }
    std::string LayOut(int type, std::u16string_view text)
    {
        return Read(CreateTextFormatter(type)->SetTextW(text, m_style));
    }

    gfxFont m_font;
    TextStyle m_style;
};

TEST_F(Layout, AlignsLinesInTheirBox)
{
    const struct {
        int type;
        int flags;
        const char16_t* text;
        const char* expected;
    } cases[] = {
        {2, LEFT | TOP, u"ab\n\nc", "ab@0,0 c@0,40"},
        {2, RIGHT | TOP, u"ab\nc", "ab@80,0 c@90,20"},
        {2, CENTRED | MIDDLE, u"ab\nc", "ab@40,30 c@45,50"},
        {2, 0, u"ab", "ab@80,80"},
        {2, LEFT | TOP, u"a\tb\n", "ab@0,0"},
        {1, LEFT | TOP, u"a\nb", "ab@0,0"},
        // In wrapped texts, a missing vertical flag means the top, and vertically centred lines lie lower by
        // half of the line spacing.
        {4, RIGHT, u"ab", "ab@80,0"},
        {4, CENTRED | MIDDLE, u"ab", "ab@40,42"},
        {4, LEFT | BOTTOM, u"ab", "ab@0,80"},
        {5, LEFT | TOP, u"ab", ""},
    };
    for (const auto& test : cases) {
        m_style.flags = test.flags;
        EXPECT_EQ(LayOut(test.type, test.text), test.expected) << test.type << " " << test.flags;
    }
    m_style.flags = LEFT | TOP;
    m_style.position = {5, 7};
    EXPECT_EQ(LayOut(3, u"ab"), "ab@5,7");
    EXPECT_EQ(LayOut(4, u"ab"), "ab@5,7");
    EXPECT_EQ(Read(CreateTextFormatter(4)->SetText("a%\nb", m_style)), "a%b@5,7")
        << "8-bit texts must have no tags";
    EXPECT_EQ(CreateTextFormatter(6), nullptr);
}

TEST_F(Layout, ReadsTags)
{
    const struct {
        const char16_t* text;
        const char* expected;
    } cases[] = {
        {u"100%%", "100%@0,0"},
        {u"%s!", "%!@0,0"},
        {u"%px5%A%ux%B", "A@5,0 B@10,0"},
        {u"%py-3%A%ua%B", "A@0,-3 B@10,0"},
        {u"%usa%ufb", "ab@0,0"},
        {u"50%", "50%@0,0"},
        {u"50% of all", "50 all@0,0"}, // "% of" is read as a tag
        {u"%", "%@0,0"},
        {u"%c", "%c@0,0"},
        {u"", ""},
    };
    for (const auto& test : cases)
        EXPECT_EQ(LayOut(3, test.text), test.expected);

    EXPECT_EQ(LayOut(3, EscapeTags(u"%c 5%%")), "%c 5%%@0,0")
        << "the text must appear as the player typed it";

    m_style.color = 0xFF010101;
    const TextGlyphs glyphs = CreateTextFormatter(3)->SetTextW(u"%cFF00FF00%red%ua% white", m_style);
    EXPECT_EQ(Read(glyphs), "red white@0,0");
    EXPECT_EQ(glyphs.colors[2], 0xFF00FF00);
    EXPECT_EQ(glyphs.colors[3], 0xFF010101);
}

TEST_F(Layout, WrapsWords)
{
    m_style.box = {0, 0, 101, 100};
    g_punctuation = u"!";
    const struct {
        const char16_t* text;
        const char* expected;
    } cases[] = {
        {u"aaaaaa bbbbbb", "aaaaaa@0,0 bbbbbb@0,20"},
        {u"aaaa  bbbbb c", "aaaa@0,0 bbbbb@50,0 c@0,20"},
        {u"aa\n\nb", "aa@0,0 b@0,40"},
        // A word that is too long gets a line of its own. There must be no empty line after it.
        {u"a bbbbbbbbbbbb c", "a@0,0 bbbbbbbbbbbb@0,20 c@0,40"},
        {u"bbbbbbbbbbbb\nc", "bbbbbbbbbbbb@0,0 c@0,20"},
        // A punctuation mark stays with its word.
        {u"aaaaaaa Hi !", "aaaaaaa@0,0 Hi !@0,20"},
        {u"aaaaaaa Hi b", "aaaaaaa@0,0 Hi@80,0 b@0,20"},
    };
    for (const auto& test : cases)
        EXPECT_EQ(LayOut(4, test.text), test.expected);

    // If there is no room for another space, even the narrowest word goes to the next line.
    m_font.AddLetter(u'z', {static_cast<float>('z'), 0, 0, 0, 1, 16, 1, 0});
    m_style.box = {0, 0, 105, 100};
    EXPECT_EQ(LayOut(4, u"aaaaaaaaaa z"), "aaaaaaaaaa@0,0 z@0,20");
    m_style.box = {0, 0, 101, 100};

    // The spaces that are dropped must not shift the colours of the letters.
    const TextGlyphs glyphs = CreateTextFormatter(4)->SetTextW(u"aa bb cc %cFF00FF00%d%uc%e", m_style);
    EXPECT_EQ(glyphs.colors[6], 0xFF00FF00);
    EXPECT_EQ(glyphs.colors[7], 0xFFFFFFFF);

    // A word that is wider than the box is centred too, so it begins to the left of the box.
    m_style.flags = CENTRED | MIDDLE;
    EXPECT_EQ(LayOut(4, u"bbbbbbbbbbbb"), "bbbbbbbbbbbb@-9,42");
}

TEST_F(Layout, CutsLongTextsIntoPages)
{
    m_style.box = {0, 10, 101, 50};
    m_style.flags = LEFT | MIDDLE;
    const char16_t* text = u"a\nb\nc\n\nd";
    const struct {
        int page;
        const char* expected;
    } cases[] = {{0, "a@0,10 b@0,30"}, {1, "c@0,10"}, {2, "d@0,10"}, {3, ""}};
    for (const auto& test : cases) {
        m_style.page = test.page;
        const TextGlyphs glyphs = CreateTextFormatter(4)->SetTextW(text, m_style);
        EXPECT_EQ(Read(glyphs), test.expected) << test.page;
        EXPECT_EQ(glyphs.lastPage, 2);
    }
    // A text that fits on one page must have the same position as without pages.
    m_style.page = -1;
    const std::string centred = LayOut(4, u"a");
    m_style.page = 0;
    EXPECT_EQ(LayOut(4, u"a"), centred);
    EXPECT_NE(centred, "a@0,10");
    // Each page shows a line, even if the box is too low for one.
    m_style.box = {0, 10, 101, 15};
    m_style.page = 1;
    EXPECT_EQ(LayOut(4, u"a\nb\nc"), "b@0,10");
}

TEST_F(Layout, BreaksBetweenAnyCharactersWhereALanguageHasNoWords)
{
    StubApplication application;
    application.SetLanguage("ja");
    m_style.box = {0, 0, 41, 100};
    g_punctuation = u".,";
    const struct {
        const char16_t* text;
        const char* expected;
    } cases[] = {
        {u"abcdefg", "abcd@0,0 efg@0,20"},
        {u"ab\ncd", "ab@0,0 cd@0,20"},
        // A line shouldn't begin with a punctuation mark, so the letter before it goes to the next line too.
        {u"abcd.e", "abc@0,0 d.e@0,20"},
        {u"abc.,e", "ab@0,0 c.,e@0,20"},
        // In a language without spaces between words, characters that the font doesn't contain are left out.
        {u"ab\u3042cd", "abcd@0,0"},
    };
    for (const auto& test : cases)
        EXPECT_EQ(LayOut(4, test.text), test.expected);
    // The box is narrower than any letter.
    m_style.box = {0, 0, 5, 100};
    EXPECT_EQ(LayOut(4, u"a.b"), "a.@0,0 b@0,20");
}

TEST_F(Layout, ShowsMissingLettersAsBoxes)
{
    const TextGlyphs glyphs = CreateTextFormatter(3)->SetTextW(u"a\u3042b", m_style);
    ASSERT_EQ(glyphs.GetCount(), 3);
    EXPECT_EQ(glyphs.quads[1].texture, -1);
    EXPECT_EQ(glyphs.rects[1].GetMin(), math::vector2(12, 0));
    EXPECT_EQ(glyphs.rects[1].GetMax(), math::vector2(18, 10));
    EXPECT_EQ(glyphs.rects[2].left, 21);
}
} // namespace
