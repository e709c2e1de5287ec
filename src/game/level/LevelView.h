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

    // Returns the parent node of all levels. The first call creates it as a child of the scene tree's root.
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
    // Called when the level ends. Destroys the level's own root, and stops panning, because other levels
    // still use the zoom node.
    void Leave();
    MoveRecognizer& GetPanning() { return m_panning; }

private:
    // Sets the position and the zoom of the level's root. Both are measured on the screen, even if the zoom
    // node is moved or zoomed.
    void SetView(math::vector2 position, float zoom);

    GameLevel& m_level;
    ref<PaneObject> m_ownRoot;
    ZoomRecognizer m_zooming{1, 3};
    MoveRecognizer m_panning;
};
