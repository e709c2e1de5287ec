#include "core/RunSettings.h"
#include "game/CheatNames.h"
#include "minigames/mail/mgEMail.h"
#include "puzzles/FramedPuzzle.h"
#include "puzzles/admissions/AdmissionsShared.h"
#include "shell/diary/krDiary.h"
#include "ui/CloseAndReset.h"
#include "ui/Keyboard.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControlEditBox.h"

namespace {
constexpr PuzzleFlag FLOPPY_IN = {PuzzleFlag::Chapter, "Admissions_floppy_insert"};
// Set once the player has found the photograph that shows the names of the doctor and his son.
constexpr PuzzleFlag PHOTOGRAPH_READ = {PuzzleFlag::Chapter, "admissions_clues15_activ"};

const PuzzleTable TABLE = {
    .kind = PuzzleTable::Computer,
    .squashed = false,
    .exitInReplay = true,
    .returnTo = "Computer_Monitor",
};

// The first name and the surname of each account. The player enters both to log in.
constexpr const char* ACCOUNTS[] = {"Owain_Harrow", "Bartholomew_Crane", "Anselm_Pembury", "Ferdinand_Lowry",
                                    "Olaf_Crane",   "Leopold_Finch",     "Gregory_Lowry",  "Roald_Ashcombe",
                                    "Osvald_Crane", "Olaf_Tanner",       "Elric_Hayes",    "Anselm_Quill",
                                    "Owain_Dunlop"};

enum LetterState { Unread, Read, Draft };
struct LetterRow {
    const char* id;
    const char* account;
    // The numbers in the keys of the texts: "ID_Email_Letter<from>_From" and
    // "ID_Email_Letter<subject>_Subject".
    int from;
    int subject;
    const char* text;
    LetterState state;
};
constexpr LetterRow LETTERS[] = {
    {"Letter1", "Owain_Harrow", 7, 4, "ID_Clue_Act3_14_2", Unread},
    {"Letter2", "Bartholomew_Crane", 2, 1, "ID_Clue_Act3_11_2", Unread},
    {"Letter3", "Bartholomew_Crane", 3, 1, "ID_Email_Letter1_Text", Read},
    {"Letter4", "Olaf_Crane", 5, 14, "ID_Fact_Act3_09_Text01", Draft},
    {"Letter5", "Olaf_Crane", 5, 14, "ID_Fact_Act3_10_Text01", Draft},
    {"Letter6", "Olaf_Crane", 5, 14, "ID_Fact_Act3_11_Text01", Draft},
    {"Letter7", "Olaf_Crane", 8, 5, "ID_Email_Letter2_Text", Read},
    {"Letter8", "Leopold_Finch", 9, 6, "ID_Email_Letter3_Text", Read},
    {"Letter9", "Ferdinand_Lowry", 1, 3, "ID_Email_Letter4_Text", Read},
    {"Letter10", "Owain_Harrow", 1, 4, "ID_Email_Letter5_Text", Read},
    {"Letter11", "Olaf_Crane", 1, 5, "ID_Email_Letter5_Text", Read},
    {"Letter12", "Gregory_Lowry", 1, 7, "ID_Email_Letter5_Text", Read},
    {"Letter13", "Roald_Ashcombe", 1, 8, "ID_Email_Letter5_Text", Read},
    {"Letter14", "Osvald_Crane", 1, 9, "ID_Email_Letter5_Text", Read},
    {"Letter15", "Olaf_Tanner", 1, 10, "ID_Email_Letter5_Text", Read},
    {"Letter16", "Elric_Hayes", 1, 11, "ID_Email_Letter5_Text", Read},
    {"Letter17", "Anselm_Quill", 1, 12, "ID_Email_Letter5_Text", Read},
    {"Letter18", "Owain_Dunlop", 1, 13, "ID_Email_Letter5_Text", Read},
    {"Letter19", "Owain_Harrow", 13, 4, "ID_Email_Letter6_Text", Read},
    {"Letter20", "Anselm_Quill", 13, 12, "ID_Email_Letter6_Text", Read},
    {"Letter21", "Gregory_Lowry", 13, 7, "ID_Email_Letter6_Text", Read},
    {"Letter22", "Roald_Ashcombe", 13, 8, "ID_Email_Letter6_Text", Read},
    {"Letter23", "Osvald_Crane", 13, 9, "ID_Email_Letter6_Text", Read},
    {"Letter24", "Elric_Hayes", 12, 11, "ID_Email_Letter7_Text", Read},
    {"Letter25", "Olaf_Tanner", 12, 10, "ID_Email_Letter7_Text", Read},
    {"Letter26", "Anselm_Pembury", 3, 2, "ID_Email_Letter8_Text", Read},
    // Personal letters, without which these accounts would contain only circulars.
    {"Letter27", "Gregory_Lowry", 14, 15, "ID_Email_Letter9_Text", Read},
    {"Letter28", "Roald_Ashcombe", 1, 16, "ID_Email_Letter10_Text", Read},
    {"Letter29", "Osvald_Crane", 12, 17, "ID_Email_Letter11_Text", Read},
    {"Letter30", "Anselm_Quill", 1, 18, "ID_Email_Letter12_Text", Read},
    {"Letter31", "Owain_Dunlop", 14, 19, "ID_Email_Letter13_Text", Read},
    {"Letter32", "Olaf_Tanner", 14, 20, "ID_Email_Letter14_Text", Read},
    {"Letter33", "Elric_Hayes", 3, 21, "ID_Email_Letter15_Text", Read},
};

// A page of the diary. The scenes set the flag when the player gets this page.
struct Clue {
    int page;
    PuzzleFlag found;
};
// A letter that the story needs. When the player opens the letter, the two clues that it answers are removed
// from the diary, and the clue on `page` is added.
struct KeyLetter {
    const char* id;
    const char* account;
    PuzzleFlag read;
    Clue answeredClues[2];
    int page;
};
constexpr KeyLetter KEY_LETTERS[] = {
    {.id = "Letter1",
     .account = "Owain_Harrow",
     .read = HARROW_LETTER_READ,
     .answeredClues = {{9, {PuzzleFlag::Chapter, "admissions_clues9_activ"}},
                       {12, {PuzzleFlag::Chapter, "admissions_clues12_activ"}}},
     .page = 14},
    {.id = "Letter2",
     .account = "Bartholomew_Crane",
     .read = {PuzzleFlag::Chapter, "Email_Bartholomew_Crane_Read"},
     .answeredClues = {{10, {PuzzleFlag::Chapter, "admissions_clues10_activ"}}, {15, PHOTOGRAPH_READ}},
     .page = 11},
};

// The drafts, and the number of the fact that each draft adds to the diary.
constexpr std::pair<const char*, int> FACTS[] = {{"Letter4", 9}, {"Letter5", 10}, {"Letter6", 11}};

// The mail program of the hospital's staff. The player can't win this puzzle: they read the letters that they
// can open, and leave.
class mgAdmissions_EMail1 : public FramedPuzzle<mgEMail>
{
public:
    mgAdmissions_EMail1() : FramedPuzzle(TABLE) {}

    void OnMailButton(PanelControl* control) override
    {
        FramedPuzzle::OnMailButton(control);
        LogOutIfNothingIsOpen();
    }

    // Each click on the exit closes one window. If the player isn't logged in, the click leaves the puzzle.
    bool OnZoneClick(Model* zone, int) override
    {
        if (!PuzzleNavigation::IsExit(zone))
            return false;
        MailBox* mailbox = GetCurrentMailbox();
        if (!mailbox)
            ReturnFromPuzzle();
        else if (mailbox->GetCurrentLetter())
            mailbox->CloseLetter();
        else
            SetCurrentMailbox(nullptr);
        LogOutIfNothingIsOpen();
        return true;
    }

    bool CanSkip() const override { return FindDueLetter() != nullptr; }

    // Opens the letter that the player is looking for, without a login.
    bool Skip() override
    {
        const KeyLetter* letter = FindDueLetter();
        if (!letter)
            return false;
        CloseAndReset(m_errorPanel);
        SetCurrentMailbox(FindMailbox(letter->account));
        if (MailBox* mailbox = GetCurrentMailbox())
            mailbox->OpenLetter(letter->id);
        if (krGameManager::Instance().IsCheatActive(CHEAT_AUTO_PLAY)) {
            // Automatic play never logs in, so it can't open the drafts. Add their facts here.
            if (letter == &KEY_LETTERS[0]) {
                for (const auto& [draft, fact] : FACTS)
                    AddFact(fact);
            }
            SetTimer(PuzzleNavigation::QUIT_TIMER, 1);
        }
        return true;
    }

protected:
    void InitBoard() override
    {
        FramedPuzzle::InitBoard();
        for (const char* account : ACCOUNTS) {
            const std::vector<std::u16string> names = SplitW(NarrowToWide(account), u'_');
            AddMailbox(account, names.front(), names.back());
        }
        for (const LetterRow& row : LETTERS) {
            AddLetter(row.account, row.id, FormatString("ID_Email_Letter%d_From", row.from),
                      FormatString("ID_Email_Letter%d_Subject", row.subject), row.text, row.state == Read,
                      row.state == Draft);
        }
        if (krGameManager::Instance().IsCheatActive(CHEAT_ADD_ITEMS)) {
            for (const KeyLetter& letter : KEY_LETTERS) {
                for (const Clue& clue : letter.answeredClues)
                    clue.found.Set(*this);
            }
        }
        if (!FLOPPY_IN.IsSet(*this))
            Show(FindNode("email_zip_drive_icon"), false);
        ResetLogin();
    }

    void OnLoginFailed() override
    {
        PlaySoundEffect("Email_Crash");
        m_errorPanel = PanelManager::Instance().AddPanel("Admission_EMail1_Error");
    }

    void OnLoginCancelled() override { ReturnFromPuzzle(); }

    void OnMailboxShown(PaneObject* panel) override
    {
        const MailBox* mailbox = GetCurrentMailbox();
        if (!panel || !mailbox)
            return;
        ResetLogin();
        PanelManager& texts = PanelManager::Instance();
        texts.SetText("ID_Email_CurrName", mailbox->GetLoginName());
        texts.SetText("ID_Email_CurrSurName", mailbox->GetSurname());
        texts.SetText("ID_Email_NumUnread", mailbox->CountUnread() > 0 ? u"1" : u"0");
        if (Model* caption = panel->FindChild<Model>("caption1"))
            caption->SetTextW(texts.GetTextExpanded("ID_Email_Caption1"));
        if (Model* caption = panel->FindChild<Model>("caption2"))
            caption->SetTextW(texts.GetTextExpanded("ID_Email_Caption2"));
    }

    void OnLetterOpened(Letter* letter) override
    {
        if (IsBonusReplay())
            return;
        for (const KeyLetter& key : KEY_LETTERS) {
            if (letter->id != key.id)
                continue;
            key.read.Set(*this);
            for (const Clue& clue : key.answeredClues)
                krDiary::DeactivatePage(GetChapter(), clue.page, krDiary::CLUES);
            krDiary::OpenPage(GetChapter(), key.page, krDiary::CLUES);
        }
        for (const auto& [draft, fact] : FACTS) {
            if (letter->id == draft)
                AddFact(fact);
        }
    }

    void OnClose() override
    {
        CloseAndReset(m_errorPanel);
        FramedPuzzle::OnClose();
    }

private:
    // Returns the first key letter that the player hasn't read yet, but for which they have found both clues.
    // Null if there is none.
    const KeyLetter* FindDueLetter() const
    {
        const auto isFound = [this](const Clue& clue) { return clue.found.IsSet(*this); };
        const KeyLetter* due = std::ranges::find_if(KEY_LETTERS, [&](const KeyLetter& letter) {
            return !letter.read.IsSet(*this) && std::ranges::all_of(letter.answeredClues, isFound);
        });
        return due != std::end(KEY_LETTERS) ? due : nullptr;
    }

    // Returns the account with the letter that FindDueLetter returns. If there is no such letter, returns the
    // account of the doctor's son, which contains the drafts. Null if the player hasn't found out his name
    // yet.
    const MailBox* FindKnownAccount()
    {
        if (const KeyLetter* due = FindDueLetter())
            return FindMailbox(due->account);
        return PHOTOGRAPH_READ.IsSet(*this) ? FindMailbox("Olaf_Crane") : nullptr;
    }

    // Empties the login fields. On a touch screen, also fills in a name that the player has already found
    // out, because there may be no keyboard to type it.
    void ResetLogin()
    {
        const MailBox* account = GetRunSettings().IsTouchScreen() ? FindKnownAccount() : nullptr;
        for (const auto& [name, getText] :
             {std::pair("editbox_surname", &MailBox::GetSurname), {"editbox_name", &MailBox::GetLoginName}}) {
            auto* box = dynamic_cast<PanelControlEditBox*>(FindNode(name));
            if (!box)
                continue;
            box->Clear();
            if (account)
                box->SetTextSelected((account->*getText)());
            Keyboard::Instance().SetFocus(box);
        }
    }

    // Logs out if neither a letter nor a list of letters is open. This happens when the player closes a
    // letter that was opened by a skip.
    void LogOutIfNothingIsOpen()
    {
        if (const MailBox* mailbox = GetCurrentMailbox();
            mailbox && !mailbox->GetPanel() && !mailbox->GetCurrentLetter()) {
            SetCurrentMailbox(nullptr);
            ResetLogin();
        }
    }

    void AddFact(int number) const { krDiary::Instance().AddFact(GetChapter(), number, nullptr); }

    ref<PaneObject> m_errorPanel;
};

const RegisterLevel<mgAdmissions_EMail1> registration("EMail1", "Admissions");
} // namespace
