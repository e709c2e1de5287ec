// The functions of GameLevel for the values that it stores in the profile: the charges of hint and skip, the
// solve time, and whether the level was won.

#include "game/CheatNames.h"
#include "game/GameLevel.h"
#include "game/GameManager.h"
#include "game/ValueNames.h"
#include "game/achievements/AchievementManager.h"
#include "game/profile/Profile.h"

#include <algorithm>
#include <climits>

namespace {
// The game manager's settings for the hint timer or the skip timer of a level.
struct Recharge {
    float seconds;
    bool enabled;
    const std::string& scope;
};

Recharge Ask(const GameLevel& level, decltype(&GameManager::GetHintTime) question)
{
    bool enabled = true;
    bool perLevel = false;
    const float seconds =
        (GameManager::Current()->*question)(level.GetLevelName(), level.GetChapter(), enabled, perLevel);
    return {seconds, enabled, perLevel ? level.GetScope() : level.GetChapter()};
}

bool IsDeveloperMode()
{
    return GameManager::Current()->IsCheatActive(CHEAT_DEBUG);
}
} // namespace

// --- Hint and skip ---

void GameLevel::LoadTimers()
{
    if (HasHintTimer())
        LoadHintTimer();
    if (CanSkip())
        LoadSkipTimer();
}

void GameLevel::SaveTimers()
{
    if (HasHintTimer())
        SaveHintTimer();
    if (IsSkipTimerActive())
        SaveSkipTimer();
}

void GameLevel::LoadHintTimer()
{
    const Recharge recharge = Ask(*this, &GameManager::GetHintTime);
    m_hint.Load(recharge.seconds, recharge.scope);
}

void GameLevel::SaveHintTimer()
{
    const Recharge recharge = Ask(*this, &GameManager::GetHintTime);
    m_hint.recharge = recharge.seconds;
    m_hint.Save(recharge.scope);
}

void GameLevel::CarryHintTimer(const std::string& fromChapter, const std::string& toChapter)
{
    RechargeTimer::CarryOver(HINT_TIMER, fromChapter, toChapter);
}

int GameLevel::GetHintProgress() const
{
    return HasHintTimer() && IsDeveloperMode() ? 100 : m_hint.GetPercent();
}

void GameLevel::LoadSkipTimer()
{
    const Recharge recharge = Ask(*this, &GameManager::GetSkipTime);
    if (recharge.enabled) {
        m_skip.Load(recharge.seconds, recharge.scope);
    } else {
        m_skip.loaded = false;
        m_skip.recharge = -1;
    }
}

void GameLevel::SaveSkipTimer()
{
    const Recharge recharge = Ask(*this, &GameManager::GetSkipTime);
    m_skip.recharge = recharge.seconds;
    m_skip.Save(recharge.scope);
}

int GameLevel::GetSkipProgress() const
{
    return CanSkip() && IsDeveloperMode() ? 100 : m_skip.GetPercent();
}

bool GameLevel::Skip()
{
    if (m_won || !CanSkip())
        return false;
    GameWin(true);
    Log("Game Skipped: %s", m_levelName.c_str());
    return true;
}

// --- Winning ---

void GameLevel::LoadTimeCount()
{
    if (const int milliseconds = Profile::Instance().GetLocalInt("TimeCount", m_scope); milliseconds >= 0)
        m_solveTime = static_cast<float>(milliseconds / 1000);
}

void GameLevel::SaveTimeCount()
{
    constexpr float longest = INT_MAX / 1000;
    const int seconds = static_cast<int>(std::min(m_solveTime + 0.5f, longest));
    Profile::Instance().SetLocalInt("TimeCount", seconds * 1000, m_scope);
}

void GameLevel::GameWin(bool skipped)
{
    if (m_won)
        return;
    Profile::Instance().SetGlobalInt(m_chapter + "_" + m_levelName + SUFFIX_COMPLETED, 1);
    Log("Game Win: %s", m_levelName.c_str());
    m_won = true;
    CancelAllDrags(true, false);
    // Check the achievements before OnWin, which may start an effect that locks the profile. If the player
    // quits during the effect, everything that was stored after the lock began is lost.
    CheckPuzzleAchievements(skipped, true);
    OnWin();
}

void GameLevel::CheckPuzzleAchievements(bool skipped, bool notify)
{
    // Automatic play skips puzzles, but must still earn all achievements.
    if (!AreAchievementsEnabled() || (skipped && !GameManager::Current()->IsCheatActive(CHEAT_AUTO_PLAY)))
        return;
    constexpr float quick = 60;
    if (m_solveTime < quick)
        AchievementManager::Instance().ReportFeat("PZ_SolveTime", notify);
    AchievementManager::Instance().ReportFeat("PZ_WithoutSkip", notify);
}
