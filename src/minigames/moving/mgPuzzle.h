#pragma once

#include "minigames/moving/mgMovingItemsBase.h"

// A jigsaw: the pieces are scattered, and snap into the places where the panel has them. The dragable items
// are the loose ones; the profile keeps which are placed.
class mgPuzzle : public mgMovingItemsBase
{
public:
    bool CanSkip() const override { return true; }
    // Places a piece that is let go near its place, however its drag has ended.
    void ReturnDraggedItem(TransformNode* node, bool goBack, bool noAnimation) override;
    void SaveState() override;

    // In the frame of the game panel.
    static math::vector2 GetRightPosition(const TransformNode* node);
    static void SetRightPosition(TransformNode* node, float x, float y);
    static bool IsPlaced(const TransformNode* node);
    std::vector<Model*> GetLoosePieces();

protected:
    void Reset() override;
    void RestoreState() override;
    // So many of the loose pieces, as a help; that is saved.
    virtual void PlaceRandomPieces(int count);

    // Grey, and fading in.
    virtual void ShowLoose(Model* piece);
    // The first loose piece whose name holds the text, shown anew; null for none.
    virtual Model* FindPiece(const std::string& text);
    virtual Model* MovePiece(const std::string& text, math::vector2 position);

    bool IsNearItsPlace(TransformNode* piece);
    // Null is ignored.
    virtual void MoveToRightPosition(Model* piece);
    // For good: it is no dragable item and no click zone any more. Not instant: it glides, and is saved.
    virtual void PlacePiece(Model* piece, bool instant);
    virtual void CheckWin();
    // Only the picture: nothing is saved or won.
    virtual void ShowSolved();

    int m_snapDistance = 30;
};
