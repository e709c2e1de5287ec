// Plays the chapter Mothers from start to end.
#include "adventure/inventory/advInventory.h"
#include "shell/diary/krDiary.h"
#include "ui/PanelManager.h"
#include "world/mothers/MothersTest.h"

CHAPTER_TESTS(MothersTest)

TEST_F(MothersTest, FollowsTheLastFilmOfSisters)
{
    SkipIntroduction();
    GoTo("basement", "Sisters");
    ASSERT_TRUE(PlayUntil([] { return GetPlace() == "Mothers_House_Front" && IsFree(); }));
    EXPECT_TRUE(krDiary::IsPageOpened("Mothers", 22, krDiary::STORY));
    EXPECT_EQ(krDiary::GetCurrentPage("Mothers", krDiary::STORY), 0)
        << "The diary must open at the page about the old house";
    EXPECT_EQ(advInventory::Instance().GetItemCount(), 1);
    EXPECT_TRUE(advInventory::Instance().IsItemComplete("Mothers_Lighter"));
    EXPECT_THAT(GetLogProblemsOfPlay(), testing::IsEmpty());
}

TEST_F(MothersTest, TheSecondActIsCompleteAtTheCemetery)
{
    Game().SetGameDifficulty(krGameManager::EXPERT);
    BeginChapter("Mothers");
    SetWaitingFrame(LONG_FRAME);
    ASSERT_TRUE(PlayAutomatically([] { return GetPlace() == "Mothers_Cemetery"; }, 1800))
        << "Automatic play is stuck in " << GetPlace();

    const Counts counted = Count();
    EXPECT_EQ(counted.searches, 6);
    EXPECT_EQ(counted.puzzles, 9);
    EXPECT_EQ(counted.figurines, 4);
    EXPECT_EQ(counted.facts, 17);
    EXPECT_EQ(advInventory::Instance().GetItemCount(), 1) << "The player must keep only the lighter";
}

TEST_F(MothersTest, EachActAddsItsGoalToTheClues)
{
    const auto isAim = [](int clue) { return krDiary::IsPageOpened("Mothers", clue, krDiary::CLUES); };
    SkipIntroduction();
    GoTo("House_Front", "Mothers");
    ASSERT_TRUE(WaitUntil([&] { return IsFree() && isAim(6); }, 30));
    EXPECT_EQ(krDiary::GetCurrentMode("Mothers"), krDiary::STORY);
    EXPECT_EQ(krDiary::GetCurrentPage("Mothers", krDiary::STORY), 0);

    GoTo("Cemetery", "Mothers");
    ASSERT_TRUE(WaitUntil([] { return IsFree() && CurrentLevel()->GetTutorialTextPanel(); }, 30));
    EXPECT_EQ(Read("Text"), WideToUtf8(PanelManager::Instance().GetText("ID_HINT_MOTHERS_CEMETERY_ARRIVAL")));
    EXPECT_EQ(krDiary::GetCurrentMode("Mothers"), krDiary::CLUES);
    EXPECT_TRUE(isAim(0) && !isAim(6));
    GoTo("Table", "Mothers");
    EXPECT_FALSE(isAim(0)) << "The player has reached this goal, so its clue must disappear";
}
