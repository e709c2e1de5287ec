#pragma once

#include "core/ref.h"
#include "scene/particles/ParticleEmitter.h"

class Model;

// Sparks that draw the player's attention to an object on a board. They appear for a moment after three
// seconds, and then every five seconds.
class Glint
{
public:
    // Creates the effect, still without sparks. Call this while the puzzle opens, so that no later frame has
    // to allocate memory.
    void Prepare(TransformNode* board);
    // True when it is time to call Show.
    bool Update(float time);
    // Shows the sparks in the middle of the node.
    void Show(Model* node);
    // Stops the sparks until the next call of Show.
    void Stop();

private:
    ref<ParticleEmitter> m_sparks;
    float m_untilNext = 3;
    float m_untilStop = -1;
};
