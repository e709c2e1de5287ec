#pragma once

#include "core/math/matrix3.h"

#include <cstdint>

namespace math {
// An axis-aligned rectangle. Points on its edges belong to it.
struct rect {
    float left = 0;
    float top = 0;
    float right = 0;
    float bottom = 0;

    rect() = default;
    // Takes any two opposite corners.
    rect(vector2 a, vector2 b) { Set(a.x, a.y, b.x, b.y); }
    rect(float x1, float y1, float x2, float y2) { Set(x1, y1, x2, y2); }
    void Set(vector2 a, vector2 b) { Set(a.x, a.y, b.x, b.y); }
    void Set(float x1, float y1, float x2, float y2);

    // Makes the rectangle empty. An empty rectangle contains no point, and the first AddPoint sets it to that
    // point. It stays empty when it is moved or transformed, and AddRect ignores it.
    void SetEmpty();
    bool IsEmpty() const { return left > right || top > bottom; }
    void AddPoint(vector2 p) { AddPoint(p.x, p.y); }
    void AddPoint(float x, float y);
    void AddPoint(int x, int y) { AddPoint(static_cast<float>(x), static_cast<float>(y)); }
    void AddRect(const rect& r);

    vector2 GetMin() const { return {left, top}; }
    vector2 GetMax() const { return {right, bottom}; }
    vector2 GetCenter() const { return {(left + right) / 2, (top + bottom) / 2}; }
    float GetWidth() const { return right - left; }
    float GetHeight() const { return bottom - top; }

    bool Contains(vector2 p) const { return Contains(p.x, p.y); }
    bool Contains(float x, float y) const { return left <= x && x <= right && top <= y && y <= bottom; }
    bool Intersects(const rect& r) const;
    bool IntersectsCircle(vector2 centre, float radius) const;

    void Offset(vector2 v);
    rect Translated(vector2 v) const;
    rect operator+(vector2 v) const { return Translated(v); }
    void Normalize();
    // Returns the smallest rectangle that contains the transformed corners.
    rect Transform(const matrix3& m) const;

    // Draws the outline, for developers. The renderer implements it.
    void Draw(std::uint32_t color) const;
};
} // namespace math
