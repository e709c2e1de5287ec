/*
 * Provides the 2D arithmetic of points and sizes, passed by value. Transform is only declared
 * here, because it needs the complete matrix3: matrix3.h includes this header and then defines it
 * inline, so code that calls Transform must include matrix3.h.
 */
#pragma once

#include <cmath>

namespace math {
struct matrix3;

// A point or a size; y grows downwards.
struct vector2 {
    float x = 0;
    float y = 0;

    constexpr vector2() = default;
    constexpr vector2(float x_, float y_) : x(x_), y(y_) {}
    // Lets braces take int variables, which would be a narrowing error with the float constructor.
    // A mix of one int and one float is ambiguous and doesn't compile.
    constexpr vector2(int x_, int y_) : x(static_cast<float>(x_)), y(static_cast<float>(y_)) {}

    vector2& operator+=(vector2 v) { return *this = {x + v.x, y + v.y}; }
    vector2& operator-=(vector2 v) { return *this = {x - v.x, y - v.y}; }
    vector2& operator*=(float f) { return *this = {x * f, y * f}; }
    friend vector2 operator+(vector2 a, vector2 b) { return {a.x + b.x, a.y + b.y}; }
    friend vector2 operator-(vector2 a, vector2 b) { return {a.x - b.x, a.y - b.y}; }
    friend vector2 operator*(vector2 v, float f) { return {v.x * f, v.y * f}; }
    friend vector2 operator*(float f, vector2 v) { return v * f; }
    // Compares exactly, without a tolerance for rounding.
    friend bool operator==(vector2 a, vector2 b) { return a.x == b.x && a.y == b.y; }

    float Dot(vector2 v) const { return x * v.x + y * v.y; }
    float LengthSquared() const { return Dot(*this); }
    float Length() const { return std::sqrt(LengthSquared()); }
    // Leaves a vector unchanged if it is too short to have a direction.
    void Normalize()
    {
        const float length = Length();
        if (length >= 1e-7f)
            *this = {x / length, y / length};
    }
    // Radians.
    vector2 Rotate(float angle) const
    {
        // Turns the same way as matrix3::SetRotation: a quarter turn takes (1, 0) to (0, 1), which
        // is clockwise on the screen.
        const float c = std::cos(angle);
        const float s = std::sin(angle);
        return {x * c - y * s, y * c + x * s};
    }
    vector2 Transform(const matrix3& m) const;
};
} // namespace math
