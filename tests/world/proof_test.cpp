/*
 * Checks the game's documents for mistakes such as references to things that don't exist, and
 * shows on a deliberately broken copy of the game that the checks notice them. Read loads a game
 * folder and may already note faults, the Check functions add theirs, and TakeFaults hands over
 * what has been noted so far. A test that uses these checks has to call them in that order. The
 * tests of the data size and of the wallpapers do without this list and state their expectations
 * directly.
 */
#include "world/proof/ProofReader.h"

#include <filesystem>
#include <regex>

namespace {
using testing::AllOf;
using testing::AnyOf;
using testing::Contains;
using testing::Each;
using testing::HasSubstr;
using testing::Not;

// The parameter is the number of a share of the levels, and has a value only in tests written with
// TEST_P. Those written with TEST_F use the same fixture, but must not call GetParam.
class Proof : public ProofReader, public testing::WithParamInterface<int>
{
protected:
    // Joins the faults into a single failure with one fault per line. Taking them also removes
    // them from the list, so a second call reports only what was noted in between.
    void ExpectNoFaults()
    {
        std::string faults;
        for (const std::string& fault : TakeFaults())
            faults += "\n" + fault;
        if (!faults.empty())
            ADD_FAILURE() << faults;
    }
    // Needs a game that Read has loaded. The test of the real game and the test of the bad chapter
    // both come through here, so a check added to this list must pass on the first and can be
    // proved on the second. CheckLevel isn't included, because it takes the name of a single
    // level.
    void CheckDocuments()
    {
        CheckFiles();
        CheckNames();
        CheckClicks();
        CheckAttributes();
        CheckValues();
        CheckPlaces();
        CheckTransitions();
        CheckProgram();
        CheckTexts();
        CheckItems();
        CheckWays();
        CheckThatNothingCanBeMissed();
        CheckMaps();
        CheckThatTextsFit();
    }
};

// Players have to download all of the data.
TEST(DataSizeTest, ItStaysBelow260Megabytes)
{
    std::uintmax_t bytes = 0;
    // Directories count as 0, because file_size is meaningful only for files.
    for (const auto& entry : std::filesystem::recursive_directory_iterator(GameRoot("/data")))
        bytes += entry.is_regular_file() ? entry.file_size() : 0;
    // Megabytes are decimal here, and the limit itself is already too much: 259,999,999 bytes
    // pass, 260,000,000 don't.
    EXPECT_LT(bytes, 260'000'000u);
}

TEST_F(Proof, TheDocumentsAgree)
{
    Read(GameRoot());
    CheckDocuments();
    ExpectNoFaults();
}

// Compares the wallpapers on disk with the items that the story hands out. A wallpaper also passes
// if its item's name is merely quoted somewhere, which covers names that don't stand in a
// cofAddItemToCollection command.
TEST_F(Proof, TheStoryGivesEveryWallpaper)
{
    const Manuscript book(GameRoot());
    std::set<std::string> given;
    // The item is the second argument. With fewer arguments, at() throws and the test fails.
    for (const Manuscript::Element* command : book.GetCommands("cofAddItemToCollection"))
        given.insert(command->arguments.at(1));
    for (const std::filesystem::path file : book.files) {
        // The item is named after the file without its extension: data/wallpapers/Lake.jpg would
        // need Wallpapers_Lake.
        const std::string item = "Wallpapers_" + file.stem().string();
        // Paths in `files` are relative to the game folder. Only files directly in this folder
        // count, not those in folders below it.
        if (file.parent_path() == "data/wallpapers") {
            EXPECT_TRUE(given.contains(item) || book.IsQuoted(item)) << item;
        }
    }
}

// The levels are divided into groups, which can be tested at the same time.
constexpr int SHARES = 4;

TEST_P(Proof, EveryLevelOpensForANewPlayer)
{
    Read(GameRoot());
    // Discard the faults that Read has found, because another test reports them.
    TakeFaults();
    const auto& levels = GetManuscript().levels;
    // Without this, an empty list of levels would pass, as the loop would check nothing.
    ASSERT_FALSE(levels.empty());
    int index = 0;
    for (const auto& [level, document] : levels) {
        // Integer division cuts the levels into contiguous shares of nearly equal size. With 10
        // levels, indexes 0 to 2 give share 0, 3 and 4 give 1, 5 to 7 give 2, and 8 and 9 give 3.
        // The index must advance for skipped levels too, or the shares would overlap.
        if (index++ * SHARES / static_cast<int>(levels.size()) == GetParam())
            CheckLevel(level);
    }
    ExpectNoFaults();
}
// Range excludes its end, so the parameters are 0 to 3, one for each share.
INSTANTIATE_TEST_SUITE_P(World, Proof, testing::Range(0, SHARES));

// Builds a game folder that consists mostly of links to the real files, adds the chapter
// data/badly, and expects a fault for each of its mistakes. Whatever the test changes must be a
// copy or a new file, because writing through a link would change the real game.
TEST_F(Proof, FindsTheFaultsOfABadChapter)
{
    namespace fs = std::filesystem;
    const std::string game = TempPath("game");
    for (const std::string& file : Manuscript(GameRoot()).files) {
        fs::create_directories(fs::path(game + "/" + file).parent_path());
        fs::create_symlink(GameRoot("/" + file), game + "/" + file);
    }
    // Use English, whatever the game's language is.
    fs::remove(game + "/data/download.xml");
    // The original is read from the real game, since the link to it has just been removed.
    WriteFile(game + "/data/download.xml",
              std::regex_replace(ReadFile(GameRoot("/data/download.xml")),
                                 std::regex("Localization=\"\\w+\""), "Localization=\"en\""));
    for (const char* link : {"/sound", "/walkthrough"})
        fs::create_directory_symlink(game + "/data" + link, game + link);
    fs::copy(TestData("/badly"), game + "/data/badly");
    // The copy comes from the real game, so the texts added below exist in English only.
    fs::copy(GameRoot("/data/en"), game + "/data/xx");
    // The first text has one letter that the font has and one that it lacks, and only the second
    // may be reported. The runs of 99 wide letters are there to take more room than their places
    // offer.
    const std::u16string texts = u"ID_BADLY_NOTICE;Caf\u00E9 \u0416\nID_BADLY_LESSON;" +
                                 std::u16string(99, u'w') + u"\nID_ACH_BADLY_ABOUT;" +
                                 std::u16string(99, u'w') + u'\n';
    fs::remove(game + "/data/en/texts.txt");
    // The file holds UTF-16, so the new texts are appended as raw bytes, two for each character.
    // The real file has to end with a line break, or the first new line would join its last one.
    WriteFile(game + "/data/en/texts.txt",
              ReadFile(GameRoot("/data/en/texts.txt")) +
                  std::string(reinterpret_cast<const char*>(texts.data()), 2 * texts.size()));
    // Copied rather than linked, because a new folder is added below it.
    fs::copy(GameRoot("/src"), game + "/src", fs::copy_options::recursive);
    fs::create_directory(game + "/src/puzzles/badly");
    // Only read as text, never compiled. The names unbuilt, unlit and ridle in it are expected
    // again at the end of the test.
    WriteFile(game + "/src/puzzles/badly/riddle.cpp", R"(
        const PuzzleTable TABLE = {.winSound = "unheard", .returnTo = "unbuilt"};
        void Win() { ParticleManager::Instance().CreateEmitter(FindNode("item_box"), "unlit", 0, 0); }
        const RegisterLevel<mgBadly_Riddle> level("ridle", "Badly");)");
    Read(game);
    CheckDocuments();
    CheckLevel("Badly_hall");

    // Kept in a variable, because the expectations below all search the same list and TakeFaults
    // gives it away only once.
    const std::vector<std::string> faults = TakeFaults();
    // Each text must occur in a fault that also names data/badly/, so a similar fault in the real
    // chapters can't satisfy it. Additional faults don't fail this loop. To prove a new check, put
    // a mistake into the chapter and its message here.
    for (const char* fault : {"unused.txt: nothing uses this file",
                              "no file data/badly/gone.png",
                              "no sound unheard",
                              "no achievement unearned",
                              "no collection contains Wallpapers_Unpainted",
                              "no page Diary_Badly_0_7",
                              "no model unmade",
                              "no node bg_absent",
                              "No node zone_door",
                              "zone_hidden can't be clicked",
                              "zone_outside can't be clicked",
                              "zone_under_bar can't be clicked",
                              "zone_goto_pit is too small for an exit",
                              "no text ID_UNWRITTEN",
                              "of bg_sign takes",
                              "\"Caf\u00E9 \u0416\" of bg_notice has letters that its font lacks: \u0416",
                              "of text_tutorial takes",
                              "nothing uses the item badly_spoon",
                              "the player can't get the item badly_lid",
                              "there is no item badly_key",
                              "Badly_hall already has a node zone_wall",
                              "LookOut waits for a click on zone_widnow, which Badly_pit",
                              "no action reacts to a click on zone_hidden",
                              "nothing reads the attribute RigthValue",
                              "the action Cough has no ZoneName",
                              "the action Knock has no cursor",
                              "the action LookOut has the cursor for a missing item",
                              "ID_BARE has no $",
                              "no panel Badly_helper",
                              "no model badly_arrow",
                              "has no model badly_spoon_active",
                              "no text ID_badly_spoon",
                              "the exit from Badly_hall leads nowhere: there is no Badly_nowhere",
                              "no exits lead back from Badly_pit",
                              "LookAtRiddle on zone_gomg_riddle lacks bMove",
                              "Climb on zone_goto_pit lacks bMove",
                              "Badly_pit can be missed",
                              "Diary_Mode1_PageOpened3 can be missed",
                              "Map_Badly has no button zone_pit",
                              "the action Knock adds a page to the diary, but lacks bImportant",
                              "no panel Badly_hal",
                              "Badly_riddle needs a C++ class",
                              "advGoTo leads nowhere: there is no Badly_gone",
                              "advStartAdventureCh leads nowhere: there is no Gate_gone",
                              "goto leads nowhere: there is no Badly_dogs",
                              "no animation fadn",
                              "nothing sets the value unset",
                              "the action Idle has no script",
                              "Badly_* has the transition 7"})
        EXPECT_THAT(faults, Contains(AllOf(HasSubstr(fault), HasSubstr("data/badly/")))) << fault;
    // The second language, data/xx, must not be taken for a chapter, and its files must not be reported as
    // unused.
    EXPECT_THAT(faults, Each(Not(AnyOf(HasSubstr("data/xx"), HasSubstr("Xx")))));
    // This fault is reported under the name Achievements rather than under a file of the chapter,
    // so it can't be part of the list above.
    EXPECT_THAT(faults, Contains(AllOf(HasSubstr("Achievements: "), HasSubstr("of Description1 takes"))));
    for (const char* fault : {"returns to unbuilt", "no particle effect unlit", "the level ridle"})
        EXPECT_THAT(faults, Contains(AllOf(HasSubstr(fault), HasSubstr("riddle.cpp")))) << fault;
}
} // namespace
