/*
 * Solves three puzzles of the chapter Sisters: a chest, a picture of snakes and a hair dryer.
 * GetUpstairsPuzzles pairs each with its solver and with a text that shows its progress. The chest
 * and the hair dryer share SetMechanism, which uses Slide for their sliders, while JoinSnakes
 * handles the snakes. Each solver makes at most the given number of moves, so a puzzle can also be
 * left half solved.
 */
#include "world/sisters/SistersUpstairsTest.h"

#include "adventure/inventory/advInventory.h"
#include "minigames/moving/mgPuzzleAdvanced.h"

namespace {
constexpr int SNAKES = 6;

// Snake("place_", 3) gives "place_snake_3". The parentheses make a std::string first, because two
// plain character pointers can't be added.
std::string Snake(const char* prefix, int number)
{
    return prefix + ("snake_" + std::to_string(number));
}
} // namespace

std::vector<ChapterTest::Puzzle> SistersUpstairsTest::GetUpstairsPuzzles()
{
    const auto setMechanism = [this](int moves) { SetMechanism(moves); };
    // An empty place adds only its semicolon, so the position of every snake stays readable.
    const auto listSnakes = [] {
        std::string snakes;
        for (int place = 1; place <= SNAKES; ++place)
            snakes += GetSnakeOn(place) + ";";
        return snakes;
    };
    // The hair dryer is opened by a click in the bathroom, so it brings its own way to get there.
    const auto reachDryer = [this] {
        GoTo("bathroom", "Sisters");
        ClickZone("zone_dryer");
    };
    return {{"chest_puzzle", setMechanism, DescribeMechanism},
            {"Gorgona", [this](int moves) { JoinSnakes(moves); }, listSnakes},
            {.name = "hairdryer", .solve = setMechanism, .progress = DescribeMechanism, .reach = reachDryer}};
}

// A snake is a child of the place on which it lies. JoinSnakes relies on the same relation when it
// asks a snake for its parent.
std::string SistersUpstairsTest::GetSnakeOn(int place)
{
    const auto snakes = FindModel(Snake("place_", place))->FindChildren<Model>("item_*");
    return snakes.empty() ? "" : snakes.front()->GetName();
}

void SistersUpstairsTest::JoinSnakes(int moves)
{
    for (const char* emblem : {"sisters_snake_emblem2", "sisters_snake_emblem1"}) {
        // The first emblem fills place 1 if that is empty, and then the next one goes to place 3.
        // Which snake lands where doesn't matter, because the loop below takes each to its own
        // place.
        if (advInventory::Instance().IsItemComplete(emblem))
            UseItem(emblem, Snake("zone_place_", GetSnakeOn(1).empty() ? 1 : 3));
    }
    const auto click = [this](const std::string& node) {
        ClickOn(node);
        RunSeconds(0.8f);
    };
    // One move brings one snake home and turns it, however many clicks that takes. Every call
    // starts with snake 1, and snakes that are already right cost no clicks.
    for (int home = 1; home <= std::min(moves, SNAKES); ++home) {
        const std::string place = Snake("place_", home);
        const std::string lying = FindModel(Snake("item_", home))->GetParent()->GetName();
        if (lying != place) {
            click(place);
            click(lying);
        }
        const std::string arrow =
            Snake(home % 2 ? "zone_rotate_clockwise_" : "zone_rotate_counterclockwise_", home);
        // The limit keeps a snake that never fits from blocking the test.
        for (int turns = 0; turns < 12 && FindModel(place)->GetAttributeInt("Placed") <= 0; ++turns)
            click(arrow);
    }
}

// Moves a slider to a given percentage of its way. The mouse button stays down from Grab to
// Release, so the value is checked while the slider is still held.
void SistersUpstairsTest::Slide(Model& slider, int hundredths)
{
    // Drag the slider to both ends first, to find out where they are. All sliders run upwards or to the
    // right.
    const Place grip(&slider);
    // The slider is rarely held at its origin, so this offset is added to the target to bring the
    // slider itself there, not just the mouse.
    const math::vector2 hold = grip.point - slider.GetPosition();
    const auto carry = [&](math::vector2 point) {
        CarryTo(point);
        RunSeconds(0.5f);
        return slider.GetPositionIn(CurrentLevel()->GetGamePanel());
    };
    Grab(grip);
    // The mouse goes far beyond both ends, to the upper right and then to the lower left. With
    // ends at x = 400 and 800, 25 hundredths lead to 500.
    const math::vector2 last = carry({1250, 70});
    const math::vector2 first = carry({300, 590});
    carry(first + (last - first) * (static_cast<float>(hundredths) / 100) + hold);
    EXPECT_NEAR(slider.GetAttributeFloat("Value") * 100, hundredths, 10) << slider.GetName();
    Release();
}

// The loose pieces, the switches and the sliders draw on the same number of moves, in this order.
// The current level must be an mgPuzzleAdvanced, or the cast throws.
void SistersUpstairsTest::SetMechanism(int moves)
{
    auto& board = dynamic_cast<mgPuzzleAdvanced&>(*CurrentLevel());
    // The puzzle can close in the frame in which it is won. Then `panel` is null, and `board` no longer
    // exists.
    const ref<Model> panel = board.GetGamePanel()->FindChildren<Model>("bg_background").front();
    // Must be asked before any use of the board, its switches or its sliders, since all of them
    // are gone once the puzzle has closed. That is why it comes before isWrong in the loop over
    // the switches.
    const auto goesOn = [&] { return panel && !board.IsWon(); };
    const auto switches = board.GetGamePanel()->FindChildren<Model>("switch_*");
    const auto sliders = board.GetGamePanel()->FindChildren<Model>("controller_*");

    while (goesOn() && !board.GetLoosePieces().empty() && moves-- > 0) {
        // The last piece lies on top, so no other piece covers the point where it is grabbed.
        Model* topmost = board.GetLoosePieces().back();
        const std::size_t loose = board.GetLoosePieces().size();
        const Place grip(topmost);
        // Moves the mouse by the distance the piece still has to go. A piece at (100, 100) that
        // belongs at (300, 150) and is held at (110, 105) is dropped at (310, 155).
        DragTo(grip, grip.point + mgPuzzle::GetRightPosition(topmost) - topmost->GetPosition());
        RunSeconds(0.4f);
        ASSERT_TRUE(!goesOn() || board.GetLoosePieces().size() < loose)
            << topmost->GetName() << " doesn't stay in its place";
    }
    for (Model* node : switches) {
        const auto isWrong = [&] {
            return node->GetAttributeInt("Value") != node->GetAttributeInt("RightValue");
        };
        // The move is counted last, so a switch that is already right costs none.
        for (int clicks = 0; clicks < 3 && goesOn() && isWrong() && moves-- > 0; ++clicks) {
            ClickOn(node);
            RunSeconds(0.6f);
        }
    }
    for (Model* slider : sliders) {
        if (goesOn() && moves-- > 0) {
            Slide(*slider, slider->GetAttributeInt("RightValue"));
            RunSeconds(0.6f);
        }
    }
}
