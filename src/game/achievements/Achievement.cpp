/*
 * Reads an achievement's description from a data element, and keeps the player's state for it as
 * integers in the profile, under keys built from its name. AddProgress goes through SetProgress,
 * which calls DoUnlock once the target is reached. DoUnlock is the one place that reports to Game
 * Center, queues the notification and yields the score.
 */
#include "game/achievements/Achievement.h"

#include "game/GameCenter.h"
#include "game/VxManager.h"
#include "game/achievements/AchievementManager.h"
#include "game/profile/Profile.h"
#include "loading/IElementLoad.h"

#include <algorithm>
#include <limits>

namespace {
// The order matters, because the checks use >=: a stored 2 counts as both unlocked and seen.
enum State { UNLOCKED = 1, SEEN = 2 };
} // namespace

void Achievement::Load(IElementLoad& element)
{
    name = Attribute("name", element).GetText();
    captionId = Attribute("caption_id", element).GetText();
    descriptionId = Attribute("descr_id", element).GetText();
    iconModel = Attribute("icon_model", element).GetText();
    imageModel = Attribute("image_model", element).GetText();
    backModel = Attribute("back_model", element).GetText();
    group = Attribute("group", element).GetText();
    gameCenterId = Attribute("game_center_id", element).GetText();
    groupNumber = Attribute("group_num", element).AsInt();
    score = Attribute("add_score", element).AsInt();
    valueToOpen = Attribute("value_to_open", element).AsInt();
    progress = Attribute("progress", element).AsInt() > 0;
    secret = Attribute("secret", element).AsInt() > 0;
    // Inverted: a "hide" of 1 makes the achievement invisible.
    visible = Attribute("hide", element).AsInt() <= 0;
}

const std::string& Achievement::GetKey(const char* prefix, const char* ending) const
{
    // After an hour of play, an achievement is reported every second. The static string avoids an allocation
    // each time.
    static std::string key;
    // With the name "Doll", the prefix "ach_" and the ending "_val" give "ach_Doll_val".
    return key.assign(prefix).append(name).append(ending);
}

bool Achievement::IsUnlocked() const
{
    return Profile::Instance().GetGlobalInt(GetStateKey()) >= UNLOCKED;
}

bool Achievement::IsSeen() const
{
    return Profile::Instance().GetGlobalInt(GetStateKey()) >= SEEN;
}

bool Achievement::IsPosted() const
{
    return Profile::Instance().GetGlobalInt(GetPostedKey()) > 0;
}

int Achievement::GetValue() const
{
    // A negative stored value counts as 0, so the subtraction in AddProgress can't overflow.
    return std::max(Profile::Instance().GetGlobalInt(GetValueKey()), 0);
}

int Achievement::GetLevel() const
{
    return Profile::Instance().GetGlobalInt(GetLevelKey());
}

int Achievement::DoUnlock(bool notify)
{
    if (IsUnlocked() || !visible)
        return 0;
    Profile::Instance().SetGlobalInt(GetStateKey(), UNLOCKED);
    // Return 0 if there is no current player, because nothing was stored then.
    if (!IsUnlocked())
        return 0;
    GameCenter::Instance().ReportAchievement(gameCenterId, 100);
    if (notify)
        AchievementManager::Instance().QueueNotification(this);
    VxManager::Log("!achievement", name.c_str());
    return score;
}

int Achievement::SetProgress(int value, bool notify)
{
    Profile::Instance().SetGlobalInt(GetValueKey(), value);
    return value >= valueToOpen ? DoUnlock(notify) : 0;
}

int Achievement::AddProgress(int amount, bool notify)
{
    const int value = GetValue();
    // Caps the sum at the largest int: if the value is 2 below it, an amount of 5 adds only 2.
    return SetProgress(value + std::min(amount, std::numeric_limits<int>::max() - value), notify);
}

void Achievement::SetLevel(int level)
{
    Profile::Instance().SetGlobalInt(GetLevelKey(), level);
}

void Achievement::MarkSeen()
{
    // Without the first check, a locked achievement would become unlocked, because SEEN is above
    // UNLOCKED.
    if (IsUnlocked() && !IsSeen())
        Profile::Instance().SetGlobalInt(GetStateKey(), SEEN);
}

void Achievement::MarkPosted()
{
    Profile::Instance().SetGlobalInt(GetPostedKey(), 1);
}
