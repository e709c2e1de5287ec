#include "puzzles/Glint.h"

#include "game/level/CountDown.h"
#include "minigames/BoardNodes.h"
#include "scene/Model.h"
#include "scene/particles/ParticleManager.h"

namespace {
constexpr float PERIOD = 5;
// Seconds until the sparks must be stopped. The effect itself has no end, because scenes also use it for
// their highlights.
constexpr float LENGTH = 1.5f;
} // namespace

void Glint::Prepare(TransformNode* board)
{
    m_sparks = ParticleManager::Instance().CreateEmitter(board, "Highlight_object", 0, 0);
    if (m_sparks)
        m_sparks->ClearForRestart();
}

bool Glint::Update(float time)
{
    if (CountDown(m_untilStop, time))
        Stop();
    if (!m_sparks || !CountDown(m_untilNext, time))
        return false;
    m_untilNext = PERIOD;
    return true;
}

void Glint::Show(Model* node)
{
    if (!m_sparks || !node)
        return;
    m_sparks->AttachTo(node);
    m_sparks->SetPosition(GetBoxIn(node, node).GetCenter());
    m_sparks->Restart();
    m_untilStop = LENGTH;
}

void Glint::Stop()
{
    if (m_sparks)
        m_sparks->Stop();
}
