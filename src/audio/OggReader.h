#pragma once

#include "platform/AudioDevice.h"

#include <memory>
#include <string>

// Decodes an Ogg Vorbis file of the data, from its start to its end.
class OggReader
{
public:
    OggReader();
    ~OggReader();
    OggReader(OggReader&&) noexcept;
    OggReader& operator=(OggReader&&) noexcept;

    // False when the file isn't there or holds no Vorbis sound.
    bool Open(const std::string& fileName);
    AudioFormat GetFormat() const;

    // Fills the destination with samples; the size that came, less than asked for at the end of the file.
    std::size_t Read(void* destination, std::size_t size);
    // In seconds.
    double GetLength() const;
    // Reads on from that second. False when the sound has ended by then.
    bool Seek(double seconds);

private:
    struct State;
    std::unique_ptr<State> m_state;
};
