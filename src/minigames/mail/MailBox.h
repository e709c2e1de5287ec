#pragma once

#include "minigames/mail/Letter.h"

#include <deque>
#include <vector>

class PanelControl;
class mgEMail;

// An e-mail account with its letters, and the window that lists them.
class MailBox
{
public:
    MailBox(mgEMail& owner, std::string id, std::u16string loginName, std::u16string surname);

    const std::string& GetId() const { return m_id; }
    const std::u16string& GetLoginName() const { return m_loginName; }
    const std::u16string& GetSurname() const { return m_surname; }

    void AddLetter(Letter letter) { m_letters.push_back(std::move(letter)); }
    // Null for an unknown id.
    Letter* FindLetter(const std::string& id);
    // CountRead and CountUnread also include drafts.
    int CountDrafts() const;
    int CountRead() const;
    int CountUnread() const;

    // --- The list ---

    void Show();
    // Null while the list isn't shown.
    PaneObject* GetPanel() const { return m_panel.Get(); }
    void Refresh();
    // Closes the list and the open letter.
    void Close();

    // --- The open letter ---

    void OpenLetter(const std::string& id);
    // Null while no letter is open.
    Letter* GetCurrentLetter() const { return m_current; }
    void SendLetter();
    void CloseLetter();

private:
    void AddRow(PanelControl& pattern, const Letter& letter);
    void DropCurrentLetter();

    mgEMail& m_owner;
    std::string m_id;
    std::u16string m_loginName;
    std::u16string m_surname;
    std::deque<Letter> m_letters;
    Letter* m_current = nullptr;
    ref<PaneObject> m_panel;
    std::vector<ref<TransformNode>> m_rows;
};
