#pragma once

#include "ui/controls/PanelControl.h"

#include <string>

class PanelControlButton;
class TextEdit;

// A text field in which the player can type one line.
class PanelControlEditBox : public PanelControl
{
public:
    static PanelControlEditBox* Create(TransformNode* parent,
                                       std::shared_ptr<const CONTROL_DESCRIPTOR> description);
    TransformNode* Clone() override;

    bool Setup() override;
    bool UpdateInput() override;
    // Inserts the character at the caret. False if the character isn't allowed (see
    // PanelManager::IsAlphabetChar), if the text has its maximum length, or if the panel takes no keys.
    bool OnChar(char16_t character) override;
    void OnKey(int key) override;

    std::u16string GetText() const { return m_before + m_after; }
    using PanelControl::SetText;
    void SetText(const std::u16string& text);
    // Like SetText, but also selects the text: the next character that the player types replaces it.
    void SetTextSelected(const std::u16string& text);
    void Clear();

private:
    explicit PanelControlEditBox(std::shared_ptr<const CONTROL_DESCRIPTOR> description);
    ~PanelControlEditBox() override;

    const EDITOR_DESCRIPTOR& GetEditor() const;
    bool TakesKeys() const;
    void PassFocusOn();
    PanelControlButton* FindButton(const std::string& name) const;
    void PressButton(const std::string& name, int key);
    void Refresh();

    std::u16string m_before;
    std::u16string m_after;
    // Owned by the text sprite.
    TextEdit* m_caret = nullptr;
    bool m_replaceOnInput = false;
};
