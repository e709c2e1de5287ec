#pragma once

#include "render/RenderTarget.h"

class GraphicsDevice;
class TextureTable;

// A render target of the graphics device.
class DeviceRenderTarget : public RenderTarget
{
public:
    DeviceRenderTarget(GraphicsDevice& device, TextureTable& textures, int width, int height, int flags);
    ~DeviceRenderTarget() override;

    void Restore() override;
    void Release() override;
    int GetTexture() const override { return m_texture; }
    bool CopyTo(int texture) override;

    // Makes the target receive all further drawing. False if the device had no memory for it.
    bool Begin();

private:
    GraphicsDevice& m_device;
    TextureTable& m_textures;
    int m_texture = -1;
    unsigned m_target = 0;
};
