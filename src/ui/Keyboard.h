#pragma once

#include "core/Singleton.h"

#include <vector>

class PanelControl;
class PanelControlButton;

// Passes keys to the control that has the focus, and to the buttons that have shortcuts.
class Keyboard : public Singleton<Keyboard>
{
public:
    // The control that called SetFocus last gets the keys. When it releases the focus, the previous control
    // gets them again.
    void SetFocus(PanelControl* control);
    void ReleaseFocus(PanelControl* control);
    // Also true while another control, which called SetFocus later, gets the keys.
    bool HasFocus(PanelControl* control) const;
    bool GetsKeys(const PanelControl* control) const { return !m_focus.empty() && m_focus.back() == control; }
    void AddShortcutButton(PanelControlButton* button);
    void RemoveShortcutButton(PanelControlButton* button);

    // Pass a key to the controls. Return true if the game can also use the key, because no control has the
    // focus. OnKeyUp also returns false for a key that was passed to IgnoreNextRelease.
    bool OnKeyDown(int key);
    bool OnKeyUp(int key);
    void OnChar(char16_t character);
    // Ignores the next release of this key. Call it if the press already had an effect, because shortcuts act
    // on release.
    void IgnoreNextRelease(int key) { m_ignoredKey = key; }

    // Converts a key code to the signed byte that the game uses for keys.
    static char AsCharacter(int key) { return static_cast<char>(static_cast<signed char>(key)); }

private:
    void DispatchShortcut(int key);

    std::vector<PanelControl*> m_focus;
    std::vector<PanelControlButton*> m_shortcutButtons;
    int m_ignoredKey = 0;
};
