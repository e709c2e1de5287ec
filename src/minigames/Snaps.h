#pragma once

#include <limits>
#include <vector>

class TransformNode;

// The running snaps. Each moves a value of a node, such as its angle, smoothly to a notch: fast at first, and
// slowly at the end. A node has one snap at most.
class Snaps
{
public:
    // Replaces the node's previous snap.
    void Start(const TransformNode* node, float from, float to, float seconds);
    bool IsRunning(const TransformNode* node) const;
    // Returns the current value of a running snap. When the value reaches the notch, the snap is removed.
    float Advance(const TransformNode* node, float time);
    // Pass this as `time` to end the snap at once, for a player who doesn't wait for it.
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
