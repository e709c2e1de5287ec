#pragma once

#include "loading/IData.h"
#include "loading/IFileMapper.h"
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

// A font: a texture that holds the glyphs, and a table of letters. A font may differ between languages.
class gfxFont : public IData, public LOCALE_DESCRIPTOR, public IFileMapperObject
{
public:
    gfxFont() = default;
    ~gfxFont() override;
    gfxFont(const gfxFont&) = delete;
    gfxFont& operator=(const gfxFont&) = delete;

    // Filled by the font's document.
    void SetTexture(const std::string& name);
    void SetLineSpacing(int pixels) { m_lineSpacing = pixels; }
    void AddLetter(char16_t code, const FontLetter& letter);

    int GetTexture() const { return m_texture; }
    int GetLineHeight() const { return m_letterHeight + m_lineSpacing; }
    int GetHalfSpacing() const { return m_lineSpacing / 2; }
    // Null when the font has no such letter.
    const FontLetter* FindLetter(char16_t code) const;
    const FontLetter* FindLetterByChar(char character) const;

    int GetAdvance(char character, float scale) const;
    // Width of the text up to its first line break, and how many characters that are.
    int MeasureLine(const char* text, int& count) const;

    void Save(IFileMapperSaver& saver) override;
    void Load(IFileMapperLoader& loader, IFileMapper& owner) override;

private:
    std::string m_textureName;
    int m_texture = -1;
    std::map<char16_t, FontLetter> m_letters;
    int m_lineSpacing = 0;
    int m_letterHeight = 0;
};
