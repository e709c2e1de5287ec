#include "app/Application.h"
#include "app/IPlatformApplication.h"
#include "core/Log.h"
#include "core/Signal.h"
#include "core/Timer.h"
#include "loading/IElementLoad.h"
#include "loading/file.h"
#include "render/Gfx.h"
#include "ui/PanelManager.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace {
int platformCode = 2;
int versionMajor = 0;
int versionMinor = 1;
} // namespace

// --- Languages ---

void Application::SetLanguage(const std::string& language)
{
    m_language = language;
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
        if (!AddLogoFile(base + "/" + m_language + name, skipable) && !AddLogoFile(base + name, skipable))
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
    // One that can't be shown must not hold up the start.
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
    const FontResolution resolution{Attribute("factor", element).AsFloat(),
                                    Attribute("path", element).GetText()};
    Log("Application: RegisterFontResolution: %f %s\n", static_cast<double>(resolution.factor),
        resolution.path.c_str());
    m_fontResolutions.push_back(resolution);
}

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

std::string Application::GetFontPath(float factor)
{
    const auto logFactor = [](const char* name, float value) {
        Log("Application: GetFontPath: %s = %f", name, static_cast<double>(value));
    };
    logFactor("resolution_factor", factor);
    factor *= GetTextScale();
    logFactor("resolution_factor (with aspect factor)", factor);

    const FontResolution* exact = nullptr;
    const FontResolution* lower = nullptr;
    const FontResolution* upper = nullptr;
    for (const FontResolution& each : m_fontResolutions) {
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

    const FontResolution chosen = exact ? *exact : FontResolution{1, ""};
    Gfx::Instance().SetFontResolution(chosen.factor);
    logFactor("res_factor", chosen.factor);
    Log("Application: GetFontPath: res_path = %s", chosen.path.c_str());
    return chosen.path;
}

bool Application::LoadFonts()
{
    LoadData("data/" + m_language + "/fonts.xml");
    return true;
}

// --- The device ---

void Application::SetVersionNumbers(int major, int minor)
{
    versionMajor = major;
    versionMinor = minor;
}

void Application::SetPlatformCode(int code)
{
    platformCode = code;
}

int Application::GetPlatformCode()
{
    return platformCode;
}

bool Application::IsMobile() const
{
    if (!IsTouchScreen())
        return false;
    if (m_mobile >= 0)
        return m_mobile != 0;
    return platformCode == 2 || platformCode == 4 || platformCode == 6;
}

float Application::GetTouchThreshold() const
{
    if (!IsTouchScreen())
        return -1;
    int width = 0;
    int height = 0;
    Gfx::Instance().GetResolution(width, height);
    return static_cast<float>(width) * (IsMobile() ? 0.03f : 0.015f);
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
    m_appName = name;
    m_appDataPath = dataPath;
    m_logFile = logFile;
    m_path = path;
}

namespace {
float RunSpeedTest()
{
    StopWatch watch;
    watch.Start();
    std::array<float, 5000> values;
    for (std::size_t i = 0; i < values.size(); ++i)
        values[i] = static_cast<float>(i) / 148.4789f + 7.68839f;
    for (std::size_t j = 0; j < values.size(); ++j) {
        float result = values[j];
        for (std::size_t k = j + 1; k < values.size(); ++k)
            result = k % 2 ? result / values[k] : result * values[k];
        values[j] = result;
    }
    // The result is of no interest, but the work must not be left out.
    [[maybe_unused]] volatile float used = values.front();
    return static_cast<float>(watch.GetElapsed());
}
} // namespace

float Application::MeasurePerformance()
{
    static const float seconds = RunSpeedTest();
    return seconds;
}
