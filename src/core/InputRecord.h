#pragma once

#include "core/math/vector2.h"

#include <string>

// Records the mouse input of a run in a file, one record per frame, and plays it back. The playback has the
// same mouse input, the same frame times and the same random numbers as the recording.
namespace InputRecord {
struct Frame {
    float rawTime = 0;
    float smoothedTime = 0;
    math::vector2 pointer;
    bool leftDown = false;
    bool rightDown = false;
};

// Both functions first stop the previous recording or playback. False if the file can't be opened.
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
