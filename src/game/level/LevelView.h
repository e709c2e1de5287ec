#pragma once

#include "input/MoveRecognizer.h"
#include "input/ZoomRecognizer.h"
#include "ui/PaneObject.h"

class GameLevel;

// The part of a level that places its picture on the screen: its root node, its zoom, and the gestures that
// zoom and pan.
class LevelView
{
public:
    explicit LevelView(GameLevel& level);
    ~LevelView() { Leave(); }

    // Creates the node on the first call. The stage's root owns it.
    static TransformNode* GetZoomNode();
    // Null until GetZoomNode was called.
    static TransformNode* FindZoomNode();

    void SetupRoot(bool own);
    TransformNode* GetRoot() const { return m_ownRoot ? m_ownRoot.Get() : GetZoomNode(); }
    // Null if the level doesn't have its own root, and is attached to the zoom node.
    PaneObject* GetOwnRoot() const { return m_ownRoot.Get(); }

    void SetInitialView(const TransformNode* gamePanel);
    void UpdateZoom();
    void Zoom(math::vector2 centre, float factor);
    // Stops panning, because the zoom node now belongs to another level. Destroys the level's own root.
    void Leave();
    MoveRecognizer& GetPanning() { return m_panning; }

private:
    // Takes position and zoom as they must appear on the screen.
    void SetView(math::vector2 position, float zoom);

    GameLevel& m_level;
    ref<PaneObject> m_ownRoot;
    ZoomRecognizer m_zooming{1, 3};
    MoveRecognizer m_panning;
};
