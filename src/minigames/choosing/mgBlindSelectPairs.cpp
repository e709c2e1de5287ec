/*
 * Hides items at setup and fades them in while they are selected.
 */
#include "minigames/choosing/mgBlindSelectPairs.h"

namespace {
constexpr float FLIP_TIME = 0.3f;
}

void mgBlindSelectPairs::ShowSlot(int slot)
{
    mgSelectPairs::ShowSlot(slot);
    GetSlotItem(slot)->SetVisible(false);
}

void mgBlindSelectPairs::Select(int slot)
{
    // Fade in first: the base call may test the pair at once and start a fade-out on this item.
    GetSlotItem(slot)->PlayAnimation("fadeins", FLIP_TIME);
    mgSelectPairs::Select(slot);
}

void mgBlindSelectPairs::OnMismatch(int slot)
{
    GetSlotItem(slot)->PlayAnimation("fadeout", FLIP_TIME);
}
