// A model as a damaged data cache may hold it.
#include "ModelUser.h"

#include "loading/FileMapperLoad.h"

#include <cstring>

#include <sys/mman.h>
#include <unistd.h>

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    // A cache without chunks and with a few texts; the model begins behind them.
    const char texts[] = "texture\0film.ogv\0cloth";
    const std::uint32_t head[] = {0x464C4D50, 16, sizeof texts, 0};
    std::string cache(reinterpret_cast<const char*>(head), sizeof head);
    cache.append(texts, sizeof texts);
    const auto begin = static_cast<std::uint32_t>(cache.size());
    cache.append(reinterpret_cast<const char*>(data), size);

    static const int file = memfd_create("cache", 0);
    static const std::string path = "/proc/self/fd/" + std::to_string(file);
    if (ftruncate(file, 0) != 0 ||
        pwrite(file, cache.data(), cache.size(), 0) != static_cast<ssize_t>(cache.size()))
        return 0;
    Gfx& gfx = StartGfx();
    FileMapperLoadAdd loader;
    if (loader.Open(path, false))
        UseModel(CreateReferenced<MODEL_DESCRIPTOR>(loader, gfx, begin));
    return 0;
}
