#pragma once

#include "audio/AudioStream.h"
#include "core/Callback.h"
#include "core/Signal.h"
#include "core/Singleton.h"

#include <array>
#include <atomic>
#include <map>
#include <memory>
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
    // Opens the sound card and starts the streaming thread, once.
    bool Start();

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
    void Stop(int stream);
    void StopAll();

    // Counted; the music fades away and comes back where it was.
    void Pause();
    void Resume();
    void Enable();
    void Disable();
    bool IsEnabled();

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
    struct Track {
        std::unique_ptr<AudioStream> stream;
        float volume = 1.0f;
    };

    void OnSlider(SignalArgument slider);
    void RunStreamingThread();
    Track& GetCurrent() { return m_tracks[static_cast<std::size_t>(m_current)]; }
    Track& GetOther() { return m_tracks[static_cast<std::size_t>(1 - m_current)]; }
    void StopTrack(Track& track);
    void SetLevel(Track& track, float level);
    void UpdateFades(float seconds);
    void UpdateDucking(float seconds);

    // Guards all below; taken before the lock of the sounds.
    std::mutex m_lock;
    std::map<std::string, MusicEntry> m_entries;
    std::array<Track, 2> m_tracks;
    int m_current = 0;
    std::string m_currentName;
    bool m_trackEnded = false;
    bool m_enabled = true;
    int m_pauseCount = 0;

    float m_volume = 0.75f;
    float m_fadeTime = 1.0f;
    // Seconds left, negative when over.
    float m_crossFade = -1.0f;
    float m_fadeOut = -1.0f;
    float m_fadeIn = -1.0f;
    float m_duckTime = -1.0f;
    float m_duckFactor = 1.0f;

    SignalSlot m_sliderSlot;
    std::thread m_thread;
    std::atomic<bool> m_stopThread = false;
};

int PlayMusic(const std::string& name);
