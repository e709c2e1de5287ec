// Fuzzes particle effects, from a document or from a data cache, and draws them for a few frames.
#include "UntrustedObject.h"

#include "core/App.h"
#include "scene/particles/ParticleEmitter.h"
#include "scene/particles/ParticleManager.h"
#include "scene/particles/ParticleSprite.h"

#include <algorithm>

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    static const bool prepared =
        (App::SetGraphics(false),
         KeepLoaders({"Particles", "Particle", "begin", "middle", "end", "last", "lifetime", "velocity",
                      "gravity", "spring", "deviation", "attractor", "zone"}),
         true);
    if (!prepared)
        return 0;
    ParticleManager& manager = ParticleManager::Instance();
    const std::unique_ptr<IFileMapperObject> object = ReadUntrustedObject(data, size, manager);
    if (const auto* settings = dynamic_cast<const PARTICLE_DESCRIPTOR*>(object.get()))
        manager.AddDescription("cached", *settings);

    std::vector<FileMapperEntry> effects;
    manager.Enumerate(0, effects);
    auto* parent = new TransformNode;
    for (const FileMapperEntry& effect : effects) {
        // Limit the number of particles. Many particles would find no more faults than a few, but take
        // longer.
        PARTICLE_DESCRIPTOR* settings = manager.GetDescription(effect.name);
        settings->limit = std::min(settings->limit, 50u);
        const ref<ParticleEmitter> emitter = manager.CreateEmitter(parent, effect.name, 10, 10);
        for (int frame = 0; emitter && frame < 5; ++frame) {
            emitter->GetSystem()->Transform(emitter->GetMatrix());
            emitter->GetSystem()->Draw();
            manager.Update(0.1f);
        }
    }
    parent->Release();
    ParticleManager::Destroy();
    return 0;
}
