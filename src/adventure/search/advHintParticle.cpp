/*
 * Attaches a temporary node with a particle emitter to the target, and releases that node when its
 * time is up.
 */
#include "adventure/search/advHintParticle.h"

#include "scene/particles/ParticleEmitter.h"
#include "scene/particles/ParticleManager.h"

#include <algorithm>

void advHintParticle::Show(TransformNode& target, const std::string& effect, float seconds)
{
    auto* hint = new advHintParticle;
    hint->SetName("hint");
    hint->AttachTo(&target);
    hint->m_emitter = ParticleManager::Instance().CreateEmitter(hint, effect, 0, 0);
    if (ParticleEmitter* emitter = hint->m_emitter.Get()) {
        emitter->SetLayer(target.GetLayer(), true);
        // Draws the particles above the target, but never lowers the emitter's own sort: 3 over a
        // target at 7 becomes 8, while 20 stays.
        emitter->SetSort(std::max(emitter->GetSort(true, false), target.GetSort(false, false) + 1), true,
                         false);
        emitter->SetAttractorOffset(emitter->GetWorldPosition());
        emitter->SetSpawnZone(&target);
    }
    hint->PlayAnimationIndexThen(-1, seconds, [hint](TransformNode*) { hint->End(); });
}

void advHintParticle::End()
{
    // Let the visible particles finish. The emitter is destroyed after the last particle.
    if (m_emitter) {
        m_emitter->Stop();
        // The emitter must leave this node before Release, or it would go with its parent.
        m_emitter->AttachTo(GetParent(), true);
    }
    Release();
}
