#pragma once

#include "render/Gfx.h"
#include "render/TextureTable.h"
#include "render/device/MeshTable.h"
#include "render/device/SpriteBatch.h"

#include <optional>

class DeviceRenderTarget;
class GraphicsDevice;

// The renderer that uses the graphics device. Draws the scene tree into a texture of the window's size, and
// then draws this texture into the window, with the gamma shader.
class GfxDevice : public Gfx
{
public:
    GfxDevice();
    ~GfxDevice() override;

    bool Initialize(int width, int height, bool windowed, int bitsPerPixel, bool verticalSync,
                    bool depthBuffer) override;
    bool OnLostDevice() override;
    void UpdateMatrices() override;
    void ApplyWindowMode() override;
    void ReleaseCursorClip() override;
    void GetDesktopSize(int& width, int& height) override;
    void GetScreenRect(math::rect& rect) override;

    void Render() override;
    void FlushQueue() override;
    SpriteVertex* DrawQuad(const SpriteQuad& quad) override;
    SpriteVertex* DrawQuadFaded(const SpriteQuad& quad) override;
    void DrawNode(IDrawable* drawable) override;
    void AddLine(math::vector2 from, math::vector2 to, std::uint32_t color) override;

    int FindTexture(const std::string& name) override;
    void RegisterTextureName(int texture, const std::string& name) override;
    // Like RegisterTextureName, but takes the hash of the name; see HashName.
    void RegisterTextureHash(int texture, std::uint32_t hash); // nothing calls it
    int ReleaseTexture(int texture) override;
    int AddTextureRef(int texture) override;
    void ReleaseAllTextures() override;
    math::vector2 GetTextureSize(int texture) override;
    int CreateTexture(int width, int height) override;
    int CreateTextureFromPixels(const std::uint32_t* pixels, int width, int height) override;
    std::uint32_t* LockTexture(int texture, int& pitch) override;
    void UnlockTexture(int texture) override;
    void UpdateTexture(int texture, const PixelBox& box, const std::uint32_t* pixels, int rowLength) override;
    bool SaveTexture(int texture, const std::string& path) override;
    const std::uint32_t* LockBackBuffer(int& width, int& height, int& pitch) override;
    void UnlockBackBuffer() override;

    std::unique_ptr<RenderTarget> CreateRenderTarget(int width, int height, int flags) override;
    bool HasGammaShader() const override { return m_gammaShader != 0; }

    int CreateMesh(const Mesh3D& mesh) override;
    void ReleaseMesh(int mesh) override;
    void* LockMesh(int mesh, int& stride, int& colorOffset) override;
    void UnlockMesh(int mesh) override;
    void SetTexture(int texture) override;
    void DrawMeshSubset(int subset, int mesh) override;
    void SetWorldMatrix(const math::matrix4& matrix) override;
    void GetWorldMatrix(math::matrix4& matrix) const override { matrix = m_world; }
    void SetProjectionMatrix(const math::matrix4& matrix) override;
    void GetProjectionMatrix(math::matrix4& matrix) const override { matrix = m_projection; }

    std::size_t GetDrawCalls() const { return m_batch ? m_batch->GetDrawCalls() : 0; }

protected:
    void RemoveDrawable(IDrawable* drawable) override;

private:
    void LoadGammaShader();
    math::vector2 GetPixelsPerUnit(const RenderTarget& target) const;
    void RenderPasses();
    void Present();
    void RenderPass(DeviceRenderTarget& target);
    // Draws the texture of the main target over the whole current target, with the gamma shader.
    void DrawGammaPass();
    void UpdateTransform();

    // Declared first, so that the device is destroyed last.
    std::unique_ptr<GraphicsDevice> m_device;
    std::optional<TextureTable> m_textures;
    std::optional<SpriteBatch> m_batch;
    std::optional<MeshTable> m_meshes;
    std::unique_ptr<DeviceRenderTarget> m_mainTarget;
    std::vector<std::uint32_t> m_backBuffer;

    // The place of a drawable in the drawing order. `index` is its position in the queue.
    struct Order {
        std::uint64_t key;
        std::size_t index;
        bool operator<(const Order& other) const
        {
            return key != other.key ? key < other.key : index < other.index;
        }
    };
    std::vector<Order> m_order;
    std::vector<RenderTarget*> m_targetsOfFrame;

    math::matrix4 m_world;
    math::matrix4 m_view;
    math::matrix4 m_projection;
    // The initial value of m_projection in each render pass.
    math::matrix4 m_sceneProjection;
    // The size of the area that the window shows, in virtual units.
    math::vector2 m_visible{1280, 720};
    // The scale and offset that were last passed to the pointer.
    math::vector2 m_pointerScale;
    math::vector2 m_pointerOffset;

    int m_gammaShader = 0;
    int m_gammaConstants[3] = {0, 0, 0};
};
