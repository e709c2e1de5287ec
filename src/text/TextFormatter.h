#pragma once

#include "core/math/rect.h"
#include "render/SpriteQuad.h"

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

class gfxFont;

// The look of a text, and the box that contains it.
struct TextStyle {
    gfxFont* font = nullptr;
    std::uint32_t color = 0xFFFFFFFF;
    // Bits 0-1: 1 left, 3 centred, otherwise right. Bits 2-3: 4 top, 12 centred, otherwise bottom. In wrapped
    // texts, 0 in bits 2-3 also means top.
    int flags = 5;
    math::rect box;
    // The offset of the text in its box.
    math::vector2 position;
    // The scale of the glyphs; see GetGlyphScale.
    math::vector2 scale = {1.0f, 1.0f};
    // The page to show, counted from 0, if the text is divided into pages as high as its box. Otherwise -1.
    int page = -1;
};

// A text that is ready to be drawn. Each of the three lists has one entry per glyph.
struct TextGlyphs {
    std::vector<math::rect> rects;
    std::vector<SpriteQuad> quads;
    std::vector<std::uint32_t> colors;
    int lastPage = 0;

    int GetCount() const { return static_cast<int>(rects.size()); }
};

// Converts texts to glyphs. Some formatters read tags in the text:
//
// - "%cFF00FF00%" sets the colour. Its digits must be in upper case.
// - "%px5%" and "%py5%" shift the following text to the right and down.
// - "%uc%", "%ux%" and "%uy%" reset the colour and the two shifts, and "%ua%" resets all three.
// - "%%" is a percent sign.
class TextFormatter
{
public:
    virtual ~TextFormatter() = default;
    virtual int GetType() const = 0;

    virtual TextGlyphs SetTextW(std::u16string_view text, const TextStyle& style) const = 0;
    // An 8-bit text is always one line without tags.
    TextGlyphs SetText(std::string_view text, const TextStyle& style) const;
};

// Creates a formatter of this type. 1: one line. 2: several lines. 3: several lines with tags. 4: like 3, but
// wraps the text inside its box by the rules of the language, and can divide it into pages. 5: shows only
// 8-bit texts. Returns null for other types.
std::unique_ptr<TextFormatter> CreateTextFormatter(int type);

// Returns the scale for the glyphs of a text. `world` is the matrix of the text's node, or null. If the fonts
// were made for about the current size of the screen, the glyphs keep their original size, whatever the scale
// of the node.
math::vector2 GetGlyphScale(const math::matrix3* world);
