#pragma once

#include "scene/Model.h"
#include "ui/descriptions/CONTROL_DESCRIPTOR.h"

class PaneObject;

// A control of a panel: the base class of buttons, sliders and edit boxes. A plain PanelControl shows a
// picture or a text.
class PanelControl : public Model
{
public:
    // A null parent means the root of the scene tree.
    static PanelControl* Create(TransformNode* parent, std::shared_ptr<const CONTROL_DESCRIPTOR> description);
    TransformNode* Clone() override;

    // Sets up the control from its description.
    virtual bool Setup();
    // Sets up the control with another model and, if `description` isn't null, with another description.
    // Nothing calls it.
    bool SetupWithModel(std::shared_ptr<const CONTROL_DESCRIPTOR> description,
                        std::shared_ptr<const MODEL_DESCRIPTOR> model);

    // Handles the input of a frame. Called while the panel takes input. If the result is false, neither the
    // controls inside this one nor its later siblings get input in this frame.
    virtual bool UpdateInput() { return true; }
    // Called for the control that has the keyboard focus. OnChar is also called for buttons with shortcuts.
    virtual bool OnChar(char16_t) { return false; }
    virtual void OnKey(int) {}
    virtual void SetEnabled(bool enabled) { m_enabled = enabled; }
    // Resets the hover state of this control and of the controls inside it. If the panel no longer takes
    // input, also ends their presses.
    virtual void ResetState();
    static void ResetStatesBelow(const TransformNode& node);

    bool IsEnabled() const { return m_enabled; }
    // The panel that contains the control, or null.
    PaneObject* GetPane() const { return FindPane(this); }
    static PaneObject* FindPane(const TransformNode* node);

    const std::shared_ptr<const CONTROL_DESCRIPTOR>& GetDescription() const { return m_description; }
    // Returns the names of the control and its panel, for the log.
    std::string GetWhere() const;
    int GetDescriptionSort() const { return m_description ? m_description->sort : 0; }
    // True once the control has run the action "addpanel" or "newpanel".
    void SetOpenedPanel(bool opened) { m_openedPanel = opened; }
    bool HasOpenedPanel() const { return m_openedPanel; } // nothing calls it

    // The control that has captured the mouse, or null. During a capture, panels can't be dragged.
    // SetCaptured notifies the control that loses the mouse.
    static void SetCaptured(PanelControl* control);
    static PanelControl* GetCaptured();

protected:
    explicit PanelControl(std::shared_ptr<const CONTROL_DESCRIPTOR> description);
    ~PanelControl() override;

    // For the Create and Clone functions of all controls: Place adds a new control to the tree, and SetUpCopy
    // sets up a copy.
    template <class Control>
    static Control* Place(Control* control, TransformNode* parent)
    {
        control->JoinTree(parent);
        return control;
    }
    template <class Control>
    static Control* SetUpCopy(Control* copy)
    {
        copy->Setup();
        return copy;
    }

    // Shows the description's model in a node. Logs a missing model.
    void ShowModel(Model& node) const;
    // The part of Setup that is the same for every control: name, position and attributes.
    void SetupNode();

    std::shared_ptr<const CONTROL_DESCRIPTOR> m_description;

private:
    virtual void OnCaptureEnded() {}
    void SetupText(const TEXT_DESCRIPTOR& text);

    bool m_openedPanel = false;
    bool m_enabled = true;
};
