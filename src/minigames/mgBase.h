#pragma once

#include "core/math/Random.h"
#include "game/GameLevel.h"

#include <algorithm>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// Base class of all puzzles. Handles presses and the win, and saves the solve time and the charge of the skip
// button in the profile. Derived classes add the rules. docs/puzzles.md lists what each class reads from its
// panel.
//
// Hooks, even OnWin, may be called during Init. A hook may make the player travel, which closes the puzzle.
// After you call a hook, check IsClosed before you access a node.
class mgBase : public GameLevel
{
public:
    // If the panel isn't open yet, opens it, selects the puzzle's scope in the profile, and loads the solve
    // time and the charge of the skip button. Then calls InitBoard, if there is a panel.
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override;
    bool CanSkip() const override { return true; }
    // Also marks presses on the board as taken by the puzzle, even if they hit nothing. Only the puzzle can
    // then take the second press of a double click.
    bool Update(float time) override;
    // Calls SaveState, and saves the solve time and the charge of the skip button.
    void SaveProgress() override;
    // Once the puzzle is over, returns false for all nodes on the board.
    bool CanDrag(TransformNode* node, DragRecord& drag) override;

    // True once the puzzle is won, skipped or closed. Derived classes must then ignore the player's moves.
    bool IsOver() const { return IsWon() || IsClosed(); }

protected:
    // --- Opening ---

    // Override this to find the nodes and to restore the saved state. Only called if there is a panel.
    virtual void InitBoard() = 0;

    // Finds nodes at any depth of the game panel, in the order of the document. But a node that was dragged
    // or attached later comes before its siblings. FindNode returns the first match, or null.
    Model* FindNode(const std::string& pattern) const;
    std::vector<Model*> FindNodes(const std::string& pattern) const;
    // RequireNode and RequireNodes are like FindNode and FindNodes, but log a mistake in the panel if nothing
    // matches.
    Model* RequireNode(const std::string& pattern) const;
    // Fades all nodes that match the pattern in or out. If `seconds` is 0, shows or hides them at once.
    void ShowNodes(const std::string& pattern, bool visible, float seconds = 0) const;
    std::vector<Model*> RequireNodes(const std::string& pattern) const;

    // The largest number of attempts to find a suitable random start, for example one that isn't already
    // solved.
    static constexpr int MAX_START_ATTEMPTS = 100;
    template <class List>
    void Shuffle(List& list)
    {
        for (int i = 1; i < static_cast<int>(list.size()); ++i)
            std::iter_swap(list.begin() + i, list.begin() + m_random.NextInt(0, i));
    }

    // LoadValue and SaveValue handle a value in the puzzle's scope of the profile. LoadValue returns -1 if
    // nothing is stored.
    int LoadValue(std::string_view key) const;
    void SaveValue(std::string_view key, int value) const;

    // --- Playing ---

    // True if the pointer is over a piece that the player can press. Derived classes call this to choose the
    // cursor.
    bool IsPointingAtControl();
    // Override this to return true where the board has pieces that the player can press. Leave out objects
    // that the player has to find, because the cursor would reveal them.
    virtual bool HasControlAt(math::vector2 /*point*/) { return false; }
    // True if a visible node of the list lies at the point.
    static bool IsAnyAt(const std::vector<Model*>& nodes, math::vector2 point);

    // If a touch presses the model in this frame, captures that touch, so that later code ignores the press.
    // Skips touches that can't act in the level now (see IsTouchFree). CapturePress returns true if it has
    // captured a touch. CapturePressingTouch returns the touch, or -1.
    bool CapturePress(Model* model) { return CapturePressingTouch(model) != -1; }
    int CapturePressingTouch(Model* model);
    // False for the second press of a double click that began on the same piece. Call this at each click if a
    // second click on the piece would only undo or repeat the first click.
    bool AcceptClick(const Model* piece) { return std::exchange(m_clicked, piece) != piece; }
    // Returns the position of the touch in the coordinates of the node `frame`. Null stands for the screen.
    static math::vector2 GetPointerIn(TransformNode* frame, int touch);

    // True if the node belongs to the board. Check this in OnDrop and the other functions for drags, because
    // they are also called for items from the inventory.
    bool IsOnBoard(const TransformNode* node);
    // Null if the node isn't being dragged.
    DragRecord* FindRunningDrag(const TransformNode* node);
    // Puts the piece back under its old parent and at its old position, so that it doesn't follow the
    // pointer. Call this in OnDragStart for pieces that the puzzle moves itself.
    static void DetachFromCarrier(DragRecord& drag);
    // Returns the clicked piece, or null if the zone isn't in `pieces`. Call this in OnZoneRelease for pieces
    // that can be both dragged and clicked. If the press had already started a drag, but not lifted the
    // piece, the drag ends.
    Model* FindClickedPiece(const std::vector<Model*>& pieces, Model* zone);
    // True if the bar covers the middle of the node, wherever the pointer is. Check this in OnDrop: if the
    // node stayed there, the player might not be able to press it again.
    bool IsReleasedOverMenu(TransformNode* node) const;
    // Ends the drag and leaves the node where it is. If the bar covers the node's middle, the node returns to
    // its old place instead.
    void PutDown(TransformNode* node);

    // --- The end ---

    // Calls GameWin, unless the puzzle is closed: a move that only ends because the puzzle closes must not
    // win the puzzle.
    void Win();
    // Calls SaveProgress first.
    void OnClose() override;

    // Init sets the seed. If recorded input is played back, the random numbers are the same as in the
    // recording.
    math::Random m_random;

private:
    // The piece passed to the latest call of AcceptClick. Each press resets m_clicked to null, except the
    // second press of a double click. Only compared, never dereferenced.
    const Model* m_clicked = nullptr;
};
