// Tests the profile in a running game: the values that the engine stores there, and the list of players on a
// panel.
#include "audio/MusicManager.h"
#include "audio/MusicThemePlayer.h"
#include "audio/SoundManager.h"
#include "game/GameProperties.h"
#include "game/profile/Profile.h"
#include "loading/file.h"
#include "platform/System.h"
#include "render/Gfx.h"
#include "scene/Stage.h"
#include "scene/sprites/SpriteText.h"
#include "shell/krApplication.h"
#include "ui/CollectionOfItems.h"
#include "ui/PanelTest.h"

#include <csignal>

#include <sys/wait.h>
#include <unistd.h>

namespace {
// Runs the profile inside the application, with a panel for the list of players: two buttons that
// turn the pages, and three slots for names.
class ProfileInGame : public PanelTest
{
protected:
    static Profile& Players() { return Profile::Instance(); }

    void OpenList()
    {
        std::string controls =
            R"(<PanelControl type="Button" name="Next"/><PanelControl type="Button" name="Prev"/>)";
        for (int i = 0; i < 3; ++i)
            controls +=
                R"(<PanelControl type="Button" mdl_idx="box" name="Name)" + std::to_string(i) + "\"/>";
        // The panel has to be open before its controls can be found and bound, and the list is
        // filled last, when the slots are known.
        Open("List", controls);
        Players().SetListColours(0xFFFFFFFF, 0xFF808080);
        Players().BindListControls(Control("Next"), Control("Prev"), 3);
        for (int i = 0; i < 3; ++i)
            Players().BindNameSlot(i, Control("Name" + std::to_string(i)));
        Players().RefreshList(true);
    }
    static PanelControl* Control(const std::string& name) { return FindControl<PanelControl>(name); }
    // Returns the enabled controls in the order of this loop, with a space after each, such as
    // "Prev Name0 ".
    static std::string GetEnabled()
    {
        std::string names;
        for (const std::string name : {"Prev", "Name0", "Name1", "Name2", "Next"})
            names += Control(name)->IsEnabled() ? name + " " : "";
        return names;
    }
};

TEST_F(ProfileInGame, QuittingSavesThePlayerAndTheOptions)
{
    ASSERT_EQ(*Players().GetCurrentName(), u"Player1");
    EXPECT_EQ(Players().GetCommonPath(), Application::Current()->GetAppDataPath() + "/Profiles/common.dat");
    const auto setOptions = [](float sound, float music, bool on) {
        SoundManager::Instance().SetSoundVolume(sound);
        MusicManager::Instance().SetVolume(music);
        Gfx::Instance().SetFullScreen(on);
        Stage::Instance().SetSystemCursor(on);
    };
    setOptions(0.25f, 0.75f, true);
    Players().SetGlobalInt("mark", 1);
    // The test doesn't call Save() itself, so what is found later must have been stored by
    // quitting.
    Application::Current()->Quit();

    // Opposite values, so that the checks below can only pass if the stored options are applied
    // again.
    setOptions(1, 1, false);
    Profile::Destroy();
    Application::Current()->InitializeProfile();
    EXPECT_EQ(Players().GetGlobalInt("mark"), 1);
    EXPECT_EQ(SoundManager::Instance().GetSoundVolume(), 0.25f);
    EXPECT_EQ(MusicManager::Instance().GetVolume(), 0.75f);
    EXPECT_FALSE(Gfx::Instance().IsWindowed());
    EXPECT_FALSE(Application::Current()->IsWindowed());
    EXPECT_TRUE(Stage::Instance().IsSystemCursor());
}

TEST_F(ProfileInGame, CollectionsAndMusicBelongToThePlayer)
{
    GameProperties::Instance().SetInt("Dolls_num_items", 1);
    GameProperties::Instance().SetString("Dolls_item1_name", "Anna");
    CollectionOfItems dolls;
    dolls.Init("Dolls");
    dolls.AddItem("Anna");
    MusicThemePlayer::Instance().Remember("track", 2);
    EXPECT_EQ(Players().GetGlobalInt("Dolls_Anna_added"), 1);
    EXPECT_EQ(Players().GetLocalInt("track", "MusicTheme"), 2);

    // The same two objects are asked again after the change of players. They must answer from the
    // current player's values and not from something that they keep themselves.
    Players().CreateDefaultProfile();
    EXPECT_FALSE(dolls.HasItem("Anna"));
    EXPECT_EQ(MusicThemePlayer::Instance().Recall("track"), -1);
    Players().SelectProfile(0);
    EXPECT_TRUE(dolls.HasItem("Anna"));
    EXPECT_EQ(MusicThemePlayer::Instance().Recall("track"), 2);
}

TEST_F(ProfileInGame, TheListOfPlayersHasPages)
{
    for (const char16_t* name : {u"b", u"c", u"100%"})
        Players().CreateProfile(name);
    OpenList();
    // There are four players with Player1, and three fit on a page. The newest is current, so the
    // list opens on the second page, where one slot is used and no page follows.
    EXPECT_EQ(GetEnabled(), "Prev Name0 ");
    // The number counts through the whole list, not through the page, and the percent sign of the
    // name is doubled.
    EXPECT_EQ(Control("Name0")->GetText(), u"4 100%%");
    EXPECT_EQ(Control("Name0")->GetTextSprite()->GetColor(), 0xFFFFFFFF);
    EXPECT_EQ(Control("Name1")->GetText(), u"");

    // There is no page after this one, so NextPage() must do nothing. If it counted on, PrevPage()
    // would lead back to the second page instead of the first.
    Players().NextPage();
    Players().PrevPage();
    // With false, the list stays on the page that was turned to, although the current player is on
    // the other. Player 1 therefore has the second colour.
    Players().RefreshList(false);
    EXPECT_EQ(GetEnabled(), "Name0 Name1 Name2 Next ");
    EXPECT_EQ(Control("Name0")->GetTextSprite()->GetColor(), 0xFF808080);

    // Deleting the last player gives a result other than DELETED, which ends the loop with an
    // empty list.
    while (Players().DeleteCurrentProfile() == Profile::DELETED) {
    }
    Players().RefreshList(true);
    EXPECT_EQ(GetEnabled(), "");
}

TEST_F(ProfileInGame, ASelectedSlotNeverGetsTheLoadedPlayersGame)
{
    Players().SetGlobalInt("mark", 1);
    for (const char16_t* name : {u"b", u"c"})
        Players().CreateProfile(name);
    OpenList();
    Players().SetGlobalInt("mark", 3);
    Players().SelectSlot(Control("Name0"));
    // The loaded game was that of "c", with mark 3, until the slot was selected. Saving or
    // renaming now must work on the first player's own game, with mark 1.
    EXPECT_TRUE(Players().Save());
    EXPECT_TRUE(Players().RenameProfile(u"a"));
    EXPECT_EQ(Players().GetGlobalInt("mark"), 1);

    Players().SetGlobalInt("mark", 11);
    Players().SelectSlot(Control("Name1"));
    // Deletes "b", the player of the selected slot. The next one, "c", becomes current with its
    // mark 3, and the 11 must have gone to the first player.
    Players().DeleteCurrentProfile();
    EXPECT_EQ(Players().GetGlobalInt("mark"), 3);
    Players().SelectProfile(0);
    EXPECT_EQ(Players().GetGlobalInt("mark"), 11);
}

using SecondCopy = GameTest;

// The path of the player's folder can be very long.
TEST_F(ProfileInGame, TheNameOfTheLogIsNotCutOff)
{
    const char* base = std::getenv("XDG_DATA_HOME");
    // Copied at once, because setenv can change the text that getenv points to.
    const std::string before = base ? base : "";
    std::string folder = TempPath("");
    // Adds folders of 99 letters, since a single name in a path may not be much longer than that
    // on common file systems.
    while (folder.size() < 600)
        folder += std::string(99, 'x') + "/";
    setenv("XDG_DATA_HOME", folder.c_str(), 1);
    EXPECT_TRUE(GetPlatform().PreInitialize());
    EXPECT_THAT(Application::Current()->GetLogFile(),
                testing::EndsWith("/" + Application::Current()->GetAppName() + "_log.txt"));
    setenv("XDG_DATA_HOME", before.c_str(), 1);
}

TEST_F(SecondCopy, QuitsBeforeItOpensThePlayersFiles)
{
    const PCApplication::Product product{"Game", "Game", "House"};
    const std::string folder = GetAppDataFolder(product.publisher, product.title);
    // This process plays the first copy and holds the lock while the child tries to start.
    ASSERT_TRUE(System::LockInstance(folder + "/lock"));
    const pid_t second = fork();
    if (second == 0) {
        App::SetGraphics(false);
        PCApplication platform(product);
        krApplication& game = krApplication::Instance();
        game.SetPlatformApplication(&platform);
        const bool started = game.Initialize();
        game.Quit();
        // _exit keeps the child from running on into the rest of the tests. The 7 reports a
        // refused start, and differs from the 0 of a successful one.
        _exit(started ? 0 : 7);
    }
    int status = 0;
    waitpid(second, &status, 0);
    EXPECT_EQ(WEXITSTATUS(status), 7);
    EXPECT_FALSE(System::Exists(folder + "/Profiles"));
}
} // namespace
