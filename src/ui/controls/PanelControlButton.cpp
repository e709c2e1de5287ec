/*
 * Turns mouse, touch and shortcut input into the hover, press and release of a button, and gives
 * its first sprite the look of the current state. UpdateInput offers the button to PanelManager
 * for touches and cancels a press that can't go on. UpdatePress holds the button, and
 * UpdateRelease ends the hold and calls Press; a button that presses at once, or a shortcut, gets
 * to Press directly. Before a hover or hold, a button must take over the shared hot reference,
 * which cancels the previous one. Listeners of the signals may destroy the button, so later code
 * checks a weak reference or leaves the members alone.
 */
#include "ui/controls/PanelControlButton.h"

#include "audio/SoundManager.h"
#include "core/RunSettings.h"
#include "input/Mouse.h"
#include "render/Gfx.h"
#include "scene/sprites/Sprite.h"
#include "ui/Keyboard.h"
#include "ui/PaneObject.h"
#include "ui/PanelManager.h"

namespace {
// Weak references to buttons. They need no reset at exit, because each becomes empty when its button is
// destroyed.

// The only button that is hovered or held, and the centre of its rectangle.
ref<PanelControlButton> s_hot;
// Has a meaning only while s_hot is set; it isn't cleared together with it.
math::vector2 s_hotCenter;
// The button whose release is being handled.
ref<PanelControlButton> s_lastReleased;
} // namespace

PanelControlButton* PanelControlButton::Create(TransformNode* parent,
                                               std::shared_ptr<const CONTROL_DESCRIPTOR> description)
{
    return Place(new PanelControlButton(std::move(description)), parent);
}

PanelControlButton::PanelControlButton(std::shared_ptr<const CONTROL_DESCRIPTOR> description)
    : PanelControl(std::move(description))
{
    m_cancelSlot.Connect(SIGNAL_TOUCH_CANCELLED, this, &PanelControlButton::OnTouchCancelled);
}

PanelControlButton::~PanelControlButton()
{
    if (Keyboard::IsAlive())
        Keyboard::Instance().RemoveShortcutButton(this);
    ReleaseStyle();
}

TransformNode* PanelControlButton::Clone()
{
    PanelControlButton* copy = SetUpCopy(Create(GetParent(), m_description));
    // Setup has written the description's text into the copy, so the current text must be copied
    // after it.
    copy->CopyText(*this);
    return copy;
}

const BUTTON_DESCRIPTOR* PanelControlButton::GetButton() const
{
    return dynamic_cast<const BUTTON_DESCRIPTOR*>(m_description.get());
}

bool PanelControlButton::Setup()
{
    const BUTTON_DESCRIPTOR* button = GetButton();
    if (button) {
        m_silent = button->silence;
        m_pressAtOnce = button->press;
        if (!button->shortcuts.empty())
            Keyboard::Instance().AddShortcutButton(this);
    }
    // LoadStyle reads the sprites of the model, which the base Setup puts in place, so it has to
    // come second. The look -1 equals no real state and forces SetState to apply the style.
    const bool done = PanelControl::Setup();
    LoadStyle();
    m_look = -1;
    SetState(LOOK_NORMAL);
    return done;
}

// --- Look ---

bool PanelControlButton::Draw(Gfx& gfx)
{
    for (const std::unique_ptr<Sprite>& sprite : GetSprites()) {
        if (IsShown(sprite->GetFlags()))
            gfx.QueueDraw(sprite.get());
    }
    return true;
}

bool PanelControlButton::IsShown(std::uint32_t spriteFlags) const
{
    // A sprite without state flags is shown in all states. For a disabled button the look is
    // ignored, and only the Disabled flag counts.
    if ((spriteFlags & Sprite::AnyState) == 0)
        return true;
    return (spriteFlags & (IsEnabled() ? static_cast<std::uint32_t>(m_look) : Sprite::Disabled)) != 0;
}

void PanelControlButton::SetState(int look)
{
    if (look == m_look)
        return;
    m_look = look;
    ApplyStyle();
}

// Loads the textures of all states at once, so that a hover never has to wait for a file.
void PanelControlButton::LoadStyle()
{
    // Setup can run more than once, so give back the textures of the previous run first.
    ReleaseStyle();
    const BUTTON_DESCRIPTOR* button = GetButton();
    if (!button || !button->style || !GetDescriptor() || GetDescriptor()->sprites.empty())
        return;
    // Adds one texture per state, even for a missing or unnamed look, which gets the model's own
    // texture. So the index of a state is valid in both lists.
    for (const auto& look : button->style->states) {
        const bool own = !look || look->name.empty();
        m_styleTextures.push_back(
            Gfx::Instance().GetTexture(own ? GetDescriptor()->sprites.front().texture : look->name));
    }
}

void PanelControlButton::ReleaseStyle()
{
    if (Gfx::IsAlive()) {
        for (int texture : m_styleTextures)
            Gfx::Instance().ReleaseTexture(texture);
    }
    m_styleTextures.clear();
}

void PanelControlButton::ApplyStyle()
{
    Sprite* sprite = GetSprite(0);
    // Textures exist only if LoadStyle found a button description, a style and a sprite, so these
    // are used below without further checks.
    if (m_styleTextures.empty() || !sprite)
        return;
    BUTTON_STYLE::State state = BUTTON_STYLE::Normal;
    if (!IsEnabled())
        state = BUTTON_STYLE::Disabled;
    else if (m_look == LOOK_ACTIVE)
        state = BUTTON_STYLE::Active;
    else if (m_look == LOOK_PRESSED)
        state = BUTTON_STYLE::Pressed;
    const auto& entry = GetButton()->style->states[state];
    const STYLE_STATE look = entry ? *entry : STYLE_STATE{};

    const SPRITE_DESCRIPTOR& picture = GetDescriptor()->sprites.front();
    const math::vector2 center = picture.GetRect().GetCenter() + look.offset;
    // Scales around the centre: a picture of 100 by 40 with scale 1.1 gets a half size of 55 by
    // 22, so it is drawn as 110 by 44. The texture area below keeps the unscaled size.
    const math::vector2 half = math::vector2(picture.w, picture.h) * (look.scale / 2);
    sprite->SetRect(center - half, center + half);
    // If the state has its own image, use that image from its top left corner.
    const math::vector2 corner = look.name.empty() ? math::vector2(picture.tx, picture.ty) : math::vector2();
    const math::rect pixels(corner, corner + math::vector2(picture.w, picture.h));
    // Read the old texture before the sprite forgets it, and release it only after the switch.
    const int old = sprite->GetTexture();
    sprite->SetTextureRect(m_styleTextures[state], &pixels);
    Gfx::Instance().ReleaseTexture(old);
    MarkDirty();
    RefreshText(false);
}

void PanelControlButton::SetEnabled(bool enabled)
{
    if (enabled == IsEnabled())
        return;
    PanelControl::SetEnabled(enabled);
    // Apply the same look again, because a disabled button shows it differently.
    const int look = m_look;
    m_look = -1;
    SetState(look);
}

// --- Input ---

bool PanelControlButton::UpdateInput()
{
    if (!IsEnabled() || !m_description || !IsVisible()) {
        // The result is true even here, so that controls inside this one and later siblings still
        // get their input.
        CancelPress();
        return true;
    }
    // UpdateHover emits signals, and a listener may destroy this button.
    const ref<PanelControlButton> alive(this);
    if (!GetRunSettings().IsTouchScreen())
        UpdateHover();
    if (!alive)
        return true;
    if (m_touch < 0) {
        PanelManager::Instance().RegisterSmartTouches(*this);
        return true;
    }
    const Mouse& mouse = Mouse::Instance();
    // A held button in a scroller leaves its touch uncaptured, so a capture means that something
    // else, such as a drag, has taken the touch.
    const bool taken = m_inScroller && mouse.IsTouchCaptured(m_touch);
    // A button that presses at once has already done its work, so it goes to CancelPress, which
    // frees it for the next touch.
    if (!m_pressAtOnce && mouse.IsTouchActive(m_touch) && s_hot.Get() == this && !taken)
        PanelManager::Instance().RegisterSmartTouches(*this);
    else
        CancelPress();
    return true;
}

void PanelControlButton::UpdateHover()
{
    const Mouse& mouse = Mouse::Instance();
    // Hover stays as it is while the button is held, the mouse button is down or touch 0 is
    // captured.
    if (m_interaction == Interaction::Held || mouse.IsDown(0) || mouse.IsTouchCaptured(0))
        return;
    const math::vector2 point = mouse.GetRawPosition();
    const bool hit = (m_useRawPosition || mouse.IsInInputArea()) && HitTest(point);
    // A hover ends when the pointer leaves or another button has become hot. The signal comes
    // last, after the state is consistent.
    if (m_interaction == Interaction::Hovered) {
        if (hit && s_hot.Get() == this)
            return;
        if (s_hot.Get() == this)
            s_hot.Reset();
        m_interaction = Interaction::Idle;
        m_touch = -1;
        SetState(LOOK_NORMAL);
        EmitSignal(SIGNAL_BUTTON_NORMAL, this);
        return;
    }
    if (!hit)
        return;
    const math::vector2 center = GetWorldRect().GetCenter();
    // Where buttons overlap, the nearer centre wins. If the pointer is 10 from the hot centre and
    // 15 from this one, the hot button stays; at 5 this one takes over. A tie changes nothing.
    if (s_hot && s_hot.Get() != this && (point - s_hotCenter).Length() <= (point - center).Length())
        return;
    if (!BecomeHot())
        return;
    m_interaction = Interaction::Hovered;
    SetState(LOOK_ACTIVE);
    if (!m_silent)
        PlaySoundEffect("btn_over");
    EmitSignal(SIGNAL_BUTTON_ENTERED, this);
}

// Returns false if this button was destroyed by a listener while the previous hot button was being
// cancelled. The caller must then return without using any member.
bool PanelControlButton::BecomeHot()
{
    const ref<PanelControlButton> alive(this);
    if (s_hot && s_hot.Get() != this)
        s_hot->CancelPress();
    if (!alive)
        return false;
    s_hot = this;
    s_hotCenter = GetWorldRect().GetCenter();
    return true;
}

bool PanelControlButton::UpdatePress(int touch)
{
    // A button follows one touch at a time; further touches are ignored until this one ends.
    if (m_touch >= 0)
        return false;
    m_touch = touch;
    DebugOutput((GetName() + " - UpdatePress\n").c_str());
    if (PaneObject* panel = GetPane())
        panel->CancelDrag();
    // This path never enters Held, so the later release doesn't press a second time.
    if (m_pressAtOnce) {
        Mouse::Instance().CaptureTouch(touch);
        SetState(LOOK_PRESSED);
        return Press();
    }
    if (m_interaction == Interaction::Held)
        return false;
    // A button held by another touch is not interrupted; this one gives its touch back. A button
    // that is merely hovered is replaced below.
    if (s_hot && s_hot.Get() != this && s_hot->m_interaction == Interaction::Held) {
        m_touch = -1;
        SetState(LOOK_NORMAL);
        return false;
    }
    if (!BecomeHot())
        return false;
    m_interaction = Interaction::Held;
    SetState(LOOK_PRESSED);
    // In a scroller the touch stays free, so that it can still become a drag.
    if (!m_inScroller)
        Mouse::Instance().CaptureTouch(touch);
    return false;
}

bool PanelControlButton::UpdateRelease(int touch)
{
    if (m_touch < 0)
        m_touch = touch;
    else if (m_touch != touch)
        return false;
    DebugOutput((GetName() + " - UpdateRelease\n").c_str());
    // The release counts only if the press began on this button and was not cancelled since.
    if (m_interaction != Interaction::Held || s_hot.Get() != this)
        return true;
    Mouse::Instance().CaptureTouch(touch);
    // Clear all press state before Press, because a listener may destroy the button or start
    // something new.
    SetState(LOOK_NORMAL);
    s_hot.Reset();
    s_lastReleased = this;
    m_touch = -1;
    m_interaction = Interaction::Idle;
    // The attribute Deliberate marks buttons that close their panel. Ignore a press that may be the second of
    // a double click, because the first press may have opened the panel.
    if (GetAttributeInt("Deliberate") > 0 && Mouse::Instance().MayBeDoubleClick()) {
        EmitSignal(SIGNAL_BUTTON_NORMAL, this);
        return false;
    }
    return Press();
}

// Runs for a release, a press at once and a shortcut. The result is false in all cases, and the
// button may no longer exist when it returns.
bool PanelControlButton::Press()
{
    DebugOutput(("Button press: " + GetName() + "\n").c_str());
    if (PaneObject* panel = GetPane())
        panel->CancelExposure();
    m_interaction = Interaction::Idle;
    if (!m_silent)
        PlaySoundEffect("btn_press");
    const ref<PanelControlButton> alive(this);
    EmitSignal(SIGNAL_BUTTON_PRESSED, this);
    if (alive)
        EmitSignal(SIGNAL_BUTTON_NORMAL, this);
    return false;
}

bool PanelControlButton::OnChar(char16_t key)
{
    const BUTTON_DESCRIPTOR* button = GetButton();
    if (!button || !IsEnabled() || !IsVisible())
        return false;
    for (unsigned char shortcut : button->shortcuts) {
        // Codes are compared exactly, so a shortcut 'a' (97) doesn't react to 'A' (65). Return
        // right after Press, since the button may be gone.
        if (shortcut == key) {
            Press();
            return true;
        }
    }
    return false;
}

// --- Ending a press ---

void PanelControlButton::CancelPress()
{
    // Both values must be read before the reset. A button that isn't hot is reset silently,
    // whereas Abort announces the end of any hover or hold.
    const bool wasHot = s_hot.Get() == this;
    const bool announce = wasHot && m_interaction != Interaction::Idle;
    if (wasHot)
        s_hot.Reset();
    ResetInteraction(announce);
}

void PanelControlButton::Abort()
{
    if (m_interaction == Interaction::Idle)
        return;
    if (s_hot.Get() == this)
        s_hot.Reset();
    ResetInteraction(true);
}

bool PanelControlButton::KeepsPress() const
{
    if (m_interaction != Interaction::Held || !IsEnabled() || !IsVisible())
        return false;
    const PaneObject* panel = GetPane();
    return panel && panel->IsActive();
}

void PanelControlButton::ResetState()
{
    const ref<PanelControlButton> alive(this);
    // The hot button may be a different one. Only the shared reference is dropped here; that
    // button's own interaction is left unchanged.
    if (s_hot && !s_hot->KeepsPress())
        s_hot.Reset();
    if (!KeepsPress()) {
        m_touch = -1;
        // A disabled button loses its touch but keeps its look. The signal is also sent if an idle
        // button still looks active.
        if (IsEnabled())
            ResetInteraction(m_interaction != Interaction::Idle || m_look == LOOK_ACTIVE);
    }
    if (alive)
        PanelControl::ResetState();
}

// Ends a hover or press. If `announce` is true, emits SIGNAL_BUTTON_NORMAL as the last step, because a
// listener may destroy the button.
void PanelControlButton::ResetInteraction(bool announce)
{
    m_interaction = Interaction::Idle;
    m_touch = -1;
    SetState(LOOK_NORMAL);
    if (announce)
        EmitSignal(SIGNAL_BUTTON_NORMAL, this);
}

void PanelControlButton::OnTouchCancelled(SignalArgument argument)
{
    const int touch = argument.AsInt();
    if (m_touch < 0 || touch != m_touch)
        return;
    CancelPress();
    // Uses the local copy, because CancelPress has cleared m_touch and its signal may have
    // destroyed the button.
    Mouse::Instance().ReleaseTouch(touch);
}

PanelControlButton* PanelControlButton::GetLastReleased()
{
    // Null if no button was released since the last reset, or if that button has been destroyed.
    return s_lastReleased.Get();
}

void PanelControlButton::ResetLastReleased()
{
    s_lastReleased.Reset();
}
