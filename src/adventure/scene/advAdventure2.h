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

// A scene in which all that happens is an action: each click, drop and cursor is answered by the first action
// that fits the zone and may run. Most come from documents; a derived scene can add its own.
//
// The finder also makes scenes that are never opened, only to ask their actions. So CreateActions,
// IsActionAvailable and GetActionImportance must do without nodes, and change nothing.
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
    // On top of all levels, and not closed.
    bool IsCurrent() const;

    // --- The actions ---

    // Takes those of the documents, then those of CreateActions.
    void BindActions(const std::string& level, const std::string& chapter);
    virtual void CreateActions() {}
    // The scene owns them. One without a zone runs when the scene opens, or when it is asked for by name.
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
    // The actions of zones, then those without a zone.
    std::vector<advActionBase*> GetAllActions() const;
    void GetAllActions(std::vector<advActionBase*>& out) const;
    advActionBase* FindAction(std::string_view name) const;

    // --- Running them ---

    // Location actions: those without the auto-run flag at the opening, the others also after each close-up.
    void RunInitActions() { RunLocationActions(false); }
    virtual void RunAutoActions() { RunLocationActions(true); }
    // Without asking whether it may. The scene may be gone afterwards.
    void RunAction(advActionBase* action, const advActionParams& params);
    void RunActionByName(const std::string& name, const advActionParams& params);
    // What it plays when "sound/CHAPTER/" holds this file.
    std::string GetSoundFile(const advActionBase& action) const;
    // An action has ended, at once or after a wait. Null only brings hints and highlights up to date.
    virtual void OnActionEnd(advActionBase* action);
    // Called in place of OnActionEnd for the action named "OnActEnd".
    virtual void OnActEnd(advActionBase*) {}
    // The story goes on by itself as soon as the player comes here. Also asked of a scene that isn't open.
    virtual bool HasActionDue() const { return false; }

    // --- What the actions made in code ask their scene; it knows only ways like "goto_Hall" ---

    virtual bool IsActionAvailable(const std::string& name);
    virtual int GetActionImportance(const std::string& name, const advActionParams& params);
    virtual bool PlayActionVisual(const std::string& /*name*/, const advActionParams&) { return false; }
    virtual bool ExecuteAction(const std::string& name, const advActionParams& params);

    // The running action waits for the locking effects that are started meanwhile, and hears of the timers.
    void SetRunningAction(advAction* action);
    advAction* GetRunningAction() const { return m_runningAction.Get(); }
    PaneObject* StartLockingEffect(const std::string& name) override;
    void SetTimer(const std::string& name, float seconds);
    void OnTimer(const std::string& name) override;

    // --- The pointer (advAdventure2Zones.cpp) ---

    // While a close-up of a search is open, only what lies in that is.
    bool IsInReach(const Model* zone) const;
    // The action that a click with an empty hand would run on the zone now; null for none.
    advActionBase* FindActionUnderPointer(const Model* zone);
    bool IsZoneVisible(Model* zone) override;
    bool AnswersClick(Model* zone) override;
    // A way whose cursor is one of the arrows. The magnifying glass only leads closer.
    bool IsWayOut(Model* zone) override;
    // The lowest edge of the picture, a finger high, leads back wherever nothing lies that answers.
    bool IsOnWayBack(math::vector2 point) override;
    Model* FindWayBack() override;
    bool UpdateZoneCursor(Model* zone, Model* item, bool over) override;
    // The zone that lay under the item had no cursor of its own meanwhile.
    void OnDragEnd(DragRecord&, bool) override { ClearHoverZone(); }
    // Only for a remark: that does no harm where a finger has slipped in a double tap.
    bool IsTappedAfterNeighbour(Model& zone) override;
    bool ActivateZone(Model* zone, Model* item, int touch) override;
    // The action only says something.
    static bool IsRemark(const advActionBase& action);
    // The action is there for the cursor and the highlights only, and no click runs it.
    static bool IsSilentRemark(const advActionBase& action);
    bool DropOnTargets(const std::vector<DropZone>& targets, DragRecord& drag) override;
    // The zone wants another item. True when that is dealt with.
    virtual bool OnWrongItemUse(Model* zone, Model* item);
    // An item that an action is using stays in the hand.
    void CancelAllDrags(bool goBack, bool noAnimation) override;
    // The item is no click zone any more either.
    bool RemoveDragableItem(TransformNode* node) override;
    bool RemoveDragableItemByName(const std::string& name) override;

    // --- Help for the player ---

    bool ShowHint() override;
    virtual void UpdateHighlights() { HighlightActions(*this); }
    // Asked of each action whose class is shown.
    virtual bool MayGlint(advActionBase& /*action*/) { return true; }
    virtual void RemoveActionHighlight(advActionBase* action);
    void RefreshMinigameImportance() { RateWaysToMinigames(*this); }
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
    float GetTopOfWayBack() const;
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
    // The actions of the two lists that don't belong to the registry.
    std::vector<std::unique_ptr<advActionBase>> m_ownActions;
    ref<advAction> m_runningAction;

    std::vector<advHOStub> m_stubs;
    std::vector<std::unique_ptr<IAdvHOHighLight>> m_glints;
    AutoPlayer m_autoPlayer{*this};
    ref<advActionList> m_soundList;
};
