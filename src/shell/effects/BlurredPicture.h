#pragma once

#include "core/Timer.h"

#include <atomic>
#include <cstdint>
#include <memory>
#include <thread>
#include <vector>

class RenderTarget;

// A copy of what a render target holds, which a thread of its own blurs.
class BlurredPicture
{
public:
    // Null when the picture can't be had.
    static std::unique_ptr<BlurredPicture> Capture(RenderTarget& target);
    // Waits for the thread.
    ~BlurredPicture();

    bool IsDone() const { return m_done; }
    // Once it is done: brings it into its texture. Whoever keeps that takes a reference of his own.
    int Upload();

private:
    BlurredPicture(int width, int height);
    bool Read(RenderTarget& target);
    void BlurJob();

    int m_width;
    int m_height;
    int m_texture;
    StopWatch m_watch;
    // The thread's alone, from its start until it says that it is done.
    std::vector<std::uint32_t> m_pixels;
    std::atomic<bool> m_done = false;
    std::jthread m_thread;
};
