/*
 * Lists the letters of an account in a window and opens one letter at a time in front of it. Show
 * creates the window and Refresh fills it. Sending or closing a letter calls Refresh again,
 * because the rows are built from the letters' flags and don't follow later changes. The owner is
 * told after each rebuild and after a letter was opened.
 */
#include "minigames/mail/MailBox.h"

#include "minigames/PanelData.h"
#include "minigames/mail/mgEMail.h"
#include "scene/ShowNode.h"
#include "ui/CloseAndReset.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControl.h"

#include <algorithm>

MailBox::MailBox(mgEMail& owner, std::string id, std::u16string loginName, std::u16string surname)
    : m_owner(owner), m_id(std::move(id)), m_loginName(std::move(loginName)), m_surname(std::move(surname))
{
}

Letter* MailBox::FindLetter(const std::string& id)
{
    // The returned pointer, which m_current may keep, stays valid when letters are added: a deque
    // doesn't move its elements when it grows at the end.
    const auto found = std::ranges::find(m_letters, id, &Letter::id);
    return found != m_letters.end() ? &*found : nullptr;
}

int MailBox::CountDrafts() const
{
    return static_cast<int>(std::ranges::count(m_letters, true, &Letter::draft));
}

int MailBox::CountRead() const
{
    return static_cast<int>(std::ranges::count(m_letters, true, &Letter::read));
}

int MailBox::CountUnread() const
{
    return static_cast<int>(m_letters.size()) - CountRead();
}

// --- The list ---

void MailBox::Show()
{
    CloseAndReset(m_panel);
    m_rows.clear();
    m_panel = PanelManager::Instance().AddPanel("Admission_EMail1_Mailbox");
    m_owner.GetGamePanel()->BlockWhileOpen(m_panel.Get());
    Refresh();
}

void MailBox::Refresh()
{
    if (!m_panel)
        return;
    // Empties m_rows before the new rows are added, because AddRow derives each row's name and
    // position from the size of m_rows.
    for (const ref<TransformNode>& row : std::exchange(m_rows, {})) {
        if (row)
            row->Release();
    }
    if (PanelControl* pattern = m_panel->FindChild<PanelControl>("letter")) {
        for (const Letter& letter : m_letters)
            AddRow(*pattern, letter);
    } else {
        ReportMistake(m_panel.Get(), "has no control letter: no letters are listed");
    }
    m_owner.OnMailboxShown(m_panel.Get());
}

void MailBox::AddRow(PanelControl& pattern, const Letter& letter)
{
    constexpr float rowHeight = 22;
    PanelControl* row = PanelManager::CloneControl(&pattern, true);
    row->SetName("letter_" + std::to_string(m_rows.size()));
    // The size is still the index of the new row, since the row is added to m_rows only
    // afterwards. With PosY 100, the third row lies at 100 + 22 * 2 = 144.
    row->SetPosition(
        {ReadFloat(&pattern, "PosX").value_or(0),
         ReadFloat(&pattern, "PosY").value_or(0) + rowHeight * static_cast<float>(m_rows.size())});
    m_rows.emplace_back(row);

    // The button's name carries the letter's id, which mgEMail::OnMailButton cuts out again to
    // open the letter.
    if (Model* button = row->FindChild<Model>("zone_letter"))
        button->SetName("btn_letter_" + letter.id);
    else
        ReportMistake(&pattern, "has no button zone_letter: no letter can be opened");
    ShowMailText(*row, "from", letter.from);
    ShowMailText(*row, "subject", letter.subject);
    // A draft is shown as a draft even if it was read. Once it is sent, it shows as read, together
    // with the separate mark "sent".
    const std::string_view state = letter.draft ? "draft" : letter.read ? "read" : "unread";
    for (const char* name : {"unread", "read", "draft"})
        ::Show(row->FindChild(name), name == state);
    ::Show(row->FindChild("sent"), letter.sent);
}

void MailBox::Close()
{
    DropCurrentLetter();
    CloseAndReset(m_panel);
}

// --- A letter ---

void MailBox::OpenLetter(const std::string& id)
{
    Letter* letter = FindLetter(id);
    if (!letter)
        return;
    // Only reached for a known id, so an unknown one leaves the open letter open.
    DropCurrentLetter();
    m_current = letter;
    letter->Open();
    // Block the list of letters behind the letter. If the list isn't open, because the player has skipped the
    // puzzle, block the puzzle's panel instead.
    (m_panel ? m_panel.Get() : m_owner.GetGamePanel())->BlockWhileOpen(letter->GetPanel());
    m_owner.OnLetterOpened(letter);
}

void MailBox::SendLetter()
{
    if (m_current)
        m_current->Send();
    Refresh();
}

void MailBox::CloseLetter()
{
    DropCurrentLetter();
    Refresh();
}

void MailBox::DropCurrentLetter()
{
    if (Letter* letter = std::exchange(m_current, nullptr))
        letter->Close();
}
