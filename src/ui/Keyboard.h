#pragma once

#include "core/Singleton.h"

#include <vector>

class PanelControl;
class PanelControlButton;

// Passes keys to the control that has the focus, and to the buttons that have shortcuts.
class Keyboard : public Singleton<Keyboard>
{
public:
    // Makes a control receive the keys. ReleaseFocus gives them back to the control that received them
    // before.
    void SetFocus(PanelControl* control);
    void ReleaseFocus(PanelControl* control);
    // True from SetFocus to ReleaseFocus, even after SetFocus has given the keys to another control.
    bool HasFocus(PanelControl* control) const;
    bool GetsKeys(const PanelControl* control) const { return !m_focus.empty() && m_focus.back() == control; }
    void AddShortcutButton(PanelControlButton* button);
    void RemoveShortcutButton(PanelControlButton* button);

    // Passes a key to the controls. True if the game can also use the key, because no control has the focus.
    // OnKeyUp also returns false for a key that was passed to IgnoreNextRelease.
    bool OnKeyDown(int key);
    bool OnKeyUp(int key);
    void OnChar(char16_t character);
    // Ignores the next release of this key. Call this if the press of the key already had an effect.
    // Otherwise, the release could also trigger a shortcut.
    void IgnoreNextRelease(int key) { m_ignoredKey = key; }

    // Converts a key code to a signed byte, as Application::OnKeyDown and OnKeyUp need it.
    static char AsCharacter(int key) { return static_cast<char>(static_cast<signed char>(key)); }

private:
    void DispatchShortcut(int key);

    std::vector<PanelControl*> m_focus;
    std::vector<PanelControlButton*> m_shortcutButtons;
    int m_ignoredKey = 0;
};
