#include "video/gfxVideo.h"

#include "core/Singleton.h"
#include "core/Thread.h"
#include "render/Gfx.h"

#include <algorithm>

namespace {
// Until this number of frames is decoded, the first film of the program ignores its clock and shows each
// frame at once. Later films do this only for one frame.
constexpr int FAST_PICTURES = 3;
std::atomic<int> fastPictures = 0;
const ResetAfterServices reset([] { fastPictures = 0; });
// The highest number of late frames that are skipped in a row. The next frame is then shown, even if it is
// late.
constexpr int MOST_DROPPED = 10;
} // namespace

gfxVideo::gfxVideo() : m_paused(Gfx::Instance().IsPaused()) {}

gfxVideo::~gfxVideo()
{
    RequestStop();
    if (m_thread.joinable())
        m_thread.join();
    if (!Gfx::IsAlive())
        return;
    for (const Slot& slot : m_slots) {
        Gfx::Instance().UnlockTexture(slot.texture);
        Gfx::Instance().ReleaseTexture(slot.texture);
    }
}

bool gfxVideo::Open(const std::string& fileName, int maxWidth, int maxHeight, bool loop)
{
    if (m_thread.joinable() || !m_reader.Open(fileName))
        return false;
    m_width = std::min(maxWidth, m_reader.GetWidth());
    m_height = std::min(maxHeight, m_reader.GetHeight());
    m_loop = loop;
    // A file without a film isn't an error, but there is nothing to decode.
    if (m_width <= 0 || m_height <= 0)
        return true;
    for (Slot& slot : m_slots)
        slot = LockSlot(-1);
    m_fastStart = true;
    m_thread = StartThread([this] {
        Gfx::BeginThread();
        Decode();
        Gfx::EndThread();
    });
    if (m_thread.joinable())
        return true;
    Log("Can't start a thread for the film %s: the film is skipped", fileName.c_str());
    m_width = m_height = 0;
    return false;
}

gfxVideo::Slot gfxVideo::LockSlot(int texture) const
{
    Slot slot;
    slot.texture = texture != -1 ? texture : Gfx::Instance().CreateTexture(m_width, m_height);
    int pitch = 0;
    slot.pixels = Gfx::Instance().LockTexture(slot.texture, pitch);
    slot.pitch = static_cast<std::size_t>(pitch);
    return slot;
}

// --- The main thread ---

bool gfxVideo::Update(float seconds)
{
    m_frameDue = false;
    if (!m_thread.joinable())
        return false;
    if (m_paused && m_pauseEnabled && !m_fastStart)
        return true;
    Advance(seconds);
    const std::lock_guard guard(m_lock);
    m_frameDue = m_ready > 0 && (m_fastStart || m_clock >= m_slots[0].times.beforePrevious);
    return true;
}

int gfxVideo::SwapFrame(int texture)
{
    Slot next;
    {
        const std::lock_guard guard(m_lock);
        if (m_ready == 0)
            return texture;
        next = m_slots[0];
    }
    const Slot free = LockSlot(texture);
    {
        const std::lock_guard guard(m_lock);
        std::shift_left(m_slots.begin(), m_slots.end(), 1);
        m_slots.back() = free;
        --m_ready;
    }
    m_wake.notify_one();
    m_shown = next.times;
    Gfx::Instance().UnlockTexture(next.texture);
    return next.texture;
}

float gfxVideo::GetProgress() const
{
    // The first frame has no older frame to blend from.
    if (m_shown.previousDuration <= 0)
        return 1;
    return static_cast<float>(
        std::clamp((m_clock - m_shown.beforePrevious) / m_shown.previousDuration, 0.0, 1.0));
}

void gfxVideo::SetLoop(bool loop)
{
    const std::lock_guard guard(m_lock);
    m_loop = loop;
    m_wake.notify_one();
}

void gfxVideo::RequestStop()
{
    const std::lock_guard guard(m_lock);
    m_stop = true;
    m_wake.notify_one();
}

// --- The decoding thread; it uses the film and the free slots, but not the renderer ---

void gfxVideo::Decode()
{
    FrameTimes times;
    while (DecodeFrame(times)) {
        Slot slot;
        {
            std::unique_lock lock(m_lock);
            m_wake.wait(lock, [this] { return m_stop || m_ready < m_slots.size(); });
            if (m_stop)
                return;
            slot = m_slots[m_ready];
        }
        // Without graphics, textures have no pixels.
        if (slot.pixels)
            m_reader.Convert(slot.pixels, slot.pitch, m_width, m_height);
        const std::lock_guard guard(m_lock);
        // This is still the same slot: when SwapFrame shifts the slots, it also reduces m_ready.
        m_slots[m_ready].times = times;
        ++m_ready;
        if (m_fastStart && ++fastPictures >= FAST_PICTURES)
            m_fastStart = false;
    }
}

// Decodes the next frame that isn't too late. False if the thread must end.
bool gfxVideo::DecodeFrame(FrameTimes& times)
{
    bool justRewound = false;
    int dropped = 0;
    while (!m_stop) {
        const TheoraReader::Result result = m_reader.ReadFrame();
        if (result == TheoraReader::Result::End) {
            std::unique_lock lock(m_lock);
            m_fastStart = false;
            // Don't rewind twice in a row: a film without frames would be read again and again.
            m_wake.wait(lock, [&] { return m_stop || (m_loop && !justRewound); });
            m_reader.Rewind();
            justRewound = true;
            continue;
        }
        if (result == TheoraReader::Result::Skipped)
            continue;
        justRewound = false;

        const double end = m_reader.GetFrameTime();
        times = {times.duration, end - times.current, times.previous, times.current, end};
        if (m_fastStart || m_clock <= times.previous || dropped == MOST_DROPPED)
            return true;
        ++dropped;
    }
    return false;
}
