/*
 * Lays out a frame from up to eight sprites around a rectangle whose origin is the pivot. SetModel
 * finds the sprites, measures how far the edges lie from their corners, and sets the size. A new
 * size or pivot leads to LayOut, which gets each visible part's rectangle from Place and makes the
 * node's local rectangle enclose them. A part is visible only while it has a sprite, so LayOut and
 * HitPart use the pointer without a check.
 */
#include "shell/effects/Border.h"

#include "scene/sprites/Sprite.h"

#include <cstring>

namespace {
// The place of each part in x and y: -1 is left or top, and 1 is right or bottom. With 0, the part is
// stretched from one side to the other.
constexpr math::vector2 SIDES[Border::PART_COUNT] = {{-1, 0},  {1, 0},  {0, -1}, {0, 1},
                                                     {-1, -1}, {1, -1}, {1, 1},  {-1, 1}};

bool IsPart(int index)
{
    return index >= 0 && index < Border::PART_COUNT;
}

// Returns where a part begins and ends along one axis.
std::pair<float, float> GetSpan(float side, float frameLength, float ownLength, float edgeOffset)
{
    const float last = frameLength - 1;
    if (side == 0)
        return {0, last};
    // A part is centred on the frame's outermost coordinate, not fitted inside it. With a frame
    // length of 101, an own length of 20 and no offset, the right side spans 90 to 110.
    const float centre = (side > 0 ? last : 0) + edgeOffset;
    return {centre - ownLength / 2, centre + ownLength / 2};
}
} // namespace

Border* Border::Create(TransformNode* parent)
{
    auto* border = new Border;
    border->JoinTree(parent);
    return border;
}

bool Border::SetModel(std::shared_ptr<const MODEL_DESCRIPTOR> description)
{
    const bool built = Model::SetModel(std::move(description));
    // This must come before the layout, which changes the rectangles that MeasureEdge reads.
    CollectParts();

    math::vector2 size(GetAttributeFloat("BorderWidth"), GetAttributeFloat("BorderHeight"));
    const char* type = GetAttributeString("BorderType");
    if (!(size.x > 0 && size.y > 0 && type))
        size = {GetLocalRect().GetWidth(), GetLocalRect().GetHeight()};
    SetSizeAndType(size.x, size.y, type && std::strstr(type, "tile"));
    return built;
}

void Border::CollectParts()
{
    for (Piece& part : m_parts) {
        part.sprite = nullptr;
        part.visible = false;
    }
    for (const auto& sprite : GetSprites()) {
        // In C++ the remainder of a negative number isn't positive, so 10 is added: -13 gives -3,
        // then 7. The digits 8 and 9 belong to no part. If two sprites share a digit, the later
        // one is used.
        if (const int index = (sprite->GetSort() % 10 + 10) % 10; IsPart(index)) {
            m_parts[index].sprite = sprite.get();
            m_parts[index].visible = true;
        }
    }
    MeasureEdge(LEFT, TOP_LEFT, BOTTOM_LEFT);
    MeasureEdge(RIGHT, TOP_RIGHT, BOTTOM_RIGHT);
    MeasureEdge(TOP, TOP_LEFT, TOP_RIGHT);
    MeasureEdge(BOTTOM, BOTTOM_LEFT, BOTTOM_RIGHT);
}

// If the left edge's centre is at x = 5 and its corner's at 8, the offset is -3, and the layout
// keeps that distance. GetSpan ignores the offset along the stretched axis.
void Border::MeasureEdge(Part edge, Part corner, Part otherCorner)
{
    const Sprite* neighbour = m_parts[corner].sprite ? m_parts[corner].sprite : m_parts[otherCorner].sprite;
    if (Piece& part = m_parts[edge]; part.sprite && neighbour)
        part.edgeOffset = part.sprite->GetRect().GetCenter() - neighbour->GetRect().GetCenter();
}

// --- Layout ---

void Border::SetSize(float width, float height)
{
    m_size = {width, height};
    LayOut();
}

void Border::SetSizeAndType(float width, float height, bool /*tiled*/)
{
    m_size = {width, height};
    SetPivotMode(PIVOT_TOP_LEFT);
}

void Border::SetPivot(float x, float y)
{
    m_pivot = {x, y};
    LayOut();
}

// The mode is turned into coordinates once and isn't stored: the centre of a frame 200 wide is
// 100, and stays 100 if SetSize makes the frame 300 wide. An unknown mode changes nothing.
void Border::SetPivotMode(int mode)
{
    if (mode == PIVOT_TOP_LEFT)
        SetPivot(0, 0);
    else if (mode == PIVOT_BOTTOM_RIGHT)
        SetPivot(m_size.x - 1, m_size.y - 1);
    else if (mode == PIVOT_CENTRE)
        SetPivot(m_size.x / 2, m_size.y / 2);
}

void Border::Resize(int direction, math::vector2 delta)
{
    // The sign turns the drag into growth: dragging the left edge by -5 in x gives -1 * -5, so the
    // frame becomes 5 wider. An invalid direction acts as the bottom right corner.
    const math::vector2 side = SIDES[IsPart(direction) ? direction : BOTTOM_RIGHT];
    SetSize(m_size.x + side.x * delta.x, m_size.y + side.y * delta.y);
}

void Border::LayOut()
{
    math::rect whole(m_pivot * -1, m_size - m_pivot);
    for (int index = 0; index < PART_COUNT; ++index) {
        if (!m_parts[index].visible)
            continue;
        const math::rect place = Place(index);
        m_parts[index].sprite->SetRect(place.GetMin(), place.GetMax());
        whole.AddRect(place);
    }
    SetLocalRect(whole.GetMin(), whole.GetMax());
}

math::rect Border::Place(int index) const
{
    const Piece& part = m_parts[index];
    const math::rect& own = part.sprite->GetRect();
    const auto [left, right] = GetSpan(SIDES[index].x, m_size.x, own.GetWidth(), part.edgeOffset.x);
    const auto [top, bottom] = GetSpan(SIDES[index].y, m_size.y, own.GetHeight(), part.edgeOffset.y);
    return math::rect(left, top, right, bottom) + (part.offset - m_pivot);
}

// --- Single parts ---

void Border::SetPartOffset(int index, math::vector2 offset)
{
    if (IsPart(index))
        m_parts[index].offset = offset;
}

void Border::SetPartVisible(int index, bool visible)
{
    if (!IsPart(index) || !m_parts[index].sprite)
        return;
    m_parts[index].visible = visible;
    m_parts[index].sprite->SetColor(visible ? 0xFFFFFFFF : 0x00FFFFFF);
}

bool Border::IsPartVisible(int index) const
{
    return IsPart(index) && m_parts[index].visible;
}

int Border::HitPart(math::vector2 point) const
{
    // Edges have lower numbers than corners, so an edge wins where the two overlap.
    for (int index = 0; index < PART_COUNT; ++index) {
        if (m_parts[index].visible && m_parts[index].sprite->GetRect().Contains(point - GetPosition()))
            return index;
    }
    return -1;
}
