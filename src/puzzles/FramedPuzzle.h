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
#include "puzzles/PuzzleWays.h"
#include "scene/ShowNode.h"
#include "shell/story/krGameManager.h"

// What every puzzle of the game does round the rules of its Base: it takes the items that it needs, may be
// skipped once they are at hand, tells the scenes of its win, and leads out again. A puzzle is its table and
// what it does besides. This is the whole file of one:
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
// OnWin may already come inside Init. The finder asks CanSkip of puzzles that were never opened.
template <class Base>
class FramedPuzzle : public Base
{
public:
    // The table must outlive the puzzle.
    explicit FramedPuzzle(const PuzzleTable& table)
        : m_items(*this, table.items), m_ways(*this, table), m_table(table)
    {
    }

    // --- Opening ---

    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        m_wonBefore = m_ways.IsCompleted(level, chapter);
        if (m_wonBefore)
            this->SetAchievementsEnabled(false);
        Base::Init(level, chapter, previousLevel, previousChapter);
        m_ways.Open();
        if (this->IsWon())
            return;
        m_items.ShowGaps();
        SayWhatIsLacking();
    }

    std::string GetGameplayPanelName() const override
    {
        return m_table.kind == PuzzleTable::Computer ? "ComputerMinigame_wide" : Base::GetGameplayPanelName();
    }

    bool UseWidePanel() const override { return m_table.kind != PuzzleTable::Computer; }

    // --- Playing ---

    bool Update(float time) override
    {
        LeaveWithFullHand();
        if (!Base::Update(time))
            return false;
        // Most pieces are no zones. A move may have taken away the one under a resting pointer.
        if (const Mouse& mouse = Mouse::Instance(); mouse.HasMoved() || mouse.WentUp(0))
            krGameManager::Instance().SetCursor(GetCursorOver(this->GetHoverZone()));
        CloseOnClickOutside();
        return true;
    }

    bool OnZoneHover(Model* zone, bool entered) override
    {
        krGameManager::Instance().SetCursor(entered ? GetCursorOver(zone) : CURSOR_PLAIN);
        return PuzzleWays::IsExit(zone) || Base::OnZoneHover(zone, entered);
    }

    bool OnZoneClick(Model* zone, int touch) override
    {
        if (PuzzleWays::IsExit(zone)) {
            m_ways.TakeExit(zone);
            return true;
        }
        if (const NeededItem* item = m_items.FindMissingIn(zone); item && item->hint) {
            this->ShowTutorialText(item->hint);
            return true;
        }
        return Base::OnZoneClick(zone, touch);
    }

    // Whoever only reads what is missing loses no time by it.
    bool CanAct() const override { return Base::CanAct() && HasMoves(); }

    // --- Items of the inventory, which the Base would take for its pieces ---

    bool CanDrag(TransformNode* node, DragRecord& drag) override
    {
        if (!IsFromInventory(node))
            return !WaitsForItems(node) && Base::CanDrag(node, drag);
        const bool free = GameLevel::CanDrag(node, drag);
        // A piece may be held where it was pressed. An item that was in the hand before is far from there.
        drag.snapToCursor = true;
        return free;
    }

    bool OnDrop(TransformNode* node, Model* target) override
    {
        if (!IsFromInventory(node))
            return Base::OnDrop(node, target);
        if (this->IsWon() || this->IsPointInMenuZone(Mouse::Instance().GetPosition()))
            return false;
        // Whoever leaves with something in his hand keeps it.
        if (IsPointingAtExit()) {
            m_ways.TakeExit(m_ways.GetExit());
            return false;
        }
        const NeededItem* item = m_items.FindMissing(node->GetName());
        if (!item || !TakesItem(*item, target)) {
            // The last offer: it goes back to the bar.
            if (!target)
                ExplainRefusal();
            return false;
        }
        // What was said of it is no longer true, and stands where the instruction comes.
        this->HideTutorialText();
        m_items.Insert(*item, node);
        OnItemInserted(*item, target);
        // The flags say that it is in: the board must never be saved without it.
        this->SaveState();
        // Whoever puts it in by a double click doesn't mean the board beneath.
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

    bool HasPartAtHand() const override { return m_items.IsAnyAtHand(); }

    // Too early, it tells the player why.
    bool Skip() override
    {
        if (CanSkip()) {
            // What it lacked is no longer true.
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
        if (name == PuzzleWays::QUIT_TIMER)
            ReturnFromPuzzle();
        else if (name == PuzzleWays::INSTRUCTION_TIMER)
            m_ways.ShowInstruction(true);
        else
            Base::OnTimer(name);
    }

    void Close(bool now) override
    {
        // There is no scene below one that fills the screen.
        if (Model* exit = now ? nullptr : m_ways.GetExit()) {
            OnZoneClick(exit, 0);
            return;
        }
        if (m_table.instructionComesLate)
            m_ways.ShowInstruction(false);
        if (!now && m_ways.BeginClosing())
            return;
        const bool overlay = m_ways.IsOverlay();
        // This may be the end of the level.
        Base::Close(now);
        if (now && overlay)
            PuzzleWays::GiveBarBack();
    }

protected:
    static bool IsFromInventory(const TransformNode* node)
    {
        return dynamic_cast<const advInventoryItem*>(node) != nullptr;
    }

    // On opening, and wherever the puzzle wants it said again. False when there is nothing to say, as there
    // is once all items are in.
    virtual bool SayWhatIsLacking()
    {
        const char* text = m_items.AreAllAtHand() ? m_table.saysWhenAtHand : m_table.saysWhenLacking;
        if (!text || m_items.AreAllIn())
            return false;
        this->ShowTutorialText(text);
        return true;
    }

    // To a skip that comes too early, and to an item that the puzzle doesn't take.
    virtual void ExplainRefusal()
    {
        if (!SayWhatIsLacking())
            m_items.SayHint();
    }

    // Something on the board can be moved now; until then a click on its controls only says why not. A puzzle
    // says so itself where that doesn't depend on all items.
    virtual bool HasMoves() const { return m_items.AreAllIn(); }
    // A click on this piece only says why it can't be moved yet.
    virtual bool IsHeldBack(const Model* /*piece*/) const { return false; }

    // For the Init of a jigsaw: the help that the difficulty grants, once for each player.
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

    // For Init: one that is opened again after its win shows that, and leads out. True when it does.
    bool WinAgainIfFinished()
    {
        if (this->IsBonusReplay() || !m_table.finished.IsSet(*this))
            return false;
        this->SetAchievementsEnabled(false);
        this->GameWin(true);
        return true;
    }

    // A missing item is offered to each drop zone under it, and then with null.
    virtual bool TakesItem(const NeededItem& item, Model* target)
    {
        return PuzzleItems::IsTarget(item, target);
    }
    // The item has left the inventory and its flags are set. GetPointer tells where it was let go.
    virtual void OnItemInserted(const NeededItem& item, Model* /*target*/) { m_items.ShowInserted(item); }
    // In the frame of the game panel.
    math::vector2 GetPointer() const
    {
        return ConvertPoint(Mouse::Instance().GetPosition(), nullptr, this->GetGamePanel());
    }

    virtual void CloseOnClickOutside()
    {
        if (m_ways.IsClickedBeside())
            this->Close(false);
    }

    // All that the table says of the win. A puzzle whose end comes later than its win calls it then.
    void Finish()
    {
        m_table.finished.Set(*this);
        m_items.RemoveFromInventory();
        m_ways.MoveResumePoint();
        // Nothing is left to do, and the win may open something behind it.
        m_ways.ShowInstruction(false);
        if (m_table.winSound)
            PlaySoundEffect(m_table.winSound);
        this->SetTimer(PuzzleWays::QUIT_TIMER, m_table.quitTime);
        if (m_table.lockTime == PuzzleTable::FOR_GOOD)
            this->SetInputLocked(true);
        else if (m_table.lockTime > 0)
            this->LockInput(m_table.lockTime);
    }

    // False when the puzzle was won on an earlier visit.
    bool EarnsReward() const { return !m_wonBefore && !this->IsBonusReplay(); }
    virtual void ReturnFromPuzzle() { m_ways.Return(); }

    PuzzleItems m_items;
    PuzzleWays m_ways;

private:
    bool IsPointingAtExit() const
    {
        Model* exit = m_ways.GetExit();
        return exit && exit->HitTest(Mouse::Instance().GetPosition());
    }

    // What hangs in the hand since a click would only be laid down there by the next one, and taken up again
    // by the one after. What is dragged there with the button held may lie there.
    void LeaveWithFullHand()
    {
        Mouse& mouse = Mouse::Instance();
        const DragRecord* drag = this->GetRunningDrag();
        if (!drag || drag->pickUp || !mouse.WentDown(drag->touch) || !IsPointingAtExit() ||
            this->IsPointInMenuZone(mouse.GetPosition()) || !this->TakesInput())
            return;
        mouse.SetPressTaker(this);
        GameLevel::CaptureTouch(drag->touch);
        this->CancelAllDrags(true, false);
        // A slider may have come right by it, and the win leads out by itself.
        if (!this->IsWon())
            m_ways.TakeExit(m_ways.GetExit());
    }

    // A piece that can't be moved yet.
    bool WaitsForItems(const TransformNode* piece) const
    {
        return m_items.FindMissingAs(piece) || (m_table.piecesWaitForItems && !m_items.AreAllIn());
    }

    // What the zone under the pointer has to say comes first; null for none.
    int GetCursorOver(Model* zone)
    {
        if (zone && zone->HasIntAttribute("Cursor"))
            return zone->GetAttributeInt("Cursor");
        if (zone && PuzzleWays::IsExit(zone))
            return CURSOR_DOWN;
        if (zone && (m_items.FindMissingIn(zone) || IsHeldBack(zone)))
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
