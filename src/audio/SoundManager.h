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

// The settings of a sound, from its <Sound> element.
struct SoundEntry {
    float volume = 1.0f;
    bool looped = false;
    // When the sound starts, the volume of the music is multiplied by musicVolume for musicTime seconds. If
    // musicTime is 0, the music doesn't change.
    float musicVolume = -1.0f;
    float musicTime = 0;
    char key = 0;
    // The number of instances that can play at the same time.
    int instanceCount = 1;
    // The speed varies at random by up to this fraction each time the sound is played. Only used for WAV
    // files.
    float pitch = 0;
    // For long Ogg files: the file is read while the sound plays. Such a sound can only play once at a time.
    bool streamed = false;
    // True if the sound uses the volume of the music, not that of the sounds.
    bool isMusic = false;
};

// Plays the game's sounds by name. Each sound has one or more instances, which can play at the same time. The
// number of an instance never changes; 0 and -1 are not valid numbers. Without a sound card, all functions
// can still be called, but nothing is played.
class SoundManager : public Singleton<SoundManager>
{
public:
    SoundManager();
    ~SoundManager();

    // Opens the sound card, unless this has already been done. False if there is no sound card, or if the
    // game runs without graphics. Works on any thread.
    bool Initialize();
    // Replaces the sound device. Streamed sounds continue, other looped sounds start again, and all other
    // sounds end.
    void SetDevice(std::unique_ptr<AudioDevice> device);
    // Null if there is no sound card.
    AudioDevice* GetDevice();
    // True once after Initialize has found no sound card. Main thread only.
    bool TakeDeviceMissing();

    // Adds a sound, unless there is already one with this name. Names are case-insensitive.
    bool LoadSound(const SoundEntry& entry, const std::string& name, const std::string& fileName);
    // While this is on, LoadSound doesn't decode the sounds, which saves time and memory. Each sound is
    // decoded when it is first played or prepared.
    void SetDecodeOnDemand(bool onDemand) { m_decodeOnDemand = onDemand; }
    // Decodes the whole sound now, even if it is a streamed one. Playing it then reads nothing from the disk.
    void Prepare(const std::string& name);
    // Frees the memory of the sounds that were loaded while SetDecodeOnDemand was on, except for sounds that
    // are playing. Each freed sound is decoded again when it is next played.
    void FreeDecodedSounds();

    bool HasSound(const std::string& name);
    // Takes the current speed of the sound's first instance as the sound's normal speed. The pitch is applied
    // to this normal speed.
    void RefreshFrequency(const std::string& name); // nothing calls it

    // Plays a sound. Returns the number of the instance, or -1 if nothing was started, for example because
    // all instances of the sound are playing. If the volume is negative, uses the sound's own volume.
    int Play(const std::string& name, float volume = -1.0f);
    // Plays a sound file that no document declares.
    int PlayFile(const std::string& fileName, bool looped, float volume);
    // Plays all sounds whose SoundEntry::key is this character.
    void PlayByKey(char key); // nothing calls it

    void Stop(int instance);
    // Plays the instance again from its start. Does nothing if the sound is streamed.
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

    // During a pause, looped and streamed sounds stop, and all other sounds play on silently. Each call of
    // Pause needs a call of Resume.
    void Pause();
    void Resume();
    // Pauses the streamed sounds that are playing, or resumes them. All other sounds continue.
    void HoldStreams(bool hold);
    void Disable();
    void Enable(); // nothing calls it
    bool IsEnabled() const { return m_enabled; }

    // Reads the next parts of streamed sounds, and releases the voices of sounds that have ended. The
    // streaming thread calls this repeatedly.
    void UpdateStreams();

private:
    // A sound with its decoded samples, which all instances share. Streamed sounds have no samples here.
    struct Sound {
        SoundEntry entry;
        std::string fileName;
        int buffer = 0;
        int rate = 0;
        // The normal speed, which is multiplied by the pitch.
        float baseSpeed = 1.0f;
        bool hasPitch = false;
        int firstInstance = 0;
        bool onDemand = false;
        bool awaitsDecoding = false;
    };
    // One of the simultaneous playbacks of a sound. It only has a voice or a stream while it is playing or
    // paused.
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
    // Reads and decodes the file. If the sound is streamed and the file isn't a WAV file, only checks that
    // the file is valid.
    static bool ReadSamples(const std::string& fileName, Sound& sound, SoundData& data);

    // The caller of these functions must hold m_lock.
    Sound* FindSound(const std::string& name);
    SoundInstance* FindInstance(int number);
    bool CreateBuffer(Sound& sound, const SoundData& data);
    // Decodes the sound if this hasn't been done yet. False if the file can't be read.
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
    // Pauses all looped and streamed sounds, or resumes them. Sounds that HoldStreams has paused stay paused.
    void SetPaused(bool paused);
    // True if the sound stops during a pause. Other sounds play on silently.
    static bool StopsInPause(const SoundInstance& instance)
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
