#pragma once

#include "adventure/actions/advActionBase.h"
#include "adventure/scene/ActionGuide.h"
#include "adventure/scene/AutoPlayer.h"
#include "adventure/scene/IAdvHOHighLight.h"
#include "adventure/scene/advAdventure.h"
#include "adventure/scene/advHOStub.h"

#include <memory>

class advAction;
class advActionList;

// A scene that responds to the player through actions. The first action that fits a zone and can run handles
// the click, the drop or the cursor. Most actions come from documents, and a derived scene can add its own.
//
// The route finder (map/Route.h) also creates scenes that are never opened, only to query their actions. So
// CreateActions, IsActionAvailable and GetActionImportance must work without nodes, and must not change
// anything outside the scene.
class advAdventure2 : public advAdventure
{
public:
    advAdventure2();
    ~advAdventure2() override;

    // --- From opening to closing ---

    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override;
    void OnStart() override;
    bool Update(float time) override;
    void OnSuspend() override;
    void LoadState() override;
    void LoadTimers() override;
    // True if this level is on top of all others and not closed.
    bool IsCurrent() const;

    // --- The actions ---

    // Collects the actions of the documents, then those that CreateActions adds.
    void BindActions(const std::string& level, const std::string& chapter);
    virtual void CreateActions() {}
    // Both functions add an action, which the scene then owns. A location action has no zone. It runs when
    // the scene opens, or when code runs it by name. If its auto-run flag is set, it also runs after each
    // close-up.
    template <class T>
    T* AddZoneAction(std::unique_ptr<T> action)
    {
        return static_cast<T*>(Adopt(std::move(action), m_zoneActions));
    }
    template <class T>
    T* AddLocationAction(std::unique_ptr<T> action)
    {
        return static_cast<T*>(Adopt(std::move(action), m_locationActions));
    }

    const std::vector<advActionBase*>& GetZoneActions() const { return m_zoneActions; }
    // Returns the zone actions, then the location actions.
    std::vector<advActionBase*> GetAllActions() const;
    void GetAllActions(std::vector<advActionBase*>& out) const;
    advActionBase* FindAction(std::string_view name) const;

    // --- Running them ---

    // Both functions run location actions. RunInitActions runs those without the auto-run flag, and is called
    // when the scene opens. RunAutoActions runs those with the flag, and is also called after each close-up.
    void RunInitActions() { RunLocationActions(false); }
    virtual void RunAutoActions() { RunLocationActions(true); }
    // Runs the action without checking whether it can run. Afterwards, the scene may be closed.
    void RunAction(advActionBase* action, const advActionParams& params);
    void RunActionByName(const std::string& name, const advActionParams& params);
    // Returns the name of the action's sound file. RunAction plays the sound if the folder "sound/CHAPTER/"
    // contains this file.
    std::string GetSoundFile(const advActionBase& action) const;
    // Refreshes the hints and highlights after an action has ended. `action` may be null.
    virtual void OnActionEnd(advActionBase* action);
    // Called at the end of an act of the story, when the action "OnActEnd" has ended. In this case,
    // OnActionEnd doesn't refresh the hints and highlights.
    virtual void OnActEnd(advActionBase*) {}
    // True if the player only has to enter the scene to make progress, because an action will then run by
    // itself. Also called for scenes that aren't open.
    virtual bool HasActionDue() const { return false; }

    // --- Called by an advAction with its name. This class only handles exits, such as "goto_Hall" ---

    virtual bool IsActionAvailable(const std::string& name);
    virtual int GetActionImportance(const std::string& name, const advActionParams& params);
    virtual bool PlayActionVisual(const std::string& /*name*/, const advActionParams&) { return false; }
    virtual bool ExecuteAction(const std::string& name, const advActionParams& params);

    // Sets the action that is running, or null. This action waits for the locking effects that start while it
    // runs, and is notified when a timer ends.
    void SetRunningAction(advAction* action);
    advAction* GetRunningAction() const { return m_runningAction.Get(); }
    PaneObject* StartLockingEffect(const std::string& name) override;
    void SetTimer(const std::string& name, float seconds);
    void OnTimer(const std::string& name) override;

    // --- The pointer (advAdventure2Zones.cpp) ---

    // While a close-up inside a search is open, returns true only for the zones in the close-up. Otherwise,
    // returns true for every zone.
    bool IsInReach(const Model* zone) const;
    // Returns the first action of the zone that can run now and needs no item. Null if there is no such
    // action, or if the zone is out of reach. The action can be a remark without a text, which a click
    // ignores.
    advActionBase* FindActionUnderPointer(const Model* zone);
    bool IsZoneVisible(Model* zone) override;
    bool AnswersClick(Model* zone) override;
    // True for exits whose cursor is an arrow. Exits whose cursor is a magnifying glass only lead to a closer
    // view.
    bool IsExitZone(Model* zone) override;
    // True if the point is at most the height of a fingertip above the bar. If no other zone responds to a
    // click there, the click takes the exit that leads back. Always false during a search.
    bool IsOnExitBack(math::vector2 point) override;
    Model* FindExitBack() override;
    bool UpdateZoneCursor(Model* zone, Model* item, bool over) override;
    // Lets the zone under the pointer set its cursor again, which it can't while an item is dragged.
    void OnDragEnd(DragRecord&, bool) override { ClearHoverZone(); }
    // True if the newest tap was meant for this zone, although it may be the second half of a double tap on a
    // neighbouring zone. This class only accepts such a tap if it shows a remark, which does no harm.
    bool IsTappedAfterNeighbour(Model& zone) override;
    bool ActivateZone(Model* zone, Model* item, int touch) override;
    // True if the action only shows a remark, which is a short text.
    static bool IsRemark(const advActionBase& action);
    // True if the action only gives its zone a cursor and a highlight. A click ignores such an action.
    static bool IsSilentRemark(const advActionBase& action);
    bool DropOnTargets(const std::vector<DropZone>& targets, DragRecord& drag) override;
    // Called when the zone needs another item. True if the drop has been handled.
    virtual bool OnWrongItemUse(Model* zone, Model* item);
    // Ends all drags, but leaves an item in the player's hand while an action uses it. If the scene is
    // closed, ends that drag too.
    void CancelAllDrags(bool goBack, bool noAnimation) override;
    // Both functions also remove the item from the click zones.
    bool RemoveDragableItem(TransformNode* node) override;
    bool RemoveDragableItemByName(const std::string& name) override;

    // --- Help for the player ---

    bool ShowHint() override;
    virtual void UpdateHighlights() { HighlightActions(*this); }
    // Called for each action that could get a highlight at this difficulty. Return false to prevent the
    // highlight.
    virtual bool MayGlint(advActionBase& /*action*/) { return true; }
    virtual void RemoveActionHighlight(advActionBase* action);
    void RefreshMinigameImportance() { RateMinigameExits(*this); }
    virtual std::unique_ptr<IAdvHOHighLight> CreateHOHighlight(Model& node, const std::string& chapter);

    // --- For developers and automatic tests (advAdventure2Debug.cpp) ---

    virtual void AutoPlay() { m_autoPlayer.Step(); }
    virtual void OnAutoPlayRepeat(advActionBase*) {}
    virtual void OnAutoPlayDeadlock() {}
    virtual void DebugAddNeededItems();
    virtual void RefreshSoundDebug();
    virtual void ShowSoundDebug(bool show);
    void UpdateActiveZones() override;

protected:
    void OnClose() override;

private:
    float GetTopOfExitBack() const;
    advActionBase* Adopt(std::unique_ptr<advActionBase> action, std::vector<advActionBase*>& list);
    void ReportMissingZones() const;
    void SetupWaysIntoSearches();
    void OpenSoundDebug();
    void StopWaitingActions();
    void RunLocationActions(bool autoRun);
    void RefreshGuidance();
    void RefreshHighlights();
    const advHOStub* FindStub(const Model* zone) const;

    std::vector<advActionBase*> m_zoneActions;
    std::vector<advActionBase*> m_locationActions;
    // Owns the actions of m_zoneActions and m_locationActions that don't belong to the action registry.
    std::vector<std::unique_ptr<advActionBase>> m_ownActions;
    ref<advAction> m_runningAction;

    std::vector<advHOStub> m_stubs;
    std::vector<std::unique_ptr<IAdvHOHighLight>> m_glints;
    AutoPlayer m_autoPlayer{*this};
    ref<advActionList> m_soundList;
};
