#pragma once

#include "core/math/Random.h"
#include "core/math/matrix3.h"
#include "core/ref.h"
#include "scene/TransformNode.h"
#include "scene/particles/ParticleDescriptor.h"
#include "scene/sprites/Sprite.h"

#include <vector>

// A running particle effect. It creates, moves and draws the particles. All its memory is allocated in the
// constructor.
class ParticleSprite : public Sprite
{
public:
    // The description must outlive this object. If its settings change, the running effect uses most of the
    // new settings, but keeps others, such as its texture.
    ParticleSprite(TransformNode* owner, const PARTICLE_DESCRIPTOR& description);
    ~ParticleSprite() override;

    // Stops creating particles.
    void Stop() { m_emitting = 0.0f; }
    bool IsStopped() const { return m_emitting == 0.0f; }
    // Starts to create particles again, as at the beginning.
    void Restart();
    // Stops the effect, and removes all particles.
    void Clear();
    void SetKept(bool kept) { m_kept = kept; }
    // True if the effect was stopped, has no particles left, and isn't kept for later.
    bool IsFinished() const { return IsStopped() && m_count == 0 && !m_kept; }
    void SetFrozen(bool frozen) { m_frozen = frozen; }
    void SetTimeScale(float scale) { m_timeScale = scale; }
    // Fades all particles by the alpha of this colour. The other channels are ignored.
    void SetAlpha(std::uint32_t color) { m_alpha = static_cast<float>(color >> 24) / 255.0f; }
    // Makes all particles move together with the given node.
    void SetFollowNode(TransformNode* node);
    // Makes new particles start inside the area of the given node.
    void SetZoneNode(TransformNode* node) { m_zoneNode = node; }
    void SetAttractorOffset(math::vector2 offset) { m_attractorOffset = offset; }
    // Replaces the settings, also for the existing particles.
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
        float remaining; // seconds until the end of its life
        float life;
        float phase;
        float frameTime; // the position in the animation of the particle's pictures, in seconds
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
    void AdvanceFrame(Particle& particle, float time) const;
    void MergeNewParticles(size_t sorted);

    const PARTICLE_DESCRIPTOR* m_description;
    ref<TransformNode> m_followNode;
    math::vector2 m_followPosition;
    ref<TransformNode> m_zoneNode;
    math::vector2 m_attractorOffset;
    math::vector2 m_gravity;
    math::vector2 m_ownerPosition;

    // The first m_count particles are alive. They are sorted by their remaining life, the shortest first.
    std::vector<Particle> m_particles;
    std::vector<Particle> m_newParticles;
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
