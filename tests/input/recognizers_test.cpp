#include "core/App.h"
#include "core/Timer.h"
#include "input/DelayRecognizer.h"
#include "input/DirRecognizer.h"
#include "input/DirRecognizer2.h"
#include "input/MoveRecognizer.h"
#include "input/ObjRecognizer.h"
#include "input/ObjRotator.h"
#include "input/WinMouse.h"
#include "input/ZoomRecognizer.h"
#include "scene/Model.h"

#include <gtest/gtest.h>

#include <cmath>

namespace {
constexpr float pi = 3.1415927f;

// Tests the recognizers of gestures. The mouse simulates a finger.
class RecognizerTest : public testing::Test
{
protected:
    RecognizerTest()
    {
        // Begin a pause, and end it: before the first call of SetPause, the program counts as paused.
        App::SetPause(true);
        App::SetPause(false);
        m_mouse.Reset();
        m_mouse.SetGesturesWithMouse(true);
        SetFrameTime(1.0f / 60);
    }

    void SetFrameTime(float seconds)
    {
        m_frameTime = seconds;
        Timer::Instance().SetDeltaTime(seconds);
    }
    void RunFrame()
    {
        m_mouse.BeginFrame();
        m_mouse.EndFrame();
    }
    void RunSeconds(float seconds)
    {
        for (int i = 0; i < std::lround(seconds / m_frameTime); ++i)
            RunFrame();
    }
    void MoveTo(math::vector2 position) { m_mouse.SetWindowPosition(position); }
    void Press(math::vector2 position)
    {
        MoveTo(position);
        m_mouse.SetButtonDown(0);
        RunFrame();
    }
    void Release()
    {
        m_mouse.SetButtonUp(0);
        RunFrame();
    }

    WinMouse& m_mouse = static_cast<WinMouse&>(Mouse::Instance());
    float m_frameTime = 0;
};

struct NodeDeleter {
    void operator()(TransformNode* node) const { node->Release(); }
};
using ModelPtr = std::unique_ptr<Model, NodeDeleter>;

TEST_F(RecognizerTest, SwipeDirectionIsThatOfTheLongerAxis)
{
    struct Case {
        math::vector2 way;
        int direction;
    };
    for (const Case& each : {Case{{40, -20}, Recognizer::Right}, Case{{-10, -35}, Recognizer::Up},
                             Case{{-31, 30}, Recognizer::Left}, Case{{0, 31}, Recognizer::Down},
                             Case{{25, 10}, Recognizer::None}}) {
        m_mouse.Reset();
        Press({100, 100});
        DirRecognizer swipe(0, 30);
        MoveTo(math::vector2(100, 100) + each.way);
        RunFrame();
        EXPECT_FALSE(swipe.IsRecognized()) << "a swipe must not be recognized before the release";
        testing::internal::CaptureStdout();
        Release();
        EXPECT_EQ(testing::internal::GetCapturedStdout(), "")
            << "the recognizer must not write to the terminal";
        EXPECT_EQ(swipe.GetResult(), each.direction) << each.way.x << ", " << each.way.y;

        MoveTo({500, 100});
        RunFrame();
        EXPECT_EQ(swipe.GetResult(), each.direction) << "a mouse move without a press must not be a swipe";
    }
}

TEST_F(RecognizerTest, ASwipeWithBothButtonsIsRecognizedBeforeTheRelease)
{
    DirRecognizer2 swipe(30);
    Press({100, 100});
    m_mouse.SetButtonDown(1);
    RunFrame();
    MoveTo({120, 100});
    RunFrame();
    EXPECT_TRUE(swipe.IsTracking());
    EXPECT_FALSE(swipe.IsRecognized());
    MoveTo({100, 140});
    RunFrame();
    EXPECT_EQ(swipe.GetResult(), Recognizer::Down);
    EXPECT_TRUE(m_mouse.IsTouchCaptured(0));
}

TEST_F(RecognizerTest, AnObjectIsNotifiedOfSwipesThatBeginOnIt)
{
    struct Leaf : ObjRecognizer {
        using ObjRecognizer::ObjRecognizer;
        bool OnSwipe(int direction) override
        {
            swipes.push_back(direction);
            return direction != None;
        }
        std::vector<int> swipes;
    };
    const ModelPtr model(new Model);
    model->SetLocalRect({0, 0}, {100, 100});
    // The model owns the recognizer.
    auto* leaf = new Leaf(model.get(), ObjRecognizer::Directions{false, true, false, false}, 30);
    const auto drag = [this](math::vector2 from, math::vector2 to) {
        m_mouse.Reset();
        Press(from);
        MoveTo(to);
        RunFrame();
        Release();
    };
    drag({500, 50}, {600, 50});
    EXPECT_TRUE(leaf->swipes.empty()) << "a swipe that begins beside the object must not count";
    drag({50, 50}, {10, 50});
    EXPECT_FALSE(leaf->IsRecognized()) << "a swipe in a direction that isn't allowed must not count";
    EXPECT_FALSE(m_mouse.IsTouchCaptured(0));
    drag({50, 50}, {200, 60});
    EXPECT_TRUE(leaf->IsRecognized());
    EXPECT_TRUE(m_mouse.IsTouchCaptured(0));
    EXPECT_EQ(leaf->swipes, (std::vector<int>{Recognizer::None, Recognizer::Right}));
}

TEST_F(RecognizerTest, HoldingStillIsRecognizedAfterItsTime)
{
    DelayRecognizer hold(1);
    Press({100, 100});
    MoveTo({103, 102});
    RunSeconds(0.9f);
    EXPECT_FALSE(hold.IsRecognized());
    RunSeconds(0.2f);
    EXPECT_TRUE(hold.IsRecognized());
    EXPECT_TRUE(m_mouse.IsTouchCaptured(0));
    Release();
    EXPECT_FALSE(hold.IsRecognized());

    Press({100, 100});
    MoveTo({105, 100});
    RunSeconds(2);
    EXPECT_FALSE(hold.IsRecognized()) << "a pointer that has moved too far must not count as held still";
}

class RotatorTest : public RecognizerTest
{
protected:
    RotatorTest()
    {
        m_wheel->SetLocalRect({-100, -100}, {100, 100});
        m_wheel->SetPosition({400, 300});
        m_rotator = std::make_unique<ObjRotator>(m_wheel.get(), 0.0f);
    }

    math::vector2 PointAt(float angle) const
    {
        return math::vector2(400, 300) + math::vector2(80, 0).Rotate(angle);
    }
    // Turns the wheel with a finger, and then lifts the finger. The turn is long enough for the rotator to
    // measure the speed.
    void Turn(float startAngle, float radiansPerSecond)
    {
        Press(PointAt(startAngle));
        for (int i = 1; i <= 12; ++i) {
            MoveTo(PointAt(startAngle + radiansPerSecond * m_frameTime * static_cast<float>(i)));
            RunFrame();
        }
        Release();
    }

    ModelPtr m_wheel{new Model};
    std::unique_ptr<ObjRotator> m_rotator;
};

TEST_F(RotatorTest, FollowsThePointerAndSlowsDownAfterTheRelease)
{
    Turn(0, 1);
    EXPECT_NEAR(m_rotator->GetAngle(), 0.2f, 0.02f);
    EXPECT_NEAR(m_rotator->GetAngularVelocity(), 1, 0.05f);
    EXPECT_FLOAT_EQ(m_wheel->GetRotation(), m_rotator->GetAngle());
    RunSeconds(0.75f);
    EXPECT_NEAR(m_rotator->GetAngularVelocity(), 0.5f, 0.05f);
    RunSeconds(1);
    EXPECT_EQ(m_rotator->GetAngularVelocity(), 0);
    EXPECT_NEAR(m_rotator->GetAngle(), 0.2f + 0.75f, 0.05f);
}

TEST_F(RotatorTest, StopsOnAStepHoweverFastItTurned)
{
    m_rotator->SetInertiaMode(ObjRotator::SnapToSteps);
    m_rotator->SetSnapCount(8);
    for (const float speed : {0.5f, 3.0f, 9.0f, -0.5f, -7.7f}) {
        Turn(0.3f, speed);
        RunSeconds(60);
        EXPECT_EQ(m_rotator->GetAngularVelocity(), 0) << speed;
        const float steps = m_rotator->GetAngle() / (pi / 4);
        EXPECT_NEAR(steps, std::round(steps), 1e-3f) << speed;
    }
}

TEST_F(RotatorTest, SnapsToItsTargetOnlyWhenItTurnsTowardsIt)
{
    m_rotator->SetAngleDegrees(179);
    m_rotator->SetInertiaMode(ObjRotator::SnapToTarget);
    m_rotator->SetSpinDownTime(0.5f);
    m_rotator->SetSnapStepDegrees(30);
    // The first turn leads away from the target, so the wheel doesn't snap. The second turn leads back
    // towards the target.
    Turn(0, -1);
    RunSeconds(2);
    Turn(0, 0.5f);
    RunSeconds(60);
    EXPECT_NEAR(std::abs(m_rotator->GetAngle()), 179 * pi / 180, 0.01f);
}

TEST_F(RotatorTest, APointerAtTheCentreOrAFrameOfLengthZeroDoesNotTurnIt)
{
    Press(PointAt(0));
    MoveTo({400, 300});
    RunFrame();
    SetFrameTime(0);
    MoveTo(PointAt(1));
    RunFrame();
    EXPECT_EQ(m_rotator->GetAngle(), 0);
    Release();
    EXPECT_TRUE(std::isfinite(m_rotator->GetAngularVelocity()));
}

class PanTest : public RecognizerTest
{
protected:
    PanTest()
    {
        m_content->AttachTo(m_root.get());
        m_pan = std::make_unique<MoveRecognizer>(m_content, m_content, math::vector2(0, 0),
                                                 math::vector2(-100, -50), 2000.0f, 1000.0f,
                                                 math::rect(0, 0, 1280, 720));
    }
    void DragBy(math::vector2 way)
    {
        Press({600, 300});
        for (int i = 1; i <= 10; ++i) {
            MoveTo(math::vector2(600, 300) + way * (static_cast<float>(i) / 10));
            RunFrame();
        }
        RunSeconds(1);
    }

    ModelPtr m_root{new Model};
    Model* m_content = new Model;
    std::unique_ptr<MoveRecognizer> m_pan;
};

TEST_F(PanTest, AShortDragIsNoPan)
{
    DragBy({12, 0});
    EXPECT_FALSE(m_mouse.IsTouchCaptured(0));
    EXPECT_EQ(m_content->GetPosition(), math::vector2(-100, -50));
}

TEST_F(PanTest, ATremblingFingerIsNoPanHoweverManyFramesSeeIt)
{
    Press({600, 300});
    for (int frame = 0; frame < 360; ++frame) {
        MoveTo({frame % 2 == 0 ? 602.0f : 598.0f, 300.0f});
        RunFrame();
    }
    EXPECT_FALSE(m_mouse.IsTouchCaptured(0));
}

TEST_F(PanTest, ContentFollowsThePointerAndComesBackIntoItsFrame)
{
    DragBy({-200, -100});
    EXPECT_TRUE(m_mouse.IsTouchCaptured(0));
    EXPECT_NEAR(m_content->GetPosition().x, -275, 30);
    Release();
    RunSeconds(2);
    EXPECT_NEAR(m_content->GetPosition().x, -275, 30);

    DragBy({600, 300});
    EXPECT_GT(m_content->GetPosition().x, 100)
        << "while the content is held, it must follow the pointer beyond its frame";
    Release();
    RunSeconds(2);
    EXPECT_NEAR(m_content->GetPosition().x, 0, 1);
    EXPECT_NEAR(m_content->GetPosition().y, 0, 1);
}

TEST_F(PanTest, AnItemDraggedToTheEdgeScrollsThePicture)
{
    ModelPtr item(new Model);
    item->SetLocalRect({-10, -10}, {10, 10});
    item->SetPosition({640, 360});
    m_pan->OnDragStarted(item.get());
    EXPECT_FALSE(m_pan->ScrollToShow(item.get(), {}, false))
        << "the item is in view, so the picture must not scroll";
    item->SetPosition({1270, 360});
    EXPECT_TRUE(m_pan->ScrollToShow(item.get(), {}, true));
    EXPECT_TRUE(m_pan->ScrollToShow(item.get(), {}, false));
    RunSeconds(2);
    EXPECT_LT(m_content->GetPosition().x, -130);
    EXPECT_NEAR(m_content->GetPosition().y, -50, 1);
}

TEST_F(RecognizerTest, WheelZoomsWithinItsRangeAboutTheFirstPoint)
{
    ZoomRecognizer zoom(1, 3);
    MoveTo({200, 100});
    const auto turn = [&](int notches) {
        for (int i = 0; i < std::abs(notches); ++i)
            m_mouse.AddWheelNotch(notches);
        RunFrame();
    };
    turn(2);
    float result[3] = {};
    zoom.GetResult(result, 3);
    EXPECT_EQ(result[0], 200);
    EXPECT_EQ(result[1], 100);
    EXPECT_FLOAT_EQ(result[2], 1.2f);

    MoveTo({700, 700});
    turn(100);
    zoom.GetResult(result, 3);
    EXPECT_EQ(result[0], 200);
    EXPECT_FLOAT_EQ(result[2], 3);

    zoom.ForbidZoomOut(true);
    turn(-5);
    EXPECT_FLOAT_EQ(zoom.GetZoom(), 3);
    zoom.Reset();
    EXPECT_FLOAT_EQ(zoom.GetZoom(), 3) << "the view must not jump at the next turn of the wheel";
}
} // namespace
