// A store of test values that may hold anything. What was read of it can be saved, and is whole then.
#include "Testing/tmValueStore.h"
#include "support/TempFolder.h"

#include <cstdlib>

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    static const TempFolder folder;
    tmValueStore store;
    store.Load(folder.Write("outside", std::string(reinterpret_cast<const char*>(data), size)));

    tmValueStore copy;
    if (!store.Save(folder.Path("first")) || !copy.Load(folder.Path("first")) ||
        !copy.Save(folder.Path("second")) || folder.Read("first") != folder.Read("second"))
        std::abort();
    return 0;
}
