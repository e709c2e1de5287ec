/*
 * Runs script commands in small scenes and checks what they do to nodes, items, highlights, sounds
 * and open levels. Most tests enter a scene first and then pass a shorthand script to Run(), which
 * reads it as a condition and executes it once. Mistakes in a script end up as log lines that name
 * its document, so several tests compare the log before and after. The last two tests compare the
 * commands with the page docs/scripts.md.
 */
#include "ActionTest.h"

#include "adventure/actions/advCommandParametr.h"
#include "adventure/scene/HOStage.h"
#include "game/GameCreator.h"
#include "scene/Stage.h"
#include "scene/particles/ParticleEmitter.h"
#include "script/gsScriptManager.h"
#include "support/Allocations.h"
#include "support/Examples.h"

namespace {
class CommandTest : public ActionTest
{
protected:
    // Each call reads the script anew and gives it a new context. A node chosen before "->" is
    // therefore forgotten by the next call, and the once-only logging of a mistake starts afresh.
    static bool Run(std::string_view shorthand)
    {
        advCommandParametr context(Plain());
        return ReadScript("condition", shorthand)->Run(context);
    }
};

TEST_F(CommandTest, NodesAreFoundForTheResultCommand)
{
    Enter("Top");
    EXPECT_TRUE(
        Run("advGetItem(bg_bell) -> ctlSetVisible(false); AdvGetAnimItem(crow) -> ctlSetVisible(false)"));
    EXPECT_FALSE(Find("bg_bell")->IsVisible(false));
    EXPECT_FALSE(Find("crow")->IsVisible(false));

    // Starting an animation must show a hidden node again, so the bell, hidden above, is visible
    // afterwards.
    EXPECT_TRUE(Run("advGetItem(bg_bell) -> ctlStartAnimation(swing, 0)"));
    EXPECT_TRUE(Find("bg_bell")->IsVisible(false));
    EXPECT_EQ(Find("bg_bell")->GetDuration(), 1);

    // A command inside an argument can't use the node that stands before "->", and doesn't replace that node.
    EXPECT_TRUE(Run("advGetItem(bg_bell) -> gsNot(ctlSetVisible(false))"));
    EXPECT_TRUE(Find("bg_bell")->IsVisible(false));
    // The inner chain shows the crow and the outer command still works on the bell, which it
    // hides.
    EXPECT_TRUE(Run("advGetItem(bg_bell) -> ctlSetVisible(AdvGetAnimItem(crow) -> ctlSetVisible(true))"));
    EXPECT_FALSE(Find("bg_bell")->IsVisible(false));
    EXPECT_TRUE(Find("crow")->IsVisible(false));

    // The node that stands before "->" can also be used after the next ";". This must not be logged as a
    // mistake.
    const std::size_t lines = GetLog().size();
    EXPECT_TRUE(Run("advGetItem(bg_bell) -> true; ctlSetVisible(true)"));
    EXPECT_TRUE(Find("bg_bell")->IsVisible(false));
    EXPECT_EQ(GetLog().size(), lines);
}

TEST_F(CommandTest, EachMissingNodeOrActionIsLoggedOnce)
{
    Enter("Top");
    // The second value is the result of the whole script. Queries that find nothing give false,
    // while commands that act give true even though their target is missing. The bell and the crow
    // exist, but each can be found only by the command for its own kind of node.
    const std::pair<const char*, bool> cases[] = {
        {"advGetItem(ghost) -> true", false},
        {"advGetItem(crow) -> true", false},
        {"AdvGetAnimItem(bg_bell) -> true", false},
        {"ctlSetVisible(true)", false},
        {"gsNot(false); ctlSetVisible(true)", false},
        {"advGetItem(bg_bell) -> actExecuted()", false},
        {"advGetAction(ghost) -> true", false},
        {"advGetLocationAction(Foot, ghost) -> true", false},
        {"advNotLocationComplete(Nowhere)", false},
        {"advIsHOActive(Top_HO)", false},
        {"advItemFind(ghost)", true},
        {"advSetObjectLock(ghost, true)", true},
        {"advSetObjectLock2(ghost, true, a, NULL)", true},
        {"advAddZoneH_M(ghost, true, true, true)", true},
        {"advRemoveZoneH(ghost, true)", true},
        {"advGoTo(Foot)", true},
        {"advGoMini(zone_gomini_)", true},
        {"advGoMG(zone)", true},
    };
    for (const auto& [script, result] : cases) {
        const std::size_t before = GetLog().size();
        const auto function = ReadScript("condition", script);
        advCommandParametr context(Plain());
        EXPECT_EQ(function->Run(context), result) << script;
        // The same function runs a second time, and some frames pass, to show that the mistake
        // isn't logged again. Reading the script anew would not show this.
        function->Run(context);
        RunSeconds(0.1f);
        const std::vector<std::string> log = GetLog();
        EXPECT_EQ(log.size(), before + 1) << script;
        EXPECT_THAT(log.back(), testing::StartsWith("test.xml:")) << script;
    }
}

TEST_F(CommandTest, WithoutASceneQueriesAreFalseAndOtherCommandsDoNothing)
{
    const std::pair<const char*, bool> cases[] = {
        {"advGetItem(a) -> true", false},
        {"advGetLocationAction(Top, a) -> true", false},
        {"advGetAction(a) -> true", false},
        {"advNotLocationComplete(Top)", false},
        {"advIsHOActive(a) -> true", false},
        {"invAddItem(key, a, 1); advGoTo(zone_goto_Top); advCloseThis()", true},
    };
    for (const auto& [script, result] : cases) {
        // No scene has been entered, so the commands have nothing to work on. The last script
        // gives true although it does nothing, and the item count below confirms that no key was
        // added.
        PlainContext context;
        EXPECT_EQ(ReadScript("condition", script)->Run(context), result) << script;
    }
    EXPECT_EQ(advInventory::Instance().GetItemCount(), 0);
}

TEST_F(CommandTest, AnActionsConditionReadsTheValuesOfItsOwnPlace)
{
    // Both places get an action called Open, so a lookup in the wrong place finds an action with
    // the wrong state instead of failing.
    const std::string step = "bOnce='true' bImportant='true'";
    AddAction("Top", "Open", step);
    AddAction("Foot", "Open", step);
    AddAction("Foot", "Pass", step,
              {.condition = "advGetAction(Open) -> actExecuted(); gsGetLocalVar(oiled)"});
    Enter("Top");
    // The inner command counts the important actions of Foot that are still to be done. Open and
    // Pass are both left, so 2 is stored in the global value.
    EXPECT_TRUE(Run("gsEqual2(gsEqualsG(left, advNotLocationComplete(Foot)), -1)"));
    EXPECT_EQ(Profile::Instance().GetGlobalInt("left"), 2);
    EXPECT_FALSE(Run("advGetLocationAction(Foot, Pass) -> actCanExecute()"));

    // These are the values that mark Open as done and set "oiled" in Foot only. The player remains
    // in Top, so Pass can become possible only if its condition reads the values of Foot.
    Profile::Instance().SetLocalInt("Open_executed", 1, "Tower_Foot");
    Profile::Instance().SetLocalInt("oiled", 1, "Tower_Foot");
    EXPECT_TRUE(Run("gsAND(advGetLocationAction(Foot, Open) -> actExecuted())"));
    EXPECT_TRUE(Run("advGetLocationAction(Foot, Pass) -> actCanExecute()"));
    EXPECT_TRUE(Run("gsNot(advGetAction(Open) -> actExecuted())"));
    // Open in Foot is done and may run only once, while Open in Top hasn't run yet. The last
    // command thus gives true only if it uses the action of Top again.
    EXPECT_TRUE(Run("advGetAction(Open) -> true; advGetLocationAction(Foot, Open) -> true; actCanExecute()"))
        << "after each result, the earlier action and scene must apply again";

    Profile::Instance().SetLocalInt("Pass_executed", 1, "Tower_Foot");
    EXPECT_FALSE(Run("advNotLocationComplete(Foot)"));
}

TEST_F(CommandTest, ConditionsThatDependOnEachOtherAreFalse)
{
    // Hen asks whether Egg can run, and Egg asks the same about Hen. The repeated request must end
    // as false instead of recursing without end, so the click executes nothing and the log gets
    // one line about it.
    AddAction("Top", "Hen", "ZoneName='zone_bell'",
              {.condition = "advGetLocationAction(Foot, Egg) -> actCanExecute()"});
    AddAction("Foot", "Egg", "", {.condition = "advGetLocationAction(Top, Hen) -> actCanExecute()"});
    Enter("Top");
    ClickOn("zone_bell");
    EXPECT_FALSE(IsMarked("Top", "Hen"));
    EXPECT_THAT(GetLog(), testing::Contains(
                              testing::StartsWith("test.xml:1: the commands of this condition run it again"))
                              .Times(1));
}

TEST_F(CommandTest, AConditionAboutItsSceneAllocatesNothing)
{
    // The name is too long for the buffer that common string classes keep inside the object, so a
    // copy of it made during the lookup would show up as an allocation.
    AddAction("Top", "AnActionWithAVeryLongName", "bOnce='true'");
    AddAction("Top", "Next", "", {.condition = "advGetAction(AnActionWithAVeryLongName) -> actCanExecute()"});
    Enter("Top");
    const long before = CountAllocations();
    // This is the first evaluation of the condition, so even that one may not allocate.
    EXPECT_TRUE(Scene()->FindAction("Next")->CanExecute(Plain()));
    EXPECT_EQ(CountAllocations(), before);
}

TEST_F(CommandTest, ItemsAreGiven)
{
    Enter("Top");
    // A missing start node, as with "ghost", must not prevent the item from being given.
    // advItemFind takes the name of the scene's node and gives the item without the "item_"
    // prefix.
    const std::pair<const char*, const char*> cases[] = {
        {"invAddItem(key, bg_bell, 2.5)", "key"},     {"invAddItem(crank, ghost, 1)", "crank"},
        {"invAddItemPanel(ladder, false)", "ladder"}, {"advItemFind(item_gear)", "gear"},
        {"invAddItemPanel(candle, true)", "candle"},
    };
    for (const auto& [script, item] : cases) {
        EXPECT_TRUE(Run(script));
        // Only the candle's script passes true, so only this one may open the panel. It comes last
        // because a panel that was still open could disturb the check of a following item.
        EXPECT_EQ(Find("InvInfo") != nullptr, std::string(item) == "candle") << script;
        RunSeconds(4);
        EXPECT_TRUE(advInventory::Instance().FindItemObject(item)) << script;
    }
}

TEST_F(CommandTest, CommandsAddHighlightsSoundsAndDarknessToTheScene)
{
    Enter("Top");
    EXPECT_TRUE(
        Run("advAddZoneH_Sm(zone_bell, true, false, false); advAddZoneH_Str(zone_door, false, true, false); "
            "advAddSound(mill_brook, -1); advSetLightOff(true, false); gmStartEffect(glow); "
            "cmdParticle(flow, 30, 40); gmLockMouse(1); advActivateHOStage(Top_HO, 2)"));
    std::string glints;
    // The text holds node, effect, follow flag and priority. The first flag of the command becomes
    // the follow flag, so the bell has 1 and the door 0. The small highlight has priority 3 and
    // the strong one 1.
    for (const advZoneHighlight& each : Scene()->GetHighlights())
        glints += FormatString("%s %s %i %i;", each.node->GetName().c_str(), each.effect.c_str(), each.follow,
                               each.priority);
    EXPECT_THAT(glints, testing::HasSubstr("zone_bell Highlight_object 1 3;"));
    EXPECT_THAT(glints, testing::HasSubstr("zone_door Strong_Highlight_object 0 1;"));
    EXPECT_TRUE(advGameManager::Instance().FindSound("mill_brook"));
    EXPECT_TRUE(Find("Black_Screen"));
    EXPECT_TRUE(Find("glow"));
    // The command names no node, so the emitter is searched for in the whole stage by its
    // position.
    EXPECT_THAT(Stage::Instance().GetRoot()->FindChildren<ParticleEmitter>("*", false),
                testing::Contains(testing::Property(&TransformNode::GetPosition, math::vector2(30, 40))));
    EXPECT_TRUE(Scene()->IsInputLocked());
    EXPECT_EQ(GetHOStage("Top_HO", "Tower"), 2);
    EXPECT_TRUE(Run("advIsHOActive(Top_HO) -> gmStopEffect(glow)"));
    EXPECT_TRUE(Find("glow")) << "the result command of advIsHOActive must never run";

    // The door's highlight is removed as used, so the attempt to add a middle one afterwards must
    // fail. That is why the list is empty below.
    EXPECT_TRUE(Run("advRemoveZoneH(zone_bell, false); advRemoveZoneH(zone_door, true); gmStopEffect(glow); "
                    "advAddZoneH_M(zone_door, false, true, false); advSetLightOff(false, false); "
                    "advStopSound(mill_brook)"));
    // The pointer was locked for one second, so 1.2 seconds are enough for the lock to end.
    RunSeconds(1.2f);
    EXPECT_THAT(Scene()->GetHighlights(), testing::IsEmpty());
    EXPECT_FALSE(advGameManager::Instance().FindSound("mill_brook"));
    EXPECT_FALSE(Find("Black_Screen"));
    EXPECT_FALSE(Find("glow"));
    EXPECT_FALSE(Scene()->IsInputLocked());
}

TEST_F(CommandTest, RemarksAndTutorialsReachTheScene)
{
    // Member functions of a local class can't use ordinary local variables, so this one is static.
    // It would keep its text if the test ran again, hence the clear().
    static std::string told;
    told.clear();
    struct Listening : advAdventure2 {
        void ShowTutorialText(const std::string& name, int variants, bool cycle) override
        {
            told += FormatString("%s %i %i;", name.c_str(), variants, cycle);
        }
        void AddTutorial(const std::string& name, bool, TransformNode*) override { told += name + ";"; }
    };
    RegisterLevel<Listening>("Top", "Tower");
    Enter("Top");
    Run("advShowHint($A, 3, false); gmShowTutPanel($B, true); gmAddTutorial(C); advShowDialog(D)");
    // A hint passes on its number of variants and its cycle flag, here 3 and 0. The tutorial panel
    // always arrives as 1 and 1. Tutorials and dialogs both go through AddTutorial().
    EXPECT_EQ(told, "$A 3 0;$B 1 1;C;D;");
}

TEST_F(CommandTest, CommandsTakeThePlayerToOtherPlaces)
{
    RegisterLevel<GameLevel>("Lock", "Tower");
    LoadXml(R"(<Panels><Panel name="Tower_Lock"/><Panel name="Minigame"/>
        <Panel name="film"><Transitions><FadeIn name="fadein" duration="500"/></Transitions></Panel></Panels>)");
    // A script, and the levels that are open afterwards, from the bottom to the top.
    const std::pair<const char*, const char*> cases[] = {
        {"advGoTo(zone_goto_Foot)", "Tower_Foot "},
        {"advGoTo(0123456789Foot)", "Tower_Foot "},
        {"advGoTo(zone_gate_goto_Foot)", "Tower_Foot "},
        {"advStartAdventure(Foot)", "Tower_Foot "},
        {"advStartAdventureCh(Hall, Mill)", "Mill_Hall "},
        {"invAddItemPanel(key, false); advStartMovieAdventure(film, Mill, Hall)", "Mill_Hall "},
        {"advGoMG(zone_gomg_Lock)", "Tower_Lock "},
        {"advStartMinigame(Lock)", "Tower_Lock "},
        {"advStartMinigameZoom(Lock)", "Tower_Top Tower_Lock "},
        {"advGoMini(zone_gomini_Box)", "Tower_Top Tower_Box "},
        {"advStartMiniAdventure(Box)", "Tower_Top Tower_Box "},
    };
    for (const auto& [script, expected] : cases) {
        Enter("Top");
        EXPECT_TRUE(Run(script));
        // This must be long enough for the slowest case, in which a film is shown before the next
        // place opens.
        RunSeconds(4);
        std::string levels;
        for (const GameLevel* level : Manager().GetLevels())
            levels += level->GetChapter() + "_" + level->GetLevelName() + " ";
        EXPECT_EQ(levels, expected) << script;
    }
    // The last case has left the close-up open above Top, so closing it must uncover Top.
    Run("advCloseThis()");
    RunSeconds(1);
    EXPECT_EQ(Scene()->GetLevelName(), "Top");
}

// --- docs/scripts.md ---

TEST_F(CommandTest, TheExamplesDoWhatThePageSays)
{
    // The examples are read under the name tower.xml, by which their log lines are found below.
    for (const std::string& example : GetExamples("AdventureAction", "scripts.md"))
        ReadTestDocument(example, "tower.xml");
    Enter("Top");
    Profile& profile = Profile::Instance();
    const auto doorOpens = [] { return Scene()->FindAction("OpenDoor")->CanExecute(Plain()); };
    EXPECT_FALSE(doorOpens());
    profile.SetLocalInt("code", 42);
    EXPECT_TRUE(doorOpens());
    // The code is reset so that the later checks can only succeed because the bell has rung.
    profile.SetLocalInt("code", 0);

    ClickOn("zone_bell");
    EXPECT_FALSE(HasLogged("tower.xml"));
    profile.SetChapterInt("lamp_lit", 1);
    ClickOn("zone_bell");
    RunSeconds(1.8f);
    // A value that was never set reads as -1. The script sets it about two seconds after the
    // click: not yet after 1.8 seconds, but after 2.2.
    EXPECT_EQ(profile.GetChapterInt("bell_rang"), -1);
    RunSeconds(0.4f);
    EXPECT_EQ(profile.GetChapterInt("bell_rang"), 1);
    EXPECT_TRUE(doorOpens());
    profile.SetGlobalInt("dog_awake", 1);
    EXPECT_FALSE(doorOpens());

    std::string lines;
    // The collected lines must stand on the page word for word and in this order. A change to the
    // clicks above therefore also requires a change to the page's log example.
    for (const std::string& line : GetLog())
        if (line.starts_with("AdvAction") || line.find("tower.xml") != line.npos)
            lines += line + "\n";
    EXPECT_THAT(ReadDocsPage("scripts.md"), testing::HasSubstr("```text\n" + lines + "```"));
}

TEST_F(CommandTest, ThePageListsEveryCommandWithItsArguments)
{
    const std::string page = ReadDocsPage("scripts.md");
    for (const std::string& name : gsScriptManager::Instance().GetCommandNames()) {
        if (name == "CmdVal")
            continue;
        const std::string head = "\n| `" + name + "` |";
        const std::size_t row = page.find(head);
        // The test must stop here if the row is missing, because the position is used for substr()
        // below.
        ASSERT_NE(row, page.npos) << name << " has no row in docs/scripts.md";
        const std::size_t begin = row + head.size();
        const std::string arguments = page.substr(begin, page.find('|', begin) - begin);

        // Write the command after "->", because some commands are only allowed there.
        std::string call = "advGetItem(0) -> " + name + (arguments == " " ? "(" : "(0");
        for (auto commas = std::ranges::count(arguments, ','); commas > 0; --commas)
            call += ", 0";
        // An arrow in the column marks a command that needs a result command after it. The script
        // is only read and not run, which is enough for a wrong number of arguments to be logged.
        ReadScript("visual", call + (arguments.find("→") != arguments.npos ? ") -> true" : ")"));
    }
    EXPECT_THAT(GetLog(), testing::Not(testing::Contains(testing::HasSubstr("test.xml"))));
}
} // namespace
