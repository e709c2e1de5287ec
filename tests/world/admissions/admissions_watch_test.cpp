// Tests two puzzles at the night porter's computer, in the chapter Admissions: the mail, and the camera tape.
#include "minigames/mail/mgEMail.h"
#include "scene/sprites/SpriteText.h"
#include "shell/diary/krDiary.h"
#include "ui/controls/PanelControl.h"
#include "world/admissions/WatchRoomSolvers.h"

namespace {
// Describes a chapter that contains just the watch room's puzzles and has no condition for its
// end. Begin can therefore go straight to one of them.
class WatchRoomTest : public WatchRoomSolvers
{
protected:
    Chapter Describe() override { return {.name = "Admissions", .isOver = {}, .puzzles = GetWatchPuzzles()}; }

    static bool HasClue(int page) { return krDiary::IsPageOpened("Admissions", page, krDiary::CLUES); }
    static bool HasFact(int page) { return krDiary::IsPageOpened("Admissions", page, krDiary::STORY); }
    // Throws std::bad_cast if the current level isn't the mail.
    static mgEMail& Mail() { return dynamic_cast<mgEMail&>(*CurrentLevel()); }

    void Begin(const std::string& puzzle)
    {
        SkipIntroduction();
        GoToPuzzle(puzzle, "Admissions");
    }
};

// Uses the narrow layout, in which texts take the most room.
class NarrowWatchRoomTest : public WatchRoomTest
{
protected:
    void SetUp() override
    {
        // Replaces the inherited SetUp without calling it, so that the shell starts in the narrow
        // layout.
        StartShell({.width = 1024, .height = 768, .narrow = true, .realChapters = true});
    }
};
} // namespace

TEST_F(WatchRoomTest, EachDifferencePlaysAClipAndTheCodeIsAddedToTheDiary)
{
    Begin("CameraMG");
    for (int camera = 1; camera <= 5; ++camera) {
        const Model* stage = FindModel("Stage" + std::to_string(camera));
        // Each difference has two click zones, so 10 zones make 5 differences.
        const int changes = static_cast<int>(stage->FindChildren<Model>("click_zone*").size()) / 2;
        CompareFrames(changes - 1);
        // Each difference found adds one node named "event": with 5 differences, 4 are expected
        // here. The last one is left until after this check, because finding it ends the stage.
        EXPECT_EQ(std::ssize(stage->FindChildren<Model>("event")), changes - 1);
        CompareFrames(1);
    }
    EXPECT_TRUE(RunUntil([] { return GetPlace() == "Admissions_Computer" && HasClue(16); }));
    EXPECT_THAT(GetLogProblemsOfPlay(), testing::IsEmpty());
}

TEST_F(NarrowWatchRoomTest, EveryAccountHasALetterOfItsOwnAndAllLettersFitTheScreen)
{
    Begin("EMail1");
    const std::vector<std::string> accounts = {
        "Owain_Harrow",  "Bartholomew_Crane", "Anselm_Pembury", "Ferdinand_Lowry", "Olaf_Crane",
        "Leopold_Finch", "Gregory_Lowry",     "Roald_Ashcombe", "Osvald_Crane",    "Olaf_Tanner",
        "Elric_Hayes",   "Anselm_Quill",      "Owain_Dunlop"};
    // Maps the text of each letter to the accounts that received it. A text with a single reader
    // belongs to that account alone, and letters with the same wording count as one.
    std::map<std::u16string, std::vector<std::string>> readers;
    for (const std::string& account : accounts) {
        SCOPED_TRACE(account);
        const std::vector<std::u16string> names = SplitW(NarrowToWide(account), u'_');
        SignIn(names[0], names[1]);
        const PaneObject* list = FindPanel("Admission_EMail1_Mailbox");
        ASSERT_TRUE(list);
        EXPECT_THAT(Read("caption1"), testing::HasSubstr(WideToUtf8(names[0] + u" " + names[1])));

        std::vector<std::string> rows;
        for (const Model* row : list->FindChildren<Model>("btn_letter_*"))
            rows.push_back(row->GetName());
        for (const std::string& row : rows) {
            PressMailButton("Mailbox", row);
            const PaneObject* letter = FindPanel("Admission_EMail1_Letter");
            ASSERT_TRUE(letter) << row;
            Model* page = letter->FindChild<Model>("text");
            math::rect text;
            page->GetTextSprite()->GetTextureRect(text);
            // The lower limit catches a letter whose text is missing or nearly empty, the upper
            // one a text that runs out of its page.
            EXPECT_GT(text.GetHeight(), 100) << row;
            EXPECT_LE(text.GetHeight(), page->GetLocalRect().GetHeight()) << row;
            readers[page->GetText()].push_back(account);
            PressMailButton("Letter", "btn_close");
        }
        PressMailButton("Mailbox", "btn_logout");
    }
    std::set<std::string> withTheirOwn;
    for (const auto& [letter, readBy] : readers) {
        if (readBy.size() == 1)
            withTheirOwn.insert(readBy.front());
    }
    // Every account must appear here, so each needs at least one letter that nobody else received.
    EXPECT_THAT(withTheirOwn, testing::UnorderedElementsAreArray(accounts));
    EXPECT_TRUE(HasClue(11) && HasClue(14) && HasFact(9) && HasFact(10) && HasFact(11));
    EXPECT_THAT(GetLogProblemsOfPlay(), testing::IsEmpty());
}

TEST_F(WatchRoomTest, AWrongNameIsRefusedAndTheExitClosesOneWindowAtATime)
{
    Begin("EMail1");
    // Remembers where the exit is while the login window is free. The point is clicked later, with
    // a mailbox open.
    const math::vector2 leave = Place("btn_cancel").point;
    // One letter is missing from the surname, so a near match must not open the mailbox.
    SignIn(u"Olaf", u"Cran");
    EXPECT_FALSE(Mail().GetCurrentMailbox());
    ClickButton("Admission_EMail1_Error", "btn_again");
    RunSeconds(0.3f);
    // A single letter with an empty surname is a valid login here, and opens a mailbox with one
    // unread letter.
    SignIn(u"e", u"");
    ASSERT_TRUE(Mail().GetCurrentMailbox());
    EXPECT_EQ(Read("caption2"), "Unread: 1");
    // This click must not close the mailbox, because OpenLetter needs it open.
    ClickOn(leave);

    OpenLetter(4);
    const auto* send = FindPanel("Admission_EMail1_Letter")->FindChild<PanelControl>("btn_send");
    PressMailButton("Letter", "btn_send");
    // A letter can be sent only once while it is open.
    EXPECT_FALSE(send->IsEnabled());
    // The letter lies over the mailbox, so it must close first. With two windows open, leaving
    // takes three calls: letter, mailbox, then the puzzle itself.
    for (const char* window : {"Admission_EMail1_Letter", "Admission_EMail1_Mailbox"}) {
        EXPECT_TRUE(FindPanel(window));
        LeavePuzzle();
        RunSeconds(0.3f);
        EXPECT_FALSE(FindPanel(window));
    }
    LeavePuzzle();
    EXPECT_TRUE(RunUntil([] { return GetPlace() == "Admissions_Computer_Monitor"; }));
}
