#pragma once

#include "core/math/vector2.h"

namespace math {
// A 2D affine transform for row vectors, [x y 1] x M: linear part m0 m1 / m3 m4, translation m6 m7.
struct matrix3 {
    float m[9] = {1, 0, 0, 0, 1, 0, 0, 0, 1};

    void SetIdentity() { *this = {}; }
    void Reset(bool identity)
    {
        if (identity)
            SetIdentity();
    }
    void SetTranslation(vector2 v)
    {
        m[6] = v.x;
        m[7] = v.y;
    }
    vector2 GetTranslation() const { return {m[6], m[7]}; }
    void SetRotation(float angle);
    void Scale(vector2 s);
    float Determinant2() const { return m[0] * m[4] - m[3] * m[1]; }
    float Determinant() const; // nothing calls it
    // If there is no inverse, returns false and leaves the matrix unchanged.
    bool Invert();
    // Applies only the rotation to the vector (a, b), without scale and translation.
    vector2 RotateVector(float a, float b) const;

    matrix3 operator*(const matrix3& b) const;
    matrix3& operator*=(const matrix3& b) { return *this = *this * b; }
};

inline vector2 vector2::Transform(const matrix3& t) const
{
    return {x * t.m[0] + y * t.m[3] + t.m[6], x * t.m[1] + y * t.m[4] + t.m[7]};
}
} // namespace math
