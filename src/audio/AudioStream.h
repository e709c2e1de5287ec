#pragma once

#include "audio/OggReader.h"

#include <vector>

// Plays a long file while it is read: a voice that has four parts of the sound ahead of it, never the whole.
class AudioStream
{
public:
    // The size of a part in bytes.
    AudioStream(AudioDevice& device, std::size_t partSize);
    ~AudioStream();
    AudioStream(const AudioStream&) = delete;
    AudioStream& operator=(const AudioStream&) = delete;

    // Takes the place of what was played before. False, and silent, when the file can't be read or all voices
    // are taken.
    bool Open(const std::string& fileName, bool looped);
    void Close();
    // Goes on there. What the old device had ahead, less than a second, is lost with it.
    void MoveTo(AudioDevice& device);
    void SetLooped(bool looped);

    void Play();
    void Pause();
    void SetGain(float gain);
    bool IsPlaying() const { return m_playing; }

    // Reads on when a part is missing; to be called more often than parts end. False once the last one has
    // been played.
    bool Refill();

private:
    bool QueueNextPart();

    AudioDevice* m_device;
    int m_voice = 0;
    OggReader m_reader;
    std::vector<char> m_part;
    bool m_looped = false;
    bool m_playing = false;
    bool m_atEnd = true;
};
