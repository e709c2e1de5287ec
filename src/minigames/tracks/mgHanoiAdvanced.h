#pragma once

#include "minigames/mgBase.h"
#include "minigames/tracks/HanoiPiece.h"

#include <map>

// Figures ("dummy_*") slide along tracks from slot to slot, one at a time and never past each other, until
// each stands on its target. Keeping where they stand is up to the derived puzzle.
class mgHanoiAdvanced : public mgBase
{
public:
    // The name of each piece's slot, by the name of the piece.
    using Arrangement = std::map<std::string, std::string>;
    enum Options {
        DragPieces = 1,
        // A click on a piece's slot and one on a free slot send it there.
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
    // "GameWin_NoSkip" and "GameWin_Skip" end the game.
    void OnTimer(const std::string& name) override;
    // Another difficulty starts the game anew.
    void LoadTimers() override;
    bool Skip() override;
    void SaveState() override;

    // The attribute in which a piece names the slot where it begins.
    static const char* GetStartAttribute(int difficulty);

    // Null for none.
    HanoiSlot* FindSlot(const std::string& name);
    HanoiPiece* FindPiece(const TransformNode* node);
    bool AllOnTarget() const;

protected:
    // Before Init.
    void SetOptions(int bits) { m_options = bits; }
    void InitBoard() override;
    void OnClose() override;
    // Neither is called in a bonus replay. What doesn't fit the board is dropped.
    virtual void LoadArrangement(Arrangement& /*arrangement*/) {}
    virtual void SaveArrangement(const Arrangement& /*arrangement*/) {}

    void PlaceAtStartSlots();
    // Puts the node where the piece is.
    void PlacePieceOnPath(const HanoiPiece& piece);
    // Only the picture: all figures fade in on their targets.
    void ShowSolved();

private:
    void AddSlot(Model* node);
    void AddPaths(HanoiSlot& slot);
    void AddPiece(Model* node);
    // The slot that an attribute of the node names.
    HanoiSlot* RequireSlot(const Model* node, const std::string& attribute);
    bool RestoreArrangement();
    // A slot, or null, for each piece.
    void Arrange(const std::vector<HanoiSlot*>& slots);
    // The piece that is in the hand, or on its way by itself.
    HanoiPiece* FindPieceInFlight();
    void EndFlight();
    void ShowFlight(const HanoiPiece& piece);

    int m_options = DragPieces;
    std::map<std::string, HanoiSlot> m_slots;
    // By the names of their animations.
    std::map<std::string, HanoiPath> m_paths;
    std::vector<HanoiPiece> m_pieces;
    int m_difficulty = 0;

    // From the pointer to the piece in the hand.
    math::vector2 m_grabOffset;
    // The piece that was chosen by a click on its slot.
    HanoiPiece* m_chosen = nullptr;
    // What the frames have brought beyond whole steps.
    float m_timeLeft = 0;
};
