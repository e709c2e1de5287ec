#pragma once

#include "core/math/rect.h"
#include "scene/TransformNode.h"
#include "ui/ComponentObject.h"
#include "ui/CustomData.h"
#include "ui/descriptions/PANEL_DESCRIPTOR.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

// A panel on the screen: the root node of the controls in its description. PanelManager opens panels.
class PaneObject : public TransformNode, public ComponentObject
{
public:
    // Creates an empty panel. A null parent means the root of the scene tree.
    static PaneObject* Create(TransformNode* parent);

    void SetDescription(std::shared_ptr<const PANEL_DESCRIPTOR> description);
    const std::shared_ptr<const PANEL_DESCRIPTOR>& GetDescription() const { return m_description; }

    // Passes the input to the controls. Called once a frame.
    virtual void Update();
    // True if the panel takes input: it isn't closing, disabled, blocked or just opened.
    bool IsActive() const;
    // True if the panel is closing, disabled or blocked (see AddModal and BlockWhileOpen). Such a panel gets
    // neither clicks nor keys. Unlike IsActive, this function ignores the delay after opening.
    bool IsBlocked() const
    {
        return m_closing || !m_enabled || !m_blockers.empty() || m_blockingWindow.IsValid();
    }
    bool IsUnderModalPanel() const { return !m_blockers.empty(); }
    void SetEnabled(bool enabled) { m_enabled = enabled; }
    void ResetControlStates();

    // Closes the panel. If `animate` is true, the panel plays its fade-out and is then destroyed. Otherwise,
    // the caller must fade it out or release it. Further calls have no effect.
    void Close(bool resetAllPanels = true, bool animate = true);
    bool IsClosing() const { return m_closing; }

    // Stops the countdown after which the panel presses its button "exposure" by itself.
    void CancelExposure() { m_exposure = -1; }
    // Stops dragging the panel. Called when a control takes the press that has started the drag.
    void CancelDrag() { m_dragging = false; }

    // Blocks this panel's input until RemoveBlocker is called for `panel`, or until `panel` is destroyed.
    // Null blocks the input until this panel's next update.
    void AddModal(PaneObject* panel);
    void RemoveBlocker(PaneObject* panel);
    // Blocks the input of this panel, but not of other panels, until `window` is destroyed.
    void BlockWhileOpen(PaneObject* window) { m_blockingWindow = window; }

    // Returns the transition to play if a panel with this name is also on the screen, and sets `index` to the
    // transition's position in the description. A null name stands for the default transition. If there is no
    // transition for the name, FindFadeInRecord returns null, and FindFadeOutRecord returns the default
    // transition without setting `index`.
    const PANELANIM_DESCRIPTOR* FindFadeOutRecord(const char* panel, int& index) const;
    const PANELANIM_DESCRIPTOR* FindFadeInRecord(const char* panel, int& index) const;
    // Plays the transition at this index of the description. Does nothing if the index is out of range.
    void FadeIn(int index);
    void FadeOut(int index);
    // Plays a transition. When it ends, or at once if there is nothing to play, PlayFadeOut destroys the
    // panel.
    void PlayFadeIn(const PANELANIM_DESCRIPTOR* record);
    void PlayFadeOut(const PANELANIM_DESCRIPTOR* record);
    bool IsFadingOut() const { return m_fadingOut; }

    // Connects the code that controls the panel. Null disconnects it.
    void SetCustomData(CustomData* data);
    CustomData* GetCustomData() const { return m_customData.Get(); }

    void SetColor(std::uint32_t color, int part) override;
    ModelPositions GetPositions() const override;
    void SetLayer(int layer, bool recursive) override;
    int GetLayer() const override { return m_layer; }

    // Returns the panels on the screen whose descriptions contain a special fade-out (or fade-in) for a panel
    // with the node's name.
    static std::vector<PaneObject*> FindPanelsWithFadeOutFor(const TransformNode& node); // nothing calls it
    static std::vector<PaneObject*> FindPanelsWithFadeInFor(const TransformNode& node);  // nothing calls it

protected:
    PaneObject() = default;
    ~PaneObject() override;

private:
    friend class PanelManager;
    static constexpr float SHORTEST_INPUT_DELAY = 0.101f;
    using Completion = void (PaneObject::*)(TransformNode*);

    PaneObject* AsPane() override { return this; }
    // Counts down until the panel presses its button "exposure" by itself. False if the button was pressed.
    // The caller must then skip the rest of the panel's frame, because the panel may be destroyed.
    bool UpdateExposure(float time);
    bool UpdateHidden();
    static void UpdateControls(TransformNode& node);
    bool Drag();
    void BeginDrag();
    // Plays a transition, and calls `completion` at its end. Returns the duration in seconds. If there is
    // nothing to play, calls `completion` at once and returns 0.
    float PlayTransition(const PANELANIM_DESCRIPTOR* record, Completion completion);
    void OnFadeInDone(TransformNode*);
    void OnFadeOutDone(TransformNode*);

    float m_exposure = -1;
    // Seconds until the panel takes input. Even a panel without a transition waits, because the click that
    // opened it must not hit its controls.
    float m_inputDelay = SHORTEST_INPUT_DELAY;
    std::shared_ptr<const PANEL_DESCRIPTOR> m_description;
    bool m_enabled = true;
    bool m_closing = false;
    bool m_fadingOut = false;
    bool m_hidden = false;
    // True if this panel has increased the application's pause count.
    bool m_pausedApplication = false;
    // True if this panel has put the previous music on the stack PanelManager::m_musicBefore.
    bool m_pushedMusic = false;
    ref<CustomData> m_customData;
    bool m_dragging = false;
    math::vector2 m_dragOffset;
    math::rect m_dragArea;
    math::vector2 m_dragStart;
    int m_layer = 0;
    std::vector<ref<PaneObject>> m_blockers;
    ref<PaneObject> m_blockingWindow;
};
