#pragma once

#include "core/math/vector2.h"

#include <string>

// The input of a run, one record a frame, written to a file or played from one. A replay sees the same input
// at the same times, and the same random numbers.
namespace InputRecord {
struct Frame {
    float rawTime = 0;
    float smoothedTime = 0;
    math::vector2 pointer;
    bool leftDown = false;
    bool rightDown = false;
};

// Each ends what went on before; false when the file can't be opened.
bool StartRecording(const std::string& path);
bool StartPlaying(const std::string& path);
void Stop();
bool IsRecording();
bool IsPlaying();

void Write(const Frame& frame);
// False at the end of the file, or where it is damaged: the playback is over then.
bool Read(Frame& frame);
} // namespace InputRecord
