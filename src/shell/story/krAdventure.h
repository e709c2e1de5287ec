#pragma once

#include "adventure/actions/advHintAction.h"
#include "adventure/scene/advAdventure2.h"
#include "shell/story/krBoxGroup.h"
#include "shell/story/krMenuItemEvent.h"

#include <map>

// Every scene and close-up of this game is one, or derives from it. It adds the hint's flight, figurines,
// boxes, the end of an act, and short ways to make actions in code:
//
//     AddZoneAction(CreateHintAction("HintMoon", "zone_moon", "$ID_HINT_GATE_START_MOON"));
class krAdventure : public advAdventure2
{
public:
    // --- From opening to closing ---

    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override;
    void SetupBackgrounds() override;
    bool Update(float time) override;
    void LoadState() override;
    void LoadTimers() override;
    // A close-up first shrinks back into its zone, unless it is to close now.
    void Close(bool now) override;

    // --- Actions made in code, for AddZoneAction and AddLocationAction ---

    virtual std::unique_ptr<advAction> CreateAction(const std::string& name, const std::string& zone,
                                                    bool once, bool important);
    // The use of an item, once. Without the item the zone shows the text, whose variants always cycle.
    virtual std::unique_ptr<advAction> CreateItemAction(const std::string& name, const std::string& zone,
                                                        const std::string& item, const std::string& textId,
                                                        int variants, bool unused, bool important);
    virtual std::unique_ptr<advAction>
    CreateItemActionDefault(const std::string& name, const std::string& zone, const std::string& item);
    // A remark: for an empty hand, or for an item that is of no use there.
    virtual std::unique_ptr<advHintAction> CreateHintAction(const std::string& name, const std::string& zone,
                                                            const std::string& textId, int variants = 1,
                                                            bool cycle = true);
    virtual std::unique_ptr<advHintAction>
    CreateItemHintAction(const std::string& name, const std::string& zone, const std::string& item,
                         const std::string& textId, int variants = 1, bool cycle = true);
    virtual bool IsReserved() const { return false; } // nothing calls it

    // --- Running them. A scene hands on the names that it doesn't know. ---

    bool ActivateZone(Model* zone, Model* item, int touch) override;
    bool IsActionAvailable(const std::string& name) override;
    // False for one that the scene doesn't have.
    bool IsActionExecuted(const std::string& name) const;
    bool PlayActionVisual(const std::string& name, const advActionParams& params) override;
    bool ExecuteAction(const std::string& name, const advActionParams& params) override;
    void OnActionEnd(advActionBase* action) override;
    // The action "ActEnd" follows when the player has seen what he has achieved; he can't act meanwhile.
    void OnActEnd(advActionBase* action) override;

    // --- Items ---

    void PickUpItem(Model* node) override;
    void AddItemToInventory(const std::string& item, TransformNode* source, float startScale);
    void AddItemByName(const std::string& item, bool bShowPanel);
    virtual void OnQueuedMenuItem(const krMenuItemEvent&) {}
    bool OnWrongItemUse(Model* zone, Model* item) override;
    // Hides that of GameLevel, and does nothing: an action knows by itself what becomes of the item that it
    // has used. To end a drag all the same, call GameLevel::EndDrag.
    bool EndDrag(TransformNode*, bool /*goBack*/ = true, bool /*noAnimation*/ = false,
                 bool /*remove*/ = false)
    {
        return true;
    }

    // --- Boxes (krAdventureBoxes.cpp): "zone_box1_open" and "zone_box1_close" are the zones of "box1" ---

    // For CreateActions; it does without nodes.
    virtual void CreateBoxActions(const std::string& panelName);
    // For Init, after that of this class.
    virtual void InitBoxes();
    virtual void ShowBoxStates(bool apply);
    virtual void UpdateBoxBlocking(bool unused = false);
    // Both are false for an action that is no box's.
    virtual bool AnimateBox(const std::string& name, const advActionParams& params);
    virtual bool ToggleBox(const std::string& name, const advActionParams& params);
    virtual bool IsLockedItemReachable(const TransformNode* node) const; // nothing calls it

    // --- Sounds that come once in a visit ---

    void AddOutdoorAmbience();
    void AddIndoorAmbience();
    void AddOutdoorAmbienceExtra() {} // nothing calls it
    void AddIndoorAmbienceExtra() {}  // nothing calls it

    // --- Help for the player ---

    bool ShowHint() override;
    void ShowHintParticle(Model* node) override;
    void ShowLeaveHint() override;
    void StartHintEffect(Model* node, float seconds);
    // Where its flight begins, on the screen: at the doll, if there is one.
    math::vector2 GetHintStart(math::vector2 otherwise) const;
    // Only what a click can use glints: no zone that would only bring a remark, whose click has told already
    // what is missing, or where all is done.
    bool MayGlint(advActionBase& action) override;
    void AddTutorial(const std::string& name, bool useParent = false,
                     TransformNode* parent = nullptr) override;
    void CancelDrags() override;

    void OnAutoPlayDeadlock() override;

protected:
    void OnClose() override;
    void OnEnd() override;

    // By their ids; empty until InitBoxes.
    std::map<std::string, krBoxGroup, std::less<>> m_boxes;

private:
    void SetupFigurines();
    bool IsFigurineAvailable(const std::string& name) const;
    bool IsPointerInPicture() const;
    // In the scene, else in the bar.
    Model* FindOwnOrBarObject(const std::string& name) const;

    void AwaitActEnd();
    void AwaitNotifications();
    void RunActEnd();

    // Nothing for an action that is no box's.
    std::optional<bool> IsBoxActionAvailable(const std::string& name) const;
    std::string GetBoxFact(std::string_view id) const;

    bool m_actEndPending = false;
    ProfileLock m_actEndLock;
};
