#include "shell/story/ZoomFrame.h"

#include "app/Application.h"
#include "game/GameLevel.h"
#include "input/Mouse.h"
#include "shell/effects/Border.h"
#include "shell/effects/krZoomEffect.h"
#include "shell/story/krGameManager.h"
#include "ui/PaneObject.h"
#include "ui/PanelManager.h"

namespace ZoomFrame {
Model* FindBackground(const PaneObject* panel)
{
    return panel ? panel->FindDirectChild<Model>("bg_background") : nullptr;
}

math::rect GetPicture(const Model& background)
{
    return background.GetLocalRect() + background.GetPosition();
}

math::vector2 GetPosition(const PaneObject& panel)
{
    const auto read = [&](const char* name) {
        return panel.HasIntAttribute(name) ? panel.GetAttributeInt(name) : 0;
    };
    return {read("ZoomPositionX"), read("ZoomPositionY")};
}

void Build(const Model& background, float heightReduction)
{
    const math::rect picture = GetPicture(background);
    Border* frame = Border::Create(background.GetParent());
    // This name keeps a search from treating the frame as an object to find.
    frame->SetName("bg_frame");
    frame->SetModelByName("Border_Stretch3");
    frame->SetPivotMode(Border::PIVOT_TOP_LEFT);
    frame->SetPartOffset(Border::BOTTOM_LEFT, {-20, 3});
    frame->SetPosition(picture.GetMin() + math::vector2(10, 12));
    frame->SetSize(picture.GetWidth() - 10, picture.GetHeight() - heightReduction);
}

PaneObject* OpenCloseButtonPanel(PaneObject& parent)
{
    PaneObject* panel = PanelManager::Instance().CreatePanel("ZoomOverlay");
    if (panel)
        panel->AttachTo(&parent);
    return panel;
}

void ShrinkAndClose(GameLevel& closeUp)
{
    constexpr float closingTime = 0.3f;
    // Ignore the second press of a double click: it must not act on the scene below.
    Mouse::Instance().DropSecondPress();
    closeUp.LockInput(closingTime);
    krGameManager::Instance().BlockInput(closingTime);
    const auto close = [closeUp = ref<GameLevel>(&closeUp)](TransformNode*) {
        if (closeUp)
            closeUp->Close(false);
    };
    if (IAnimation* zoomOut = krZoomEffect::Instance().CreateZoomOutAnim(closeUp.GetGamePanel(), ZOOM_TIME))
        closeUp.GetLevelRoot()->StartAnimationThen(zoomOut, ZOOM_TIME, close);
    else
        close(nullptr);
}

void FitAboveNarrowBar(const GameLevel& level)
{
    if (Application::Current()->IsWideScreen())
        return;
    // The bar covers the lowest 110 of the screen's 720 units.
    constexpr float height = 61.0f / 72;
    // A close-up's root is a child of the zoom node, which is already squeezed. So divide by the zoom node's
    // scale.
    const TransformNode* below = level.GetZoomNode();
    const bool isCloseUp = level.GetLevelRoot() != below;
    const math::vector2 scaleBelow = isCloseUp ? below->GetScale() : math::vector2(1, 1);
    level.GetLevelRoot()->SetScale({1 / scaleBelow.x, height / scaleBelow.y});
}
} // namespace ZoomFrame
