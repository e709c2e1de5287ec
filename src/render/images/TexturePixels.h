#pragma once

#include "core/math/vector2.h"

#include <cstdint>

// Reads and changes the pixels of a texture. SetOffset and SetFrame select the frame: the part of the texture
// that a sprite shows. The texture stays locked until Unlock or the destructor.
class TexturePixels
{
public:
    TexturePixels() = default;
    explicit TexturePixels(int texture) { Lock(texture, nullptr); }
    ~TexturePixels() { Unlock(); }
    TexturePixels(const TexturePixels&) = delete;
    TexturePixels& operator=(const TexturePixels&) = delete;

    // If `pixels` isn't null, uses them instead of the texture's own. The texture then only defines the size.
    void Lock(int texture, std::uint32_t* pixels);
    void Unlock();

    void SetOffset(int x, int y);
    void SetFrame(bool flipX, bool flipY, int width, int height);

    // The position is relative to the frame. Outside the texture, GetPixel returns 0, and SetPixel does
    // nothing.
    std::uint32_t GetPixel(int x, int y) const;
    void SetPixel(std::uint32_t pixel, int x, int y);
    // Draws the frame of `source` over this frame, at the position (x, y).
    void Blend(const TexturePixels& source, int x, int y);

    std::uint32_t* GetPixels() const { return m_pixels; }
    int GetWidth() const { return m_width; }
    int GetHeight() const { return m_height; }

private:
    int m_texture = -1;
    std::uint32_t* m_pixels = nullptr;
    int m_offsetX = 0;
    int m_offsetY = 0;
    int m_width = 0;
    int m_height = 0;
    int m_frameWidth = 1;
    int m_frameHeight = 1;
    bool m_flipX = false;
    bool m_flipY = false;
};
