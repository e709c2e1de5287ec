#pragma once

#include "core/math/vector2.h"
#include "render/images/ImageDecoders.h"

#include <string>

// Reads the picture in a file by the ending of its name, with its mask. False, without a log line, when there
// is none. From any thread.
bool ReadPicture(const std::string& name, DecodedImage& image);
// (-1, -1) for a file that can't be read.
math::vector2 ReadPictureSize(const std::string& name);
