#include "ui/controls/PanelControlEditBox.h"

#include "input/Mouse.h"
#include "scene/sprites/SpriteText.h"
#include "scene/sprites/TextEdit.h"
#include "text/EscapeTags.h"
#include "ui/Keyboard.h"
#include "ui/PaneObject.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControlButton.h"

#include <algorithm>

namespace {
enum Key {
    KEY_BACKSPACE = 8,
    KEY_TAB = 9,
    KEY_ENTER = 13,
    KEY_ESCAPE = 27,
    KEY_END = 35,
    KEY_HOME = 36,
    KEY_LEFT = 37,
    KEY_RIGHT = 39,
    KEY_DELETE = 46,
};
}

PanelControlEditBox* PanelControlEditBox::Create(TransformNode* parent,
                                                 std::shared_ptr<const CONTROL_DESCRIPTOR> description)
{
    return Place(new PanelControlEditBox(std::move(description)), parent);
}

PanelControlEditBox::PanelControlEditBox(std::shared_ptr<const CONTROL_DESCRIPTOR> description)
    : PanelControl(std::move(description))
{
    Keyboard::Instance().SetFocus(this);
}

PanelControlEditBox::~PanelControlEditBox()
{
    if (Keyboard::IsAlive())
        Keyboard::Instance().ReleaseFocus(this);
}

TransformNode* PanelControlEditBox::Clone()
{
    return SetUpCopy(Create(GetParent(), m_description));
}

const EDITOR_DESCRIPTOR& PanelControlEditBox::GetEditor() const
{
    static const EDITOR_DESCRIPTOR defaults;
    const auto* editor = dynamic_cast<const EDITOR_DESCRIPTOR*>(m_description.get());
    return editor ? *editor : defaults;
}

bool PanelControlEditBox::Setup()
{
    const bool done = PanelControl::Setup();
    m_caret = new TextEdit(GetTextSprite());
    Refresh();
    return done;
}

bool PanelControlEditBox::UpdateInput()
{
    Keyboard& keyboard = Keyboard::Instance();
    const Mouse& mouse = Mouse::Instance();
    const int touch = IsVisible() && IsEnabled() ? mouse.GetTouchOnModel(this) : -1;
    if (touch >= 0 && !mouse.IsTouchCaptured(touch) && mouse.WentUp(touch))
        keyboard.SetFocus(this);
    if (m_caret)
        m_caret->SetActive(keyboard.GetsKeys(this));
    return true;
}

bool PanelControlEditBox::TakesKeys() const
{
    const PaneObject* panel = GetPane();
    return !panel || !panel->IsBlocked();
}

bool PanelControlEditBox::OnChar(char16_t character)
{
    if (!TakesKeys() || !PanelManager::Instance().IsAlphabetChar(character))
        return false;
    const std::size_t length = m_replaceOnInput ? 0 : m_before.size() + m_after.size();
    if (length >= static_cast<std::size_t>(std::max(GetEditor().maxLength, 0)))
        return false;
    if (m_replaceOnInput)
        Clear();
    m_before += character;
    Refresh();
    return true;
}

void PanelControlEditBox::OnKey(int key)
{
    if (!TakesKeys())
        return;
    switch (key) {
    case KEY_TAB:
        PassFocusOn();
        return;
    case KEY_ENTER:
        PressButton(GetEditor().okButton, key);
        return;
    case KEY_ESCAPE:
        PressButton(GetEditor().cancelButton, key);
        return;
    case KEY_BACKSPACE:
        if (m_replaceOnInput)
            Clear();
        else if (!m_before.empty())
            m_before.pop_back();
        break;
    case KEY_DELETE:
        if (m_replaceOnInput)
            Clear();
        else if (!m_after.empty())
            m_after.erase(0, 1);
        break;
    case KEY_END:
        m_before += m_after;
        m_after.clear();
        break;
    case KEY_HOME:
        m_after.insert(0, m_before);
        m_before.clear();
        break;
    case KEY_LEFT:
        if (!m_before.empty()) {
            m_after.insert(0, 1, m_before.back());
            m_before.pop_back();
        }
        break;
    case KEY_RIGHT:
        if (!m_after.empty()) {
            m_before += m_after.front();
            m_after.erase(0, 1);
        }
        break;
    default:
        return;
    }
    // After these keys, the next character is added to the text instead of replacing it.
    m_replaceOnInput = false;
    Refresh();
}

void PanelControlEditBox::SetText(const std::u16string& text)
{
    m_before = text;
    m_after.clear();
    Refresh();
    if (PanelControlButton* button = FindButton(GetEditor().okButton))
        button->SetEnabled(!text.empty());
}

void PanelControlEditBox::SetTextSelected(const std::u16string& text)
{
    m_replaceOnInput = true;
    SetText(text);
}

void PanelControlEditBox::Clear()
{
    m_before.clear();
    m_after.clear();
    m_replaceOnInput = false;
    Refresh();
}

// Passes the focus to the next edit box of the panel, or from the last box to the first.
void PanelControlEditBox::PassFocusOn()
{
    if (!GetPane())
        return;
    const auto boxes = GetPane()->FindChildren<PanelControlEditBox>("*");
    const auto own = static_cast<std::size_t>(std::ranges::find(boxes, this) - boxes.begin());
    for (std::size_t step = 1; step < boxes.size(); ++step) {
        PanelControlEditBox* box = boxes[(own + step) % boxes.size()];
        if (box->IsVisible() && box->IsEnabled())
            return Keyboard::Instance().SetFocus(box);
    }
}

PanelControlButton* PanelControlEditBox::FindButton(const std::string& name) const
{
    const PaneObject* panel = name.empty() ? nullptr : GetPane();
    return panel ? panel->FindChild<PanelControlButton>(name.c_str()) : nullptr;
}

// Presses the button, if it exists and is enabled. Call this function last, because the button may destroy
// the panel.
void PanelControlEditBox::PressButton(const std::string& name, int key)
{
    PanelControlButton* button = FindButton(name);
    if (!button || !button->IsEnabled())
        return;
    // Ignore the release of the key. Otherwise, the release could press this button again, or a button in the
    // panel behind.
    Keyboard::Instance().IgnoreNextRelease(key);
    button->Press();
}

void PanelControlEditBox::Refresh()
{
    const std::u16string text = GetText();
    SetTextW(EscapeTags(text) + static_cast<char16_t>(GetEditor().cursor & 0xFF));
    if (m_caret) {
        m_caret->SetCursor(static_cast<int>(m_before.size()));
        m_caret->SetSelected(m_replaceOnInput);
    }
    if (PanelControlButton* button = FindButton(GetEditor().okButton))
        button->SetEnabled(text.find_first_not_of(u' ') != std::u16string::npos);
}
