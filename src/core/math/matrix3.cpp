/*
 * Sets, combines and inverts 2D transforms. Vectors are rows, so in a product the left matrix acts
 * first. Invert works from the 2x2 linear part alone, which requires the last column to be 0 0 1.
 */
#include "core/math/matrix3.h"

namespace math {
// Overwrites the linear part, so an earlier scale is lost. The translation stays.
void matrix3::SetRotation(float angle)
{
    m[0] = m[4] = std::cos(angle);
    m[1] = std::sin(angle);
    m[3] = -m[1];
}

void matrix3::Scale(vector2 s)
{
    // Scaling the columns makes the scale act after the rotation already in the matrix, along the
    // fixed axes. The translation isn't scaled.
    m[0] *= s.x;
    m[3] *= s.x;
    m[1] *= s.y;
    m[4] *= s.y;
}

float matrix3::Determinant() const
{
    return m[0] * (m[4] * m[8] - m[5] * m[7]) - m[1] * (m[3] * m[8] - m[5] * m[6]) +
           m[2] * (m[3] * m[7] - m[4] * m[6]);
}

bool matrix3::Invert()
{
    const float determinant = Determinant2();
    if (determinant == 0)
        return false;
    const float i = 1 / determinant;
    *this = {{i * m[4], -i * m[1], 0, -i * m[3], i * m[0], 0, i * (m[7] * m[3] - m[6] * m[4]),
              -i * (m[7] * m[0] - m[6] * m[1]), determinant * i}};
    return true;
}

vector2 matrix3::RotateVector(float a, float b) const
{
    vector2 row0(m[0], m[1]);
    vector2 row1(m[3], m[4]);
    row0.Normalize();
    row1.Normalize();
    return a * row0 + b * row1;
}

matrix3 matrix3::operator*(const matrix3& b) const
{
    matrix3 c;
    for (int row = 0; row < 9; row += 3) {
        for (int column = 0; column < 3; ++column)
            c.m[row + column] =
                m[row] * b.m[column] + m[row + 1] * b.m[3 + column] + m[row + 2] * b.m[6 + column];
    }
    return c;
}
} // namespace math
