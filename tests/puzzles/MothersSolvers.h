#pragma once

#include "adventure/inventory/advInventory.h"
#include "input/Mouse.h"
#include "support/ShellTest.h"

#include <algorithm>

// Plays the puzzles of the old house with the pointer, on any board and from any state. Each Solve function
// first puts in the missing item, if the puzzle needs one, and then makes at most `moves` moves.
// SolveRailroad takes wrongly placed rails away first, which doesn't count as a move. The base class `Player`
// must be derived from ShellTest, or be ShellTest itself.
template <class Player>
class MothersSolvers : public virtual Player
{
public:
    void SolveJunk(int moves)
    {
        for (; moves > 0 && IsOn(); --moves) {
            const math::vector2 spot = Middle(Node("zone_mothers_crowbar"));
            if (std::ranges::any_of(Nodes("item_*"), [spot](Model* junk) { return junk->HitTest(spot); }))
                this->DragTo(spot, spot + math::vector2(spot.x < 640 ? 400 : -400, 0));
            else
                this->ClickOn(spot);
        }
    }

    void SolveBoxes(int moves)
    {
        for (; moves > 0 && IsOn(); --moves) {
            Model* emblem = Node("zone_znak");
            const std::vector<Model*> boxes = Nodes("item_*");
            const auto box =
                std::ranges::find_if(boxes, [&](Model* each) { return each->Intersects(*emblem); });
            if (box == boxes.end())
                this->ClickOn(emblem);
            else
                this->DragTo(Middle(*box), FindRoomFor(*box, emblem->GetWorldRect()));
            this->RunSeconds(1);
        }
    }

    void SolvePainting(int moves)
    {
        this->PutIn("Mothers_GreenPaint", "zone_set_paint_green");
        for (Model* look : Nodes("true_*")) {
            if (look->IsVisible() || !IsOn() || moves-- <= 0)
                continue;
            const std::string& name = look->GetName();
            Dab(Middle(Node("paint" + name.substr(4, name.rfind('_') - 4))));
            // The middle of a bent region can belong to its neighbour, so use the node's position.
            Dab(Node("white" + name.substr(name.rfind('_')))->GetPositionIn(nullptr));
        }
        if (IsOn() && Level().GetRunningDrag())
            this->ClickOn({1270, 300});
    }

    void SolveRailroad(int moves)
    {
        this->PutIn("Mothers_RailroadPiece", "zone_reils_1");
        for (Model* rail : Nodes("item_*")) {
            if (rail->GetAttributeInt("InGrid") > 0 && rail->GetAttributeInt("RightPlaced") < 1)
                this->DragTo(Middle(rail), Middle(Node("zone_reils_1")));
        }
        this->RunSeconds(1);
        const std::vector<Model*> rails = Nodes("item_*");
        for (Model* wanted : rails) {
            const int x = wanted->GetAttributeInt("RightCellX");
            const int y = wanted->GetAttributeInt("RightCellY");
            const auto isThere = [=](const Model* rail) {
                return rail->GetAttributeInt("CellX") == x && rail->GetAttributeInt("CellY") == y;
            };
            if (std::ranges::none_of(rails, isThere) && IsOn() && moves-- > 0)
                this->DragTo(Middle(Node("zone_" + wanted->GetParent()->GetName())), GetCell(x, y));
        }
    }

    // Repeats the phrases of the dance as quickly as possible. Each phrase is a move.
    void SolveMusicBox(int moves)
    {
        this->PutIn("Mothers_MusicBoxKey", "zone_box");
        for (; moves > 0 && IsOn(); --moves) {
            const std::vector<Model*> phrase = WatchDance();
            // If the phrase was over before this call, click on any knight: after a wrong guess, the phrase
            // is played again.
            for (Model* knight : phrase.empty() ? std::vector{Node("item_*")} : phrase) {
                if (IsOn())
                    this->ClickOn(knight);
            }
        }
    }

    void SolveAtomicMemory(int moves)
    {
        this->PutIn("Mothers_Game_Handle", "place_*");
        this->RunSeconds(3);
        TakePairs(moves, 1.6f);
        if (Level().IsWon())
            this->ClickOn("clue_08");
    }

    void SolvePairs(int moves)
    {
        if (TakePairs(moves, 0.6f) > 0 && IsOn())
            this->ClickOn("item_flacon_2");
    }

    void SolvePaintingsOrder(int moves)
    {
        this->PutIn("Mothers_RepairedFrame", "item_picture_1");
        for (std::size_t i = 0; i < 4 && IsOn(); ++i) {
            std::vector<Model*> wall = Nodes("item_picture_*");
            std::ranges::sort(wall, {}, [](Model* picture) { return Middle(picture).x; });
            if (Model* right = Node("item_picture_" + std::to_string(i + 1)); right != wall[i] && moves-- > 0)
                this->DragTo(right, wall[i]);
        }
    }

protected:
    static GameLevel& Level() { return *Player::CurrentLevel(); }
    static Model* Node(const std::string& name) { return Player::FindModel(name); }
    static std::vector<Model*> Nodes(const char* pattern)
    {
        return Level().GetGamePanel()->template FindChildren<Model>(pattern);
    }
    static math::vector2 Middle(Model* node) { return node->GetWorldRect().GetCenter(); }

    // Waits until the music box has played its next phrase. Returns the knights that danced. While a knight
    // dances, its node is hidden.
    std::vector<Model*> WatchDance()
    {
        const std::vector<Model*> knights = Nodes("item_*");
        const auto isAway = [](const Model* knight) { return !knight->IsVisible(); };
        std::vector<Model*> phrase;
        this->RunUntil([&] { return !IsOn() || std::ranges::none_of(knights, isAway); });
        this->RunUntil([] { return !IsOn() || Level().IsInputLocked(); }, 2.5f);
        this->RunUntil([&] {
            const auto dancer = std::ranges::find_if(knights, isAway);
            if (dancer != knights.end() && (phrase.empty() || phrase.back() != *dancer))
                phrase.push_back(*dancer);
            return !IsOn() || !Level().IsInputLocked();
        });
        return phrase;
    }

    // Returns the middle of a cell of the railway's grid, on the screen.
    static math::vector2 GetCell(int x, int y)
    {
        Model* grid = Node("grid*");
        const math::vector2 place((static_cast<float>(x) + 0.5f) * grid->GetAttributeFloat("CellSizeX"),
                                  (static_cast<float>(y) + 0.5f) * grid->GetAttributeFloat("CellSizeY"));
        return (grid->GetLocalRect().GetMin() + place).Transform(grid->GetMatrix());
    }

private:
    static bool IsOn() { return Player::CurrentLevel() && !Level().IsWon(); }

    // Returns a point where the box can be dropped: at the top of a column that isn't full and that doesn't
    // contain the emblem.
    static math::vector2 FindRoomFor(Model* box, const math::rect& emblem)
    {
        const math::vector2 size(box->GetWorldRect().GetWidth(), box->GetWorldRect().GetHeight());
        for (Model* grid : Nodes("grid_*")) {
            const math::rect area = grid->GetWorldRect();
            for (float x = area.left; x + size.x <= area.right + 1;
                 x += grid->GetAttributeFloat("CellSizeX")) {
                const math::rect room({x + 2, area.top + 2}, {x + size.x - 2, area.top + size.y - 2});
                const auto isInTheWay = [&](Model* other) { return other->GetWorldRect().Intersects(room); };
                if ((room.right < emblem.left || room.left > emblem.right) &&
                    std::ranges::none_of(Nodes("item_*"), isInTheWay) &&
                    std::ranges::none_of(Nodes("blocker_*"), isInTheWay))
                    return room.GetCenter();
            }
        }
        ADD_FAILURE() << "No room for " << box->GetName();
        return Middle(box);
    }

    void Dab(math::vector2 target)
    {
        Model* brush = Node("brush1");
        if (!Level().GetRunningDrag()) {
            this->Grab(brush);
            this->RunSeconds(0.6f);
        }
        const math::vector2 tip = brush->GetPositions().Get("Cursor").Transform(brush->GetMatrix());
        this->CarryTo(target + Mouse::Instance().GetRawPosition() - tip);
        this->RunSeconds(0.5f);
        if (!Mouse::Instance().IsDown(0))
            this->Press();
        this->Release();
    }

    // Clicks on both items of each pair. Each pair takes one move. Returns how many moves are left, which is
    // 0 or less if there are none.
    int TakePairs(int moves, float pause)
    {
        const std::vector<Model*> items = Nodes("item_*");
        for (Model* one : items) {
            const char* partner = one->GetAttributeString("PairName");
            const auto other = std::ranges::find_if(items, [&](const Model* item) {
                return item != one && item->GetTag() < 1 &&
                       item->GetName() == (partner ? partner : one->GetName());
            });
            if (one->GetTag() > 0 || other == items.end() || !IsOn() || moves-- <= 0)
                continue;
            this->ClickOn(one->GetParent());
            this->ClickOn((*other)->GetParent());
            this->RunSeconds(pause);
        }
        return moves;
    }
};
