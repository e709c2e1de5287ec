#pragma once

#include "core/ref.h"
#include "shell/bar/DrawerFinger.h"
#include "ui/PaneObject.h"
#include "ui/controls/PanelControlCheckBox.h"

#include <memory>
#include <string>

class GameLevel;

// The bar below a scene or puzzle. Its buttons for hint and skip show how far they have recharged, and pass
// clicks to the current level. In the wide layout, the player's items are in a drawer, which opens when the
// pointer comes near. The player can pin the drawer, so that it stays open.
//
// The bar doesn't own its panel. The panel may be destroyed before the bar, and the next level's bar may use
// the same panel.
class advGamePlayMenu : public ref_object
{
public:
    // The states of the drawer. Don't change the numbers: they are stored in the player's profile.
    enum State { CLOSED = 0, OPENING = 1, CLOSING = 2, OPEN = 3, PINNED = 4 };

    // --- The panel ---

    // Takes over the DrawerFinger of `before`, the previous level's bar. If the old drawer would have stayed
    // open until the next tap, the new drawer does the same. Call this before Init.
    void InheritFingerState(advGamePlayMenu& before) { m_finger = std::move(before.m_finger); }
    // Opens the panel for the level's bar (see GameLevel::GetGameplayPanelName), and passes it to Bind.
    virtual void Init(GameLevel* level);
    // Uses this panel instead of the current one. With null, the bar has no panel.
    virtual void Bind(PaneObject* pane);
    PaneObject* GetPane() const { return m_pane.Get(); }
    bool IsWidescreen() const { return m_wide; }
    // True if the bar's panel for the current level is open. `wideVariant` selects the panel of the wide
    // layout.
    bool IsGameplayPanelOpen(bool wideVariant) const; // nothing calls it
    // Shows or hides the drawer, not the rest of the bar.
    void SetVisible(bool visible);

    virtual void Update(float time);

    // --- The drawer. In the narrow layout, it never moves and counts as closed. ---

    // Opens the drawer, and keeps it open for this many more seconds, wherever the pointer is. If `seconds`
    // is infinity, the drawer stays open until ResetOpenTimer, and no tap closes it.
    void ShowFor(float seconds);
    // Restarts the countdown to closing. A drawer that is closing opens again, a closed one stays closed.
    void ResetOpenTimer();
    virtual void Open();
    virtual void Close();
    // Only an open drawer can be pinned.
    virtual void SetPinned(bool pinned);
    State GetState() const { return m_state; }
    bool IsPinned() const { return m_state == PINNED; }

    // --- Hint and skip ---

    // OnHintPressed asks the current level for a hint, and OnSkipPressed asks it to skip the puzzle. Both
    // return false while the hint or the skip is recharging. The level may destroy this bar during the call.
    virtual bool OnHintPressed();
    virtual bool OnSkipPressed();

    // The buttons' actions "gameplay_hint", "gameplay_skip" and "gameplay_lock".
    static void OnHintButton(PanelControl* button);
    static void OnSkipButton(PanelControl* button);
    static void OnLockButton(PanelControl* button);

protected:
    virtual PaneObject* CreatePane(const GameLevel& level);
    // Null if the panel has no such control, or if the bar has no panel.
    template <class T = PanelControl>
    T* FindInPane(const char* name) const
    {
        return m_pane ? m_pane->FindChild<T>(name) : nullptr;
    }
    // Finds a button and links it to this bar, so that the button's action can find the bar.
    template <class T = PanelControl>
    T* LinkButton(const char* name)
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

    // Shows how far the hint or the skip has recharged.
    virtual void SetHintProgress(int percent);
    virtual void SetSkipProgress(int percent);

    virtual void SaveState();
    virtual void RestoreState();

private:
    void BindDrawer();
    void FollowPointer(float time);
    // True if the pointer is in the area that opens the drawer.
    bool IsPointerAtEdge() const;
    bool IsOpeningRequested() const;
    bool IsClosingRequested() const;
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
    // True while the countdown of ShowFor runs. A pointer near the drawer pauses this countdown, but doesn't
    // restart it.
    bool m_shownFor = false;
    // Null without a touch screen.
    std::unique_ptr<DrawerFinger> m_finger;
};
