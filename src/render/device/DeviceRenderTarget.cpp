#include "render/device/DeviceRenderTarget.h"

#include "core/Log.h"
#include "platform/GraphicsDevice.h"
#include "render/TextureTable.h"

DeviceRenderTarget::DeviceRenderTarget(GraphicsDevice& device, TextureTable& textures, int width, int height,
                                       int flags)
    : RenderTarget(width, height, flags), m_device(device), m_textures(textures)
{
    DeviceRenderTarget::Restore();
}

DeviceRenderTarget::~DeviceRenderTarget()
{
    DeviceRenderTarget::Release();
}

void DeviceRenderTarget::Restore()
{
    Release();
    const unsigned texture = m_device.CreateTexture(GetWidth(), GetHeight());
    if (!texture) {
        Log("DeviceRenderTarget: can't create a target of %i x %i: nothing is drawn into it", GetWidth(),
            GetHeight());
        return;
    }
    m_texture = m_textures.Adopt(texture, GetWidth(), GetHeight());
    m_target = m_device.CreateTarget(texture, GetWidth(), GetHeight());
}

void DeviceRenderTarget::Release()
{
    if (m_target)
        m_device.DeleteTarget(m_target);
    m_textures.Release(m_texture);
    m_target = 0;
    m_texture = -1;
}

bool DeviceRenderTarget::Begin()
{
    if (m_target)
        m_device.SetTarget(m_target, GetWidth(), GetHeight());
    return m_target != 0;
}

bool DeviceRenderTarget::CopyTo(int texture)
{
    const math::vector2 size = m_textures.GetSize(texture);
    if (!m_target || size != math::vector2(GetWidth(), GetHeight()))
        return false;
    int pitch = 0;
    std::uint32_t* pixels = m_textures.Lock(texture, pitch);
    if (!pixels)
        return false;
    m_device.ReadTexture(m_textures.GetDeviceTexture(m_texture), pixels, GetWidth());
    m_textures.Unlock(texture);
    return true;
}
