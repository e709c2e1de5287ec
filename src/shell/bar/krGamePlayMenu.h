#pragma once

#include "shell/bar/Poses.h"
#include "shell/bar/advGamePlayMenu.h"

// This game's bar, which also has buttons for the diary and the map. The button for hint and skip is a doll,
// whose animation shows whether help is available or still recharging. Until the player has found the doll, a
// plain button replaces her.
class krGamePlayMenu : public advGamePlayMenu
{
public:
    using DollState = Poses::Pose;
    static constexpr DollState DOLL_IDLE = Poses::IDLE0;
    static constexpr DollState DOLL_RECHARGING = Poses::GROW;

    // Returns the game manager's bar. Null before the first level.
    static krGamePlayMenu* Current();

    // Uses this panel for the bar. Shows the doll and the map button only if the player has found the doll
    // and the map. To update them, call Bind again with the same panel.
    void Bind(PaneObject* pane) override;
    // Shows the map button if the player has found the map.
    void UpdateMapButton();
    void UpdateExpertMark();
    void ShowPane(); // nothing calls it
    void HidePane(); // nothing calls it

    void Update(float time) override;

    // Both functions return false for experts, who get no help.
    bool OnHintPressed() override;
    bool OnSkipPressed() override;
    // Does nothing during a pause.
    void SetDollState(DollState state);
    DollState GetDollState() const { return m_dollState; }

    // Turns the notice about new diary pages on or off. While the notice is on, the bar shows an open diary.
    // When the notice is turned on, a hand writes in the diary. If there is no bar, the next bar shows the
    // notice.
    static void SetDiaryNotice(bool on);
    // Turns on the notice about new diary pages, unless it is already on.
    static void AnnounceFind();

protected:
    void OnOpened() override;
    void SetHintProgress(int percent) override;
    void SetSkipProgress(int percent) override;
    // Saves nothing in a puzzle, so that the scenes' drawer keeps its saved state.
    void SaveState() override;

private:
    void ShowControl(const char* name, bool visible);
    void ShowPlainButton(bool charged);
    void ShowDiaryNotice(bool on, bool isNews);

    // Returns how far the hint or the skip has recharged, in percent. 0 if the player gets no help here.
    int GetCharge(const GameLevel& level) const;
    void SpendDoll();
    void EnterDollState(DollState state);
    void ShowDollState();
    void OnDollAnimationEnd();
    void UpdateRechargeFrames(int percent);

    bool m_minigameBar = false;
    Poses m_doll;
    Poses m_skipPlate;
    ref<PanelControl> m_plainButton;
    DollState m_dollState = Poses::IDLE0;
    // The number of plays of the current pose that are left, including the one that is running.
    int m_playsLeft = 0;
};
