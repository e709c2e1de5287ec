#include "minigames/grids/mgLookupBehind.h"

#include "game/profile/Profile.h"
#include "input/Mouse.h"
#include "minigames/BoardNodes.h"
#include "minigames/PanelData.h"

// --- Opening ---

void mgLookupBehind::InitBoard()
{
    mgMovingItemsOnGrid::InitBoard();
    m_objectZones = AddObjectZones();
}

void mgLookupBehind::PlaceAllItems()
{
    // First place the items whose attributes define their cells. The other items can only take the cells that
    // are left.
    std::vector<Model*> others;
    for (Model* item : GetItems()) {
        if (PlaceOnNamedCell(item))
            OnItemPlaced(item, true);
        else
            others.push_back(item);
    }
    for (Model* item : others)
        PlaceWhereItLies(item);
}

bool mgLookupBehind::PlaceOnNamedCell(Model* item)
{
    const std::optional<std::string> name = ReadText(item, "Grid");
    const Cell cell{ReadInt(item, "CellX_Load").value_or(-1), ReadInt(item, "CellY_Load").value_or(-1)};
    for (mgSnapGrid& grid : m_grids) {
        if (grid.GetArea()->GetName() == name)
            return grid.Place(item, cell);
    }
    return false;
}

// --- Playing ---

void mgLookupBehind::UpdateDragInput(float time)
{
    // If a box is gliding back, move it to its place now. Otherwise, the player could click a spot that the
    // box is about to cover. A box under the pointer keeps gliding, so that the player can catch it.
    if (IsPress(0)) {
        for (Model* item : GetItems()) {
            if (item->GetMover() && !item->HitTest(Mouse::Instance().GetPosition()))
                item->RemoveAnimators();
        }
    }
    mgMovingItemsOnGrid::UpdateDragInput(time);
}

bool mgLookupBehind::OnZoneClick(Model* zone, int)
{
    const auto covers = [zone](Model* item) { return item->Intersects(*zone); };
    if (!IsAmong(m_objectZones, zone) || std::ranges::any_of(GetItems(), covers) || !HideFoundObject(zone))
        return false;
    OnZoneUncovered(zone);
    return true;
}

// --- The profile ---

void mgLookupBehind::SaveState()
{
    for (Model* item : GetItems()) {
        const mgSnapGrid* grid = FindGridHolding(item);
        const int number = !grid                                 ? -1
                           : NameContains(*grid->GetArea(), "1") ? 1
                           : NameContains(*grid->GetArea(), "2") ? 2
                                                                 : -1;
        SaveValue(item->GetName() + "_gridNum", number);
        SaveValue(item->GetName() + "_cellX", item->GetAttributeInt("CellX_Load"));
        SaveValue(item->GetName() + "_cellY", item->GetAttributeInt("CellY_Load"));
        SavePosition(item, grid ? std::nullopt : std::optional(GetRestingPosition(item)));
    }
}

mgLookupBehind::SavedPlace mgLookupBehind::GetSavedPlace(const std::string& item, const std::string& scope)
{
    const Profile& profile = Profile::Instance();
    return {profile.GetLocalInt(item + "_gridNum", scope),
            {profile.GetLocalInt(item + "_cellX", scope), profile.GetLocalInt(item + "_cellY", scope)}};
}

void mgLookupBehind::RestoreState()
{
    for (Model* item : GetItems()) {
        if (const auto [grid, cell] = GetSavedPlace(item->GetName(), GetScope()); grid >= 0) {
            item->SetAttributeString("Grid", grid == 1 ? "grid_1" : "grid_2");
            item->SetAttributeInt("CellX_Load", cell.x);
            item->SetAttributeInt("CellY_Load", cell.y);
        } else if (RestorePosition(item)) {
            mgSnapGrid::ClearCell(item);
        }
    }
}
