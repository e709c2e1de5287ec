/*
 * Checks how text files are read, looked up and expanded, and which letters may be typed in names.
 * Most tests write a small UTF-16 file, load it through the PanelManager and query it by key. The
 * last test instead starts the game and compares its alphabet with the letters in a font.
 */
#include "PanelTest.h"

#include "core/RunSettings.h"
#include "text/FontTable.h"
#include "text/LocalizedText.h"
#include "text/gfxFont.h"

namespace {
// Writes the low byte of each unit first, so the mark 0xFEFF becomes the bytes FF FE. No mark is
// added here; tests that need one put it in the text.
std::string Utf16(const std::u16string& text)
{
    std::string bytes;
    for (char16_t c : text) {
        bytes += static_cast<char>(c & 0xFF);
        bytes += static_cast<char>(c >> 8);
    }
    return bytes;
}

class TextsTest : public PanelTest
{
protected:
    bool Load(const std::u16string& text)
    {
        WriteFile(TempPath("texts"), Utf16(text));
        return PanelManager::Instance().LoadTexts(TempPath("texts"));
    }
};
} // namespace

TEST_F(TextsTest, AreReadLineByLine)
{
    // Covers the line rules: blank lines are skipped, only the first semicolon separates, "|"
    // becomes a line break, a tab at the end is dropped, and a later entry replaces an earlier
    // one. A key without a semicolon gets an empty text.
    ASSERT_TRUE(Load(u"\xFEFF"
                     u"ID_A;Hello\r\n\n"
                     u"ID_B;x;y|z\t\n"
                     u"ID_A;Bye\n"
                     u"ID_NONE\n"
                     u"ID_LAST;Ende"));
    struct Case {
        const char* key;
        const char16_t* text;
    };
    PanelManager& panels = PanelManager::Instance();
    // A missing key is returned as its own text, one character for each byte: the UTF-8 bytes C3
    // A9 of "é" become "Ã" and "©".
    for (const Case& c : {Case{"ID_A", u"Bye"},
                          {"ID_B", u"x;y\nz"},
                          {"ID_NONE", u""},
                          {"ID_LAST", u"Ende"},
                          {"ID_é", u"ID_Ã©"}})
        EXPECT_EQ(panels.GetText(c.key), c.text) << c.key;
    EXPECT_TRUE(panels.HasText("ID_NONE"));
    EXPECT_FALSE(panels.HasText(""));
    EXPECT_EQ(*FindLocalizedText("ID_A"), u"Bye");
    EXPECT_EQ(FindLocalizedText("ID_C"), nullptr);
    // The first missing text must stay valid when the second one is requested.
    const std::u16string& first = panels.GetText("ID_X");
    const std::u16string& second = panels.GetText("ID_Y");
    EXPECT_EQ(first + second, u"ID_XID_Y");
    // A second load is refused and leaves the loaded texts as they were.
    EXPECT_FALSE(Load(u"\xFEFFID_A;Third\n"));
    EXPECT_EQ(panels.GetText("ID_A"), u"Bye");
}

TEST_F(TextsTest, MayHaveVariantsForTouchScreens)
{
    GetRunSettings().touchScreen = 1;
    // The touch variant wins although the plain entry comes later in the file.
    ASSERT_TRUE(Load(u"\xFEFFID_A_TOUCH;Tap\nID_A;Click\nID_B;Look\n"));
    EXPECT_EQ(PanelManager::Instance().GetText("ID_A"), u"Tap");
    EXPECT_EQ(PanelManager::Instance().GetText("ID_B"), u"Look");
}

TEST_F(TextsTest, WithoutAByteOrderMarkAreRefused)
{
    EXPECT_FALSE(Load(u"ID_A;x\n"));
    EXPECT_FALSE(Load(u""));
    EXPECT_FALSE(PanelManager::Instance().LoadTexts("data/none.txt"));
    EXPECT_FALSE(PanelManager::Instance().HasText("ID_A"));
}

TEST_F(TextsTest, MayContainOtherTexts)
{
    // In ID_3, the "$$" closes one name and opens the next, so it isn't read as a dollar sign as
    // in ID_2. An unknown name is replaced by its key, and an unclosed one loses only its "$".
    ASSERT_TRUE(Load(u"\xFEFFID_X;ex\nID_1;a $ID_X$ b\nID_2;5$$\nID_3;$ID_Q$$ID_X$!\nID_4;a $ID_X\n"));
    PanelManager& panels = PanelManager::Instance();
    EXPECT_EQ(panels.GetTextExpanded("ID_1"), u"a ex b");
    EXPECT_EQ(panels.GetTextExpanded("ID_2"), u"5$");
    EXPECT_EQ(panels.GetTextExpanded("ID_3"), u"ID_Qex!");
    EXPECT_EQ(panels.GetTextExpanded("ID_4"), u"a ID_X");
    EXPECT_EQ(panels.GetTextExpanded(""), u"");
}

TEST_F(TextsTest, SetTheLettersThatAreAllowedInNames)
{
    PanelManager& panels = PanelManager::Instance();
    EXPECT_FALSE(panels.IsAlphabetChar(u'_'));
    panels.SetText("ID_ALPHABET", u"ß-");
    EXPECT_TRUE(HasLogged("can't find localization:ID_ALPHABET"));
    // The loop also visits the literal's closing zero, which must not count as a letter.
    for (char16_t c : u"azAZ09ß-")
        EXPECT_EQ(panels.IsAlphabetChar(c), c != 0);
    EXPECT_FALSE(panels.IsAlphabetChar(u'!'));
}

// Players must be able to type their name in their own language.
TEST_F(GameTest, EveryLetterOfTheFontsCanBeTyped)
{
    StartGame(false);
    ASSERT_TRUE(RunUntil([] { return PanelManager::Instance().FindPanel("MainMenu") != nullptr; }, 60));
    gfxFont* font = FontTable::Instance().GetFont(FontTable::Instance().FindFont("head"));
    ASSERT_TRUE(font);
    int letters = 0;
    for (char16_t c = u'À'; c < 0x180; ++c) {
        // The signs × and ÷ lie among the letters of this range but aren't letters themselves.
        if (c == u'×' || c == u'÷' || !font->FindLetter(c))
            continue;
        ++letters;
        EXPECT_TRUE(PanelManager::Instance().IsAlphabetChar(c)) << static_cast<int>(c);
    }
    // Without this check, a font that has none of these letters would pass.
    EXPECT_GT(letters, 30);
}
