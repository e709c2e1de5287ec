#pragma once

#include "scene/TransformNode.h"

// Functions that show, hide and animate nodes. They do nothing if the node is null, because a panel doesn't
// need to have all the nodes that the code looks for.

// Shows or hides the node, but doesn't end its animation. A fade that is still running may change the
// visibility again.
inline void Show(TransformNode* node, bool visible = true)
{
    if (node)
        node->SetVisible(visible);
}

// Ends the node's animation, then shows or hides the node.
inline void StopAndShow(TransformNode* node, bool visible)
{
    if (node)
        node->RemoveAnimators();
    Show(node, visible);
}

// A time of 0 or less means the animation's own duration.
inline void Play(TransformNode* node, const char* animation, float seconds = -1)
{
    if (node)
        node->PlayAnimation(animation, seconds);
}

// Fades a node in or out. If `seconds` is 0, shows or hides it at once.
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
