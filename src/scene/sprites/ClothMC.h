#pragma once

#include "scene/sprites/MorphControl.h"

#include <vector>

// Makes a morph sprite hang from its top edge like cloth. Its points fall, but keep their distance from their
// neighbours. While the mouse button is down, the pointer pulls at one of the points.
class ClothMC : public MorphControl
{
public:
    ClothMC() : ClothMC(50) {}

    void Init() override;
    bool Update(float time) override;

protected:
    explicit ClothMC(std::size_t grabbedPoint) : m_grabbed(grabbedPoint) {}

    // Removes all points and constraints, to build a new cloth. Gravity doesn't pull at the first
    // `pointsPerRow` points: the cloth hangs from them. AddPoint and GetPoint use the sprite's coordinates.
    void Start(std::size_t pointsPerRow);
    void AddPoint(math::vector2 place);
    std::size_t GetPointCount() const { return m_points.size(); }
    math::vector2 GetPoint(std::size_t index) const;
    // Keeps two points at their current distance. A point with a greater weight is moved further.
    void AddConstraint(std::size_t a, std::size_t b, float weightA, float weightB);
    virtual void ApplyToSprite();

private:
    struct Point {
        math::vector2 place;
        math::vector2 previous;
        math::vector2 acceleration;
    };
    struct Constraint {
        std::size_t a;
        std::size_t b;
        float length;
        float weightA;
        float weightB;
    };
    void Pull();
    void Step();

    std::size_t m_grabbed;
    std::size_t m_pointsPerRow = 0;
    std::vector<Point> m_points;
    std::vector<Constraint> m_constraints;
    float m_time = 0;
};

// Makes a morph sprite hang like a rope or a strip. The sprite must be one cell wide, and a chain of points
// runs down its middle.
class TugMC : public ClothMC
{
public:
    TugMC() : ClothMC(15) {}
    void Init() override;

protected:
    void ApplyToSprite() override;

private:
    float m_halfWidth = 0;
};
