#pragma once

#include "adventure/inventory/advInventory.h"
#include "minigames/BoardNodes.h"
#include "minigames/moving/mgPuzzle.h"
#include "support/ShellTest.h"

// Returns the point where a click turns a pillar's arrow. The middle of the arrow's zone belongs to the
// compass.
inline math::vector2 GetArrowRim(Model* zone)
{
    const math::rect area = zone->GetLocalRect();
    return ConvertPoint({area.GetCenter().x, area.GetCenter().y * 0.15f + area.top * 0.85f}, zone, nullptr);
}

// Plays the puzzles of the cemetery and its temple with the pointer. Each Solve function puts in the items
// that the open puzzle needs, and makes at most `moves` moves. It reads the solution from the open board, so
// it works with the boards of the game and of the tests. The base class `Fixture` must be derived from
// ShellTest, or be ShellTest itself.
template <class Fixture>
class CemeterySolvers : public virtual Fixture
{
protected:
    // Turns the arrow of the open pillar.
    void SolvePillar(int moves)
    {
        const GameLevel& pillar = *this->CurrentLevel();
        this->PutIn("Mothers_" + pillar.GetLevelName().substr(std::string_view("Pilars").size()),
                    "zone_chess_figure");
        this->PutIn("Mothers_Compass", "zone_compass");
        const int right = pillar.GetGamePanel()->GetAttributeInt("RightValue");
        // Each press is a move. Eight moves turn the arrow once round.
        for (int i = 0; i < std::min(moves, 8) && GetArrow() != right; ++i)
            this->ClickOn(GetArrowRim(this->FindModel("zone_arrow")));
    }
    static int GetArrow() { return Profile::Instance().GetLocalInt("ArrowValue"); }

    void SolveMosaic(int moves)
    {
        this->PutIn("Mothers_MosaicPiece", "zone_missing_piece");
        auto& mosaic = dynamic_cast<mgPuzzle&>(*this->CurrentLevel());
        // Take the loose piece that lies on top.
        for (int left = std::min<int>(moves, std::ssize(mosaic.GetLoosePieces()));
             left > 0 && !mosaic.IsOver(); --left) {
            Model* piece = std::ranges::max(mosaic.GetLoosePieces(), {},
                                            [](Model* p) { return p->GetSort(false, true); });
            const math::vector2 hold = typename Fixture::Place(piece).point;
            const math::vector2 home =
                ConvertPoint(mgPuzzle::GetRightPosition(piece), mosaic.GetGamePanel(), nullptr);
            this->DragTo(hold, hold + home - piece->GetWorldPosition());
        }
    }

    // Enters the code of the puzzles Sculls and CrossMG, starting with the first digit.
    void SolveCode(int moves)
    {
        if (this->FindModel("zone_set_sculls"))
            this->PutIn("Mothers_Scull", "zone_set_sculls");
        const PaneObject& board = *this->CurrentLevel()->GetGamePanel();
        const int length = board.GetAttributeInt("CodeLength");
        std::string code = std::to_string(board.GetAttributeInt("ControlValue"));
        code.insert(0, static_cast<std::size_t>(length) - code.size(), '0');
        for (const char digit : code.substr(0, static_cast<std::size_t>(moves)))
            PressDigit(digit - '0');
    }
    void PressDigit(int digit)
    {
        this->WaitUntilFree();
        for (Model* key : FindAll("zone_item_*")) {
            if (key->GetAttributeInt("Bit") == digit)
                return this->ClickOn(key);
        }
        ADD_FAILURE() << "No key enters " << digit;
    }

    void SolveRings(int moves)
    {
        for (Model* ring : FindAll("item_*")) {
            if (ring->GetAttributeInt("bPlaced") <= 0 && moves-- > 0)
                TurnRing(ring, 0);
        }
    }
    void TurnRing(Model* ring, float angle)
    {
        const math::vector2 middle = ring->GetWorldPosition();
        const math::vector2 arm = FindPointOnlyOnRing(ring) - middle;
        this->Grab(middle + arm);
        // Drag the ring far from the middle, so that the press doesn't count as a click.
        this->CarryTo(middle + (arm * (200 / arm.Length())).Rotate(angle - ring->GetRotation()));
        this->Release();
    }

    static std::vector<Model*> FindAll(const char* pattern)
    {
        return Fixture::CurrentLevel()->GetGamePanel()->template FindChildren<Model>(pattern);
    }

private:
    // Returns a point that lies only on this ring, to the right of the middle that all rings share.
    static math::vector2 FindPointOnlyOnRing(Model* ring)
    {
        const std::vector<Model*> rings = FindAll("item_*");
        for (float radius = 20; radius < 640; radius += 4) {
            const math::vector2 point = ring->GetWorldPosition() + math::vector2(radius, 0.0f);
            if (std::ranges::all_of(rings,
                                    [&](Model* other) { return other->HitTest(point) == (other == ring); }))
                return point;
        }
        ADD_FAILURE() << ring->GetName() << " can't be grabbed";
        return {};
    }
};
