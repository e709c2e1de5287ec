#include "puzzles/GapJigsaw.h"

#include "adventure/inventory/advInventory.h"

GapJigsaw::GapJigsaw(const PuzzleTable& table, const char* sound)
    : FramedPuzzle(table), m_missingPiece(table.items.front().node), m_sound(sound)
{
}

void GapJigsaw::Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
                     const std::string& previousChapter)
{
    FramedPuzzle::Init(level, chapter, previousLevel, previousChapter);
    if (IsOver() || m_items.AreAllIn())
        return;
    RemoveDragableItemByName(m_missingPiece);
    OfferGap();
}

void GapJigsaw::OnStart()
{
    FramedPuzzle::OnStart();
    const std::string held = krGameManager::Instance().GetHeldItemName();
    const NeededItem* item = IsOver() ? nullptr : m_items.FindMissing(held);
    Model* piece = item ? FindNode(m_missingPiece) : nullptr;
    if (!piece)
        return;
    HideTutorialText();
    m_items.Insert(*item, advInventory::Instance().FindItemObject(held));
    AddMissingPiece(piece);
    ShowLoose(piece);
    SaveState();
}

bool GapJigsaw::OnZoneClick(Model* zone, int touch)
{
    if (zone->GetName() != GAP)
        return FramedPuzzle::OnZoneClick(zone, touch);
    ShowTutorialText(GAP_HINT);
    return false;
}

bool GapJigsaw::HasMoves() const
{
    // The player can already move the loose pieces before the missing piece is inserted. GetDragableItems
    // returns the loose pieces, and also the inventory item that the player may be holding, which doesn't
    // count.
    return FramedPuzzle::HasMoves() ||
           std::ranges::any_of(GetDragableItems(), [](const ref<TransformNode>& item) {
               return item && !IsFromInventory(item.Get());
           });
}

void GapJigsaw::OnItemInserted(const NeededItem&, Model*)
{
    if (Model* piece = FindNode(m_missingPiece)) {
        AddMissingPiece(piece);
        MovePiece(m_missingPiece, GetPointer());
        // Place the piece at once. If it stayed loose this close to its place, it would look placed, and the
        // player wouldn't know why the puzzle isn't solved.
        if (IsNearItsPlace(piece))
            PlacePiece(piece, false);
    }
    CheckWin();
}

void GapJigsaw::AddMissingPiece(Model* piece)
{
    RemoveZone(FindNode(GAP));
    AddDragableItem(piece);
    piece->SetVisible(true);
}

void GapJigsaw::PlaceRandomPieces(int count)
{
    FramedPuzzle::PlaceRandomPieces(count);
    OfferGap();
}

void GapJigsaw::PlacePiece(Model* piece, bool instant)
{
    FramedPuzzle::PlacePiece(piece, instant);
    if (instant)
        return;
    PlaySoundEffect(m_sound);
    OfferGap();
}

void GapJigsaw::CheckWin()
{
    if (m_items.AreAllIn())
        FramedPuzzle::CheckWin();
}

void GapJigsaw::OfferGap()
{
    Model* gap = FindNode(GAP);
    RemoveZone(gap);
    // Make the gap a click zone only once all other pieces are placed. Until then, the player can't tell the
    // gap from the other empty places.
    if (!m_items.AreAllIn() && GetLoosePieces().empty())
        AddZone(gap);
}
