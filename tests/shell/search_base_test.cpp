// Tests the game's searches: their two stages, rewards, close-ups and replays.
#include "adventure/inventory/advInventory.h"
#include "adventure/scene/HOStage.h"
#include "game/GameCreator.h"
#include "scene/sprites/Sprite.h"
#include "shell/story/krAdventureHO.h"
#include "support/ShellTest.h"
#include "ui/PanelManager.h"

namespace {
using testing::Contains;
using testing::IsEmpty;
using testing::IsSupersetOf;
using testing::Not;

class StoryDesk : public krAdventureHO
{
    StageWords GetStageWords(int stage) const override
    {
        if (stage == 1)
            return {{"whistle_1", "bell", "not there"}, {"rose_red"}};
        return {{"bell", "thimble"}};
    }
};

class FreshDesk : public krAdventureHO
{
    StageWords GetStageWords(int stage) const override
    {
        return stage == 1 ? StageWords{} : StageWords{.fixed = {"thimble"}, .later = {"anchor"}};
    }
};

class SearchBaseTest : public ShellTest
{
protected:
    void SetUp() override
    {
        ShellTest::SetUp();
        RegisterLevel<StoryDesk>("Desk_HO", "Lodge");
        SkipIntroduction();
    }

    void Enter(int stage)
    {
        SetHOStage("Desk_HO", "Lodge", stage);
        GoTo("Desk_HO");
    }
    static std::set<std::string> GetWords()
    {
        std::set<std::string> words;
        for (const advHOEntry& entry : Scene()->GetSearch().list.GetEntries())
            words.insert(entry.name);
        return words;
    }
    static long CountHidden()
    {
        return std::ranges::count_if(Scene()->GetSearch().objects.Get(), [](const ref<Model>& node) {
            return !node->HasFlags(TransformNode::Visible);
        });
    }
    static bool Carries(const std::string& item) { return advInventory::Instance().FindItemObject(item); }
};

TEST_F(SearchBaseTest, EachStageListsItsOwnWordsGivesItsRewardAndLeadsBack)
{
    Enter(1);
    EXPECT_EQ(Game().GetGamePlayMenuPane(), FindPanel("Gameplay_wide"));
    EXPECT_EQ(GetWords().size(), 15u);
    EXPECT_EQ(CountHidden(), 10 + 1);
    EXPECT_THAT(GetWords(), IsSupersetOf({"whistle", "bell"}));
    EXPECT_FALSE(Shows("thimble")) << "the thimble must only appear in the second search";
    SearchScene();
    WaitUntilFree();
    EXPECT_EQ(GetPlace(), "Lodge_Hall");
    EXPECT_TRUE(Carries("letter"));
    EXPECT_EQ(GetHOStage("Desk_HO", "Lodge"), -1);

    Game().SetGameDifficulty(krGameManager::ADVANCED);
    Enter(2);
    EXPECT_EQ(GetWords().size(), 20u);
    EXPECT_EQ(CountHidden(), 15) << "Only the found objects must be hidden";
    EXPECT_THAT(GetWords(), Contains("thimble"));
    EXPECT_THAT(GetWords(), Not(Contains("bell")));
    SearchScene();
    WaitUntilFree();
    EXPECT_TRUE(Carries("seal"));
    EXPECT_THAT(GetLogProblemsOfPlay(), IsEmpty());
}

TEST_F(SearchBaseTest, AllWordsExceptExcludedAndLaterOnesCanBeChosen)
{
    Profile::Instance().SetGlobalInt("test_HO_on", 1);
    Enter(1);
    EXPECT_EQ(GetWords().size(), Scene()->GetSearch().objects.Get().size() - 2);
    EXPECT_THAT(GetWords(), Not(Contains("rose")));
    EXPECT_THAT(GetWords(), Not(Contains("thimble")));
}

TEST_F(SearchBaseTest, LaterObjectsAppearOnlyInTheSecondSearchAndInReplays)
{
    RegisterLevel<FreshDesk>("Desk_HO", "Lodge");
    Game().SetGameDifficulty(krGameManager::ADVANCED);
    Profile::Instance().SetGlobalInt("test_HO_on", 1);
    for (const int stage : {1, 2}) {
        Enter(stage);
        EXPECT_EQ(GetWords().contains("anchor"), stage == 2);
        EXPECT_EQ(Shows("anchor"), stage == 2);
        SearchScene();
        WaitUntilFree();
    }
    Game().StartAdventure("Desk_HO", "Lodge", true, true);
    ASSERT_TRUE(RunUntil([] { return Scene() && Scene()->IsBonusReplay() && Scene()->IsSearchRunning(); }));
    EXPECT_THAT(GetWords(), Contains("anchor"));
}

TEST_F(SearchBaseTest, ASearchContinuesWithTheSameWords)
{
    Enter(1);
    const std::set<std::string> words = GetWords();
    GoTo("Hall");
    GoTo("Desk_HO");
    EXPECT_EQ(GetWords(), words);
    EXPECT_EQ(CountHidden(), 10 + 1);
}

TEST_F(SearchBaseTest, TheSecondSearchHasASolveTimeOfItsOwn)
{
    Enter(1);
    RunSeconds(5);
    SearchScene();
    // Wait until the player has the reward, because the scene stays open until then.
    WaitUntilFree();
    ASSERT_EQ(GetPlace(), "Lodge_Hall");
    Enter(2);
    EXPECT_LT(Scene()->GetSolveTime(), 0.5f);
    RunSeconds(5);
    GoTo("Hall");
    GoTo("Desk_HO");
    EXPECT_GT(Scene()->GetSolveTime(), 4)
        << "the player has continued the same search, so its time must continue too";
}

TEST_F(SearchBaseTest, TheSolveTimeStopsDuringTheTutorialUntilTheFirstFind)
{
    LoadXml(R"(<Panels><Panel name="Lesson"><PanelControl name="text_1" type="Button"/></Panel></Panels>)");
    LoadXml(R"(<Root><Tutorial name="HiddenObject" panel="Lesson" prefix="$ID_TUT_">
                 <State val="0" plus="CLICK" ok="true" text="OK"><Rect xmin="0" ymin="0" xmax="1280" ymax="720"/></State>
               </Tutorial></Root>)");
    Enter(1);
    Scene()->AddTutorial("HiddenObject");
    const float before = Scene()->GetSolveTime();
    RunSeconds(3);
    EXPECT_EQ(Scene()->GetSolveTime(), before);
    Scene()->FindAllItems(false);
    RunSeconds(3);
    EXPECT_GT(Scene()->GetSolveTime(), before + 2);
}

TEST_F(SearchBaseTest, TheExitHasASignExceptInAReplay)
{
    Enter(1);
    EXPECT_EQ(Find("bg_way_out")->GetWorldPosition(), math::vector2(30, 300));
    Game().StartAdventure("Desk_HO", "Lodge", true, true);
    ASSERT_TRUE(RunUntil([] { return Scene() && Scene()->IsBonusReplay() && Scene()->IsSearchRunning(); }));
    EXPECT_FALSE(Find("bg_way_out"));
}

TEST_F(SearchBaseTest, TheBarWorksWhileAFoundObjectIsInFlightAndTheFindIsKept)
{
    const auto findOneAndLeave = [this] {
        Scene()->FindAllItems(false);
        RunFrames();
        EXPECT_TRUE(FindPanel("Gameplay_wide")->IsActive());
        ClickButton("Gameplay_wide", "MenuButton");
        ClickButton("Pause", "ToMenu");
        ClickButton("MainMenu", "Start");
        ASSERT_TRUE(RunUntil([] { return GetPlace() == "Lodge_Desk_HO"; }, 1));
    };
    Enter(1);
    findOneAndLeave();
    EXPECT_EQ(Read("Items_left") + "/" + Read("Items_total"), "14/15");

    // If the player leaves while the last object is in flight, the search ends when they come back.
    while (Scene()->GetSearch().list.CountLeft() > 1 && WaitUntilFree())
        Scene()->FindAllItems(false);
    findOneAndLeave();
    EXPECT_TRUE(RunUntil([] { return GetPlace() == "Lodge_Hall"; }));
    EXPECT_TRUE(Carries("letter"));
}

TEST_F(SearchBaseTest, AFoundObjectInFlightStaysBehindAnOpenBook)
{
    Enter(1);
    const TransformNode* bar = FindPanel("Gameplay_wide");
    Model* find = Scene()->GetSearch().GetInPlay().front().node.Get();
    const int book =
        PanelManager::Instance().AddPanel("Map_Legend")->GetLayer() * Sprite::SORT_VALUES_PER_LAYER;
    Scene()->FindAllItems(false);
    EXPECT_GT(find->GetSprite(0)->GetSortKey(), (bar->GetLayer() + 1) * Sprite::SORT_VALUES_PER_LAYER);
    EXPECT_LT(find->GetSprite(0)->GetSortKey(), book);
    ASSERT_TRUE(RunUntil([&] { return bar->FindChild<Model>("eraser"); }));
    EXPECT_LT(bar->FindChild<Model>("eraser")->GetSprite(0)->GetSortKey(), book);
}

TEST_F(SearchBaseTest, AnInnerCloseUpHasItsFrameAndItsButton)
{
    Enter(1);
    EXPECT_FALSE(Find("ZoomOverlay")->IsVisible());
    Scene()->OpenZoom(FindModel("zone_zoom_Drawer"));
    EXPECT_EQ(Find("bg_frame")->GetWorldPosition(), math::vector2(350, 132));
    EXPECT_EQ(Find("bg_fader")->GetWorldPosition(), math::vector2(0, 0));
    EXPECT_EQ(Find("ZoomOverlay")->GetWorldPosition(), math::vector2(940, 120));
    RunSeconds(0.3f);
    LeaveCloseUp();
    EXPECT_FALSE(Scene()->GetOpenCloseUp());
    EXPECT_FALSE(Find("ZoomOverlay")->IsVisible());
    EXPECT_EQ(GetPlace(), "Lodge_Desk_HO");
}

TEST_F(SearchBaseTest, AReplayGivesNoRewardAndReturnsToItsBookEvenWithAnExit)
{
    for (const char* way : {"Hall", ""}) {
        SetHOStage("Desk_HO", "Lodge", 1);
        Game().StartAdventure("Desk_HO", "Lodge", true, true);
        ASSERT_TRUE(RunUntil([] { return Scene() && Scene()->IsSearchRunning(); }));
        Scene()->GetGamePanel()->SetAttributeString("goto", way);
        ASSERT_TRUE(PlayAutomatically([] { return FindPanel("Dairy_Puzzles_HO") && !CurrentLevel(); }, 60));
        EXPECT_EQ(advInventory::Instance().GetItemCount(), 0);
        RunSeconds(2);
        EXPECT_EQ(GetPlace(), "");
    }
}
} // namespace
