#pragma once

#include "ui/PaneObject.h"
#include "ui/controls/PanelControlButton.h"

#include <string>

class LogoObject;

// The button of a logo. It shows the logo's picture or, if the logo is a panel, covers the panel invisibly. A
// click skips the logo.
class PanelControlButtonLogo : public PanelControlButton
{
public:
    explicit PanelControlButtonLogo(LogoObject& logo);
    bool Press() override;

private:
    LogoObject& m_logo;
};

// A screen that fades in a picture or a panel, shows it for a while, fades it out and notifies the
// application.
class LogoObject : public PaneObject
{
public:
    // Sets the times in seconds. `total` includes both fades, and `hold` is the time between them. If `total`
    // is negative, the logo stays until it is closed.
    void SetTimes(float total, float hold);
    // Shows a picture file. If `rotation` is below 0, turns the picture by 90 degrees to the left. If it is
    // above 0, turns the picture to the right. False if there is no such file.
    bool SetupPicture(const std::string& file, int rotation, float scale);
    void SetupPanel(PaneObject* panel);
    void SetSkippable(bool skippable) { m_skippable = skippable; }

    void Update() override;
    // Jumps to the fade-out, if the logo can be skipped.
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
    // The model "fade" of the panel m_content, which covers that panel. It fades out while the logo appears,
    // and fades in while the logo disappears. Without such a model, m_content itself is faded.
    ref<Model> m_cover;
    bool m_skippable = true;
    bool m_timed = true;
};
