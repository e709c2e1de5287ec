#pragma once

#include "adventure/scene/Ambience.h"
#include "adventure/scene/CloseUps.h"
#include "adventure/scene/NodeRoles.h"
#include "adventure/scene/Way.h"
#include "adventure/scene/ZoneHighlights.h"
#include "adventure/search/Search.h"
#include "adventure/search/SearchHints.h"
#include "adventure/search/WrongClicks.h"
#include "game/GameLevel.h"
#include "game/InputHold.h"

#include <array>
#include <optional>

// A place of the adventure. It sorts the nodes of its panel by their names into zones, items, labels and
// objects to search for, and keeps their states in the profile: each visit builds it anew from those.
//
// The work is done by its parts, in this folder and in search/, whose headers say what the operations mean.
// They call each other through the scene, so that a derived scene can step in anywhere.
class advAdventure : public GameLevel
{
public:
    // --- From opening to closing ---

    void SetupRoot(bool overlay, const std::string& level, const std::string& chapter,
                   const std::string& previousLevel, const std::string& previousChapter) override;
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override;
    void SetMenuZoneRoot(TransformNode* node) override;
    // The bars' backgrounds become the menu zones.
    virtual void SetupBackgrounds();
    float GetLowestEdge(bool drawerUp) const override;

    bool Update(float time) override;
    bool OnBeginScene() override;
    void SaveState() override;
    // SaveState and the charge of the hint.
    void SaveProgress() override;
    void LoadState() override;
    void OnDeactivate(advTransition& transition) override;
    // A close-up fades out first, unless it is to close now.
    void Close(bool now) override;
    void CloseAfterFade(TransformNode*) { Close(false); }

    // The scene is a close-up, laid over another one.
    bool IsOverlay() const { return m_overlay; }
    // With "*" and "?". Below the game panel when there is no parent; null in a scene without one.
    Model* FindObject(const std::string& name, const TransformNode* parent = nullptr) const;
    // All models of that name below the game panel.
    std::vector<Model*> FindObjects(const std::string& name) const;
    // "Main_CHAPTER_LEVEL", which holds what moves by itself.
    PaneObject* GetAnimationPanel() const { return m_animationPanel.Get(); }

    // --- Zones and ways (advAdventureZones.cpp) ---

    using GameLevel::AddZone;
    virtual void AddZone(Model* node, int type);
    // A zone that takes clicks and drops; a zoom zone when its name says so.
    virtual void AddZoneAuto(Model* node);
    // An item to pick up.
    virtual void AddZoneNoType(Model* node);
    static int GetZoneType(const TransformNode* node) { return node->GetAttributeInt("ZoneType"); }
    static void SetZoneType(TransformNode* node, int type) { node->SetAttributeInt("ZoneType", type); }

    // A zone gets both presses of a double click on it. Those on the things of a search are the whole
    // scene's, since such things may lie close together.
    ref_object& GetPressTaker(Model& zone) override;
    bool PrefersNearest() const override { return false; }
    // A thing of a search may be thin.
    float GetClickMargin() const override { return HasSearchBar() ? 8.0f : 0.0f; }
    bool OnZoneHover(Model* zone, bool entered) override { return UpdateZoneCursor(zone, nullptr, entered); }
    bool OnZonePress(Model* zone, int touch) override { return PressZone(zone, nullptr, touch); }
    bool OnZoneClick(Model* zone, int touch) override;
    bool AnswersClick(Model* zone) override;
    // Each is true when it has done something. The item is null for an empty hand.
    virtual bool UpdateZoneCursor(Model* zone, Model* item, bool over);
    virtual bool PressZone(Model* /*zone*/, Model* /*item*/, int /*touch*/) { return false; }
    virtual bool ActivateZone(Model* zone, Model* item, int touch);
    // Takes the way that leads up (0), right, down or left (3).
    virtual bool ClickZone(int direction);
    void Follow(const Way& way);
    // To a place of its chapter. A search first lets its finds land.
    void TravelTo(const std::string& place);
    void OnInputBlocked(bool blocked) override;
    // The scene travels there as soon as input is free, and the player has seen everything land.
    const std::string& GetTravelTarget() const { return m_travelTarget; }
    // A find on its way to the list, or an item on its way to the bar.
    bool IsAnythingFlying() const;

    // --- Items (advAdventureItems.cpp) ---

    virtual void PickUpItem(Model* node);
    void GiveItem(const std::string& id, bool withInfo);
    void GiveItemFromNode(const std::string& id, TransformNode* node, float startScale);
    // For an item that is missing, and one that lacks parts. False without such a text.
    virtual bool GetItemHelpText(const std::string& item);
    virtual bool GetItemPartHelpText(const std::string& item);
    // The bar has been built.
    virtual void OnInventoryItem(TransformNode*) {}

    // What is in the player's hand.
    virtual TransformNode* GetDraggedNode() const;
    // An action is using the item, and neither a pause nor a tutorial takes it from the hand.
    static bool IsInUse(const TransformNode* item) { return item->GetAttributeInt("UsedInAction") == 1; }
    static void SetInUse(TransformNode* item, bool inUse) { item->SetAttributeInt("UsedInAction", inUse); }
    virtual math::vector2 GetDefaultOffset() const { return {-40, -40}; } // nothing calls it
    bool CanDrag(TransformNode* node, DragRecord& drag) override;
    void OnDragLift(TransformNode* node) override;
    void OnDragOverZone(TransformNode* item, Model* zone, bool inside) override;
    bool DropOnTargets(const std::vector<DropZone>& targets, DragRecord& drag) override;
    bool OnDrop(TransformNode* item, Model* zone) override;
    // An item of the bar that doesn't go back is used up, and dies here.
    void ReturnDraggedItem(TransformNode* node, bool goBack, bool noAnimation) override;

    // --- A search: choosing its objects ---

    virtual bool AddHOItem(Model* node) { return m_search.list.Add(node); }
    virtual void SelectHOItems(int count, int shapes) { m_search.Select(count, shapes, m_hoExcluded); }
    void TempHideRandomItems(int count) { m_search.HideClutter(count); }
    void TempHideWord(const std::string& object) { m_search.HideWord(object); }
    void ShowShadows(const TransformNode* node, bool visible) { m_search.objects.ShowShadows(node, visible); }
    virtual void SetupShapes(Model* picture) { m_search.shapes.Setup(picture); }
    virtual bool AddShapeItem(Model* node) { return m_search.shapes.Add(node); }
    virtual void AddPartsGroup(Model* node, int /*spare*/) { m_search.parts.AddGroup(node); }

    // --- A search: from its start, by list, shapes or parts, to its end ---

    virtual int StartHOSearch(const std::string& labelPattern) { return m_search.StartList(labelPattern); }
    virtual int SetupGameplayPanels() { return m_search.StartShapes(); }
    virtual void SetupItemParts() { m_search.StartParts(); }
    bool IsSearchRunning() const { return m_search.IsRunning(); }
    bool IsSearchRunning(SearchMode mode) const { return m_search.IsRunning(mode); }
    // By list or shapes: the search's bar has taken the place of the inventory.
    bool HasSearchBar() const { return IsSearchRunning(SEARCH_LIST) || IsSearchRunning(SEARCH_SHAPES); }
    const Search& GetSearch() const { return m_search; }

    virtual void ShowHOEntry(int index) { m_search.list.Show(index); }
    // For each object of an entry that has just come into play.
    virtual void OnHOItemShown(Model*) {}
    virtual int GetItemsLeft() const { return m_search.list.GetFirstWaiting(); } // nothing calls it

    virtual bool OnHOItemClicked(Model* node, SearchMode mode, bool byPlayer, bool forced);
    virtual void FlyFoundItem(Model* node, math::vector2 target, NodeCallback effect);
    virtual void PlayFoundFade(Model* node) { m_search.PlayFade(node); }
    virtual void PlayEraserEffect(Model* node) { m_search.PlayEraser(node); }
    virtual void PlayFoundEffect(Model* node) { m_search.Count(node); }
    virtual void OnComplete() { m_search.Complete(); }
    virtual void CheckCollectSpeedAchievements(bool notify) { m_search.achievements.CheckSpeed(notify); }
    virtual void CheckHOAchievements(bool notify) { m_search.achievements.CheckSearch(notify); }

    // --- A search: labels and locks ---

    virtual void ShowLabelPanel(const std::string& panel) { m_search.labels.TakeFromPanel(panel); }
    void AddLabel(Model* label) { m_search.labels.Add(label); }
    virtual void SetItemLabelText(int slot) { m_search.list.WriteLabel(slot); }
    virtual void SetItemLabelColor(const advHOEntry& entry, Model* label);
    virtual void UpdateAllLabels() { m_search.list.UpdateAll(); }
    void RefreshLabels() { m_search.list.WriteLabels(); }

    virtual int UpdateItemLabel(Model* node, bool locked) { return m_search.list.Lock(node, locked); }
    // Hints show the named nodes while the entry is locked. -1 for a node without an entry, else 0.
    virtual int SetItemLock(Model* node, bool locked, const std::string& hintTarget,
                            const std::string& secondHintTarget = {});
    void LockItemsInPanel(bool locked, const std::string& panel, const std::string& hintTarget,
                          const std::string& secondHintTarget = {});

    // --- A search: hints and wrong clicks ---

    bool ShowHint() override { return ShowSearchHint(*this, m_search); }
    // The entry is -1 for a node that has none.
    virtual bool ShowItemHint(Model* node, int entry) { return ShowObjectHint(*this, m_search, node, entry); }
    virtual void ShowHintParticle(Model* node);
    // There is nothing to do in this close-up.
    virtual void ShowLeaveHint() {}

    virtual bool CheckWrongClicks() { return m_wrongClicks.Check(); }
    void ResetWrongClicks() { m_wrongClicks.Reset(); }
    virtual void ShowCrazyCursor() { m_wrongClicks.ShowCrazyCursor(); }

    // --- Close-ups inside a search ---

    virtual void SetupZoomZones() { m_closeUps.Setup(); }
    // Below the game panel.
    virtual PaneObject* OpenScenePanel(const std::string& name);
    PaneObject* OpenZoomPanel(const Model* zone) { return m_closeUps.OpenPanel(zone); } // nothing calls it
    Model* FindZoomZone(const TransformNode* panel) const { return m_closeUps.FindZone(panel); }
    virtual bool OpenZoom(Model* zone) { return m_closeUps.Open(zone); }
    virtual void HideZoomFrame() { m_closeUps.Hide(); }
    PaneObject* GetOpenCloseUp() const { return m_closeUps.GetOpen(); }
    bool IsInView(const TransformNode* node) const { return m_closeUps.IsInView(node); }
    void SetZoomBackground(Model* background) { m_closeUps.SetBackground(background); }
    virtual void CloseOnClickOutside() { m_closeUps.CloseOnClickOutside(); }

    // --- Highlights ---

    virtual void AddZoneHighlight(Model* node, const std::string& effect, bool follow, int priority,
                                  bool skipIfUsed, bool spare = false);
    void AddHighlight(Model* node, bool follow, bool skipIfUsed, bool spare, int priority);
    void AddMiddleHighlight(Model* node, bool follow, bool skipIfUsed, bool spare, int priority);
    void AddStrongHighlight(Model* node, bool follow, bool skipIfUsed, bool spare, int priority);
    void RemoveZoneHighlight(Model* node, bool remember) { m_highlights.Remove(node, remember); }
    void ClearHighlights() { m_highlights.Clear(); }
    void SetHighlightMode(ZoneHighlights::Mode mode) { m_highlights.SetMode(mode); }
    const std::list<advZoneHighlight>& GetHighlights() const { return m_highlights.Get(); }
    virtual void UpdateHighlight(float time) { m_highlights.Update(time); }
    virtual void EnableHighlights(bool on) { m_highlights.Enable(on); }
    virtual void StartHighlight(advZoneHighlight& highlight) { m_highlights.Start(highlight); }
    virtual void StopHighlight(advZoneHighlight& highlight) { m_highlights.Stop(highlight); }

    // --- Sounds ---

    void AddSound(const std::string& name, float volume = -1) { m_sounds.AddLoop(name, volume); }
    void StopSound(const std::string& name, bool keep = false) { m_sounds.StopLoop(name, keep); }
    void AddAmbientSound(const std::string& name, float shortest, float longest, bool once, float volume);
    // After 0.8 to 1.2 periods.
    void AddAmbientSoundPeriodic(const std::string& name, float period, bool once, float volume);
    void RemoveAmbientSound(const std::string& name) { m_sounds.RemoveAmbient(name); }
    const std::vector<advAmbientSound>& GetAmbientSounds() const { return m_sounds.GetAmbient(); }

    // --- Small services (advAdventureServices.cpp) ---

    // Darkness round the pointer, until it is lifted or this scene closes.
    void SetLightOff(bool dark, bool torch);
    // The answer comes by OnQuestionAnswer.
    static PaneObject* ShowQuestion(const std::string& text);
    // The scene is locked until the tutorial ends, or until CancelDrags. A replay goes on without.
    void ShowDialog(const std::string& tutorial);
    void OnTutorialAdded(const std::string& name) override;
    void CancelDrags() override;
    // At one of the node's named points.
    static void StartEmitterAtPosition(TransformNode* node, const std::string& point,
                                       const std::string& effect);
    // So that flip-books of one kind don't move in step.
    static void RandomizeSpritePhases(const TransformNode* parent, const std::string& pattern);

    // --- For developers ---

    // Automatic play is on, and a player could act now.
    bool MayPlayItself() const;
    void FindAllItems(bool all) { m_search.FindAll(all); }
    virtual void DrawItemFrames() { m_search.DrawFrames(); }
    virtual void UpdateActiveZones() {}
    virtual void EmptyHook(int) {} // nothing calls it

protected:
    void OnClose() override;
    void OnEnd() override { m_search.ReleaseLock(); }

    // Below 0 until the objects of the current search are chosen. SaveState keeps it, together with them.
    int m_stage = 0;
    // Words that the next SelectHOItems doesn't draw.
    std::vector<std::string> m_hoExcluded;
    // A word whose objects all lie out of view has a colour of its own.
    bool m_offScreenLabels = true;
    std::string m_travelTarget;
    // A close-up has begun to fade out.
    bool m_closing = false;

private:
    void SetupScene();
    void SetupZone(Model& node);
    void SetupItem(Model& node);
    bool FindForDeveloper();
    void UpdatePointer(float time);
    void LiftOwnDarkness();
    void OnTutorialActive(SignalArgument);

    bool m_overlay = false;
    ref<PaneObject> m_animationPanel;
    std::vector<ref<Model>> m_items;
    std::array<ref<Model>, 4> m_directionZones;
    // Of the bar: its drawer, and where the pointer calls that up and keeps it there.
    ref<Model> m_drawer;
    ref<Model> m_drawerOpens;
    ref<Model> m_drawerHolds;
    // The newest tutorial of ShowDialog, and the lock while it runs.
    std::string m_dialog;
    std::optional<InputHold> m_dialogLock;
    SignalSlot m_dialogSlot;

    CloseUps m_closeUps{*this};
    Search m_search{*this};
    WrongClicks m_wrongClicks{*this};
    ZoneHighlights m_highlights{*this};
    Ambience m_sounds;
};
