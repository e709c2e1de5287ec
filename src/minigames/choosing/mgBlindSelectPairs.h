#pragma once

#include "minigames/choosing/mgSelectPairs.h"

// Pairs face down: an item is seen only while it is selected.
class mgBlindSelectPairs : public mgSelectPairs
{
protected:
    void ShowSlot(int slot) override;
    void Select(int slot) override;
    void OnMismatch(int slot) override;
};
