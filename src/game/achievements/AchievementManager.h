#pragma once

#include "core/IUpdate.h"
#include "core/Singleton.h"
#include "core/ref.h"
#include "game/achievements/Achievement.h"
#include "scene/Model.h"
#include "ui/PaneObject.h"

#include <deque>
#include <memory>
#include <string_view>
#include <vector>

// Takes the game's reports of what the player has achieved, and tells him, one notification after another.
// An achievement that the game's properties don't enable counts as unknown; unknown names do nothing.
class AchievementManager : public Singleton<AchievementManager>, public IUpdate
{
public:
    // After the game's properties; in place of all that were known.
    void Load();
    // Nothing when the name is taken.
    void Add(std::unique_ptr<Achievement> achievement);

    // --- Reports: each gives the score when it unlocked the achievement, else 0 ---

    // Both unlock the earlier members of its group, count for "AllAchievements", and have the profile saved
    // with the next update: a save in the middle of a win or a find would keep one half of it.
    int Unlock(std::string_view name, int level, bool notify);
    int AddProgress(std::string_view name, int amount, bool notify);
    // These two change nothing beside the achievement itself, and leave the saving to others.
    int SetProgress(std::string_view name, int value, bool notify);
    void UnlockAll();

    // A feat that has three achievements: unlocks NAME and, with `notify`, counts for NAME_Several and
    // NAME_All.
    void ReportFeat(const std::string& name, bool notify);

    // --- Questions ---

    // The property "achieve_NAME" is above 0.
    static bool IsEnabled(std::string_view name);
    Achievement* Find(std::string_view name) const;
    int GetEnabledCount() const;
    // The index runs over all achievements; null for one that isn't enabled.
    int GetCount() const { return static_cast<int>(m_achievements.size()); }
    Achievement* GetEnabledAt(int index) const;
    // All members, enabled or not, by their numbers; none for the empty name.
    std::vector<Achievement*> GetGroup(std::string_view group) const;
    // Unlocked with this level, and not seen yet.
    std::vector<Achievement*> CollectNew(int level) const;
    bool CheckState(std::string_view name, bool unlocked, int value) const;
    // Into the log.
    void DumpState() const; // nothing calls it

    // --- Notifications: the panel "AchievementNotification", three seconds for each ---

    void QueueNotification(Achievement* achievement);
    // A notification is shown, or waits: also for its panel to come again, when something closed that too
    // early.
    bool HasPendingNotifications() const { return m_notification || !m_queue.empty(); }
    void PreUpdate(float time) override;
    bool Update(float time) override;
    void CloseNotification();
    void CloseNotificationPanel();
    // The one that is shown and those that wait.
    void ClearNotifications();

    // --- One achievement in full: the panel "AchievementWindow" ---

    void ShowWindow(std::string_view name);
    Achievement* GetWindowAchievement();
    // The achievement in the window has been seen.
    void CloseWindow();

private:
    int Count(Achievement& achievement, int amount, bool notify);
    void OnUnlocked(const Achievement& achievement);
    void ShowNotification(const Achievement& achievement);
    bool IsNotificationOpen() const;
    void DropFirst();

    std::vector<std::unique_ptr<Achievement>> m_achievements;
    bool m_unsaved = false;

    Achievement* m_windowAchievement = nullptr;
    ref<PaneObject> m_window;

    // The first one stays until it has had its time: a travel may close its panel early.
    static constexpr float NOTIFICATION_SECONDS = 3;
    std::deque<Achievement*> m_queue;
    float m_timeLeft = NOTIFICATION_SECONDS;
    ref<PaneObject> m_notification;
    ref<Model> m_notificationBack;
};
