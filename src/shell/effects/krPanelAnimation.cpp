/*
 * Drives a panel's opening and closing from a countdown. Update calls Start once the panel is
 * known and Close when the panel begins to close, and Step turns the time left into the
 * background's progress. The phase gives the direction and returns to Idle when the time is over.
 */
#include "shell/effects/krPanelAnimation.h"

#include "ui/PaneObject.h"

namespace {
constexpr float CONTROLS_FADE = 0.2f;
} // namespace

void krPanelAnimation::Attach(PaneObject* panel, float duration)
{
    if (panel && !panel->GetCustomData())
        panel->SetCustomData(new krPanelAnimation(duration));
}

void krPanelAnimation::OnPanelCreated(PaneObject* panel)
{
    constexpr const char* length = "animation_length";
    // An attribute of 1500 gives 1.5 seconds; without it, the animation takes 1 second.
    Attach(panel,
           panel->HasIntAttribute(length) ? static_cast<float>(panel->GetAttributeInt(length)) / 1000 : 1);
}

void krPanelAnimation::OnAction(PanelControl* control)
{
    const PaneObject* panel = control->GetPane();
    if (auto* animation = panel ? dynamic_cast<krPanelAnimation*>(panel->GetCustomData()) : nullptr)
        animation->Close();
}

bool krPanelAnimation::Update(float time)
{
    if (m_phase == Phase::NotStarted)
        Start();
    if (!m_leaving && GetPanel() && GetPanel()->IsClosing())
        Close();
    Step(time);
    return true;
}

void krPanelAnimation::Start()
{
    const PaneObject* panel = GetPanel();
    if (!panel)
        return;
    auto* controls = panel->FindChild<PanelControl>("controls");
    auto* background = panel->FindDirectChild<PanelControlProgress>("background");
    if (controls && background) {
        m_controls = controls;
        m_background = background;
        controls->SetVisible(false);
        background->SetProgress(0);
    }
    PlayFader("fadein");
    m_phase = Phase::Opening;
}

void krPanelAnimation::Close()
{
    // OnAction may come before the first Update. Start then looks up the controls that are needed
    // below.
    if (m_phase == Phase::NotStarted)
        Start();
    m_remaining = m_duration;
    m_phase = Phase::Closing;
    // Keeps Update from calling Close again in each frame while the panel closes, which would
    // reset m_remaining every time.
    m_leaving = true;
    if (m_controls)
        m_controls->PlayAnimation("fadeout", CONTROLS_FADE);
    PlayFader("fadeout");
}

void krPanelAnimation::Step(float time)
{
    if (m_phase != Phase::Opening && m_phase != Phase::Closing)
        return;
    const bool opening = m_phase == Phase::Opening;
    m_remaining -= time;
    // m_remaining never exceeds m_duration, so a duration of 0 doesn't lead to a division. After
    // 0.25 of 1 second, left is 0.75: the progress is 0.25 when opening and 0.75 when closing.
    const float left = m_remaining > 0 ? m_remaining / m_duration : 0;
    if (m_background)
        m_background->SetProgress(opening ? 1 - left : left);
    if (m_remaining >= 0)
        return;
    m_phase = Phase::Idle;
    if (opening && m_controls) {
        m_controls->SetVisible(true);
        m_controls->PlayAnimation("fadein", CONTROLS_FADE);
    }
}

void krPanelAnimation::PlayFader(const char* animation)
{
    if (TransformNode* fader = GetPanel() ? GetPanel()->FindChild("fader") : nullptr)
        fader->PlayAnimation(animation, m_duration + CONTROLS_FADE);
}
