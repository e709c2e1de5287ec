#pragma once

#include "scene/Model.h"
#include "scene/NodeNames.h"
#include "scene/ShowNode.h"
#include "ui/PaneObject.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControlCheckBox.h"

#include <string>

// Helper functions for the controls of a panel. If the panel has no control of the given name, they do
// nothing.

// OUT_OF_SIGHT is the position of hidden controls. The main menu moves its buttons to IN_SIGHT to show them
// again.
inline constexpr math::vector2 OUT_OF_SIGHT(5000, 5000);
inline constexpr math::vector2 IN_SIGHT(640, 360);

inline void SetChildVisible(const TransformNode& panel, const char* name, bool visible)
{
    Show(panel.FindChild(name), visible);
}

inline void SetChildPosition(const TransformNode& panel, const char* name, math::vector2 position)
{
    if (TransformNode* child = panel.FindChild(name))
        child->SetPosition(position);
}

// Hides a control that isn't needed, and moves the control `next` to its place.
inline void LeaveOutChild(const TransformNode& panel, const char* name, const char* next)
{
    if (TransformNode* child = panel.FindChild(name)) {
        child->SetVisible(false);
        SetChildPosition(panel, next, child->GetPosition());
    }
}

inline void SetChildText(const TransformNode& panel, const char* name, const std::string& text)
{
    if (auto* child = panel.FindChild<Model>(name))
        child->SetText(text);
}

inline void SetChildChecked(const TransformNode& panel, const char* name, bool checked)
{
    if (auto* box = panel.FindChild<PanelControlCheckBox>(name))
        box->SetChecked(checked);
}

inline void OfferControl(PanelControl& control, bool offered)
{
    control.SetEnabled(offered);
    control.SetVisible(offered);
}
