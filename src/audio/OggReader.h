#pragma once

#include "platform/AudioDevice.h"

#include <memory>
#include <string>

// Decodes an Ogg Vorbis file.
class OggReader
{
public:
    OggReader();
    ~OggReader();
    OggReader(OggReader&&) noexcept;
    OggReader& operator=(OggReader&&) noexcept;

    // False if the file doesn't exist, isn't a Vorbis file or has more than two channels.
    bool Open(const std::string& fileName);
    AudioFormat GetFormat() const;

    // Fills the destination with samples. Returns the number of bytes, which is less than `size` only if the
    // sound has ended.
    std::size_t Read(void* destination, std::size_t size);
    // Seconds.
    double GetLength() const;
    // Continues reading at this time. False if the sound is shorter or damaged.
    bool Seek(double seconds);

private:
    struct State;
    std::unique_ptr<State> m_state;
};
