#pragma once

#include "platform/AudioDevice.h"

#include <string>
#include <vector>

// A complete sound in memory.
struct SoundData {
    AudioFormat format;
    std::vector<char> samples;
};

// Decodes a whole file. False if the file doesn't exist, has another format or contains no samples.
bool ReadWavFile(const std::string& fileName, SoundData& sound);
bool ReadOggFile(const std::string& fileName, SoundData& sound);
