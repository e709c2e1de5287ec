#pragma once

#include <limits>
#include <vector>

class TransformNode;

// Animates pieces that snap to a notch. Each snap moves a value of a node, such as its angle: fast at first,
// and slowly at the end. A node has one snap at most.
class Snaps
{
public:
    // Replaces the node's previous snap.
    void Start(const TransformNode* node, float from, float to, float seconds);
    bool IsRunning(const TransformNode* node) const;
    // Advances the node's snap, which must be running, by `time` seconds. Returns the new value. When the
    // value reaches the notch, the snap is removed.
    float Advance(const TransformNode* node, float time);
    // Pass this as `time` to end the snap at once, for example if the player takes a piece that is still
    // snapping.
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
