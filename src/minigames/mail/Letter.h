#pragma once

#include "ui/PaneObject.h"

#include <string>

// An e-mail, and the window that shows it.
class Letter
{
public:
    std::string id;
    // Keys of localised texts.
    std::string from;
    std::string subject;
    std::string text;
    bool read = false;
    bool draft = false;
    bool sent = false;

    // Opens the window and marks the letter as read.
    void Open();
    // Null while the letter isn't open.
    PaneObject* GetPanel() const { return m_panel.Get(); }
    // If the letter is a draft, marks it as sent and updates its window. To update the list of letters, call
    // MailBox::Refresh.
    void Send();
    void Close();

private:
    void ShowWhetherSent() const;

    ref<PaneObject> m_panel;
};

// Shows the localised text with this key in the control with this name. `parent` is a letter's window, or the
// letter's row in the list.
void ShowMailText(const TransformNode& parent, const char* control, const std::string& key);
