#pragma once

#include "core/math/vector3.h"

namespace math {
// A 3D transform for row vectors, left-handed, translation in m12 m13 m14.
struct matrix4 {
    float m[16] = {1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};

    void SetIdentity() { *this = {}; }
    void Reset(bool identity)
    {
        if (identity)
            SetIdentity();
    }
    void SetTranslation(vector3 v)
    {
        m[12] = v.x;
        m[13] = v.y;
        m[14] = v.z;
    }
    vector3 GetTranslation() const { return {m[12], m[13], m[14]}; }
    const float* GetData() const { return m; }

    matrix4 operator*(const matrix4& b) const;
    matrix4& operator*=(const matrix4& b) { return *this = *this * b; }
    matrix4 Transposed() const; // nothing calls it

    static matrix4 RotationX(float angle);
    static matrix4 RotationY(float angle);
    static matrix4 RotationZ(float angle);
    // Roll about Z first, then pitch about X, then yaw about Y.
    static matrix4 YawPitchRoll(float yaw, float pitch, float roll);
    static matrix4 Scaling(float x, float y, float z);
    // Maps distances from `nearest` to `farthest` to depths from 0 to 1.
    static matrix4 Perspective(float verticalAngle, float aspect, float nearest, float farthest);
};
} // namespace math
