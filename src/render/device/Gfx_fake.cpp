#include "render/device/Gfx_fake.h"

#include "core/LoaderLock.h"

#include <utility>

void Gfx_fake::Render()
{
    if (LoaderLock::GetThreadCount() > 0)
        return;
    m_preload.active = false;
    // The callback may begin the next preload.
    if (const auto onFinished = std::exchange(m_preload.onFinished, nullptr))
        onFinished();
}
