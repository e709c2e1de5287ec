#pragma once

#include "adventure/inventory/advInventory.h"
#include "scene/Model.h"

// Sounds and a function for puzzles in which the player uncovers an object.

inline constexpr char SOUND_MOVED[] = "Gate_Letter_Move";
inline constexpr char SOUND_FOUND[] = "HO_Item_Find";

// Adds the item to the inventory. The item flies to the bar from `place`, or from the middle of the screen if
// `place` is null.
inline void AddFoundItem(const char* item, Model* place)
{
    if (place)
        advInventory::Instance().AddItemFrom(item, place->GetWorldPosition(), advInventory::SCALE_IN_SCENES);
    else
        advInventory::Instance().AddItem(item, true);
}
