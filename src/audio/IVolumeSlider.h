#pragma once

#include <string>

// The part of a slider that the sound and music services use. If the slider's name begins with "snd", it sets
// the volume of the sounds. If the name begins with "mus", it sets the volume of the music.
class IVolumeSlider
{
public:
    virtual const std::string& GetControlName() const = 0;
    // 0 to 1.
    virtual float GetSliderValue() const = 0;

protected:
    ~IVolumeSlider() = default;
};
