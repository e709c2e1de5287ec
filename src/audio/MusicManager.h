#pragma once

#include "audio/AudioStream.h"
#include "core/Callback.h"
#include "core/Signal.h"
#include "core/Singleton.h"

#include <atomic>
#include <list>
#include <map>
#include <mutex>
#include <string>
#include <thread>

// The settings of a piece of music, from its <Music> element.
struct MusicEntry {
    std::string fileName;
    float volume = 0;
    bool looped = true;
};

// Plays the music, one track at a time, with a crossfade between tracks. The callbacks of this class are
// called when a track has played to its end. The class also owns the streaming thread, which reads music and
// long sounds from their files while they play.
class MusicManager : public Singleton<MusicManager>, public Callback
{
public:
    MusicManager();
    virtual ~MusicManager();

    // False if there is already a track with this name.
    bool AddMusic(const std::string& name, const MusicEntry& entry);
    bool HasMusic(const std::string& name);
    // False if there is no sound card or the music is switched off.
    bool CanPlay() const;
    // Opens the sound card and starts the streaming thread, unless this has already been done. If the sound
    // card is disconnected, the thread looks for another one. Until it finds one, music and streamed sounds
    // continue silently.
    void Start();
    // Replaces the sound device. The music continues on the new device. SoundManager::SetDevice describes
    // what happens to the sounds.
    void MoveTo(std::unique_ptr<AudioDevice> device);

    // Starts a track, and fades out the current one. If `onePass` is true, even a looped track plays only
    // once.
    //
    // Returns a number that can be passed to Stop, or -1 if nothing was started. This happens if the track is
    // unknown, can't be read or is already the current track, if the music is switched off, or if there is no
    // sound card.
    int Play(const std::string& name, bool onePass);
    // Plays the track once, and calls the owner's function at its end. If Play starts another track before
    // that, the function is called at the end of that track instead. A later call of PlayWithCallback
    // replaces the function.
    template <class T>
    int PlayWithCallback(const std::string& name, void (T::*function)(TransformNode*), T* owner)
    {
        Callback::Clear();
        Add(owner, function);
        return Play(name, true);
    }
    int PlayWithCallback(const std::string& name, NodeCallback function); // nothing calls it
    // Stops a track without a fade. `stream` is the number that Play returned.
    void Stop(int stream);
    void StopAll();

    // Pause fades out the music, and Resume continues it from the same position. Each call of Pause needs a
    // call of Resume.
    void Pause();
    void Resume();
    void Enable(); // nothing calls it
    void Disable();
    bool IsEnabled() const { return m_enabled; }

    // Also sets the volume of the sounds that count as music (SoundEntry::isMusic).
    void SetVolume(float volume);
    float GetVolume();
    void SetFadeTime(float seconds);
    // Multiplies the volume of the music by this factor for some seconds, so that a sound can be heard.
    void Duck(float seconds, float factor);

    // The name of the current track. Empty if there is none.
    std::string GetCurrentName();
    // True once after a track has played to its end. The caller must then call Callback::Invoke.
    bool TakeTrackEnded();

    // Updates the fades, and reads the next parts of the tracks. The streaming thread calls this repeatedly.
    // `seconds` is the time since the last call.
    void Update(float seconds);

private:
    // A track that is playing. Its level, from 0 to 1, rises while it is the current track. The level falls
    // during a pause, and after another track was started.
    struct Track {
        Track(int number_, AudioDevice& device, const MusicEntry& music_);
        int number;
        const MusicEntry& music;
        AudioStream stream;
        float level = 0;
    };

    void OnSlider(SignalArgument slider);
    void RunStreamingThread();
    bool FindNewDevice();
    // The caller of these functions must hold m_lock.
    bool IsCurrent(const Track& track) const;
    void DropSilentTracks();
    void StepFades(float seconds);
    void RefillTracks();
    void ApplyLevels();

    // Take this lock before the lock of the SoundManager.
    std::mutex m_lock;
    std::map<std::string, MusicEntry> m_entries;
    // The last entry is the current track, unless m_currentName is empty. All other tracks are fading out.
    std::list<Track> m_tracks;
    std::string m_currentName;
    int m_lastNumber = 0;
    int m_pauseCount = 0;
    float m_volume = 0.75f;
    float m_fadeTime = 1.0f;
    float m_duckTime = 0;
    float m_duckFactor = 1.0f;

    std::atomic<bool> m_enabled = true;
    std::atomic<bool> m_trackEnded = false;
    std::atomic<bool> m_stopThread = false;
    std::jthread m_thread;
    SignalSlot m_sliderSlot;
};

int PlayMusic(const std::string& name);
