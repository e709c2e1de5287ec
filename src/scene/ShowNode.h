#pragma once

#include "scene/TransformNode.h"

// Showing and hiding nodes that a panel needn't have: each of these passes over null.

// Only sets the node's flag. A fade that still runs may undo it.
inline void Show(TransformNode* node, bool visible = true)
{
    if (node)
        node->SetVisible(visible);
}

// Ends what plays on the node first.
inline void StopAndShow(TransformNode* node, bool visible)
{
    if (node)
        node->RemoveAnimators();
    Show(node, visible);
}

// A time below 0 is the animation's own.
inline void Play(TransformNode* node, const char* animation, float seconds = -1)
{
    if (node)
        node->PlayAnimation(animation, seconds);
}

// At once for 0. What is hidden doesn't come back to fade out.
inline void Fade(TransformNode* node, bool visible, float seconds = -1)
{
    if (visible || seconds == 0)
        StopAndShow(node, visible);
    if (seconds != 0)
        Play(node, visible ? "fadein" : "fadeout", seconds);
}

inline void FadeIn(TransformNode* node, float seconds = -1)
{
    Fade(node, true, seconds);
}

inline void FadeOut(TransformNode* node, float seconds = -1)
{
    Fade(node, false, seconds);
}
