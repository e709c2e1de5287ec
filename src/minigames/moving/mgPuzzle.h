#pragma once

#include "minigames/moving/mgMovingItemsBase.h"

// A jigsaw puzzle. In the panel's document, all pieces lie in their right places. When the puzzle opens, the
// loose pieces are scattered. A piece snaps in if the player drops it near its right place. Only loose pieces
// can be dragged. The profile stores which pieces are placed.
class mgPuzzle : public mgMovingItemsBase
{
public:
    bool CanSkip() const override { return true; }
    // If the drag ends near the piece's right place, places the piece, even if the drag was cancelled.
    void ReturnDraggedItem(TransformNode* node, bool goBack, bool noAnimation) override;
    void SaveState() override;

    // In the coordinates of the game panel.
    static math::vector2 GetRightPosition(const TransformNode* node);
    static void SetRightPosition(TransformNode* node, float x, float y);
    static bool IsPlaced(const TransformNode* node);
    std::vector<Model*> GetLoosePieces();

protected:
    void Reset() override;
    void RestoreState() override;
    // To help the player, puts `count` random loose pieces in their right places. Then saves the state.
    virtual void PlaceRandomPieces(int count);

    // Makes the piece grey and fades it in.
    virtual void ShowLoose(Model* piece);
    // Calls ShowLoose for the first loose piece whose name contains the text, and returns the piece. Null if
    // there is none.
    virtual Model* FindPiece(const std::string& text);
    virtual Model* MovePiece(const std::string& text, math::vector2 position);

    bool IsNearItsPlace(TransformNode* piece);
    // Null is ignored.
    virtual void MoveToRightPosition(Model* piece);
    // Places the piece for good: it can no longer be dragged or clicked. If `instant` is false, the piece
    // glides to its place, and the state is saved.
    virtual void PlacePiece(Model* piece, bool instant);
    virtual void CheckWin();
    // Shows the solved picture, but saves nothing, and doesn't win the puzzle.
    virtual void ShowSolved();

    int m_snapDistance = 30;
};
