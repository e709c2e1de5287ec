#pragma once

#include "video/TheoraReader.h"

#include <array>
#include <atomic>
#include <condition_variable>
#include <mutex>
#include <string>
#include <thread>

// Plays a film into textures. A thread decodes frames in advance. The owner calls Update in each frame of the
// game. If IsFrameDue is then true, the owner calls SwapFrame for the next texture.
class gfxVideo
{
public:
    gfxVideo();
    virtual ~gfxVideo();
    gfxVideo(const gfxVideo&) = delete;
    gfxVideo& operator=(const gfxVideo&) = delete;

    // Opens the film, and starts to decode it. Call this only once. If the film is larger than the limits,
    // only its top left part is shown.
    bool Open(const std::string& fileName, int maxWidth, int maxHeight, bool loop);
    // The size of the visible part of the film, and of all its textures.
    int GetWidth() const { return m_width; }
    int GetHeight() const { return m_height; }

    // Moves the film's clock forward. False if there is nothing to play, for example because the film is
    // missing or damaged. Still true after the end of the film.
    bool Update(float seconds);
    // True if the next frame must be shown now.
    bool IsFrameDue() const { return m_frameDue; }
    // Returns the next frame's texture. Pass a texture that is no longer shown, so that the film can reuse
    // it, or -1 for none.
    int SwapFrame(int texture);
    // Returns how far the blend from the previous frame to the current frame has progressed, from 0 to 1.
    float GetProgress() const;
    // True until the first frames are decoded. Until then, frames are shown without waiting for the clock.
    bool IsFastStart() const { return m_fastStart; }

    void Pause() { m_paused = true; }
    void Unpause() { m_paused = false; }
    // If false, Pause has no effect.
    void SetPauseEnabled(bool enabled) { m_pauseEnabled = enabled; } // nothing calls it
    void SetLoop(bool loop);
    bool IsLooped() const { return m_loop; }
    // Moves the clock without checking whether a frame is due.
    void Advance(float seconds) { m_clock = m_clock + static_cast<double>(seconds); }
    // Tells the decoding thread to end, and doesn't wait for it.
    void RequestStop();

    void SetDisplayTexture(int texture) { m_displayTexture = texture; }
    int GetDisplayTexture() const { return m_displayTexture; } // nothing calls it

private:
    // The end times of three successive frames, and the durations of the last two. In seconds of the film.
    struct FrameTimes {
        double previousDuration = 0;
        double duration = 0;
        double beforePrevious = 0;
        double previous = 0;
        double current = 0;
    };
    // A locked texture. The decoding thread writes to its pixels.
    struct Slot {
        int texture = -1;
        std::uint32_t* pixels = nullptr;
        std::size_t pitch = 0;
        FrameTimes times;
    };

    Slot LockSlot(int texture) const;
    void Decode();
    bool DecodeFrame(FrameTimes& times);

    TheoraReader m_reader;
    int m_width = 0;
    int m_height = 0;

    // m_slots contains the decoded frames, the oldest first, and then the free slots. m_ready is the number
    // of decoded frames. The thread writes to the first free slot.
    std::mutex m_lock;
    std::condition_variable m_wake;
    std::array<Slot, 3> m_slots;
    std::size_t m_ready = 0;

    std::atomic<double> m_clock = 0;
    std::atomic<bool> m_fastStart = false;
    std::atomic<bool> m_loop = false;
    std::atomic<bool> m_stop = false;
    std::jthread m_thread;

    bool m_paused;
    bool m_pauseEnabled = true;
    bool m_frameDue = false;
    FrameTimes m_shown;
    int m_displayTexture = -1;
};
