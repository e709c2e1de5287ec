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

// Base class of scenes, close-ups and puzzles. A level opens the panel "CHAPTER_LEVEL", such as
// "Mothers_Kitchen". Its On... functions are called when something happens there, for example when the player
// clicks or drags something. The classes in game/level/ do most of the work.
//
// Create a level with new. Once it is open, don't delete it: it ends with its panel, or after Close. So any
// call that may make the player travel can end the level. An ended level is no longer on the game manager's
// stack, and every ref<> to it is empty. Its memory is only freed at the end of the frame's update, so its
// code can continue. But the code must check IsClosed before it accesses a node.
class GameLevel : public CustomData
{
public:
    // Puts the level on top of the game manager's stack, unless a DetachedLevels object exists.
    GameLevel();
    ~GameLevel() override;
    GameLevel(const GameLevel&) = delete;
    GameLevel& operator=(const GameLevel&) = delete;

    // --- Opening, in this order ---

    // Marks a replay from the bonus section: the profile keeps none of the values that the level writes from
    // now on.
    void SetBonusReplay(bool replay);
    void SetGameplayPanelName(const std::string& name) { m_gameplayPanelName = name; }
    // Sets the node to which the level's panel will be attached. If `ownRoot` is true, this is a new node
    // above the open level, as for a close-up. Otherwise, it is the zoom node, the parent of all levels.
    virtual void SetupRoot(bool ownRoot, const std::string& level, const std::string& chapter,
                           const std::string& previousLevel, const std::string& previousChapter);
    virtual void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
                      const std::string& previousChapter);
    // Sets the level's names and its default scope. Init calls this function, too. For a level that you only
    // query and never show, call this instead of Init.
    void SetNames(const std::string& level, const std::string& chapter);
    virtual void CreateGamePanel(const std::string& level, const std::string& chapter,
                                 const std::string& previousLevel, const std::string& previousChapter);
    virtual void SetGamePanel(PaneObject* panel);
    // Sets the scope of the profile in which this level's values are stored, and selects this scope. The
    // default is "CHAPTER_LEVEL". The scope is selected again during OnClose, and whenever the level becomes
    // current again.
    void SetScope(const std::string& scope);
    virtual void OnStart() {}

    const std::string& GetLevelName() const { return m_levelName; }
    const std::string& GetChapter() const { return m_chapter; }
    const std::string& GetScope() const { return m_scope; }
    bool IsBonusReplay() const { return m_bonusReplay; }
    // Null if the level has no panel description, and after the panel was destroyed.
    PaneObject* GetGamePanel() const { return m_gamePanel.Get(); }
    // The name of the bar's panel. If UseWidePanel returns true, wide screens use the panel "NAME_wide"
    // instead.
    virtual std::string GetGameplayPanelName() const { return m_gameplayPanelName; }
    virtual bool UseWidePanel() const { return true; }

    // --- A frame: called for the current level only ---

    // False while the game is paused, and once the level is closed. If the base class returns false, an
    // override must return at once.
    virtual bool Update(float time);
    virtual void UpdateZoom(float) { m_view.UpdateZoom(); }
    virtual void UpdateTimers(float time);
    virtual void UpdateDragInput(float time) { m_drags.UpdateInput(time); }
    virtual void UpdateDraggedItems(float time) { m_drags.UpdateItems(time); }
    virtual void UpdateZones(float) { m_zones.Update(); }
    virtual bool OnDraw(Gfx&) { return true; }
    virtual bool OnBeginScene() { return true; }
    // The time for which the level has been running, in seconds. Pauses don't count, nor does the time while
    // another level is open above this one.
    float GetLevelTime() const { return m_levelTime; }

    // --- Leaving and coming back ---

    // Called before another level opens over this one. LoadState is called when that level has closed.
    virtual void OnSuspend() { SaveTimers(); }
    virtual void LoadState() { LoadTimers(); }
    virtual void SaveState() {}
    // Writes to the profile all progress that isn't there yet. Scenes and puzzles call this in OnClose. The
    // game manager also calls it while the level is open, because the program may end at any moment.
    virtual void SaveProgress() {}
    // Called before the player leaves the level through a fade, for another place or for a film. From then
    // on, a pause doesn't end the drags.
    virtual void OnDeactivate(advTransition&) { m_deactivated = true; }
    bool IsDeactivated() const { return m_deactivated; }

    // If `now` is true, closes the level and its panel at once, but the level stays on the stack until the
    // game manager's next update. Otherwise, that update closes the level. Overrides may close the level
    // later, for example after a close-up has faded out.
    virtual void Close(bool now);
    bool IsCloseRequested() const { return m_closeRequested; }
    // Calls OnClose once, with the level's scope selected. Always call this instead of OnClose.
    void RunOnClose();
    // True from the start of OnClose. From then on, the level isn't updated, and its nodes may be destroyed.
    bool IsClosed() const { return m_closed; }
    void RemoveFromGameManager(bool activateNext);

    // --- Input as a whole ---

    // Locks or unlocks the input. A locked level ignores presses, clicks and new drags, and hides the cursor
    // or the dragged items. While an InputHold for the level exists, the level stays locked in any case.
    virtual void SetInputLocked(bool locked);
    virtual bool IsInputLocked() const { return m_inputLocked || m_inputHolds > 0; }
    // Locks the input for some seconds. If the input is already locked for longer, or without a time limit,
    // nothing changes.
    virtual void LockInput(float seconds);
    // Unlocks the input, and removes the areas to which a tutorial limits clicks. To end drags, call
    // CancelAllDrags.
    virtual void CancelDrags();
    virtual void ResetCursor();
    virtual void OnPause(bool paused);
    virtual void OnInputBlocked(bool /*blocked*/) {}
    virtual void OnQuestionAnswer(bool /*yes*/) {}
    virtual void ReservedHook(void*) {} // nothing calls it

    // True if the level is closed or deactivated, or covered by a film, fade or loading screen. The level
    // then ignores clicks and drops. Unless it is closed, its timers and animations continue.
    bool IsOutOfReach() const;
    // True if a modal panel, such as a question or the diary, is open above the level and gets all clicks.
    bool IsUnderDialog() const;
    // True if no lock, film, fade or dialog keeps the player from clicking in the level.
    bool TakesInput() const { return !IsInputLocked() && !IsOutOfReach() && !IsUnderDialog(); }
    // True if the player can make progress now. For example, this is false while a puzzle shows a sequence
    // that the player must repeat. The solve time only counts while this is true.
    virtual bool CanAct() const { return TakesInput(); }
    // True if the touch goes down in this frame. False for the second press of a double click, if an object
    // other than the level has taken the first press.
    bool IsPress(int touch) const;
    // True if the touch clicks in this frame. A mouse clicks when its button goes down, a finger when it is
    // lifted.
    virtual bool IsClick(int touch) const;
    // Returns the object that takes presses on this zone. The second press of a double click can only go to
    // the object that took the first press. By default, the level itself takes all presses, so the second
    // press can act on any of its zones.
    virtual ref_object& GetPressTaker(Model& /*zone*/) { return *this; }
    // True if the newest tap was meant for this zone, although it looks like the second half of a double tap
    // on a neighbouring zone.
    virtual bool IsTappedAfterNeighbour(Model& /*zone*/) { return false; }
    // Calls `use` for a press on the zone, and returns its result. If `use` returns true, the press counts as
    // taken by the object that GetPressTaker returns.
    //
    // If the press is the second of a double click, and another object took the first press, returns false
    // without calling `use`. Exception: IsTappedAfterNeighbour returns true.
    bool OfferPress(Model& zone, const std::function<bool()>& use);
    // True if a finger that touches several zones acts on the nearest one. Otherwise, the finger acts on the
    // zone that a mouse click would reach.
    virtual bool PrefersNearest() const { return true; }
    // The distance, in virtual units, from which a mouse click still reaches a zone. Zones directly under the
    // pointer get the click first.
    virtual float GetClickMargin() const { return 0; }
    // True if the level may react to the touch. False if the level takes no input, a drag needs the pointer,
    // other code has captured the touch, or a tutorial limits clicks to other areas. If `checkMenu` is true,
    // also false on a menu zone.
    bool IsTouchFree(int touch, bool checkMenu) const;
    static void CaptureTouch(int touch);
    // Returns a touch that has clicked in this frame, and that no other code has captured. -1 if there is
    // none.
    int FindUntakenClick() const;
    // True if the player clicks outside `picture` in this frame. A close-up closes on such a click. The
    // second click of a double click doesn't count, because the first may have opened the close-up.
    bool IsClickedBeside(Model& picture) const;

    // --- Click zones. Only models can be zones; null is ignored. ---

    void AddZone(TransformNode* node) { m_zones.Add(node); }
    bool RemoveZone(TransformNode* node) { return m_zones.Remove(node); }
    const std::vector<ref<Model>>& GetZones() const { return m_zones.Get(); }

    // True if the pointer can hover over the zone. Presses and clicks are offered to the zone even if this is
    // false.
    virtual bool IsZoneVisible(Model* zone) { return zone->IsVisible(false); }
    // Called when the pointer enters or leaves the zone. If this returns false when the pointer enters, the
    // next zone under the pointer is tried.
    virtual bool OnZoneHover(Model* /*zone*/, bool /*entered*/) { return true; }
    // Return true to take the touch: then no other zone gets it.
    virtual bool OnZonePress(Model* /*zone*/, int /*touch*/) { return false; }
    virtual bool OnZoneRelease(Model* /*zone*/, int /*touch*/) { return false; }
    virtual bool OnZoneClick(Model* /*zone*/, int /*touch*/) { return false; }

    // True if the zone would react to a click now, provided that no other zone takes the click first.
    virtual bool AnswersClick(Model* zone) { return IsZoneVisible(zone); }
    // True if the zone is an exit to another place. A tap must hit an exit exactly: a tap that only comes
    // close is probably meant for an object in front of the exit.
    virtual bool IsExitZone(Model* /*zone*/) { return false; }
    // The exit that leads back also gets clicks along the lower edge of a scene, unless another zone under
    // the pointer takes them. IsOnExitBack returns true if this applies to a click at the point. FindExitBack
    // returns the exit's zone, or null.
    virtual bool IsOnExitBack(math::vector2 /*point*/) { return false; }
    virtual Model* FindExitBack() { return nullptr; }
    // FindAnsweringZone returns the zone under this point that a click would reach, or null. FindClickPoint
    // returns a point that a hint can mark. If possible, a click there reaches the zone.
    Model* FindAnsweringZone(math::vector2 point) const { return m_zones.FindAnswering(point); }
    math::vector2 FindClickPoint(Model& zone) const { return m_zones.FindClickPoint(zone); }
    // True if the point is on a zone that reacts to clicks. A touch there is meant for the zone, even if it
    // is also close to the button. Always false for a button that is neither in the bar nor in the game
    // panel, because such a button's panel covers the zones.
    bool IsTouchMeantForZone(const TransformNode& button, math::vector2 point) const;

    // Nothing calls SetHoverZone.
    bool SetHoverZone(Model* zone, bool entered) { return m_zones.SetHover(zone, entered); }
    bool ClearHoverZone() { return m_zones.ClearHover(); }
    Model* GetHoverZone() const { return m_zones.GetHovered(); }
    // Offers the touch to the zones at the pointer as a normal click. Call this if the player has clicked
    // with a picked-up item, but no zone has accepted the item.
    bool ClickZones(int touch) { return m_zones.Click(touch); }

    // --- Menu zones: the area of the bar, where clicks don't reach the level ---

    // Uses the models "MenuZone*" under the node as menu zones. If the node is null, the menu zones stay as
    // they are.
    virtual void SetMenuZoneRoot(TransformNode* node) { m_zones.SetMenuRoot(node); }
    TransformNode* GetMenuZoneRoot() const { return m_zones.GetMenuRoot(); }
    void AddMenuZone(TransformNode* node) { m_zones.AddMenuZone(node); }
    void RemoveMenuZone(TransformNode* node) { m_zones.RemoveMenuZone(node); }
    void ClearMenuZones() { m_zones.ClearMenuZones(); }
    bool IsPointInMenuZone(math::vector2 point) const { return m_zones.IsInMenu(point); }
    bool IsTouchOverMenuZone(int touch) const { return m_zones.IsTouchOverMenu(touch); }
    // Returns the y coordinate of the bar's upper edge on the screen. If `drawerUp` is true, returns the
    // value for the open drawer.
    virtual float GetTopOfBar(bool /*drawerUp*/) const { return std::numeric_limits<float>::max(); }

    // --- What can be dragged, and where to ---

    // Makes the node draggable, and adds it to the click zones. After RemoveDragableItem, it is still a click
    // zone (except in advAdventure2).
    virtual void AddDragableItem(TransformNode* node) { m_drags.AddItem(node); }
    virtual bool RemoveDragableItem(TransformNode* node) { return m_drags.RemoveItem(node); }
    virtual bool RemoveDragableItemByName(const std::string& name) { return m_drags.RemoveItemByName(name); }
    static bool IsDragable(const TransformNode* node) { return LevelDrags::IsDragable(node); }
    // The items that can be dragged. Puzzles may reorder this list. The entry of a destroyed node is an empty
    // reference.
    std::vector<ref<TransformNode>>& GetDragableItems() { return m_drags.GetItems(); }
    const std::vector<ref<TransformNode>>& GetDragableItems() const { return m_drags.GetItems(); }

    void AddDropZone(TransformNode* node) { m_drags.AddDropZone(node); }
    bool RemoveDropZone(TransformNode* node) { return m_drags.RemoveDropZone(node); }
    // Nothing calls RemoveDropZoneByName.
    bool RemoveDropZoneByName(const std::string& name) { return m_drags.RemoveDropZoneByName(name); }
    const std::vector<DropZone>& GetDropZones() const { return m_drags.GetDropZones(); }

    // If true (the default), the item jumps to the pointer when a drag starts. Its point "Cursor" is then
    // under the mouse pointer, or beside the finger.
    void SetSnapToCursor(bool snap) { m_drags.snapToCursor = snap; }
    // If true (the default), several fingers can drag items at the same time.
    void SetMultiDrag(bool multi) { m_drags.multiDrag = multi; }
    // If true, a press on an item doesn't lift it at once: until the pointer has moved or some time has
    // passed, the press may still become a click. False by default.
    void SetDeferredLift(bool deferred) { m_drags.deferredLift = deferred; }

    // --- A drag, from its start to its end ---

    // Starts to drag the node. If `pickUp` is true, the item stays where it is, and the next click uses it on
    // the drop zone under the pointer.
    bool StartDrag(TransformNode* node, int touch, bool animateSnap, bool pickUp)
    {
        return m_drags.Start(node, touch, animateSnap, pickUp);
    }
    // Like StartDrag, but for code outside the level, such as the inventory. Puts a picked-up item back
    // first. Does nothing while another item is being dragged.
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

    // Calls OnDrop for each target, until a target takes the item. True if a target has taken it.
    virtual bool DropOnTargets(const std::vector<DropZone>& targets, DragRecord& drag);
    // Called when the item is dropped on the target. Return true if the level has handled the drop. The drag
    // then continues until the level ends it. If no target takes the item, OnDrop is called once more, with a
    // null target.
    virtual bool OnDrop(TransformNode* /*item*/, Model* /*target*/) { return false; }

    // Ends the drag of the node. False if the node has no drag.
    //
    // If `goBack` is true, a lifted item glides back to its old place, unless `noAnimation` is also true. If
    // `remove` is true and `goBack` isn't, the item can't be dragged any more.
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
    // `dropped` is true if the drag ended before the item was lifted.
    virtual void OnDragEnd(DragRecord&, bool /*dropped*/) {}
    virtual void OnAllDragsEnded() {}

    // Returns the newest drag of the node, or null. A drag that has ended can still be found until the next
    // UpdateDraggedItems.
    DragRecord* FindDrag(const TransformNode* node) { return m_drags.Find(node); }
    bool IsBeingDragged(const TransformNode* node) { return FindDrag(node) != nullptr; } // nothing calls it
    const std::list<DragRecord>& GetDrags() const { return m_drags.GetRecords(); }
    // The oldest drag that hasn't ended, or null.
    const DragRecord* GetRunningDrag() const { return m_drags.GetFirstRunning(); }

    // --- The view ---

    // The parent node of all levels.
    virtual TransformNode* GetZoomNode() const { return LevelView::GetZoomNode(); }
    // The level's own root if it has one, otherwise the zoom node.
    TransformNode* GetLevelRoot() const { return m_view.GetRoot(); }
    // Sets the view to the position and the zoom in the game panel's attributes.
    virtual void SetInitialView() { m_view.SetInitialView(GetGamePanel()); }
    virtual bool IsZoomEnabled() const { return false; }
    // If IsZoomEnabled returns true, zooms to this factor around the point `centre` of the screen.
    virtual int OnZoom(math::vector2 centre, float factor);
    MoveRecognizer& GetPanning() { return m_view.GetPanning(); }

    // --- Named timers ---

    // Starts or restarts the timer. A negative time stops it.
    void SetTimer(const std::string& name, float seconds) { m_timers.Set(name, seconds); }
    virtual void OnTimer(const std::string& /*name*/) {}

    // --- Hint and skip: both recharge, and the profile stores their charge ---

    virtual void LoadTimers();
    void SaveTimers();

    void LoadHintTimer();
    void SaveHintTimer();
    // Copies the charge of the hint to the next chapter, unless that chapter has its own.
    static void CarryHintTimer(const std::string& fromChapter, const std::string& toChapter);
    virtual bool HasHintTimer() const { return m_hint.loaded; }
    // Empties the charge, which then takes this many seconds to fill.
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
    // True if the player has an item that the puzzle still needs. Also called for puzzles that aren't open.
    virtual bool CanAddMissingItem() const { return false; }
    bool IsSkipTimerActive() const { return m_skip.loaded && CanSkip(); }
    void SetSkipTime(float seconds) { m_skip.Restart(seconds); }
    float GetSkipTimeLeft() const { return m_skip.left; }
    void SetSkipTimeLeft(float seconds) { m_skip.left = seconds; }
    int GetSkipProgress() const;
    bool IsSkipReady() const { return GetSkipProgress() >= 100; }
    // By default, wins the level for the player. False if the level is already won or can't be skipped.
    virtual bool Skip();

    // --- Winning ---

    // Seconds during which the player could act. Includes earlier visits if the level loads and saves the
    // time.
    float GetSolveTime() const { return m_solveTime; }
    void SetSolveTime(float seconds) { m_solveTime = seconds; }
    void LoadTimeCount();
    void SaveTimeCount();

    // Marks the level as won in the profile, puts dragged items back, checks the achievements and calls
    // OnWin. Only the first call has an effect.
    void GameWin(bool skipped);
    virtual void OnWin() {}
    bool IsWon() const { return m_won; }
    virtual void CheckPuzzleAchievements(bool skipped, bool notify);
    void SetAchievementsEnabled(bool enabled) { m_achievementsEnabled = enabled; }
    // Always false in a replay, whose results are discarded at the end.
    bool AreAchievementsEnabled() const { return m_achievementsEnabled && !m_bonusReplay; }

    // --- Panels over the picture. The functions return null for a name without a description. ---

    // Returns the open panel of that name, or opens it. The panel stays open until other code closes it.
    virtual PaneObject* AddAnimationPanel(const std::string& name);
    // Opens a new panel each time. The panel closes when its animation ends.
    virtual PaneObject* StartEffect(const std::string& name);
    // Like StartEffect, but also locks the input and the profile while the effect plays.
    virtual PaneObject* StartLockingEffect(const std::string& name);
    // Closes the effect. Returns its panel if that is still fading out, otherwise null.
    virtual PaneObject* StopEffect(const std::string& name);
    static void OnEffectFinished(TransformNode* node);
    // Called on the current level when an effect has ended. Also called after a film, if the player then
    // stays in the level. Return false to keep the panel of an effect open.
    virtual bool OnAnimationComplete(const std::string& /*name*/) { return true; }

    // --- Remarks: short texts that are shown for a few seconds ---

    // Shows the next of the texts "name_0", "name_1" and so on. If there is only one variant, the text is
    // `name` itself, and is shown once a session unless `cycle` is true. Does nothing while another remark
    // fades in or out.
    virtual void ShowTutorialText(const std::string& name, int variants = 1, bool cycle = true);
    virtual void SetTutorialText(const std::string& id) { m_text.Show(id); }
    virtual void HideTutorialText() { m_text.Hide(); }
    // Called when the text's panel has finished fading in or out.
    virtual void OnTutorialTextHidden() { m_text.OnPanelFaded(); }
    Model* GetTutorialTextControl() { return m_text.OpenControl(); } // nothing calls it
    void OnTutorialTextFaded(TransformNode* node) { m_text.OnFaded(node); }
    bool IsTutorialTextFading() const { return m_text.IsFading(); }
    // GetTutorialTextPanel returns the open panel. GetClosedTutorialTextPanel returns the panel that was
    // closed last, until it has faded out. Both can return null.
    PaneObject* GetTutorialTextPanel() const { return m_text.GetPanel(); }
    PaneObject* GetClosedTutorialTextPanel() const { return m_text.GetClosedPanel(); }

    // --- Tutorials: they end with the level ---

    // Starts the tutorial on the game panel. If `useParent` is true, starts it on `parent` instead, where
    // null means the screen.
    virtual void AddTutorial(const std::string& name, bool useParent = false,
                             TransformNode* parent = nullptr);
    virtual void OnTutorialAdded(const std::string& /*name*/) { CancelAllDrags(true, false); }
    virtual void RemoveTutorials();
    // The newest tutorial comes last.
    const std::vector<std::string>& GetTutorials() const { return m_tutorials; }

protected:
    // Called when the level closes, while its nodes still exist. Other code must call RunOnClose instead.
    void OnClose() override;
    // Called once, when the level ends. Override this to release locks of the profile, and everything else
    // that other code may be waiting for. The destructor would be too late, because it only runs at the end
    // of the frame's update.
    virtual void OnEnd() {}

private:
    friend class GameManager;
    friend class InputHold;

    void OnPanelDestroyed() final { RunOnClose(); }
    bool DeleteWithPanel() final;
    // Takes the level off the stack and empties all references to it. The manager deletes the level at the
    // end of the frame's update.
    void End(bool activateNext);
    void OnPauseSignal(SignalArgument paused) { OnPause(paused.AsInt() != 0); }
    void OnTouchSignal(SignalArgument touch) { OnTouchCancelled(touch.AsInt()); }
    void HideTextIfClicked(float) { m_text.HideIfClicked(); }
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
