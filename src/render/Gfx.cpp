/*
 * Implements the parts of the renderer that don't touch a graphics device, and leaves the drawing
 * itself to derived classes. In a frame, DrawScene runs the scene and then the application, and
 * QueueDraw collects drawables in m_queue and those that want an update in m_updateList.
 * RunFrameCallbacks empties the update list after the frame. Both lists hold raw pointers, so the
 * destructor of a drawable takes it out of them. Changes between window and full screen go through
 * SetDisplayMode, which records the mode before it calls the derived renderer and the listeners.
 * GetTexture joins the lookup, the picture reader and the texture creation of the derived class.
 */
#include "render/Gfx.h"

#include "core/App.h"
#include "core/IApplication.h"
#include "core/RunSettings.h"
#include "core/StringUtils.h"
#include "platform/Window.h"
#include "render/IPointer.h"
#include "render/IScene.h"
#include "render/IShadersManager.h"
#include "render/PictureFile.h"
#include "render/RenderTarget.h"
#include "render/device/GfxDevice.h"
#include "render/device/Gfx_fake.h"

#include <algorithm>
#include <cstdarg>
#include <cstdio>

namespace {
constexpr float BRIGHT = 255;
constexpr float DIMMED = 119;

Window* mainWindow = nullptr;
IPointer* mainPointer = nullptr;
IScene* mainScene = nullptr;
void (*windowModeCallback)(bool fullScreen) = nullptr;

// Resets the variables above. They aren't members of Gfx, because they can be set before the renderer exists.
const ResetAfterServices reset([] {
    mainWindow = nullptr;
    mainPointer = nullptr;
    mainScene = nullptr;
    windowModeCallback = nullptr;
});

// Cuts the text to 511 characters, because vsnprintf needs the last byte for the terminator. The
// caller must call va_end.
std::string FormatNote(const char* format, va_list arguments)
{
    char text[512];
    std::vsnprintf(text, sizeof text, format, arguments);
    return text;
}
} // namespace

Gfx* Gfx::CreateService()
{
    if (App::HasGraphics())
        return new GfxDevice;
    return new Gfx_fake;
}

Gfx::Gfx()
{
    m_queue.reserve(8192);
}

Gfx::~Gfx() = default;

IDrawable::~IDrawable()
{
    // A drawable can be destroyed after the renderer, and then there is no list left to clean up.
    if (Gfx::IsAlive())
        Gfx::Instance().RemoveDrawable(this);
}

// --- Start ---

void Gfx::SetWindow(Window* window)
{
    mainWindow = window;
}

Window* Gfx::GetWindowHandle()
{
    return mainWindow;
}

void Gfx::SetPointer(IPointer* pointer)
{
    mainPointer = pointer;
}

IPointer* Gfx::GetPointer()
{
    return mainPointer;
}

void Gfx::SetScene(IScene* scene)
{
    mainScene = scene;
}

IScene* Gfx::GetScene()
{
    return mainScene;
}

bool Gfx::InitializeLayout(int width, int height, bool windowed)
{
    Log("Gfx::Initialize");
    m_windowed = windowed;
    m_windowedSet = true;
    m_width = m_windowWidth = width;
    m_height = m_windowHeight = height;
    m_fadeSlot.Connect(SIGNAL_FADE_SCREEN, this, &Gfx::OnFadeSignal);

    if (IApplication* application = IApplication::Current()) {
        int desktopWidth = 0;
        int desktopHeight = 0;
        if (mainWindow)
            mainWindow->GetDesktopSize(desktopWidth, desktopHeight);
        // Without a window or a known desktop size, m_aspect keeps its default of 0.75. A desktop
        // of 1920 x 1080 gives 0.5625.
        if (desktopWidth > 0 && desktopHeight > 0)
            m_aspect = static_cast<float>(desktopHeight) / static_cast<float>(desktopWidth);
        application->ChooseWideMode(m_aspect);
    }
    // The application has already received the real ratio. A desktop of 1280 x 1024 passes 0.8 to
    // ChooseWideMode, but is stored as 0.75 here.
    m_aspect = std::min(m_aspect, 0.75f);
    return true;
}

// --- A frame ---

void Gfx::DrawScene()
{
    if (mainScene)
        mainScene->Draw(*this, mainPointer ? mainPointer->GetRawPosition() : math::vector2());
    if (IApplication* application = IApplication::Current())
        application->OnDraw(*this);
}

int Gfx::QueueDraw(IDrawable* drawable)
{
    // The flag keeps a drawable from entering the update list twice if it is queued several times
    // before the next update. This step comes before the visibility test, so drawables outside the
    // screen are updated too.
    if (!drawable->m_awaitsUpdate && drawable->NeedsUpdate()) {
        drawable->m_awaitsUpdate = true;
        m_updateList.push_back(drawable);
    }
    if (!drawable->IsOnScreen())
        return 0;
    m_queue.push_back(drawable);
    return static_cast<int>(m_queue.size()) - 1;
}

void Gfx::RunFrameCallbacks()
{
    // Only process the entries that exist now: an update can draw a frame, which appends entries for the next
    // call. An update can also destroy other drawables, which leaves null entries.
    const std::size_t count = m_updateList.size();
    // Uses an index, because Update can append to the list, and a reallocation would invalidate
    // iterators.
    for (std::size_t i = 0; i < count; ++i) {
        if (IDrawable* drawable = m_updateList[i]) {
            // Clear the flag before the call. Otherwise, a frame drawn inside Update couldn't
            // register this drawable again.
            drawable->m_awaitsUpdate = false;
            drawable->Update();
        }
    }
    m_updateList.erase(m_updateList.begin(), m_updateList.begin() + static_cast<std::ptrdiff_t>(count));
}

// Overwrites the entry with null instead of erasing it. RunFrameCallbacks may be in the middle of
// the list, and erasing would shift the entries that it still has to visit.
void Gfx::CancelFrameCallback(IDrawable* drawable)
{
    if (!drawable->m_awaitsUpdate)
        return;
    drawable->m_awaitsUpdate = false;
    std::replace(m_updateList.begin(), m_updateList.end(), drawable, static_cast<IDrawable*>(nullptr));
}

void Gfx::RemoveDrawable(IDrawable* drawable)
{
    CancelFrameCallback(drawable);
    // Null entries keep the other indices returned by QueueDraw valid. Code that walks the queue
    // must skip them.
    std::replace(m_queue.begin(), m_queue.end(), drawable, static_cast<IDrawable*>(nullptr));
}

// The halving drops the remainder: a size of 5 gives two lines that are 4 units long.
void Gfx::DrawCross(math::vector2 centre, std::uint32_t color, int size)
{
    const auto half = static_cast<float>(size / 2);
    AddLine({centre.x - half, centre.y}, {centre.x + half, centre.y}, color);
    AddLine({centre.x, centre.y - half}, {centre.x, centre.y + half}, color);
}

// --- Dimming ---

void Gfx::SetScreenDimmed()
{
    m_dimLevel = DIMMED;
    m_dimSpeed = 0;
}

void Gfx::SetScreenBright()
{
    m_dimLevel = BRIGHT;
    m_dimSpeed = 0;
}

void Gfx::OnFadeSignal(SignalArgument dim)
{
    // The way from 255 to 119 is 136 steps of brightness, which takes 136 / 255 = 0.53 seconds at
    // this speed.
    m_dimSpeed = dim.AsInt() ? -255 : 255;
}

void Gfx::StepDimLevel()
{
    if (m_dimSpeed == 0)
        return;
    m_dimLevel += static_cast<float>(m_dimSpeed) * Timer::Instance().GetDeltaTime();
    // A long frame can overshoot the end of the range. These calls set the exact end value and
    // also reset the speed, which ends the fade.
    if (m_dimLevel <= DIMMED)
        SetScreenDimmed();
    else if (m_dimLevel >= BRIGHT)
        SetScreenBright();
}

// --- Window and layout ---

void Gfx::GetResolution(int& width, int& height) const
{
    width = m_width;
    height = m_height;
}

void Gfx::SetResolution(int width, int height)
{
    m_width = width;
    m_height = height;
}

void Gfx::GetWindowSize(int& width, int& height) const
{
    width = m_windowWidth;
    height = m_windowHeight;
}

void Gfx::SetWindowSize(int width, int height)
{
    m_windowWidth = width;
    m_windowHeight = height;
}

void Gfx::GetDesktopSize(int& width, int& height)
{
    width = 0;
    height = 0;
}

void Gfx::GetScreenRect(math::rect& rect)
{
    rect.Set(0, 0, static_cast<float>(m_windowWidth), static_cast<float>(m_windowHeight));
}

void Gfx::SetViewScale(math::vector2 scale)
{
    m_viewScale = scale;
    // Both components must be nonzero. A scale of 2 gives an offset of -0.25 units, which is half
    // a window pixel.
    m_pixelOffset = {-0.5f / scale.x, -0.5f / scale.y};
    DebugOutput(
        FormatString("ViewScale:%f %f\n", static_cast<double>(scale.x), static_cast<double>(scale.y)));
}

bool Gfx::IsWindowed() const
{
    // The run settings decide only until InitializeLayout or SetDisplayMode has set a mode.
    return m_windowedSet ? m_windowed : GetRunSettings().windowed;
}

void Gfx::SetFullScreen(bool full)
{
    SetDisplayMode(full, IsWideScreen());
}

void Gfx::ToggleFullScreen()
{
    SetFullScreen(IsWindowed());
}

void Gfx::SetDisplayMode(bool full, bool wide)
{
    // Must be computed before m_windowed is overwritten. It is true if the window is shown and
    // full screen is requested, or the other way round.
    const bool changed = IsWindowed() == full;
    m_windowedSet = true;
    m_windowed = GetRunSettings().windowed = !full;
    // If the mode stays the same, a different `wide` only counts in full screen. In a window, it
    // is ignored.
    if (!changed && (!full || wide == IsWideScreen()))
        return;
    if (wide != IsWideScreen())
        SetWideScreen(wide);
    if (!changed || !mainWindow)
        return;
    // Adapt the renderer first, so that the callback and the application run when the new mode is
    // already in place.
    OnLostDevice();
    if (windowModeCallback)
        windowModeCallback(full);
    if (IApplication* application = IApplication::Current())
        application->OnFullscreenChanged(full);
}

void Gfx::SetWindowModeCallback(void (*callback)(bool fullScreen))
{
    windowModeCallback = callback;
}

void Gfx::AddDeviceListener(IDeviceListener* listener)
{
    if (std::find(m_deviceListeners.begin(), m_deviceListeners.end(), listener) == m_deviceListeners.end())
        m_deviceListeners.push_back(listener);
}

void Gfx::RemoveDeviceListener(IDeviceListener* listener)
{
    std::erase(m_deviceListeners, listener);
}

void Gfx::SetWideScreen(bool wide)
{
    // While the layout is locked, SetDisplayMode can still switch the window mode, but its `wide`
    // has no effect.
    if (m_wideLocked)
        return;
    m_wideMode = wide ? 2 : 1;
    if (mainWindow)
        ApplyWindowMode();
}

void Gfx::SetWideScreenLocked(bool wide)
{
    // Unlock first, so that a second call can replace a layout that was locked earlier.
    m_wideLocked = false;
    SetWideScreen(wide);
    m_wideLocked = true;
}

void Gfx::Pause()
{
    Log("Gfx::SetPause(true)");
    m_paused = true;
}

void Gfx::Resume()
{
    Log("Gfx::SetPause(false)");
    m_paused = false;
}

// --- Textures ---

int Gfx::GetTexture(const std::string& name)
{
    if (name.empty())
        return -1;
    // "_background_" is never loaded from a file: if no texture is registered under this name, the
    // result is -1, without a report.
    if (const int found = FindTexture(name); found != -1 || name == "_background_")
        return found;

    DecodedImage image;
    int texture = -1;
    if (m_reader.LoadPicture(name, image)) {
        Log("Texture loaded (%ix%i):%s", image.width, image.height, name.c_str());
        texture = CreateTextureFromPixels(image.pixels.get(), image.width, image.height);
    }
    // Covers both an unreadable picture and a failed texture creation. A failure isn't registered,
    // so the next call with this name tries to load it again.
    if (texture == -1)
        ReportMissingTexture(name);
    else
        RegisterTextureName(texture, name);
    return texture;
}

int Gfx::CreateTextureFromFile(const std::string& path)
{
    DecodedImage image;
    // Neither looks up nor registers a name, so each successful call creates another texture.
    return ReadPicture(path, image) ? CreateTextureFromPixels(image.pixels.get(), image.width, image.height)
                                    : -1;
}

math::vector2 Gfx::GetImageSize(const std::string& name)
{
    return ReadPictureSize(name);
}

const std::uint32_t* Gfx::LockBackBufferBits()
{
    int width = 0;
    int height = 0;
    int pitch = 0;
    return LockBackBuffer(width, height, pitch);
}

void Gfx::RenderProgress(float fraction)
{
    m_groups.StopAt(fraction);
    Render();
}

// --- Render targets, gamma ---

std::unique_ptr<RenderTarget> Gfx::CreateRenderTarget(int, int, int)
{
    return nullptr;
}

// Ignores a target that is already in the list, which keeps its place in the order.
void Gfx::AddRenderTarget(RenderTarget* target)
{
    if (std::find(m_renderTargets.begin(), m_renderTargets.end(), target) == m_renderTargets.end())
        m_renderTargets.push_back(target);
}

void Gfx::RemoveRenderTarget(RenderTarget* target)
{
    std::erase(m_renderTargets, target);
}

void Gfx::SetGamma(float gamma, float contrast, float brightness)
{
    m_gamma = gamma;
    m_contrast = contrast;
    m_brightness = brightness;
}

void Gfx::GetGamma(float& gamma, float& contrast, float& brightness) const
{
    gamma = m_gamma;
    contrast = m_contrast;
    brightness = m_brightness;
}

// --- Debug text ---

void Gfx::AddDebugText(const char* format, ...)
{
    va_list arguments;
    va_start(arguments, format);
    // Separates the notes without a line break at the start: "a" and "b" become "a\nb".
    if (!m_debugText.empty())
        m_debugText += '\n';
    m_debugText += FormatNote(format, arguments);
    va_end(arguments);
}

void Gfx::AddDebugLine(TransformNode* node, const char* format, ...)
{
    va_list arguments;
    va_start(arguments, format);
    m_debugLines.emplace_back(FormatNote(format, arguments), node);
    va_end(arguments);
}

void Gfx::ClearDebugText()
{
    m_debugText.clear();
    m_debugLines.clear();
}

void LowerCaseName(std::string& name)
{
    name = ToLower(std::move(name));
}
