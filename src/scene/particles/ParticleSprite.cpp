/*
 * Simulates one particle effect in an array of fixed size, whose living particles come first,
 * sorted by remaining life. Advance splits the time into steps; each Step appends new particles,
 * moves old and new ones, closes the gaps left by expired ones, and merges the new ones into the
 * sorted order. Positions and velocities are in world coordinates, so particles that have started
 * don't move with their emitter unless a follow node is set. Draw derives colour and size from the
 * age and the current description, without storing them.
 */
#include "scene/particles/ParticleSprite.h"

#include "loading/BlendType.h"
#include "render/Gfx.h"
#include "scene/Model.h"
#include "scene/sprites/Sprite.h"

#include <algorithm>
#include <cmath>

namespace {
// The length of a step for effects with waves, in seconds. Waves only look the same at every frame rate if
// all steps have the same length.
constexpr float WAVE_STEP = 0.025f;

// The largest number of particles. A frame can't draw more, whatever limit the data contains.
constexpr std::uint32_t MOST_SLOTS = 32767;

// Transforms a direction: the matrix turns and scales it, and subtracting the translation removes
// the shift that only applies to positions.
math::vector2 Turn(math::vector2 v, const math::matrix3& m)
{
    return v.Transform(m) - m.GetTranslation();
}

// A part of a particle's life, in which its colour and size change evenly.
struct Stage {
    // Begin and length are fractions of the whole life, not seconds.
    float begin;
    float length;
    std::uint32_t color;
    std::uint32_t nextColor;
    float size;
    float nextSize;

    // Returns how far the stage has passed, from 0 to 1. With begin 0.2 and length 0.4, an age of
    // 0.3 gives 0.25. An empty stage gives 0 instead of dividing by zero.
    float GetPart(float age) const
    {
        const float part = length > 0.0f ? (age - begin) / length : 0.0f;
        return part > 0.0f ? std::min(part, 1.0f) : 0.0f;
    }
    std::uint32_t GetColor(float part) const
    {
        // Blend each 8-bit channel separately, so that none carries into its neighbour. Halfway
        // from 255 to 0 gives 127, because the fraction is cut off.
        std::uint32_t result = 0;
        for (int shift = 0; shift < 32; shift += 8) {
            const auto from = static_cast<float>(color >> shift & 0xFF);
            const auto to = static_cast<float>(nextColor >> shift & 0xFF);
            result |= static_cast<std::uint32_t>(from + part * (to - from)) << shift;
        }
        return result;
    }
};
} // namespace

ParticleSprite::ParticleSprite(TransformNode* owner, const PARTICLE_DESCRIPTOR& description)
    : Sprite(owner), m_gravity(description.gravity),
      m_particles(std::clamp(description.limit, 1u, MOST_SLOTS))
{
    m_random.SeedFromTime();
    // The new particles can fill the whole array, so this capacity keeps MergeNewParticles from
    // allocating later.
    m_newParticles.reserve(m_particles.size());
    // This must come before Restart, which reads the description and may create particles
    // immediately.
    SetDescription(description);
    Restart();
}

ParticleSprite::~ParticleSprite()
{
    ReleaseTexture();
}

void ParticleSprite::ChangeDescription(const PARTICLE_DESCRIPTOR& description)
{
    ReleaseTexture();
    SetDescription(description);
}

// Keeps a pointer to the settings, but derives blend mode, texture and frame width only here.
// Later changes to those settings don't reach a running effect.
void ParticleSprite::SetDescription(const PARTICLE_DESCRIPTOR& description)
{
    m_description = &description;
    m_quad.blend = static_cast<std::uint32_t>(description.blend);
    m_quad.texture = Sprite::LoadTexture(description.texture);
    m_quad.SetUV(0.0f, 0.0f, 1.0f, 1.0f);
    m_frameWidth = 1.0f;
    if (description.num > 1) {
        // Divide the width of the image, which may fill only a part of its texture.
        const float image = Gfx::Instance().GetImageSize(description.texture).x;
        const float texture = Gfx::Instance().GetTextureSize(m_quad.texture).x;
        // An image 192 wide in a texture 256 wide uses 0.75 of it, so each of 4 frames is 0.1875
        // wide. If a size is unknown, the whole texture is divided.
        const float used = image > 0.0f && texture > 0.0f ? image / texture : 1.0f;
        m_frameWidth = used / static_cast<float>(description.num);
    }
}

void ParticleSprite::ReleaseTexture()
{
    // -1 means that no texture is held. The graphics object may already be gone when the effect is
    // destroyed at shutdown.
    if (m_quad.texture != -1 && Gfx::IsAlive())
        Gfx::Instance().ReleaseTexture(m_quad.texture);
    m_quad.texture = -1;
}

void ParticleSprite::SetFollowNode(TransformNode* node)
{
    // Remember where the node is now, so that only its later movement shifts the particles, not
    // its distance from them.
    m_followNode = node;
    if (node)
        m_followPosition = node->GetMatrix().GetTranslation();
}

// --- Life ---

void ParticleSprite::Restart()
{
    if (TransformNode* owner = GetOwner())
        m_ownerPosition = owner->GetMatrix().GetTranslation();
    // This value only tells whether the effect is emitting; Emit takes the rate from the
    // description. A negative intensity counts as 0.
    m_emitting = std::max(0.0f, m_description->intensity);
    // Without an intensity, create all particles at once.
    if (IsStopped()) {
        // In the stopped state, Emit ignores the time and fills all free slots. The merge then
        // starts at 0, because no part of the array is known to be sorted.
        Emit(0.0f);
        MergeNewParticles(0);
    }
}

void ParticleSprite::Clear()
{
    // Unless it is kept, the effect now counts as finished, and the manager removes it at its next
    // update.
    Stop();
    m_count = 0;
}

void ParticleSprite::Advance(float time)
{
    // The follow position isn't updated either, so movement of the followed node during the freeze
    // reaches the particles in one jump afterwards.
    if (m_frozen)
        return;
    time *= m_timeScale;
    if (m_description->timeScale == 0.0f && m_description->velocityScale == 0.0f) {
        Step(time);
    } else {
        // The rest is carried to the next call. From 0.06 seconds, two steps of 0.025 are made and
        // 0.01 remains.
        m_stepCarry += time;
        for (; m_stepCarry > WAVE_STEP; m_stepCarry -= WAVE_STEP)
            Step(WAVE_STEP);
    }
    if (m_followNode) {
        const math::vector2 position = m_followNode->GetMatrix().GetTranslation();
        const math::vector2 shift = position - m_followPosition;
        m_followPosition = position;
        for (size_t i = 0; i < m_count; ++i)
            m_particles[i].position += shift;
    }
}

void ParticleSprite::Step(float time)
{
    // With 10 old particles, 3 new ones and 2 old ones expiring, the first Move returns 8, and the
    // second moves indexes 10 to 12 down to 8 to 10 and returns 11.
    const size_t old = m_count;
    if (!IsStopped() && m_count < m_particles.size())
        Emit(time);
    // The old particles are still sorted, because the same time is subtracted from the remaining life of
    // each.
    const size_t sorted = Move(0, old, 0, time);
    m_count = Move(old, m_count, sorted, time);
    MergeNewParticles(sorted);
    // Store this only after Emit, which needs the position of the previous step to spread new
    // particles along the path.
    if (TransformNode* owner = GetOwner())
        m_ownerPosition = owner->GetMatrix().GetTranslation();
}

// Advances the particles with the indexes `first` to `last` - 1, and removes those whose life has ended.
// Stores the others from index `destination` on, which must not be greater than `first`. Returns the index
// after the last stored particle.
size_t ParticleSprite::Move(size_t first, size_t last, size_t destination, float time)
{
    const PARTICLE_DESCRIPTOR& d = *m_description;
    const math::vector2 attractor = d.attractor + m_attractorOffset;
    for (size_t i = first; i < last; ++i) {
        Particle p = m_particles[i];
        p.remaining -= time;
        // Written as a negation so that a NaN life is removed as well.
        if (!(p.remaining > 0.0f))
            continue;

        // The forces act directly as accelerations, as particles have no mass.
        math::vector2 force = m_gravity;
        if (d.friction > 0.0f)
            force -= p.velocity * d.friction;
        if (d.spring > 0.0f)
            force += (p.birth - p.position) * d.spring;
        if (d.influence != 0.0f) {
            math::vector2 way = attractor - p.position;
            const float distance = way.Length();
            const int falloff = d.mode & PARTICLE_INFLUENCE_MASK;
            // The quarter turn keeps the length, so the distance computed above still fits.
            if ((d.mode & PARTICLE_FORCE_MASK) == PARTICLE_FORCE_TANGENT)
                way = {-way.y, way.x};
            if (distance > 0.0f) {
                // The vector isn't normalized, so its length is part of the force. At distance 4
                // with influence 2, the strength is 8 without falloff, 2 for linear, 0.5 for
                // square and 4 for square root.
                const float divisor = falloff == PARTICLE_INFLUENCE_LINEAR   ? distance
                                      : falloff == PARTICLE_INFLUENCE_SQUARE ? distance * distance
                                      : falloff == PARTICLE_INFLUENCE_SQRT   ? std::sqrt(distance)
                                                                             : 1.0f;
                force += way * (d.influence / divisor);
            }
        }
        // The position uses the velocity that has just been updated, so the order of these two
        // lines affects the motion.
        p.velocity += force * time;
        p.position += p.velocity * time;

        if (d.timeScale != 0.0f) {
            // The random phase keeps particles from swinging in unison. The shift is added once
            // per step and isn't scaled by time, which is why Advance uses steps of equal length
            // here.
            const float wave = (p.phase + p.remaining) * d.timeFrequency + d.timeOffset;
            p.position += math::vector2(std::cos(wave), std::sin(wave)) * d.timeScale;
        }
        if (d.velocityScale != 0.0f) {
            const float wave = p.velocity.Length() * d.velocityFrequency + d.velocityOffset;
            p.position += math::vector2(std::cos(wave), std::sin(wave)) * d.velocityScale;
        }
        if (d.num > 1 && d.fps > 0.0f)
            AdvanceFrame(p, time);
        // The destination never passes i, so no unread particle is overwritten, and the survivors
        // keep their order.
        m_particles[destination++] = p;
    }
    return destination;
}

void ParticleSprite::AdvanceFrame(Particle& particle, float time) const
{
    const int frames = m_description->num;
    // Duration of one pass through all frames. With 4 frames at 8 per second it is 0.5 seconds,
    // and a frame time of 0.3 gives place 2.4, so frame 2. The caller makes sure that the rate is
    // above 0.
    const float cycle = static_cast<float>(frames) / m_description->fps;
    particle.frameTime += time;
    // Without a loop, the last frame stays until the particle dies.
    if (!m_description->loop && particle.frameTime >= cycle) {
        particle.frame = frames - 1;
        return;
    }
    const float place = std::fmod(particle.frameTime, cycle) / cycle * static_cast<float>(frames);
    // An extreme frame rate in the data may make `place` NaN.
    particle.frame = place > 0.0f ? std::min(static_cast<int>(place), frames - 1) : 0;
}

void ParticleSprite::MergeNewParticles(size_t sorted)
{
    const auto sooner = [](const Particle& a, const Particle& b) { return a.remaining < b.remaining; };
    // Copy the new particles out first, because the merge writes into their slots.
    m_newParticles.assign(m_particles.begin() + static_cast<std::ptrdiff_t>(sorted),
                          m_particles.begin() + static_cast<std::ptrdiff_t>(m_count));
    std::sort(m_newParticles.begin(), m_newParticles.end(), sooner);
    // Merge the two sorted parts from the back, so that no particle is overwritten before it has been moved.
    for (size_t free = m_count; !m_newParticles.empty();) {
        // Take the particle with the longer remaining life. Old lives 1, 4, 6 and new lives 2, 5
        // fill the slots from the back with 6, 5, 4, 2. The loop ends when the new ones are used
        // up, as the remaining old one is already in place.
        if (sorted > 0 && sooner(m_newParticles.back(), m_particles[sorted - 1])) {
            m_particles[--free] = m_particles[--sorted];
        } else {
            m_particles[--free] = m_newParticles.back();
            m_newParticles.pop_back();
        }
    }
}

// --- New particles ---

void ParticleSprite::Emit(float time)
{
    TransformNode* owner = GetOwner();
    if (!owner) {
        // Without a node there is no place to start from. Stopping lets the effect finish once its
        // last particle has died.
        Stop();
        return;
    }
    const PARTICLE_DESCRIPTOR& d = *m_description;
    const size_t room = m_particles.size() - m_count;
    size_t count = room;
    if (!IsStopped()) {
        // The fraction is carried over. At intensity 50 and steps of 0.025, 1.25 particles are
        // due: three steps create one each, and the fourth creates two.
        const float due = time * d.intensity + m_emissionCarry;
        const float whole = std::trunc(due);
        m_emissionCarry = due - whole;
        // Limit the number before the conversion to an integer. Particles that find no room are
        // dropped, not made up for later.
        count = whole > 0.0f ? static_cast<size_t>(std::min(whole, static_cast<float>(room))) : 0;
    }

    math::matrix3 world = owner->GetMatrix();
    const math::vector2 place = world.GetTranslation();
    for (size_t i = 0; i < count; ++i) {
        Particle& p = m_particles[m_count++];
        if (!PlaceInNode(p)) {
            // If the emitter is moving, spread the new particles evenly along its path.
            if (!IsStopped()) {
                // With 4 particles, the parts are 0.25, 0.5, 0.75 and 1, from near the current
                // position back to the previous one. Only the translation changes; the rotation is
                // the current one.
                const float part = static_cast<float>(i + 1) / static_cast<float>(count);
                world.SetTranslation(place + (m_ownerPosition - place) * part);
            }
            PlaceInZone(p, world);
        }
        p.position = p.birth;
        // Keep the life above 0, because Draw divides by it.
        const float life = d.lifetime + m_random.NextSigned() * d.lifetimeDelta;
        p.life = life > 0.001f ? std::min(life, 1e6f) : 0.001f;
        p.remaining = p.life;
        p.phase = m_random.NextFloat() * p.life;
        // The first frame is random from 0 to rand, or among all frames if rand is at least num. A
        // rand of 0 or less always starts with frame 0.
        p.frame = d.num > 1 ? m_random.NextBelow(d.rand < d.num ? std::max(d.rand, 0) + 1 : d.num) : 0;
        // Start the clock at the chosen frame, or AdvanceFrame would jump back to the first one.
        // Frame 3 at 12 per second starts at 0.25 seconds.
        p.frameTime = d.fps > 0.0f ? static_cast<float>(p.frame) / d.fps : 0.0f;
    }
}

// Tries random points in the node's bounding rectangle until one hits its shape. Returns false
// without a usable model or after 100 misses, and Emit then uses the zone of the description. The
// limit keeps a shape that is hardly ever hit from blocking the frame.
bool ParticleSprite::PlaceInNode(Particle& particle)
{
    Model* zone = m_zoneNode ? m_zoneNode->AsModel() : nullptr;
    if (!zone)
        return false;
    const math::rect& area = zone->GetWorldRect();
    for (int i = 0; i < 100; ++i) {
        particle.birth.x = area.left + m_random.NextFloat() * area.GetWidth();
        particle.birth.y = area.top + m_random.NextFloat() * area.GetHeight();
        if (zone->HitTest(particle.birth)) {
            // The offset is already in world coordinates, so the velocity isn't turned afterwards
            // as in PlaceInZone.
            SetVelocity(particle, particle.birth - GetOwner()->GetMatrix().GetTranslation());
            return true;
        }
    }
    return false;
}

void ParticleSprite::PlaceInZone(Particle& particle, const math::matrix3& world)
{
    const PARTICLE_DESCRIPTOR& d = *m_description;
    // The list of points must not be empty.
    const auto point =
        d.zonePoints[static_cast<size_t>(m_random.NextBelow(static_cast<int>(d.zonePoints.size())))];
    // The point is the middle of a pixel of the zone's picture. Particles may start anywhere in this pixel.
    const float x =
        static_cast<float>(point.x) / 16384.0f + m_random.NextSigned() / static_cast<float>(d.zoneWidth);
    const float y =
        static_cast<float>(point.y) / 16384.0f + m_random.NextSigned() / static_cast<float>(d.zoneHeight);
    // Relative to the emitter. A point.x of 8192 gives 0.5, so with a zone width of 40 the
    // particle starts 20 from the centre, plus the random part.
    const math::vector2 local(d.zoneSize.x * x, d.zoneSize.y * y);
    particle.birth = local.Transform(world);
    SetVelocity(particle, local);
    // The velocity was computed in the emitter's coordinates. It must be turned but not shifted,
    // unlike the birth position.
    particle.velocity = Turn(particle.velocity, world);
}

void ParticleSprite::SetVelocity(Particle& particle, math::vector2 fromCentre)
{
    const PARTICLE_DESCRIPTOR& d = *m_description;
    const int mode = d.mode & PARTICLE_VELOCITY_MASK;
    particle.velocity = {};
    // Without a velocity mode, particles start at rest and only the forces move them.
    if (mode == 0)
        return;
    const float spread = 1.0f + m_random.NextSigned() * d.velocityDelta;
    float angle = d.minAngle + m_random.NextFloat() * (d.maxAngle - d.minAngle);
    math::vector2 velocity = d.velocity;
    if (mode != PARTICLE_VELOCITY_NORMAL) {
        // A vector of almost no length has no usable direction. It stays tiny, so a particle at
        // the centre starts nearly at rest.
        if (fromCentre.LengthSquared() > 1e-7f)
            fromCentre.Normalize();
        // A length has no sign, so one negative component is enough to mean inwards. A velocity of
        // (-3, 4) gives speed 5 towards the centre.
        const bool inwards = d.velocity.x < 0.0f || d.velocity.y < 0.0f;
        velocity = fromCentre * (inwards ? -d.velocity.Length() : d.velocity.Length());
        // A quarter turn makes the particle circle the centre instead of leaving it.
        if (mode == PARTICLE_VELOCITY_TANGENT)
            angle += 1.5707964f;
    }
    particle.velocity = (velocity * spread).Rotate(angle);
}

// --- Drawing ---

void ParticleSprite::Transform(const math::matrix3& world)
{
    UpdateSortKey(world);
    // Gravity turns with the node, and changed settings take effect here. Until the first call,
    // the unturned value from the constructor applies.
    m_gravity = Turn(m_description->gravity, world);
}

void ParticleSprite::Draw()
{
    const PARTICLE_DESCRIPTOR& d = *m_description;
    // The stages follow each other without a gap: constant, begin to middle, middle to end, then
    // shrinking to size 0 at the end of life.
    const Stage stages[] = {
        {0.0f, d.beginTime, d.beginColor, d.beginColor, d.beginSize, d.beginSize},
        {d.beginTime, d.middleTime - d.beginTime, d.beginColor, d.middleColor, d.beginSize, d.middleSize},
        {d.middleTime, d.endTime - d.middleTime, d.middleColor, d.endColor, d.middleSize, d.endSize},
        {d.endTime, 1.0f - d.endTime, d.endColor, d.lastColor, d.endSize, 0.0f},
    };
    // Additive blending ignores the alpha, so fade the colour as well.
    const bool additive = d.blend == Blend::ADDITIVE;
    const Model* model = GetModel();
    const bool faded = model && model->IsFadeable();
    Gfx& gfx = Gfx::Instance();

    for (size_t i = 0; i < m_count; ++i) {
        const Particle& p = m_particles[i];
        // The age runs from 0 at birth to 1 at death, whatever the life in seconds.
        const float age = 1.0f - p.remaining / p.life;
        // With limits 0.1, 0.5 and 0.9, an age of 0.6 selects the third stage, and its part is
        // 0.25.
        const Stage& stage = stages[age < d.beginTime ? 0 : age < d.middleTime ? 1 : age < d.endTime ? 2 : 3];
        const float part = stage.GetPart(age);

        std::uint32_t color = stage.GetColor(part);
        if (m_alpha != 1.0f) {
            const auto scale = [&](int shift) {
                return static_cast<std::uint32_t>(static_cast<float>(color >> shift & 0xFF) * m_alpha)
                       << shift;
            };
            // At alpha 0.5, 0x80FF8040 becomes 0x407F4020 with additive blending, and 0x40FF8040
            // otherwise.
            color = additive ? scale(24) | scale(16) | scale(8) | scale(0) : scale(24) | (color & 0xFFFFFF);
        }
        m_quad.SetColor(color);

        // The size is the full edge of the square, and the position is its centre.
        const float half = (stage.size + part * (stage.nextSize - stage.size)) / 2.0f;
        m_quad.SetRectPositions(
            {p.position.x - half, p.position.y - half, p.position.x + half, p.position.y + half});
        if (d.num > 1) {
            // Frame 2 with a width of 0.1875 covers 0.375 to 0.5625 of the texture. The quad is
            // shared by all particles, so this is set again for each.
            const float left = static_cast<float>(p.frame) * m_frameWidth;
            m_quad.SetUV(left, 0.0f, left + m_frameWidth, 1.0f);
        }
        if (faded)
            gfx.DrawQuadFaded(m_quad);
        else
            gfx.DrawQuad(m_quad);
    }
}
