/*
 * Blends towards the target colour while progress is below 1, then sets it through Tint.
 */
#include "minigames/painting/ColorToColor.h"

#include "core/math/Color.h"
#include "minigames/BoardNodes.h"

void ColorToColor::Apply(float progress, TransformNode* node)
{
    if (progress < 1)
        node->SetColor(math::LerpColor(m_from, m_to, progress), TransformNode::OnlyColor);
    else
        Tint(node, m_to);
}
