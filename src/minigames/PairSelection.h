#pragma once

#include <vector>

// The pieces that the player has selected, two at most. The puzzle uses a complete pair, for example to swap
// the two pieces, and then clears the selection.
template <class Piece>
class PairSelection
{
public:
    // Handles a click on a piece. The puzzle passes three of its functions:
    // - `select` is called after the piece was added to the selection.
    // - `clickSameAgain` is called instead if the piece was already the only selected piece.
    // - `endClick` is called at the end of the click, if a piece was already selected before the click.
    //
    // While two pieces are selected, a click only calls `endClick`.
    template <class Puzzle>
    void Click(Puzzle& puzzle, Piece piece, void (Puzzle::*select)(Piece),
               void (Puzzle::*clickSameAgain)(Piece), void (Puzzle::*endClick)(Piece))
    {
        const std::size_t before = m_pieces.size();
        if (before == 1 && m_pieces.front() == piece) {
            (puzzle.*clickSameAgain)(piece);
        } else if (before < 2) {
            m_pieces.push_back(piece);
            (puzzle.*select)(piece);
        }
        // Check IsClosed first: the click may have won the puzzle, which may have closed the level.
        if (before > 0 && !puzzle.IsClosed())
            (puzzle.*endClick)(piece);
    }
    void Remove(Piece piece) { std::erase(m_pieces, piece); }
    void Clear() { m_pieces.clear(); }

    // In the order of the clicks.
    const std::vector<Piece>& Get() const { return m_pieces; }
    bool IsEmpty() const { return m_pieces.empty(); }
    bool IsPair() const { return m_pieces.size() == 2; }

private:
    std::vector<Piece> m_pieces;
};
