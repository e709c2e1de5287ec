/*
 * Runs the chapter that Describe() returns in several manners, and checks what the player has
 * solved and found. PlayUntil drives the play and calls back into TakeStep and SolvePuzzle, where
 * m_manner decides what happens to a puzzle. A puzzle may take two visits: m_left and m_outcomes
 * keep what the first one showed, for comparison on the second, and m_solved records that it is
 * done. PlayChapter must therefore set the manner before it begins the chapter.
 */
#include "world/ChapterTest.h"

#include "adventure/inventory/advInventory.h"
#include "game/achievements/AchievementManager.h"
#include "minigames/moving/mgPuzzle.h"
#include "shell/bonus/krBonusMaterials.h"
#include "shell/diary/krDiary.h"
#include "shell/krUnique.h"
#include "ui/PanelManager.h"
#include "ui/descriptions/CONTROL_DESCRIPTOR.h"

#include <algorithm>
#include <numeric>

namespace {
// The numbers of the bonus section's books of searches and puzzles, as in the names of their pages.
constexpr int SEARCHES = 4;
constexpr int PUZZLES = 6;

std::string NamePage(int book, int page)
{
    return FormatString("Diary_BonusMaterials_%d_%d", book, page);
}

// A negative value counts as 0, so that it can't lower a sum: -1 and 5 facts give 5. The
// achievement must exist.
int GetProgress(const char* achievement)
{
    return std::max(AchievementManager::Instance().Find(achievement)->GetValue(), 0);
}
} // namespace

// --- The tests ---

void ChapterTest::PlayChapter(Manner manner)
{
    // The order of the values in Manner matters below: those after ByFinger are skipped for a
    // chapter without puzzles.
    const Chapter chapter = Describe();
    // Skipping and Interrupted are only for chapters with puzzles.
    if (manner > Manner::ByFinger && chapter.puzzles.empty())
        GTEST_SKIP();
    if (manner == Manner::ByFinger)
        UseFinger();
    m_manner = manner;
    SetClicksTwice(manner == Manner::Skipping);
    BeginChapter(chapter.name);
    PlayPuzzlesAside(chapter);
    ASSERT_TRUE(PlayUntil(chapter.isOver));

    for (const Puzzle& puzzle : chapter.puzzles)
        EXPECT_TRUE(m_solved.contains(puzzle.name))
            << "The player has neither solved nor skipped " << puzzle.name;
    // These are lower bounds. LetItPlayItself compares the exact numbers, also for searches and
    // puzzles.
    EXPECT_GE(Count().figurines, chapter.counts.figurines);
    EXPECT_GE(Count().facts, chapter.counts.facts);
    EXPECT_THAT(GetLogProblems(), testing::IsEmpty());
}

void ChapterTest::PlayPuzzlesAside(const Chapter& chapter)
{
    for (const Puzzle& puzzle : chapter.puzzles) {
        // With Interrupted, the first visit leaves the puzzle and the second solves it. A puzzle
        // without a reach function is left to the hints.
        for (int visit = 0; visit < 2 && puzzle.reach && !m_solved.contains(puzzle.name); ++visit) {
            PlayUntil([] { return IsFree(); });
            const std::string start = CurrentLevel()->GetLevelName();
            puzzle.reach();
            ASSERT_TRUE(RunUntil([&] { return GetPlace() == chapter.name + "_" + puzzle.name; }))
                << "The puzzle " << puzzle.name << " doesn't open";
            // A puzzle has no scene, so the player is out of it as soon as there is one. The next
            // call of reach needs the first place again, hence the way back.
            PlayUntil([] { return Scene() != nullptr; });
            GoTo(start, chapter.name);
        }
    }
}

void ChapterTest::LetItPlayItself()
{
    const Chapter chapter = Describe();
    Game().SetGameDifficulty(krGameManager::EXPERT);
    BeginChapter(chapter.name);
    // Automatic play never opens the puzzles that no hint leads to, so mark them as completed.
    for (const Puzzle& puzzle : chapter.puzzles) {
        if (puzzle.reach)
            Profile::Instance().SetGlobalInt(chapter.name + "_" + puzzle.name + "_Completed", 1);
    }
    SetWaitingFrame(LONG_FRAME);
    ASSERT_TRUE(PlayAutomatically(chapter.isOver, 1800)) << "Automatic play is stuck in " << GetPlace();

    const Counts counted = Count();
    EXPECT_EQ(counted.searches, chapter.counts.searches);
    EXPECT_EQ(counted.puzzles, chapter.counts.puzzles);
    EXPECT_EQ(counted.figurines, chapter.counts.figurines);
    EXPECT_EQ(counted.facts, chapter.counts.facts);
    EXPECT_FALSE(HasLogged("AdvAction ;LastLook;"))
        << "The player has everything, but the last door warns that something is missing";
    EXPECT_THAT(GetLogProblems(), testing::IsEmpty());
}

// The values follow the order of the fields in Counts, so a change of that order must be repeated
// here.
ChapterTest::Counts ChapterTest::Count()
{
    return {GetProgress("HO_FinishTime_All"), GetProgress("PZ_SolveTime_All"), GetProgress("AllCollectibles"),
            GetProgress("AllFactsGame") + GetProgress("AllFactsBonus")};
}

void ChapterTest::ReplayFromBooks()
{
    PanelManager& panels = PanelManager::Instance();
    const std::string entries = Describe().name + "_*";
    int replays = 0;
    for (const int book : {SEARCHES, PUZZLES}) {
        // Pages count from 0 up to the first number without a panel, so a gap in the numbers ends
        // the book.
        for (int page = 0; panels.FindDescription(NamePage(book, page).c_str()); ++page) {
            for (const auto& entry :
                 panels.FindControlDescriptors(NamePage(book, page).c_str(), entries.c_str())) {
                ASSERT_NO_FATAL_FAILURE(Replay(book, page, entry->name));
                ++replays;
            }
        }
    }
    if (replays == 0)
        GTEST_SKIP();
    EXPECT_THAT(GetLogProblems(), testing::IsEmpty());
}

void ChapterTest::Replay(int book, int page, const std::string& place)
{
    SCOPED_TRACE(place);
    Profile::Instance().SetGlobalInt(place + "_Completed", 1);
    const std::string resumePoint = krUnique::Current()->GetResumeLocation();
    PanelManager::Instance().NewPanel("MainMenu");
    krDiary::SetCurrentPage(page, krDiary::BONUS, book);
    krBonusMaterials& bonus = krBonusMaterials::Instance();
    book == SEARCHES ? bonus.OpenHiddenObjectScenes(true) : bonus.OpenPuzzles(true);
    ClickButton(NamePage(book, page), place);
    ASSERT_TRUE(RunUntil([&] { return GetPlace() == place; }, 20));
    EXPECT_FALSE(PanelManager::Instance().FindPanel("Tutorial"))
        << "A replay must not show the tutorial again";

    ASSERT_TRUE(PlayUntil([&] { return GetPlace() != place; }));
    ASSERT_TRUE(WaitForPanel(NamePage(book, page))) << "The replay doesn't lead back to its page of the book";
    EXPECT_FALSE(Profile::Instance().IsLocked());
    EXPECT_EQ(advInventory::Instance().GetItemCount(), 0);
    EXPECT_EQ(krUnique::Current()->GetResumeLocation(), resumePoint);
    // GetProgress gives no negative numbers, so the sum is 0 only if all four counts are.
    EXPECT_EQ(Count().searches + Count().puzzles + Count().figurines + Count().facts, 0);
}

bool ChapterTest::TakeStep()
{
    // The scene and the number of facts are read before the step, which may change both.
    // m_sawDiary is reset so that a diary closed during an earlier step doesn't count.
    const bool isInScene = Scene() && !Scene()->IsSearchRunning();
    const int facts = Count().facts;
    m_sawDiary = false;
    const bool done = ChapterPlayer::TakeStep();
    if (isInScene && CurrentLevel() && Count().facts > facts)
        EXPECT_TRUE(m_sawDiary || CurrentLevel()->GetTutorialTextPanel())
            << "Neither the diary nor a remark shows the fact that the player has just found";
    return done;
}

// --- A puzzle ---

void ChapterTest::SolvePuzzle(GameLevel& level)
{
    const std::string place = GetPlace();
    SCOPED_TRACE(place);
    // Kept in a variable because the iterator below points into it, and Describe() returns a new
    // list on each call.
    const std::vector<Puzzle> puzzles = Describe().puzzles;
    const auto puzzle = std::ranges::find(puzzles, level.GetLevelName(), &Puzzle::name);
    ASSERT_NE(puzzle, puzzles.end()) << "Describe() doesn't list this puzzle";

    // Use frames of the usual length, because some puzzles have gliding pieces, which need short frames.
    SetWaitingFrame(1.0f / 60);
    const SingleClicks single(*this);
    // An entry in m_left means that the player has left this puzzle before, so this time they go
    // on to solve it. Puzzles without an exit are solved on the first visit.
    if (m_manner == Manner::Interrupted && puzzle->movesBeforeLeaving >= 0 &&
        !m_left.contains(puzzle->name)) {
        Interrupt(*puzzle);
    } else {
        if (const auto left = m_left.find(puzzle->name); left != m_left.end() && puzzle->progress) {
            EXPECT_EQ(puzzle->progress(), left->second) << "The puzzle has changed since the player left it";
        }
        if (m_manner == Manner::Skipping && level.CanSkip()) {
            // The first time, the puzzle is solved just to record the outcome, and the game goes
            // back to the moment before. When the player meets the puzzle again, they skip it, and
            // the two outcomes are compared.
            if (puzzle->skipLooksSolved && !m_outcomes.contains(puzzle->name)) {
                m_outcomes[puzzle->name] = TrySolution(*puzzle);
                return;
            }
            Skip(level);
            if (puzzle->skipLooksSolved) {
                EXPECT_EQ(DescribeOutcome(place), m_outcomes[puzzle->name]);
            }
        } else {
            puzzle->solve(ALL_MOVES);
        }
        m_solved.insert(puzzle->name);
    }
    SetWaitingFrame(LONG_FRAME);
    ASSERT_TRUE(WaitUntil([&] { return GetPlace() != place; }, 40)) << "The player is still in the puzzle";
}

std::string ChapterTest::DescribeOutcome(const std::string& puzzle)
{
    EXPECT_TRUE(WaitUntil([&] { return GetPlace() != puzzle; }, 40)) << "The player is still in the puzzle";
    WaitUntilFree();
    // The set sorts the names and drops repeated ones, so the order of items and nodes doesn't
    // matter. A result may read "Cove_Beach bg_rope key".
    std::set<std::string> things;
    for (const advInventoryRecord& item : advInventory::Instance().GetRecords())
        things.insert(item.name);
    for (const Model* node : CurrentLevel()->GetGamePanel()->FindChildren<Model>("bg_*")) {
        if (node->IsVisible(true))
            things.insert(node->GetName());
    }
    return std::accumulate(things.begin(), things.end(), GetPlace(),
                           [](const std::string& a, const std::string& b) { return a + " " + b; });
}

std::string ChapterTest::TrySolution(const Puzzle& puzzle)
{
    Profile& profile = Profile::Instance();
    // Save first, so that the file holds the unsolved puzzle. Its contents are kept in memory,
    // because the game may save again during the solution.
    EXPECT_TRUE(profile.Save());
    const std::string file = profile.GetCurrentFilePath();
    const std::string before = ReadFile(file);
    const std::string place = GetPlace();
    puzzle.solve(ALL_MOVES);
    const std::string outcome = DescribeOutcome(place);
    // The old file must be back before Start is pressed, so that the game continues from the
    // unsolved puzzle. The test's own members, such as m_seen, aren't set back.
    WriteFile(file, before);
    Crash();
    ClickButton("MainMenu", "Start");
    return outcome;
}

void ChapterTest::Interrupt(const Puzzle& puzzle)
{
    // The moves may end the level, so the reference is checked before IsWon is called.
    const ref<GameLevel> level(CurrentLevel());
    puzzle.solve(puzzle.movesBeforeLeaving);
    ASSERT_TRUE(level && !level->IsWon())
        << "The puzzle is solved too early to be interrupted: reduce its movesBeforeLeaving";
    WaitUntilFree();
    // The entry is made even without a progress function, because it also tells SolvePuzzle that
    // the player has left this puzzle.
    m_left[puzzle.name] = puzzle.progress ? puzzle.progress() : "";
    LeavePuzzle();
}

void ChapterTest::LayPieces(int count)
{
    auto& jigsaw = dynamic_cast<mgPuzzle&>(*CurrentLevel());
    // The list is read again for each piece, because laying a piece changes it.
    for (; count > 0 && !jigsaw.IsWon() && !jigsaw.GetLoosePieces().empty(); --count) {
        Model* topmost = jigsaw.GetLoosePieces().back();
        const Place grip(topmost);
        // The grip needn't be at the piece's position, so the distance to go is added to it. A
        // piece at (100, 50) that belongs at (300, 200) and is gripped at (110, 60) is dropped at
        // (310, 210).
        DragTo(grip, grip.point + mgPuzzle::GetRightPosition(topmost) - topmost->GetPosition());
        RunSeconds(0.4f);
    }
}

std::string ChapterTest::CountLoosePieces()
{
    return std::to_string(dynamic_cast<mgPuzzle&>(*CurrentLevel()).GetLoosePieces().size());
}

std::string ChapterTest::DescribeMechanism()
{
    const PaneObject& board = *CurrentLevel()->GetGamePanel();
    // Sort the parts by name, because a drag changes the order of the nodes.
    std::set<std::string> settings;
    for (const Model* node : board.FindChildren<Model>("switch_*"))
        settings.insert(FormatString(" %s %d", node->GetName().c_str(), node->GetAttributeInt("Value")));
    for (const Model* node : board.FindChildren<Model>("controller_*"))
        settings.insert(FormatString(" %s %.3f", node->GetName().c_str(), node->GetAttributeFloat("Value")));
    // Each entry starts with a space, so the parts can follow the count directly: "2
    // controller_runner1 0.250 switch_1 3".
    return std::accumulate(settings.begin(), settings.end(), CountLoosePieces());
}

void ChapterTest::LeavePuzzle()
{
    Model* exit = CurrentLevel()->GetGamePanel()->FindChild<Model>("zone_goto_*");
    ClickOn(exit ? exit : FindModel("bg_button_close"));
}

void ChapterTest::Skip(GameLevel& level)
{
    // The game has to run on with no time left before the button is clicked.
    level.SetSkipTimeLeft(0);
    RunSeconds(1);
    ClickButton(Game().GetGamePlayMenuPane()->GetName(), "SkipButton");
    AfterSkip(level);
}
