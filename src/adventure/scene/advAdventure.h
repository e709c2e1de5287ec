#pragma once

#include "adventure/scene/Ambience.h"
#include "adventure/scene/CloseUps.h"
#include "adventure/scene/Exit.h"
#include "adventure/scene/NodeRoles.h"
#include "adventure/scene/ZoneHighlights.h"
#include "adventure/search/Search.h"
#include "adventure/search/SearchHints.h"
#include "adventure/search/WrongClicks.h"
#include "game/GameLevel.h"
#include "game/InputHold.h"

#include <array>
#include <optional>

// A scene: a place that the player can explore. It finds its zones, items, labels and hidden objects by the
// names of the nodes in its panel, and restores the states of the items and objects from the profile.
//
// The classes in this folder and in search/ do the work, and their headers describe the operations. These
// classes call each other through the scene, so that a derived scene can override most steps.
class advAdventure : public GameLevel
{
public:
    // --- From opening to closing ---

    void SetupRoot(bool overlay, const std::string& level, const std::string& chapter,
                   const std::string& previousLevel, const std::string& previousChapter) override;
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override;
    void SetMenuZoneRoot(TransformNode* node) override;
    // Turns the bar's backgrounds into menu zones: clicks there don't reach the scene.
    virtual void SetupBackgrounds();
    float GetTopOfBar(bool drawerUp) const override;

    bool Update(float time) override;
    bool OnBeginScene() override;
    void SaveState() override;
    // Calls SaveState. If this is the current level, also saves how far the hint has recharged.
    void SaveProgress() override;
    void LoadState() override;
    void OnDeactivate(advTransition& transition) override;
    // Closes the scene. A close-up fades out first, unless `now` is true.
    void Close(bool now) override;
    void CloseAfterFade(TransformNode*) { Close(false); }

    // True for a close-up, which lies over another scene.
    bool IsOverlay() const { return m_overlay; }
    // Returns a model inside `parent`, at any depth. Null if no model matches. The name can contain "*" and
    // "?". A null parent means the game panel.
    Model* FindObject(const std::string& name, const TransformNode* parent = nullptr) const;
    // Returns all models in the game panel whose names match `name`, which can contain "*" and "?".
    std::vector<Model*> FindObjects(const std::string& name) const;
    // The panel "Main_CHAPTER_LEVEL", which contains the scene's animations.
    PaneObject* GetAnimationPanel() const { return m_animationPanel.Get(); }

    // --- Zones and exits (advAdventureZones.cpp) ---

    using GameLevel::AddZone;
    virtual void AddZone(Model* node, int type);
    // Adds a zone for clicks and drops. If the zone's name contains "_zoom_", a click on it opens a close-up
    // (see CloseUps).
    virtual void AddZoneAuto(Model* node);
    // Adds an item that a click picks up.
    virtual void AddZoneNoType(Model* node);
    static int GetZoneType(const TransformNode* node) { return node->GetAttributeInt("ZoneType"); }
    static void SetZoneType(TransformNode* node, int type) { node->SetAttributeInt("ZoneType", type); }

    // For an object of a search, returns the scene, so that two quick clicks can find two objects that lie
    // close together. For any other zone, returns the zone itself.
    ref_object& GetPressTaker(Model& zone) override;
    bool PrefersNearest() const override { return false; }
    // During a search by list or shapes, also accepts clicks that just miss an object, because some objects
    // are thin.
    float GetClickMargin() const override { return HasSearchBar() ? 8.0f : 0.0f; }
    bool OnZoneHover(Model* zone, bool entered) override { return UpdateZoneCursor(zone, nullptr, entered); }
    bool OnZonePress(Model* zone, int touch) override { return PressZone(zone, nullptr, touch); }
    bool OnZoneClick(Model* zone, int touch) override;
    bool AnswersClick(Model* zone) override;
    // These functions return true if they have handled the event. `item` is the item that the player is using
    // on the zone, or null.
    virtual bool UpdateZoneCursor(Model* zone, Model* item, bool over);
    virtual bool PressZone(Model* /*zone*/, Model* /*item*/, int /*touch*/) { return false; }
    virtual bool ActivateZone(Model* zone, Model* item, int touch);
    // Takes the exit that leads up (0), right (1), down (2) or left (3). False if there is no such exit, or
    // if the player can't use it now.
    virtual bool ClickZone(int direction);
    void Follow(const Exit& exit);
    // Travels to another scene of this chapter. If objects of a search are still flying, waits until they
    // have landed.
    void TravelTo(const std::string& place);
    void OnInputBlocked(bool blocked) override;
    // The place to which the scene is waiting to travel. Empty if there is none. The travel begins when
    // everything in flight has landed and nothing blocks or covers the scene.
    const std::string& GetTravelTarget() const { return m_travelTarget; }
    // True while a found object of a search, or a new item, is still flying to its place.
    bool IsAnythingFlying() const;

    // --- Items (advAdventureItems.cpp) ---

    virtual void PickUpItem(Model* node);
    void GiveItem(const std::string& id, bool withInfo);
    void GiveItemFromNode(const std::string& id, TransformNode* node, float startScale);
    // Shows a help text for an incomplete item. Call GetItemHelpText if the player has no part of the item
    // yet, otherwise GetItemPartHelpText. Both return false if there is no such text.
    virtual bool GetItemHelpText(const std::string& item);
    virtual bool GetItemPartHelpText(const std::string& item);
    // Called when the inventory's bar has been built. The argument is always null.
    virtual void OnInventoryItem(TransformNode*) {}

    // The item in the player's hand, or null.
    virtual TransformNode* GetDraggedNode() const;
    // True while an action uses the item. A pause or a tutorial doesn't take such an item from the player's
    // hand.
    static bool IsInUse(const TransformNode* item) { return item->GetAttributeInt("UsedInAction") == 1; }
    static void SetInUse(TransformNode* item, bool inUse) { item->SetAttributeInt("UsedInAction", inUse); }
    virtual math::vector2 GetDefaultOffset() const { return {-40, -40}; } // nothing calls it
    bool CanDrag(TransformNode* node, DragRecord& drag) override;
    void OnDragLift(TransformNode* node) override;
    void OnDragOverZone(TransformNode* item, Model* zone, bool inside) override;
    bool DropOnTargets(const std::vector<DropZone>& targets, DragRecord& drag) override;
    bool OnDrop(TransformNode* item, Model* zone) override;
    // Puts an item of the inventory back into the bar. If `goBack` is false, destroys the item instead,
    // because it has been used up.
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

    // --- A search by list, shapes or parts, from its start to its end ---

    virtual int StartHOSearch(const std::string& labelPattern) { return m_search.StartList(labelPattern); }
    virtual int SetupGameplayPanels() { return m_search.StartShapes(); }
    virtual void SetupItemParts() { m_search.StartParts(); }
    bool IsSearchRunning() const { return m_search.IsRunning(); }
    bool IsSearchRunning(SearchMode mode) const { return m_search.IsRunning(mode); }
    // True during a search by list or shapes, whose bar replaces the inventory.
    bool HasSearchBar() const { return IsSearchRunning(SEARCH_LIST) || IsSearchRunning(SEARCH_SHAPES); }
    const Search& GetSearch() const { return m_search; }

    virtual void ShowHOEntry(int index) { m_search.list.Show(index); }
    // Called for each remaining object of a word when the word appears on the list, and again when the word
    // is locked.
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

    virtual void ShowLabelPanel(const std::string& panel) { m_search.labels.AddFromPanel(panel); }
    void AddLabel(Model* label) { m_search.labels.Add(label); }
    virtual void SetItemLabelText(int slot) { m_search.list.WriteLabel(slot); }
    virtual void SetItemLabelColor(const advHOEntry& entry, Model* label);
    virtual void UpdateAllLabels() { m_search.list.UpdateAll(); }
    void RefreshLabels() { m_search.list.WriteLabels(); }

    virtual int UpdateItemLabel(Model* node, bool locked) { return m_search.list.Lock(node, locked); }
    // Locks or unlocks the word of the object `node`. The objects of a locked word can't be found, and hints
    // show the nodes `hintTarget` and `secondHintTarget` instead. Returns -1 if the word isn't on the list,
    // otherwise 0.
    virtual int SetItemLock(Model* node, bool locked, const std::string& hintTarget,
                            const std::string& secondHintTarget = {});
    void LockItemsInPanel(bool locked, const std::string& panel, const std::string& hintTarget,
                          const std::string& secondHintTarget = {});

    // --- A search: hints and wrong clicks ---

    bool ShowHint() override { return ShowSearchHint(*this, m_search); }
    // Shows a hint for the node. `entry` is the index of the node's word on the list, or -1 if the node has
    // no word there.
    virtual bool ShowItemHint(Model* node, int entry) { return ShowObjectHint(*this, m_search, node, entry); }
    virtual void ShowHintParticle(Model* node);
    // Called for a hint in a close-up where nothing is left to do. Override it to show the way out.
    virtual void ShowLeaveHint() {}

    virtual bool CheckWrongClicks() { return m_wrongClicks.Check(); }
    void ResetWrongClicks() { m_wrongClicks.Reset(); }
    virtual void ShowCrazyCursor() { m_wrongClicks.ShowCrazyCursor(); }

    // --- Close-ups inside a search ---

    virtual void SetupZoomZones() { m_closeUps.Setup(); }
    // Opens the panel as a child of the game panel.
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
    // Like AddAmbientSound, with random delays between 0.8 and 1.2 times `period`.
    void AddAmbientSoundPeriodic(const std::string& name, float period, bool once, float volume);
    void RemoveAmbientSound(const std::string& name) { m_sounds.RemoveAmbient(name); }
    const std::vector<advAmbientSound>& GetAmbientSounds() const { return m_sounds.GetAmbient(); }

    // --- Small services (advAdventureServices.cpp) ---

    // If `dark` is true, darkens the screen except around the pointer. Otherwise, removes the darkness.
    // `torch` enlarges the bright area. The darkness also ends when this scene closes.
    void SetLightOff(bool dark, bool torch);
    // Shows a question to the player. The current scene gets the answer through OnQuestionAnswer.
    static PaneObject* ShowQuestion(const std::string& text);
    // Starts the tutorial, and locks the scene's input until the tutorial ends or CancelDrags is called. Does
    // nothing in a replay.
    void ShowDialog(const std::string& tutorial);
    void OnTutorialAdded(const std::string& name) override;
    void CancelDrags() override;
    // Starts a particle effect at one of the node's named points.
    static void StartEmitterAtPosition(TransformNode* node, const std::string& point,
                                       const std::string& effect);
    // Sets each matching flip-book to a random time in its first second, so that similar flip-books don't
    // move in step.
    static void RandomizeSpritePhases(const TransformNode* parent, const std::string& pattern);

    // --- For developers ---

    // True if automatic play is on and can make its next step now.
    bool CanAutoPlay() const;
    void FindAllItems(bool all) { m_search.FindAll(all); }
    virtual void DrawItemFrames() { m_search.DrawFrames(); }
    virtual void UpdateActiveZones() {}
    virtual void EmptyHook(int) {} // nothing calls it

protected:
    void OnClose() override;
    void OnEnd() override { m_search.ReleaseLock(); }

    // 0 if the objects of the current search have been chosen, -1 if not. SaveState saves this value together
    // with the chosen objects.
    int m_stage = 0;
    // Words that the next SelectHOItems doesn't choose.
    std::vector<std::string> m_hoExcluded;
    // If true, a word gets another colour while all its remaining objects are out of view.
    bool m_offScreenLabels = true;
    std::string m_travelTarget;
    // True once a close-up has begun its closing animation.
    bool m_closing = false;

private:
    void SetupScene();
    void SetupZone(Model& node);
    void SetupItem(Model& node);
    bool FindItemsByCheat();
    void UpdatePointer(float time);
    void RemoveOwnDarkness();
    void OnTutorialActive(SignalArgument);

    bool m_overlay = false;
    ref<PaneObject> m_animationPanel;
    std::vector<ref<Model>> m_items;
    std::array<ref<Model>, 4> m_directionZones;
    // The drawer in the bar, the area where the pointer opens it, and the area where the pointer keeps it
    // open.
    ref<Model> m_drawer;
    ref<Model> m_drawerOpenZone;
    ref<Model> m_drawerHoldZone;
    // The tutorial that ShowDialog has started most recently, and the input lock while it runs.
    std::string m_dialog;
    std::optional<InputHold> m_dialogLock;
    SignalSlot m_dialogSlot;

    CloseUps m_closeUps{*this};
    Search m_search{*this};
    WrongClicks m_wrongClicks{*this};
    ZoneHighlights m_highlights{*this};
    Ambience m_sounds;
};
