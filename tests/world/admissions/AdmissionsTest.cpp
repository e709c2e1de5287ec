#include "world/admissions/AdmissionsTest.h"

#include "adventure/inventory/advInventory.h"

#include <algorithm>
#include <array>
#include <deque>

namespace {
// Of the spring lock's four sliders, counted from the top.
using Notches = std::array<int, 4>;
constexpr int LAST_NOTCH = 4;
struct Slide {
    std::size_t slider;
    int notch;
};

std::vector<Slide> FindSlides(const Notches& start, const Notches& goal)
{
    std::map<Notches, std::vector<Slide>> ways = {{start, {}}};
    for (std::deque<Notches> open = {start}; !open.empty() && !ways.contains(goal); open.pop_front()) {
        const Notches& from = open.front();
        for (std::size_t slider = 0; slider < from.size(); ++slider) {
            for (int notch = 0; notch <= LAST_NOTCH; ++notch) {
                Notches to = from;
                to[slider] = notch;
                for (const std::size_t beside : {slider - 1, slider + 1}) {
                    if (beside < to.size())
                        to[beside] = std::clamp(to[beside] - notch + from[slider], 0, LAST_NOTCH);
                }
                if (const auto [way, isNew] = ways.try_emplace(to, ways[from]); isNew) {
                    way->second.push_back({slider, notch});
                    open.push_back(to);
                }
            }
        }
    }
    return ways[goal];
}
} // namespace

ChapterTest::Chapter AdmissionsTest::Describe()
{
    std::vector<Puzzle> puzzles = GetWatchPuzzles();
    puzzles.push_back({"RightCorridorLockMG", [this](int moves) { SlideSprings(moves); }, DescribeMechanism});
    puzzles.push_back({.name = "LockerGame",
                       .solve = [this](int moves) { TurnLockerClocks(moves); },
                       .progress = DescribeMechanism,
                       // The pointers may happen to stand nearly right.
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
        for (int turn = 0; turn < 10 && !isRight(); ++turn)
            ClickZone(zone);
    }
    EXPECT_TRUE(WaitUntil([&] { return GetPlace() != place; }, 10)) << place << " stays shut";
}

void AdmissionsTest::SlideSprings(int sliders)
{
    PutIn("Admissions_Springs", {640, 330});
    std::array<Model*, 4> nodes;
    Notches now, goal;
    for (std::size_t index = 0; index < nodes.size(); ++index) {
        nodes[index] = FindModel("controller_runner" + std::to_string(index + 1));
        ASSERT_TRUE(nodes[index]);
        now[index] = static_cast<int>(std::lround(nodes[index]->GetAttributeFloat("Value") * LAST_NOTCH));
        goal[index] = nodes[index]->GetAttributeInt("RightValue") * LAST_NOTCH / 100;
    }
    constexpr float notchToNotch = 70;
    for (const Slide& slide : FindSlides(now, goal)) {
        if (sliders-- == 0)
            return;
        Model* node = nodes[slide.slider];
        const float notches = static_cast<float>(slide.notch) - node->GetAttributeFloat("Value") * LAST_NOTCH;
        const math::vector2 grip = Place(node).point;
        DragTo(grip, grip + math::vector2(0.0f, notches * notchToNotch));
        RunSeconds(0.6f);
    }
}

void AdmissionsTest::TurnLockerClocks(int turns)
{
    PutIn("Admissions_LockerDial_1", {640, 330});
    if (turns == 0)
        return;
    PutIn("Admissions_LockerDial_2", {640, 330});
    int number = 0;
    for (const int hour : {9, 12, 3, 3, 6}) {
        Model* clock = FindModel("switch_" + std::to_string(++number));
        for (int turn = 0; turn < 4 && clock->GetAttributeInt("Value") != hour % 12 / 3 + 1; ++turn) {
            ClickOn(clock);
            RunSeconds(0.6f);
        }
    }
}

void AdmissionsTest::PressKeypad(int keys)
{
    for (const char figure : std::string("7351").substr(0, static_cast<std::size_t>(keys))) {
        ClickOn(std::string("zone_item_") + figure);
        RunSeconds(0.3f);
    }
}
