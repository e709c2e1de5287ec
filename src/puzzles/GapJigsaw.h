#pragma once

#include "minigames/moving/mgPuzzle.h"
#include "puzzles/FramedPuzzle.h"

// A jigsaw with one missing piece, which is the only item in the PuzzleTable. The player can place all other
// pieces first. After that, a click on the gap explains that a piece is missing.
class GapJigsaw : public FramedPuzzle<mgPuzzle>
{
public:
    static constexpr char GAP[] = "zone_missing_piece";
    static constexpr char GAP_HINT[] = "$ID_HINT_SISTERS_KITCHEN_PUZZLE_MISSING";

    // `sound` is played when a piece is placed.
    GapJigsaw(const PuzzleTable& table, const char* sound);

    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override;
    // If the player opened the puzzle while holding the missing piece, puts this piece on the board as a
    // loose piece.
    void OnStart() override;
    bool OnZoneClick(Model* zone, int touch) override;

protected:
    bool HasMoves() const override;
    // Puts the piece where the item was dropped, or in its right place if that is near.
    void OnItemInserted(const NeededItem& item, Model* target) override;
    // Shows the missing piece on the board, and lets the player drag it like the others.
    virtual void AddMissingPiece(Model* piece);
    void PlaceRandomPieces(int count) override;
    void PlacePiece(Model* piece, bool instant) override;
    void CheckWin() override;

private:
    void OfferGap();

    const char* m_missingPiece;
    const char* m_sound;
};
