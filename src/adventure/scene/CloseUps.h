#pragma once

#include "scene/Model.h"
#include "ui/PaneObject.h"

class advAdventure;

// The close-ups inside a search: a click on "zone_zoom_Desk" opens the panel "CHAPTER_Desk", and the scene
// stays the current level. If the scene is itself a close-up, this class also closes the scene when the
// player clicks outside its background.
class CloseUps
{
public:
    explicit CloseUps(advAdventure& scene) : m_scene(scene) {}

    // Opens the panels of all close-ups, but hides them, so that their nodes belong to the scene from the
    // start.
    void Setup();
    PaneObject* OpenPanel(const Model* zone);
    Model* FindZone(const TransformNode* panel) const;

    bool Open(const Model* zone);
    void Hide();
    PaneObject* GetOpen() const { return m_open.Get(); }
    // True if the node is in the open close-up or, while no close-up is open, in the scene itself.
    bool IsInView(const TransformNode* node) const;
    // True if the node is in a closed close-up. Such a node must not respond to the pointer.
    static bool IsInClosedCloseUp(const TransformNode& node);

    // Sets the background of a scene that is itself a close-up. A click outside the background closes the
    // scene.
    void SetBackground(Model* background) { m_ownBackground = background; }
    void CloseOnClickOutside();

private:
    advAdventure& m_scene;
    ref<PaneObject> m_open;
    ref<Model> m_openBackground;
    ref<Model> m_ownBackground;
};
