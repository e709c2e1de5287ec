#pragma once

#include "ui/PaneObject.h"
#include "ui/PanelManager.h"

// Closes the panel and empties the reference at once, although the panel may still fade out.
inline void CloseAndReset(ref<PaneObject>& panel)
{
    PaneObject* open = panel.Get();
    panel.Reset();
    if (open && PanelManager::IsAlive())
        open->Close();
}
