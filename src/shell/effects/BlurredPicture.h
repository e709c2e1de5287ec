#pragma once

#include "core/Timer.h"

#include <atomic>
#include <cstdint>
#include <memory>
#include <thread>
#include <vector>

class RenderTarget;

// A copy of a render target's picture, which is blurred in a separate thread.
class BlurredPicture
{
public:
    // Null if the picture can't be read.
    static std::unique_ptr<BlurredPicture> Capture(RenderTarget& target);
    // Waits for the thread.
    ~BlurredPicture();

    bool IsDone() const { return m_done; }
    // Copies the blurred picture to its texture, and returns the texture. Don't call this before IsDone
    // returns true. To keep the texture longer than this object, add a reference to it.
    int Upload();

private:
    BlurredPicture(int width, int height);
    bool Read(RenderTarget& target);
    void BlurJob();

    int m_width;
    int m_height;
    int m_texture;
    StopWatch m_watch;
    // Until the thread sets m_done, no other thread may access the pixels.
    std::vector<std::uint32_t> m_pixels;
    std::atomic<bool> m_done = false;
    std::jthread m_thread;
};
