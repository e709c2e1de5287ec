#pragma once

#include "anim/IAnimation.h"
#include "minigames/Snaps.h"
#include "minigames/Track.h"
#include "minigames/moving/mgPuzzle.h"

#include <map>

// A mechanism with switches, sliders ("controllers") and the pieces of a jigsaw. A click sets a switch to its
// next state. A controller slides along a track. The attribute "Value" is the number of a switch's state,
// counted from 1, or a controller's position on its track, from 0 to 1. The profile stores these values, so
// they are only random on the first visit.
class mgPuzzleAdvanced : public mgPuzzle
{
public:
    bool Update(float time) override;
    bool OnZoneClick(Model* zone, int touch) override;
    void OnDragLift(TransformNode* node) override;
    void OnDragMove(TransformNode* node) override;
    // At the end of a controller's drag, one of these two functions calls SnapControllerToGrid. The
    // controller doesn't return to the place where the drag began.
    void ReturnDraggedItem(TransformNode* node, bool goBack, bool noAnimation) override;
    void OnDragEnd(DragRecord& drag, bool dropped) override;
    void SaveState() override;

    bool IsController(const TransformNode* node) const { return m_rails.contains(node); }

protected:
    void InitBoard() override;
    // Sets all switches to random states. Sets each controller to its "InitialValue", or to a random value if
    // it has none. Called if no saved values can be restored.
    virtual void SetStartValues();
    bool NeedsItems() const override { return false; }
    void CheckWin() override;
    // True if all switches and controllers are in their right positions.
    bool AreControlsRight() const;

    // --- Switches ---

    bool HasControlAt(math::vector2 point) override { return IsAnyAt(m_switches, point); }
    // Sets the switch to the state with this number, or to its next state if `index` is below 0.
    void StepSwitch(Model* node, int index, bool animate);
    // Shows or hides `state`, which is a child of its switch. Then checks whether the puzzle is won.
    virtual void ShowSwitch(Model* state, bool visible, bool animate);

    // --- Controllers ---

    void SetControllerValue(Model* node, float value, bool fromPointer);
    // Called at least once in each update of the puzzle, even if the value hasn't changed.
    virtual void OnControllerValueChanged(Model* /*node*/, bool /*fromPointer*/) {}
    virtual void OnControllerLifted(Model* node);
    // Moves the controller to the point of its track that is nearest to the place to which the player has
    // dragged it. If `useDrag` is false, uses the controller's current position instead of this place.
    virtual void FollowPointerOnTrack(Model* node, bool useDrag);
    // Returns the value at which the node's track comes nearest to the point (x, y). 0 if the node has no
    // track. The point is in the coordinates of the game panel.
    float TrackTimeNear(const Model* node, float x, float y) const;
    virtual void SnapControllerToGrid(Model* node);
    virtual void GetSnapTime(float from, float to, float& duration);
    virtual void AdvanceGridSnap(Model* node, float time);

    std::vector<Model*> m_switches;
    std::vector<Model*> m_controllers;
    // False until the end of InitBoard. The puzzle can't be won while this is false.
    bool m_initialised = false;

private:
    // The track of a controller. Without an animation, the controller can't be moved.
    struct Rail {
        AnimationPtr<IAnimation> animation;
        Track track;
    };

    void AddSwitch(Model* node);
    void AddController(Model* node);
    // Sets all switches and controllers to their saved values. If a value is missing or doesn't fit the
    // board, changes nothing and returns false.
    bool RestoreControls();

    std::map<const TransformNode*, Rail> m_rails;
    Snaps m_snaps;
};
