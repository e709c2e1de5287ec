// Fuzzes a pack: mounts it, and reads files with known names.
#include "loading/FileBuffer.h"
#include "loading/file.h"
#include "support/TempFolder.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    static const TempFolder folder;
    const std::string path = folder.Write("a.dat", std::string(reinterpret_cast<const char*>(data), size));
    if (file::MountPack(path)) {
        for (const char* const name : {"a", "b/c", "data/a.xml"})
            FileBuffer{name};
    }
    file::Unmount();
    return 0;
}
