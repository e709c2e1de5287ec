/*
 * Reduces the matrix to a translation whenever it is recomputed.
 */
#include "scene/PositionNode.h"

PositionNode* PositionNode::Create(TransformNode* parent)
{
    auto* node = new PositionNode;
    node->JoinTree(parent);
    return node;
}

void PositionNode::OnTransformChanged()
{
    // Read the place first, because SetIdentity clears it.
    const math::vector2 place = m_matrix.GetTranslation();
    m_matrix.SetIdentity();
    m_matrix.SetTranslation(place);
}
