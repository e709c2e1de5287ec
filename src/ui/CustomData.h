#pragma once

#include "core/ref.h"

class PaneObject;

// Base class of the code that controls one open panel, such as a level or a dialog. PaneObject::SetCustomData
// connects this code to the panel.
class CustomData : public ref_object
{
public:
    // Called while the panel is being destroyed.
    virtual void OnPanelDestroyed() { OnClose(); }
    virtual void OnClose() {}
    // True if the panel must delete this object after OnPanelDestroyed. By then, GetPanel returns null.
    virtual bool DeleteWithPanel() { return true; }

    // Ends the tutorial that the panel shows. Called by the button action "tut_close".
    virtual void EndTutorial() {}

    PaneObject* GetPanel() const { return m_panel; }

private:
    friend class PaneObject;
    PaneObject* m_panel = nullptr;
};
