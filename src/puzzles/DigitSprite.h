#pragma once

#include "scene/Model.h"
#include "scene/sprites/Sprite.h"

// Shows a digit on a lamp. The lamp's model has one sprite for each digit that it can show, and the sort
// value of each sprite is its digit. If no sprite has the sort value `digit`, hides all sprites.
inline void ShowDigitSprite(int digit, const Model* lamp)
{
    for (int index = 0; lamp && index < lamp->GetSpriteCount(); ++index) {
        Sprite* sprite = lamp->GetSprite(index);
        sprite->SetColor(sprite->GetSort() == digit ? 0xFFFFFFFF : 0x00FFFFFF);
    }
}
