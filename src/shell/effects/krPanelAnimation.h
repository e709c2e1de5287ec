#pragma once

#include "core/IUpdate.h"
#include "ui/CustomData.h"
#include "ui/controls/PanelControlProgress.h"

// Animates the opening and closing of a dialog. When it opens, its "background" spreads while a "fader"
// darkens the scene behind it, and then its "controls" appear. The panel owns this object.
class krPanelAnimation : public CustomData, public IUpdate
{
public:
    explicit krPanelAnimation(float duration) : m_duration(duration), m_remaining(duration) {}

    // Does nothing if there is no panel, or if the panel already has custom data.
    static void Attach(PaneObject* panel, float duration);
    // OnPanelCreated is the panel callback "animation". The panel's attribute "animation_length" is the
    // duration in milliseconds. OnAction is the action "animation", for buttons that close the panel.
    static void OnPanelCreated(PaneObject* panel);
    static void OnAction(PanelControl* control);

    bool Update(float time) override;
    // Starts the opening animation. Update calls this function as soon as the object has a panel.
    void Start();
    // Plays the animation backwards, but doesn't close the panel. Update calls this function when the panel
    // starts to close. The panel's closing transition must leave enough time for the animation.
    void Close();
    void Step(float time);

private:
    enum class Phase { NotStarted, Idle, Opening, Closing };

    void PlayFader(const char* animation);

    // If the panel lacks one of these two controls, both references are null.
    ref<PanelControlProgress> m_background;
    ref<PanelControl> m_controls;
    float m_duration;
    float m_remaining;
    bool m_leaving = false;
    Phase m_phase = Phase::NotStarted;
};
