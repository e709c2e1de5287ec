/*
 * Divides a picture into cells and draws a quad for each, so that moved corners bend the picture.
 * SetupMorph fills three parallel lists with one entry per corner: m_vertices, m_colors and
 * m_corners. Transform just keeps the matrix, and Draw applies it to all corners, so a moved
 * corner shows at the next Draw without another Transform.
 */
#include "scene/sprites/SpriteMorph.h"

#include "loading/BlendType.h"
#include "render/Gfx.h"
#include "scene/Model.h"

SpriteMorph::~SpriteMorph()
{
    ReleaseTexture(GetTexture());
}

void SpriteMorph::SetupMorph(const MORPH_DESCRIPTOR& description)
{
    const SPRITE_DESCRIPTOR& picture = description.sprite;
    SetFlags(picture.flags);
    SetColor(picture.color);
    SetBlend(picture.blend);
    SetSort(picture.sort);
    SetLayer(GetOwner()->GetLayer());
    m_rect = picture.GetRect();
    if (Model* model = GetModel())
        model->AddToLocalRect(m_rect);
    // Without a grid the lists stay empty, and Draw returns at once.
    if (!description.HasGrid())
        return;

    m_columns = description.x;
    m_rows = description.y;
    m_quad.texture = LoadTexture(picture.texture);
    SetTexturePart(m_quad, picture.GetTextureRect(), picture.flipX, picture.flipY);

    const SpriteVertex& first = m_quad.vertex[0];
    const SpriteVertex& last = m_quad.vertex[3];
    // Both loops include their upper limit, because n cells need n + 1 corners: 4 columns and 3
    // rows give 5 * 4 = 20 corners, stored row by row.
    for (int row = 0; row <= m_rows; ++row) {
        const float down = static_cast<float>(row) / static_cast<float>(m_rows);
        for (int column = 0; column <= m_columns; ++column) {
            const float right = static_cast<float>(column) / static_cast<float>(m_columns);
            m_vertices.push_back(m_rect.GetMin() +
                                 math::vector2(right * m_rect.GetWidth(), down * m_rect.GetHeight()));
            SpriteVertex corner;
            corner.u = first.u + right * (last.u - first.u);
            corner.v = first.v + down * (last.v - first.v);
            m_corners.push_back(corner);
        }
    }
    m_colors.assign(m_vertices.size(), GetColor());

    // Attach the control after the lists are filled, because it can reach them through this
    // sprite.
    m_control = MorphControl::Create(description.className, description.data);
    if (m_control)
        m_control->Attach(this);
}

void SpriteMorph::SetTexture(int texture)
{
    m_quad.texture = texture;
    Gfx::Instance().AddTextureRef(texture);
}

// An index outside the grid is ignored.
void SpriteMorph::SetVertex(int index, math::vector2 point)
{
    if (index >= 0 && static_cast<std::size_t>(index) < m_vertices.size())
        m_vertices[static_cast<std::size_t>(index)] = point;
}

void SpriteMorph::Transform(const math::matrix3& matrix)
{
    UpdateSortKey(matrix);
    m_matrix = matrix;
}

void SpriteMorph::Draw()
{
    if (m_vertices.empty())
        return;
    const Model* model = GetModel();
    const math::vector2 pixelOffset = Gfx::Instance().GetPixelOffset();
    for (std::size_t i = 0; i < m_vertices.size(); ++i) {
        // The result goes to m_corners, while m_vertices keeps the model's coordinates. Otherwise
        // the matrix would be applied again at each Draw.
        const math::vector2 place = m_vertices[i].Transform(m_matrix) + pixelOffset;
        m_corners[i].x = place.x;
        m_corners[i].y = place.y;
        m_corners[i].color =
            model ? model->ModulateColor(m_colors[i], GetBlend() == Blend::ADDITIVE) : m_colors[i];
    }

    SpriteQuad cell;
    cell.texture = m_quad.texture;
    cell.blend = GetBlend();
    const std::size_t rowLength = static_cast<std::size_t>(m_columns) + 1;
    // i is the upper left corner of a cell. With 2 columns and 2 rows there are 9 corners and
    // rowLength is 3, so i runs from 0 to 4, 2 is skipped, and the cells begin at 0, 1, 3 and 4.
    for (std::size_t i = 0; i + rowLength + 1 < m_corners.size(); ++i) {
        // Skip the last corner of a row, because no cell begins there.
        if (i % rowLength == rowLength - 1)
            continue;
        cell.vertex[0] = m_corners[i];
        cell.vertex[1] = m_corners[i + 1];
        cell.vertex[2] = m_corners[i + rowLength];
        cell.vertex[3] = m_corners[i + rowLength + 1];
        DrawQuad(cell);
    }
    m_lastX = m_corners[0].x;
}
