// The part of GfxDevice that starts the graphics device, and adapts the virtual screen and the pointer to the
// window.
#include "core/IApplication.h"
#include "platform/GraphicsDevice.h"
#include "platform/Window.h"
#include "render/GfxSettings.h"
#include "render/IPointer.h"
#include "render/IScene.h"
#include "render/device/DeviceRenderTarget.h"
#include "render/device/GfxDevice.h"
#include "render/device/ShadersManager.h"

#include <algorithm>
#include <cmath>

namespace {
// Does nothing without a current application. The four sizes start at 0, so a size that
// GetViewport leaves alone is logged as 0.
void LogViewports(int screenWidth, int screenHeight)
{
    IApplication* const application = IApplication::Current();
    if (!application)
        return;
    int width = 0;
    int height = 0;
    int wideWidth = 0;
    int wideHeight = 0;
    const math::vector2 screen(screenWidth, screenHeight);
    application->GetViewport({0, 0, screen.x, screen.y}, width, height, wideWidth, wideHeight);
    Log("Resolutions: Normal(%d;%d) Wide(%d;%d)", width, height, wideWidth, wideHeight);
}

math::vector2 Divide(math::vector2 a, math::vector2 b)
{
    return {a.x / b.x, a.y / b.y};
}
} // namespace

// Stores the layout first, because it doesn't depend on the device. Then it creates the device and
// the objects that draw with it, and lets OnLostDevice do the rest, so a first start and a later
// reset share the same path. On failure, m_error holds the text for the user.
bool GfxDevice::Initialize(int width, int height, bool windowed, int, bool verticalSync, bool)
{
    InitializeLayout(width, height, windowed);
    // This text stays in the message if there is no window. Otherwise GraphicsDevice::Create
    // receives the string and can replace it with its own reason.
    std::string error = "no window";
    if (Window* window = GetWindowHandle())
        m_device = GraphicsDevice::Create(*window, verticalSync, error);
    if (!m_device) {
        m_error = "Can't draw with OpenGL 3.3, which the game needs: " + error;
        Log("GfxDevice::Initialize: %s", m_error.c_str());
        return false;
    }
    Log("GfxDevice::Initialize: %s", m_device->GetDescription().c_str());
    // The table of textures must exist before the batch, whose constructor takes it.
    m_textures.emplace(*m_device);
    m_batch.emplace(*m_device, *m_textures);
    m_meshes.emplace(*m_device);
    m_shaders = std::make_unique<ShadersManager>(*m_device);
    return OnLostDevice();
}

// Brings the window, the main target and the matrices in line with the current mode and size.
// Listeners hear of the loss before anything changes and of the reset after everything is in
// place, and the application hears of it last. Needs a window, because it uses the handle without
// a check. Returns false only if there is no device.
bool GfxDevice::OnLostDevice()
{
    if (!m_device)
        return false;
    Log("GfxDevice::OnLostDevice");
    // Use a copy of the list, because a listener can remove itself.
    for (IDeviceListener* listener : std::vector(m_deviceListeners))
        listener->OnDeviceLost(*this);

    Window& window = *GetWindowHandle();
    // Equal values mean the wrong mode: a full screen window while m_windowed is true, or a normal
    // window while it is false.
    if (window.IsFullScreen() == m_windowed)
        window.SetFullScreen(!m_windowed);
    int width = 0;
    int height = 0;
    window.GetDrawableSize(width, height);
    // A drawable size of 0 becomes 1, so the target has at least one pixel in each direction and
    // the pixels per unit can't become 0.
    width = std::max(width, 1);
    height = std::max(height, 1);
    Log("Screen resolution: %i X %i", width, height);
    // A target of the right size is kept along with its picture. A new one is cleared at once, so
    // that it doesn't show undefined content.
    if (!m_mainTarget || m_mainTarget->GetWidth() != width || m_mainTarget->GetHeight() != height) {
        m_mainTarget = std::make_unique<DeviceRenderTarget>(*m_device, *m_textures, width, height, 1);
        if (m_mainTarget->Begin())
            m_device->Clear(m_clearColor);
    }
    LogViewports(width, height);
    // Must follow the creation of the target, whose size UpdateMatrices reads through
    // GetPixelsPerUnit, and must precede the listeners, which may use the new matrices.
    UpdateMatrices();

    for (IDeviceListener* listener : std::vector(m_deviceListeners))
        listener->OnDeviceReset(*this);
    if (IApplication* application = IApplication::Current())
        application->OnDeviceReset();
    // Loads the shader once. After a failed load the number is still 0, so the next reset tries
    // again.
    if (!m_gammaShader)
        LoadGammaShader();
    return true;
}

void GfxDevice::LoadGammaShader()
{
    if (!m_shaders->SupportsPixelShader(1))
        return;
    m_gammaShader = m_shaders->LoadPixelShader("data/gamma.ps", 1);
    // A name that the shader doesn't have gives 0, which ShadersManager ignores when a value is
    // written to it.
    const char* const names[] = {"_offsetBrightness", "_offsetContrast", "_gamma"};
    for (int i = 0; i < 3; ++i)
        m_gammaConstants[i] = m_shaders->GetConstantByName(m_gammaShader, 0, names[i]);
}

// Takes the size, offset and scale from the settings, lets the application adjust them, and
// derives from them the projection, the view, the view scale and the conversion of the pointer.
// Without settings that have been read, the size is that of the layout, the offset 0 and the scale
// 1.
void GfxDevice::UpdateMatrices()
{
    const GfxSettings& settings = GetGfxSettings();
    int width = m_width;
    int height = m_height;
    int offsetX = 0;
    int offsetY = 0;
    math::vector2 scale{1.0f, 1.0f};
    math::vector2 mouseOffset;
    if (settings.read) {
        settings.GetWindowSize(width, height);
        offsetX = static_cast<int>(settings.offset.x);
        offsetY = static_cast<int>(settings.offset.y);
        // A windowScale other than 1 replaces both parts of the scale from the settings.
        scale = settings.windowScale != 1 ? math::vector2(settings.windowScale, settings.windowScale)
                                          : settings.scale;
        mouseOffset = settings.mouseOffset;
    }
    // The application comes after the settings, so its changes win. Everything below must use the
    // adjusted values.
    if (IApplication* application = IApplication::Current()) {
        application->AdjustView(width, height, offsetX, offsetY);
        application->AdjustViewScale(scale.x, scale.y, mouseOffset.x, mouseOffset.y);
    }
    const math::vector2 size(width, height);
    // The part of the virtual screen that fits, in virtual units: a size of 1600 x 1200 with a
    // scale of 2 shows 800 x 600.
    m_visible = Divide(size, scale);

    constexpr float NEAREST = 1;
    constexpr float FARTHEST = 2500;
    m_sceneProjection.SetIdentity();
    // The projection has no perspective. With a width of 800 the factor is 0.0025, so x from -400
    // to 400 becomes -1 to 1. Depth 1 becomes 0 and depth 2500 becomes 1.
    m_sceneProjection.m[0] = 2 / size.x;
    m_sceneProjection.m[5] = 2 / size.y;
    m_sceneProjection.m[10] = 1 / (FARTHEST - NEAREST);
    m_sceneProjection.m[14] = NEAREST / (NEAREST - FARTHEST);

    // Place the virtual screen in front of the camera, with its origin in the upper left corner and its y
    // axis pointing down.
    m_view = math::matrix4::Scaling(scale.x, -scale.y, 1);
    // Moves the origin from the centre to the upper left corner: for 800 x 600 without an offset,
    // to (-400, 300). Truncation keeps the offset on whole pixels, so a scale of 1.5 and an offset
    // of 3 give 4 rather than 4.5. The distance is about 724, well inside the depth range.
    m_view.SetTranslation({std::trunc(scale.x * static_cast<float>(offsetX)) - size.x * 0.5f,
                           std::trunc(scale.y * static_cast<float>(offsetY)) + size.y * 0.5f,
                           300 / std::tan(3.1415927f / 8)});
    Log("Calculate matrices: %i %i %i %i %f %f", width, height, offsetX, offsetY,
        static_cast<double>(scale.x), static_cast<double>(scale.y));

    // Without a scale in the settings, this is the number of target pixels per virtual unit.
    // Compare it with the old value before storing it, or the scene would not learn of the change.
    const math::vector2 viewScale = settings.hasScale ? settings.scale : GetPixelsPerUnit(*m_mainTarget);
    const bool changed = !(viewScale == GetViewScale());
    SetViewScale(viewScale);
    ApplyWindowMode();
    if (IScene* scene = GetScene(); scene && changed)
        scene->OnViewScaleChanged();
}

// Relies on m_visible, which UpdateMatrices sets. A target 1600 wide that shows 800 units has 2
// pixels per unit.
math::vector2 GfxDevice::GetPixelsPerUnit(const RenderTarget& target) const
{
    return Divide({target.GetWidth(), target.GetHeight()}, m_visible);
}

// Confines the cursor in full screen mode, and gives the pointer the conversion from window
// positions to the virtual screen. It uses m_visible, so UpdateMatrices calls it after calculating
// that.
void GfxDevice::ApplyWindowMode()
{
    Window* window = GetWindowHandle();
    if (!m_device || !window)
        return;
    window->ConfineCursor(!m_windowed);
    IPointer* pointer = GetPointer();
    int width = 0;
    int height = 0;
    window->GetSize(width, height);
    // The cursor is already confined or free at this point, even without a pointer. An empty
    // window must stop here, because its size is a divisor below.
    if (!pointer || width <= 0 || height <= 0)
        return;

    const GfxSettings& settings = GetGfxSettings();
    const math::vector2 size(width, height);
    // Virtual units per window unit: a window 1600 wide that shows 800 units gives 0.5.
    math::vector2 scale = Divide(m_visible, size);
    math::vector2 offset;
    if (settings.hasMouseScale) {
        // WinMouse first applies the scale from the settings to the pointer. The result needs a different
        // conversion from the one above, so calculate `scale` and `offset` again.
        const math::vector2 resolution(m_width, m_height);
        if (m_windowed) {
            int wantedWidth = 0;
            int wantedHeight = 0;
            settings.GetWindowSize(wantedWidth, wantedHeight);
            // The actual size relative to the size from the settings. If a window of 1600 was
            // wanted but is 800 wide, this is 0.5; with m_windowWidth 1600 and m_width 800 the
            // scale becomes 1600 / 800 / 0.5 = 4.
            const math::vector2 shrunken = Divide(size, {wantedWidth, wantedHeight});
            scale = Divide(Divide({m_windowWidth, m_windowHeight}, resolution), shrunken);
        } else if (IApplication* application = IApplication::Current()) {
            // Starting with the window size gives a scale of 1 if GetViewport leaves the values
            // alone. A view 1440 wide in a window of 1920 gives a scale of 0.75, and with a
            // resolution of 800 an offset of 640.
            int viewWidth = width;
            int viewHeight = height;
            int wideWidth = 0;
            int wideHeight = 0;
            application->GetViewport({0, 0, size.x, size.y}, viewWidth, viewHeight, wideWidth, wideHeight);
            const math::vector2 view(viewWidth, viewHeight);
            scale = Divide(view, size);
            offset = view - resolution;
        }
    }
    // Without a change, stop here so that the cursor isn't moved for nothing.
    if (scale == m_pointerScale && offset == m_pointerOffset)
        return;
    m_pointerScale = scale;
    m_pointerOffset = offset;
    // Keep the pointer at the same position on the virtual screen.
    const math::vector2 position = pointer->GetRawPosition();
    // The position above had to be read before this call, while the old conversion was still in
    // force.
    pointer->SetRecalculateParams(scale.x, scale.y, offset.x, offset.y);
    if (window->HasPointer())
        pointer->SetCursorPosition(position);
}

// Lasts until the next ApplyWindowMode, which confines the cursor again in full screen mode.
void GfxDevice::ReleaseCursorClip()
{
    if (Window* window = GetWindowHandle())
        window->ConfineCursor(false);
}

// The size from the base class remains as the fallback when there is no window.
void GfxDevice::GetDesktopSize(int& width, int& height)
{
    Gfx::GetDesktopSize(width, height);
    if (const Window* window = GetWindowHandle())
        window->GetDesktopSize(width, height);
}

// Converts the rectangle of the base class to virtual units. With a right edge of 1600, a scale of
// 2 and an x offset of 100, it reaches from -100 to 700.
void GfxDevice::GetScreenRect(math::rect& rect)
{
    const GfxSettings& settings = GetGfxSettings();
    Gfx::GetScreenRect(rect);
    if (settings.read)
        rect.Set(-settings.offset.x, -settings.offset.y, rect.right / settings.scale.x - settings.offset.x,
                 rect.bottom / settings.scale.y - settings.offset.y);
}
