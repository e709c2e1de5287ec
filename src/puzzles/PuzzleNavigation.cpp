#include "puzzles/PuzzleNavigation.h"

#include "adventure/inventory/advInventory.h"
#include "game/GameLevel.h"
#include "game/ValueNames.h"
#include "game/profile/Profile.h"
#include "scene/ShowNode.h"
#include "shell/bar/krGamePlayMenu.h"
#include "shell/diary/krDiary.h"
#include "shell/krUnique.h"
#include "shell/story/ZoomFrame.h"
#include "shell/story/krGameManager.h"
#include "ui/PanelManager.h"

#include <utility>

namespace {
constexpr std::string_view EXIT = "zone_goto_";
constexpr float BAR_FADE_TIME = 0.5f;

void KeepBarOpen()
{
    if (krGamePlayMenu* bar = krGameManager::Instance().GetGamePlayMenu())
        bar->ResetOpenTimer();
}
} // namespace

// --- Opening ---

bool PuzzleNavigation::IsCompleted(const std::string& level, const std::string& chapter) const
{
    return !m_puzzle.IsBonusReplay() && IsSet(chapter + "_" + level + SUFFIX_COMPLETED);
}

void PuzzleNavigation::Open()
{
    if (m_table.squashed)
        ZoomFrame::FitAboveNarrowBar(m_puzzle);
    KeepBarOpen();
    if (IsOverlay())
        krGameManager::Instance().FadePanels("Inventory", "Minigame", BAR_FADE_TIME, false);
    if (m_puzzle.IsBonusReplay() && m_table.clue)
        krDiary::OpenPage(m_puzzle.GetChapter(), *m_table.clue, krDiary::CLUES);

    PaneObject* panel = m_puzzle.GetGamePanel();
    if (!panel)
        return;
    if (m_table.instructionComesLate) {
        ShowInstruction(false);
        // If the puzzle was already won, nothing is left to do, so show no instruction.
        if (m_puzzle.IsBonusReplay() || !m_table.finished.IsSet(m_puzzle))
            m_puzzle.SetTimer(INSTRUCTION_TIMER, 0.5f);
    }
    if (m_table.kind == PuzzleTable::CloseUp)
        m_background = panel->FindChild<Model>("bg_background");
    for (Model* exit : panel->FindChildren<Model>("zone_goto_*")) {
        // Some puzzle classes make all zones click zones, even the exits. So remove the exit first.
        m_puzzle.RemoveZone(exit);
        if (!m_puzzle.IsBonusReplay() || m_table.exitInReplay) {
            m_puzzle.AddZone(exit);
            m_exit = exit;
        } else {
            exit->SetVisible(false);
        }
    }
    // Zones don't react to keys, so add a panel with a button for the Escape key. A close-up has this button
    // in its frame.
    if (PaneObject* keys = m_exit ? PanelManager::Instance().CreatePanel("PuzzleKeys") : nullptr)
        keys->AttachTo(panel);
}

// --- Leaving unsolved ---

bool PuzzleNavigation::IsExit(const Model* zone)
{
    return zone->GetName().starts_with(EXIT);
}

void PuzzleNavigation::LeaveThrough(const Model* zone)
{
    Travel(zone->GetName().substr(EXIT.size()), false);
}

bool PuzzleNavigation::IsClickedBeside() const
{
    return m_background && !krGameManager::Instance().IsInputBlocked() &&
           m_puzzle.IsClickedBeside(*m_background.Get());
}

// --- Leaving solved ---

void PuzzleNavigation::MoveResumePoint() const
{
    krUnique* player = krUnique::Current();
    if (player && m_table.returnTo && !m_puzzle.IsBonusReplay())
        player->SetResumeLocation(m_table.returnTo, m_puzzle.GetChapter(),
                                  m_table.returnsToPuzzle ? krUnique::RESUME_PUZZLE : krUnique::RESUME_SCENE);
}

void PuzzleNavigation::Return()
{
    constexpr float patience = 0.1f;
    if (m_left)
        return;
    if (krGameManager::Instance().IsInputBlocked() || m_puzzle.IsUnderDialog() ||
        advInventory::Instance().IsReceiving())
        m_puzzle.SetTimer(QUIT_TIMER, patience);
    else if (m_table.kind == PuzzleTable::CloseUp)
        m_puzzle.Close(false);
    else
        Travel(m_table.returnTo, m_table.returnsToPuzzle);
}

void PuzzleNavigation::Travel(const std::string& location, bool toPuzzle)
{
    krGameManager& manager = krGameManager::Instance();
    if (m_left || !manager.AcceptsRequests())
        return;
    m_left = true;
    if (m_puzzle.IsBonusReplay()) {
        manager.SetReturnToBonusPuzzles();
        return;
    }
    if (toPuzzle)
        manager.StartMinigame(location, m_puzzle.GetChapter(), true, false, false);
    else
        manager.StartAdventure(location, m_puzzle.GetChapter(), true, false);
    // If the place doesn't exist, the player stays here, and must still be able to use the other exits.
    m_left = m_puzzle.IsDeactivated();
}

// --- A close-up ---

bool PuzzleNavigation::IsOverlay() const
{
    return m_table.kind == PuzzleTable::CloseUp && m_puzzle.GetLevelRoot() != m_puzzle.GetZoomNode();
}

void PuzzleNavigation::ShowInstruction(bool show) const
{
    m_puzzle.SetTimer(INSTRUCTION_TIMER, -1);
    const PaneObject* panel = m_puzzle.GetGamePanel();
    Model* instruction = panel ? panel->FindChild<Model>("instruction_bar") : nullptr;
    if (show)
        FadeIn(instruction, 0.2f);
    else
        StopAndShow(instruction, false);
}

bool PuzzleNavigation::BeginClosing()
{
    if (m_table.kind != PuzzleTable::CloseUp)
        return false;
    const bool isFirst = !std::exchange(m_left, true);
    if (m_puzzle.IsBonusReplay()) {
        if (isFirst)
            krGameManager::Instance().SetReturnToBonusPuzzles();
        return true;
    }
    if (!isFirst || !IsOverlay())
        return false;
    ZoomFrame::ShrinkAndClose(m_puzzle);
    return true;
}

void PuzzleNavigation::RestoreSceneBar()
{
    krGameManager& manager = krGameManager::Instance();
    manager.SetMenuBarSuppressed(true);
    manager.FadePanels("Minigame", "Inventory", BAR_FADE_TIME, false);
    manager.SetMenuBarSuppressed(false);
    KeepBarOpen();
}
