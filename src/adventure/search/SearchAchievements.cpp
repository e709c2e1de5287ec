/*
 * Keeps the solve time of each find and compares these times with fixed limits to decide what to
 * unlock. The hint flag and the solve time are saved, but the find times stay in memory.
 * BeginSearch restarts the clock and leaves the old find times alone, so ResetFinds has to clear
 * them before finds of a new search are compared.
 */
#include "adventure/search/SearchAchievements.h"

#include "adventure/scene/advAdventure.h"
#include "game/achievements/AchievementManager.h"
#include "game/profile/Profile.h"

namespace {
constexpr char HINT_USED[] = "bHOHintUsed";
constexpr float QUICK_SEARCH = 60;

struct Speed {
    const char* achievement;
    std::size_t finds;
    float seconds;
};
constexpr Speed SPEEDS[] = {
    {"HO_CollectSpeed_1", 5, 10},
    {"HO_CollectSpeed_2", 10, 10},
    {"HO_CollectSpeed_3", 15, 15},
};
} // namespace

void SearchAchievements::Load()
{
    m_hintUsed = Profile::Instance().GetLocalInt(HINT_USED, m_scene.GetScope()) > 0;
    m_scene.LoadTimeCount();
}

void SearchAchievements::Save() const
{
    Profile::Instance().SetLocalInt(HINT_USED, m_hintUsed ? 1 : 0, m_scene.GetScope());
    m_scene.SaveTimeCount();
}

void SearchAchievements::NoteFind()
{
    m_findTimes.push_back(m_scene.GetSolveTime());
}

bool SearchAchievements::HasFoundWithin(std::size_t finds, float seconds) const
{
    // Slides a window of `finds` finds in a row over the times, which must be in ascending order.
    // For 5 finds in 10 seconds, the times 3, 20, 22, 25, 27, 29 fail in the first window (27 - 3
    // = 24) and pass in the second (29 - 20 = 9).
    for (std::size_t first = 0; first + finds <= m_findTimes.size(); ++first) {
        if (m_findTimes[first + finds - 1] - m_findTimes[first] < seconds)
            return true;
    }
    return false;
}

void SearchAchievements::CheckSpeed(bool notify) const
{
    for (const Speed& speed : SPEEDS) {
        if (m_scene.AreAchievementsEnabled() && HasFoundWithin(speed.finds, speed.seconds))
            AchievementManager::Instance().Unlock(speed.achievement, 0, notify);
    }
}

void SearchAchievements::CheckSearch(bool notify) const
{
    if (!m_scene.AreAchievementsEnabled())
        return;
    if (m_scene.GetSolveTime() < QUICK_SEARCH)
        AchievementManager::Instance().ReportFeat("HO_FinishTime", notify);
    if (!m_hintUsed)
        AchievementManager::Instance().ReportFeat("HO_WithoutHint", notify);
}

void SearchAchievements::BeginSearch()
{
    m_hintUsed = false;
    m_scene.SetSolveTime(0);
}
