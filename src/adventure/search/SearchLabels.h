#pragma once

#include "scene/Model.h"

#include <string>
#include <vector>

class advAdventure;

// The lines on which a search writes its words. They wait hidden in the scene; those that a search uses are
// its slots, and hang in the search's bar meanwhile.
class SearchLabels
{
public:
    explicit SearchLabels(advAdventure& scene) : m_scene(scene) {}

    void Add(Model* label);
    // All "label_*" of a panel, which is opened only for that.
    void TakeFromPanel(const std::string& name);

    // Makes slots of the labels whose names match, unless there are slots already. Chance decides which stay
    // when they are too many.
    void MakeSlots(const std::string& pattern, int most);
    // Where the word of this index stands, or waits. It is the same in each visit, so that a search that goes
    // on can ask for the same slots.
    int GetPlace(int index) const;
    void Reserve(const std::vector<int>& places);
    int GetSlotCount() const { return static_cast<int>(m_slots.size()); }
    // Null for an index outside, and for one that has died.
    Model* GetSlot(int index) const;

    void MoveSlotsTo(TransformNode* parent);
    // The slots are plain labels again.
    void FreeSlots();

private:
    advAdventure& m_scene;
    std::vector<ref<Model>> m_pool;
    std::vector<ref<Model>> m_slots;
    // These labels become the slots of the next search.
    std::vector<ref<Model>> m_reserved;
};
