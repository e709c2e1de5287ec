#include "shell/menus/OptionsPanel.h"

#include "app/Application.h"
#include "audio/MusicManager.h"
#include "audio/SoundManager.h"
#include "core/RunSettings.h"
#include "game/Cursors.h"
#include "game/profile/Profile.h"
#include "render/Gfx.h"
#include "scene/Stage.h"
#include "shell/bar/krGamePlayMenu.h"
#include "shell/bonus/krCollectionOfFigures.h"
#include "shell/effects/krPanelAnimation.h"
#include "shell/menus/Controls.h"
#include "shell/menus/DifficultyDialog.h"
#include "shell/menus/MainMenu.h"
#include "shell/story/krGameManager.h"
#include "ui/controls/PanelControlSliderHor.h"

namespace {
constexpr const char* DIFFICULTIES[] = {"$ID_CASUAL", "$ID_ADVANCED", "$ID_EXPERT"};

void SetSlider(const PaneObject& panel, const char* name, float value)
{
    if (auto* slider = panel.FindChild<PanelControlSliderHor>(name))
        slider->SetValue(value, true);
}

// Shows the slider for the brightness. If the graphics device can't run the shader for it, shows a note
// instead.
void ShowBrightness(const PaneObject& panel)
{
    const Gfx& gfx = Gfx::Instance();
    if (gfx.HasGammaShader())
        SetChildVisible(panel, "brightness_disabled", false);
    else
        SetChildPosition(panel, "brightness", OUT_OF_SIGHT);
    // The slider for the brightness changes the gamma value.
    float gamma, contrast, brightness;
    gfx.GetGamma(gamma, contrast, brightness);
    SetSlider(panel, "brightness", gamma);
}

void ShowDifficulty(const PaneObject& panel, int difficulty)
{
    SetChildText(panel, "label_diff", DIFFICULTIES[difficulty - 1]);
}

void StepDifficulty(const PaneObject& panel, int step)
{
    constexpr int count = std::size(DIFFICULTIES);
    const int difficulty = (DifficultyDialog::GetValidDifficulty() - 1 + step + count) % count + 1;
    GameManager::Current()->SetGameDifficulty(difficulty);
    ShowDifficulty(panel, difficulty);
    // Update the bar's mark for the difficulty Expert. Scenes do this by themselves, but puzzles don't.
    if (krGamePlayMenu* bar = krGamePlayMenu::Current())
        bar->UpdateExpertMark();
}

void CloseOptionsAndPause()
{
    for (const char* name : {"Options", "Pause"})
        if (PaneObject* panel = PanelManager::Instance().FindPanel(name))
            panel->Close();
}

void OnCheckBox(const std::string& name, bool checked)
{
    if (name.starts_with("cb_custom_cursors")) {
        Stage::Instance().SetSystemCursor(!checked);
        if (!checked)
            krGameManager::Instance().ShowCursor(CURSOR_PLAIN);
    } else if (name.starts_with("cb_figures")) {
        Profile::Instance().SetGlobalInt(krCollectionOfFigures::NOTIFICATIONS_OFF, checked ? -1 : 1);
    } else if (name.starts_with("cb_fullscreen")) {
        Gfx::Instance().SetFullScreen(checked);
        for (PaneObject* panel : PanelManager::Instance().FindPanels("*"))
            panel->RefreshText(true);
    }
}
} // namespace

namespace OptionsPanel {
void OnCreate(PaneObject* panel)
{
    krPanelAnimation::OnPanelCreated(panel);
    SetSlider(*panel, "mus", MusicManager::Instance().GetVolume());
    SetSlider(*panel, "snd", SoundManager::Instance().GetSoundVolume());
    ShowBrightness(*panel);
    SetChildChecked(*panel, "cb_fullscreen", !Gfx::Instance().IsWindowed());
    SetChildChecked(*panel, "cb_custom_cursors", !Stage::Instance().IsSystemCursor());
    SetChildChecked(*panel, "cb_figures", krCollectionOfFigures::AreNotificationsOn());
    // Leave out the check box for the cursor, because a touch screen shows no cursor.
    if (GetRunSettings().IsTouchScreen())
        LeaveOutChild(*panel, "cb_custom_cursors", "cb_figures");

    const bool inGame = !MainMenu::Find();
    SetChildVisible(*panel, "button_credits", !inGame);
    SetChildVisible(*panel, "button_figurines", inGame);
    SetChildVisible(*panel, "button_acievments", inGame);
    ShowDifficulty(*panel, DifficultyDialog::GetValidDifficulty());

    Application* application = Application::Current();
    SetChildText(*panel, "version",
                 FormatString("Ver. %s.%s", application->GetVersion(), application->GetBuildNumber()));
}

void OnAction(PanelControl* control)
{
    const PaneObject* panel = control->GetPane();
    if (!panel)
        return;
    const std::string& name = control->GetName();
    if (const auto* box = dynamic_cast<PanelControlCheckBox*>(control)) {
        OnCheckBox(name, box->IsChecked());
    } else if (name.starts_with("button_diff_up") || name.starts_with("label_diff")) {
        StepDifficulty(*panel, 1);
    } else if (name.starts_with("button_diff_down")) {
        StepDifficulty(*panel, -1);
    } else if (name.starts_with("button_figurines")) {
        if (krCollectionOfFigures* figures = krCollectionOfFigures::Find())
            figures->ShowPanel(false);
        CloseOptionsAndPause();
    } else if (name.starts_with("button_acievments")) {
        PanelManager::Instance().AddPanel("Achievements");
        CloseOptionsAndPause();
    } else if (name.starts_with("button_credits")) {
        krGameManager::Instance().ReplayMovie("Main_Credits", "Mothers", std::nullopt, true, true, true,
                                              false);
    }
}
} // namespace OptionsPanel
