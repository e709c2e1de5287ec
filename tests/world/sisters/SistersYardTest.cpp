#include "world/sisters/SistersYardTest.h"

#include "adventure/inventory/advInventory.h"
#include "core/App.h"
#include "minigames/moving/mgPuzzle.h"

std::vector<ChapterTest::Puzzle> SistersYardTest::GetYardPuzzles()
{
    return {{"kitchen_puzzle", [this](int moves) { LayTiles(moves); }, CountLoosePieces},
            {"GlassesCase", [this](int moves) { PoseDancer(moves); }},
            {"Hatching", [this](int moves) { RubPage(moves); }}};
}

void SistersYardTest::LayTiles(int pieces)
{
    PutIn("sisters_pazlpart", {900, 300});
    LayPieces(std::min(pieces, 50));
}

void SistersYardTest::PoseDancer(int parts)
{
    PutIn("sisters_figurine_hand", {900, 300});
    const GameLevel& level = *CurrentLevel();
    for (Model* part : level.GetGamePanel()->FindChildren<Model>("item_*")) {
        if (parts-- <= 0)
            return;
        for (int clicks = 0; clicks < 24 && part->GetAttributeInt("bPlaced") <= 0; ++clicks) {
            ClickOn(part);
            RunSeconds(0.6f);
        }
    }
}

void SistersYardTest::SetWord()
{
    const SingleClicks single(*this);
    int ring = 0;
    for (const int right : {0, 4, 6, 2}) {
        const std::string zone = "zone_button" + std::to_string(++ring);
        const auto isRight = [&] {
            return Profile::Instance().GetLocalInt("lock_digit_" + zone, "Sisters_hole_zoom") == right;
        };
        for (int clicks = 0; clicks < 8 && !isRight(); ++clicks) {
            ClickOn(zone);
            RunSeconds(0.3f);
        }
    }
}

void SistersYardTest::RubPage(int strokes)
{
    PutIn("sisters_pencil", {900, 300});
    GameLevel& level = *CurrentLevel();
    const math::rect page = FindModel("zone_cover")->GetWorldRect();
    const Place grip("item_pencil");
    Grab(grip);
    constexpr int rows = 20;
    for (int row = 0; row < std::min(strokes, rows) && !level.IsWon(); ++row) {
        const float y = page.top + page.GetHeight() * (static_cast<float>(row) + 0.5f) / rows;
        CarryTo({page.left + 5, y});
        CarryTo({page.right - 5, y});
    }
    if (!level.IsWon())
        CarryTo(grip);
    Release();
    if (strokes >= rows && !App::HasGraphics())
        level.Skip();
}
