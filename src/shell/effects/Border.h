#pragma once

#include "scene/Model.h"

// A frame of any size, made of eight sprites: four corners that keep their size, and four edges that are
// stretched between the corners. The last digit of a sprite's sort value is the number of its Part.
class Border : public Model
{
public:
    enum Part { LEFT, RIGHT, TOP, BOTTOM, TOP_LEFT, TOP_RIGHT, BOTTOM_RIGHT, BOTTOM_LEFT, PART_COUNT };
    enum PivotMode { PIVOT_TOP_LEFT = 0, PIVOT_BOTTOM_RIGHT = 1, PIVOT_CENTRE = 2 };

    // A null parent means the root of the scene tree.
    static Border* Create(TransformNode* parent);
    // Sets the frame's model and size. The size is in the model's attributes "BorderWidth" and
    // "BorderHeight". If one of them or "BorderType" is missing, the frame takes the size of its sprites.
    bool SetModel(std::shared_ptr<const MODEL_DESCRIPTOR> description) override;

    // --- Size and pivot ---

    void SetSize(float width, float height);
    // Sets the size, and moves the pivot to the top left. `tiled` has no effect: edges are always stretched.
    void SetSizeAndType(float width, float height, bool tiled);
    // Sets the point of the frame that lies at the node's position.
    void SetPivot(float x, float y);
    void SetPivotMode(int mode);
    // Resizes the frame as if the player had dragged the part `direction` by `delta`.
    void Resize(int direction, math::vector2 delta);

    math::vector2 GetSize() const { return m_size; }
    math::vector2 GetPivot() const { return m_pivot; }

    // --- Single parts; invalid indices are ignored ---

    // Moves a part away from its normal place. The move becomes visible when the size or the pivot is next
    // set.
    void SetPartOffset(int index, math::vector2 offset);
    // A hidden part isn't moved when the frame's size changes.
    void SetPartVisible(int index, bool visible);
    bool IsPartVisible(int index) const;
    // Returns the first visible part at this point, or -1. The point is in the parent's coordinates.
    int HitPart(math::vector2 point) const;

private:
    struct Piece {
        Sprite* sprite = nullptr;
        bool visible = false;
        // How far an edge's centre line lies from the centres of its corners in the model. 0 for corners.
        math::vector2 edgeOffset;
        math::vector2 offset;
    };

    void CollectParts();
    void MeasureEdge(Part edge, Part corner, Part otherCorner);
    void LayOut();
    math::rect Place(int index) const;

    Piece m_parts[PART_COUNT];
    math::vector2 m_size;
    math::vector2 m_pivot;
};
