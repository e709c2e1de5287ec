#pragma once

#include "core/math/vector2.h"
#include "loading/cache/IFileMapper.h"

#include <array>
#include <optional>
#include <string>

// How the first sprite of the button's model looks in one state of the button: its picture, size and
// position. The colour is stored, but not used.
struct STYLE_STATE {
    std::string name;
    float scale = 1.0f;
    math::vector2 offset;
    std::uint32_t color = 0xFFFFFFFF;
};

// How a button looks in each of its states. Several buttons can share a style.
struct BUTTON_STYLE : IFileMapperObject {
    enum State { Normal, Active, Pressed, Disabled };
    std::array<std::optional<STYLE_STATE>, 4> states;

    void Save(IFileMapperSaver& saver) override;
    void Load(IFileMapperLoader& loader, IFileMapper& owner) override;
};
