#pragma once

#include <vector>

// The pieces that the player has selected by a click on each, until there are two and something comes of the
// pair.
template <class Piece>
class PairSelection
{
public:
    // While two are selected, a click adds nothing. The operations of the puzzle: for a piece that has just
    // come into the selection, for the only one in it when that is clicked again, and for the end of every
    // click but the first.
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
        // The pair may have been the last one, and the win the end of the level.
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
