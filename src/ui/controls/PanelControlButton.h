#pragma once

#include "core/Signal.h"
#include "ui/controls/PanelControl.h"

// A button: lights up under the pointer, is pressed down, and acts when it is released.
class PanelControlButton : public PanelControl
{
public:
    // Bits of the sprites that show the look.
    enum Look { LOOK_NORMAL = 0x100, LOOK_ACTIVE = 0x200, LOOK_PRESSED = 0x400 };

    static PanelControlButton* Create(TransformNode* parent,
                                      std::shared_ptr<const CONTROL_DESCRIPTOR> description);
    TransformNode* Clone() override;

    bool Setup() override;
    bool UpdateInput() override;
    // A key of the description's shortcuts presses the button.
    bool OnChar(char16_t key) override;
    void SetEnabled(bool enabled) override;
    // Keeps a press that is still under way, as long as the button's own panel takes input.
    void ResetState() override;

    // Plays the sound and runs the actions, which may destroy the button. Always false.
    virtual bool Press();

    // What the panel manager decides about a touch on or near the button.
    bool UpdatePress(int touch);
    bool UpdateRelease(int touch);
    // The button under the mouse; at most one is hot at a time, the one whose centre is nearest.
    void UpdateHover();
    // Both forget a press without acting.
    void CancelPress();
    void Abort(); // nothing calls it

    void SetState(int look);
    int GetState() const { return m_look; }
    // The touch that holds the button, -1 for none.
    int GetTouch() const { return m_touch; }

    // Whether the button also counts outside the mouse's input areas, as the buttons of menus and tutorials
    // do.
    void SetUseRawPosition(bool raw) { m_useRawPosition = raw; }
    bool UsesRawPosition() const { return m_useRawPosition; }
    // The list that holds the button takes the touch as soon as it moves.
    void SetInScroller(bool inScroller) { m_inScroller = inScroller; }
    bool IsInScroller() const { return m_inScroller; }

    // Acts as soon as it is pressed down; the description says so at first.
    void SetPressAtOnce(bool atOnce) { m_pressAtOnce = atOnce; }

    // The parameter of the action that runs now.
    void SetActionParam(const std::string& param) { m_actionParam = param; }
    const std::string& GetActionParam() const { return m_actionParam; }

    // The button released in this frame, null for none.
    static PanelControlButton* GetLastReleased(); // nothing calls it
    static void ForgetLastReleased();

protected:
    explicit PanelControlButton(std::shared_ptr<const CONTROL_DESCRIPTOR> description);
    ~PanelControlButton() override;
    bool Draw(Gfx& gfx) override;
    // Whether a sprite with these state bits is shown now.
    virtual bool IsShown(std::uint32_t spriteFlags) const;
    const BUTTON_DESCRIPTOR* GetButton() const;

private:
    enum class Interaction { Idle = 0, Hovered = 1, Held = 4 };

    void OnTouchCancelled(SignalArgument argument);
    void LoadStyle();
    void ReleaseStyle();
    void ApplyStyle();
    // Takes the pointer from the button that has it; false when that was the end of this one.
    bool BecomeHot();
    void LetGo(bool announce);
    // The button is held, and will hear of the release, whatever other panels come and go meanwhile.
    bool KeepsPress() const;

    int m_look = -1;
    Interaction m_interaction = Interaction::Idle;
    int m_touch = -1;
    bool m_useRawPosition = true;
    bool m_inScroller = false;
    bool m_pressAtOnce = false;
    // Until a description of a button says otherwise.
    bool m_silent = true;
    SignalSlot m_cancelSlot;
    std::string m_actionParam;
    // A picture for each state; none without a style.
    std::vector<int> m_styleTextures;
};
