#pragma once

#include "minigames/moving/mgPuzzleAdvanced.h"

// A puzzle with lamps. Each click on a switch toggles the lamps that are linked to it. The puzzle is won when
// all lamps, "object1" to "object4", are on. The profile stores which lamps are on.
class mgSwitches : public mgPuzzleAdvanced
{
public:
    void SaveState() override;

    // Returns the saved state of a lamp such as "object1": above 0 if it is on, 0 if it is off, and below 0
    // if nothing is stored.
    static int GetSavedState(const std::string& object, const std::string& scope);
    static bool IsOn(const Model* object) { return object->GetAttributeInt("bOn") > 0; }

protected:
    void InitBoard() override;
    void Reset() override;
    void RestoreState() override;
    void ShowSwitch(Model* state, bool visible, bool animate) override;
    void CheckWin() override;

    // Sets `objects` to the lamps that the switch toggles. For each of these lamps, the switch has an
    // attribute with the lamp's name.
    virtual void CollectLinked(TransformNode* node, std::vector<Model*>& objects);
    virtual void ToggleSwitch(Model* object);
    // Switches a lamp on or off. `initial` is true while the puzzle opens. The function is then called with
    // the state from the panel and, if a state is saved, again with the saved state.
    virtual void SetSwitch(Model* object, bool on, bool initial);
    virtual void OnSwitchChanged(Model* /*object*/, bool /*on*/, bool /*initial*/) {}

private:
    // Returns the lamps "object1" to "object4" that exist on the board.
    std::vector<Model*> FindLamps() const;

    bool m_restored = false;
};
