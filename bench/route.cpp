// Checks how long it takes to build the route, a list of all places within reach and what is left to do
// there. The game does this whenever an action ends. For 40 places with 15 actions each, it may take at most
// ten times as long as checking the conditions of a single place 40 times. For 400 places, it may take at
// most 1.5 times as long as building ten routes of 40 places.
#include "adventure/map/Route.h"
#include "Compare.h"
#include "adventure/actions/LocationActions.h"
#include "game/profile/ProfileLock.h"
#include "support/AdventureTest.h"

#include <benchmark/benchmark.h>

namespace {
constexpr int PLACES = 40;
constexpr int TASKS = 12;

std::string MakeAction(const std::string& panel, const std::string& zone, const std::string& attributes)
{
    return "<AdventureAction PanelName='" + panel + "' name='" + zone + "' ZoneName='" + zone + "' " +
           attributes +
           "><ScriptFunction type='condition'><gsCmd type='gsGetGlobalVar'><gsVal "
           "value='the_lamp_burns'/></gsCmd>"
           "</ScriptFunction></AdventureAction>";
}

// Returns the actions of a chapter as a document. Each place has three exits and twelve tasks. Half of the
// tasks are done, and every third needs an item.
std::string MakeChapter(const std::string& chapter, int places)
{
    std::string text = "<Root>";
    for (int place = 0; place < places; ++place) {
        const std::string panel = chapter + "_place_" + std::to_string(place);
        for (const int to : {place + 1, place + 7, place + places - 1})
            text += MakeAction(panel, "zone_goto_place_" + std::to_string(to % places), "bMove='true'");
        for (int task = 0; task < TASKS; ++task) {
            const std::string zone = "zone_task_" + std::to_string(task);
            text += MakeAction(
                panel, zone,
                std::string("bImportant='true' bOnce='true'") +
                    (task % 3 == 0 ? " ItemName='key' HintTextID='$ID_KEY' HintTextCount='1'" : ""));
            if (task % 2 == 0)
                Profile::Instance().SetLocalInt(zone + "_executed", 1, panel);
        }
    }
    return text + "</Root>";
}

// Builds the route of a chapter with this many places.
bool BuildRouteOf(const std::string& chapter, int places)
{
    const std::string start = "place_0";
    const auto& nodes = BuildRoute(chapter, start).GetNodes();
    return std::ssize(nodes) == places && nodes.back().pending == TASKS / 2 && nodes.back().executable > 0;
}

bool BuildLongRoute()
{
    return BuildRouteOf("Long", 10 * PLACES);
}

bool BuildShortRoutes()
{
    bool right = true;
    for (int i = 0; i < 10; ++i)
        right = BuildRouteOf("Short" + std::to_string(i), PLACES) && right;
    return right;
}

class Game : public AdventureTest
{
public:
    Game()
    {
        SetUp();
        Profile::Instance().SetGlobalInt("the_lamp_burns", 1);
        LoadXml(MakeChapter("Long", 10 * PLACES));
        for (int i = 0; i < 10; ++i)
            LoadXml(MakeChapter("Short" + std::to_string(i), PLACES));
        // Build the routes once, as scenes do when they open, to mark all places as visited. Then lock the
        // profile, as an action does.
        BuildLongRoute();
        BuildShortRoutes();
        m_lock.Acquire();
    }

private:
    void TestBody() override {}

    ProfileLock m_lock;
};

// Compares the route with the conditions of a single place, checked once for each place on the route.
void TheRoute(benchmark::State& state)
{
    const LocationActions place("Short0", "place_0");
    const advActionParams params(place.GetScene());
    std::vector<advActionBase*> actions;
    place.GetActions(actions);
    const auto checkConditions = [&] {
        int possible = 0;
        for (int i = 0; i < PLACES; ++i) {
            for (advActionBase* action : actions)
                possible += action->CanExecute(params);
        }
        return Require(state, possible > 0, "no condition is true");
    };
    Compare(
        state, 10, [&] { return BuildRouteOf("Short0", PLACES); }, checkConditions);
}

void TenTimesThePlaces(benchmark::State& state)
{
    Compare(state, 1.5, BuildLongRoute, BuildShortRoutes);
}

BENCHMARK(TheRoute)->Iterations(ROUNDS)->UseManualTime()->Unit(benchmark::kMicrosecond);
BENCHMARK(TenTimesThePlaces)->Iterations(ROUNDS)->UseManualTime()->Unit(benchmark::kMicrosecond);
} // namespace

int main(int argc, char** argv)
{
    const Game game;
    return RunBenchmarks(argc, argv);
}
