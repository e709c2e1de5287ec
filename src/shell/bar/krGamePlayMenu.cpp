#include "shell/bar/krGamePlayMenu.h"

#include "core/App.h"
#include "core/math/Random.h"
#include "game/CheatNames.h"
#include "game/GameLevel.h"
#include "game/ValueNames.h"
#include "game/profile/Profile.h"
#include "scene/NodeNames.h"
#include "scene/ShowNode.h"
#include "scene/sprites/SpriteAnim.h"
#include "shell/story/krGameManager.h"

namespace {
constexpr Poses::ModelNames DOLL = {"interface_doll_idle0", "interface_doll_idle1",
                                    "interface_doll_idle2", "interface_doll_hint_use",
                                    "interface_doll_grow",  "interface_doll_idle_static"};
constexpr Poses::ModelNames SKIP_PLATE = {"interface_skip_button_idle0", "interface_skip_button_idle1",
                                          "interface_skip_button_idle2", "interface_skip_button_use",
                                          "interface_skip_button_grow",  "interface_skip_button_idle_static"};
constexpr Poses::ModelNames NO_DOLL = {"Model_White", "Model_White", "Model_White",
                                       "Model_White", "Model_White", "Model_White"};

constexpr const char* DIARY_NOTICE = "gameplaye_menu_show_wirting_hand";
constexpr int CHARGED = 100;

bool IsDollFound()
{
    return IsSet(DOLL_FOUND);
}

bool IsMapFound()
{
    const GameManager& manager = *GameManager::Current();
    return IsSet(MAP_FOUND) || manager.IsCheatActive(CHEAT_DEBUG) || manager.IsCheatActive(CHEAT_SOUND_LIST);
}

bool IsExpert()
{
    return GameManager::Current()->GetGameDifficulty() == krGameManager::EXPERT;
}

// True if the player can skip the level, now or once the skip has recharged. CanSkip isn't enough: it is also
// true for a solved puzzle that stays open until the player has taken the last item.
bool OffersSkip(const GameLevel& level)
{
    return level.CanSkip() && !level.IsWon();
}

// Sets the node's model, unless the node already has it. The check saves time, because each close-up binds
// the panel again, usually with the same models.
void ShowModel(Model* node, const char* name)
{
    if (node && (!node->GetDescriptor() || node->GetDescriptor()->name != name))
        node->SetModelByName(name);
}
} // namespace

krGamePlayMenu* krGamePlayMenu::Current()
{
    const krGameManager* manager = krGameManager::Find();
    return manager ? manager->GetGamePlayMenu() : nullptr;
}

// --- The panel ---

void krGamePlayMenu::Bind(PaneObject* pane)
{
    advGamePlayMenu::Bind(pane);
    m_minigameBar = pane && NameContains(*pane, "Minigame");
    const bool computer = pane && pane->GetAttributeInt("bComputer") == 1;
    m_doll.Bind(FindInPane("doll"), computer ? NO_DOLL : DOLL);
    m_skipPlate.Bind(FindInPane("skip_plate"), SKIP_PLATE);
    m_plainButton = LinkButton("HintButton2");

    const bool found = IsDollFound();
    for (const char* name : {"doll", "HintButton", "skip_plate"})
        ShowControl(name, found);
    // The plain button replaces the doll until the player has found her, and in bars with the attribute
    // "bComputer", which show no doll.
    ShowControl("HintButton2", !found || computer);
    UpdateMapButton();
    UpdateExpertMark();

    EnterDollState(Poses::IDLE0);
    ShowPlainButton(true);
    ShowDiaryNotice(IsSet(DIARY_NOTICE), false);
}

void krGamePlayMenu::ShowControl(const char* name, bool visible)
{
    Show(FindInPane<Model>(name), visible);
}

void krGamePlayMenu::UpdateMapButton()
{
    ShowControl("MapButton", IsMapFound());
}

void krGamePlayMenu::UpdateExpertMark()
{
    ShowControl("expert_mode", IsExpert());
}

void krGamePlayMenu::ShowPane()
{
    Show(GetPane());
}

void krGamePlayMenu::HidePane()
{
    Show(GetPane(), false);
}

void krGamePlayMenu::SetDiaryNotice(bool on)
{
    const bool isNews = on && !IsSet(DIARY_NOTICE);
    Profile::Instance().SetGlobalInt(DIARY_NOTICE, on ? 1 : -1);
    if (krGamePlayMenu* bar = Current())
        bar->ShowDiaryNotice(on, isNews);
}

void krGamePlayMenu::ShowDiaryNotice(bool on, bool isNews)
{
    const Model* hand = FindInPane<Model>("Diary");
    if (SpriteAnim* writing = Poses::GetFlipBook(hand); writing && isNews) {
        writing->SetTime(0);
        writing->SetPlaying(true);
    } else {
        Poses::ShowProgress(hand, on ? 100 : 0);
    }
    ShowModel(FindInPane("DiaryButton"),
              on ? "inventory2_diary_button_opened" : "inventory2_diary_button_closed");
}

void krGamePlayMenu::AnnounceFind()
{
    // If the notice is already on, don't set it again: that would cut short the animation of the writing
    // hand.
    if (!IsSet(DIARY_NOTICE))
        SetDiaryNotice(true);
}

// --- The drawer ---

void krGamePlayMenu::OnOpened()
{
    advGamePlayMenu::OnOpened();
    if (krGameManager* manager = krGameManager::Find())
        manager->FlushMenuItems();
}

void krGamePlayMenu::SaveState()
{
    if (!m_minigameBar)
        advGamePlayMenu::SaveState();
}

// --- The doll ---

void krGamePlayMenu::Update(float time)
{
    if (App::IsPaused())
        return;
    if (m_doll.HasEnded())
        OnDollAnimationEnd();
    const GameLevel* level = GameManager::CurrentLevel();
    if (level && m_dollState != Poses::USE && m_dollState != Poses::GROW && GetCharge(*level) < CHARGED)
        EnterDollState(Poses::GROW);
    advGamePlayMenu::Update(time);
}

int krGamePlayMenu::GetCharge(const GameLevel& level) const
{
    // Experts get no help, although their skip timer shows a full charge.
    if (IsExpert())
        return 0;
    if (OffersSkip(level))
        return level.GetSkipProgress();
    // A puzzle that can't be skipped yet offers no help, whatever its hint timer shows.
    return m_minigameBar ? 0 : level.GetHintProgress();
}

bool krGamePlayMenu::OnHintPressed()
{
    const ref<krGamePlayMenu> alive(this);
    const bool given = !IsExpert() && advGamePlayMenu::OnHintPressed();
    if (given && alive)
        SpendDoll();
    return given;
}

bool krGamePlayMenu::OnSkipPressed()
{
    const ref<krGamePlayMenu> alive(this);
    GameLevel* level = GameManager::Current()->GetOpenLevel();
    if (IsExpert() || !level)
        return false;
    // If the puzzle can't be skipped now, call Skip anyway: the puzzle may tell the player what is left to
    // do.
    const bool given = OffersSkip(*level) ? advGamePlayMenu::OnSkipPressed() : level->Skip();
    if (given && alive)
        SpendDoll();
    return given;
}

void krGamePlayMenu::SpendDoll()
{
    SetDollState(IsDollFound() ? Poses::USE : Poses::GROW);
}

void krGamePlayMenu::SetDollState(DollState state)
{
    if (!App::IsPaused())
        EnterDollState(state);
}

void krGamePlayMenu::EnterDollState(DollState state)
{
    if (!m_doll.IsBound())
        return;
    m_dollState = state;
    math::Random& random = math::Random::Shared();
    m_playsLeft = state == Poses::IDLE0 ? random.NextInt(2, 5) : random.NextInt(1, 3);
    ShowDollState();
    ShowPlainButton(state != Poses::GROW);
    // Without a flip-book, the pose USE never ends, so continue with the next pose at once.
    if (state == Poses::USE && !m_doll.IsAnimated())
        EnterDollState(Poses::GROW);
}

void krGamePlayMenu::ShowDollState()
{
    m_doll.Show(m_dollState);
    m_skipPlate.Show(m_dollState);
}

void krGamePlayMenu::ShowPlainButton(bool charged)
{
    if (charged) {
        ShowModel(m_plainButton.Get(),
                  m_minigameBar ? "inventory2_button_skip_full" : "inventory2_button_hint_full");
    } else {
        ShowModel(m_plainButton.Get(),
                  m_minigameBar ? "inventory2_button_skip_grow" : "inventory2_button_hint_grow");
        Poses::ShowProgress(m_plainButton.Get(), 0);
    }
}

void krGamePlayMenu::OnDollAnimationEnd()
{
    if (m_dollState == Poses::GROW || m_dollState == Poses::STILL)
        return;
    if (m_dollState == Poses::USE)
        EnterDollState(Poses::GROW);
    else if (--m_playsLeft > 0)
        ShowDollState();
    else if (m_dollState == Poses::IDLE0)
        EnterDollState(math::Random::Shared().NextBelow(2) == 0 ? Poses::IDLE1 : Poses::IDLE2);
    else
        EnterDollState(Poses::IDLE0);
}

void krGamePlayMenu::SetHintProgress(int percent)
{
    const GameLevel* level = GameManager::CurrentLevel();
    if (level->HasHintTimer() && !m_minigameBar && !level->CanSkip())
        UpdateRechargeFrames(percent);
}

void krGamePlayMenu::SetSkipProgress(int percent)
{
    if (OffersSkip(*GameManager::CurrentLevel()))
        UpdateRechargeFrames(percent);
    else if (m_minigameBar)
        UpdateRechargeFrames(0);
}

void krGamePlayMenu::UpdateRechargeFrames(int percent)
{
    if (m_dollState != Poses::GROW)
        return;
    // If the player has switched to expert, the timer may still recharge, but experts get no help.
    if (IsExpert())
        percent = 0;
    if (percent >= CHARGED) {
        EnterDollState(Poses::IDLE1);
        return;
    }
    Poses::ShowProgress(m_plainButton.Get(), percent);
    m_doll.ShowProgress(percent);
    m_skipPlate.ShowProgress(percent);
}
