#include "ui/Keyboard.h"

#include "platform/TextInput.h"
#include "ui/PaneObject.h"
#include "ui/controls/PanelControlButton.h"

#include <algorithm>

void Keyboard::SetFocus(PanelControl* control)
{
    std::erase(m_focus, control);
    m_focus.push_back(control);
    // Start the text input even if the control already has the focus: the player may have closed the
    // on-screen keyboard.
    SetTextInput(true);
}

void Keyboard::ReleaseFocus(PanelControl* control)
{
    if (const auto found = std::ranges::find(m_focus, control); found != m_focus.end())
        m_focus.erase(found);
    if (m_focus.empty())
        SetTextInput(false);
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
    if (key == m_ignoredKey) {
        m_ignoredKey = 0;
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
    // Buttons with a higher sort value take precedence, then newer buttons. So Escape, for example, closes a
    // window inside a panel before the panel itself. Check IsBlocked instead of IsActive: if a panel has just
    // opened, the key must not act on the panel behind it.
    std::vector<PanelControlButton*> buttons;
    std::copy_if(m_shortcutButtons.rbegin(), m_shortcutButtons.rend(), std::back_inserter(buttons),
                 [](const PanelControlButton* button) {
                     const PaneObject* pane = button->GetPane();
                     return pane && button->IsEnabled() && !pane->IsBlocked();
                 });
    std::ranges::stable_sort(buttons, std::greater{}, &PanelControlButton::GetDescriptionSort);
    // Stop at the first button that uses the key, because its action may destroy the others.
    for (PanelControlButton* button : buttons)
        if (button->OnChar(static_cast<char16_t>(AsCharacter(key))))
            return;
}
