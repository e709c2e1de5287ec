/*
 * Plays pointer, finger and key input into panels built from XML text, and checks how their
 * controls react. A Listener gathers events such as "press a" as text, and Take hands over those
 * since the last Take, so it is also called just to drop events that don't matter. The tests
 * depend on time: Open waits until a panel takes input, and RunFrames and RunSeconds let the
 * engine react between two steps. Expected positions follow from the models "box" (100 x 50) and
 * "knob" (20 x 20).
 */
#include "ControlTest.h"

#include "input/Mouse.h"
#include "scene/sprites/Sprite.h"
#include "scene/sprites/SpriteText.h"
#include "ui/Functors.h"
#include "ui/controls/PanelControlCheckBox.h"
#include "ui/controls/PanelControlProgress.h"
#include "ui/controls/PanelControlSliderHor.h"

using testing::ElementsAre;
using testing::IsEmpty;

// --- Buttons ---

TEST_F(ControlTest, AButtonIsHoveredPressedAndReleased)
{
    Open("A", R"(<PanelControl type="Button" name="a" mdl_idx="box" x="0" y="0"/>)");
    auto* button = FindControl<PanelControlButton>("a");
    // The listener must exist before the pointer moves, or "enter a" would be missed.
    Listener listener;
    Point(50, 25);
    EXPECT_EQ(button->GetState(), PanelControlButton::LOOK_ACTIVE);
    Press();
    RunFrames(5);
    EXPECT_EQ(button->GetState(), PanelControlButton::LOOK_PRESSED);
    // Holding the button down gives no "press a" yet, because the press counts at the release.
    EXPECT_THAT(listener.Take(), ElementsAre("enter a"));
    Release();
    // A completed press also leaves the button. That is why "enter a" comes again in the next
    // step, although the pointer hasn't moved in between.
    EXPECT_THAT(listener.Take(), ElementsAre("press a", "leave a"));

    // If the mouse button is released outside the control, the press doesn't count.
    RunFrames(5);
    Press();
    MovePointer(300, 300);
    Release();
    RunFrames(5);
    EXPECT_THAT(listener.Take(), ElementsAre("enter a", "leave a"));
    EXPECT_EQ(button->GetState(), PanelControlButton::LOOK_NORMAL);

    // If the mouse button is pressed outside the control, the release doesn't count.
    Press();
    // The pointer arrives with the mouse button already down. The control is entered, but it
    // doesn't take over a press that began elsewhere.
    MovePointer(50, 25);
    RunFrames(2);
    Release();
    RunFrames(5);
    EXPECT_THAT(listener.Take(), ElementsAre("enter a"));
}

TEST_F(ControlTest, TheFirstClickCountsHoweverFastThePointerCame)
{
    Open("A", R"(<PanelControl type="Button" name="a" mdl_idx="box" x="0" y="0"/>
                 <PanelControl type="Button" name="b" mdl_idx="box" x="300" y="0"/>)");
    Point(50, 25);
    Listener listener;
    // No frames are run between the move and the press, so b gets its press without an "enter b"
    // before it.
    MovePointer(350, 25);
    Press();
    Release();
    EXPECT_THAT(listener.Take(), ElementsAre("leave a", "press b", "leave b"));
}

// Quick clicks on the same arrow must all count. But if the first click of a double click closes a panel, the
// second must not hit what was below the panel.
TEST_F(ControlTest, ADoubleClickOnlyRepeatsItsOwnButton)
{
    // The track runs below the button "below": (50, 25) lies on both, while (150, 25) lies on the
    // track alone. In panel B, the button "close" covers the same place as "below".
    Open("A", R"(<PanelControl type="Button" name="below" mdl_idx="box" x="0" y="0"/>
                 <PanelControl type="Sliderhor" name="track" mdl_idx="knob" x="0" y="20" offset="200"/>
                 <PanelControl type="Button" name="arrow" mdl_idx="box" x="300" y="0"/>)");
    Open("B", R"(<PanelControl type="Button" name="close" mdl_idx="box" x="0" y="0">
                     <Action name="close"/></PanelControl>)",
         "modal=\"true\"");
    Listener listener;
    Click(50, 25);
    RunSeconds(0.2f);
    listener.Take();
    // The first click closed panel B, so this second press now points at "below" and at the track.
    // Neither may react.
    DoubleClick();
    EXPECT_THAT(listener.Take(), IsEmpty());
    Click(150, 25);
    DoubleClick();
    // One "set track" comes from the click and one from the double click. Other events may stand
    // between them.
    EXPECT_THAT(listener.Take(), testing::Contains("set track").Times(2));

    Click(350, 25);
    DoubleClick();
    EXPECT_EQ(testing::Matches(testing::Contains("press arrow").Times(2))(listener.Take()), true);

    // A panel takes no input just after it has opened. So the first click on panel B has no effect, and the
    // second press of the double click must count.
    PanelManager::Instance().AddPanel("B");
    // The panel was added without Open, which would have waited 0.15 seconds and so skipped the
    // time in which the panel ignores input.
    Click(50, 25);
    EXPECT_THAT(listener.Take(), testing::Not(testing::Contains("press close")));
    RunSeconds(0.1f);
    DoubleClick();
    EXPECT_THAT(listener.Take(), testing::Contains("press close"));
}

TEST_F(ControlTest, ASlowDoubleClickDoesNotPressADeliberateButton)
{
    // The button "beside" opens exactly where "book" was clicked, so a slow second click lands on
    // it. The attribute Deliberate makes it ignore such a click.
    LoadXml(
        R"(<Panels><Panel name="Book" modal="true"><PanelControl type="Button" name="beside" mdl_idx="box" x="0" y="0">
        <Attribute name="Deliberate" type="INT" val="1"/><Action name="close"/></PanelControl></Panel></Panels>)");
    Open("Bar", R"(<PanelControl type="Button" name="book" mdl_idx="box" x="0" y="0">
                       <Action name="addpanel" param="Book"/></PanelControl>)");
    // The mouse round must come first, because UseFinger stays in force for the rest of the test.
    for (const bool finger : {false, true}) {
        if (finger)
            UseFinger();
        Click(40, 20);
        RunSeconds(0.7f);
        // This click comes 0.7 seconds after the one that opened the book, and 5 units away from
        // it in both directions. It still counts as part of a slow double click, so the book stays
        // open.
        Click(45, 25);
        EXPECT_TRUE(IsOpen("Book"));
        RunSeconds(0.3f);
        // After another 0.3 seconds, about one second after the first click, the same button takes
        // the click and closes the book.
        Click(45, 25);
        EXPECT_FALSE(IsOpen("Book"));
        // The pause keeps the last click of the mouse round from being paired with the first click
        // of the finger round.
        RunSeconds(1);
    }
}

TEST_F(ControlTest, ASlowDoubleClickThatClosesAPanelPressesNothingBelow)
{
    // "way_out" lies under the button "done" of the modal card. It has no attribute Deliberate, so
    // the protection here comes from the closing of the card.
    Open("Room", R"(<PanelControl type="Button" name="way_out" mdl_idx="box" x="0" y="0"/>)");
    for (const bool finger : {false, true}) {
        if (finger)
            UseFinger();
        Open("Card", R"(<PanelControl type="Button" name="done" mdl_idx="box" x="0" y="0">
                            <Action name="close"/></PanelControl>)",
             "modal=\"true\"");
        RunSeconds(0.2f);
        Listener listener;
        // The first click closes the card. The second comes 0.6 seconds later and hits "way_out",
        // which must not react.
        for (int click = 0; click < 2; ++click) {
            Click(45, 25);
            RunSeconds(0.6f);
        }
        EXPECT_FALSE(IsOpen("Card"));
        EXPECT_THAT(listener.Take(), testing::Not(testing::Contains("press way_out")));
        // By now about 1.2 seconds have passed since the card was closed, so a click on "way_out"
        // is meant for it and counts.
        Click(45, 25);
        EXPECT_THAT(listener.Take(), testing::Contains("press way_out"));
        RunSeconds(1);
    }
}

TEST_F(ControlTest, TheNearestOfOverlappingButtonsTakesTheClick)
{
    // The buttons share the strip from x = 60 to 100. Their middles are at 50 and 110, so the
    // border between them is at 80.
    Open("A", R"(<PanelControl type="Button" name="left" mdl_idx="box" x="0" y="0"/>
                 <PanelControl type="Button" name="right" mdl_idx="box" x="60" y="0"/>)");
    Listener listener;
    // At 75 the pointer is 25 units from the middle of "left" and 35 from that of "right". At 85
    // the distances are swapped, so the hover changes although the pointer is still inside both.
    Point(75, 25);
    Point(85, 25);
    EXPECT_THAT(listener.Take(), ElementsAre("enter left", "leave left", "enter right"));
    Click(85, 25);
    EXPECT_THAT(listener.Take(), ElementsAre("press right", "leave right"));
}

TEST_F(ControlTest, AFingerOnTheEndOfAWideButtonPressesNoSmallNeighbour)
{
    UseFinger();
    Open("A", R"(<PanelControl type="Button" name="wide" mdl_idx="box" x="0" y="0"/>
                 <PanelControl type="Button" name="small" mdl_idx="knob" x="105" y="15"/>)");
    Listener listener;
    // The point is inside "wide", but 47 units from its middle and just 18 from the middle of
    // "small". The distance to the middles alone would choose the wrong button.
    Click(97, 25);
    EXPECT_THAT(listener.Take(), testing::Contains("press wide"));
    // This point is in the gap between the buttons, 4 units from "wide" and 1 from "small". A
    // finger needn't hit a button exactly, and here the nearer edge wins.
    Click(104, 25);
    EXPECT_THAT(listener.Take(), testing::Contains("press small"));
}

TEST_F(ControlTest, ADisabledOrHiddenButtonTakesNothing)
{
    Open("A", R"(<PanelControl type="Button" name="a" mdl_idx="box" x="0" y="0"/>)");
    auto* button = FindControl<PanelControlButton>("a");
    Point(50, 25);
    Press();
    Listener listener;
    // Disabling the button during the press gives up the press: the listener hears that the button
    // is left, and the release adds nothing.
    button->SetEnabled(false);
    Release();
    EXPECT_THAT(listener.Take(), ElementsAre("leave a"));
    Click(50, 25);
    // The button is enabled again, so the next click tests the hiding alone. The check below
    // covers both clicks, the one on the disabled button and the one on the hidden button.
    button->SetEnabled(true);
    button->SetVisible(false);
    Click(50, 25);
    EXPECT_THAT(listener.Take(), IsEmpty());
}

// While the player holds a button down, other panels may open or close, for example when a remark ends or a
// tutorial begins.
TEST_F(ControlTest, AHeldButtonIsPressedIfItsPanelStillTakesInputAtTheRelease)
{
    PanelManager& panels = PanelManager::Instance();
    // "Notice" has its button at x = 600, away from the pointer, so it can't take the release
    // itself. "Dialog" is modal and needs no controls to block the panels below it.
    LoadXml(
        R"(<Panels><Panel name="Notice"><PanelControl type="Button" name="ok" mdl_idx="box" x="600" y="0"/></Panel>
                   <Panel name="Dialog" modal="true"/></Panels>)");
    const auto close = [&panels](const char* name) { panels.FindPanel(name)->Close(); };
    // The function "meanwhile" runs between the press and the release of the button "menu", and
    // "acts" tells whether that release must still press it.
    struct Case {
        const char* what;
        std::function<void()> meanwhile;
        bool acts;
    };
    // Panels that come and go beside "Bar" leave the press alone. A modal panel ends it for good:
    // closing the dialog again before the release doesn't bring the press back.
    const std::vector<Case> cases = {
        {"another panel opens", [&] { panels.AddPanel("Notice"); }, true},
        {"another panel closes", [&] { close("Remark"); }, true},
        {"another panel closes and resets only its own buttons",
         [&] { panels.FindPanel("Remark")->Close(false); }, true},
        {"a modal panel opens", [&] { panels.AddPanel("Dialog"); }, false},
        {"a modal panel opens and closes", [&] { panels.AddPanel("Dialog")->Close(); }, false},
        {"its own panel closes", [&] { close("Bar"); }, false},
        {"its own panel is replaced", [&] { panels.NewPanel("Notice"); }, false},
        {"its own panel is disabled, and another one opens",
         [&] {
             panels.FindPanel("Bar")->SetEnabled(false);
             panels.AddPanel("Notice");
         },
         false},
        {"a tutorial allows only clicks elsewhere",
         [&] {
             panels.AddPanel("Notice");
             // The area doesn't contain the pointer at (50, 25). It affects "menu" because the
             // loop below calls SetUseRawPosition(false) for it.
             Mouse::Instance().AddInputArea({600, 300, 700, 400});
         },
         false},
    };
    for (const bool finger : {false, true}) {
        if (finger)
            UseFinger();
        for (const Case& c : cases) {
            // All cases run through the same checks, so this text tells which case and which kind
            // of pointer a failure belongs to.
            SCOPED_TRACE(FormatString("%s, %s", finger ? "finger" : "mouse", c.what));
            Open("Bar", R"(<PanelControl type="Button" name="menu" mdl_idx="box" x="0" y="0"/>)");
            Open("Remark", R"(<PanelControl type="Button" name="back" mdl_idx="box" x="300" y="0"/>)");
            FindControl<PanelControlButton>("menu")->SetUseRawPosition(false);
            Point(50, 25);
            Press();
            Listener listener;
            c.meanwhile();
            // The engine gets two frames to deal with the opened or closed panels before the
            // release arrives.
            RunFrames(2);
            Release();
            EXPECT_EQ(std::ranges::count(listener.Take(), "press menu"), c.acts ? 1 : 0);

            // An area left over from the tutorial case would also block "menu" in the finger round
            // that follows.
            Mouse::Instance().ClearInputAreas();
            panels.CloseAllPanels(false);
            // This button lies where "menu" was. Its click would be lost if the interrupted press
            // still held the pointer.
            Open("Next", R"(<PanelControl type="Button" name="next" mdl_idx="box" x="0" y="0"/>)");
            RunFrames(3);
            Click(50, 25);
            EXPECT_THAT(listener.Take(), testing::Contains("press next"));
            panels.CloseAllPanels(false);
        }
    }
}

TEST_F(ControlTest, AHiddenPanelReleasesThePointer)
{
    PaneObject* panel = Open("A", R"(<PanelControl type="Button" name="a" mdl_idx="box" x="0" y="0"/>)");
    Open("B", R"(<PanelControl type="Button" name="b" mdl_idx="box" x="10" y="0"/>)");
    // The point lies on both buttons, 30 units from the middle of a and 40 from that of b, so the
    // press goes to a.
    Point(20, 25);
    Press();
    Listener listener;
    // The panel is hidden and not closed, so its button still exists and has to let go of the
    // pointer.
    panel->SetVisible(false);
    Release();
    EXPECT_THAT(listener.Take(), testing::Not(testing::Contains("press a")));
    Click(20, 25);
    EXPECT_THAT(listener.Take(), testing::Contains("press b"));
}

// A key closes the panel while the pointer is over its button. After that, the button of the next panel must
// still work.
TEST_F(ControlTest, ADestroyedButtonReleasesThePointer)
{
    Open("A", R"(<PanelControl type="Button" name="a" mdl_idx="box" x="0" y="0">
                     <Action name="close"/><Shortcut val="ESC"/></PanelControl>)");
    Point(50, 25);
    // 27 is the code of the shortcut ESC. The key runs the button's action and so destroys the
    // button under the resting pointer.
    PressKey(27);
    EXPECT_FALSE(IsOpen("A"));
    Open("B", R"(<PanelControl type="Button" name="b" mdl_idx="box" x="0" y="0"/>)");
    Listener listener;
    Click(50, 25);
    // The pointer was already over b while Open waited, before the listener was created, so no
    // "enter b" is expected.
    EXPECT_THAT(listener.Take(), ElementsAre("press b", "leave b"));
}

TEST_F(ControlTest, AKeyGoesToTheNewestPanelAndNotToTheOneBehindIt)
{
    // Both panels use the same button with the same shortcut, so the key alone can't tell which of
    // them is meant.
    constexpr const char* closing = R"(<PanelControl type="Button" name="back" mdl_idx="box">
        <Action name="close"/><Shortcut val="ESC"/></PanelControl>)";
    Open("Book", closing);
    LoadXml(
        std::string(
            "<Panels><Panel name='Page'><Transitions><FadeIn name='fadein' enable='0.5'/></Transitions>") +
        closing + "</Panel></Panels>");
    PanelManager::Instance().AddPanel("Page");
    RunFrames(2);
    // Just two frames have passed since Page was added with a fade-in. The key must still close
    // Page and mustn't fall through to Book.
    PressKey(27);
    EXPECT_FALSE(IsOpen("Page"));
    EXPECT_TRUE(IsOpen("Book"));
}

TEST_F(ControlTest, AButtonMayActWhenPressed)
{
    Open("A", R"(<PanelControl type="Button" name="a" mdl_idx="box" x="0" y="0" press="true"/>)");
    Point(50, 25);
    Listener listener;
    Press();
    EXPECT_THAT(listener.Take(), ElementsAre("press a", "leave a"));
    // The pointer rests on the button with the mouse button down. Neither these frames nor the
    // release may enter or press it a second time.
    RunFrames(5);
    Release();
    EXPECT_THAT(listener.Take(), IsEmpty());
}

TEST_F(ControlTest, ACancelledTouchReleasesTheButtonWithoutAPress)
{
    Open("A", R"(<PanelControl type="Button" name="a" mdl_idx="box" x="0" y="0"/>)");
    Point(50, 25);
    Press();
    Listener listener;
    // The 0 is the number of the touch, the same one that IsTouchCaptured is asked about. The
    // button is left at once, before any release.
    EmitSignal(SIGNAL_TOUCH_CANCELLED, 0);
    EXPECT_FALSE(Mouse::Instance().IsTouchCaptured(0));
    EXPECT_THAT(listener.Take(), ElementsAre("leave a"));
    Release();
    EXPECT_THAT(listener.Take(), testing::Not(testing::Contains("press a")));
}

// If a tutorial limits the pointer to an area, a button outside that area still works, unless
// SetUseRawPosition(false) was called for it.
TEST_F(ControlTest, ButtonsWorkOutsideTheInputAreasUnlessTheyUseTheMousePosition)
{
    Open("A", R"(<PanelControl type="Button" name="a" mdl_idx="box" x="0" y="0"/>)");
    auto* button = FindControl<PanelControlButton>("a");
    Mouse::Instance().AddInputArea({300, 300, 400, 400});
    Listener listener;
    Click(50, 25);
    EXPECT_THAT(listener.Take(), ElementsAre("enter a", "press a", "leave a"));
    // After its press the button is entered again, as the pointer still rests on it. These events
    // are dropped so that they don't disturb the next check.
    RunFrames(5);
    listener.Take();
    button->SetUseRawPosition(false);
    // The pointer first moves away from the button, so the click below would have to enter it
    // anew. With the mouse position limited to the area, not even "enter a" comes.
    Point(200, 200);
    listener.Take();
    Click(50, 25);
    EXPECT_THAT(listener.Take(), IsEmpty());
}

TEST_F(ControlTest, AStyleMovesAndScalesTheFirstPicture)
{
    LoadXml(R"(<Styles><Style name="grow"><Normal scale="1"/><Active scale="2" x="10"/>
                   <Disabled scale="0.5"/></Style></Styles>)");
    Open("A", R"(<PanelControl type="Button" name="a" mdl_idx="box" x="0" y="0" style="grow"/>)");
    auto* button = FindControl<PanelControlButton>("a");
    const Sprite* picture = button->GetSprite(0);
    EXPECT_EQ(picture->GetRect().GetMax(), math::vector2(100, 50));
    Point(50, 25);
    // Scaling works around the middle of the picture. 100 x 50 doubled around (50, 25) reaches
    // from (-50, -25) to (150, 75), and x="10" then moves it to (-40, -25) and (160, 75).
    EXPECT_EQ(picture->GetRect().GetMin(), math::vector2(-40, -25));
    EXPECT_EQ(picture->GetRect().GetMax(), math::vector2(160, 75));
    button->SetEnabled(false);
    // The disabled look has no x, so the shift of 10 is gone: half the size around (50, 25) begins
    // at (25, 12.5).
    EXPECT_EQ(picture->GetRect().GetMin(), math::vector2(25.0f, 12.5f));
}

TEST_F(ControlTest, ATextIsVisibleOnlyInItsStates)
{
    Open("A",
         R"(<PanelControl type="Button" name="tip" mdl_idx="box"><Text text="a" flag="B_ACTIVE|B_PRESSED"/>
                 </PanelControl><PanelControl type="Button" name="name" mdl_idx="box"><Text text="a"/></PanelControl>)");
    const auto getStates = [](const char* button) {
        const Sprite& text = *FindControl<PanelControlButton>(button)->GetTextSprite();
        // The mask removes flags that have nothing to do with states, so the results can be
        // compared with the states alone. A text without a flag attribute gets all four of them.
        return text.GetFlags() & Sprite::AnyState;
    };
    EXPECT_EQ(getStates("tip"), Sprite::Active | Sprite::Pressed);
    EXPECT_EQ(getStates("name"), Sprite::Normal | Sprite::Active | Sprite::Pressed | Sprite::Disabled);
}

// --- Check boxes ---

TEST_F(ControlTest, ACheckBoxIsSwitchedBeforeItsActions)
{
    std::vector<bool> seen;
    // The cast holds because the action is attached to a check box. If the box were switched after
    // its actions, the list would be false, true.
    Functors::Instance().AddAction("see", [&seen](PanelControl* control) {
        seen.push_back(static_cast<PanelControlCheckBox*>(control)->IsChecked());
    });
    Open("A", R"(<PanelControl type="Checkbox" name="a" mdl_idx="box" x="0" y="0">
                     <Action name="see"/></PanelControl>)");
    Click(50, 25);
    RunFrames(5);
    Click(50, 25);
    EXPECT_THAT(seen, ElementsAre(true, false));
}

// --- Sliders ---

TEST_F(ControlTest, ASliderFollowsThePointerAndCommitsOnce)
{
    // The offset is the length of the track. The middle of the knob travels from x = 110 to 310,
    // half a knob to the right of the control's position.
    Open("A", R"(<PanelControl type="Sliderhor" name="s" mdl_idx="knob" x="100" y="100" offset="200"/>)");
    auto* slider = FindControl<PanelControlSliderHor>("s");
    Listener listener;
    Point(170, 110);
    Press();
    // The pointer is 60 units from the start of the track, and 60 / 200 is 0.3. The knob's left
    // edge is then at 100 + 60 = 160.
    EXPECT_FLOAT_EQ(slider->GetValue(), 0.3f);
    EXPECT_EQ(Find("sldr")->GetWorldPosition(), math::vector2(160, 100));
    RunFrames(5);
    EXPECT_THAT(listener.Take(), ElementsAre("move s"));
    // If the pointer is far from the track, the slider keeps its value. If the pointer is beyond an end of
    // the track, the slider moves to that end.
    Point(210, 400);
    EXPECT_FLOAT_EQ(slider->GetValue(), 0.3f);
    // 340 is beyond the end at 310, so the value is limited to 1.
    Point(340, 120);
    EXPECT_FLOAT_EQ(slider->GetValue(), 1.0f);
    listener.Take();
    Point(210, 400);
    // The release is far from the track, but it still commits the value that was kept, and it does
    // so once.
    Release();
    EXPECT_THAT(listener.Take(), ElementsAre("move s", "set s"));
    Point(150, 110);
    EXPECT_FLOAT_EQ(slider->GetValue(), 1.0f);

    // The half of the knob that lies beyond the track can be grabbed too.
    Point(319, 110);
    Press();
    EXPECT_EQ(PanelControl::GetCaptured(), slider);
    Release();
    // A pointer whose button was pressed elsewhere can't grab the slider.
    Point(50, 50);
    Press();
    Point(150, 110);
    EXPECT_EQ(PanelControl::GetCaptured(), nullptr);
}

TEST_F(ControlTest, ASliderThatLosesThePointerCommitsItsValue)
{
    LoadXml(R"(<Panels><Panel name="Note"/></Panels>)");
    // The first round opens another panel, the second closes the slider's own. Opening a panel
    // that isn't modal ends the drag of a slider, while a held button survives it.
    for (const bool closes : {false, true}) {
        PaneObject* panel = Open(
            "A", R"(<PanelControl type="Sliderhor" name="s" mdl_idx="knob" x="100" y="100" offset="200"/>)");
        Point(170, 110);
        Press();
        Listener listener;
        if (closes)
            panel->Close();
        else
            PanelManager::Instance().AddPanel("Note");
        // The value is committed without waiting for the release, which may come too late for a
        // slider whose panel has closed.
        EXPECT_THAT(listener.Take(), ElementsAre("set s"));
        EXPECT_EQ(PanelControl::GetCaptured(), nullptr);
        Release();
        EXPECT_THAT(listener.Take(), IsEmpty()) << "The value must be committed only once";
    }
}

TEST_F(ControlTest, ASliderWorksInAScaledPanelAndDownwards)
{
    PaneObject* panel = Open("A", R"(
        <PanelControl type="Sliderhor" name="s" mdl_idx="knob" relative="true" offset="100">
            <Attribute name="VerticalScrolling" type="INT" val="1"/></PanelControl>
        <PanelControl type="Sliderhor" name="still" mdl_idx="knob" relative="true" x="100"/>)");
    panel->SetScale({2, 2});
    panel->SetPosition({50, 50});
    // With scale 2 and position (50, 50), the knob is 40 units high and its middle starts at y =
    // 70. The track is 200 units long, so y = 170 is half of it.
    Point(70, 170);
    Press();
    EXPECT_FLOAT_EQ(FindControl<PanelControlSliderHor>("s")->GetValue(), 0.5f);
    Release();
    // This slider has no offset. Its knob's middle is at 50 + 2 * 100 + 20 = 270, and a click
    // there must give 0 and not NaN, which would fail the comparison.
    Click(270, 70);
    EXPECT_FLOAT_EQ(FindControl<PanelControlSliderHor>("still")->GetValue(), 0.0f);
}

// --- Progress bars ---

TEST_F(ControlTest, AProgressBarShowsThePartOfItsPicture)
{
    LoadXml(R"(<Models><Model id="bar"><Sprite w="100" h="10" blend="ALPHAREF"/></Model></Models>)");
    Open("A", R"(<PanelControl type="Progress" name="p" mdl_idx="bar"/>)");
    auto* bar = FindControl<PanelControlProgress>("p");
    std::vector<float> heard;
    bar->SetListener([&heard](float value) { heard.push_back(value); });
    bar->SetProgress(0.5f);
    // The progress is stored as the alpha reference in the highest byte of the blend value. Full
    // progress gives 253, and half of that is cut down to 126.
    EXPECT_EQ(bar->GetSprite(0)->GetBlend(), 126u << 24 | 5);
    // Values outside 0 to 1 are limited and NaN becomes 0. The listener hears the limited value,
    // and hears 0 twice although the second 0 changes nothing.
    bar->SetProgress(7);
    EXPECT_EQ(bar->GetSprite(0)->GetBlend(), 253u << 24 | 5);
    bar->SetProgress(-1);
    bar->SetProgress(std::numeric_limits<float>::quiet_NaN());
    EXPECT_THAT(heard, ElementsAre(0.5f, 1.0f, 0.0f, 0.0f));
}

TEST_F(ControlTest, AnAnimationFollowsTheProgress)
{
    LoadXml(R"(<Splines aniname="fill"><Spline type="position" time="1">
                   <Point t="0" x="0" y="0"/><Point t="1" x="200" y="0"/></Spline></Splines>)");
    Open("A", R"(<PanelControl type="Progress" name="p" relative="true" animation="fill"/>)");
    auto* bar = FindControl<PanelControlProgress>("p");
    // The progress picks the place on the spline: 0.25 of 200 is x = 50. The last step goes from
    // 0.75 back to 0.5, so the animation has to run backwards too.
    for (float value : {0.25f, 0.75f, 0.5f}) {
        bar->SetProgress(value);
        RunSeconds(0.2f);
        EXPECT_NEAR(bar->GetPosition().x, 200 * value, 1) << value;
    }
}

// --- Copies ---

TEST_F(ControlTest, ACopyIsAControlOfTheSameKind)
{
    Open("A", R"(<PanelControl type="Checkbox" name="c" mdl_idx="box" x="0" y="0">
        <PanelControl name="first" relative="true"/><PanelControl type="Sliderhor" name="second" relative="true"/>
        </PanelControl>)");
    auto* control = FindControl<PanelControl>("c");
    // With true, the children are copied as well. The copy becomes a sibling of the original, so
    // the original must still have just its own two children at the end.
    PanelControl* copy = PanelManager::CloneControl(control, true);
    EXPECT_TRUE(dynamic_cast<PanelControlCheckBox*>(copy));
    EXPECT_EQ(copy->GetParent(), control->GetParent());
    EXPECT_EQ(copy->GetFirstChild()->GetName(), "first");
    EXPECT_TRUE(dynamic_cast<PanelControlSliderHor*>(copy->GetFirstChild()->GetNextSibling()));
    EXPECT_EQ(control->FindChildren("*", false).size(), 2u);
}

// --- Logos ---

TEST_F(ControlTest, ALogoFadesInStaysAndGoes)
{
    LoadXml(R"(<Panels><Panel name="Logo"><PanelControl name="fade" mdl_idx="box"/>
                   <PanelControl name="picture" mdl_idx="box" x="300" y="300"/></Panel></Panels>)");
    const auto open = [] {
        PanelManager& panels = PanelManager::Instance();
        EXPECT_TRUE(panels.AddLogo("Logo", -1, -1, 0, 1, true, {}));
        return panels.FindPanels("*").size();
    };
    // The highest byte of the colour is its alpha: 255 covers the picture completely and 0 shows
    // it.
    const auto coverAlpha = [] { return Find("fade")->GetColor() >> 24; };
    // Two panels are open: the panel "Logo", and a LogoObject, which fades it.
    EXPECT_EQ(open(), 2u);
    // The cover is half clear after 0.5 seconds, gone at 1.5 and half back at 4.5. At 5.1 seconds
    // one of the two panels has closed.
    RunSeconds(0.5f);
    EXPECT_NEAR(coverAlpha(), 127, 5);
    RunSeconds(1);
    EXPECT_EQ(coverAlpha(), 0u);
    RunSeconds(3);
    EXPECT_NEAR(coverAlpha(), 127, 5);
    RunSeconds(0.6f);
    EXPECT_EQ(PanelManager::Instance().FindPanels("*").size(), 1u);

    // A click skips the rest of the logo.
    open();
    RunSeconds(1.1f);
    // The click comes after 1.1 seconds, when the picture is fully visible. The logo then ends
    // within another 1.1 seconds instead of staying until about 5.
    Click(50, 25);
    RunSeconds(1.1f);
    EXPECT_EQ(PanelManager::Instance().FindPanels("*").size(), 1u);

    // Neither a missing panel nor a missing picture opens a logo. For the picture, the log names
    // the file.
    EXPECT_FALSE(PanelManager::Instance().AddLogo("None", -1, -1, 0, 1, true, {}));
    EXPECT_FALSE(PanelManager::Instance().AddLogo("none.png", 5, 3, 0, 1, true, {}));
    EXPECT_TRUE(HasLogged("no picture for the logo:none.png"));
}

TEST_F(ControlTest, ACopiedButtonKeepsItsText)
{
    Open("A", R"(<PanelControl type="Button" name="b" mdl_idx="box"/>)");
    auto* button = FindControl<PanelControlButton>("b");
    // The text is set on the live button and isn't in the XML, so a copy made from the description
    // alone would lack it.
    button->SetText("Text");
    EXPECT_TRUE(PanelManager::CloneControl(button, false)->HasTextSprite());
}
