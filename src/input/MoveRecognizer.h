#pragma once

#include "core/math/rect.h"
#include "input/Recognizer.h"

#include <variant>

class Model;
class TransformNode;

// Pans a large picture inside a frame: by dragging it, with a soft spring, and so that what is dragged over
// it stays in view. The frame is in the coordinates of the picture's parent; the picture always covers it.
class MoveRecognizer : public Recognizer
{
public:
    // The size is that of the content, from its upper left corner on, in the coordinates of the marker parent
    // (the content itself, for most).
    MoveRecognizer(TransformNode* content, TransformNode* markerParent, math::vector2 upperLeft,
                   math::vector2 startPosition, float width, float height, const math::rect& bounds);

    // Null, coordinates of NOT_GIVEN and sizes that aren't above 0 leave things as they are.
    static constexpr float NOT_GIVEN = -1e10f;
    void SetContent(TransformNode* content, TransformNode* markerParent, math::vector2 upperLeft,
                    math::vector2 startPosition, float width, float height, const math::rect& bounds);

    bool IsRecognized() const override { return false; }
    void Reset(int = 0) override;
    // 5 without a touch.
    int GetResult(float* = nullptr, int = 0) const override { return m_touch == -1 ? 5 : -1; }
    void Update() override;
    bool IsTracking() const override { return m_moving; }
    bool OwnsTouch(int touch) const override { return touch == m_touch; }

    // Where a pan may begin, and where not: a rectangle of the screen or a model; by default everywhere.
    using Area = std::variant<std::monostate, math::rect, ref<Model>>;
    void SetAllowedArea(const Area& area) { m_allowed = area; }   // nothing calls it
    void SetExcludedArea(const Area& area) { m_excluded = area; } // nothing calls it

    // Brings the content back into its bounds, after a zoom for instance.
    void ApplyBounds();
    // Pans until the node, or without one the touches, is no longer at the edge. True when there is a way to
    // go; a dry run only tells.
    bool ScrollToShow(TransformNode* node, math::vector2 margin, bool dryRun);
    // A dragged thing that was picked up at the edge doesn't move the picture at once.
    void OnDragStarted(TransformNode* node) { WatchDrag(node); }
    void OnDragEnded(TransformNode* node) { WatchDrag(node); }

    // The bounds hold during a pan, too.
    void SetFree(bool free) { m_free = free; }
    // Without bounds; without any movement.
    void SetLocked(bool locked) { m_locked = locked; }
    void SetFrozen(bool frozen) { m_frozen = frozen; }
    // The spring that follows a finger, or a slower one.
    void SetSlowSpring(bool slow) { m_slowSpring = slow; } // nothing calls it

private:
    // One axis of what is to be seen, of the frame and of the content.
    struct Axis {
        float from;
        float to;
        float frameLow;
        float frameHigh;
        float contentLow;
        float contentHigh;

        float GetScroll() const;
    };
    struct Edge {
        // The picture may scroll on this axis for the sake of what is dragged.
        bool active = false;
        float pushed = 0;

        void Push(float scroll, float way);
    };

    void StepSpring(float time);
    void FollowTouch();
    void TryBeginTouch();
    void BeginMove(math::vector2 position);
    bool IsInAreas(math::vector2 position) const;
    void MoveContent(math::vector2 way);
    math::vector2 GetExcess() const;
    bool GetWatchedRect(TransformNode* node, math::vector2 margin, math::rect& out) const;
    math::rect GetContentRect() const;
    void WatchDrag(TransformNode* node);

    ref<TransformNode> m_content;
    ref<Model> m_upperLeft;
    ref<Model> m_lowerRight;
    math::vector2 m_size;
    math::rect m_bounds;
    Area m_allowed;
    Area m_excluded;

    int m_touch = -1;
    math::vector2 m_lastPoint;
    float m_travelled = 0;
    float m_captureDistance;
    bool m_pending = false;
    bool m_moving = false;

    // The way still to go, from the pivot to the target.
    bool m_animating = false;
    math::vector2 m_pivot;
    math::vector2 m_target;
    math::vector2 m_velocity;
    float m_time = 0;
    bool m_smooth = true;
    bool m_slowSpring = false;

    bool m_free = false;
    bool m_locked = false;
    bool m_frozen = false;
    Edge m_edgeX;
    Edge m_edgeY;
    math::vector2 m_watched;
};
