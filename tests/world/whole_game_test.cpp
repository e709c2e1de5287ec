// Plays the game from the first logo to the last film: automatically, with the pointer, with crashes, and
// with random input.
//
// ./check runs the tests with crashes and with random input only briefly. To run them longer, set KILLS=1000
// and ROUGH_MINUTES=60 in the environment, preferably with a release build. SEED=2 changes their random
// numbers. For the test with the pointer, DIFFICULTY can be 1 to 3.
#include "adventure/inventory/advInventory.h"
#include "core/math/Random.h"
#include "platform/System.h"
#include "shell/diary/krFacts.h"
#include "shell/menus/MainMenu.h"
#include "support/LogProblems.h"
#include "ui/CollectionOfItems.h"
#include "world/admissions/AdmissionsTest.h"
#include "world/gate/GateTest.h"
#include "world/intro/IntroTest.h"
#include "world/mothers/MothersTest.h"
#include "world/proof/Manuscript.h"
#include "world/sisters/SistersTest.h"

#include <fcntl.h>
#include <sys/wait.h>

#include <csignal>
#include <filesystem>

namespace {
namespace fs = std::filesystem;

// Counts down by one with each save of a player's file. The process is killed when this reaches 0, but never
// if it starts at 0.
int fatalSave = 0;

int GetSetting(const char* variable, int usual)
{
    const char* value = std::getenv(variable);
    return value ? std::atoi(value) : usual;
}

bool IsFinished()
{
    return Profile::Instance().GetGlobalInt(GAME_OVER) == BONUS_FINISHED && MainMenu::Find();
}

class WholeGameTest : public IntroTest,
                      public GateTest,
                      public SistersTest,
                      public MothersTest,
                      public AdmissionsTest
{
protected:
    // Do nothing: each test starts the game itself.
    void SetUp() override {}

    Chapter Describe() override
    {
        Chapter game = {.name = "", .isOver = IsFinished, .counts = {17, 29, 15, 48}};
        for (const Chapter& chapter : {IntroTest::Describe(), GateTest::Describe(), SistersTest::Describe(),
                                       MothersTest::Describe(), AdmissionsTest::Describe()})
            game.puzzles.insert(game.puzzles.end(), chapter.puzzles.begin(), chapter.puzzles.end());
        return game;
    }

    bool TakeStep() override
    {
        // Open the puzzle of the hair dryer: no hint leads there, but it gives a wallpaper.
        if (GetPlace() == "Sisters_bathroom" &&
            Profile::Instance().GetGlobalInt("sisters_hairdryer_puzzle_finished") <= 0) {
            ClickZone("zone_dryer");
            return true;
        }
        return GetPlace().starts_with("Sisters_")   ? SistersTest::TakeStep()
               : GetPlace().starts_with("Mothers_") ? MothersTest::TakeStep()
                                                    : AdmissionsTest::TakeStep();
    }

    // Do nothing: these tests skip no puzzle.
    void AfterSkip(GameLevel&) override {}

    // Starts the story, or the bonus chapter if the story is finished.
    void LeaveMainMenu()
    {
        Profile& profile = Profile::Instance();
        profile.SetGlobalInt("game_profile_created", 1);
        ClickButton("MainMenu", profile.GetGlobalInt(GAME_OVER) > 0 ? "button_open_bonus_content" : "Start");
        ASSERT_TRUE(RunUntil([] { return !MainMenu::Find(); })) << "The main menu doesn't start the game";
    }

    // True in a puzzle that still lacks an item. Random input can open such a puzzle, but automatic play
    // can't leave it.
    static bool IsInPuzzleTooEarly()
    {
        return IsFree() && !Scene() && !CurrentLevel()->IsWon() && !CurrentLevel()->CanSkip();
    }

    // Continues with automatic play, wherever the player is.
    bool PlayOn(const Condition& isOver)
    {
        SetWaitingFrame(LONG_FRAME);
        for (int turn = 0; !isOver() && !HasFailure(); ++turn) {
            EXPECT_LT(turn, 50) << "Automatic play needs help too often. It is now in " << GetPlace();
            if (MainMenu::Find())
                LeaveMainMenu();
            if (IsInPuzzleTooEarly()) {
                PutItemBack();
                LeavePuzzle();
                RunSeconds(1);
            }
            const auto needsAHand = [&] { return isOver() || MainMenu::Find() || IsInPuzzleTooEarly(); };
            EXPECT_TRUE(PlayAutomatically(needsAHand, 3600)) << "Automatic play is stuck in " << GetPlace();
        }
        return !HasFailure();
    }

    void ExpectNothingMissedOrLeftOver()
    {
        EXPECT_EQ(Count().figurines, Describe().counts.figurines);
        EXPECT_EQ(Count().facts, Describe().counts.facts);
        for (int index = 0; index < 8; ++index)
            EXPECT_TRUE(krFacts::IsFactFoundByIndex(index)) << "The player hasn't found fact " << index;
        ExpectNothingLeftOver();
    }

    void ExpectNothingLeftOver()
    {
        for (const advInventoryRecord& item : advInventory::Instance().GetRecords())
            ADD_FAILURE() << "The player still has the item " << item.name;
        EXPECT_THAT(GetLogProblems(), testing::IsEmpty());
    }

    // Returns the problems in the log of a game that has run in another process.
    std::vector<std::string> GetLogProblemsOfOtherProcess() const
    {
        for (const fs::path& file : fs::recursive_directory_iterator(TempPath(""))) {
            if (file.string().ends_with("_log.txt"))
                return ::GetLogProblems(ReadLog(file));
        }
        return {"The game has written no log"};
    }

    // Plays in another process, which is killed when it saves the player's file for the `save`-th time.
    // Returns false if the game has ended before that.
    bool LiveUntilSave(int save)
    {
        std::fflush(nullptr);
        const pid_t child = fork();
        if (child == 0) {
            StartShell({.realChapters = true});
            fatalSave = save;
            if (PlayOn(IsFinished))
                ExpectNothingMissedOrLeftOver();
            std::fflush(nullptr);
            _exit(HasFailure());
        }
        int status = 0;
        waitpid(child, &status, 0);
        const bool killed = WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL;
        EXPECT_TRUE(killed || status == 0);
        EXPECT_THAT(GetLogProblemsOfOtherProcess(), testing::IsEmpty());
        return killed;
    }

    void PlayWithThePointer(int difficulty)
    {
        // Use half the usual size: without a graphics card, drawing takes most of a frame's time.
        StartShell({.pictures = true, .width = 640, .height = 360, .realChapters = true});
        Game().SetGameDifficulty(difficulty);
        DrawEveryNthFrame(10);
        // This sets the answers to the first chapter's panels.
        IntroTest::Describe();
        for (int part = 0; part < 2; ++part) {
            LeaveMainMenu();
            ASSERT_TRUE(PlayUntil([] { return MainMenu::Find() != nullptr; }));
        }
        ASSERT_TRUE(IsFinished());
        ExpectNothingMissedOrLeftOver();
        // The player also has the wallpaper of the hair dryer, which automatic play would miss.
        EXPECT_EQ(Game().FindCollection("Wallpapers")->CountAddedItems(), 12);
    }
};
} // namespace

// Replaces the system's rename(), which is the last step of each save. When `fatalSave` reaches 0, kills the
// process before this step. Counting saves instead of seconds makes a kill repeatable, and also tests kills
// between two saves of one frame.
extern "C" int rename(const char* from, const char* to) noexcept
{
    if (std::string_view(to).ends_with(".prf") && fatalSave > 0 && --fatalSave == 0)
        raise(SIGKILL);
    return renameat(AT_FDCWD, from, AT_FDCWD, to);
}

TEST_F(WholeGameTest, TheProgramPlaysItselfAndEarnsEachAchievementInTime)
{
    // Start a copy, because the program writes its report to its own folder.
    const std::string folder = LinkGame(TempPath("game"), 1280, 720);
    fs::copy_file(fs::canonical("/proc/self/exe").parent_path() / "game", folder + "/game");
    ASSERT_EQ(System::Run({folder + "/game", "-Without", "Graphics", "-testAUTO", "SE", "-testAUTO", "CE",
                           "-testAchiv", "All"}),
              0);

    // The 12 tests are the four switches above and eight checkpoints.
    EXPECT_THAT(ReadFile(folder + "/TestReport.xml"),
                testing::HasSubstr(R"(tests="12" failedtests="0" failures="0")"));
    // If the name of this folder changed, players would lose their saved games.
    EXPECT_TRUE(fs::exists(TempPath("Quorlin/Dusk Hollow - Silent Wards/Profiles")));
    EXPECT_THAT(GetLogProblemsOfOtherProcess(), testing::IsEmpty());
}

TEST_F(WholeGameTest, IsPlayedWithThePointer)
{
    PlayWithThePointer(GetSetting("DIFFICULTY", GameManager::ADVANCED));
}

TEST_F(WholeGameTest, CanBeFinishedHoweverOftenItIsKilled)
{
    constexpr int savesOfAPlay = 2500;
    const int wanted = GetSetting("KILLS", 25);
    math::Random random;
    random.Seed(static_cast<std::uint32_t>(GetSetting("SEED", 1)));
    int kills = 0;
    do {
        fs::remove_all(TempPath(""));
        fs::create_directory(TempPath(""));
        // Allow at least 16 saves in a run. Otherwise, the player might never get further than in the run
        // before.
        const int longest = std::max(savesOfAPlay / wanted, 16);
        for (int lives = 0; LiveUntilSave(random.NextInt(1, longest)) && !HasFailure(); ++kills)
            ASSERT_LT(++lives, savesOfAPlay) << "The player makes no progress between the kills";
    } while (kills < wanted && !HasFailure());
    std::printf("The game was killed %d times\n", kills);
}

TEST_F(WholeGameTest, CanBeFinishedAfterRandomInputInEveryLevel)
{
    StartShell({.realChapters = true});
    const Manuscript book(GameRoot());
    // In each level, the player gets several turns of random input. A turn ends early if the player leaves
    // the level.
    constexpr int turnSeconds = 5;
    const int turns = GetSetting("ROUGH_MINUTES", 8) * 60 / turnSeconds / std::ssize(book.levels) + 1;
    auto seed = static_cast<std::uint32_t>(GetSetting("SEED", 1) * 100000);
    std::map<std::string, int> turnsIn;
    const auto isHisTurn = [&] { return CurrentLevel() && turnsIn[GetPlace()] < turns; };
    while (PlayOn([&] { return IsFinished() || isHisTurn(); }) && !IsFinished()) {
        RunUntil(IsFree, 30);
        // Automatic play doesn't visit these levels.
        if (GetPlace() == "Intro_door" && turnsIn["Intro_glazok_zoom"] == 0)
            ClickZone("zone_gomini_glazok_zoom");
        if (GetPlace() == "Sisters_bathroom" && turnsIn["Sisters_hairdryer"] == 0)
            GoToPuzzle("hairdryer", "Sisters");
        for (const std::string pillar : {"PilarsBishop", "PilarsKnight", "PilarsQueen"}) {
            if (GetPlace() == "Mothers_Cemetery" && turnsIn["Mothers_" + pillar] == 0)
                ClickZone("zone_gomg_" + pillar);
        }
        const std::string place = GetPlace();
        ++turnsIn[place];
        PlayRoughly([&] { return GetPlace() != place; }, ++seed, turnSeconds);
    }

    // Don't expect all figurines and facts: a player with random input can miss some.
    ExpectNothingLeftOver();
    for (const auto& [level, document] : book.levels)
        EXPECT_GT(turnsIn[level], 0) << "The player has never been in " << level;
}
