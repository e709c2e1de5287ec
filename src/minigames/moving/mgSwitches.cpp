/*
 * Each lamp keeps its state in its own attribute "bOn", which SetSwitch writes and which IsOn, and
 * through it CheckWin, reads. A click reaches ShowSwitch, which toggles the linked lamps before
 * the base class checks for a win. While the board is being set up, m_initialised holds back both
 * toggling and winning. RestoreState sets m_restored, which tells InitBoard that the lamps come
 * from the profile.
 */
#include "minigames/moving/mgSwitches.h"

#include "game/profile/Profile.h"
#include "minigames/PanelData.h"

#include <algorithm>

// --- Opening ---

void mgSwitches::InitBoard()
{
    if (FindLamps().empty())
        ReportMistake(GetGamePanel(),
                      "has none of the nodes object1 to object4: the first click solves the puzzle");
    mgPuzzleAdvanced::InitBoard();
    // CheckWin does nothing before m_initialised is set, so a restored board that is already
    // solved must be checked here.
    if (m_restored)
        CheckWin();
}

void mgSwitches::Reset()
{
    for (Model* object : FindNodes("object*"))
        SetSwitch(object, ReadFlag(object, "InitialState"), true);
    mgPuzzleAdvanced::Reset();
}

std::vector<Model*> mgSwitches::FindLamps() const
{
    std::vector<Model*> objects;
    for (const char* name : {"object1", "object2", "object3", "object4"}) {
        if (Model* object = FindNode(name))
            objects.push_back(object);
    }
    return objects;
}

// --- Playing ---

void mgSwitches::ShowSwitch(Model* state, bool visible, bool animate)
{
    // Ignore calls that hide a state. Otherwise, a step that hides one state and shows another
    // would toggle each lamp twice and change nothing.
    if (visible && m_initialised) {
        std::vector<Model*> objects;
        CollectLinked(state->GetParent(), objects);
        for (Model* object : objects)
            ToggleSwitch(object);
    }
    mgPuzzleAdvanced::ShowSwitch(state, visible, animate);
}

void mgSwitches::CollectLinked(TransformNode* node, std::vector<Model*>& objects)
{
    objects = FindLamps();
    std::erase_if(objects, [node](const Model* object) { return !ReadFlag(node, object->GetName()); });
}

void mgSwitches::ToggleSwitch(Model* object)
{
    SetSwitch(object, !IsOn(object), false);
}

void mgSwitches::SetSwitch(Model* object, bool on, bool initial)
{
    object->SetAttributeInt("bOn", on ? 1 : 0);
    OnSwitchChanged(object, on, initial);
}

void mgSwitches::CheckWin()
{
    if (m_initialised && std::ranges::all_of(FindLamps(), IsOn))
        Win();
}

// --- The profile ---

void mgSwitches::SaveState()
{
    for (const Model* object : FindNodes("object*"))
        SaveValue(object->GetName() + "_bOn", object->GetAttributeInt("bOn"));
    // Skip mgPuzzleAdvanced::SaveState: the switches' positions don't matter, and are random on each visit.
    mgPuzzle::SaveState();
}

int mgSwitches::GetSavedState(const std::string& object, const std::string& scope)
{
    return Profile::Instance().GetLocalInt(object + "_bOn", scope);
}

void mgSwitches::RestoreState()
{
    // Use the saved state only if it contains all lamps: a mixture of saved and initial states might have no
    // solution.
    const std::vector<Model*> objects = FindNodes("object*");
    const auto load = [this](const Model* object) { return GetSavedState(object->GetName(), GetScope()); };
    const std::vector<Model*> lamps = FindLamps();
    // One lamp without a saved value rejects them all: with 1, 0, 1 and -1, m_restored becomes
    // false.
    m_restored =
        !lamps.empty() && std::ranges::all_of(lamps, [&](const Model* object) { return load(object) >= 0; });
    for (Model* object : objects) {
        // The pattern also matches nodes such as "object5", which isn't a lamp and may lack a
        // saved value even if m_restored is true.
        if (m_restored && load(object) >= 0)
            SetSwitch(object, load(object) > 0, true);
    }
    mgPuzzleAdvanced::RestoreState();
}
