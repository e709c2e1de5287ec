/*
 * Keeps an item attached to its place and decides whether the place is solved, which it records in
 * the node's attribute "Placed" rather than in a member.
 */
#include "minigames/turning/RotatePlace.h"

#include "minigames/BoardNodes.h"

void RotatePlace::SetItem(Model* item)
{
    m_item = item;
    if (!item)
        return;
    item->AttachTo(m_node);
    PutAt(item, {}, m_node);
}

bool RotatePlace::IsMeantFor(const Model* item) const
{
    return item && NameContains(*m_node, GetItemKey(item));
}

bool RotatePlace::IsSolved() const
{
    return m_node->GetAttributeInt("Placed") > 0;
}

bool RotatePlace::CheckPlaced()
{
    if (IsMeantFor(m_item) && IsSameAngle(m_item->GetRotation(), 0))
        m_node->SetAttributeInt("Placed", 1);
    return IsSolved();
}
