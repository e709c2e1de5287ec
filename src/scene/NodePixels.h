#pragma once

class gFilter;
class Model;
class Sprite;
class TexturePixels;

// Functions that let effects read and paint the pixels of nodes.

// Gives `view` access to the pixels of the picture that a sprite shows, or that a model's first sprite shows.
void AttachSprite(TexturePixels& view, Sprite* sprite);
void AttachNode(TexturePixels& view, Model* model);

void BlurNode(const gFilter& filter, Model* model);
