// Fuzzes an XML document, and reads it with a loader that asks for every kind of value.
#include "loading/formats/XMLDocumentLoad.h"
#include "support/ProbeLoad.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    static const bool prepared = (ProbeLoad::TakeOver(), true);
    if (prepared)
        XMLDocumentLoad(nullptr).Parse(std::string(reinterpret_cast<const char*>(data), size), 0);
    return 0;
}
