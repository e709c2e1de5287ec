// Takes the player to another level. A request is checked first. It may then have to wait for a delay, a fade
// or the loading screen.

#include "adventure/inventory/advInventory.h"
#include "adventure/scene/HOStage.h"
#include "adventure/scene/advAdventure2.h"
#include "adventure/travel/advGameManager.h"
#include "app/Application.h"
#include "core/RunSettings.h"
#include "core/Timer.h"
#include "game/GameCreator.h"
#include "game/profile/Profile.h"
#include "scene/Stage.h"
#include "ui/PanelManager.h"

#include <algorithm>
#include <utility>

namespace {
void CommitAndSave()
{
    Profile::Instance().ReleaseLocks();
    Profile::Instance().Save();
}

// Starts the level. Returns false if the level was closed during its own start, for example because it led
// the player elsewhere.
bool StartLevel(GameLevel& level, const std::string& location, const std::string& chapter,
                const std::string& fromLocation, const std::string& fromChapter, bool bCloseUp)
{
    level.SetupRoot(bCloseUp, location, chapter, fromLocation, fromChapter);
    level.Init(location, chapter, fromLocation, fromChapter);
    if (!level.IsClosed())
        level.OnStart();
    return !level.IsClosed();
}
} // namespace

// --- Requests ---

GameLevel* advGameManager::StartAdventure(std::string location, std::string chapter, bool bFade,
                                          bool bBonusReplay)
{
    if (!BeginTravel({advTransition::StartAdventure, location, chapter, {}, bBonusReplay}, bFade, 0.2f))
        return nullptr;
    const Place from = LeaveScenes();
    if (!bBonusReplay) {
        if (m_lastScene)
            GameLevel::CarryHintTimer(m_lastScene->chapter, chapter);
        CommitAndSave();
        if (HasPlace(location, chapter))
            m_lastScene = {location, chapter};
    }
    GameLevel* level = LoadAdventure(location, chapter, from.location, from.chapter, false, bBonusReplay);
    DebugOutput("advGameManager::StartAdventure pause:false\n");
    m_sounds.PruneSounds();
    return level;
}

GameLevel* advGameManager::StartMinigame(std::string location, std::string chapter, bool bFade, bool bCloseUp,
                                         bool bBonusReplay)
{
    if (bFade)
        DebugOutput("advGameManager::StartMinigame pause:true\n");
    if (!BeginTravel({advTransition::StartMinigame, location, chapter, {}, bBonusReplay}, bFade, 0.3f))
        return nullptr;
    const Place from = LeaveScenes();
    CommitAndSave();
    GameLevel* level = LoadMinigame(location, chapter, from.location, from.chapter, bCloseUp, bBonusReplay);
    if (!bBonusReplay)
        CommitAndSave();
    DebugOutput("advGameManager::StartMinigame pause:false\n");
    m_sounds.PruneSounds();
    return level;
}

GameLevel* advGameManager::StartMiniAdventure(std::string location, std::string chapter, bool bDeferred)
{
    if (!BeginCloseUp({advTransition::StartMiniAdventure, location, chapter}, bDeferred))
        return nullptr;
    return LoadAdventure(location, chapter, "", "", true, false);
}

GameLevel* advGameManager::StartMinigameZoom(std::string location, std::string chapter, bool bDeferred, bool)
{
    if (!BeginCloseUp({advTransition::StartMinigameZoom, location, chapter}, bDeferred))
        return nullptr;
    return LoadMinigame(location, chapter, "", "", true, false);
}

bool advGameManager::BeginTravel(advTransition transition, bool bFade, float fadeTime)
{
    if (!AcceptsRequests() || RefuseMissingPlace(transition))
        return false;
    if (!bFade)
        return ShowLoadingScreen(transition.chapter, transition);
    transition.params = TransitionParams::Faded(fadeTime);
    if (GameLevel* level = GetCurrentLevel())
        level->OnDeactivate(transition);
    Dispatch(std::move(transition));
    return false;
}

bool advGameManager::BeginCloseUp(advTransition transition, bool bDeferred)
{
    if (!AcceptsRequests() || RefuseMissingPlace(transition) ||
        !ShowLoadingScreen(transition.chapter, transition))
        return false;
    if (bDeferred) {
        transition.params.delay = 0.01f;
        Dispatch(std::move(transition));
        return false;
    }
    CancelHeldItem();
    if (GameLevel* level = GetCurrentLevel()) {
        level->CancelAllDrags(true, false);
        level->OnSuspend();
        level->RemoveTutorials();
        level->HideTutorialText();
    }
    LockLevelInput(-1);
    if (m_heldItem.empty())
        Stage::Instance().ShowCursor();
    Profile::Instance().ReleaseLocks();
    return true;
}

bool advGameManager::HasPlace(const std::string& location, const std::string& chapter)
{
    return GameCreator::Instance().IsRegistered(location, chapter) ||
           PanelManager::Instance().FindDescription((chapter + "_" + location).c_str());
}

// Keeps the player from entering a place that has neither a panel nor a class, because such a place has no
// exit. If a level is open, the player stays there. Otherwise, they return to the last scene, or
// GoToKnownPlace chooses another place.
bool advGameManager::RefuseMissingPlace(const advTransition& transition)
{
    if (MayHavePlace(transition.name, transition.chapter))
        return false;
    const bool goesBack = !GetCurrentLevel() && m_runningAccepted && m_lastScene;
    if (!GetCurrentLevel() && !goesBack)
        return GoToKnownPlace(transition);
    Log("advGameManager: no panel and no class for the place %s_%s: the player stays where they are",
        transition.chapter.c_str(), transition.name.c_str());
    if (goesBack)
        StartAdventure(m_lastScene->location, m_lastScene->chapter, false, false);
    return true;
}

advAdventure* advGameManager::GetTopAdventure() const
{
    for (auto level = GetLevels().rbegin(); level != GetLevels().rend(); ++level) {
        auto* scene = dynamic_cast<advAdventure*>(*level);
        if (scene && !scene->IsOverlay())
            return scene;
    }
    return nullptr;
}

// --- Accepted transitions ---

void advGameManager::Dispatch(advTransition transition)
{
    if (transition.params.delay > 0) {
        if (transition.params.bLockInput)
            LockLevelInput(-1);
        m_queue.push_back(std::move(transition));
    } else if (transition.params.fadeStyle != TransitionParams::NoFade) {
        m_fader.RunWithFade(std::move(transition));
    } else {
        Run(transition);
    }
}

void advGameManager::ProcessQueue(float time)
{
    // Run the transitions after this loop, because they may add others to the queue.
    std::vector<advTransition> due;
    for (auto transition = m_queue.begin(); transition != m_queue.end();) {
        if (CountDown(transition->params.delay, time)) {
            due.push_back(std::move(*transition));
            transition = m_queue.erase(transition);
        } else {
            ++transition;
        }
    }
    for (advTransition& transition : due)
        Dispatch(std::move(transition));
}

// Runs the transition. Calls the virtual functions, so that a derived class is notified of every level that
// opens.
void advGameManager::Run(const advTransition& transition)
{
    const bool before = std::exchange(m_runningAccepted, true);
    switch (transition.kind) {
    case advTransition::StartAdventure:
        StartAdventure(transition.name, transition.chapter, false, transition.bBonusReplay);
        break;
    case advTransition::StartMiniAdventure:
        StartMiniAdventure(transition.name, transition.chapter, false);
        break;
    case advTransition::StartMinigame:
        StartMinigame(transition.name, transition.chapter, false, false, transition.bBonusReplay);
        break;
    case advTransition::StartMinigameZoom:
        StartMinigameZoom(transition.name, transition.chapter, false);
        break;
    case advTransition::StartMovie:
        RunMovie(transition);
        break;
    case advTransition::NewPanel:
        PanelManager::Instance().NewPanel(transition.name);
        break;
    case advTransition::AddPanel:
        PanelManager::Instance().AddPanel(transition.name);
        break;
    }
    m_runningAccepted = before;
}

// --- The loading screen ---

bool advGameManager::ShowLoadingScreen(const std::string& chapter, const advTransition& transition)
{
    DropAbandonedLoading();
    if (m_loadedChapter == chapter)
        return true;
    if (m_loading && m_loading->chapter == chapter) {
        m_loading->after = transition;
        return false;
    }
    StopLocationMusic(false);
    m_loadedChapter.reset();
    m_loading = {chapter, transition};
    OpenPanel(chapter, 0, "Loading");
    // Do this after OpenPanel, which closes the open levels: they may set m_heldItem and show the cursor.
    m_heldItem.clear();
    Stage::Instance().HideCursor();
    return false;
}

void advGameManager::OpenPanel(const std::string& chapter, int textureGroup, const std::string& panelName)
{
    const auto preload = [this, textureGroup, number = ++m_preloads](PaneObject* panel) {
        Application::Current()->PreloadTextures(textureGroup, panel, [this, number] {
            if (number == m_preloads)
                OnPreloadDone();
        });
    };
    PaneObject* panel = nullptr;
    if (PanelManager::Instance().FindDescription(panelName.c_str())) {
        CloseLevels();
        panel = PanelManager::Instance().NewPanel(panelName);
    }
    if (!panel) {
        Log("advGameManager::OpenPanel: no panel %s, chapter %s is loaded without it", panelName.c_str(),
            chapter.c_str());
        LoadChapter(chapter);
        preload(nullptr);
        return;
    }
    if (m_loading)
        m_loading->panel = panel;
    panel->SetTag(textureGroup);
    // Wait until the panel has faded in, because the frames get long during loading. The timer is a separate
    // node: on the panel itself, it would cut the fade short.
    LoadBehindPanel(*Model::Create(panel), 1.0f, chapter, [preload, panel] { preload(panel); });
}

void advGameManager::LoadBehindPanel(TransformNode& timer, float pause, const std::string& chapter,
                                     const std::function<void()>& onLoaded)
{
    constexpr double SECONDS_A_FRAME = 0.1;
    constexpr float UNTIL_NEXT_FRAME = 0.001f;
    timer.PlayAnimationIndexThen(-1, pause, [=, this](TransformNode* node) {
        if (!node)
            return;
        StopWatch watch;
        watch.Start();
        while (watch.GetElapsed() < SECONDS_A_FRAME) {
            const int documentsLeft = LoadNextDocument(chapter);
            if (documentsLeft < 0) {
                onLoaded();
                return;
            }
            Application::Current()->ShowDocumentRead(node->GetParent(), documentsLeft);
        }
        LoadBehindPanel(*node, UNTIL_NEXT_FRAME, chapter, onLoaded);
    });
}

void advGameManager::LoadChapter(const std::string& chapter)
{
    while (LoadNextDocument(chapter) >= 0)
        continue;
}

// Ends the loading if its screen was closed, for example because the player went to the main menu.
void advGameManager::DropAbandonedLoading()
{
    if (!m_loading || !m_loading->panel)
        return;
    const PaneObject* panel = m_loading->panel->Get();
    if (panel && !panel->IsClosing())
        return;
    m_loading.reset();
    Stage::Instance().ShowCursor();
}

void advGameManager::OnPreloadDone()
{
    Stage::Instance().ShowCursor();
    DropAbandonedLoading();
    if (!m_loading)
        return;
    Loading done = *std::exchange(m_loading, std::nullopt);
    m_loadedChapter = done.chapter;
    Dispatch(std::move(done.after));
}

// --- Leaving and loading levels ---

advGameManager::Place advGameManager::LeaveScenes()
{
    Place from;
    if (const GameLevel* level = GetCurrentLevel())
        from = {level->GetLevelName(), level->GetChapter()};
    m_sounds.BeginChange();
    CancelHeldItem();
    // Restore m_heldItem after CloseLevels. The player no longer holds the item, so a close-up that was
    // already closing sets m_heldItem to an empty name.
    const std::string held = m_heldItem;
    CloseLevels();
    m_heldItem = held;
    PanelManager::Instance().CloseAllPanels(true);
    Stage::Instance().ShowCursor();
    return from;
}

// Runs OnClose of all levels now. Otherwise, it would run when their panels are destroyed, which may be after
// the next level has opened.
void advGameManager::CloseLevels()
{
    RunOnCloseOfLevels();
    for (GameLevel* level : GetLevels()) {
        if (!level->GetGamePanel())
            level->GameLevel::Close(false);
    }
}

void advGameManager::CancelHeldItem()
{
    m_heldItem.clear();
    auto* scene = dynamic_cast<advAdventure*>(GetCurrentLevel());
    TransformNode* item = scene ? scene->GetDraggedNode() : nullptr;
    if (!item)
        return;
    m_heldItem = item->GetName();
    advAdventure::SetInUse(item, false);
    scene->CancelAllDrags(true, true);
}

void advGameManager::PutHeldItemInHand(GameLevel& level) const
{
    const auto* scene = dynamic_cast<advAdventure*>(&level);
    if (scene && scene->HasSearchBar())
        return;
    // On a touch screen, the finger has been lifted, and the item can't follow it. The item waits for the
    // next tap instead.
    const bool untilTap = GetRunSettings().IsTouchScreen();
    advInventory& items = advInventory::Instance();
    const ref<advInventoryItem> item(items.FindItemObject(m_heldItem));
    if (level.StartDrag(item.Get(), 0, false, untilTap) && untilTap && item)
        items.RaiseAboveSlot(*item.Get());
}

advAdventure* advGameManager::LoadAdventure(const std::string& location, const std::string& chapter,
                                            const std::string& fromLocation, const std::string& fromChapter,
                                            bool bCloseUp, bool bBonusReplay)
{
    StopWatch watch;
    watch.Start();
    if (GetHOStage(location, chapter) > 0 && !GameCreator::Instance().IsRegistered(location, chapter))
        Log("advGameManager::LoadAdventure: no class for the search %s_%s, so it never starts",
            chapter.c_str(), location.c_str());
    GameLevel* level = CreateLevel(location, chapter);
    auto* scene = dynamic_cast<advAdventure*>(level);
    if (!scene) {
        Log("advGameManager::LoadAdventure: %s_%s isn't a scene: a plain scene is opened instead",
            chapter.c_str(), location.c_str());
        if (level)
            level->RemoveFromGameManager(false);
        delete level;
        scene = new advAdventure2;
    }
    scene->SetBonusReplay(bBonusReplay);
    scene->SetGameplayPanelName(GetInventoryPanelName());
    if (!StartLevel(*scene, location, chapter, fromLocation, fromChapter, bCloseUp))
        return nullptr;

    PutHeldItemInHand(*scene);
    Log("AdvLoad: %s_%s; %i", chapter.c_str(), location.c_str(), static_cast<int>(watch.GetElapsed() * 1000));
    return scene;
}

GameLevel* advGameManager::LoadMinigame(const std::string& location, const std::string& chapter,
                                        const std::string& fromLocation, const std::string& fromChapter,
                                        bool bCloseUp, bool bBonusReplay)
{
    if (!GameCreator::Instance().IsRegistered(location, chapter))
        Log("advGameManager::LoadMinigame: no class for %s_%s, it opens as a plain scene", chapter.c_str(),
            location.c_str());
    GameLevel* level = CreateLevel(location, chapter);
    if (!level)
        return nullptr;
    level->SetBonusReplay(bBonusReplay);
    level->SetGameplayPanelName(GetMinigamePanelName());
    if (!StartLevel(*level, location, chapter, fromLocation, fromChapter, bCloseUp))
        return nullptr;
    // Clear m_heldItem as soon as the item is in the player's hand. The puzzle may use up the item, so the
    // scene below must not put the item back into the player's hand.
    PutHeldItemInHand(*level);
    m_heldItem.clear();
    return level;
}
