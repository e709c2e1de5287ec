/*
 * Keeps a cell's open sides in step with its node's rotation: the sides are stored unturned, and a
 * count of quarter turns maps queries back to them.
 */
#include "minigames/turning/PipeCell.h"

#include "core/math/Random.h"
#include "minigames/PanelData.h"
#include "minigames/turning/ItemRotateAnim.h"
#include "scene/Model.h"

#include <numbers>

void PipeCell::Set(Model* node, bool left, bool right, bool top, bool bottom)
{
    m_node = node;
    // This order is clockwise, so a quarter turn shifts the index by one.
    m_open = {left, top, right, bottom};
    m_quarters = 0;
}

bool PipeCell::IsOpen(Side side) const
{
    // After one quarter turn, side 1 reads m_open[0]: (1 + 4 - 1) % 4.
    return m_node && m_node->IsVisible() && m_open[static_cast<std::size_t>((side + 4 - m_quarters) % 4)];
}

bool PipeCell::CanRotate() const
{
    return m_node && m_node->IsVisible() && !ReadFlag(m_node, "DisableRotation");
}

void PipeCell::RandomizeRotation(math::Random& random)
{
    // Subtracting m_quarters makes the random number the new count, whatever the old one was.
    Rotate(random.NextInt(1, 3) - m_quarters, false);
}

void PipeCell::Rotate(int quarters, bool animate)
{
    if (!m_node)
        return;
    m_quarters = (m_quarters + quarters + 4) % 4;
    // End the previous turn first. Otherwise, the node's rotation would no longer match the open sides.
    if (animate)
        m_node->RemoveAnimators();
    const float from = m_node->GetRotation();
    const float to = from + static_cast<float>(quarters) * std::numbers::pi_v<float> / 2;
    if (animate)
        m_node->StartAnimation(new ItemRotateAnim(from, to), TURN_TIME);
    else
        m_node->SetRotation(to);
}
