// The fonts that the renderer holds by name.
#include "app/Application.h"
#include "loading/file.h"
#include "render/Gfx.h"
#include "text/gfxFont.h"

#include <algorithm>

// The index is the font's position in the list. New fonts go to the end, so earlier indices stay
// valid until ReleaseFonts clears the list.
int Gfx::AddFont(const std::string& name, const std::string& path)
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
    auto font = std::make_shared<gfxFont>();
    // Without a running application, the font still gets an index but stays empty.
    if (Application* application = Application::Current()) {
        font->SetLocale(application->GetLanguage().c_str());
        application->LoadDataInto(path, font.get());
    }
    m_fonts.push_back({name, font});
    return static_cast<int>(m_fonts.size()) - 1;
}

int Gfx::FindFont(const char* name) const
{
    // For a null name, begin() gives index 0, or -1 for an empty list, where it equals end().
    const auto found = name ? std::ranges::find(m_fonts, name, &FontEntry::name) : m_fonts.begin();
    return found == m_fonts.end() ? -1 : static_cast<int>(found - m_fonts.begin());
}

gfxFont* Gfx::GetFont(int index)
{
    // An index below -1 becomes a huge unsigned number, so the range check catches it too.
    const std::size_t position = index == -1 ? 0 : static_cast<std::size_t>(index);
    if (position >= m_fonts.size() || !m_fonts[position].font)
        return nullptr;
    return static_cast<gfxFont*>(m_fonts[position].font->GetLocalized());
}

void Gfx::ReleaseFonts()
{
    m_fonts.clear();
}
