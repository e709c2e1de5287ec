/*
 * Solves the gate's puzzles by reading where the pieces are in the running minigame and then
 * dragging them. Describe ties each solver to its level and to a text or count that shows its
 * progress. For the door, SlideFigures inserts the figures that the player carries, lets
 * PlanSlides search for the shortest way, and turns each step of it into a drag.
 */
#include "world/gate/GateTest.h"

#include "adventure/inventory/advInventory.h"
#include "minigames/moving/mgPuzzle.h"
#include "minigames/tracks/mgHanoiAdvanced.h"

#include <deque>

namespace {
using Slots = std::vector<HanoiSlot*>;

// Returns the shortest solution: the slots of all pieces at the start and after each move. Empty if there is
// none.
std::vector<Slots> PlanSlides(const Slots& start, const Slots& goal)
{
    // Searches backwards from the goal, breadth first. Each position is stored with the one that
    // follows it on the way to the goal, so the first way that reaches `start` is a shortest one.
    std::map<Slots, Slots> next = {{goal, {}}};
    for (std::deque<Slots> open = {goal}; !open.empty() && !next.contains(start); open.pop_front()) {
        for (std::size_t piece = 0; piece < goal.size(); ++piece) {
            for (const HanoiPath* path : open.front()[piece]->paths) {
                Slots before = open.front();
                // A path can be used in both directions, so the piece moves to whichever end it
                // isn't on.
                before[piece] = path->from == before[piece] ? path->to : path->from;
                // A count of 2 means that another piece occupies the slot. A position that is
                // already known is not stored again, which keeps its shorter way.
                if (std::ranges::count(before, before[piece]) == 1 &&
                    next.emplace(before, open.front()).second)
                    open.push_back(before);
            }
        }
    }
    std::vector<Slots> way;
    for (auto step = next.find(start); step != next.end(); step = next.find(step->second))
        way.push_back(step->first);
    return way;
}
} // namespace

ChapterTest::Chapter GateTest::Describe()
{
    return {
        .name = "Gate",
        .isOver =
            [] { return Profile::Instance().GetLocalInt("NewActionTMP_executed", "Gate_door_house") > 0; },
        .counts = {.puzzles = 3, .figurines = 1, .facts = 2},
        .puzzles = {
            {"mini_game", [this](int moves) { LayPieces(moves); }, CountLoosePieces},
            {"letters", [this](int moves) { Rummage(moves); }, [] { return DescribePositions("item_*"); }},
            {"door_minigame", [this](int moves) { SlideFigures(moves); },
             [] { return DescribePositions("dummy_*"); }}}};
}

void GateTest::Rummage(int moves)
{
    const Place key("zone_gate_gate_key");
    const auto covers = [&](Model* letter) { return letter->HitTest(key.point); };
    const std::vector<Model*> letters = Current<mgMovingItemsBase>().GetItems();
    // Each drag starts at the key's point and so moves a letter that covers it, until none does.
    for (; moves > 0 && std::ranges::any_of(letters, covers); --moves)
        DragTo(key, {1130, 190});
    // Taking the key needs a move of its own: with two letters over it, 2 moves only uncover it,
    // and 3 also take it.
    if (moves > 0)
        ClickOn(key);
}

void GateTest::SlideFigures(std::size_t moves)
{
    mgHanoiAdvanced& lock = Current<mgHanoiAdvanced>();
    // The figures must be inserted before the positions are read, or the plan would start from an
    // incomplete board.
    for (const char* figure : {"gate_dummy_holly", "gate_dummy_heather"}) {
        if (Has(figure))
            UseItem(figure, {640, 300});
    }
    const std::vector<Model*> figures = lock.GetGamePanel()->FindChildren<Model>("dummy_*");
    Slots start;
    Slots goal;
    for (const Model* figure : figures) {
        start.push_back(lock.FindPiece(figure)->GetSlot());
        goal.push_back(lock.FindPiece(figure)->GetTarget());
    }
    const std::vector<Slots> way = PlanSlides(start, goal);
    ASSERT_FALSE(way.empty()) << "No moves lead from these positions to the solution";
    // The first entry is the start itself, so a way of 4 positions has 3 moves.
    for (std::size_t step = 1; step < way.size() && step <= moves; ++step) {
        // Neighbouring positions differ in one piece, and the mismatch gives its old and its new
        // slot.
        const auto [from, to] = std::ranges::mismatch(way[step - 1], way[step]);
        DragTo((*from)->centre, (*to)->centre);
    }
    RunSeconds(1);
}

bool GateTest::Has(const char* item)
{
    return advInventory::Instance().IsItemComplete(item);
}

std::string GateTest::DescribePositions(const char* pattern)
{
    // The map sorts by name, so the text doesn't depend on the order of the nodes. Fractions of a
    // position are cut off.
    std::map<std::string, math::vector2> places;
    for (const Model* node : Current<GameLevel>().GetGamePanel()->FindChildren<Model>(pattern))
        places[node->GetName()] = node->GetPosition();
    std::string told;
    for (const auto& [name, place] : places)
        told +=
            FormatString("%s %d %d; ", name.c_str(), static_cast<int>(place.x), static_cast<int>(place.y));
    return told;
}
