#pragma once

#include "core/Signal.h"
#include "core/Singleton.h"
#include "core/math/Random.h"
#include "platform/AudioDevice.h"

#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

class AudioStream;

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
    // Takes the place of the sound card.
    void SetDevice(std::unique_ptr<AudioDevice> device);
    AudioDevice* GetDevice() const { return m_device.get(); }
    // Once a frame, from the main thread: tells the player when there is no sound card.
    void ReportMissingDevice();

    // Names don't distinguish upper and lower case. The first sound of a name stays.
    bool LoadSound(const SoundEntry& entry, const std::string& name, const std::string& fileName);

    // The instance, or -1 when there is no such sound or all its instances play. A negative volume stands for
    // the sound's own.
    int Play(const std::string& name, float volume = -1.0f);
    // Plays a file that no document declared.
    int PlayFile(const std::string& fileName, bool looped, float volume);
    // Every sound with this key.
    void PlayByKey(char key);

    void Stop(int instance);
    // From the start, unless it is streamed.
    void Restart(int instance);
    void SetInstanceVolume(int instance, float volume);
    void SetPitch(int instance, float factor);
    bool IsPlaying(int instance);
    bool IsLooped(int instance);
    bool IsStreamed(int instance);
    bool IsValid(int instance) const { return instance > 0; }

    void SetSoundVolume(float volume);
    float GetSoundVolume() const { return m_soundVolume; }
    void SetMusicSoundVolume(float volume);
    float GetMusicSoundVolume() const { return m_musicSoundVolume; }

    // Counted. Loops and streams stand still, short sounds run on unheard.
    void Pause();
    void Resume();
    void Disable();
    void Enable();
    bool IsEnabled() const { return m_enabled; }

    // Keeps the streams filled and gives back the voices of what has ended; called by the streaming thread.
    void UpdateStreams();

private:
    struct Sound;
    struct Instance;

    void OnSlider(SignalArgument slider);
    Sound* FindSound(const std::string& name);
    Instance* FindInstance(int instance);
    int PlaySound(Sound& sound, float volume);
    bool StartInstance(Instance& instance);
    void ReleaseInstance(Instance& instance);
    bool IsBusy(Instance& instance);
    void ApplyVolume(Instance& instance);
    void ApplyMasterVolume(bool isMusic);

    // Guards all below but the volumes, which only the main thread changes.
    std::mutex m_lock;
    std::unique_ptr<AudioDevice> m_device;
    std::map<std::string, std::unique_ptr<Sound>> m_sounds;
    std::vector<std::unique_ptr<Instance>> m_instances;
    int m_pauseCount = 0;
    bool m_enabled = true;
    bool m_deviceMissing = false;
    bool m_missingReported = false;

    float m_soundVolume = 0.75f;
    float m_musicSoundVolume = 0.75f;
    math::Random m_random;
    SignalSlot m_sliderSlot;
};

int PlaySoundEffect(const std::string& name, float volume = -1.0f);
