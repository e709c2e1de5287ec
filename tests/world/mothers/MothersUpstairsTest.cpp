#include "world/mothers/MothersUpstairsTest.h"

#include <numbers>

std::vector<ChapterTest::Puzzle> MothersUpstairsTest::GetUpstairsPuzzles()
{
    // Rails from the same pile look alike, so note the pile and not the rail.
    const auto describeTrack = [] {
        std::set<std::string> cells;
        for (const Model* rail : Nodes("item_*")) {
            if (rail->GetAttributeInt("InGrid") > 0)
                cells.insert(rail->GetParent()->GetName() + " at " +
                             std::to_string(rail->GetAttributeInt("CellX")) + "," +
                             std::to_string(rail->GetAttributeInt("CellY")));
        }
        return testing::PrintToString(cells);
    };
    const auto readPercent = [] { return Read("Percent"); };
    return {{"Railroad", [this](int moves) { SolveRailroad(moves); }, describeTrack, 5},
            {"Painting", [this](int moves) { SolvePainting(moves); }, readPercent, 5, {}, false},
            {"MusicBox", [this](int moves) { SolveMusicBox(moves); }},
            {"PaintingsOrder", [this](int moves) { SolvePaintingsOrder(moves); }, {}, 1}};
}

bool MothersUpstairsTest::TurnDials()
{
    const auto isSet = [](const char* key) { return Profile::Instance().GetChapterInt(key, "Mothers") > 0; };
    if (GetPlace() != "Mothers_Safe" || !isSet("safe_lock_code_found") || isSet("safe_lock_unlocked"))
        return false;
    // With a rotation of 0, the dial has the 8 at its top. Each ninth of a turn brings the next lower number
    // there.
    const auto read = [](const Model* dial) {
        return 8 - static_cast<int>(std::lround(dial->GetRotation() / (2 * std::numbers::pi_v<float> / 9)));
    };
    int dial = 0;
    for (const int figure : {2, 7, 4, 9}) {
        const std::string name = "button" + std::to_string(++dial);
        for (int click = 0; click < 9 && read(Node("bg_" + name)) != figure; ++click) {
            ClickOn("zone_" + name);
            RunSeconds(0.3f);
        }
    }
    return true;
}
