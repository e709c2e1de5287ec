#pragma once

#include "core/math/rect.h"
#include "render/SpriteQuad.h"

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

class gfxFont;

// How a text is to look, and the box that it stands in.
struct TextStyle {
    gfxFont* font = nullptr;
    std::uint32_t color = 0xFFFFFFFF;
    // Bits 0-1: 1 left, 3 centred, else right. Bits 2-3: 4 top, 12 centred, else bottom, where wrapped texts
    // take 0 for top too.
    int flags = 5;
    math::rect box;
    // Of the text in its box.
    math::vector2 position;
    // Of the glyphs; see GetGlyphScale.
    math::vector2 scale = {1.0f, 1.0f};
    // The page to show of a text that is cut into pages as high as its box; -1: it isn't.
    int page = -1;
};

// A text ready to be drawn, one entry for each glyph in all three lists.
struct TextGlyphs {
    std::vector<math::rect> rects;
    std::vector<SpriteQuad> quads;
    std::vector<std::uint32_t> colors;
    int lastPage = 0;

    int GetCount() const { return static_cast<int>(rects.size()); }
};

// Turns texts into glyphs. In texts with tags "%cFF00FF00%" sets the colour, "%px5%" and "%py5%" shift what
// follows, "%uc%", "%ux%", "%uy%" and "%ua%" take one or all of these back, and "%%" is a percent sign.
class TextFormatter
{
public:
    virtual ~TextFormatter() = default;
    virtual int GetType() const = 0;

    virtual TextGlyphs SetTextW(std::u16string_view text, const TextStyle& style) const = 0;
    // An 8-bit text is always one plain line.
    TextGlyphs SetText(std::string_view text, const TextStyle& style) const;
};

// 1: one line. 2: lines. 3: lines with tags. 4: with tags, wrapped inside the box as the language wants it,
// and pages. 5: as 4, but shows no wide texts. Null for other types.
std::unique_ptr<TextFormatter> CreateTextFormatter(int type);

// The scale that shows glyphs in their own size on the screen, whatever the scale of the node that they hang
// on.
math::vector2 GetGlyphScale(const math::matrix3* world);
