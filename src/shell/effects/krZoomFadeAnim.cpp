/*
 * Turns the animation's progress into one size from 0 to 1, and derives scale, position and
 * opacity from it. Growing runs the size upwards. Shrinking uses the same steps with the size
 * reversed.
 */
#include "shell/effects/krZoomFadeAnim.h"

#include "audio/SoundManager.h"
#include "scene/TransformNode.h"

#include <algorithm>
#include <utility>

krZoomFadeAnim::krZoomFadeAnim(TransformNode& node, math::vector2 point, bool fadeIn, float delay)
    : m_point(point), m_restingPosition(node.GetWorldPosition()), m_restingScale(node.GetScale()),
      m_fadeIn(fadeIn), m_delay(delay)
{
}

krZoomFadeAnim* krZoomFadeAnim::CreateIn(TransformNode& node, math::vector2 from, float delay)
{
    return new krZoomFadeAnim(node, from, true, delay);
}

krZoomFadeAnim* krZoomFadeAnim::CreateOut(TransformNode& node, math::vector2 to)
{
    return new krZoomFadeAnim(node, to, false, 0);
}

void krZoomFadeAnim::Apply(float progress, TransformNode* node)
{
    const bool waits = progress < m_delay;
    // std::exchange returns the old flag while setting it, so the sound plays once, in the first
    // frame after the wait.
    if (!waits && !std::exchange(m_soundPlayed, true))
        PlaySoundEffect(m_fadeIn ? "Zoom_fadein" : "Zoom_fadeout");

    const float way = waits ? 0 : std::clamp(progress, 0.0f, 1.0f);
    const float size = m_fadeIn ? way : 1 - way;
    node->SetScale(m_restingScale * size);
    node->SetWorldPosition(m_point * (1 - size) + m_restingPosition * size);
    // The alpha is the top byte: size 0.5 gives 127, or 0x7F.
    node->SetColor(static_cast<std::uint32_t>(size * 255) << 24 | 0xFFFFFF, TransformNode::OnlyAlpha);
}
