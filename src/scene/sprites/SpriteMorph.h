#pragma once

#include "scene/MODEL_DESCRIPTOR.h"
#include "scene/sprites/MorphControl.h"
#include "scene/sprites/Sprite.h"

// A picture on a grid. The corners of the grid's cells can be moved one by one, so that the picture bends,
// waves or hangs.
class SpriteMorph : public Sprite
{
public:
    using Sprite::Sprite;
    ~SpriteMorph() override;

    void SetupMorph(const MORPH_DESCRIPTOR& description);
    // Adds a reference to the texture.
    void SetTexture(int texture); // nothing calls it

    int GetColumns() const { return m_columns; }
    int GetRows() const { return m_rows; }
    // The corners in the model's coordinates. The index of a corner is column + row * (GetColumns() + 1).
    std::vector<math::vector2>& GetVertices() { return m_vertices; }
    std::vector<std::uint32_t>& GetColors() { return m_colors; }
    void SetVertex(int index, math::vector2 point);
    const math::matrix3& GetMatrix() const { return m_matrix; }

    void Transform(const math::matrix3& matrix) override;
    void Draw() override;

private:
    int m_columns = 0;
    int m_rows = 0;
    std::vector<math::vector2> m_vertices;
    std::vector<std::uint32_t> m_colors;
    // The corners as they are drawn on the screen.
    std::vector<SpriteVertex> m_corners;
    math::matrix3 m_matrix;
    std::unique_ptr<MorphControl> m_control;
};
