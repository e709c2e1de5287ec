/*
 * Plays the chapter Admissions with solvers for three puzzles of its own, added to those from
 * GetWatchPuzzles. Each of the three starts its moves from the beginning on every call, so a
 * puzzle that was left can be taken up again. The dial locks are scenes and not puzzles, so
 * TakeStep catches them before the usual step and sets their codes.
 */
#include "world/admissions/AdmissionsTest.h"

#include "adventure/inventory/advInventory.h"

ChapterTest::Chapter AdmissionsTest::Describe()
{
    std::vector<Puzzle> puzzles = GetWatchPuzzles();
    puzzles.push_back({"RightCorridorLockMG", [this](int moves) { SlideSprings(moves); }, DescribeMechanism});
    puzzles.push_back({.name = "LockerGame",
                       .solve = [this](int moves) { TurnLockerClocks(moves); },
                       .progress = DescribeMechanism,
                       // The clocks may be nearly right at the start, so a single move could solve the
                       // puzzle.
                       .movesBeforeLeaving = 0});
    puzzles.push_back({"Basement_Lock", [this](int moves) { PressKeypad(moves); }});
    return {.name = "Admissions",
            .isOver = [] { return GetFilm() == "Main_Admissions_End_Run"; },
            .counts = {.searches = 4, .puzzles = 6, .figurines = 3, .facts = 13},
            .puzzles = std::move(puzzles)};
}

bool AdmissionsTest::TakeStep()
{
    advActionBase* opening =
        Scene() && GetPlace().starts_with("Admissions_") ? Scene()->FindAction("AIAction_OpenLock") : nullptr;
    if (!opening || !opening->CanExecute(advActionParams(Scene())))
        return WatchRoomSolvers::TakeStep();
    // The dials are clicked without Use, so m_lastUse stays the same, and PlayUntil counts this
    // step as idle although it returns true.
    TurnDials(GetPlace() == "Admissions_Dials" ? "4270" : "4981");
    return true;
}

void AdmissionsTest::TurnDials(std::string_view code)
{
    const SingleClicks single(*this);
    const std::string place = GetPlace();
    for (std::size_t dial = 0; dial < code.size(); ++dial) {
        const std::string zone = "zone_button" + std::to_string(dial);
        const auto isRight = [&] {
            return Profile::Instance().GetLocalInt("lock_digit_" + zone, place) == code[dial] - '0';
        };
        // A dial that already shows its digit isn't touched. Ten clicks are the limit, so a dial
        // that doesn't respond makes the wait below fail instead of looping forever.
        for (int turn = 0; turn < 10 && !isRight(); ++turn)
            ClickZone(zone);
    }
    EXPECT_TRUE(WaitUntil([&] { return GetPlace() != place; }, 10))
        << "The lock " << place << " doesn't open";
}

void AdmissionsTest::SlideSprings(int slides)
{
    PutIn("Admissions_Springs", {640, 330});
    // Pairs of a slider and the notch to which it is moved, both counted from 1. These moves open the lock
    // from any state.
    for (const auto& [slider, notch] : {std::pair(2, 5), {4, 3}, {2, 1}, {1, 2}, {4, 5}}) {
        if (slides-- <= 0 || CurrentLevel()->IsWon())
            return;
        constexpr float notchToNotch = 70;
        const Model* node = FindModel("controller_runner" + std::to_string(slider));
        ASSERT_TRUE(node);
        // Value runs from 0 to 1 over five notches. From 0.25 to notch 5, the slider goes 4 - 1 =
        // 3 notches, which is 210 along y.
        const float notches = static_cast<float>(notch - 1) - node->GetAttributeFloat("Value") * 4;
        const math::vector2 grip = Place(node->GetName()).point;
        DragTo(grip, grip + math::vector2(0.0f, notches * notchToNotch));
        RunSeconds(0.6f);
    }
}

void AdmissionsTest::TurnLockerClocks(int turns)
{
    PutIn("Admissions_LockerDial_1", {640, 330});
    // The player leaves with the second dial still to be put in. Any other number sets all five
    // clocks.
    if (turns == 0)
        return;
    PutIn("Admissions_LockerDial_2", {640, 330});
    int number = 0;
    for (const int hour : {9, 12, 3, 3, 6}) {
        Model* clock = FindModel("switch_" + std::to_string(++number));
        // Value is 1 at 12 o'clock, 2 at 3, 3 at 6 and 4 at 9, because 9 % 12 / 3 + 1 = 4.
        for (int turn = 0; turn < 4 && clock->GetAttributeInt("Value") != hour % 12 / 3 + 1; ++turn) {
            ClickOn(clock);
            RunSeconds(0.6f);
        }
    }
}

void AdmissionsTest::PressKeypad(int keys)
{
    // The substring ends with the code, so ALL_MOVES presses all four keys, while 2 presses just 7
    // and 3.
    for (const char figure : std::string("7351").substr(0, static_cast<std::size_t>(keys))) {
        ClickOn(std::string("zone_item_") + figure);
        RunSeconds(0.3f);
    }
}
