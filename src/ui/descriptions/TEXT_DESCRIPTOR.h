#pragma once

#include "core/math/vector2.h"
#include "loading/cache/IFileMapper.h"

#include <string>

// The text of a control.
struct TEXT_DESCRIPTOR : IFileMapperObject {
    // "$ID_NAME" shows the localised text of "ID_NAME".
    std::string text;
    std::string font;
    std::uint32_t color = 0xFFFFFFFF;
    std::uint32_t align = 1;
    bool pixels = false;
    math::vector2 offset;
    // Stored in data caches, but not used.
    float reserved = 1.0f;
    std::uint32_t flags = 0;

    void Save(IFileMapperSaver& saver) override;
    void Load(IFileMapperLoader& loader, IFileMapper& owner) override;
};
