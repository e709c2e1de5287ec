#pragma once

#include "adventure/actions/advHintAction.h"
#include "adventure/scene/advAdventure2.h"
#include "shell/story/krBoxGroup.h"
#include "shell/story/krMenuItemEvent.h"

#include <map>

// Base class of this game's scenes, and of close-ups that aren't puzzles. Scenes and close-ups without a
// special class use it directly. It adds figurines, boxes, the end of an act of the story, the effect that
// shows a hint, and short functions that create actions in code:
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
    // If `now` is false, a close-up first shrinks back into its zone.
    void Close(bool now) override;

    // --- Creating actions for AddZoneAction and AddLocationAction ---

    virtual std::unique_ptr<advAction> CreateAction(const std::string& name, const std::string& zone,
                                                    bool once, bool important);
    // Creates an action that uses an item on the zone, once. A click without the item shows the text. If the
    // text has several variants, each click shows the next variant.
    virtual std::unique_ptr<advAction> CreateItemAction(const std::string& name, const std::string& zone,
                                                        const std::string& item, const std::string& textId,
                                                        int variants, bool unused, bool important);
    virtual std::unique_ptr<advAction>
    CreateItemActionDefault(const std::string& name, const std::string& zone, const std::string& item);
    // CreateHintAction creates a remark for a click without an item. CreateItemHintAction creates a remark
    // for an item that is of no use on the zone.
    virtual std::unique_ptr<advHintAction> CreateHintAction(const std::string& name, const std::string& zone,
                                                            const std::string& textId, int variants = 1,
                                                            bool cycle = true);
    virtual std::unique_ptr<advHintAction>
    CreateItemHintAction(const std::string& name, const std::string& zone, const std::string& item,
                         const std::string& textId, int variants = 1, bool cycle = true);
    virtual bool IsReserved() const { return false; } // nothing calls it

    // --- Running actions. Derived scenes pass names that they don't handle on to these functions. ---

    bool ActivateZone(Model* zone, Model* item, int touch) override;
    bool IsActionAvailable(const std::string& name) override;
    // False if the scene has no such action.
    bool IsActionExecuted(const std::string& name) const;
    bool PlayActionVisual(const std::string& name, const advActionParams& params) override;
    bool ExecuteAction(const std::string& name, const advActionParams& params) override;
    void OnActionEnd(advActionBase* action) override;
    // Ends the act: blocks input until all achievement notifications have been shown, then runs the action
    // "ActEnd".
    void OnActEnd(advActionBase* action) override;

    // --- Items ---

    void PickUpItem(Model* node) override;
    void AddItemToInventory(const std::string& item, TransformNode* source, float startScale);
    void AddItemByName(const std::string& item, bool bShowPanel);
    virtual void OnQueuedMenuItem(const krMenuItemEvent&) {}
    bool OnWrongItemUse(Model* zone, Model* item) override;
    // Hides GameLevel::EndDrag, and does nothing: an action decides by itself what happens to the item it has
    // used. To end a drag anyway, call GameLevel::EndDrag.
    bool EndDrag(TransformNode*, bool /*goBack*/ = true, bool /*noAnimation*/ = false,
                 bool /*remove*/ = false)
    {
        return true;
    }

    // --- Boxes (krAdventureBoxes.cpp): "zone_box1_open" and "zone_box1_close" are the zones of "box1" ---

    // Adds the actions of all boxes. CreateActions can call this function, because it needs no nodes.
    virtual void CreateBoxActions(const std::string& panelName);
    // Finds the nodes of all boxes. Call this in Init, after krAdventure::Init.
    virtual void InitBoxes();
    virtual void ShowBoxStates(bool apply);
    virtual void UpdateBoxBlocking(bool unused = false);
    // AnimateBox shows how the box opens or closes, and ToggleBox saves whether it is open. Both functions
    // return false if the action doesn't belong to a box.
    virtual bool AnimateBox(const std::string& name, const advActionParams& params);
    virtual bool ToggleBox(const std::string& name, const advActionParams& params);
    virtual bool IsLockedItemReachable(const TransformNode* node) const; // nothing calls it

    // --- Ambient sounds, each played once per visit ---

    void AddOutdoorAmbience();
    void AddIndoorAmbience();
    void AddOutdoorAmbienceExtra() {} // nothing calls it
    void AddIndoorAmbienceExtra() {}  // nothing calls it

    // --- Help for the player ---

    bool ShowHint() override;
    void ShowHintParticle(Model* node) override;
    void ShowLeaveHint() override;
    void StartHintEffect(Model* node, float seconds);
    // Returns the point of the screen where the hint effect starts: the node "particle_start" near the bar's
    // hint button, or `otherwise` if there is no such node.
    math::vector2 GetHintStart(math::vector2 otherwise) const;
    // True if the action's zone may glint to attract the player's attention. Zones with only remarks usually
    // don't glint, unless a remark is about a missing item. A puzzle that the player has already seen doesn't
    // glint while they have none of its missing parts.
    bool MayGlint(advActionBase& action) override;
    void AddTutorial(const std::string& name, bool useParent = false,
                     TransformNode* parent = nullptr) override;
    void CancelDrags() override;

    void OnAutoPlayDeadlock() override;

protected:
    void OnClose() override;
    void OnEnd() override;

    // The keys are the boxes' ids. Empty until InitBoxes.
    std::map<std::string, krBoxGroup, std::less<>> m_boxes;

private:
    void SetupFigurines();
    bool IsFigurineAvailable(const std::string& name) const;
    bool IsPointerInPicture() const;
    // Searches the scene first, then the bar.
    Model* FindOwnOrBarObject(const std::string& name) const;

    void AwaitActEnd();
    void AwaitNotifications();
    void RunActEnd();

    // Empty if the action doesn't belong to a box.
    std::optional<bool> IsBoxActionAvailable(const std::string& name) const;
    std::string GetBoxFact(std::string_view id) const;

    bool m_actEndPending = false;
    ProfileLock m_actEndLock;
};
