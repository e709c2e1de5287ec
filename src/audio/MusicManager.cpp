#include "audio/MusicManager.h"

#include "audio/IVolumeSlider.h"
#include "audio/SoundManager.h"
#include "audio/Volume.h"
#include "core/Log.h"
#include "core/RunningTime.h"
#include "core/StringUtils.h"
#include "core/Thread.h"

#include <algorithm>
#include <chrono>
#include <utility>

namespace {
constexpr std::size_t PART_SIZE = 44100;
constexpr std::chrono::milliseconds STREAMING_PERIOD(20);
// While the sound device is disconnected, look for another one every three seconds.
constexpr int PASSES_BETWEEN_TRIES = 150;
// The duration of one part of a streamed stereo sound, in passes of the streaming thread.
constexpr int PASSES_PER_PART = 14;
} // namespace

MusicManager::Track::Track(int number_, AudioDevice& device, const MusicEntry& music_)
    : number(number_), music(music_), stream(device, PART_SIZE)
{
}

MusicManager::MusicManager()
{
    // Create the SoundManager first, so that it is destroyed after the music: it owns the sound device, which
    // the music uses.
    SoundManager::Instance();
    m_sliderSlot.Connect(SIGNAL_SLIDER_MOVED, this, &MusicManager::OnSlider);
}

MusicManager::~MusicManager()
{
    m_stopThread = true;
}

bool MusicManager::AddMusic(const std::string& name, const MusicEntry& entry)
{
    const std::lock_guard guard(m_lock);
    return m_entries.try_emplace(name, entry).second;
}

bool MusicManager::HasMusic(const std::string& name)
{
    const std::lock_guard guard(m_lock);
    return m_entries.contains(name);
}

bool MusicManager::CanPlay() const
{
    return m_enabled && SoundManager::Instance().GetDevice();
}

void MusicManager::Start()
{
    SoundManager::Instance().Initialize();
    const std::lock_guard guard(m_lock);
    if (m_thread.joinable())
        return;
    m_thread = StartThread([this] { RunStreamingThread(); });
    if (!m_thread.joinable())
        Log("Can't start a thread for the music: music and long sounds stop early");
}

void MusicManager::RunStreamingThread()
{
    int silentPasses = 0;
    std::int64_t suspendedTime = GetSuspendedTime();
    while (!m_stopThread) {
        // If the program was suspended, connect to the sound server again, so that the sound continues where
        // it was. Otherwise, the server would request all the sound that it has missed, and play none of it.
        const std::int64_t before = std::exchange(suspendedTime, GetSuspendedTime());
        if (suspendedTime != before && SoundManager::Instance().GetDevice())
            FindNewDevice();
        AudioDevice* device = SoundManager::Instance().GetDevice();
        if (!device || device->IsConnected()) {
            silentPasses = 0;
            Update(std::chrono::duration<float>(STREAMING_PERIOD).count());
            SoundManager::Instance().UpdateStreams();
        } else {
            if (silentPasses == 0)
                Log("The sound device was disconnected: the game is silent until one is available");
            if (silentPasses % PASSES_BETWEEN_TRIES == 0 && FindNewDevice())
                Log("A sound device is available again");
            // Update the streamed sounds although nothing is heard, so that they still end and pause at the
            // right time. A disconnected device accepts a new part at any time, so add parts only as fast as
            // they would be played.
            if (silentPasses++ % PASSES_PER_PART == 0)
                SoundManager::Instance().UpdateStreams();
        }
        std::this_thread::sleep_for(STREAMING_PERIOD);
    }
}

bool MusicManager::FindNewDevice()
{
    // Don't hold a lock during this call: a sound server may take long to answer.
    std::unique_ptr<AudioDevice> device = AudioDevice::Open();
    if (!device)
        return false;
    MoveTo(std::move(device));
    return true;
}

void MusicManager::MoveTo(std::unique_ptr<AudioDevice> device)
{
    const std::lock_guard guard(m_lock);
    SoundManager::Instance().SetDevice(std::move(device));
    for (Track& track : m_tracks)
        track.stream.MoveTo(*SoundManager::Instance().GetDevice());
}

// --- Tracks ---

int MusicManager::Play(const std::string& name, bool onePass)
{
    const std::lock_guard guard(m_lock);
    const auto entry = m_entries.find(name);
    if (!CanPlay() || entry == m_entries.end() || CompareNoCase(name.c_str(), m_currentName.c_str()) == 0)
        return -1;

    const MusicEntry& music = entry->second;
    const bool looped = music.looped && !onePass;
    // A track never plays twice at the same time. If it is still fading out, fade it in again from its
    // current level.
    const auto fading = std::ranges::find(m_tracks, &music, [](const Track& track) { return &track.music; });
    if (fading != m_tracks.end()) {
        m_tracks.splice(m_tracks.end(), m_tracks, fading);
        fading->stream.SetLooped(looped);
    } else {
        Track& track = m_tracks.emplace_back(++m_lastNumber, *SoundManager::Instance().GetDevice(), music);
        if (!track.stream.Open(music.fileName, looped)) {
            Log("MusicManager::Play: can't play %s from %s", name.c_str(), music.fileName.c_str());
            m_tracks.pop_back();
            return -1;
        }
    }
    m_currentName = name;
    m_trackEnded = false;
    ApplyLevels();
    if (m_pauseCount == 0)
        m_tracks.back().stream.Play();
    return m_tracks.back().number;
}

bool MusicManager::IsCurrent(const Track& track) const
{
    return &track == &m_tracks.back() && !m_currentName.empty();
}

int MusicManager::PlayWithCallback(const std::string& name, NodeCallback function)
{
    Callback::Clear();
    AddFunction(std::move(function));
    return Play(name, true);
}

void MusicManager::Stop(int stream)
{
    Log("MusicManager::Stop");
    const std::lock_guard guard(m_lock);
    const auto track = std::ranges::find(m_tracks, stream, &Track::number);
    if (track == m_tracks.end())
        return;
    if (IsCurrent(*track))
        m_currentName.clear();
    m_tracks.erase(track);
}

void MusicManager::StopAll()
{
    const std::lock_guard guard(m_lock);
    m_tracks.clear();
    m_currentName.clear();
}

std::string MusicManager::GetCurrentName()
{
    const std::lock_guard guard(m_lock);
    return m_currentName;
}

// --- Pauses ---

void MusicManager::Pause()
{
    const std::lock_guard guard(m_lock);
    if (++m_pauseCount == 1)
        Log("MusicManager::Pause");
}

void MusicManager::Resume()
{
    const std::lock_guard guard(m_lock);
    if (m_pauseCount == 0 || --m_pauseCount > 0)
        return;
    Log("MusicManager::Resume");
    for (Track& track : m_tracks)
        track.stream.Play();
}

void MusicManager::Disable()
{
    if (!m_enabled.exchange(false))
        return;
    Pause();
    // Don't fade out: the music must have stopped when the program ends.
    const std::lock_guard guard(m_lock);
    for (Track& track : m_tracks)
        track.level = 0;
    DropSilentTracks();
}

void MusicManager::Enable()
{
    if (!m_enabled.exchange(true))
        Resume();
}

// --- Volumes ---

void MusicManager::SetVolume(float volume)
{
    const std::lock_guard guard(m_lock);
    m_volume = volume;
    SoundManager::Instance().SetMusicSoundVolume(volume);
    ApplyLevels();
}

float MusicManager::GetVolume()
{
    const std::lock_guard guard(m_lock);
    return m_volume;
}

void MusicManager::SetFadeTime(float seconds)
{
    const std::lock_guard guard(m_lock);
    m_fadeTime = seconds;
}

void MusicManager::Duck(float seconds, float factor)
{
    const std::lock_guard guard(m_lock);
    m_duckTime = std::max(m_duckTime, seconds);
    m_duckFactor = std::min(m_duckFactor, factor);
    ApplyLevels();
}

void MusicManager::OnSlider(SignalArgument argument)
{
    const auto* slider = argument.As<IVolumeSlider>();
    if (slider && StartsWith(slider->GetControlName().c_str(), "mus"))
        SetVolume(slider->GetSliderValue());
}

void MusicManager::ApplyLevels()
{
    for (Track& track : m_tracks)
        track.stream.SetGain(VolumeToGain(track.level * track.music.volume * m_volume * m_duckFactor));
}

// --- The streaming thread ---

void MusicManager::Update(float seconds)
{
    const std::lock_guard guard(m_lock);
    StepFades(seconds);
    ApplyLevels();
    RefillTracks();
}

void MusicManager::StepFades(float seconds)
{
    const float step = m_fadeTime > 0 ? seconds / m_fadeTime : 1.0f;
    const bool paused = m_pauseCount > 0;
    for (Track& track : m_tracks)
        track.level = std::clamp(track.level + (IsCurrent(track) && !paused ? step : -step), 0.0f, 1.0f);
    DropSilentTracks();
    if (paused)
        return;

    m_duckTime = std::max(m_duckTime - seconds, 0.0f);
    if (m_duckTime == 0)
        m_duckFactor = 1.0f;
}

// Deletes the tracks that have faded out, except for the current track. If the current track has faded out
// for a pause, it stops and keeps its position.
void MusicManager::DropSilentTracks()
{
    m_tracks.remove_if([this](const Track& track) { return track.level == 0 && !IsCurrent(track); });
    for (Track& track : m_tracks)
        if (track.level == 0 && m_pauseCount > 0)
            track.stream.Pause();
}

void MusicManager::RefillTracks()
{
    for (auto track = m_tracks.begin(); track != m_tracks.end();) {
        if (track->stream.Refill()) {
            ++track;
            continue;
        }
        // Report only the end of the current track, not of a track that was fading out.
        if (IsCurrent(*track)) {
            m_currentName.clear();
            m_trackEnded = true;
        }
        track = m_tracks.erase(track);
    }
}

bool MusicManager::TakeTrackEnded()
{
    return m_trackEnded.exchange(false);
}

int PlayMusic(const std::string& name)
{
    return MusicManager::Instance().Play(name, false);
}
