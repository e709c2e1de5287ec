/*
 * Runs a level from its opening through its frames to its end, and passes drags, zones, timers,
 * remarks and the view to member objects. Opening sets the names, then creates and attaches the
 * panel, then sets the view. Each update advances the clocks and runs a row of steps until one of
 * them closes the level. Leaving has two stages: RunOnClose cleans up, and End takes the level off
 * the stack and queues it for deletion. The flags m_closed and m_ended keep each stage from
 * running twice.
 */
#include "game/GameLevel.h"

#include "core/App.h"
#include "core/RunSettings.h"
#include "core/Timer.h"
#include "game/CheatNames.h"
#include "game/Cursors.h"
#include "game/GameManager.h"
#include "game/level/ReadAhead.h"
#include "game/profile/Profile.h"
#include "game/profile/TemporaryScope.h"
#include "input/Mouse.h"
#include "scene/Stage.h"
#include "tutorial/TutorialManager.h"
#include "ui/PanelManager.h"

#include <utility>

GameLevel::GameLevel()
{
    m_pauseSlot.Connect(SIGNAL_PAUSE, this, &GameLevel::OnPauseSignal);
    m_touchSlot.Connect(SIGNAL_TOUCH_CANCELLED, this, &GameLevel::OnTouchSignal);
    GameManager::Current()->AddLevel(this);
}

GameLevel::~GameLevel()
{
    RemoveFromGameManager(true);
}

// --- Opening ---

void GameLevel::SetBonusReplay(bool replay)
{
    m_bonusReplay = replay;
    if (replay)
        m_replayLock.Acquire();
}

void GameLevel::SetupRoot(bool ownRoot, const std::string&, const std::string&, const std::string&,
                          const std::string&)
{
    m_view.SetupRoot(ownRoot);
}

void GameLevel::Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
                     const std::string& previousChapter)
{
    SetNames(level, chapter);
    GameManager::Current()->OnLevelCreated(this);
    // The panel must exist before the next steps: ReadAhead gets it as an argument, and
    // SetInitialView reads the view from its attributes.
    CreateGamePanel(level, chapter, previousLevel, previousChapter);
    // Load the textures of the level's effects in advance.
    ReadAhead(m_gamePanel.Get(), "Main_" + chapter + "_" + level + "_*");
    SetInitialView();
    Mouse::Instance().DropWaitingClicks();
}

void GameLevel::SetNames(const std::string& level, const std::string& chapter)
{
    m_levelName = level;
    m_chapter = chapter;
    // Keeps a scope that SetScope has set before Init. Otherwise, level "Kitchen" in chapter
    // "Mothers" gets the scope "Mothers_Kitchen".
    if (m_scope.empty())
        m_scope = chapter + "_" + level;
}

void GameLevel::CreateGamePanel(const std::string& level, const std::string& chapter, const std::string&,
                                const std::string&)
{
    StopWatch watch;
    watch.Start();
    const std::string name = chapter + "_" + level;
    SetGamePanel(PanelManager::Instance().AddPanel(name, this));
    Log("GameLevel::CreateGamePanel %s; time = %f", name.c_str(), watch.GetElapsed());
}

void GameLevel::SetGamePanel(PaneObject* panel)
{
    m_gamePanel = panel;
    if (panel)
        panel->AttachTo(GetLevelRoot());
}

void GameLevel::SetScope(const std::string& scope)
{
    m_scope = scope;
    Profile::Instance().SetLocalScope(scope);
}

// --- A frame ---

bool GameLevel::Update(float time)
{
    if (App::IsPaused() || m_closed)
        return false;
    m_levelTime += time;
    if (CanAct())
        m_solveTime += time;

    // A dialog above the level needs the pointer, so put the dragged item back. During travel, the player
    // keeps the item instead.
    if (GetRunningDrag() && !m_deactivated && IsUnderDialog())
        CancelAllDrags(true, false);
    UpdateZoom(time);
    m_drags.KeepInView();
    // Check m_closed before each step: the step before it may have made the player travel, which closes the
    // level.
    constexpr void (GameLevel::*steps[])(float) = {
        &GameLevel::UpdateTimers,       &GameLevel::HideTextIfClicked, &GameLevel::UpdateDragInput,
        &GameLevel::UpdateDraggedItems, &GameLevel::UpdateZones,       &GameLevel::UpdateDeveloperSkip,
    };
    // Pointers to virtual functions still call the overrides, so a derived class can replace a
    // step.
    for (const auto step : steps) {
        if (!m_closed)
            (this->*step)(time);
    }
    return !m_closed;
}

void GameLevel::UpdateTimers(float time)
{
    // A time of -1 means that no timed lock is running. When the time of LockInput is up,
    // SetInputLocked also resets it to -1.
    if (CountDown(m_lockTimeLeft, time))
        SetInputLocked(false);
    // Stop the timer of the remark (see TutorialText) while the diary or a notice hides the remark: the
    // player can't read it then.
    if (!IsUnderDialog())
        m_text.UpdateTimer(time);
    if (HasHintTimer())
        CountDown(m_hint.left, time);
    if (IsSkipTimerActive())
        CountDown(m_skip.left, time);
    m_timers.Update(time, *this);
}

void GameLevel::UpdateDeveloperSkip(float)
{
    if (m_won || !CanSkip())
        return;
    const GameManager& manager = *GameManager::Current();
    const bool automatic = manager.IsCheatActive(CHEAT_AUTO_PLAY);
    // With CHEAT_DEBUG, auto play or a release of button 1 skips the level even while the input is
    // locked. Without it, only auto play skips, and waits until the input is unlocked.
    const bool skip = manager.IsCheatActive(CHEAT_DEBUG) ? automatic || Mouse::Instance().IsReleased(1)
                                                         : automatic && !IsInputLocked();
    if (skip && !IsOutOfReach()) {
        Log("Cheated game skip!");
        Skip();
    }
}

// --- Leaving ---

void GameLevel::Close(bool now)
{
    if (!now) {
        m_closeRequested = true;
        return;
    }
    RunOnClose();
    if (PaneObject* bound = GetPanel())
        bound->SetCustomData(nullptr);
    // A level's own root also carries the game panel, so closing the root is enough. Without an
    // own root, only the game panel closes, because the zoom node is shared by all levels.
    if (PaneObject* panel = m_view.GetOwnRoot() ? m_view.GetOwnRoot() : GetGamePanel())
        panel->Close();
}

void GameLevel::RunOnClose()
{
    m_pauseSlot.Disconnect();
    m_touchSlot.Disconnect();
    // Don't call OnClose if the game's services no longer exist, because the level can't save anything then.
    // Some panels outlive the services at exit.
    if (std::exchange(m_closed, true) || !GameManager::Current() || !Profile::IsAlive())
        return;
    {
        // The block ends the temporary scope before SelectCurrentScope selects the scope of the
        // current level, which may be a different one.
        const TemporaryScope temporaryScope(m_scope);
        OnClose();
    }
    GameManager::Current()->SelectCurrentScope();
}

void GameLevel::OnClose()
{
    CancelAllDrags(true, false);
    RemoveTutorials();
    // Close the remark (see TutorialText). A closed level isn't updated, so the remark's timer would never
    // end.
    if (m_text.GetPanel() && PanelManager::IsAlive())
        HideTutorialText();
    if (m_bonusReplay) {
        // Discard first, while the lock is still held, so that releasing the lock leaves no values
        // of the replay to save.
        Profile::Instance().DiscardPending();
        m_replayLock.Release();
    }
}

// Tells the caller whether to delete the level itself. With a game manager, the answer is no,
// because End has queued the level for deletion after the frame.
bool GameLevel::DeleteWithPanel()
{
    if (!GameManager::Current())
        return true;
    End(true);
    return false;
}

void GameLevel::End(bool activateNext)
{
    if (std::exchange(m_ended, true))
        return;
    // OnEnd runs while references to the level are still valid. Removal from the stack comes last,
    // because it may activate the next level, which then can't reach this one through an old
    // reference.
    OnEnd();
    m_view.Leave();
    EndReferences();
    GameManager::Current()->DeleteAfterFrame(*this);
    RemoveFromGameManager(activateNext);
}

void GameLevel::RemoveFromGameManager(bool activateNext)
{
    if (GameManager* manager = GameManager::Current())
        manager->RemoveLevel(this, activateNext);
}

// --- Input as a whole ---

void GameLevel::SetInputLocked(bool locked)
{
    // Ends any time limit, so LockInput must set m_lockTimeLeft after it calls this function.
    m_lockTimeLeft = -1;
    ChangeInputLock(locked, m_inputHolds);
}

void GameLevel::ChangeInputLock(bool locked, int holds)
{
    // Two sources can lock the input, so compare the combined state. For example, if m_inputLocked
    // goes from true to false while one hold remains, the level is still locked and the cursor
    // doesn't change.
    const bool wasLocked = IsInputLocked();
    m_inputLocked = locked;
    m_inputHolds = holds;
    const bool isLocked = IsInputLocked();
    if (isLocked == wasLocked || m_drags.HideItems(isLocked))
        return;
    if (isLocked && !App::IsPaused())
        Stage::Instance().HideCursor();
    else
        Stage::Instance().ShowCursor();
}

void GameLevel::LockInput(float seconds)
{
    // With 2 seconds left, LockInput(5) raises the time to 5 and LockInput(1) changes nothing. A
    // lock without a limit has -1 and stays unlimited. Holds don't count here: a timed lock can
    // start while one exists.
    if (!m_inputLocked) {
        SetInputLocked(true);
        m_lockTimeLeft = seconds;
    } else if (m_lockTimeLeft >= 0 && seconds > m_lockTimeLeft) {
        m_lockTimeLeft = seconds;
    }
}

void GameLevel::CancelDrags()
{
    SetInputLocked(false);
    Mouse::Instance().ClearInputAreas();
}

void GameLevel::ResetCursor()
{
    GameManager::Current()->SetCursor(CURSOR_PLAIN);
    Stage::Instance().ShowCursor();
}

void GameLevel::OnPause(bool paused)
{
    if (paused && !m_deactivated)
        CancelAllDrags(true, false);
    GameManager& manager = *GameManager::Current();
    // Only the current level saves and restores the cursor. A level below it would overwrite the
    // cursor of the current one.
    if (manager.GetCurrentLevel() != this)
        return;
    if (paused) {
        m_cursorBeforePause = manager.GetCursor();
        ResetCursor();
    } else {
        manager.SetCursor(m_cursorBeforePause);
    }
}

bool GameLevel::IsOutOfReach() const
{
    return m_closed || m_deactivated || GameManager::Current()->IsLevelCovered();
}

bool GameLevel::IsUnderDialog() const
{
    return m_gamePanel && m_gamePanel->IsUnderModalPanel();
}

bool GameLevel::IsPress(int touch) const
{
    const Mouse& mouse = Mouse::Instance();
    return mouse.IsPress(touch) && mouse.CanTakePress(*this);
}

bool GameLevel::IsClick(int touch) const
{
    const Mouse& mouse = Mouse::Instance();
    const bool clicks = GetRunSettings().IsTouchScreen() ? mouse.WentUp(touch) : mouse.IsPress(touch);
    return clicks && mouse.CanTakePress(*this);
}

bool GameLevel::IsTouchMeantForZone(const TransformNode& button, math::vector2 point) const
{
    if (!button.IsDescendantOf(GetMenuZoneRoot()) && !button.IsDescendantOf(GetGamePanel()))
        return false;
    // FindAnsweringZone also returns a zone that a tutorial blocks at the moment. A touch on that zone isn't
    // meant for the button, either.
    Model* there = FindAnsweringZone(point);
    // The zone may be the exit that leads back, which also gets clicks beside it, along the whole lower edge.
    // Here, the finger must lie on the zone itself.
    return there && there->HitTest(point);
}

bool GameLevel::OfferPress(Model& zone, const std::function<bool()>& use)
{
    Mouse& mouse = Mouse::Instance();
    // The callback may end the level, which empties all references to it. The mouse then gets an
    // empty reference instead of a pointer to a level that is about to be deleted.
    const ref<ref_object> taker(&GetPressTaker(zone));
    const bool isForTaker = mouse.CanTakePress(*taker.Get()) || IsTappedAfterNeighbour(zone);
    if (!isForTaker || !use())
        return false;
    mouse.SetPressTaker(taker);
    return true;
}

bool GameLevel::IsTouchFree(int touch, bool checkMenu) const
{
    return !m_drags.IsPointerBusy() && !(checkMenu && IsTouchOverMenuZone(touch)) && TakesInput() &&
           Mouse::Instance().IsInInputArea() && !Mouse::Instance().IsTouchCaptured(touch);
}

void GameLevel::CaptureTouch(int touch)
{
    Mouse::Instance().CaptureTouch(touch);
}

int GameLevel::FindUntakenClick() const
{
    for (const int touch : Mouse::Instance().GetTouches()) {
        if (IsClick(touch) && IsTouchFree(touch, true))
            return touch;
    }
    return -1;
}

bool GameLevel::IsClickedBeside(Model& picture) const
{
    Mouse& mouse = Mouse::Instance();
    const int touch = FindUntakenClick();
    // SelectTouch must come before GetPosition, so that the position is that of the touch which
    // clicked.
    return touch >= 0 && !mouse.MayBeDoubleClick() && mouse.SelectTouch(touch) &&
           !picture.HitTest(mouse.GetPosition());
}

// --- Drags ---

bool GameLevel::CanDrag(TransformNode*, DragRecord& drag)
{
    drag.snapToCursor = m_drags.snapToCursor;
    return true;
}

bool GameLevel::DropOnTargets(const std::vector<DropZone>& targets, DragRecord& drag)
{
    for (const DropZone& target : targets) {
        // An earlier OnDrop may have closed the level or destroyed the item. The result is then
        // false, although an OnDrop has run.
        if (m_closed || !drag.item)
            break;
        Model* zone = target.zone.Get();
        if (zone && OfferPress(*zone, [&] { return OnDrop(drag.item.Get(), zone); }))
            return true;
    }
    return false;
}

void GameLevel::AnimateReturn(TransformNode* node, bool goBack, bool noAnimation, math::vector2 position)
{
    constexpr float speed = 500;
    constexpr float shortest = 0.3f;
    constexpr float longest = 0.8f;
    if (goBack && !noAnimation)
        node->MoveTo(position, node->GetMoveSpeed(position, speed, shortest, longest));
}

// --- The view ---

int GameLevel::OnZoom(math::vector2 centre, float factor)
{
    if (IsZoomEnabled())
        m_view.Zoom(centre, factor);
    return 0;
}

// --- Help and tutorials ---

void GameLevel::ShowTutorialText(const std::string& name, int variants, bool cycle)
{
    // Check this before choosing a variant: ChooseNextVariant would otherwise move on past a text
    // that is never shown.
    if (m_text.IsFading())
        return;
    if (const std::string id = TutorialText::ChooseNextVariant(name, variants, cycle); !id.empty())
        SetTutorialText(id);
}

void GameLevel::AddTutorial(const std::string& name, bool useParent, TransformNode* parent)
{
    TutorialManager& tutorials = TutorialManager::Instance();
    const Tutorial* tutorial = tutorials.GetTutorial(name);
    if (tutorial && tutorial->IsActive())
        return;
    OnTutorialAdded(name);
    if (!tutorials.StartTutorial(name, useParent ? parent : GetGamePanel()))
        Log("GameLevel::AddTutorial: no tutorial %s for %s_%s, which goes on without it", name.c_str(),
            m_chapter.c_str(), m_levelName.c_str());
    // The name is added even if the tutorial didn't start. RemoveTutorials skips names for which
    // GetTutorial returns null.
    m_tutorials.push_back(name);
}

void GameLevel::RemoveTutorials()
{
    // Empty the list first: code that is notified of a tutorial's end may start the next one.
    for (const std::string& name : std::exchange(m_tutorials, {})) {
        if (Tutorial* tutorial =
                TutorialManager::IsAlive() ? TutorialManager::Instance().GetTutorial(name) : nullptr)
            tutorial->Deactivate();
    }
}
