/*
 * Keeps sparkles on the lock's next step, from the first hint until the lock can no longer be set.
 * ShowHintParticle saves in the profile that the hint is active, and ShowNextStep then asks the
 * subclass's FindNextStep where the sparkles belong. Because the value is saved, OnStart can bring
 * them back on a later visit, through a timer of one second.
 */
#include "levels/krStepLock.h"

#include "adventure/scene/ActionGuide.h"
#include "audio/SoundManager.h"
#include "core/App.h"
#include "game/profile/Profile.h"
#include "shell/effects/krHintEffect.h"

#include <limits>

namespace {
constexpr char HINT_ACTIVE[] = "hint_leads";
constexpr char NEXT_STEP_TIMER[] = "hint_comes_again";
} // namespace

void krStepLock::OnStart()
{
    krAdventure::OnStart();
    // Wait until the close-up has grown to its full size.
    if (IsHintActive())
        SetTimer(NEXT_STEP_TIMER, 1);
}

void krStepLock::OnTimer(const std::string& name)
{
    if (name == NEXT_STEP_TIMER)
        ShowNextStep();
    else
        krAdventure::OnTimer(name);
}

bool krStepLock::ShowHint()
{
    if (!IsHintActive() || App::IsPaused())
        return krAdventure::ShowHint();
    // The player has already used a hint for this lock, so it costs nothing to show the next step again.
    PlaySoundEffect("Hint");
    // ShowNextStep returns early while sparkles exist at the same spot, so release them first.
    if (m_sparkles)
        m_sparkles->Release();
    ShowNextStep();
    return false;
}

void krStepLock::ShowHintParticle(Model* node)
{
    if (!node || node->GetName() != m_lockZone || !CanBeSet()) {
        krAdventure::ShowHintParticle(node);
        return;
    }
    Profile::Instance().SetLocalInt(HINT_ACTIVE, 1, GetScope());
    ShowNextStep();
}

bool krStepLock::IsHintActive() const
{
    // Nothing here resets the saved value, so it is CanBeSet that ends the hint once the lock is
    // open.
    return Profile::Instance().GetLocalInt(HINT_ACTIVE, GetScope()) > 0 && CanBeSet() && AreGlintsEnabled();
}

void krStepLock::ShowNextStep()
{
    const std::optional<Step> step = IsHintActive() ? FindNextStep() : std::nullopt;
    if (m_sparkles && step && step->spot == m_spot)
        return;
    // Keep the old sparkles until the new ones exist, which start from their position. If no step
    // is left, the old ones are just released.
    const ref<krHintEffect> before = m_sparkles;
    if (step) {
        constexpr float untilDone = std::numeric_limits<float>::infinity();
        m_spot = step->spot;
        const math::vector2 start = before ? before->GetWorldPosition() : GetHintStart(m_spot);
        m_sparkles = krHintEffect::Create(start, *step->zone, untilDone, m_spot);
    }
    if (before)
        before->Release();
}
