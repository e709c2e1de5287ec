/*
 * Drives a MobileScroller with simulated pointer and wheel input and checks where the strip comes
 * to rest. The fixture opens a panel with a strip, a button on it and a slider, then attaches the
 * scroller to the strip. Input goes through the platform and takes effect as frames run, so the
 * tests alternate between input and running time. Whether time passes before a release decides if
 * a drag ends at rest or as a flick.
 */
#include "PanelTest.h"

#include "platform/Events.h"
#include "ui/controls/MobileScroller.h"
#include "ui/controls/PanelControlSliderHor.h"

#include <optional>

namespace {
struct CountingScroller : MobileScroller {
    int pages = 0;
    int settled = 0;
    void OnPageStep() override { ++pages; }
    void OnSettled() override { ++settled; }
};

// Scrolls a strip of 1000 units, of which 400 are visible.
class ScrollerTest : public PanelTest
{
protected:
    void SetUp() override
    {
        PanelTest::SetUp();
        m_panel = Open("A", R"(<PanelControl name="strip" x="0" y="0">
                <PanelControl type="Button" name="item" mdl_idx="box" relative="true" x="100" y="100"/></PanelControl>
            <PanelControl type="Sliderhor" name="HorizontalScrolling" mdl_idx="knob" x="0" y="600" offset="200"/>)");
        m_scroller.emplace();
        m_scroller->SetTarget(Find("strip"));
        m_scroller->SetInputRect({0, 0, 400, 400});
        // The strip can move by its length less the visible part: 1000 - 400 = 600.
        m_scroller->SetBounds({0, 0}, {600, 0});
    }
    // Destroys the scroller at the end of the test body, before the fixture's own destructors run.
    void TearDown() override { m_scroller.reset(); }

    // The strip moves left as it scrolls, so a world position of -100 is a scroll position of 100.
    float GetX() { return -Find("strip")->GetWorldPosition().x; }
    // Moves the pointer in equal steps, one for each frame, so fewer frames make a faster drag:
    // 300 to 200 in 20 frames is 5 units a frame. The button stays down, and the caller must call
    // Release().
    void Drag(float from, float to, int frames)
    {
        MovePointer(from, 150);
        RunFrames();
        Press();
        for (int i = 1; i <= frames; ++i) {
            MovePointer(from + (to - from) * static_cast<float>(i) / static_cast<float>(frames), 150);
            RunFrames();
        }
    }
    void Wheel(int notches)
    {
        Event event{Event::Type::Wheel};
        event.wheel = notches;
        GetPlatform().HandleEvent(event);
        RunFrames();
    }

    PaneObject* m_panel = nullptr;
    std::optional<CountingScroller> m_scroller;
};
} // namespace

TEST_F(ScrollerTest, TheContentFollowsThePointerAndStopsAtItsLimits)
{
    Drag(300, 200, 20);
    RunSeconds(1);
    EXPECT_NEAR(GetX(), 100, 1);
    // The pointer has stopped before the release, so the strip stays where it is.
    Release();
    RunSeconds(2);
    EXPECT_NEAR(GetX(), 100, 1);
    // The pointer moves 290 to the right, which would take the strip from 100 to -190, but the
    // limit holds it at 0.
    Drag(100, 390, 20);
    RunSeconds(1);
    EXPECT_NEAR(GetX(), 0, 1);
    Release();
}

TEST_F(ScrollerTest, AFlickKeepsScrollingAndThenStops)
{
    // About 8 units a frame with no pause before the release, so the strip still has speed when it
    // is let go.
    Drag(300, 250, 6);
    Release();
    const float released = m_scroller->GetTargetPosition().x;
    RunSeconds(0.3f);
    const float later = GetX();
    EXPECT_GT(later, released);
    // Clears what the drag may have counted, so that the check below sees only the end of this
    // movement.
    m_scroller->settled = 0;
    RunSeconds(3);
    EXPECT_GT(GetX(), later + 20);
    EXPECT_LE(GetX(), 600);
    EXPECT_GT(m_scroller->settled, 0);
    // A second flick must work as well as the first.
    Drag(300, 250, 6);
    Release();
    const float second = GetX();
    RunSeconds(2);
    EXPECT_GT(GetX(), second + 50);
}

TEST_F(ScrollerTest, MovesAlikeAtAnyFrameRate)
{
    std::vector<float> places;
    for (int rate : {30, 60, 240}) {
        m_scroller->SetBounds({0, 0}, {600, 0});
        m_scroller->ScrollTo({600, 0});
        // Each rate runs for the same 0.1 s: 3, 6 or 24 frames.
        RunFrames(rate / 10, 1.0f / static_cast<float>(rate));
        places.push_back(GetX());
    }
    // The strip must still be on its way, because at either end all rates would agree anyway.
    EXPECT_GT(places[0], 100);
    EXPECT_LT(places[0], 590);
    EXPECT_NEAR(places[1], places[0], 25);
    EXPECT_NEAR(places[2], places[0], 25);
}

TEST_F(ScrollerTest, AFlickEndsAtACell)
{
    m_scroller->SetSnapToCells(true, {150, 150}, {0, 0});
    Drag(300, 240, 6);
    Release();
    RunSeconds(3);
    // The remainder is the signed distance to the nearest cell, so 299 gives -1, where fmod would
    // give 149. Position 0 would pass too, which the next check rules out.
    EXPECT_NEAR(std::remainder(GetX(), 150.0f), 0, 1);
    EXPECT_GT(GetX(), 100);
    // A strip that is released between two cells moves to the nearer one.
    m_scroller->SetBounds({0, 0}, {600, 0});
    // The strip must start from 0 again here: 100 is 50 away from the cell at 150, but 100 away
    // from the one at 0.
    Drag(300, 200, 20);
    RunSeconds(1);
    Release();
    RunSeconds(2);
    EXPECT_NEAR(GetX(), 150, 1);
}

TEST_F(ScrollerTest, ADragTurnsOnePage)
{
    m_scroller->SetPageWidth(400);
    m_scroller->SetPaged(true);
    Drag(390, 10, 10);
    // The page is counted while the button is still down.
    EXPECT_EQ(m_scroller->pages, 1);
    Release();
    RunSeconds(2);
    EXPECT_NEAR(GetX(), 400, 1);
    // If the next drag begins while the strip is still moving, the strip must still stop at a page.
    Drag(10, 390, 3);
    Release();
    Drag(10, 390, 3);
    Release();
    RunSeconds(2);
    EXPECT_NEAR(GetX(), 0, 1);
    // The last page is shorter. The player can't drag the strip beyond its end.
    for (const float place : {400.0f, 600.0f}) {
        Drag(390, 10, 10);
        RunSeconds(2);
        EXPECT_NEAR(GetX(), place, 1);
        Release();
    }
}

TEST_F(ScrollerTest, ANotchOfTheWheelMovesAStep)
{
    Wheel(-1);
    Wheel(-1);
    RunFrames(3);
    Wheel(-1);
    RunSeconds(2);
    // Three notches make 360, so each is worth 120, even if one arrives a few frames after the
    // others.
    EXPECT_NEAR(GetX(), 360, 1);
    Wheel(1);
    RunSeconds(2);
    EXPECT_NEAR(GetX(), 240, 0.01f);
    // The wheel doesn't scroll a strip below a dialog.
    Open("Dialog", "", "modal=\"true\"");
    Wheel(-1);
    RunSeconds(1);
    EXPECT_NEAR(GetX(), 240, 0.01f);
}

TEST_F(ScrollerTest, AClickPressesTheButtonButADragDoesNot)
{
    int pressed = 0;
    struct Listener {
        void OnPressed(SignalArgument) { ++count; }
        int& count;
        SignalSlot slot;
    } listener{pressed, {}};
    listener.slot.Connect(SIGNAL_BUTTON_PRESSED, &listener, &Listener::OnPressed);
    // A movement of 10 units still counts as a click, but the 40 units below make a drag. Going
    // back to the starting point before the release doesn't turn it into a click again.
    Drag(150, 140, 3);
    Release();
    EXPECT_EQ(pressed, 1);
    RunSeconds(1);
    Drag(150, 110, 3);
    MovePointer(150, 150);
    Release();
    EXPECT_EQ(pressed, 1);
}

TEST_F(ScrollerTest, TheBarAndTheContentFollowEachOther)
{
    auto* bar = FindControl<PanelControlSliderHor>("HorizontalScrolling");
    m_scroller->ScrollTo({300, 0});
    RunSeconds(1);
    EXPECT_NEAR(bar->GetValue(), 0.5f, 0.01f);
    MovePointer(160, 610);
    RunFrames();
    Press();
    RunSeconds(1);
    // The strip follows the bar to three quarters of its range: 450 of 600.
    EXPECT_NEAR(GetX(), 450, 1);
    Release();

    // The content is shorter than the visible part, so there is nothing to scroll.
    m_scroller->SetBounds({0, 0}, {-50, 0});
    RunFrames();
    EXPECT_EQ(bar->GetValue(), 0);
}

TEST_F(ScrollerTest, AfterAnInterruptedDragTheContentReturnsIntoItsLimits)
{
    m_scroller->SetMargins({100, 0});
    Drag(10, 300, 10);
    // The margin lets a held strip go past its limit at 0. Disabling the panel then ends the drag
    // without a release of the button.
    EXPECT_LT(m_scroller->GetTargetPosition().x, -50);
    m_panel->SetEnabled(false);
    RunSeconds(2);
    EXPECT_NEAR(GetX(), 0, 1);
    // The strip is still the scroller's target, and the next frame must cope with its release.
    Find("strip")->Release();
    RunFrames();
}
