#pragma once

#include "scene/TransformNode.h"

#include <vector>

// Stops the animations, flip-books, films and particles of a node and below it, and later lets those go on
// that it stopped.
class ScenePause
{
public:
    // Before a new pause.
    void Forget() { m_stoodStill.clear(); }
    void Apply(TransformNode* root, bool paused);

private:
    static constexpr int ANIMATOR = -1;
    // A node's animator, or one of its sprites by number.
    struct Entry {
        ref<TransformNode> node;
        int sprite;
    };
    // Whether it is to stand still from now on.
    bool Decide(TransformNode* node, int sprite, bool standsStill, bool paused);

    // What had been stopped by somebody else before the pause.
    std::vector<Entry> m_stoodStill;
};
