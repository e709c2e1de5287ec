#include "core/Log.h"
#include "core/RunSettings.h"
#include "core/Timer.h"
#include "input/Recognizer.h"
#include "input/WinMouse.h"
#include "platform/Events.h"

#include <gtest/gtest.h>

namespace {
class MouseTest : public testing::Test
{
protected:
    void Send(Event::Type type, int button = 0)
    {
        Event event{type};
        event.button = button;
        EXPECT_FALSE(m_mouse.HandleMessage(event));
    }
    // BeginFrame and EndFrame do what the main loop does before and after the game's update. A test checks
    // the mouse between the two.
    void BeginFrame()
    {
        m_mouse.ApplyQueuedEvent();
        m_mouse.BeginFrame();
    }
    void EndFrame() { m_mouse.EndFrame(); }
    void RunFrame()
    {
        BeginFrame();
        EndFrame();
    }
    std::string State(int button = 0) const
    {
        std::string state = m_mouse.IsDown(button) ? "down" : "up";
        if (m_mouse.WentDown(button))
            state += " wentdown";
        if (m_mouse.WentUp(button))
            state += " wentup";
        if (m_mouse.IsReleased(button))
            state += " released";
        if (m_mouse.IsDoubleClick(button))
            state += " double";
        return state;
    }
    std::string RunFrameAndTell()
    {
        BeginFrame();
        const std::string state = State();
        EndFrame();
        return state;
    }

    WinMouse m_mouse;
};

TEST_F(MouseTest, APressAndReleaseInOneFrameAreReportedInTwoFrames)
{
    Send(Event::Type::ButtonDown);
    Send(Event::Type::ButtonUp);
    EXPECT_EQ(RunFrameAndTell(), "down wentdown");
    EXPECT_EQ(RunFrameAndTell(), "up wentup released");
    EXPECT_EQ(RunFrameAndTell(), "up");
}

TEST_F(MouseTest, ASlowPointerIsNoticedHoweverShortTheFramesAre)
{
    // On a display that is 5120 pixels wide, a pixel is a quarter of a virtual unit.
    int noticed = 0;
    for (int pixel = 1; pixel <= 40; ++pixel) {
        m_mouse.SetWindowPosition({static_cast<float>(pixel) / 4, 0.0f});
        RunFrame();
        noticed += m_mouse.HasMoved();
    }
    EXPECT_GE(noticed, 10);
}

TEST_F(MouseTest, EachButtonEventActsWhereItWasMade)
{
    const auto frame = [this] {
        BeginFrame();
        const std::string seen = FormatString("%s at %.0f", State().c_str(), m_mouse.GetPosition().x);
        EndFrame();
        return seen;
    };
    // All these events happen within one long frame.
    m_mouse.SetWindowPosition({10, 0});
    Send(Event::Type::ButtonDown);
    m_mouse.SetWindowPosition({20, 0});
    Send(Event::Type::ButtonUp);
    m_mouse.SetWindowPosition({30, 0});
    EXPECT_EQ(frame(), "down wentdown at 10");
    EXPECT_EQ(frame(), "up wentup released at 20");
    EXPECT_EQ(frame(), "up at 30");
}

TEST_F(MouseTest, WaitingClicksAreDroppedButAHeldButtonIsReleased)
{
    Send(Event::Type::ButtonDown);
    RunFrame();
    for (const Event::Type type : {Event::Type::ButtonUp, Event::Type::ButtonDown, Event::Type::ButtonUp})
        Send(type);
    m_mouse.DropWaitingClicks();
    EXPECT_EQ(RunFrameAndTell(), "up wentup released");
    EXPECT_EQ(RunFrameAndTell(), "up");
    Send(Event::Type::ButtonDown);
    EXPECT_EQ(RunFrameAndTell(), "down wentdown");
}

TEST_F(MouseTest, TheSecondPressOfADoubleClickDoesNotCountAsGoingDown)
{
    Send(Event::Type::DoubleClick);
    EXPECT_EQ(RunFrameAndTell(), "down double");
    EXPECT_EQ(RunFrameAndTell(), "down");
    Send(Event::Type::ButtonUp);
    EXPECT_EQ(RunFrameAndTell(), "up wentup released");
}

TEST_F(MouseTest, OnlyTheObjectThatTookTheFirstPressGetsTheSecond)
{
    ref_object first;
    ref_object other;
    auto gone = std::make_unique<ref_object>();
    const auto pressTwice = [&](ref_object* taker, bool takesRelease) {
        Send(Event::Type::ButtonDown);
        Send(Event::Type::ButtonUp);
        for (const bool isRelease : {false, true}) {
            BeginFrame();
            EXPECT_TRUE(m_mouse.CanTakePress(first) && m_mouse.CanTakePress(other));
            if (taker && isRelease == takesRelease)
                m_mouse.SetPressTaker(taker);
            EndFrame();
        }
        if (taker == gone.get())
            gone.reset();
        Send(Event::Type::DoubleClick);
        BeginFrame();
    };
    for (const bool takesRelease : {false, true}) {
        SCOPED_TRACE(takesRelease ? "taken at the release" : "taken at the press");
        pressTwice(&first, takesRelease);
        EXPECT_TRUE(m_mouse.IsPress(0) && m_mouse.IsSecondPress());
        EXPECT_TRUE(m_mouse.CanTakePress(first));
        EXPECT_FALSE(m_mouse.CanTakePress(other));
        m_mouse.SetPressTaker(&first);
        EXPECT_TRUE(m_mouse.CanTakePress(other)) << "now only a capture may exclude other objects";
        EndFrame();
        Send(Event::Type::ButtonUp);
        RunFrame();
    }
    pressTwice(nullptr, false);
    EXPECT_TRUE(m_mouse.CanTakePress(first) && m_mouse.CanTakePress(other))
        << "no object took the first press, so any object may take the second";
    EndFrame();
    Send(Event::Type::ButtonUp);
    RunFrame();

    pressTwice(gone.get(), false);
    EXPECT_FALSE(m_mouse.IsPress(0))
        << "the second press must be ignored if the object that took the first no longer exists";
    EndFrame();
    Send(Event::Type::ButtonUp);
    EXPECT_EQ(RunFrameAndTell(), "up");
}

TEST_F(MouseTest, ADroppedSecondPressIsIgnoredHoweverSlowItIs)
{
    Timer::Instance().SetRawDeltaTime(0.1);
    for (const Event::Type second : {Event::Type::DoubleClick, Event::Type::ButtonDown}) {
        Send(Event::Type::ButtonDown);
        BeginFrame();
        m_mouse.DropSecondPress();
        EndFrame();
        Send(Event::Type::ButtonUp);
        EXPECT_EQ(RunFrameAndTell(), "up wentup released");
        Send(second);
        EXPECT_EQ(RunFrameAndTell(), "up");
        Send(Event::Type::ButtonUp);
        EXPECT_EQ(RunFrameAndTell(), "up");
        for (int wait = 0; wait < 10; ++wait)
            RunFrame();
        Send(Event::Type::ButtonDown);
        EXPECT_EQ(RunFrameAndTell(), "down wentdown") << "a later press must count as a new click";
        Send(Event::Type::ButtonUp);
        RunFrame();
    }
}

TEST_F(MouseTest, AfterADroppedPressClicksOnTheSameSpotCountAgainAfterASecond)
{
    Timer::Instance().SetRawDeltaTime(0.1);
    // The system reports the third press as the second press of a double click. It must count all the same,
    // because the press before it was dropped, and the first press was more than a second ago.
    std::string heard;
    for (const Event::Type press :
         {Event::Type::ButtonDown, Event::Type::ButtonDown, Event::Type::DoubleClick}) {
        Send(press);
        BeginFrame();
        heard += m_mouse.IsPress(0) ? 'x' : '.';
        if (heard == "x")
            m_mouse.DropSecondPress();
        EndFrame();
        Send(Event::Type::ButtonUp);
        for (int wait = 0; wait < 5; ++wait)
            RunFrame();
    }
    EXPECT_EQ(heard, "x.x");
}

TEST_F(MouseTest, TwoCloseClicksMayBeASlowDoubleClick)
{
    struct Case {
        int frames;
        float way;
        bool finger;
        bool may;
        bool taken = true;
        double frameTime = 0.1;
    };
    const int before = GetRunSettings().touchScreen;
    float spot = 0;
    ref_object taker;
    const auto click = [&](float x, bool taken) {
        m_mouse.SetWindowPosition({x, 100.0f});
        Send(Event::Type::ButtonDown);
        Send(Event::Type::ButtonUp);
        BeginFrame();
        if (taken)
            m_mouse.SetPressTaker(&taker);
        EndFrame();
        RunFrame();
        return m_mouse.MayBeDoubleClick();
    };
    for (const Case& c : {Case{6, 0, false, true},
                          {6, 15, false, true},
                          {6, 17, false, false},
                          {6, 39, true, true},
                          {6, 41, true, false},
                          {10, 0, false, false},
                          // Nothing has reacted to the first click.
                          {6, 0, false, false, false},
                          // The game's clock counts each of these long frames as only 0.1 seconds, but the
                          // time between the clicks is measured in real time.
                          {3, 0, false, false, true, 0.25},
                          // The first click has opened something that took five seconds to load. The player
                          // couldn't click again while it loaded, so only a part of this time counts.
                          {1, 0, false, true, true, 5}}) {
        SCOPED_TRACE(FormatString("%d frames of %.2f seconds, %.0f units, %s", c.frames, c.frameTime,
                                  static_cast<double>(c.way), c.finger ? "finger" : "mouse"));
        GetRunSettings().touchScreen = c.finger;
        Timer::Instance().SetRawDeltaTime(c.frameTime);
        spot += 200;
        EXPECT_FALSE(click(spot, c.taken));
        for (int frame = 0; frame < c.frames; ++frame)
            RunFrame();
        EXPECT_EQ(click(spot + c.way, true), c.may);
    }
    GetRunSettings().touchScreen = before;

    // A player who keeps clicking on the same spot must not be ignored for ever.
    Timer::Instance().SetRawDeltaTime(0.1);
    std::string clicks;
    for (int i = 0; i < 6; ++i) {
        clicks += click(100, true) ? 'x' : '.';
        RunFrame();
        RunFrame();
    }
    EXPECT_EQ(clicks, ".xx.xx");
}

TEST_F(MouseTest, LeavingTheWindowForgetsOnlyAButtonThatIsHeld)
{
    using enum Event::Type;
    struct Case {
        std::vector<Event::Type> before, waiting;
        const char* frames[3];
    };
    for (const Case& each : {Case{{ButtonDown}, {}, {"up", "up", "up"}},
                             {{ButtonDown}, {ButtonUp}, {"up wentup released", "up", "up"}},
                             {{}, {ButtonDown, ButtonUp}, {"down wentdown", "up wentup released", "up"}},
                             {{}, {DoubleClick, ButtonUp}, {"down double", "up wentup released", "up"}},
                             {{}, {ButtonDown}, {"up", "up", "up"}},
                             {{ButtonDown}, {ButtonUp, DoubleClick}, {"up wentup released", "up", "up"}}}) {
        SCOPED_TRACE(
            FormatString("%zu earlier events, %zu waiting events", each.before.size(), each.waiting.size()));
        for (const Event::Type type : each.before)
            Send(type);
        RunFrame();
        for (const Event::Type type : each.waiting)
            Send(type);
        Send(PointerLeft);
        for (const char* frame : each.frames)
            EXPECT_EQ(RunFrameAndTell(), frame);
    }
}

TEST_F(MouseTest, TheInvalidTouchIsNeitherDownNorUp)
{
    EXPECT_FALSE(m_mouse.IsDown(-1));
    EXPECT_FALSE(m_mouse.IsUp(-1));
    EXPECT_FALSE(m_mouse.WentDown(-1));
    EXPECT_TRUE(m_mouse.IsTouchActive(-1));
}

TEST_F(MouseTest, EachWheelEventIsOneNotch)
{
    Event event{Event::Type::Wheel};
    for (const int delta : {3, 1, -2}) {
        event.wheel = delta;
        m_mouse.HandleMessage(event);
    }
    EXPECT_EQ(m_mouse.GetWheel(), 1);
    EndFrame();
    EXPECT_EQ(m_mouse.GetWheel(), 0);
}

TEST_F(MouseTest, CaptureEndsThreeFramesAfterTheRelease)
{
    Send(Event::Type::ButtonDown);
    RunFrame();
    m_mouse.CaptureTouch(0);
    for (int i = 0; i < 10; ++i)
        RunFrame();
    EXPECT_TRUE(m_mouse.IsTouchCaptured(0)) << "the capture must last as long as the button is held";

    Send(Event::Type::ButtonUp);
    RunFrame(); // the touch is still active, because the button was released in this frame
    RunFrame();
    RunFrame();
    EXPECT_TRUE(m_mouse.IsTouchCaptured(0));
    RunFrame();
    EXPECT_FALSE(m_mouse.IsTouchCaptured(0));
}

TEST_F(MouseTest, ANewPressIsNotCapturedByTheLastOne)
{
    Send(Event::Type::ButtonDown);
    RunFrame();
    m_mouse.CaptureTouch(0);
    Send(Event::Type::ButtonUp);
    RunFrame();
    Send(Event::Type::ButtonDown);
    BeginFrame();
    EXPECT_FALSE(m_mouse.IsTouchCaptured(0));
}

TEST_F(MouseTest, DraggedItemCapturesEveryTouch)
{
    m_mouse.SetDragHeld(true);
    EXPECT_TRUE(m_mouse.IsTouchCaptured(0));
    EXPECT_TRUE(m_mouse.IsTouchCaptured(2));
}

TEST_F(MouseTest, PointerOutsideTheInputAreasTouchesNothing)
{
    const math::rect corner(-5, -5, 5, 5);
    const math::rect area(100, 100, 200, 200);
    m_mouse.SetWindowPosition({150, 150});
    m_mouse.AddInputArea(area);
    EXPECT_EQ(m_mouse.GetTouchInRect(area), 0);

    m_mouse.SetWindowPosition({300, 300});
    EXPECT_EQ(m_mouse.GetPosition(), math::vector2(0, 0));
    EXPECT_EQ(m_mouse.GetRawPosition(), math::vector2(300, 300));
    EXPECT_EQ(m_mouse.GetTouchInRect(corner), -1);
    EXPECT_TRUE(m_mouse.GetTouchesInRect(corner).empty());

    m_mouse.ClearInputAreas();
    EXPECT_EQ(m_mouse.GetPosition(), math::vector2(300, 300));
}

TEST_F(MouseTest, WindowPointsAndPositionsMapBothWays)
{
    m_mouse.SetRecalculateParams(2, 0.5f, 10, 20);
    Event event{Event::Type::PointerMoved};
    event.x = 110;
    event.y = 220;
    m_mouse.HandleMessage(event);
    EXPECT_EQ(m_mouse.GetRawPosition(), math::vector2(200, 100));
    EXPECT_EQ(m_mouse.VirtualToWindow({200, 100}), math::vector2(110, 220));
}

TEST_F(MouseTest, WhileDisabledItDoesNotHandleEvents)
{
    m_mouse.SetEnabled(false);
    EXPECT_TRUE(m_mouse.HandleMessage({Event::Type::ButtonDown}));
    EXPECT_EQ(RunFrameAndTell(), "up");
}

class CountingRecognizer : public Recognizer
{
public:
    bool IsRecognized() const override { return false; }
    void Reset(int) override {}
    int GetResult(float*, int) const override { return -1; }
    void Update() override { ++updates; }
    bool IsTracking() const override { return false; }
    bool OwnsTouch(int) const override { return false; }

    int updates = 0;
};

TEST(MouseRecognizers, AreUpdatedUntilTheyAreDestroyedAndCanFollowTheMouse)
{
    Mouse& mouse = Mouse::Instance();
    CountingRecognizer stays;
    auto goes = std::make_unique<CountingRecognizer>();

    mouse.BeginFrame();
    EXPECT_EQ(stays.updates, 0) << "by default, recognizers must only be updated on touch screens";
    mouse.SetGesturesWithMouse(true);
    mouse.BeginFrame();
    EXPECT_EQ(stays.updates, 1);

    goes.reset();
    mouse.BeginFrame();
    EXPECT_EQ(stays.updates, 2);

    mouse.SetRecognizersEnabled(false);
    mouse.BeginFrame();
    EXPECT_EQ(stays.updates, 2);
    EXPECT_FALSE(stays.IsEnabled());
    EXPECT_FALSE(CountingRecognizer().IsEnabled())
        << "a recognizer that is created while recognizers are off must be disabled";
}
} // namespace
