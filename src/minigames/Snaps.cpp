/*
 * Keeps one entry per moving node in a list that is searched by node; Advance moves the entry on
 * and drops it when its time is up.
 */
#include "minigames/Snaps.h"

#include <algorithm>
#include <cmath>
#include <numbers>

void Snaps::Start(const TransformNode* node, float from, float to, float seconds)
{
    Stop(node);
    m_running.push_back({node, from, to, seconds, 0});
}

bool Snaps::IsRunning(const TransformNode* node) const
{
    return std::ranges::find(m_running, node, &Snap::node) != m_running.end();
}

float Snaps::Advance(const TransformNode* node, float time)
{
    Snap& snap = *std::ranges::find(m_running, node, &Snap::node);
    snap.elapsed += time;
    if (snap.elapsed < snap.seconds)
        return std::lerp(snap.from, snap.to,
                         std::sin(snap.elapsed / snap.seconds * std::numbers::pi_v<float> / 2));
    // Copy the target first, because Stop erases the entry that `snap` refers to.
    const float last = snap.to;
    Stop(node);
    return last;
}

void Snaps::Stop(const TransformNode* node)
{
    std::erase_if(m_running, [node](const Snap& snap) { return snap.node == node; });
}
