// Views on the pictures of nodes, for the effects of the renderer's room.
#include "render/images/TexturePixels.h"
#include "render/images/gFilter.h"
#include "scene/Model.h"
#include "scene/sprites/Sprite.h"

void TexturePixels::AttachSprite(Sprite* sprite)
{
    Lock(sprite->GetTexture(), nullptr);
    TransformNode* owner = sprite->GetOwner();
    const Model* model = owner ? owner->AsModel() : nullptr;
    const MODEL_DESCRIPTOR* description = model ? model->GetDescriptor() : nullptr;
    // Looks for the sprite's index in the model, because the same index selects its entry in the
    // descriptor. If there is no owner, model or descriptor, the loop doesn't run, and the view
    // stays as Lock left it.
    for (int i = 0; description && i < static_cast<int>(description->sprites.size()); ++i) {
        if (model->GetSprite(i) != sprite)
            continue;
        const SPRITE_DESCRIPTOR& frame = description->sprites[static_cast<std::size_t>(i)];
        SetOffset(frame.tx, frame.ty);
        SetFrame(frame.flipX, frame.flipY, frame.w, frame.h);
    }
}

void TexturePixels::AttachNode(Model* model)
{
    if (Sprite* sprite = model->GetSprite(0))
        AttachSprite(sprite);
}

void gFilter::BlurNode(Model* model) const
{
    TexturePixels view;
    // Attach before the blur: the view is all that tells the filter which pixels to work on.
    view.AttachNode(model);
    BlurView(view);
}
