#pragma once

#include "core/IUpdate.h"
#include "core/math/vector2.h"

#include <memory>
#include <string>

class SpriteMorph;

// Moves the vertices of a morph sprite in every frame. The sprite owns its MorphControl.
class MorphControl : public IUpdate
{
public:
    MorphControl() : IUpdate(false) {}

    // Makes this object move the sprite's vertices.
    void Attach(SpriteMorph* sprite);
    virtual void Init() = 0;

    // The factory creates the MorphControl for a class name in a document. The Pointer function gets the
    // position of the mouse pointer, which pulls at cloth, and returns false while the mouse button is up.
    // Code in src/ui sets both functions, because this folder must not depend on src/ui.
    using Factory = std::unique_ptr<MorphControl> (*)(const char* className, const char* data);
    static void SetFactory(Factory factory);
    static std::unique_ptr<MorphControl> Create(const std::string& className, const std::string& data);
    using Pointer = bool (*)(math::vector2& position);
    static void SetPointer(Pointer pointer);

protected:
    static bool GetPointer(math::vector2& position);

    SpriteMorph* m_sprite = nullptr;
};
