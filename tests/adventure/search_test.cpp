// Tests searches by word list, by shapes and by parts.
#include "SearchTest.h"
#include "adventure/inventory/advInventory.h"
#include "adventure/travel/advGameManager.h"
#include "game/CheatNames.h"
#include "ui/PanelManager.h"

using testing::ElementsAre;
using testing::UnorderedElementsAre;

// --- The list ---

TEST_F(SearchTest, ALabelCountsItsObjectsDownAndThenShowsTheNextWord)
{
    StartList({"coin_1", "cup", "hammer", "nail", "rope"});
    EXPECT_THAT(Labels(), ElementsAre("Three coins", "Cup", "Hammer"));
    EXPECT_EQ(Read("Items_left") + "/" + Read("Items_total"), "7/7");
    RunSeconds(0.5f);
    EXPECT_FALSE(Find("Inventory"));

    ClickOn("nail");
    EXPECT_FALSE(Profile::Instance().IsLocked()) << "an object whose word isn't listed yet must not count";
    ClickOn("coin_1");
    EXPECT_EQ(Read("label_0"), "Three coins") << "the label must not change before the coin has arrived";
    EXPECT_FALSE(FindModel("shadow_coin_1")->IsVisible());
    RunSeconds(1.05f);
    EXPECT_EQ(Read("label_0"), "Two coins");
    EXPECT_EQ(FindModel("coin_1")->GetWorldPosition(), FindModel("label_0")->GetWorldPosition());

    ClickOn("cup");
    ASSERT_TRUE(RunUntil([] { return Find("eraser"); }));
    EXPECT_EQ(Find("eraser")->GetParent()->GetName(), "label_1");
    RunSeconds(1.5f);
    EXPECT_THAT(Labels(), ElementsAre("Two coins", "Nail", "Hammer"));
    EXPECT_EQ(ColorOf("nail"), NORMAL) << "the new word must not continue the fade of the previous one";
    EXPECT_EQ(Read("Items_left") + "/" + Read("Items_total"), "5/7");
    EXPECT_FALSE(Find("eraser"));
    EXPECT_FALSE(FindModel("cup")->IsVisible());
    EXPECT_FALSE(Profile::Instance().IsLocked());
}

TEST_F(SearchTest, AnObjectInACloseUpIsFoundOnlyWhileThatIsOpen)
{
    StartList({"coin_1", "cup"});
    EXPECT_EQ(Labels().size(), 2u) << "a label without a word must be hidden";
    ClickZone("coin_1");
    ClickZone("coin_2");
    EXPECT_EQ(ColorOf("coin_3"), ELSEWHERE);
    ClickZone("coin_3");
    EXPECT_EQ(List().CountLeft(), 2);

    ClickZone("zone_zoom_Desk");
    ASSERT_TRUE(FindModel("coin_3")->IsVisible());
    EXPECT_EQ(ColorOf("coin_3"), NORMAL);
    EXPECT_EQ(ColorOf("cup"), ELSEWHERE);
    ClickZone({400, 400});
    EXPECT_TRUE(Scene()->GetOpenCloseUp()) << "a click on the close-up's background must not close it";
    ClickZone("cup");
    EXPECT_FALSE(Scene()->GetOpenCloseUp()) << "a click beside the close-up must close it";
    EXPECT_EQ(List().CountLeft(), 2) << "the click that closes the close-up must find nothing";

    TheShed().m_offScreenLabels = false;
    Scene()->RefreshLabels();
    EXPECT_EQ(ColorOf("coin_3"), NORMAL);
    EXPECT_TRUE(Scene()->OnHOItemClicked(FindModel("coin_3"), SEARCH_LIST, false, true));
}

TEST_F(SearchTest, ASlowDoubleClickBesideACloseUpFindsNothingBelow)
{
    StartList({"cup", "hammer"});
    ClickZone("zone_zoom_Desk");
    RunSeconds(1);
    ASSERT_TRUE(Scene()->GetOpenCloseUp());
    for (int click = 0; click < 2; ++click) {
        ClickOn("cup");
        RunSeconds(0.5f);
    }
    EXPECT_FALSE(Scene()->GetOpenCloseUp());
    EXPECT_NE(FindModel("cup")->GetTag(), STATE_FLYING);
    RunSeconds(1);
    ClickOn("cup");
    EXPECT_EQ(FindModel("cup")->GetTag(), STATE_FLYING) << "a later click must count again";
}

TEST_F(SearchTest, TheZonesOfAClosedCloseUpDoNotAnswerThePointer)
{
    StartList({"thimble"});
    ClickZone("zone_drawer");
    EXPECT_EQ(Manager().GetCursor(), 0);
    EXPECT_FALSE(Scene()->FindAction("OpenDrawer")->IsExecuted());
    PointAt("zone_zoom_Desk");
    EXPECT_EQ(Manager().GetCursor(), CURSOR_ZOOM);
    ClickZone("zone_zoom_Desk");
    EXPECT_EQ(Manager().GetCursor(), CURSOR_PLAIN)
        << "the cursor must change even if the pointer doesn't move";
    ClickZone("zone_drawer");
    EXPECT_TRUE(Scene()->FindAction("OpenDrawer")->IsExecuted());
}

TEST_F(SearchTest, ALockedWordCannotBeFoundAndUnlockingBringsNoFoundObjectBack)
{
    StartList({"coin_1", "cup", "hammer"});
    ClickZone("coin_1");
    EXPECT_EQ(Scene()->SetItemLock(FindModel("coin_2"), true, "bg_desk"), 0);
    EXPECT_EQ(Scene()->SetItemLock(FindModel("saw"), true, "bg_desk"), -1);
    EXPECT_EQ(ColorOf("coin_2"), LOCKED);
    ClickZone("coin_2");
    EXPECT_EQ(Read("label_0"), "Two coins");

    Scene()->UpdateItemLabel(FindModel("coin_2"), false);
    Scene()->UpdateAllLabels();
    EXPECT_EQ(ColorOf("coin_2"), NORMAL);
    EXPECT_EQ(FindModel("coin_1")->GetTag(), STATE_GONE);
    ClickZone("coin_2");
    EXPECT_EQ(Read("label_0"), "Coin");

    Scene()->LockItemsInPanel(true, "Mill_Desk", "bg_desk");
    EXPECT_TRUE(List().GetEntries()[0].locked);
    EXPECT_FALSE(List().GetEntries()[1].locked);
}

TEST_F(SearchTest, EachWordThatIsNeitherFoundNorExcludedCanBeChosen)
{
    Profile::Instance().SetLocalInt("cup", 0, "Mill_Shed_HO");
    Enter();
    EXPECT_FALSE(TheShed().AddHOItem(FindModel("cup")))
        << "the cup was found in the first stage, so it must not be chosen again";
    EXPECT_FALSE(TheShed().AddHOItem(nullptr));
    EXPECT_TRUE(TheShed().AddHOItem(FindModel("coin_2")));
    EXPECT_FALSE(TheShed().AddHOItem(FindModel("coin_1")));
    EXPECT_EQ(List().CountAll(), 3);

    TheShed().m_hoExcluded = {"saw", "tin"};
    TheShed().SelectHOItems(1000, 0);
    EXPECT_THAT(Words(), UnorderedElementsAre("coin", "thimble", "hammer", "nail", "rope", "boot", "comb",
                                              "spoon", "bottle", "whistle"));
    Manager().AddCheat(CHEAT_LIST_ALL, "", true, true);
    TheShed().SelectHOItems(0, 0);
    EXPECT_EQ(Words().size(), 12u);
    EXPECT_FALSE(Manager().IsCheatActive(CHEAT_LIST_ALL));
}

TEST_F(SearchTest, OnlyNamedNodesWithoutARoleAreObjects)
{
    LoadXml(R"(<Panels><Panel name="Mill_Heap">
                 <PanelControl name="bg_item_x"/> <PanelControl name="drag_saw"/> <PanelControl name="drug_saw"/>
                 <PanelControl/> <PanelControl type="Particle" name="dust" mdl_idx="flow"/>
                 <PanelControl name="red_plane"/> <PanelControl name="red_car"/> <PanelControl name="_odd_one"/>
                 <PanelControl name="Labels_Heap"/>
               </Panel>
               <Panel name="Labels_Heap"><PanelControl name="label_a" mdl_idx="mill_line" x="300" y="650"/></Panel></Panels>)");
    Enter("Heap");
    TheShed().SelectHOItems(10, 0);
    EXPECT_THAT(Words(), UnorderedElementsAre("red", "_odd_one"));
    EXPECT_EQ(advAdventure::GetZoneType(FindModel("bg_item_x")), ZONE_ITEM)
        << "the first matching rule must decide";

    EXPECT_FALSE(PanelManager::Instance().FindPanel("Labels_Heap"));
    TheShed().StartHOSearch("label_*");
    EXPECT_EQ(FindModel("label_a")->GetParent()->GetName(), "Gameplay");
    EXPECT_EQ(FindModel("label_a")->GetWorldPosition(), math::vector2(300, 650));
}

// --- Leaving, and coming back ---

TEST_F(SearchTest, ASearchContinuesWhereThePlayerLeftIt)
{
    EnterStage(1);
    const std::set<std::string> words = Words();
    std::set<std::string> hidden = Hidden();
    EXPECT_EQ(words.size(), 5u);
    EXPECT_EQ(hidden.size(), 2u);
    Scene()->OnHOItemClicked(FindModel("coin_2"), SEARCH_LIST, true, true);
    hidden.insert("coin_2");
    WaitUntilFree();

    for (int visit = 0; visit < 2; ++visit) {
        GoTo("Yard");
        GoTo("Shed_HO");
        EXPECT_EQ(Words(), words);
        EXPECT_EQ(Hidden(), hidden);
        EXPECT_EQ(Read("Items_left"), "6");
        EXPECT_TRUE(FindModel("shadow_coin_1")->IsVisible());
    }
}

TEST_F(SearchTest, AContinuedSearchListsTheSameWordsAsBefore)
{
    StartList({"coin_1", "cup", "hammer", "nail", "rope"});
    ClickZone("coin_2");
    ClickZone("cup");
    WaitUntilFree();
    const std::string board = Board();
    EXPECT_EQ(board, "Two coins, Nail, Hammer 5/7");
    TakeUpAgain();
    EXPECT_EQ(Board(), board);
    ClickZone("coin_1");
    ClickZone("coin_3");
    EXPECT_EQ(Board(), "Coin, Nail, Hammer 4/7") << "the coin in the desk must still be on the list";

    // If an object is in flight when the player leaves, its label shows the next word when they come back.
    ClickOn("hammer");
    TakeUpAgain();
    EXPECT_EQ(Board(), "Coin, Nail, Rope 3/7");
    SearchScene();
    EXPECT_EQ(TheShed().completions, 1);
}

TEST_F(SearchTest, FewWordsKeepTheirRandomLabels)
{
    StartList({"cup", "hammer"});
    ClickZone("cup");
    const std::string board = Board();
    for (int visit = 0; visit < 8; ++visit) {
        TakeUpAgain();
        EXPECT_EQ(Board(), board);
    }
}

TEST_F(SearchTest, ASearchFromAnOlderSavedGameContinuesWithTheRemainingObjects)
{
    StartList({"coin_1", "cup", "hammer", "nail", "rope"});
    ClickZone("coin_2");
    ClickZone("cup");
    WaitUntilFree();
    GoTo("Yard");
    for (const char* object : {"coin_1", "coin_2", "coin_3", "cup", "hammer", "nail", "rope"})
        Profile::Instance().SetLocalInt(std::string("$place_") + object, -1, "Mill_Shed_HO");
    TakeUpAgain();
    EXPECT_EQ(Board(), "Two coins, Hammer, Nail 5/5");
    TakeUpAgain();
    EXPECT_EQ(Board(), "Two coins, Hammer, Nail 5/5");
}

TEST_F(SearchTest, TheSecondStageBringsTheClutterBackButNothingThatWasFound)
{
    EnterStage(1);
    const std::set<std::string> first = Words();
    SearchScene();
    WaitUntilFree();
    EXPECT_EQ(Profile::Instance().GetGlobalInt("Mill_Shed_HO_Completed"), 1);

    EnterStage(2);
    EXPECT_EQ(Words().size(), 5u);
    for (const std::string& word : Words())
        EXPECT_FALSE(first.contains(word)) << word;
    EXPECT_EQ(Hidden().size(), 7u + 2) << "only the found objects and this stage's clutter must be hidden";
    EXPECT_FALSE(HasLogged("Double use"));
}

TEST_F(SearchTest, EachObjectCountsAsFoundFromTheClickOnEvenTheLast)
{
    StartList({"cup", "hammer"});
    for (const char* object : {"cup", "hammer"}) {
        ClickOn(object);
        Manager().SaveSoon();
        RunFrames();
        Crash();
        Enter();
        TheShed().StartHOSearch("label_*");
    }
    EXPECT_EQ(TheShed().completions, 0) << "the search must not end before the scene is open";
    RunFrames();
    EXPECT_EQ(TheShed().completions, 1);
}

TEST_F(SearchTest, ASearchDoesNotEndWhileAPanelCoversIt)
{
    StartList({"cup"});
    ClickOn("cup");
    const ref<PaneObject> book(PanelManager::Instance().AddPanel("Question"));
    RunSeconds(4);
    EXPECT_EQ(TheShed().completions, 0);
    book->Close();
    RunFrames(2);
    EXPECT_EQ(TheShed().completions, 1);
}

TEST_F(SearchTest, TheLastFindAndTheRewardAreSavedTogether)
{
    EnterStage(1);
    SearchScene();
    ASSERT_TRUE(RunUntil([] { return GetPlace() == "Mill_Yard"; }));
    Crash();
    EXPECT_TRUE(advInventory::Instance().IsItemComplete("ladder"));
    EXPECT_EQ(GetHOStage("Shed_HO", "Mill"), -1);
    EXPECT_EQ(Profile::Instance().GetLocalInt("$m_stage", "Mill_Shed_HO"), -1);
}

TEST_F(SearchTest, AFinishedSearchTravelsEvenIfInputIsNotBlocked)
{
    LoadXml(R"(<Panels><Panel name="Mill_Slow"><PanelControl name="cup" mdl_idx="mill_red" x="100" y="100"/>
               <PanelControl name="label_0" mdl_idx="mill_line" y="650"/></Panel></Panels>)");
    Enter("Slow");
    TheShed().SelectHOItems(1, 0);
    TheShed().StartHOSearch("label_*");
    TheShed().wayOut = "Yard";
    ClickOn("cup");
    // Unblock the input early, as if the effect that erases the word lasted longer than the block.
    advGameManager::Instance().UnblockInput();
    ASSERT_TRUE(RunUntil([] { return TheShed().completions == 1; }));
    EXPECT_TRUE(Profile::Instance().IsLocked()) << "the profile must stay locked until the player travels";
    EXPECT_TRUE(RunUntil([] { return GetPlace() == "Mill_Yard"; }, 1));
    EXPECT_FALSE(Profile::Instance().IsLocked());
}

TEST_F(SearchTest, ASceneThatStaysOpenAfterItsSearchCanStartAnother)
{
    StartList({"cup", "hammer"});
    ClickOn("cup");
    ClickOn("hammer");
    RunSeconds(4);
    EXPECT_EQ(TheShed().completions, 1);
    EXPECT_FALSE(Profile::Instance().IsLocked());
    EXPECT_FALSE(Find("Gameplay"));
    EXPECT_EQ(Scene()->GetMenuZoneRoot(), Find("Inventory"));
    EXPECT_THAT(Labels(), ElementsAre());

    TheShed().AddHOItem(FindModel("saw"));
    EXPECT_EQ(TheShed().StartHOSearch("label_*"), 1);
    RunSeconds(1);
    EXPECT_THAT(Labels(), ElementsAre("Saw"));
}

TEST_F(SearchTest, AnObjectWhoseFlightIsCutShortStillCountsAsFound)
{
    StartList({"cup", "hammer"});
    ClickOn("cup");
    FindModel("cup")->PlayAnimation("fadein", 0.1f);
    ClickOn("hammer");
    FindModel("hammer")->Release();
    RunSeconds(3);
    EXPECT_EQ(TheShed().completions, 1);
    EXPECT_FALSE(Profile::Instance().IsLocked());
}

TEST_F(SearchTest, AFindInFlightIsKeptWhenThePlayerLeaves)
{
    StartList({"cup", "hammer"});
    ClickOn("cup");
    Scene()->TravelTo("Yard");
    ASSERT_TRUE(RunUntil([] { return GetPlace() == "Mill_Yard"; }, 3));
    EXPECT_FALSE(Profile::Instance().IsLocked());
    Enter();
    EXPECT_EQ(List().CountLeft(), 1);
}

TEST_F(SearchTest, AnExitToAMissingPlaceLeavesNothingLocked)
{
    StartList({"cup"});
    TheShed().wayOut = "Nowhere";
    ClickOn("cup");
    RunSeconds(4);
    EXPECT_EQ(TheShed().completions, 1);
    EXPECT_FALSE(Profile::Instance().IsLocked());
}

TEST_F(SearchTest, ASearchInACloseUpGivesTheSceneItsBarBack)
{
    SetHOStage("Shed_HO", "Mill", 1);
    GoTo("Yard");
    ClickZone("item_key");
    advGameManager::Instance().StartMiniAdventure("Shed_HO", "Mill", false);
    RunSeconds(1);
    ASSERT_EQ(FindModel("label_0")->GetParent(), Find("Gameplay"));
    Scene()->Close(false);
    RunSeconds(1.5f);
    EXPECT_FALSE(Find("Gameplay") || Find("label_0"));
    EXPECT_TRUE(Scene()->IsPointInMenuZone({100, 700}));
    UseItem("key", "zone_door");
    EXPECT_TRUE(Scene()->FindAction("OpenDoor")->IsExecuted());
}

TEST_F(SearchTest, ASearchThatHasEndedKeepsNoLockOnTheSceneBelow)
{
    SetHOStage("Shed_HO", "Mill", 1);
    GoTo("Yard");
    advGameManager::Instance().StartMiniAdventure("Shed_HO", "Mill", false);
    RunSeconds(1);
    ASSERT_TRUE(RunUntil([] { return Scene()->FindAllItems(true), Profile::Instance().IsLocked(); }));
    Scene()->GameLevel::Close(false);
    Manager().UpdateLevels(0);
    EXPECT_EQ(GetPlace(), "Mill_Yard");
    EXPECT_FALSE(Profile::Instance().IsLocked())
        << "the search must release its lock at once, not only after the frame";
}

TEST_F(SearchTest, AReplayDoesNotChangeTheSavedGame)
{
    SetHOStage("Shed_HO", "Mill", 1);
    GoTo("Yard");
    advGameManager::Instance().StartAdventure("Shed_HO", "Mill", false, true);
    WaitUntilFree();
    EXPECT_EQ(Scene()->GetScope(), "Mill_test_Shed_HO");
    SearchScene();
    WaitUntilFree();
    EXPECT_EQ(Profile::Instance().GetLocalInt("coin_1", "Mill_Shed_HO"), -1);
    EXPECT_EQ(advInventory::Instance().GetItemCount(), 0);
    EXPECT_FALSE(Profile::Instance().IsLocked());
}

// --- Shapes and parts ---

TEST_F(SearchTest, ShapesAreFoundByTheirPictures)
{
    LoadXml(R"(<Panels><Panel name="Mill_Shelf">
                 <PanelControl name="Shape_jug" mdl_idx="mill_red"/> <PanelControl name="Shape_pot" mdl_idx="mill_blue"/>
                 <PanelControl name="Shape_ghost" mdl_idx="mill_blue"/>
                 <PanelControl name="jug" mdl_idx="mill_red" x="300" y="200"/>
                 <PanelControl name="pot" mdl_idx="mill_blue" x="500" y="200"/>
               </Panel></Panels>)");
    Enter("Shelf");
    EXPECT_TRUE(HasLogged("No object ghost for the picture Shape_ghost in Mill_Shelf"));
    TheShed().SelectHOItems(0, 5);
    TheShed().TempHideRandomItems(5);
    EXPECT_EQ(TheShed().SetupGameplayPanels(), 2);
    EXPECT_THAT(Hidden(), ElementsAre());
    WaitUntilFree();

    ClickOn("Shape_jug");
    EXPECT_FALSE(Profile::Instance().IsLocked()) << "a click on a picture of the list must find nothing";
    ClickZone("jug");
    EXPECT_FALSE(FindModel("Shape_jug")->IsVisible());
    EXPECT_FALSE(Profile::Instance().IsLocked());

    GoTo("Yard");
    GoTo("Shelf");
    EXPECT_EQ(TheShed().SetupGameplayPanels(), 1);
    EXPECT_EQ(FindModel("Shape_pot")->GetPosition(), math::vector2(175, 569));
    EXPECT_TRUE(Scene()->ShowHint());
    EXPECT_EQ(Hinted(), "pot");
    EXPECT_TRUE(Scene()->GetSearch().achievements.IsHintUsed());
    ClickZone("pot");
    EXPECT_EQ(TheShed().completions, 1);
}

TEST_F(SearchTest, PiecesMakeAnObjectThatCanThenBeUsedUp)
{
    LoadXml(
        R"(<Panels><Panel name="Mill_Bench"><PanelControl name="vase_Parts" mdl_idx="mill_stone" x="100" y="100">
                 <PanelControl name="top" mdl_idx="mill_red" x="150" y="120">
                   <PanelControl name="shard_a" mdl_idx="mill_red" x="600" y="300"/></PanelControl>
                 <PanelControl name="foot" mdl_idx="mill_blue" x="150" y="180">
                   <PanelControl name="shard_b" mdl_idx="mill_blue" x="800" y="300"/></PanelControl>
               </PanelControl></Panel></Panels>)");
    const auto visit = [this] {
        GoTo("Yard");
        Enter("Bench");
        TheShed().SetupItemParts();
    };
    visit();
    EXPECT_THAT(Scene()->GetSearch().objects.Get(), testing::IsEmpty());
    ClickZone("shard_a");
    EXPECT_EQ(TheShed().completions, 0);
    EXPECT_TRUE(FindModel("top")->IsVisible());
    EXPECT_FALSE(FindModel("foot")->IsVisible());

    visit();
    EXPECT_FALSE(FindModel("shard_a")->IsVisible());
    EXPECT_FALSE(GameLevel::IsDragable(FindModel("vase_Parts")));
    ClickOn("shard_b");
    visit();
    ClickZone("shard_b");
    EXPECT_EQ(TheShed().completions, 1)
        << "a piece that was in flight when the player left must count as found";

    Grab("vase_Parts");
    ASSERT_TRUE(Scene()->EndDrag(FindModel("vase_Parts"), false, true, true));
    Release();
    EXPECT_FALSE(FindModel("top")->IsVisible());
    visit();
    EXPECT_FALSE(Scene()->IsSearchRunning());
    EXPECT_FALSE(GameLevel::IsDragable(FindModel("vase_Parts")));
}

TEST_F(SearchTest, TheBarCountsWordsAndPiecesTogetherFromTheStart)
{
    LoadXml(R"(<Panels><Panel name="Mill_Cellar"><PanelControl name="cup" mdl_idx="mill_red" x="100" y="100"/>
                 <PanelControl name="vase_Parts" mdl_idx="mill_stone" x="300" y="100">
                   <PanelControl name="foot" mdl_idx="mill_blue" x="350" y="180">
                     <PanelControl name="shard" mdl_idx="mill_blue" x="800" y="300"/></PanelControl>
                 </PanelControl></Panel></Panels>)");
    Enter("Cellar");
    TheShed().AddHOItem(FindModel("cup"));
    TheShed().StartHOSearch("label_*");
    TheShed().SetupItemParts();
    EXPECT_EQ(Read("Items_left") + "/" + Read("Items_total"), "2/2");
}

TEST_F(SearchTest, TheDevelopersKeyFindsAnObjectOrOpensALock)
{
    StartList({"thimble", "cup", "hammer"});
    Scene()->UpdateItemLabel(FindModel("thimble"), true);
    Scene()->FindAllItems(false);
    EXPECT_EQ(Scene()->GetSearch().GetInPlay().size(), 1u);
    Scene()->FindAllItems(true);
    EXPECT_TRUE(List().GetEntries()[0].locked);
    Scene()->FindAllItems(true);
    EXPECT_FALSE(List().GetEntries()[0].locked);
}

TEST_F(SearchTest, ASearchAtRestAllocatesNothingWhereverThePointerIs)
{
    EnterStage(1);
    for (const bool inCloseUp : {false, true}) {
        if (inCloseUp)
            Scene()->OpenZoom(FindModel("zone_zoom_Desk"));
        RunSeconds(3);
        for (const char* node : {"cup", "zone_drawer", "zone_zoom_Desk", "coin_3", "HO_bgr"}) {
            const math::vector2 point = Place(node).point;
            MovePointer(point.x, point.y);
            EXPECT_EQ(CountAllocationsOfFrames(30), 0) << node;
        }
    }
}
