#pragma once

#include "core/Signal.h"
#include "game/level/CountDown.h"
#include "game/level/LevelDrags.h"
#include "game/level/LevelView.h"
#include "game/level/LevelZones.h"
#include "game/level/NamedTimers.h"
#include "game/level/RechargeTimer.h"
#include "game/level/TutorialText.h"
#include "game/profile/ProfileLock.h"
#include "scene/Model.h"
#include "ui/CustomData.h"
#include "ui/PaneObject.h"

#include <functional>
#include <limits>
#include <string>
#include <vector>

class Gfx;
struct advTransition;

// Base of every scene, close-up and puzzle: shows the panel "CHAPTER_LEVEL", and turns what the pointer does
// on it into calls of the On... operations. The work is done by the parts in game/level/.
//
// A level is made with new and never deleted by hand: it ends with its panel, or after Close. Whatever may
// travel may therefore end it. It is off the stack then, and all references to it are empty, but its memory
// stays until the frame has ended: its code can always go on, and asks IsClosed before it touches a node.
class GameLevel : public CustomData
{
public:
    // On top of the game manager's stack from here on.
    GameLevel();
    ~GameLevel() override;
    GameLevel(const GameLevel&) = delete;
    GameLevel& operator=(const GameLevel&) = delete;

    // --- Opening, in this order ---

    // From the bonus section: nothing that the level writes from here on stays in the profile.
    void SetBonusReplay(bool replay);
    void SetGameplayPanelName(const std::string& name) { m_gameplayPanelName = name; }
    // With a root of its own the level lies over the one below it, as a close-up does.
    virtual void SetupRoot(bool ownRoot, const std::string& level, const std::string& chapter,
                           const std::string& previousLevel, const std::string& previousChapter);
    virtual void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
                      const std::string& previousChapter);
    // Init begins with this. It is all that a level needs which is only asked something, and never shown.
    void SetNames(const std::string& level, const std::string& chapter);
    virtual void CreateGamePanel(const std::string& level, const std::string& chapter,
                                 const std::string& previousLevel, const std::string& previousChapter);
    virtual void SetGamePanel(PaneObject* panel);
    // Where the profile keeps this level's values, "CHAPTER_LEVEL" until another is set. It is selected now,
    // for OnClose, and whenever the level is current again.
    void SetScope(const std::string& scope);
    virtual void OnStart() {}

    const std::string& GetLevelName() const { return m_levelName; }
    const std::string& GetChapter() const { return m_chapter; }
    const std::string& GetScope() const { return m_scope; }
    bool IsBonusReplay() const { return m_bonusReplay; }
    // Null without a description, and once it has died.
    PaneObject* GetGamePanel() const { return m_gamePanel.Get(); }
    // The bar that the level wants below it, and whether that has a variant for wide screens.
    virtual std::string GetGameplayPanelName() const { return m_gameplayPanelName; }
    virtual bool UseWidePanel() const { return true; }

    // --- A frame, of the current level only ---

    // False while the game is paused and once the level is closed: a derived Update then returns too.
    virtual bool Update(float time);
    virtual void UpdateZoom(float) { m_view.UpdateZoom(); }
    virtual void UpdateTimers(float time);
    virtual void UpdateDragInput(float time) { m_drags.UpdateInput(time); }
    virtual void UpdateDraggedItems(float time) { m_drags.UpdateItems(time); }
    virtual void UpdateZones(float) { m_zones.Update(); }
    virtual bool OnDraw(Gfx&) { return true; }
    virtual bool OnBeginScene() { return true; }
    // Seconds in which the level was updated.
    float GetLevelTime() const { return m_levelTime; }

    // --- Leaving and coming back ---

    // Another level opens over this one; LoadState comes when that has gone.
    virtual void OnSuspend() { SaveTimers(); }
    virtual void LoadState() { LoadTimers(); }
    virtual void SaveState() {}
    // All that the profile doesn't know yet of a level that may end at any moment: OnClose begins with it,
    // and the game manager asks for it while the level is open.
    virtual void SaveProgress() {}
    // A travel has begun to fade. From now on a pause leaves the drags alone.
    virtual void OnDeactivate(advTransition&) { m_deactivated = true; }
    bool IsDeactivated() const { return m_deactivated; }

    // Not now: at the start of the manager's next update. Now: the panel closes; the manager does the rest.
    virtual void Close(bool now);
    bool IsCloseRequested() const { return m_closeRequested; }
    // The only way to OnClose: once, with the level's scope selected meanwhile.
    void RunOnClose();
    // From the start of OnClose on. The level's nodes may be gone, and it is never updated again.
    bool IsClosed() const { return m_closed; }
    void RemoveFromGameManager(bool activateNext);

    // --- Input as a whole ---

    // No presses, clicks or new drags. The cursor, or what is being dragged, is hidden meanwhile. An
    // InputHold outlasts any unlocking.
    virtual void SetInputLocked(bool locked);
    virtual bool IsInputLocked() const { return m_inputLocked || m_inputHolds > 0; }
    // Never shortens a lock, and gives no end to one that has none.
    virtual void LockInput(float seconds);
    // Unlocks, and lets the pointer count everywhere again. Drags are ended by CancelAllDrags.
    virtual void CancelDrags();
    virtual void ResetCursor();
    virtual void OnPause(bool paused);
    virtual void OnInputBlocked(bool /*blocked*/) {}
    virtual void OnQuestionAnswer(bool /*yes*/) {}
    virtual void ReservedHook(void*) {} // nothing calls it

    // Closed, deactivated, or under a film: no clicks, drags or drops. Timers and animations go on.
    bool IsOutOfReach() const;
    // The pointer belongs to a question or a book then; automatic play goes on.
    bool IsUnderDialog() const;
    // No lock, film, fade or dialog keeps the player from clicking in the level.
    bool TakesInput() const { return !IsInputLocked() && !IsOutOfReach() && !IsUnderDialog(); }
    // It is the player's turn: the solve time counts only then.
    virtual bool CanAct() const { return TakesInput(); }
    // The touch goes down in this frame, and the press isn't for another taker, such as a single zone.
    bool IsPress(int touch) const;
    // A mouse clicks when it goes down, a finger when it goes up.
    virtual bool IsClick(int touch) const;
    // Who takes a press on this zone, and so gets the second one of a double click. In a puzzle that is the
    // puzzle itself: the second press counts there wherever it lands.
    virtual ref_object& GetPressTaker(Model& /*zone*/) { return *this; }
    // Two taps on neighbouring zones may pass for a double tap. True where the second one is meant for this
    // zone all the same.
    virtual bool IsTappedAfterNeighbour(Model& /*zone*/) { return false; }
    // Calls `use` if the taker may have the press, and notes the taker then, which `use` may have ended.
    // False when the press is for somebody else, or `use` gives false.
    bool OfferPress(Model& zone, const std::function<bool()>& use);
    // Of several zones under a finger the nearest answers, and not the one that a mouse would reach.
    virtual bool PrefersNearest() const { return true; }
    // So far beside a zone a mouse still means it, if no other zone lies there.
    virtual float GetClickMargin() const { return 0; }
    // The touch may start something in the level. Outside a tutorial's areas the pointer has no place, and
    // none may.
    bool IsTouchFree(int touch, bool checkMenu) const;
    static void CaptureTouch(int touch);
    // The touch of a click in this frame that nobody has taken, -1 for none.
    int FindStrayClick() const;
    // Such a click closes a close-up when it lies beside its picture. The way in may lie there too, and the
    // second click of a slow double click on that doesn't lead out again.
    bool IsClickedBeside(Model& picture) const;

    // --- Click zones. Only models can be zones; null is ignored. ---

    void AddZone(TransformNode* node) { m_zones.Add(node); }
    bool RemoveZone(TransformNode* node) { return m_zones.Remove(node); }
    const std::vector<ref<Model>>& GetZones() const { return m_zones.Get(); }

    // Asked for the hover only.
    virtual bool IsZoneVisible(Model* zone) { return zone->IsVisible(false); }
    // False refuses the hover, and lets the next zone under the pointer try.
    virtual bool OnZoneHover(Model* /*zone*/, bool /*entered*/) { return true; }
    // True takes the touch: no other zone hears of it.
    virtual bool OnZonePress(Model* /*zone*/, int /*touch*/) { return false; }
    virtual bool OnZoneRelease(Model* /*zone*/, int /*touch*/) { return false; }
    virtual bool OnZoneClick(Model* /*zone*/, int /*touch*/) { return false; }

    // The zone would answer a click now, if no other one were asked before it.
    virtual bool AnswersClick(Model* zone) { return IsZoneVisible(zone); }
    // The zone leads to another place. A finger has to lie on it: one that only comes near aims at a thing
    // that stands before the way, and that the zone leaves out.
    virtual bool IsWayOut(Model* /*zone*/) { return false; }
    // Whether a click at this point leads back when no other zone answers it; and the zone whose way that is,
    // null for none.
    virtual bool IsOnWayBack(math::vector2 /*point*/) { return false; }
    virtual Model* FindWayBack() { return nullptr; }
    // The zone that a click at this point would reach; and the point at which a click reaches this zone, and
    // a hint shows it.
    Model* FindAnsweringZone(math::vector2 point) const { return m_zones.FindAnswering(point); }
    math::vector2 FindSpot(Model& zone) const { return m_zones.FindSpot(zone); }
    // Whether a finger that only comes near to the button lies on a zone that answers. Never so for a button
    // outside the bar and the picture: that lies on a card, which hides the zones.
    bool HasThingBeside(const TransformNode& button, math::vector2 point) const;

    // Nothing calls it.
    bool SetHoverZone(Model* zone, bool entered) { return m_zones.SetHover(zone, entered); }
    bool ClearHoverZone() { return m_zones.ClearHover(); }
    Model* GetHoverZone() const { return m_zones.GetHovered(); }
    // For a click that ended a drag: the zones at the pointer get it after all.
    bool ClickZones(int touch) { return m_zones.Click(touch); }

    // --- Menu zones: where the pointer belongs to the bar ---

    // The models "MenuZone*" below the node become the menu zones. Null leaves them as they are.
    virtual void SetMenuZoneRoot(TransformNode* node) { m_zones.SetMenuRoot(node); }
    TransformNode* GetMenuZoneRoot() const { return m_zones.GetMenuRoot(); }
    void AddMenuZone(TransformNode* node) { m_zones.AddMenuZone(node); }
    void RemoveMenuZone(TransformNode* node) { m_zones.RemoveMenuZone(node); }
    void ClearMenuZones() { m_zones.ClearMenuZones(); }
    bool IsPointInMenuZone(math::vector2 point) const { return m_zones.IsInMenu(point); }
    bool IsTouchOverMenuZone(int touch) const { return m_zones.IsTouchOverMenu(touch); }
    // From this height down, clicks are the bar's: while its drawer is shut or pinned, or once the drawer has
    // come up.
    virtual float GetLowestEdge(bool /*drawerUp*/) const { return std::numeric_limits<float>::max(); }

    // --- What can be dragged, and where to ---

    // Also makes it a click zone, which it stays.
    virtual void AddDragableItem(TransformNode* node) { m_drags.AddItem(node); }
    virtual bool RemoveDragableItem(TransformNode* node) { return m_drags.RemoveItem(node); }
    virtual bool RemoveDragableItemByName(const std::string& name) { return m_drags.RemoveItemByName(name); }
    static bool IsDragable(const TransformNode* node) { return LevelDrags::IsDragable(node); }
    // Puzzles sort it and thin it out. The entry of a node that has died is empty.
    std::vector<ref<TransformNode>>& GetDragableItems() { return m_drags.GetItems(); }
    const std::vector<ref<TransformNode>>& GetDragableItems() const { return m_drags.GetItems(); }

    void AddDropZone(TransformNode* node) { m_drags.AddDropZone(node); }
    bool RemoveDropZone(TransformNode* node) { return m_drags.RemoveDropZone(node); }
    // Nothing calls it.
    bool RemoveDropZoneByName(const std::string& name) { return m_drags.RemoveDropZoneByName(name); }
    const std::vector<DropZone>& GetDropZones() const { return m_drags.GetDropZones(); }

    // On at first: an item jumps so that its point "Cursor" lies under the pointer.
    void SetSnapToCursor(bool snap) { m_drags.snapToCursor = snap; }
    // On at first: several fingers may drag at once.
    void SetMultiDrag(bool multi) { m_drags.multiDrag = multi; }
    // Off at first: a press may still become a click, until the pointer has moved or waited.
    void SetDeferredLift(bool deferred) { m_drags.deferredLift = deferred; }

    // --- A drag, from its start to its end ---

    // A picked-up item stays where it is, and is dropped by the next click.
    bool StartDrag(TransformNode* node, int touch, bool animateSnap, bool pickUp)
    {
        return m_drags.Start(node, touch, animateSnap, pickUp);
    }
    // For others than the level's own input: puts back what is picked up, and yields to a running drag.
    virtual bool TryStartDrag(TransformNode* node, int touch, bool pickUp)
    {
        return m_drags.TryStart(node, touch, pickUp);
    }
    virtual bool CanDrag(TransformNode* node, DragRecord& drag);
    virtual void OnDragStart(DragRecord&) {}
    virtual void OnFirstDragStarted() {}
    virtual void OnDragLift(TransformNode* node) { LevelDrags::Raise(node); }
    virtual void OnDragMove(TransformNode* /*item*/) {}
    virtual void OnDragOverZone(TransformNode* /*item*/, Model* /*zone*/, bool /*inside*/) {}

    // Offers the item to each target by OnDrop, until one takes it.
    virtual bool DropOnTargets(const std::vector<DropZone>& targets, DragRecord& drag);
    // True: the level has taken the item, and ends the drag itself. Without a target it is asked last.
    virtual bool OnDrop(TransformNode* /*item*/, Model* /*target*/) { return false; }

    // The item glides home with goBack and without noAnimation; otherwise it stays where it is. One that
    // doesn't go back stops being dragable with remove. False when the node has no drag.
    bool EndDrag(TransformNode* node, bool goBack = true, bool noAnimation = false, bool remove = false)
    {
        return m_drags.End(node, goBack, noAnimation, remove);
    }
    virtual void CancelAllDrags(bool goBack, bool noAnimation) { m_drags.EndAll(goBack, noAnimation); }
    virtual void OnTouchCancelled(int touch) { m_drags.CancelTouch(touch); }
    virtual void ReturnDraggedItem(TransformNode* node, bool goBack, bool noAnimation)
    {
        m_drags.PutBack(node, goBack, noAnimation);
    }
    virtual void AnimateReturn(TransformNode* node, bool goBack, bool noAnimation, math::vector2 position);
    // Dropped is true for a drag that ends before it has lifted.
    virtual void OnDragEnd(DragRecord&, bool /*dropped*/) {}
    virtual void OnAllDragsEnded() {}

    // A record that has ended stays until the next UpdateDraggedItems; the node's running one comes first.
    DragRecord* FindDrag(const TransformNode* node) { return m_drags.Find(node); }
    bool IsBeingDragged(const TransformNode* node) { return FindDrag(node) != nullptr; } // nothing calls it
    const std::list<DragRecord>& GetDrags() const { return m_drags.GetRecords(); }
    // The oldest drag that hasn't ended, or null.
    const DragRecord* GetRunningDrag() const { return m_drags.GetFirstRunning(); }

    // --- The view ---

    // All levels hang below this one node.
    virtual TransformNode* GetZoomNode() const { return LevelView::GetZoomNode(); }
    // The level's own root, or else the zoom node.
    TransformNode* GetLevelRoot() const { return m_view.GetRoot(); }
    // From the attributes of the game panel.
    virtual void SetInitialView() { m_view.SetInitialView(GetGamePanel()); }
    virtual bool IsZoomEnabled() const { return false; }
    // The point of the scene that is at the centre stays there.
    virtual int OnZoom(math::vector2 centre, float factor);
    MoveRecognizer& GetPanning() { return m_view.GetPanning(); }

    // --- Named timers ---

    // Starts it, or starts it anew; a negative time stops it.
    void SetTimer(const std::string& name, float seconds) { m_timers.Set(name, seconds); }
    virtual void OnTimer(const std::string& /*name*/) {}

    // --- Hint and skip: each recharges, and the profile keeps how far ---

    virtual void LoadTimers();
    void SaveTimers();

    void LoadHintTimer();
    void SaveHintTimer();
    // What one chapter has charged, the next needn't charge again.
    static void CarryHintTimer(const std::string& fromChapter, const std::string& toChapter);
    virtual bool HasHintTimer() const { return m_hint.loaded; }
    // Empties the charge; it takes this long to fill.
    void SetHintTime(float seconds) { m_hint.Restart(seconds); }
    float GetHintTimeLeft() const { return m_hint.left; }
    void SetHintTimeLeft(float seconds) { m_hint.left = seconds; }
    // Percent.
    int GetHintProgress() const;
    bool IsHintReady() const { return GetHintProgress() >= 100; }
    virtual bool ShowHint() { return false; }

    void LoadSkipTimer();
    void SaveSkipTimer();
    virtual bool CanSkip() const { return false; }
    // The player could put something into the puzzle that it still lacks. Also asked of one that isn't open.
    virtual bool HasPartAtHand() const { return false; }
    bool IsSkipTimerActive() const { return m_skip.loaded && CanSkip(); }
    void SetSkipTime(float seconds) { m_skip.Restart(seconds); }
    float GetSkipTimeLeft() const { return m_skip.left; }
    void SetSkipTimeLeft(float seconds) { m_skip.left = seconds; }
    int GetSkipProgress() const;
    bool IsSkipReady() const { return GetSkipProgress() >= 100; }
    // False when the level is won already, or can't be skipped.
    virtual bool Skip();

    // --- Winning ---

    // Seconds in which the player could do something, over all visits when it is loaded and saved.
    float GetSolveTime() const { return m_solveTime; }
    void SetSolveTime(float seconds) { m_solveTime = seconds; }
    void LoadTimeCount();
    void SaveTimeCount();

    // Once: notes it in the profile, sends back what is being dragged, then the achievements and OnWin.
    void GameWin(bool skipped);
    virtual void OnWin() {}
    bool IsWon() const { return m_won; }
    virtual void CheckPuzzleAchievements(bool skipped, bool notify);
    void SetAchievementsEnabled(bool enabled) { m_achievementsEnabled = enabled; }
    // Never in a replay, whose end forgets all that it has brought.
    bool AreAchievementsEnabled() const { return m_achievementsEnabled && !m_bonusReplay; }

    // --- Panels over the picture. Null for a name without a description. ---

    // The open panel of that name, else a new one; it stays.
    virtual PaneObject* AddAnimationPanel(const std::string& name);
    // Always a new panel, which is played once.
    virtual PaneObject* StartEffect(const std::string& name);
    // Input and profile are locked while it plays.
    virtual PaneObject* StartLockingEffect(const std::string& name);
    // Gives the panel while it is still fading out.
    virtual PaneObject* StopEffect(const std::string& name);
    static void OnEffectFinished(TransformNode* node);
    // Asked of the level that is current when an effect ends. False keeps its panel open.
    virtual bool OnAnimationComplete(const std::string& /*name*/) { return true; }

    // --- A line of help, for a few seconds. A new one takes its place, but not while one is fading. ---

    // The next of "$ID_NAME_0", "$ID_NAME_1" ...; of one variant "$ID_NAME" itself, once a session unless it
    // cycles.
    virtual void ShowTutorialText(const std::string& name, int variants = 1, bool cycle = true);
    virtual void SetTutorialText(const std::string& id) { m_text.Show(id); }
    virtual void HideTutorialText() { m_text.Hide(); }
    // Its panel has ended a fade: it is hidden, or fully there.
    virtual void OnTutorialTextHidden() { m_text.OnPanelFaded(); }
    Model* GetTutorialTextControl() { return m_text.OpenControl(); } // nothing calls it
    void OnTutorialTextFaded(TransformNode* node) { m_text.OnFaded(node); }
    bool IsTutorialTextFading() const { return m_text.IsFading(); }
    // The open panel, and the one that was closed last while it fades.
    PaneObject* GetTutorialTextPanel() const { return m_text.GetPanel(); }
    PaneObject* GetClosedTutorialTextPanel() const { return m_text.GetClosedPanel(); }

    // --- Tutorials: they end with the level ---

    // On the game panel, unless another parent is asked for.
    virtual void AddTutorial(const std::string& name, bool useParent = false,
                             TransformNode* parent = nullptr);
    virtual void OnTutorialAdded(const std::string& /*name*/) { CancelAllDrags(true, false); }
    virtual void RemoveTutorials();
    // The newest comes last.
    const std::vector<std::string>& GetTutorials() const { return m_tutorials; }

protected:
    // The last moment at which the level's nodes live. Others call RunOnClose.
    void OnClose() override;
    // Gives back at once what others would miss until the memory goes: the locks of the profile.
    virtual void OnEnd() {}

private:
    friend class GameManager;
    friend class InputHold;

    void OnPanelDestroyed() final { RunOnClose(); }
    bool DeleteWithPanel() final;
    // Leaves the stack and empties all references. The manager deletes the level after the frame.
    void End(bool activateNext);
    void OnPauseSignal(SignalArgument paused) { OnPause(paused.AsInt() != 0); }
    void OnTouchSignal(SignalArgument touch) { OnTouchCancelled(touch.AsInt()); }
    void UpdateTextButton(float) { m_text.UpdateBackButton(); }
    void UpdateDeveloperSkip(float time);
    void ChangeInputLock(bool locked, int holds);

    std::string m_levelName;
    std::string m_chapter;
    std::string m_scope;
    std::string m_gameplayPanelName = "GamePlay";
    ref<PaneObject> m_gamePanel;
    bool m_bonusReplay = false;
    ProfileLock m_replayLock;
    bool m_deactivated = false;
    bool m_closeRequested = false;
    bool m_closed = false;
    bool m_ended = false;

    bool m_inputLocked = false;
    int m_inputHolds = 0;
    float m_lockTimeLeft = -1;
    int m_cursorBeforePause = 0;
    SignalSlot m_pauseSlot;
    SignalSlot m_touchSlot;

    float m_levelTime = 0;
    float m_solveTime = 0;
    bool m_won = false;
    bool m_achievementsEnabled = true;

    LevelView m_view{*this};
    LevelZones m_zones{*this};
    LevelDrags m_drags{*this, m_view};
    NamedTimers m_timers;
    static constexpr char HINT_TIMER[] = "HintTimer_time";
    RechargeTimer m_hint{HINT_TIMER};
    RechargeTimer m_skip{"SkipTimer_time"};
    TutorialText m_text{*this};
    std::vector<std::string> m_tutorials;
};
