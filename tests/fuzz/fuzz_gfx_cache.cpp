// Fuzzes the renderer's part of a data cache: the fonts, the list of textures, and the names of the models.
#include "ModelUser.h"

#include "loading/cache/FileMapperLoader.h"
#include "scene/GfxCache.h"

#include <sys/mman.h>
#include <unistd.h>

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    static const int file = memfd_create("cache", 0);
    static const std::string path = "/proc/self/fd/" + std::to_string(file);
    if (ftruncate(file, 0) != 0 || pwrite(file, data, size, 0) != static_cast<ssize_t>(size))
        return 0;
    Gfx& gfx = StartGfx();
    FileMapperLoadAdd loader;
    loader.SetMapper(FourCC("GFX_"), &GfxCache::Instance());
    loader.Open(path, true);
    gfx.PreloadTextures(0xFFFFFFFF);
    return 0;
}
