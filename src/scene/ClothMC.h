#pragma once

#include "core/math/matrix3.h"
#include "scene/MorphControl.h"

#include <vector>

// Lets a morph sprite hang from its top edge like cloth. While the mouse button is down, the pointer pulls at
// one of its points.
class ClothMC : public MorphControl
{
public:
    bool Update(float time) override;
    void Init() override;

protected:
    explicit ClothMC(int grabbedPoint) : m_grabbed(grabbedPoint) {}

    struct Constraint {
        int a;
        int b;
        float length;
        float weightA;
        float weightB;
    };
    // Lengths in the simulation are those of the screen divided by this.
    static constexpr float Scale = 200;

    virtual void ApplyToSprite();
    void AddPoint(math::vector2 screenPoint);
    void AddConstraint(int a, int b, float weightA, float weightB);
    math::vector2 GetPoint(int index) const { return m_points[static_cast<std::size_t>(index)] * Scale; }

    int m_pointsPerRow = 0;
    int m_rows = 0;

public:
    ClothMC() : ClothMC(50) {}

private:
    void Step();

    std::vector<math::vector2> m_points;
    std::vector<math::vector2> m_previous;
    std::vector<math::vector2> m_accelerations;
    std::vector<Constraint> m_constraints;
    float m_time = 0;
    int m_grabbed;
};

// A rope or strip: a chain of points down the middle of a morph sprite of one column.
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
