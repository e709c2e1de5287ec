#pragma once

#include "core/ref.h"
#include "scene/particles/ParticleEmitter.h"

class Model;

// Sparks that lead the eye to a thing on a board: after three seconds, and then every five, for a moment.
class Glint
{
public:
    // While the puzzle opens, so that no later frame takes memory.
    void Prepare(TransformNode* board);
    // True when it is time for Show.
    bool Update(float time);
    // In the middle of the node.
    void Show(Model* node);
    // Until the next Show.
    void Stop();

private:
    ref<ParticleEmitter> m_sparks;
    float m_untilNext = 3;
    float m_untilStop = -1;
};
