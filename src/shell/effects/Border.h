#pragma once

#include "scene/Model.h"

// A frame of any size out of eight pictures: four corners that keep their size, and four edges that are
// stretched between them. The last digit of a sprite's sort value tells which of them it is.
class Border : public Model
{
public:
    enum Part { LEFT, RIGHT, TOP, BOTTOM, TOP_LEFT, TOP_RIGHT, BOTTOM_RIGHT, BOTTOM_LEFT, PART_COUNT };
    enum PivotMode { PIVOT_TOP_LEFT = 0, PIVOT_BOTTOM_RIGHT = 1, PIVOT_CENTRE = 2 };

    // Under the stage's root for null.
    static Border* Create(TransformNode* parent);
    // The size becomes the model's "BorderWidth" and "BorderHeight", or else that of its pictures.
    bool SetModel(std::shared_ptr<const MODEL_DESCRIPTOR> description) override;

    // --- Each of these lays the parts out ---

    void SetSize(float width, float height);
    // With the pivot at the top left. Edges are stretched whatever the type says.
    void SetSizeAndType(float width, float height, bool tiled);
    // The point of the frame that lies at the node's position.
    void SetPivot(float x, float y);
    void SetPivotMode(int mode);
    // As when that part is dragged so far.
    void Resize(int direction, math::vector2 delta);

    math::vector2 GetSize() const { return m_size; }
    math::vector2 GetPivot() const { return m_pivot; }

    // --- Single parts; other numbers are ignored ---

    // Shows from the next layout on.
    void SetPartOffset(int index, math::vector2 offset);
    // A hidden part stays where it is.
    void SetPartVisible(int index, bool visible);
    bool IsPartVisible(int index) const;
    // The first visible part at a point of the parent's frame, -1 for none.
    int HitPart(math::vector2 point) const;

private:
    struct Piece {
        Sprite* sprite = nullptr;
        bool visible = false;
        // Of an edge: how far beside the corners' centres it runs, as it was drawn.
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
