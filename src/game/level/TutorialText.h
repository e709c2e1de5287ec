#pragma once

#include "scene/Model.h"
#include "ui/PaneObject.h"

#include <string>

class GameLevel;

// The part of a level that shows remarks: short texts in the panel "AdvTutorial". A remark closes when its
// time is up, or when the player clicks it.
class TutorialText
{
public:
    explicit TutorialText(GameLevel& level) : m_level(level) {}

    // Returns the id of the text's next variant, such as "name_1". Empty if there is none.
    static std::string ChooseNextVariant(const std::string& name, int variants, bool cycle);
    void Show(const std::string& id);
    // Returns the control for the next text. Opens the panel, or fades out the old text if the panel is
    // already open.
    Model* OpenControl();
    void OnFaded(TransformNode* node);

    void UpdateTimer(float time);
    void HideIfClicked();
    void Hide();
    void OnPanelFaded() { m_fading = false; }

    // True while a text fades in or out.
    bool IsFading() const { return m_fading && (m_panel || m_closedPanel); }
    PaneObject* GetPanel() const { return m_panel.Get(); }
    PaneObject* GetClosedPanel() const { return m_closedPanel.Get(); }

private:
    Model* CrossFade();

    GameLevel& m_level;
    ref<PaneObject> m_panel;
    ref<PaneObject> m_closedPanel;
    ref<Model> m_background;
    std::string m_id;
    float m_timeLeft = -1;
    bool m_fading = false;
};
