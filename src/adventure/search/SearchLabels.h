#pragma once

#include "scene/Model.h"

#include <string>
#include <vector>

class advAdventure;

// The labels that show the words of a search. They are hidden in the scene until they are needed. Labels that
// a search uses are called slots, and are moved to the search's bar.
class SearchLabels
{
public:
    explicit SearchLabels(advAdventure& scene) : m_scene(scene) {}

    void Add(Model* label);
    // Adds all "label_*" nodes of a panel, which is opened only for this.
    void AddFromPanel(const std::string& name);

    // If there are no slots yet, turns the reserved labels into slots or, if none are reserved, all labels
    // whose names match `pattern`. Then removes random slots until at most `most` are left.
    void MakeSlots(const std::string& pattern, int most);
    // Returns the number that the profile stores as the place of the word at `index`. This is the number of
    // the word's label or, if the word still waits for a slot, a higher number. Labels have the same numbers
    // on each visit, so Reserve can give a continued search its old slots.
    int GetPlace(int index) const;
    void Reserve(const std::vector<int>& places);
    int GetSlotCount() const { return static_cast<int>(m_slots.size()); }
    // Null if the index is out of range or the label has been destroyed.
    Model* GetSlot(int index) const;

    void MoveSlotsTo(TransformNode* parent);
    // Hides the slots and moves them back to the scene.
    void FreeSlots();

private:
    advAdventure& m_scene;
    std::vector<ref<Model>> m_pool;
    std::vector<ref<Model>> m_slots;
    // These labels become the slots of the next search.
    std::vector<ref<Model>> m_reserved;
};
