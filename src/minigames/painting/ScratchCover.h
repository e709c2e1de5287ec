#pragma once

#include "core/math/matrix3.h"

#include <cstdint>
#include <memory>
#include <vector>

class Model;

// A picture that a brush wears away. It works on a copy of its own, so that nobody else, and no later visit,
// sees the holes.
class ScratchCover
{
public:
    // From the first sprites of the three pictures; null when one of them can't be read.
    static std::unique_ptr<ScratchCover> Create(Model& cover, Model& background, Model& brush, Model& zone);

    // From a point of the screen to the pixels of the cover.
    math::vector2 ToPixels(math::vector2 point) const;
    // Touches of the brush that lie no further apart leave one line.
    float GetStride() const;
    // Takes the brush's alpha from the cover's, with the middle of the brush at this pixel.
    void Scratch(math::vector2 pixel);

    // The pixels that count: those in the zone that hid something. And how many of them are gone.
    int GetTotal() const { return m_total; }
    int GetCleared() const { return m_cleared; }

private:
    // The pixels of a sprite as they are seen, rows from the top.
    struct Picture {
        explicit Picture(Model& model);
        // From its pixels to the screen, and back.
        math::matrix3 GetMatrix() const;
        math::matrix3 GetInverse() const;
        // 0 outside.
        std::uint32_t GetPixelAt(math::vector2 point) const;
        std::size_t IndexOf(int x, int y) const { return static_cast<std::size_t>(y * width + x); }

        Model* node;
        int width = 0;
        int height = 0;
        std::vector<std::uint32_t> pixels;
    };
    enum class Kind : std::uint8_t { Stays, Wears, Counts };

    ScratchCover(Model& cover, Model& brush) : m_cover(cover), m_brush(brush) {}
    void SortPixels(const Picture& background, Model& zone);
    bool ShowCopy();

    Picture m_cover;
    Picture m_brush;
    std::vector<Kind> m_kinds;
    // The cover's sprite holds it.
    int m_texture = -1;
    int m_total = 0;
    int m_cleared = 0;
};
