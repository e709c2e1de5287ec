#pragma once

#include "scene/Model.h"

class ParticleSprite;

// The node that a particle system hangs on: it gives the system its place, layer, sort value and alpha. The
// system itself belongs to ParticleManager and may outlive the node.
class ParticleEmitter : public Model
{
public:
    // Made by ParticleManager::CreateEmitter.
    static ParticleEmitter* Create(TransformNode* parent);

    void SetSystem(ParticleSprite* system) { m_system = system; }
    ParticleSprite* GetSystem() const { return m_system; }

    // Particles are born from the first moment on; there is nothing to start.
    void Start() {}
    // No more particles are born; those alive end their lives.
    void Stop();
    bool IsStopped() const;
    void SetFrozen(bool frozen);
    void SetTimeScale(float scale);
    // Lets the effect look as if it had been running for so many seconds.
    void PreRun(float seconds);

    // For an effect that comes and goes, such as a glint, and takes its memory only once: it shows nothing
    // until Restart, and waits for the next after every Stop.
    void Keep();
    void Restart();
    // Stops it for good: it goes with its last particle.
    void Dismiss();

    // The particles move along with the node.
    void SetMotionNode(TransformNode* node);
    // The particles are born inside the area of the node.
    void SetSpawnZone(TransformNode* node);
    void SetAttractorOffset(math::vector2 offset);

    // Only the alpha counts, and goes to the particles.
    void SetColor(std::uint32_t color, int part) override;
    void SetSort(int value, bool lowest, bool recursive) override;
    int GetSort(bool lowest, bool recursive) const override;
    void SetLayer(int layer, bool recursive) override;
    bool Draw(Gfx& gfx) override;

protected:
    ~ParticleEmitter() override;
    void OnTransformChanged() override;

private:
    ParticleSprite* m_system = nullptr;
};
