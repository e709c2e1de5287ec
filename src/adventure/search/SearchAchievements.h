#pragma once

#include <vector>

class advAdventure;

// Records how well the player searches, and unlocks the achievements for it.
class SearchAchievements
{
public:
    explicit SearchAchievements(advAdventure& scene) : m_scene(scene) {}

    // Resets the hint flag and the solve time, which count for one search only.
    void BeginSearch();
    // Load and Save handle the hint flag and the solve time. The profile stores both values, because a search
    // can take several visits.
    void Load();
    void Save() const;

    void NoteHint() { m_hintUsed = true; }
    bool IsHintUsed() const { return m_hintUsed; }
    void NoteFind();
    // True if the player has found something in this search on this visit.
    bool HasFinds() const { return !m_findTimes.empty(); }

    // Unlocks the achievements for finding many objects in a short time.
    void CheckSpeed(bool notify) const;
    // If the search took less than a minute, or if the player used no hints, reports this to the
    // achievements.
    void CheckSearch(bool notify) const;
    void ResetFinds() { m_findTimes.clear(); }

private:
    bool HasFoundWithin(std::size_t finds, float seconds) const;

    advAdventure& m_scene;
    bool m_hintUsed = false;
    std::vector<float> m_findTimes;
};
