#pragma once

#include <string>

// Lets SoundManager and MusicManager read a volume slider. If the slider's name begins with "snd", it sets
// the volume of the sounds. If the name begins with "mus", it sets the volume of the music.
class IVolumeSlider
{
public:
    virtual const std::string& GetControlName() const = 0;
    // From 0 to 1.
    virtual float GetSliderValue() const = 0;

protected:
    ~IVolumeSlider() = default;
};
