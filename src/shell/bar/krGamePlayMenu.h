#pragma once

#include "shell/bar/Poses.h"
#include "shell/bar/advGamePlayMenu.h"

// This game's bar. Its hint and skip button is a doll, who fidgets while she is ready and grows back while
// she isn't; until she has been found, a plain button stands in for her. It also has the diary and the map.
class krGamePlayMenu : public advGamePlayMenu
{
public:
    using DollState = Poses::Pose;
    static constexpr DollState DOLL_IDLE = Poses::IDLE0;
    static constexpr DollState DOLL_RECHARGING = Poses::GROW;

    // The game manager's; null without one.
    static krGamePlayMenu* Current();

    // Shows what the player has found by now. Whoever changes that binds the same panel again.
    void Bind(PaneObject* pane) override;
    // The button is there once the map has been found.
    void UpdateMapButton();
    void UpdateExpertMark();
    void ShowPane(); // nothing calls it
    void HidePane(); // nothing calls it

    void Update(float time) override;

    // Experts get neither.
    bool OnHintPressed() override;
    bool OnSkipPressed() override;
    // Nothing during a pause.
    void SetDollState(DollState state);
    DollState GetDollState() const { return m_dollState; }

    // The diary lies open from a find until all has been read, and a hand writes in it. The next bar shows it
    // where there is none.
    static void SetDiaryNotice(bool on);
    // For each find: the hand writes once for all that come together.
    static void AnnounceFind();

protected:
    void OnOpened() override;
    void SetHintProgress(int percent) override;
    void SetSkipProgress(int percent) override;
    // A puzzle leaves the scenes' drawer as it was.
    void SaveState() override;

private:
    void ShowControl(const char* name, bool visible);
    void ShowStandIn(bool charged);
    void ShowDiaryNotice(bool on, bool isNews);

    // Percent.
    int GetCharge(const GameLevel& level) const;
    void SpendDoll();
    void EnterDollState(DollState state);
    void ShowDollState();
    void OnDollAnimationEnd();
    void UpdateRechargeFrames(int percent);

    bool m_minigameBar = false;
    Poses m_doll;
    Poses m_skipPlate;
    ref<PanelControl> m_standIn;
    DollState m_dollState = Poses::IDLE0;
    // How often the doll still plays this idle pose before she takes another.
    int m_playsLeft = 0;
};
