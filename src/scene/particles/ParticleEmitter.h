#pragma once

#include "scene/Model.h"

class ParticleSprite;

// The node that gives a particle system its position, layer, sort value and alpha. ParticleManager owns the
// system, which may outlive the node.
class ParticleEmitter : public Model
{
public:
    // Creates only the node. To start an effect, call ParticleManager::CreateEmitter instead.
    static ParticleEmitter* Create(TransformNode* parent);

    void SetSystem(ParticleSprite* system) { m_system = system; }
    ParticleSprite* GetSystem() const { return m_system; }

    // Does nothing: an effect starts as soon as it is created.
    void Start() {}
    // Stops creating particles. The existing ones remain until the end of their life.
    void Stop();
    bool IsStopped() const;
    void SetFrozen(bool frozen);
    void SetTimeScale(float scale);
    // Advances the effect by this many seconds, so that it looks as if it had started earlier.
    void PreRun(float seconds);

    // Removes all particles, and creates no new ones until Restart. The system is kept until Dismiss. Use
    // this for an effect that appears repeatedly, such as a glint.
    void ClearForRestart();
    void Restart();
    // Ends the effect for good. The system and this node are destroyed after the last particle.
    void Dismiss();

    // Makes all particles move together with the given node.
    void SetMotionNode(TransformNode* node);
    // Makes new particles start inside the area of the given node.
    void SetSpawnZone(TransformNode* node);
    void SetAttractorOffset(math::vector2 offset);

    // SetColor only changes the alpha of the particles.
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
