/*
 * Connects a tutorial to the game's signals and to the panel that shows its steps. While it is
 * active, tutorial events go to HandleEvent in the base class, which calls back GetHintModel and
 * the Show methods. The panel opens when a step first needs it, and its custom data points back to
 * this object until ClosePanel or the destructor clears it. The end of a panel animation is posted
 * as a tutorial event, so it can lead to the next step.
 */
#include "tutorial/TutorialCD.h"

#include "core/Log.h"
#include "tutorial/TutorialManager.h"
#include "ui/PaneObject.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControl.h"

#include <algorithm>

TutorialCD::~TutorialCD()
{
    // The panel can outlive the tutorial, so it must not keep a pointer to it.
    if (m_openPanel)
        m_openPanel->SetCustomData(nullptr);
}

void TutorialCD::Activate(TransformNode* panel)
{
    Tutorial::Activate(panel);
    DebugOutput("TUTORIAL activate\n");
    EmitSignal(SIGNAL_TUTORIAL_ACTIVE, 1);
    // Block clicks after the signal, so that a listener that changes the input areas doesn't undo
    // this. No step is shown until the first event arrives for row 0.
    DisableMouse();
    m_row = 0;
    m_eventSlot.Connect(SIGNAL_TUTORIAL_EVENT, this, &TutorialCD::OnEvent);
    m_animationSlot.Connect(SIGNAL_ANIMATION_COMPLETE, this, &TutorialCD::OnPanelAnimComplete);
    m_active = true;
}

void TutorialCD::Deactivate()
{
    // If this tutorial has already ended, don't enable the mouse: another tutorial may have disabled it.
    if (!m_active)
        return;
    DebugOutput("TUTORIAL deactivate\n");
    // Clear the flag first: if closing the panel calls Deactivate or OnClose again, they do
    // nothing. The row -1 tells a running HandleEvent to stop.
    m_active = false;
    m_row = -1;
    m_eventSlot.Disconnect();
    m_animationSlot.Disconnect();
    EnableMouse();
    ClosePanel();
    // Emit this signal last, because a listener may start another tutorial, or this one again.
    EmitSignal(SIGNAL_TUTORIAL_ACTIVE, 0);
}

void TutorialCD::ClosePanel()
{
    // Removing the hints may run code that closes the panel, so check the panel again afterwards.
    if (m_openPanel)
        ClearHints(m_openPanel.Get());
    const ref<PaneObject> panel = m_openPanel;
    if (!panel)
        return;
    // Forget the panel before closing it, so that code called meanwhile doesn't use it as the open
    // panel.
    m_openPanel.Reset();
    panel->SetCustomData(nullptr);
    // With two transitions in the panel's description, only 0 and 1 fade out. Other values, such
    // as -1, release the panel at once.
    const bool hasFade = panel->GetDescription() && m_fadeOut >= 0 &&
                         static_cast<size_t>(m_fadeOut) < panel->GetDescription()->fadeOut.size();
    if (hasFade) {
        // The panel counts as closed from now on, and is destroyed at the end of the transition.
        panel->Close(false, false);
        if (panel)
            panel->FadeOut(m_fadeOut);
    } else {
        panel->Release();
    }
}

void TutorialCD::OnClose()
{
    if (m_active)
        EnableMouse();
}

// --- The panel ---

PanelControl* TutorialCD::GetHintModel(int fadeIn)
{
    if (!m_openPanel) {
        m_openPanel = PanelManager::Instance().AddPanel(GetPanelName());
        if (!m_openPanel)
            return nullptr;
        m_openPanel->FadeIn(fadeIn);
        m_openPanel->SetCustomData(this);
        ShowOk(false);
        HideClickArea();
    }
    // If the panel has no such control, the result is null, and HandleEvent ends the tutorial.
    return m_openPanel->FindChild<PanelControl>("text_*");
}

void TutorialCD::ShowControl(const char* pattern, bool show)
{
    if (TransformNode* control = m_openPanel ? m_openPanel->FindChild(pattern) : nullptr)
        control->SetVisible(show);
}

void TutorialCD::ShowClickArea(int)
{
    if (m_openPanel && !m_openPanel->FindChild("click_*"))
        Log("Tutorial: panel %s has no button click_*: the player can't close this step with a click",
            GetPanelName().c_str());
    ShowControl("click_*", true);
}

void TutorialCD::HideClickArea()
{
    ShowControl("click_*", false);
}

void TutorialCD::ShowOk(bool show)
{
    ShowControl("ok_*", show);
}

void TutorialCD::ShowSkip(bool show)
{
    ShowControl("skip_*", show);
}

void TutorialCD::OnPanelAnimComplete(SignalArgument node)
{
    // The signal also comes from other nodes. Without the check for an open panel, a node that
    // isn't a panel would match, as both sides would be null.
    if (m_openPanel && node.As<PaneObject>() == m_openPanel.Get())
        TutorialManager::Instance().PostEvent(TUTORIAL_ANIM);
}

// --- Events ---

int TutorialCD::GetEventColumn(const char* name)
{
    // The column is the position in the manager's list of names, which also sets the width of the
    // table. An unknown name falls back to TUTORIAL_BEGIN.
    const std::vector<std::string>& names = TutorialManager::Instance().GetEventNames();
    const auto found = std::find(names.begin(), names.end(), name ? name : "");
    if (found != names.end())
        return static_cast<int>(found - names.begin());
    Log("Event not found:%s", name ? name : "");
    return TUTORIAL_BEGIN;
}

int TutorialCD::GetEventCount() const
{
    return static_cast<int>(TutorialManager::Instance().GetEventNames().size());
}

const char* TutorialCD::GetEventName(int column) const
{
    const std::vector<std::string>& names = TutorialManager::Instance().GetEventNames();
    return column >= 0 && static_cast<size_t>(column) < names.size()
               ? names[static_cast<size_t>(column)].c_str()
               : nullptr;
}
