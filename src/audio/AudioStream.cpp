#include "audio/AudioStream.h"

#include "core/RunningTime.h"

#include <cmath>

namespace {
constexpr int PARTS_AHEAD = 4;
}

AudioStream::AudioStream(AudioDevice& device, std::size_t partSize) : m_device(&device), m_part(partSize) {}

AudioStream::~AudioStream()
{
    Close();
}

bool AudioStream::Open(const std::string& fileName, bool looped)
{
    OggReader reader;
    if (!reader.Open(fileName))
        return false;
    Close();
    m_voice = m_device->CreateVoice();
    m_reader = std::move(reader);
    m_looped = looped;
    m_atEnd = false;
    m_playedBefore = 0;
    // Read only one part now. Refill adds the other parts while the stream plays.
    if (m_voice > 0 && QueueNextPart())
        return true;
    Close();
    return false;
}

void AudioStream::Close()
{
    m_device->ReleaseVoice(m_voice);
    m_voice = 0;
    m_playing = false;
    m_reader = {};
}

void AudioStream::MoveTo(AudioDevice& device)
{
    m_device = &device;
    m_voice = device.CreateVoice();
    double seconds = static_cast<double>(GetPlayedTime()) * 1e-9;
    if (m_looped)
        seconds = std::fmod(seconds, m_reader.GetLength());
    m_atEnd = !m_reader.Seek(seconds);
}

void AudioStream::SetLooped(bool looped)
{
    m_looped = looped;
    m_atEnd = m_atEnd && !looped;
}

void AudioStream::Play()
{
    if (!m_playing)
        m_startTime = GetRunningTime();
    m_playing = m_voice > 0;
    if (m_playing)
        m_device->Play(m_voice);
}

void AudioStream::Pause()
{
    m_playedBefore = GetPlayedTime();
    m_playing = false;
    if (m_voice > 0)
        m_device->Pause(m_voice);
}

void AudioStream::SetGain(float gain)
{
    if (m_voice > 0)
        m_device->SetGain(m_voice, gain);
}

std::int64_t AudioStream::GetPlayedTime() const
{
    return m_playedBefore + (m_playing ? GetRunningTime() - m_startTime : 0);
}

// Reads the next part of the file and adds it to the voice's queue. False if there is nothing left to read.
bool AudioStream::QueueNextPart()
{
    // Get the format before reading: if the file is damaged, Read closes it, and the reader no longer has its
    // format.
    const AudioFormat format = m_reader.GetFormat();
    std::size_t size = 0;
    bool justRewound = false;
    while (!m_atEnd && size < m_part.size()) {
        const std::size_t count = m_reader.Read(m_part.data() + size, m_part.size() - size);
        size += count;
        if (size == m_part.size())
            break;
        // At the end of a looped sound, continue from its start until the part is full. Stop if the file
        // contains no sound at all.
        m_atEnd = !m_looped || (justRewound && count == 0) || !m_reader.Seek(0);
        justRewound = true;
    }
    if (size > 0)
        m_device->QueuePart(m_voice, format, m_part.data(), size);
    return size > 0;
}

bool AudioStream::Refill()
{
    if (!m_playing)
        return true;
    // Read only one part in each call, so that other threads don't have to wait long for the caller's lock.
    int queued = m_device->GetQueuedParts(m_voice);
    if (queued < PARTS_AHEAD && QueueNextPart())
        ++queued;
    // If no part is left, the whole file has been played. Otherwise, call Play in case the voice has stopped:
    // this happens if all its parts were played before the next one was ready.
    m_playing = queued > 0;
    if (m_playing)
        m_device->Play(m_voice);
    return m_playing;
}
