/*
 * Holds the letters of a font by character code, measures 8-bit texts with them, and stores them
 * in the data cache. The texture is known by name at first and is requested from the renderer when
 * a glyph needs it; the destructor gives it back. Save and Load must handle the same values in the
 * same order, because only the bare values are written.
 */
#include "text/gfxFont.h"

#include "loading/cache/CacheText.h"
#include "render/Gfx.h"

#include <algorithm>
#include <utility>

gfxFont::~gfxFont()
{
    // A font may be destroyed after the renderer, and then there is nothing to give the texture
    // back to.
    if (Gfx::IsAlive())
        Gfx::Instance().ReleaseTexture(m_texture);
}

void gfxFont::AddLetter(char16_t code, const FontLetter& letter)
{
    m_letters[code] = letter;
    // The height of the tallest letter added so far. Replacing a letter by a lower one doesn't
    // reduce it.
    m_letterHeight = std::max(m_letterHeight, letter.h);
}

int gfxFont::GetTexture()
{
    // Try only once. Otherwise, every glyph would search for a missing texture again.
    if (!m_textureLoaded && !m_textureName.empty())
        m_texture = Gfx::Instance().GetTexture(m_textureName);
    m_textureLoaded = true;
    return m_texture;
}

const FontLetter* gfxFont::FindLetter(char16_t code) const
{
    const auto found = m_letters.find(code);
    return found == m_letters.end() ? nullptr : &found->second;
}

const FontLetter* gfxFont::FindLetterByChar(char character) const
{
    // This only finds ASCII characters: the codes of all others differ between 8-bit and 16-bit texts.
    return FindLetter(static_cast<char16_t>(static_cast<signed char>(character)));
}

int gfxFont::GetAdvance(char character, float scale) const
{
    const FontLetter* letter = FindLetterByChar(character);
    // Each advance is rounded down on its own, before any sum: 7 at a scale of 1.5 gives 10.
    return letter ? static_cast<int>(static_cast<float>(letter->GetAdvance()) * scale) : 0;
}

// Stops at a line break or the end of the text. `count` receives the number of characters before
// it, so text[count] is the character that ended the line.
int gfxFont::MeasureLine(const char* text, int& count) const
{
    int width = 0;
    for (count = 0; text[count] != '\0' && text[count] != '\n'; ++count)
        width += GetAdvance(text[count], 1);
    return width;
}

// --- In the data cache ---

void gfxFont::Save(IFileMapperSaver& saver)
{
    SaveLocale(saver);
    WriteText(saver, m_textureName);
    saver.WriteUInt(static_cast<std::uint32_t>(m_letters.size()));
    for (const auto& [code, letter] : m_letters) {
        saver.WriteUInt(code);
        for (const float value : {letter.u0, letter.v0, letter.u1, letter.v1})
            saver.WriteFloat(value);
        for (const int value : {letter.w, letter.h, letter.a, letter.c})
            saver.WriteInt(value);
    }
    saver.WriteInt(m_lineSpacing);
    saver.WriteInt(m_letterHeight);
    SaveVariants(saver);
}

void gfxFont::Load(IFileMapperLoader& loader, IFileMapper& owner)
{
    // The bytes that Save writes per letter: the code, four floats and four integers, 9 values of
    // 4 bytes each.
    constexpr int LETTER_SIZE = 36;
    const std::uint32_t next = LoadLocale(loader);
    m_textureName = ReadText(loader);
    for (int count = loader.ReadCount(LETTER_SIZE); count > 0; --count) {
        const auto code = static_cast<char16_t>(loader.ReadUInt());
        FontLetter letter;
        for (float* value : {&letter.u0, &letter.v0, &letter.u1, &letter.v1})
            *value = loader.ReadFloat();
        for (int* value : {&letter.w, &letter.h, &letter.a, &letter.c})
            *value = loader.ReadInt();
        m_letters[code] = letter;
    }
    m_lineSpacing = loader.ReadInt();
    // The loop above doesn't go through AddLetter, so the height must come from the cache.
    m_letterHeight = loader.ReadInt();

    // Don't call LoadVariants: it would let `owner` create the variants, as models instead of fonts.
    const std::unique_ptr<IFileMapperObject> variants(
        CreateObjectAt(loader, owner, static_cast<int>(next), [] { return std::make_unique<gfxFont>(); }));
    // The objects read here are temporary. Each one hands its contents to a variant that
    // AddVariant creates in this font.
    for (LOCALE_DESCRIPTOR* variant = dynamic_cast<gfxFont*>(variants.get()); variant;
         variant = variant->GetNextVariant()) {
        if (LOCALE_DESCRIPTOR* added = AddVariant(variant->GetLocale().c_str()))
            added->TakeFrom(*variant);
    }
}

bool gfxFont::TakeFrom(LOCALE_DESCRIPTOR& other)
{
    auto* font = dynamic_cast<gfxFont*>(&other);
    if (!font)
        return false;
    // Swapping leaves each texture with one owner: `other` gets this font's old texture and
    // releases it when destroyed. The locale isn't exchanged.
    std::swap(m_textureName, font->m_textureName);
    std::swap(m_texture, font->m_texture);
    std::swap(m_textureLoaded, font->m_textureLoaded);
    std::swap(m_letters, font->m_letters);
    std::swap(m_lineSpacing, font->m_lineSpacing);
    std::swap(m_letterHeight, font->m_letterHeight);
    return true;
}
