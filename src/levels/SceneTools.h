#pragma once

#include "adventure/scene/advAdventure.h"
#include "game/profile/Profile.h"

// What the scenes of all chapters do again and again. A node that is null, since the panel lacks it, is
// passed over.

// The player's global values; one counts as set above 0.
inline bool IsSet(std::string_view key)
{
    return Profile::Instance().GetGlobalInt(key) > 0;
}

inline void SetValue(std::string_view key, int value = 1)
{
    Profile::Instance().SetGlobalInt(key, value);
}

inline void Show(TransformNode* node, bool visible = true)
{
    if (node)
        node->SetVisible(visible);
}

// A time below 0 is the animation's own.
inline void Play(TransformNode* node, const char* animation, float seconds = -1)
{
    if (node)
        node->PlayAnimation(animation, seconds);
}

inline void FadeIn(TransformNode* node, float seconds = -1)
{
    Show(node);
    Play(node, "fadein", seconds);
}

inline void FadeOut(TransformNode* node, float seconds = -1)
{
    Play(node, "fadeout", seconds);
}

// How much larger than in the bar an item is when it begins to fly there.
inline constexpr float ITEM_START_SCALE = 2.5f;
