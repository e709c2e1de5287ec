#pragma once

#include "core/Singleton.h"
#include "loading/cache/IFileMapper.h"
#include "scene/particles/ParticleDescriptor.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

class ParticleEmitter;
class ParticleSprite;
class TransformNode;

// Knows the particle effects by name, and runs every system that an emitter started.
class ParticleManager final : public Singleton<ParticleManager>, public IFileMapper
{
public:
    // A known effect takes the new settings; systems that already run go on with them.
    void AddDescription(const std::string& name, const PARTICLE_DESCRIPTOR_PD& settings);
    // Null for an unknown name.
    PARTICLE_DESCRIPTOR* GetDescription(const std::string& name);
    // How often it was asked for.
    int GetUseCount(const std::string& name) const;

    // A new emitter of the named effect below the parent (or the root), null for an unknown name. The tree
    // owns it; it goes when the effect is over.
    ParticleEmitter* CreateEmitter(TransformNode* parent, const std::string& name, float x, float y);
    void AddSystem(std::unique_ptr<ParticleSprite> system);
    std::size_t GetSystemCount() const { return m_systems.size(); }

    // Once a frame.
    void Update(float time);

    // --- Data cache ---

    std::uint32_t GetId() override { return FourCC("PTCL"); }
    int GetTableCount() override { return 1; }
    int GetObjectCount(int table) override;
    void Describe(int table, int index, FileMapperEntry& entry) override;
    void AddObject(int table, const char* name, int offset, const char* file) override;
    IFileMapperObject* CreateAt(IFileMapperLoader& loader, int offset) override;

private:
    friend class Singleton<ParticleManager>;
    ParticleManager();
    ~ParticleManager();

    struct Entry {
        std::unique_ptr<PARTICLE_DESCRIPTOR> description;
        // What waits in the cache until somebody asks for it; then it takes the place of the description.
        int offset = -1;
        int useCount = 0;
    };
    static void Set(Entry& entry, const PARTICLE_DESCRIPTOR_PD& settings);
    PARTICLE_DESCRIPTOR* Load(Entry& entry);

    std::map<std::string, Entry, std::less<>> m_descriptions;
    std::vector<std::unique_ptr<ParticleSprite>> m_systems;
};
