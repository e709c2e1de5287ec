#pragma once

#include "adventure/inventory/advInventory.h"
#include "scene/Model.h"

// What the puzzles share in which something is dug out.

inline constexpr char SOUND_MOVED[] = "Gate_Letter_Move";
inline constexpr char SOUND_FOUND[] = "HO_Item_Find";

// It flies to the bar from where it lay; for null from the middle of the screen.
inline void GiveFind(const char* item, Model* place)
{
    constexpr float startScale = 2.5f;
    if (place)
        advInventory::Instance().AddItemFrom(item, place->GetWorldPosition(), startScale);
    else
        advInventory::Instance().AddItem(item, true);
}
