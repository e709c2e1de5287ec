#pragma once

#include "minigames/Snaps.h"
#include "minigames/mgBase.h"

// Base class of puzzles with pieces ("item_*") that turn around their origins. While a piece is dragged, it
// turns with the pointer. A click turns it by one notch. The piece's attribute "Grid" is the angle between
// two notches. The profile doesn't store how the pieces are turned. Angles are in degrees in the attributes,
// and in radians in this class.
class mgRotateBase : public mgBase
{
public:
    mgRotateBase();

    bool CanSkip() const override { return false; }
    bool Update(float time) override;
    bool CanDrag(TransformNode* node, DragRecord& drag) override;
    void OnDragStart(DragRecord& drag) override;
    void OnDragLift(TransformNode* node) override;
    void OnDragMove(TransformNode* node) override;
    void OnDragEnd(DragRecord& drag, bool dropped) override;
    void ReturnDraggedItem(TransformNode* node, bool goBack, bool noAnimation) override;
    bool OnZoneRelease(Model* zone, int touch) override;

protected:
    void InitBoard() override { Reset(); }
    virtual void Reset();

    // --- A turn ---

    // Called before the player turns the piece. Return false to refuse the turn.
    virtual bool CanRotate(Model* /*piece*/) { return true; }
    virtual void OnRotationStarted(Model* /*piece*/) {}
    // Returns the angle to which the piece must turn to follow the pointer to `point` on the screen. The
    // angle is always within the piece's limits.
    float FindAngle(Model* piece, math::vector2 point) const;
    void StepToGrid(Model* piece);
    // True if the piece's limits and its grid allow this angle.
    bool CanRestAt(const Model* piece, float angle) const;
    virtual void GetSnapTime(float from, float to, float& seconds);
    virtual void AnimateSnap(Model* piece, float time);
    virtual void OnRotationSettled(Model* /*piece*/) {}

    // --- For derived classes that check the angles of the pieces ---

    virtual void MarkPlaced(Model* piece, bool silent);
    virtual bool IsPlaced(Model* piece);
    virtual void CheckWin();

    std::vector<Model*> m_items;
    // The limits of pieces without the attributes "MinAngle" and "MaxAngle".
    float m_minAngle = -3.14f;
    float m_maxAngle = 3.14f;

private:
    struct Limits {
        float low;
        float high;

        bool Holds(float angle) const;
        // Returns an angle that looks the same and lies within the limits, or as near to them as possible.
        float Unwind(float angle) const;
    };
    Limits GetLimits(const Model* piece) const;
    // Returns the angle at which the piece comes to rest if the player lets go of it at `angle`.
    float FindNotch(const Model* piece, float angle) const;
    void SnapToGrid(Model* piece);

    // The dragged piece's angle and limits at the start of the drag, and the direction from the piece to the
    // pointer at that time.
    float m_startAngle = 0;
    Limits m_heldLimits{};
    float m_startBearing = 0;
    Snaps m_snaps;
};
