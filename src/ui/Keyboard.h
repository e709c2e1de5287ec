#pragma once

#include "core/Singleton.h"

#include <vector>

class PanelControl;
class PanelControlButton;

// Knows which controls the keys go to: the one with the focus, and the buttons that have shortcuts.
class Keyboard : public Singleton<Keyboard>
{
public:
    // The last that asked has the keys; when it lets go, they return to the one before it.
    void SetFocus(PanelControl* control);
    void ReleaseFocus(PanelControl* control);
    // True also while a control that has asked later has the keys.
    bool HasFocus(PanelControl* control) const;
    bool GetsKeys(const PanelControl* control) const { return !m_focus.empty() && m_focus.back() == control; }
    void AddShortcutButton(PanelControlButton* button);
    void RemoveShortcutButton(PanelControlButton* button);

    // Both are true when the key is the game's, since no control has the focus.
    bool OnKeyDown(int key);
    bool OnKeyUp(int key);
    void OnChar(char16_t character);
    // The press of this key has done something already: its release, which is when shortcuts act, is ignored.
    void UseUpKey(int key) { m_usedKey = key; }

    // Keys travel as one signed byte, as far as the game is concerned.
    static char AsCharacter(int key) { return static_cast<char>(static_cast<signed char>(key)); }

private:
    void DispatchShortcut(int key);

    std::vector<PanelControl*> m_focus;
    std::vector<PanelControlButton*> m_shortcutButtons;
    int m_usedKey = 0;
};
