#pragma once

#include "scene/Model.h"
#include "scene/sprites/Sprite.h"

// A lamp has a sprite for each digit, with that digit for its sort value. Any other number leaves it dark.
inline void ShowDigitSprite(int digit, const Model* lamp)
{
    for (int index = 0; lamp && index < lamp->GetSpriteCount(); ++index) {
        Sprite* sprite = lamp->GetSprite(index);
        sprite->SetColor(sprite->GetSort() == digit ? 0xFFFFFFFF : 0x00FFFFFF);
    }
}
