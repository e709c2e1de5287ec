#pragma once

#include "core/ref.h"

class PaneObject;

// What controls one open panel: a level, a dialog's own code. PaneObject::SetCustomData binds the two.
class CustomData : public ref_object
{
public:
    // The bound panel is being destroyed.
    virtual void OnPanelDestroyed() { OnClose(); }
    virtual void OnClose() {}
    // Whether the panel deletes this object after OnClose. It is no longer bound then.
    virtual bool DeleteWithPanel() { return true; }

    // A button of the panel asked for the end of the tutorial that runs on it.
    virtual void EndTutorial() {}

    PaneObject* GetPanel() const { return m_panel; }

private:
    friend class PaneObject;
    PaneObject* m_panel = nullptr;
};
