#pragma once

#include "core/ref.h"
#include "shell/bar/DrawerFinger.h"
#include "ui/PaneObject.h"
#include "ui/controls/PanelControlCheckBox.h"

#include <memory>
#include <string>

class GameLevel;

// The bar below a scene or puzzle: shows how far hint and skip have recharged, and hands their presses to the
// current level. In the wide layout its drawer slides open when the pointer comes near, and can be pinned.
//
// The bar only looks on at its panel, which may go before it, or serve the next level's bar too.
class advGamePlayMenu : public ref_object
{
public:
    // The player's file holds these numbers.
    enum State { CLOSED = 0, OPENING = 1, CLOSING = 2, OPEN = 3, PINNED = 4 };

    // --- Its panel ---

    // From the bar of the place that the player has left, before Init: what a finger has tapped there goes on
    // waiting in this drawer.
    void TakeOverFrom(advGamePlayMenu& before) { m_finger = std::move(before.m_finger); }
    // Binds the one that the level asks for.
    virtual void Init(GameLevel* level);
    // Another one has taken its place. Null leaves the bar without any.
    virtual void Bind(PaneObject* pane);
    PaneObject* GetPane() const { return m_pane.Get(); }
    bool IsWidescreen() const { return m_wide; }
    // The one that the current level asks for.
    bool IsGameplayPanelOpen(bool wideVariant) const; // nothing calls it
    // The drawer alone.
    void SetVisible(bool visible);

    virtual void Update(float time);

    // --- The drawer. Outside the wide layout it stands still, and counts as closed. ---

    // Open for so much longer, wherever the pointer is. Infinity is until ResetOpenTimer: no tap shuts it.
    void ShowFor(float seconds);
    // Unless it is closed, it stays open as if the pointer had just left it.
    void ResetOpenTimer();
    virtual void Open();
    virtual void Close();
    // Only an open drawer can be pinned.
    virtual void SetPinned(bool pinned);
    State GetState() const { return m_state; }
    bool IsPinned() const { return m_state == PINNED; }

    // --- Hint and skip: false while they recharge. The level's answer may be the end of this bar. ---

    virtual bool OnHintPressed();
    virtual bool OnSkipPressed();

    // The actions "gameplay_hint", "gameplay_skip" and "gameplay_lock".
    static void OnHintButton(PanelControl* button);
    static void OnSkipButton(PanelControl* button);
    static void OnLockButton(PanelControl* button);

protected:
    virtual PaneObject* CreatePane(const GameLevel& level);
    // Null without a panel, too.
    template <class T = PanelControl>
    T* FindInPane(const char* name) const
    {
        return m_pane ? m_pane->FindChild<T>(name) : nullptr;
    }
    // Its action finds this bar from now on.
    template <class T = PanelControl>
    T* TakeButton(const char* name)
    {
        T* button = FindInPane<T>(name);
        if (button)
            button->SetTagOwner(this);
        return button;
    }

    virtual void OnOpened() { Settle(OPEN); }
    virtual void OnClosed() { Settle(CLOSED); }
    virtual void Pin();
    virtual void Unpin();

    // Percent.
    virtual void SetHintProgress(int percent);
    virtual void SetSkipProgress(int percent);

    virtual void SaveState();
    virtual void RestoreState();

private:
    void BindDrawer();
    void FollowPointer(float time);
    // The pointer lies where it calls the drawer.
    bool IsPointerAtEdge() const;
    bool IsCalled() const;
    bool IsSentAway() const;
    bool IsHeldOpen() const;
    void CountDownToClose(float time);
    void Slide(State state, const std::string& animation, float progress);
    void OnDockAnimationEnd(TransformNode*);
    void Settle(State state);

    bool m_wide = false;
    ref<PaneObject> m_pane;
    ref<Model> m_inventoryPad;
    ref<PanelControl> m_hintButton;
    ref<PanelControl> m_skipButton;

    ref<PanelControl> m_dock;
    ref<PanelControl> m_openZone;
    ref<PanelControl> m_holdZone;
    ref<PanelControlCheckBox> m_lockButton;
    std::string m_openAnimation;
    std::string m_closeAnimation;
    float m_slideTime = 1;
    float m_holdTime = 1;

    State m_state = CLOSED;
    float m_hideCountdown = 0;
    // The countdown is that of ShowFor: the pointer holds it, but doesn't refill it.
    bool m_shownFor = false;
    // Only on a touch screen.
    std::unique_ptr<DrawerFinger> m_finger;
};
