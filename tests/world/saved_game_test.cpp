// Loads the saved games of two players from tests/data/players/. Never replace these files: players with old
// saved games must be able to continue. docs/players.md explains how to save something new without changing
// the format.
#include "adventure/inventory/advInventory.h"
#include "audio/MusicManager.h"
#include "audio/SoundManager.h"
#include "game/achievements/AchievementManager.h"
#include "render/Gfx.h"
#include "scene/Stage.h"
#include "shell/diary/krDiary.h"
#include "shell/diary/krFacts.h"
#include "shell/krApplication.h"
#include "shell/krCommon.h"
#include "ui/CollectionOfItems.h"
#include "ui/PanelManager.h"
#include "world/sisters/SistersTest.h"

#include <filesystem>

namespace {
namespace fs = std::filesystem;
using testing::ElementsAre;

// Tests the saved games of Ben and Zoé. Ben has quit in the middle of the search in the twins' bathroom, with
// the hair dryer half repaired. Zoé is at the front door, and has begun to set its lock.
class SavedGameTest : public SistersTest
{
protected:
    // Every test starts at the main menu with Ben as the current player. The files have to be in
    // place before InitializeProfile, which reads them. If Ben isn't found, the failure is fatal
    // and the body of the test doesn't run.
    void SetUp() override
    {
        SistersTest::SetUp();
        PutFiles();
        PanelManager::Instance().CloseAllPanels(false);
        krApplication::Instance().InitializeProfile();
        ASSERT_EQ(*Profile::Instance().GetCurrentName(), u"Ben") << "Ben's saved game can't be read any more";
        krApplication::Instance().ShowMainMenu();
        WaitForPanel("MainMenu");
    }
    void PutFiles() const
    {
        // Without overwrite_existing, copy would throw as soon as a file of the same name is
        // already there. The originals are only read.
        fs::copy(TestData("/players"), GetFolder(),
                 fs::copy_options::recursive | fs::copy_options::overwrite_existing);
    }
    // Asks Profile for the path, so that the files land where the game itself looks for them.
    static fs::path GetFolder() { return fs::path(Profile::Instance().GetCommonPath()).parent_path(); }

    // Continues the current player's game from the main menu. The assertion leaves only this
    // function, so callers wrap the call in ASSERT_NO_FATAL_FAILURE to stop the test as well.
    void GoOn(const std::string& place)
    {
        ClickButton("MainMenu", "Start");
        ASSERT_TRUE(RunUntil([&] { return GetPlace() == place; }))
            << "The game continues in " << GetPlace() << ", not in " << place;
        WaitUntilFree();
    }
    // The zone must exist in the current level, because the result of FindModel is dereferenced
    // unchecked.
    void Walk(const char* way) { ClickZone(CurrentLevel()->FindClickPoint(*FindModel(way))); }
};

// Compares the restored state with what Ben's files hold, place by place, and then plays the
// chapter to its end, which shows that the loaded state leaves no dead end. The expected numbers
// belong to those files.
TEST_F(SavedGameTest, ContinuesWhereThePlayerLeftItAndCanBeFinished)
{
    ASSERT_NO_FATAL_FAILURE(GoOn("Sisters_bathroom_HO"));
    EXPECT_EQ(Scene()->GetSearch().GetInPlay().size(), 13u);
    EXPECT_TRUE(Shows("whale"));
    EXPECT_FALSE(Shows("stethoscope")) << "The player has already found the stethoscope";
    // Anything from 80 to 90 is accepted.
    EXPECT_NEAR(CurrentLevel()->GetHintTimeLeft(), 85, 5);

    Walk("zone_goto_bathroom");
    ClickZone("zone_dryer");
    ASSERT_EQ(GetPlace(), "Sisters_hairdryer");
    EXPECT_EQ(CountLoosePieces(), "5");
    LeavePuzzle();
    WaitUntilFree();

    std::vector<std::string> items;
    // Written as collected/needed: "sisters_rosette 1/2" is an item of which one of two parts has
    // been found. ElementsAre also checks the order of the items.
    for (const advInventoryRecord& item : advInventory::Instance().GetRecords())
        items.push_back(FormatString("%s %d/%d", item.name.c_str(), item.collected, item.needed));
    EXPECT_THAT(items,
                ElementsAre("sisters_rosette 1/2", "sisters_matches 1/1", "sisters_snake_emblem1 1/1"));
    EXPECT_TRUE(Game().FindCollection("Figures")->HasItem("Grandfather"));
    EXPECT_TRUE(krFacts::IsFactFoundByIndex(7));
    EXPECT_TRUE(krDiary::IsPageOpened("Sisters", 12, krDiary::STORY));
    EXPECT_EQ(AchievementManager::Instance().Find("AllAchievements")->GetValue(), 9);

    Walk("zone_goto_2nd_Floor");
    Walk("zone_goto_study");
    EXPECT_EQ(GetPlace(), "Sisters_study")
        << "The study must still be open, because the player has used up its key";
    SetWaitingFrame(LONG_FRAME);
    EXPECT_TRUE(PlayAutomatically(Describe().isOver)) << "Automatic play is stuck in " << GetPlace();
    // By the end of the chapter, every item must have been used up.
    EXPECT_EQ(advInventory::Instance().GetItemCount(), 0);
    EXPECT_THAT(GetLogProblems(), testing::IsEmpty());
}

TEST_F(SavedGameTest, HoldsTheOptionsAndTheOtherPlayer)
{
    EXPECT_EQ(krCommon::Current()->GetLaunchCount(), 3u);
    EXPECT_NEAR(SoundManager::Instance().GetSoundVolume(), 0.5f, 0.01f);
    EXPECT_NEAR(MusicManager::Instance().GetVolume(), 0.25f, 0.01f);
    EXPECT_TRUE(Gfx::Instance().IsWindowed());
    EXPECT_TRUE(Stage::Instance().IsSystemCursor());
    float gamma, contrast, brightness;
    Gfx::Instance().GetGamma(gamma, contrast, brightness);
    // The gamma needs a tolerance because 0.67 has no exact binary form, while 0 and 0.5 below
    // have one and can be compared exactly.
    EXPECT_NEAR(gamma, 0.67f, 0.01f);
    EXPECT_EQ(contrast, 0);
    EXPECT_EQ(brightness, 0.5f);

    // Switches to the second player as a user would, through the menu, so GoOn then continues
    // Zoé's game instead of Ben's.
    ClickButton("MainMenu", "Profile");
    ClickButton("SelProfile", "Name0");
    ClickButton("SelProfile", "Ok");
    EXPECT_EQ(Read("PlayerName"), "Zoé");
    ASSERT_NO_FATAL_FAILURE(GoOn("Gate_door_house"));
    // Each pair is a figure and the slot on which it must stand: bg_dummy_1 on bg_slot_f, and so
    // on. The first pair spells out its type, which the bare braces after it need.
    for (const auto& [figure, slot] : {std::pair{"1", "f"}, {"2", "b"}, {"3", "a"}, {"4", "e"}, {"5", "h"}})
        EXPECT_EQ(FindModel(std::string("bg_dummy_") + figure)->GetPosition(),
                  FindModel(std::string("bg_slot_") + slot)->GetPosition());
}

// Loads and saves every player and compares the files byte for byte with the originals, so any
// change to the format shows up here.
TEST_F(SavedGameTest, IsTheSameFileWhenItIsSavedAgain)
{
    Profile& players = Profile::Instance();
    // Puts the originals back, in case starting the game in SetUp has already written to them.
    PutFiles();
    ASSERT_TRUE(players.LoadCommon());
    for (int index = 0; index < players.GetProfileCount(); ++index) {
        ASSERT_TRUE(players.LoadUnique(Profile::MakeFileName(*players.GetName(index))));
        // Each player is saved before the next one is loaded, so that Save writes the data just
        // read.
        ASSERT_TRUE(players.Save());
    }
    // Compared inside EXPECT_TRUE, because EXPECT_EQ would print the whole contents of both files
    // when they differ.
    for (const fs::directory_entry& file : fs::directory_iterator(TestData("/players")))
        EXPECT_TRUE(ReadFile(GetFolder() / file.path().filename()) == ReadFile(file.path()))
            << "The contents have changed: " << file;
}
} // namespace
