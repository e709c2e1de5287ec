#pragma once

#include "minigames/moving/mgPuzzle.h"
#include "puzzles/FramedPuzzle.h"

// A jigsaw that lacks one piece: the node of its table's only item. All others can be laid at once, and then
// the gap says what is missing.
class GapJigsaw : public FramedPuzzle<mgPuzzle>
{
public:
    static constexpr char GAP[] = "zone_missing_piece";
    static constexpr char GAP_HINT[] = "$ID_HINT_SISTERS_KITCHEN_PUZZLE_MISSING";

    // The sound is that of a piece which finds its place.
    GapJigsaw(const PuzzleTable& table, const char* sound);

    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override;
    // The missing piece lies with the others when the player has held it to the picture outside.
    void OnStart() override;
    bool OnZoneClick(Model* zone, int touch) override;

protected:
    bool HasMoves() const override;
    // The piece lies loose where the item was let go.
    void OnItemInserted(const NeededItem& item, Model* target) override;
    // From now on it can be laid like the others.
    virtual void AddMissingPiece(Model* piece);
    void PlaceRandomPieces(int count) override;
    void PlacePiece(Model* piece, bool instant) override;
    void CheckWin() override;

private:
    void OfferGap();

    const char* m_missingPiece;
    const char* m_sound;
};
