#include "minigames/moving/mgLookupInTrash.h"

#include "minigames/BoardNodes.h"

void mgLookupInTrash::InitBoard()
{
    mgMovingItemsBase::InitBoard();
    m_wanted = AddWantedZones();
}

bool mgLookupInTrash::OnZoneClick(Model* zone, int)
{
    if (!IsAmong(m_wanted, zone) || !TakeWantedZone(zone))
        return false;
    OnZoneFound(zone);
    return true;
}
