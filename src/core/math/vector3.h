/*
 * Provides the 3D counterpart of vector2's arithmetic, with float components only. matrix4 is just
 * declared, because matrix4.h includes this header; the body of Transform is in matrix4.cpp.
 */
#pragma once

#include <cmath>

namespace math {
struct matrix4;

struct vector3 {
    float x = 0;
    float y = 0;
    float z = 0;

    constexpr vector3() = default;
    constexpr vector3(float x_, float y_, float z_) : x(x_), y(y_), z(z_) {}

    vector3& operator+=(vector3 v) { return *this = {x + v.x, y + v.y, z + v.z}; }
    vector3& operator-=(vector3 v) { return *this = {x - v.x, y - v.y, z - v.z}; }
    vector3& operator*=(float f) { return *this = {x * f, y * f, z * f}; }
    // The parameter `a` is already a copy, so changing it leaves the caller's vector alone.
    friend vector3 operator+(vector3 a, vector3 b) { return a += b; }
    friend vector3 operator-(vector3 a, vector3 b) { return a -= b; }
    friend vector3 operator*(vector3 v, float f) { return v *= f; }
    friend vector3 operator*(float f, vector3 v) { return v *= f; }

    float Dot(vector3 v) const { return x * v.x + y * v.y + z * v.z; }
    float LengthSquared() const { return Dot(*this); }
    float Length() const { return std::sqrt(LengthSquared()); }
    // Leaves a vector shorter than 1e-7 unchanged, as a division by zero would fill it with NaN.
    // The result therefore doesn't always have length 1.
    void Normalize()
    {
        const float length = Length();
        if (length >= 1e-7f)
            *this = {x / length, y / length, z / length};
    }
    // Transforms a point, without dividing by w.
    vector3 Transform(const matrix4& m) const;
};
} // namespace math
