#include "render/device/GfxDevice.h"

#include "core/IApplication.h"
#include "core/LoaderLock.h"
#include "core/RunSettings.h"
#include "loading/HashName.h"
#include "platform/GraphicsDevice.h"
#include "platform/System.h"
#include "render/device/DeviceRenderTarget.h"
#include "render/device/ShadersManager.h"
#include "render/images/DdsFile.h"

#include <algorithm>
#include <bit>

namespace {
// Maps floats to integers in reverse order: a smaller float gets a larger integer.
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

// Multiplies red, green and blue by level / 256.
std::uint32_t Darken(std::uint32_t color, std::uint32_t level)
{
    const auto channel = [&](int shift) { return (color >> shift & 0xFF) * level / 256 << shift; };
    return (color & 0xFF000000) | channel(16) | channel(8) | channel(0);
}
} // namespace

GfxDevice::GfxDevice() = default;

GfxDevice::~GfxDevice()
{
    ReleaseCursorClip();
    m_shaders.reset();
}

// --- A frame ---

void GfxDevice::Render()
{
    if (!m_device)
        return;
    StepDimLevel();
    m_textures->Upload();
    m_batch->BeginFrame();
    // A minimised window isn't drawn, but textures are still loaded and released.
    const bool seen = !GetRunSettings().minimized;
    if (seen)
        RenderPasses();
    m_batch->EndFrame();
    if (seen)
        Present();
    m_textures->EndFrame();
    m_groups.Step();
    m_reader.Step();
    ClearDebugText();
}

void GfxDevice::RenderPasses()
{
    // Use a copy, because a delegate can remove targets from m_renderTargets.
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
    m_batch->SetScale(GetPixelsPerUnit(target));
    DrawScene();
    FlushQueue();
}

void GfxDevice::FlushQueue()
{
    m_order.clear();
    for (std::size_t i = 0; i < m_queue.size(); ++i)
        if (m_queue[i])
            m_order.push_back({GetOrder(*m_queue[i]), i});
    if (!std::is_sorted(m_order.begin(), m_order.end()))
        std::sort(m_order.begin(), m_order.end());
    // A drawable that is destroyed during this loop leaves a null entry in the queue.
    for (const Order& order : m_order)
        if (IDrawable* drawable = m_queue[order.index])
            drawable->Draw();
    m_queue.clear();
    if (IApplication* application = IApplication::Current())
        application->OnBeginScene();
    // Drawing can create textures or write to them, so upload the changes.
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
    m_device->DrawOverTarget();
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
    // Ignore lines that are added before the device exists.
    if (m_batch)
        m_batch->AddLine(from, to, color);
}

void GfxDevice::RemoveDrawable(IDrawable* drawable)
{
    Gfx::RemoveDrawable(drawable);
    if (m_batch)
        m_batch->RemoveDrawable(drawable);
}

const std::uint32_t* GfxDevice::LockBackBuffer(int& width, int& height, int& pitch)
{
    if (!m_mainTarget)
        return nullptr;
    width = m_mainTarget->GetWidth();
    height = m_mainTarget->GetHeight();
    pitch = width * 4;
    // The pixels of a window can't be read once they have been shown. So draw the frame again, into a
    // texture.
    DeviceRenderTarget picture(*m_device, *m_textures, width, height, 0);
    if (!picture.Begin())
        return nullptr;
    DrawGammaPass();
    m_backBuffer.resize(static_cast<std::size_t>(width) * static_cast<std::size_t>(height));
    m_device->ReadTexture(m_textures->GetDeviceTexture(picture.GetTexture()), m_backBuffer.data(), width);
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
    if (!m_device)
        return;
    m_textures->StoreWholeTexture(texture);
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
