// A scene with actions: the pointer, items in the hand, hints, highlights, automatic play and the cheats.
#include "adventure/actions/advHintAction.h"
#include "adventure/inventory/advInventory.h"
#include "adventure/scene/HOStage.h"
#include "adventure/scene/advHOHighLightSprite.h"
#include "adventure/travel/advGameManager.h"
#include "audio/SoundManager.h"
#include "core/App.h"
#include "game/CheatNames.h"
#include "game/GameCreator.h"
#include "game/GameProperties.h"
#include "platform/System.h"
#include "scene/sprites/SpriteAnim.h"
#include "scene/sprites/SpriteText.h"
#include "support/AdventureTest.h"
#include "support/Scripts.h"

#include <algorithm>
#include <filesystem>

using testing::ElementsAre;
using testing::Pair;

namespace {
// Its actions are those that the test's function makes; all are available.
class Barn : public MillScene
{
public:
    inline static std::function<void(Barn&)> create;

    advAction* Add(const std::string& name, const std::string& zone, bool important = true)
    {
        return AddZoneAction(std::make_unique<advAction>(name, zone, true, important));
    }
    void CreateActions() override { create(*this); }
    bool IsActionAvailable(const std::string& name) override
    {
        return !name.starts_with("go") || MillScene::IsActionAvailable(name);
    }
    bool ExecuteAction(const std::string& name, const advActionParams& params) override
    {
        events.push_back(name);
        return MillScene::ExecuteAction(name, params);
    }
    void OnActEnd(advActionBase*) override { events.push_back("act ends"); }
    void OnAutoPlayRepeat(advActionBase* action) override { events.push_back("again " + action->GetName()); }
    void OnAutoPlayDeadlock() override { deadlocked = true; }

    std::vector<std::string> events;
    bool deadlocked = false;
};

class Lock : public GameLevel
{
    bool CanSkip() const override { return Profile::Instance().GetGlobalInt("has_parts") > 0; }
};

class ActionSceneTest : public AdventureTest
{
protected:
    Barn& EnterBarn(std::function<void(Barn&)> create)
    {
        Barn::create = std::move(create);
        RegisterLevel<Barn>("Barn", "Mill");
        LoadXml(R"(<Panels><Panel name="Mill_Barn">
                     <PanelControl name="zone_hay" mdl_idx="mill_zone" x="100" y="100"/>
                     <PanelControl name="zone_cart" mdl_idx="mill_zone" x="300" y="100"/>
                     <PanelControl name="zone_goto_Yard" mdl_idx="mill_zone" x="500" y="100"/>
                     <PanelControl name="zone_gomg_Lock" mdl_idx="mill_zone" x="700" y="100"/>
                     <PanelControl name="zone_goto_Pit_HO" mdl_idx="mill_zone" x="900" y="100">
                       <Attribute name="stub" type="INT" val="1"/><Attribute name="items" val="ladder;gear"/>
                     </PanelControl>
                     <PanelControl name="zone_gomini_Bin_HO" mdl_idx="mill_zone" x="900" y="400">
                       <Attribute name="stub" type="INT" val="1"/><Attribute name="items" val="key"/>
                     </PanelControl>
                     <PanelControl name="drag_fork" mdl_idx="mill_red" x="100" y="400"/>
                   </Panel></Panels>)");
        GoTo("Barn");
        return static_cast<Barn&>(*Scene());
    }
    void Give(const std::string& item)
    {
        advInventory::Instance().AddItem(item, false);
        WaitUntilFree();
    }
    static std::string Held()
    {
        const TransformNode* item = Scene()->GetDraggedNode();
        return item ? item->GetName() : "";
    }
    static bool HasRun(const char* action) { return Scene()->FindAction(action)->IsExecuted(); }
    // Zones with their strengths, the best first.
    static std::vector<std::pair<std::string, int>> Highlights()
    {
        std::vector<std::pair<std::string, int>> all;
        for (const advZoneHighlight& highlight : Scene()->GetHighlights())
            all.emplace_back(highlight.node->GetName(), highlight.priority);
        return all;
    }
    std::vector<std::string> Hint()
    {
        std::vector<std::string> names;
        for (const ref<Model>& node : AskForHint())
            names.push_back(node->GetName());
        return names;
    }
    long CountLines(const std::string& part) const
    {
        return std::ranges::count_if(GetLog(),
                                     [&](const std::string& line) { return line.find(part) != line.npos; });
    }
};
} // namespace

// --- The pointer ---

TEST_F(ActionSceneTest, TheCursorAndTheClickFollowTheActionThatCanRun)
{
    GoTo("Yard");
    const auto cursorOver = [this](const char* zone) {
        PointAt({640, 700});
        PointAt(zone);
        return Manager().GetCursor();
    };
    EXPECT_EQ(cursorOver("item_key"), 3);
    EXPECT_EQ(cursorOver("zone_well"), 4);
    EXPECT_EQ(cursorOver("zone_door"), 1);
    EXPECT_EQ(cursorOver("zone_goto_Shed_HO"), 0);
    ClickZone("zone_goto_Shed_HO");
    ClickZone("zone_goto_Hall");
    EXPECT_EQ(GetPlace(), "Mill_Yard") << "a way's name alone opens no door";
    EXPECT_EQ(Read("Text"), "The door is locked.");

    Give("key");
    UseItem("key", "zone_door");
    EXPECT_EQ(Manager().GetCursor(), 13) << "without a move of the pointer";
}

TEST_F(ActionSceneTest, AfterAWaitTheRestingPointerShowsTheCursorOfTheNextAction)
{
    LoadXml(
        R"(<Root><AdventureAction PanelName="Mill_Barn" name="Dig" ZoneName="zone_hay" cursor="3" bOnce="true">)" +
        ScriptXml("visual", "gmWaitTime(0.5)") +
        R"(</AdventureAction><AdventureAction PanelName="Mill_Barn" name="Look" ZoneName="zone_hay" cursor="4"/></Root>)");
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
        scene.AddZoneAction(std::make_unique<advHintAction>("Nothing", "zone_hay", HintText{}));
        scene.Add("First", "zone_hay");
        scene.Add("OnActEnd", "zone_hay");
    });
    for (int i = 0; i < 3; ++i)
        ClickZone("zone_hay");
    EXPECT_THAT(barn.events, ElementsAre("First", "OnActEnd", "act ends"));
}

TEST_F(ActionSceneTest, AnActionPlaysTheFileOfItsNameAndAnAmbientSoundMayPlayOnlyOnce)
{
    setenv("ALSOFT_DRIVERS", "null", 1);
    SoundManager& sounds = SoundManager::Instance();
    sounds.SetDevice(AudioDevice::OpenLoopback(44100));
    sounds.LoadSound({}, "owl", "sound/tone_short.ogg");
    std::filesystem::create_directories(TempPath("sound/Mill"));
    std::filesystem::copy("sound/tone_short.ogg", TempPath("sound/Mill/Barn_Rustle.ogg"));
    ASSERT_TRUE(System::SetCurrentFolder(TempPath("")));
    Barn& barn = EnterBarn([](Barn& scene) {
        scene.Add("Push", "zone_cart");
        scene.Add("Rustle", "zone_hay");
    });
    // A run without graphics is silent too.
    App::SetGraphics(true);
    ClickZone("zone_cart");
    EXPECT_FALSE(HasLogged("Barn_Push")) << "an action needn't have a sound";
    ClickZone("zone_hay");
    EXPECT_TRUE(HasLogged("Play sound:sound/Mill/Barn_Rustle.ogg"));

    barn.AddAmbientSound("owl", 1, 1, true, -1);
    RunSeconds(3.5f);
    EXPECT_EQ(CountLines("Play sound:sound/tone_short.ogg"), 1);
    App::SetGraphics(false);
}

TEST_F(ActionSceneTest, AWrongItemGoesBackAndTravelsNowhere)
{
    GoTo("Hall");
    Give("gear");
    for (const char* zone : {"zone_hatch", "zone_bell", "zone_goto_Yard"}) {
        UseItem("gear", zone);
        EXPECT_EQ(Held(), "") << zone;
        EXPECT_EQ(Find("gear")->GetWorldPosition(), Find("btn_0")->GetWorldPosition()) << zone;
    }
    EXPECT_FALSE(HasRun("PlaceLadder") || HasRun("RingBell"));
    EXPECT_EQ(GetPlace(), "Mill_Hall");
}

TEST_F(ActionSceneTest, AnItemIsCarriedIntoACloseUpAndOutOfIt)
{
    GoTo("Hall");
    Give("gear");
    UseItem("gear", "zone_gomini_Chest");
    ASSERT_EQ(GetPlace(), "Mill_Chest");
    EXPECT_EQ(Held(), "gear");
    Scene()->Close(false);
    WaitUntilFree();
    EXPECT_EQ(Held(), "gear");

    UseItem("gear", "zone_gomini_Chest");
    PutItemBack();
    ClickZone({400, 200});
    EXPECT_EQ(GetPlace(), "Mill_Chest") << "a click into its picture";
    LeaveCloseUp();
    EXPECT_EQ(GetPlace(), "Mill_Hall");
    EXPECT_EQ(Held(), "") << "what was put back stays in the bar";
}

TEST_F(ActionSceneTest, APauseLeavesAnItemInTheHandOnlyWhileItsActionRuns)
{
    const auto pause = [] {
        App::SetPause(true);
        App::SetPause(false);
    };
    LoadXml(R"(<AdventureAction PanelName="Mill_Yard" name="Scratch" ZoneName="zone_well" ItemName="key"
                                bImportant="true" bOnce="true"/>)");
    GoTo("Yard");
    Give("key");
    DragTo("btn_0", "zone_door");
    ASSERT_TRUE(Scene()->IsInputLocked());
    pause();
    EXPECT_EQ(Held(), "key");
    WaitUntilFree();
    EXPECT_EQ(Held(), "key") << "the well needs it too";
    pause();
    EXPECT_EQ(Held(), "");
}

TEST_F(ActionSceneTest, ASceneThatClosesDuringAnActionLeavesItUndone)
{
    GoTo("Yard");
    Give("key");
    DragTo("btn_0", "zone_door");
    Scene()->Close(false);
    RunSeconds(1);
    EXPECT_FALSE(Profile::Instance().IsLocked());
    GoTo("Yard");
    EXPECT_FALSE(HasRun("OpenDoor"));
    UseItem("key", "zone_door");
    EXPECT_TRUE(HasRun("OpenDoor"));
}

TEST_F(ActionSceneTest, OnlyAutoRunActionsRunAgainAfterACloseUp)
{
    LoadXml(R"(<Root><AdventureAction PanelName="Mill_Hall" name="Always" ActionType="Init" bVisual="true"/>
                     <AdventureAction PanelName="Mill_Hall" name="Entering" ActionType="Init"/>
                     <AdventureAction PanelName="Mill_Hall" name="Never" ActionType="Event"/></Root>)");
    GoTo("Hall");
    ClickZone("zone_gomini_Chest");
    LeaveCloseUp();
    EXPECT_EQ(CountLines("AdvAction ;Entering"), 1);
    EXPECT_EQ(CountLines("AdvAction ;Always"), 2);
    EXPECT_FALSE(Scene()->FindAction("Never"));
}

TEST_F(ActionSceneTest, ADragableNodeOfTheSceneIsUsedLikeAnItem)
{
    Barn& barn = EnterBarn([](Barn& scene) {
        scene.AddZoneAction(std::make_unique<advAction>("Stir", "zone_hay", "drag_fork", scene, true, true));
    });
    barn.AddDragableItem(FindModel("drag_fork"));
    PointAt("drag_fork");
    EXPECT_EQ(Manager().GetCursor(), 3);
    DragTo("drag_fork", "zone_hay");
    EXPECT_THAT(barn.events, ElementsAre("Stir"));
    EXPECT_FALSE(GameLevel::IsDragable(FindModel("drag_fork")));
    EXPECT_FALSE(barn.RemoveZone(FindModel("drag_fork"))) << "it is no zone any more";
    EXPECT_FALSE(barn.RemoveDragableItemByName("drag_fork"));
}

TEST_F(ActionSceneTest, WaysMadeInCodeTravelAndAStubGivesItsReward)
{
    EnterBarn([](Barn& scene) {
        for (const std::string way : {"goto_Yard", "goto_Pit_HO", "gomini_Bin_HO"})
            scene.AddZoneAction(std::make_unique<advAction>(way, "zone_" + way, false, false));
    });
    const advInventory& inventory = advInventory::Instance();
    // The stage before a click, and the stage and the number of items after it.
    for (const auto& [before, after, items] : {std::tuple(-1, -1, 0), {0, 0, 0}, {3, 3, 0}, {2, -1, 1}}) {
        SetHOStage("Pit_HO", "Mill", before);
        ClickZone("zone_goto_Pit_HO");
        EXPECT_EQ(GetHOStage("Pit_HO", "Mill"), after);
        EXPECT_EQ(inventory.GetItemCount(), items);
    }
    EXPECT_TRUE(inventory.IsItemComplete("gear"));

    SetHOStage("Bin_HO", "Mill", 1);
    ClickZone("zone_gomini_Bin_HO");
    EXPECT_TRUE(inventory.IsItemComplete("key")) << "a search in a close-up";

    FindModel("zone_goto_Yard")->SetVisible(false);
    ClickZone("zone_goto_Yard");
    ASSERT_EQ(GetPlace(), "Mill_Barn");
    FindModel("zone_goto_Yard")->SetVisible(true);
    ClickZone("zone_goto_Yard");
    EXPECT_EQ(GetPlace(), "Mill_Yard");
}

TEST_F(ActionSceneTest, MistakesInASceneAreToldAndThePlayerCanLeaveIt)
{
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
    for (int visit = 0; visit < 2; ++visit) {
        GoTo("Ruin");
        EXPECT_THAT(Hint(), ElementsAre());
        for (const char* zone : {"zone_zoom_Nothing", "item_", "zone_goto_Nowhere", "zone_goto_Yard"})
            ClickZone(zone);
        EXPECT_EQ(GetPlace(), "Mill_Yard");
    }
    EXPECT_EQ(CountLines("No node item_typo in Mill_Ruin"), 1);
    for (const char* name : {"Mill_Nothing", "Labels_Nothing", "Mill_Nowhere"})
        EXPECT_TRUE(HasLogged(name)) << name;
}

// --- Hints and highlights ---

TEST_F(ActionSceneTest, OnlyAHintAtSomethingInThisSceneCounts)
{
    GoTo("Yard");
    ClickZone("item_crank_index_a_2");
    for (const char* item : {"gear", "ladder", "candle"})
        Give(item);
    ClickZone("item_key");
    for (int i = 0; i < 2; ++i)
        ClickOn("b_prev");
    ASSERT_FALSE(Find("key")->IsVisible());
    EXPECT_THAT(Hint(), ElementsAre("zone_door", "key"));
    EXPECT_TRUE(Find("key")->IsVisible()) << "the bar scrolls to it";
    EXPECT_TRUE(Scene()->ShowHint());

    App::SetPause(true);
    EXPECT_FALSE(Scene()->ShowHint());
    EXPECT_TRUE(HasLogged("AdvHint: Activate Failure! (Paused)"));
    App::SetPause(false);

    UseItem("key", "zone_door");
    EXPECT_THAT(Hint(), ElementsAre("zone_goto_Hall"));
    EXPECT_FALSE(Scene()->ShowHint());
}

TEST_F(ActionSceneTest, HighlightsFollowTheActionsAndTheDifficulty)
{
    GoTo("Yard");
    EXPECT_THAT(Highlights(), ElementsAre(Pair("item_key", 1), Pair("item_crank_index_a_2", 1),
                                          Pair("zone_well", 2), Pair("zone_door", 2)));
    ClickZone("zone_well");
    ClickZone("item_key");
    EXPECT_THAT(Highlights(),
                ElementsAre(Pair("item_crank_index_a_2", 1), Pair("zone_door", 1), Pair("zone_door", 2)));

    Scene()->FindAction("OpenDoor")->SetKindOverride(2);
    Manager().SetGameDifficulty(2);
    EXPECT_THAT(Highlights(), ElementsAre(Pair("zone_door", 1)));
    for (const int level : {0, 5}) {
        Scene()->FindAction("OpenDoor")->SetHighlightLevel(level);
        Scene()->UpdateHighlights();
        EXPECT_EQ(Highlights().size(), level == 0 ? 1u : 0u);
    }
    Manager().SetGameDifficulty(1);
    Scene()->RemoveActionHighlight(Scene()->FindAction("crank_index_a_2"));
    EXPECT_THAT(Highlights(), ElementsAre(Pair("zone_door", 2)));
    Manager().SetGameDifficulty(3);
    EXPECT_THAT(Highlights(), ElementsAre());
}

TEST_F(ActionSceneTest, ACloseUpGlintsByWhatIsLeftInIt)
{
    GoTo("Hall");
    const auto strength = [] {
        for (const auto& highlight : Highlights()) {
            if (highlight.first == "zone_gomini_Chest")
                return highlight.second;
        }
        return -1;
    };
    EXPECT_EQ(strength(), 1) << "also in the first scene of a run";
    ClickZone("zone_gomini_Chest");
    ClickZone("item_crank_index_b_2");
    EXPECT_THAT(Hint(), ElementsAre("bg_button_close"));
    LeaveCloseUp();
    EXPECT_EQ(strength(), 2) << "the lid waits for the key";

    Give("key");
    ClickZone("zone_gomini_Chest");
    UseItem("key", "zone_lid");
    ClickZone("lockeditem_candle");
    LeaveCloseUp();
    EXPECT_EQ(strength(), -1);
}

TEST_F(ActionSceneTest, TheWayIntoAPuzzleIsImportantWhileItCanBePlayed)
{
    RegisterLevel<Lock>("Lock", "Mill");
    LoadXml(R"(<AdventureAction PanelName="Mill_Barn" name="zone_gomg_Lock" ZoneName="zone_gomg_Lock"
                                bMove="true" bImportant="true"/>)");
    EnterBarn([](Barn&) {});
    EXPECT_THAT(Hint(), ElementsAre());
    Profile::Instance().SetGlobalInt("has_parts", 1);
    EXPECT_THAT(Hint(), ElementsAre("zone_gomg_Lock"));
    EXPECT_EQ(Manager().GetLevels().size(), 1u);
    EXPECT_EQ(Profile::Instance().GetLocalScope(), "Mill_Barn");
}

TEST_F(ActionSceneTest, TheWayIntoAnOpenSearchGlints)
{
    GoTo("Yard");
    const Model& glint = *FindModel("ho_highlight_shed");
    const auto shownAfter = [&](int stage, int difficulty, float seconds) {
        SetHOStage("Shed_HO", "Mill", stage);
        Manager().SetGameDifficulty(difficulty);
        RunSeconds(seconds);
        return glint.IsVisible();
    };
    EXPECT_FALSE(shownAfter(-1, 1, 2));
    EXPECT_FALSE(shownAfter(1, 1, 0.9f)) << "not before its delay";
    EXPECT_FALSE(shownAfter(0, 1, 2));
    EXPECT_TRUE(shownAfter(2, 1, 1.1f));
    EXPECT_TRUE(shownAfter(2, 3, 0.1f)) << "it fades";
    EXPECT_FALSE(shownAfter(2, 3, 2));
}

TEST_F(ActionSceneTest, TheSparklesOfAGlintTakeTurns)
{
    GoTo("Yard");
    GameProperties& properties = GameProperties::Instance();
    properties.SetString("HOHighLight_MinShowCases", "4");
    properties.SetInt("HOHighLight_MaxShowCases", 3);
    properties.SetString("HOHighLight_PauseBetweenAnims", "0.5");
    properties.SetFloat("HOHighLight_Delay", -1);
    advHOHighLightSprite glint(*FindModel("ho_highlight_shed"), "Mill");
    glint.Start();
    glint.Update(1.1f);

    for (const char* name : {"highlight_over_1", "highlight_over_2", "highlight_over_1"}) {
        EXPECT_NE(Find("highlight_over_1")->IsVisible(), Find("highlight_over_2")->IsVisible());
        ASSERT_TRUE(Find(name)->IsVisible());
        // Without pictures nobody else steps it.
        SpriteAnim& flipBook = *FindModel(name)->CollectSpriteAnims()[0];
        int frames = 0;
        for (; flipBook.IsPlaying() && frames < 1000; ++frames)
            flipBook.Update();
        EXPECT_THAT(frames / 12, testing::AnyOf(3, 4)) << "plays of a fifth of a second";
        glint.Update(0.4f);
        EXPECT_TRUE(Find(name)->IsVisible());
        glint.Update(0.2f);
    }
}

// --- Automatic play ---

TEST_F(ActionSceneTest, AutomaticPlayDoesWhatDoesNotMatterFirst)
{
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
    PlayAutomatically([] { return false; }, 1);
    EXPECT_THAT(barn.events, ElementsAre("AIAction_Wake"));
}

TEST_F(ActionSceneTest, AStepWithoutItsZoneIsADeadlockAndOneLineOfTheLog)
{
    const Barn& barn = EnterBarn([](Barn& scene) { scene.Add("Story", "zone_gone"); });
    EXPECT_FALSE(PlayAutomatically([&] { return barn.deadlocked; }, 29));
    EXPECT_TRUE(PlayAutomatically([&] { return barn.deadlocked; }, 2));
    EXPECT_EQ(CountLines("ERROR! There is no zone for action (ActionName: Unknown"), 1);
}

TEST_F(ActionSceneTest, AutomaticPlayPutsAWrongItemBack)
{
    GoTo("Loft");
    Give("crank");
    Give("gear");
    Grab("btn_0");
    EXPECT_TRUE(PlayAutomatically([] { return HasRun("TurnCrank"); }, 5));
    EXPECT_EQ(advInventory::Instance().GetItemCount(), 0);
}

// --- Cheats ---

TEST_F(ActionSceneTest, ACheatGivesEachItemThatIsOfUseNow)
{
    Manager().AddCheat(CHEAT_ADD_ITEMS, "", true, true);
    GoTo("Loft");
    const advInventory& inventory = advInventory::Instance();
    EXPECT_TRUE(inventory.IsItemComplete("candle") && inventory.IsItemComplete("gear"));
    EXPECT_FALSE(inventory.IsItemComplete("crank"));
    UseItem("gear", "zone_axle");
    EXPECT_TRUE(inventory.IsItemComplete("crank"));
}

TEST_F(ActionSceneTest, TheSoundListShowsAndRunsTheActionsOfAScene)
{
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
    ASSERT_TRUE(System::SetCurrentFolder(TempPath("")));
    GoTo("Yard");
    GoTo("Hall");
    EXPECT_EQ(ReadFile("location sounds.txt"),
              "0)\tHall_RingBell.ogg\n1)\tHall_PlaceLadder.ogg\n2)\tHall_ShowLadder.ogg\n");
    EXPECT_EQ(Read("SOUND_Debug_Folder"), "Folder: sound/Mill/");
    const auto row = [](int index) {
        const std::vector<Model*> buttons = Scene()->FindObjects("ActionName");
        return *std::ranges::find(buttons, index,
                                  [](Model* button) { return button->GetAttributeInt("Index"); });
    };
    EXPECT_EQ(row(1)->GetText(), u"1) PlaceLadder - ");
    EXPECT_EQ(row(1)->GetWorldPosition(), math::vector2(0, 22));
    EXPECT_EQ(row(0)->GetTextSprite()->GetColor(), 0xFFFFFFFF);
    EXPECT_EQ(row(2)->GetTextSprite()->GetColor(), 0xFFA0A0A0);
    EXPECT_EQ(Find("Stretch_Background")->GetScale(), math::vector2(170 + 200 + 10, 44 + 20 + 10));

    ClickZone({100, 5});
    EXPECT_TRUE(HasRun("RingBell"));
    EXPECT_EQ(row(0)->GetTextSprite()->GetColor(), 0xFF00FF00);
    ClickZone("SOUND_Debug_Reset");
    EXPECT_FALSE(HasRun("RingBell"));

    GoTo("Garden", "Home");
    EXPECT_EQ(Read("ActionName"), "No actions...");
}
