/*
 * Decides whether a point, a circle or another model touches a model, and supplies the masks that
 * make the answer finer. Zones, if there are any, replace the rectangle and the mask. Without
 * zones, the rectangle is tested first, and in the tests of points and circles the mask can then
 * only turn a hit into a miss. LoadMask fills m_mask from a file or, failing that, from the alpha
 * of a sprite's texture. SaveMask goes through LoadMask and writes the layout that ReadMask
 * expects.
 */
#include "core/ByteReader.h"
#include "core/Log.h"
#include "loading/FileBuffer.h"
#include "loading/file.h"
#include "platform/System.h"
#include "render/Gfx.h"
#include "scene/Model.h"
#include "scene/sprites/Sprite.h"

#include <algorithm>
#include <cmath>
#include <cstring>

// The hit tests of models: by zones, by the rectangle, and by a mask that follows the outline of the picture.

namespace {
constexpr std::uint32_t MASK_TAG = FourCC("MASK");
// The file stores width and height in 16 bits each. With this limit the length field fits as well:
// 4 + 65535 * 65535 is 4294836229, just below 2^32. Larger masks can still be used in memory.
constexpr int LARGEST_MASK = 0xFFFF;

std::string GetMaskPath(const std::string& modelName)
{
    return "mask/" + modelName + ".msk";
}
} // namespace

bool Model::HitTest(math::vector2 point)
{
    const math::rect& box = GetWorldRect();
    if (!m_zones.empty())
        return std::any_of(m_zones.begin(), m_zones.end(),
                           [&](const math::PointSet& zone) { return zone.Contains(point); });
    return box.Contains(point) && (!m_mask || HitMaskAt(point, 0));
}

bool Model::HitTestRadius(math::vector2 point, float radius)
{
    // Written as a negation so that NaN, too, ends up in the plain point test.
    if (!(radius > 0))
        return HitTest(point);
    const math::rect& box = GetWorldRect();
    if (!m_zones.empty())
        return std::any_of(m_zones.begin(), m_zones.end(),
                           [&](const math::PointSet& zone) { return zone.IntersectsCircle(point, radius); });
    return box.IntersectsCircle(point, radius) && (!m_mask || HitMaskAt(point, radius));
}

// Returns true if the point lies in a solid cell of the mask. If the radius is above 0, returns true if a
// circle around the point touches a solid cell. The cell then counts as a circle, too.
bool Model::HitMaskAt(math::vector2 point, float radius) const
{
    math::matrix3 inverse = m_matrix;
    // A matrix without an inverse can't lead back to local space, and an empty rectangle would
    // give cells of size 0 to divide by below. Both count as a miss.
    if (!inverse.Invert() || !(m_localRect.GetWidth() > 0) || !(m_localRect.GetHeight() > 0))
        return false;
    const math::vector2 cell(m_localRect.GetWidth() / static_cast<float>(m_mask->width),
                             m_localRect.GetHeight() / static_cast<float>(m_mask->height));
    const math::vector2 place = point.Transform(inverse) - m_localRect.GetMin();
    const auto isSolid = [this](int column, int row) {
        // Cells are stored row by row: with a width of 4, column 1 of row 2 is cell 2 * 4 + 1 = 9.
        return m_mask->cells[static_cast<std::size_t>(row) * static_cast<std::size_t>(m_mask->width) +
                             static_cast<std::size_t>(column)] != 0;
    };
    if (radius <= 0) {
        // With cells 2 wide, a place.x of 5 gives 2.5 and so column 2. The cast drops the fraction
        // towards 0, so values between -1 and 0 also use the first cell. The limits are checked
        // before the casts, which keeps the index inside the mask.
        const float column = place.x / cell.x;
        const float row = place.y / cell.y;
        return column > -1 && column < static_cast<float>(m_mask->width) && row > -1 &&
               row < static_cast<float>(m_mask->height) &&
               isSolid(static_cast<int>(column), static_cast<int>(row));
    }

    // Half of width plus height is never less than half the diagonal, so the circle covers the
    // whole cell. A cell of 1 by 1 gets radius 1, while its corners are about 0.71 from the
    // centre.
    const float cellRadius = (cell.x + cell.y) / 2;
    const float reach = radius + cellRadius;
    // Gives the first and last cell that the circle can reach on one axis, with a spare cell on
    // each side. For middle 10, reach 3, size 2 and 8 cells, 2.5 and 7.5 become cells 2 and 7.
    // Clamping comes before the cast, so far-off values still fit an int. A circle beyond the edge
    // still gets an edge cell, which the overlap test then rejects.
    const auto range = [reach](float middle, float size, int count) {
        const float last = static_cast<float>(count - 1);
        return std::pair(static_cast<int>(std::clamp((middle - reach) / size - 1, 0.0f, last)),
                         static_cast<int>(std::clamp((middle + reach) / size + 1, 0.0f, last)));
    };
    const auto [firstRow, lastRow] = range(place.y, cell.y, m_mask->height);
    const auto [firstColumn, lastColumn] = range(place.x, cell.x, m_mask->width);
    for (int row = firstRow; row <= lastRow; ++row) {
        for (int column = firstColumn; column <= lastColumn; ++column) {
            const math::vector2 centre((static_cast<float>(column) + 0.5f) * cell.x,
                                       (static_cast<float>(row) + 0.5f) * cell.y);
            if (isSolid(column, row) && math::CirclesOverlap(centre, cellRadius, place, radius))
                return true;
        }
    }
    return false;
}

bool Model::Intersects(Model& other)
{
    const math::rect& box = GetWorldRect();
    const math::rect& otherBox = other.GetWorldRect();
    if (m_zones.empty())
        return box.Intersects(otherBox);
    return std::any_of(m_zones.begin(), m_zones.end(), [&](const math::PointSet& zone) {
        if (other.m_zones.empty())
            return zone.IntersectsRect(otherBox);
        return std::any_of(other.m_zones.begin(), other.m_zones.end(),
                           [&](const math::PointSet& otherZone) { return zone.Intersects(otherZone); });
    });
}

bool Model::LoadMask(Model* other)
{
    // The old mask goes first, so after a failure the model has none and is tested by its
    // rectangle or zones alone.
    m_mask.reset();
    DebugOutput(m_description ? ("Loading/creating mask: " + m_description->name).c_str()
                              : "Loading/creating mask: Invalid model name!\n");
    const Sprite* source = (other ? other : this)->GetSprite(0);
    if (!source || !m_description)
        return false;
    if (!m_description->name.empty() && ReadMask(GetMaskPath(m_description->name)))
        return true;
    DebugOutput("; try to generate: ");
    if (!GenerateMask(*source)) {
        DebugOutput("invalid texture\n");
        return false;
    }
    // HitMaskAt spreads the cells over the local rectangle, so a mask made from the other model's
    // picture needs that model's rectangle.
    if (other)
        SetLocalRect(other->m_localRect.GetMin(), other->m_localRect.GetMax());
    DebugOutput("ok\n");
    return true;
}

bool Model::ReadMask(const std::string& path)
{
    const FileBuffer bytes(path);
    if (!bytes.IsValid())
        return false;
    DebugOutput("; try to load: ");
    ByteReader reader(bytes.GetData(), bytes.GetSize());
    const std::uint32_t tag = reader.ReadLittle32();
    // The inner read takes the length, so the tag must already have been read. The body holds
    // width, height and one byte per cell: a mask of 3 by 2 has a length of 4 + 6 = 10.
    ByteReader body(reader.ReadBytes(reader.ReadLittle32()));
    HitMask mask;
    mask.width = body.ReadLittle16();
    mask.height = body.ReadLittle16();
    const auto cells =
        body.ReadBytes(static_cast<std::size_t>(mask.width) * static_cast<std::size_t>(mask.height));
    // A width or height of 0 leaves no cells, and leftover bytes mean that the length doesn't
    // match the size. m_mask is only set after this check.
    if (tag != MASK_TAG || cells.empty() || body.GetLeft() != 0) {
        DebugOutput("fail.");
        return false;
    }
    mask.cells.assign(cells.begin(), cells.end());
    m_mask = std::make_unique<HitMask>(std::move(mask));
    DebugOutput("ok\n");
    return true;
}

bool Model::GenerateMask(const Sprite& source)
{
    const math::vector2 textureSize = Gfx::Instance().GetTextureSize(source.GetTexture());
    math::rect part;
    source.GetTextureRect(part);
    const int left = static_cast<int>(std::clamp(part.left, 0.0f, std::max(textureSize.x, 0.0f)));
    const int top = static_cast<int>(std::clamp(part.top, 0.0f, std::max(textureSize.y, 0.0f)));
    HitMask mask;
    // Cuts the part off at the texture's edge: if it starts at 200 and is 100 wide in a texture of
    // 256, 56 columns remain. A part that starts at the edge leaves 0, and the texture isn't
    // locked at all.
    mask.width = static_cast<int>(std::min(part.GetWidth(), textureSize.x - static_cast<float>(left)));
    mask.height = static_cast<int>(std::min(part.GetHeight(), textureSize.y - static_cast<float>(top)));
    int pitch = 0;
    const std::uint32_t* pixels =
        mask.width > 0 && mask.height > 0 ? Gfx::Instance().LockTexture(source.GetTexture(), pitch) : nullptr;
    if (!pixels)
        return false;

    // If the picture is mirrored, mirror the mask, too.
    const SpriteQuad& quad = source.GetQuad();
    const bool flipX = quad.vertex[0].u > quad.vertex[3].u;
    const bool flipY = quad.vertex[0].v > quad.vertex[3].v;
    // The pitch counts bytes and may include padding, so rows are stepped by it and not by the
    // mask's width.
    const std::size_t rowLength = static_cast<std::size_t>(pitch) / sizeof *pixels;
    mask.cells.reserve(static_cast<std::size_t>(mask.width) * static_cast<std::size_t>(mask.height));
    for (int y = 0; y < mask.height; ++y) {
        const int row = top + (flipY ? mask.height - 1 - y : y);
        const std::uint32_t* texels = pixels + static_cast<std::size_t>(row) * rowLength + left;
        for (int x = 0; x < mask.width; ++x)
            mask.cells.push_back(texels[flipX ? mask.width - 1 - x : x] >> 24 ? 255 : 0);
    }
    Gfx::Instance().UnlockTexture(source.GetTexture());
    m_mask = std::make_unique<HitMask>(std::move(mask));
    return true;
}

bool Model::SaveMask(Model* other, const char* path)
{
    const bool loaded = LoadMask(other);
    // Takes the mask out of the model on every path, so the model has no mask afterwards. It is
    // null if loading failed, which is why `loaded` is checked first below.
    const std::unique_ptr<HitMask> mask = std::move(m_mask);
    if (!loaded || mask->width > LARGEST_MASK || mask->height > LARGEST_MASK)
        return false;
    const std::uint32_t head[2] = {MASK_TAG, static_cast<std::uint32_t>(4 + mask->cells.size())};
    const std::uint16_t size[2] = {static_cast<std::uint16_t>(mask->width),
                                   static_cast<std::uint16_t>(mask->height)};
    std::vector<unsigned char> bytes(sizeof head + sizeof size);
    std::memcpy(bytes.data(), head, sizeof head);
    std::memcpy(bytes.data() + sizeof head, size, sizeof size);
    bytes.insert(bytes.end(), mask->cells.begin(), mask->cells.end());
    return System::ReplaceFile(path ? path : GetMaskPath(m_description->name), bytes.data(), bytes.size());
}
