#pragma once

#include "loading/IData.h"
#include "loading/LOCALE_DESCRIPTOR.h"

#include <map>
#include <string>

// One glyph: where it lies in the font's texture, and how far it moves the pen (a + w + c).
struct FontLetter {
    float u0 = 0;
    float v0 = 0;
    float u1 = 0;
    float v1 = 0;
    int w = 0;
    int h = 0;
    int a = 0;
    int c = 0;

    int GetAdvance() const { return a + w + c; }
};

// A font: a texture that holds the glyphs, and a table of letters. It may differ from language to language.
class gfxFont : public IData, public LOCALE_DESCRIPTOR
{
public:
    gfxFont() = default;
    ~gfxFont() override;

    // --- Filled by the font's document ---

    void SetTexture(const std::string& name) { m_textureName = name; }
    void SetLineSpacing(int pixels) { m_lineSpacing = pixels; }
    void AddLetter(char16_t code, const FontLetter& letter);

    // --- What texts are laid out by ---

    // Loaded when it is first asked for: of the fonts in a data cache only those of one language are.
    int GetTexture();
    int GetLineHeight() const { return m_letterHeight + m_lineSpacing; }
    int GetHalfSpacing() const { return m_lineSpacing / 2; }
    // Null when the font has no such letter.
    const FontLetter* FindLetter(char16_t code) const;
    const FontLetter* FindLetterByChar(char character) const;
    int GetAdvance(char character, float scale) const;
    // Width of the text up to its first line break, and how many characters that are.
    int MeasureLine(const char* text, int& count) const;

    // --- In the data cache ---

    void Save(IFileMapperSaver& saver) override;
    void Load(IFileMapperLoader& loader, IFileMapper& owner) override;
    bool TakeFrom(LOCALE_DESCRIPTOR& other) override;
    std::unique_ptr<LOCALE_DESCRIPTOR> CreateNew() const override { return std::make_unique<gfxFont>(); }

private:
    std::string m_textureName;
    int m_texture = -1;
    bool m_textureLoaded = false;
    std::map<char16_t, FontLetter> m_letters;
    int m_lineSpacing = 0;
    int m_letterHeight = 0;
};
