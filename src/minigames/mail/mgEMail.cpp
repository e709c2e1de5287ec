/*
 * Checks the login and passes button presses on to the account that is logged in. A press arrives
 * in OnAction, which finds the open puzzle, and OnMailButton chooses the command by the button's
 * name. TryLogin then either opens the list of letters or reports the failure. Each change of
 * account goes through SetCurrentMailbox, so the windows of the previous account don't stay open.
 */
#include "minigames/mail/mgEMail.h"

#include "game/GameManager.h"
#include "ui/controls/PanelControlEditBox.h"

#include <algorithm>

namespace {
constexpr const char* NAME_BOX = "editbox_name";
constexpr const char* SURNAME_BOX = "editbox_surname";
} // namespace

// --- Opening and closing ---

void mgEMail::InitBoard()
{
    RequireNode(NAME_BOX);
    RequireNode(SURNAME_BOX);
}

void mgEMail::AddMailbox(const std::string& id, const std::u16string& loginName,
                         const std::u16string& surname)
{
    // The accounts are in a deque, so m_current stays valid when another one is added.
    m_mailboxes.emplace_back(*this, id, loginName, surname);
}

void mgEMail::AddLetter(const std::string& mailbox, const std::string& id, const std::string& from,
                        const std::string& subject, const std::string& text, bool read, bool draft)
{
    Letter letter;
    letter.id = id;
    letter.from = from;
    letter.subject = subject;
    letter.text = text;
    letter.read = read;
    letter.draft = draft;
    // Add the account before its letters: a letter for an unknown account is dropped without a
    // message.
    if (MailBox* found = FindMailbox(mailbox))
        found->AddLetter(std::move(letter));
}

MailBox* mgEMail::FindMailbox(const std::string& id)
{
    const auto found = std::ranges::find(m_mailboxes, id, &MailBox::GetId);
    return found != m_mailboxes.end() ? &*found : nullptr;
}

void mgEMail::OnClose()
{
    SetCurrentMailbox(nullptr);
    mgBase::OnClose();
}

// --- Buttons ---

void mgEMail::OnAction(PanelControl* control)
{
    auto* puzzle = dynamic_cast<mgEMail*>(GameManager::Current()->GetOpenLevel());
    if (puzzle && control)
        puzzle->OnMailButton(control);
}

void mgEMail::OnMailButton(PanelControl* control)
{
    // The rest of the name is the letter's id: "btn_letter_7" opens the letter "7".
    constexpr std::string_view letterButton = "btn_letter_";
    const std::string name = control->GetName();
    // The login buttons come first because they must work while no account is selected. The
    // commands after the check of m_current need one.
    if (name == "btn_ok")
        TryLogin();
    else if (name == "btn_cancel")
        OnLoginCancelled();
    else if (!m_current)
        return;
    else if (name == "btn_close")
        m_current->CloseLetter();
    else if (name == "btn_send")
        m_current->SendLetter();
    else if (name == "btn_logout")
        SetCurrentMailbox(nullptr);
    else if (name.starts_with(letterButton))
        m_current->OpenLetter(name.substr(letterButton.size()));
}

// --- Logging in ---

void mgEMail::TryLogin()
{
    if (Login())
        OpenMailbox();
    else
        OnLoginFailed();
}

bool mgEMail::Login()
{
    const auto found = std::ranges::find_if(m_mailboxes, [this](const MailBox& mailbox) {
        return mailbox.GetLoginName() == GetTyped(NAME_BOX) && mailbox.GetSurname() == GetTyped(SURNAME_BOX);
    });
    // A failed login passes null, which also logs out the account that was selected before.
    SetCurrentMailbox(found != m_mailboxes.end() ? &*found : nullptr);
    return m_current != nullptr;
}

std::u16string mgEMail::GetTyped(const char* editBox) const
{
    const auto* box = dynamic_cast<const PanelControlEditBox*>(FindNode(editBox));
    return box ? box->GetText() : u"";
}

void mgEMail::SetCurrentMailbox(MailBox* mailbox)
{
    // If the same account is selected again, its windows close too, but it stays selected.
    if (MailBox* before = std::exchange(m_current, mailbox))
        before->Close();
}

void mgEMail::OpenMailbox()
{
    if (m_current)
        m_current->Show();
}
