#pragma once

#include "adventure/inventory/advInventory.h"
#include "scene/Model.h"

// What the puzzles share in which something is dug out.

inline constexpr char SOUND_MOVED[] = "Gate_Letter_Move";
inline constexpr char SOUND_FOUND[] = "HO_Item_Find";

// It flies to the bar from where it lay; for null from the middle of the screen.
inline void GiveFind(const char* item, Model* place)
{
    if (place)
        advInventory::Instance().AddItemFrom(item, place->GetWorldPosition(), advInventory::SCALE_IN_SCENES);
    else
        advInventory::Instance().AddItem(item, true);
}
