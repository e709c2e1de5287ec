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

// A panel on the screen: the root of the nodes that its description names. PanelManager opens it.
class PaneObject : public TransformNode, public ComponentObject
{
public:
    // An empty one, under the stage's root when there is no parent.
    static PaneObject* Create(TransformNode* parent);

    void SetDescription(std::shared_ptr<const PANEL_DESCRIPTOR> description);
    const std::shared_ptr<const PANEL_DESCRIPTOR>& GetDescription() const { return m_description; }

    // Once a frame: hands the input to the controls.
    virtual void Update();
    // The panel takes input: it isn't closing, disabled, blocked or just opened.
    bool IsActive() const;
    // Closing, disabled, blocked or covered, whatever the short delay after opening says: its keyboard is off
    // too.
    bool IsBlocked() const { return m_closing || !m_enabled || !m_blockers.empty() || m_cover.IsValid(); }
    bool IsUnderModalPanel() const { return !m_blockers.empty(); }
    void SetEnabled(bool enabled) { m_enabled = enabled; }
    void ResetControlStates();

    // Once: with its transition, after which the panel dies, or without one, when somebody else releases it.
    void Close(bool resetAllPanels = true, bool animate = true);
    bool IsClosing() const { return m_closing; }

    // Stops the countdown to the panel's own press of "exposure".
    void CancelExposure() { m_exposure = -1; }
    // A control took the press that had begun to move the panel.
    void CancelDrag() { m_dragging = false; }

    // This panel takes no input while the other one is open. Without a panel: until the next frame.
    void AddModal(PaneObject* panel);
    void RemoveBlocker(PaneObject* panel);
    // This panel's controls take no input as long as the window lives. Other panels and a level's zones still
    // do.
    void CoverWith(PaneObject* window) { m_cover = window; }

    // How this panel goes, or comes, when a panel of that name comes or goes. The index stays as it is when
    // only the default record fits; for coming there is no default.
    const PANELANIM_DESCRIPTOR* FindFadeOutRecord(const char* panel, int& index) const;
    const PANELANIM_DESCRIPTOR* FindFadeInRecord(const char* panel, int& index) const;
    // Nothing for an index outside the list.
    void FadeIn(int index);
    void FadeOut(int index);
    // The panel dies when its fade-out ends; without a record, at once.
    void PlayFadeIn(const PANELANIM_DESCRIPTOR* record);
    void PlayFadeOut(const PANELANIM_DESCRIPTOR* record);
    bool IsFadingOut() const { return m_fadingOut; }

    // What controls the panel; null frees it.
    void SetCustomData(CustomData* data);
    CustomData* GetCustomData() const { return m_customData.Get(); }

    void SetColor(std::uint32_t color, int part) override;
    ModelPositions GetPositions() const override;
    void SetLayer(int layer, bool recursive) override;
    int GetLayer() const override { return m_layer; }

    // The open panels that come, or go, in a way of their own when a panel of the node's name goes or comes.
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
    // False when the panel pressed its own button: that is all for this frame.
    bool UpdateExposure(float time);
    bool SkipHidden();
    static void UpdateControls(TransformNode& node);
    bool Drag();
    void BeginDrag();
    // Gives the seconds that it takes, 0 when the end came at once.
    float PlayTransition(const PANELANIM_DESCRIPTOR* record, Completion completion);
    void OnFadeInDone(TransformNode*);
    void OnFadeOutDone(TransformNode*);

    float m_exposure = -1;
    // Even a panel without a transition must not take the click that opened it.
    float m_inputDelay = SHORTEST_INPUT_DELAY;
    std::shared_ptr<const PANEL_DESCRIPTOR> m_description;
    bool m_enabled = true;
    bool m_closing = false;
    bool m_fadingOut = false;
    bool m_hidden = false;
    // This panel raised the application's pause count.
    bool m_pausedApplication = false;
    // This panel put the music that played before it on the manager's stack.
    bool m_pushedMusic = false;
    ref<CustomData> m_customData;
    bool m_dragging = false;
    math::vector2 m_dragOffset;
    math::rect m_dragArea;
    math::vector2 m_dragStart;
    int m_layer = 0;
    std::vector<ref<PaneObject>> m_blockers;
    ref<PaneObject> m_cover;
};
