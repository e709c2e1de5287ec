#include "ui/controls/PanelControlProgress.h"

#include "anim/AnimationManager.h"
#include "core/Signal.h"
#include "loading/BlendType.h"

#include <algorithm>

PanelControlProgress* PanelControlProgress::Create(TransformNode* parent,
                                                   std::shared_ptr<const CONTROL_DESCRIPTOR> description)
{
    return Place(new PanelControlProgress(std::move(description)), parent);
}

TransformNode* PanelControlProgress::Clone()
{
    return SetUpCopy(Create(GetParent(), m_description));
}

bool PanelControlProgress::Setup()
{
    const bool done = PanelControl::Setup();
    SetProgress(m_value);
    // Stop the node's own clock, because SetProgress sets the node's time.
    SetClock(nullptr);
    return done;
}

void PanelControlProgress::SetProgress(float value)
{
    // This also turns NaN into 0.
    m_value = value > 0 ? std::min(value, 1.0f) : 0.0f;
    SetBlend(GetBlendFor(m_value));
    const ref<PanelControlProgress> alive(this);
    EmitSignal(SIGNAL_PROGRESS_CHANGED, this);
    if (alive && m_listener)
        m_listener(m_value);
    if (!alive)
        return;
    SetTime(m_value);
    if (Animator* animator = AnimationManager::Instance().FindAnimator(this)) {
        if (!animator->IsStarted())
            animator->Start(0);
        animator->Update();
    }
}

std::uint32_t PanelControlProgress::GetBlendFor(float value)
{
    // The renderer skips pixels whose alpha is above the upper byte of the blend.
    return Blend::MakeAlphaRef(static_cast<int>(std::clamp(value, 0.0f, 1.0f) * 253));
}
