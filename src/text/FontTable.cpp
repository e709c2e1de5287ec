#include "text/FontTable.h"

#include "core/IApplication.h"
#include "core/RunSettings.h"
#include "loading/Documents.h"
#include "loading/file.h"
#include "render/Gfx.h"
#include "text/gfxFont.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {
// Fonts may be shown up to a fifth larger than they were drawn; beyond that the next larger ones, made
// smaller, look better.
bool FitsWell(float factor, float fontFactor)
{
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
    constexpr float nearLower = 0.2f;
    return (factor - lower->factor) / (upper->factor - lower->factor) <= nearLower ? lower : upper;
}
} // namespace

FontTable::FontTable()
{
    // Fonts give their textures back to the renderer, so it has to outlive them.
    Gfx::Instance();
}

FontTable::~FontTable() = default;

void FontTable::AddResolution(float factor, const std::string& path)
{
    m_resolutions.push_back({factor, path});
}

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

    const Resolution chosen = exact ? *exact : Resolution{1, ""};
    Gfx::Instance().SetFontResolution(chosen.factor);
    logFactor("res_factor", chosen.factor);
    Log("Application: GetFontPath: res_path = %s", chosen.path.c_str());
    m_folder = chosen.path;
    return chosen.path;
}

void FontTable::FitScreen()
{
    const std::string earlier = m_folder;
    if (m_fonts.empty() || earlier.empty() || GetFontPath(Gfx::Instance().GetViewScale().y) == earlier)
        return;
    std::vector<Entry>& replaced = m_otherFonts[earlier];
    replaced = std::exchange(m_fonts, std::move(m_otherFonts[m_folder]));
    if (!m_fonts.empty())
        return;
    for (const Entry& entry : replaced) {
        if (AddFont(entry.name, m_folder + entry.path.substr(earlier.size())) == -1)
            AddFont(entry.name, std::make_unique<gfxFont>());
    }
}

int FontTable::AddFont(const std::string& name, const std::string& path)
{
    const int known = m_fonts.empty() ? -1 : FindFont(name.c_str());
    if (known != -1) {
        Log("Font:%s exist. File is:%s", name.c_str(), path.c_str());
        return known;
    }
    if (!file::Exists(path)) {
        Log("can't load data:%s", path.c_str());
        return -1;
    }
    auto font = std::make_unique<gfxFont>();
    font->SetLocale(GetRunSettings().language.c_str());
    Documents::Load(path, font.get());
    m_fonts.push_back({name, path, std::move(font)});
    return static_cast<int>(m_fonts.size()) - 1;
}

void FontTable::AddFont(const std::string& name, std::unique_ptr<gfxFont> font)
{
    m_fonts.push_back({name, "", std::move(font)});
}

int FontTable::FindFont(const char* name) const
{
    const auto found = name ? std::ranges::find(m_fonts, name, &Entry::name) : m_fonts.begin();
    return found == m_fonts.end() ? -1 : static_cast<int>(found - m_fonts.begin());
}

gfxFont* FontTable::GetFont(int index)
{
    const std::size_t position = index == -1 ? 0 : static_cast<std::size_t>(index);
    if (position >= m_fonts.size())
        return nullptr;
    return static_cast<gfxFont*>(m_fonts[position].font->GetLocalized());
}

void FontTable::ReleaseFonts()
{
    m_fonts.clear();
    m_otherFonts.clear();
}
