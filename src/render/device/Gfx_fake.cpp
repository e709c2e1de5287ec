#include "render/device/Gfx_fake.h"

#include <utility>

void Gfx_fake::Render()
{
    m_preload.active = false;
    // The callback may begin the next preload.
    if (const auto onFinished = std::exchange(m_preload.onFinished, nullptr))
        onFinished();
}
