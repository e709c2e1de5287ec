#pragma once

class gFilter;
class Model;
class Sprite;
class TexturePixels;

// Functions that let effects read and paint the pixels of nodes.

// Attach the view to the picture that a sprite shows, or to the picture of a model's first sprite.
void AttachSprite(TexturePixels& view, Sprite* sprite);
void AttachNode(TexturePixels& view, Model* model);

void BlurNode(const gFilter& filter, Model* model);
