#pragma once

#include "loading/IData.h"
#include "loading/LOCALE_DESCRIPTOR.h"

#include <map>
#include <string>

// The position of a glyph in the font's texture, and its size. `a` and `c` are the spaces before and after
// it.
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

// A font: a texture that contains the glyphs, and a table of letters. It can have variants for other
// languages.
class gfxFont : public IData, public LOCALE_DESCRIPTOR
{
public:
    gfxFont() = default;
    ~gfxFont() override;

    // --- Filled by the font's document ---

    void SetTexture(const std::string& name) { m_textureName = name; }
    void SetLineSpacing(int pixels) { m_lineSpacing = pixels; }
    void AddLetter(char16_t code, const FontLetter& letter);

    // --- Measures for the layout of texts ---

    // Loads the texture only on the first call: a data cache contains the fonts of all languages, and most
    // are never used.
    int GetTexture();
    int GetLineHeight() const { return m_letterHeight + m_lineSpacing; }
    int GetHalfSpacing() const { return m_lineSpacing / 2; }
    // Null if the font has no such letter.
    const FontLetter* FindLetter(char16_t code) const;
    const FontLetter* FindLetterByChar(char character) const;
    int GetAdvance(char character, float scale) const;
    // Returns the width of the text's first line. `count` receives the number of characters in this line.
    int MeasureLine(const char* text, int& count) const;

    // --- Data cache ---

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
