/*
 * Registers the board's objects as click zones, and passes a click that HideFoundObject accepts on
 * to OnZoneFound.
 */
#include "minigames/moving/mgLookupInTrash.h"

#include "minigames/BoardNodes.h"

void mgLookupInTrash::InitBoard()
{
    mgMovingItemsBase::InitBoard();
    m_objectZones = AddObjectZones();
}

bool mgLookupInTrash::OnZoneClick(Model* zone, int)
{
    if (!IsAmong(m_objectZones, zone) || !HideFoundObject(zone))
        return false;
    OnZoneFound(zone);
    return true;
}
