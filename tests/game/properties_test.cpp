/*
 * Fills properties from an XML file or through setters and checks what the typed getters make of
 * them. A text is converted by whichever getter reads it, whereas a number answers just the getter
 * of its own type and the others give their defaults.
 */
#include "game/GameProperties.h"
#include "support/Examples.h"
#include "support/GameTest.h"

namespace {
using Properties = GameTest;

TEST_F(Properties, TheExampleOfTheDocumentationIsRead)
{
    Start();
    // Taking the text from the documentation itself makes this test fail if the example and the
    // loader drift apart.
    WriteFile(TempPath("properties.xml"), GetExamples("property", "players.md").at(0));
    GameProperties& properties = GameProperties::Instance();
    properties.LoadFile(TempPath("properties.xml"));
    EXPECT_EQ(properties.GetInt("HOHighLight_MaxShowCases"), 6);
    EXPECT_EQ(properties.GetFloat("HOHighLight_Delay"), 2.5f);
    EXPECT_STREQ(properties.GetString("Figures_item1_name"), "Nurse");
}

TEST_F(Properties, ADamagedDocumentIsLogged)
{
    Start();
    // The property element is left open, so the closing Root tag does not match.
    WriteFile(TempPath("properties.xml"), "<Root>\n<property name='a' value='1'>\n</Root>");
    GameProperties::Instance().LoadFile(TempPath("properties.xml"));
    EXPECT_TRUE(HasLogged("properties.xml (line "));
}

TEST_F(Properties, ATextIsReadAsTheNumberAtItsStart)
{
    const struct {
        const char* text;
        int whole;
        float fraction;
        // Colours take their base from the prefix, so "010" is 8 and "0x10" is 16, while GetInt
        // reads decimal and gives 10 and 0. A negative text wraps: -3 becomes 0xFFFFFFFD.
        std::uint32_t color;
    } cases[] = {
        {" +12.5px", 12, 12.5f, 12}, {"-3", -3, -3, 0xFFFFFFFD}, {"010", 10, 10, 8},
        {"0x10", 0, 0, 16},          {"none", 0, 0, 0},          {"", 0, 0, 0},
        {nullptr, 0, 0, 0},
    };
    GameProperties properties;
    for (const auto& each : cases) {
        properties.SetString("a", each.text);
        EXPECT_EQ(properties.GetInt("a"), each.whole);
        EXPECT_EQ(properties.GetFloat("a"), each.fraction);
        EXPECT_EQ(properties.GetColor("a"), each.color);
        EXPECT_STREQ(properties.GetString("a"), each.text);
        // Even a null text counts as a string, although GetString then returns null.
        EXPECT_TRUE(properties.HasString("a"));
    }
}

TEST_F(Properties, ASetterAlsoChangesTheType)
{
    GameProperties properties;
    const auto read = [&] {
        return std::tuple(properties.GetInt("a"), properties.GetFloat("a"), properties.GetColor("a"),
                          properties.HasString("a"));
    };
    EXPECT_EQ(read(), std::tuple(-1, -1.0f, 0xFFFFFFFF, false));
    properties.SetString("a", "1");
    properties.SetInt("a", 2);
    // The text "1" is gone: GetFloat falls back to -1 and does not convert the 2 either.
    EXPECT_EQ(read(), std::tuple(2, -1.0f, 0xFFFFFFFF, false));
    EXPECT_EQ(properties.GetString("a"), nullptr);
    properties.SetFloat("a", 3);
    EXPECT_EQ(read(), std::tuple(-1, 3.0f, 0xFFFFFFFF, false));
    properties.SetColor("a", 4);
    EXPECT_EQ(read(), std::tuple(-1, -1.0f, 4u, false));
}
} // namespace
