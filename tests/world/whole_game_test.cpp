// The game from the first logo to the last film: by itself, with the pointer, killed, and abused.
//
// ./check runs the last two briefly. The environment asks for more, best of a release build: KILLS=1000,
// ROUGH_MINUTES=60, SEED=2, and DIFFICULTY=1 to 3 for the pointer.
#include "adventure/inventory/advInventory.h"
#include "core/math/Random.h"
#include "platform/System.h"
#include "shell/diary/krFacts.h"
#include "shell/menus/MainMenu.h"
#include "support/Complaints.h"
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

// The process dies in place of that save of the player's file; never, from 0 down.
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
    // Each test starts the game in a way of its own.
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
        // No hint leads there, but it is worth a wallpaper.
        if (GetPlace() == "Sisters_bathroom" &&
            Profile::Instance().GetGlobalInt("sisters_hairdryer_puzzle_finished") <= 0) {
            ClickZone("zone_dryer");
            return true;
        }
        return GetPlace().starts_with("Sisters_")   ? SistersTest::TakeStep()
               : GetPlace().starts_with("Mothers_") ? MothersTest::TakeStep()
                                                    : AdmissionsTest::TakeStep();
    }

    // He skips none.
    void AfterSkip(GameLevel&) override {}

    // The story, or after its end the bonus chapter.
    void LeaveMainMenu()
    {
        Profile& profile = Profile::Instance();
        profile.SetGlobalInt("game_profile_created", 1);
        ClickButton("MainMenu", profile.GetGlobalInt(GAME_OVER) > 0 ? "button_open_bonus_content" : "Start");
        ASSERT_TRUE(RunUntil([] { return !MainMenu::Find(); })) << "The main menu leads nowhere";
    }

    // Automatic play never goes into one that lacks something, and so knows no way out.
    static bool IsInPuzzleTooEarly()
    {
        return IsFree() && !Scene() && !CurrentLevel()->IsWon() && !CurrentLevel()->CanSkip();
    }

    // Automatically, from wherever the game is.
    bool PlayOn(const Condition& isOver)
    {
        SetWaitingFrame(LONG_FRAME);
        for (int turn = 0; !isOver() && !HasFailure(); ++turn) {
            EXPECT_LT(turn, 50) << "It goes round in circles at " << GetPlace();
            if (MainMenu::Find())
                LeaveMainMenu();
            if (IsInPuzzleTooEarly()) {
                PutItemBack();
                LeavePuzzle();
                RunSeconds(1);
            }
            const auto needsAHand = [&] { return isOver() || MainMenu::Find() || IsInPuzzleTooEarly(); };
            EXPECT_TRUE(PlayAutomatically(needsAHand, 3600)) << "It is stuck in " << GetPlace();
        }
        return !HasFailure();
    }

    void ExpectNothingMissedOrLeftOver()
    {
        EXPECT_EQ(Count().figurines, Describe().counts.figurines);
        EXPECT_EQ(Count().facts, Describe().counts.facts);
        for (int index = 0; index < 8; ++index)
            EXPECT_TRUE(krFacts::IsFactFoundByIndex(index)) << "Fact " << index;
        ExpectNothingLeftOver();
    }

    void ExpectNothingLeftOver()
    {
        for (const advInventoryRecord& item : advInventory::Instance().GetRecords())
            ADD_FAILURE() << "He still carries " << item.name;
        EXPECT_THAT(GetComplaints(), testing::IsEmpty());
    }

    // Of a game that has run in another process.
    std::vector<std::string> GetComplaintsLeftBehind() const
    {
        for (const fs::path& file : fs::recursive_directory_iterator(TempPath(""))) {
            if (file.string().ends_with("_log.txt"))
                return ::GetComplaints(ReadLog(file));
        }
        return {"There is no log"};
    }

    // In a process of its own, until that save or to the end. True when it was killed.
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
        EXPECT_THAT(GetComplaintsLeftBehind(), testing::IsEmpty());
        return killed;
    }

    void PlayWithThePointer(int difficulty)
    {
        // Half the size, since every frame is drawn without a graphics card.
        StartShell({.pictures = true, .width = 640, .height = 360, .realChapters = true});
        Game().SetGameDifficulty(difficulty);
        DrawEveryNthFrame(10);
        // The first chapter says which of its panels he answers.
        IntroTest::Describe();
        for (int part = 0; part < 2; ++part) {
            LeaveMainMenu();
            ASSERT_TRUE(PlayUntil([] { return MainMenu::Find() != nullptr; }));
        }
        ASSERT_TRUE(IsFinished());
        ExpectNothingMissedOrLeftOver();
        // Automatic play passes the dryer's by.
        EXPECT_EQ(Game().FindCollection("Wallpapers")->CountAddedItems(), 12);
    }
};
} // namespace

// All that a kill leaves is what the last save has written. So the moments to die at are counted in saves,
// which is repeatable and also strikes between two of one frame.
extern "C" int rename(const char* from, const char* to) noexcept
{
    if (std::string_view(to).ends_with(".prf") && fatalSave > 0 && --fatalSave == 0)
        raise(SIGKILL);
    return renameat(AT_FDCWD, from, AT_FDCWD, to);
}

TEST_F(WholeGameTest, TheProgramPlaysItselfAndEarnsEachAchievementInTime)
{
    // It writes its report beside itself.
    const std::string folder = LinkGame(TempPath("game"), 1280, 720);
    fs::copy_file(fs::canonical("/proc/self/exe").parent_path() / "game", folder + "/game");
    ASSERT_EQ(System::Run({folder + "/game", "-Without", "Graphics", "-testAUTO", "SE", "-testAUTO", "CE",
                           "-testAchiv", "All"}),
              0);

    // The four switches and eight checkpoints.
    EXPECT_THAT(ReadFile(folder + "/TestReport.xml"),
                testing::HasSubstr(R"(tests="12" failedtests="0" failures="0")"));
    // In another folder no player would find his game again.
    EXPECT_TRUE(fs::exists(TempPath("Quorlin/Dusk Hollow - Silent Wards/Profiles")));
    EXPECT_THAT(GetComplaintsLeftBehind(), testing::IsEmpty());
}

TEST_F(WholeGameTest, IsPlayedWithThePointer)
{
    PlayWithThePointer(GetSetting("DIFFICULTY", GameManager::ADVANCED));
}

TEST_F(WholeGameTest, IsFinishedHoweverOftenItIsKilled)
{
    constexpr int savesOfAPlay = 2500;
    const int wanted = GetSetting("KILLS", 25);
    math::Random random;
    random.Seed(static_cast<std::uint32_t>(GetSetting("SEED", 1)));
    int kills = 0;
    do {
        fs::remove_all(TempPath(""));
        fs::create_directory(TempPath(""));
        // A life must be long enough now and then to get further than the last.
        const int longest = std::max(savesOfAPlay / wanted, 16);
        for (int lives = 0; LiveUntilSave(random.NextInt(1, longest)) && !HasFailure(); ++kills)
            ASSERT_LT(++lives, savesOfAPlay) << "It gets no further";
    } while (kills < wanted && !HasFailure());
    std::printf("Killed %d times\n", kills);
}

TEST_F(WholeGameTest, IsFinishedAfterARoughPlayerHasBeenInEveryLevel)
{
    StartShell({.realChapters = true});
    const Manuscript book(GameRoot());
    // A turn ends early when he leaves the level.
    constexpr int turnSeconds = 5;
    const int turns = GetSetting("ROUGH_MINUTES", 8) * 60 / turnSeconds / std::ssize(book.levels) + 1;
    auto seed = static_cast<std::uint32_t>(GetSetting("SEED", 1) * 100000);
    std::map<std::string, int> turnsIn;
    const auto isHisTurn = [&] { return CurrentLevel() && turnsIn[GetPlace()] < turns; };
    while (PlayOn([&] { return IsFinished() || isHisTurn(); }) && !IsFinished()) {
        RunUntil(IsFree, 30);
        // Automatic play passes these by.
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

    // He may have walked past a figurine, as any player may.
    ExpectNothingLeftOver();
    for (const auto& [level, document] : book.levels)
        EXPECT_GT(turnsIn[level], 0) << "He has not been in " << level;
}
