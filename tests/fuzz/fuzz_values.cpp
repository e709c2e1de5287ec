// Fuzzes a file with the values that a test expects. If the file can be read, its values must stay the same
// when they are saved and read again.
#include "Testing/tmValueStore.h"
#include "support/TempFolder.h"

#include <cstdlib>

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    static const TempFolder folder;
    tmValueStore store;
    if (!store.Load(folder.Write("outside", std::string(reinterpret_cast<const char*>(data), size))))
        return 0;

    tmValueStore copy;
    if (!store.Save(folder.Path("first")) || !copy.Load(folder.Path("first")) ||
        !copy.Save(folder.Path("second")) || folder.Read("first") != folder.Read("second"))
        std::abort();
    return 0;
}
