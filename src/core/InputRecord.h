#pragma once

#include "core/math/vector2.h"

#include <string>

// Records the pointer and the mouse buttons of a run in a file, and plays them back. The file has one record
// for each update of the game. The playback has the same frame times and the same seeds for random numbers as
// the recording.
namespace InputRecord {
struct Frame {
    float rawTime = 0;
    float smoothedTime = 0;
    math::vector2 pointer;
    bool leftDown = false;
    bool rightDown = false;
};

// Both functions first stop the current recording or playback. They return false if the file can't be opened.
bool StartRecording(const std::string& path);
bool StartPlaying(const std::string& path);
void Stop();
bool IsRecording();
bool IsPlaying();

void Write(const Frame& frame);
// Reads the next frame. At the end of the file, or if the record is damaged, returns false and stops the
// playback.
bool Read(Frame& frame);
} // namespace InputRecord
