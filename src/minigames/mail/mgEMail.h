#pragma once

#include "minigames/mail/MailBox.h"
#include "minigames/mgBase.h"

// An e-mail program: whoever types the name and surname of an account reads its letters. The derived puzzle
// adds these and says what comes of reading them. Nothing is saved.
class mgEMail : public mgBase
{
public:
    // The action "email_minigame": OnMailButton of the current level, when that is such a puzzle.
    static void OnAction(PanelControl* control);
    // Acts by the button's name.
    virtual void OnMailButton(PanelControl* control);

    // Null for none.
    MailBox* FindMailbox(const std::string& id);
    MailBox* GetCurrentMailbox() const { return m_current; }

protected:
    // --- Opening ---

    void InitBoard() override;
    void AddMailbox(const std::string& id, const std::u16string& loginName, const std::u16string& surname);
    // From, subject and text are keys of localised texts.
    void AddLetter(const std::string& mailbox, const std::string& id, const std::string& from,
                   const std::string& subject, const std::string& text, bool read, bool draft);

    // --- Logging in ---

    virtual void TryLogin();
    // Makes the account that is typed in the current one, or none.
    virtual bool Login();
    // Closes the windows of the one before, and opens none. Null logs out.
    void SetCurrentMailbox(MailBox* mailbox);
    virtual void OpenMailbox();
    virtual void OnLoginFailed() {}
    virtual void OnLoginCancelled() {}

    // --- Reading ---

    friend class MailBox;
    // Whenever the list has been made anew.
    virtual void OnMailboxShown(PaneObject* /*panel*/) {}
    virtual void OnLetterOpened(Letter* /*letter*/) {}

    void OnClose() override;

private:
    std::u16string GetTyped(const char* editBox) const;

    std::deque<MailBox> m_mailboxes;
    MailBox* m_current = nullptr;
};
