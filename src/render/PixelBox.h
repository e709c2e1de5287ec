#pragma once

// A part of a picture, in whole pixels.
struct PixelBox {
    int left;
    int top;
    int width;
    int height;
};
