#pragma once

#include "scene/Model.h"
#include "scene/NodeTexts.h"
#include "scene/ShowNode.h"
#include "ui/PaneObject.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControlCheckBox.h"

#include <string>

// What the menus do with panels and controls that the data needn't have: each is skipped when it is missing.

// Where a control stands while it isn't wanted, and where the main menu brings its buttons back to.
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

// For one that this player has no use for: the next moves up to its place.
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

// A button that can't be used isn't seen either.
inline void OfferControl(PanelControl& control, bool offered)
{
    control.SetEnabled(offered);
    control.SetVisible(offered);
}
