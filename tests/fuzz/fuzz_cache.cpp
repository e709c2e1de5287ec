// Fuzzes a data cache: its table of contents, and all objects in it.
#include "loading/cache/FileMapperLoader.h"
#include "support/Shapes.h"
#include "support/TempFolder.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    static const TempFolder folder;
    const std::string path = folder.Write("a.cache", std::string(reinterpret_cast<const char*>(data), size));
    Shapes shapes;
    FileMapperLoadAdd loader;
    loader.SetMapper(Shapes::ID, &shapes);
    if (loader.Open(path, true)) {
        for (const auto& [name, offset] : shapes.offsets)
            std::unique_ptr<IFileMapperObject>(shapes.CreateAt(loader, offset));
    }
    return 0;
}
