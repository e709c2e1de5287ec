#pragma once

#include "anim/IAnimation.h"
#include "minigames/Snaps.h"
#include "minigames/Track.h"
#include "minigames/moving/mgPuzzle.h"

#include <map>

// A mechanism: switches that a click steps on, controllers that slide along a track, and the pieces of a
// jigsaw. Each has its "Value": the number of a switch's state from 1, a controller's place from 0 to 1. The
// profile keeps them: chance draws only the first start.
class mgPuzzleAdvanced : public mgPuzzle
{
public:
    bool Update(float time) override;
    bool OnZoneClick(Model* zone, int touch) override;
    void OnDragLift(TransformNode* node) override;
    void OnDragMove(TransformNode* node) override;
    // However a controller's drag ends, it stays on its track and gets SnapControllerToGrid, once.
    void ReturnDraggedItem(TransformNode* node, bool goBack, bool noAnimation) override;
    void OnDragEnd(DragRecord& drag, bool dropped) override;
    void SaveState() override;

    bool IsController(const TransformNode* node) const { return m_rails.contains(node); }

protected:
    void InitBoard() override;
    // All switches and controllers, for a board that has never been left.
    virtual void DrawStart();
    bool NeedsItems() const override { return false; }
    void CheckWin() override;
    // All switches and controllers.
    bool AreControlsRight() const;

    // --- Switches ---

    bool HasControlAt(math::vector2 point) override { return IsAnyAt(m_switches, point); }
    // To the state of that number; below 0: to the next one.
    void StepSwitch(Model* node, int index, bool animate);
    // Of one state, whose parent is the switch. Tests the win.
    virtual void ShowSwitch(Model* state, bool visible, bool animate);

    // --- Controllers ---

    void SetControllerValue(Model* node, float value, bool fromPointer);
    // Also in every frame in which it rests.
    virtual void OnControllerValueChanged(Model* /*node*/, bool /*fromPointer*/) {}
    virtual void OnControllerLifted(Model* node);
    // To the place on its track that is nearest to where the hand holds it, or else to where it is now.
    virtual void FollowPointerOnTrack(Model* node, bool useDrag);
    // For a point in the frame of the game panel; 0 without a track.
    float TrackTimeNear(const Model* node, float x, float y) const;
    virtual void SnapControllerToGrid(Model* node);
    virtual void GetSnapTime(float from, float to, float& duration);
    virtual void AdvanceGridSnap(Model* node, float time);

    std::vector<Model*> m_switches;
    std::vector<Model*> m_controllers;
    // While it is false, as it is until InitBoard ends, nothing wins.
    bool m_initialised = false;

private:
    // What a controller slides on; without an animation it stays where it is.
    struct Rail {
        AnimationPtr<IAnimation> animation;
        Track track;
    };

    void AddSwitch(Model* node);
    void AddController(Model* node);
    // As the board was left. False when nothing is stored, or something that doesn't fit it.
    bool RestoreControls();

    std::map<const TransformNode*, Rail> m_rails;
    Snaps m_snaps;
};
