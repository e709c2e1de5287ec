// Script commands for the nodes, effects, sounds, texts and items of a scene.
//
// If there is no scene, the commands that need one do nothing and return true. Only advGetItem and
// AdvGetAnimItem return false.

#include "adventure/actions/advCommandParametr.h"
#include "adventure/scene/advAdventure2.h"
#include "anim/AnimationManager.h"
#include "audio/SoundManager.h"
#include "game/GameManager.h"
#include "scene/particles/ParticleManager.h"
#include "script/gsScriptCommand.h"

namespace {
// These two commands put their node into the context with RunResultOn. The commands that name them
// in .resultOf read it with GetCurrentNode.
constexpr const char* NODE_COMMANDS = "advGetItem or AdvGetAnimItem";

// Base class of the commands that work on a node.
class NodeCommand : public gsScriptCommand
{
public:
    using gsScriptCommand::gsScriptCommand;

protected:
    // Returns the node that the argument names. Returns null if there is no scene. If the scene has no such
    // node, logs a fault and returns null.
    Model* FindNode(std::size_t argument, const gsCommandParametr& context)
    {
        // Searches the game panel. Without a scene, nothing is logged, since that is no mistake in
        // the command's arguments.
        const advAdventure2* scene = GetScene(context);
        return scene ? FindNode(argument, *scene, scene->GetGamePanel()) : nullptr;
    }

    // Searches a given panel of the scene. A null panel counts as a missing node, and the message
    // then adds that the panel isn't open.
    Model* FindNode(std::size_t argument, const advAdventure2& scene, const PaneObject* panel)
    {
        Model* node = panel ? scene.FindObject(Text(argument), panel) : nullptr;
        if (!node)
            Fault("can't find the node \"%s\"%s", Text(argument).c_str(),
                  panel ? "" : ": its panel isn't open");
        return node;
    }

    // Runs the command in the <gsResult> element on the node and returns its result. The node must
    // be set first, because that command gets it from the context. If the node is null, the
    // command doesn't run and the result is false.
    bool RunResultOn(Model* node, gsCommandParametr& context)
    {
        if (!node)
            return false;
        context.SetObject(node);
        return GetResult()->Execute(context);
    }

    // May return null even after the check, so callers must still test the node.
    Model* GetCurrentNode(const gsCommandParametr& context)
    {
        Model* node = context.GetObject<Model>();
        CheckHasObject(node != nullptr);
        return node;
    }

    using AddHighlight = void (advAdventure::*)(Model* node, bool follow, bool skipIfUsed, bool spare,
                                                int priority);
    // Shared by the three advAddZoneH commands, which differ only in the scene's function and the
    // priority. Argument 0 names the zone, and arguments 1 to 3 become `follow`, `skipIfUsed` and
    // `spare`.
    bool Highlight(const gsCommandParametr& context, AddHighlight add, HighlightPriority priority)
    {
        // The scene needs no test of its own: FindNode returns a node only if there is a scene.
        // The other commands that call GetScene after FindNode rely on this too.
        if (Model* zone = FindNode(0, context))
            (GetScene(context)->*add)(zone, Bool(1), Bool(2), Bool(3), priority);
        // True even if the zone is missing, which FindNode has already logged.
        return true;
    }
};

// --- Nodes ---

SCRIPT_COMMAND(advGetItem, NodeCommand, .arguments = 1, .needsResult = true)
{
    return RunResultOn(FindNode(0, context), context);
}

SCRIPT_COMMAND(AdvGetAnimItem, NodeCommand, .arguments = 1, .needsResult = true)
{
    // Differs from advGetItem in the panel: the node is searched in the animation panel, so a node
    // of the game panel alone isn't found.
    const advAdventure2* scene = GetScene(context);
    return scene && RunResultOn(FindNode(0, *scene, scene->GetAnimationPanel()), context);
}

SCRIPT_COMMAND(ctlSetVisible, NodeCommand, .arguments = 1, .resultOf = NODE_COMMANDS)
{
    Model* node = GetCurrentNode(context);
    if (node)
        node->SetVisible(Bool(0));
    return node != nullptr;
}

SCRIPT_COMMAND(ctlStartAnimation, NodeCommand, .arguments = 2, .resultOf = NODE_COMMANDS)
{
    // Held in a ref rather than a plain pointer, because the node is used again after SetVisible.
    const ref<Model> node(GetCurrentNode(context));
    if (!node)
        return false;
    node->SetVisible(true);
    // Tested again in case the node has gone during SetVisible. The command still returns true
    // then, but there is no animation to wait for.
    if (node)
        Await(node->PlayAnimation(Text(0).c_str(), Float(1)), context);
    return true;
}

// --- Effects ---

SCRIPT_COMMAND(gmStartEffect, gsScriptCommand, .arguments = 1)
{
    // Uses the current level instead of the context's scene, so the command also works when the
    // context has no scene. The other commands that call CurrentLevel do the same.
    GameLevel* level = GameManager::CurrentLevel();
    // The panel is null if there is no level or if StartEffect returns none. In both cases there
    // is nothing to wait for, and the script goes on.
    if (const PaneObject* panel = level ? level->StartEffect(Text(0)) : nullptr)
        Await(AnimationManager::Instance().FindAnimator(panel), context);
    return true;
}

SCRIPT_COMMAND(gmStopEffect, gsScriptCommand, .arguments = 1)
{
    if (GameLevel* level = GameManager::CurrentLevel())
        level->StopEffect(Text(0));
    return true;
}

SCRIPT_COMMAND(cmdParticle, gsScriptCommand, .arguments = 3)
{
    // Needs neither a scene nor a level.
    ParticleManager::Instance().CreateEmitter(nullptr, Text(0), Float(1), Float(2));
    return true;
}

SCRIPT_COMMAND(advSetLightOff, gsScriptCommand, .arguments = 2)
{
    if (advAdventure2* scene = GetScene(context))
        scene->SetLightOff(Bool(0), Bool(1));
    return true;
}

SCRIPT_COMMAND(advAddZoneH_Sm, NodeCommand, .arguments = 4)
{
    return Highlight(context, &advAdventure::AddHighlight, HIGHLIGHT_WEAK);
}

SCRIPT_COMMAND(advAddZoneH_M, NodeCommand, .arguments = 4)
{
    return Highlight(context, &advAdventure::AddMiddleHighlight, HIGHLIGHT_MIDDLE);
}

SCRIPT_COMMAND(advAddZoneH_Str, NodeCommand, .arguments = 4)
{
    return Highlight(context, &advAdventure::AddStrongHighlight, HIGHLIGHT_STRONG);
}

SCRIPT_COMMAND(advRemoveZoneH, NodeCommand, .arguments = 2)
{
    // Argument 1 is passed on unchanged. A missing zone is logged, and the command still returns
    // true.
    if (Model* zone = FindNode(0, context))
        GetScene(context)->RemoveZoneHighlight(zone, Bool(1));
    return true;
}

// --- Sounds ---

SCRIPT_COMMAND(cmdSound, gsScriptCommand, .arguments = 2)
{
    // Plays the sound directly, so it works without a scene. The sounds of advAddSound go through
    // the scene, as do the requests of advStopSound to end them.
    PlaySoundEffect(Text(0), Float(1));
    return true;
}

SCRIPT_COMMAND(advAddSound, gsScriptCommand, .arguments = 2)
{
    if (advAdventure2* scene = GetScene(context))
        scene->AddSound(Text(0), Float(1));
    return true;
}

SCRIPT_COMMAND(advStopSound, gsScriptCommand, .arguments = 1)
{
    if (advAdventure2* scene = GetScene(context))
        scene->StopSound(Text(0));
    return true;
}

// --- Remarks and tutorials ---

SCRIPT_COMMAND(advShowHint, gsScriptCommand, .arguments = 3)
{
    if (GameLevel* level = GameManager::CurrentLevel())
        level->ShowTutorialText(Text(0), Int(1), Bool(2));
    return true;
}

SCRIPT_COMMAND(gmShowTutPanel, gsScriptCommand, .arguments = 2)
{
    // Calls the same function as advShowHint, but without the last argument, which only
    // advShowHint lets the script choose.
    if (GameLevel* level = GameManager::CurrentLevel())
        level->ShowTutorialText(Text(0), Int(1));
    return true;
}

SCRIPT_COMMAND(advShowDialog, gsScriptCommand, .arguments = 1)
{
    if (advAdventure2* scene = GetScene(context))
        scene->ShowDialog(Text(0));
    return true;
}

SCRIPT_COMMAND(gmAddTutorial, gsScriptCommand, .arguments = 1)
{
    if (GameLevel* level = GameManager::CurrentLevel())
        level->AddTutorial(Text(0));
    return true;
}

SCRIPT_COMMAND(gmLockMouse, gsScriptCommand, .arguments = 1)
{
    if (GameLevel* level = GameManager::CurrentLevel())
        level->LockInput(Float(0));
    return true;
}

// --- Items, and the objects of a search ---

SCRIPT_COMMAND(invAddItemPanel, gsScriptCommand, .arguments = 2)
{
    if (advAdventure2* scene = GetScene(context))
        scene->GiveItem(Text(0), Bool(1));
    return true;
}

// Argument 0 names the item and argument 1 the node. Argument 2 matters only if the node is found.
// If it isn't, FindNode logs a fault and the item is given all the same. Without a scene, neither
// branch does anything.
SCRIPT_COMMAND(invAddItem, NodeCommand, .arguments = 3)
{
    // If the node is missing, let the item fly in from the middle of the screen. The player must get the
    // item, because the story needs it.
    if (Model* node = FindNode(1, context))
        GetScene(context)->GiveItemFromNode(Text(0), node, Float(2));
    else if (advAdventure2* scene = GetScene(context))
        scene->GiveItem(Text(0), false);
    return true;
}

SCRIPT_COMMAND(advItemFind, NodeCommand, .arguments = 1)
{
    // The node itself stands for the item here, so no separate item name is needed, unlike in
    // invAddItem.
    if (Model* node = FindNode(0, context))
        GetScene(context)->PickUpItem(node);
    return true;
}

SCRIPT_COMMAND(advSetObjectLock, NodeCommand, .arguments = 2)
{
    if (Model* node = FindNode(0, context))
        GetScene(context)->UpdateItemLabel(node, Bool(1));
    return true;
}

SCRIPT_COMMAND(advSetObjectLock2, NodeCommand, .arguments = 4)
{
    // A script passes the word NULL as the last argument to give an empty text. The comparison is
    // exact, so "null" in small letters would be passed on as it is.
    if (Model* node = FindNode(0, context))
        GetScene(context)->SetItemLock(node, Bool(1), Text(2), Text(3) == "NULL" ? "" : Text(3));
    return true;
}
} // namespace
