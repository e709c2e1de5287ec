/*
 * Keeps the fonts by name and reads them from the folder that suits the scale of the screen. The
 * folders have to be listed with AddResolution before AddFont chooses among them. When the scale
 * has changed, SelectFontsForScreen chooses again and points the entries to the fonts of the new
 * folder. An entry keeps the fonts it has read from each folder, so going back to an earlier
 * folder doesn't load them again. Indexes stay the same through such a change.
 */
#include "text/FontTable.h"

#include "core/IApplication.h"
#include "core/RunSettings.h"
#include "loading/Documents.h"
#include "loading/file.h"
#include "render/Gfx.h"
#include "text/gfxFont.h"

#include <algorithm>
#include <cmath>

namespace {
// True if fonts made for `fontFactor` pixels per virtual unit look good at `factor`. They can be enlarged by
// up to a fifth, but hardly reduced.
bool FitsWell(float factor, float fontFactor)
{
    // Both limits are excluded. At a factor of 1.1, fonts made for 1 fit, while fonts made for
    // 1.25 give 0.88 and don't.
    const float ratio = factor / fontFactor;
    return ratio > 0.99f && ratio < 1.2f;
}

template <class Resolution>
const Resolution* ChooseBetween(const Resolution* lower, const Resolution* upper, float factor)
{
    if (!lower || !upper)
        return lower ? lower : upper;
    if (FitsWell(factor, lower->factor))
        return lower;
    if (FitsWell(factor, upper->factor))
        return upper;
    // Neither side fits, so the position between the two decides. With 1 and 3, a factor of 1.3
    // lies at 0.15 and takes the lower one, while 1.5 lies at 0.25 and takes the upper one. The
    // divisor is positive, because the factor lies strictly between them.
    constexpr float nearLower = 0.2f;
    return (factor - lower->factor) / (upper->factor - lower->factor) <= nearLower ? lower : upper;
}
} // namespace

FontTable::FontTable()
{
    // Create the renderer before the fonts, so that it is destroyed after them: the destructor of a font
    // releases its texture.
    Gfx::Instance();
}

FontTable::~FontTable() = default;

void FontTable::AddResolution(float factor, const std::string& path)
{
    m_resolutions.push_back({factor, path});
}

// Does more than look up a folder: it also tells the renderer which factor the chosen fonts were
// made for.
std::string FontTable::GetFontPath(float factor)
{
    const auto logFactor = [](const char* name, float value) {
        Log("Application: GetFontPath: %s = %f", name, static_cast<double>(value));
    };
    logFactor("resolution_factor", factor);
    if (IApplication* application = IApplication::Current())
        factor *= application->GetTextScale();
    logFactor("resolution_factor (with aspect factor)", factor);

    const Resolution* exact = nullptr;
    const Resolution* lower = nullptr;
    const Resolution* upper = nullptr;
    for (const Resolution& each : m_resolutions) {
        // The first entry within 0.01 wins and ends the search, so the neighbours found so far no
        // longer matter.
        if (std::abs(each.factor - factor) < 0.01f) {
            exact = &each;
            break;
        }
        if (each.factor > factor && (!upper || each.factor < upper->factor))
            upper = &each;
        if (each.factor < factor && (!lower || each.factor > lower->factor))
            lower = &each;
    }
    if (exact) {
        Log("Application: GetFontPath: bExactMatch");
    } else {
        logFactor("down_factor", lower ? lower->factor : 0);
        logFactor("up_factor", upper ? upper->factor : 0);
        exact = ChooseBetween(lower, upper, factor);
    }

    // With no resolutions listed, the factor is 1 and the path is empty, and GetPath then uses the
    // bare file name.
    const Resolution chosen = exact ? *exact : Resolution{1, ""};
    Gfx::Instance().SetFontResolution(chosen.factor);
    logFactor("res_factor", chosen.factor);
    Log("Application: GetFontPath: res_path = %s", chosen.path.c_str());
    return chosen.path;
}

void FontTable::SelectFontsForScreen()
{
    // The folder is empty until AddFont has chosen one, so there is nothing to switch yet.
    if (m_folder.empty())
        return;
    const std::string folder = GetFontPath(Gfx::Instance().GetViewScale().y);
    if (folder == m_folder)
        return;
    m_folder = folder;
    // Fonts that were passed in ready-made have no file name and stay the same at each scale.
    for (Entry& entry : m_fonts)
        if (!entry.fileName.empty())
            ReadFont(entry);
}

std::string FontTable::GetPath(const std::string& fileName) const
{
    return m_folder.empty() ? fileName : m_folder + "/" + fileName;
}

int FontTable::AddFont(const std::string& name, const std::string& fileName)
{
    m_folder = GetFontPath(Gfx::Instance().GetViewScale().y);
    const std::string path = GetPath(fileName);
    Log("PBLog: font path- %s \n", path.c_str());
    // The first file registered under a name wins. A later call gets the existing index, and its
    // own file isn't read.
    if (const int known = m_fonts.empty() ? -1 : FindFont(name.c_str()); known != -1) {
        Log("Font:%s exist. File is:%s", name.c_str(), path.c_str());
        return known;
    }
    Entry entry;
    entry.name = name;
    entry.fileName = fileName;
    ReadFont(entry);
    if (!entry.font)
        return -1;
    m_fonts.push_back(std::move(entry));
    return static_cast<int>(m_fonts.size()) - 1;
}

void FontTable::ReadFont(Entry& entry) const
{
    const std::string path = GetPath(entry.fileName);
    // This creates an empty slot for a new folder. If the file is missing, the slot stays empty
    // and the next call tries again.
    std::unique_ptr<gfxFont>& font = entry.read[m_folder];
    if (!font && file::Exists(path)) {
        font = std::make_unique<gfxFont>();
        font->SetLocale(GetRunSettings().language.c_str());
        Documents::Load(path, font.get());
    } else if (!font) {
        Log("can't load data:%s", path.c_str());
    }
    entry.font = font.get();
}

void FontTable::AddFont(const std::string& name, std::unique_ptr<gfxFont> font)
{
    Entry& entry = m_fonts.emplace_back();
    entry.name = name;
    // The pointer is taken before the move below, which leaves `font` null.
    entry.font = font.get();
    entry.read[""] = std::move(font);
}

// A null name stands for the first font. The result is -1 if the name is unknown or the table is
// empty.
int FontTable::FindFont(const char* name) const
{
    const auto found = name ? std::ranges::find(m_fonts, name, &Entry::name) : m_fonts.begin();
    return found == m_fonts.end() ? -1 : static_cast<int>(found - m_fonts.begin());
}

gfxFont* FontTable::GetFont(int index)
{
    // An index of -1, as from a failed search, means the first font. Other negative values become
    // huge when converted and fail the range test.
    const std::size_t position = index == -1 ? 0 : static_cast<std::size_t>(index);
    if (position >= m_fonts.size())
        return nullptr;
    gfxFont* font = m_fonts[position].font;
    // If this font has no file in the current folder, the first entry that has a font stands in
    // for it.
    for (auto other = m_fonts.begin(); !font && other != m_fonts.end(); ++other)
        font = other->font;
    return font ? static_cast<gfxFont*>(font->GetLocalized()) : nullptr;
}

// Destroys the fonts that the entries own, so pointers to them and indexes from before this call
// must not be used any more.
void FontTable::ReleaseFonts()
{
    m_fonts.clear();
}
