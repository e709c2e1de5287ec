/*
 * Writes the marked texts of a page letter by letter, with a pen that follows the last letter.
 * Call HideTextEffects before StartTextEffects, because it finds the pen that each Handwriting
 * effect then moves. The effect that starts the sound also reports its end to OnWritten, which
 * stops the sound and fades out the pen.
 */
#include "shell/diary/Pencil.h"

#include "audio/SoundManager.h"
#include "game/GameProperties.h"
#include "scene/sprites/SpriteText.h"
#include "scene/sprites/TextEffectGraduallyShow.h"
#include "ui/controls/PanelControl.h"

#include <utility>

namespace {
constexpr const char* EFFECT = "TextEffect";
// The name of the game property with the speed of the writing, in letters per second.
constexpr const char* SPEED = "Diary_TextShowSpeed";

std::vector<PanelControl*> FindTexts(const TransformNode* page)
{
    if (!page)
        return {};
    std::vector<PanelControl*> texts = page->FindChildren<PanelControl>("*");
    std::erase_if(texts, [](const PanelControl* control) { return !control->HasStringAttribute(EFFECT); });
    return texts;
}

bool IsWrittenGradually(const PanelControl& text)
{
    return Compare(text.GetAttributeString(EFFECT), "GraduallyShow") == 0;
}

// Places the pen at the right edge of a letter, on the line of writing.
void PutPenTo(Model* pen, PanelControl& text, int glyph)
{
    const TextGlyphs& glyphs = text.GetTextSprite()->GetGlyphs();
    // An index outside the text leaves the pen where it is.
    if (!pen || glyph < 0 || glyph >= glyphs.GetCount())
        return;
    const math::rect& letter = glyphs.rects[static_cast<std::size_t>(glyph)];
    // The line of writing is three quarters down the letter: with top 10 and height 20, it is at
    // 25.
    pen->SetWorldPosition(text.GetWorldPosition() +
                          math::vector2(letter.right, letter.top + 0.75f * letter.GetHeight()));
}

class Handwriting : public TextEffectGraduallyShow
{
public:
    Handwriting(PanelControl& text, Model* pen)
        : TextEffectGraduallyShow(text.GetTextSprite(), GameProperties::Instance().GetFloat(SPEED)),
          m_text(text), m_pen(pen)
    {
    }

    void Update() override
    {
        // If Prepare returns 5, the pen goes to glyph 4. If it returns 0, the index is -1 and the
        // pen stays.
        PutPenTo(m_pen.Get(), m_text, Prepare() - 1);
        // Call this last: once the text is complete, the call may destroy this effect.
        TextEffectGraduallyShow::Update();
    }

private:
    PanelControl& m_text;
    ref<Model> m_pen;
};
} // namespace

Pencil::Pencil()
{
    // Sets the speed only if the property is missing, so a configured value wins. At 45, a text of
    // 90 letters takes 2 seconds.
    if (GameProperties& properties = GameProperties::Instance(); !properties.Find(SPEED))
        properties.SetFloat(SPEED, 45);
}

void Pencil::HideTextEffects(const TransformNode* page)
{
    m_pen = page ? page->FindChild<Model>("pen") : nullptr;
    for (PanelControl* text : FindTexts(page)) {
        text->SetVisible(false);
        // The pen is shown only if the page has a text that appears gradually.
        if (m_pen && IsWrittenGradually(*text)) {
            m_pen->SetVisible(true);
            PutPenTo(m_pen.Get(), *text, 0);
        }
    }
}

void Pencil::StartTextEffects(const TransformNode* page)
{
    for (PanelControl* text : FindTexts(page)) {
        text->SetVisible(true);
        if (!IsWrittenGradually(*text))
            continue;
        // Owned by the text.
        auto* effect = new Handwriting(*text, m_pen.Get());
        // Once m_sound is set, further texts on the page neither start a second sound nor report
        // to OnWritten.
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

void Pencil::OnWritten(TransformNode*)
{
    Stop();
    if (m_pen)
        m_pen->PlayAnimation("fadeout", 0.4f);
}

void Pencil::Stop()
{
    // Clearing m_sound first makes a repeated Stop harmless and lets the next page play the sound
    // again. The destructor also comes here, possibly after the SoundManager is gone, hence the
    // check.
    if (const int sound = std::exchange(m_sound, 0); sound > 0 && SoundManager::IsAlive())
        SoundManager::Instance().Stop(sound);
}
