/*
 * Runs a jigsaw on top of the dragable items. While the board opens, Reset records where each
 * piece lies as its right place, moves it to its start, and then either places it again or shows
 * it as loose. From then on, the node attribute "Placed" tells the two kinds apart, and a placed
 * piece also leaves the dragable items and the click zones. The end of a drag reaches
 * ReturnDraggedItem, which places a piece that fits and then checks for a win.
 */
#include "minigames/moving/mgPuzzle.h"

#include "minigames/BoardNodes.h"

// --- Opening ---

void mgPuzzle::Reset()
{
    SetSnapToCursor(false);
    mgMovingItemsBase::Reset();
    PaneObject* panel = GetGamePanel();
    for (Model* piece : GetItems()) {
        // The base class has called RestoreState, which here only sets "Placed" and moves nothing.
        // The piece still lies where the document puts it, so read its right position now, before
        // the code below moves it.
        const math::vector2 right = piece->GetPositionIn(panel);
        SetRightPosition(piece, right.x, right.y);
        if (Model* start = FindNode("InitialPosition_" + GetItemKey(piece))) {
            PutAt(piece, start->GetPositionIn(panel), panel);
            start->SetVisible(false);
        } else {
            Scatter(piece);
        }
        if (IsPlaced(piece))
            PlacePiece(piece, true);
        else
            ShowLoose(piece);
    }
    CheckWin();
}

void mgPuzzle::PlaceRandomPieces(int count)
{
    std::vector<Model*> loose = GetLoosePieces();
    Shuffle(loose);
    // PlacePiece removes pieces from the dragable items, so the loop runs over a list taken
    // beforehand. If `count` exceeds its size, all pieces are placed.
    for (Model* piece : loose) {
        if (count-- > 0)
            PlacePiece(piece, true);
    }
    // Save the placed pieces now, because this function is only called on the player's first visit.
    SaveState();
}

// --- The pieces ---

math::vector2 mgPuzzle::GetRightPosition(const TransformNode* node)
{
    return {node->GetAttributeFloat("RightPosX"), node->GetAttributeFloat("RightPosY")};
}

void mgPuzzle::SetRightPosition(TransformNode* node, float x, float y)
{
    node->SetAttributeFloat("RightPosX", x);
    node->SetAttributeFloat("RightPosY", y);
}

bool mgPuzzle::IsPlaced(const TransformNode* node)
{
    return node && node->GetAttributeInt("Placed") > 0;
}

std::vector<Model*> mgPuzzle::GetLoosePieces()
{
    std::vector<Model*> pieces = GetItems();
    std::erase_if(pieces, IsPlaced);
    return pieces;
}

void mgPuzzle::ShowLoose(Model* piece)
{
    Tint(piece, 0x00A0A0A0);
    piece->PlayAnimation("fadeins", 0.3f);
}

Model* mgPuzzle::FindPiece(const std::string& text)
{
    for (Model* piece : GetLoosePieces()) {
        if (NameContains(*piece, text)) {
            ShowLoose(piece);
            return piece;
        }
    }
    return nullptr;
}

Model* mgPuzzle::MovePiece(const std::string& text, math::vector2 position)
{
    Model* piece = FindPiece(text);
    if (piece)
        PutAt(piece, position, GetGamePanel());
    ClampToMoveRect(piece);
    return piece;
}

// --- Placing ---

void mgPuzzle::ReturnDraggedItem(TransformNode* node, bool goBack, bool noAnimation)
{
    // Decide this before the base call, because that call may move the piece back to its old
    // place.
    const bool fits = !IsOver() && IsItem(node) && !IsPlaced(node) && IsNearItsPlace(node);
    mgMovingItemsBase::ReturnDraggedItem(node, goBack, noAnimation);
    if (fits) {
        PlacePiece(node->AsModel(), false);
        CheckWin();
    }
}

bool mgPuzzle::IsNearItsPlace(TransformNode* piece)
{
    // With the default distance of 30, a piece 29 units away snaps in, but one exactly 30 away
    // doesn't.
    return (piece->GetPositionIn(GetGamePanel()) - GetRightPosition(piece)).Length() <
           static_cast<float>(m_snapDistance);
}

void mgPuzzle::MoveToRightPosition(Model* piece)
{
    if (piece)
        PutAt(piece, GetRightPosition(piece), GetGamePanel());
}

// The caller has to check for a win afterwards. Restack numbers the items below ABOVE_ITEMS, so
// subtracting that value makes the number negative: 298 becomes -2. With up to 300 items, the
// loose pieces stay at 0 or above, and so in front.
void mgPuzzle::PlacePiece(Model* piece, bool instant)
{
    if (instant) {
        piece->RemoveAnimators();
        MoveToRightPosition(piece);
    } else {
        const math::vector2 target =
            ConvertPoint(GetRightPosition(piece), GetGamePanel(), piece->GetParent());
        piece->MoveTo(target, piece->GetMoveSpeed(target, 500, 0.01f, 0.3f));
    }
    RemoveDragableItem(piece);
    RemoveZone(piece);
    piece->SetAttributeInt("Placed", 1);
    Tint(piece, COLOR_PLAIN);
    // Sort the piece below all loose pieces.
    piece->AddSort(-ABOVE_ITEMS, true);
    if (!instant)
        SaveState();
}

void mgPuzzle::CheckWin()
{
    if (GetLoosePieces().empty())
        Win();
}

void mgPuzzle::ShowSolved()
{
    for (Model* piece : GetLoosePieces()) {
        piece->RemoveAnimators();
        MoveToRightPosition(piece);
        Tint(piece, COLOR_PLAIN);
        piece->PlayAnimation("fadein", 1.0f);
    }
}

// --- The profile ---

void mgPuzzle::SaveState()
{
    // Placed pieces are no longer dragable, so GetItems would miss them.
    for (const Model* piece : FindNodes("item_*")) {
        if (IsOnBoard(piece))
            SaveValue(piece->GetName(), IsPlaced(piece) ? 1 : 0);
    }
}

void mgPuzzle::RestoreState()
{
    // A negative value counts as 0, so the piece is loose.
    for (Model* piece : FindNodes("item_*"))
        piece->SetAttributeInt("Placed", std::max(LoadValue(piece->GetName()), 0));
}
