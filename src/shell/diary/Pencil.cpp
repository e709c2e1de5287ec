#include "shell/diary/Pencil.h"

#include "audio/SoundManager.h"
#include "game/GameProperties.h"
#include "scene/sprites/SpriteText.h"
#include "scene/sprites/TextEffectGraduallyShow.h"
#include "ui/controls/PanelControl.h"

#include <utility>

namespace {
constexpr const char* EFFECT = "TextEffect";
// Letters a second.
constexpr const char* SPEED = "Diary_TextShowSpeed";

std::vector<PanelControl*> FindTexts(const TransformNode* page)
{
    if (!page)
        return {};
    std::vector<PanelControl*> texts = page->FindChildren<PanelControl>("*", true);
    std::erase_if(texts, [](const PanelControl* control) { return !control->HasStringAttribute(EFFECT); });
    return texts;
}

bool IsWrittenGradually(const PanelControl& text)
{
    return Compare(text.GetAttributeString(EFFECT), "GraduallyShow") == 0;
}
} // namespace

Pencil::Pencil()
{
    if (GameProperties& properties = GameProperties::Instance(); !properties.Find(SPEED))
        properties.SetFloat(SPEED, 45);
}

void Pencil::HideTextEffects(const TransformNode* page)
{
    for (PanelControl* text : FindTexts(page))
        text->SetVisible(false);
}

void Pencil::StartTextEffects(const TransformNode* page)
{
    for (PanelControl* text : FindTexts(page)) {
        text->SetVisible(true);
        if (!IsWrittenGradually(*text))
            continue;
        // The text owns it.
        auto* effect =
            new TextEffectGraduallyShow(text->GetTextSprite(), GameProperties::Instance().GetFloat(SPEED));
        if (m_sound == 0) {
            m_sound = PlaySoundEffect("pencil_2");
            effect->Add(this, &Pencil::OnWritten);
        }
    }
}

void Pencil::FinishTextEffects(const TransformNode* page)
{
    for (PanelControl* text : FindTexts(page)) {
        auto* effect = text->HasTextSprite()
                           ? dynamic_cast<TextEffectGraduallyShow*>(text->GetTextSprite()->GetEffect())
                           : nullptr;
        if (effect)
            effect->Finish();
    }
}

void Pencil::Stop()
{
    if (const int sound = std::exchange(m_sound, 0); sound > 0 && SoundManager::IsAlive())
        SoundManager::Instance().Stop(sound);
}
