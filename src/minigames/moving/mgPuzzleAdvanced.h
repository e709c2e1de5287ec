#pragma once

#include "anim/IAnimation.h"
#include "minigames/Snaps.h"
#include "minigames/Track.h"
#include "minigames/moving/mgPuzzle.h"

#include <map>

// A mechanism with switches, sliders ("controllers") and the pieces of a jigsaw. A click sets a switch to its
// next state. A controller slides along a track. The attribute "Value" is the number of a switch's state,
// counted from 1, or a controller's position on its track, from 0 to 1. The profile stores these values, so
// only the first start is random.
class mgPuzzleAdvanced : public mgPuzzle
{
public:
    bool Update(float time) override;
    bool OnZoneClick(Model* zone, int touch) override;
    void OnDragLift(TransformNode* node) override;
    void OnDragMove(TransformNode* node) override;
    // These two functions handle the end of a controller's drag, however it ends. The controller stays on its
    // track, and SnapControllerToGrid is called once.
    void ReturnDraggedItem(TransformNode* node, bool goBack, bool noAnimation) override;
    void OnDragEnd(DragRecord& drag, bool dropped) override;
    void SaveState() override;

    bool IsController(const TransformNode* node) const { return m_rails.contains(node); }

protected:
    void InitBoard() override;
    // Sets all switches and controllers to their start values, which are random unless the panel sets them.
    // Called if no saved values can be restored.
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
    // Called at least once in each frame, even if the value hasn't changed.
    virtual void OnControllerValueChanged(Model* /*node*/, bool /*fromPointer*/) {}
    virtual void OnControllerLifted(Model* node);
    // Moves the controller to the point of its track that is nearest to where the player holds the
    // controller. If useDrag is false, uses the controller's current position instead.
    virtual void FollowPointerOnTrack(Model* node, bool useDrag);
    // Returns the value at which the track comes nearest to a point, in the coordinates of the game panel. 0
    // if the node has no track.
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
    // Sets all switches and controllers to their saved values. False if nothing is stored, or if the values
    // don't fit the board.
    bool RestoreControls();

    std::map<const TransformNode*, Rail> m_rails;
    Snaps m_snaps;
};
