#include "game/DeskTest.h"

class LevelDragsTest : public DeskTest
{
protected:
    void SetUp() override
    {
        DeskTest::SetUp();
        key = FindModel("item_key");
    }
    // Grabs the key where the coin doesn't cover it.
    void GrabKey() { Grab({190, 400}); }
    void ExpectKeyAtHome()
    {
        RunSeconds(0.85f);
        EXPECT_THAT(key->GetPosition(), IsAt(200, 400));
        EXPECT_EQ(key->GetParent(), desk->GetGamePanel());
        EXPECT_EQ(key->GetSort(true, false), 50);
        EXPECT_TRUE(key->IsVisible());
        EXPECT_FALSE(Mouse::Instance().IsDragHeld());
    }

    ref<Model> key;
};

TEST_F(LevelDragsTest, AnItemIsHeldAtItsCursorPointAndSlidesBackIfItIsRefused)
{
    GrabKey();
    CarryTo({850, 350});
    EXPECT_THAT(PlaceOf("item_key"), IsAt(840, 350));
    EXPECT_THAT(desk->FindDrag(key.Get())->heldPosition, IsAt(-10, 0));
    EXPECT_EQ(key->GetSort(true, false), 1'500'050);
    EXPECT_FALSE(IsCursorShown());

    Release();
    EXPECT_THAT(Events(), ElementsAre("can drag item_key", "lift item_key", "over drop_lock",
                                      "drop on drop_lock", "drop outside", "put down item_key", "no drags"));
    EXPECT_GT(key->GetPosition().x, 700);
    EXPECT_TRUE(IsCursorShown());
    ExpectKeyAtHome();
}

TEST_F(LevelDragsTest, AnItemThatIsTakenStaysWhereItWasDropped)
{
    desk->on["drop on drop_lock"] = [this] { return desk->EndDrag(key.Get(), false, false, true); };
    // Only the key's picture reaches the lock, not the pointer.
    DragTo({190, 400}, {795, 350});
    RunSeconds(1);
    EXPECT_THAT(key->GetPosition(), IsAt(785, 350));
    EXPECT_FALSE(GameLevel::IsDragable(key.Get()));
    Events();
    ClickOn("item_key");
    EXPECT_THAT(Events(), testing::AllOf(Contains("click item_key"), Not(Contains("can drag item_key"))));
}

TEST_F(LevelDragsTest, AShortClickKeepsTheItemInTheHandUntilTheNextOne)
{
    for (const bool isLoosePiece : {true, false}) {
        desk->SetSnapToCursor(!isLoosePiece);
        ClickOn({190, 400});
        PointAt("zone_book");
        PointAt("drop_lock");
        EXPECT_THAT(PlaceOf("item_key"), IsAt(isLoosePiece ? 860 : 840, 350));
        EXPECT_THAT(Events(), Not(Contains("drop outside")));
        ClickOn("zone_book");
        EXPECT_THAT(Events(), testing::AllOf(Contains("drop outside"), Not(Contains("click zone_book")),
                                             Not(Contains("release zone_book"))));
        ExpectKeyAtHome();
    }
}

// The player pushes the key a little, and a little more right after that. The second press may look like part
// of a double click.
TEST_F(LevelDragsTest, AnItemMovedDuringAPressIsDroppedAtTheRelease)
{
    struct Case {
        const char* what;
        float held[2];
        bool isLoosePiece = true;
        bool finger = false;
    };
    for (const Case& each : {Case{"slowly", {0.5f, 0.5f}},
                             {"quickly, then slowly", {0.1f, 0.5f}},
                             {"slowly, then quickly", {0.5f, 0.1f}},
                             {"quickly", {0.1f, 0.1f}},
                             {"an item that snaps to the pointer", {0.5f, 0.5f}, false},
                             {"slowly by finger", {0.5f, 0.5f}, true, true},
                             {"quickly by finger", {0.1f, 0.1f}, true, true}}) {
        SCOPED_TRACE(each.what);
        if (each.finger)
            UseFinger();
        desk->SetSnapToCursor(!each.isLoosePiece);
        PointAt({190, 400});
        for (const float seconds : each.held) {
            Press();
            PointAt(Mouse::Instance().GetRawPosition() + math::vector2(10, 0));
            RunSeconds(seconds);
            Events();
            Release();
            EXPECT_THAT(Events(), Contains("drop outside"));
            ASSERT_FALSE(desk->GetRunningDrag());
        }
        RunSeconds(1);
    }
}

TEST_F(LevelDragsTest, AClickThatMovesALittleStillPicksUpALoosePiece)
{
    desk->SetSnapToCursor(false);
    PointAt({190, 400});
    Press();
    PointAt({197, 400});
    Release();
    EXPECT_TRUE(desk->GetRunningDrag());
}

TEST_F(LevelDragsTest, ADoubleClickThatPutsAPieceDownDoesNotPickItUpAgain)
{
    desk->SetSnapToCursor(false);
    desk->on["drop outside"] = [this] { return desk->EndDrag(key.Get(), false, false, false); };
    for (const bool slow : {false, true}) {
        SCOPED_TRACE(slow ? "slow" : "quick");
        ClickOn("item_key");
        ASSERT_TRUE(desk->GetRunningDrag());
        PointAt(slow ? math::vector2(400, 500) : math::vector2(500, 500));
        Press();
        Release();
        RunSeconds(slow ? 0.6f : 0.1f);
        slow ? Press() : PressAgain();
        Release();
        EXPECT_FALSE(desk->GetRunningDrag());
        RunSeconds(1.5f);
    }
}

TEST_F(LevelDragsTest, AnItemMovedAndReleasedInOneFrameIsDroppedWhereTheMoveEnds)
{
    GrabKey();
    MovePointer(850, 350);
    Release();
    EXPECT_THAT(Events(), Contains("drop on drop_lock"));
}

TEST_F(LevelDragsTest, ATapThatDropsAnItemPicksUpTheOneBelowOnlyWithTheNextTap)
{
    GetRunSettings().touchScreen = 1;
    ASSERT_TRUE(desk->TryStartDrag(Find("bar_match"), 0, true));
    ClickOn({190, 400});
    EXPECT_THAT(Events(), testing::AllOf(Contains("drop outside"), Not(Contains("can drag item_key")),
                                         Not(Contains("click item_key"))));
    ClickOn({190, 400});
    EXPECT_THAT(Events(), Contains("can drag item_key"));
}

TEST_F(LevelDragsTest, TheUpperOfTwoItemsIsTaken)
{
    Grab({215, 400});
    EXPECT_THAT(Events(), ElementsAre("can drag item_coin", "lift item_coin"));
}

TEST_F(LevelDragsTest, NothingIsDroppedOrTakenUnderTheBar)
{
    DragTo({190, 400}, {1050, 660});
    EXPECT_THAT(Events(), Not(Contains("drop on drop_bin")));
    ExpectKeyAtHome();

    key->SetPosition({600, 680});
    Grab("item_key");
    EXPECT_FALSE(desk->GetRunningDrag());
    Release();
    key->SetAttributeInt("bIgnoreMenuZone", 1);
    Grab("item_key");
    EXPECT_TRUE(desk->GetRunningDrag());
}

TEST_F(LevelDragsTest, ADeferredLiftHappensAfterSomeDistanceOrTime)
{
    desk->SetDeferredLift(true);
    GrabKey();
    PointAt({207, 400});
    EXPECT_THAT(Events(), Not(Contains("lift item_key")));
    PointAt({209, 400});
    EXPECT_THAT(Events(), Contains("lift item_key"));
    Release();
    ExpectKeyAtHome();

    GrabKey();
    RunSeconds(0.3f);
    EXPECT_THAT(Events(), Not(Contains("lift item_key")));
    RunSeconds(0.15f);
    EXPECT_THAT(Events(), Contains("lift item_key"));
}

TEST_F(LevelDragsTest, AClickWithADeferredLiftLeavesTheItemInItsPlace)
{
    desk->SetDeferredLift(true);
    desk->on["click item_key"] = Yes;
    ClickOn({185, 390});
    EXPECT_THAT(Events(), ElementsAre("can drag item_key", "press item_key", "click item_key",
                                      "let go item_key", "no drags"));
    ExpectKeyAtHome();
}

TEST_F(LevelDragsTest, AnItemTakenWhileItSlidesBackStillReturnsToItsFirstPlace)
{
    desk->SetSnapToCursor(false);
    DragTo({190, 400}, {700, 200});
    RunSeconds(0.2f);
    PointAt("item_key");
    const math::vector2 caught = PlaceOf("item_key");
    Press();
    ASSERT_TRUE(desk->GetRunningDrag());
    EXPECT_THAT(PlaceOf("item_key"), IsAt(caught.x, caught.y));
    CarryTo({600, 500});
    Release();
    ExpectKeyAtHome();
}

TEST_F(LevelDragsTest, ARefusedDragDoesNotInterruptTheItemsMovement)
{
    bool arrived = false;
    key->MoveToInThen({200, 300}, 1, [&](TransformNode*) { arrived = true; });
    desk->on["can drag item_key"] = No;
    GrabKey();
    EXPECT_GT(key->GetPosition().y, 390);
    RunSeconds(1);
    EXPECT_TRUE(arrived);
}

TEST_F(LevelDragsTest, AnItemReleasedWhileItMovesToThePointerStaysWhereItIs)
{
    PointAt({900, 100});
    ASSERT_TRUE(desk->StartDrag(key.Get(), 0, true, false));
    RunSeconds(0.2f);
    const math::vector2 place = PlaceOf("item_key");
    desk->EndDrag(key.Get(), false);
    RunSeconds(3);
    EXPECT_THAT(PlaceOf("item_key"), IsAt(place.x, place.y));
}

TEST_F(LevelDragsTest, AFingerHoldsTheItemBesideItself)
{
    GetRunSettings().touchScreen = 1;
    GetRunSettings().mobile = 0;
    GrabKey();
    CarryTo({930, 430});
    EXPECT_THAT(PlaceOf("item_key"), IsAt(870, 380));
    EXPECT_THAT(Events(), Contains("over drop_lock"));
    EXPECT_THAT(PlaceOf("zoom_parent"), IsAt(0, 0));

    EmitSignal(SIGNAL_TOUCH_CANCELLED, 0);
    EXPECT_TRUE(desk->GetRunningDrag());
    desk->SetMultiDrag(false);
    EmitSignal(SIGNAL_TOUCH_CANCELLED, 0);
    EXPECT_FALSE(desk->GetRunningDrag());
    EXPECT_THAT(PlaceOf("item_key"), IsAt(870, 380));
}

TEST_F(LevelDragsTest, AFingerAlsoDropsTheItemOnTheZoneUnderItsTip)
{
    GetRunSettings().touchScreen = 1;
    GetRunSettings().mobile = 0;
    GrabKey();
    CarryTo({810, 310});
    ASSERT_FALSE(FindModel("drop_lock")->Intersects(*key.Get()));
    Release();
    EXPECT_THAT(Events(), Contains("drop on drop_lock"));
    ExpectKeyAtHome();

    // If the item's picture is over one target and the fingertip is over another, the level tries the
    // picture's target first. If that target refuses the item, the level tries the other.
    Find("drop_bin")->SetPosition({745, 255});
    GrabKey();
    CarryTo({820, 320});
    Release();
    EXPECT_THAT(Events(), testing::IsSupersetOf({"drop on drop_bin", "drop on drop_lock"}));
}

TEST_F(LevelDragsTest, APickedUpItemStaysAndIsDroppedByTheNextClick)
{
    TransformNode* match = Find("bar_match");
    ASSERT_TRUE(desk->TryStartDrag(match, 0, true));
    EXPECT_TRUE(GameLevel::IsDragable(match));
    PointAt("drop_lock");
    RunSeconds(0.5f);
    EXPECT_THAT(PlaceOf("bar_match"), IsAt(300, 680));
    EXPECT_TRUE(IsCursorShown());

    ClickOn({900, 680});
    EXPECT_TRUE(desk->GetRunningDrag()) << "a click on the bar must not drop the item";
    ClickOn("drop_lock");
    EXPECT_THAT(Events(), Contains("drop on drop_lock"));
    EXPECT_FALSE(GameLevel::IsDragable(match));

    ASSERT_TRUE(desk->TryStartDrag(match, 0, true));
    EXPECT_FALSE(desk->TryStartDrag(match, 0, true)) << "a second click on the item must only put it back";
    EXPECT_FALSE(desk->GetRunningDrag());
}

TEST_F(LevelDragsTest, AnEndedDragDoesNotKeepTheItemFromBeingTakenAgain)
{
    GrabKey();
    desk->CancelAllDrags(true, true);
    ASSERT_TRUE(desk->StartDrag(key.Get(), 0, false, false));
    EXPECT_FALSE(desk->FindDrag(key.Get())->ended);
    EXPECT_FALSE(desk->StartDrag(Find("item_coin"), 0, false, false)) << "a mouse must hold only one item";
}

TEST_F(LevelDragsTest, APauseEndsADragEvenIfALockHasHiddenTheItem)
{
    GrabKey();
    CarryTo({600, 300});
    desk->SetInputLocked(true);
    EXPECT_FALSE(key->IsVisible());
    App::SetPause(true);
    App::SetPause(false);
    desk->SetInputLocked(false);
    ExpectKeyAtHome();
    EXPECT_TRUE(IsCursorShown());
}

TEST_F(LevelDragsTest, APanelThatOpensOverTheLevelEndsItsDrag)
{
    LoadXml(R"(<Panels><Panel name="Card" modal="true">
        <PanelControl type="Button" name="put_away" mdl_idx="desk_lock" x="850" y="350"><Action name="close"/></PanelControl>
        </Panel></Panels>)");
    const auto readCard = [this](const char* how) {
        PanelManager::Instance().AddPanel("Card");
        RunSeconds(0.2f);
        Release();
        ClickOn("put_away");
        EXPECT_FALSE(Find("Card")) << how;
        ExpectKeyAtHome();
        Events();
        ClickOn("drop_lock");
        EXPECT_THAT(Events(), Not(Contains("drop on drop_lock"))) << how;
    };
    GrabKey();
    CarryTo({600, 300});
    readCard("dragged");
    ClickOn({190, 400});
    PointAt({600, 300});
    readCard("carried on the pointer");
    UseFinger();
    ASSERT_TRUE(desk->TryStartDrag(key.Get(), 0, true));
    readCard("tapped by a finger");
}

TEST_F(LevelDragsTest, AWinEndsAllDragsFirst)
{
    GrabKey();
    desk->on["win"] = [this] {
        EXPECT_FALSE(desk->GetRunningDrag());
        return false;
    };
    desk->GameWin(false);
    EXPECT_THAT(Events(), Contains("win"));
}

TEST_F(LevelDragsTest, DestroyingTheItemEndsItsDrag)
{
    const std::size_t nodes = desk->GetGamePanel()->FindChildren("*").size();
    GrabKey();
    Events();
    key->Release();
    RunFrames();
    Release();
    EXPECT_THAT(Events(), ElementsAre("no drags"));
    EXPECT_EQ(desk->GetGamePanel()->FindChildren("*").size(), nodes - 1);
    EXPECT_TRUE(IsCursorShown());
    ClickOn("zone_book");
    EXPECT_THAT(Events(), Contains("click zone_book"));
}

TEST_F(LevelDragsTest, AnItemWhoseParentWasDestroyedStaysInTheLevel)
{
    key->AttachTo(Find("zone_book"), true);
    GrabKey();
    Find("zone_book")->Release();
    CarryTo({600, 300});
    Release();
    EXPECT_EQ(key->GetParent(), desk->GetGamePanel());
}

TEST_F(LevelDragsTest, AnyHookMayDestroyTheItem)
{
    for (const char* event :
         {"can drag item_key", "lift item_key", "over drop_lock", "drop on drop_lock", "put down item_key"}) {
        SCOPED_TRACE(event);
        Travel();
        desk = OpenLevel<ProbeLevel>("desk", "Study");
        desk->on[event] = [] { return Find("item_key")->Release() == 0; };
        DragTo({190, 400}, "drop_lock");
        EXPECT_FALSE(Find("item_key"));
        RunFrames();
        EXPECT_THAT(desk->GetDrags(), IsEmpty());
        EXPECT_FALSE(Mouse::Instance().IsDragHeld());
    }
}

TEST_F(LevelDragsTest, DraggingAnItemAllocatesNothing)
{
    GrabKey();
    CarryTo({500, 400});
    EXPECT_EQ(CountAllocationsOfFrames(20), 0);
}
