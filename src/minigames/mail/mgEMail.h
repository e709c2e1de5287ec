#pragma once

#include "minigames/mail/MailBox.h"
#include "minigames/mgBase.h"

// An e-mail program. A player who enters the name and surname of an account can read its letters. The derived
// class adds the accounts and the letters, and decides what happens when a letter is opened. The profile
// doesn't store which letters were read or sent.
class mgEMail : public mgBase
{
public:
    // The button action "email_minigame". If the current level is a puzzle of this class, calls its
    // OnMailButton.
    static void OnAction(PanelControl* control);
    // Runs the command for the button's name, such as "btn_send".
    virtual void OnMailButton(PanelControl* control);

    // Null for an unknown id.
    MailBox* FindMailbox(const std::string& id);
    MailBox* GetCurrentMailbox() const { return m_current; }

protected:
    // --- Opening ---

    void InitBoard() override;
    void AddMailbox(const std::string& id, const std::u16string& loginName, const std::u16string& surname);
    // `from`, `subject` and `text` are keys of localised texts.
    void AddLetter(const std::string& mailbox, const std::string& id, const std::string& from,
                   const std::string& subject, const std::string& text, bool read, bool draft);

    // --- Logging in ---

    virtual void TryLogin();
    // Selects the account with the name and surname that the player has entered. If there is no such account,
    // selects none and returns false.
    virtual bool Login();
    // Selects the account, and closes the windows of the previous account. Doesn't open a window. Null logs
    // out.
    void SetCurrentMailbox(MailBox* mailbox);
    virtual void OpenMailbox();
    virtual void OnLoginFailed() {}
    virtual void OnLoginCancelled() {}

    // --- Reading ---

    friend class MailBox;
    // Called after the list of letters was built or updated.
    virtual void OnMailboxShown(PaneObject* /*panel*/) {}
    virtual void OnLetterOpened(Letter* /*letter*/) {}

    void OnClose() override;

private:
    std::u16string GetTyped(const char* editBox) const;

    std::deque<MailBox> m_mailboxes;
    MailBox* m_current = nullptr;
};
