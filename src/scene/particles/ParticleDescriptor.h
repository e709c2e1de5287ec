#pragma once

#include "core/math/vector2.h"
#include "loading/cache/IFileMapper.h"

#include <cstdint>
#include <string>
#include <vector>

// How the start velocity of particles and the force of the attractor work. An effect can combine one
// VELOCITY, one FORCE and one INFLUENCE mode. Without a VELOCITY mode, particles start without a velocity.
// Without an INFLUENCE mode, the force grows with the distance.
enum ParticleMode {
    PARTICLE_VELOCITY_NORMAL = 1,  // the velocity in the document, turned by a random angle
    PARTICLE_VELOCITY_TANGENT = 2, // around the emitter
    PARTICLE_VELOCITY_CENTER = 3,  // away from the emitter, or towards it if x or y is negative
    PARTICLE_VELOCITY_MASK = 15,
    PARTICLE_FORCE_TANGENT = 16, // around the attractor
    PARTICLE_FORCE_CENTER = 32,  // towards the attractor; the default
    PARTICLE_FORCE_MASK = 240,
    PARTICLE_INFLUENCE_LINEAR = 256, // the force is the same everywhere
    PARTICLE_INFLUENCE_SQUARE = 512, // the force decreases with the distance
    PARTICLE_INFLUENCE_SQRT = 768,   // the force grows with sqrt(distance)
    PARTICLE_INFLUENCE_MASK = 3840,
};

// The settings of a particle effect, as read from a document.
struct PARTICLE_DESCRIPTOR_PD {
    // A point where particles start, relative to the centre of the zone (the area of the emitter). 16384 is
    // the zone's full width or height.
    struct ZonePoint {
        std::int16_t x = 0;
        std::int16_t y = 0;
    };

    std::uint32_t limit = 1; // the largest number of particles at a time
    float intensity = 0.0f;  // new particles per second; 0 creates all particles at once, and none later
    int blend = 0;
    std::string texture; // contains `num` pictures side by side
    int num = 0;
    float fps = 0.0f;
    int rand = 0; // particles start with a random one of the first rand + 1 pictures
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
    float beginTime = 0.25f; // the three times are fractions of a particle's life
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
    float spring = 0.0f; // pulls particles back to where they started

    float timeScale = 0.0f; // a wave movement that depends on the particle's age
    float timeFrequency = 0.0f;
    float timeOffset = 0.0f;
    float velocityScale = 0.0f; // a wave movement that depends on the particle's speed
    float velocityFrequency = 0.0f;
    float velocityOffset = 0.0f;

    math::vector2 attractor;
    float influence = 0.0f;
    int mode = 0; // a combination of ParticleMode values
    int sort = 0;

    // Stored in data caches, but not used.
    bool reservedFlag = true;
    std::uint32_t reservedWord = 0;
    float reservedValue = 0.0f;
};

// The settings of a particle effect as an object of the data cache. ParticleManager owns it.
struct PARTICLE_DESCRIPTOR : PARTICLE_DESCRIPTOR_PD, IFileMapperObject {
    PARTICLE_DESCRIPTOR() = default;
    explicit PARTICLE_DESCRIPTOR(const PARTICLE_DESCRIPTOR_PD& settings) : PARTICLE_DESCRIPTOR_PD(settings) {}

    void Save(IFileMapperSaver& saver) override;
    void Load(IFileMapperLoader& loader, IFileMapper& owner) override;
};
