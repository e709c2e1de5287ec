#pragma once

#include "scene/TransformNode.h"

#include <string>

class ParticleEmitter;

// The node "hint": particles all over the node that it hangs on, for a short while.
class advHintParticle final : public TransformNode
{
public:
    // It belongs to the target, and goes by itself.
    static void Show(TransformNode& target, const std::string& effect, float seconds);

private:
    advHintParticle() = default;
    ~advHintParticle() override = default;
    void End();

    ref<ParticleEmitter> m_emitter;
};
