/*
 * Maps volumes to a logarithmic attenuation scale and back; the gain is derived from the
 * attenuation, so both agree on what is silent.
 */
#include "audio/Volume.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr int SILENT = -10000;
constexpr double SLOPE = static_cast<double>(3333.3f);
} // namespace

int VolumeToAttenuation(float volume)
{
    // Written in this way, the condition is also true for NaN.
    if (!(volume > 0.00001f))
        return SILENT;
    // For 0.5, log10 is about -0.301, which gives -1003. Volumes above 1 give 0.
    return static_cast<int>(
        std::clamp(static_cast<double>(std::log10(volume)) * SLOPE, static_cast<double>(SILENT), 0.0));
}

float AttenuationToVolume(int attenuation)
{
    return static_cast<float>(std::clamp(std::pow(10.0, attenuation / SLOPE), 0.0, 1.0));
}

float VolumeToGain(float volume)
{
    const int attenuation = VolumeToAttenuation(volume);
    return attenuation <= SILENT ? 0.0f : static_cast<float>(std::pow(10.0, attenuation / 2000.0));
}
