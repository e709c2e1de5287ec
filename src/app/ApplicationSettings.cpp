#include "app/Application.h"
#include "app/IPlatformApplication.h"
#include "core/Log.h"
#include "core/Performance.h"
#include "core/Signal.h"
#include "input/DragDistance.h"
#include "loading/IElementLoad.h"
#include "loading/file.h"
#include "text/FontTable.h"
#include "ui/PanelManager.h"

#include <algorithm>

namespace {
// Nothing reads these numbers.
int versionMajor = 0;
int versionMinor = 1;
} // namespace

// --- Languages ---

void Application::SetLanguage(const std::string& language)
{
    GetRunSettings().language = language;
    file::SetLanguage(language);
}

void Application::ChangeLanguage(const std::string& language)
{
    constexpr std::size_t codeLength = 2;
    if (language.size() == codeLength)
        SetLanguage(language);
}

void Application::ReadLocaleSwitch(const std::string& commandLine)
{
    constexpr std::string_view key = "locale:";
    if (const std::size_t found = commandLine.find(key); found != std::string::npos)
        SetLanguage(commandLine.substr(found + key.size()));
}

void Application::AddLocale(const std::string& name)
{
    if (std::ranges::find(m_locales, name) == m_locales.end())
        m_locales.push_back(name);
}

const char* Application::GetLocale(int index) const
{
    return index >= 0 && index < GetLocaleCount() ? m_locales[static_cast<std::size_t>(index)].c_str()
                                                  : nullptr;
}

// --- Logos: shown one after another before the first panel ---

bool Application::AddLogoFile(const std::string& stem, bool skipable)
{
    for (const char* ending : {".png", ".jpg"})
        if (const std::string path = stem + ending; file::Exists(path)) {
            AddLogoImage(path, skipable);
            return true;
        }
    return false;
}

void Application::AddLogoFolder(const std::string& folder, bool skipable)
{
    const std::string base = folder.ends_with('/') ? folder.substr(0, folder.size() - 1) : folder;
    for (int i = 1;; ++i) {
        const std::string name = "/splash" + std::to_string(i);
        if (!AddLogoFile(base + "/" + GetRunSettings().language + name, skipable) &&
            !AddLogoFile(base + name, skipable))
            return;
    }
}

void Application::AddBrandingLogos()
{
    AddLogoFolder("branding", true);
}

void Application::AddLogoImage(const std::string& file, bool skipable)
{
    m_logos.push_back({file, 5, 3, skipable, 0, 1, {}});
}

void Application::AddLogoPanel(const std::string& name, bool skipable, float scale, int rotate)
{
    m_logos.push_back({name, -1, -1, skipable, rotate, scale, {}});
}

bool Application::OpenFrontLogo()
{
    // Skip logos that can't be shown, so that the start-up continues.
    for (; !m_logos.empty(); m_logos.pop_front()) {
        const Logo& logo = m_logos.front();
        if (PanelManager::Instance().AddLogo(logo.name, logo.time, logo.hold, logo.rotate, logo.scale,
                                             logo.skipable, logo.position))
            return true;
    }
    return false;
}

void Application::ShowNextLogo()
{
    if (!m_logos.empty() && !OpenFrontLogo())
        EmitSignal(SIGNAL_LOGO_STEP, 1);
}

void Application::OnLogoFinished()
{
    if (!m_logos.empty())
        m_logos.pop_front();
    EmitSignal(SIGNAL_LOGO_STEP, OpenFrontLogo() ? 0 : 1);
}

// --- Fonts ---

void Application::RegisterFontResolution(IElementLoad& element)
{
    const float factor = Attribute("factor", element).AsFloat();
    const std::string path = Attribute("path", element).GetText();
    Log("Application: RegisterFontResolution: %f %s\n", static_cast<double>(factor), path.c_str());
    FontTable::Instance().AddResolution(factor, path);
}

std::string Application::GetFontPath(float factor)
{
    return FontTable::Instance().GetFontPath(factor);
}

bool Application::LoadFonts()
{
    LoadData("data/" + GetRunSettings().language + "/fonts.xml");
    return true;
}

// --- The device ---

void Application::SetVersionNumbers(int major, int minor)
{
    versionMajor = major;
    versionMinor = minor;
}

float Application::GetTouchThreshold() const
{
    return ::GetTouchThreshold();
}

bool Application::QueryPlatformFlag() const
{
    return m_platform && m_platform->QueryFlag();
}

float Application::QueryPlatformScale() const
{
    return m_platform ? m_platform->QueryScale() : 1.0f;
}

void Application::SetFolders(const std::string& name, const std::string& dataPath, const std::string& logFile,
                             const std::string& path)
{
    RunSettings& settings = GetRunSettings();
    settings.appName = name;
    settings.appDataPath = dataPath;
    settings.logFile = logFile;
    settings.path = path;
}

float Application::MeasurePerformance()
{
    return ::MeasurePerformance();
}
