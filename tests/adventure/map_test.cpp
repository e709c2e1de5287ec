/*
 * Tests the search for the next thing to do and the chapter map. The first part builds small
 * chapters as XML from helper functions, loads them and compares what FindNextAction and
 * CountActionsNeedingItem answer, without playing anything. The second part opens the map in the
 * chapter "Mill", turns what it shows into a short string and checks travel, pausing and page
 * turning. Progress is set directly through "_executed" values in the profile, so each test has to
 * set them before it searches or opens the map.
 */
#include "adventure/TravelTest.h"

#include "adventure/map/Route.h"
#include "adventure/map/advMap.h"

namespace {
// --- FindNextAction, in a chapter "Maze" that each test defines ---

std::string Action(const std::string& place, const std::string& zone, const std::string& attributes,
                   bool open = true)
{
    // The condition reads a global variable that no test here sets, so an action carrying it stays
    // locked.
    const char* locked = R"(<ScriptFunction type="condition">
        <gsCmd type="gsGetGlobalVar"><gsVal value="never_set"/></gsCmd></ScriptFunction>)";
    // The zone doubles as the action's name, which is why the value "done_executed" in the scope
    // "Maze_A" belongs to Task("A", "done").
    return "<AdventureAction PanelName='Maze_" + place + "' name='" + zone + "' ZoneName='" + zone + "' " +
           attributes + ">" + (open ? "" : locked) + "</AdventureAction>";
}

std::string Way(const std::string& from, const std::string& to, bool open = true)
{
    return Action(from, "zone_goto_" + to, "bMove='true'", open);
}

std::string CloseUp(const std::string& from, const std::string& to)
{
    return Action(from, "zone_gomini_" + to, "bMove='true' bZoom='true'");
}

std::string Task(const std::string& place, const std::string& zone, const std::string& item = "",
                 bool open = true)
{
    return Action(place, zone, "bImportant='true' bOnce='true' ItemName='" + item + "'", open);
}

struct Maze {
    // Becomes part of the test's name through the generator at the end of the list, so it must be
    // unique and hold only letters, digits and underscores.
    const char* name;
    std::string actions;
    // The expected answer: "go ZONE" for an exit, otherwise "ZONE ITEM".
    const char* next;
};

class FinderTest : public TravelTest, public testing::WithParamInterface<Maze>
{
};

TEST_P(FinderTest, LeadsToTheNearestThingToDo)
{
    // The key is complete, but the crank is not, so a task that needs the crank can't be offered
    // yet.
    Items().AddItem("key", false);
    Items().AddItem("crank_index_2", false);
    Profile::Instance().SetLocalInt("done_executed", 1, "Maze_A");
    LoadXml("<Root>" + GetParam().actions + "</Root>");
    const GameLevel* level = CurrentLevel();

    std::string zone;
    std::string item;
    bool isMove = false;
    FindNextAction("Maze", "A", zone, item, isMove);
    // A search without a result is expected as isMove with both strings empty, which reads "go ".
    // A task without an item keeps the trailing space, as in "zone_gomg_P ".
    EXPECT_EQ(isMove ? "go " + zone + item : zone + " " + item, GetParam().next);
    // The search looks into other places, but must leave both the current level and the profile's
    // local scope as they were.
    EXPECT_EQ(CurrentLevel(), level);
    EXPECT_EQ(Profile::Instance().GetLocalScope(), "Mill_Yard");
}

// Order in the XML matters in several cases. In "FirstOfThoseHere", "done" is executed and "shut"
// is locked, so "lock" wins over the later "bell". In "FewestSteps", the bell in D is one step
// away and the one in C two. In "RoundALockedWay", C and D both reach B in two steps, and C wins
// because its exit from A is listed first.
INSTANTIATE_TEST_SUITE_P(
    , FinderTest,
    testing::Values(
        Maze{"Nowhere", Way("A", "B") + Way("B", "A") + Way("B", "B"), "go "},
        Maze{"FirstOfThoseHere",
             Way("A", "B") + Task("B", "far") + Task("A", "done") + Task("A", "shut", "", false) +
                 Task("A", "lock", "key") + Task("A", "bell"),
             "lock key"},
        Maze{"ItemsThatAreMissingOrIncomplete",
             Task("A", "axle", "gear") + Task("A", "socket", "crank") + Way("A", "B") +
                 Task("B", "lock", "key"),
             "go zone_goto_B"},
        Maze{"TwoCloseUpsDeep", CloseUp("A", "B") + CloseUp("B", "C") + Task("C", "bell"),
             "go zone_gomini_B"},
        Maze{"FewestSteps",
             Way("A", "B") + Way("B", "C") + Task("C", "bell") + Way("A", "D") + Task("D", "bell"),
             "go zone_goto_D"},
        Maze{"CloseUpsBeforeLocations",
             Way("A", "B") + Task("B", "bell") + CloseUp("A", "C") + Task("C", "bell"), "go zone_gomini_C"},
        Maze{"RoundALockedWay",
             Way("A", "B", false) + Way("A", "C") + Way("A", "D") + Way("D", "B") + Way("C", "B") +
                 Task("B", "bell"),
             "go zone_goto_C"},
        Maze{"AWayWhoseNameSaysMore", Action("A", "old_zone_goto_B", "bMove='true'") + Task("B", "bell"),
             "go old_zone_goto_B"},
        Maze{"APuzzleInACloseUp", Action("A", "zone_gomg_P", "bMove='true' bZoom='true'"), "zone_gomg_P "},
        Maze{"NoWayThroughAPuzzle", Action("A", "zone_gomg_P", "bMove='true'") + Task("P", "bell"), "go "}),
    [](const auto& info) { return info.param.name; });

TEST_F(TravelTest, ActionsBehindLockedExitsAlsoCountAsNeedingAnItem)
{
    // For the key, "one", "two" and "three" count, although "two" is locked and "three" lies
    // behind a locked exit. "done" is executed, "other" needs the gear, and "remark" lacks the
    // attributes of a task. NoTravel drops "three", and NoCloseUps leaves only "one".
    LoadXml("<Root>" + Task("A", "one", "key") + Task("A", "done", "key") + Task("A", "other", "gear") +
            CloseUp("A", "B") + Task("B", "two", "key", false) + Way("A", "C", false) +
            Task("C", "three", "key") + Action("C", "remark", "ItemName='key'") + "</Root>");
    Profile::Instance().SetLocalInt("done_executed", 1, "Maze_A");
    RefreshRoute("Maze", "A");
    EXPECT_FALSE(IsLocationVisited("Maze", "C"));

    EXPECT_EQ(CountActionsNeedingItem("Maze", "A", "key", 0), 3);
    EXPECT_EQ(CountActionsNeedingItem("Maze", "A", "key", NoTravel), 2);
    EXPECT_EQ(CountActionsNeedingItem("Maze", "A", "key", NoCloseUps), 1);
    // Counting must not change the shared route, which FindRouteNode searches.
    EXPECT_FALSE(FindRouteNode("C"));
    // The task "two" in B is still to be done but locked, so it is pending without being
    // executable.
    EXPECT_EQ(FindRouteNode("B")->pending, 1);
    EXPECT_EQ(FindRouteNode("B")->executable, 0);
}

// --- The map ---

class MapTest : public TravelTest
{
protected:
    // Marks an action as done without playing it. The place is the full name with its chapter,
    // such as "Mill_Yard", because it serves as the profile's scope.
    static void Execute(const char* place, const std::string& action)
    {
        Profile::Instance().SetLocalInt(action + "_executed", 1, place);
    }
    void OpenMap()
    {
        ClickOn("button_map");
        RunSeconds(0.15f);
    }
    // Returns the places that the map shows, such as "Yard@* Hall". "@" marks the player's place, and "*" a
    // place that glows.
    static std::string Places()
    {
        std::string text;
        for (const Model* zone : FindPanel("Map_Mill")->FindChildren<Model>("zone_*", false)) {
            // Hidden zones are left out, and substr(5) cuts off "zone_". Each visible zone must
            // have both children, since they are used without a check.
            if (zone->IsVisible())
                text += (text.empty() ? "" : " ") + zone->GetName().substr(5) +
                        (zone->FindChild("Player")->IsVisible() ? "@" : "") +
                        (zone->FindChild("1_Glow2.tga")->IsVisible() ? "*" : "");
        }
        return text;
    }
    static std::string Buttons()
    {
        return std::string(Find("Prev")->IsVisible() ? "<" : "") + (Find("Next")->IsVisible() ? ">" : "");
    }
};

TEST_F(MapTest, ItShowsWhichPlacesCanBeReachedAndHaveSomethingToDo)
{
    // This call also looks behind locked exits, but must not mark the places there on the map.
    CountActionsNeedingItem("Mill", "Yard", "key", 0);
    OpenMap();
    EXPECT_EQ(Places(), "Yard@*");
    EXPECT_EQ(Buttons(), "");
    ClickOn("map_close");
    EXPECT_FALSE(Find("Map_Mill") || Find("Map_Legend") || App::IsPaused());

    // With these three done, the Yard loses its glow, and the open door makes the Hall appear.
    for (const char* action : {"key", "crank_index_a_2", "OpenDoor"})
        Execute("Mill_Yard", action);
    Execute("Mill_Hall", "RingBell");
    GoTo("Hall");
    // The player is now in a close-up, yet the map must mark the Hall, the location around it.
    Travel().StartMiniAdventure("Chest", "Mill", false);
    RunSeconds(0.3f);
    OpenMap();
    EXPECT_EQ(Places(), "Yard Hall@*");
}

TEST_F(MapTest, ExpertsSeeNoGlowAndACheatShowsAllPlaces)
{
    Manager().SetGameDifficulty(3);
    Manager().AddCheat("WUV", "WUV", true, true);
    OpenMap();
    EXPECT_EQ(Places(), "Yard@ Hall Loft");
    EXPECT_TRUE(Find("Map_ExpertText")->IsVisible() && !Find("Map_CasualText")->IsVisible());
}

TEST_F(MapTest, AClickTravelsUnlessInputIsBlocked)
{
    // Makes the Hall reachable, so that only the blocked input can stop the first click.
    Execute("Mill_Yard", "OpenDoor");
    OpenMap();
    Travel().BlockInput(0.5f);
    // Calling the handler directly bypasses the pointer, so the refusal must come from the code
    // behind it.
    advMap::Find(Find("zone_Hall"))->OnZoneClick(static_cast<PanelControl*>(Find("zone_Hall")));
    WaitUntilFree();
    EXPECT_FALSE(Find("Fader"));
    // The top eight bits of the colour are its alpha; 255 means that the map has not begun to
    // fade.
    EXPECT_EQ(Find("paper")->GetColor() >> 24, 255u);

    ClickOn("zone_Hall");
    EXPECT_TRUE(Reaches("Mill_Hall"));
    EXPECT_FALSE(Find("Map_Mill") || Find("Map_Legend") || App::IsPaused());
}

TEST_F(MapTest, NoItemCanBeTakenWhileItPausesTheScene)
{
    // Gives the inventory something to take, as the click on btn_0 would otherwise prove nothing.
    Items().AddItem("key", false);
    OpenMap();
    ClickOn("btn_0");
    ClickOn("map_close");
    EXPECT_FALSE(Find("Map_Mill") || CurrentLevel()->GetRunningDrag());
}

TEST_F(MapTest, PagesTurnAndOnlyTheOneThatShowsTakesClicks)
{
    // The two pages name each other as Next, so the chain is a ring, but the buttons must still
    // treat Map_Atlas as the first page and Map_Atlas2 as the last.
    LoadXml(R"(<Panels>
      <Panel name="Map_Atlas"><Attribute name="Next" val="Map_Atlas2"/>
        <PanelControl type="Button" name="zone_Sea" mdl_idx="mill_slot" x="640" y="80">
          <Action name="MapZoneClick"/>
        </PanelControl>
      </Panel>
      <Panel name="Map_Atlas2"><Attribute name="Next" val="Map_Atlas"/></Panel>
      <Panel name="Atlas_Sea"/>
    </Panels>)");
    ASSERT_TRUE(advMap::Show("Atlas", 1));
    // Shown by hand, so that the later click can't fail merely because the zone itself was hidden.
    Find("zone_Sea")->SetVisible(true);
    RunSeconds(0.15f);
    EXPECT_EQ(Buttons(), ">");
    ClickOn("Next");
    RunSeconds(0.4f);
    EXPECT_EQ(Buttons(), "<");
    // This zone belongs to the first page, which is now turned away, so the click must not start
    // any travel.
    ClickOn("zone_Sea");
    EXPECT_FALSE(Find("Fader"));

    ClickOn("Prev");
    RunSeconds(0.4f);
    EXPECT_TRUE(Find("Map_Atlas")->IsVisible() && !Find("Map_Atlas2")->IsVisible());
    ClickOn("map_close");
    EXPECT_FALSE(Find("Map_*"));
}

TEST_F(MapTest, NoMapOpensInAReplayOrInAChapterWithoutAMap)
{
    EXPECT_FALSE(advMap::Show("Home", 1));
    // Set only after the check of "Home", so that each refusal has one cause. "Mill" does have a
    // map, which leaves the replay as the reason.
    CurrentLevel()->SetBonusReplay(true);
    EXPECT_FALSE(advMap::Show("Mill", 1));
    EXPECT_FALSE(Find("Map_*"));
}
} // namespace
