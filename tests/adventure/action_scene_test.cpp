// Tests how a scene with actions handles the pointer and the item in the player's hand.
#include "ActionSceneTest.h"
#include "adventure/actions/advHintAction.h"
#include "adventure/scene/HOStage.h"
#include "audio/SoundManager.h"
#include "core/App.h"
#include "core/RunSettings.h"
#include "platform/Events.h"
#include "platform/System.h"
#include "support/Scripts.h"

#include <filesystem>

using testing::ElementsAre;

// --- The pointer ---

TEST_F(ActionSceneTest, TheCursorAndTheClickFollowTheActionThatCanRun)
{
    GoTo("Yard");
    const auto cursorOver = [this](const char* zone) {
        // The stop away from the zone makes the pointer enter each zone anew, so that a cursor
        // left over from the last check can't pass for the right one.
        PointAt({640, 700});
        PointAt(zone);
        return Manager().GetCursor();
    };
    // 3 is CURSOR_TAKE and 4 is CURSOR_QUESTION.
    EXPECT_EQ(cursorOver("item_key"), 3);
    EXPECT_EQ(cursorOver("zone_well"), 4);
    EXPECT_EQ(cursorOver("zone_door"), 1);
    // Cursor 0 means that a click here does nothing. The next click on this exit leaves the player
    // in the yard.
    EXPECT_EQ(cursorOver("zone_goto_Shed_HO"), 0);
    ClickZone("zone_goto_Shed_HO");
    ClickZone("zone_goto_Hall");
    EXPECT_EQ(GetPlace(), "Mill_Yard") << "the exit's name alone must not open the locked door";
    EXPECT_EQ(Read("Text"), "The door is locked.");

    Give("key");
    // The pointer stays on the door after the drop, where the cursor was 1 before the key was
    // used.
    UseItem("key", "zone_door");
    EXPECT_EQ(Manager().GetCursor(), 13) << "the cursor must change even if the pointer doesn't move";
}

TEST_F(ActionSceneTest, AfterAWaitTheRestingPointerShowsTheCursorOfTheNextAction)
{
    // Both actions belong to the hay. Dig comes first but runs only once, so Look is next, and the
    // wait of half a second keeps Dig running for a while after the click.
    LoadXml(
        R"(<Root><AdventureAction PanelName="Mill_Barn" name="Dig" ZoneName="zone_hay" cursor="3" bOnce="true">)" +
        ScriptXml("visual", "gmWaitTime(0.5)") +
        R"(</AdventureAction><AdventureAction PanelName="Mill_Barn" name="Look" ZoneName="zone_hay" cursor="4"/></Root>)");
    // The barn replaces CreateActions, so the actions from the XML must be asked for here.
    EnterBarn([](Barn& scene) { scene.MillScene::CreateActions(); });
    PointAt("zone_hay");
    ASSERT_EQ(Manager().GetCursor(), CURSOR_TAKE);
    ClickZone("zone_hay");
    WaitUntilFree();
    ASSERT_TRUE(HasRun("Dig"));
    PointAt("zone_hay");
    EXPECT_EQ(Manager().GetCursor(), CURSOR_QUESTION);
}

TEST_F(ActionSceneTest, TheFirstActionWinsButARemarkWithoutTextIsPassedOver)
{
    const Barn& barn = EnterBarn([](Barn& scene) {
        // This remark stands first but has no text. If it counted, it would take every click and
        // the actions below would never run.
        scene.AddZoneAction(std::make_unique<advHintAction>("Nothing", "zone_hay", HintText{}));
        scene.Add("First", "zone_hay");
        // An action of this name makes the scene call OnActEnd, which notes "act ends" after the
        // action's own name.
        scene.Add("OnActEnd", "zone_hay");
    });
    // The first two clicks use up one action each. The third finds only the empty remark and adds
    // no event.
    for (int i = 0; i < 3; ++i)
        ClickZone("zone_hay");
    EXPECT_THAT(barn.events, ElementsAre("First", "OnActEnd", "act ends"));
}

TEST_F(ActionSceneTest, ADoubleClickShowsARemarkOnlyOnce)
{
    const Barn& barn = EnterBarn([](Barn& scene) {
        scene.Add("Take", "zone_hay");
        scene.AddZoneAction(std::make_unique<advAction>("Look", "zone_hay", false, false))
            ->SetCursor(CURSOR_QUESTION);
    });
    // The first round takes the thing, and its second press must not go on to the remark. The
    // second round shows the remark, and its second press must not repeat it. That gives "Take"
    // and the first "Look".
    for (const int touchScreen : {0, 1}) {
        GetRunSettings().touchScreen = touchScreen;
        ClickZone("zone_hay");
        PressAgain();
        Release();
        // Without this pause, the click of the next round could count as part of the same double
        // click.
        RunSeconds(1);
    }
    // The system reports a slow double click as two clicks. The second click must not repeat the remark.
    ClickZone("zone_hay");
    RunSeconds(0.6f);
    ClickZone("zone_hay");
    // The last "Look" comes from the two slow clicks together.
    EXPECT_THAT(barn.events, ElementsAre("Take", "Look", "Look"));
}

// Soon after a tap, a second tap is ignored if it hits the same thing, or the spot from which the first tap
// has taken something. But a tap on a neighbouring thing counts.
TEST_F(ActionSceneTest, AQuickSecondTapOnANeighbouringThingCounts)
{
    const auto look = [](const char* name, const char* zone) {
        // The first false lets the remark run again and again, so a repeated tap that isn't
        // ignored would show up in the events.
        auto action = std::make_unique<advAction>(name, zone, false, false);
        action->SetCursor(CURSOR_QUESTION);
        return action;
    };
    const Barn& barn = EnterBarn([&](Barn& scene) {
        scene.AddZoneAction(look("Look at hay", "zone_hay"));
        scene.Add("Take cart", "zone_cart");
        scene.AddZoneAction(look("Look at way", "zone_goto_Yard"));
    });
    UseFinger();
    const math::rect hay = FindModel("zone_hay")->GetWorldRect();
    // The middle of the border between the hay and its neighbours. A tap 15 to the left hits the
    // hay, and one 15 to the right hits the cart or the exit.
    const math::vector2 edge(hay.right, hay.GetCenter().y);
    // The cart and the exit lie on the same spot. Once the cart is taken, a tap there reaches the
    // exit.
    FindModel("zone_cart")->SetWorldPosition({hay.right, hay.top});
    FindModel("zone_goto_Yard")->SetWorldPosition({hay.right, hay.top});
    // The taps give hay, cart, nothing, hay, nothing and way. The third tap hits the spot from
    // which the cart was just taken, and the fifth hits the hay again.
    for (const float x : {-15.0f, 15.0f, 15.0f, -15.0f, -15.0f, 15.0f}) {
        ClickOn(edge + math::vector2(x, 0.0f));
        RunSeconds(0.4f);
    }
    EXPECT_THAT(barn.events, ElementsAre("Look at hay", "Take cart", "Look at hay", "Look at way"));
    // The system reports two quick taps this close together as a double tap. Both taps must still count.
    RunSeconds(1);
    ClickOn(edge - math::vector2(15.0f, 0.0f));
    // The pointer moves before the second press, so the double tap starts on the hay and ends on
    // the exit.
    PointAt(edge + math::vector2(15.0f, 0.0f));
    PressAgain();
    Release();
    EXPECT_THAT(barn.events, ElementsAre("Look at hay", "Take cart", "Look at hay", "Look at way",
                                         "Look at hay", "Look at way"));
}

TEST_F(ActionSceneTest, AnActionPlaysTheFileOfItsNameAndAnAmbientSoundMayPlayOnlyOnce)
{
    // OpenAL Soft then needs no sound hardware. This must be set before the device is opened.
    setenv("ALSOFT_DRIVERS", "null", 1);
    SoundManager& sounds = SoundManager::Instance();
    sounds.SetDevice(AudioDevice::OpenLoopback(44100));
    // Loaded before the current folder changes below, because the path is relative to it.
    sounds.LoadSound({}, "owl", "sound/tone_short.ogg");
    std::filesystem::create_directories(TempPath("sound/Mill"));
    // The file of an action is found by chapter, scene and action, here Mill, Barn and Rustle.
    // Push gets no file, so that the test covers a missing one too.
    std::filesystem::copy("sound/tone_short.ogg", TempPath("sound/Mill/Barn_Rustle.ogg"));
    // From here on, relative sound paths lead to the copy in the temporary folder.
    ASSERT_TRUE(System::SetCurrentFolder(TempPath("")));
    Barn& barn = EnterBarn([](Barn& scene) {
        scene.Add("Push", "zone_cart");
        scene.Add("Rustle", "zone_hay");
    });
    // Turn the graphics on, because the game plays no sounds without them.
    App::SetGraphics(true);
    ClickZone("zone_cart");
    EXPECT_FALSE(HasLogged("Barn_Push")) << "a missing sound of an action must not be logged";
    ClickZone("zone_hay");
    EXPECT_TRUE(HasLogged("Play sound:sound/Mill/Barn_Rustle.ogg"));

    barn.AddAmbientSound("owl", 1, 1, true, -1);
    RunSeconds(3.5f);
    // The log names the file and not the sound, so the search is for the path of the owl's file.
    EXPECT_EQ(CountLines("Play sound:sound/tone_short.ogg"), 1);
    // The setting belongs to App and not to the scene, so the test puts it back itself.
    App::SetGraphics(false);
}

TEST_F(ActionSceneTest, AWrongItemGoesBackAndDoesNotUseAnExit)
{
    GoTo("Hall");
    Give("gear");
    // The first two zones have actions that need something else, and the third is an exit.
    for (const char* zone : {"zone_hatch", "zone_bell", "zone_goto_Yard"}) {
        UseItem("gear", zone);
        EXPECT_EQ(Held(), "") << zone;
        // The gear is the only item, so its place in the bar is the first button.
        EXPECT_EQ(Find("gear")->GetWorldPosition(), Find("btn_0")->GetWorldPosition()) << zone;
    }
    EXPECT_FALSE(HasRun("PlaceLadder") || HasRun("RingBell"));
    EXPECT_EQ(GetPlace(), "Mill_Hall");
}

TEST_F(ActionSceneTest, AnItemUsedOnAThingWithOnlyARemarkShowsTheRemark)
{
    GoTo("Yard");
    Give("gear");
    UseItem("gear", "zone_well");
    // The well has no use for the gear, but its remark runs all the same, and the gear goes back
    // to the bar.
    EXPECT_TRUE(HasRun("LookIntoWell"));
    EXPECT_EQ(Held(), "");
    EXPECT_EQ(Find("gear")->GetWorldPosition(), Find("btn_0")->GetWorldPosition());
}

TEST_F(ActionSceneTest, AnItemUsedTooEarlyShowsTheRemarkOfTheEarlierStep)
{
    // The condition holds back OilHinge until OpenDoor has run. Until then the gear belongs to
    // this door but can't be used yet.
    LoadXml(
        R"(<AdventureAction PanelName="Mill_Yard" name="OilHinge" ZoneName="zone_door" ItemName="gear" bOnce="true">
                 <ScriptFunction type="condition">
                   <gsCmd type="advGetAction"><gsVal value="OpenDoor"/><gsResult><gsCmd type="actExecuted"/></gsResult></gsCmd>
                 </ScriptFunction>
               </AdventureAction>)");
    GoTo("Yard");
    Give("gear");
    Give("crank");
    UseItem("crank", "zone_door");
    EXPECT_FALSE(HasRun("OpenDoor_CursorStub"))
        << "the crank belongs elsewhere, so it must not cause the remark";
    // The gear has a later use at this door, so the player learns why it doesn't work yet. The
    // item goes back, and OilHinge stays undone.
    UseItem("gear", "zone_door");
    EXPECT_TRUE(HasRun("OpenDoor_CursorStub"));
    EXPECT_EQ(Held(), "");
    EXPECT_FALSE(HasRun("OilHinge"));
}

TEST_F(ActionSceneTest, AnItemThatFitsNowhereOnlyCountsForTheZoneUnderThePointer)
{
    // A second action for the hatch that needs no item and only shows a remark. It matters at the
    // end, when the ladder has been placed.
    LoadXml(R"(<AdventureAction PanelName="Mill_Hall" name="LookUp" ZoneName="zone_hatch" cursor="4"/>)");
    GoTo("Hall");
    Give("gear");
    Give("ladder");
    // Put the hatch next to the chest. The hatch needs the ladder, and a click on the chest opens a close-up.
    FindModel("zone_hatch")->SetPosition({800, 400});
    // The two points are 20 apart, with the border between the hatch and the chest in the middle.
    const math::vector2 onHatch(890, 450);
    const math::vector2 onChest(910, 450);
    UseItem("gear", onHatch);
    EXPECT_EQ(GetPlace(), "Mill_Hall");
    // The gear fits neither zone, so the pointer alone decides, and the chest opens its close-up
    // with the gear in hand.
    UseItem("gear", onChest);
    EXPECT_EQ(GetPlace(), "Mill_Chest");
    LeaveCloseUp();
    // The gear was carried out of the close-up and must be put back before the ladder is taken.
    PutItemBack();

    // The pointer is over the chest here, but the ladder reaches over the border to the hatch.
    UseItem("ladder", onChest);
    EXPECT_TRUE(HasRun("PlaceLadder")) << "an item only needs to touch the zone where it fits";
    UseItem("gear", onHatch);
    EXPECT_TRUE(HasRun("LookUp")) << "the zone under the pointer must react, even if only with a remark";
    EXPECT_EQ(GetPlace(), "Mill_Hall");
    // Moves the hatch 50 to the right, so that it now lies under the point on the chest too.
    FindModel("zone_hatch")->SetPosition({850, 400});
    UseItem("gear", onChest);
    EXPECT_EQ(GetPlace(), "Mill_Chest") << "the pointer is over both zones, and the close-up must open";
}

TEST_F(ActionSceneTest, AnItemIsCarriedIntoACloseUpAndOutOfIt)
{
    GoTo("Hall");
    Give("gear");
    UseItem("gear", "zone_gomini_Chest");
    ASSERT_EQ(GetPlace(), "Mill_Chest");
    // The item must survive both changes of scene, the way in and the way out below.
    EXPECT_EQ(Held(), "gear");
    Scene()->Close(false);
    WaitUntilFree();
    EXPECT_EQ(Held(), "gear");

    UseItem("gear", "zone_gomini_Chest");
    PutItemBack();
    // This spot is on the picture but is no way out, so the close-up stays open until
    // LeaveCloseUp.
    ClickZone({400, 200});
    EXPECT_EQ(GetPlace(), "Mill_Chest") << "a click on the close-up's picture must not close it";
    LeaveCloseUp();
    EXPECT_EQ(GetPlace(), "Mill_Hall");
    EXPECT_EQ(Held(), "") << "an item that was put back must stay in the bar";
}

TEST_F(ActionSceneTest, AnItemDroppedOnACloseUpsZoneStaysInHandAtAnyFrameRate)
{
    GoTo("Hall");
    Give("gear");
    Grab("btn_0");
    CarryTo("zone_gomini_Chest");
    GetRunSettings().touchScreen = 1;
    // Very short frames show whether the item is lost when many frames pass between the steps of
    // the drop. The 200 frames before the release make 0.6 seconds, and the 20 after it make 0.06.
    constexpr float frame = 0.003f;
    RunFrames(200, frame);
    // The event goes straight to the platform, so that the test itself decides how long the frames
    // after it are.
    Event release{Event::Type::ButtonUp};
    GetPlatform().HandleEvent(release);
    RunFrames(20, frame);
    WaitUntilFree();
    ASSERT_EQ(GetPlace(), "Mill_Chest");
    EXPECT_EQ(Held(), "gear");
}

// The zone of an exit has gaps where things stand in front of the exit. A tap close to the zone may be meant
// for such a thing, so it must not use the exit.
TEST_F(ActionSceneTest, ATapCloseToAThingCountsButNotATapCloseToAnExit)
{
    UseFinger();
    GoTo("Hall");
    Give("gear");
    // Returns the middle of the zone's left edge. Taking the slack away gives a point 10 outside
    // the zone, and adding it gives one 10 inside.
    const auto getEdge = [](const char* zone) {
        const math::rect area = Find(zone)->AsModel()->GetWorldRect();
        return math::vector2(area.left, area.GetCenter().y);
    };
    const math::vector2 slack(10, 0);
    for (const bool holdsItem : {false, true}) {
        if (holdsItem)
            ASSERT_TRUE(Scene()->TryStartDrag(Find("gear"), 0, true));
        RunSeconds(0.5f);
        ClickOn(getEdge("zone_goto_Yard") - slack);
        WaitUntilFree();
        EXPECT_EQ(GetPlace(), "Mill_Hall") << (holdsItem ? "with an item in hand" : "without an item");
    }
    // A zone that opens a close-up counts as a thing and not as an exit, so a tap beside it is
    // enough.
    ClickOn(getEdge("zone_gomini_Chest") - slack);
    WaitUntilFree();
    EXPECT_EQ(GetPlace(), "Mill_Chest");
    LeaveCloseUp();

    // The press is inside the zone and the release is outside. The press decides.
    Grab(getEdge("zone_goto_Yard") + slack);
    PointAt(getEdge("zone_goto_Yard") - slack);
    Release();
    WaitUntilFree();
    EXPECT_EQ(GetPlace(), "Mill_Yard")
        << "a finger that slips off the exit as it is lifted must still use it";
}

TEST_F(ActionSceneTest, APauseLeavesAnItemInTheHandOnlyWhileItsActionRuns)
{
    // No frame runs between the two calls, so what happens to the item comes from the pause
    // itself.
    const auto pause = [] {
        App::SetPause(true);
        App::SetPause(false);
    };
    // A second use for the key. Without it, the door would use the key up, and the check after the
    // action would prove nothing.
    LoadXml(R"(<AdventureAction PanelName="Mill_Yard" name="Scratch" ZoneName="zone_well" ItemName="key"
                                bImportant="true" bOnce="true"/>)");
    GoTo("Yard");
    Give("key");
    DragTo("btn_0", "zone_door");
    // The pause only tests the right thing if the door's action is still running.
    ASSERT_TRUE(Scene()->IsInputLocked());
    pause();
    EXPECT_EQ(Held(), "key");
    WaitUntilFree();
    EXPECT_EQ(Held(), "key") << "the key must stay in hand, because the well needs it too";
    // No action runs now, so the same pause sends the key back to the bar.
    pause();
    EXPECT_EQ(Held(), "");
}

TEST_F(ActionSceneTest, ASceneThatClosesDuringAnActionLeavesItUndone)
{
    GoTo("Yard");
    Give("key");
    DragTo("btn_0", "zone_door");
    // Closes the yard while the door's action is still running.
    Scene()->Close(false);
    RunSeconds(1);
    // The action never reached its end, but the lock that it took must be gone, or the player
    // could do nothing more.
    EXPECT_FALSE(Profile::Instance().IsLocked());
    GoTo("Yard");
    EXPECT_FALSE(HasRun("OpenDoor"));
    // The key must not be lost with the unfinished action, so the door can still be opened.
    UseItem("key", "zone_door");
    EXPECT_TRUE(HasRun("OpenDoor"));
}

TEST_F(ActionSceneTest, OnlyAutoRunActionsRunAgainAfterACloseUp)
{
    // Always and Entering both run when the scene is entered. Only Always has bVisual, which makes
    // it run again when the player returns from a close-up.
    LoadXml(R"(<Root><AdventureAction PanelName="Mill_Hall" name="Always" ActionType="Init" bVisual="true"/>
                     <AdventureAction PanelName="Mill_Hall" name="Entering" ActionType="Init"/>
                     <AdventureAction PanelName="Mill_Hall" name="Never" ActionType="Event"/></Root>)");
    GoTo("Hall");
    ClickZone("zone_gomini_Chest");
    LeaveCloseUp();
    EXPECT_EQ(CountLines("AdvAction ;Entering"), 1);
    // Once on entering the hall and once after the close-up.
    EXPECT_EQ(CountLines("AdvAction ;Always"), 2);
    // The scene makes no action of its own from the type Event.
    EXPECT_FALSE(Scene()->FindAction("Never"));
}

TEST_F(ActionSceneTest, AfterAWrongDropTheCursorShowsTheActionOfTheZone)
{
    Barn& barn = EnterBarn([](Barn& scene) { scene.Add("Take", "zone_hay"); });
    // The fork can be dragged, but no action uses it, so dropping it on the hay is a mistake.
    barn.AddDragableItem(FindModel("drag_fork"));
    DragTo("drag_fork", "zone_hay");
    WaitUntilFree();
    EXPECT_FALSE(HasRun("Take"));
    EXPECT_EQ(Manager().GetCursor(), CURSOR_TAKE)
        << "the cursor must change even if the pointer doesn't move";
}

TEST_F(ActionSceneTest, ADragableNodeOfTheSceneIsUsedLikeAnItem)
{
    Barn& barn = EnterBarn([](Barn& scene) {
        // This action names the fork as its item, so it runs when the fork is dropped on the hay.
        scene.AddZoneAction(std::make_unique<advAction>("Stir", "zone_hay", "drag_fork", scene, true, true));
    });
    barn.AddDragableItem(FindModel("drag_fork"));
    PointAt("drag_fork");
    EXPECT_EQ(Manager().GetCursor(), 3);
    DragTo("drag_fork", "zone_hay");
    EXPECT_THAT(barn.events, ElementsAre("Stir"));
    // The action uses the fork up. Both removals below return false, because the scene has already
    // forgotten it.
    EXPECT_FALSE(GameLevel::IsDragable(FindModel("drag_fork")));
    EXPECT_FALSE(barn.RemoveZone(FindModel("drag_fork"))) << "the fork must no longer be a zone";
    EXPECT_FALSE(barn.RemoveDragableItemByName("drag_fork"));
}

TEST_F(ActionSceneTest, ExitsMadeInCodeTravelAndASearchStubGivesItsReward)
{
    EnterBarn([](Barn& scene) {
        for (const std::string way : {"goto_Yard", "goto_Pit_HO", "gomini_Bin_HO"})
            scene.AddZoneAction(std::make_unique<advAction>(way, "zone_" + way, false, false));
    });
    const advInventory& inventory = advInventory::Instance();
    // The search's stage before a click, and the stage and the number of items after it.
    for (const auto& [before, after, items] : {std::tuple(-1, -1, 0), {0, 0, 0}, {3, 3, 0}, {2, -1, 1}}) {
        // Only stage 2 has a reward here, the second item of the stub's list. It also ends the
        // search, so the stage becomes -1. At -1, 0 and 3 the stage stays as it was and the player
        // gets nothing.
        SetHOStage("Pit_HO", "Mill", before);
        ClickZone("zone_goto_Pit_HO");
        EXPECT_EQ(GetHOStage("Pit_HO", "Mill"), after);
        EXPECT_EQ(inventory.GetItemCount(), items);
    }
    EXPECT_TRUE(inventory.IsItemComplete("gear"));

    SetHOStage("Bin_HO", "Mill", 1);
    ClickZone("zone_gomini_Bin_HO");
    EXPECT_TRUE(inventory.IsItemComplete("key")) << "a search in a close-up must give its reward too";

    // An exit whose zone is hidden must not react to a click.
    FindModel("zone_goto_Yard")->SetVisible(false);
    ClickZone("zone_goto_Yard");
    ASSERT_EQ(GetPlace(), "Mill_Barn");
    FindModel("zone_goto_Yard")->SetVisible(true);
    ClickZone("zone_goto_Yard");
    EXPECT_EQ(GetPlace(), "Mill_Yard");
}

TEST_F(ActionSceneTest, MistakesInASceneAreLoggedAndThePlayerCanLeaveIt)
{
    // The panel has a zone and labels for places that don't exist, an item without a name, an
    // action for a missing node and an exit to nowhere. Only the exit to the yard works.
    LoadXml(
        R"(<Root><Panels><Panel name="Mill_Ruin">
                 <PanelControl name="zone_zoom_Nothing" mdl_idx="mill_zone" x="100"/>
                 <PanelControl name="ho_highlight"/> <PanelControl name="Labels_Nothing"/>
                 <PanelControl name="item_" mdl_idx="key" x="300" y="300"/>
                 <PanelControl name="zone_goto_Nowhere" mdl_idx="mill_zone" x="500"/>
                 <PanelControl name="zone_goto_Yard" mdl_idx="mill_zone" x="700"/>
               </Panel></Panels>
               <AdventureItemAction PanelName="Mill_Ruin" name="item_typo"/>
               <AdventureItemAction PanelName="Mill_Ruin" name="item_"/>)" +
        std::string(
            R"(<AdventureAction PanelName="Mill_Ruin" name="Lost" ZoneName="zone_goto_Nowhere" bMove="true">)") +
        ScriptXml("logic", "advGoTo(zone_goto_Nowhere)") +
        R"(</AdventureAction><AdventureAction PanelName="Mill_Ruin" name="Out" ZoneName="zone_goto_Yard" bMove="true">)" +
        ScriptXml("logic", "advGoTo(zone_goto_Yard)") + "</AdventureAction></Root>");
    // The second visit shows that the scene can be entered again and that the missing node is
    // logged only once.
    for (int visit = 0; visit < 2; ++visit) {
        GoTo("Ruin");
        EXPECT_THAT(Hint(), ElementsAre());
        // The working exit comes last, because it leaves the scene. The player reaches the yard
        // only if the clicks before it haven't blocked the game.
        for (const char* zone : {"zone_zoom_Nothing", "item_", "zone_goto_Nowhere", "zone_goto_Yard"})
            ClickZone(zone);
        EXPECT_EQ(GetPlace(), "Mill_Yard");
    }
    EXPECT_EQ(CountLines("No node item_typo in Mill_Ruin"), 1);
    for (const char* name : {"Mill_Nothing", "Labels_Nothing", "Mill_Nowhere"})
        EXPECT_TRUE(HasLogged(name)) << name;
}
