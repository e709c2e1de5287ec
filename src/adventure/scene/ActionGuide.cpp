/*
 * Chooses what to point out to the player, both for a single hint and for the lasting highlights
 * of a scene. A hint gets its target from the route, unless the mouse is restricted to an area
 * that excludes this target. Highlights come from rating the scene's own zone actions, and only
 * close-ups are rated by what the shared route has counted inside them. For puzzles, a temporary
 * level is created, asked one question and destroyed again.
 */
#include "adventure/scene/ActionGuide.h"

#include "adventure/actions/advItemUseHintAction.h"
#include "adventure/inventory/advInventory.h"
#include "adventure/map/Route.h"
#include "adventure/scene/advAdventure2.h"
#include "adventure/travel/advGameManager.h"
#include "game/DetachedLevels.h"
#include "game/profile/TemporaryScope.h"
#include "input/Mouse.h"
#include "ui/controls/PanelControlButton.h"

namespace {
// No priority: the zone gets no highlight.
constexpr int NONE = 10;

// At ADVANCED, only the class HIGHLIGHT_ADVANCED passes. Below it, everything except
// HIGHLIGHT_NAVIGATION passes, and above it, every class does. EXPERT doesn't get this far,
// because HighlightActions returns first.
bool IsClassShown(const advActionBase& action, int difficulty)
{
    if (difficulty == GameManager::ADVANCED)
        return action.GetHighlightClass() == advActionBase::HIGHLIGHT_ADVANCED;
    return difficulty > GameManager::ADVANCED ||
           action.GetHighlightClass() != advActionBase::HIGHLIGHT_NAVIGATION;
}

// Returns the priority of a close-up, which depends on what is left to do in it.
int RateCloseUp(const advActionBase& exit)
{
    const RouteNode* inside = FindRouteNode(exit.GetTarget());
    // The close-up isn't on the shared route, so there are no counts to go by.
    if (!inside)
        return HIGHLIGHT_WEAK;
    if (inside->executable > 0)
        return HIGHLIGHT_STRONG;
    // With 2 pending and 0 executable actions, the result is HIGHLIGHT_MIDDLE. With nothing
    // pending, the exit keeps this priority until it has been executed, and then gets NONE.
    return inside->pending > 0 || !exit.IsExecuted() ? HIGHLIGHT_MIDDLE : NONE;
}

int Rate(advActionBase& action, const advActionParams& params)
{
    const bool important = action.IsImportant(params);
    // Zooms and puzzles are never spent. A zoom that was executed before can still have something
    // to do inside, which RateCloseUp checks.
    const bool spent = !important && action.IsExecuted() && !action.IsZoom() &&
                       action.GetKind() != advActionBase::KIND_MINIGAME;
    if (spent || !action.CanExecute(params))
        return NONE;
    // A level of 0 or more that is set on the action wins over all the tests below, even if its
    // item is still incomplete.
    if (action.GetHighlightLevel() >= 0)
        return action.GetHighlightLevel();
    if (!action.GetItemName().empty() && !advInventory::Instance().IsItemComplete(action.GetItemName()))
        return NONE;
    // The inner cast separates remarks about a missing item from other hints. Both return here, so
    // a hint never gets HIGHLIGHT_STRONG from the last line.
    if (dynamic_cast<advHintAction*>(&action))
        return dynamic_cast<advItemUseHintAction*>(&action) ? HIGHLIGHT_MIDDLE : HIGHLIGHT_WEAK;
    if (action.IsZoom())
        return RateCloseUp(action);
    return important ? HIGHLIGHT_STRONG : HIGHLIGHT_MIDDLE;
}

// Returns the zone, or the button of the bar, that the running tutorial waits for. The player can't click
// anything else.
Model* FindTutorialTarget(advAdventure2& scene)
{
    const Mouse& mouse = Mouse::Instance();
    const advActionParams params(&scene);
    // The scene is searched before the bar. Remarks and actions that need an item are passed over,
    // because a plain click on the zone is wanted.
    for (advActionBase* action : scene.GetZoneActions()) {
        Model* zone = scene.FindObject(action->GetZoneName());
        if (zone && mouse.IsModelInInputArea(*zone) && action->GetItemName().empty() &&
            !advAdventure2::IsRemark(*action) && action->CanExecute(params))
            return zone;
    }
    if (const TransformNode* bar = scene.GetMenuZoneRoot()) {
        for (PanelControlButton* button : bar->FindChildren<PanelControlButton>("*")) {
            // A hidden button can also lie in the input area, so visibility is tested separately.
            if (button->IsVisible() && mouse.IsModelInInputArea(*button))
                return button;
        }
    }
    return nullptr;
}

void ShowItemInBar(advAdventure2& scene, const std::string& item)
{
    advInventory& inventory = advInventory::Instance();
    advInventoryItem* object = inventory.FindItemObject(item);
    if (!object) {
        Log("AdvHint: ERROR! Activating Item hint");
        return;
    }
    Log("AdvHint: Activated Item hint");
    inventory.ShowItem(object);
    scene.ShowHintParticle(object);
}
} // namespace

bool ShowActionHint(advAdventure2& scene)
{
    std::string zone;
    std::string item;
    bool isMove = true;
    FindNextAction(scene.GetChapter(), scene.GetLevelName(), zone, item, isMove);
    // An empty zone means that there is nothing to do anywhere on the route. In a close-up, the
    // way out is then shown instead.
    if (!zone.empty()) {
        Model* node = scene.FindObject(zone);
        // The zone exists, but the mouse can't reach it now, so a hint there would be useless.
        if (node && !Mouse::Instance().IsModelInInputArea(*node)) {
            node = FindTutorialTarget(scene);
            // Show nothing. The tutorial already waits for the next click, but the scene is still playing the
            // previous step, and can't take this click yet.
            if (!node)
                return false;
            // The item belongs to the target that was just replaced, not to the click that the
            // tutorial wants.
            item.clear();
        }
        if (node) {
            Log("AdvHint: Activated %s hint", isMove ? "Move" : "Zone");
            scene.ShowHintParticle(node);
        }
        if (!item.empty())
            ShowItemInBar(scene, item);
    } else if (scene.IsOverlay()) {
        Log("AdvHint: Activated close zoom Hint");
        scene.ShowLeaveHint();
    }
    // If nothing was found, `isMove` is true, so showing the way out of a close-up doesn't use up
    // the charge either.
    return !isMove;
}

bool AreGlintsEnabled()
{
    return advGameManager::Instance().GetGameDifficulty() != GameManager::EXPERT;
}

void HighlightActions(advAdventure2& scene)
{
    if (scene.HasSearchBar())
        return;
    // Clear before testing the difficulty, so that old highlights also disappear when glints are
    // disabled.
    scene.ClearHighlights();
    if (!AreGlintsEnabled())
        return;
    const int difficulty = advGameManager::Instance().GetGameDifficulty();
    const advActionParams params(&scene);
    for (advActionBase* action : scene.GetZoneActions()) {
        const bool isShown = IsClassShown(*action, difficulty) && scene.MayGlint(*action);
        const int priority = isShown ? Rate(*action, params) : NONE;
        // NONE must stay greater than HIGHLIGHT_WEAK, or this test would let it through. An action
        // whose own level is greater than HIGHLIGHT_WEAK gets no highlight either.
        if (Model* zone = priority <= HIGHLIGHT_WEAK ? scene.FindObject(action->GetZoneName()) : nullptr)
            scene.AddHighlight(zone, !zone->GetPositions().Has("Highlight"), false, false, priority);
    }
}

std::optional<bool> QueryMinigame(const advAdventure2& scene, const advActionBase& exit,
                                  bool (GameLevel::*question)() const)
{
    // Declared first, so that the old scope is restored after the puzzle has been destroyed.
    const TemporaryScope temporaryScope;
    const DetachedLevels detached;
    const std::string name = exit.GetTarget();
    const std::unique_ptr<GameLevel> puzzle(advGameManager::Instance().CreateLevel(name, scene.GetChapter()));
    // An empty result differs from false: there was no puzzle to ask.
    if (!puzzle)
        return std::nullopt;
    puzzle->SetNames(name, scene.GetChapter());
    return (puzzle.get()->*question)();
}

void RateMinigameExits(advAdventure2& scene)
{
    for (advActionBase* action : scene.GetAllActions()) {
        if (action->GetKind() != advActionBase::KIND_MINIGAME)
            continue;
        // If no puzzle could be created, the action keeps the importance that it had.
        if (const std::optional<bool> playable = QueryMinigame(scene, *action, &GameLevel::CanSkip))
            action->SetImportant(*playable);
    }
}
