/*
 * Keeps the player's choice in the check boxes alone until "btn_ok" passes it to the game. Opening
 * the panel marks the current difficulty, and clicking a box marks the difficulty of that box.
 * Labels and boxes carry their difficulty as an attribute, which links them without comparing
 * names.
 */
#include "shell/menus/DifficultyDialog.h"

#include "game/GameManager.h"
#include "shell/menus/Controls.h"

#include <algorithm>

namespace {
int GetDifficultyOf(const TransformNode& control)
{
    // The data uses this misspelling.
    return control.GetAttributeInt("difficutly");
}

void Mark(const PaneObject& panel, int difficulty)
{
    for (auto* label : panel.FindChildren<PanelControl>("mode_*"))
        label->SetColor(GetDifficultyOf(*label) == difficulty ? 0xFFFFFFFF : 0xFFBEB97F,
                        TransformNode::ColorAndAlpha);
    for (auto* box : panel.FindChildren<PanelControlCheckBox>("cb_*"))
        box->SetChecked(GetDifficultyOf(*box) == difficulty);
}
} // namespace

namespace DifficultyDialog {
int GetValidDifficulty()
{
    GameManager& manager = *GameManager::Current();
    // With limits of 1 and 3, a stored 0 becomes 1 and a stored 7 becomes 3.
    const int difficulty =
        std::clamp<int>(manager.GetGameDifficulty(), GameManager::CASUAL, GameManager::EXPERT);
    if (difficulty != manager.GetGameDifficulty())
        manager.SetGameDifficulty(difficulty);
    return difficulty;
}

void OnCreate(PaneObject* panel)
{
    Mark(*panel, GetValidDifficulty());
}

void OnButton(PanelControl* control)
{
    PaneObject* panel = control->GetPane();
    if (!panel)
        return;
    if (NameContains(*control, "cb_")) {
        // Marks the whole panel again, because the other boxes must lose their check.
        Mark(*panel, GetDifficultyOf(*control));
    } else if (NameContains(*control, "btn_ok")) {
        // If no box is checked, the difficulty stays as it was, but the panel still closes.
        const auto boxes = panel->FindChildren<PanelControlCheckBox>("cb_*");
        if (const auto chosen = std::ranges::find_if(boxes, &PanelControlCheckBox::IsChecked);
            chosen != boxes.end())
            GameManager::Current()->SetGameDifficulty(GetDifficultyOf(**chosen));
        panel->Close();
    }
}
} // namespace DifficultyDialog
