#pragma once

#include "core/IUpdate.h"
#include "core/math/vector2.h"

#include <memory>
#include <string>

class SpriteMorph;

// Moves the vertices of a morph sprite, frame by frame. The sprite owns it.
class MorphControl : public IUpdate
{
public:
    MorphControl() : IUpdate(false) {}

    // From here on this control moves the sprite's vertices.
    void Attach(SpriteMorph* sprite);
    virtual void Init() = 0;

    // Later rooms bring the classes that the data may name, and the pointer that pulls at cloth. That gives
    // false while its button is up.
    using Factory = std::unique_ptr<MorphControl> (*)(const char* className, const char* data);
    static void SetFactory(Factory factory);
    static std::unique_ptr<MorphControl> Create(const std::string& className, const std::string& data);
    using Pointer = bool (*)(math::vector2& position);
    static void SetPointer(Pointer pointer);

protected:
    static bool GetPointer(math::vector2& position);

    SpriteMorph* m_sprite = nullptr;
};
