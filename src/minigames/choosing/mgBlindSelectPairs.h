#pragma once

#include "minigames/choosing/mgSelectPairs.h"

// A game of pairs with the items face down: an item is only visible while it is selected.
class mgBlindSelectPairs : public mgSelectPairs
{
protected:
    void ShowSlot(int slot) override;
    void Select(int slot) override;
    void OnMismatch(int slot) override;
};
