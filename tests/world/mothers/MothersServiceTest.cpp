/*
 * Lists four puzzles, each with a solver and a function that describes its state as text. The
 * solver for the boxes is here, and the others are inherited. Each solver takes a number of moves,
 * so a puzzle can be left partly solved.
 */
#include "world/mothers/MothersServiceTest.h"

std::vector<ChapterTest::Puzzle> MothersServiceTest::GetServicePuzzles()
{
    const auto whereAllLie = [] {
        std::set<std::string> places;
        for (Model* item : Nodes("item_*"))
            places.insert(item->GetName() + FormatString(" %.0f,%.0f", Middle(item).x, Middle(item).y));
        return testing::PrintToString(places);
    };
    // A multiset keeps items of the same name apart, so removing one of two still changes the
    // text. Items with a tag of 1 or more are left out.
    const auto whatIsLeft = [] {
        std::multiset<std::string> names;
        for (const Model* item : Nodes("item_*")) {
            if (item->GetTag() < 1)
                names.insert(item->GetName());
        }
        return testing::PrintToString(names);
    };
    return {{"Boxes", [this](int moves) { RestackBoxes(moves); }, whereAllLie},
            {"Pairs", [this](int moves) { SolvePairs(moves); }, whatIsLeft},
            {"Junk", [this](int moves) { SolveJunk(moves); }, whereAllLie, 2, {}, false},
            {"AtomicMemory", [this](int moves) { SolveAtomicMemory(moves); }, whatIsLeft}};
}

void MothersServiceTest::AfterSkip(GameLevel& level)
{
    if (level.GetLevelName() != "AtomicMemory")
        return;
    RunSeconds(3);
    ClickOn("clue_08");
}

void MothersServiceTest::RestackBoxes(int moves)
{
    struct Move {
        const char* box;
        const char* grid;
        // The cell for the box's lower left corner, counted from the lower left corner of the grid.
        math::vector2 cell;
    };
    const Move solution[] = {{"item_Peel", "grid_1", {1, 4}},
                             {"item_Tea", "grid_2", {0, 1}},
                             {"item_Icing", "grid_2", {0, 3}},
                             {"item_Oats", "grid_2", {2, 1}},
                             {"item_Sago", "grid_1", {4, 3}}};
    for (const auto& [name, gridName, cell] : solution) {
        Model* box = Node(name);
        Model* grid = Node(gridName);
        const float side = grid->GetAttributeFloat("CellSizeX");
        // Turns the cell into the centre of the box, because the drag works with centres. With a
        // grid starting at x = 200, cells of 50 and a box 100 wide, column 1 gives 200 + 50 + 50 =
        // 300. Rows count upwards, so they are subtracted.
        const math::vector2 goal(
            grid->GetWorldRect().left + cell.x * side + box->GetWorldRect().GetWidth() / 2,
            grid->GetWorldRect().bottom - cell.y * side - box->GetWorldRect().GetHeight() / 2);
        // A box already in its column costs no move.
        if (std::abs(Middle(box).x - goal.x) < side / 2)
            continue;
        if (moves-- == 0)
            return;
        DragTo(Middle(box), goal);
        RunSeconds(1);
    }
    ClickOn("zone_znak");
}
