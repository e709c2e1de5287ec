#include "shell/story/ZoomFrame.h"

#include "shell/effects/Border.h"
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

void Build(const Model& background, float lessHeight)
{
    const math::rect picture = GetPicture(background);
    Border* frame = Border::Create(background.GetParent());
    // So that a search doesn't take it for something to find.
    frame->SetName("bg_frame");
    frame->SetModelByName("Border_Stretch3");
    frame->SetPivotMode(Border::PIVOT_TOP_LEFT);
    frame->SetPartOffset(Border::BOTTOM_LEFT, {-20, 3});
    frame->SetPosition(picture.GetMin() + math::vector2(10, 12));
    frame->SetSize(picture.GetWidth() - 10, picture.GetHeight() - lessHeight);
}

PaneObject* OpenOverlay(PaneObject& parent)
{
    PaneObject* overlay = PanelManager::Instance().CreatePanel("ZoomOverlay");
    if (overlay)
        overlay->AttachTo(&parent);
    return overlay;
}
} // namespace ZoomFrame
