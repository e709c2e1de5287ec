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

// Receives the game's reports of achievements, and notifies the player, with one notification after another.
// Reports do nothing if the name is unknown, or if the game's properties don't enable the achievement.
class AchievementManager : public Singleton<AchievementManager>, public IUpdate
{
public:
    // Replaces all achievements with those of the data file. Load the game's properties first, because Add
    // uses them.
    void Load();
    // Does nothing if an enabled achievement already has this name.
    void Add(std::unique_ptr<Achievement> achievement);

    // --- Reports; an int result is the score if the call has unlocked the achievement, otherwise 0 ---

    // If Unlock or AddProgress unlocks an achievement, the earlier members of its group are unlocked, too.
    // All of them count for "AllAchievements". The profile isn't saved until a later update: after a won
    // puzzle or a found object, other code may still have to store its part of the change.
    int Unlock(std::string_view name, int level, bool notify);
    int AddProgress(std::string_view name, int amount, bool notify);
    // SetProgress doesn't unlock earlier members of the group. UnlockAll unlocks all achievements except
    // hidden ones, even those that aren't enabled. Neither function counts for "AllAchievements" or saves the
    // profile.
    int SetProgress(std::string_view name, int value, bool notify);
    void UnlockAll();

    // Reports a feat for which there are three achievements. Unlocks NAME and, if `notify` is true, adds 1 to
    // the progress of NAME_Several and NAME_All.
    void ReportFeat(const std::string& name, bool notify);

    // --- Queries ---

    // True if the property "achieve_NAME" is above 0.
    static bool IsEnabled(std::string_view name);
    Achievement* Find(std::string_view name) const;
    int GetEnabledCount() const;
    // GetCount includes achievements that aren't enabled. GetEnabledAt returns null for them.
    int GetCount() const { return static_cast<int>(m_achievements.size()); }
    Achievement* GetEnabledAt(int index) const;
    // Returns all members of the group in the order of their numbers, enabled or not. Empty if `group` is
    // empty.
    std::vector<Achievement*> GetGroup(std::string_view group) const;
    // Returns the unlocked achievements that the player hasn't seen yet, and for which Unlock has stored this
    // `level`.
    std::vector<Achievement*> CollectNew(int level) const;
    bool CheckState(std::string_view name, bool unlocked, int value) const;
    // Writes the state of all achievements to the log.
    void DumpState() const; // nothing calls it

    // --- Notifications: the panel "AchievementNotification", three seconds for each ---

    void QueueNotification(Achievement* achievement);
    // True while a notification is shown, or waits to be shown. If a notification's panel was closed too
    // early, the notification waits to be shown again.
    bool HasPendingNotifications() const { return m_notification || !m_queue.empty(); }
    void PreUpdate(float time) override;
    bool Update(float time) override;
    void CloseNotification();
    void CloseNotificationPanel();
    // Closes the current notification, and discards all others.
    void ClearNotifications();

    // --- The panel "AchievementWindow", which describes one achievement ---

    void ShowWindow(std::string_view name);
    Achievement* GetWindowAchievement();
    // Also marks the achievement in the window as seen.
    void CloseWindow();

private:
    int Count(Achievement& achievement, int amount, bool notify);
    void OnUnlocked(const Achievement& achievement);
    void ShowNotification(const Achievement& achievement);
    bool IsNotificationOpen() const;
    void RemoveFirstNotification();

    std::vector<std::unique_ptr<Achievement>> m_achievements;
    bool m_unsaved = false;

    Achievement* m_windowAchievement = nullptr;
    ref<PaneObject> m_window;

    // A notification stays in the queue until it has been shown for this time, or until the player closes it.
    // If travel closes its panel early, it is shown again.
    static constexpr float NOTIFICATION_SECONDS = 3;
    std::deque<Achievement*> m_queue;
    float m_timeLeft = NOTIFICATION_SECONDS;
    ref<PaneObject> m_notification;
    ref<Model> m_notificationBack;
};
