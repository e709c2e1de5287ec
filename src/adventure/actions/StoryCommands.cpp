// Script commands for the player's progress in the story, and for travel.

#include "adventure/actions/LocationActions.h"
#include "adventure/actions/advCommandParametr.h"
#include "adventure/scene/Exit.h"
#include "adventure/scene/HOStage.h"
#include "adventure/scene/advAdventure2.h"
#include "adventure/travel/advGameManager.h"
#include "script/gsScriptCommand.h"

#include <algorithm>

namespace {
// --- Actions ---

// Base class of the commands that look up an action. They then run the command in their <gsResult> element,
// which queries the action.
class ActionLookupCommand : public gsBooleanCommand
{
public:
    using gsBooleanCommand::gsBooleanCommand;

protected:
    bool RunResultOn(advActionBase* action, gsCommandParametr& context)
    {
        context.SetObject(action);
        return GetResult()->Execute(context);
    }
};

constexpr const char* ACTION_COMMANDS = "advGetAction or advGetLocationAction";

// Base class of the commands that query an action. They can only stand in the <gsResult> element of an
// ActionLookupCommand, which finds the action.
class CurrentActionCommand : public gsScriptCommand
{
public:
    using gsScriptCommand::gsScriptCommand;

protected:
    advActionBase* GetCurrentAction(const gsCommandParametr& context)
    {
        auto* action = context.GetObject<advActionBase>();
        CheckHasObject(action != nullptr);
        return action;
    }
};

SCRIPT_COMMAND(advGetAction, ActionLookupCommand, .arguments = 1, .needsResult = true)
{
    const advAdventure2* scene = GetScene(context);
    advActionBase* action = scene ? scene->FindAction(Text(0)) : nullptr;
    if (scene && !action)
        Fault("can't find the action \"%s\", and returns false", Text(0).c_str());
    return StoreValue(action && RunResultOn(action, context));
}

SCRIPT_COMMAND(advGetLocationAction, ActionLookupCommand, .arguments = 2, .needsResult = true)
{
    const advAdventure2* scene = GetScene(context);
    if (!scene)
        return StoreValue(false);
    const LocationActions location(scene->GetChapter(), Text(0));
    advActionBase* action = location.FindAction(Text(1));
    if (!action)
        return StoreValue(Fault("can't find the action \"%s\" in \"%s\", and returns false", Text(1).c_str(),
                                Text(0).c_str()));

    // Run the result command in a separate context, which contains the scene of the other place. The script's
    // own context must keep its scene.
    advCommandParametr there{advActionParams(location.GetScene())};
    return StoreValue(RunResultOn(action, there));
}

SCRIPT_COMMAND(actExecuted, CurrentActionCommand, .arguments = 0, .resultOf = ACTION_COMMANDS)
{
    const advActionBase* action = GetCurrentAction(context);
    return action && action->IsExecuted();
}

SCRIPT_COMMAND(actCanExecute, CurrentActionCommand, .arguments = 0, .resultOf = ACTION_COMMANDS)
{
    advActionBase* action = GetCurrentAction(context);
    return action && GetScene(context) && action->CanExecute(advActionParams(GetScene(context)));
}

SCRIPT_COMMAND(advNotLocationComplete, gsBooleanCommand, .arguments = 1)
{
    const advAdventure2* scene = GetScene(context);
    if (!scene)
        return StoreValue(0);
    const LocationActions location(scene->GetChapter(), Text(0));
    std::vector<advActionBase*> actions;
    location.GetActions(actions);
    if (actions.empty())
        Fault("can't find any actions in \"%s\", and returns false", Text(0).c_str());

    const advActionParams& params = static_cast<advCommandParametr&>(context).GetParams();
    return StoreValue(static_cast<int>(std::ranges::count_if(actions, [&](advActionBase* action) {
        return action->IsImportant(params) && !action->IsExecuted();
    })));
}

// --- Searches ---

SCRIPT_COMMAND(advActivateHOStage, gsScriptCommand, .arguments = 2)
{
    if (const advAdventure2* scene = GetScene(context))
        SetHOStage(Text(0), scene->GetChapter(), Int(1));
    return true;
}

// A script must give this command a <gsResult> element, although the command in the element never runs.
SCRIPT_COMMAND(advIsHOActive, gsBooleanCommand, .arguments = 1, .needsResult = true)
{
    const advAdventure2* scene = GetScene(context);
    return StoreValue(scene ? GetHOStage(Text(0), scene->GetChapter()) : 0);
}

// --- Travel: the commands return true even if the game manager ignores the request ---

// Base class of the commands for travel within a chapter. Their first argument names the place, or the zone
// that leads there.
class TravelCommand : public gsScriptCommand
{
public:
    using gsScriptCommand::gsScriptCommand;

protected:
    using Start = void (*)(advAdventure2& scene, const std::string& place);

    // Reads the place from the command's first argument and calls `start` for it. If the argument is the name
    // of an exit, such as "zone_goto_Hall", the place is the target of this exit. Otherwise, the place is the
    // text after the first `prefix.size()` characters, whatever these are.
    bool Go(Start start, const gsCommandParametr& context, std::string_view prefix = {})
    {
        const std::string_view name = Text(0);
        const std::optional<Exit> exit = Exit::Find(name);
        const std::string place(exit ? exit->target : name.substr(std::min(prefix.size(), name.size())));
        if (place.empty())
            Fault("can't read the name of a place from \"%s\": the player doesn't move", Text(0).c_str());
        else if (advAdventure2* scene = GetScene(context))
            start(*scene, place);
        return true;
    }
};

void ToLocation(advAdventure2& scene, const std::string& place)
{
    scene.TravelTo(place);
}

void ToCloseUp(advAdventure2& scene, const std::string& place)
{
    advGameManager::Instance().StartMiniAdventure(place, scene.GetChapter(), true);
}

void ToMinigame(advAdventure2& scene, const std::string& place)
{
    advGameManager::Instance().StartMinigame(place, scene.GetChapter(), true, false, false);
}

void ToMinigameCloseUp(advAdventure2& scene, const std::string& place)
{
    advGameManager::Instance().StartMinigameZoom(place, scene.GetChapter(), true);
}

SCRIPT_COMMAND(advGoTo, TravelCommand, .arguments = 1)
{
    return Go(ToLocation, context, "zone_goto_");
}

SCRIPT_COMMAND(advGoMini, TravelCommand, .arguments = 1)
{
    return Go(ToCloseUp, context, "zone_gomini_");
}

SCRIPT_COMMAND(advGoMG, TravelCommand, .arguments = 1)
{
    return Go(ToMinigame, context, "zone_gomg_");
}

SCRIPT_COMMAND(advStartAdventure, TravelCommand, .arguments = 1)
{
    return Go(ToLocation, context);
}

SCRIPT_COMMAND(advStartMiniAdventure, TravelCommand, .arguments = 1)
{
    return Go(ToCloseUp, context);
}

SCRIPT_COMMAND(advStartMinigame, TravelCommand, .arguments = 1)
{
    return Go(ToMinigame, context);
}

SCRIPT_COMMAND(advStartMinigameZoom, TravelCommand, .arguments = 1)
{
    return Go(ToMinigameCloseUp, context);
}

SCRIPT_COMMAND(advStartAdventureCh, gsScriptCommand, .arguments = 2)
{
    if (GetScene(context))
        advGameManager::Instance().StartAdventure(Text(0), Text(1), true, false);
    return true;
}

SCRIPT_COMMAND(advStartMovieAdventure, gsScriptCommand, .arguments = 3)
{
    const advAdventure2* scene = GetScene(context);
    if (!scene)
        return true;
    // Copy the chapter's name, because UnblockInput may end the scene.
    const std::string movieChapter = scene->GetChapter();
    advGameManager& manager = advGameManager::Instance();
    manager.UnblockInput();
    manager.StartMovieAndAdventure(Text(0), movieChapter, Text(1), Text(2), true, true);
    return true;
}

SCRIPT_COMMAND(advCloseThis, gsScriptCommand, .arguments = 0)
{
    if (advAdventure2* scene = GetScene(context))
        scene->Close(false);
    return true;
}
} // namespace
