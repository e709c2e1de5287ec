#pragma once

#include "ui/PaneObject.h"
#include "ui/PanelManager.h"

// Empties the reference at once, while the panel may still be fading.
inline void CloseAndForget(ref<PaneObject>& panel)
{
    PaneObject* open = panel.Get();
    panel.Reset();
    if (open && PanelManager::IsAlive())
        open->Close();
}
