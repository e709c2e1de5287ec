#include "game/level/DragRecord.h"

#include "anim/AnimationManager.h"
#include "core/RunSettings.h"
#include "input/Mouse.h"
#include "scene/Model.h"
#include "scene/PositionNode.h"

DragRecord::DragRecord(TransformNode* node, int byTouch)
    : item(node), touch(byTouch), press(Mouse::Instance().GetPressNumber()),
      liftTimer(GetRunSettings().dragTime)
{
    Mouse& mouse = Mouse::Instance();
    mouse.SelectTouch(touch);
    startPosition = mouse.GetRawPosition();
    if (GetRunSettings().IsTouchScreen())
        cursorOffset = GetRunSettings().IsMobile() ? math::vector2(-100, -100) : math::vector2(-50, -50);
}

void DragRecord::Attach(TransformNode* gamePanel, bool asPickUp)
{
    Mouse& mouse = Mouse::Instance();
    mouse.SelectTouch(touch);
    if (carrierIsModel)
        carrier = Model::Create(gamePanel);
    else
        carrier = PositionNode::Create(gamePanel);
    carrier->SetPositionIn(mouse.GetRawPosition(), nullptr);

    homeParent = item->GetParent();
    homePosition = item->GetPosition();
    pickUp = asPickUp;
    if (pickUp) {
        cursorOffset = {};
        return;
    }
    item->AttachTo(carrier.Get(), true);
    // Make the item opaque. If its old parent, such as the bar, is still fading in, the item is only as
    // opaque as that parent. The carrier doesn't fade in, so the item would stay transparent.
    if (homeParent && homeParent->GetColor() >> 24 < 255)
        item->SetColor(0xFFFFFFFF, TransformNode::OnlyAlpha);
}

void DragRecord::Detach(TransformNode* gamePanel)
{
    if (item && snapMove) {
        // Stop the item where it is: the target of its move is a position on the carrier, and would be wrong
        // under the old parent.
        const math::vector2 position = item->GetPosition();
        AnimationManager::Instance().RemoveAnimator(item.Get());
        item->SetPosition(position);
    }
    if (item)
        item->AttachTo(homeParent ? homeParent.Get() : gamePanel, true);
    if (carrier)
        carrier->Release();
}
