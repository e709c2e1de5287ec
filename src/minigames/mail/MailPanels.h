#pragma once

#include "scene/Model.h"
#include "ui/PaneObject.h"
#include "ui/PanelManager.h"

// What the windows of the mailbox and of a letter do alike.

// Gives a control below the node the localised text of that key.
inline void ShowMailText(const TransformNode& parent, const char* control, const std::string& key)
{
    if (Model* model = parent.FindChild<Model>(control))
        model->SetTextW(PanelManager::Instance().GetText(key));
}

// The reference is empty afterwards, while the panel may still be fading.
inline void CloseMailPanel(ref<PaneObject>& panel)
{
    PaneObject* open = panel.Get();
    panel.Reset();
    if (open && PanelManager::IsAlive())
        open->Close(true, true);
}
