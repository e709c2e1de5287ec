/*
 * Moves a particle emitter from a point of the screen to a target, then replaces it with effects
 * at the target and counts down to its own release. The constructor starts the flight, whose end
 * calls OnArrived; that sets m_arrived, and from then on Update reduces m_remaining. Update also
 * drives the pulse of the optional arrow.
 */
#include "shell/effects/krHintEffect.h"

#include "anim/Animator.h"
#include "game/Cursors.h"
#include "scene/particles/ParticleManager.h"
#include "scene/sprites/Sprite.h"
#include "ui/PaneObject.h"
#include "ui/controls/PanelControl.h"

#include <algorithm>
#include <numbers>

namespace {
constexpr int LAYER_ABOVE_ALL = 50;
constexpr float PULSE_SECONDS = 1.5f;
} // namespace

krHintEffect* krHintEffect::Create(math::vector2 start, Model& target, float duration,
                                   std::optional<math::vector2> spot)
{
    return new krHintEffect(start, &target, duration, spot.value_or(target.GetWorldRect().GetCenter()));
}

krHintEffect::krHintEffect(math::vector2 start, Model* target, float duration, math::vector2 spot)
    : m_target(target), m_remaining(duration)
{
    AttachTo(target);
    // The effect flies in the target's coordinates, because the target may move during the flight.
    SetWorldPosition(spot);
    // Placing the node at the spot has converted that point to the target's coordinates. This
    // works only after AttachTo, and the result must be read before the node moves to the start.
    const math::vector2 goal = GetPosition();
    SetWorldPosition(start);
    m_emitter = AddEmitter("HO_find_item", LAYER_ABOVE_ALL, 100);
    if (m_emitter)
        m_emitter->SetName("Particle");

    const float seconds = std::clamp((goal - GetPosition()).Length(), 0.3f, 0.7f);
    if (Animator* flight = MoveToWithCallback(goal, seconds, &krHintEffect::OnArrived, this))
        flight->AddByName("fd_fly");
}

krHintEffect::~krHintEffect()
{
    // The arrow is a child of the panel, not of this node, so it wouldn't disappear with the
    // effect.
    if (m_arrow)
        m_arrow->Release();
}

ParticleEmitter* krHintEffect::AddEmitter(const char* effect, int layer, int sort)
{
    ParticleEmitter* emitter = ParticleManager::Instance().CreateEmitter(this, effect, 0, 0);
    if (!emitter) {
        LogOnce(effect, "krHintEffect: no particles %s, hints are shown without them", effect);
        return nullptr;
    }
    emitter->SetLayer(layer, true);
    emitter->SetSort(sort, true, true);
    emitter->Start();
    return emitter;
}

void krHintEffect::OnArrived(TransformNode*)
{
    if (!m_target)
        return;
    // Stop the flight's emitter while m_emitter still points to it; the member is reused below.
    if (m_emitter)
        m_emitter->Stop();
    const int layer = m_target->GetLayer();
    const int sort = m_target->GetSort(false, true) + 400;
    AddEmitter("select hint", layer, sort);
    m_emitter = AddEmitter("select_hint3", layer, sort);
    if (m_emitter)
        m_emitter->SetMotionNode(m_target.Get());
    m_arrived = true;
    // m_pointsDown is read just here, so PointDown has no effect after the arrival.
    if (m_pointsDown || m_target->GetTag() == CURSOR_DOWN)
        AddArrow(layer, sort);
}

void krHintEffect::AddArrow(int layer, int sort)
{
    m_arrow = Model::Create(PanelControl::FindPane(m_target.Get()));
    m_arrow->SetModelByNameWithLayer("cursor_down", layer);
    m_arrow->SetSort(sort, true, false);
    m_arrow->SetName("HintArrow");
    m_arrow->SetWorldPosition(GetWorldPosition() + math::vector2(0, -80));
    Pulse();
}

void krHintEffect::Pulse()
{
    if (Sprite* sprite = m_arrow ? m_arrow->GetSprite(0) : nullptr) {
        // The value rises and falls once in 1.5 seconds: at 0.75 it is 1, which gives alpha 200
        // and the colour 0xC8FFFFFF, and at 1.5 the arrow is transparent again.
        const float strength = std::abs(std::sin(m_time * std::numbers::pi_v<float> / PULSE_SECONDS));
        sprite->SetColor(static_cast<std::uint32_t>(strength * 200) << 24 | 0xFFFFFF);
    }
}

bool krHintEffect::Update(float time)
{
    m_time += time;
    Pulse();
    // Release the effect here, and always return true. If this function returned false, the update list would
    // delete the effect, but the scene tree owns it.
    if (m_arrived && (m_remaining -= time) < 0)
        Release();
    return true;
}
