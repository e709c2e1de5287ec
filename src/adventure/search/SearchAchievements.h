#pragma once

#include <vector>

class advAdventure;

// How well the player searches, and what he wins by it.
class SearchAchievements
{
public:
    explicit SearchAchievements(advAdventure& scene) : m_scene(scene) {}

    // Each search counts by itself.
    void BeginSearch();
    // What counts over all visits of one search.
    void Load();
    void Save() const;

    void NoteHint() { m_hintUsed = true; }
    bool IsHintUsed() const { return m_hintUsed; }
    void NoteFind();
    // On this visit.
    bool HasFinds() const { return !m_findTimes.empty(); }

    // Many finds in a short time.
    void CheckSpeed(bool notify) const;
    // The whole search within a minute, or without a hint.
    void CheckSearch(bool notify) const;
    void ResetFinds() { m_findTimes.clear(); }

private:
    bool HasFoundWithin(std::size_t finds, float seconds) const;

    advAdventure& m_scene;
    bool m_hintUsed = false;
    std::vector<float> m_findTimes;
};
