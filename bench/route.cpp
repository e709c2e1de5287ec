// Measures how long it takes to build the route, a list of all places within reach and what is left to do
// there. The game does this whenever an action ends. It should take under 1 ms for 40 places with 15 actions
// each, and at most ten times as long for 400 places. Compare it with checking the conditions of a single
// place 40 times.
#include "adventure/map/Route.h"
#include "Require.h"
#include "adventure/actions/LocationActions.h"
#include "support/AdventureTest.h"

#include <benchmark/benchmark.h>

namespace {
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

class Game : public AdventureTest
{
public:
    Game()
    {
        SetUp();
        Profile::Instance().SetGlobalInt("the_lamp_burns", 1);
        for (const int places : {40, 400})
            LoadXml(MakeChapter("Chapter" + std::to_string(places), places));
    }

private:
    void TestBody() override {}
};

void TheRoute(benchmark::State& state)
{
    const std::string chapter = "Chapter" + std::to_string(state.range(0));
    const std::string start = "place_0";
    // Build the route once, as a scene does when it opens, to mark all places as visited. Then measure what
    // happens at the end of an action.
    RefreshRoute(chapter, start);
    Profile::Instance().Lock(true);
    for ([[maybe_unused]] auto _ : state) {
        const auto& nodes = BuildRoute(chapter, start).GetNodes();
        if (!Require(state,
                     std::ssize(nodes) == state.range(0) && nodes.back().pending == TASKS / 2 &&
                         nodes.back().executable > 0,
                     "the route is wrong"))
            break;
    }
    Profile::Instance().Lock(false);
    state.SetItemsProcessed(state.iterations() * state.range(0));
}

void TheConditionsAlone(benchmark::State& state)
{
    const LocationActions place("Chapter40", "place_0");
    const advActionParams params(place.GetScene());
    std::vector<advActionBase*> actions;
    place.GetActions(actions);
    for ([[maybe_unused]] auto _ : state) {
        int possible = 0;
        for (int i = 0; i < state.range(0); ++i) {
            for (advActionBase* action : actions)
                possible += action->CanExecute(params);
        }
        if (!Require(state, possible > 0, "no condition is true"))
            break;
    }
    state.SetItemsProcessed(state.iterations() * state.range(0));
}

BENCHMARK(TheRoute)->Arg(40)->Arg(400)->Unit(benchmark::kMicrosecond);
BENCHMARK(TheConditionsAlone)->Arg(40)->Unit(benchmark::kMicrosecond);
} // namespace

int main(int argc, char** argv)
{
    const Game game;
    return RunBenchmarks(argc, argv);
}
