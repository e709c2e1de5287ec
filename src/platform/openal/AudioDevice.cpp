/*
 * Plays sounds through OpenAL, whose names for buffers and sources serve as the numbers of buffers
 * and voices, with 0 for failure. A voice plays either one buffer from SetBuffer() or a queue of
 * parts from QueuePart(), which the voice's methods create and delete themselves. A voice that is
 * released while playing is made silent and waits in m_fading until a later call deletes it.
 * OpenAL functions act on the current context, so Activate() has to come before work with buffers
 * and voices.
 */
#include "platform/AudioDevice.h"

#include <algorithm>
#include <chrono>
#include <cstdint>
#include <cstring>
#include <mutex>
#include <vector>

#define AL_ALEXT_PROTOTYPES
#include <al.h>
#include <alc.h>
#include <alext.h>

namespace {
constexpr int STEREO = 2;

// Stores a sound in a buffer. Copies a mono sound to both channels, because the library would treat mono as a
// sound at a point in space, and play it more quietly.
bool FillBuffer(ALuint buffer, AudioFormat format, const void* samples, std::size_t size)
{
    // Declared outside the branch because samples points into it until the library has copied the
    // data. Two mono samples a and b become a, a, b, b, so 4 bytes turn into 8.
    std::vector<std::int16_t> bothSides;
    if (format.channels == 1) {
        std::vector<std::int16_t> mono(size / sizeof(std::int16_t));
        std::memcpy(mono.data(), samples, mono.size() * sizeof(std::int16_t));
        bothSides.reserve(mono.size() * 2);
        for (const std::int16_t sample : mono)
            bothSides.insert(bothSides.end(), 2, sample);
        samples = bothSides.data();
        size = bothSides.size() * sizeof(std::int16_t);
    } else if (format.channels != STEREO) {
        return false;
    }
    // An old error would stay until it is read, and would look like a failure of this upload.
    alGetError();
    alBufferData(buffer, AL_FORMAT_STEREO16, samples, static_cast<ALsizei>(size), format.rate);
    return alGetError() == AL_NO_ERROR;
}

int GetProperty(int voice, ALenum property)
{
    ALint value = 0;
    alGetSourcei(static_cast<ALuint>(voice), property, &value);
    return value;
}

class OpenAlDevice : public AudioDevice
{
public:
    OpenAlDevice(ALCdevice* device, ALCcontext* context, bool loopback)
        : m_device(device), m_context(context), m_loopback(loopback)
    {
    }
    ~OpenAlDevice() override
    {
        // A current context can't be destroyed, so detach it first. The check leaves the context
        // of another device current.
        if (alcGetCurrentContext() == m_context)
            alcMakeContextCurrent(nullptr);
        alcDestroyContext(m_context);
        alcCloseDevice(m_device);
    }

    void Activate() override { alcMakeContextCurrent(m_context); }

    bool IsConnected() override
    {
        ALCint connected = 0;
        alcGetIntegerv(m_device, ALC_CONNECTED, 1, &connected);
        return connected;
    }

    // Returns 0 for empty data, for a format with other than one or two channels, and if the
    // library rejects the data.
    int CreateBuffer(AudioFormat format, const void* samples, std::size_t size) override
    {
        ALuint buffer = 0;
        alGenBuffers(1, &buffer);
        if (size > 0 && FillBuffer(buffer, format, samples, size))
            return static_cast<int>(buffer);
        alDeleteBuffers(1, &buffer);
        return 0;
    }

    void ReleaseBuffer(int buffer) override
    {
        // The library doesn't delete a buffer that a voice still uses, and a released voice may be
        // fading out with this one. So delete these voices now, without waiting.
        DeleteFaded(std::chrono::milliseconds(0));
        const auto name = static_cast<ALuint>(buffer);
        if (buffer > 0)
            alDeleteBuffers(1, &name);
    }

    int CreateVoice() override
    {
        ALuint source = 0;
        alGetError();
        alGenSources(1, &source);
        if (alGetError() != AL_NO_ERROR) {
            // The number of sources is limited, and voices that are fading out still occupy some.
            // Give these up and try once more.
            DeleteFaded(std::chrono::milliseconds(0));
            alGenSources(1, &source);
            if (alGetError() != AL_NO_ERROR)
                return 0;
        }
        // Play the channels of the file unchanged: the game doesn't place sounds in space.
        alSourcei(source, AL_SOURCE_RELATIVE, AL_TRUE);
        alSourcei(source, AL_DIRECT_CHANNELS_SOFT, AL_TRUE);
        return static_cast<int>(source);
    }

    void ReleaseVoice(int voice) override
    {
        if (voice <= 0)
            return;
        DeleteFaded(FADE_TIME);
        if (!IsPlaying(voice)) {
            DeleteVoice(voice);
            return;
        }
        // Make the voice silent now, and delete it later: a loud sound that is cut off ends with an audible
        // click.
        SetGain(voice, 0);
        // Locked only here, because DeleteFaded() above locks the same mutex, and a thread can't
        // lock it twice.
        const std::lock_guard guard(m_fadingLock);
        m_fading.push_back({voice, Clock::now()});
    }

    void SetBuffer(int voice, int buffer, bool looped) override
    {
        // The library refuses a new buffer for a voice that is playing or has a queue, so stop and
        // empty it first.
        ClearParts(voice);
        alSourcei(static_cast<ALuint>(voice), AL_BUFFER, buffer);
        alSourcei(static_cast<ALuint>(voice), AL_LOOPING, looped);
    }

    void QueuePart(int voice, AudioFormat format, const void* samples, std::size_t size) override
    {
        const auto source = static_cast<ALuint>(voice);
        // If the voice has run out of parts, remove the played parts. Otherwise, the voice would play them
        // again.
        if (GetProperty(voice, AL_SOURCE_STATE) == AL_STOPPED) {
            DeletePlayedParts(voice);
            // A stopped source counts its whole queue as played, even parts that are added later.
            // After the rewind, the new part counts as waiting.
            alSourceRewind(source);
        }
        // Refills a played part if there is one, so a steady stream doesn't need a new buffer for
        // each part.
        ALuint part = 0;
        if (GetProperty(voice, AL_BUFFERS_PROCESSED) > 0)
            alSourceUnqueueBuffers(source, 1, &part);
        else
            alGenBuffers(1, &part);
        FillBuffer(part, format, samples, size);
        alSourceQueueBuffers(source, 1, &part);
    }

    int GetQueuedParts(int voice) override
    {
        // Played parts stay in the queue until they are removed. With 5 parts in the queue and 2
        // of them played, 3 are left, including the current one.
        return GetProperty(voice, AL_BUFFERS_QUEUED) - GetProperty(voice, AL_BUFFERS_PROCESSED);
    }

    // Stopping marks the parts of a queue as played, which lets DeletePlayedParts() remove them. A
    // buffer from SetBuffer() is only detached, because ReleaseBuffer() deletes it and other
    // voices may share it.
    void ClearParts(int voice) override
    {
        const auto source = static_cast<ALuint>(voice);
        const bool hasParts = GetProperty(voice, AL_SOURCE_TYPE) == AL_STREAMING;
        if (hasParts && GetProperty(voice, AL_SOURCE_STATE) == AL_INITIAL)
            PlaySilently(source);
        alSourceStop(source);
        if (hasParts)
            DeletePlayedParts(voice);
        alSourceRewind(source);
        alSourcei(source, AL_BUFFER, 0);
    }

    void SetGain(int voice, float gain) override { alSourcef(static_cast<ALuint>(voice), AL_GAIN, gain); }
    void SetRate(int voice, float factor) override
    {
        alSourcef(static_cast<ALuint>(voice), AL_PITCH, factor);
    }

    void Play(int voice) override
    {
        // Without these checks, alSourcePlay would restart a playing voice, and repeat a queue that has
        // ended.
        if (IsPlaying(voice))
            return;
        if (GetProperty(voice, AL_SOURCE_TYPE) == AL_STREAMING &&
            GetProperty(voice, AL_SOURCE_STATE) == AL_STOPPED)
            DeletePlayedParts(voice);
        alSourcePlay(static_cast<ALuint>(voice));
    }
    void Pause(int voice) override { alSourcePause(static_cast<ALuint>(voice)); }
    void Rewind(int voice) override { alSourceRewind(static_cast<ALuint>(voice)); }
    bool IsPlaying(int voice) override { return GetProperty(voice, AL_SOURCE_STATE) == AL_PLAYING; }

    // Needs room for two floats per frame. Only a loopback device renders on request, so other
    // devices return silence.
    void Render(float* samples, int frames) override
    {
        if (m_loopback)
            alcRenderSamplesSOFT(m_device, samples, frames);
        else
            std::fill_n(samples, frames * STEREO, 0.0f);
    }

private:
    using Clock = std::chrono::steady_clock;
    // The time after which a voice with volume 0 should be silent. The library applies a new volume within
    // one of its update periods.
    static constexpr std::chrono::milliseconds FADE_TIME{60};
    struct FadingVoice {
        int voice;
        Clock::time_point since;
    };

    // Deletes the released voices that have been fading out for at least this time.
    void DeleteFaded(Clock::duration time)
    {
        const std::lock_guard guard(m_fadingLock);
        // A time of 0 takes all voices in the list. With 60 ms, a voice released 100 ms ago is
        // deleted, and one released 20 ms ago stays.
        std::erase_if(m_fading, [this, end = Clock::now() - time](const FadingVoice& fading) {
            if (fading.since > end)
                return false;
            DeleteVoice(fading.voice);
            return true;
        });
    }

    void DeleteVoice(int voice)
    {
        // Deleting a source doesn't delete the buffers in its queue, so this must come first.
        ClearParts(voice);
        const auto source = static_cast<ALuint>(voice);
        alDeleteSources(1, &source);
    }

    // Plays a voice silently for a moment, because the library returns queued parts only from a voice that
    // has played.
    static void PlaySilently(ALuint source)
    {
        ALfloat gain = 0;
        alGetSourcef(source, AL_GAIN, &gain);
        alSourcef(source, AL_GAIN, 0);
        alSourcePlay(source);
        alSourceStop(source);
        alSourcef(source, AL_GAIN, gain);
    }

    static void DeletePlayedParts(int voice)
    {
        for (int count = GetProperty(voice, AL_BUFFERS_PROCESSED); count > 0; --count) {
            ALuint part = 0;
            alSourceUnqueueBuffers(static_cast<ALuint>(voice), 1, &part);
            alDeleteBuffers(1, &part);
        }
    }

    ALCdevice* m_device;
    ALCcontext* m_context;
    bool m_loopback;
    std::mutex m_fadingLock;
    std::vector<FadingVoice> m_fading;
};

// Takes over the device: the returned object closes it, or this function does if there is no
// context.
std::unique_ptr<AudioDevice> CreateDevice(ALCdevice* device, const ALCint* attributes, bool loopback)
{
    if (!device)
        return nullptr;
    if (ALCcontext* context = alcCreateContext(device, attributes))
        return std::make_unique<OpenAlDevice>(device, context, loopback);
    alcCloseDevice(device);
    return nullptr;
}
} // namespace

std::unique_ptr<AudioDevice> AudioDevice::Open()
{
    return CreateDevice(alcOpenDevice(nullptr), nullptr, false);
}

std::unique_ptr<AudioDevice> AudioDevice::OpenLoopback(int rate)
{
    // Stereo and float have to match the buffer that Render() fills. The zero ends the list.
    const ALCint attributes[] = {ALC_FORMAT_CHANNELS_SOFT,
                                 ALC_STEREO_SOFT,
                                 ALC_FORMAT_TYPE_SOFT,
                                 ALC_FLOAT_SOFT,
                                 ALC_FREQUENCY,
                                 rate,
                                 0};
    return CreateDevice(alcLoopbackOpenDeviceSOFT(nullptr), attributes, true);
}
