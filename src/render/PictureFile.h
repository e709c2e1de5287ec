#pragma once

#include "core/math/vector2.h"
#include "render/images/ImageDecoders.h"

#include <string>

// Reads a picture file. False if the file can't be read. The caller should log this. The extension of the
// file name selects the format. A JPEG picture gets its transparency from a mask file, if there is one. Works
// on any thread.
bool ReadPicture(const std::string& name, DecodedImage& image);
// (-1, -1) if the file can't be read.
math::vector2 ReadPictureSize(const std::string& name);
