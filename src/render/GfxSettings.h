#pragma once

#include "core/math/vector2.h"

// The settings for the window, the picture and the pointer, which are read from "data/gfx_pc.xml".
struct GfxSettings {
    // True once the document has been read. Before that, touchScreen, mobile and wide are -1.
    bool read = false;

    int touchScreen = -1;
    int mobile = -1;
    // The layout: 0 selects it by the shape of the screen, 1 is wide, and any other value normal.
    int wide = -1;

    // The size of the window in pixels, before windowScale is applied. 0 for the default, 1280 x 720.
    int width = 0;
    int height = 0;
    float windowScale = 1;

    // The offset of the picture in virtual units, and its scale. If windowScale isn't 1, the picture is drawn
    // with windowScale instead of this scale.
    math::vector2 offset;
    math::vector2 scale{1.0f, 1.0f};
    bool hasScale = false;

    // The pointer's offset and scale. WinMouse applies them to the positions in the window's events.
    math::vector2 mouseOffset;
    math::vector2 mouseScale{1.0f, 1.0f};
    bool hasMouseScale = false;

    // Returns the size that the content of the window should have, in pixels.
    void GetWindowSize(int& windowWidth, int& windowHeight) const;
};

GfxSettings& GetGfxSettings();
