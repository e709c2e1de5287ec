#pragma once

#include <cstdint>

class TexturePixels;

// Blurs pictures, at a cost that doesn't grow with the strength. It touches nothing but the pixels given and
// the log, so that a thread may blur pixels of its own.
class gFilter
{
public:
    // Strength 0 (none) to 16.
    explicit gFilter(int strength);
    virtual ~gFilter() = default;

    // The picture is opaque afterwards.
    void Blur(std::uint32_t* pixels, int width, int height) const;
    void BlurView(TexturePixels& view) const;
    void BlurTexture(int texture) const; // nothing calls it

private:
    void FilterRow(std::uint32_t* row, int count) const;

    int m_strength;
};
