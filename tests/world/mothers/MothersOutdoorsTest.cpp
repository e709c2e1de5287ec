/*
 * Solves the four pillars of the cemetery, each of which has an arrow to turn. The chapter's steps
 * run through TakeStep, which makes a detour for the figurine, while TurnArrows handles the open
 * pillar and, with ALL_MOVES, goes on to the other three. The arrow is read from the profile,
 * where its value belongs to the current place.
 */
#include "world/mothers/MothersOutdoorsTest.h"

#include "adventure/inventory/advInventory.h"
#include "puzzles/CemeterySolvers.h"

namespace {
// Two directions for each chess figure: north on the compass of its pillar, and the figure's direction on the
// sundial. In eighths of a turn, clockwise from the top.
struct Bearing {
    const char* figure;
    int north;
    int bearing;
};
constexpr Bearing BEARINGS[] = {{"King", 0, 1}, {"Bishop", 2, 4}, {"Queen", 4, 6}, {"Knight", 6, 2}};

int GetArrow()
{
    return Profile::Instance().GetLocalInt("ArrowValue");
}
} // namespace

std::vector<ChapterTest::Puzzle> MothersOutdoorsTest::GetOutdoorsPuzzles()
{
    return {
        {"PilarsKing", [this](int moves) { TurnArrows(moves); }, [] { return std::to_string(GetArrow()); }}};
}

bool MothersOutdoorsTest::TakeStep()
{
    // The detour is made only in the cemetery and only until the value says that the figurine was
    // taken.
    if (GetPlace() != "Mothers_Cemetery" ||
        Profile::Instance().GetChapterInt("Mothers_Pilars_takefigure", "Mothers") > 0)
        return ChapterTest::TakeStep();
    OpenPillar("Queen");
    ClickZone("zone_figurka");
    LeavePuzzle();
    return WaitUntil([] { return Scene() != nullptr; }, 10);
}

void MothersOutdoorsTest::TurnArrows(int moves)
{
    TurnArrow(moves);
    if (moves < ALL_MOVES)
        return;
    // The king is left out, because his pillar is the one that is open when the puzzle starts.
    for (const char* figure : {"Bishop", "Queen", "Knight"}) {
        LeavePuzzle();
        OpenPillar(figure);
        TurnArrow(moves);
    }
    EXPECT_TRUE(WaitUntil([] { return Scene() != nullptr; }, 10))
        << "The puzzle isn't solved, so an arrow must be wrong";
    EXPECT_TRUE(Shows("bg_dials")) << "The dials must be visible from the path";
}

void MothersOutdoorsTest::OpenPillar(const std::string& figure)
{
    ASSERT_TRUE(WaitUntil([] { return Scene() && IsFree(); }, 10));
    ClickZone("zone_gomg_Pilars" + figure);
    ASSERT_TRUE(WaitUntil([&] { return GetPlace() == "Mothers_Pilars" + figure && IsFree(); }, 10));
}

void MothersOutdoorsTest::TurnArrow(int moves)
{
    const auto* pillar =
        std::ranges::find_if(BEARINGS, [](const Bearing& each) { return GetPlace().ends_with(each.figure); });
    ASSERT_NE(pillar, std::end(BEARINGS));
    // Skips an item that the inventory doesn't hold complete, so the function can run again on a
    // half-finished pillar.
    for (const auto& [item, zone] : {std::pair(std::string("Mothers_") + pillar->figure, "zone_chess_figure"),
                                     {"Mothers_Compass", "zone_compass"}}) {
        if (advInventory::Instance().IsItemComplete(item))
            UseItem(item, zone);
    }
    // The sum wraps after a full turn, so the result lies between 2 and 9. For the bishop, 2 + 4 =
    // 6 gives 3; for the knight, 6 + 2 = 8 wraps to 0 and gives 9.
    const int right = 9 - (pillar->north + pillar->bearing) % 8;
    for (int press = 0; press < std::min(moves, 8) && GetArrow() != right; ++press)
        ClickOn(GetArrowRim(FindModel("zone_arrow")));
}
