#pragma once

#include "core/math/Random.h"
#include "core/math/matrix3.h"
#include "core/ref.h"
#include "scene/TransformNode.h"
#include "scene/particles/ParticleDescriptor.h"
#include "scene/sprites/Sprite.h"

#include <vector>

// A running particle effect: makes the particles, moves them and draws them. All its memory is taken when it
// is created.
class ParticleSprite : public Sprite
{
public:
    // The description must outlive the sprite; what changes in it shows at once, but for the limit.
    ParticleSprite(TransformNode* owner, const PARTICLE_DESCRIPTOR& description);
    ~ParticleSprite() override;

    // No more particles are born.
    void Stop() { m_emitting = 0.0f; }
    bool IsStopped() const { return m_emitting == 0.0f; }
    // Particles are born again, as at the beginning.
    void Restart();
    // Stops it and takes all particles away.
    void Clear();
    void SetKept(bool kept) { m_kept = kept; }
    // Stopped, the last particle has died, and nobody keeps it.
    bool IsFinished() const { return IsStopped() && m_count == 0 && !m_kept; }
    void SetFrozen(bool frozen) { m_frozen = frozen; }
    void SetTimeScale(float scale) { m_timeScale = scale; }
    // Takes the alpha alone; multiplied into every particle.
    void SetAlpha(std::uint32_t color) { m_alpha = static_cast<float>(color >> 24) / 255.0f; }
    // The particles move along with this node.
    void SetFollowNode(TransformNode* node);
    // The particles are born inside the area of this node.
    void SetZoneNode(TransformNode* node) { m_zoneNode = node; }
    void SetAttractorOffset(math::vector2 offset) { m_attractorOffset = offset; }
    // Another look and behaviour for the same particles.
    void ChangeDescription(const PARTICLE_DESCRIPTOR& description); // nothing calls it

    // Seconds.
    void Advance(float time);

    int GetCount() const { return static_cast<int>(m_count); }
    math::vector2 GetParticlePosition(int index) const
    {
        return m_particles[static_cast<size_t>(index)].position;
    }

    void Draw() override;
    void Transform(const math::matrix3& world) override;
    bool IsDescriptionSprite() const override { return false; }

private:
    struct Particle {
        math::vector2 birth;
        math::vector2 position;
        math::vector2 velocity;
        float remaining; // seconds to live
        float life;
        float phase;
        float stripTime; // of its pictures
        int frame;
    };

    void SetDescription(const PARTICLE_DESCRIPTOR& description);
    void ReleaseTexture();
    void Step(float time);
    void Emit(float time);
    void PlaceInZone(Particle& particle, const math::matrix3& world);
    bool PlaceInNode(Particle& particle);
    void SetVelocity(Particle& particle, math::vector2 fromCentre);
    size_t Move(size_t first, size_t last, size_t destination, float time);
    void AdvanceStrip(Particle& particle, float time) const;
    void SortNewOnes(size_t sorted);

    const PARTICLE_DESCRIPTOR* m_description;
    ref<TransformNode> m_followNode;
    math::vector2 m_followPosition;
    ref<TransformNode> m_zoneNode;
    math::vector2 m_attractorOffset;
    math::vector2 m_gravity;
    math::vector2 m_ownerPosition;

    // The living ones come first, those that die soonest before the others.
    std::vector<Particle> m_particles;
    std::vector<Particle> m_newOnes;
    size_t m_count = 0;
    float m_emitting = 0.0f;
    float m_emissionCarry = 0.0f;
    float m_stepCarry = 0.0f;
    float m_timeScale = 1.0f;
    float m_alpha = 1.0f;
    float m_frameWidth = 1.0f;
    bool m_frozen = false;
    bool m_kept = false;
    math::Random m_random;
};
