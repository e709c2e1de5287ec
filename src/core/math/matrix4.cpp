/*
 * Transforms points and builds the matrices for rotation, scale and projection. Because vectors
 * are rows, the left factor of a product acts first, and the rows of a rotation are the images of
 * the axes. Angles are in radians.
 */
#include "core/math/matrix4.h"

namespace math {
vector3 vector3::Transform(const matrix4& t) const
{
    return {x * t.m[0] + y * t.m[4] + z * t.m[8] + t.m[12], x * t.m[1] + y * t.m[5] + z * t.m[9] + t.m[13],
            x * t.m[2] + y * t.m[6] + z * t.m[10] + t.m[14]};
}

matrix4 matrix4::operator*(const matrix4& b) const
{
    matrix4 c;
    for (int row = 0; row < 16; row += 4) {
        for (int column = 0; column < 4; ++column) {
            float sum = 0;
            for (int k = 0; k < 4; ++k)
                sum += m[row + k] * b.m[4 * k + column];
            c.m[row + column] = sum;
        }
    }
    return c;
}

matrix4 matrix4::Transposed() const
{
    matrix4 t;
    for (int row = 0; row < 4; ++row) {
        for (int column = 0; column < 4; ++column)
            t.m[4 * column + row] = m[4 * row + column];
    }
    return t;
}

// A positive quarter turn takes +Y to +Z.
matrix4 matrix4::RotationX(float angle)
{
    const float c = std::cos(angle);
    const float s = std::sin(angle);
    return {{1, 0, 0, 0, 0, c, s, 0, 0, -s, c, 0, 0, 0, 0, 1}};
}

// A positive quarter turn takes +Z to +X, so the minus sign is in the first row here.
matrix4 matrix4::RotationY(float angle)
{
    const float c = std::cos(angle);
    const float s = std::sin(angle);
    return {{c, 0, -s, 0, 0, 1, 0, 0, s, 0, c, 0, 0, 0, 0, 1}};
}

// A positive quarter turn takes +X to +Y.
matrix4 matrix4::RotationZ(float angle)
{
    const float c = std::cos(angle);
    const float s = std::sin(angle);
    return {{c, s, 0, 0, -s, c, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1}};
}

matrix4 matrix4::YawPitchRoll(float yaw, float pitch, float roll)
{
    return RotationZ(roll) * RotationX(pitch) * RotationY(yaw);
}

matrix4 matrix4::Scaling(float x, float y, float z)
{
    return {{x, 0, 0, 0, 0, y, 0, 0, 0, 0, z, 0, 0, 0, 0, 1}};
}

matrix4 matrix4::Perspective(float verticalAngle, float aspect, float nearest, float farthest)
{
    const float height = 1 / std::tan(verticalAngle / 2);
    // The result's w is the old z, and the depth is right only after the division by it. With
    // `nearest` 1 and `farthest` 101, this factor is 1.01: z = 1 gives (1.01 - 1.01) / 1 = 0, and
    // z = 101 gives (102.01 - 1.01) / 101 = 1.
    const float depth = farthest / (farthest - nearest);
    return {{height / aspect, 0, 0, 0, 0, height, 0, 0, 0, 0, depth, 1, 0, 0, -nearest * depth, 0}};
}
} // namespace math
