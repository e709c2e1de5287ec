// The chapter Mothers from its first step to its last.
#include "adventure/actions/advActionRegistry.h"
#include "adventure/inventory/advInventory.h"
#include "shell/diary/krDiary.h"
#include "ui/PanelManager.h"
#include "world/mothers/MothersTest.h"

#include <set>

CHAPTER_TESTS(MothersTest)

TEST_F(MothersTest, FollowsTheLastFilmOfSisters)
{
    BecomeKnown();
    GoTo("basement", "Sisters");
    ASSERT_TRUE(PlayUntil([] { return GetPlace() == "Mothers_House_Front" && IsFree(); }));
    EXPECT_TRUE(krDiary::IsPageOpened("Mothers", 22, krDiary::STORY));
    EXPECT_EQ(krDiary::GetCurrentPage("Mothers", krDiary::STORY), 0) << "The book opens at the old house";
    EXPECT_EQ(advInventory::Instance().GetItemCount(), 1);
    EXPECT_TRUE(advInventory::Instance().IsItemComplete("Mothers_Lighter"));
    EXPECT_THAT(GetComplaintsOfPlay(), testing::IsEmpty());
}

TEST_F(MothersTest, TheSecondActIsWhollyDoneAtTheCemeteryGate)
{
    Game().SetGameDifficulty(krGameManager::EXPERT);
    BeginChapter("Mothers");
    SetWaitingFrame(LONG_FRAME);
    ASSERT_TRUE(PlayAutomatically([] { return GetPlace() == "Mothers_Cemetery"; }, 1800)) << GetPlace();

    const Counts counted = Count();
    EXPECT_EQ(counted.searches, 6);
    EXPECT_EQ(counted.puzzles, 9);
    EXPECT_EQ(counted.figurines, 4);
    EXPECT_EQ(counted.facts, 17);
    EXPECT_EQ(advInventory::Instance().GetItemCount(), 1) << "Only the lighter goes with him";
}

// A remark that tells what a thing still waits for is worth a click.
TEST_F(MothersTest, NothingGlintsThatIsOfNoUse)
{
    BecomeKnown();
    GoTo("House_Front", "Mothers");
    for (const char* place :
         {"House_Front", "Yard", "Hall", "Kitchen", "Weights_Zoom", "Bathroom", "Basement", "Carved_Door",
          "2nd_Floor", "Play-Room", "Doll_House", "Atelier", "Safe", "Mother", "Grandmother"}) {
        const auto& actions = advActionRegistry::Instance().GetActions(std::string("Mothers_") + place);
        EXPECT_FALSE(actions.empty()) << place;
        std::set<std::string> useful;
        for (const auto& [action, line] : actions) {
            if (action->GetCursor() != CURSOR_QUESTION)
                useful.insert(action->GetZoneName());
        }
        for (const auto& [action, line] : actions) {
            if (!useful.contains(action->GetZoneName()))
                EXPECT_EQ(action->GetHighlightClass(), advActionBase::HIGHLIGHT_NAVIGATION) << line;
        }
    }
}

TEST_F(MothersTest, TheThirdActBeginsWithItsAim)
{
    BecomeKnown();
    GoTo("Cemetery", "Mothers");
    ASSERT_TRUE(WaitUntil([] { return IsFree() && CurrentLevel()->GetTutorialTextPanel(); }, 30));
    EXPECT_EQ(Read("Text"),
              WideToUtf8(PanelManager::Instance().GetText("ID_HINT_MOTHERS_CEMETERY_ARRIVAL")));
    EXPECT_EQ(krDiary::GetCurrentMode("Mothers"), krDiary::CLUES);
    EXPECT_TRUE(krDiary::IsPageOpened("Mothers", 0, krDiary::CLUES));
    GoTo("Table", "Mothers");
    EXPECT_FALSE(krDiary::IsPageOpened("Mothers", 0, krDiary::CLUES)) << "It is reached";
}
