/*
 * Gives effects a pixel view of the picture that a sprite or a model's first sprite shows. The
 * view first locks the sprite's texture; if the sprite belongs to a model with a descriptor, it
 * then takes its offset, mirroring and size from there.
 */
#include "scene/NodePixels.h"

#include "render/images/TexturePixels.h"
#include "render/images/gFilter.h"
#include "scene/Model.h"
#include "scene/sprites/Sprite.h"

void AttachSprite(TexturePixels& view, Sprite* sprite)
{
    view.Lock(sprite->GetTexture(), nullptr);
    TransformNode* owner = sprite->GetOwner();
    const Model* model = owner ? owner->AsModel() : nullptr;
    const MODEL_DESCRIPTOR* description = model ? model->GetDescriptor() : nullptr;
    // A sprite's index in the model is also its index in the descriptor. Without a descriptor, the
    // view stays as Lock left it.
    for (int i = 0; description && i < static_cast<int>(description->sprites.size()); ++i) {
        if (model->GetSprite(i) != sprite)
            continue;
        const SPRITE_DESCRIPTOR& frame = description->sprites[static_cast<std::size_t>(i)];
        view.SetOffset(frame.tx, frame.ty);
        view.SetFrame(frame.flipX, frame.flipY, frame.w, frame.h);
    }
}

void AttachNode(TexturePixels& view, Model* model)
{
    if (Sprite* sprite = model->GetSprite(0))
        AttachSprite(view, sprite);
}

void BlurNode(const gFilter& filter, Model* model)
{
    TexturePixels view;
    AttachNode(view, model);
    filter.BlurView(view);
}
