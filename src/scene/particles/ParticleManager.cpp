/*
 * Keeps the effect settings by name and drives the running particle systems. Settings from the
 * data cache are registered with just their offset and read at the first request; settings given
 * directly are stored at once. CreateEmitter joins a scene node to a system: the manager owns the
 * system, the scene tree owns the node, and each points to the other. Update therefore has to cut
 * this link before either side is destroyed.
 */
#include "scene/particles/ParticleManager.h"

#include "core/Log.h"
#include "core/Signal.h"
#include "loading/cache/FileMapperLoad.h"
#include "scene/particles/ParticleEmitter.h"
#include "scene/particles/ParticleSprite.h"

#include <utility>

namespace {
const RegisterFileMapper<ParticleManager> chunk(FourCC("PTCL"));
}

ParticleManager::ParticleManager() = default;

// Emitters may outlive the manager, so take away their pointers to the systems that are about to
// be destroyed.
ParticleManager::~ParticleManager()
{
    for (const auto& system : m_systems) {
        if (auto* emitter = dynamic_cast<ParticleEmitter*>(system->GetOwner()))
            emitter->SetSystem(nullptr);
    }
}

// --- Descriptions ---

void ParticleManager::AddDescription(const std::string& name, const PARTICLE_DESCRIPTOR_PD& settings)
{
    // An unknown name gets a new entry here. Without the reset of the offset, the next Load would
    // overwrite these settings with the cached ones.
    Entry& entry = m_descriptions[name];
    entry.offset = -1;
    Set(entry, settings);
}

void ParticleManager::Set(Entry& entry, const PARTICLE_DESCRIPTOR_PD& settings)
{
    // Change the existing object instead of replacing it, because running systems point to it.
    if (entry.description)
        static_cast<PARTICLE_DESCRIPTOR_PD&>(*entry.description) = settings;
    else
        entry.description = std::make_unique<PARTICLE_DESCRIPTOR>(settings);
}

PARTICLE_DESCRIPTOR* ParticleManager::GetDescription(const std::string& name)
{
    const auto entry = m_descriptions.find(name);
    if (entry == m_descriptions.end())
        return nullptr;
    // A request counts even if loading fails and null is returned.
    ++entry->second.useCount;
    return Load(entry->second);
}

int ParticleManager::GetUseCount(const std::string& name) const
{
    const auto entry = m_descriptions.find(name);
    return entry != m_descriptions.end() ? entry->second.useCount : 0;
}

PARTICLE_DESCRIPTOR* ParticleManager::Load(Entry& entry)
{
    // Reset the offset before loading, so that a damaged effect isn't read again at every request.
    if (const int offset = std::exchange(entry.offset, -1); offset >= 0) {
        // The loaded object is only a source to copy from. Set keeps the address of an existing
        // description, so pointers that were handed out earlier stay valid.
        const auto cached = CreateReferenced<PARTICLE_DESCRIPTOR>(FileMapperLoad::Instance(), *this,
                                                                  static_cast<std::uint32_t>(offset));
        if (cached)
            Set(entry, *cached);
        else
            Log("ParticleManager: the data cache holds no effect at %i", offset);
    }
    return entry.description.get();
}

// --- Running systems ---

ParticleEmitter* ParticleManager::CreateEmitter(TransformNode* parent, const std::string& name, float x,
                                                float y)
{
    const PARTICLE_DESCRIPTOR* description = GetDescription(name);
    if (!description)
        return nullptr;
    ParticleEmitter* emitter = ParticleEmitter::Create(parent);
    if (parent)
        emitter->SetLayer(parent->GetLayer(), false);
    emitter->SetPosition({x, y});

    auto system = std::make_unique<ParticleSprite>(emitter, *description);
    system->SetLayer(emitter->GetLayer());
    system->SetSort(description->sort);
    emitter->SetSystem(system.get());
    // Moving the pointer into the list doesn't move the system itself, so the address given to the
    // emitter stays valid.
    AddSystem(std::move(system));
    return emitter;
}

void ParticleManager::AddSystem(std::unique_ptr<ParticleSprite> system)
{
    if (system)
        m_systems.push_back(std::move(system));
}

void ParticleManager::Update(float time)
{
    for (size_t i = 0; i < m_systems.size();) {
        ParticleSprite& running = *m_systems[i];
        if (!running.IsFinished()) {
            // The node is gone, but its particles live on until their time is over. They no longer
            // follow another node.
            if (!running.GetOwner())
                running.SetFollowNode(nullptr);
            running.Advance(time);
        }
        if (!running.IsFinished()) {
            ++i;
            continue;
        }
        // Remove the system from the list first: code that is notified of the end may start another effect,
        // or destroy the node.
        const std::unique_ptr<ParticleSprite> system = std::move(m_systems[i]);
        // The next system moves to index i, so i isn't increased. An index also stays usable if a
        // signal receiver adds systems to the vector.
        m_systems.erase(m_systems.begin() + static_cast<std::ptrdiff_t>(i));
        if (const ref<ParticleEmitter> emitter = dynamic_cast<ParticleEmitter*>(system->GetOwner())) {
            EmitSignal(SIGNAL_EMITTER_FINISHED, emitter.Get());
            // Check again, because a receiver of the signal may have destroyed the node.
            if (emitter) {
                emitter->SetSystem(nullptr);
                emitter->Release();
            }
        }
    }
}

// --- Data cache ---

int ParticleManager::GetObjectCount(int)
{
    return static_cast<int>(m_descriptions.size());
}

void ParticleManager::Describe(int, int index, FileMapperEntry& entry)
{
    // The index counts the effects in the order of their names, so adding an effect between two
    // calls can shift it.
    const auto found = std::next(m_descriptions.begin(), index);
    // If the effect is still in the old data cache, load it now. This function is called to write a new data
    // cache, which can only store loaded effects.
    entry = {Load(found->second), found->first, {}, 0};
}

void ParticleManager::AddObject(int, const char* name, int offset, const char*)
{
    // A description that is already loaded stays in use until the next Load replaces its contents.
    Entry& entry = m_descriptions[name];
    entry.offset = offset;
    entry.useCount = 0;
}

IFileMapperObject* ParticleManager::CreateAt(IFileMapperLoader& loader, int offset)
{
    return CreateObjectAt(loader, *this, offset, [] { return std::make_unique<PARTICLE_DESCRIPTOR>(); });
}
