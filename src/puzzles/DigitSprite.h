#pragma once

#include "scene/Model.h"
#include "scene/sprites/Sprite.h"

// Shows a digit on a lamp. The lamp's model has one sprite for each digit, and the sprite's sort value is the
// digit. For any other number, hides all sprites.
inline void ShowDigitSprite(int digit, const Model* lamp)
{
    for (int index = 0; lamp && index < lamp->GetSpriteCount(); ++index) {
        Sprite* sprite = lamp->GetSprite(index);
        sprite->SetColor(sprite->GetSort() == digit ? 0xFFFFFFFF : 0x00FFFFFF);
    }
}
