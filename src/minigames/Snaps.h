#pragma once

#include <limits>
#include <vector>

class TransformNode;

// Calculates how pieces snap into place, for example when the player releases them. During a snap, a number
// such as the piece's angle changes, fast at first and slowly at the end. The caller applies this number to
// the piece's node. A node has one snap at most.
class Snaps
{
public:
    // Replaces the node's previous snap.
    void Start(const TransformNode* node, float from, float to, float seconds);
    bool IsRunning(const TransformNode* node) const;
    // Advances the node's snap, which must be running, by `time` seconds. Returns the new value. Removes the
    // snap when it is finished.
    float Advance(const TransformNode* node, float time);
    // Pass this to Advance as `time` to finish the snap at once, for example if the player takes a piece that
    // is still snapping.
    static constexpr float TO_THE_END = std::numeric_limits<float>::max();
    void Stop(const TransformNode* node);

private:
    struct Snap {
        const TransformNode* node;
        float from;
        float to;
        float seconds;
        float elapsed;
    };
    std::vector<Snap> m_running;
};
