#pragma once

#include "scene/TransformNode.h"

#include <string>

class ParticleEmitter;

// Shows particles all over a node for a short time. This object is a child of that node, named "hint".
class advHintParticle final : public TransformNode
{
public:
    // Starts the particle effect on the target, and stops it after `seconds`.
    static void Show(TransformNode& target, const std::string& effect, float seconds);

private:
    advHintParticle() = default;
    ~advHintParticle() override = default;
    void End();

    ref<ParticleEmitter> m_emitter;
};
