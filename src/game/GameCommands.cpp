// The script commands that access the game: the player's values, collections, achievements and the current
// level. Also connects ScriptClock to the game manager, so that scripts can wait.

#include "game/GameLevel.h"
#include "game/GameManager.h"
#include "game/achievements/AchievementManager.h"
#include "game/profile/Profile.h"
#include "script/ScriptClock.h"
#include "script/gsScriptCommand.h"
#include "ui/CollectionOfItems.h"

namespace {
// The scheduler for ScriptClock. The lambda only adapts the script's call, which has no parameter,
// to the manager's int parameter. Without a manager the call is dropped.
void CallLater(float seconds, ScriptClock::Call call)
{
    constexpr bool waitWhilePaused = true;
    if (GameManager* manager = GameManager::Current())
        manager->AddDelayedCallEx(
            seconds, 0, [call = std::move(call)](int) { call(); }, waitWhilePaused);
}

// Initializing this constant makes the connection when the program starts, without a call from
// elsewhere. The comma expression supplies the value, which nothing reads.
[[maybe_unused]] const bool clockConnected = (ScriptClock::SetScheduler(CallLater), true);

// --- The player's values ---

SCRIPT_COMMAND(gsEquals, gsScriptCommand, .arguments = 2)
{
    Profile::Instance().SetLocalInt(Text(0), Int(1));
    return true;
}

SCRIPT_COMMAND(gsEqualsC, gsScriptCommand, .arguments = 2)
{
    Profile::Instance().SetChapterInt(Text(0), Int(1));
    return true;
}

SCRIPT_COMMAND(gsEqualsG, gsScriptCommand, .arguments = 2)
{
    Profile::Instance().SetGlobalInt(Text(0), Int(1));
    return true;
}

// The getters pass their number on through StoreValue, whose result decides whether the command
// succeeds.
SCRIPT_COMMAND(gsGetLocalVar, gsNumberCommand, .arguments = 1)
{
    return StoreValue(Profile::Instance().GetLocalInt(Text(0)));
}

SCRIPT_COMMAND(gsGetChapterVar, gsNumberCommand, .arguments = 1)
{
    return StoreValue(Profile::Instance().GetChapterInt(Text(0)));
}

SCRIPT_COMMAND(gsGetGlobalVar, gsNumberCommand, .arguments = 1)
{
    return StoreValue(Profile::Instance().GetGlobalInt(Text(0)));
}

// --- The game ---

SCRIPT_COMMAND(cofAddItemToCollection, gsScriptCommand, .arguments = 2)
{
    const GameManager* manager = GameManager::Current();
    // A missing manager and an unknown collection both end in the fault message. The command
    // returns true even then.
    if (CollectionOfItems* collection = manager ? manager->FindCollection(Text(0)) : nullptr)
        collection->AddItem(Text(1));
    else
        Fault("can't find the collection \"%s\": nothing is added", Text(0).c_str());
    return true;
}

SCRIPT_COMMAND(achOpenAchievement, gsScriptCommand, .arguments = 2)
{
    AchievementManager::Instance().Unlock(Text(0), -1, Bool(1));
    return true;
}

SCRIPT_COMMAND(gmRemoveDragableItem, gsScriptCommand, .arguments = 1)
{
    GameLevel* level = GameManager::CurrentLevel();
    if (level)
        level->RemoveDragableItemByName(Text(0));
    // False only if there is no current level. Whether the level had such an item doesn't affect
    // the result.
    return level != nullptr;
}
} // namespace
