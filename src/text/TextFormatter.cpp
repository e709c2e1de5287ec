/*
 * Turns a string into glyph rectangles, textured quads and colours. A formatter first converts the
 * string to characters that carry their own colour and offset, then splits them into lines or
 * segments. These are spans into the character array, so the array must stay alive and unchanged
 * until the glyphs are placed. Measuring and placing share GetAdvance, so that widths and pen
 * steps agree. PlaceLines aligns unwrapped lines while it places them; wrapped text is laid out
 * from zero, then aligned, and divided into pages last.
 */
#include "text/TextFormatter.h"

#include "core/IApplication.h"
#include "core/RunSettings.h"
#include "core/StringUtils.h"
#include "loading/IElementLoad.h"
#include "loading/ParseNumber.h"
#include "render/Gfx.h"
#include "text/LocalizedText.h"
#include "text/gfxFont.h"

#include <algorithm>
#include <cmath>
#include <span>
#include <string>

namespace {
// The two bits of a pair together mean centred, and the same value serves as the mask for the
// pair. For example, the default flags 5 are LEFT and TOP.
enum { LEFT = 1, RIGHT_AND_LEFT = 3, TOP = 4, BOTTOM = 8, BOTTOM_AND_TOP = 12 };

// --- Characters, each with its own colour and offset ---

struct Look {
    std::uint32_t color;
    math::vector2 offset;
};
struct Character {
    char16_t code;
    Look look;
};
using Characters = std::vector<Character>;
using Line = std::span<const Character>;

// Control characters such as line breaks take no width and get no glyph. A space counts as
// visible: it gets a glyph like a letter.
bool IsVisible(char16_t code)
{
    return code >= ' ';
}

Characters MakePlain(std::u16string_view text, const TextStyle& style)
{
    Characters characters;
    characters.reserve(text.size());
    for (const char16_t code : text)
        characters.push_back({code, {style.color, {}}});
    return characters;
}

// Changes the look of the characters after a tag. `tag` is the text after the tag's first '%'.
void ApplyTag(const std::string& tag, const TextStyle& style, Look& look)
{
    const char kind = tag[0];
    const char part = tag.size() > 1 ? tag[1] : '\0';
    if (kind == 'c')
        look.color = ParseColor(tag.c_str() + 1);
    else if (kind == 'p' && part == 'x')
        ParseNumber(tag.c_str() + 2, look.offset.x);
    else if (kind == 'p' && part == 'y')
        ParseNumber(tag.c_str() + 2, look.offset.y);
    // The tags "uc", "ux" and "uy" each match one of the conditions below, and "ua" matches all
    // three.
    if (kind != 'u')
        return;
    if (part == 'a' || part == 'c')
        look.color = style.color;
    if (part == 'a' || part == 'x')
        look.offset.x = 0;
    if (part == 'a' || part == 'y')
        look.offset.y = 0;
}

// Removes the tags from the text, and applies them to the characters.
Characters ReadTags(std::u16string_view text, const TextStyle& style)
{
    Characters characters;
    characters.reserve(text.size());
    Look look{style.color, {}};
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (text[i] != '%') {
            characters.push_back({text[i], look});
            continue;
        }
        // The letters f, i and s also end a tag. If a tag has no end, its '%' is an ordinary character.
        const std::size_t end = text.find_first_of(u"%fis", i + 1);
        if (end == text.npos || end == i + 1)
            characters.push_back({'%', look});
        if (end == text.npos)
            continue;
        // This is why the digits of a colour must be in upper case: "%cff0000ff%" would end at its
        // first f, and the characters after it would be shown as text.
        if (end > i + 1) {
            const std::size_t length = std::min(text.find('%', i + 1), text.size()) - i - 1;
            ApplyTag(WideToNarrow(std::u16string(text.substr(i + 1, length))), style, look);
        }
        // Continue behind the character that ended the tag. For "%%", this skips the second '%',
        // so one percent sign remains.
        i = end;
    }
    return characters;
}

// --- Measures ---

// The size of the box that replaces a character missing from the font.
constexpr float BOX_SPACE = 2;
constexpr float BOX_WIDTH = 6;
constexpr float BOX_HEIGHT = 10;
// The advance is the space of 2 before the box, its width of 6, and another 2 behind it.
constexpr float BOX_ADVANCE = 10;

// A character without a letter takes the advance of the replacement box, so the text after it
// doesn't overlap the box. At a horizontal scale of 2, it takes 20.
float GetAdvance(char16_t code, const TextStyle& style)
{
    const FontLetter* letter = style.font ? style.font->FindLetter(code) : nullptr;
    return (letter ? static_cast<float>(letter->GetAdvance()) : BOX_ADVANCE) * style.scale.x;
}

// Adds up the advances only. The shifts from "%px" tags don't count, so they change neither the
// alignment nor the wrapping.
float GetWidth(Line line, const TextStyle& style)
{
    float width = 0;
    for (const Character& character : line) {
        if (IsVisible(character.code))
            width += GetAdvance(character.code, style);
    }
    return width;
}

float GetLineHeight(const TextStyle& style)
{
    return (style.font ? static_cast<float>(style.font->GetLineHeight()) : BOX_HEIGHT) * style.scale.y;
}

// --- Glyphs ---

void PlaceLine(Line line, math::vector2 pen, const TextStyle& style, TextGlyphs& glyphs)
{
    for (const auto& [code, look] : line) {
        if (!IsVisible(code))
            continue;
        const FontLetter* letter = style.font ? style.font->FindLetter(code) : nullptr;
        const float space = letter ? static_cast<float>(letter->a) : BOX_SPACE;
        const math::vector2 size =
            letter ? math::vector2(letter->w, letter->h) : math::vector2(BOX_WIDTH, BOX_HEIGHT);
        // The tag's offset moves the glyph but not the pen, so a shift doesn't add up from glyph
        // to glyph. It isn't multiplied by the glyph scale either.
        const math::vector2 corner = pen + math::vector2(space * style.scale.x, 0.0f) + look.offset;
        glyphs.rects.emplace_back(corner,
                                  corner + math::vector2(size.x * style.scale.x, size.y * style.scale.y));
        SpriteQuad& quad = glyphs.quads.emplace_back();
        quad.SetUV(0, 0, 0, 0);
        if (letter) {
            quad.texture = style.font->GetTexture();
            quad.SetUV(letter->u0, letter->v0, letter->u1, letter->v1);
        }
        glyphs.colors.push_back(look.color);
        pen.x += GetAdvance(code, style);
    }
}

// An empty line between two breaks is kept, but a break at the very end adds no line: "a\n\nb"
// gives "a", "" and "b", while "a\n" gives only "a". An empty text has no lines.
std::vector<Line> SplitLines(Line text)
{
    std::vector<Line> lines;
    while (!text.empty()) {
        const auto end = std::ranges::find(text, u'\n', &Character::code);
        const auto length = static_cast<std::size_t>(end - text.begin());
        lines.push_back(text.first(length));
        // Skip the line break too. The last line may have none, and then length + 1 would lie
        // beyond the end of the span.
        text = text.subspan(std::min(length + 1, text.size()));
    }
    return lines;
}

TextGlyphs PlaceLines(const std::vector<Line>& lines, const TextStyle& style)
{
    TextGlyphs glyphs;
    const math::rect& box = style.box;
    const float lineHeight = GetLineHeight(style);
    const float height = lineHeight * static_cast<float>(lines.size());
    math::vector2 pen;
    switch (style.flags & BOTTOM_AND_TOP) {
    case BOTTOM_AND_TOP:
        // Rounding half the height towards zero keeps the shift from the centre whole: a height of
        // 25 moves the text up by 12, not 12.5. The horizontal centring below does the same.
        pen.y = box.GetCenter().y - std::trunc(height * 0.5f);
        break;
    case TOP:
        pen.y = box.top;
        break;
    default:
        pen.y = box.bottom - height;
        break;
    }
    for (const Line& line : lines) {
        const float width = GetWidth(line, style);
        switch (style.flags & RIGHT_AND_LEFT) {
        case RIGHT_AND_LEFT:
            pen.x = box.GetCenter().x - std::trunc(width * 0.5f);
            break;
        case LEFT:
            pen.x = box.left;
            break;
        default:
            pen.x = box.right - std::trunc(width);
            break;
        }
        // The position is added after the alignment, so it moves the finished text without
        // affecting where lines are aligned.
        PlaceLine(line, pen + style.position, style, glyphs);
        pen.y += lineHeight;
    }
    return glyphs;
}

class SimpleWChar : public TextFormatter
{
public:
    int GetType() const override { return 1; }
    TextGlyphs SetTextW(std::u16string_view text, const TextStyle& style) const override
    {
        const Characters characters = MakePlain(text, style);
        // The whole text is one line, even if it contains line breaks. They are invisible and get
        // skipped, so "a\nb" appears as "ab".
        return PlaceLines({characters}, style);
    }
};

class MultiWChar : public TextFormatter
{
public:
    int GetType() const override { return 2; }
    TextGlyphs SetTextW(std::u16string_view text, const TextStyle& style) const override
    {
        const Characters characters = MakePlain(text, style);
        return PlaceLines(SplitLines(characters), style);
    }
};

class MultiTagWChar : public TextFormatter
{
public:
    int GetType() const override { return 3; }
    TextGlyphs SetTextW(std::u16string_view text, const TextStyle& style) const override
    {
        const Characters characters = ReadTags(text, style);
        return PlaceLines(SplitLines(characters), style);
    }
};

// --- Texts wrapped inside their box ---

// A part of the text that stays on one line: a word or, in a language without spaces between words, the whole
// line.
struct Segment {
    Line text;
    // A break has no text of its own. It makes FlowSegments end the line, and is skipped when the
    // glyphs are placed.
    bool isBreak = false;
    math::vector2 origin = {};
};

// The marks are the characters of one localized text. If its key is missing, no character counts
// as a mark, and lines may then begin with any character. Only a pointer to the text is kept, so
// an object of this class must not outlive that text.
class Punctuation
{
public:
    explicit Punctuation(const char* key) : m_characters(FindLocalizedText(key)) {}
    bool Contains(const Character& character) const
    {
        return m_characters && m_characters->find(character.code) != std::u16string::npos;
    }

private:
    const std::u16string* m_characters;
};

// SetTextW fixes the order of the steps: read tags, drop characters, split, flow, divide into
// pages. A derived class changes the rules of a language by overriding IsDropped and
// SplitSegments.
class MultiTagWCharExpand : public TextFormatter
{
public:
    int GetType() const override { return 4; }
    TextGlyphs SetTextW(std::u16string_view text, const TextStyle& style) const override
    {
        Characters characters = ReadTags(text, style);
        // This must happen before the split, because the segments point into `characters`, and
        // erasing moves its elements.
        std::erase_if(characters,
                      [&](const Character& character) { return IsDropped(character.code, style); });
        std::vector<Segment> segments = SplitSegments(characters, style);
        FlowSegments(segments, style);

        TextGlyphs glyphs;
        float pageStart = style.box.top;
        for (const Segment& segment : segments) {
            if (segment.isBreak)
                continue;
            // Start a new page if the line doesn't fit. If a line is higher than the box, each page has one
            // line.
            const float y = segment.origin.y;
            if (style.page >= 0 && y > pageStart &&
                y + GetLineHeight(style) - pageStart > style.box.GetHeight()) {
                // The other words of this line have the same y, which now equals pageStart, so
                // they stay on the new page. Blank lines between the two pages vanish, because a
                // page begins at a word.
                ++glyphs.lastPage;
                pageStart = y;
            }
            const math::vector2 origin = segment.origin - math::vector2(0.0f, pageStart - style.box.top);
            // The pages that aren't shown are still counted, so lastPage is correct whichever page
            // was asked for. With page -1, nothing is divided and lastPage stays 0.
            if (style.page < 0 || style.page == glyphs.lastPage)
                PlaceLine(segment.text, origin + style.position, style, glyphs);
        }
        return glyphs;
    }

protected:
    virtual bool IsDropped(char16_t code, const TextStyle&) const { return !IsVisible(code) && code != '\n'; }

    // Splits the text into words. A space in front of a punctuation mark doesn't split it, because the mark
    // must not begin a line.
    virtual std::vector<Segment> SplitSegments(Line text, const TextStyle&) const
    {
        const Punctuation punctuation("ID_PUNCTUATION");
        std::vector<Segment> segments;
        std::size_t first = 0;
        for (std::size_t i = 0; i < text.size(); ++i) {
            const char16_t code = text[i].code;
            const bool isLast = i + 1 == text.size();
            // If "!" is a mark, "Hello !" stays one segment, including its space. The test i >
            // first limits this to a space that follows a word; a space at the start of a segment
            // is dropped.
            const bool staysWithNext = i > first && !isLast && punctuation.Contains(text[i + 1]);
            if (code != '\n' && (code != ' ' || staysWithNext))
                continue;
            AddSegment(text.subspan(first, i - first), segments);
            if (code == '\n')
                segments.push_back({{}, true});
            first = i + 1;
        }
        AddSegment(text.subspan(first), segments);
        return segments;
    }

    // Several spaces in a row produce empty parts, which are ignored here. FlowSegments then puts
    // a single space between the words.
    static void AddSegment(Line text, std::vector<Segment>& segments)
    {
        if (!text.empty())
            segments.push_back({text});
    }

private:
    // Calculates the origin of every segment.
    static void FlowSegments(std::vector<Segment>& segments, const TextStyle& style)
    {
        const float boxWidth = style.box.GetWidth();
        const float lineHeight = GetLineHeight(style);
        const float space = GetAdvance(' ', style);
        float x = 0;
        float y = 0;
        std::size_t first = 0;
        // Ends the line that consists of the segments from `first` up to, but not including,
        // `end`. Each word has added a space behind it, so the last one is taken off: words of 30
        // and 20 with a space of 5 bring x to 60, but the line is 55 wide.
        const auto endLine = [&](std::size_t end) {
            AlignLine(std::span(segments).subspan(first, end - first), x > 0 ? x - space : 0, style);
            first = end;
            x = 0;
            y += lineHeight;
        };
        for (std::size_t i = 0; i < segments.size(); ++i) {
            Segment& segment = segments[i];
            if (segment.isBreak) {
                endLine(i);
                continue;
            }
            const float width = GetWidth(segment.text, style);
            // Start a new line for a word that doesn't fit. At the start of a line, place even a word that is
            // wider than the box.
            if (x > 0 && x + width >= boxWidth)
                endLine(i);
            segment.origin = {x, y};
            x += width + space;
        }
        // The last line has no break behind it, so end it here. This also makes y the height of
        // the whole text. A break at the end of the text therefore adds an empty line to the
        // height, unlike in SplitLines.
        endLine(segments.size());
        AlignText(segments, y, style);
    }

    static void AlignLine(std::span<Segment> line, float width, const TextStyle& style)
    {
        // This is negative for a word wider than the box. If the line is aligned right, such a
        // word sticks out on the left; if centred, on both sides.
        const float rest = style.box.GetWidth() - width;
        const int align = style.flags & RIGHT_AND_LEFT;
        const float shift = align == LEFT ? 0 : align == RIGHT_AND_LEFT ? std::trunc(rest * 0.5f) : rest;
        for (Segment& segment : line)
            segment.origin.x += shift;
    }

    // Moves the segments from coordinates that start at zero into the box. It needs the total
    // height, so it can run only after all lines have been ended.
    static void AlignText(std::span<Segment> segments, float height, const TextStyle& style)
    {
        math::vector2 shift = style.box.GetMin();
        const float rest = style.box.GetHeight() - height;
        // A text that needs several pages always begins at the top.
        const int align = style.page >= 0 && rest < 0 ? 0 : style.flags & BOTTOM_AND_TOP;
        if (align == BOTTOM_AND_TOP)
            shift.y += std::trunc(rest * 0.5f) + GetHalfSpacing(style);
        else if (align == BOTTOM)
            shift.y += rest;
        for (Segment& segment : segments)
            segment.origin += shift;
    }

    static float GetHalfSpacing(const TextStyle& style)
    {
        return style.font ? std::trunc(static_cast<float>(style.font->GetHalfSpacing()) * style.scale.y) : 0;
    }
};

// Wraps texts of languages without spaces between words. A line can end after any character, but should not
// begin with a punctuation mark.
class MultiTagWCharExpandJP : public MultiTagWCharExpand
{
protected:
    // Characters missing from the font are removed instead of being replaced by a box. Without a
    // font, only the line breaks remain, so nothing is drawn.
    bool IsDropped(char16_t code, const TextStyle& style) const override
    {
        return code != '\n' && (!IsVisible(code) || !style.font || !style.font->FindLetter(code));
    }

    std::vector<Segment> SplitSegments(Line text, const TextStyle& style) const override
    {
        const Punctuation punctuation("ID_JAPAN_PUNCTUATION");
        std::vector<Segment> segments;
        std::size_t first = 0;
        float x = 0;
        for (std::size_t i = 0; i < text.size(); ++i) {
            if (text[i].code == '\n') {
                AddSegment(text.subspan(first, i - first), segments);
                segments.push_back({{}, true});
                first = i + 1;
                x = 0;
                continue;
            }
            x += GetAdvance(text[i].code, style);
            // A line takes at least one character, even one that is wider than the box. Otherwise,
            // the split would make no progress.
            if (x <= style.box.GetWidth() || i == first)
                continue;
            // Example with room for four equally wide characters and "." as a mark: in "ABCD.",
            // the mark at 4 doesn't fit, so `end` moves from 4 to 3. The lines are "ABC" and "D.".
            std::size_t end = i;
            // A punctuation mark moves to the next line together with the character before it. If that
            // character is also a mark, one more character moves with them.
            if (punctuation.Contains(text[i]))
                --end;
            // The test end < i is true only if the step above has moved a mark. If `end` has
            // reached `first`, there is nothing left to move; the empty part is ignored, and the
            // line grows beyond the box.
            if (end < i && end > first && punctuation.Contains(text[end]))
                --end;
            AddSegment(text.subspan(first, end - first), segments);
            first = end;
            // The characters from `end` to i already belong to the new line, so its width starts
            // with them and not with 0.
            x = GetWidth(text.subspan(first, i + 1 - first), style);
        }
        AddSegment(text.subspan(first), segments);
        return segments;
    }
};

// Produces no glyphs for 16-bit texts. SetText still works, because it isn't virtual and uses a
// SimpleWChar of its own.
class MultiTagWCharExpandZone : public MultiTagWCharExpand
{
public:
    int GetType() const override { return 5; }
    TextGlyphs SetTextW(std::u16string_view, const TextStyle&) const override { return {}; }
};
} // namespace

TextGlyphs TextFormatter::SetText(std::string_view text, const TextStyle& style) const
{
    std::u16string wide;
    // The sign is extended, so the byte 0xE9 becomes 0xFFE9. gfxFont::FindLetterByChar converts in
    // the same way, so both look for the same letter.
    for (const char character : text)
        wide += static_cast<char16_t>(static_cast<signed char>(character));
    return SimpleWChar().SetTextW(wide, style);
}

std::unique_ptr<TextFormatter> CreateTextFormatter(int type)
{
    switch (type) {
    case 1:
        return std::make_unique<SimpleWChar>();
    case 2:
        return std::make_unique<MultiWChar>();
    case 3:
        return std::make_unique<MultiTagWChar>();
    case 4: {
        // The language is read when the formatter is created. After a change of language, an
        // existing formatter keeps its old wrapping rules.
        const std::string& language = GetRunSettings().language;
        for (const char* wordless : {"JP", "JA", "ZH-HANS"}) {
            if (CompareNoCase(language.c_str(), wordless) == 0)
                return std::make_unique<MultiTagWCharExpandJP>();
        }
        return std::make_unique<MultiTagWCharExpand>();
    }
    case 5:
        return std::make_unique<MultiTagWCharExpandZone>();
    default:
        return nullptr;
    }
}

math::vector2 GetGlyphScale(const math::matrix3* world)
{
    // Ignore the tiny scale of a panel that has only begun to open. Otherwise, its glyphs would be gigantic
    // once it is open.
    constexpr float OPEN = 0.1f;
    // The limit also prevents a division by zero. A length of 0.5 gives 2, but 0.1 or less gives
    // 1.
    const auto invert = [](float length) { return length > OPEN ? 1 / length : 1.0f; };
    const float resolution = Gfx::Instance().GetFontResolution();
    if (resolution == 0)
        return {1.0f, 1.0f};
    const math::vector2 view = Gfx::Instance().GetViewScale();
    const float textScale = IApplication::Current() ? IApplication::Current()->GetTextScale() : 1;
    // A match of 1 means that the fonts fit the screen exactly. With a resolution and a view scale
    // of 2, the glyphs get the scale 0.5, which the view turns back into 1. With a resolution of
    // 1, the match is 2, and the glyphs are scaled by 1 / 1 and enlarged by the view.
    const float match = view.y / resolution * textScale;
    // If the fonts were made for another size of the screen, scale the glyphs like pictures. Otherwise, show
    // each pixel of a glyph as one pixel of the screen.
    if (match <= 0.99f || match >= 1.2f)
        return {1 / resolution, 1 / resolution};
    math::vector2 scale = {invert(view.x), invert(view.y)};
    if (world) {
        // These lengths are the node's scale on each axis, even if the node is rotated. Dividing
        // by them cancels it out.
        scale.x *= invert(std::hypot(world->m[0], world->m[1]));
        scale.y *= invert(std::hypot(world->m[3], world->m[4]));
    }
    return scale;
}
