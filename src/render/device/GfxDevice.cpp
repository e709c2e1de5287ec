#include "render/device/GfxDevice.h"

#include "core/IApplication.h"
#include "core/LoaderLock.h"
#include "core/RunSettings.h"
#include "loading/HashName.h"
#include "platform/GraphicsDevice.h"
#include "platform/System.h"
#include "platform/Window.h"
#include "render/GfxSettings.h"
#include "render/IPointer.h"
#include "render/IScene.h"
#include "render/device/DeviceRenderTarget.h"
#include "render/device/ShadersManager.h"
#include "render/images/DdsFile.h"

#include <algorithm>
#include <bit>
#include <cmath>

namespace {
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

// A number for each float that is larger for smaller floats.
std::uint32_t OrderDescending(float x)
{
    if (!(x == x))
        x = 0;
    const auto bits = std::bit_cast<std::uint32_t>(x + 0.0f);
    const std::uint32_t ascending = bits >> 31 ? ~bits : bits | 0x80000000;
    return ~ascending;
}

std::uint64_t GetOrder(const IDrawable& drawable)
{
    const std::uint32_t key = static_cast<std::uint32_t>(drawable.GetSortKey()) ^ 0x80000000;
    return std::uint64_t{key} << 32 | OrderDescending(drawable.GetLastX());
}

// All corners take the colour of the first, darker by the level of 256.
std::uint32_t Darken(std::uint32_t color, std::uint32_t level)
{
    const auto channel = [&](int shift) { return (color >> shift & 0xFF) * level / 256 << shift; };
    return (color & 0xFF000000) | channel(16) | channel(8) | channel(0);
}

math::vector2 Divide(math::vector2 a, math::vector2 b)
{
    return {a.x / b.x, a.y / b.y};
}
} // namespace

GfxDevice::GfxDevice() = default;

GfxDevice::~GfxDevice()
{
    ReleaseCursorClip();
    m_shaders.reset();
}

// --- Start and window mode ---

bool GfxDevice::Initialize(int width, int height, bool windowed, int, bool verticalSync, bool)
{
    InitializeLayout(width, height, windowed);
    std::string error = "no window";
    if (Window* window = GetWindowHandle())
        m_device = GraphicsDevice::Create(*window, verticalSync, error);
    if (!m_device) {
        Log("GfxDevice::Initialize: can't create the graphics device: %s", error.c_str());
        m_error = "Can't create the graphics device: " + error;
        return false;
    }
    Log("GfxDevice::Initialize: %s", m_device->GetDescription().c_str());
    m_textures.emplace(*m_device);
    m_batch.emplace(*m_device, *m_textures);
    m_meshes.emplace(*m_device);
    m_shaders = std::make_unique<ShadersManager>(*m_device);
    return OnLostDevice();
}

bool GfxDevice::OnLostDevice()
{
    if (!m_device)
        return false;
    Log("GfxDevice::OnLostDevice");
    // A listener may leave the list when it is told.
    for (IDeviceListener* listener : std::vector(m_deviceListeners))
        listener->OnDeviceLost(*this);

    Window& window = *GetWindowHandle();
    if (window.IsFullScreen() == m_windowed)
        window.SetFullScreen(!m_windowed);
    int width = 0;
    int height = 0;
    window.GetDrawableSize(width, height);
    width = std::max(width, 1);
    height = std::max(height, 1);
    Log("Screen resolution: %i X %i", width, height);
    if (!m_mainTarget || m_mainTarget->GetWidth() != width || m_mainTarget->GetHeight() != height) {
        m_mainTarget = std::make_unique<DeviceRenderTarget>(*m_device, *m_textures, width, height, 1);
        if (m_mainTarget->Begin())
            m_device->Clear(m_clearColor);
    }
    LogViewports(width, height);
    UpdateMatrices();

    for (IDeviceListener* listener : std::vector(m_deviceListeners))
        listener->OnDeviceReset(*this);
    if (IApplication* application = IApplication::Current())
        application->OnDeviceReset();
    if (!m_gammaShader)
        LoadGammaShader();
    return true;
}

void GfxDevice::LoadGammaShader()
{
    if (!m_shaders->SupportsPixelShader(1))
        return;
    m_gammaShader = m_shaders->LoadPixelShader("data/gamma.ps", 1);
    const char* const names[] = {"_offsetBrightness", "_offsetContrast", "_gamma"};
    for (int i = 0; i < 3; ++i)
        m_gammaConstants[i] = m_shaders->GetConstantByName(m_gammaShader, 0, names[i]);
}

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
        scale = settings.windowScale != 1 ? math::vector2(settings.windowScale, settings.windowScale)
                                          : settings.scale;
        mouseOffset = settings.mouseOffset;
    }
    if (IApplication* application = IApplication::Current()) {
        application->AdjustView(width, height, offsetX, offsetY);
        application->AdjustViewScale(scale.x, scale.y, mouseOffset.x, mouseOffset.y);
    }
    const math::vector2 size(width, height);
    m_visible = Divide(size, scale);

    constexpr float NEAREST = 1;
    constexpr float FARTHEST = 2500;
    m_sceneProjection.SetIdentity();
    m_sceneProjection.m[0] = 2 / size.x;
    m_sceneProjection.m[5] = 2 / size.y;
    m_sceneProjection.m[10] = 1 / (FARTHEST - NEAREST);
    m_sceneProjection.m[14] = NEAREST / (NEAREST - FARTHEST);

    // The virtual plane lies upright before the eye, its origin in the upper left corner.
    m_view = math::matrix4::Scaling(scale.x, -scale.y, 1);
    m_view.SetTranslation({std::trunc(scale.x * static_cast<float>(offsetX)) - size.x * 0.5f,
                           std::trunc(scale.y * static_cast<float>(offsetY)) + size.y * 0.5f,
                           300 / std::tan(3.1415927f / 8)});
    Log("Calculate matrices: %i %i %i %i %f %f", width, height, offsetX, offsetY,
        static_cast<double>(scale.x), static_cast<double>(scale.y));

    const math::vector2 pixels(m_mainTarget->GetWidth(), m_mainTarget->GetHeight());
    const math::vector2 viewScale = settings.hasScale ? settings.scale : Divide(pixels, m_visible);
    const bool changed = !(viewScale == GetViewScale());
    SetViewScale(viewScale);
    ApplyWindowMode();
    if (IScene* scene = GetScene(); scene && changed)
        scene->OnViewScaleChanged();
}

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
    if (!pointer || width <= 0 || height <= 0)
        return;

    const GfxSettings& settings = GetGfxSettings();
    const math::vector2 size(width, height);
    math::vector2 scale = Divide(m_visible, size);
    math::vector2 offset;
    if (settings.hasMouseScale) {
        // Such data corrects the mapping itself, and counts on this one.
        const math::vector2 resolution(m_width, m_height);
        if (m_windowed) {
            int wantedWidth = 0;
            int wantedHeight = 0;
            settings.GetWindowSize(wantedWidth, wantedHeight);
            const math::vector2 shrunken = Divide(size, {wantedWidth, wantedHeight});
            scale = Divide(Divide({m_windowWidth, m_windowHeight}, resolution), shrunken);
        } else if (IApplication* application = IApplication::Current()) {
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
    if (scale == m_pointerScale && offset == m_pointerOffset)
        return;
    m_pointerScale = scale;
    m_pointerOffset = offset;
    // The pointer stays where it is in the picture.
    const math::vector2 position = pointer->GetRawPosition();
    pointer->SetRecalculateParams(scale.x, scale.y, offset.x, offset.y);
    if (window->HasPointer())
        pointer->SetCursorPosition(position);
}

void GfxDevice::ReleaseCursorClip()
{
    if (Window* window = GetWindowHandle())
        window->ConfineCursor(false);
}

void GfxDevice::GetDesktopSize(int& width, int& height)
{
    Gfx::GetDesktopSize(width, height);
    if (const Window* window = GetWindowHandle())
        window->GetDesktopSize(width, height);
}

void GfxDevice::GetScreenRect(math::rect& rect)
{
    const GfxSettings& settings = GetGfxSettings();
    Gfx::GetScreenRect(rect);
    if (settings.read)
        rect.Set(-settings.offset.x, -settings.offset.y, rect.right / settings.scale.x - settings.offset.x,
                 rect.bottom / settings.scale.y - settings.offset.y);
}

// --- A frame ---

void GfxDevice::Render()
{
    if (!m_device)
        return;
    StepDimLevel();
    m_textures->Upload();
    m_batch->BeginFrame();
    // Nobody sees a minimised window, but textures are still loaded and given back.
    const bool seen = !GetRunSettings().minimized;
    if (seen)
        RenderPasses();
    m_batch->EndFrame();
    if (seen)
        Present();
    m_textures->EndFrame();
    StepPreload();
    ClearDebugText();
}

void GfxDevice::RenderPasses()
{
    // A target may leave the list when its delegate is told.
    m_targetsOfFrame = m_renderTargets;
    for (RenderTarget* target : m_targetsOfFrame) {
        if (std::find(m_renderTargets.begin(), m_renderTargets.end(), target) == m_renderTargets.end())
            continue;
        if (IRenderTargetDelegate* delegate = target->GetDelegate())
            delegate->BeforeRender(*target);
        RenderPass(static_cast<DeviceRenderTarget&>(*target));
        if (IRenderTargetDelegate* delegate = target->GetDelegate())
            delegate->AfterRender(*target);
    }
    RenderPass(*m_mainTarget);
}

void GfxDevice::Present()
{
    m_device->SetTarget(0, m_mainTarget->GetWidth(), m_mainTarget->GetHeight());
    DrawGammaPass();
    const LoaderRelease release;
    m_device->Present();
}

void GfxDevice::RenderPass(DeviceRenderTarget& target)
{
    if (!target.Begin())
        return;
    m_device->Clear(m_clearColor);
    m_projection = m_sceneProjection;
    m_batch->SetScale(Divide({target.GetWidth(), target.GetHeight()}, m_visible));
    DrawScene();
    FlushQueue();
}

void GfxDevice::FlushQueue()
{
    m_order.clear();
    for (std::size_t i = 0; i < m_queue.size(); ++i)
        if (m_queue[i])
            m_order.push_back({GetOrder(*m_queue[i]), i});
    // The order seldom changes from frame to frame.
    if (!std::is_sorted(m_order.begin(), m_order.end()))
        std::sort(m_order.begin(), m_order.end());
    // A drawable that dies meanwhile leaves an empty place in the queue.
    for (const Order& order : m_order)
        if (IDrawable* drawable = m_queue[order.index])
            drawable->Draw();
    m_queue.clear();
    if (IApplication* application = IApplication::Current())
        application->OnBeginScene();
    // What was written while drawing, and textures that were made for it.
    m_textures->Upload();

    m_world.SetIdentity();
    m_batch->Draw(*this, (m_view * m_projection).m);
}

void GfxDevice::DrawGammaPass()
{
    const float values[] = {m_brightness, m_contrast, m_gamma};
    for (int i = 0; i < 3; ++i)
        m_shaders->SetFloat(m_gammaShader, m_gammaConstants[i], values[i]);
    m_shaders->SetPixelShader(m_gammaShader);
    SetTexture(m_mainTarget->GetTexture());
    m_device->DrawWhole();
    m_shaders->SetPixelShader(0);
}

SpriteVertex* GfxDevice::DrawQuad(const SpriteQuad& quad)
{
    return m_batch->AddQuad(quad);
}

SpriteVertex* GfxDevice::DrawQuadFaded(const SpriteQuad& quad)
{
    SpriteVertex* vertices = m_batch->AddQuad(quad);
    if (vertices) {
        const std::uint32_t color = Darken(quad.vertex[0].color, static_cast<std::uint32_t>(m_dimLevel));
        for (int i = 0; i < 4; ++i)
            vertices[i].color = color;
    }
    return vertices;
}

void GfxDevice::DrawNode(IDrawable* drawable)
{
    m_batch->AddDrawable(drawable);
}

void GfxDevice::AddLine(math::vector2 from, math::vector2 to, std::uint32_t color)
{
    // Some draw their lines while they are updated, whether there is a picture yet or not.
    if (m_batch)
        m_batch->AddLine(from, to, color);
}

void GfxDevice::Forget(IDrawable* drawable)
{
    Gfx::Forget(drawable);
    if (m_batch)
        m_batch->Forget(drawable);
}

const std::uint32_t* GfxDevice::LockBackBuffer(int& width, int& height, int& pitch)
{
    if (!m_mainTarget)
        return nullptr;
    width = m_mainTarget->GetWidth();
    height = m_mainTarget->GetHeight();
    pitch = width * 4;
    // What a window held is lost as soon as it is shown, so the picture is made once more.
    DeviceRenderTarget picture(*m_device, *m_textures, width, height, 0);
    if (!picture.Begin())
        return nullptr;
    DrawGammaPass();
    m_backBuffer.resize(static_cast<std::size_t>(width) * static_cast<std::size_t>(height));
    m_device->ReadTexture(m_textures->GetDeviceTexture(picture.GetTexture()), m_backBuffer.data());
    for (std::uint32_t& pixel : m_backBuffer)
        pixel |= 0xFF000000;
    return m_backBuffer.data();
}

void GfxDevice::UnlockBackBuffer()
{
    m_backBuffer = {};
}

// --- Textures ---

int GfxDevice::FindTexture(const std::string& name)
{
    if (!m_textures)
        return -1;
    int texture = m_textures->Find(name);
    if (texture == -1)
        texture = m_textures->FindHash(HashName(name.c_str()));
    m_textures->AddReference(texture);
    return texture;
}

void GfxDevice::RegisterTextureName(int texture, const std::string& name)
{
    if (m_textures)
        m_textures->SetName(texture, name);
}

void GfxDevice::RegisterTextureHash(int texture, std::uint32_t hash)
{
    if (m_textures)
        m_textures->SetHash(texture, hash);
}

int GfxDevice::ReleaseTexture(int texture)
{
    return m_textures ? m_textures->Release(texture) : 0;
}

int GfxDevice::AddTextureRef(int texture)
{
    return m_textures ? m_textures->AddReference(texture) : 0;
}

void GfxDevice::ReleaseAllTextures()
{
    if (m_textures)
        m_textures->ReleaseNamed();
}

math::vector2 GfxDevice::GetTextureSize(int texture)
{
    return m_textures ? m_textures->GetSize(texture) : math::vector2(-1, -1);
}

int GfxDevice::CreateTexture(int width, int height)
{
    return m_textures ? m_textures->Create(width, height) : -1;
}

int GfxDevice::CreateTextureFromPixels(const std::uint32_t* pixels, int width, int height)
{
    PrepareTextureUpload(pixels, width, height, sizeof *pixels);
    return m_textures ? m_textures->CreatePadded(pixels, width, height) : -1;
}

std::uint32_t* GfxDevice::LockTexture(int texture, int& pitch)
{
    return m_textures ? m_textures->Lock(texture, pitch) : nullptr;
}

void GfxDevice::UnlockTexture(int texture)
{
    if (m_textures)
        m_textures->Unlock(texture);
}

void GfxDevice::UpdateTexture(int texture, const PixelBox& box, const std::uint32_t* pixels, int rowLength)
{
    if (m_textures)
        m_textures->Update(texture, box, pixels, rowLength);
}

bool GfxDevice::SaveTexture(int texture, const std::string& path)
{
    int pitch = 0;
    const std::uint32_t* pixels = LockTexture(texture, pitch);
    if (!pixels)
        return false;
    const std::vector<std::uint8_t> file =
        EncodeDds(pixels, pitch / 4, static_cast<int>(GetTextureSize(texture).y));
    UnlockTexture(texture);
    return System::ReplaceFile(path, file.data(), file.size());
}

std::unique_ptr<RenderTarget> GfxDevice::CreateRenderTarget(int width, int height, int flags)
{
    if (!m_device || width <= 0 || height <= 0)
        return nullptr;
    return std::make_unique<DeviceRenderTarget>(*m_device, *m_textures, width, height, flags);
}

// --- Meshes ---

int GfxDevice::CreateMesh(const Mesh3D& mesh)
{
    return m_meshes ? m_meshes->Create(mesh) : -1;
}

void GfxDevice::ReleaseMesh(int mesh)
{
    if (m_meshes)
        m_meshes->Release(mesh);
}

void* GfxDevice::LockMesh(int mesh, int& stride, int& colorOffset)
{
    return m_meshes ? m_meshes->Lock(mesh, stride, colorOffset) : nullptr;
}

void GfxDevice::UnlockMesh(int mesh)
{
    if (m_meshes)
        m_meshes->Unlock(mesh);
}

void GfxDevice::SetTexture(int texture)
{
    if (m_device)
        m_device->SetTexture(m_textures->GetDeviceTexture(texture));
}

void GfxDevice::DrawMeshSubset(int subset, int mesh)
{
    if (m_meshes)
        m_meshes->Draw(mesh, subset);
}

void GfxDevice::SetWorldMatrix(const math::matrix4& matrix)
{
    m_world = matrix;
    UpdateTransform();
}

void GfxDevice::SetProjectionMatrix(const math::matrix4& matrix)
{
    m_projection = matrix;
    UpdateTransform();
}

void GfxDevice::UpdateTransform()
{
    if (m_device)
        m_device->SetTransform((m_world * m_view * m_projection).m);
}
