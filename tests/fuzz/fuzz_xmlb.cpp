// Fuzzes a binary document, and reads it with a loader that asks for every kind of value.
#include "loading/formats/BinDocumentLoad.h"
#include "support/ProbeLoad.h"
#include "support/TempFolder.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    static const TempFolder folder;
    static const bool prepared = (ProbeLoad::TakeOver(), true);
    if (prepared)
        BinDocumentLoad(nullptr).Load(
            folder.Write("a.xmlb", std::string(reinterpret_cast<const char*>(data), size)), 0);
    return 0;
}
