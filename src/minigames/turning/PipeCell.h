#pragma once

#include <array>

class Model;
namespace math {
class Random;
}

// A cell of a pipe puzzle: its node, and the sides that are open in the cell's current rotation.
class PipeCell
{
public:
    // In clockwise order.
    enum Side { Left, Top, Right, Bottom };
    static constexpr float TURN_TIME = 0.2f;

    void Set(Model* node, bool left, bool right, bool top, bool bottom);
    // Null for an empty cell.
    Model* GetNode() const { return m_node; }
    // Always false for an empty or hidden cell.
    bool IsOpen(Side side) const;
    bool CanRotate() const;

    // Turns the cell at random, but not to its original rotation, which is its rotation in the solved puzzle.
    void RandomizeRotation(math::Random& random);
    void RotateClockwise(bool animate) { Rotate(1, animate); }
    void RotateCounterClockwise(bool animate) { Rotate(-1, animate); } // nothing calls it
    // Turns the cell back to its original rotation.
    void RotateHome() { Rotate(-m_quarters, true); }

private:
    void Rotate(int quarters, bool animate);

    Model* m_node = nullptr;
    // m_open contains the sides that are open in the original rotation. m_quarters is the number of clockwise
    // quarter turns from that rotation, from 0 to 3.
    std::array<bool, 4> m_open{};
    int m_quarters = 0;
};
