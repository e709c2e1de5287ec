#pragma once

#include "scene/Model.h"
#include "ui/PaneObject.h"

class advAdventure;

// The part of a scene that shows close-ups inside a search: "zone_zoom_Desk" opens the panel "CHAPTER_Desk"
// while the scene stays the current level. It also closes a scene that is a close-up itself.
class CloseUps
{
public:
    explicit CloseUps(advAdventure& scene) : m_scene(scene) {}

    // Opens all their panels, hidden, so that what lies in them belongs to the scene from the start.
    void Setup();
    PaneObject* OpenPanel(const Model* zone);
    Model* FindZone(const TransformNode* panel) const;

    bool Open(const Model* zone);
    void Hide();
    PaneObject* GetOpen() const { return m_open.Get(); }
    // The node lies in the open close-up, or in the scene itself while none is open.
    bool IsInView(const TransformNode* node) const;
    // The node lies in a close-up that isn't open, and must not answer the pointer.
    static bool IsShutAway(const TransformNode& node);

    // Of a scene that is a close-up itself. A click beside a close-up's background closes it.
    void SetBackground(Model* background) { m_ownBackground = background; }
    void CloseOnClickOutside();

private:
    advAdventure& m_scene;
    ref<PaneObject> m_open;
    ref<Model> m_openBackground;
    ref<Model> m_ownBackground;
};
