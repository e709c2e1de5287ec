/*
 * Gives access to the pixels of a texture, or to a buffer of the same size that the caller
 * provides. Lock sets the pixels and the size, and m_texture remembers a texture that Unlock has
 * to release. Positions are shifted by the offset, and GetPixel also applies the flips, while
 * SetPixel doesn't. Blend combines the two to draw one view over another.
 */
#include "render/images/TexturePixels.h"

#include "render/Gfx.h"
#include "render/images/Pixel.h"

#include <algorithm>

void TexturePixels::Lock(int texture, std::uint32_t* pixels)
{
    // Releases the previous texture first, since m_texture can remember only one.
    Unlock();
    const math::vector2 size = Gfx::Instance().GetTextureSize(texture);
    m_width = std::max(0, static_cast<int>(size.x));
    m_height = std::max(0, static_cast<int>(size.y));
    // m_texture stays -1 here, so Unlock leaves the caller's buffer alone. The buffer must have
    // room for the whole texture.
    if (pixels) {
        m_pixels = pixels;
        return;
    }
    int pitch = 0;
    m_pixels = Gfx::Instance().LockTexture(texture, pitch);
    if (m_pixels)
        m_texture = texture;
}

void TexturePixels::Unlock()
{
    // The destructor calls this too, possibly when Gfx no longer exists.
    if (m_texture != -1 && Gfx::IsAlive())
        Gfx::Instance().UnlockTexture(m_texture);
    m_texture = -1;
    m_pixels = nullptr;
}

void TexturePixels::SetOffset(int x, int y)
{
    m_offsetX = x;
    m_offsetY = y;
}

void TexturePixels::SetFrame(bool flipX, bool flipY, int width, int height)
{
    m_flipX = flipX;
    m_flipY = flipY;
    m_frameWidth = width;
    m_frameHeight = height;
}

std::uint32_t TexturePixels::GetPixel(int x, int y) const
{
    // When flipped, a position beyond the frame would land before the offset, perhaps in a
    // neighbouring frame.
    if ((m_flipX && x >= m_frameWidth) || (m_flipY && y >= m_frameHeight))
        return 0;
    // In a flipped frame of width 32, x 0 reads column 31, and x 31 reads column 0.
    const int column = m_offsetX + (m_flipX ? m_frameWidth - 1 - x : x);
    const int row = m_offsetY + (m_flipY ? m_frameHeight - 1 - y : y);
    if (!m_pixels || column < 0 || column >= m_width || row < 0 || row >= m_height)
        return 0;
    return m_pixels[static_cast<std::ptrdiff_t>(row) * m_width + column];
}

void TexturePixels::SetPixel(std::uint32_t pixel, int x, int y)
{
    const int column = m_offsetX + x;
    const int row = m_offsetY + y;
    if (m_pixels && column >= 0 && column < m_width && row >= 0 && row < m_height)
        m_pixels[static_cast<std::ptrdiff_t>(row) * m_width + column] = pixel;
}

void TexturePixels::Blend(const TexturePixels& source, int x, int y)
{
    for (int i = 0; i < source.m_frameHeight; ++i) {
        for (int j = 0; j < source.m_frameWidth; ++j) {
            const std::uint32_t above = source.GetPixel(j, i);
            // Needs no clipping: outside this texture, GetPixel returns 0 and SetPixel does
            // nothing.
            const std::uint32_t below = GetPixel(x + j, y + i);
            const float opacity = static_cast<float>(GetAlpha(above)) / 255;
            const float rest = 1 - opacity;
            // Multiplies what both pixels let through. Two alphas of 128 give about 0.752, which
            // is stored as 191. The colours are mixed by the upper opacity alone.
            const float alpha = 1 - rest * (1 - static_cast<float>(GetAlpha(below)) / 255);
            const auto mix = [&](int upper, int lower) { return LerpChannel(upper, lower, opacity); };
            SetPixel(PackPixel(static_cast<int>(255 * std::clamp(alpha, 0.0f, 1.0f)),
                               mix(GetRed(above), GetRed(below)), mix(GetGreen(above), GetGreen(below)),
                               mix(GetBlue(above), GetBlue(below))),
                     x + j, y + i);
        }
    }
}
