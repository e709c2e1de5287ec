#include "puzzles/GapJigsaw.h"

namespace {
constexpr char MISSING_PIECE[] = "item_pazl8";

const PuzzleTable TABLE = {
    .items = {{.name = "Mothers_MosaicPiece",
               .added = {PuzzleFlag::Level, "item_8_Added"},
               .mirror = {PuzzleFlag::Global, "mothers_mosaic_part_inserted"},
               .node = MISSING_PIECE,
               .hint = GapJigsaw::GAP_HINT,
               .target = GapJigsaw::GAP}},
    .missingItemText = GapJigsaw::GAP_HINT,
    .itemsAtHandText = "$ID_PUZZLE_MOTHERS_MOSAIC",
    .finished = {PuzzleFlag::Chapter, "mothers_mosaic_finished"},
    .returnTo = "Table",
};

// The mosaic in the crypt, which shows who sits where at the table.
class mgMothers_Mosaic : public GapJigsaw
{
public:
    mgMothers_Mosaic() : GapJigsaw(TABLE, "Gate_Puzzle_RightPlace") {}

    void OnWin() override
    {
        ShowSolved();
        GapJigsaw::OnWin();
    }

protected:
    void AddMissingPiece(Model* piece) override
    {
        piece->AddSort(ABOVE_ITEMS, true);
        RemoveDropZone(FindNode(GAP));
        GapJigsaw::AddMissingPiece(piece);
    }

    void ShowSolved() override
    {
        GapJigsaw::ShowSolved();
        // If the puzzle was skipped before the missing piece was inserted, show this piece in its place, too.
        if (Model* piece = FindNode(MISSING_PIECE); piece && !m_items.AreAllIn()) {
            Tint(piece, COLOR_PLAIN);
            MoveToRightPosition(piece);
            FadeIn(piece, 1);
        }
    }
};

const RegisterLevel<mgMothers_Mosaic> registration("Mosaic", "Mothers");
} // namespace
