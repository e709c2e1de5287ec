#pragma once

#include "minigames/moving/mgPuzzleAdvanced.h"

// Lamps: every click on a switch toggles the objects that it is linked to, until "object1" to "object4" are
// all on. The profile keeps which are.
class mgSwitches : public mgPuzzleAdvanced
{
public:
    void SaveState() override;

    // What the profile has of "object1" and the like: above 0 for on, and below it when there is nothing.
    static int GetSavedState(const std::string& object, const std::string& scope);
    static bool IsOn(const Model* object) { return object->GetAttributeInt("bOn") > 0; }

protected:
    void InitBoard() override;
    void Reset() override;
    void RestoreState() override;
    void ShowSwitch(Model* state, bool visible, bool animate) override;
    void CheckWin() override;

    // The objects that the switch names in its attributes.
    virtual void CollectLinked(TransformNode* node, std::vector<Model*>& objects);
    virtual void ToggleSwitch(Model* object);
    // Initial: while the puzzle opens, first with the panel's state and then with the saved one.
    virtual void SetSwitch(Model* object, bool on, bool initial);
    virtual void OnSwitchChanged(Model* /*object*/, bool /*on*/, bool /*initial*/) {}

private:
    // Those of "object1" to "object4" that are there.
    std::vector<Model*> FindLinkable() const;

    bool m_restored = false;
};
