#include "ActionTest.h"

#include "adventure/actions/LocationActions.h"
#include "adventure/actions/advActionRegistry.h"
#include "adventure/actions/advItemUseHintAction.h"
#include "game/GameCreator.h"
#include "ui/PanelManager.h"

namespace {
using testing::ElementsAre;

// --- Documents ---

TEST_F(ActionTest, AttributesSetTheTypeCursorAndTargetOfAnAction)
{
    // The attributes, and the expected type, auto-run flag, cursor, kind, highlight class and target.
    const std::pair<const char*, const char*> cases[] = {
        {"", "0 0 0 0 1 "},
        {"cursor='-1' ZoneName='zone_button'", "0 0 3 0 1 "},
        {"cursor='-1' ItemName='key' bMove='true'", "0 0 1 0 3 "},
        {"cursor='-1' bMove='true' ZoneName='zone_goto_Foot'", "0 0 10 0 3 Foot"},
        {"cursor='2' bMove='true' bZoom='true' ZoneName='zone_gomini_Box'", "0 0 2 1 1 Box"},
        {"bMove='true' ZoneName='zone_gomg_Lock'", "0 0 0 2 1 Lock"},
        {"ActionType='Auto' bVisual='true'", "1 0 0 0 1 "},
        {"ActionType='Init' bVisual='true'", "2 1 0 0 1 "},
        {"ActionType='init' bVisual='true'", "0 0 0 0 1 "},
        {"ActionType='Event'", "3 0 0 0 1 "},
        {"HighlightClass='Advanced'", "0 0 0 0 2 "},
        {"bMove='true' ZoneName='zone_goto_Foot' HighlightClass='Casual'", "0 0 0 0 1 Foot"},
    };
    for (const auto& [attributes, expected] : cases) {
        AddAction("Top", "any", attributes);
        advActionBase& action = *advActionRegistry::Instance().GetActions("Tower_Top").back().action;
        EXPECT_STREQ(FormatString("%i %i %i %i %i %s", static_cast<int>(action.GetActionType()),
                                  action.IsAutoRun(), action.GetCursor(), action.GetKind(),
                                  action.GetHighlightClass(), action.GetTarget().c_str()),
                     expected)
            << attributes;
        EXPECT_FALSE(action.IsImportant(advActionParams(nullptr)));
    }
}

TEST_F(ActionTest, MistakesInAnActionAreLoggedWithTheirLines)
{
    ReadTestDocument(R"(<Root>
        <AdventureAction name="Lost"/>
        <AdventureAction PanelName="Tower_Top"/>
        <AdventureItemAction PanelName="Tower_Top" name="it"/>
        <AdventureAction PanelName="Tower_Top" name="Odd" ZoneName="zone_bell">
          <ScriptFunction type="Logic"/>
          <gsCmd type="gmWait"/>
          <Scriptfunction><gsCmd type="gmWait"/></Scriptfunction>
        </AdventureAction>
        <AdventureAction PanelName="Tower_Top" name="Misspelt" bImportent="true"/>
        <AdventureAction PanelName="Tower_Top" name="Glinting" HighlightClass="advanced"/></Root>)");
    std::vector<std::string> places;
    for (const std::string& line : GetLog())
        if (line.starts_with("test.xml"))
            places.push_back(line.substr(0, line.find(' ')));
    EXPECT_THAT(places, ElementsAre("test.xml:2:", "test.xml:3:", "test.xml:4:", "test.xml:6:", "test.xml:7:",
                                    "test.xml:8:", "test.xml:10:", "test.xml:11:"));
    Enter("Top");
    ClickOn("zone_bell");
    EXPECT_TRUE(IsMarked("Top", "Odd")) << "an action without blocks must run too";
}

// --- Running ---

TEST_F(ActionTest, AnActionRunsOnceOrRepeatedlyAndIsImportantUntilItHasRun)
{
    AddAction("Top", "Once", "ZoneName='zone_bell' bOnce='true' bImportant='true'",
              {.logic = "gsEqualsG(who, 1)"});
    AddAction("Top", "Again", "ZoneName='zone_bell'", {.logic = "gsEqualsG(who, 2); gsNot(true)"});
    Enter("Top");
    advActionBase& once = *Scene()->FindAction("Once");
    EXPECT_TRUE(once.IsImportant(Plain()));
    for (const int who : {1, 2, 2}) {
        Profile::Instance().SetGlobalInt("who", 0);
        ClickOn("zone_bell");
        EXPECT_EQ(Profile::Instance().GetGlobalInt("who"), who);
    }
    EXPECT_TRUE(IsMarked("Top", "Again")) << "the action must count as done, whatever its logic returns";
    EXPECT_TRUE(HasLogged("AdvAction ;Once;Important;Action;Tower;Top"));
    EXPECT_FALSE(once.IsImportant(Plain()));
    once.SetImportant(true);
    EXPECT_TRUE(once.IsImportant(Plain()));
}

TEST_F(ActionTest, ALockedItemIsTakenOnceItsValueIsSet)
{
    LoadXml("<AdventureItemAction PanelName='Tower_Top' name='lockeditem_candle'/>");
    Enter("Top");
    ClickOn("lockeditem_candle");
    EXPECT_EQ(advInventory::Instance().GetItemCount(), 0);
    Profile::Instance().SetGlobalInt("candle", 1);
    ClickOn("lockeditem_candle");
    EXPECT_TRUE(advInventory::Instance().IsItemComplete("candle"));
    EXPECT_TRUE(IsMarked("Top", "candle"));
}

TEST_F(ActionTest, AUsedItemStaysInTheHandGoesBackOrIsGone)
{
    const std::string use = "ItemName='key' bOnce='true' bImportant='true' ";
    AddAction("Top", "Bell", use + "ZoneName='zone_bell'");
    AddAction("Top", "Door", use + "ZoneName='zone_door'", {.visual = "gmWaitTime(0.2)"});
    AddAction("Top", "Down", "ZoneName='zone_goto_Foot' bMove='true'", {.condition = "gsNot(true)"});
    AddAction("Foot", "Gate", use + "ZoneName='zone_gate'");
    Enter("Top");
    advInventory& inventory = advInventory::Instance();
    inventory.AddItem("key", false);

    DragTo(inventory.FindItemObject("key"), "zone_bell");
    EXPECT_TRUE(IsMarked("Top", "Bell"));
    PressAgain();
    Release();
    RunSeconds(1);
    EXPECT_TRUE(Scene()->GetDraggedNode()) << "the key must stay in hand, because the door needs it";

    ClickOn("zone_door");
    RunSeconds(1);
    EXPECT_TRUE(IsMarked("Top", "Door"));
    EXPECT_FALSE(Scene()->GetDraggedNode());
    ASSERT_TRUE(inventory.IsItemComplete("key"))
        << "the key must be kept: the gate needs it, although the exit to the gate is locked";

    Enter("Foot");
    DragTo(inventory.FindItemObject("key"), "zone_gate");
    EXPECT_EQ(inventory.GetItemCount(), 0);
}

// --- Waiting ---

class WaitingTest : public ActionTest
{
protected:
    void Ring(const std::string& logic = "gsEquals(rang, 1)")
    {
        AddAction("Top", "Ring", "ZoneName='zone_bell' bOnce='true'",
                  {.visual = "gsEqualsG(began, 1); gmStartEffect(flash); gmWait()", .logic = logic});
        Enter("Top");
        ClickOn("zone_bell");
    }
};

TEST_F(WaitingTest, InputAndProfileAreLockedUntilTheLogicHasRun)
{
    Ring();
    RunSeconds(0.8f);
    EXPECT_TRUE(Scene()->IsInputLocked());
    EXPECT_FALSE(Profile::Instance().Save());
    EXPECT_FALSE(IsMarked("Top", "Ring"));
    RunSeconds(0.4f);
    EXPECT_FALSE(IsLocked());
    EXPECT_TRUE(IsMarked("Top", "Ring"));
    EXPECT_EQ(Profile::Instance().GetLocalInt("rang"), 1);
}

TEST_F(WaitingTest, ALockThatTheLogicTakesOutlivesTheAction)
{
    Ring("gmLockMouse(1)");
    ASSERT_TRUE(RunUntil([] { return IsMarked("Top", "Ring"); }));
    RunSeconds(0.9f);
    EXPECT_TRUE(Scene()->IsInputLocked());
    RunSeconds(0.2f);
    EXPECT_FALSE(IsLocked());
}

TEST_F(WaitingTest, InputStaysLockedUntilTheLastOfSeveralActionsHasEnded)
{
    for (const std::string effect : {"glow", "flash"})
        AddAction("Top", effect, "ActionType='Init'", {.visual = "gmStartEffect(" + effect + "); gmWait()"});
    advGameManager::Instance().StartAdventure("Top", "Tower", false, false);
    ASSERT_TRUE(RunUntil([] { return IsMarked("Top", "flash"); }));
    RunSeconds(0.8f);
    EXPECT_TRUE(Scene()->IsInputLocked());
    ASSERT_TRUE(RunUntil([] { return IsMarked("Top", "glow"); }));
    EXPECT_FALSE(IsLocked());
}

TEST_F(WaitingTest, StoppingTheEffectEndsTheWait)
{
    Ring();
    Scene()->StopEffect("flash");
    RunFrames(2);
    EXPECT_TRUE(IsMarked("Top", "Ring"));
    EXPECT_FALSE(IsLocked());
}

TEST_F(WaitingTest, UnderACloseUpTheLogicStillWritesToItsOwnScene)
{
    Ring();
    advGameManager::Instance().StartMiniAdventure("Box", "Tower", false);
    Profile::Instance().Lock(true);
    RunSeconds(1.5f);
    EXPECT_TRUE(IsMarked("Top", "Ring"));
    EXPECT_EQ(Profile::Instance().GetLocalInt("rang", "Tower_Top"), 1);
    EXPECT_EQ(Profile::Instance().GetLocalScope(), "Tower_Box");
    EXPECT_TRUE(Profile::Instance().IsLocked()) << "the action must only release its own lock";
}

TEST_F(WaitingTest, InputStaysLockedUntilTheCloseUpThatTheLogicAskedForHasOpened)
{
    Ring("advStartMiniAdventure(Box)");
    advAdventure2& top = *Scene();
    ASSERT_TRUE(RunUntil([] { return IsMarked("Top", "Ring"); }));
    EXPECT_TRUE(top.IsInputLocked());
    RunSeconds(1);
    EXPECT_EQ(Scene()->GetLevelName(), "Box");
    Scene()->Close(false);
    RunSeconds(1.5f);
    EXPECT_EQ(Scene(), &top);
    EXPECT_FALSE(IsLocked());
}

TEST_F(WaitingTest, ASceneThatClosesLeavesTheActionUndoneAndNothingLocked)
{
    Ring();
    PanelManager::Instance().CloseAllPanels(false);
    EXPECT_FALSE(Profile::Instance().IsLocked());
    RunSeconds(2);
    EXPECT_FALSE(IsMarked("Top", "Ring"));

    Enter("Top");
    ClickOn("zone_bell");
    RunSeconds(1.2f);
    EXPECT_TRUE(IsMarked("Top", "Ring"));
}

// --- Actions made in code ---

// A scene that records the calls of its actions, and runs the steps that a test defines.
class Workshop : public advAdventure2
{
public:
    using Step = std::function<void(Workshop&)>;
    inline static std::map<std::string, Step> steps;
    inline static std::vector<std::string> story;
    inline static const ResetAfterServices reset{[] {
        steps.clear();
        story.clear();
    }};

    void CreateActions() override
    {
        AddZoneAction(std::make_unique<advAction>("Ring", "zone_bell", false, true));
        AddZoneAction(std::make_unique<advAction>("Other", "", false, false));
        AddZoneAction(
            std::make_unique<advAction>("Unlock", "zone_door", "key", *this, HintText{"$ID_LOCKED"}));
        AddZoneAction(
            std::make_unique<advHintAction>("NoGear", "zone_bell", "gear", *this, HintText{"$ID_NO"}));
    }
    bool IsActionAvailable(const std::string& name) override { return name != "Other"; }
    int GetActionImportance(const std::string& name, const advActionParams&) override
    {
        return name == "Other" ? advActionBase::IMPORTANT : advActionBase::IMPORTANCE_OWN;
    }
    bool PlayActionVisual(const std::string& name, const advActionParams&) override
    {
        return Take("show " + name);
    }
    bool ExecuteAction(const std::string& name, const advActionParams&) override
    {
        story.push_back(name);
        return Take("do " + name);
    }
    bool OnAnimationComplete(const std::string& name) override { return Take("after " + name); }
    void ShowTutorialText(const std::string& name, int, bool) override { story.push_back(name); }

private:
    bool Take(const std::string& step)
    {
        if (const auto found = steps.find(step); found != steps.end())
            found->second(*this);
        return true;
    }
};

class CodeActionTest : public ActionTest
{
protected:
    void SetUp() override
    {
        ActionTest::SetUp();
        RegisterLevel<Workshop>("Top", "Tower");
        Enter("Top");
    }

    static Workshop::Step Play(const char* effect)
    {
        return [effect](Workshop& scene) { scene.StartLockingEffect(effect); };
    }
};

TEST_F(CodeActionTest, ItWaitsForTheEffectsOfItsVisualPart)
{
    struct Case {
        const char* name;
        std::map<std::string, Workshop::Step> steps;
        float seconds;
    };
    const Case cases[] = {
        {"no effect", {}, 0},
        {"an effect without an animation", {{"show Ring", Play("still")}}, 0},
        {"an effect", {{"show Ring", Play("flash")}}, 1},
        {"two effects at once",
         {{"show Ring", [](Workshop& s) { s.StartLockingEffect("glow"), s.StartLockingEffect("flash"); }}},
         2},
        {"an effect that starts another", {{"show Ring", Play("flash")}, {"after flash", Play("glow")}}, 3},
        {"an effect of the logic", {{"do Ring", Play("flash")}}, 0},
        {"an effect of each part", {{"show Ring", Play("flash")}, {"do Ring", Play("glow")}}, 1},
        {"only a timer", {{"show Ring", [](Workshop& s) { s.SetTimer("t", 1); }}}, 0},
        {"a timer that ends before the effect",
         {{"show Ring", [](Workshop& s) { s.StartLockingEffect("glow"), s.SetTimer("t", 0.5f); }}},
         0.5f},
        {"an effect after another action",
         {{"show Ring",
           [](Workshop& s) { s.RunActionByName("Other", Plain()), s.StartLockingEffect("flash"); }}},
         1},
    };
    const auto rung = [] { return std::ranges::count(Workshop::story, "Ring"); };
    for (const Case& each : cases) {
        Workshop::steps = each.steps;
        Workshop::story.clear();
        ClickOn("zone_bell");
        int frames = 0;
        for (; !rung() && frames < 300; ++frames)
            RunFrames();
        EXPECT_NEAR(frames, each.seconds * 60, 4) << each.name;

        // The action has ended. A later effect must not run it again, and must not leave the scene locked.
        Workshop::steps.clear();
        Scene()->StartLockingEffect("flash");
        RunSeconds(2.5f);
        EXPECT_EQ(rung(), 1) << each.name;
        EXPECT_FALSE(IsLocked()) << each.name;
    }
}

TEST_F(CodeActionTest, StartingItAgainCancelsItsEarlierRun)
{
    Workshop::steps = {{"show Ring", Play("flash")}};
    Scene()->RunActionByName("Ring", Plain());
    Workshop::steps = {{"show Ring", Play("glow")}};
    Scene()->RunActionByName("Ring", Plain());
    RunSeconds(1.5f);
    EXPECT_THAT(Workshop::story, ElementsAre());
    RunSeconds(1);
    EXPECT_THAT(Workshop::story, ElementsAre("Ring"));
    EXPECT_FALSE(IsLocked());
}

TEST_F(CodeActionTest, ItsLogicMayEndTheSceneThatOwnsIt)
{
    Workshop::steps = {{"show Ring", Play("flash")},
                       {"do Ring", [](Workshop&) {
                            advGameManager::Instance().StartAdventure("Foot", "Tower", false, false);
                        }}};
    ClickOn("zone_bell");
    RunSeconds(1.5f);
    EXPECT_EQ(Scene()->GetLevelName(), "Foot");
    EXPECT_TRUE(IsMarked("Top", "Ring"));
    EXPECT_FALSE(IsMarked("Foot", "Ring"));
    EXPECT_EQ(Profile::Instance().GetLocalScope(), "Tower_Foot");
    EXPECT_FALSE(IsLocked());
}

TEST_F(CodeActionTest, RemarksExplainMissingAndWrongItems)
{
    ClickOn("zone_door");
    EXPECT_EQ(Manager().GetCursor(), 1);
    advInventory::Instance().AddItem("gear", false);
    DragTo(advInventory::Instance().FindItemObject("gear"), "zone_bell");
    RunSeconds(1);
    EXPECT_THAT(Workshop::story, ElementsAre("$ID_LOCKED", "$ID_NO"));
    EXPECT_FALSE(Scene()->GetDraggedNode());
    EXPECT_TRUE(advInventory::Instance().IsItemComplete("gear"));

    Scene()->FindAction("Unlock")->MarkExecuted();
    EXPECT_FALSE(Scene()->FindAction("Unlock_Hint")->CanExecute(Plain()));
    EXPECT_TRUE(Scene()->FindAction("Other")->IsImportant(Plain()));
}

// --- Places that aren't open ---

TEST_F(ActionTest, ReadingTheActionsOfAPlaceDoesNotChangeTheOpenScene)
{
    AddAction("Top", "Start", "ActionType='Init'", {.logic = "gsEquals(started, 1)"});
    AddAction("Top", "Never", "ActionType='Event'");
    AddAction("Top", "Door", "ZoneName='zone_door' ItemName='key' HintTextID='$ID_X' HintTextCount='1'");
    AddAction("Top", "Bell", "ZoneName='zone_bell' ItemName='key' HintTextID='$ID_X'", {});
    RegisterLevel<GameLevel>("Puzzle", "Tower");
    Enter("Top");
    advAdventure2* const open = Scene();
    Profile::Instance().SetLocalScope("chosen by a puzzle");

    for (const std::string place : {"Top", "Puzzle"}) {
        {
            const LocationActions location("Tower", place);
            EXPECT_EQ(Profile::Instance().GetLocalScope(), "Tower_" + place);
            std::vector<advActionBase*> actions;
            location.GetActions(actions);
            std::string names;
            for (const advActionBase* action : actions)
                names += action->GetName() + " ";
            EXPECT_EQ(names, place == "Top" ? "Door Bell Door_CursorStub Start " : "");
            EXPECT_EQ(location.FindAction("Start") != nullptr, place == "Top");
        }
        EXPECT_EQ(Profile::Instance().GetLocalScope(), "chosen by a puzzle");
        EXPECT_THAT(Manager().GetLevels(), ElementsAre(open));
    }
    open->FindAction("Door")->SetCursor(12);
    EXPECT_EQ(open->FindAction("Door_CursorStub")->GetCursor(), 12);
}

TEST_F(WaitingTest, ReadingTheActionsOfItsPlaceDoesNotStopIt)
{
    Ring();
    LocationActions("Tower", "Top");
    RunSeconds(1.2f);
    EXPECT_TRUE(IsMarked("Top", "Ring"));
}
} // namespace
