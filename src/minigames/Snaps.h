#pragma once

#include <limits>
#include <vector>

class TransformNode;

// The values, one for a node, that are easing to a notch: fast at first, slowly at the end.
class Snaps
{
public:
    // In place of the node's snap so far.
    void Start(const TransformNode* node, float from, float to, float seconds);
    bool IsRunning(const TransformNode* node) const;
    // Gives the value of a running snap. With the last one it stops running.
    float Advance(const TransformNode* node, float time);
    // As a time: the snap ends now, for a player who doesn't wait for it.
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
