#pragma once

#include "minigames/Snaps.h"
#include "minigames/mgBase.h"

// Pieces ("item_*") that turn about their origins: after the hand while they are dragged, and by one notch of
// their "Grid" at a click. Nothing is saved. Angles are radians.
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

    // Asked before a drag and before a click.
    virtual bool CanRotate(Model* /*piece*/) { return true; }
    virtual void OnRotationStarted(Model* /*piece*/) {}
    // Within its limits, the one that brings the point where it was taken nearest to this one of the screen.
    float FindAngle(Model* piece, math::vector2 point) const;
    void StepToGrid(Model* piece);
    // Whether its limits and its grid allow that.
    bool CanRestAt(const Model* piece, float angle) const;
    virtual void GetSnapTime(float from, float to, float& seconds);
    virtual void AnimateSnap(Model* piece, float time);
    virtual void OnRotationSettled(Model* /*piece*/) {}

    // --- For the kinds that know when a piece is right ---

    virtual void MarkPlaced(Model* piece, bool silent);
    virtual bool IsPlaced(Model* piece);
    virtual void CheckWin();

    std::vector<Model*> m_items;
    // For pieces without "MinAngle" or "MaxAngle".
    float m_minAngle = -3.14f;
    float m_maxAngle = 3.14f;

private:
    struct Limits {
        float low;
        float high;

        bool Holds(float angle) const;
        // The angle that looks the same and lies inside, or else as near as can be.
        float Unwind(float angle) const;
    };
    Limits GetLimits(const Model* piece) const;
    // Where a piece comes to rest that is let go at this angle.
    float FindNotch(const Model* piece, float angle) const;
    void SnapToGrid(Model* piece);

    // Of the piece in the hand when it was taken: its angle and limits, and the pointer's bearing from it.
    float m_startAngle = 0;
    Limits m_heldLimits{};
    float m_startBearing = 0;
    Snaps m_snaps;
};
