#pragma once

#include "core/math/rect.h"
#include "input/Recognizer.h"

#include <variant>

class Model;
class TransformNode;

// Pans the content, usually a large picture, inside a frame. The content follows the pointer with a soft
// spring. If it no longer covers the whole frame, it moves back. If the player drags an item to the edge of
// the frame, the content scrolls to keep the item in view. The frame is in the coordinates of the content's
// parent.
class MoveRecognizer : public Recognizer
{
public:
    // `upperLeft`, `width` and `height` describe the content's area in the coordinates of `markerParent`,
    // which is usually the content itself. `bounds` is the frame.
    MoveRecognizer(TransformNode* content, TransformNode* markerParent, math::vector2 upperLeft,
                   math::vector2 startPosition, float width, float height, const math::rect& bounds);

    // In SetContent, a null pointer, a coordinate of NOT_GIVEN or a size of 0 keeps the old value.
    static constexpr float NOT_GIVEN = -1e10f;
    void SetContent(TransformNode* content, TransformNode* markerParent, math::vector2 upperLeft,
                    math::vector2 startPosition, float width, float height, const math::rect& bounds);

    bool IsRecognized() const override { return false; }
    void Reset(int = 0) override;
    int GetResult(float* = nullptr, int = 0) const override { return m_touch == -1 ? 5 : -1; }
    void Update() override;
    bool IsTracking() const override { return m_moving; }
    bool OwnsTouch(int touch) const override { return touch == m_touch; }

    // The area in which the player can pan, and an area in which they can't. Each is either a model or a
    // rectangle of the screen. By default, the player can pan everywhere.
    using Area = std::variant<std::monostate, math::rect, ref<Model>>;
    void SetAllowedArea(const Area& area) { m_allowed = area; }   // nothing calls it
    void SetExcludedArea(const Area& area) { m_excluded = area; } // nothing calls it

    // Moves the content back if it no longer covers the whole frame, for example after a zoom.
    void ApplyBounds();
    // Scrolls the content to keep the node away from the edge of the frame. If the node is null, does the
    // same for the current touches. False if the content doesn't scroll. If `dryRun` is true, only returns
    // this result.
    bool ScrollToShow(TransformNode* node, math::vector2 margin, bool dryRun);
    // Call these when the player picks up or drops an item. If the item is at the edge of the frame at that
    // moment, the content doesn't scroll until the item is moved into view or further out.
    void OnDragStarted(TransformNode* node) { WatchDrag(node); }
    void OnDragEnded(TransformNode* node) { WatchDrag(node); }

    // If true, the content must cover the whole frame even while the player is panning.
    void SetFree(bool free) { m_free = free; }
    // SetLocked stops ApplyBounds from moving the content. SetFrozen switches off panning and the spring.
    void SetLocked(bool locked) { m_locked = locked; }
    void SetFrozen(bool frozen) { m_frozen = frozen; }
    // Uses a slower spring until the next touch.
    void SetSlowSpring(bool slow) { m_slowSpring = slow; } // nothing calls it

private:
    // The limits of three areas along one axis: the area to keep in view, the frame, and the content.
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
        // If true, the content may scroll along this axis to keep the dragged item in view.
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
    math::vector2 m_start;
    float m_captureDistance;
    bool m_pending = false;
    bool m_moving = false;

    // While m_animating is true, the content still has to move by the distance from the pivot to the target.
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
