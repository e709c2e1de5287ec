/*
 * Plays the parts of the chapter Sisters that need their own solution: the fuse box, the tall
 * clock and the lock of the twins' door. Describe gathers the puzzles of this class and its bases
 * into one list, each with a function that solves it and one that reads its progress. TakeStep
 * handles the clock and the lock during automatic play and leaves all other steps to the base
 * class. The solvers read the state from the nodes on screen before they click, so they can start
 * from any position.
 */
#include "world/sisters/SistersTest.h"

#include "adventure/inventory/advInventory.h"

#include <bitset>
#include <numbers>

namespace {
constexpr std::size_t FUSES = 4;
constexpr int FIVE_PAST_FOUR = 4 * 60 + 5;
} // namespace

// The solvers capture `this`, so the result must not outlive the test object.
ChapterTest::Chapter SistersTest::Describe()
{
    std::vector<Puzzle> puzzles = {{"Fusebox", [this](int moves) { SetFuses(moves); }, ReadLamps}};
    for (const std::vector<Puzzle>& more : {GetYardPuzzles(), GetUpstairsPuzzles()})
        puzzles.insert(puzzles.end(), more.begin(), more.end());
    return {.name = "Sisters",
            .isOver = [] { return GetFilm() == "Main_Sisters_Mummy"; },
            .counts = {.searches = 3, .puzzles = 6, .figurines = 2, .facts = 12},
            .puzzles = puzzles};
}

bool SistersTest::TakeStep()
{
    // True only while the action exists, hasn't run yet and its conditions hold. Once the clock or
    // the lock is done, TakeStep therefore passes on to the base class instead of setting it
    // again.
    const auto canRun = [](const char* name) {
        advActionBase* action = Scene() ? Scene()->FindAction(name) : nullptr;
        return action && !action->IsExecuted() && action->CanExecute(advActionParams(Scene()));
    };
    if (GetPlace() == "Sisters_clock_top_zoom" && canRun("SetClock"))
        TurnHandsTo(FIVE_PAST_FOUR);
    else if (GetPlace() == "Sisters_hole_zoom" && canRun("AIAction_OpenLock"))
        SetWord();
    else
        return SistersUpstairsTest::TakeStep();
    return true;
}

int SistersTest::ReadHands()
{
    const auto read = [](const char* hand, int length) {
        const float turn = FindModel(hand)->GetRotation() / (2 * std::numbers::pi_v<float>);
        // Dropping the whole turns also brings negative angles into range: a turn of -0.25 counts
        // as 0.75.
        return (turn - std::floor(turn)) * static_cast<float>(length);
    };
    const float minutes = std::round(read("bg_clock_minutes", 60));
    // The hour hand covers 720 minutes a turn. At 4:05 it reads 245, and (245 - 5) / 60 gives 4.
    // Rounding tolerates a hand that is slightly off.
    const float hours = std::round((read("bg_clock_hours", 720) - minutes) / 60);
    // The minute hand can round up to 60. Just before twelve, with the hour hand at 0, the hours
    // become -1 and the sum 0, and adding 720 keeps the remainder from being negative.
    return (static_cast<int>(hours) * 60 + static_cast<int>(minutes) + 720) % 720;
}

void SistersTest::TurnHandsTo(int time)
{
    const SingleClicks single(*this);
    // The minute hand turns the shorter way round, so move it by less than half a turn.
    constexpr int reach = 25;
    // From twelve to 4:05 takes ten clicks, nine of 25 minutes and one of 20. Even the longest
    // way, 719 minutes, needs only 29.
    for (int clicks = 0; clicks < 40 && ReadHands() != time; ++clicks) {
        const int next = ReadHands() + std::clamp(time - ReadHands(), -reach, reach);
        const float angle = static_cast<float>(next) / 60 * 2 * std::numbers::pi_v<float>;
        const math::vector2 pivot = FindModel("bg_clock_minutes")->GetWorldPosition();
        // An angle of 0 points up, and y grows downwards, hence the minus before the cosine.
        ClickOn(pivot + math::vector2(std::sin(angle), -std::cos(angle)) * 90);
        RunSeconds(0.8f);
    }
}

bool SistersTest::HasFuse()
{
    return advInventory::Instance().IsItemComplete("sisters_fuse");
}

std::string SistersTest::ReadLamps()
{
    std::string lamps;
    for (std::size_t fuse = 1; fuse <= FUSES; ++fuse)
        lamps += FindPanel("Main_Sisters_Corridor-02 zoom_fuse" + std::to_string(fuse)) ? '1' : '0';
    return lamps;
}

void SistersTest::SetFuses(int switches)
{
    if (HasFuse())
        UseItem("sisters_fuse", "zone_fuse_slot");
    const std::vector<Model*> all = CurrentLevel()->GetGamePanel()->FindChildren<Model>("switch_*");
    // Works out, without clicking, whether pressing the chosen switches would light all lamps. A
    // switch flips lamp n if its attribute "object" + n is positive. The bitset has one bit per
    // switch and only FUSES bits, so there can't be more switches than that.
    const auto lightsAll = [&](std::bitset<FUSES> chosen) {
        std::string lamps = ReadLamps();
        for (std::size_t each = 0; each < all.size(); ++each) {
            for (std::size_t fuse = 0; chosen[each] && fuse < FUSES; ++fuse) {
                if (all[each]->GetAttributeInt(("object" + std::to_string(fuse + 1)).c_str()) > 0)
                    lamps[fuse] = lamps[fuse] == '1' ? '0' : '1';
            }
        }
        return lamps == "1111";
    };
    unsigned chosen = 0;
    // Tries the combinations in counting order, starting with no switch at all. A second press
    // would undo the first, so pressing each switch at most once covers every case.
    while (!lightsAll(chosen))
        ASSERT_LT(++chosen, 1u << all.size())
            << "No combination of switches lights all lamps. They now show " << ReadLamps();
    for (std::size_t each = 0; each < all.size(); ++each) {
        // Bit 0 stands for the first switch, so 5 (binary 101) presses the first and the third.
        // Only chosen switches use up the allowance. After a partial solution, the next call
        // starts again from the lamps as they are then.
        if (std::bitset<FUSES>(chosen)[each] && switches-- > 0)
            ClickOn(all[each]);
    }
}
