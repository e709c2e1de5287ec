#pragma once

#include <cstddef>
#include <memory>

// 16-bit samples, with interleaved channels.
struct AudioFormat {
    int channels = 2;
    int rate = 44100;

    bool operator==(const AudioFormat&) const = default;
};

// The sound output of the machine. A voice plays either a buffer, or a queue of parts that the caller keeps
// filled. Buffers and voices are numbers above 0. Calls for voice 0 have no effect. Several threads can use
// the device at the same time, but not the same voice.
class AudioDevice
{
public:
    // Opens the sound card, which can take a long time. Null if there is none.
    static std::unique_ptr<AudioDevice> Open();
    // Creates a device without output. Call Render to get its sound.
    static std::unique_ptr<AudioDevice> OpenLoopback(int rate);
    virtual ~AudioDevice() = default;

    // Call this before all other functions. If there are several devices, only the most recently activated
    // one works.
    virtual void Activate() = 0;
    // False if the sound card or the sound server is no longer available. All sounds have then ended, and a
    // new sound ends at once.
    virtual bool IsConnected() = 0;

    // Copies a sound into a buffer, which any number of voices can play. Returns 0 if the sound is empty, or
    // if the device can't play its format.
    virtual int CreateBuffer(AudioFormat format, const void* samples, std::size_t size) = 0;
    // Don't call this while a voice still plays the buffer.
    virtual void ReleaseBuffer(int buffer) = 0;

    // Returns 0 if all voices are in use.
    virtual int CreateVoice() = 0;
    virtual void ReleaseVoice(int voice) = 0;

    // Sets the buffer that the voice plays. Play then starts at the beginning of the buffer.
    virtual void SetBuffer(int voice, int buffer, bool looped) = 0;
    // Adds a part to the voice's queue, whose parts are played one after another. Copies the samples.
    virtual void QueuePart(int voice, AudioFormat format, const void* samples, std::size_t size) = 0;
    // Returns the number of parts that haven't been played to their end.
    virtual int GetQueuedParts(int voice) = 0;
    virtual void ClearParts(int voice) = 0;

    // With a gain of 1, the samples are played at their own volume.
    virtual void SetGain(int voice, float gain) = 0;
    // With a factor of 2, the sound is played twice as fast.
    virtual void SetRate(int voice, float factor) = 0;

    // Starts the voice, or continues where it was paused. Does nothing if the voice is playing.
    virtual void Play(int voice) = 0;
    virtual void Pause(int voice) = 0;
    virtual void Rewind(int voice) = 0;
    virtual bool IsPlaying(int voice) = 0;

    // Stores the next `frames` frames of a loopback device's sound in `samples`. A frame consists of a left
    // and a right sample. Other devices store silence.
    virtual void Render(float* samples, int frames) = 0;
};
