/*
 * Plays four puzzles by reading the state of the nodes on the game board and then clicking or
 * typing as a player would. GetWatchPuzzles ties each solver to the name of its level. The number
 * passed to a solver limits how far it goes, except in ReadMail, where it only decides whether the
 * mail is read. The solvers read the board anew and store nothing between calls, so a later call
 * goes on from what it finds there. The mail also depends on the diary, whose pages decide which
 * logins are used.
 */
#include "world/admissions/WatchRoomSolvers.h"

#include "minigames/mail/mgEMail.h"
#include "shell/diary/krDiary.h"
#include "ui/controls/PanelControlEditBox.h"

#include <cmath>

namespace {
std::vector<Model*> FindOnBoard(const char* pattern)
{
    return GameManager::CurrentLevel()->GetGamePanel()->FindChildren<Model>(pattern);
}

// Returns the zone of a difference that is still to be found. Null while the computer analyses a pair of
// pictures, and after the last pair.
Model* FindChange()
{
    for (Model* stage : FindOnBoard("Stage*")) {
        for (Model* zone : stage->FindChildren<Model>("click_zone*")) {
            if (stage->IsVisible() && zone->IsVisible())
                return zone;
        }
    }
    return nullptr;
}

bool IsTyped(const char* box, const std::u16string& text)
{
    // A box of another kind counts as not typed, so ReadMail signs in with the keyboard. If no
    // node matches the name, at(0) throws.
    const auto* typed = dynamic_cast<const PanelControlEditBox*>(FindOnBoard(box).at(0));
    return typed && typed->GetText() == text;
}

bool HasPage(int page, int mode)
{
    return krDiary::IsPageOpened("Admissions", page, mode);
}
} // namespace

std::vector<ChapterTest::Puzzle> WatchRoomSolvers::GetWatchPuzzles()
{
    return {{"EBoxDiodes", [this](int moves) { TurnDiodes(moves); }},
            {.name = "SurveillanceGame",
             .solve = [this](int moves) { ShareVoltages(moves); },
             .progress = DescribeMechanism,
             .movesBeforeLeaving = 0},
            {.name = "EMail1", .solve = [this](int moves) { ReadMail(moves); }, .movesBeforeLeaving = 0},
            {.name = "CameraMG",
             .solve = [this](int moves) { CompareFrames(moves); },
             .progress = [] { return Read("Progress_txt"); },
             .movesBeforeLeaving = 12}};
}

void WatchRoomSolvers::TurnDiodes(int discs)
{
    const GameLevel& level = *CurrentLevel();
    for (Model* disc : FindOnBoard("item_*")) {
        // Each disc uses up one count, even if it already stands right and gets no click.
        if (discs-- <= 0)
            return;
        // A disc is upright when the cosine is at least 0.9, which is within about 26 degrees of
        // zero. The cosine also accepts a disc after full turns. Three clicks are the limit, so a
        // disc that never gets there can't hang the test.
        for (int clicks = 0; clicks < 3 && !level.IsWon() && std::cos(disc->GetRotation()) < 0.9f; ++clicks) {
            ClickOn(disc);
            RunSeconds(0.3f);
        }
    }
}

void WatchRoomSolvers::ShareVoltages(int switches)
{
    const GameLevel& level = *CurrentLevel();
    for (Model* node : FindOnBoard("switch_*")) {
        const int volts = node->GetAttributeInt("Voltage");
        const bool belongsRight = volts == 9 || volts == 18 || volts == 22;
        // Clicks only a node on the wrong side: 18 volts with Value 0 is clicked, 18 volts with
        // Value 1 is not. The decrement comes last in the condition, so that only a click uses up
        // a move.
        if (!level.IsWon() && belongsRight != (node->GetAttributeInt("Value") == 1) && switches-- > 0) {
            ClickOn(node);
            RunSeconds(0.6f);
        }
    }
}

void WatchRoomSolvers::CompareFrames(int changes)
{
    const ref<Model> ending(FindModel("CameraEnding"));
    // A double click can close the level, which destroys the node. `ending` is then null.
    const auto hasEnded = [&ending] { return !ending || ending->IsVisible(); };
    for (changes = std::min(changes, 45); changes > 0 && !hasEnded(); --changes) {
        ClickOn(FindChange());
        // FindChange returns null during the analysis. Without this wait, the next round could
        // pass that null to ClickOn.
        ASSERT_TRUE(RunUntil([&] { return hasEnded() || FindChange(); }));
        RunSeconds(0.1f);
    }
    if (ending && ending->IsVisible())
        ClickOn("end");
}

// --- The mail ---

void WatchRoomSolvers::ReadMail(int letters)
{
    if (letters <= 0)
        return;
    const auto read = [this](const std::u16string& name, const std::u16string& surname,
                             std::vector<int> numbers) {
        // On a touch screen, the login window already contains a name that the player has found out.
        if (IsTyped("editbox_name", name) && IsTyped("editbox_surname", surname)) {
            ClickOn("btn_ok");
            RunSeconds(0.3f);
        } else {
            SignIn(name, surname);
        }
        for (const int number : numbers) {
            OpenLetter(number);
            PressMailButton("Letter", "btn_close");
        }
        // The next login and the final btn_cancel both need the login window, so each mailbox is
        // left before the lambda returns.
        PressMailButton("Mailbox", "btn_logout");
    };
    if (HasPage(9, krDiary::CLUES) && HasPage(12, krDiary::CLUES))
        read(u"Owain", u"Harrow", {1});
    if (HasPage(10, krDiary::CLUES) && HasPage(15, krDiary::CLUES))
        read(u"Bartholomew", u"Crane", {2});
    if (!HasPage(11, krDiary::STORY))
        read(u"Olaf", u"Crane", {4, 5, 6});
    ClickOn("btn_cancel");
}

void WatchRoomSolvers::SignIn(const std::u16string& name, const std::u16string& surname)
{
    constexpr int tab = 9;
    constexpr int enter = 13;
    // Text goes to the box that has the focus. Tab must therefore come between the two names, and
    // Enter confirms the login.
    Type(name);
    PressKey(tab);
    Type(surname);
    PressKey(enter);
    RunSeconds(0.3f);
}

void WatchRoomSolvers::OpenLetter(int number)
{
    PressMailButton("Mailbox", "btn_letter_Letter" + std::to_string(number));
}

void WatchRoomSolvers::PressMailButton(const char* window, const std::string& button)
{
    ClickButton(std::string("Admission_EMail1_") + window, button);
    RunSeconds(0.3f);
}

void WatchRoomSolvers::AfterSkip(GameLevel& level)
{
    if (level.GetLevelName() == "CameraMG") {
        RunSeconds(0.5f);
        // Skipping only leads to the last line of text, which the player has to click.
        ClickOn("end");
    } else if (level.GetLevelName() == "EMail1") {
        PressMailButton("Letter", "btn_close");
        ReadMail(ALL_MOVES);
    }
}
