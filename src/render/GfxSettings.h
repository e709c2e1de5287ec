#pragma once

#include "core/math/vector2.h"

// What "data/gfx_pc.xml" says about window, picture and pointer.
struct GfxSettings {
    // Whether the document was there.
    bool read = false;

    int touchScreen = -1; // -1 not said
    int mobile = -1;
    // 0 automatic, 1 the wide layout, others the normal one.
    int wide = -1;

    // Of the window before scaling; 0 for the usual size.
    int width = 0;
    int height = 0;
    float windowScale = 1;

    // Shift of the picture in virtual units, and its scale where the window has none.
    math::vector2 offset;
    math::vector2 scale{1.0f, 1.0f};
    bool hasScale = false;

    // The same for the pointer; data with a scale of its own corrects the mapping itself.
    math::vector2 mouseOffset;
    math::vector2 mouseScale{1.0f, 1.0f};
    bool hasMouseScale = false;

    // The size wanted for the inside of the window, in pixels.
    void GetWindowSize(int& windowWidth, int& windowHeight) const;
};

GfxSettings& GetGfxSettings();
