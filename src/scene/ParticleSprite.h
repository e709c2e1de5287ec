#pragma once

#include "core/math/Random.h"
#include "core/ref.h"
#include "scene/ParticleDescriptor.h"
#include "scene/Sprite.h"

#include <vector>

// A running particle effect: makes the particles, moves them and draws them. All its memory is taken when it
// is created.
class ParticleSprite : public Sprite
{
public:
    ParticleSprite(TransformNode* owner, const PARTICLE_DESCRIPTOR& description);
    ~ParticleSprite() override;

    // No more particles are born.
    void Stop() { m_emitting = 0.0f; }
    bool IsStopped() const { return m_emitting == 0.0f; }
    // Stopped, and the last particle has died.
    bool IsFinished() const { return IsStopped() && m_count == 0; }
    void SetFrozen(bool frozen) { m_frozen = frozen; }
    void SetTimeScale(float scale) { m_timeScale = scale; }
    // Takes the alpha alone; multiplied into every particle.
    void SetAlpha(std::uint32_t color);
    void SetFollowNode(TransformNode* node);
    void SetZoneNode(TransformNode* node);
    void SetAttractorOffset(math::vector2 offset);
    // Another look and behaviour for the same particles; their number stays.
    void ChangeDescription(const PARTICLE_DESCRIPTOR& description);

    // Seconds.
    void Advance(float time);
    int GetCount() const { return m_count; }

    void Draw() override;
    void Transform(const math::matrix3& world) override;
    bool IsDescriptionSprite() const override { return false; }
};
