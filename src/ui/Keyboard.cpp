#include "ui/Keyboard.h"

#include "platform/TextInput.h"
#include "ui/PaneObject.h"
#include "ui/controls/PanelControlButton.h"

#include <algorithm>

void Keyboard::SetFocus(PanelControl* control)
{
    std::erase(m_focus, control);
    m_focus.push_back(control);
    // Also for a control that has the keys already: the player may have sent the keyboard on his screen away.
    AskForText(true);
}

void Keyboard::ReleaseFocus(PanelControl* control)
{
    if (const auto found = std::ranges::find(m_focus, control); found != m_focus.end())
        m_focus.erase(found);
    if (m_focus.empty())
        AskForText(false);
}

bool Keyboard::HasFocus(PanelControl* control) const
{
    return std::ranges::find(m_focus, control) != m_focus.end();
}

void Keyboard::AddShortcutButton(PanelControlButton* button)
{
    if (std::ranges::find(m_shortcutButtons, button) == m_shortcutButtons.end())
        m_shortcutButtons.push_back(button);
}

void Keyboard::RemoveShortcutButton(PanelControlButton* button)
{
    std::erase(m_shortcutButtons, button);
}

bool Keyboard::OnKeyDown(int key)
{
    if (m_focus.empty())
        return true;
    m_focus.back()->OnKey(key);
    return false;
}

bool Keyboard::OnKeyUp(int key)
{
    if (key == m_usedKey) {
        m_usedKey = 0;
        return false;
    }
    DispatchShortcut(key);
    return m_focus.empty();
}

void Keyboard::OnChar(char16_t character)
{
    constexpr char16_t lastControlCode = 31;
    if (!m_focus.empty() && character > lastControlCode)
        m_focus.back()->OnChar(character);
}

void Keyboard::DispatchShortcut(int key)
{
    // The newest first: whatever lies open in a panel goes before that panel does. Also one that has only
    // just opened: its keys would else act on what lies behind it.
    std::vector<PanelControlButton*> buttons;
    std::copy_if(m_shortcutButtons.rbegin(), m_shortcutButtons.rend(), std::back_inserter(buttons),
                 [](const PanelControlButton* button) {
                     const PaneObject* pane = button->GetPane();
                     return pane && button->IsEnabled() && !pane->IsBlocked();
                 });
    std::ranges::stable_sort(buttons, std::greater{}, &PanelControlButton::GetDescriptionSort);
    // The first that takes the key may destroy any of them.
    for (PanelControlButton* button : buttons)
        if (button->OnChar(static_cast<char16_t>(AsCharacter(key))))
            return;
}
