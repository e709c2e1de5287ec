#pragma once

#include "core/math/vector2.h"

#include <cstdint>

// A clipped view on the pixels of a texture, or of a frame inside it, for effects that read and paint them.
// The texture stays locked until Unlock or the end of the view.
class TexturePixels
{
public:
    TexturePixels() = default;
    explicit TexturePixels(int texture) { Lock(texture, nullptr); }
    ~TexturePixels() { Unlock(); }
    TexturePixels(const TexturePixels&) = delete;
    TexturePixels& operator=(const TexturePixels&) = delete;

    // With pixels given, the view uses those; of the texture it then only asks the size.
    void Lock(int texture, std::uint32_t* pixels);
    void Unlock();

    void SetOffset(int x, int y);
    void SetFrame(bool flipX, bool flipY, int width, int height);

    // Inside the frame; 0 outside the texture.
    std::uint32_t GetPixel(int x, int y) const;
    void SetPixel(std::uint32_t pixel, int x, int y);
    // Draws the frame of the other view over this one.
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
