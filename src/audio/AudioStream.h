#pragma once

#include "audio/OggReader.h"

#include <cstdint>
#include <vector>

// Plays a long sound file without loading all of it: Refill reads the next part while the sound plays. At
// most four parts wait in the device's queue.
class AudioStream
{
public:
    // `partSize` is the size of a decoded part in bytes.
    AudioStream(AudioDevice& device, std::size_t partSize);
    ~AudioStream();
    AudioStream(const AudioStream&) = delete;
    AudioStream& operator=(const AudioStream&) = delete;

    // Opens a file, and closes the previous one. False if the file can't be read, or if all voices of the
    // device are in use.
    bool Open(const std::string& fileName, bool looped);
    void Close();
    // Continues on another device, at the position that the sound would have reached by now without the
    // change.
    void MoveTo(AudioDevice& device);
    void SetLooped(bool looped);

    void Play();
    void Pause();
    void SetGain(float gain);
    bool IsPlaying() const { return m_playing; }

    // Reads the next part if the queue isn't full. False once the whole file has been played. Call this
    // several times while a part plays.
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
    // How long the file had already played when Play last started or resumed it, and the time of that call.
    // Both are in nanoseconds of GetRunningTime.
    std::int64_t m_playedBefore = 0;
    std::int64_t m_startTime = 0;
};
