/*
 * Drives the walkthrough from the menus and checks which panels and lines appear. SetUp loads a
 * small script into the krWalkthrough singleton, and the tests then reach a spread by its chapter,
 * by the stored Walkthrough_LastPage or by calling ShowSpread. Spreads count from 0 and hold two
 * records each.
 */
#include "shell/MenuTest.h"

#include "shell/menus/krWalkthrough.h"

namespace {
constexpr const char* CONTENTS = "Walkthrough_Contents";
constexpr const char* SPREAD = "Walkthrough_Screens";

// Tests a walkthrough with five records, which fill three double pages.
class WalkthroughTest : public MenuTest
{
protected:
    void SetUp() override
    {
        MenuTest::SetUp();
        // The contents end where their first title, Gate, comes again. From there, a title starts
        // its section, so House begins with picture 004 and Cellar stays without records.
        Load("Gate\nHouse\nCellar\nGate\n## picture 001\none\nmore\n## picture 002\ntwo\n"
             "## picture 003\nthree\nHouse\n## picture 004\nfour\n## picture 005\nfive\n");
    }

    void Load(std::string_view text)
    {
        std::string bytes;
        // The zero byte after each letter makes UTF-16 with the low byte first, which is right for
        // ASCII text only.
        for (const char letter : text)
            bytes += {letter, '\0'};
        WriteFile(TempPath("walkthrough.txt"), bytes);
        krWalkthrough::Instance().Load(TempPath("walkthrough.txt"));
    }

    void Open()
    {
        // With the start page marked as shown, the click leads straight to a spread or the
        // contents.
        Set("Walkthrough_StartPage_Shown", 1);
        ClickButton("MainMenu", "Walkthrough");
    }

    static std::multiset<std::string> ReadSpread()
    {
        // Equal lines are kept, but the order in which the nodes are found doesn't matter.
        std::multiset<std::string> lines;
        if (const PaneObject* spread = FindPanel(SPREAD))
            for (const Model* line : spread->FindChildren<Model>("Record_*"))
                lines.insert(WideToUtf8(line->GetText()));
        return lines;
    }
};

using testing::UnorderedElementsAre;

TEST_F(WalkthroughTest, ItsPagesCanBeTurnedAndItOpensAtTheLastOne)
{
    ClickButton("MainMenu", "Walkthrough");
    Dismiss("Walkthrough_Start");
    EXPECT_EQ(Read("Chapter_1"), "House");
    // House starts at record index 3, and 3 / 2 = 1, so spread 1 opens, which also shows the end
    // of Gate.
    ClickButton(CONTENTS, "Chapter_1");
    EXPECT_FALSE(FindPanel(CONTENTS));
    EXPECT_THAT(ReadSpread(), UnorderedElementsAre("three", "four"));

    ClickButton(SPREAD, "Prev");
    EXPECT_THAT(ReadSpread(), UnorderedElementsAre("one", "more", "two"));
    EXPECT_FALSE(IsOffered(SPREAD, "Prev"));
    ClickButton(SPREAD, "Next");
    ClickButton(SPREAD, "Next");
    EXPECT_THAT(ReadSpread(), UnorderedElementsAre("five"));
    EXPECT_FALSE(IsOffered(SPREAD, "Next"));
    Dismiss(SPREAD);

    // Spread 2 must be remembered across the restart, until Chapters resets it to -1.
    Restart();
    ClickButton("MainMenu", "Walkthrough");
    EXPECT_FALSE(FindPanel("Walkthrough_Start"));
    EXPECT_THAT(ReadSpread(), UnorderedElementsAre("five"));
    ClickButton(SPREAD, "Chapters");
    EXPECT_TRUE(FindPanel(CONTENTS));
    EXPECT_EQ(Get("Walkthrough_LastPage"), -1);
}

TEST_F(WalkthroughTest, ALineMayBeTheIdOfAText)
{
    PanelManager::Instance().SetText("ID_GUIDE_TEST", u"Tap it");
    Load("Gate\nGate\n## picture 001\n$ID_GUIDE_TEST\n");
    krWalkthrough::Instance().ShowSpread(0);
    EXPECT_THAT(ReadSpread(), UnorderedElementsAre("Tap it"));
}

TEST_F(WalkthroughTest, ItsPagesTurnWithoutAPlayerToo)
{
    Profile::Instance().DeleteCurrentProfile();
    krWalkthrough::Instance().ShowSpread(1);
    ClickButton(SPREAD, "Next");
    EXPECT_THAT(ReadSpread(), UnorderedElementsAre("five"));
}

TEST_F(WalkthroughTest, OnlyAnExistingPictureCanBeEnlarged)
{
    Set("Walkthrough_LastPage", 1);
    Open();
    // Spread 2 has only record five, so its second place has no picture to enlarge.
    ClickButton(SPREAD, "Next");
    Control<PanelControlButton>(SPREAD, "screen_2").Press();
    EXPECT_FALSE(FindPanel("Walkthrough_ScreenBig"));
    Control<PanelControlButton>(SPREAD, "screen_1").Press();
    EXPECT_EQ(Control("Walkthrough_ScreenBig", "screen").GetDescriptor()->sprites.at(0).texture,
              "walkthrough/screens/dusk-hollow-one005.jpg");
}

TEST_F(WalkthroughTest, AMissingPageOpensTheContents)
{
    // The last spread is 2, so 3 leads to the contents. Chapter_2 is Cellar, which has no page to
    // open.
    Set("Walkthrough_LastPage", 3);
    Open();
    ClickButton(CONTENTS, "Chapter_2");
    EXPECT_TRUE(FindPanel(CONTENTS));
    EXPECT_FALSE(FindPanel(SPREAD));
}

TEST_F(WalkthroughTest, TheGameWaitsWhileItIsRead)
{
    SkipIntroduction();
    Set("Walkthrough_StartPage_Shown", 1);
    GoTo("Hall");
    PanelManager::Instance().AddPanel("Pause");
    ClickButton("Pause", "Walkthrough");
    ClickButton(CONTENTS, "Chapter_0");
    RunSeconds(1);
    EXPECT_TRUE(App::IsPaused());
    Dismiss(SPREAD);
    EXPECT_FALSE(App::IsPaused());
}
} // namespace
