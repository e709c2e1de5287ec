/*
 * Passes the state of a scene node on to its particle system: transform, sort value, layer and
 * alpha, as well as commands such as stopping and freezing. Without a system, these calls have no
 * effect on particles. The system refers back to the node as its owner, and the destructor cuts
 * that link after it has told the system to finish.
 */
#include "scene/particles/ParticleEmitter.h"

#include "render/Gfx.h"
#include "scene/particles/ParticleSprite.h"

ParticleEmitter* ParticleEmitter::Create(TransformNode* parent)
{
    auto* emitter = new ParticleEmitter;
    emitter->JoinTree(parent);
    // The fade setting is copied once, here. A later change to the parent isn't passed on by this
    // code.
    if (Model* model = parent ? parent->AsModel() : nullptr)
        emitter->SetFadeable(model->IsFadeable());
    return emitter;
}

ParticleEmitter::~ParticleEmitter()
{
    Dismiss();
    if (m_system) {
        // Unfreeze the system: without its emitter, no other code could do this, and the particles would
        // remain forever.
        m_system->SetFrozen(false);
        // The system may live on until its last particle is gone, so it must not keep a pointer to
        // the destroyed node.
        m_system->SetOwner(nullptr);
    }
}

void ParticleEmitter::Stop()
{
    if (m_system)
        m_system->Stop();
}

bool ParticleEmitter::IsStopped() const
{
    return !m_system || m_system->IsStopped();
}

void ParticleEmitter::SetFrozen(bool frozen)
{
    if (m_system)
        m_system->SetFrozen(frozen);
}

void ParticleEmitter::SetTimeScale(float scale)
{
    if (m_system)
        m_system->SetTimeScale(scale);
}

void ParticleEmitter::PreRun(float seconds)
{
    // Advances in small fixed steps instead of one large one. The total is rounded up to a whole
    // step: 0.06 seconds takes three steps, so 0.075. Zero or less does nothing.
    constexpr float step = 0.025f;
    for (float time = 0.0f; m_system && time < seconds; time += step)
        m_system->Advance(step);
}

void ParticleEmitter::ClearForRestart()
{
    if (m_system) {
        m_system->Clear();
        // Marks the system as kept while it has no particles. Dismiss takes the mark away again.
        m_system->SetKept(true);
    }
}

void ParticleEmitter::Restart()
{
    if (m_system)
        m_system->Restart();
}

void ParticleEmitter::Dismiss()
{
    if (m_system) {
        m_system->Stop();
        m_system->SetKept(false);
    }
}

void ParticleEmitter::SetMotionNode(TransformNode* node)
{
    if (m_system)
        m_system->SetFollowNode(node);
}

void ParticleEmitter::SetSpawnZone(TransformNode* node)
{
    if (m_system)
        m_system->SetZoneNode(node);
}

void ParticleEmitter::SetAttractorOffset(math::vector2 offset)
{
    if (m_system)
        m_system->SetAttractorOffset(offset);
}

void ParticleEmitter::SetColor(std::uint32_t color, int part)
{
    // OnlyColor asks for a change without the alpha, and the alpha is all that the system takes
    // from here.
    if (m_system && part != OnlyColor)
        m_system->SetAlpha(color);
}

void ParticleEmitter::SetSort(int value, bool lowest, bool recursive)
{
    Model::SetSort(value, lowest, recursive);
    if (m_system)
        m_system->SetSort(value);
}

int ParticleEmitter::GetSort(bool, bool) const
{
    return m_system ? m_system->GetSort() : 0;
}

void ParticleEmitter::SetLayer(int layer, bool)
{
    Model::SetLayer(layer, false);
    if (m_system)
        m_system->SetLayer(layer);
}

void ParticleEmitter::OnTransformChanged()
{
    if (m_system)
        m_system->Transform(m_matrix);
}

bool ParticleEmitter::Draw(Gfx& gfx)
{
    // Only queues the system; it isn't drawn during this call.
    if (m_system)
        gfx.QueueDraw(m_system);
    return true;
}
