#pragma once

#include "core/IUpdate.h"
#include "ui/CustomData.h"
#include "ui/controls/PanelControlProgress.h"

// Lets a dialog come and go: its "background" spreads while a "fader" darkens what is behind, and only then
// do its "controls" appear. It is the controller of the panel, and dies with it.
class krPanelAnimation : public CustomData, public IUpdate
{
public:
    explicit krPanelAnimation(float duration) : m_duration(duration), m_remaining(duration) {}

    // Nothing for no panel, and for one that has a controller.
    static void Attach(PaneObject* panel, float duration);
    // The two callbacks "animation": for a panel with its "animation_length", and for a button that closes.
    static void OnPanelCreated(PaneObject* panel);
    static void OnAction(PanelControl* control);

    bool Update(float time) override;
    // Comes by itself, with the first update of a bound panel.
    void Start();
    // The way back. It comes by itself once the panel is being closed, which is up to others: its closing
    // transition gives the time.
    void Close();
    void Step(float time);

private:
    enum class Phase { NotStarted, Idle, Opening, Closing };

    void PlayFader(const char* animation);

    // Both are there, or neither is.
    ref<PanelControlProgress> m_background;
    ref<PanelControl> m_controls;
    float m_duration;
    float m_remaining;
    bool m_leaving = false;
    Phase m_phase = Phase::NotStarted;
};
