/*
 * Keeps the achievements from the data file, turns the game's reports into progress and unlocks,
 * and shows the results in panels. Unlock and AddProgress find the achievement, change its profile
 * values, pass a fresh unlock to OnUnlocked, and set a flag that makes Update save the profile
 * later. DoUnlock can append to a queue, whose first entry is the notification on screen or the
 * next one due. The queue and the window hold plain pointers into the list of achievements, so
 * both must be emptied before the list is.
 */
#include "game/achievements/AchievementManager.h"

#include "core/App.h"
#include "game/GameManager.h"
#include "game/GameProperties.h"
#include "game/achievements/StarRow.h"
#include "game/profile/Profile.h"
#include "input/Mouse.h"
#include "loading/Documents.h"
#include "loading/NodeRegistrator.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControl.h"

#include <algorithm>
#include <utility>

namespace {
// The progress of this achievement is the number of unlocked achievements. Once it is unlocked, it also
// counts itself.
constexpr std::string_view ALL_ACHIEVEMENTS = "AllAchievements";
// If a notification is closed early with less time left than this, it isn't shown again: it would only
// flicker.
constexpr float NOTICEABLE_SECONDS = 0.5f;

// Hands an <achievement> element to the manager, so that loading the document in
// AchievementManager::Load refills the list through Add.
class achievementLoad : public ILoadable
{
public:
    void Load(ILoadable*, IElementLoad& element) override
    {
        auto achievement = std::make_unique<Achievement>();
        achievement->Load(element);
        AchievementManager::Instance().Add(std::move(achievement));
    }
};
const RegisterElement<achievementLoad> achievementElement("achievement");

void ShowText(const PaneObject& panel, const char* controlName, const std::string& id)
{
    if (auto* control = panel.FindChild<PanelControl>(controlName))
        control->SetText("$" + id);
}

void ShowImage(const PaneObject& panel, const std::string& model)
{
    if (auto* place = panel.FindChild<PanelControl>("image"))
        Model::Create(place)->SetModelByName(model.c_str());
}

void Close(const ref<PaneObject>& panel)
{
    if (panel)
        panel->Close();
}
} // namespace

void AchievementManager::Load()
{
    // First close everything that points to an achievement.
    ClearNotifications();
    // Must come before the list is cleared, because it still marks the achievement in the window
    // as seen.
    CloseWindow();
    m_achievements.clear();
    Documents::Load("data/Achievements.xml");
}

void AchievementManager::Add(std::unique_ptr<Achievement> achievement)
{
    if (!Find(achievement->name))
        m_achievements.push_back(std::move(achievement));
}

// --- Reports ---

int AchievementManager::Unlock(std::string_view name, int level, bool notify)
{
    Achievement* achievement = Find(name);
    // Leaving here for an unlocked achievement preserves the level of its first unlock, which
    // CollectNew compares.
    if (!achievement || !achievement->visible || achievement->IsUnlocked())
        return 0;
    achievement->SetLevel(level);
    const int score = achievement->DoUnlock(notify);
    // Without a current player, DoUnlock stores nothing. The achievement then stays locked, and
    // neither its group nor the overall count may change.
    if (achievement->IsUnlocked())
        OnUnlocked(*achievement);
    m_unsaved = true;
    return score;
}

int AchievementManager::AddProgress(std::string_view name, int amount, bool notify)
{
    Achievement* achievement = Find(name);
    if (!achievement)
        return 0;
    const int score = Count(*achievement, amount, notify);
    m_unsaved = true;
    return score;
}

int AchievementManager::Count(Achievement& achievement, int amount, bool notify)
{
    // Compares the state before and after the call instead of testing the score, because an
    // achievement worth 0 points returns 0 even when it unlocks.
    const bool wasUnlocked = achievement.IsUnlocked();
    const int score = achievement.AddProgress(amount, notify);
    if (!wasUnlocked && achievement.IsUnlocked())
        OnUnlocked(achievement);
    Log("Achievement:: %s, value = %i", achievement.name.c_str(), achievement.GetValue());
    return score;
}

void AchievementManager::OnUnlocked(const Achievement& achievement)
{
    // When the last Count below unlocks "AllAchievements", it calls this method again for that
    // achievement, which then counts itself. With a target of 10, the tenth unlock raises the
    // value to 10, and the nested call raises it to 11. The recursion ends there, because Count
    // now finds it already unlocked.
    Achievement* const all = Find(ALL_ACHIEVEMENTS);
    for (Achievement* earlier : GetGroup(achievement.group)) {
        // The group is sorted by number, so the loop stops before the later steps. If number 2 is
        // unlocked while the visible numbers 0 and 1 are still locked, both are unlocked without a
        // notification, and the overall count rises by 3.
        if (earlier == &achievement)
            break;
        if (earlier->IsUnlocked())
            continue;
        earlier->DoUnlock(false);
        // Checked again, because DoUnlock leaves a hidden achievement locked, and it must not
        // count then.
        if (all && earlier->IsUnlocked())
            Count(*all, 1, false);
    }
    if (all)
        Count(*all, 1, true);
}

int AchievementManager::SetProgress(std::string_view name, int value, bool notify)
{
    Achievement* achievement = Find(name);
    return achievement ? achievement->SetProgress(value, notify) : 0;
}

void AchievementManager::UnlockAll()
{
    for (const auto& achievement : m_achievements)
        achievement->DoUnlock(false);
}

void AchievementManager::ReportFeat(const std::string& name, bool notify)
{
    Unlock(name, 0, notify);
    // If `notify` is false, the amount is 0. That adds nothing, but still unlocks an achievement
    // whose stored value has already reached its target. An unlock of these two never queues a
    // notification of its own.
    for (const char* ending : {"_Several", "_All"})
        AddProgress(name + ending, notify ? 1 : 0, false);
}

// --- Queries ---

bool AchievementManager::IsEnabled(std::string_view name)
{
    // Called every second after an hour of play. The static string avoids an allocation each time.
    static std::string property;
    // GetInt returns -1 for an unknown name, so an achievement without this property is disabled.
    return GameProperties::Instance().GetInt(property.assign("achieve_").append(name)) > 0;
}

Achievement* AchievementManager::Find(std::string_view name) const
{
    const auto found = std::ranges::find(m_achievements, name, &Achievement::name);
    return found != m_achievements.end() && IsEnabled(name) ? found->get() : nullptr;
}

int AchievementManager::GetEnabledCount() const
{
    return static_cast<int>(std::ranges::count_if(m_achievements, IsEnabled, &Achievement::name));
}

Achievement* AchievementManager::GetEnabledAt(int index) const
{
    if (index < 0 || index >= GetCount())
        return nullptr;
    Achievement* achievement = m_achievements[static_cast<std::size_t>(index)].get();
    return IsEnabled(achievement->name) ? achievement : nullptr;
}

std::vector<Achievement*> AchievementManager::GetGroup(std::string_view group) const
{
    std::vector<Achievement*> members;
    // Achievements without a group have an empty group name. Without the check for it, they would
    // all count as members of one group.
    for (const auto& achievement : m_achievements)
        if (!group.empty() && achievement->group == group)
            members.push_back(achievement.get());
    std::ranges::stable_sort(members, {}, &Achievement::groupNumber);
    return members;
}

std::vector<Achievement*> AchievementManager::CollectNew(int level) const
{
    std::vector<Achievement*> found;
    // Doesn't go through Find, so the result can include achievements that aren't enabled.
    for (const auto& achievement : m_achievements)
        if (achievement->IsUnlocked() && !achievement->IsSeen() && achievement->GetLevel() == level)
            found.push_back(achievement.get());
    return found;
}

bool AchievementManager::CheckState(std::string_view name, bool unlocked, int value) const
{
    const Achievement* achievement = Find(name);
    return achievement && achievement->IsUnlocked() == unlocked && achievement->GetValue() == value;
}

void AchievementManager::DumpState() const
{
    // Logs the arguments in the order in which CheckState takes them.
    for (const auto& achievement : m_achievements)
        Log("CheckAchievement(%s, %s, %i);", achievement->name.c_str(),
            achievement->IsUnlocked() ? "true" : "false", achievement->GetValue());
}

// --- Notifications ---

void AchievementManager::QueueNotification(Achievement* achievement)
{
    m_queue.push_back(achievement);
}

// Closes a notification that the player presses. The press also reaches the button behind it, which may pause
// the game. Update would then leave the notification open. Therefore, it is closed here, before the panels
// are updated.
void AchievementManager::PreUpdate(float)
{
    if (!IsNotificationOpen() || App::IsPaused())
        return;
    const Mouse& mouse = Mouse::Instance();
    const int touch = mouse.GetTouchOnModel(m_notificationBack.Get());
    if (touch >= 0 && mouse.WentDown(touch))
        CloseNotification();
}

bool AchievementManager::Update(float time)
{
    // While the profile is locked, the exchange isn't evaluated, so the flag survives until a
    // later update can save. This stands before the pause check, so a paused game saves too.
    if (!Profile::Instance().IsLocked() && std::exchange(m_unsaved, false))
        Profile::Instance().Save();
    if (App::IsPaused())
        return true;
    if (IsNotificationOpen()) {
        m_timeLeft -= time;
        if (m_timeLeft <= 0)
            CloseNotification();
        return true;
    }
    // Wait during a film or a fade: the notification would cover it.
    const bool covered = GameManager::Current() && GameManager::Current()->IsLevelCovered();
    // The reference can still be set while the old panel is closing. The next notification waits
    // until it is gone.
    if (m_notification || m_queue.empty() || covered)
        return true;
    // Skip the notification if the achievement is locked again, because the player's profile went back to an
    // earlier state.
    if (m_queue.front()->IsUnlocked() && m_timeLeft > NOTICEABLE_SECONDS)
        ShowNotification(*m_queue.front());
    // Reached without a panel if the notification was skipped or its panel couldn't be added.
    // Dropping the entry keeps it from blocking the queue.
    if (!m_notification)
        RemoveFirstNotification();
    return true;
}

bool AchievementManager::IsNotificationOpen() const
{
    return m_notification && !m_notification->IsClosing();
}

void AchievementManager::ShowNotification(const Achievement& achievement)
{
    m_notification = PanelManager::Instance().AddPanel("AchievementNotification");
    const PaneObject* panel = m_notification.Get();
    if (!panel)
        return;
    ShowText(*panel, "name", achievement.captionId);
    ShowImage(*panel, achievement.iconModel);
    auto* empty = panel->FindChild<PanelControl>("Star");
    auto* full = panel->FindChild<PanelControl>("StarFull");
    if (empty && full) {
        empty->SetVisible(false);
        full->SetVisible(false);
        // The group size includes members that aren't enabled, and is 0 for an achievement without
        // a group.
        AddStarRow(empty->GetParent(), *empty, *full, achievement,
                   static_cast<int>(GetGroup(achievement.group).size()));
    }
    m_notificationBack = panel->FindChild<Model>("Back");
}

void AchievementManager::CloseNotification()
{
    // While the panel is already closing, its entry has either been removed or is meant to be
    // shown again. A second call must therefore leave the queue alone.
    if (IsNotificationOpen())
        RemoveFirstNotification();
    CloseNotificationPanel();
}

void AchievementManager::RemoveFirstNotification()
{
    if (!m_queue.empty())
        m_queue.pop_front();
    m_timeLeft = NOTIFICATION_SECONDS;
}

void AchievementManager::CloseNotificationPanel()
{
    // Leaves the queue and the remaining time as they are, so Update can show the same
    // notification again.
    Close(m_notification);
}

void AchievementManager::ClearNotifications()
{
    m_queue.clear();
    // The queue is empty by now, so this only restores the full time for the next notification.
    RemoveFirstNotification();
    CloseNotificationPanel();
}

// --- The window ---

void AchievementManager::ShowWindow(std::string_view name)
{
    // Happens before the name is looked up, so even an unknown name closes what was open.
    ClearNotifications();
    CloseWindow();
    Achievement* achievement = Find(name);
    if (!achievement)
        return;
    m_window = PanelManager::Instance().AddPanel("AchievementWindow");
    const PaneObject* panel = m_window.Get();
    if (!panel)
        return;
    // Set only once the panel exists. Otherwise, CloseWindow would mark an achievement as seen
    // that was never shown.
    m_windowAchievement = achievement;
    ShowText(*panel, "name", achievement->captionId);
    ShowText(*panel, "description", achievement->descriptionId);
    ShowImage(*panel, achievement->imageModel);
    if (TransformNode* mark = panel->FindChild("fb_icon"))
        mark->SetVisible(achievement->IsPosted());
}

Achievement* AchievementManager::GetWindowAchievement()
{
    // If the panel has gone without CloseWindow, the achievement is forgotten here and isn't
    // marked as seen.
    if (!m_window)
        m_windowAchievement = nullptr;
    return m_windowAchievement;
}

void AchievementManager::CloseWindow()
{
    Close(m_window);
    // The exchange clears the pointer first, so a second call marks nothing.
    if (Achievement* seen = std::exchange(m_windowAchievement, nullptr))
        seen->MarkSeen();
}
