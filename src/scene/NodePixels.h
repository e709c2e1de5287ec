#pragma once

class gFilter;
class Model;
class Sprite;
class TexturePixels;

// The pixels of what nodes show, for effects that read and paint them.

// The view looks on the frame that the sprite shows, or on the model's first sprite.
void AttachSprite(TexturePixels& view, Sprite* sprite);
void AttachNode(TexturePixels& view, Model* model);

void BlurNode(const gFilter& filter, Model* model);
