#include "game/level/TutorialText.h"

#include "game/GameLevel.h"
#include "game/profile/Profile.h"
#include "input/Mouse.h"
#include "scene/sprites/SpriteText.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControl.h"

#include <algorithm>

namespace {
constexpr float SHORTEST_SECONDS = 5;
constexpr float FADE_SECONDS = 0.25f;
constexpr const char* FADING_OUT = "__del__";

// Returns how long the player needs to read the text, at the same reading speed as in films.
float GetReadingSeconds(const std::u16string& text)
{
    constexpr float coming = 0.8f;
    constexpr float lettersASecond = 16;
    return coming + static_cast<float>(text.size()) / lettersASecond;
}
} // namespace

std::string TutorialText::ChooseNextVariant(const std::string& name, int variants, bool cycle)
{
    Profile& profile = Profile::Instance();
    int number = profile.GetSessionInt(name) + 1;
    if (cycle && number >= variants)
        number = 0;
    profile.SetSessionInt(name, number);

    if (name.empty() || (variants <= 1 && number > 0))
        return {};
    const std::string id = variants > 1 ? name + "_" + std::to_string(number) : name;
    return PanelManager::Instance().HasText(id.substr(1)) ? id : std::string();
}

void TutorialText::Show(const std::string& id)
{
    if (IsFading() || (m_panel && id == m_id))
        return;
    float seconds = SHORTEST_SECONDS;
    if (Model* control = OpenControl()) {
        control->SetText(id);
        control->GetTextSprite()->SetPixelSnap(true);
        m_background = m_panel->FindChild<Model>("Back");
        seconds = std::max(seconds, GetReadingSeconds(control->GetText()));
    }
    m_timeLeft = seconds;
    m_fading = true;
    m_id = id;
}

Model* TutorialText::OpenControl()
{
    if (m_panel && !m_panel->IsClosing())
        return CrossFade();
    if (m_panel)
        m_level.HideTutorialText();
    m_panel = PanelManager::Instance().AddPanel("AdvTutorial");
    return m_panel ? m_panel->FindChild<Model>("Text") : nullptr;
}

Model* TutorialText::CrossFade()
{
    auto* old = m_panel->FindChild<PanelControl>("Text");
    if (!old)
        return nullptr;
    old->SetName(FADING_OUT);
    old->PlayAnimationWithCallback("fadeout", FADE_SECONDS, &GameLevel::OnTutorialTextFaded, &m_level);
    PanelControl* control = PanelControl::Create(old->GetParent(), old->GetDescription());
    control->Setup();
    control->PlayAnimationWithCallback("fadein", FADE_SECONDS, &GameLevel::OnTutorialTextFaded, &m_level);
    return control;
}

void TutorialText::OnFaded(TransformNode* node)
{
    if (node && node->GetName() == FADING_OUT)
        node->Release();
    m_fading = false;
}

void TutorialText::UpdateTimer(float time)
{
    if (CountDown(m_timeLeft, time) && m_panel)
        m_level.HideTutorialText();
}

void TutorialText::HideIfClicked()
{
    Mouse& mouse = Mouse::Instance();
    const int touch = mouse.GetTouchOnModel(m_background.Get());
    if (!mouse.IsPress(touch) || !mouse.CanTakePress(*m_panel.Get()) || mouse.IsTouchCaptured(touch))
        return;
    mouse.CaptureTouch(touch);
    mouse.SetPressTaker(m_panel.Get());
    m_level.HideTutorialText();
}

void TutorialText::Hide()
{
    m_id.clear();
    m_timeLeft = -1;
    m_background.Reset();
    if (!m_panel)
        return;
    m_closedPanel = m_panel;
    m_panel.Reset();
    m_closedPanel->Close();
}
