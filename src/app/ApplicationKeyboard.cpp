/*
 * Decides who gets a key: the focused control, a shortcut button or the game. The last entry of
 * m_focus has the focus and gets key-downs and characters; the game gets keys only while that list
 * is empty. Both lists store plain pointers, so controls and buttons must be removed before they
 * are destroyed.
 */
#include "app/Application.h"
#include "ui/PaneObject.h"
#include "ui/controls/PanelControl.h"
#include "ui/controls/PanelControlButton.h"

#include <algorithm>

namespace {
// Keys travel as one signed byte, as far as the game is concerned.
char AsCharacter(int key)
{
    // For example, key 200 becomes -56 where char is signed.
    return static_cast<char>(static_cast<signed char>(key));
}
} // namespace

void Application::OnKeyDownMessage(int key)
{
    if (m_focus.empty())
        OnKeyDown(AsCharacter(key));
    else
        m_focus.back()->OnKey(key);
}

void Application::OnCharMessage(char16_t character)
{
    constexpr char16_t lastControlCode = 31;
    if (!m_focus.empty() && character > lastControlCode)
        m_focus.back()->OnChar(character);
}

void Application::OnKeyUpMessage(int key)
{
    if (key == m_usedKey) {
        // The release is swallowed only once, so the next release of the same key counts again.
        m_usedKey = 0;
        return;
    }
    DispatchShortcut(key);
    if (m_focus.empty())
        ForwardKeyUp(AsCharacter(key));
}

void Application::ForwardKeyUp(char key)
{
    OnKeyUp(key);
}

bool Application::DispatchShortcut(int key)
{
    // A copy, because a button's reaction can change m_shortcutButtons during the loop.
    std::vector<PanelControlButton*> buttons;
    std::ranges::copy_if(m_shortcutButtons, std::back_inserter(buttons),
                         [](const PanelControlButton* button) {
                             const PaneObject* pane = button->GetPane();
                             return pane && button->IsEnabled() && pane->IsActive();
                         });
    // The highest value is asked first, and equal values keep the order in which they were added.
    std::ranges::stable_sort(buttons, std::greater{}, &PanelControlButton::GetDescriptionSort);
    // The first that takes the key may destroy any of them.
    return std::ranges::any_of(
        buttons, [character = static_cast<char16_t>(AsCharacter(key))](PanelControlButton* button) {
            return button->OnChar(character);
        });
}

void Application::SetKeyboardFocus(PanelControl* control)
{
    // Moves a control that is already listed to the end: with A, B, focusing A gives B, A.
    // Releasing A then returns the focus to B.
    std::erase(m_focus, control);
    m_focus.push_back(control);
}

void Application::ReleaseKeyboardFocus(PanelControl* control)
{
    if (const auto found = std::ranges::find(m_focus, control); found != m_focus.end())
        m_focus.erase(found);
}

bool Application::HasKeyboardFocus(PanelControl* control) const
{
    return std::ranges::find(m_focus, control) != m_focus.end();
}

void Application::AddShortcutButton(PanelControlButton* button)
{
    if (std::ranges::find(m_shortcutButtons, button) == m_shortcutButtons.end())
        m_shortcutButtons.push_back(button);
}

void Application::RemoveShortcutButton(PanelControlButton* button)
{
    std::erase(m_shortcutButtons, button);
}
