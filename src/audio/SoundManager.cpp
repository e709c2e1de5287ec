/*
 * Plays sounds through one audio device, either from decoded buffers or as streams that are
 * refilled while they play. Loading gives each sound a fixed block of instances in one vector, and
 * callers refer to an instance by its number there, counted from 1. Play decodes the sound if that
 * is still due, looks for a free instance and gives it a voice or a stream. The streaming thread
 * calls UpdateStreams, which refills streams, releases ended voices and completes pauses. Methods
 * that work on the shared sounds and instances take m_lock, and helpers such as StartSound expect
 * it to be held already.
 */
#include "audio/SoundManager.h"

#include "audio/AudioStream.h"
#include "audio/IVolumeSlider.h"
#include "audio/MusicManager.h"
#include "audio/SoundFile.h"
#include "audio/Volume.h"
#include "core/App.h"
#include "core/Log.h"
#include "core/StringUtils.h"
#include "loading/file.h"

#include <algorithm>
#include <utility>

namespace {
constexpr std::size_t STREAM_PART_SIZE = 48000;
// By default, a device can't play more than this number of sounds at once.
constexpr int MOST_INSTANCES = 256;
// A pause first makes the sounds silent, and stops them after this number of passes of the streaming thread.
// The device needs one or two passes to make them silent.
constexpr int PASSES_UNTIL_STILL = 3;
} // namespace

SoundManager::SoundManager()
{
    m_random.SeedFromTime();
    m_sliderSlot.Connect(SIGNAL_SLIDER_COMMITTED, this, &SoundManager::OnSlider);
}

SoundManager::~SoundManager()
{
    // The voices play from the buffers, so release the voices first.
    for (SoundInstance& instance : m_instances)
        ReleaseInstance(instance);
    for (const auto& [name, sound] : m_sounds) {
        if (m_device)
            m_device->ReleaseBuffer(sound->buffer);
    }
}

// --- The device ---

bool SoundManager::Initialize()
{
    const std::lock_guard guard(m_lock);
    // A failed attempt is final: m_deviceMissing stops later calls from searching and logging
    // again. SetDevice can still provide a device afterwards.
    if (m_device || m_deviceMissing || !App::HasGraphics())
        return m_device != nullptr;
    m_device = AudioDevice::Open();
    if (m_device) {
        m_device->Activate();
    } else {
        Log("SoundManager::Initialize: no sound device, the game runs without sound");
        m_deviceMissing = true;
    }
    return m_device != nullptr;
}

void SoundManager::SetDevice(std::unique_ptr<AudioDevice> device)
{
    const std::lock_guard guard(m_lock);
    device->Activate();
    // The assignment destroys the old device, so the new one is activated before it. The old
    // buffer and voice numbers mean nothing now and are dropped without being released.
    m_device = std::move(device);
    // Reset all buffers and voices: they belonged to the old device.
    for (const auto& [name, sound] : m_sounds)
        sound->awaitsDecoding = std::exchange(sound->buffer, 0) > 0 || sound->awaitsDecoding;
    // Streams move to the new device, and looped sounds start again from their beginning. Other
    // sounds lose their voice and end early.
    for (SoundInstance& instance : m_instances) {
        if (instance.stream)
            instance.stream->MoveTo(*m_device);
        else if (std::exchange(instance.voice, 0) > 0 && instance.sound.entry.looped &&
                 Decode(instance.sound))
            StartInstance(instance);
    }
    ApplyVolumes();
}

AudioDevice* SoundManager::GetDevice()
{
    const std::lock_guard guard(m_lock);
    // The pointer is used after the lock is released. It is valid only until SetDevice installs
    // another device.
    return m_device.get();
}

bool SoundManager::TakeDeviceMissing()
{
    // True at most once, so that the missing device is reported a single time. The exchange runs
    // only if the device is missing, so asking earlier doesn't use up the report.
    return m_deviceMissing && !std::exchange(m_missingReported, true);
}

// --- Loading ---

bool SoundManager::LoadSound(const SoundEntry& entry, const std::string& name, const std::string& fileName)
{
    {
        const std::lock_guard guard(m_lock);
        if (m_sounds.contains(name))
            return true;
    }
    if (!file::Exists(fileName)) {
        Log("Can't load sound file:%s", fileName.c_str());
        return false;
    }

    // Don't hold the lock while decoding: this takes long, and other sounds must continue.
    auto sound = std::make_unique<Sound>();
    sound->entry = entry;
    // At least one instance must exist, because RefreshFrequency uses the first one without a
    // check.
    sound->entry.instanceCount = std::clamp(entry.instanceCount, 1, MOST_INSTANCES);
    sound->fileName = fileName;
    sound->onDemand = m_decodeOnDemand;
    sound->awaitsDecoding = sound->onDemand;
    SoundData data;
    // With decoding on demand or without a device, the file isn't read here. `read` then counts as
    // true, and the sound is added on the strength of the file's existence.
    const bool wanted = !sound->awaitsDecoding && GetDevice();
    const bool read = !wanted || ReadSamples(fileName, *sound, data);

    const std::lock_guard guard(m_lock);
    // Check again: another thread may have added the same name while the lock was free. Its sound
    // stays, and this one is discarded.
    if (m_sounds.contains(name))
        return true;
    if (!read || (wanted && !CreateBuffer(*sound, data))) {
        Log("Can't load sound buffer:%s", fileName.c_str());
        return false;
    }
    Sound& added = *m_sounds.emplace(name, std::move(sound)).first->second;
    // With 10 instances so far, a sound with three of them gets the numbers 11 to 13. Instances
    // are only ever appended, so these numbers stay valid.
    added.firstInstance = static_cast<int>(m_instances.size()) + 1;
    for (int i = 0; i < added.entry.instanceCount; ++i)
        m_instances.push_back(SoundInstance{added});
    return true;
}

bool SoundManager::ReadSamples(const std::string& fileName, Sound& sound, SoundData& data)
{
    // The content decides, not the file name: WAV is tried first, then Ogg. A WAV sound is kept in
    // memory even if streaming was requested, and only WAV sounds can change their speed. For a
    // streamed Ogg file, this only tests whether it opens, and `data` stays without samples.
    sound.hasPitch = ReadWavFile(fileName, data);
    if (sound.hasPitch)
        sound.entry.streamed = false;
    else if (sound.entry.streamed)
        return OggReader().Open(fileName);
    else if (!ReadOggFile(fileName, data))
        return false;
    return true;
}

bool SoundManager::CreateBuffer(Sound& sound, const SoundData& data)
{
    // A streamed sound succeeds without a buffer, so its buffer number stays 0.
    if (sound.entry.streamed)
        return true;
    sound.rate = data.format.rate;
    sound.buffer = m_device->CreateBuffer(data.format, data.samples.data(), data.samples.size());
    return sound.buffer > 0;
}

bool SoundManager::Decode(Sound& sound)
{
    SoundData data;
    // Returns true at once if nothing is due. After a failure, awaitsDecoding stays set, so the
    // next attempt reads the file again, while LogOnce keeps the log from filling up.
    if (sound.awaitsDecoding && !(ReadSamples(sound.fileName, sound, data) && CreateBuffer(sound, data))) {
        LogOnce(sound.fileName, "Can't load sound buffer:%s", sound.fileName.c_str());
        return false;
    }
    sound.awaitsDecoding = false;
    return true;
}

void SoundManager::Prepare(const std::string& name)
{
    const std::lock_guard guard(m_lock);
    Sound* sound = m_device ? FindSound(name) : nullptr;
    if (!sound)
        return;
    // Turns a streamed sound into one that is held in memory. It has no buffer yet, so it must be
    // marked for decoding, or Decode would do nothing.
    if (std::exchange(sound->entry.streamed, false))
        sound->awaitsDecoding = true;
    Decode(*sound);
}

void SoundManager::FreeDecodedSounds()
{
    const std::lock_guard guard(m_lock);
    // An ended sound keeps its voice number until it is released, and would count as playing
    // below.
    ReleaseEnded();
    for (const auto& [name, sound] : m_sounds) {
        // Instance numbers start at 1 and vector positions at 0: a first instance of 11 is at
        // position 10.
        const auto first = m_instances.begin() + (sound->firstInstance - 1);
        const bool plays = std::any_of(first, first + sound->entry.instanceCount,
                                       [](const SoundInstance& instance) { return instance.voice > 0; });
        // Sounds that were decoded while loading stay in memory. A buffer other than 0 also
        // implies a device, so m_device needs no check after this line.
        if (!sound->onDemand || sound->buffer == 0 || plays)
            continue;
        m_device->ReleaseBuffer(std::exchange(sound->buffer, 0));
        sound->awaitsDecoding = true;
    }
}

bool SoundManager::HasSound(const std::string& name)
{
    const std::lock_guard guard(m_lock);
    return FindSound(name) != nullptr;
}

void SoundManager::RefreshFrequency(const std::string& name)
{
    const std::lock_guard guard(m_lock);
    // The current speed of the first instance becomes the base for later speed changes of the
    // whole sound. If it is 1.1, a factor of 1 gives 1.1 from now on.
    if (Sound* sound = FindSound(name))
        sound->baseSpeed = FindInstance(sound->firstInstance)->speed;
}

// --- Playing ---

int SoundManager::Play(const std::string& name, float volume)
{
    if (!m_enabled || !App::HasGraphics())
        return -1;
    int instance = -1;
    float duckTime = 0;
    float duckLevel = 0;
    {
        const std::lock_guard guard(m_lock);
        Sound* sound = m_device ? FindSound(name) : nullptr;
        if (!sound || !Decode(*sound))
            return -1;
        Log("Play sound:%s", sound->fileName.c_str());
        instance = StartSound(*sound, volume);
        duckTime = sound->entry.musicTime;
        duckLevel = sound->entry.musicVolume;
    }
    // Do this after releasing m_lock: the lock of the MusicManager must always be taken before m_lock.
    if (instance > 0 && duckTime > 0 && MusicManager::IsAlive())
        MusicManager::Instance().Duck(duckTime, duckLevel);
    return instance;
}

int SoundManager::PlayFile(const std::string& fileName, bool looped, float volume)
{
    if (!GetDevice())
        return -1;
    // The file name also serves as the sound's name, so a file that is already loaded isn't loaded
    // again and keeps the `looped` value of the call that loaded it. The volume of 0.7 applies
    // only if the caller passes a negative one.
    SoundEntry entry;
    entry.volume = 0.7f;
    entry.looped = looped;
    entry.streamed = fileName.find(".ogg") != std::string::npos;
    return LoadSound(entry, fileName, fileName) ? Play(fileName, volume) : -1;
}

void SoundManager::PlayByKey(char key)
{
    std::vector<std::string> names;
    {
        // Only collect the names under the lock. Play may call the MusicManager, whose lock must
        // not be taken while m_lock is held.
        const std::lock_guard guard(m_lock);
        for (const auto& [name, sound] : m_sounds) {
            if (sound->entry.key == key)
                names.push_back(name);
        }
    }
    for (const std::string& name : names)
        Play(name);
}

int SoundManager::StartSound(Sound& sound, float volume)
{
    for (int i = 0; i < sound.entry.instanceCount; ++i) {
        const int number = sound.firstInstance + i;
        SoundInstance& instance = *FindInstance(number);
        // A streamed sound always uses its first instance. If that instance is playing, it starts again.
        if (!sound.entry.streamed && IsHeard(instance))
            continue;
        // A negative volume stands for the sound's own volume.
        instance.volume = volume < 0 ? sound.entry.volume : volume;
        return StartInstance(instance) ? number : -1;
    }
    // All instances are busy. The new sound is dropped instead of cutting off one that is playing:
    // with three instances, a fourth simultaneous start returns -1.
    return -1;
}

bool SoundManager::StartInstance(SoundInstance& instance)
{
    if (!PrepareInstance(instance))
        return false;
    // Set the gain before playing, or the sound would begin at the wrong volume.
    ApplyVolume(instance);
    // During a pause, the instance is only prepared, and SetPaused(false) starts it later. It
    // still counts as started, so the caller gets its number. Sounds that don't stop in a pause
    // run on silently, because their gain is 0.
    if (m_pauseCount > 0 && StopsInPause(instance))
        return true;
    if (instance.stream)
        instance.stream->Play();
    else
        m_device->Play(instance.voice);
    return true;
}

// Creates the voice or stream of the instance, ready to play from the start.
bool SoundManager::PrepareInstance(SoundInstance& instance)
{
    const Sound& sound = instance.sound;
    // Also clears `held` and gives back the previous voice or stream, so a restarted instance
    // carries nothing over from its last use.
    ReleaseInstance(instance);
    if (sound.entry.streamed) {
        instance.stream = std::make_unique<AudioStream>(*m_device, STREAM_PART_SIZE);
        if (!instance.stream->Open(sound.fileName, sound.entry.looped))
            instance.stream.reset();
        return instance.stream != nullptr;
    }

    instance.voice = m_device->CreateVoice();
    // The device has no free voice. Ended sounds may still occupy some until the next pass of the
    // streaming thread, so release those and try once more.
    if (instance.voice == 0) {
        ReleaseEnded();
        instance.voice = m_device->CreateVoice();
    }
    if (instance.voice == 0)
        return false;
    m_device->SetBuffer(instance.voice, sound.buffer, sound.entry.looped);
    // Varies the speed a little at each start: with a pitch of 0.1 and a random number of 0.5, the
    // factor is 1 + 0.1 * 2 * 0.5 = 1.1.
    if (sound.hasPitch)
        SetSpeed(instance, 1 + sound.entry.pitch * 2 * m_random.NextSigned());
    return true;
}

void SoundManager::SetSpeed(SoundInstance& instance, float factor)
{
    const auto rate = static_cast<float>(instance.sound.rate);
    // The limits apply to the resulting rate in samples per second, but the stored speed is
    // relative to the sound's own rate. At 44100 and a base speed of 1, a factor of 5 would give
    // 220500. This is cut to 200000, a speed of about 4.54.
    instance.speed = std::clamp(rate * instance.sound.baseSpeed * factor, 100.0f, 200000.0f) / rate;
    m_device->SetRate(instance.voice, instance.speed);
}

void SoundManager::ReleaseInstance(SoundInstance& instance)
{
    // Calling this for an idle instance changes nothing. The volume and speed are kept, so
    // RefreshFrequency can still read the speed after the sound has ended.
    instance.held = false;
    instance.stream.reset();
    if (instance.voice > 0)
        m_device->ReleaseVoice(instance.voice);
    instance.voice = 0;
}

bool SoundManager::IsHeard(const SoundInstance& instance) const
{
    return instance.stream ? instance.stream->IsPlaying()
                           : instance.voice > 0 && m_device->IsPlaying(instance.voice);
}

void SoundManager::ReleaseEnded()
{
    for (SoundInstance& instance : m_instances) {
        // Don't release looped sounds. They never end by themselves, so a looped sound that isn't playing is
        // paused, or its device was disconnected.
        if (instance.voice > 0 && !instance.sound.entry.looped && !IsHeard(instance))
            ReleaseInstance(instance);
    }
}

void SoundManager::UpdateStreams()
{
    const std::lock_guard guard(m_lock);
    // Completes a pause that ApplyPause has begun: the counter starts at 3, so the third pass
    // stops the sounds.
    if (m_passesUntilStill > 0 && --m_passesUntilStill == 0)
        SetPaused(true);
    for (SoundInstance& instance : m_instances) {
        // Once Refill returns false, the stream is dropped, and the instance no longer counts as
        // playing.
        if (instance.stream && !instance.stream->Refill())
            instance.stream.reset();
    }
    ReleaseEnded();
}

// --- One instance ---

void SoundManager::Stop(int instance)
{
    const std::lock_guard guard(m_lock);
    if (SoundInstance* found = FindInstance(instance))
        ReleaseInstance(*found);
}

void SoundManager::Restart(int instance)
{
    const std::lock_guard guard(m_lock);
    SoundInstance* found = FindInstance(instance);
    if (!found || found->sound.entry.streamed || !m_device)
        return;
    // Reuse the voice, which keeps its volume and speed. StartInstance would choose a new random
    // speed.
    if (found->voice > 0) {
        m_device->Rewind(found->voice);
        m_device->Play(found->voice);
    } else if (Decode(found->sound)) {
        // The sound has ended or was stopped, and its voice was released. Start it again.
        StartInstance(*found);
    }
}

void SoundManager::SetInstanceVolume(int instance, float volume)
{
    const std::lock_guard guard(m_lock);
    if (SoundInstance* found = FindInstance(instance)) {
        found->volume = volume;
        ApplyVolume(*found);
    }
}

void SoundManager::SetPitch(int instance, float factor)
{
    const std::lock_guard guard(m_lock);
    SoundInstance* found = FindInstance(instance);
    // The factor applies to the base speed and not to the current one, so repeated calls don't add
    // up: 1.5 twice is still 1.5.
    if (found && found->voice > 0 && found->sound.hasPitch)
        SetSpeed(*found, factor);
}

bool SoundManager::IsPlaying(int instance)
{
    const std::lock_guard guard(m_lock);
    const SoundInstance* found = FindInstance(instance);
    return found && IsHeard(*found);
}

bool SoundManager::IsLooped(int instance)
{
    const std::lock_guard guard(m_lock);
    const SoundInstance* found = FindInstance(instance);
    return found && found->sound.entry.looped;
}

bool SoundManager::IsStreamed(int instance)
{
    const std::lock_guard guard(m_lock);
    const SoundInstance* found = FindInstance(instance);
    return found && found->sound.entry.streamed;
}

bool SoundManager::LessNoCase::operator()(const std::string& a, const std::string& b) const
{
    return CompareNoCase(a.c_str(), b.c_str()) < 0;
}

SoundManager::Sound* SoundManager::FindSound(const std::string& name)
{
    const auto found = m_sounds.find(name);
    return found == m_sounds.end() ? nullptr : found->second.get();
}

SoundManager::SoundInstance* SoundManager::FindInstance(int number)
{
    // Accepts numbers that don't exist, such as the -1 of a failed Play, and returns null for
    // them. The public methods rely on this and ignore such numbers.
    const bool exists = number > 0 && number <= static_cast<int>(m_instances.size());
    return exists ? &m_instances[static_cast<std::size_t>(number - 1)] : nullptr;
}

// --- Volumes and pauses ---

void SoundManager::ApplyVolume(SoundInstance& instance)
{
    const float master = instance.sound.entry.isMusic ? m_musicSoundVolume : m_soundVolume;
    // The volumes are multiplied before the conversion: 0.7 at a master volume of 0.5 is converted
    // as 0.35. A pause changes only the gain and not instance.volume, so the old loudness can be
    // restored afterwards.
    const float gain = m_pauseCount > 0 ? 0 : VolumeToGain(instance.volume * master);
    if (instance.stream)
        instance.stream->SetGain(gain);
    else if (instance.voice > 0)
        m_device->SetGain(instance.voice, gain);
}

void SoundManager::ApplyVolumes()
{
    for (SoundInstance& instance : m_instances)
        ApplyVolume(instance);
}

void SoundManager::SetSoundVolume(float volume)
{
    const std::lock_guard guard(m_lock);
    m_soundVolume = volume;
    ApplyVolumes();
}

void SoundManager::SetMusicSoundVolume(float volume)
{
    const std::lock_guard guard(m_lock);
    m_musicSoundVolume = volume;
    ApplyVolumes();
}

void SoundManager::OnSlider(SignalArgument argument)
{
    const auto* slider = argument.As<IVolumeSlider>();
    // Skip a slider that was released at its old value, so that the test sound is heard only after
    // a change.
    if (!slider || !StartsWith(slider->GetControlName().c_str(), "snd") ||
        slider->GetSliderValue() == m_soundVolume)
        return;
    // Set the volume first, so that the test sound plays at the new one.
    SetSoundVolume(slider->GetSliderValue());
    Play("SoundTest");
}

void SoundManager::Pause()
{
    const std::lock_guard guard(m_lock);
    // Pauses are counted, so independent callers can overlap: after two calls of Pause, the sounds
    // continue only at the second Resume.
    if (++m_pauseCount == 1)
        ApplyPause();
}

void SoundManager::Resume()
{
    const std::lock_guard guard(m_lock);
    // A surplus Resume is ignored. Otherwise the count would become negative, and the next Pause
    // would have no effect.
    if (m_pauseCount > 0 && --m_pauseCount == 0)
        ApplyPause();
}

void SoundManager::ApplyPause()
{
    // ApplyVolume reads m_pauseCount, so the callers change the count before they call this.
    ApplyVolumes();
    // A loud sound that is stopped suddenly ends with an audible click. So make the sounds silent first, and
    // let the streaming thread stop them a little later.
    m_passesUntilStill = m_pauseCount > 0 ? PASSES_UNTIL_STILL : 0;
    // Resuming takes effect at once. The counter has just been set to 0, which cancels a stop that
    // was still due.
    if (m_pauseCount == 0)
        SetPaused(false);
}

void SoundManager::SetPaused(bool paused)
{
    for (SoundInstance& instance : m_instances) {
        // A stream that HoldStreams has stopped stays stopped when the pause ends.
        if (instance.stream)
            paused || instance.held ? instance.stream->Pause() : instance.stream->Play();
        else if (instance.voice > 0 && StopsInPause(instance))
            paused ? m_device->Pause(instance.voice) : m_device->Play(instance.voice);
    }
}

void SoundManager::HoldStreams(bool hold)
{
    const std::lock_guard guard(m_lock);
    for (SoundInstance& instance : m_instances) {
        // The exchange stores the new state and skips streams that are already in it, so repeated
        // calls have no further effect.
        if (!instance.stream || std::exchange(instance.held, hold) == hold)
            continue;
        // If a hold ends during a pause, the stream stays stopped. Its `held` is false by now, so
        // SetPaused(false) will start it.
        if (hold)
            instance.stream->Pause();
        else if (m_pauseCount == 0)
            instance.stream->Play();
    }
}

void SoundManager::Disable()
{
    // The exchange returns the old value, so several calls in a row count as one pause, and Enable
    // takes back exactly that one. While disabled, Play also refuses new sounds.
    if (m_enabled.exchange(false))
        Pause();
}

void SoundManager::Enable()
{
    if (!m_enabled.exchange(true))
        Resume();
}

int PlaySoundEffect(const std::string& name, float volume)
{
    return SoundManager::Instance().Play(name, volume);
}
