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

// Stores the settings of all particle effects by name, and updates the running particle systems.
class ParticleManager final : public Singleton<ParticleManager>, public IFileMapper
{
public:
    // Adds an effect, or changes the settings of an existing one. Running systems use most of the new
    // settings, too (see ParticleSprite).
    void AddDescription(const std::string& name, const PARTICLE_DESCRIPTOR_PD& settings);
    // Null for an unknown name.
    PARTICLE_DESCRIPTOR* GetDescription(const std::string& name);
    // Returns how often GetDescription was called for this effect.
    int GetUseCount(const std::string& name) const;

    // Creates an emitter with the named effect below the parent. Null for an unknown name. A null parent
    // means the root of the scene tree. The scene tree owns the emitter, which is destroyed at the end of the
    // effect.
    ParticleEmitter* CreateEmitter(TransformNode* parent, const std::string& name, float x, float y);
    void AddSystem(std::unique_ptr<ParticleSprite> system);
    std::size_t GetSystemCount() const { return m_systems.size(); }

    // Advances the running systems, and removes those that have ended. Call this once a frame.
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
        // The effect's position in the data cache, or -1 if the effect doesn't need to be loaded. Loading
        // replaces the settings in `description`.
        int offset = -1;
        int useCount = 0;
    };
    static void Set(Entry& entry, const PARTICLE_DESCRIPTOR_PD& settings);
    PARTICLE_DESCRIPTOR* Load(Entry& entry);

    std::map<std::string, Entry, std::less<>> m_descriptions;
    std::vector<std::unique_ptr<ParticleSprite>> m_systems;
};
