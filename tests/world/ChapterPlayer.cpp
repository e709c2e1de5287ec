/*
 * Plays a chapter as a loop: wait until the player can act, take pictures, make one step. A step
 * solves a puzzle, finishes a search, clicks a zone not tried yet or does what the hint shows.
 * While PlayUntil runs, m_isOver holds its end condition, and the waits then also answer panels
 * and notice the end. Calls of PlayUntil can't be nested, because the inner one would clear the
 * outer one's condition.
 */
#include "world/ChapterPlayer.h"

#include "adventure/inventory/advInventory.h"
#include "adventure/inventory/advInventoryItem.h"
#include "core/RunSettings.h"
#include "input/Mouse.h"
#include "scene/Stage.h"
#include "shell/diary/krDiary.h"
#include "shell/effects/krHintEffect.h"
#include "shell/menus/MainMenu.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControl.h"

#include <algorithm>

namespace {
// The buttons of the debug panel that jump to the start of a chapter. The story's first chapter has none: it
// starts from the main menu.
constexpr std::pair<std::string_view, const char*> JUMPS[] = {
    {"Gate", "Gates"},
    {"Sisters", "Sisters"},
    {"Mothers", "MotherHouseFrontStartBtn"},
    {"Admissions", "Admissions_Entrance"},
};
} // namespace

void ChapterPlayer::SetUp()
{
    StartShell({.pictures = WantsPictures(), .realChapters = true});
    GetRunSettings().minimized = WantsPictures();
}

void ChapterPlayer::BeginChapter(const std::string& chapter)
{
    Profile::Instance().SetGlobalInt("game_profile_created", 1);
    const auto jump = std::ranges::find(JUMPS, chapter, &std::pair<std::string_view, const char*>::first);
    // A name that JUMPS doesn't list, even a misspelled one, leads to the main menu's Start button
    // instead of failing here.
    if (jump == std::end(JUMPS)) {
        ClickButton("MainMenu", "Start");
        return;
    }
    PanelManager::Instance().NewPanel("DebugPanel");
    ClickButton("DebugPanel", jump->second);
}

// --- Playing ---

bool ChapterPlayer::PlayUntil(const Condition& isOver)
{
    constexpr int mostSteps = 2000;
    constexpr int patience = 30;
    m_isOver = isOver;
    m_over = false;
    SetWaitingFrame(LONG_FRAME);
    std::string way;
    for (int step = 0, idle = 0; step < mostSteps && idle < patience && !HasFatalFailure(); ++step) {
        if (!WaitUntilFree() || IsOver())
            break;
        if (!way.ends_with(GetPlace()))
            way += " " + GetPlace();
        // Skipped while idle, so that a player who is stuck doesn't take the same picture again
        // and again.
        if (idle == 0)
            TakePictures();
        const std::string before = m_lastUse;
        const bool byZones = Scene() && !Scene()->IsSearchRunning();
        // Searches and puzzles don't change m_lastUse, so a repetition counts only for clicks on
        // zones. If the hint shows the same zone over and over, the first click sets idle to 0,
        // the next to 1, and at 30 the loop ends.
        idle = TakeStep() && !(byZones && m_lastUse == before) ? 0 : idle + 1;
        if (idle > 0)
            WaitUntil([] { return false; }, 1);
    }
    constexpr std::size_t told = 300;
    if (!IsOver()) {
        // Include the problems from the log in the message, because they often show why the player is stuck.
        std::string problems;
        for (const std::string& line : GetLogProblems())
            problems += "\n" + line;
        ADD_FAILURE() << "The player is stuck. Last places: ..."
                      << way.substr(way.size() - std::min(way.size(), told))
                      << ". Last zone and item: " << m_lastUse << problems;
    }
    // The condition may refer to local variables of the caller, so it must not outlive this call.
    // Without it, the waits stop answering panels.
    m_isOver = nullptr;
    return m_over;
}

bool ChapterPlayer::IsOver()
{
    // Remember the end, because the condition may be true only for a moment, such as during a film.
    return m_over = m_over || m_isOver();
}

// Looking around comes before the hint, because the hint may lead away from zones that are still
// untried. A level without a scene is treated as a puzzle.
bool ChapterPlayer::TakeStep()
{
    if (!Scene())
        SolvePuzzle(*CurrentLevel());
    else if (Scene()->IsSearchRunning())
        SearchScene();
    else
        return (!Mouse::Instance().HasInputAreas() && LookAround()) || FollowHint();
    return true;
}

bool ChapterPlayer::LookAround()
{
    const advActionParams params(Scene());
    for (advActionBase* action : Scene()->GetZoneActions()) {
        const bool isAside = action->IsMove() ? action->IsZoom() : !action->IsImportant(params);
        Model* zone = Scene()->FindObject(action->GetZoneName());
        // The insertion comes last, so an action that can't run yet isn't marked and gets another
        // chance later. A marked one isn't tried again in that place.
        if (isAside && zone && action->GetItemName().empty() && !action->IsExecuted() &&
            !advAdventure2::IsSilentRemark(*action) && action->CanExecute(params) &&
            m_seen.insert(GetPlace() + "/" + action->GetName()).second) {
            Use(*zone);
            return true;
        }
    }
    return false;
}

bool ChapterPlayer::FollowHint()
{
    const std::vector<ref<Model>> shown = AskForHint();
    if (shown.empty())
        return false;
    // The zone comes first, and an item to use on it last. With a single entry both are the same
    // model, and the cast gives null unless that is an inventory item.
    const auto* item = dynamic_cast<const advInventoryItem*>(shown.back().Get());
    Use(*shown.front().Get(), item ? item->GetName() : "");
    return true;
}

void ChapterPlayer::Use(Model& zone, const std::string& item)
{
    m_lastUse = GetPlace() + "/" + zone.GetName() + " " + item;
    const math::vector2 point = CurrentLevel()->FindClickPoint(zone);
    // Draw the scene before a close-up opens, because the close-up shows it blurred.
    if (WantsPictures())
        GetRunSettings().minimized = !zone.GetName().starts_with("zone_gom");
    // Hide any remark, because it would take the click if it covered the zone.
    CurrentLevel()->HideTutorialText();
    item.empty() ? ClickZone(point) : UseItem(std::string(item), point);
}

// --- Waiting ---

bool ChapterPlayer::WaitUntilFree()
{
    if (!m_isOver)
        return ShellTest::WaitUntilFree();
    // Wait until input has been free for several frames in a row. Between two steps of one event, it is free
    // only for a moment.
    constexpr int calmFrames = 4;
    int calm = 0;
    const bool free = WaitUntil(
        [&] {
            // Needs five free checks in a row. Four free ones, a blocked one and four more aren't
            // enough, because the blocked one sets calm back to 0.
            calm = IsFree() && !CurrentLevel()->IsUnderDialog() ? calm + 1 : 0;
            return calm > calmFrames || IsOver();
        },
        300);
    EXPECT_TRUE(free) << "The player can't act any more in '" << GetPlace() << "'";
    return free;
}

bool ChapterPlayer::WaitUntil(const Condition& condition, float seconds)
{
    // A panel that is being answered holds the condition back. The result is also true if the
    // chapter ends first, so PlayUntil has to ask IsOver again after a wait.
    return RunUntil([&] { return !AnswerPanel() && (condition() || (m_isOver && IsOver())); }, seconds);
}

bool ChapterPlayer::AnswerPanel()
{
    if (!m_isOver || Game().IsInputBlocked())
        return false;
    for (const auto& [name, buttonName] : m_answers) {
        const PaneObject* panel = FindPanel(name);
        auto* button = panel ? panel->FindChild<PanelControl>(buttonName.c_str()) : nullptr;
        if (!button || !button->IsVisible() || !button->IsEnabled())
            continue;
        // A panel that doesn't take clicks yet still gives true below, so the wait goes on until
        // it can be answered or the time runs out.
        if (panel->IsActive()) {
            m_sawDiary = m_sawDiary || name == "Diary3";
            // Taking the picture runs the game for a second, in which the button may disappear.
            // That is why it is checked again before the click.
            const ref<Model> waiting(button);
            if (WantsPictures() && name != "Diary3" && name != "Tutorial") {
                RunSeconds(1);
                Pencil::FinishTextEffects(FindPanel(name));
                TakeCleanPicture(name);
            }
            if (waiting)
                ClickOn(waiting.Get());
        }
        return true;
    }
    return false;
}

void ChapterPlayer::CloseDialogs()
{
    constexpr int escape = 27;
    RunSeconds(1);
    // Gives up without a failure after 8 presses, or 1 + 8 * 1.5 = 13 seconds.
    for (int depth = 0; depth < 8 && CurrentLevel() && CurrentLevel()->IsUnderDialog(); ++depth) {
        PressKey(escape);
        RunSeconds(1.5f);
    }
}

// --- Pictures ---

void ChapterPlayer::TakePictures()
{
    if (!WantsPictures())
        return;
    RunSeconds(0.6f);
    TakeCleanPicture(GetPlace());

    constexpr int pages = 32;
    krDiary& diary = krDiary::Instance();
    for (const char* chapter : {"Sisters", "Mothers", "Admissions"}) {
        // One loop covers two modes of 32 pages: index 35 is mode 1, page 3.
        for (int index = 0; index < 2 * pages; ++index) {
            const int mode = index / pages;
            const int page = index % pages;
            const std::string name = FormatString("Diary_%s_%d_%d", chapter, mode, page);
            // A page that is still closed isn't entered in m_seen, so it gets another chance after
            // later steps.
            if (!krDiary::IsPageOpened(chapter, page, mode) || !m_seen.insert(name).second)
                continue;
            krDiary::SetCurrentMode(mode, chapter);
            krDiary::SetCurrentPage(page, chapter, mode);
            diary.Open(chapter, false);
            RunSeconds(1.5f);
            diary.FinishTextEffects();
            TakeCleanPicture(name);
            diary.Close();
            RunSeconds(1);
        }
    }
}

void ChapterPlayer::TakeCleanPicture(const std::string& name)
{
    for (TransformNode* hint : Stage::Instance().GetRoot()->FindChildren<krHintEffect>("*"))
        hint->Release();
    MovePointer(1279, 0);
    TakePicture(name);
}
