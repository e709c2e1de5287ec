#pragma once

#include "audio/AudioStream.h"
#include "core/Signal.h"
#include "core/Singleton.h"
#include "core/math/Random.h"
#include "platform/AudioDevice.h"

#include <atomic>
#include <deque>
#include <map>
#include <memory>
#include <mutex>
#include <string>

struct SoundData;

// What the data says of a sound.
struct SoundEntry {
    float volume = 1.0f;
    bool looped = false;
    // While the sound plays, the music drops to this level for so many seconds; 0 seconds: it doesn't.
    float musicVolume = -1.0f;
    float musicTime = 0;
    char key = 0;
    // How often the sound may play at once.
    int instanceCount = 1;
    // The part of its speed by which it varies from one time to the next.
    float pitch = 0;
    // Read from its file while it plays; for long sounds.
    bool streamed = false;
    // Follows the volume of the music instead of that of the sounds.
    bool isMusic = false;
};

// Plays the game's sounds by name. A sound that is played is known by the number of its instance, from 1, the
// same at every play; 0 and -1 name nothing. Without a sound card everything here is silent and keeps its
// settings.
class SoundManager : public Singleton<SoundManager>
{
public:
    SoundManager();
    ~SoundManager();

    // Opens the sound card when that hasn't been done. Any thread may ask.
    bool Initialize();
    // Takes the place of the old device. Loops begin anew, streams go on, short sounds are over.
    void SetDevice(std::unique_ptr<AudioDevice> device);
    // Null without a sound card.
    AudioDevice* GetDevice();
    // For the main thread: true once, after it has turned out that there is no sound card.
    bool TakeDeviceMissing();

    // Names don't distinguish upper and lower case. The first sound of a name stays.
    bool LoadSound(const SoundEntry& entry, const std::string& name, const std::string& fileName);
    // While this is on, sounds are loaded without being decoded: they take neither time nor memory until they
    // are first played.
    void SetDecodeOnDemand(bool onDemand) { m_decodeOnDemand = onDemand; }
    // Decodes the whole sound now, even one that would be streamed: playing it then reads nothing.
    void Prepare(const std::string& name);
    // Sounds that are decoded on demand give their memory back, unless they play now, and are decoded anew
    // when they are next played.
    void ForgetDecoded();

    bool HasSound(const std::string& name);
    // Takes the rate at which the sound's first instance plays for its own, from which its pitch counts.
    void RefreshFrequency(const std::string& name); // nothing calls it

    // The instance, or -1 when there is no such sound or all its instances play. A negative volume stands for
    // the sound's own.
    int Play(const std::string& name, float volume = -1.0f);
    // Plays a file that no document declared.
    int PlayFile(const std::string& fileName, bool looped, float volume);
    // Every sound with this key.
    void PlayByKey(char key); // nothing calls it

    void Stop(int instance);
    // From the start, unless it is streamed.
    void Restart(int instance);
    void SetInstanceVolume(int instance, float volume);
    void SetPitch(int instance, float factor); // nothing calls it
    bool IsPlaying(int instance);
    bool IsLooped(int instance);
    bool IsStreamed(int instance); // nothing calls it
    bool IsValid(int instance) const { return instance > 0; }

    void SetSoundVolume(float volume);
    float GetSoundVolume() const { return m_soundVolume; }
    void SetMusicSoundVolume(float volume);

    // Counted. Loops and streams stand still, short sounds run on unheard.
    void Pause();
    void Resume();
    // The streams that play now stand still until they are let go; all other sounds go on.
    void HoldStreams(bool hold);
    void Disable();
    void Enable(); // nothing calls it
    bool IsEnabled() const { return m_enabled; }

    // Keeps the streams filled and gives back the voices of what has ended; called by the streaming thread.
    void UpdateStreams();

private:
    // A sound with its samples, which all its instances share; streamed ones have none.
    struct Sound {
        SoundEntry entry;
        std::string fileName;
        int buffer = 0;
        int rate = 0;
        // What the rate is multiplied by before any pitch.
        float baseSpeed = 1.0f;
        bool hasPitch = false;
        int firstInstance = 0;
        bool onDemand = false;
        bool awaitsDecoding = false;
    };
    // One of the times that a sound can play at once. It has a voice or a stream only while it does.
    struct SoundInstance {
        Sound& sound;
        int voice = 0;
        std::unique_ptr<AudioStream> stream = nullptr;
        float volume = 1.0f;
        float speed = 1.0f;
        bool held = false;
    };
    struct LessNoCase {
        bool operator()(const std::string& a, const std::string& b) const;
    };

    void OnSlider(SignalArgument slider);
    // Streamed sounds have no data here, but their file must be one.
    static bool ReadSamples(const std::string& fileName, Sound& sound, SoundData& data);

    // Whoever calls one of these holds m_lock.
    Sound* FindSound(const std::string& name);
    SoundInstance* FindInstance(int number);
    bool CreateBuffer(Sound& sound, const SoundData& data);
    // False when its file can't be read.
    bool Decode(Sound& sound);
    int StartSound(Sound& sound, float volume);
    bool StartInstance(SoundInstance& instance);
    bool PrepareInstance(SoundInstance& instance);
    void SetSpeed(SoundInstance& instance, float factor);
    void ReleaseInstance(SoundInstance& instance);
    void ReleaseEnded();
    bool IsHeard(const SoundInstance& instance) const;
    void ApplyVolume(SoundInstance& instance);
    void ApplyVolumes();
    void ApplyPause();
    // Loops and streams stand still, or go on.
    void SetWaiting(bool wait);
    // Loops and streams wait during a pause.
    static bool CanWait(const SoundInstance& instance)
    {
        return instance.sound.entry.looped || instance.sound.entry.streamed;
    }

    std::mutex m_lock;
    std::unique_ptr<AudioDevice> m_device;
    std::map<std::string, std::unique_ptr<Sound>, LessNoCase> m_sounds;
    std::deque<SoundInstance> m_instances;
    int m_pauseCount = 0;
    int m_passesUntilStill = 0;
    float m_soundVolume = 0.75f;
    float m_musicSoundVolume = 0.75f;
    math::Random m_random;

    std::atomic<bool> m_enabled = true;
    std::atomic<bool> m_decodeOnDemand = false;
    std::atomic<bool> m_deviceMissing = false;
    bool m_missingReported = false;
    SignalSlot m_sliderSlot;
};

int PlaySoundEffect(const std::string& name, float volume = -1.0f);
