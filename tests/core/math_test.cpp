/*
 * Checks rectangles, matrices, point sets, colours and random numbers with values that can be
 * worked out by hand. Small helpers build the zones, and a matcher allows for the rounding errors
 * of transformed vectors. Many cases lie just inside and just outside a limit, so a change of a
 * comparison from inclusive to exclusive shows up. The random tests rely on fixed seeds, apart
 * from the one that seeds from the time.
 */
#include "core/math/Color.h"
#include "core/math/PointSet.h"
#include "core/math/Random.h"
#include "core/math/matrix4.h"
#include "core/math/rect.h"

#include <gmock/gmock.h>

#include <set>

using namespace math;

namespace math {
// GoogleTest finds this function through the namespace of its argument, so it has to be in math.
// Without it, a failed comparison would not show readable coordinates.
void PrintTo(vector2 v, std::ostream* out)
{
    *out << "(" << v.x << ", " << v.y << ")";
}
} // namespace math

namespace {
MATCHER_P(IsNear, expected, "")
{
    return (arg - expected).Length() < 1e-4f;
}

// Allocate must come before SetPoint, because it sets the number of points. The transform comes
// last and so applies to the complete shape.
PointSet Zone(std::initializer_list<vector2> points, const matrix3& place = {})
{
    PointSet zone;
    zone.Allocate(static_cast<int>(points.size()));
    int i = 0;
    for (const vector2 point : points)
        zone.SetPoint(i++, point);
    zone.Transform(place);
    return zone;
}

PointSet Square(const matrix3& place = {})
{
    return Zone({{0, 0}, {10, 0}, {10, 10}, {0, 10}}, place);
}

// A zone of two points is a circle. The second point is not a position: its length is the radius,
// so it does not depend on the centre.
PointSet Circle(vector2 centre, float radius)
{
    return Zone({centre, {0.0f, radius}});
}

TEST(Rect, CornersInAnyOrder)
{
    const rect r({10, 20}, {0, 5});
    EXPECT_EQ(r.GetMin(), vector2(0, 5));
    EXPECT_EQ(r.GetMax(), vector2(10, 20));
    // The edges belong to the rectangle, so both corners are inside, and a rectangle that starts
    // at x = 10 still intersects this one.
    EXPECT_TRUE(r.Contains(0, 5) && r.Contains(10, 20));
    EXPECT_FALSE(r.Contains(10.1f, 10));
    EXPECT_TRUE(r.Intersects(rect(10, 0, 15, 30)));
    EXPECT_FALSE(r.Intersects(rect(10.1f, 0, 15, 30)));
}

TEST(Rect, EmptyStaysEmpty)
{
    rect r;
    r.SetEmpty();
    matrix3 mirrored;
    // A negative scale swaps the lower and the upper sides. An empty rectangle must not become a
    // real one through that.
    mirrored.Scale({-1, -1});
    for (const rect& moved : {r.Transform(mirrored), r + vector2(1, 1), r.Translated({-5, 0})}) {
        EXPECT_TRUE(moved.IsEmpty());
        EXPECT_FALSE(moved.Contains(0, 0));
    }
    rect box(1, 2, 3, 4);
    box.AddRect(r);
    EXPECT_EQ(box.GetMax(), vector2(3, 4));

    // The first point added to an empty rectangle becomes both of its corners. Nothing of the
    // empty state, such as a corner at the origin, may remain.
    r.AddPoint(3, 4);
    EXPECT_EQ(r.GetMin(), vector2(3, 4));
    EXPECT_EQ(r.GetMax(), vector2(3, 4));
}

TEST(Rect, TouchesCircles)
{
    const rect r(0, 0, 10, 10);
    // The corner cases depend on the true distance, not on a box around the circle. The centre
    // (12, 12) is about 2.83 away from the corner (10, 10), so a radius of 3 touches it and 2.8
    // does not.
    const struct {
        vector2 centre;
        float radius;
        bool touches;
    } cases[] = {
        {{5, 5}, 1, true},   {{-2, 5}, 3, true},  {{-4, 5}, 3, false},     {{5, 12}, 3, true},
        {{5, 14}, 3, false}, {{12, 12}, 3, true}, {{12, 12}, 2.8f, false},
    };
    for (const auto& c : cases)
        EXPECT_EQ(r.IntersectsCircle(c.centre, c.radius), c.touches) << c.centre.x << " " << c.centre.y;
}

TEST(Matrix3, InverseAndOrder)
{
    matrix3 move;
    move.SetTranslation({5, 7});
    matrix3 turn;
    turn.SetRotation(1.5707963f);
    EXPECT_THAT(vector2(1, 0).Transform(turn), IsNear(vector2(0, 1)));
    // The left matrix is applied first: (1, 0) is turned to (0, 1) and then moved to (5, 8). The
    // other order would give (-7, 6).
    EXPECT_THAT(vector2(1, 0).Transform(turn * move), IsNear(vector2(5, 8)));

    matrix3 inverse = turn * move;
    ASSERT_TRUE(inverse.Invert());
    EXPECT_THAT(vector2(5, 8).Transform(inverse), IsNear(vector2(1, 0)));

    matrix3 flat;
    flat.Scale({0, 1});
    // A scale of 0 makes the determinant zero. Invert then returns false and leaves the matrix as
    // it was, which the next line checks on one element.
    EXPECT_FALSE(flat.Invert());
    EXPECT_EQ(flat.m[4], 1);

    turn.Scale({3, 3});
    // RotateVector uses neither the translation nor the scale of 3: the vector (0, 2) keeps its
    // length and becomes (-2, 0).
    EXPECT_THAT((turn * move).RotateVector(0, 2), IsNear(vector2(-2, 0)));
}

TEST(Matrix4, YawPitchRollAndPerspective)
{
    constexpr float QUARTER = 1.5707963f;
    // Roll turns x to y, pitch turns y to z, and yaw turns z to x.
    const vector3 turned = vector3(1, 0, 0).Transform(matrix4::YawPitchRoll(QUARTER, QUARTER, QUARTER));
    // The vector goes from x to y, then to z and back to x, so it ends where it began only if the
    // three turns are applied in this order.
    EXPECT_NEAR(turned.x, 1, 1e-5);
    EXPECT_NEAR(turned.y, 0, 1e-5);

    const matrix4 view = matrix4::Perspective(QUARTER, 2, 1, 100);
    // Divides the transformed z by the transformed w. The near plane at 1 must give 0, and the far
    // plane at 100 must give 1.
    const auto depth = [&](float z) { return (z * view.m[10] + view.m[14]) / (z * view.m[11]); };
    EXPECT_NEAR(depth(1), 0, 1e-6);
    EXPECT_NEAR(depth(100), 1, 1e-6);
    EXPECT_NEAR(view.m[0] * 2, view.m[5], 1e-6);
}

TEST(PointSet, MirroredAndTurnedZonesHoldTheirPoints)
{
    matrix3 mirrored;
    mirrored.Scale({-1, 1});
    matrix3 turned;
    turned.SetRotation(0.5f);
    // Mirroring reverses the direction in which the corners follow each other, so Contains must
    // accept both directions. The test points go through the same matrix as the square, so the
    // expected answers stay the same.
    for (const matrix3& place : {matrix3(), mirrored, turned, mirrored * turned}) {
        const PointSet square = Square(place);
        for (const vector2 inside : {vector2(5, 5), vector2(0.01f, 0.01f), vector2(9.9f, 5.0f)})
            EXPECT_TRUE(square.Contains(inside.Transform(place)));
        for (const vector2 outside : {vector2(11, 5), vector2(5, -1), vector2(-1, 11)})
            EXPECT_FALSE(square.Contains(outside.Transform(place)));
    }
    EXPECT_TRUE(Square().Contains({10, 5})) << "a point on an edge must belong to the zone";
}

TEST(PointSet, ZonesAndCirclesOverlapWhereTheyTouch)
{
    matrix3 right;
    right.SetTranslation({9, 0});
    matrix3 farther;
    farther.SetTranslation({11, 0});
    // At the corner, (12, 12) is about 2.83 away and within the radius of 3, while (12.5, 12.5) is
    // about 3.54 away. The circle of radius 50 crosses no edge of the square, so a test of the
    // edges alone would miss it.
    const struct {
        const char* what;
        PointSet a;
        PointSet b;
        bool meet;
    } cases[] = {
        {"overlapping squares", Square(), Square(right), true},
        {"squares side by side", Square(), Square(farther), false},
        {"circle at an edge", Square(), Circle({-2, 5}, 3), true},
        {"circle off an edge", Square(), Circle({-4, 5}, 3), false},
        {"circle at a corner", Square(), Circle({12, 12}, 3), true},
        {"circle off a corner", Square(), Circle({12.5f, 12.5f}, 3), false},
        {"circle around a square", Square(), Circle({5, 5}, 50), true},
        {"two circles", Circle({0, 0}, 2), Circle({3, 0}, 2), true},
        {"two circles apart", Circle({0, 0}, 2), Circle({5, 0}, 2), false},
    };
    for (const auto& c : cases) {
        // Both directions are checked, because the two zones may be of different kinds and the
        // answer must not depend on which one is asked.
        EXPECT_EQ(c.a.Intersects(c.b), c.meet) << c.what;
        EXPECT_EQ(c.b.Intersects(c.a), c.meet) << c.what;
    }
    EXPECT_TRUE(Circle({0, 0}, 2).IntersectsRect(rect(1, 1, 5, 5)));
    EXPECT_FALSE(Circle({0, 0}, 2).IntersectsRect(rect(1.5f, 1.5f, 5, 5)));
    EXPECT_TRUE(Square().IntersectsRect(rect(2, 2, 3, 3)));
    EXPECT_FALSE(Square().IntersectsRect(rect(11, 0, 20, 10)));
}

TEST(Color, Lerp)
{
    // Halfway between 0x00 and 0xFF is 127.5, which is rounded up to 0x80. The alpha is 0xFF in
    // both colours and stays so.
    EXPECT_EQ(LerpColor(0xFF000000, 0xFFFFFFFF, 0.5f), 0xFF808080);
    EXPECT_EQ(LerpColor(0x12345678, 0x9ABCDEF0, 0), 0x12345678u);
    EXPECT_EQ(LerpColor(0x12345678, 0x9ABCDEF0, 1), 0x9ABCDEF0);
    EXPECT_EQ(LerpColor(0x12345678, 0x9ABCDEF0, -1), 0x12345678u);
}

TEST(Random, TheSameSeedGivesTheSameNumbers)
{
    // These numbers were calculated without this code, from the definition of the generator.
    Random random;
    // A generator without a seed must behave as if it had been seeded with 4357.
    const int first = random.Next();
    Random same;
    same.Seed(4357);
    EXPECT_EQ(same.Next(), first);
    EXPECT_EQ(first, 1362922229);
    // Together with the first call, the loop makes 999 draws, so the number checked after it is
    // the thousandth.
    for (int i = 1; i < 999; ++i)
        random.Next();
    EXPECT_EQ(random.Next(), 1309179303);
}

TEST(Random, NumbersStayWithinTheirBounds)
{
    Random random;
    std::set<int> seen;
    for (int i = 0; i < 10000; ++i) {
        const float value = random.NextFloat();
        EXPECT_TRUE(value >= 0 && value < 1);
        const float centred = random.NextSigned();
        EXPECT_TRUE(centred >= -0.5f && centred < 0.5f);
        // NextInt includes both of its bounds, while NextBelow excludes its own. Adding 10 keeps
        // the two groups of results apart in the one set.
        seen.insert(random.NextInt(-1, 2));
        seen.insert(random.NextBelow(4) + 10);
    }
    EXPECT_THAT(seen, testing::ElementsAre(-1, 0, 1, 2, 10, 11, 12, 13));
    // If the range is empty, NextInt returns its first argument, and NextBelow returns 0.
    EXPECT_EQ(random.NextInt(0, -1), 0);
    EXPECT_EQ(random.NextBelow(0), 0);
}

TEST(Random, SeedsOfTheTimeDifferButRepeatInAPlayback)
{
    const auto draw = [] {
        Random random;
        random.SeedFromTime();
        return random.Next();
    };
    // Two generators seeded one right after the other must differ, even if the clock has not moved
    // on between them.
    EXPECT_NE(draw(), draw());
    Random::BeginRepeatable();
    const int first = draw();
    const int second = draw();
    // Starts the series of seeds again, so the next two generators repeat the first two in the
    // same order.
    Random::BeginRepeatable();
    EXPECT_EQ(draw(), first);
    EXPECT_EQ(draw(), second);
    EXPECT_NE(first, second);
    Random::EndRepeatable();
}
} // namespace
