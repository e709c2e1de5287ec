/*
 * Keeps the two functions that are set from outside. Until they are set, Create returns null and
 * GetPointer returns false.
 */
#include "scene/sprites/MorphControl.h"

namespace {
MorphControl::Factory s_factory = nullptr;
MorphControl::Pointer s_pointer = nullptr;
} // namespace

void MorphControl::SetFactory(Factory factory)
{
    s_factory = factory;
}

std::unique_ptr<MorphControl> MorphControl::Create(const std::string& className, const std::string& data)
{
    return s_factory && !className.empty() ? s_factory(className.c_str(), data.c_str()) : nullptr;
}

void MorphControl::SetPointer(Pointer pointer)
{
    s_pointer = pointer;
}

bool MorphControl::GetPointer(math::vector2& position)
{
    return s_pointer && s_pointer(position);
}

void MorphControl::Attach(SpriteMorph* sprite)
{
    // Must be set before Init, because implementations read the sprite's grid there.
    m_sprite = sprite;
    Register();
    Init();
}
