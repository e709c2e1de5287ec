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

// What the data says of a track.
struct MusicEntry {
    std::string fileName;
    float volume = 0;
    bool looped = true;
};

// Plays the music: one track at a time, which fades over into the next one. Its callbacks are called when a
// track has played to its end. It also owns the thread that keeps the streams of music and sounds filled.
class MusicManager : public Singleton<MusicManager>, public Callback
{
public:
    MusicManager();
    virtual ~MusicManager();

    // False when the track is there already.
    bool AddMusic(const std::string& name, const MusicEntry& entry);
    bool HasMusic(const std::string& name);
    // False without a sound card, and while the music is switched off.
    bool CanPlay() const;
    // Opens the sound card and starts the streaming thread, once. When the sound card has gone, that thread
    // looks for another one. Until then music and sounds run on unheard.
    void Start();
    // Music and sounds go on there.
    void MoveTo(std::unique_ptr<AudioDevice> device);

    // The old track fades away while the new one appears. The stream that plays it, or -1 when nothing was
    // started: no such track, a file that can't be read, the track that plays already, music switched off, or
    // no sound card.
    int Play(const std::string& name, bool onePass);
    // The owner's function is called when the track ends, unless another one asks for that meanwhile.
    template <class T>
    int PlayWithCallback(const std::string& name, void (T::*function)(TransformNode*), T* owner)
    {
        Callback::Clear();
        Add(owner, function);
        return Play(name, true);
    }
    int PlayWithCallback(const std::string& name, NodeCallback function); // nothing calls it
    // The track may be played again afterwards.
    void Stop(int stream);
    void StopAll();

    // Counted; the music fades away and comes back where it was.
    void Pause();
    void Resume();
    void Enable(); // nothing calls it
    void Disable();
    bool IsEnabled() const { return m_enabled; }

    // Sets the volume of the sounds that count as music too.
    void SetVolume(float volume);
    float GetVolume();
    void SetFadeTime(float seconds);
    // Lowers the music while a sound is to be heard.
    void Duck(float seconds, float factor);

    // The track that plays, empty for none.
    std::string GetCurrentName();
    // True once after a track has played to its end: it is time for Callback::Invoke.
    bool TakeTrackEnded();

    // One step of the streaming thread.
    void Update(float seconds);

private:
    // A track with its own level, which rises while it is the current one, and falls in a pause and when
    // another has come.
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
    // Whoever calls these holds m_lock.
    bool IsCurrent(const Track& track) const;
    void DropSilentTracks();
    void StepFades(float seconds);
    void RefillTracks();
    void ApplyLevels();

    // Taken before the lock of the sounds.
    std::mutex m_lock;
    std::map<std::string, MusicEntry> m_entries;
    // The current track comes last, those before it fade away.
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
