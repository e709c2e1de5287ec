// Tests the common features of the game's scenes: close-ups, figurines, boxes, hints and the bar.
#include "adventure/actions/LocationActions.h"
#include "adventure/inventory/advInventory.h"
#include "adventure/map/advMap.h"
#include "game/GameCreator.h"
#include "scene/ModelTable.h"
#include "scene/Stage.h"
#include "shell/bar/krGamePlayMenu.h"
#include "shell/bonus/krCollectionOfFigures.h"
#include "shell/effects/Border.h"
#include "shell/menus/MainMenu.h"
#include "support/ShellTest.h"
#include "ui/PanelManager.h"

namespace {
using testing::ElementsAre;
using testing::IsEmpty;

class SceneBaseTest : public ShellTest
{
protected:
    void SetUp() override { StartInHall({}); }
    void StartInHall(const Settings& settings)
    {
        StartShell(settings);
        SkipIntroduction();
        GoTo("Hall");
    }

    static bool Carries(const std::string& item) { return advInventory::Instance().FindItemObject(item); }
    static bool IsSeen(const std::string& name) { return FindModel(name)->IsVisible(true); }
    static void ExpectAt(const std::string& name, const math::rect& expected)
    {
        const math::rect& rect = FindModel(name)->GetWorldRect();
        EXPECT_LT((rect.GetMin() - expected.GetMin()).Length(), 0.6f) << rect.left << ", " << rect.top;
        EXPECT_LT((rect.GetMax() - expected.GetMax()).Length(), 0.6f) << rect.right << ", " << rect.bottom;
    }
    void OpenChest()
    {
        ClickZone("zone_gomini_chest_zoom");
        RunSeconds(0.5f);
        ASSERT_EQ(GetPlace(), "Lodge_chest_zoom");
    }
};

// --- Close-ups ---

TEST_F(SceneBaseTest, ACloseUpGrowsOutOfItsZoneIntoItsFrame)
{
    ClickOn("zone_gomini_chest_zoom");
    RunUntil([] { return GetPlace() == "Lodge_chest_zoom"; });
    RunFrames(2);
    ExpectAt("bg_background", {200, 250, 200, 250});
    RunSeconds(0.5f);
    ExpectAt("bg_background", {340, 120, 940, 520});
    EXPECT_EQ(CurrentLevel()->GetGamePanel()->FindChild<Border>("*")->GetWorldPosition(),
              math::vector2(350, 132));
    EXPECT_EQ(Find("ZoomOverlay")->GetWorldPosition(), math::vector2(940, 120));
    EXPECT_THAT(GetLogProblemsOfPlay(), IsEmpty());
}

TEST_F(SceneBaseTest, ACloseUpIsLeftByItsButtonByEscapeOrByAClickBesideIt)
{
    const std::function<void()> ways[] = {[this] { ClickOn("bg_button_close"); }, [this] { PressKey(27); },
                                          [this] { Click(100, 300); }};
    for (const auto& leave : ways) {
        OpenChest();
        leave();
        EXPECT_EQ(GetPlace(), "Lodge_chest_zoom") << "The close-up must shrink before it closes";
        WaitUntilFree();
        ASSERT_EQ(GetPlace(), "Lodge_Hall");
        EXPECT_FALSE(Find("ZoomOverlay"));
    }
    ClickZone("item_key");
    EXPECT_TRUE(Carries("key"));
}

TEST_F(SceneBaseTest, AClickInsideACloseUpDoesNotCloseIt)
{
    OpenChest();
    ClickZone({800, 450});
    ClickZone("item_coin");
    EXPECT_EQ(GetPlace(), "Lodge_chest_zoom");
    EXPECT_TRUE(Carries("coin"));
}

TEST_F(SceneBaseTest, ASecondCloseUpDoesNotRemoveTheCloseButtonOfTheFirst)
{
    OpenChest();
    Game().StartMinigameZoom("Riddle", "Lodge", false);
    WaitUntilFree();
    EXPECT_EQ(PanelManager::Instance().FindPanels("ZoomOverlay").size(), 2u);
    Game().CloseZoomLevel(CurrentLevel());
    WaitUntilFree();
    LeaveCloseUp();
    EXPECT_EQ(GetPlace(), "Lodge_Hall");
}

TEST_F(SceneBaseTest, ACloseUpOverAZoomedSceneHasItsUsualSize)
{
    CurrentLevel()->GetZoomNode()->SetScale({1.5f, 1.5f});
    CurrentLevel()->GetZoomNode()->SetPosition({-100, -60});
    OpenChest();
    ExpectAt("bg_background", {340, 120, 940, 520});
}

class NarrowSceneTest : public SceneBaseTest
{
    void SetUp() override { StartInHall({.narrow = true}); }
};

TEST_F(NarrowSceneTest, SceneAndCloseUpAreSquashedOnceAboveTheBar)
{
    constexpr float squash = 61.0f / 72;
    EXPECT_EQ(Game().GetGamePlayMenuPane(), FindPanel("Inventory"));
    ExpectAt("bg_room", {0, 0, 1280, 610});
    OpenChest();
    ExpectAt("bg_background", {340, 120 * squash, 940, 520 * squash});
    ClickZone("item_coin");
    LeaveCloseUp();
    EXPECT_TRUE(Carries("coin"));
    ExpectAt("bg_room", {0, 0, 1280, 610});
}

// --- Figurines ---

TEST_F(SceneBaseTest, AFigurineIsFoundOnceEvenIfItsSceneWasReset)
{
    Profile::Instance().SetGlobalInt("DontShowNotificationFigures", 1);
    ClickZone("zone_figurine_Mailman");
    EXPECT_TRUE(krCollectionOfFigures::Find()->HasItem("Mailman"));

    Profile::Instance().SetLocalInt("Figurine_Mailman_executed", -1);
    GoTo("Hall");
    EXPECT_FALSE(IsSeen("bg_figurine_Mailman"));
    EXPECT_FALSE(Scene()->ActivateZone(FindModel("zone_figurine_Mailman"), nullptr, 0));
}

TEST_F(SceneBaseTest, TheGrandfathersFigurineCanOnlyBeTakenOnceItsDoorIsOpen)
{
    ClickZone("zone_figurine_Grandfather");
    EXPECT_FALSE(krCollectionOfFigures::Find()->HasItem("Grandfather"));
    ClickZone("zone_DoorOpenAction");
    ClickOn("zone_figurine_Grandfather");
    EXPECT_TRUE(krCollectionOfFigures::Find()->HasItem("Grandfather"));
}

// --- Boxes ---

class BoxTest : public SceneBaseTest
{
protected:
    void SetUp() override
    {
        SceneBaseTest::SetUp();
        GoTo("Attic");
    }
    void Toggle(const std::string& box)
    {
        ClickZone("zone_" + box + "_open");
        RunSeconds(1);
    }
    static std::vector<std::string> GetSeen()
    {
        std::vector<std::string> seen = {"box1_open", "box1_close", "box2_open", "box2_close",
                                         "lockeditem_ring"};
        std::erase_if(seen, [](const std::string& name) { return !IsSeen(name); });
        return seen;
    }
};

TEST_F(BoxTest, ItemsInABoxCanOnlyBeTakenWhileItIsOpen)
{
    EXPECT_THAT(GetSeen(), ElementsAre("box1_close", "box2_close"));
    ClickZone("lockeditem_ring");
    EXPECT_FALSE(Carries("ring"));

    Toggle("box2");
    EXPECT_THAT(GetSeen(), ElementsAre("box1_close", "box2_open", "lockeditem_ring"));
    GoTo("Attic");
    EXPECT_THAT(GetSeen(), ElementsAre("box1_close", "box2_open", "lockeditem_ring"));
    ClickZone("lockeditem_ring");
    EXPECT_TRUE(Carries("ring"));

    Toggle("box2");
    EXPECT_EQ(Profile::Instance().GetGlobalInt("ring"), 0);
    Toggle("box2");
    EXPECT_THAT(GetSeen(), ElementsAre("box1_close", "box2_open"));
}

TEST_F(BoxTest, TheZoneThatClosesABoxAlsoGlintsUntilItIsUsed)
{
    const auto glints = [](const char* zone) {
        Scene()->UpdateHighlights();
        return std::ranges::any_of(Scene()->GetHighlights(), [zone](const advZoneHighlight& highlight) {
            return highlight.node->GetName() == zone;
        });
    };
    Game().SetGameDifficulty(GameManager::CASUAL);
    EXPECT_TRUE(glints("zone_box2_open"));
    Toggle("box2");
    EXPECT_TRUE(glints("zone_box2_close"));
    Toggle("box2");
    EXPECT_FALSE(glints("zone_box2_open"));
    Toggle("box2");
    EXPECT_FALSE(glints("zone_box2_close"));
}

TEST_F(BoxTest, ADoubleClickLeavesABoxOpen)
{
    for (const int touchScreen : {0, 1}) {
        SCOPED_TRACE(touchScreen ? "finger" : "mouse");
        GetRunSettings().touchScreen = touchScreen;
        Toggle("box2");
        PressAgain();
        Release();
        EXPECT_TRUE(IsSeen("box2_open"));
        RunSeconds(1);
        Toggle("box2");
        EXPECT_TRUE(IsSeen("box2_close"));

        // The system reports a slow double click as two clicks. The second click must not close the box
        // again.
        ClickOn("zone_box2_open");
        RunSeconds(0.7f);
        Toggle("box2");
        EXPECT_TRUE(IsSeen("box2_open"));
        Toggle("box2");
        EXPECT_TRUE(IsSeen("box2_close"));
    }
}

TEST_F(BoxTest, AnOpenBoxPreventsAnotherFromOpeningButNotFromClosing)
{
    Toggle("box2");
    Toggle("box1");
    Toggle("box2");
    EXPECT_THAT(GetSeen(), ElementsAre("box1_open", "box2_close"));
    Toggle("box2");
    EXPECT_THAT(GetSeen(), ElementsAre("box1_open", "box2_close"));
    Toggle("box1");
    Toggle("box2");
    EXPECT_TRUE(IsSeen("box2_open"));
}

TEST_F(BoxTest, ASceneThatIsNotOpenKnowsWhichBoxesAreOpen)
{
    Toggle("box2");
    GoTo("Hall");
    const LocationActions attic("Lodge", "Attic");
    EXPECT_TRUE(attic.GetScene()->IsActionAvailable("zone_box1_open"));
    EXPECT_FALSE(attic.GetScene()->IsActionAvailable("zone_box2_open"));
    EXPECT_TRUE(attic.GetScene()->IsActionAvailable("zone_box2_close"));
    EXPECT_FALSE(attic.FindAction("zone_boxes"));
}

// --- Actions made in code ---

class CodedHall : public krAdventure
{
public:
    void CreateActions() override
    {
        AddZoneAction(CreateItemAction("Unlock", "zone_boxes", "key", "$ID_LOADING", 1, true, true));
        AddZoneAction(CreateHintAction("Remark", "zone_box1_open", "$ID_SKIP"));
    }
    bool IsActionAvailable(const std::string&) override { return true; }
    bool ExecuteAction(const std::string&, const advActionParams& params) override
    {
        AddItemToInventory("seal", params.GetZoneNode(), 2.5f);
        return true;
    }
    void OnQueuedMenuItem(const krMenuItemEvent& event) override { queued.push_back(event.name); }

    std::vector<std::string> queued;
};

TEST_F(SceneBaseTest, ActionsMadeInCodeTakeItemsAndMakeRemarks)
{
    RegisterLevel<CodedHall>("Attic", "Lodge");
    ClickZone("item_key");
    GoTo("Attic");
    for (const auto& [zone, key] : {std::pair("zone_boxes", "ID_LOADING"), {"zone_box1_open", "ID_SKIP"}}) {
        ClickZone(zone);
        EXPECT_EQ(Read("Text"), WideToUtf8(PanelManager::Instance().GetText(key)));
        RunSeconds(7);
    }
    UseItem("key", "zone_boxes");
    EXPECT_TRUE(Carries("seal"));
    EXPECT_TRUE(Scene()->FindAction("Unlock")->IsExecuted());
}

TEST_F(SceneBaseTest, ANewItemOpensTheBarAndThenTheSceneIsNotified)
{
    RegisterLevel<CodedHall>("Attic", "Lodge");
    GoTo("Attic");
    auto* scene = static_cast<CodedHall*>(Scene());
    ASSERT_FALSE(Game().IsGamePlayMenuOpen());
    scene->AddItemByName("seal", false);
    EXPECT_THAT(scene->queued, IsEmpty());
    RunUntil([] { return Game().IsGamePlayMenuOpen(); });
    EXPECT_THAT(scene->queued, ElementsAre("seal"));
}

// --- Help for the player ---

TEST_F(SceneBaseTest, AHintShowsTheNextStepAndTakesItsTimeToComeBack)
{
    const std::vector<ref<Model>> shown = AskForHint();
    ASSERT_EQ(shown.size(), 1u);
    EXPECT_EQ(shown[0]->GetName(), "item_key");
    RunSeconds(10);
    GoTo("Attic");
    EXPECT_NEAR(Scene()->GetHintTimeLeft(), 20, 1.5f);
}

TEST_F(SceneBaseTest, ThePlayerKeepsTheHintsRechargeFromACloseUpAfterATravel)
{
    ClickOn("zone_gomini_chest_zoom");
    WaitUntilFree();
    ASSERT_TRUE(Scene()->IsOverlay());
    Scene()->SetHintTime(30);
    RunSeconds(10);
    GoTo("Attic");
    EXPECT_NEAR(Scene()->GetHintTimeLeft(), 20, 1.5f);
}

TEST_F(SceneBaseTest, HintsLeadThroughCloseUpAndSearch)
{
    EXPECT_TRUE(PlayByHints([] { return Carries("letter") && Carries("coin"); }));
    EXPECT_THAT(GetLogProblemsOfPlay(), IsEmpty());
}

TEST_F(SceneBaseTest, TheWrongItemGetsARemarkAndGoesBack)
{
    static_cast<krAdventure*>(Scene())->AddItemByName("seal", false);
    WaitUntilFree();
    UseItem("seal", "zone_desk");
    EXPECT_EQ(Read("Text"), WideToUtf8(PanelManager::Instance().GetText("ID_Adventure_Wrong_click_0")));
    EXPECT_FALSE(Scene()->GetDraggedNode());
}

TEST_F(SceneBaseTest, TheCursorTellsWhatAClickWillDo)
{
    const std::pair<const char*, const char*> cases[] = {{"item_key", "cursor_take"},
                                                         {"zone_gomini_chest_zoom", "cursor_zoom"},
                                                         {"zone_goto_Attic", "cursor_up"},
                                                         {"bg_figurine_Grandfather", "cursor_select"}};
    for (const auto& [zone, model] : cases) {
        PointAt(zone);
        RunFrames(10);
        EXPECT_EQ(Stage::Instance().GetOverlayRoot()->FindChild<Model>("*")->GetDescriptor(),
                  ModelTable::Instance().FindModelDescriptor(model).get())
            << zone;
    }
}

TEST_F(SceneBaseTest, AnOpenMapAndTheBarFollowTheDifficulty)
{
    // The old map is still fading out when the new one opens.
    LoadXml("<Panels><Panel name='Map_Lodge'><Transitions><FadeOut name='dialog_out'/></Transitions></Panel>"
            "</Panels>");
    ASSERT_TRUE(advMap::Show("Lodge", krGameManager::CASUAL));
    Game().SetGameDifficulty(krGameManager::EXPERT);
    RunSeconds(2);
    EXPECT_EQ(PanelManager::Instance().FindPanels("Map_*").size(), 2u);
    EXPECT_TRUE(IsSeen("Map_ExpertText"));
    EXPECT_TRUE(IsSeen("expert_mode"));
}

// --- The bar ---

TEST_F(SceneBaseTest, TheBarUsesTheNewPanelEvenWhileItIsSuppressed)
{
    for (const bool quiet : {true, false}) {
        GoToPuzzle("Riddle");
        Game().SetMenuBarSuppressed(quiet);
        const PaneObject* panel = Game().FadePanels("Minigame", "Inventory", 0.2f, false);
        RunSeconds(1);
        EXPECT_EQ(panel, FindPanel("Inventory_wide"));
        EXPECT_EQ(Game().GetGamePlayMenuPane(), panel);
        EXPECT_FALSE(FindPanel("Minigame_wide"));
        EXPECT_EQ(Game().IsGamePlayMenuOpen(), !quiet);
    }
}

TEST_F(SceneBaseTest, TheChapterCanBeFinishedAfterRandomInput)
{
    // PlayRoughly stops at the main menu, and at the question whether to quit.
    const auto isElsewhere = [] { return FindPanel("MainMenu") || FindPanel("QuitQuestion"); };
    for (std::uint32_t seed = 1; seed <= 6; ++seed) {
        PlayRoughly(isElsewhere, seed, 40);
        RunSeconds(3);
        Crash();
        MainMenu::Start();
        ASSERT_TRUE(WaitUntilFree()) << seed;
    }
    EXPECT_TRUE(PlayAutomatically([] { return Carries("letter") && Carries("coin"); }, 200));
    EXPECT_FALSE(Carries("key"));
}

TEST_F(SceneBaseTest, ASceneAtRestAllocatesNothing)
{
    Game().SetGameDifficulty(krGameManager::EXPERT);
    RunSeconds(3);
    EXPECT_EQ(CountAllocationsOfFrames(20), 0);
}
} // namespace
