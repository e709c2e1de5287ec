// Fuzzes a document of models, and shows the model "m".
#include "ModelUser.h"

#include "loading/formats/XMLDocumentLoad.h"
#include "scene/ModelTable.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    StartGfx();
    const std::string text(reinterpret_cast<const char*>(data), size);
    XMLDocumentLoad(nullptr).Parse(text.c_str(), 0);
    UseModel(ModelTable::Instance().FindModelDescriptor("m"));
    return 0;
}
