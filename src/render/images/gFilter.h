#pragma once

#include <cstdint>

class TexturePixels;

// Blurs pictures. The strength doesn't affect the speed. Blur works on any thread, because it only uses the
// given pixels and the log.
class gFilter
{
public:
    // From 0 (no blur) to 16.
    explicit gFilter(int strength);
    virtual ~gFilter() = default;

    // Also makes the picture opaque.
    void Blur(std::uint32_t* pixels, int width, int height) const;
    void BlurView(TexturePixels& view) const;
    void BlurTexture(int texture) const; // nothing calls it

private:
    void FilterRow(std::uint32_t* row, int count) const;

    int m_strength;
};
