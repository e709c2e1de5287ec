/*
 * Simulates cloth and ropes as points joined by constraints of fixed length, and writes the result
 * into the vertices of a morph sprite. Init builds the points from the sprite's grid. Update then
 * runs the simulation in steps of equal length and calls ApplyToSprite once after them. A step
 * moves the points by inertia and acceleration, and then corrects the distances. Places are stored
 * in metres, while AddPoint and GetPoint use the sprite's coordinates. TugMC keeps one point per
 * row, and gives the rope its width again when it writes the vertices.
 */
#include "scene/sprites/ClothMC.h"

#include "core/Log.h"
#include "core/math/Random.h"
#include "render/Gfx.h"
#include "scene/sprites/SpriteMorph.h"

namespace {
// The number of units of the sprite's coordinates in one metre of the simulation.
constexpr float SCALE = 200;
constexpr math::vector2 GRAVITY{0.0f, 9.8f};
// The part of a point's movement that is kept in each step. At about 143 steps per second, roughly
// a quarter of the speed is left after one second.
constexpr float DAMPING = 0.99f;
constexpr float STEP = 0.007f;
constexpr int PASSES = 5;
} // namespace

void ClothMC::Start(std::size_t pointsPerRow)
{
    math::Random::Shared().SeedFromTime();
    m_pointsPerRow = pointsPerRow;
    m_points.clear();
    m_constraints.clear();
}

void ClothMC::AddPoint(math::vector2 place)
{
    place *= 1 / SCALE;
    m_points.push_back({place, place, {}});
}

math::vector2 ClothMC::GetPoint(std::size_t index) const
{
    return m_points[index].place * SCALE;
}

void ClothMC::AddConstraint(std::size_t a, std::size_t b, float weightA, float weightB)
{
    // Both points must exist already, because the length to keep is measured here. The weights
    // must not add up to 0, because Step divides by their sum.
    m_constraints.push_back({a, b, (m_points[b].place - m_points[a].place).Length(), weightA, weightB});
}

void ClothMC::Init()
{
    const std::size_t columns = static_cast<std::size_t>(m_sprite->GetColumns()) + 1;
    const std::size_t rows = static_cast<std::size_t>(m_sprite->GetRows()) + 1;
    Start(columns);
    for (math::vector2 vertex : m_sprite->GetVertices())
        AddPoint(vertex);

    DelayedLog& log = DelayedLog::Instance();
    for (std::size_t row = 0; row < rows; ++row) {
        const float weight = row == 0 ? 0.0f : 1.0f;
        // Only affects the horizontal constraints of the bottom row, which has no row below it:
        // there, the right point is moved five times as far as the left one.
        const float neighbourWeight = row == rows - 1 ? 5.0f : 1.0f;
        for (std::size_t column = 0; column < columns; ++column) {
            log.Add("%zu %zu %f", column, row, 0.0);
            const std::size_t point = row * columns + column;
            if (column + 1 < columns)
                AddConstraint(point, point + 1, weight, neighbourWeight);
            if (row + 1 < rows)
                AddConstraint(point, point + columns, weight, neighbourWeight);
        }
    }
    log.Save();
}

bool ClothMC::Update(float time)
{
    m_time += time;
    if (m_time < STEP)
        return true;

    // Overwrites the pull of the last update, so that a released point falls again. Pull must come
    // afterwards, because it replaces gravity for the grabbed point.
    for (std::size_t i = m_pointsPerRow; i < m_points.size(); ++i)
        m_points[i].acceleration = GRAVITY;
    Pull();
    // The rest is kept for the next update: a time of 0.016 gives two steps and leaves 0.002.
    for (; m_time > STEP; m_time -= STEP)
        Step();
    ApplyToSprite();
    return true;
}

void ClothMC::Pull()
{
    math::vector2 pointer;
    if (m_grabbed < m_pointsPerRow || m_grabbed >= m_points.size() || !GetPointer(pointer))
        return;
    const math::vector2 place = GetPoint(m_grabbed).Transform(m_sprite->GetMatrix());
    Gfx::Instance().DrawCross(place, 0xFFFFFFFF, 10);
    Gfx::Instance().AddLine(place, pointer, 0xFFFFFFFF);
    m_points[m_grabbed].acceleration = pointer - place;
}

void ClothMC::Step()
{
    for (Point& point : m_points) {
        const math::vector2 next =
            point.place + (point.place - point.previous) * DAMPING + point.acceleration * (STEP * STEP);
        // The corrections below change only `place`, so they also count as movement in the next
        // step.
        point.previous = point.place;
        point.place = next;
    }
    // Correcting one constraint disturbs its neighbours, so several passes are needed to come
    // close to all the lengths.
    for (int pass = 0; pass < PASSES; ++pass) {
        for (const Constraint& c : m_constraints) {
            math::vector2& a = m_points[c.a].place;
            math::vector2& b = m_points[c.b].place;
            const math::vector2 way = b - a;
            const float length = way.Length();
            // Skip points at the same position: there is no direction in which to move them apart.
            if (length == 0)
                continue;
            // For a length of 1.2 instead of 1 and weights 1 and 1, this is 0.2 / 2.4, and each
            // point moves 0.1. With weights 0 and 1, only b moves, by 0.2.
            const float stretch = (length - c.length) / (length * (c.weightA + c.weightB));
            a += way * (c.weightA * stretch);
            b -= way * (c.weightB * stretch);
        }
    }
}

void ClothMC::ApplyToSprite()
{
    for (std::size_t i = 0; i < m_points.size(); ++i)
        m_sprite->SetVertex(static_cast<int>(i), GetPoint(i));
}

void TugMC::Init()
{
    Start(1);
    const std::vector<math::vector2>& vertices = m_sprite->GetVertices();
    if (m_sprite->GetColumns() != 1) {
        Log("TugMC::Init: a rope needs a grid of one column, not %i: it doesn't move",
            m_sprite->GetColumns());
        return;
    }
    // With one column, each row has two vertices, 2 * i and 2 * i + 1. The point lies between
    // them.
    for (std::size_t i = 0; i + 1 < vertices.size(); i += 2)
        AddPoint({(vertices[i].x + vertices[i + 1].x) / 2, vertices[i].y});
    for (std::size_t i = 0; i + 1 < GetPointCount(); ++i)
        AddConstraint(i, i + 1, i == 0 ? 0.0f : 1.0f, 1.0f);
    m_halfWidth = (vertices[1].x - vertices[0].x) / 2;
}

void TugMC::ApplyToSprite()
{
    const auto normalAt = [this](std::size_t segment) {
        const math::vector2 way = GetPoint(segment + 1) - GetPoint(segment);
        return math::vector2(-way.y, way.x);
    };
    const std::size_t count = GetPointCount();
    // Starts at 1, so the two top vertices stay where they are. For a segment straight down, the
    // normal is (-1, 0), so vertex 2 * i is the left one. Between two segments, the sum of both
    // normals makes the bend smooth.
    for (std::size_t i = 1; i < count; ++i) {
        math::vector2 normal = normalAt(i - 1);
        if (i + 1 < count)
            normal += normalAt(i);
        normal.Normalize();
        m_sprite->SetVertex(static_cast<int>(2 * i), GetPoint(i) + normal * m_halfWidth);
        m_sprite->SetVertex(static_cast<int>(2 * i + 1), GetPoint(i) - normal * m_halfWidth);
    }
}
