/*
 * Runs the bar with the item drawer and the buttons for hint and skip. Init creates the level's
 * panel, and Bind links its controls and restores the saved drawer, so the rest relies on Bind. In
 * the wide layout, Update lets the pointer or finger start the slides between CLOSED and OPEN. The
 * end of a slide arrives in OnDockAnimationEnd, not in Update. A PINNED drawer ignores the pointer
 * until it is unpinned.
 */
#include "shell/bar/advGamePlayMenu.h"

#include "anim/Animator.h"
#include "app/Application.h"
#include "core/App.h"
#include "core/RunSettings.h"
#include "game/GameLevel.h"
#include "game/GameManager.h"
#include "game/ValueNames.h"
#include "game/profile/Profile.h"
#include "input/Mouse.h"
#include "scene/ShowNode.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControlProgress.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr const char* SAVED_STATE = "gameplay_menu_state";
constexpr const char* SAVED_X = "gameplay_menu_x";
constexpr const char* SAVED_Y = "gameplay_menu_y";

// If the level's panel is named "bar", this gives "bar_wide" only when a wide panel is both asked
// for and used by the level.
std::string GetPanelName(const GameLevel& level, bool wide)
{
    return level.GetGameplayPanelName() + (wide && level.UseWidePanel() ? "_wide" : "");
}

float ReadSeconds(const TransformNode& node, const char* attribute)
{
    const int milliseconds = node.GetAttributeInt(attribute);
    // 350 milliseconds give 0.35. Zero or less gives one whole second, so the result is always
    // positive.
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
    // The percentage is clamped first: 130 shows as full, -5 as empty.
    if (button)
        button->SetBlend(
            PanelControlProgress::GetBlendFor(static_cast<float>(std::clamp(percent, 0, 100)) / 100));
}

advGamePlayMenu* GetBarOf(const PanelControl* button)
{
    return button ? dynamic_cast<advGamePlayMenu*>(button->GetTagOwner()) : nullptr;
}
} // namespace

// --- The panel ---

void advGamePlayMenu::Init(GameLevel* level)
{
    Bind(level ? CreatePane(*level) : nullptr);
}

PaneObject* advGamePlayMenu::CreatePane(const GameLevel& level)
{
    return PanelManager::Instance().AddPanel(GetPanelName(level, Application::Current()->IsWideScreen()));
}

void advGamePlayMenu::Bind(PaneObject* pane)
{
    // Stop the old drawer's movement. Otherwise its end would count as the end of the new drawer's movement.
    if (m_dock && (m_state == OPENING || m_state == CLOSING))
        m_dock->RemoveAnimators();

    m_wide = Application::Current()->IsWideScreen();
    m_pane = pane;
    m_inventoryPad = FindInPane<Model>("InvertoryPad");
    m_hintButton = LinkButton("HintButton");
    m_skipButton = LinkButton("SkipButton");
    m_state = CLOSED;
    m_shownFor = false;
    if (m_wide)
        BindDrawer();
    else
        m_dock.Reset();
    // This must come last, because it uses m_dock, m_holdTime and m_lockButton, which BindDrawer
    // sets.
    RestoreState();
}

void advGamePlayMenu::BindDrawer()
{
    m_dock = FindInPane("DockingPane");
    m_openZone = FindInPane("OpenPaneZone");
    m_holdZone = FindInPane("HoldPaneZone");
    m_lockButton = LinkButton<PanelControlCheckBox>("LockButton");
    if (const PanelControl* dock = m_dock.Get()) {
        m_slideTime = ReadSeconds(*dock, "anim_time");
        m_holdTime = ReadSeconds(*dock, "hold_time");
        m_openAnimation = ReadName(*dock, "fadein", "docking_pane_open");
        m_closeAnimation = ReadName(*dock, "fadeout", "docking_pane_close");
    }
    // The finger is created once and kept when another panel is bound, so it still knows whether
    // it is waiting for a tap.
    if (!m_finger && GetRunSettings().IsTouchScreen())
        m_finger = std::make_unique<DrawerFinger>();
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
        // During a pause, an open drawer still counts down and can close, but nothing opens it and
        // the zones aren't checked.
        if (m_state == OPEN && !(m_finger && m_finger->KeepsOpen()))
            CountDownToClose(time);
        return;
    }
    if (const GameLevel* level = GameManager::CurrentLevel()) {
        SetHintProgress(level->GetHintProgress());
        SetSkipProgress(level->GetSkipProgress());
    }
    if (!m_wide)
        return;
    // This comes before FollowPointer, which asks the finger for decisions based on what is
    // recorded here.
    if (m_finger)
        m_finger->Update();
    FollowPointer(time);
}

// OPENING and PINNED have no branch here: an opening slide runs to its end, and a pinned drawer
// stays.
void advGamePlayMenu::FollowPointer(float time)
{
    if (m_state == CLOSED || m_state == CLOSING) {
        if (IsOpeningRequested())
            Open();
    } else if (m_state == OPEN) {
        // Test for the closing tap first. It needs the pointer inside the hold zone, where
        // IsHeldOpen is true and would keep the drawer open.
        if (IsClosingRequested())
            Close();
        else if (!IsHeldOpen())
            CountDownToClose(time);
        else if (!m_shownFor)
            m_hideCountdown = m_holdTime;
    }
}

bool advGamePlayMenu::IsPointerAtEdge() const
{
    const GameLevel* level = GameManager::CurrentLevel();
    // Ignore the pointer while a dialog is open over the game, and where a tutorial allows no input.
    return IsUnderPointer(m_openZone) && IsUnderPointer(m_holdZone) && !(level && level->IsUnderDialog()) &&
           Mouse::Instance().IsInInputArea();
}

bool advGamePlayMenu::IsOpeningRequested() const
{
    // A finger can open the drawer away from the edge too, while the player holds an item picked
    // up from it by a tap.
    return m_finger ? m_finger->Opens(m_dock.Get(), IsPointerAtEdge()) : IsPointerAtEdge();
}

bool advGamePlayMenu::IsClosingRequested() const
{
    // While a tutorial needs an item from the drawer, the countdown is infinite, and no tap may close the
    // drawer.
    return m_finger && !std::isinf(m_hideCountdown) && m_finger->Shuts(m_dock.Get(), IsPointerAtEdge());
}

bool advGamePlayMenu::IsHeldOpen() const
{
    return IsUnderPointer(m_holdZone) || (m_finger && m_finger->KeepsOpen());
}

void advGamePlayMenu::CountDownToClose(float time)
{
    // An infinite countdown stays infinite here, so it never closes the drawer.
    m_hideCountdown -= time;
    if (m_hideCountdown < 0)
        Close();
}

// --- The drawer ---

void advGamePlayMenu::ShowFor(float seconds)
{
    if (!m_wide || IsPinned())
        return;
    // Requests add up: with 2 seconds left in an open drawer, ShowFor(3) gives 5. If the drawer
    // isn't open and no earlier request is running, the old countdown means nothing and is
    // replaced.
    m_hideCountdown = m_shownFor || m_state == OPEN ? m_hideCountdown + seconds : seconds;
    // This flag keeps FollowPointer and OnDockAnimationEnd from replacing the countdown with
    // m_holdTime.
    m_shownFor = true;
    if (m_state == CLOSED || m_state == CLOSING)
        Open();
}

// Ends a request of ShowFor, even an infinite one, and returns to the usual hold time. A closing
// drawer opens again, a closed one stays closed.
void advGamePlayMenu::ResetOpenTimer()
{
    if (m_state == CLOSED)
        return;
    m_shownFor = false;
    m_hideCountdown = m_holdTime;
    if (m_state == CLOSING)
        Open();
}

// If the closing slide is at 0.3, the opening one starts at 0.7. The two animations must mirror
// each other for this to look continuous. The progress is read before Slide replaces the closing
// animation.
void advGamePlayMenu::Open()
{
    // A drawer that is closing reverses from its current position.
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
        // The hold time starts when the drawer is fully open, so the slide doesn't use it up.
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
    // Pinning is ignored while the drawer is closed or moving.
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
    // Stop the drawer: the previous bar may have left it in the middle of a movement.
    m_dock->RemoveAnimators();

    const Profile& profile = Profile::Instance();
    const int saved = profile.GetGlobalInt(SAVED_STATE);
    // A saved OPENING or CLOSING becomes CLOSED: the animators were removed above, so no slide
    // would ever end that state.
    m_state = saved == OPEN || saved == PINNED ? static_cast<State>(saved) : CLOSED;
    m_hideCountdown = m_holdTime;
    if (m_lockButton)
        m_lockButton->SetChecked(IsPinned());

    const math::vector2 place(profile.GetGlobalInt(SAVED_X), profile.GetGlobalInt(SAVED_Y));
    const CONTROL_DESCRIPTOR& described = *m_dock->GetDescription();
    // A saved place counts only if both coordinates are above zero. Otherwise the drawer goes to
    // the position in its description.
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
    // The result tells whether a hint was ready, not whether ShowHint succeeded. The profile is
    // marked only on success.
    if (level->ShowHint())
        Profile::Instance().SetGlobalInt(HINT_USED_IN_ACT, 1);
    return true;
}

bool advGamePlayMenu::OnSkipPressed()
{
    GameLevel* level = GameManager::Current()->GetOpenLevel();
    // Unlike OnHintPressed, this returns true only if Skip itself succeeded.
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
    // SetPinned has no effect while the drawer slides, for example. Reading the state back keeps
    // the box from showing a lock that isn't there.
    box->SetChecked(bar->IsPinned());
}
