// Loads a scene's actions, and runs them.
#include "adventure/scene/advAdventure2.h"

#include "adventure/actions/advAction.h"
#include "adventure/actions/advActionRegistry.h"
#include "adventure/map/Route.h"
#include "adventure/scene/advActionList.h"
#include "adventure/scene/advHOHighLightSprite.h"
#include "adventure/travel/advGameManager.h"
#include "audio/SoundManager.h"
#include "core/App.h"
#include "loading/file.h"

#include <algorithm>

// Collects the actions of one place and runs them when the scene opens, when the player uses a
// zone or when other code names them. Actions from the registry and actions that the scene owns
// share two lists of plain pointers, one for zones and one for the location itself. Init must bind
// the actions before it runs any of them. After an action ends, the route, the importance of
// minigames and the highlights are refreshed, unless the action has closed or covered the scene.
// While an action is set as running, it is told about the effects and timers that start, and
// receives the timer events.
advAdventure2::advAdventure2() = default;

advAdventure2::~advAdventure2()
{
    StopWaitingActions();
}

// --- From opening to closing ---

void advAdventure2::Init(const std::string& level, const std::string& chapter,
                         const std::string& previousLevel, const std::string& previousChapter)
{
    advAdventure::Init(level, chapter, previousLevel, previousChapter);
    BindActions(level, chapter);
    ReportMissingZones();
    SetupWaysIntoSearches();
    // Let a click on an item run the item's action, which picks the item up.
    for (const char* items : {"item_*", "lockeditem_*"}) {
        for (Model* item : FindObjects(items))
            SetZoneType(item, ZONE_ACTION);
    }
    RunInitActions();
    RunAutoActions();
    DebugAddNeededItems();
    OpenSoundDebug();
}

void advAdventure2::ReportMissingZones() const
{
    const std::string place = GetChapter() + "_" + GetLevelName();
    for (const auto& [action, source] : advActionRegistry::Instance().GetActions(place)) {
        const std::string& zone = action->GetZoneName();
        // Without a game panel, FindObject returns null for any name, so the first test keeps
        // every zone from being reported as missing.
        if (GetGamePanel() && !zone.empty() && !AutoPlayer::NamesAction(zone) && !FindObject(zone))
            LogOnce(place + zone, "%s: No node %s in %s: the player can't click the action %s",
                    source.c_str(), zone.c_str(), place.c_str(), action->GetName().c_str());
    }
}

void advAdventure2::SetupWaysIntoSearches()
{
    for (Model* zone : FindObjects("zone_*")) {
        if (IsHOStubZone(*zone))
            m_stubs.emplace_back().Setup(*zone, GetChapter());
    }
    for (Model* node : FindObjects("ho_highlight*")) {
        // A null result leaves the node without a glint.
        if (std::unique_ptr<IAdvHOHighLight> glint = CreateHOHighlight(*node, GetChapter())) {
            glint->IsActive(AreGlintsEnabled());
            m_glints.push_back(std::move(glint));
        }
    }
}

void advAdventure2::OnStart()
{
    // Refresh the route first. The highlights of close-ups depend on the route, which may still belong to
    // another chapter or player.
    RefreshRoute(GetChapter(), GetLevelName());
    UpdateHighlights();
}

bool advAdventure2::Update(float time)
{
    if (!advAdventure::Update(time))
        return false;
    if (CanAutoPlay())
        AutoPlay();
    for (const auto& glint : m_glints)
        glint->Update(time);
    // Check again, because automatic play may have closed the scene since the check in the base
    // class.
    return !IsClosed();
}

void advAdventure2::OnSuspend()
{
    ShowSoundDebug(false);
    ClearHighlights();
    advAdventure::OnSuspend();
}

void advAdventure2::LoadState()
{
    advAdventure::LoadState();
    if (IsOverlay())
        return;
    for (advHOStub& stub : m_stubs)
        stub.Refresh(*this);
    // An automatic action can close the scene, so check for that before showing anything again.
    RunAutoActions();
    if (IsClosed())
        return;
    ShowSoundDebug(true);
    RefreshGuidance();
}

void advAdventure2::LoadTimers()
{
    advAdventure::LoadTimers();
    // Refresh the highlights, because the difficulty may have changed. A scene below a close-up does this in
    // LoadState, when the close-up has closed.
    if (IsCurrent())
        RefreshHighlights();
}

void advAdventure2::OnClose()
{
    // Stop the actions before the base class saves the scene and leaves its search.
    StopWaitingActions();
    advAdventure::OnClose();
}

void advAdventure2::StopWaitingActions()
{
    // Do nothing if the program is exiting: the registry has already destroyed its actions.
    if (!advActionRegistry::IsAlive())
        return;
    // Only the lists are walked, and they mix registry actions with the scene's own. The
    // registry's actions outlive the scene, so one that still waits here must be told to stop.
    for (const auto* list : {&m_zoneActions, &m_locationActions}) {
        for (advActionBase* action : *list)
            action->StopIfWaitingIn(this);
    }
}

// False for a scene below a close-up, and for a scene that has closed but not yet been destroyed.
bool advAdventure2::IsCurrent() const
{
    return advGameManager::Instance().GetCurrentLevel() == this && !IsClosed();
}

// --- The actions ---

void advAdventure2::BindActions(const std::string& level, const std::string& chapter)
{
    SetNames(level, chapter);
    // The key joins both names: chapter "ch1" and level "hall" give "ch1_hall".
    const advActionRegistry::Actions& described =
        advActionRegistry::Instance().GetActions(chapter + "_" + level);
    m_zoneActions.reserve(described.size());
    for (const auto& [action, source] : described) {
        // Skip actions of the type Event: nothing ever runs them.
        if (action->GetActionType() == advActionBase::Type::Init)
            m_locationActions.push_back(action.get());
        else if (action->GetActionType() != advActionBase::Type::Event)
            m_zoneActions.push_back(action.get());
    }
    // Create these actions before the loop below, so that it attaches them too. The loop walks a
    // copy of the lists, so AttachToLevel may add to them, but an action added that late isn't
    // attached here.
    CreateActions();
    for (advActionBase* action : GetAllActions())
        action->AttachToLevel(this);
    RefreshMinigameImportance();
}

// Takes ownership of the action and adds a plain pointer to `list`. The action itself stays at the
// same address when m_ownActions grows, so the returned pointer remains valid while the scene owns
// the action. A null action adds nothing and returns null.
advActionBase* advAdventure2::Adopt(std::unique_ptr<advActionBase> action, std::vector<advActionBase*>& list)
{
    if (!action)
        return nullptr;
    m_ownActions.push_back(std::move(action));
    return list.emplace_back(m_ownActions.back().get());
}

std::vector<advActionBase*> advAdventure2::GetAllActions() const
{
    std::vector<advActionBase*> all;
    GetAllActions(all);
    return all;
}

// Appends to `out` and keeps what it already contains. Zone actions come before location actions.
void advAdventure2::GetAllActions(std::vector<advActionBase*>& out) const
{
    out.reserve(out.size() + m_zoneActions.size() + m_locationActions.size());
    out.insert(out.end(), m_zoneActions.begin(), m_zoneActions.end());
    out.insert(out.end(), m_locationActions.begin(), m_locationActions.end());
}

// If two actions share a name, the first one wins, and zone actions are searched first. Actions of
// the type Event are never found by way of the registry, because BindActions leaves them out.
advActionBase* advAdventure2::FindAction(std::string_view name) const
{
    for (const auto* list : {&m_zoneActions, &m_locationActions}) {
        if (const auto found = std::ranges::find(*list, name, &Action::GetName); found != list->end())
            return *found;
    }
    return nullptr;
}

// --- Running them ---

void advAdventure2::RunLocationActions(bool autoRun)
{
    const advActionParams params(this);
    // Loop by index, because an action may add others to the list.
    for (std::size_t i = 0; i < m_locationActions.size() && !IsClosed(); ++i) {
        advActionBase& action = *m_locationActions[i];
        // Test CanExecute just before each action, so that it sees the effects of the actions
        // before it. Do is called directly: unlike RunAction, this plays no sound file and doesn't
        // call OnActionEnd.
        if (action.IsAutoRun() == autoRun && action.CanExecute(params))
            action.Do(params);
    }
}

void advAdventure2::RunAction(advActionBase* action, const advActionParams& params)
{
    if (!action)
        return;
    // Mark the item before the action starts, so that a pause or tutorial during the action leaves
    // it in the player's hand.
    if (Model* item = params.GetDraggedItem())
        SetInUse(item, true);
    action->Do(params);

    // Level "hall" and action "OpenDoor" in chapter "ch1" give "sound/ch1/hall_OpenDoor.ogg". The
    // file is optional.
    const std::string sound = "sound/" + GetChapter() + "/" + GetSoundFile(*action);
    if (file::Exists(sound))
        SoundManager::Instance().PlayFile(sound, false, -1);
    // The action may have closed the scene or opened a close-up over it. A waiting action hasn't
    // ended yet, so its end isn't handled here.
    if (IsCurrent() && !action->IsWaiting())
        OnActionEnd(action);
}

std::string advAdventure2::GetSoundFile(const advActionBase& action) const
{
    return GetLevelName() + "_" + action.GetName() + ".ogg";
}

void advAdventure2::RunActionByName(const std::string& name, const advActionParams& params)
{
    // An unknown name gives null, which RunAction ignores.
    RunAction(FindAction(name), params);
}

void advAdventure2::OnActionEnd(advActionBase* action)
{
    // Reset the hover: the zone under the pointer may now have another action, with another cursor.
    ClearHoverZone();
    ClearHighlights();
    // The action named "OnActEnd" is passed to OnActEnd instead of refreshing the guidance here. A
    // null action just refreshes.
    if (action && action->GetName() == "OnActEnd")
        OnActEnd(action);
    else
        RefreshGuidance();
}

// --- Called by the actions made in code ---

bool advAdventure2::IsActionAvailable(const std::string& name)
{
    // Only names of exits can be available: exit "hall" needs a node "zone_hall". If that zone
    // leads into a search, its stub decides, not its visibility.
    const Model* zone = Exit::Find(name) ? FindObject("zone_" + name) : nullptr;
    if (!zone)
        return false;
    const advHOStub* stub = FindStub(zone);
    return stub ? stub->IsOpen() : zone->IsVisible();
}

int advAdventure2::GetActionImportance(const std::string&, const advActionParams&)
{
    return advActionBase::IMPORTANCE_OWN;
}

bool advAdventure2::ExecuteAction(const std::string& name, const advActionParams& params)
{
    // The stub goes first. If it can't be entered, the name is still tried as an exit.
    if (const advHOStub* stub = FindStub(params.GetZoneNode()); stub && stub->Enter(*this))
        return true;
    const std::optional<Exit> exit = Exit::Find(name);
    if (exit)
        Follow(*exit);
    return exit.has_value();
}

const advHOStub* advAdventure2::FindStub(const Model* zone) const
{
    const auto found = std::ranges::find(m_stubs, zone, &advHOStub::GetZone);
    // The null test keeps a null `zone` from matching a stub that has no zone.
    return zone && found != m_stubs.end() ? &*found : nullptr;
}

// The scene doesn't own this pointer. Null means that new effects and timers belong to no action,
// and that timer events are dropped.
void advAdventure2::SetRunningAction(advAction* action)
{
    m_runningAction = action;
}

PaneObject* advAdventure2::StartLockingEffect(const std::string& name)
{
    PaneObject* panel = advAdventure::StartLockingEffect(name);
    if (panel && m_runningAction)
        m_runningAction->AwaitEffect(panel);
    return panel;
}

void advAdventure2::SetTimer(const std::string& name, float seconds)
{
    advAdventure::SetTimer(name, seconds);
    if (m_runningAction)
        m_runningAction->AwaitTimer(name);
}

void advAdventure2::OnTimer(const std::string& name)
{
    if (m_runningAction)
        m_runningAction->OnTimer(name);
}

// --- Help for the player ---

bool advAdventure2::ShowHint()
{
    // Refuse before either kind of hint is chosen, so a pause blocks hints for actions and for
    // searches alike.
    if (App::IsPaused()) {
        Log("AdvHint: Activate Failure! (Paused)");
        return false;
    }
    Log("AdvHint: Activated");
    if (!IsSearchRunning())
        return ShowActionHint(*this);
    Log("AdvHint: Activated HO hint");
    return advAdventure::ShowHint();
}

void advAdventure2::RefreshGuidance()
{
    DebugAddNeededItems();
    RefreshMinigameImportance();
    RefreshRoute(GetChapter(), GetLevelName());
    RefreshHighlights();
}

void advAdventure2::RefreshHighlights()
{
    UpdateHighlights();
    for (const auto& glint : m_glints)
        glint->Refresh();
}

void advAdventure2::RemoveActionHighlight(advActionBase* action)
{
    if (action)
        RemoveZoneHighlight(FindObject(action->GetZoneName()), false);
}

// Makes the glint for one node, and the caller owns it. The scene uses it only through
// IAdvHOHighLight.
std::unique_ptr<IAdvHOHighLight> advAdventure2::CreateHOHighlight(Model& node, const std::string& chapter)
{
    return std::make_unique<advHOHighLightSprite>(node, chapter);
}
