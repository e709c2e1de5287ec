#pragma once

#include "platform/AudioDevice.h"

#include <string>
#include <vector>

// A whole sound in memory.
struct SoundData {
    AudioFormat format;
    std::vector<char> samples;
};

// False when the file isn't there, is of another kind, or holds nothing.
bool ReadWavFile(const std::string& fileName, SoundData& sound);
bool ReadOggFile(const std::string& fileName, SoundData& sound);
