/*
 * Finishes the groups in a frame where LoaderLock counts no threads.
 */
#include "render/device/Gfx_fake.h"

#include "core/LoaderLock.h"

void Gfx_fake::Render()
{
    if (LoaderLock::GetThreadCount() == 0)
        m_groups.Finish();
}
