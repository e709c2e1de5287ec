#include "shell/bar/advGamePlayMenu.h"

#include "adventure/inventory/advInventory.h"
#include "anim/Animator.h"
#include "app/Application.h"
#include "core/App.h"
#include "core/RunSettings.h"
#include "game/GameLevel.h"
#include "game/GameManager.h"
#include "game/ValueNames.h"
#include "game/profile/Profile.h"
#include "input/DragDistance.h"
#include "input/Mouse.h"
#include "render/Gfx.h"
#include "scene/ShowNode.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControlProgress.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr const char* SAVED_STATE = "gameplay_menu_state";
constexpr const char* SAVED_X = "gameplay_menu_x";
constexpr const char* SAVED_Y = "gameplay_menu_y";

std::string GetPanelName(const GameLevel& level, bool wide)
{
    return level.GetGameplayPanelName() + (wide && level.UseWidePanel() ? "_wide" : "");
}

float ReadSeconds(const TransformNode& node, const char* attribute)
{
    const int milliseconds = node.GetAttributeInt(attribute);
    return milliseconds < 1 ? 1 : static_cast<float>(milliseconds) / 1000;
}

const char* ReadName(const TransformNode& node, const char* attribute, const char* otherwise)
{
    const char* name = node.GetAttributeString(attribute);
    return name ? name : otherwise;
}

bool IsUnderPointer(const ref<PanelControl>& zone)
{
    return zone && zone->GetWorldRect().Contains(Mouse::Instance().GetRawPosition());
}

void ShowFill(const ref<PanelControl>& button, int percent)
{
    if (button)
        button->SetBlend(
            PanelControlProgress::GetBlendFor(static_cast<float>(std::clamp(percent, 0, 100)) / 100));
}

advGamePlayMenu* GetBarOf(const PanelControl* button)
{
    return button ? dynamic_cast<advGamePlayMenu*>(button->GetTagOwner()) : nullptr;
}
} // namespace

// --- Its panel ---

void advGamePlayMenu::Init(GameLevel* level)
{
    Bind(level ? CreatePane(*level) : nullptr);
}

PaneObject* advGamePlayMenu::CreatePane(const GameLevel& level)
{
    return PanelManager::Instance().AddPanel(GetPanelName(level, Application::Current()->IsWideScreen()));
}

void advGamePlayMenu::TakeOverFrom(const advGamePlayMenu& before)
{
    m_awaitsTap = before.m_awaitsTap;
}

void advGamePlayMenu::Bind(PaneObject* pane)
{
    // The end of its slide would be taken for that of the new drawer.
    if (m_dock && (m_state == OPENING || m_state == CLOSING))
        m_dock->RemoveAnimators(true, false);

    m_wide = Application::Current()->IsWideScreen();
    m_pane = pane;
    m_inventoryPad = FindInPane<Model>("InvertoryPad");
    m_hintButton = TakeButton("HintButton");
    m_skipButton = TakeButton("SkipButton");
    m_state = CLOSED;
    m_shownFor = false;
    if (m_wide)
        BindDrawer();
    else
        m_dock.Reset();
    RestoreState();
}

void advGamePlayMenu::BindDrawer()
{
    m_dock = FindInPane("DockingPane");
    m_openZone = FindInPane("OpenPaneZone");
    m_holdZone = FindInPane("HoldPaneZone");
    m_lockButton = TakeButton<PanelControlCheckBox>("LockButton");
    if (const PanelControl* dock = m_dock.Get()) {
        m_slideTime = ReadSeconds(*dock, "anim_time");
        m_holdTime = ReadSeconds(*dock, "hold_time");
        m_openAnimation = ReadName(*dock, "fadein", "docking_pane_open");
        m_closeAnimation = ReadName(*dock, "fadeout", "docking_pane_close");
    }
}

bool advGamePlayMenu::IsGameplayPanelOpen(bool wideVariant) const
{
    const GameLevel* level = GameManager::CurrentLevel();
    return level && PanelManager::Instance().FindPanel(GetPanelName(*level, wideVariant).c_str());
}

void advGamePlayMenu::SetVisible(bool visible)
{
    Show(m_dock.Get(), visible);
    Show(m_inventoryPad.Get(), visible);
}

// --- A frame ---

void advGamePlayMenu::Update(float time)
{
    if (App::IsPaused()) {
        if (m_state == OPEN && !m_awaitsTap)
            CountDownToClose(time);
        return;
    }
    if (const GameLevel* level = GameManager::CurrentLevel()) {
        SetHintProgress(level->GetHintProgress());
        SetSkipProgress(level->GetSkipProgress());
    }
    if (m_wide)
        FollowPointer(time);
}

void advGamePlayMenu::FollowPointer(float time)
{
    AwaitTapAfterUse();
    const bool isNeeded = HoldsTappedItem();
    const bool isCalled = m_state != OPEN && m_state != PINNED && IsCalledByPointer();
    if (m_state == CLOSED || m_state == CLOSING) {
        if (isCalled || isNeeded)
            Open();
    } else if (m_state == OPEN) {
        if (!isNeeded && IsSentAwayByFinger())
            CloseByFinger();
        else if (!isNeeded && !IsAwaitingTap() && !IsUnderPointer(m_holdZone))
            CountDownToClose(time);
        else if (!m_shownFor)
            m_hideCountdown = m_holdTime;
    }
    // A finger has pressed to get here, and means nothing else that lies there, were it by a double tap.
    Mouse& mouse = Mouse::Instance();
    if (isCalled && GetRunSettings().IsTouchScreen() && mouse.IsTouchActive(0)) {
        mouse.CaptureTouch(0);
        mouse.DropSecondPress();
    }
}

bool advGamePlayMenu::IsCalledByPointer() const
{
    const GameLevel* level = GameManager::CurrentLevel();
    const Mouse& mouse = Mouse::Instance();
    // The pointer stays where a finger has gone.
    if (GetRunSettings().IsTouchScreen() && !mouse.IsTouchActive(0))
        return false;
    // A book over the game has the pointer to itself, and so has what a tutorial points at.
    return IsUnderPointer(m_openZone) && IsUnderPointer(m_holdZone) && !(level && level->IsUnderDialog()) &&
           mouse.IsInInputArea();
}

bool advGamePlayMenu::IsSentAwayByFinger() const
{
    const Mouse& mouse = Mouse::Instance();
    // Without an end, it is shown by a tutorial that wants what lies in it.
    if (!GetRunSettings().IsTouchScreen() || !mouse.IsPress(0) || mouse.IsTouchCaptured(0) ||
        std::isinf(m_hideCountdown) || !IsCalledByPointer())
        return false;
    // What lies in it reaches down there too, but nobody aims at a thing so low.
    int width = 0;
    int height = 0;
    Gfx::Instance().GetResolution(width, height);
    return mouse.GetRawPosition().y > static_cast<float>(height) - GetTouchThreshold();
}

void advGamePlayMenu::CloseByFinger()
{
    Close();
    // The tap does nothing else, and its second press, if it is a double one, doesn't call the drawer back.
    Mouse::Instance().DropSecondPress();
    Mouse::Instance().ForgetPress(0);
}

bool advGamePlayMenu::HoldsTappedItem() const
{
    const DragRecord* drag = GameManager::CurrentDrag();
    return drag && drag->pickUp && drag->item->IsDescendantOf(m_dock.Get());
}

void advGamePlayMenu::AwaitTapAfterUse()
{
    const GameLevel* level = GameManager::CurrentLevel();
    const DragRecord* drag = GameManager::CurrentDrag();
    // One that only puts away a card, or is lost while the last use is still being shown, tells nothing.
    const bool isTap =
        Mouse::Instance().WentDown(0) && !(level && (level->IsInputLocked() || level->IsUnderDialog()));
    if (drag && dynamic_cast<const advInventoryItem*>(drag->item.Get()))
        m_awaitsTap = GetRunSettings().IsTouchScreen();
    else if (isTap || advInventory::Instance().GetItemCount() == 0)
        m_awaitsTap = false;
}

bool advGamePlayMenu::IsAwaitingTap() const
{
    // What a finger carries may be meant for something behind the drawer.
    return m_awaitsTap && !Mouse::Instance().IsTouchActive(0);
}

void advGamePlayMenu::CountDownToClose(float time)
{
    m_hideCountdown -= time;
    if (m_hideCountdown < 0)
        Close();
}

// --- The drawer ---

void advGamePlayMenu::ShowFor(float seconds)
{
    if (!m_wide || IsPinned())
        return;
    m_hideCountdown = m_shownFor || m_state == OPEN ? m_hideCountdown + seconds : seconds;
    m_shownFor = true;
    if (m_state == CLOSED || m_state == CLOSING)
        Open();
}

void advGamePlayMenu::ResetOpenTimer()
{
    if (m_state == CLOSED)
        return;
    m_shownFor = false;
    m_hideCountdown = m_holdTime;
    if (m_state == CLOSING)
        Open();
}

void advGamePlayMenu::Open()
{
    // One that is closing turns back where it is.
    Slide(OPENING, m_openAnimation, m_dock && m_state == CLOSING ? 1 - m_dock->GetProgress() : 0);
}

void advGamePlayMenu::Close()
{
    m_shownFor = false;
    Slide(CLOSING, m_closeAnimation, 0);
}

void advGamePlayMenu::Slide(State state, const std::string& animation, float progress)
{
    if (!m_wide)
        return;
    m_state = state;
    if (m_dock && m_dock->PlayAnimationWithCallback(animation.c_str(), m_slideTime,
                                                    &advGamePlayMenu::OnDockAnimationEnd, this))
        m_dock->SetProgress(progress);
}

void advGamePlayMenu::OnDockAnimationEnd(TransformNode*)
{
    if (m_state == CLOSING) {
        OnClosed();
    } else if (m_state == OPENING) {
        if (!m_shownFor)
            m_hideCountdown = m_holdTime;
        OnOpened();
    }
}

void advGamePlayMenu::SetPinned(bool pinned)
{
    if (pinned)
        Pin();
    else
        Unpin();
}

void advGamePlayMenu::Pin()
{
    if (m_state == OPEN)
        Settle(PINNED);
}

void advGamePlayMenu::Unpin()
{
    if (m_state == PINNED)
        Settle(OPEN);
}

void advGamePlayMenu::Settle(State state)
{
    m_state = state;
    SaveState();
}

void advGamePlayMenu::SaveState()
{
    if (!m_dock)
        return;
    const math::vector2 place = m_dock->GetWorldPosition();
    Profile& profile = Profile::Instance();
    profile.SetGlobalInt(SAVED_STATE, m_state);
    profile.SetGlobalInt(SAVED_X, static_cast<int>(place.x));
    profile.SetGlobalInt(SAVED_Y, static_cast<int>(place.y));
}

void advGamePlayMenu::RestoreState()
{
    if (!m_dock)
        return;
    // The bar before may have left it in the middle of a slide.
    m_dock->RemoveAnimators(true, false);

    const Profile& profile = Profile::Instance();
    const int saved = profile.GetGlobalInt(SAVED_STATE);
    m_state = saved == OPEN || saved == PINNED ? static_cast<State>(saved) : CLOSED;
    m_hideCountdown = m_holdTime;
    if (m_lockButton)
        m_lockButton->SetChecked(IsPinned());

    const math::vector2 place(profile.GetGlobalInt(SAVED_X), profile.GetGlobalInt(SAVED_Y));
    const CONTROL_DESCRIPTOR& described = *m_dock->GetDescription();
    if (place.x > 0 && place.y > 0)
        m_dock->SetWorldPosition(place);
    else if (described.absolute)
        m_dock->SetWorldPosition(described.position);
    else
        m_dock->SetPosition(described.position);
}

// --- Hint and skip ---

void advGamePlayMenu::SetHintProgress(int percent)
{
    ShowFill(m_hintButton, percent);
}

void advGamePlayMenu::SetSkipProgress(int percent)
{
    ShowFill(m_skipButton, percent);
}

bool advGamePlayMenu::OnHintPressed()
{
    GameLevel* level = GameManager::Current()->GetOpenLevel();
    if (!level || !level->IsHintReady())
        return false;
    if (level->ShowHint())
        Profile::Instance().SetGlobalInt(HINT_USED_IN_ACT, 1);
    return true;
}

bool advGamePlayMenu::OnSkipPressed()
{
    GameLevel* level = GameManager::Current()->GetOpenLevel();
    return level && level->IsSkipReady() && level->Skip();
}

void advGamePlayMenu::OnHintButton(PanelControl* button)
{
    if (advGamePlayMenu* bar = GetBarOf(button))
        bar->OnHintPressed();
}

void advGamePlayMenu::OnSkipButton(PanelControl* button)
{
    if (advGamePlayMenu* bar = GetBarOf(button))
        bar->OnSkipPressed();
}

void advGamePlayMenu::OnLockButton(PanelControl* button)
{
    auto* box = dynamic_cast<PanelControlCheckBox*>(button);
    advGamePlayMenu* bar = GetBarOf(box);
    if (!bar)
        return;
    bar->SetPinned(box->IsChecked());
    box->SetChecked(bar->IsPinned());
}
