#pragma once

#include "adventure/inventory/advInventoryItem.h"
#include "audio/SoundManager.h"
#include "game/CheatNames.h"
#include "game/Cursors.h"
#include "game/GameCreator.h"
#include "game/GameLevel.h"
#include "input/Mouse.h"
#include "minigames/BoardNodes.h"
#include "minigames/mgBase.h"
#include "puzzles/PuzzleItems.h"
#include "puzzles/PuzzleNavigation.h"
#include "scene/ShowNode.h"
#include "shell/story/krGameManager.h"

// Extends `Base`, the class of a kind of puzzle, with the features that all puzzles of this game share. If
// items are missing on the board, the player inserts them from the inventory. The puzzle can be skipped once
// the player has all of these items. A win is recorded in the profile, where the scenes can read it, and the
// player leaves the puzzle. A derived class only needs a PuzzleTable, and code for its special features. This
// is the complete file of a puzzle:
//
//     #include "minigames/moving/mgSwitches.h"
//     #include "puzzles/FramedPuzzle.h"
//
//     namespace {
//     const PuzzleTable TABLE = {.finished = {PuzzleFlag::Global, "clock_finished"}, .returnTo = "hall"};
//     struct mgSisters_Clock : FramedPuzzle<mgSwitches> {
//         mgSisters_Clock() : FramedPuzzle(TABLE) {}
//     };
//     const RegisterLevel<mgSisters_Clock> level("Clock", "Sisters");
//     } // namespace
//
// OnWin may already be called during Init. CanSkip is also called for puzzles that were never opened, to find
// out whether a hint should lead to the puzzle.
template <class Base>
class FramedPuzzle : public Base
{
public:
    // The table must outlive the puzzle.
    explicit FramedPuzzle(const PuzzleTable& table)
        : m_items(*this, table.items, table.finished), m_navigation(*this, table), m_table(table)
    {
    }

    // --- Opening ---

    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        m_wonBefore = m_navigation.IsCompleted(level, chapter);
        if (m_wonBefore)
            this->SetAchievementsEnabled(false);
        Base::Init(level, chapter, previousLevel, previousChapter);
        m_navigation.Open();
        if (this->IsWon())
            return;
        m_items.ShowGaps();
        ShowMissingItemText();
    }

    std::string GetGameplayPanelName() const override
    {
        return m_table.kind == PuzzleTable::Computer ? "ComputerMinigame_wide" : Base::GetGameplayPanelName();
    }

    bool UseWidePanel() const override { return m_table.kind != PuzzleTable::Computer; }

    // --- Playing ---

    bool Update(float time) override
    {
        HandleExitClickDuringDrag();
        if (!Base::Update(time))
            return false;
        // Update the cursor here, too: many pieces aren't zones, so OnZoneHover isn't called for them. After
        // a release, the piece under the pointer may be gone, even if the pointer hasn't moved.
        if (const Mouse& mouse = Mouse::Instance(); mouse.HasMoved() || mouse.WentUp(0))
            krGameManager::Instance().SetCursor(GetCursorOver(this->GetHoverZone()));
        CloseOnClickOutside();
        return true;
    }

    bool OnZoneHover(Model* zone, bool entered) override
    {
        krGameManager::Instance().SetCursor(entered ? GetCursorOver(zone) : CURSOR_PLAIN);
        return PuzzleNavigation::IsExit(zone) || Base::OnZoneHover(zone, entered);
    }

    bool OnZoneClick(Model* zone, int touch) override
    {
        if (PuzzleNavigation::IsExit(zone)) {
            m_navigation.LeaveThrough(zone);
            return true;
        }
        if (const NeededItem* item = m_items.FindMissingIn(zone); item && item->hint) {
            this->ShowTutorialText(item->hint);
            return true;
        }
        return Base::OnZoneClick(zone, touch);
    }

    // False if the player can't act at all, or can't move anything on the board yet. The solve time doesn't
    // count then.
    bool CanAct() const override { return Base::CanAct() && HasMoves(); }

    // --- Items of the inventory, which the Base must not treat as pieces ---

    bool CanDrag(TransformNode* node, DragRecord& drag) override
    {
        if (!IsFromInventory(node))
            return !WaitsForItems(node) && Base::CanDrag(node, drag);
        const bool free = GameLevel::CanDrag(node, drag);
        // Make the inventory item jump to the pointer, even if the pieces of this puzzle don't. If the player
        // was already holding the item when the puzzle opened, the item is still far from the pointer.
        drag.snapToCursor = true;
        return free;
    }

    bool OnDrop(TransformNode* node, Model* target) override
    {
        if (!IsFromInventory(node))
            return Base::OnDrop(node, target);
        if (this->IsWon() || this->IsPointInMenuZone(Mouse::Instance().GetPosition()))
            return false;
        // If the item is dropped on the exit, leave the puzzle. The item returns to the inventory.
        if (IsPointingAtExit()) {
            m_navigation.LeaveThrough(m_navigation.GetExit());
            return false;
        }
        const NeededItem* item = m_items.FindMissing(node->GetName());
        if (!item || !TakesItem(*item, target)) {
            // A null target means that no drop zone has taken the item. The item now returns to the bar, so
            // explain why.
            if (!target)
                ExplainRefusal();
            return false;
        }
        // Hide the remark that the item is missing: it is no longer true, and would cover the instruction.
        this->HideTutorialText();
        m_items.Insert(*item, node);
        OnItemInserted(*item, target);
        // The profile now says that the item is inserted, so save the board, too.
        this->SaveState();
        // The second press of a double click must not act on the board under the item.
        Mouse::Instance().DropSecondPress();
        return true;
    }

    void ReturnDraggedItem(TransformNode* node, bool goBack, bool noAnimation) override
    {
        if (IsFromInventory(node))
            PuzzleItems::PutBack(*this, node, goBack, noAnimation);
        else
            Base::ReturnDraggedItem(node, goBack, noAnimation);
    }

    // --- The end ---

    bool CanSkip() const override
    {
        if (m_table.cheatAllowsSkip && GameManager::Current()->IsCheatActive(CHEAT_ADD_ITEMS))
            return true;
        return m_table.items.empty() ? Base::CanSkip() : m_items.AreAllAtHand();
    }

    bool CanAddMissingItem() const override { return m_items.IsAnyAtHand(); }

    // Skips the puzzle. If this isn't possible yet, explains why.
    bool Skip() override
    {
        if (CanSkip()) {
            // Hide the remark about missing items, which is no longer true.
            this->HideTutorialText();
            return Base::Skip();
        }
        if (!this->IsWon())
            ExplainRefusal();
        return false;
    }

    void OnWin() override
    {
        Base::OnWin();
        Finish();
    }

    void OnTimer(const std::string& name) override
    {
        if (name == PuzzleNavigation::QUIT_TIMER)
            ReturnFromPuzzle();
        else if (name == PuzzleNavigation::INSTRUCTION_TIMER)
            m_navigation.ShowInstruction(true);
        else
            Base::OnTimer(name);
    }

    void Close(bool now) override
    {
        // If the puzzle fills the screen, leave it through its exit. It can't simply close, because there is
        // no scene below it.
        if (Model* exit = now ? nullptr : m_navigation.GetExit()) {
            OnZoneClick(exit, 0);
            return;
        }
        if (m_table.instructionComesLate)
            m_navigation.ShowInstruction(false);
        if (!now && m_navigation.BeginClosing())
            return;
        // Read this before Base::Close, which may end the level.
        const bool overlay = m_navigation.IsOverlay();
        Base::Close(now);
        if (now && overlay)
            PuzzleNavigation::RestoreSceneBar();
    }

protected:
    static bool IsFromInventory(const TransformNode* node)
    {
        return dynamic_cast<const advInventoryItem*>(node) != nullptr;
    }

    // Shows the text that m_table defines for missing items. False if there is no text to show, for example
    // because all items are inserted. Called when the puzzle opens, and by ExplainRefusal.
    virtual bool ShowMissingItemText()
    {
        const char* text = m_items.AreAllAtHand() ? m_table.itemsAtHandText : m_table.missingItemText;
        if (!text || m_items.AreAllIn())
            return false;
        this->ShowTutorialText(text);
        return true;
    }

    // Explains what the player still needs. Called if the player tries to skip too early, or drops an item
    // that the puzzle doesn't take.
    virtual void ExplainRefusal()
    {
        if (!ShowMissingItemText())
            m_items.ShowHintText();
    }

    // True if something on the board can be moved now. Otherwise, the cursor over the pieces is a question
    // mark. By default, this is true once all items are inserted.
    virtual bool HasMoves() const { return m_items.AreAllIn(); }
    // True if a click on this piece only explains why it can't be moved yet.
    virtual bool CannotMoveYet(const Model* /*piece*/) const { return false; }

    // Puts some pieces of a jigsaw in their right places to help the player, but only on the first visit. The
    // number of pieces depends on the difficulty. Call this in Init.
    void PlacePiecesOnce()
    {
        const PuzzleFlag done = {PuzzleFlag::Level, "InitilizeComplete"};
        if (this->IsBonusReplay() || this->IsWon() || done.IsSet(*this))
            return;
        this->PlaceRandomPieces(
            krGameManager::Instance().GetPresetPieceCount(this->GetLevelName(), this->GetChapter()));
        this->SaveState();
        done.Set(*this);
    }

    // If the puzzle was won on an earlier visit, wins it again and returns true. The player then leaves the
    // puzzle. Call this in Init.
    bool WinAgainIfFinished()
    {
        if (this->IsBonusReplay() || !m_table.finished.IsSet(*this))
            return false;
        this->SetAchievementsEnabled(false);
        this->GameWin(true);
        return true;
    }

    // True if the puzzle takes the missing item that the player has just dropped. Called for each drop zone
    // under the item, and then with a null target, until a call returns true.
    virtual bool TakesItem(const NeededItem& item, Model* target)
    {
        return PuzzleItems::IsTarget(item, target);
    }
    // Shows the item on the board. Called after the item was removed from the inventory, and its flags were
    // set. GetPointer returns the point where the player dropped the item.
    virtual void OnItemInserted(const NeededItem& item, Model* /*target*/) { m_items.ShowInserted(item); }
    // Returns the position of the mouse or finger in the coordinates of the game panel.
    math::vector2 GetPointer() const
    {
        return ConvertPoint(Mouse::Instance().GetPosition(), nullptr, this->GetGamePanel());
    }

    virtual void CloseOnClickOutside()
    {
        if (m_navigation.IsClickedBeside())
            this->Close(false);
    }

    // Does what m_table defines for the win. For example, records the win in the profile, and starts the
    // timer after which the player leaves the puzzle. If the puzzle must show something first, override OnWin
    // and call this function later.
    void Finish()
    {
        m_table.finished.Set(*this);
        m_items.InsertAll();
        m_navigation.MoveResumePoint();
        // Hide the instruction: nothing is left to do, and the win may reveal something that the instruction
        // would cover.
        m_navigation.ShowInstruction(false);
        if (m_table.winSound)
            PlaySoundEffect(m_table.winSound);
        this->SetTimer(PuzzleNavigation::QUIT_TIMER, m_table.quitTime);
        if (m_table.lockTime == PuzzleTable::FOR_GOOD)
            this->SetInputLocked(true);
        else if (m_table.lockTime > 0)
            this->LockInput(m_table.lockTime);
    }

    // False in a replay, and if the puzzle was won on an earlier visit.
    bool EarnsReward() const { return !m_wonBefore && !this->IsBonusReplay(); }
    virtual void ReturnFromPuzzle() { m_navigation.Return(); }

    PuzzleItems m_items;
    PuzzleNavigation m_navigation;

private:
    bool IsPointingAtExit() const
    {
        Model* exit = m_navigation.GetExit();
        return exit && exit->HitTest(Mouse::Instance().GetPosition());
    }

    // If the player clicks the exit while a piece follows the pointer, puts the piece back and leaves the
    // puzzle. Without this function, the click would only drop the piece on the exit, and the next click
    // would pick the piece up again. If the player drags a piece with the button held, they can still drop it
    // on the exit.
    void HandleExitClickDuringDrag()
    {
        Mouse& mouse = Mouse::Instance();
        const DragRecord* drag = this->GetRunningDrag();
        if (!drag || drag->pickUp || !mouse.WentDown(drag->touch) || !IsPointingAtExit() ||
            this->IsPointInMenuZone(mouse.GetPosition()) || !this->TakesInput())
            return;
        mouse.SetPressTaker(this);
        GameLevel::CaptureTouch(drag->touch);
        this->CancelAllDrags(true, false);
        // CancelAllDrags leaves a slider where it is. If this position is right by chance, the puzzle is now
        // won, and the player leaves it anyway.
        if (!this->IsWon())
            m_navigation.LeaveThrough(m_navigation.GetExit());
    }

    // True if the piece can't be moved until the player inserts an item.
    bool WaitsForItems(const TransformNode* piece) const
    {
        return m_items.FindMissingAs(piece) || (m_table.piecesWaitForItems && !m_items.AreAllIn());
    }

    // Returns the cursor for the pointer's position. `zone` is the zone under the pointer, or null. The
    // zone's cursor takes precedence over that of the pieces.
    int GetCursorOver(Model* zone)
    {
        if (zone && zone->HasIntAttribute("Cursor"))
            return zone->GetAttributeInt("Cursor");
        if (zone && PuzzleNavigation::IsExit(zone))
            return CURSOR_DOWN;
        if (zone && (m_items.FindMissingIn(zone) || CannotMoveYet(zone)))
            return CURSOR_QUESTION;
        if constexpr (std::derived_from<Base, mgBase>) {
            if (this->IsPointingAtControl())
                return HasMoves() ? CURSOR_TAKE : CURSOR_QUESTION;
        }
        return zone && GameLevel::IsDragable(zone) && !WaitsForItems(zone) ? CURSOR_TAKE : CURSOR_PLAIN;
    }

    const PuzzleTable& m_table;
    bool m_wonBefore = false;
};
