#pragma once

#include "adventure/search/SceneObjects.h"
#include "adventure/search/SearchLabels.h"

// One word of the list, and its objects.
struct advHOEntry {
    // GetCount returns the number of objects that aren't found yet, including those in flight. GetPending
    // only counts those that haven't been clicked.
    int GetCount() const;
    int GetPending() const;

    std::string name;
    std::vector<ref<Model>> nodes;
    // If true, the player can't take the objects yet. Hints then show `hintTargets`, if there are any.
    bool locked = false;
    std::vector<ref<Model>> hintTargets = {};
};

// The words of a search by list. Each slot (a label in the bar) shows the entry with the same index. The
// remaining entries are finished, or wait for a free slot.
class SearchList
{
public:
    SearchList(advAdventure& scene, SceneObjects& objects, SearchLabels& labels);

    // --- Choosing ---

    // Restores the words of a search that the player has left, in their old places. Includes words and
    // objects that have been found.
    void Restore();
    // Adds the object to its word's entry. True if the entry is new. A new entry gets all objects of the word
    // that haven't been found yet.
    bool Add(Model* node);
    // Adds random words until there are `count` entries, or no words are left.
    void Fill(int count, const std::vector<std::string>& excluded);
    void AddAll();

    const std::vector<advHOEntry>& GetEntries() const { return m_entries; }
    const advHOEntry& GetEntry(int index) const { return m_entries[static_cast<std::size_t>(index)]; }
    // Returns the index of the entry for the node's word, or -1 if there is none.
    int FindIndex(const TransformNode* node) const;
    // The number of entries that are shown on slots.
    int GetShownCount() const;
    // The index of the first entry that waits for a slot. If none waits, or if there are no slots, the number
    // of entries.
    int GetFirstWaiting() const;
    int CountLeft() const;
    int CountAll() const;

    // --- Playing ---

    void Start(const std::string& labelPattern);
    // Makes the entry's objects clickable, and shows its label.
    void Show(int index);
    // Locks or unlocks the node's word. Returns the index of its entry, or -1 for a node without an entry.
    int Lock(const Model* node, bool locked);
    void SetHintTargets(int index, std::vector<ref<Model>> targets);
    // Replaces finished words in the bar with words that wait for a slot.
    void MoveUp();
    void Save() const;
    // Called at the end of a search. Removes the finished words, and keeps the others for the next search.
    void DropFinished();

    // --- Labels ---

    // Updates the state of all objects, and the text of all labels. An object can only be found while the bar
    // shows its word.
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
