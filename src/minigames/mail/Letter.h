#pragma once

#include "ui/PaneObject.h"

#include <string>

// An e-mail, and the window in which it is read.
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

    // The letter counts as read from then on.
    void Open();
    // Null while it is not open.
    PaneObject* GetPanel() const { return m_panel.Get(); }
    // The letter is no draft from then on, and its window and its row say that it went.
    void Send();
    void Close();

private:
    void ShowWhetherSent() const;

    ref<PaneObject> m_panel;
};

// In a letter's window or in its row: gives a control the localised text of that key.
void ShowMailText(const TransformNode& parent, const char* control, const std::string& key);
