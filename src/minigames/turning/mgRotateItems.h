#pragma once

#include "anim/Animator.h"
#include "minigames/PairSelection.h"
#include "minigames/mgBase.h"
#include "minigames/turning/RotatePlace.h"

// Turn and swap: clicks on two places exchange their items, and arrows turn them, until each stands upright
// on its own place. The profile keeps what stands where, and which places are solved.
class mgRotateItems : public mgBase
{
public:
    // What the profile has on a place: the last figure of the item's name, or one of these.
    static constexpr int NO_ITEM = 10000;
    static constexpr int NEVER_SAVED = -1;
    struct SavedPlace {
        int item;
        bool solved;
    };
    static SavedPlace GetSavedPlace(const std::string& place, const std::string& scope);

    bool Update(float time) override;
    bool OnZoneClick(Model* zone, int touch) override;
    void SaveState() override;

    // The first whose name holds the text, and the item of exactly that name; null for none.
    RotatePlace* FindPlace(const std::string& text);
    Model* FindItem(const std::string& name) const;

protected:
    // --- Opening ---

    void InitBoard() override;
    virtual void Setup();
    // Writes what was saved into the places' "InitialItem" and "Placed".
    virtual void RestorePlaces();
    // Only on an empty place. After Setup that is saved at once.
    virtual void PutItem(RotatePlace* place, Model* item, bool initial);
    virtual void ScrambleItem(RotatePlace* place, bool initial);

    // --- Swapping ---

    bool HasControlAt(math::vector2 point) override;
    virtual void SetSwapEnabled(bool on) { m_swapEnabled = on; }
    virtual void OnPlaceClicked(RotatePlace* place);
    virtual void OnSamePlaceClicked(RotatePlace* place) { Unselect(place); }
    // After a click while something was selected.
    virtual void OnClickDone(RotatePlace* /*place*/) {}
    // The place is in the selection already when this is called.
    virtual void Select(RotatePlace* place);
    virtual void Unselect(RotatePlace* place);
    virtual void OnPairSelected() { SwapItems(); }
    virtual void SwapItems();
    // Leads to OnSwapDone.
    virtual void AnimateSwap();
    virtual void OnSwapDone();

    // --- Turning ---

    virtual void ShowRotateZones(bool show, bool animate);
    // The item on the place that FindPlace gives for the text.
    virtual void TurnItem(const std::string& text, bool counterClockwise);
    virtual void OnTurnDone();

    // --- The end ---

    virtual void OnPlaceSolved(RotatePlace* /*place*/, bool /*initial*/) {}
    void CheckAllPlaced();

    std::vector<Model*> m_items;
    std::vector<RotatePlace> m_places;
    PairSelection<RotatePlace*> m_selection;
    RotatePlace* m_turning = nullptr;
    // Degrees, and radians a second.
    float m_angleStep = 45;
    float m_turnSpeed = 3.5f;

private:
    // A swap or a turn whose animation is over takes effect.
    void FinishMoves();
    // The same at once, whatever still moves.
    void CutMovesShort();
    bool CanSelect(const RotatePlace& place) const;
    void UnselectAll();
    bool FitsPanel(const std::vector<Model*>& items) const;

    std::vector<Model*> m_arrows;
    bool m_isSetUp = false;
    bool m_swapEnabled = true;
    bool m_zonesEnabled = true;
    bool m_swapping = false;
    // Watched, not asked to call back: an animation that is cut short tells nobody.
    ref<Animator> m_turn;
    ref<Animator> m_swapMoves[2];
};
