#include "adventure/travel/TransitionFader.h"

#include "anim/Animator.h"
#include "app/Application.h"
#include "game/GameLevel.h"
#include "game/GameManager.h"
#include "scene/Stage.h"
#include "scene/particles/ParticleEmitter.h"
#include "ui/PanelManager.h"

#include <algorithm>
#include <utility>

namespace {
constexpr int FADER_LAYER = 9000;

// Returns weak references, because an operation on one panel may destroy others.
std::vector<ref<PaneObject>> GetOpenPanels()
{
    return PanelManager::Instance().FindPanelRefs("*");
}

void BlockPanelsBehind(PaneObject& fader)
{
    for (const ref<PaneObject>& panel : GetOpenPanels()) {
        if (panel && panel.Get() != &fader)
            panel->AddModal(&fader);
    }
}

// Returns `seconds`, but never 0, which would select the animation's own duration.
float AtLeastAFrame(float seconds)
{
    return std::max(seconds, 0.001f);
}

// Attaches the panel to another parent, but keeps its place on the screen and its layer.
void ReparentInPlace(PaneObject& panel, TransformNode& parent)
{
    const int layer = panel.GetLayer();
    panel.AttachTo(&parent, true);
    panel.SetLayer(layer, true);
}

// Moves the particle emitters out of the scene and fades them out. Inside the scene, the emitters would
// shrink with it, but their particles wouldn't.
void FadeEmittersOut()
{
    TransformNode* root = Stage::Instance().GetRoot();
    for (ParticleEmitter* emitter : root->FindChildren<ParticleEmitter>("*")) {
        emitter->AttachTo(root, true);
        emitter->SetMotionNode(root);
        emitter->PlayAnimationThen("fadeout", 0.5f, Application::ReleaseNode);
    }
}
} // namespace

TransitionFader::TransitionFader(Runner run) : m_run(std::move(run)) {}

TransitionFader::~TransitionFader() = default;

void TransitionFader::RunWithFade(advTransition transition)
{
    const int style = transition.params.fadeStyle;
    const GameLevel* level = GameManager::CurrentLevel();
    if (IsCovering())
        m_waiting = std::move(transition);
    else if (style == TransitionParams::ThroughFader)
        FadeToBlack(std::move(transition));
    else if (style == TransitionParams::CrossFade)
        CrossFade(transition);
    else if (style == TransitionParams::ZoomOut && level && level->GetZoomNode())
        ZoomOut(std::move(transition), *level->GetZoomNode());
    else
        m_run(transition);
}

bool TransitionFader::IsCovering() const
{
    return m_waiting && IsFading();
}

bool TransitionFader::IsFading() const
{
    return m_fader && !m_fader->IsClosing();
}

// --- The styles ---

void TransitionFader::FadeToBlack(advTransition transition)
{
    const float blackness = GetBlackness();
    PaneObject* fader = EnsureFader();
    if (!fader) {
        m_run(transition);
        return;
    }
    const float seconds = AtLeastAFrame(transition.params.fadeTime);
    m_waiting = std::move(transition);
    Animator* fade =
        fader->PlayAnimationWithCallback("fadein", seconds, &TransitionFader::OnFadeCovered, this);
    if (fade && blackness > 0) {
        // Continue from the current blackness, but stay below 1, so that the transition runs in a later
        // frame.
        fader->SetProgress(std::min(blackness, 0.999f));
        fade->Update();
    }
    BlockPanelsBehind(*fader);
}

void TransitionFader::CrossFade(const advTransition& transition)
{
    const float seconds = AtLeastAFrame(transition.params.fadeTime);
    for (const ref<PaneObject>& panel : GetOpenPanels()) {
        if (panel)
            panel->Close(true, false);
        if (panel)
            panel->PlayAnimationThen("fadeout", seconds, Application::ReleaseNode);
    }
    m_run(transition);
    for (const ref<PaneObject>& panel : GetOpenPanels()) {
        if (panel && !panel->IsClosing() && panel.Get() != m_fader.Get())
            panel->PlayAnimation("fadein", seconds);
    }
}

void TransitionFader::ZoomOut(advTransition transition, TransformNode& zoomNode)
{
    constexpr float shrinkTime = 2;
    constexpr float darkenTime = 1;
    PaneObject* fader = EnsureFader();
    if (!fader) {
        m_run(transition);
        return;
    }
    EndShrinking();
    const std::vector<PaneObject*> panels = zoomNode.FindChildren<PaneObject>("*", false);
    Model* shrinking = Model::Create(&zoomNode);
    shrinking->SetWorldPosition(transition.params.zoomOrigin.value_or(math::vector2()));
    for (PaneObject* panel : panels)
        ReparentInPlace(*panel, *shrinking);
    shrinking->PlayAnimation("ls_fadeout", shrinkTime);
    m_shrinking = shrinking;
    FadeEmittersOut();

    m_waiting = std::move(transition);
    fader->PlayAnimationWithCallback("fadeins", darkenTime, &TransitionFader::OnFadeCovered, this);
    fader->SetTime(darkenTime - shrinkTime);
    BlockPanelsBehind(*fader);
}

// --- While the screen is covered ---

void TransitionFader::OnFadeCovered(TransformNode*)
{
    if (!IsCovering())
        return;
    const advTransition transition = *std::exchange(m_waiting, std::nullopt);
    m_running = true;
    m_run(transition);
    m_running = false;
    EndShrinking();
    if (!IsCovering())
        Uncover(AtLeastAFrame(transition.params.fadeTime));
}

// Restores the size of the shrinking panels that are still open.
void TransitionFader::EndShrinking()
{
    if (!m_shrinking)
        return;
    m_shrinking->RemoveAnimators();
    m_shrinking->SetScale({1, 1});
    m_shrinking->SetColor(0xFFFFFFFF, TransformNode::OnlyAlpha);
    for (PaneObject* panel : m_shrinking->FindChildren<PaneObject>("*", false))
        ReparentInPlace(*panel, *m_shrinking->GetParent());
    m_shrinking->Release();
}

void TransitionFader::Uncover(float seconds)
{
    // Most transitions close all panels, including the Fader. In that case, EnsureFader opens a new one.
    if (PaneObject* fader = EnsureFader())
        fader->PlayAnimationThen("fadeout", seconds, [](TransformNode* node) {
            if (node)
                static_cast<PaneObject*>(node)->Close();
        });
}

// --- The Fader ---

PaneObject* TransitionFader::EnsureFader()
{
    if (IsFading())
        return m_fader.Get();
    // Drop a transition that was waiting for the previous Fader, which has been closed.
    m_waiting.reset();
    m_fader = PanelManager::Instance().AddPanel("Fader");
    if (PaneObject* fader = m_fader.GetChecked())
        fader->SetLayer(FADER_LAYER, true);
    return m_fader.Get();
}

// Call this only if no transition is waiting. The calculation assumes that an open Fader is uncovering the
// screen.
float TransitionFader::GetBlackness() const
{
    if (m_running)
        return 1;
    return IsFading() ? 1 - std::clamp(m_fader->GetProgress(), 0.0f, 1.0f) : 0;
}
