#include "shell/MenuTest.h"

#include "adventure/inventory/advInventory.h"
#include "game/achievements/AchievementManager.h"
#include "scene/sprites/SpriteText.h"
#include "shell/krUnique.h"
#include "shell/menus/MainMenu.h"
#include "ui/controls/PanelControlEditBox.h"

namespace {
class PlayersTest : public MenuTest
{
protected:
    // Creates a player for each name. For each player, the value "who" is the player's index. The last player
    // becomes the current one.
    void MakePlayers(const std::vector<std::u16string>& names)
    {
        Profile& profile = Profile::Instance();
        for (const std::u16string& name : names) {
            if (Get("game_profile_created") > 0)
                profile.CreateProfile(name);
            else
                profile.RenameProfile(name);
            SkipIntroduction();
            Set("who", profile.GetCurrentIndex());
        }
        UpdateMainMenu();
    }

    void Select(int row)
    {
        ClickButton("MainMenu", "Profile");
        ClickButton("SelProfile", "Name" + std::to_string(row));
        ClickButton("SelProfile", "Ok");
    }

    void DeleteInRow(int row)
    {
        ClickButton("SelProfile", "DeleteQuestion" + std::to_string(row));
        ClickButton("Profile_Delete", "DeleteOK");
        RunSeconds(0.5f);
    }
};

TEST_F(PlayersTest, EachPlayerHasTheirOwnGame)
{
    MakePlayers({u"Ann"});
    GoTo("Attic");
    advInventory::Instance().AddItem("key", false);
    krUnique::Current()->SetStringMap({{"b", "2"}, {"a", "1"}});
    OpenMenuAnew();

    ClickButton("MainMenu", "Profile");
    ClickButton("SelProfile", "New");
    EnterName(u"Ben");
    EXPECT_EQ(advInventory::Instance().GetItemCount(), 0);
    ASSERT_TRUE(RunUntil([] { return GetPlace() == "Intro_room"; }, 20));

    Restart();
    EXPECT_EQ(Read("PlayerName"), "Ben");
    ClickButton("MainMenu", "Profile");
    ClickButton("SelProfile", "Name0");
    ClickButton("SelProfile", "Ok");
    EXPECT_EQ(Read("PlayerName"), "Ann");
    EXPECT_TRUE(advInventory::Instance().IsItemComplete("key"));
    EXPECT_EQ(krUnique::Current()->GetStringMap(), (krUnique::StringMap{{"a", "1"}, {"b", "2"}}));
    ClickButton("MainMenu", "Start");
    EXPECT_TRUE(RunUntil([] { return GetPlace() == "Lodge_Attic"; }));

    Game().ResetProfile();
    EXPECT_FALSE(krUnique::Current()->HasResumeLocation());
    EXPECT_THAT(krUnique::Current()->GetStringMap(), testing::IsEmpty());
    EXPECT_EQ(advInventory::Instance().GetItemCount(), 0);
}

TEST_F(PlayersTest, AnotherPlayersAchievementShowsNoNotification)
{
    MakePlayers({u"Ann", u"Ben"});
    AchievementManager::Instance().Unlock("Fact", -1, true);
    Select(1);
    EXPECT_TRUE(FindPanel("AchievementNotification"));
    Select(0);
    EXPECT_FALSE(FindPanel("AchievementNotification"));
}

TEST_F(PlayersTest, WhenOnePlayerQuitsAllHaveLeftTheGame)
{
    MakePlayers({u"Ann", u"Ben", u"Cid"});
    for (const int player : {0, 1, 2}) {
        Select(player);
        Set("GameStarted", 1);
    }
    Select(0);
    EXPECT_LT(Get("Game_Quit"), 1) << "Ann has only let the others play";
    Select(2);
    Restart();
    Select(0);
    EXPECT_EQ(Get("Game_Quit"), 1);
    // When Cid is deleted, the game loads Ben.
    ClickButton("MainMenu", "Profile");
    ClickButton("SelProfile", "Name2");
    DeleteInRow(2);
    ASSERT_EQ(Get("who"), 1);
    EXPECT_EQ(Get("Game_Quit"), 1);
}

TEST_F(PlayersTest, APlayerWhoIsOnlyMarkedInTheListAlsoLeavesTheGame)
{
    MakePlayers({u"Ann", u"Ben"});
    for (const int player : {0, 1}) {
        Select(player);
        Set("GameStarted", 1);
    }
    Select(0);
    ClickButton("MainMenu", "Profile");
    ClickButton("SelProfile", "Name1");
    Restart();
    EXPECT_EQ(Get("who"), 1);
    EXPECT_EQ(Get("Game_Quit"), 1);
    Select(0);
    EXPECT_EQ(Get("who"), 0);
    EXPECT_EQ(Get("Game_Quit"), 1);
}

TEST_F(PlayersTest, ATakenNameIsRefusedAndCancellingKeepsTheSelectedPlayer)
{
    MakePlayers({u"Ann", u"Ben"});
    ClickButton("MainMenu", "Profile");
    ClickButton("SelProfile", "Name0");
    ClickButton("SelProfile", "New");
    EnterName(u"BEN ");
    Dismiss("ProfileExist");
    Dismiss("GameMode");
    EXPECT_EQ(Profile::Instance().GetProfileCount(), 2);
    EXPECT_EQ(Read("PlayerName"), "Ann");
    EXPECT_EQ(Get("who"), 0);
}

TEST_F(PlayersTest, ThePlayerCanKeepTheSuggestedName)
{
    ClickButton("MainMenu", "Start");
    const std::u16string name = *Profile::Instance().GetCurrentName();
    EnterName(u"");
    EXPECT_TRUE(RunUntil([] { return GetPlace() == "Intro_room"; }, 20));
    EXPECT_EQ(*Profile::Instance().GetCurrentName(), name);
    EXPECT_EQ(Get("game_profile_created"), 1);
}

TEST_F(PlayersTest, ThePlayerCanChangeTheLetterCaseOfTheSuggestedName)
{
    ASSERT_EQ(*Profile::Instance().GetCurrentName(), u"Player1");
    ClickButton("MainMenu", "Start");
    EnterName(u"player1");
    EXPECT_FALSE(FindPanel("ProfileExist"));
    EXPECT_EQ(*Profile::Instance().GetCurrentName(), u"player1");
}

TEST_F(PlayersTest, SevenPlayersAreTheMaximumAndOnlyTheSelectedOneCanBeDeleted)
{
    MakePlayers({u"A", u"B", u"C", u"D", u"E", u"F", u"G"});
    ClickButton("MainMenu", "Profile");
    EXPECT_FALSE(IsOffered("SelProfile", "New"));
    ClickButton("SelProfile", "Name2");
    for (int row = 0; row < 7; ++row)
        EXPECT_EQ(IsOffered("SelProfile", "DeleteQuestion" + std::to_string(row)), row == 2) << row;

    ClickButton("SelProfile", "DeleteQuestion2");
    EXPECT_EQ(Control("Profile_Delete", "TextProf").GetText(), u"C");
    Dismiss("Profile_Delete");
    EXPECT_EQ(Profile::Instance().GetProfileCount(), 7);
    DeleteInRow(2);
    EXPECT_TRUE(IsOffered("SelProfile", "New"));
    EXPECT_EQ(Read("Name2"), "3 D");
    EXPECT_EQ(Read("PlayerName"), "D");
    EXPECT_EQ(Get("who"), 3);
}

class LastPlayerTest : public PlayersTest, public testing::WithParamInterface<const char*>
{
};

TEST_P(LastPlayerTest, ANewPlayerCanBeginAfterTheLastOneIsDeleted)
{
    MakePlayers({u"Ann"});
    ClickButton("MainMenu", "Profile");
    DeleteInRow(0);
    EXPECT_EQ(Read("PlayerName"), "");
    ClickButton("SelProfile", GetParam());
    Dismiss("GameMode");
    ClickButton("MainMenu", "Start");
    EnterName(u"Ann");
    WaitForFilm("Main_Intro_Full_Part1");
    EXPECT_EQ(Profile::Instance().GetProfileCount(), 1);
    EXPECT_EQ(Get("who"), -1);
}
INSTANTIATE_TEST_SUITE_P(LeftBy, LastPlayerTest, testing::Values("New", "Ok"));

// Uses graphics, because text is only laid out with fonts, and fonts need their textures.
class NamesTest : public PlayersTest
{
protected:
    void SetUp() override { StartShell({.pictures = true, .width = 320, .height = 180}); }

    static void ExpectInside(Model& label, int letters)
    {
        math::rect text;
        label.GetTextSprite()->GetTextureRect(text);
        EXPECT_LE(text.GetWidth(), label.GetLocalRect().GetWidth()) << label.GetName();
        EXPECT_EQ(label.GetTextSprite()->GetGlyphCount(), letters) << label.GetName();
    }
};

TEST_F(NamesTest, TypedNamesAlwaysFitAndInvalidLettersAreRefused)
{
    ClickButton("MainMenu", "Start");
    RunFrames(4, 0.5f);
    auto& box = Control<PanelControlEditBox>("GameMode", "TextProf");
    Type(u"%$/\\Zoé Жук-1");
    EXPECT_EQ(box.GetText(), u"Zoé -1");
    box.Clear();
    Type(std::u16string(40, u'Œ'));
    const std::u16string longest = box.GetText();
    ExpectInside(box, static_cast<int>(longest.size()) + 1);
    PressKey(27);

    // The second name can't be typed here, but a player's file from elsewhere may contain it.
    for (const std::u16string& name : {longest, std::u16string(u"$ID_OK%c%/")}) {
        const int letters = static_cast<int>(name.size());
        MakePlayers({name});
        ExpectInside(Control("MainMenu", "PlayerName"), letters);
        for (const char* panel : {"SelProfile", "Profile_Delete"})
            PanelManager::Instance().AddPanel(panel);
        ExpectInside(Control("SelProfile", "Name" + std::to_string(Get("who"))), letters + 2);
        ExpectInside(Control("Profile_Delete", "TextProf"), letters);
        for (const char* panel : {"SelProfile", "Profile_Delete"})
            FindPanel(panel)->Release();
    }
}
} // namespace
