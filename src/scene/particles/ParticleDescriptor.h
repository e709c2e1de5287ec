#pragma once

#include "core/math/vector2.h"
#include "loading/cache/IFileMapper.h"

#include <cstdint>
#include <string>
#include <vector>

// How start velocities and the force of the attractor are read: one word of each group.
enum ParticleMode {
    PARTICLE_VELOCITY_NORMAL = 1,  // as given, turned by a random angle
    PARTICLE_VELOCITY_TANGENT = 2, // round the emitter
    PARTICLE_VELOCITY_CENTER = 3,  // away from the emitter
    PARTICLE_VELOCITY_MASK = 15,
    PARTICLE_FORCE_TANGENT = 16, // round the attractor
    PARTICLE_FORCE_CENTER = 32,  // towards it, as without a word
    PARTICLE_FORCE_MASK = 240,
    PARTICLE_INFLUENCE_LINEAR = 256, // the force is the same everywhere,
    PARTICLE_INFLUENCE_SQUARE = 512, // falls with the distance,
    PARTICLE_INFLUENCE_SQRT = 768,   // grows with its square root; without a word with the distance itself
    PARTICLE_INFLUENCE_MASK = 3840,
};

// The settings of a particle effect, as a document gives them.
struct PARTICLE_DESCRIPTOR_PD {
    // A place where particles are born, as a part of the zone's size: 16384 is the whole of it.
    struct ZonePoint {
        std::int16_t x = 0;
        std::int16_t y = 0;
    };

    std::uint32_t limit = 1; // most particles alive at once
    float intensity = 0.0f;  // particles a second; 0: all at once, and no more
    int blend = 0;
    std::string texture; // a strip of pictures side by side
    int num = 0;
    float fps = 0.0f;
    int rand = 0; // begins with one of the first rand + 1 pictures
    bool loop = false;

    std::vector<ZonePoint> zonePoints{{}};
    std::uint32_t zoneWidth = 1;
    std::uint32_t zoneHeight = 1;
    math::vector2 zoneSize{10.0f, 10.0f};

    std::uint32_t beginColor = 0xFFFF0000;
    std::uint32_t middleColor = 0xFF00FF00;
    std::uint32_t endColor = 0xFF0000FF;
    std::uint32_t lastColor = 0x00000000;
    float beginSize = 10.0f;
    float middleSize = 20.0f;
    float endSize = 10.0f;
    float beginTime = 0.25f; // parts of a particle's life
    float middleTime = 0.5f;
    float endTime = 0.7f;
    float lifetime = 2.0f;
    float lifetimeDelta = 1.0f;

    math::vector2 velocity{10.0f, 10.0f};
    float velocityDelta = 5.0f;
    float minAngle = 0.0f;
    float maxAngle = 6.2831855f;
    math::vector2 gravity{0.0f, -5.0f};
    float friction = 0.1f;
    float spring = 0.0f; // pulls back to the place of birth

    float timeScale = 0.0f; // the wobble that runs with the life
    float timeFrequency = 0.0f;
    float timeOffset = 0.0f;
    float velocityScale = 0.0f; // the wobble that runs with the speed
    float velocityFrequency = 0.0f;
    float velocityOffset = 0.0f;

    math::vector2 attractor;
    float influence = 0.0f;
    int mode = 0; // words of ParticleMode
    int sort = 0;

    // Kept for the data cache; no effect reads them.
    bool reservedFlag = true;
    std::uint32_t reservedWord = 0;
    float reservedValue = 0.0f;
};

// A particle effect as ParticleManager keeps it.
struct PARTICLE_DESCRIPTOR : PARTICLE_DESCRIPTOR_PD, IFileMapperObject {
    PARTICLE_DESCRIPTOR() = default;
    explicit PARTICLE_DESCRIPTOR(const PARTICLE_DESCRIPTOR_PD& settings) : PARTICLE_DESCRIPTOR_PD(settings) {}

    void Save(IFileMapperSaver& saver) override;
    void Load(IFileMapperLoader& loader, IFileMapper& owner) override;
};
