#include "minigames/tracks/HanoiPiece.h"

#include <algorithm>

namespace {
constexpr float TOP_SPEED = 5;
}

math::vector2 HanoiPiece::GetPlace() const
{
    return m_path ? m_path->track.GetPoint(m_progress) : m_slot->centre;
}

void HanoiPiece::Dock(HanoiSlot* slot)
{
    m_slot = slot;
    if (slot)
        slot->occupied = true;
    m_state = State::Resting;
    m_path = m_nextPath = nullptr;
    m_speed = 0;
    m_route.clear();
}

void HanoiPiece::Arrive()
{
    while (m_state == State::Gliding || m_state == State::Travelling)
        Step();
}

void HanoiPiece::Step()
{
    if (m_state == State::Held) {
        Glide();
    } else if (m_state == State::Travelling) {
        RouteStep();
    } else if (m_state == State::Gliding) {
        Redirect();
        if (!Glide())
            return;
        // The piece has reached a slot. If it can't stay there, it returns to the slot from which it came.
        if (HanoiSlot* end = m_path->GetNearerEnd(m_goal); end->dockable)
            Dock(end);
        else if (!Travel(end, m_slot))
            Dock(m_slot);
    }
}

// --- Held by the player ---

void HanoiPiece::Take()
{
    m_slot->occupied = false;
    m_state = State::Held;
    m_nextPath = m_path;
    m_goal = m_progress;
    m_speed = 0;
    m_route.clear();
}

void HanoiPiece::Follow(math::vector2 point)
{
    float shortest = 1e8f;
    const auto tryPathsOf = [&](const HanoiSlot* slot) {
        if (slot->occupied)
            return;
        for (HanoiPath* path : slot->paths) {
            const float progress = path->track.FindNearest(point);
            const float distance = (path->track.GetPoint(progress) - point).LengthSquared();
            if (!(distance < shortest))
                continue;
            shortest = distance;
            m_nextPath = path;
            // If another piece stands at one end of the path, this piece gets no further than the middle.
            m_goal = path->from->occupied ? (1 + progress) / 2 : path->to->occupied ? progress / 2 : progress;
        }
    };
    if (m_path) {
        tryPathsOf(m_path->from);
        tryPathsOf(m_path->to);
        return;
    }
    tryPathsOf(m_slot);
    m_path = m_nextPath;
    if (m_path)
        m_progress = m_path->GetProgressAt(m_slot);
}

void HanoiPiece::LetGo()
{
    if (!m_path) {
        Dock(m_slot);
        return;
    }
    const HanoiSlot* end = m_nextPath->GetNearerEnd(m_goal);
    m_goal = m_nextPath->GetProgressAt(end->occupied ? m_nextPath->GetOtherEnd(end) : end);
    m_state = State::Gliding;
}

bool HanoiPiece::Glide()
{
    if (!m_path)
        return false;
    const bool approaches = m_path == m_nextPath;
    const HanoiSlot* junction =
        m_nextPath->Touches(m_path->from) && !m_path->from->occupied ? m_path->from : m_path->to;
    const bool forwards = approaches ? m_goal > m_progress : junction == m_path->to;

    constexpr float acceleration = 100;
    m_speed = std::clamp(m_speed + STEP * (forwards ? acceleration : -acceleration), -TOP_SPEED, TOP_SPEED);
    if (approaches) {
        const float nearness = 1 - std::abs(m_goal - m_progress);
        m_speed *= 1 - nearness * nearness * nearness;
    }
    m_progress = std::clamp(m_progress + STEP * m_speed, 0.0f, 1.0f);

    if (!approaches && m_progress == m_path->GetProgressAt(junction)) {
        m_path = m_nextPath;
        m_progress = m_path->GetProgressAt(junction);
        m_speed = junction == m_path->from ? std::abs(m_speed) : -std::abs(m_speed);
    }
    return approaches && std::abs(m_goal - m_progress) < 0.01f;
}

// If the piece is on its way to a slot where it can't stay, chooses a free neighbour of that slot as the new
// goal, if there is one.
void HanoiPiece::Redirect()
{
    const HanoiSlot* end = m_path->GetNearerEnd(m_goal);
    if (m_path != m_nextPath || end->dockable)
        return;
    const auto tryPath = [this, end](HanoiPath* path) {
        if (const HanoiSlot* beyond = path->GetOtherEnd(end); beyond->CanDock()) {
            m_nextPath = path;
            m_goal = path->GetProgressAt(beyond);
        }
    };
    // If several paths lead to a free slot, the last path tried is used. Try the current path last, so that
    // the piece turns back if possible.
    std::ranges::for_each(end->paths, tryPath);
    tryPath(m_path);
}

// --- Travelling on its own ---

bool HanoiPiece::TravelTo(HanoiSlot* slot)
{
    return IsAtRest() && m_slot && slot->CanDock() && Travel(m_slot, slot);
}

bool HanoiPiece::Travel(HanoiSlot* from, HanoiSlot* to)
{
    m_route = FindRoute(from, to);
    if (m_route.empty())
        return false;
    m_slot->occupied = false;
    m_state = State::Travelling;
    StartNextRouteLeg(from);
    return true;
}

void HanoiPiece::StartNextRouteLeg(HanoiSlot* from)
{
    if (m_route.empty()) {
        Dock(from);
        return;
    }
    m_path = m_route.back();
    m_route.pop_back();
    m_progress = m_path->GetProgressAt(from);
    m_speed = from == m_path->from ? TOP_SPEED : -TOP_SPEED;
}

void HanoiPiece::RouteStep()
{
    m_progress += STEP * m_speed;
    if (m_progress < 0 || m_progress > 1)
        StartNextRouteLeg(m_path->GetNearerEnd(m_progress));
}
