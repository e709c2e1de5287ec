#pragma once

#include "adventure/search/SceneObjects.h"
#include "adventure/search/SearchLabels.h"

// One word of the list.
struct advHOEntry {
    // The objects that still count on the label, also those in flight; and those not clicked yet.
    int GetCount() const;
    int GetPending() const;

    std::string name;
    std::vector<ref<Model>> nodes;
    // Its objects can't be taken yet, and hints show the targets instead.
    bool locked = false;
    std::vector<ref<Model>> hintTargets = {};
};

// The words of a list search. The first ones stand on the slots, in their order; the others wait for a slot
// to come free.
class SearchList
{
public:
    SearchList(advAdventure& scene, SceneObjects& objects, SearchLabels& labels);

    // --- Choosing ---

    // The words of a search that was left, each in its place, and with what was found of it.
    void Restore();
    // With all other objects of its word that aren't found yet. True when that made a new entry.
    bool Add(Model* node);
    // Draws words until there are so many, or none is left to draw.
    void Fill(int count, const std::vector<std::string>& excluded);
    void AddAll();

    const std::vector<advHOEntry>& GetEntries() const { return m_entries; }
    const advHOEntry& GetEntry(int index) const { return m_entries[static_cast<std::size_t>(index)]; }
    // By the node's word; -1 for none.
    int FindIndex(const TransformNode* node) const;
    // The entries on slots.
    int GetShownCount() const;
    // The number of entries when none waits.
    int GetFirstWaiting() const;
    int CountLeft() const;
    int CountAll() const;

    // --- Playing ---

    void Start(const std::string& labelPattern);
    // Puts the entry's objects into play.
    void Show(int index);
    // Gives the entry's index, -1 for a node without one.
    int Lock(const Model* node, bool locked);
    void SetHintTargets(int index, std::vector<ref<Model>> targets);
    // Waiting words take the slots of those that are done.
    void MoveUp();
    void Save() const;
    // At the end: only what wasn't found stays for another search.
    void DropFinished();

    // --- Labels ---

    // Every object gets the state that goes with its entry's place, and every slot its text.
    void UpdateAll();
    void WriteLabels();
    void WriteLabel(int slot);
    void ColorLabel(const advHOEntry& entry, Model* label, bool markOffScreen) const;

private:
    advHOEntry& At(int index) { return m_entries[static_cast<std::size_t>(index)]; }
    void UpdateStates(int index);

    advAdventure& m_scene;
    SceneObjects& m_objects;
    SearchLabels& m_labels;
    std::vector<advHOEntry> m_entries;
};
