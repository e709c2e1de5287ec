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
    // Opens the panel, adds all its "label_*" nodes, and closes the panel again.
    void AddFromPanel(const std::string& name);

    // Chooses at most `most` slots at random. If there are slots already, chooses among them. Otherwise,
    // chooses among the labels from Reserve or, if there are none, among all labels whose names match
    // `pattern`.
    void MakeSlots(const std::string& pattern, int most);
    // Returns the number that the profile stores as the place of the word at `index`. This is the number of
    // the word's label or, if the word has no slot, a higher number. Labels have the same numbers on each
    // visit, so Reserve can give a continued search its old slots.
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
    // The labels from Reserve, until MakeSlots turns them into slots.
    std::vector<ref<Model>> m_reserved;
};
