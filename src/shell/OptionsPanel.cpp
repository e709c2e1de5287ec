/*
 * Fills the controls of the options panel from the current state of music, sound, graphics and
 * stage, and applies changes of its two check boxes. OnCreate looks up each control by name and
 * skips those that the panel lacks. OnAction handles only check boxes and ignores other controls,
 * so the sliders' values aren't applied here.
 */
#include "shell/OptionsPanel.h"

#include "app/Application.h"
#include "audio/MusicManager.h"
#include "audio/SoundManager.h"
#include "core/Log.h"
#include "render/Gfx.h"
#include "scene/Stage.h"
#include "ui/PaneObject.h"
#include "ui/controls/PanelControlCheckBox.h"
#include "ui/controls/PanelControlSliderHor.h"

namespace {
void SetSlider(PaneObject* panel, const char* name, float value)
{
    if (auto* slider = panel->FindChild<PanelControlSliderHor>(name))
        slider->SetValue(value, true);
}

void SetBox(PaneObject* panel, const char* name, bool checked)
{
    if (auto* box = panel->FindChild<PanelControlCheckBox>(name))
        box->SetChecked(checked);
}

// The brightness can only be changed where the device runs the shader for it; else a picture covers its
// place.
void ShowBrightness(PaneObject* panel, bool available)
{
    constexpr math::vector2 outOfSight(5000, 5000);
    if (!available) {
        // Without the shader, the slider is moved away and the cover stays. With it, the slider
        // stays and the cover is hidden.
        if (auto* slider = panel->FindChild<PanelControlSliderHor>("brightness"))
            slider->TransformNode::SetPosition(outOfSight);
    } else if (auto* cover = panel->FindChild("brightness_disabled")) {
        cover->SetVisible(false);
    }
}
} // namespace

namespace OptionsPanel {
void OnCreate(PaneObject* panel)
{
    Gfx& gfx = Gfx::Instance();
    ShowBrightness(panel, gfx.HasGammaShader());
    float gamma = 0;
    float contrast = 0;
    float brightness = 0;
    gfx.GetGamma(gamma, contrast, brightness);
    SetSlider(panel, "mus", MusicManager::Instance().GetVolume());
    SetSlider(panel, "snd", SoundManager::Instance().GetSoundVolume());
    // For the player, the middle tones are the brightness.
    SetSlider(panel, "brightness", gamma);
    // Both boxes show the opposite of the flag they read: in a window, cb_fullscreen is unchecked.
    SetBox(panel, "cb_fullscreen", !gfx.IsWindowed());
    SetBox(panel, "cb_custom_cursors", !Stage::Instance().IsSystemCursor());

    Application* application = Application::Current();
    if (auto* version = panel->FindChild<Model>("version"))
        version->SetText(
            FormatString("Ver. %s.%s", application->GetVersion(), application->GetBuildNumber()));
}

void OnAction(PanelControl* control)
{
    const auto* box = dynamic_cast<PanelControlCheckBox*>(control);
    if (!box)
        return;
    // The start of the name is enough, so a box named "cb_custom_cursors_2" would switch the
    // cursor too.
    if (box->GetName().starts_with("cb_custom_cursors"))
        Stage::Instance().SetSystemCursor(!box->IsChecked());
    if (box->GetName().starts_with("cb_fullscreen"))
        Gfx::Instance().SetFullScreen(box->IsChecked());
}
} // namespace OptionsPanel
