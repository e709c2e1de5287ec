#pragma once

#include "minigames/mgBase.h"
#include "minigames/tracks/HanoiPiece.h"

#include <map>

// A puzzle with pieces ("dummy_*") that slide along tracks from slot to slot. Only one piece moves at a time,
// and pieces can't pass each other. The player wins when each piece stands on its target. The derived class
// can save the arrangement.
class mgHanoiAdvanced : public mgBase
{
public:
    // Maps the name of each piece to the name of its slot.
    using Arrangement = std::map<std::string, std::string>;
    enum Options {
        DragPieces = 1,
        // To send a piece to a free slot, the player clicks the piece's slot, and then the free slot.
        ClickSlots = 2,
    };

    bool Update(float time) override;
    void UpdateDragInput(float time) override;
    bool CanDrag(TransformNode* node, DragRecord& drag) override;
    void OnDragStart(DragRecord& drag) override;
    void OnDragLift(TransformNode* node) override;
    void OnDragMove(TransformNode* node) override;
    void OnDragEnd(DragRecord& drag, bool dropped) override;
    void ReturnDraggedItem(TransformNode* node, bool goBack, bool noAnimation) override;
    bool OnZoneRelease(Model* zone, int touch) override;
    // Wins the puzzle when the timer "GameWin_NoSkip" or "GameWin_Skip" ends.
    void OnTimer(const std::string& name) override;
    // Restarts the puzzle if the difficulty has changed.
    void LoadTimers() override;
    bool Skip() override;
    void SaveState() override;

    // Returns the name of the attribute that contains a piece's start slot at this difficulty.
    static const char* GetStartAttribute(int difficulty);

    // Both functions return null if there is no such slot or piece.
    HanoiSlot* FindSlot(const std::string& name);
    HanoiPiece* FindPiece(const TransformNode* node);
    bool AllOnTarget() const;

protected:
    // Call this before Init.
    void SetOptions(int bits) { m_options = bits; }
    void InitBoard() override;
    void OnClose() override;
    // Override these functions to load and save the arrangement. They aren't called in a bonus replay. An
    // arrangement that doesn't fit the board is ignored.
    virtual void LoadArrangement(Arrangement& /*arrangement*/) {}
    virtual void SaveArrangement(const Arrangement& /*arrangement*/) {}

    void PlaceAtStartSlots();
    // Moves the piece's node to where the piece is now. Does nothing if the piece has no slot.
    void PlacePieceOnPath(const HanoiPiece& piece);
    // Fades in all pieces on their targets. Doesn't win the puzzle.
    void ShowSolved();

private:
    void AddSlot(Model* node);
    void AddPaths(HanoiSlot& slot);
    void AddPiece(Model* node);
    // Returns the slot whose name is in this attribute of the node. If there is none, logs a mistake and
    // returns null.
    HanoiSlot* RequireSlot(const Model* node, const std::string& attribute);
    bool RestoreArrangement();
    // Puts each piece on its slot. The list has one entry for each piece, which may be null.
    void Arrange(const std::vector<HanoiSlot*>& slots);
    // Returns the piece that the player holds, or that is still moving. Null if all pieces are at rest.
    HanoiPiece* FindPieceInFlight();
    void EndFlight();
    void ShowFlight(const HanoiPiece& piece);

    int m_options = DragPieces;
    std::map<std::string, HanoiSlot> m_slots;
    // The keys are the names of the animations that define the shapes of the paths.
    std::map<std::string, HanoiPath> m_paths;
    std::vector<HanoiPiece> m_pieces;
    int m_difficulty = 0;

    // The offset from the pointer to the held piece.
    math::vector2 m_grabOffset;
    // The piece that the player has chosen with a click on its slot.
    HanoiPiece* m_chosen = nullptr;
    // The time, in seconds, that has passed since the moving piece's last step (see HanoiPiece::STEP).
    float m_timeLeft = 0;
};
