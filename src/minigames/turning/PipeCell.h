#pragma once

#include <array>

class Model;
namespace math {
class Random;
}

// A cell of a pipe puzzle: its node, and the sides that are open as it is turned now.
class PipeCell
{
public:
    // Clockwise.
    enum Side { Left, Top, Right, Bottom };
    static constexpr float TURN_TIME = 0.2f;

    void Set(Model* node, bool left, bool right, bool top, bool bottom);
    // Null for an empty cell.
    Model* GetNode() const { return m_node; }
    // Never for one that is empty or hidden.
    bool IsOpen(Side side) const;
    bool CanRotate() const;

    // One to three quarter turns away from how it was set.
    void RandomizeRotation(math::Random& random);
    void RotateClockwise(bool animate) { Rotate(1, animate); }
    void RotateCounterClockwise(bool animate) { Rotate(-1, animate); } // nothing calls it
    // Back to how it was set.
    void RotateHome() { Rotate(-m_quarters, true); }

private:
    void Rotate(int quarters, bool animate);

    Model* m_node = nullptr;
    // As it was set, and the quarter turns since, 0 to 3.
    std::array<bool, 4> m_open{};
    int m_quarters = 0;
};
