#pragma once

#include "scene/Model.h"
#include "ui/PaneObject.h"

#include <string>

class GameLevel;

// The part of a level that shows a line of help in the panel "AdvTutorial", until its time is up or the
// player clicks it away.
class TutorialText
{
public:
    explicit TutorialText(GameLevel& level) : m_level(level) {}

    // Counts one more request; empty when no text belongs to it.
    static std::string TakeNextVariant(const std::string& name, int variants, bool cycle);
    void Show(const std::string& id);
    // Where the next text goes: in a panel that opens now, or in place of the text that is there.
    Model* OpenControl();
    void OnFaded(TransformNode* node);

    void UpdateTimer(float time);
    void UpdateBackButton();
    void Hide();
    void OnPanelFaded() { m_fading = false; }

    // The last text is still coming or going.
    bool IsFading() const { return m_fading && (m_panel || m_closedPanel); }
    PaneObject* GetPanel() const { return m_panel.Get(); }
    PaneObject* GetClosedPanel() const { return m_closedPanel.Get(); }

private:
    Model* CrossFade();

    GameLevel& m_level;
    ref<PaneObject> m_panel;
    ref<PaneObject> m_closedPanel;
    ref<Model> m_back;
    std::string m_id;
    float m_timeLeft = -1;
    bool m_fading = false;
};
