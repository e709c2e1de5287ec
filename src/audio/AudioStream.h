#pragma once

#include "audio/OggReader.h"

#include <cstdint>
#include <vector>

// Streams a long sound file, with at most four parts queued at a time.
class AudioStream
{
public:
    // `partSize` is in bytes.
    AudioStream(AudioDevice& device, std::size_t partSize);
    ~AudioStream();
    AudioStream(const AudioStream&) = delete;
    AudioStream& operator=(const AudioStream&) = delete;

    // Opens a file instead of the previous one. Returns false if the file can't be read or all voices are in
    // use.
    bool Open(const std::string& fileName, bool looped);
    void Close();
    // Continues on another device, at the position that the sound would have reached by now. The old device's
    // queue is lost.
    void MoveTo(AudioDevice& device);
    void SetLooped(bool looped);

    void Play();
    void Pause();
    void SetGain(float gain);
    bool IsPlaying() const { return m_playing; }

    // Reads the next part if the queue isn't full. Call this several times while a part plays. Returns false
    // when the whole file has been played.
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
    // How long the file had played before the most recent start or resume, and the time of that start or
    // resume. In nanoseconds of GetRunningTime.
    std::int64_t m_playedBefore = 0;
    std::int64_t m_startTime = 0;
};
