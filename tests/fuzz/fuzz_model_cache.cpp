// Fuzzes a model in a data cache.
#include "ModelUser.h"
#include "UntrustedObject.h"
#include "scene/GfxCache.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    StartGfx();
    std::unique_ptr<IFileMapperObject> object = ReadCachedObject(data, size, GfxCache::Instance());
    if (auto* model = dynamic_cast<MODEL_DESCRIPTOR*>(object.get())) {
        // After a successful cast, the shared_ptr becomes the owner. If the cast fails, the
        // unique_ptr still deletes what was read.
        object.release();
        UseModel(std::shared_ptr<MODEL_DESCRIPTOR>(model));
    }
    return 0;
}
