/*
 * Turns the elements <Font> and <Letter> of a document into entries of FontTable and letters of a
 * gfxFont. FontTable loads a font's document with the gfxFont as its parent, and that is how
 * FontLoad finds the font to fill. Each <Letter> then hands its element to the FontLoad above it.
 * The attributes of <Font> must be read before the letters, which need the texture size and the
 * first code from it.
 */
#include "loading/IDocumentLoad.h"
#include "loading/IElementLoad.h"
#include "loading/NodeRegistrator.h"
#include "render/Gfx.h"
#include "text/FontTable.h"
#include "text/gfxFont.h"

namespace {
// Loads the element <Font>. In a list of fonts, the element contains the name and the file of a font. In a
// font's own document, it contains the font itself, with its letters.
class FontLoad : public ILoadable
{
public:
    void Load(ILoadable*, IElementLoad& element) override
    {
        const Attribute name("name", element);
        const Attribute file("file", element);
        if (name.AsString() && file.AsString())
            FontTable::Instance().AddFont(name.GetText(), file.GetText());
        else if (auto* font = dynamic_cast<gfxFont*>(element.GetDocument().GetParent()))
            ReadFont(*font, element);
    }

    void ReadLetter(IElementLoad& element)
    {
        const int x = Attribute("x", element).AsInt();
        const int y = Attribute("y", element).AsInt();
        FontLetter letter;
        letter.w = Attribute("w", element).AsInt();
        letter.h = Attribute("h", element).AsInt();
        letter.a = Attribute("a", element).AsInt();
        letter.c = Attribute("c", element).AsInt();
        const int id = Attribute("id", element).AsInt();
        // A letter without a size is left out before the counter below moves on, so it uses up no
        // code.
        if (!m_font || letter.w == 0 || letter.h == 0)
            return;
        // Converts pixels to fractions of the texture. With a width of 256, x = 64 and w = 32 give
        // u0 = 0.25 and u1 = 0.375.
        if (m_textureSize.x > 0 && m_textureSize.y > 0) {
            letter.u0 = static_cast<float>(x) / m_textureSize.x;
            letter.v0 = static_cast<float>(y) / m_textureSize.y;
            letter.u1 = static_cast<float>(x + letter.w) / m_textureSize.x;
            letter.v1 = static_cast<float>(y + letter.h) / m_textureSize.y;
        }
        // Without ids, letters are numbered in document order. If "first" is 20 in hexadecimal,
        // they get the codes 32, 33 and so on.
        const int code = m_lettersHaveIds ? id : m_nextCode++;
        m_font->AddLetter(static_cast<char16_t>(code), letter);
    }

private:
    void ReadFont(gfxFont& font, IElementLoad& element)
    {
        m_font = &font;
        m_nextCode = static_cast<int>(element.GetHex("first"));
        const std::uint32_t last = element.GetHex("last");
        m_lettersHaveIds = m_nextCode == 0 && last == 0;
        font.SetTexture(Attribute("texture", element).GetText());
        font.SetLineSpacing(Attribute("dy", element).AsInt());
        // Must follow SetTexture, because it asks for the size of the font's texture.
        m_textureSize = Gfx::Instance().GetTextureSize(font.GetTexture());
    }

    gfxFont* m_font = nullptr;
    math::vector2 m_textureSize;
    bool m_lettersHaveIds = false;
    int m_nextCode = 0;
};

class LetterLoad : public ILoadable
{
public:
    void Load(ILoadable* parent, IElementLoad& element) override
    {
        if (auto* font = dynamic_cast<FontLoad*>(parent))
            font->ReadLetter(element);
    }
};

const RegisterElement<FontLoad> font("Font");
const RegisterElement<LetterLoad> letter("Letter");
} // namespace
