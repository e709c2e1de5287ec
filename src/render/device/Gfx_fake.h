/*
 * Answers the calls of the graphics interface with fixed values and without a device. Initialize
 * still sets up the layout in the base class, so code that reads the virtual screen works as
 * usual. Quads and locked memory come back as null, so callers must check the pointer before they
 * write through it.
 */
#pragma once

#include "render/Gfx.h"

// Draws nothing, so that the game can run without a screen. All pictures seem to be loaded.
class Gfx_fake : public Gfx
{
public:
    bool Initialize(int width, int height, bool windowed, int, bool, bool) override
    {
        return InitializeLayout(width, height, windowed);
    }
    // Ends a preload at once, unless documents are being read.
    void Render() override;
    bool OnLostDevice() override { return true; }

    SpriteVertex* DrawQuad(const SpriteQuad&) override { return nullptr; }
    SpriteVertex* DrawQuadFaded(const SpriteQuad&) override { return nullptr; }
    void DrawNode(IDrawable*) override {}
    void AddLine(math::vector2, math::vector2, std::uint32_t) override {}
    // Nothing here draws the queue, but it must still be emptied, or it would keep growing.
    void FlushQueue() override { m_queue.clear(); }

    int GetTexture(const std::string&) override { return 1; }
    // A search finds nothing, although GetTexture gives 1 for the same name.
    int FindTexture(const std::string&) override { return -1; }
    void RegisterTextureName(int, const std::string&) override {}
    int ReleaseTexture(int) override { return 0; }
    int AddTextureRef(int) override { return 1; }
    void ReleaseAllTextures() override {}
    math::vector2 GetTextureSize(int) override { return {}; }
    int CreateTexture(int, int) override { return 1; }
    int CreateTextureFromFile(const std::string&) override { return 0; }
    int CreateTextureFromPixels(const std::uint32_t*, int, int) override { return 1; }
    int LoadTextureTile(const std::string&, int, int, math::rect&) override { return 1; }
    std::uint32_t* LockTexture(int, int&) override { return nullptr; }
    void UnlockTexture(int) override {}
    const std::uint32_t* LockBackBuffer(int&, int&, int&) override { return nullptr; }
    void UnlockBackBuffer() override {}

    // The same answer that MeshTable::Create gives for a mesh it refuses.
    int CreateMesh(const Mesh3D&) override { return -1; }
    void ReleaseMesh(int) override {}
    void* LockMesh(int, int&, int&) override { return nullptr; }
    void UnlockMesh(int) override {}
    void SetTexture(int) override {}
    void DrawMeshSubset(int, int) override {}
    void SetWorldMatrix(const math::matrix4&) override {}
    // The caller's matrix keeps its old content, so it should be initialized before the call.
    void GetWorldMatrix(math::matrix4&) const override {}
    void SetProjectionMatrix(const math::matrix4&) override {}
    void GetProjectionMatrix(math::matrix4&) const override {}
};
