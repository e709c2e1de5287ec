#pragma once

#include "scene/TransformNode.h"

#include <vector>

// Stops the animations, flip-books, films and particles of a node and of everything below it, and later
// resumes them. Animations and flip-books that other code had stopped before the pause stay stopped.
class ScenePause
{
public:
    // Call this before each new pause.
    void Reset() { m_alreadyStopped.clear(); }
    void Apply(TransformNode* root, bool paused);

private:
    static constexpr int ANIMATOR = -1;
    // An animator or a sprite of the node. `sprite` is the index of the sprite, or ANIMATOR.
    struct Entry {
        ref<TransformNode> node;
        int sprite;
    };
    // True if the animator or sprite must be stopped from now on.
    bool Decide(TransformNode* node, int sprite, bool isStopped, bool paused);

    // Animators and sprites that other code had stopped before the pause.
    std::vector<Entry> m_alreadyStopped;
};
