#pragma once

#include "input/MoveRecognizer.h"
#include "input/ZoomRecognizer.h"
#include "ui/PaneObject.h"

class GameLevel;

// The part of a level that decides how its picture lies on the screen: the node that it hangs on, its zoom,
// and the gestures that change them.
class LevelView
{
public:
    explicit LevelView(GameLevel& level);
    ~LevelView() { Leave(); }

    // Made when it is first asked for, and kept by the stage's root.
    static TransformNode* GetZoomNode();
    // Null before that.
    static TransformNode* FindZoomNode();

    void SetupRoot(bool own);
    TransformNode* GetRoot() const { return m_ownRoot ? m_ownRoot.Get() : GetZoomNode(); }
    // Null when the level hangs on the zoom node itself.
    PaneObject* GetOwnRoot() const { return m_ownRoot.Get(); }

    void SetInitialView(const TransformNode* gamePanel);
    void UpdateZoom();
    void Zoom(math::vector2 centre, float factor);
    // What lies on the screen belongs to another level from now on.
    void Leave();
    MoveRecognizer& GetPanning() { return m_panning; }

private:
    // Both as they look on the screen.
    void SetView(math::vector2 position, float zoom);

    GameLevel& m_level;
    ref<PaneObject> m_ownRoot;
    ZoomRecognizer m_zooming{1, 3};
    MoveRecognizer m_panning;
};
