/*
 * Takes a picture from a render target, blurs it in main memory on a second thread and writes it
 * back to the same texture. Capture reads the pixels and starts BlurJob; the caller polls IsDone
 * and then calls Upload. The atomic m_done hands m_pixels over from the thread, which never
 * touches the texture.
 */
#include "shell/effects/BlurredPicture.h"

#include "core/Thread.h"
#include "render/Gfx.h"
#include "render/RenderTarget.h"
#include "render/images/gFilter.h"

#include <algorithm>

std::unique_ptr<BlurredPicture> BlurredPicture::Capture(RenderTarget& target)
{
    std::unique_ptr<BlurredPicture> picture(new BlurredPicture(target.GetWidth(), target.GetHeight()));
    if (!picture->Read(target))
        return nullptr;
    picture->m_thread = StartThread([picture = picture.get()] { picture->BlurJob(); });
    // Without a thread, the blur runs here, so IsDone is already true when Capture returns.
    if (!picture->m_thread.joinable())
        picture->BlurJob();
    return picture;
}

BlurredPicture::BlurredPicture(int width, int height)
    : m_width(width), m_height(height), m_texture(Gfx::Instance().CreateTexture(width, height))
{
    m_watch.Start();
}

// The blur may still be running while this body releases the texture, because m_thread joins only
// when the members are destroyed. As the last member, it is destroyed before m_pixels, which the
// blur uses.
BlurredPicture::~BlurredPicture()
{
    if (Gfx::IsAlive())
        Gfx::Instance().ReleaseTexture(m_texture);
}

bool BlurredPicture::Read(RenderTarget& target)
{
    if (!target.CopyTo(m_texture)) {
        Log("Zoom effect: error copyToTexture!");
        return false;
    }
    StopWatch watch;
    watch.Start();
    int pitch = 0;
    const std::uint32_t* pixels = Gfx::Instance().LockTexture(m_texture, pitch);
    if (!pixels) {
        Log("Zoom effect: error create p_txtData!");
        return false;
    }
    m_pixels.assign(pixels, pixels + static_cast<std::ptrdiff_t>(m_width) * m_height);
    Gfx::Instance().UnlockTexture(m_texture);
    Log("Zoom effect::Copy from texture to system memory time: %f", watch.GetElapsed() * 1000);
    return true;
}

void BlurredPicture::BlurJob()
{
    constexpr int strength = 2;
    gFilter(strength).Blur(m_pixels.data(), m_width, m_height);
    m_done = true;
}

int BlurredPicture::Upload()
{
    StopWatch watch;
    watch.Start();
    int pitch = 0;
    if (std::uint32_t* pixels = Gfx::Instance().LockTexture(m_texture, pitch)) {
        std::ranges::copy(m_pixels, pixels);
        Gfx::Instance().UnlockTexture(m_texture);
    }
    Log("Zoom effect::Copy from system memory to texture time: %f", watch.GetElapsed() * 1000);
    Log("Zoom effect: Blur all time: %f", m_watch.GetElapsed() * 1000);
    return m_texture;
}
