// Tests how a scene with actions guides the player: hints, highlights, automatic play and cheats.
#include "ActionSceneTest.h"
#include "adventure/scene/HOStage.h"
#include "adventure/scene/advHOHighLightSprite.h"
#include "core/App.h"
#include "game/CheatNames.h"
#include "game/GameProperties.h"
#include "platform/System.h"
#include "scene/sprites/SpriteAnim.h"
#include "scene/sprites/SpriteText.h"

using testing::ElementsAre;
using testing::Pair;

// --- Hints and highlights ---

TEST_F(ActionSceneTest, OnlyAHintForAnActionInThisSceneIsUsedUp)
{
    GoTo("Yard");
    // The order fills the bar: the crank part comes first, then gear, ladder and candle, and the
    // key last. Two steps back from the newest item push the key out of view, which the assertion
    // below confirms.
    ClickZone("item_crank_index_a_2");
    for (const char* item : {"gear", "ladder", "candle"})
        Give(item);
    ClickZone("item_key");
    for (int i = 0; i < 2; ++i)
        ClickOn("b_prev");
    ASSERT_FALSE(Find("key")->IsVisible());
    // Hint() names both things the player needs here: the zone to act on and the item for it.
    EXPECT_THAT(Hint(), ElementsAre("zone_door", "key"));
    EXPECT_TRUE(Find("key")->IsVisible()) << "the bar must scroll to the key";
    // True means that the hint is used up, because the door can be opened in this scene. At the
    // end of the test only the exit is left to point at, and the result is false although a hint
    // appears.
    EXPECT_TRUE(Scene()->ShowHint());

    App::SetPause(true);
    EXPECT_FALSE(Scene()->ShowHint());
    EXPECT_TRUE(HasLogged("AdvHint: Activate Failure! (Paused)"));
    App::SetPause(false);

    UseItem("key", "zone_door");
    EXPECT_THAT(Hint(), ElementsAre("zone_goto_Hall"));
    EXPECT_FALSE(Scene()->ShowHint());
}

// The number in each pair is the strength, and 1 is the more important. The door starts with 2
// while the key is missing, and gains an entry with 1 once the key is taken. One zone can
// therefore be listed twice.
TEST_F(ActionSceneTest, HighlightsFollowTheActionsAndTheDifficulty)
{
    GoTo("Yard");
    EXPECT_THAT(Highlights(), ElementsAre(Pair("item_key", 1), Pair("item_crank_index_a_2", 1),
                                          Pair("zone_well", 2), Pair("zone_door", 2)));
    ClickZone("zone_well");
    ClickZone("item_key");
    EXPECT_THAT(Highlights(),
                ElementsAre(Pair("item_crank_index_a_2", 1), Pair("zone_door", 1), Pair("zone_door", 2)));

    // With kind 2, OpenDoor keeps its highlight at difficulty 2, where the crank and the weaker
    // entry for the door drop out.
    Scene()->FindAction("OpenDoor")->SetKindOverride(2);
    Manager().SetGameDifficulty(2);
    EXPECT_THAT(Highlights(), ElementsAre(Pair("zone_door", 1)));
    // The level stays at 5 after this loop. That is why the entry of strength 1 for the door is
    // still absent when the difficulty returns to 1 below.
    for (const int level : {0, 5}) {
        Scene()->FindAction("OpenDoor")->SetHighlightLevel(level);
        Scene()->UpdateHighlights();
        EXPECT_EQ(Highlights().size(), level == 0 ? 1u : 0u);
    }
    Manager().SetGameDifficulty(1);
    // At difficulty 1 the crank part would be highlighted again, so its entry is removed by hand,
    // which leaves only the weaker one for the door.
    Scene()->RemoveActionHighlight(Scene()->FindAction("crank_index_a_2"));
    EXPECT_THAT(Highlights(), ElementsAre(Pair("zone_door", 2)));
    Manager().SetGameDifficulty(3);
    EXPECT_THAT(Highlights(), ElementsAre());
}

TEST_F(ActionSceneTest, TheGlintOfACloseUpDependsOnItsRemainingActions)
{
    GoTo("Hall");
    // Gives -1 if the close-up has no highlight at all, which is the expected end state once both
    // parts of its content and the lid are done.
    const auto strength = [] {
        for (const auto& highlight : Highlights()) {
            if (highlight.first == "zone_gomini_Chest")
                return highlight.second;
        }
        return -1;
    };
    EXPECT_EQ(strength(), 1) << "the close-up must also glint in the first scene after the start";
    ClickZone("zone_gomini_Chest");
    ClickZone("item_crank_index_b_2");
    // The crank part is taken and the lid needs the key, so nothing is left to do here and the
    // hint points at the way out.
    EXPECT_THAT(Hint(), ElementsAre("bg_button_close"));
    LeaveCloseUp();
    EXPECT_EQ(strength(), 2) << "the close-up must be less important while the key for its lid is missing";

    Give("key");
    ClickZone("zone_gomini_Chest");
    UseItem("key", "zone_lid");
    ClickZone("lockeditem_candle");
    LeaveCloseUp();
    EXPECT_EQ(strength(), -1);
}

TEST_F(ActionSceneTest, TheEntranceToAPuzzleIsImportantWhileItCanBePlayed)
{
    RegisterLevel<Lock>("Lock", "Mill");
    LoadXml(R"(<AdventureAction PanelName="Mill_Barn" name="zone_gomg_Lock" ZoneName="zone_gomg_Lock"
                                bMove="true" bImportant="true"/>)");
    EnterBarn([](Barn&) {});
    EXPECT_THAT(Hint(), ElementsAre());
    // Nothing but this value changes between the two hints, so it alone decides whether the
    // entrance is worth a hint.
    Profile::Instance().SetGlobalInt("has_parts", 1);
    EXPECT_THAT(Hint(), ElementsAre("zone_gomg_Lock"));
    // Finding out whether the puzzle can be played must leave no trace: there is still one level,
    // and local values still belong to the barn.
    EXPECT_EQ(Manager().GetLevels().size(), 1u);
    EXPECT_EQ(Profile::Instance().GetLocalScope(), "Mill_Barn");
}

TEST_F(ActionSceneTest, TheEntranceToAnOpenSearchGlints)
{
    GoTo("Yard");
    const Model& glint = *FindModel("ho_highlight_shed");
    // Each call continues from the state that the previous one left, so the order of the
    // expectations matters. The stages -1 and 0 keep the glint off. The waits of 0.9 and 1.1
    // seconds enclose the delay of a search that is open.
    const auto shownAfter = [&](int stage, int difficulty, float seconds) {
        SetHOStage("Shed_HO", "Mill", stage);
        Manager().SetGameDifficulty(difficulty);
        RunSeconds(seconds);
        return glint.IsVisible();
    };
    EXPECT_FALSE(shownAfter(-1, 1, 2));
    EXPECT_FALSE(shownAfter(1, 1, 0.9f)) << "the glint must wait for its delay";
    EXPECT_FALSE(shownAfter(0, 1, 2));
    EXPECT_TRUE(shownAfter(2, 1, 1.1f));
    EXPECT_TRUE(shownAfter(2, 3, 0.1f)) << "the glint must fade out, not vanish";
    EXPECT_FALSE(shownAfter(2, 3, 2));
}

TEST_F(ActionSceneTest, TheSparklesOfAGlintTakeTurns)
{
    GoTo("Yard");
    GameProperties& properties = GameProperties::Instance();
    // The minimum of 4 is above the maximum of 3, and the values are set partly as text and partly
    // as numbers. The glint must still play three or four times.
    properties.SetString("HOHighLight_MinShowCases", "4");
    properties.SetInt("HOHighLight_MaxShowCases", 3);
    properties.SetString("HOHighLight_PauseBetweenAnims", "0.5");
    properties.SetFloat("HOHighLight_Delay", -1);
    advHOHighLightSprite glint(*FindModel("ho_highlight_shed"), "Mill");
    glint.Start();
    glint.Update(1.1f);

    for (const char* name : {"highlight_over_1", "highlight_over_2", "highlight_over_1"}) {
        // Exactly one of the two sparkles may be visible at a time.
        EXPECT_NE(Find("highlight_over_1")->IsVisible(), Find("highlight_over_2")->IsVisible());
        ASSERT_TRUE(Find(name)->IsVisible());
        // Advance the flip-book by hand, because it normally advances only while it is drawn.
        SpriteAnim& flipBook = *FindModel(name)->CollectSpriteAnims()[0];
        // One play takes 12 frames, so 36 frames give 3 and 48 give 4. The division drops a few
        // extra frames at the end, and the limit of 1000 stops a flip-book that never ends.
        int frames = 0;
        for (; flipBook.IsPlaying() && frames < 1000; ++frames) {
            flipBook.Update();
            glint.Update(0);
        }
        EXPECT_THAT(frames / 12, testing::AnyOf(3, 4))
            << "the flip-book must play three or four times, for 0.2 seconds each";
        // The pause is 0.5 seconds. After 0.4 the old sparkle is still there, and 0.2 more pass
        // the limit, so the next round finds the other one.
        glint.Update(0.4f);
        EXPECT_TRUE(Find(name)->IsVisible());
        glint.Update(0.2f);
    }
}

// --- Automatic play ---

TEST_F(ActionSceneTest, AutomaticPlayRunsUnimportantActionsFirst)
{
    // Story and Covered share a zone. Covered is unimportant and would otherwise go early, but it
    // has to wait until Story has freed the cart. Broken has no zone to click and must not stop
    // the others.
    const Barn& barn = EnterBarn([](Barn& scene) {
        scene.Add("Story", "zone_cart");
        scene.AddLocationAction(std::make_unique<advAction>("Lost", "zone_gone", true, false))
            ->SetAutoRun(false);
        scene.Add("Broken", "zone_gone", false);
        scene.Add("Aside", "zone_hay", false);
        scene.Add("Covered", "zone_cart", false);
    });
    PlayAutomatically([] { return HasRun("Covered"); }, 1);
    EXPECT_THAT(barn.events, ElementsAre("Lost", "Aside", "Story", "again Covered", "Covered"));
    EXPECT_EQ(
        CountLines("ERROR! There is no zone for action (ActionName: Broken; ZoneName: zone_gone; Location: "
                   "Barn; Chapter: Mill)"),
        1);
}

TEST_F(ActionSceneTest, AutomaticPlayRunsAnActionThatItsZoneNames)
{
    const Barn& barn = EnterBarn([](Barn& scene) { scene.Add("AIAction_Wake", "AIAction_Wake"); });
    // The condition is never met, so play goes on for the whole second and would reveal a second
    // run of the action.
    PlayAutomatically([] { return false; }, 1);
    EXPECT_THAT(barn.events, ElementsAre("AIAction_Wake"));
}

TEST_F(ActionSceneTest, AnActionWithoutItsZoneIsADeadlockAndIsLoggedOnce)
{
    const Barn& barn = EnterBarn([](Barn& scene) { scene.Add("Story", "zone_gone"); });
    // The two calls add up: no deadlock is reported after 29 seconds, but one is by 31. The error
    // is counted over the whole time, so repeated attempts must not log it again.
    EXPECT_FALSE(PlayAutomatically([&] { return barn.deadlocked; }, 29));
    EXPECT_TRUE(PlayAutomatically([&] { return barn.deadlocked; }, 2));
    EXPECT_EQ(CountLines("ERROR! There is no zone for action (ActionName: Unknown"), 1);
}

TEST_F(ActionSceneTest, AutomaticPlayPutsAWrongItemBack)
{
    GoTo("Loft");
    Give("crank");
    Give("gear");
    // The first slot holds the crank, but the gear has to be fitted first. Automatic play must
    // therefore free the hand before it can go on, and both items are used up at the end.
    Grab("btn_0");
    EXPECT_TRUE(PlayAutomatically([] { return HasRun("TurnCrank"); }, 5));
    EXPECT_EQ(advInventory::Instance().GetItemCount(), 0);
}

// --- Cheats ---

TEST_F(ActionSceneTest, ACheatGivesEachItemThatAnActionNeeds)
{
    // The cheat has to be active before the scene is entered, because the items are expected right
    // after the arrival.
    Manager().AddCheat(CHEAT_ADD_ITEMS, "", true, true);
    GoTo("Loft");
    const advInventory& inventory = advInventory::Instance();
    EXPECT_TRUE(inventory.IsItemComplete("candle") && inventory.IsItemComplete("gear"));
    EXPECT_FALSE(inventory.IsItemComplete("crank"));
    // The crank is handed out only now, since its action becomes possible once the gear is in
    // place.
    UseItem("gear", "zone_axle");
    EXPECT_TRUE(inventory.IsItemComplete("crank"));
}

TEST_F(ActionSceneTest, TheSoundListShowsAndRunsTheActionsOfAScene)
{
    // The font needs one letter for each code from 0x20 to 0x7E, the same range as its first and
    // last attributes. The fixed size of 10 by 20 makes the text sizes below predictable.
    std::string letters;
    for (int code = 0x20; code <= 0x7E; ++code)
        letters += "<Letter w='10' h='20'/>";
    WriteFile(TempPath("font.xml"), "<Font texture='white' first='20' last='7E'>" + letters + "</Font>");
    LoadXml("<Fonts><Font name='main' file='" + TempPath("font.xml") + "'/></Fonts>");
    LoadXml(
        R"(<Root><Models><Model id="dot"><Sprite w="1" h="1"/></Model></Models><Panels><Panel name="SOUND_Debug">
                 <PanelControl name="Stretch_Background" mdl_idx="dot"/>
                 <PanelControl type="Button" name="ActionName" mdl_idx="mill_line" press="true"><Text align="LeftTop"/></PanelControl>
                 <PanelControl name="ActionLabel" mdl_idx="mill_line"><Text align="LeftTop"/></PanelControl>
                 <PanelControl name="SOUND_Debug_Folder" mdl_idx="mill_line" x="900"/>
                 <PanelControl type="Button" name="SOUND_Debug_Reset" mdl_idx="mill_cross" x="1200" y="50"/>
               </Panel></Panels></Root>)");
    GoTo("Hall");
    EXPECT_FALSE(Find("SOUND_Debug"));

    Manager().AddCheat(CHEAT_SOUND_LIST, "", true, true);
    // The list is read back by a relative name, so the current folder must be the temporary one
    // before the hall is entered again.
    ASSERT_TRUE(System::SetCurrentFolder(TempPath("")));
    GoTo("Yard");
    GoTo("Hall");
    EXPECT_EQ(ReadFile("location sounds.txt"),
              "0)\tHall_RingBell.ogg\n1)\tHall_PlaceLadder.ogg\n2)\tHall_ShowLadder.ogg\n");
    EXPECT_EQ(Read("SOUND_Debug_Folder"), "Folder: sound/Mill/");
    // All rows have the same name, so they are told apart by their Index attribute. The index must
    // belong to an existing row.
    const auto row = [](int index) {
        const std::vector<Model*> buttons = Scene()->FindObjects("ActionName");
        return *std::ranges::find(buttons, index,
                                  [](Model* button) { return button->GetAttributeInt("Index"); });
    };
    EXPECT_EQ(row(1)->GetText(), u"1) PlaceLadder - ");
    EXPECT_EQ(row(1)->GetWorldPosition(), math::vector2(0, 22));
    EXPECT_EQ(row(0)->GetTextSprite()->GetColor(), 0xFFFFFFFF);
    EXPECT_EQ(row(2)->GetTextSprite()->GetColor(), 0xFFA0A0A0);
    // The longest row, "1) PlaceLadder - ", has 17 letters of width 10, which gives 170. The last
    // of the three rows starts at 2 * 22 = 44 and is 20 high.
    EXPECT_EQ(Find("Stretch_Background")->GetScale(), math::vector2(170 + 200 + 10, 44 + 20 + 10));

    // A height of 5 lies in the first row, because the second one starts at 22. The row turns from
    // white to green once its action has run.
    ClickZone({100, 5});
    EXPECT_TRUE(HasRun("RingBell"));
    EXPECT_EQ(row(0)->GetTextSprite()->GetColor(), 0xFF00FF00);
    ClickZone("SOUND_Debug_Reset");
    EXPECT_FALSE(HasRun("RingBell"));

    GoTo("Yard");
    ClickZone("item_key");
    WaitUntilFree();
    EXPECT_FALSE(FindModel("item_key")->IsVisible());
    ClickZone("SOUND_Debug_Reset");
    WaitUntilFree();
    EXPECT_TRUE(FindModel("item_key")->IsVisible()) << "the player must be able to take the key again";

    GoTo("Garden", "Home");
    EXPECT_EQ(Read("ActionName"), "No actions...");
}
