#pragma once

#include "video/TheoraReader.h"

#include <array>
#include <atomic>
#include <condition_variable>
#include <mutex>
#include <string>
#include <thread>

// Plays a film into textures. A thread of its own decodes ahead; the owner moves the clock each frame and,
// when a picture is due, swaps the texture that it shows for the next one.
class gfxVideo
{
public:
    gfxVideo();
    virtual ~gfxVideo();
    gfxVideo(const gfxVideo&) = delete;
    gfxVideo& operator=(const gfxVideo&) = delete;

    // To be called once. Of a film larger than the limits the top left part is shown.
    bool Open(const std::string& fileName, int maxWidth, int maxHeight, bool loop);
    // Of the picture, and of all its textures.
    int GetWidth() const { return m_width; }
    int GetHeight() const { return m_height; }

    // False when there is nothing to play: no film, or a damaged one. At its end the last picture stays.
    bool Update(float seconds);
    // The next picture is to be shown now.
    bool IsFrameDue() const { return m_frameDue; }
    // The next picture, in exchange for a texture that is no longer shown, or for -1.
    int SwapFrame(int texture);
    // How far the time has gone from the last picture to the next, 0 to 1.
    float GetProgress() const;
    // True until the first pictures are there; they are due at once.
    bool IsFastStart() const { return m_fastStart; }

    void Pause() { m_paused = true; }
    void Unpause() { m_paused = false; }
    // A film that can't be paused runs on whatever happens.
    void SetPauseEnabled(bool enabled) { m_pauseEnabled = enabled; } // nothing calls it
    void SetLoop(bool loop);
    bool IsLooped() const { return m_loop; }
    // Moves the clock without looking whether a picture is due.
    void Advance(float seconds) { m_clock = m_clock + static_cast<double>(seconds); }
    // Ends the decoding before this object dies.
    void RequestStop();

    void SetDisplayTexture(int texture) { m_displayTexture = texture; }
    int GetDisplayTexture() const { return m_displayTexture; } // nothing calls it

private:
    // When a picture stands between its neighbours, in seconds of the film.
    struct FrameTimes {
        double previousDuration = 0;
        double duration = 0;
        double beforePrevious = 0;
        double previous = 0;
        double current = 0;
    };
    // A texture that is locked, so that the decoding thread may write its pixels.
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

    // The pictures that are ready, in their order, then the free slots; the thread fills the first of those.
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
