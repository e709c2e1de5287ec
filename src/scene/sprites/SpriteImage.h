#pragma once

#include "scene/sprites/Sprite.h"

#include <string>

// A sprite that shows one rectangle of a texture.
class SpriteImage : public Sprite
{
public:
    using Sprite::Sprite;
    ~SpriteImage() override;

    void Setup(const SPRITE_DESCRIPTOR& description) override;
    // Shows a picture that is stored in the upper left part of a texture. The picture is centred on the
    // model's origin. The sprite takes over the caller's reference to the texture.
    void SetupCentered(int texture, math::vector2 imageSize);
    // Shows one tile of a picture that is too large for a texture.
    void SetupTile(const std::string& file, int column, int row, math::vector2 imageSize); // nothing calls it

    void Transform(const math::matrix3& matrix) override;
    void Draw() override;
    bool IsOnScreen() override;

private:
    enum class Visibility { Unknown, On, Off };
    Visibility m_visibility = Visibility::Unknown;
};
