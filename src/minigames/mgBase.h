#pragma once

#include "core/math/Random.h"
#include "game/GameLevel.h"

#include <algorithm>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// What all kinds of puzzles share: their scope in the profile, skip charge and solve time, the test for a
// press and the end of the game. A kind adds its rules; docs/puzzles.md says what each reads from its panel.
//
// Hooks, OnWin among them, may already be called during Init. They may travel: whoever goes on after one asks
// IsClosed before he touches a node.
class mgBase : public GameLevel
{
public:
    // Opens the panel, selects the scope and loads the timers, unless that is done; then InitBoard.
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override;
    bool CanSkip() const override { return true; }
    // Each press that reaches the puzzle is its own, whatever it finds there.
    bool Update(float time) override;
    // SaveState and the timers.
    void SaveProgress() override;
    // Once the game is over, nothing of the board can be taken.
    bool CanDrag(TransformNode* node, DragRecord& drag) override;

    // Won, skipped or closed: no move is taken any more, and what moved stands still.
    bool IsOver() const { return IsWon() || IsClosed(); }

protected:
    // --- Opening ---

    // Finds the nodes and brings back what was saved. Only called when there is a panel.
    virtual void InitBoard() = 0;

    // Anywhere below the game panel, in the order of the document.
    Model* FindNode(const std::string& pattern) const;
    std::vector<Model*> FindNodes(const std::string& pattern) const;
    // The same for what the puzzle can't do without: finding none costs a line in the log.
    Model* RequireNode(const std::string& pattern) const;
    // All that match, as Fade does it.
    void ShowNodes(const std::string& pattern, bool visible, float seconds = 0) const;
    std::vector<Model*> RequireNodes(const std::string& pattern) const;

    // A start that is solved already is drawn again, so often at most.
    static constexpr int MOST_DRAWS = 100;
    template <class List>
    void Shuffle(List& list)
    {
        for (int i = 1; i < static_cast<int>(list.size()); ++i)
            std::iter_swap(list.begin() + i, list.begin() + m_random.NextInt(0, i));
    }

    // In the puzzle's scope; -1 for what isn't stored.
    int LoadValue(std::string_view key) const;
    void SaveValue(std::string_view key, int value) const;

    // --- Playing ---

    // For the cursor: a press would work a piece of the board.
    bool IsPointingAtControl();
    // Each kind says where it has such pieces, but keeps to itself what the player has to find.
    virtual bool HasControlAt(math::vector2 /*point*/) { return false; }
    // Of those that are shown.
    static bool IsAnyAt(const std::vector<Model*>& nodes, math::vector2 point);

    // True when the model is pressed in this frame, by a touch that may start something. That is captured.
    bool TakePress(Model* model) { return TakePressingTouch(model) != -1; }
    int TakePressingTouch(Model* model);
    // For a piece on which a second click would undo the first, or say the same twice. Asked at each click on
    // it, and false for the second press of a double click that began on it.
    bool TakeClick(const Model* piece) { return std::exchange(m_clicked, piece) != piece; }
    // Where the touch is, in the frame of a node.
    static math::vector2 GetPointerIn(TransformNode* frame, int touch);

    // False for what comes from outside: an item of the inventory is dragable too while it is in the hand.
    bool IsOnBoard(const TransformNode* node);
    // Null when it has none that runs.
    DragRecord* FindRunningDrag(const TransformNode* node);
    // For OnDragStart, of a piece that the puzzle moves by itself: takes it off the carrier again.
    static void KeepAtHome(DragRecord& drag);
    // For OnZoneRelease, where a press may become a drag or a click. Ends the drag of one of these pieces
    // that hasn't lifted, and gives that piece; else the zone if it is one of them, else null.
    Model* TakeClickedPiece(const std::vector<Model*>& pieces, Model* zone);
    // For OnDrop: with its middle under the bar it could never be pressed again, wherever the hand is.
    bool IsReleasedOverMenu(TransformNode* node) const;
    // Ends its drag where it is, but under the bar with the way back.
    void PutDown(TransformNode* node);

    // --- The end ---

    // GameWin, but not for a move that the closing of the level has cut short.
    void Win();
    // SaveProgress, and then all that a level does.
    void OnClose() override;

    // Seeded by Init; a recorded session draws the same numbers again.
    math::Random m_random;

private:
    // The last one that has taken a click since the newest first press; only compared.
    const Model* m_clicked = nullptr;
};
