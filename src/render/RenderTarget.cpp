#include "render/RenderTarget.h"

#include "render/Gfx.h"

#include <vector>

namespace {
std::vector<RenderTarget*>& GetAll()
{
    // Never destroyed, because the last targets are removed from this list at the very end of the program.
    static std::vector<RenderTarget*>& all = *new std::vector<RenderTarget*>;
    return all;
}
} // namespace

RenderTarget::RenderTarget(int width, int height, int flags)
    : m_width(width), m_height(height), m_flags(flags)
{
    GetAll().push_back(this);
}

RenderTarget::~RenderTarget()
{
    std::erase(GetAll(), this);
    if (Gfx::IsAlive())
        Gfx::Instance().RemoveRenderTarget(this);
}

void RenderTarget::RestoreAll()
{
    for (RenderTarget* target : GetAll())
        target->Restore();
}

void RenderTarget::ReleaseAll()
{
    for (RenderTarget* target : GetAll())
        target->Release();
}
