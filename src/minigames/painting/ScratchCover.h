#pragma once

#include "core/math/matrix3.h"

#include <cstdint>
#include <memory>
#include <vector>

class Model;

// A picture that the player scratches away with a brush. The brush changes a copy of the picture. So other
// models with the same picture stay whole, and the cover is whole again on the next visit.
class ScratchCover
{
public:
    // Uses the first sprites of `cover`, `background` and `brush`. `background` is the picture under the
    // cover. Only pixels inside `zone` count as progress. Returns null if the pixels of a sprite can't be
    // read, for example without graphics.
    static std::unique_ptr<ScratchCover> Create(Model& cover, Model& background, Model& brush, Model& zone);

    // Returns the pixel of the cover that lies at this point on the screen.
    math::vector2 ToPixels(math::vector2 point) const;
    // A distance, in pixels, at which two touches of the brush still form an unbroken line.
    float GetStride() const;
    // Touches the cover with the brush, whose middle lies at this pixel. Subtracts the brush's alpha from the
    // alpha of all removable pixels under the brush.
    void Scratch(math::vector2 pixel);

    // GetTotal returns how many pixels inside the zone the player can scratch away. GetCleared returns how
    // many of them are gone.
    int GetTotal() const { return m_total; }
    int GetCleared() const { return m_cleared; }

private:
    // The pixels of a sprite as the player sees them: if the sprite is mirrored, so are the pixels. The rows
    // go from top to bottom.
    struct Picture {
        explicit Picture(Model& model);
        // GetMatrix converts from pixels to the screen, and GetInverse from the screen to pixels.
        math::matrix3 GetMatrix() const;
        math::matrix3 GetInverse() const;
        // 0 outside the picture.
        std::uint32_t GetPixelAt(math::vector2 point) const;
        std::size_t IndexOf(int x, int y) const { return static_cast<std::size_t>(y * width + x); }

        Model* node;
        int width = 0;
        int height = 0;
        std::vector<std::uint32_t> pixels;
    };
    enum class PixelRole : std::uint8_t { Fixed, Removable, Counted };

    ScratchCover(Model& cover, Model& brush) : m_cover(cover), m_brush(brush) {}
    void SortPixels(const Picture& background, Model& zone);
    bool ShowCopy();

    Picture m_cover;
    Picture m_brush;
    std::vector<PixelRole> m_roles;
    // The texture with the copy that Scratch changes. Only the cover's sprite holds a reference to it.
    int m_texture = -1;
    int m_total = 0;
    int m_cleared = 0;
};
