#pragma once

#include "audio/OggReader.h"

#include <cstdint>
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
    // Goes on there where it would be by now: what the old device had ahead is lost with it.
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
    std::int64_t GetPlayedTime() const;

    AudioDevice* m_device;
    int m_voice = 0;
    OggReader m_reader;
    std::vector<char> m_part;
    bool m_looped = false;
    bool m_playing = false;
    bool m_atEnd = true;
    // By GetRunningTime: how long it had played when it was last started, and when that was.
    std::int64_t m_playedBefore = 0;
    std::int64_t m_startTime = 0;
};
