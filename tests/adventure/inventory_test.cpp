/*
 * Plays with the item bar through pointer input and simulated time, then compares what the player
 * carries with what the bar shows. The two may differ for a while: a part is recorded at once, but
 * its picture and counter change only when it lands, so the length of each wait decides what a
 * check sees. The helpers look objects up by name at each call, and therefore also work after a
 * bar was replaced. Later fixtures reuse them, one to compare drawn pixels and one with a
 * scrolling strip for touch screens.
 */
#include "adventure/TravelTest.h"

#include "core/RunSettings.h"
#include "loading/Saver.h"
#include "render/Gfx.h"
#include "scene/Stage.h"
#include "scene/sprites/Sprite.h"

namespace {
class InventoryTest : public TravelTest
{
protected:
    // Adds the items without a flight, so they lie in their slots at once. It expects each call to
    // succeed and can't be used for an item that is already complete. A failed assertion leaves
    // only this function, not the test that called it.
    static void Give(std::initializer_list<const char*> ids)
    {
        for (const char* id : ids)
            ASSERT_TRUE(Items().AddItem(id, false)) << id;
    }
    // Searches from the root, so pictures in flight, in the hand or forgotten in the scene are
    // found too. Tests use the number to detect duplicates and leftovers.
    static std::vector<advInventoryItem*> Pictures(const char* name)
    {
        return Stage::Instance().GetRoot()->FindChildren<advInventoryItem>(name);
    }
    // Returns the items that lie in the slots, with "-" for an empty slot.
    static std::string Slots()
    {
        std::string text;
        // The loop ends at the first number without a slot, so it suits both the bar with three
        // slots and the strip, whose slots come and go with the items.
        for (int i = 0; const TransformNode* slot = Find("btn_" + std::to_string(i)); ++i) {
            std::string names;
            for (const advInventoryItem* item : slot->FindChildren<advInventoryItem>("*", false)) {
                // Only an item at rest in the middle of its slot counts. One that is flying,
                // sliding back or held leaves "-". Two items in one slot would be joined, as in
                // "keygear", and fail the comparison.
                if (item->IsVisible() && item->GetPosition() == math::vector2())
                    names += item->GetName();
            }
            text += (i > 0 ? " " : "") + (names.empty() ? "-" : names);
        }
        return text;
    }
    // A hidden label counts as empty, because it may still hold an old text.
    static std::string Shown(const char* name) { return Find(name)->IsVisible() ? Read(name) : ""; }
    static bool IsEnabled(const char* name) { return static_cast<PanelControl*>(Find(name))->IsEnabled(); }
};

// --- The records ---

TEST_F(InventoryTest, AnIdContainsTheItemsNameAndItsNumberOfParts)
{
    // The number after the last underscore is the count of parts, and a letter before it, as in
    // "old_key_index_a_12", only tells the parts apart. Without a name in front of "_index_" the
    // whole id is the name of a single item. A count that isn't a number gives -1.
    const struct {
        const char* id;
        const char* name;
        int needed;
    } cases[] = {
        {"key", "key", 1},           {"key_index_3", "key", 3}, {"old_key_index_a_12", "old_key", 12},
        {"_index_2", "_index_2", 1}, {"a_index_x", "a", -1},
    };
    for (const auto& c : cases) {
        const advInventory::ItemId item = Items().ParseItemId(c.id);
        EXPECT_EQ(item.name, c.name);
        EXPECT_EQ(item.needed, c.needed) << c.id;
        // -1 stands for an item that the player doesn't carry, unlike 0 for one that is known but
        // has no part yet.
        EXPECT_EQ(item.collected, -1) << c.id;
    }
    // An id with an invalid count must be refused. It is logged once in total, although the loop
    // above has parsed it too.
    EXPECT_FALSE(Items().AddItem("a_index_x", false));
    EXPECT_EQ(CountLogged("a_index_x"), 1);
}

TEST_F(InventoryTest, PartsMakeOneItemAndFurtherPartsAreIgnored)
{
    // Two of three parts are recorded and counted, but there is no usable item object before the
    // third.
    Give({"crank_index_3", "crank_index_3"});
    EXPECT_FALSE(Items().IsItemComplete("crank"));
    EXPECT_FALSE(Items().FindItemObject("crank"));
    EXPECT_EQ(Shown("text_0"), "2/3");
    Give({"crank_index_3", "key"});
    EXPECT_TRUE(Items().FindItemObject("crank"));
    // Once the crank is complete, even an id that asks for nine parts changes nothing, and the
    // crank stays at 3/3.
    for (const char* id : {"crank_index_3", "crank_index_9", "key"})
        EXPECT_FALSE(Items().AddItem(id, true)) << id;
    EXPECT_EQ(Carried(), "crank 3/3, key 1/1");
    EXPECT_EQ(Slots(), "crank key -");
    // A complete item made of parts shows only their number, and an item of one part shows no
    // counter.
    EXPECT_EQ(Shown("text_0") + "|" + Shown("text_1"), "3|");
}

TEST_F(InventoryTest, ItemsCanBeAddedAndRemovedWithoutABar)
{
    FindPanel("Inventory")->Release();
    // Without a bar the result is false, yet the items are recorded. No flight may start either,
    // since nothing could end it and input would stay blocked.
    for (const char* id : {"key", "crank_index_2", "gear", "crank_index_2"})
        EXPECT_FALSE(Items().AddItem(id, true));
    Items().RemoveItem("key");
    EXPECT_FALSE(Travel().IsInputBlocked());
    EXPECT_EQ(Carried(), "crank 2/2, gear 1/1");
    // A new bar fills itself from the records, so the changes made in the meantime appear in the
    // right order.
    PanelManager::Instance().AddPanel("Inventory");
    EXPECT_EQ(Slots(), "crank gear -");
}

TEST_F(InventoryTest, SavedItemsAreLoadedAndDamagedOnesAreSkipped)
{
    Give({"key", "crank_index_2"});
    Saver stream;
    stream.OpenWrite(TempPath("items"));
    Items().Save(stream);
    // Add a second block of items, whose count is far too high. It contains invalid positions and numbers,
    // and ends in the middle of an item.
    stream.WriteUInt(0xFFFFFFFF);
    for (const auto& [name, collected, needed] :
         {std::tuple("gear", 7, 1), {"none", 1, 0}, {"negative", 1, -4}, {"ladder", -3, 2}}) {
        stream.WriteString(name);
        // Each item is written as its name, position, collected parts and needed parts. Negative
        // numbers wrap around: -77 is stored as 4294967219, and loading has to turn it back before
        // it can judge it.
        for (const int number : {-77, collected, needed})
            stream.WriteUInt(static_cast<std::uint32_t>(number));
    }
    stream.WriteString("cut");
    ASSERT_TRUE(stream.Close());

    Items().Clear();
    EXPECT_EQ(Slots(), "- - -");
    stream.OpenRead(TempPath("items"));
    // The first call must stop exactly at the end of the first block, or the second call would
    // start in the wrong place. The second call adds to the items that are already there.
    Items().Load(stream);
    EXPECT_EQ(Carried(), "key 1/1, crank 1/2");
    Items().Load(stream);
    // Seven of one gear are cut to 1/1 and -3 of two ladder parts are raised to 0/2. Items that
    // need 0 or -4 parts are dropped, and so is the one that breaks off. The ladder has no part
    // yet and therefore gets no slot.
    EXPECT_EQ(Carried(), "key 1/1, crank 1/2, gear 1/1, ladder 0/2");
    EXPECT_EQ(Slots(), "key crank gear");
}

// --- Arrivals ---

TEST_F(InventoryTest, AnItemFliesFromTheSceneAndShrinksOnItsWay)
{
    ClickOn("item_key");
    advInventoryItem* key = Items().FindItemObject("key");
    ASSERT_TRUE(key);
    // A few frames of the flight may have passed since the click, so the start position and the
    // size are compared with some tolerance.
    EXPECT_LT((key->GetWorldPosition() - math::vector2(200, 500)).Length(), 15);
    EXPECT_NEAR(key->GetScale().x, 2.5f, 0.1f);
    // The checks at 0.9 and 1.1 seconds enclose the end of a flight that lasts about one second.
    RunSeconds(0.9f);
    EXPECT_TRUE(Items().IsReceiving());
    RunSeconds(0.2f);
    EXPECT_FALSE(Items().IsReceiving());
    EXPECT_EQ(Slots(), "key - -");
    EXPECT_FLOAT_EQ(key->GetScale().x, 1);
}

TEST_F(InventoryTest, ThePlayerCanActWhileAnItemIsInFlight)
{
    ClickOn("item_key");
    RunSeconds(0.3f);
    Grab("btn_0");
    const TransformNode* key = Items().FindItemObject("key");
    EXPECT_EQ(Scene()->GetDraggedNode(), key) << "the player must be able to grab the key in flight";
    // Grabbing ends the flight, so the key must take its normal size at once instead of shrinking
    // on in the hand.
    EXPECT_FLOAT_EQ(key->GetScale().x, 1);
    DragTo("btn_0", "zone_door");
    RunSeconds(1);
    ASSERT_TRUE(Scene()->FindAction("OpenDoor")->IsExecuted());

    // The well refuses the key, which starts to slide back. The exit is clicked without a wait and
    // must work during that slide.
    DragTo("btn_0", "zone_well");
    ClickOn("zone_goto_Hall");
    ASSERT_TRUE(RunUntil([] { return GetPlace() == "Mill_Hall"; }, 1));
    WaitUntilFree();
    ClickZone("zone_gomini_Chest");
    ClickOn("item_crank_index_b_2");
    ClickOn({100, 100});
    ASSERT_TRUE(RunUntil([] { return GetPlace() == "Mill_Hall"; }, 0.5f))
        << "a click beside the close-up must close it";
    // The crank part is still on its way although the close-up it came from has gone, so its
    // flight must not depend on that scene.
    EXPECT_TRUE(Items().IsReceiving());
    WaitUntilFree();
    EXPECT_EQ(Slots(), "key crank -");
    EXPECT_EQ(Shown("text_1"), "1/2");
}

// Traces three parts. One lies in the bar, the second starts at 0 seconds and the third at 0.5. At
// 1.1 seconds the second has landed, which gives "2/3" and two pictures, the grey one and the
// third part. At 1.6 seconds all have landed, and a single picture remains.
TEST_F(InventoryTest, TheCounterAndTheGreyPictureWaitForEachPartToLand)
{
    Give({"crank_index_3"});
    Items().AddItemFrom("crank_index_3", {100, 100}, 1);
    RunSeconds(0.5f);
    Items().AddItem("crank_index_3", true);
    EXPECT_EQ(Shown("text_0"), "1/3");
    EXPECT_EQ(Slots(), "crank - -");
    RunSeconds(0.6f);
    EXPECT_EQ(Shown("text_0"), "2/3");
    EXPECT_EQ(Pictures("crank").size(), 2u);
    RunSeconds(0.5f);
    EXPECT_EQ(Shown("text_0"), "3");
    EXPECT_EQ(Pictures("crank").size(), 1u);
}

TEST_F(InventoryTest, AnItemWhoseFlightIsCutShortStillReachesItsSlot)
{
    Give({"crank_index_2"});
    Items().AddItem("crank_index_2", true);
    RunFrames(3);
    // Removing the animators takes away whatever would have reported the landing. The next frame
    // has to notice this and finish the arrival, including the counter.
    Items().FindItemObject("crank")->RemoveAnimators();
    RunFrames();
    EXPECT_EQ(Slots(), "crank - -");
    EXPECT_EQ(Shown("text_0"), "2");
}

TEST_F(InventoryTest, AFlyingItemKeepsItsCourseWhenItsSlotChanges)
{
    Give({"key"});
    Items().AddItemFrom("gear", {1000, 100}, 1);
    // The gear was flying to the second slot and now belongs to the first. It may change its goal
    // but not jump, so one frame later it is still close to its start.
    Items().RemoveItem("key");
    RunFrames();
    EXPECT_NEAR(Items().FindItemObject("gear")->GetWorldPosition().x, 1000, 15);
    WaitUntilFree();
    EXPECT_EQ(Slots(), "gear - -");
}

TEST_F(InventoryTest, AFlyingItemReachesTheNewBarIfTheBarIsReplaced)
{
    // The new bar has a single slot at another place, so the final position shows which bar
    // received the key.
    LoadXml(R"(<Panels><Panel name="Minigame" createFunc="inventory">
               <PanelControl type="Button" name="btn_0" mdl_idx="mill_slot" x="500" y="665"/></Panel></Panels>)");
    Items().AddItemFrom("key", {1000, 100}, 1);
    RunSeconds(0.5f);
    const math::vector2 place = Items().FindItemObject("key")->GetWorldPosition();
    Travel().FadePanels("Inventory", "Minigame", 0.5f, false);
    RunFrames();
    // The limit of 40 allows for the movement of one frame, but not for a restart or a jump to the
    // slot.
    EXPECT_LT((Items().FindItemObject("key")->GetWorldPosition() - place).Length(), 40);
    RunSeconds(0.6f);
    EXPECT_EQ(Items().FindItemObject("key")->GetWorldPosition(), math::vector2(500, 665));
    // The old bar is gone by now and must not have left a second picture behind.
    EXPECT_EQ(Pictures("key").size(), 1u);
}

TEST_F(InventoryTest, ItemsShownInTheMiddleFlyToTheirCurrentSlots)
{
    Give({"key"});
    Items().AddItemWithInfo("gear");
    RunSeconds(1);
    Items().AddItemWithInfo("ladder");
    // The key leaves while both new items wait in the middle, so each target moves forward by one
    // slot. The gear has to stay where it is shown until its own flight begins.
    Items().RemoveItem("key");
    EXPECT_EQ(Items().FindItemObject("gear")->GetWorldPosition(), math::vector2(640, 300));
    WaitUntilFree();
    EXPECT_EQ(Slots(), "gear ladder -");
    EXPECT_FALSE(FindPanel("InvInfo"));
}

TEST_F(InventoryTest, AnItemComesToTheBarWhenItsPanelIsClosedUnderIt)
{
    Give({"crank_index_2"});
    Items().AddItemWithInfo("crank_index_2");
    // The panel that shows the item would normally send it to the bar. If it closes early, the
    // item must be in its slot by the next frame, with a correct counter.
    FindPanel("InvInfo")->Close();
    RunFrames();
    EXPECT_EQ(Slots(), "crank - -");
    EXPECT_EQ(Shown("text_0"), "2");
}

// The question mark is a child of the picture. Finding the item must leave one picture without
// that child, so the placeholder may not stay beside the real item.
TEST_F(InventoryTest, APlaceholderHasAQuestionMarkUntilTheItemIsFound)
{
    EXPECT_TRUE(Items().AddItemPlaceholder("gear"));
    EXPECT_FALSE(Items().AddItemPlaceholder("gear"));
    EXPECT_TRUE(Pictures("gear").at(0)->GetFirstChild());
    PointAt("btn_0");
    EXPECT_EQ(Shown("text"), "Wanted:Gear");
    PointAt("btn_1");
    EXPECT_EQ(Shown("text"), "");

    Give({"gear"});
    ASSERT_EQ(Pictures("gear").size(), 1u);
    EXPECT_FALSE(Pictures("gear")[0]->GetFirstChild());
    PointAt("btn_0");
    EXPECT_EQ(Shown("text"), "Gear");
}

// --- Scrolling ---

TEST_F(InventoryTest, TheBarScrollsToNewItemsAndLeavesNoGaps)
{
    // Five items share three slots, and the bar shows the newest, so there is nothing further on.
    Give({"key", "crank_index_2", "gear", "ladder", "candle"});
    EXPECT_EQ(Slots(), "gear ladder candle");
    EXPECT_FALSE(IsEnabled("b_next"));
    ClickOn("b_prev");
    EXPECT_EQ(Slots(), "crank gear ladder");
    EXPECT_EQ(Shown("text_0"), "1/2");
    EXPECT_TRUE(IsEnabled("b_next") && IsEnabled("b_prev"));
    Items().ShowItem(Items().FindItemObject("key"));
    EXPECT_EQ(Slots(), "key crank gear");
    // More steps than there are pages must stop at the last full view instead of scrolling into
    // empty slots.
    for (int i = 0; i < 9; ++i)
        Items().NextPage();
    EXPECT_EQ(Slots(), "gear ladder candle");

    // Four items remain, so the view that started at the third item has to move back by one to
    // stay full. After two more removals everything fits, and both arrows are switched off along
    // with the empty slot.
    Items().RemoveItem("ladder");
    EXPECT_EQ(Slots(), "crank gear candle");
    Items().RemoveItem("crank");
    Items().RemoveItem("gear");
    EXPECT_EQ(Slots(), "key candle -");
    EXPECT_FALSE(IsEnabled("b_next") || IsEnabled("b_prev") || IsEnabled("btn_2"));
}

// --- In the hand ---

TEST_F(InventoryTest, ARefusedItemSlidesBackAndLosesItsHalo)
{
    Give({"gear"});
    Grab("btn_0");
    CarryTo("zone_door");
    advInventoryItem* gear = Items().FindItemObject("gear");
    EXPECT_EQ(gear->GetWorldPosition(), math::vector2(650, 250));
    // The halo is a child of the item and appears while the item is over a zone. It has to be gone
    // after the return, and the item must be back at its normal drawing order.
    EXPECT_TRUE(gear->GetFirstChild());
    Release();
    // The item is still sliding at this moment, so its slot doesn't count as filled yet.
    EXPECT_EQ(Slots(), "- - -");
    WaitUntilFree();
    EXPECT_EQ(Slots(), "gear - -");
    EXPECT_FALSE(gear->GetFirstChild());
    EXPECT_EQ(gear->GetSort(true, true), advInventoryItem::SORT);
}

TEST_F(InventoryTest, AnItemCanAlsoBeUsedWithTwoClicks)
{
    Give({"key"});
    ClickOn("btn_0");
    CarryTo("zone_door");
    ClickOn("zone_door");
    RunSeconds(1.5f);
    EXPECT_EQ(Profile::Instance().GetLocalInt("OpenDoor_executed"), 1);
    // The door doesn't use up the key, because the chest in the hall still needs it.
    EXPECT_EQ(Slots(), "key - -");
}

TEST_F(InventoryTest, AnItemPressedWhileInputIsBlockedIsTakenByTheNextPress)
{
    Give({"key"});
    // Block the input, as the game does while a close-up closes.
    Travel().BlockInput(0.3f);
    // The press comes too early and must not start a drag. PressAgain() then sends what the system
    // reports as the second press of a double click, and this has to take the item like a first
    // press.
    ClickOn("btn_0");
    EXPECT_FALSE(CurrentLevel()->GetRunningDrag());
    RunSeconds(0.3f);
    PressAgain();
    CarryTo("zone_door");
    Release();
    RunSeconds(1.5f);
    EXPECT_EQ(Profile::Instance().GetLocalInt("OpenDoor_executed"), 1);
    EXPECT_FALSE(CurrentLevel()->GetRunningDrag());
}

TEST_F(InventoryTest, AnItemThatAClickPutBackIsTakenAgainAtOnce)
{
    Give({"key"});
    ClickOn("btn_0");
    RunSeconds(1);
    // This click puts the key back. The next press follows so soon that it is reported as part of
    // a double click, but it must not be swallowed as one.
    Press();
    Release();
    EXPECT_FALSE(CurrentLevel()->GetRunningDrag());
    RunSeconds(0.05f);
    PressAgain();
    EXPECT_TRUE(CurrentLevel()->GetRunningDrag());
}

TEST_F(InventoryTest, ADoubleClickThatUsesAnItemDoesNotUseTheExitBehindIt)
{
    for (const bool slow : {false, true}) {
        SCOPED_TRACE(slow ? "slow" : "quick");
        // The second round starts in the hall, so the scope is given explicitly. The door has to
        // be closed again before the yard is entered.
        Profile::Instance().SetLocalInt("OpenDoor_executed", -1, "Mill_Yard");
        GoTo("Yard");
        // Give() would fail in the second round, because the key is still carried then.
        Items().AddItem("key", false);
        const auto pressAgain = [&] {
            // 0.35 seconds stand for a double click that the system recognises, and 0.7 seconds
            // for one that it reports as two separate clicks.
            RunSeconds(slow ? 0.7f : 0.35f);
            slow ? Press() : PressAgain();
            RunSeconds(0.2f);
            Release();
        };
        ClickOn("btn_0");
        pressAgain();
        ASSERT_TRUE(CurrentLevel()->GetRunningDrag());

        CarryTo("zone_door");
        ClickOn("zone_door");
        pressAgain();
        RunSeconds(1.5f);
        EXPECT_EQ(Profile::Instance().GetLocalInt("OpenDoor_executed"), 1);
        EXPECT_EQ(GetPlace(), "Mill_Yard") << "the second press must not use the exit behind the door";
        // A separate click after the action must work, so the exit may be protected only for a
        // short time.
        ClickOn("zone_goto_Hall");
        EXPECT_TRUE(Reaches("Mill_Hall"));
    }
}

// The system reports a slow double click as two clicks. The second click must not put the item back.
TEST_F(InventoryTest, AnItemTakenOrUsedByASlowDoubleClickStaysInTheHand)
{
    // Add a second use for the key in the yard, so that the door doesn't use it up.
    LoadXml(R"(<Root><AdventureAction PanelName="Mill_Yard" name="Scratch" ZoneName="zone_well" ItemName="key"
        bImportant="true" bOnce="true"/></Root>)");
    // The yard is entered again after the new action was loaded, so that the scene contains it.
    GoTo("Yard");
    Give({"key"});
    // In the first round the second click would put the key back. In the second round the first
    // click opens the door, and the key must return to the hand and stay there despite the second
    // click.
    for (const char* place : {"btn_0", "zone_door"}) {
        for (int click = 0; click < 2; ++click) {
            ClickOn(place);
            RunSeconds(0.7f);
        }
        EXPECT_TRUE(CurrentLevel()->GetRunningDrag()) << place;
        RunSeconds(1);
    }
    EXPECT_EQ(Profile::Instance().GetLocalInt("OpenDoor_executed"), 1);
}

// Normally, a second click soon after the first doesn't close a close-up: the two may be a double click that
// was meant to open the close-up. But a click that puts an item back can't have opened anything.
TEST_F(InventoryTest, AfterAClickThatPutsAnItemBackTheNextClickClosesTheCloseUp)
{
    Give({"gear"});
    GoTo("Hall");
    ClickZone("zone_gomini_Chest");
    RunSeconds(1);
    ASSERT_EQ(GetPlace(), "Mill_Chest");
    ClickOn("btn_0");
    RunSeconds(0.5f);
    // The first click outside puts the gear back and leaves the close-up open, which the check in
    // the second round confirms. The second click follows after 0.6 seconds and has to close it.
    for (int click = 0; click < 2; ++click) {
        EXPECT_EQ(GetPlace(), "Mill_Chest");
        ClickOn({30, 30});
        RunSeconds(0.6f);
    }
    EXPECT_TRUE(Reaches("Mill_Hall"));
}

TEST_F(InventoryTest, TheSecondPressOfADoubleClickMayCarryAnItemToItsGoal)
{
    Give({"key"});
    ClickOn("btn_0");
    RunSeconds(0.2f);
    // The first click already took the key. This press must not put it back, because it turns into
    // a drag that ends at the door.
    PressAgain();
    CarryTo("zone_door");
    Release();
    RunSeconds(1.5f);
    EXPECT_EQ(Profile::Instance().GetLocalInt("OpenDoor_executed"), 1);
    EXPECT_FALSE(CurrentLevel()->GetRunningDrag());
}

// With one of two parts the press starts no drag, and a text explains why.
TEST_F(InventoryTest, AnIncompleteItemShowsARemarkAndStaysInTheBar)
{
    Give({"crank_index_2"});
    Grab("btn_0");
    EXPECT_FALSE(CurrentLevel()->GetRunningDrag());
    EXPECT_TRUE(CurrentLevel()->GetTutorialTextPanel());
}

TEST_F(InventoryTest, AnItemInTheHandIsStillCountedAndCanBeRemoved)
{
    Give({"key", "gear", "ladder"});
    Grab("btn_1");
    CarryTo({300, 100});
    // The gear moves to the first slot in the bar's order while it is in the hand. It must stay at
    // the pointer now and slide to the new slot only after the release.
    Items().RemoveItem("key");
    EXPECT_EQ(Items().FindItemObject("gear")->GetWorldPosition(), math::vector2(300, 100));
    Release();
    WaitUntilFree();
    EXPECT_EQ(Slots(), "gear ladder -");

    Grab("btn_0");
    CarryTo({300, 100});
    // Removing the held item has to end the drag too. The release then finds nothing to put back,
    // no picture remains, and the cursor is visible again.
    Items().RemoveItem(Items().FindItemObject("gear")->GetName());
    Release();
    EXPECT_TRUE(Pictures("gear").empty());
    EXPECT_EQ(Slots(), "ladder - -");
    EXPECT_TRUE(Stage::Instance().IsCursorVisible());
}

TEST_F(InventoryTest, AnItemPutBackIntoAScrolledAwaySlotIsVisibleThereLater)
{
    Give({"key", "gear", "ladder", "candle"});
    Grab("btn_2");
    CarryTo({300, 100});
    // With four items, going back one step hides the last slot, to which the held candle belongs.
    // Its return there must not leave it invisible when the slot comes into view again.
    Items().PrevPage();
    Release();
    Items().NextPage();
    EXPECT_EQ(Slots(), "gear ladder candle");
}

TEST_F(InventoryTest, AnItemDroppedAfterItsBarHasClosedIsNotLeftInTheScene)
{
    Give({"gear"});
    Grab("btn_0");
    CarryTo({300, 100});
    // A duration of 0 swaps the bars at once, so the gear has no slot to return to. Its picture
    // must go, but its record stays and fills the bar when it comes back.
    Travel().FadePanels("Inventory", "Gameplay", 0, false);
    Release();
    EXPECT_TRUE(Pictures("gear").empty());
    Travel().FadePanels("Gameplay", "Inventory", 0, false);
    EXPECT_EQ(Slots(), "gear - -");
}

TEST_F(InventoryTest, AnItemTakenWhileTheBarFadesInIsOpaque)
{
    Give({"gear"});
    Travel().FadePanels("Inventory", "Gameplay", 0, false);
    Travel().FadePanels("Gameplay", "Inventory", 0.5f, false);
    // The bar is less than halfway through its fade of 0.5 seconds. The item must not keep that
    // partial opacity, neither in the hand nor after its return.
    RunSeconds(0.2f);
    Grab("btn_0");
    CarryTo({300, 100});
    RunSeconds(1);
    // The top 8 bits of the colour are the opacity, and 255 is opaque.
    EXPECT_EQ(Items().FindItemObject("gear")->GetColor() >> 24, 255u);
    Release();
    WaitUntilFree();
    EXPECT_EQ(Items().FindItemObject("gear")->GetColor() >> 24, 255u);
}

TEST_F(InventoryTest, AFullBarAtRestAllocatesNothing)
{
    Give({"key", "crank_index_2", "gear", "ladder"});
    GoTo("Garden", "Home");
    // The wait lets the arrival in the scene finish first, so that only frames at rest are
    // counted.
    RunSeconds(1);
    EXPECT_EQ(CountAllocationsOfFrames(30), 0);
}

// --- On the screen ---

class ItemPictureTest : public InventoryTest
{
    // Replaces the setup of the base class instead of extending it. A test that needs the scenes
    // of the mill has to load them itself.
    void SetUp() override
    {
        StartWithPictures();
        EndFirstPause();
    }
};

TEST_F(ItemPictureTest, AnIncompleteItemIsGreyAndGivesItsTextureBack)
{
    // The lengths are passed explicitly because the data contains zero bytes, at which a string
    // made without a length would end.
    WriteFile(TempPath("red.tga"), std::string("\0\0\2\0\0\0\0\0\0\0\0\0\2\0\2\0\x20\x08", 18) +
                                       std::string("\0\0\xFF\xFF\0\0\xFF\xFF\0\0\xFF\xFF\0\0\xFF\xFF", 16));
    LoadXml("<Model id='ruby'><Sprite texture='" + TempPath("red.tga") +
            "' w='2' h='2' dx='-1' dy='-1'/></Model>");
    // Shows the item for one frame and releases it before reading the pixel, which still comes
    // from the frame just drawn. The size of (-1, -1) shows that the texture is gone together with
    // its item. The model is 2 units wide and scaled by 20, so it covers the point at (100, 100).
    const auto show = [this](int collected) {
        auto* item = new advInventoryItem("ruby");
        item->AttachTo(nullptr);
        item->SetPartState(collected, 2);
        item->SetPosition({100, 100});
        item->SetScale({20, 20});
        RunFrames();
        const int texture = item->GetSprite(0)->GetTexture();
        item->Release();
        EXPECT_EQ(Gfx::Instance().GetTextureSize(texture), math::vector2(-1, -1));
        return GetPixel(100, 100);
    };
    EXPECT_GT(show(2) >> 16 & 0xFF, 240u);
    const std::uint32_t grey = show(1);
    // Pure red counts for about 30 percent of the brightness, and 0.299 * 255 is about 76. Equal
    // red and blue parts confirm that no colour is left.
    EXPECT_NEAR(grey >> 16 & 0xFF, 76, 3);
    EXPECT_EQ(grey >> 16 & 0xFF, grey & 0xFF);
    // The grey copy must not keep the original picture loaded either.
    EXPECT_EQ(Gfx::Instance().FindTexture(TempPath("red.tga")), -1);
}

TEST_F(ItemPictureTest, AnItemIsVisibleInItsSlotAndInTheHandButNotThroughTheFader)
{
    LoadMill();
    GoTo("Yard");
    Give({"key"});
    RunFrames();
    // The first slot holds the key and the second is empty. Later the empty third slot serves as
    // the comparison while the key is held over the second.
    const std::uint32_t key = GetPixel(500, 665);
    EXPECT_NE(key, GetPixel(600, 665));
    Grab("btn_0");
    CarryTo({600, 665});
    EXPECT_NE(GetPixel(500, 665), key);
    EXPECT_NE(GetPixel(600, 665), GetPixel(700, 665));

    Travel().StartAdventure("Hall", "Mill", true, false);
    ASSERT_TRUE(RunUntil([] { return GetPlace() == "Mill_Hall"; }));
    // The place changes while the screen is dark, so even the pixel under the held key must be
    // black. The mask drops the opacity.
    EXPECT_EQ(GetPixel(600, 665) & 0xFFFFFF, 0u);
}

// --- On a touch screen ---

// Tests the inventory as a strip that the player can scroll. Two slots fill its visible part.
class StripTest : public InventoryTest
{
protected:
    // The base class has to load the scenes first. The touch setting comes before the strip is
    // created and takes the place of the normal bar. The viewport is 186 wide and holds two slots,
    // with centres at 46 and 139.
    void SetUp() override
    {
        InventoryTest::SetUp();
        GetRunSettings().touchScreen = 1;
        LoadXml(R"(<Root>
          <Models>
            <Model id="viewport"><Rect xmin="0" ymin="0" xmax="186" ymax="100"/></Model>
            <Reference id="PageIndicator" ref="mill_blue"/>
            <Reference id="PageIndicatorActive" ref="mill_red"/>
          </Models>
          <Panels><Panel name="Strip" layer="5" createFunc="inventory">
            <PanelControl name="gameplay_bgr" mdl_idx="mill_bar" y="610"/>
            <PanelControl type="Button" name="btn_0" mdl_idx="mill_slot" x="46" y="665"/>
            <PanelControl name="scrolling_object" mdl_idx="viewport" y="615">
              <PanelControl type="Button" name="zone_item" mdl_idx="mill_slot" x="46" y="665" silence="true">
                <Action name="inventory"/>
              </PanelControl>
            </PanelControl>
            <PanelControl type="Button" name="b_prev" mdl_idx="mill_arrow" x="900" y="665" silence="true">
              <Action name="inventory"/>
            </PanelControl>
            <PanelControl type="Button" name="b_next" mdl_idx="mill_arrow" x="1100" y="665" silence="true">
              <Action name="inventory"/>
            </PanelControl>
            <PanelControl name="PageIndicators" x="1000" y="700"/>
            <PanelControl name="text_0" mdl_idx="mill_line" x="46" y="665"/>
            <PanelControl name="text" mdl_idx="mill_line" x="550" y="580"/>
          </Panel></Panels></Root>)");
        Travel().FadePanels("Inventory", "Strip", 0, false);
        RunSeconds(0.2f);
    }
    // Returns the positions of the page marks from left to right, such as "-37* 0 37". "*" marks the current
    // page.
    static std::string Indicators()
    {
        std::string text;
        for (Model* mark : Find("PageIndicators")->FindChildren<Model>("*", false)) {
            const bool active = mark->GetSprite(0)->GetColor() == 0xFFD04030;
            // Each mark is put in front of the earlier ones, because the children come in the
            // opposite order. This leaves a space at the start, which is cut off only if there is
            // a mark at all.
            text.insert(0,
                        FormatString(" %g%s", static_cast<double>(mark->GetPosition().x), active ? "*" : ""));
        }
        return text.empty() ? text : text.substr(1);
    }
    // The content moves to the left as the player scrolls on, so its position is negated. One page
    // is 186.
    static float Scrolled() { return -Find("scrolling_object")->GetWorldPosition().x; }

    // The time between press and release matters: a long hold may turn into a drag, while 0 gives
    // the shortest tap.
    void Tap(const char* slot, float seconds)
    {
        Grab(slot);
        RunSeconds(seconds);
        Release();
    }
    static std::string InHand()
    {
        const DragRecord* drag = CurrentLevel()->GetRunningDrag();
        return drag ? drag->item->GetName() : "";
    }
};

TEST_F(StripTest, TheStripGrowsWithItsItemsAndScrollsByPages)
{
    Give({"key", "gear"});
    EXPECT_EQ(Indicators(), "");
    EXPECT_FALSE(IsEnabled("b_next") || IsEnabled("b_prev"));
    Give({"ladder", "candle", "crank"});
    RunFrames();
    EXPECT_EQ(Slots(), "key gear - - -")
        << "the other items must be hidden, because they would cover the arrows";
    // Five items need three pages of two, and the marks are centred with a distance of 37. After
    // one item is removed, two pages remain at -18.5 and 18.5.
    EXPECT_EQ(Indicators(), "-37* 0 37");

    ClickOn("b_next");
    RunSeconds(1.5f);
    EXPECT_EQ(Scrolled(), 186);
    EXPECT_EQ(Slots(), "- - ladder candle -");
    EXPECT_EQ(Indicators(), "-37 0* 37");
    EXPECT_TRUE(IsEnabled("btn_2") && !IsEnabled("btn_1") && !IsEnabled("btn_4"));

    Items().RemoveItem("gear");
    RunFrames();
    EXPECT_EQ(Slots(), "- - candle crank");
    // The second page still exists with four items, so the strip must not move.
    EXPECT_EQ(Scrolled(), 186);
    EXPECT_EQ(Indicators(), "-18.5 18.5*");
    Items().ShowItem(Items().FindItemObject("ladder"));
    RunSeconds(1.5f);
    EXPECT_EQ(Scrolled(), 0);
}

TEST_F(StripTest, ACounterMovesWithItsItem)
{
    Give({"key", "gear", "ladder", "crank_index_2"});
    RunFrames();
    // The counter already has its text while its slot is out of view, and only its visibility
    // changes with scrolling.
    EXPECT_EQ(Read("text_0"), "1/2");
    EXPECT_FALSE(Find("text_0")->IsVisible());
    ClickOn("b_next");
    RunSeconds(1.5f);
    EXPECT_TRUE(Find("text_0")->IsVisible());
    EXPECT_EQ(Find("text_0")->GetWorldPosition(), Find("btn_3")->GetWorldPosition());
    // The items after the key move up by one slot, and the last slot is removed.
    Items().RemoveItem("key");
    RunFrames();
    EXPECT_EQ(Find("text_0")->GetParent(), Find("btn_2"));
}

// The crank is in the fourth slot, on the hidden second page. A flying part belongs to that slot,
// so the slot has to be visible during the flight of one second and hidden again afterwards.
TEST_F(StripTest, APartOfAnItemIsVisibleInFlightEvenIfItsSlotIsScrolledAway)
{
    Give({"key", "gear", "ladder", "crank_index_2"});
    RunFrames();
    ASSERT_FALSE(Find("btn_3")->IsVisible());
    Items().AddItemFrom("crank_index_2", {300, 200}, 1);
    RunSeconds(0.5f);
    EXPECT_TRUE(Find("btn_3")->IsVisible());
    RunSeconds(1);
    EXPECT_FALSE(Find("btn_3")->IsVisible());
}

TEST_F(StripTest, ASwipeEndsOnAPageAndTakesNoItem)
{
    Give({"key", "gear", "ladder", "candle"});
    // The finger moves 110 to the left, more than half of a page of 186, so the strip continues to
    // the next page instead of falling back. Although the swipe starts on an item, it may not pick
    // it up.
    DragTo({170, 665}, {60, 665});
    RunSeconds(2);
    EXPECT_EQ(Scrolled(), 186);
    EXPECT_FALSE(CurrentLevel()->GetRunningDrag());
}

TEST_F(StripTest, ATapPicksAnItemUpAndTheNextOneUsesIt)
{
    Give({"gear", "key"});
    ClickOn("btn_1");
    ASSERT_TRUE(CurrentLevel()->GetRunningDrag());
    // The key gets the gear's slot, and its old slot is removed. The key must stay in the player's hand.
    Items().RemoveItem("gear");
    // The first slot is at (46, 665), and a held item floats 80 above it, so the finger doesn't
    // cover it.
    EXPECT_EQ(Items().FindItemObject("key")->GetWorldPosition(), math::vector2(46, 585));
    RunSeconds(0.5f);
    ClickOn("zone_door");
    RunSeconds(1.5f);
    EXPECT_EQ(Profile::Instance().GetLocalInt("OpenDoor_executed"), 1);
    EXPECT_EQ(Slots(), "key");
}

TEST_F(StripTest, AnActionUsesUpItsItemWhateverIsTappedMeanwhile)
{
    // With the lid already open, the door is the last use of the key and uses it up. Both the key
    // and the closed door are restored in each round.
    Profile::Instance().SetLocalInt("OpenLid_executed", 1, "Mill_Chest");
    Give({"gear", "key"});
    for (const char* tapped : {"btn_0", "btn_1"}) {
        SCOPED_TRACE(tapped);
        Items().AddItem("key", false);
        Profile::Instance().SetLocalInt("OpenDoor_executed", -1);
        ClickOn("btn_1");
        RunSeconds(0.5f);
        ClickOn("zone_door");
        // This tap falls into the running action. Whether it hits the gear or the empty place of
        // the key, the action must remove the key and nothing else.
        ClickOn(tapped);
        RunSeconds(1.5f);
        EXPECT_EQ(Profile::Instance().GetLocalInt("OpenDoor_executed"), 1);
        EXPECT_EQ(Carried(), "gear 1/1");
    }
}

TEST_F(StripTest, ATapOnAnotherItemTakesItAndASecondTapPutsItBack)
{
    Give({"gear", "key"});
    // Both a quick and a slower tap must switch directly from one item to the other, without
    // putting the first one back in between.
    for (const float seconds : {0.05f, 0.3f}) {
        SCOPED_TRACE(testing::Message() << "taps of " << seconds << " seconds");
        // Between two taps, pause only for the short time that one finger needs to reach the next slot.
        for (const auto& [slot, item] : {std::pair("btn_0", "gear"), {"btn_1", "key"}, {"btn_0", "gear"}}) {
            Tap(slot, seconds);
            EXPECT_EQ(InHand(), item);
            RunSeconds(0.05f);
        }
        // The wait keeps the next tap from counting as the second half of a double tap, which
        // would be ignored.
        RunSeconds(1);
        Tap("btn_0", seconds);
        EXPECT_EQ(InHand(), "");
        RunSeconds(1);
        EXPECT_EQ(Slots(), "gear key");
    }
    Tap("btn_0", 0);
    RunSeconds(1);
    Tap("btn_0", 1);
    EXPECT_EQ(InHand(), "");
}

TEST_F(StripTest, ATapOnTheItemInHandPutsItBackWhateverLiesBehindIt)
{
    Give({"key"});
    // Puts the door behind the place where the held key floats. The tap hits both, and putting the
    // key back has to win over opening the door.
    Find("zone_door")->SetWorldPosition({46, 550});
    for (const float seconds : {0.05f, 1.0f}) {
        Tap("btn_0", 0);
        ASSERT_EQ(InHand(), "key");
        RunSeconds(0.5f);
        Grab(Items().FindItemObject("key"));
        RunSeconds(seconds);
        Release();
        WaitUntilFree();
        EXPECT_EQ(InHand(), "");
        EXPECT_EQ(Slots(), "key");
        EXPECT_LT(Profile::Instance().GetLocalInt("OpenDoor_executed"), 1);
    }
}

TEST_F(StripTest, ADoubleTapCountsAsOneTap)
{
    Give({"gear", "key"});
    for (const bool slow : {false, true}) {
        SCOPED_TRACE(slow ? "slow" : "quick");
        // If both taps counted, the second would undo the first: the item would be put back right
        // after it was taken, or taken again after it was put back.
        const auto tapTwice = [&](const char* slot) {
            Tap(slot, 0.05f);
            RunSeconds(slow ? 0.7f : 0.1f);
            slow ? Press() : PressAgain();
            RunSeconds(0.05f);
            Release();
            RunSeconds(1);
        };
        tapTwice("btn_0");
        EXPECT_EQ(InHand(), "gear");
        tapTwice("btn_1");
        EXPECT_EQ(InHand(), "key");
        tapTwice("btn_1");
        EXPECT_EQ(InHand(), "");
    }
}

TEST_F(StripTest, TheItemInHandGoesBackWhenTheStripScrolls)
{
    Give({"key", "gear", "ladder", "candle"});
    for (const bool byArrow : {false, true}) {
        Tap("btn_0", 0);
        ASSERT_EQ(InHand(), "key");
        RunSeconds(0.5f);
        // Both ways of scrolling have to free the hand at once, before the strip comes to rest.
        byArrow ? ClickOn("b_next") : DragTo({170, 665}, {60, 665});
        EXPECT_EQ(InHand(), "");
        RunSeconds(2);
        EXPECT_EQ(Scrolled(), 186);
        Tap("btn_2", 0);
        EXPECT_EQ(InHand(), "ladder");
        // This puts the ladder back as well and returns to the first page, where the next round
        // needs the key.
        ClickOn("b_prev");
        RunSeconds(2);
    }
}

TEST_F(StripTest, ATapThatPutsAnItemBackAlsoRunsAnActionWithoutItem)
{
    Give({"key"});
    GoTo("Hall");
    // Entering the hall brings the normal bar back, so the strip has to be shown again.
    Travel().FadePanels("Inventory", "Strip", 0, false);
    RunSeconds(0.2f);
    ClickOn("btn_0");
    ASSERT_TRUE(CurrentLevel()->GetRunningDrag());
    RunSeconds(0.5f);
    // The bell needs no item. The tap therefore does two things: it puts the key back and rings
    // the bell.
    ClickOn("zone_bell");
    RunSeconds(1.5f);
    EXPECT_EQ(Profile::Instance().GetLocalInt("RingBell_executed"), 1);
    EXPECT_EQ(Slots(), "key");
}

TEST_F(StripTest, TheNameOfTheItemInHandStaysVisible)
{
    Give({"gear", "key"});
    // Waits first, so that a name that only appears under the finger and then fades would be
    // noticed.
    const auto expectOver = [this](const char* item) {
        RunSeconds(1);
        EXPECT_EQ(Shown("text"), item);
    };
    Tap("btn_0", 0);
    expectOver("Gear");
    Grab("btn_1");
    EXPECT_EQ(Shown("text"), "Key");
    Release();
    expectOver("Key");
    Tap("btn_1", 0);
    expectOver("");

    Tap("btn_1", 0);
    expectOver("Key");
    ClickOn("zone_door");
    RunFrames();
    ASSERT_TRUE(CurrentLevel()->IsInputLocked());
    EXPECT_EQ(Shown("text"), "")
        << "an item that an action is using is hidden, so its name must not be shown";
    expectOver("");
}

TEST_F(StripTest, AFingerThatLeavesTheStripUpwardsDragsThePressedItem)
{
    Give({"gear", "key", "ladder"});
    const struct {
        const char* tappedBefore;
        bool asDoubleTap;
        math::vector2 by;
    } cases[] = {
        {"", false, {139, 550}},
        // The finger also crosses the neighbouring slot, while the strip scrolls with the finger.
        {"", false, {20, 550}},
        {"btn_0", false, {139, 550}},
        {"btn_1", false, {139, 550}},
        {"btn_1", true, {139, 550}},
    };
    // The finger starts on the key at (139, 665) and moves up by 115. The key must be taken
    // whether the hand was empty, held the gear or already held the key, and also if the press
    // counts as a double tap.
    for (const auto& [tappedBefore, asDoubleTap, by] : cases) {
        SCOPED_TRACE(FormatString("tapped before: '%s', %s, x = %g", tappedBefore,
                                  asDoubleTap ? "double tap" : "new press", static_cast<double>(by.x)));
        Profile::Instance().SetLocalInt("OpenDoor_executed", -1);
        if (*tappedBefore)
            Tap(tappedBefore, 0);
        RunSeconds(0.2f);
        PointAt("btn_1");
        asDoubleTap ? PressAgain() : Press();
        CarryTo(by);
        ASSERT_EQ(InHand(), "key");
        CarryTo({700, 300});
        Release();
        RunSeconds(2);
        EXPECT_EQ(Profile::Instance().GetLocalInt("OpenDoor_executed"), 1);
        EXPECT_EQ(InHand(), "");
        // The strip may follow a finger that also moves sideways, but has to return to its start
        // once the item is taken.
        EXPECT_EQ(Scrolled(), 0);
        // A press elsewhere must not take the item that was pressed before.
        Grab({900, 60});
        EXPECT_EQ(InHand(), "");
        Release();
    }
}

TEST_F(StripTest, AFingerThatRestsOnAnItemDragsItAndNotTheStrip)
{
    Give({"gear", "key", "ladder"});
    MovePointer(139, 665);
    Press();
    // Holding still for half a second picks the key up without any movement. From then on the
    // finger moves the key, so the long way to the left must not scroll the strip.
    RunSeconds(0.5f);
    ASSERT_TRUE(CurrentLevel()->GetRunningDrag());
    CarryTo({20, 400});
    RunSeconds(0.2f);
    EXPECT_EQ(Scrolled(), 0);
    // Aim at the door's lower right corner, because the item is drawn above and to the left of the finger.
    CarryTo({700, 300});
    Release();
    RunSeconds(1.5f);
    EXPECT_EQ(Profile::Instance().GetLocalInt("OpenDoor_executed"), 1);
}
} // namespace
