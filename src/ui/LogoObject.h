#pragma once

#include "ui/PaneObject.h"
#include "ui/controls/PanelControlButton.h"

#include <string>

class LogoObject;

// The picture of a logo, which a click skips.
class PanelControlButtonLogo : public PanelControlButton
{
public:
    explicit PanelControlButtonLogo(LogoObject& logo);
    bool Press() override;

private:
    LogoObject& m_logo;
};

// A screen that fades a picture or a panel in, holds it, fades it out, and tells the application.
class LogoObject : public PaneObject
{
public:
    // Seconds; a negative total keeps the logo until it is closed.
    void SetTimes(float total, float hold);
    // Rotated by a quarter to the left (below 0) or to the right (above 0). False when there is no such file.
    bool SetupPicture(const std::string& file, int rotation, float scale);
    void SetupPanel(PaneObject* panel);
    void SetSkippable(bool skippable) { m_skippable = skippable; }

    void Update() override;
    // Goes on with the fade-out.
    void Skip();
    void Finish();

private:
    void ShowAlpha(float alpha);
    void Hold();
    void CreateButton(const SPRITE_DESCRIPTOR& picture);

    float m_fadeInEnd = 0.5f;
    float m_holdEnd = 2.0f;
    float m_total = 2.5f;
    float m_elapsed = 0;
    ref<PanelControlButtonLogo> m_button;
    ref<PaneObject> m_content;
    // A black picture over the content, which fades the other way round.
    ref<Model> m_cover;
    bool m_skippable = true;
    bool m_timed = true;
};
