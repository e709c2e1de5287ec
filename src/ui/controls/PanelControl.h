#pragma once

#include "scene/Model.h"
#include "ui/descriptions/CONTROL_DESCRIPTOR.h"

class PaneObject;

// A node of a panel that takes input: the base of buttons, sliders and edit boxes, and a plain picture or
// text by itself.
class PanelControl : public Model
{
public:
    // Under the stage's root when there is no parent.
    static PanelControl* Create(TransformNode* parent, std::shared_ptr<const CONTROL_DESCRIPTOR> description);
    TransformNode* Clone() override;

    // Takes everything from the description.
    virtual bool Setup();
    // Sets the control up with another model; a description replaces the old one.
    // Nothing calls it.
    bool SetupWithModel(std::shared_ptr<const CONTROL_DESCRIPTOR> description,
                        std::shared_ptr<const MODEL_DESCRIPTOR> model);

    // Once a frame while the panel takes input. False: the input was taken, the controls beside this one get
    // none.
    virtual bool UpdateInput() { return true; }
    // For the control that has the keyboard.
    virtual bool OnChar(char16_t) { return false; }
    virtual void OnKey(int) {}
    virtual void SetEnabled(bool enabled) { m_enabled = enabled; }
    // Forgets hovers and presses, here and below.
    virtual void ResetState();
    static void ResetStatesBelow(const TransformNode& node);

    bool IsEnabled() const { return m_enabled; }
    // The panel that holds the control, null outside of panels.
    PaneObject* GetPane() const { return FindPane(this); }
    static PaneObject* FindPane(const TransformNode* node);

    const std::shared_ptr<const CONTROL_DESCRIPTOR>& GetDescription() const { return m_description; }
    // For messages about a mistake in the data.
    std::string GetWhere() const;
    int GetDescriptionSort() const { return m_description ? m_description->sort : 0; }
    // Whether one of its actions opened a panel.
    void SetOpenedPanel(bool opened) { m_openedPanel = opened; }
    bool HasOpenedPanel() const { return m_openedPanel; } // nothing calls it

    // The one control that holds the mouse, null for none; panels can't be dragged meanwhile. The one that
    // held it before is told.
    static void SetCaptured(PanelControl* control);
    static PanelControl* GetCaptured();

protected:
    explicit PanelControl(std::shared_ptr<const CONTROL_DESCRIPTOR> description);
    ~PanelControl() override;

    // Each class makes its nodes in the same two ways: new ones in the tree, and copies that are set up too.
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

    // Gives a node the description's model; a missing one is told.
    void ShowModel(Model& node) const;
    // The part of Setup that holds for every control: name, place and attributes.
    void SetupNode();

    std::shared_ptr<const CONTROL_DESCRIPTOR> m_description;

private:
    virtual void OnCaptureEnded() {}
    void SetupText(const TEXT_DESCRIPTOR& text);

    bool m_openedPanel = false;
    bool m_enabled = true;
};
