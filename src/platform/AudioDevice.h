#pragma once

#include <cstddef>
#include <memory>

// 16-bit samples, the channels interleaved.
struct AudioFormat {
    int channels = 2;
    int rate = 44100;

    bool operator==(const AudioFormat&) const = default;
};

// The machine's sound: voices that each play a buffer, or a queue of parts that somebody keeps filled.
// Buffers and voices are numbers above 0; any other number does nothing. Threads may share the device, but
// not a voice.
class AudioDevice
{
public:
    // Null without a sound card. May take long.
    static std::unique_ptr<AudioDevice> Open();
    // A device that nobody hears: what it plays is taken from it with Render.
    static std::unique_ptr<AudioDevice> OpenLoopback(int rate);
    virtual ~AudioDevice() = default;

    // To be called before all else. Only the device that was activated last may be used from then on.
    virtual void Activate() = 0;
    // False once the sound card or its server has gone: whatever plays has ended then, and so does all that
    // is started.
    virtual bool IsConnected() = 0;

    // Sound in memory, for any number of voices; 0 when the format can't be played.
    virtual int CreateBuffer(AudioFormat format, const void* samples, std::size_t size) = 0;
    // Only when no voice plays it any more.
    virtual void ReleaseBuffer(int buffer) = 0;

    // 0 when all voices are taken.
    virtual int CreateVoice() = 0;
    virtual void ReleaseVoice(int voice) = 0;

    // What the voice plays from now on: the buffer from its start.
    virtual void SetBuffer(int voice, int buffer, bool looped) = 0;
    // Or parts, one after the other; the samples are copied.
    virtual void QueuePart(int voice, AudioFormat format, const void* samples, std::size_t size) = 0;
    // Parts not yet played to their end.
    virtual int GetQueuedParts(int voice) = 0;
    virtual void ClearParts(int voice) = 0;

    // 1 is the level of the samples.
    virtual void SetGain(int voice, float gain) = 0;
    // 2 plays twice as fast.
    virtual void SetRate(int voice, float factor) = 0;

    // Starts, or goes on from where the voice was paused. Does nothing while it plays.
    virtual void Play(int voice) = 0;
    virtual void Pause(int voice) = 0;
    virtual void Rewind(int voice) = 0;
    virtual bool IsPlaying(int voice) = 0;

    // The next frames of a loopback device, in stereo; silence from any other.
    virtual void Render(float* samples, int frames) = 0;
};
