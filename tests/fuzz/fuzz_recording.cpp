// Fuzzes a recording of input.
#include "core/InputRecord.h"

#include <cmath>
#include <cstdint>
#include <cstdio>
#include <cstdlib>

#include <sys/mman.h>
#include <unistd.h>

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    static const int file = memfd_create("recording", 0);
    static const std::string path = "/proc/self/fd/" + std::to_string(file);
    // The file is shared by all inputs. Without truncation, a shorter input would be followed by
    // the end of a longer one.
    if (ftruncate(file, 0) != 0 || pwrite(file, data, size, 0) != static_cast<ssize_t>(size))
        return 0;

    if (!InputRecord::StartPlaying(path))
        std::abort();
    InputRecord::Frame frame;
    std::size_t frames = 0;
    while (InputRecord::Read(frame)) {
        ++frames;
        // The engine relies on these limits.
        const bool sound = frame.rawTime >= 0 && frame.rawTime <= 1 && frame.smoothedTime >= 0 &&
                           frame.smoothedTime <= 1 && std::abs(frame.pointer.x) < 1e6f &&
                           std::abs(frame.pointer.y) < 1e6f;
        // A NaN makes its comparison false, so it is caught here as well.
        if (!sound)
            std::abort();
    }
    // A frame must take at least 20 bytes: 100 bytes may give 5 frames, but not 6. Playing must
    // also have ended by the time Read returns false.
    if (frames > size / 20 || InputRecord::IsPlaying())
        std::abort();
    return 0;
}
