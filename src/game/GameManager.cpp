#include "game/GameManager.h"

#include "core/App.h"
#include "game/GameCreator.h"
#include "game/GameLevel.h"
#include "game/achievements/AchievementManager.h"
#include "game/profile/Profile.h"
#include "game/profile/TemporaryScope.h"
#include "input/Mouse.h"
#include "ui/CollectionOfItems.h"

#include <algorithm>
#include <climits>

namespace {
GameManager* current = nullptr;

// True if the manager must delete the level: closing was requested, or the level is closed and no panel will
// delete it.
bool IsToBeDisposedOf(const GameLevel* level)
{
    return level->IsCloseRequested() || (level->IsClosed() && !level->GetPanel());
}

int AddSecond(int seconds)
{
    return std::clamp(seconds, 0, INT_MAX - 1) + 1;
}

template <class Named>
Named* FindByName(const std::vector<std::unique_ptr<Named>>& list, std::string_view name)
{
    const auto found = std::ranges::find(list, name, &Named::GetName);
    return found != list.end() ? found->get() : nullptr;
}
} // namespace

GameManager::GameManager()
{
    current = this;
}

GameManager::~GameManager()
{
    current = nullptr;
    // Delete only the levels without a panel. All others are deleted with their panels.
    for (GameLevel* level : m_levels) {
        if (!level->GetPanel())
            delete level;
    }
}

GameManager* GameManager::Current()
{
    return current;
}

const DragRecord* GameManager::CurrentDrag()
{
    const GameLevel* level = CurrentLevel();
    return level ? level->GetRunningDrag() : nullptr;
}

// --- The stack of levels ---

GameLevel* GameManager::CreateLevel(const std::string& level, const std::string& chapter)
{
    return GameCreator::Instance().CreateLevel(level, chapter);
}

GameLevel* GameManager::CreateDefaultLevel(const std::string&, const std::string&)
{
    return nullptr;
}

void GameManager::OnLevelCreated(GameLevel*)
{
    if (GameLevel* level = GetCurrentLevel())
        level->SetMenuZoneRoot(nullptr);
}

void GameManager::AddLevel(GameLevel* level)
{
    if (level && !m_registrationSuspended)
        m_levels.push_back(level);
}

void GameManager::RemoveLevel(GameLevel* level, bool activateNext)
{
    const bool wasOnTop = level == GetCurrentLevel();
    if (std::erase(m_levels, level) > 0 && wasOnTop && activateNext)
        ActivateCurrentLevel();
}

void GameManager::ActivateCurrentLevel()
{
    GameLevel* level = GetOpenLevel();
    if (!level || App::IsQuitting())
        return;
    SelectCurrentScope();
    level->SetInputLocked(false);
    level->LoadState();
}

void GameManager::SelectCurrentScope() const
{
    const auto open = std::find_if(m_levels.rbegin(), m_levels.rend(), [](const GameLevel* level) {
        return !level->IsClosed() && !level->GetScope().empty();
    });
    if (open != m_levels.rend())
        Profile::Instance().SetLocalScope((*open)->GetScope());
}

void GameManager::DisposeOf(GameLevel& level)
{
    level.RunOnClose();
    const bool wasOnTop = &level == GetCurrentLevel();
    RemoveLevel(&level, false);
    const ref<GameLevel> uncovered(wasOnTop ? GetCurrentLevel() : nullptr);
    level.Close(true);
    level.End(false);
    // Only activate the uncovered level if it is still on top: code that was notified of the panel's end may
    // have opened another level.
    if (uncovered && uncovered.Get() == GetCurrentLevel())
        ActivateCurrentLevel();
}

void GameManager::DeleteAfterFrame(GameLevel& level)
{
    m_ended.emplace_back(&level);
}

void GameManager::DeleteEndedLevels()
{
    // One by one: a destructor may end further levels.
    while (!m_ended.empty()) {
        const std::unique_ptr<GameLevel> level = std::move(m_ended.front());
        m_ended.pop_front();
    }
}

void GameManager::RunOnCloseOfLevels()
{
    for (GameLevel* level : std::vector(m_levels.rbegin(), m_levels.rend()))
        level->RunOnClose();
}

void GameManager::CloseAllLevels()
{
    for (GameLevel* level : std::vector(m_levels))
        level->RunOnClose();
    if (Profile::IsAlive())
        Profile::Instance().Save();
}

// --- A frame ---

bool GameManager::Update(float time)
{
    UpdateLevels(time);
    UpdateDelayedCalls(time);
    if (!App::IsPaused() && UpdatePlayTime(time))
        CheckNonStopAchievements(true);
    UpdateSaves(time);
    return true;
}

bool GameManager::UpdateLevels(float time)
{
    // Search from the start each time: closing a level may close or open others.
    for (auto level = std::ranges::find_if(m_levels, IsToBeDisposedOf); level != m_levels.end();
         level = std::ranges::find_if(m_levels, IsToBeDisposedOf))
        DisposeOf(**level);

    if (GameLevel* level = GetOpenLevel())
        level->Update(time);
    return true;
}

GameLevel* GameManager::GetOpenLevel() const
{
    GameLevel* level = GetCurrentLevel();
    return level && !level->IsClosed() ? level : nullptr;
}

bool GameManager::UpdatePlayTime(float time)
{
    m_playTimeFraction += time;
    if (m_playTimeFraction <= 1)
        return false;
    m_playTimeFraction -= 1;
    Profile& profile = Profile::Instance();
    profile.SetSessionInt("CurrPlayTime", AddSecond(profile.GetSessionInt("CurrPlayTime")));
    profile.SetGlobalInt("TotalPlayTime", AddSecond(profile.GetGlobalInt("TotalPlayTime")));
    return true;
}

void GameManager::CheckNonStopAchievements(bool notify)
{
    if (const GameLevel* level = GetOpenLevel(); level && level->IsBonusReplay())
        return;
    constexpr int hour = 3600;
    const int seconds = Profile::Instance().GetSessionInt("CurrPlayTime");
    if (seconds >= hour)
        AchievementManager::Instance().Unlock("NonStop_Time1", 0, notify);
    if (seconds >= 3 * hour)
        AchievementManager::Instance().Unlock("NonStop_Time2", 0, notify);
}

void GameManager::UpdateSaves(float time)
{
    constexpr float interval = 3;
    if (Mouse::Instance().WentUp(0)) {
        if (m_savesDue == 0)
            m_untilSave = interval;
        // Save twice: an action that this click has started may still be running at the first save.
        m_savesDue = 2;
    }
    if (m_savesDue == 0 || (m_untilSave -= time) > 0 || Profile::Instance().IsLocked())
        return;
    --m_savesDue;
    m_untilSave = interval;
    for (GameLevel* level : m_levels) {
        if (level->IsClosed())
            continue;
        const TemporaryScope temporaryScope(level->GetScope());
        level->SaveProgress();
    }
    Profile::Instance().Save();
}

void GameManager::SaveSoon()
{
    m_savesDue = std::max(m_savesDue, 1);
    m_untilSave = 0;
}

bool GameManager::OnDraw(Gfx& gfx)
{
    if (GameLevel* level = GetOpenLevel())
        level->OnDraw(gfx);
    return true;
}

bool GameManager::OnBeginScene()
{
    if (GameLevel* level = GetOpenLevel())
        level->OnBeginScene();
    return true;
}

// --- Delayed calls ---

void GameManager::AddDelayedCall(float delay, int argument, DelayedFunction function, ref_object* owner,
                                 bool waitWhilePaused)
{
    m_delayedCalls.push_back(
        {delay, argument, std::move(function), owner, waitWhilePaused, m_delayedCallCount++});
}

void GameManager::AddDelayedCallEx(float delay, int argument, DelayedFunction function, bool waitWhilePaused)
{
    AddDelayedCall(delay, argument, std::move(function), this, waitWhilePaused);
}

void GameManager::UpdateDelayedCalls(float time)
{
    // Find the next call by its number, because an iterator may become invalid: a call may run whole frames,
    // in which other calls are erased. Calls that are added during this loop must wait for the next update.
    const std::uint64_t end = m_delayedCallCount;
    auto call = m_delayedCalls.begin();
    while (call != m_delayedCalls.end() && call->number < end) {
        const bool waits = call->waitWhilePaused && App::IsPaused();
        if (waits || (call->delay -= time) >= 0) {
            ++call;
            continue;
        }
        const DelayedCall due = std::move(*call);
        m_delayedCalls.erase(call);
        if (due.owner && due.function)
            due.function(due.argument);
        call = std::ranges::upper_bound(m_delayedCalls, due.number, {}, &DelayedCall::number);
    }
}

// --- Pause ---

void GameManager::PauseScene(bool paused)
{
    if (paused)
        m_scenePause.Reset();
    PauseAnimations(LevelView::FindZoomNode(), paused);
}

// --- Difficulty ---

void GameManager::SetGameDifficulty(int difficulty)
{
    // Save the timers first, because LoadTimers reads them from the profile.
    if (GameLevel* level = GetOpenLevel())
        level->SaveTimers();
    Profile::Instance().SetGlobalInt(DIFFICULTY, difficulty);
    for (GameLevel* level : m_levels) {
        if (!level->IsClosed())
            level->LoadTimers();
    }
}

int GameManager::GetGameDifficulty() const
{
    const int difficulty = Profile::Instance().GetGlobalInt(DIFFICULTY);
    return difficulty < 0 ? CASUAL : difficulty;
}

float GameManager::GetHintTime(const std::string&, const std::string&, bool& enabled, bool& perLevel)
{
    enabled = true;
    perLevel = false;
    return 10;
}

float GameManager::GetSkipTime(const std::string&, const std::string&, bool& enabled, bool& perLevel)
{
    enabled = true;
    perLevel = true;
    return 30;
}

// --- Cheats ---

void GameManager::AddCheat(std::string name, std::string sequence, bool active, bool toggle)
{
    AddCheat(std::make_unique<CheatWatcher>(std::move(name), std::move(sequence), active, toggle));
}

void GameManager::AddCheat(std::unique_ptr<CheatWatcher> cheat)
{
    m_cheats.push_back(std::move(cheat));
}

CheatWatcher* GameManager::FindCheat(std::string_view name) const
{
    return FindByName(m_cheats, name);
}

bool GameManager::IsCheatActive(std::string_view name) const
{
    const CheatWatcher* cheat = FindCheat(name);
    return cheat && cheat->IsActive();
}

bool GameManager::SetCheatActive(std::string_view name, bool active)
{
    CheatWatcher* cheat = FindCheat(name);
    if (!cheat)
        return false;
    cheat->SetActive(active);
    OnCheatChanged(cheat->GetName(), active);
    return true;
}

void GameManager::OnChar(char character)
{
    // Loop by index, because a cheat may add others.
    for (std::size_t i = 0; i < m_cheats.size(); ++i) {
        CheatWatcher& cheat = *m_cheats[i];
        const bool wasActive = cheat.IsActive();
        cheat.Feed(character);
        if (cheat.IsActive() != wasActive)
            OnCheatChanged(cheat.GetName(), cheat.IsActive());
    }
}

// --- Collections ---

void GameManager::AddCollection(const std::string& name)
{
    if (std::unique_ptr<CollectionOfItems> collection = CreateCollection(name)) {
        collection->Init(name);
        m_collections.push_back(std::move(collection));
    }
}

std::unique_ptr<CollectionOfItems> GameManager::CreateCollection(const std::string&)
{
    return std::make_unique<CollectionOfItems>();
}

CollectionOfItems* GameManager::FindCollection(std::string_view name) const
{
    return FindByName(m_collections, name);
}
