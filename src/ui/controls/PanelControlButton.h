#pragma once

#include "core/Signal.h"
#include "ui/controls/PanelControl.h"

// A button: lights up under the pointer, is pressed down, and acts when it is released.
class PanelControlButton : public PanelControl
{
public:
    // The visual states of a button. The values are those of the flags Normal, Active and Pressed of Sprite.
    // A sprite with any of these flags is only shown while the button is in one of the states that its flags
    // name.
    enum Look { LOOK_NORMAL = 0x100, LOOK_ACTIVE = 0x200, LOOK_PRESSED = 0x400 };

    static PanelControlButton* Create(TransformNode* parent,
                                      std::shared_ptr<const CONTROL_DESCRIPTOR> description);
    TransformNode* Clone() override;

    bool Setup() override;
    bool UpdateInput() override;
    // Presses the button if the key is one of its shortcuts.
    bool OnChar(char16_t key) override;
    void SetEnabled(bool enabled) override;
    // Ends a hover, but lets a press continue as long as the button and its panel take input.
    void ResetState() override;

    // Plays the sound and runs the actions, which may destroy the button. Always returns false.
    virtual bool Press();

    // UpdatePress handles the start of a touch that the panel manager has assigned to this button, and
    // UpdateRelease its end. The touch may be near the button instead of on it.
    bool UpdatePress(int touch);
    bool UpdateRelease(int touch);
    // Lights up the button if the mouse is over it. If buttons overlap, only the one with the nearest centre
    // lights up.
    void UpdateHover();
    // Ends a hover or press without running the actions.
    void CancelPress();
    void Abort(); // nothing calls it

    void SetState(int look);
    int GetState() const { return m_look; }
    // The touch that holds the button down, or -1.
    int GetTouch() const { return m_touch; }

    // If false, the button ignores the pointer outside the mouse's input areas, which a tutorial can set.
    // True by default.
    void SetUseRawPosition(bool raw) { m_useRawPosition = raw; }
    bool UsesRawPosition() const { return m_useRawPosition; }
    // True if the button is in a scrolling list. The list takes the touch from the button as soon as the
    // touch becomes a drag.
    void SetInScroller(bool inScroller) { m_inScroller = inScroller; }
    bool IsInScroller() const { return m_inScroller; }

    // If true, the button acts as soon as it is pressed down. The description sets the initial value.
    void SetPressAtOnce(bool atOnce) { m_pressAtOnce = atOnce; }

    // The parameter of the action that is running.
    void SetActionParam(const std::string& param) { m_actionParam = param; }
    const std::string& GetActionParam() const { return m_actionParam; }

    // The button whose release is being handled, or null.
    static PanelControlButton* GetLastReleased(); // nothing calls it
    static void ResetLastReleased();

protected:
    explicit PanelControlButton(std::shared_ptr<const CONTROL_DESCRIPTOR> description);
    ~PanelControlButton() override;
    bool Draw(Gfx& gfx) override;
    // True if a sprite with these flags is shown in the button's current state.
    virtual bool IsShown(std::uint32_t spriteFlags) const;
    const BUTTON_DESCRIPTOR* GetButton() const;

private:
    enum class Interaction { Idle = 0, Hovered = 1, Held = 4 };

    void OnTouchCancelled(SignalArgument argument);
    void LoadStyle();
    void ReleaseStyle();
    void ApplyStyle();
    // Makes this button the only one that is hovered or held, and cancels the hover or press of the previous
    // button. False if this button was destroyed in the process.
    bool BecomeHot();
    void ResetInteraction(bool announce);
    // True if the button is held down and still takes input. The press then continues even if other panels
    // open or close.
    bool KeepsPress() const;

    int m_look = -1;
    Interaction m_interaction = Interaction::Idle;
    int m_touch = -1;
    bool m_useRawPosition = true;
    bool m_inScroller = false;
    bool m_pressAtOnce = false;
    // If true, the button plays no sounds. Always true for buttons without a BUTTON_DESCRIPTOR, such as the
    // button of a logo.
    bool m_silent = true;
    SignalSlot m_cancelSlot;
    std::string m_actionParam;
    // One texture for each state. Empty if the button has no style.
    std::vector<int> m_styleTextures;
};
