#pragma once

#include "anim/Animator.h"
#include "minigames/PairSelection.h"
#include "minigames/mgBase.h"
#include "minigames/turning/RotatePlace.h"

// A puzzle in which the player swaps and turns items until each item stands upright on its own place. Clicks
// on two places swap their items, and arrows turn the items. The profile stores which item stands where, and
// which places are solved.
class mgRotateItems : public mgBase
{
public:
    // SavedPlace::item is the last digit of the item's name, or one of these values.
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

    // FindPlace returns the first place whose name contains the text. FindItem returns the item with exactly
    // this name. Both return null if nothing matches.
    RotatePlace* FindPlace(const std::string& text);
    Model* FindItem(const std::string& name) const;

protected:
    // --- Opening ---

    void InitBoard() override;
    virtual void Setup();
    // Writes the saved state into the attributes "InitialItem" and "Placed" of the places.
    virtual void RestorePlaces();
    // Puts the item on the place, if the place is empty. After Setup, also saves the state at once.
    virtual void PutItem(RotatePlace* place, Model* item, bool initial);
    virtual void ScrambleItem(RotatePlace* place, bool initial);

    // --- Swapping ---

    bool HasControlAt(math::vector2 point) override;
    virtual void SetSwapEnabled(bool on) { m_swapEnabled = on; }
    virtual void OnPlaceClicked(RotatePlace* place);
    virtual void OnSamePlaceClicked(RotatePlace* place) { Unselect(place); }
    // Called at the end of a click, if a place was already selected before the click.
    virtual void OnClickDone(RotatePlace* /*place*/) {}
    // Highlights the place's item. Called after the place was added to the selection.
    virtual void Select(RotatePlace* place);
    virtual void Unselect(RotatePlace* place);
    virtual void OnPairSelected() { SwapItems(); }
    virtual void SwapItems();
    // Starts the animation of a swap. When the animation ends, OnSwapDone is called.
    virtual void AnimateSwap();
    virtual void OnSwapDone();

    // --- Turning ---

    virtual void ShowRotateZones(bool show, bool animate);
    // Turns the item on the place that FindPlace returns for this text.
    virtual void TurnItem(const std::string& text, bool counterClockwise);
    virtual void OnTurnDone();

    // --- The end ---

    virtual void OnPlaceSolved(RotatePlace* /*place*/, bool /*initial*/) {}
    void CheckAllPlaced();

    std::vector<Model*> m_items;
    std::vector<RotatePlace> m_places;
    PairSelection<RotatePlace*> m_selection;
    RotatePlace* m_turning = nullptr;
    // m_angleStep is in degrees, m_turnSpeed in radians per second.
    float m_angleStep = 45;
    float m_turnSpeed = 3.5f;

private:
    // Applies the results of swaps and turns whose animations have ended.
    void ApplyFinishedMoves();
    // Ends all swaps and turns at once, and applies their results.
    void FinishMovesNow();
    bool CanSelect(const RotatePlace& place) const;
    void UnselectAll();
    bool FitsPanel(const std::vector<Model*>& items) const;

    std::vector<Model*> m_arrows;
    bool m_isSetUp = false;
    bool m_swapEnabled = true;
    bool m_zonesEnabled = true;
    bool m_swapping = false;
    // The running animations. Each reference becomes empty when its animation ends, even if the animation is
    // cut short and its callback isn't called.
    ref<Animator> m_turn;
    ref<Animator> m_swapMoves[2];
};
