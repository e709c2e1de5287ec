#pragma once

#include <string>

// What the sound and music services ask the sender of a slider signal: a slider whose name begins with "snd"
// or "mus" sets their volume.
class IVolumeSlider
{
public:
    virtual const std::string& GetControlName() const = 0;
    // 0 to 1.
    virtual float GetSliderValue() const = 0;

protected:
    ~IVolumeSlider() = default;
};
