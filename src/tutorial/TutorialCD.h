#pragma once

#include "core/Signal.h"
#include "tutorial/Tutorial.h"
#include "ui/CustomData.h"

class PaneObject;

// A tutorial with the panel that shows its steps. While it is active, it responds to the tutorial events, and
// limits clicks in the level to the areas of the current step.
class TutorialCD : public Tutorial, public CustomData
{
public:
    ~TutorialCD() override;

    void Activate(TransformNode* panel) override;
    void Deactivate() override;
    bool IsActive() const override { return m_active; }

    PanelControl* GetHintModel(int fadeIn) override;
    void ShowClickArea(int column) override;
    void HideClickArea() override;
    void ShowOk(bool show) override;
    void ShowSkip(bool show) override;
    void OnFinished() override { ShowOk(true); }
    void PlayCloseAnimation() override {}

    int GetEventColumn(const char* name) override;
    int GetEventCount() const override;
    const char* GetEventName(int column) const override;

    // If the panel closes while the tutorial is active, lets the player click everywhere again. The next step
    // opens the panel again.
    void OnClose() override;
    bool DeleteWithPanel() override { return false; }
    void EndTutorial() override { Deactivate(); }

private:
    void OnEvent(SignalArgument column) { HandleEvent(column.AsInt()); }
    void OnPanelAnimComplete(SignalArgument node);
    void ShowControl(const char* pattern, bool show);
    void ClosePanel();

    SignalSlot m_eventSlot;
    SignalSlot m_animationSlot;
    bool m_active = false;
    ref<PaneObject> m_openPanel;
};
