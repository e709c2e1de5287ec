#include "adventure/inventory/advInventory.h"
#include "minigames/choosing/mgSelectPairs.h"
#include "puzzles/FramedPuzzle.h"
#include "puzzles/mothers/MothersShared.h"

namespace {
constexpr char FLASK[] = "item_flacon_2";
constexpr std::uint32_t COLOR_LIFTED = 0xCCFFFFFF;
constexpr float SCALE_LIFTED = 1.05f;
// How far a selected bottle is raised. Its new colour and size alone are easy to overlook.
constexpr float LIFT = 16;

const PuzzleTable TABLE = {
    .finished = PAIRS_FINISHED,
    .winSound = "add_item",
    .lockTime = PuzzleTable::NEVER,
    .returnTo = "Bathroom",
};

// The medicine cupboard, from which the player removes bottles in pairs. One bottle has no partner: it
// contains the oil that the player needs.
class mgMothers_Pairs : public FramedPuzzle<mgSelectPairs>
{
public:
    mgMothers_Pairs() : FramedPuzzle(TABLE) {}

    bool OnZoneClick(Model* zone, int touch) override
    {
        return TakeLastFlask(*zone) || FramedPuzzle::OnZoneClick(zone, touch);
    }

    void OnWin() override
    {
        if (EarnsReward())
            advInventory::Instance().AddItem("Mothers_Oil", true);
        FadeOut(FindNode(FLASK), 0.3f);
        // If the puzzle is skipped, remove the other bottles, too.
        for (int slot = 0; slot < GetSlotCount(); ++slot) {
            if (IsInPlay(GetSlotItem(slot)) && !NameContains(*GetSlotItem(slot), FLASK))
                RemoveSlots(slot, slot);
        }
        FramedPuzzle::OnWin();
    }

    // Nothing calls it: this cupboard removes its pairs without a sound.
    void RemovePairWithSound()
    {
        PlaySoundEffect("Find_item_A2");
        RemovePair();
    }

protected:
    void InitBoard() override
    {
        AddZone(RequireNode(FLASK));
        FramedPuzzle::InitBoard();
    }

    // Handles presses on the last flask, too. On a touch screen, the flask's place takes the press, so the
    // flask itself never gets a click.
    void OnSlotClicked(int slot) override
    {
        if (!TakeLastFlask(*GetSlotItem(slot)))
            FramedPuzzle::OnSlotClicked(slot);
    }

    void Select(int slot) override
    {
        PlaySoundEffect("Gate_Puzzle_RightPlace");
        SetLook(slot, COLOR_LIFTED, SCALE_LIFTED, LIFT);
        FramedPuzzle::Select(slot);
    }

    void OnMismatch(int slot) override
    {
        PlayMismatchSound();
        SetLook(slot, COLOR_PLAIN, 1 / SCALE_LIFTED, 0);
    }

private:
    bool TakeLastFlask(const Model& bottle)
    {
        const bool isLeft = NameContains(bottle, FLASK) && CountRemaining() == 1;
        if (isLeft)
            Win();
        return isLeft;
    }

    static void PlayMismatchSound() { PlaySoundEffect("Gate_Crate_Open_01"); }

    void SetLook(int slot, std::uint32_t color, float growth, float height)
    {
        Model* bottle = GetSlotItem(slot);
        Tint(bottle, color);
        bottle->SetScale(bottle->GetScale() * growth);
        bottle->SetPosition({0.f, -height});
    }
};

const RegisterLevel<mgMothers_Pairs> registration("Pairs", "Mothers");
} // namespace
