/*
 * Tests moves to a target, driven by the frames of a running application instead of direct updates
 * of the manager. A move is started by speed or by duration and belongs to an Animator, while
 * GetMover gives access to its pace and target. RunFrames without a frame time makes 60 frames a
 * second, so 30 frames are half of a 1 second move. The last two tests cover the inactive window
 * and the documented examples.
 */
#include "anim/AnimationTest.h"
#include "anim/Mover.h"
#include "render/Gfx.h"
#include "scene/Model.h"
#include "support/Examples.h"
#include "support/GameTest.h"

// Starts the application, whose frames move the node.
class MovementTest : public GameTest
{
protected:
    void SetUp() override
    {
        Start();
        m_node = new TransformNode;
        m_node->AttachTo(nullptr);
    }

    ref<TransformNode> m_node;
};

TEST_F(MovementTest, TakesTheSameTimeAtEveryFrameRate)
{
    for (const int rate : {30, 60, 240}) {
        m_node->SetPosition({0, 0});
        int arrived = 0;
        // The distance is sqrt(100 * 100 + 50 * 50) = 111.8034, so this speed takes 2 seconds.
        m_node->MoveToThen({100, 50}, 55.9017f, [&](TransformNode*) { ++arrived; });
        RunFrames(rate, 1.0f / static_cast<float>(rate));
        EXPECT_THAT(m_node->GetPosition(), IsAt(50, 25)) << rate;
        // Together with the first second this makes 1.9 seconds, just short of the arrival. The
        // next fifth of a second passes it.
        RunFrames(rate * 9 / 10, 1.0f / static_cast<float>(rate));
        EXPECT_EQ(arrived, 0) << rate;
        RunFrames(rate / 5, 1.0f / static_cast<float>(rate));
        EXPECT_EQ(arrived, 1) << rate;
        EXPECT_EQ(m_node->GetPosition(), math::vector2(100, 50)) << rate;
    }
}

TEST_F(MovementTest, ANewMoveStartsWhereTheLastOneWasInterrupted)
{
    m_node->MoveToIn({100, 0}, 1.0f);
    RunFrames(30);
    // A speed of 0 starts no move but still ends the current one. Unlike an animation that is cut
    // short, the move leaves its node where it is instead of jumping to the end.
    EXPECT_EQ(m_node->MoveTo({0, 100}, 0.0f), nullptr);
    EXPECT_THAT(m_node->GetPosition(), IsAt(50, 0));
    m_node->MoveToIn({50, 100}, 1.0f);
    EXPECT_THAT(m_node->GetPosition(), IsAt(50, 0));
    RunFrames(30);
    EXPECT_THAT(m_node->GetPosition(), IsAt(50, 50));
}

TEST_F(MovementTest, ANodeThatIsThereAlreadyStillArrives)
{
    int arrived = 0;
    const math::vector2 place = m_node->GetPosition();
    m_node->MoveToThen(place, m_node->GetMoveSpeed(place, 200, 0.5f, 2), [&](TransformNode*) { ++arrived; });
    RunFrames(2);
    EXPECT_EQ(arrived, 1);

    // Retarget reuses the speed of the last move, but a move of length 0 has none. The node must still
    // arrive.
    m_node->MoveToInThen(place, 1, [&](TransformNode*) { ++arrived; });
    m_node->GetMover()->Retarget(place, place);
    RunFrames(2);
    EXPECT_EQ(arrived, 2);
}

TEST_F(MovementTest, TheSpeedKeepsTheTimeWithinItsLimits)
{
    // The distance is 10, so speed 100 would take 0.1 seconds. A shortest time of 2 lowers it to
    // 10 / 2 = 5, a longest time of 0.05 raises it to 10 / 0.05 = 200, and 0 means no limit.
    const struct {
        float shortest, longest, speed;
    } cases[] = {{2, 0, 5}, {0, 0.05f, 200}, {0, 0, 100}, {0.05f, 0.2f, 100}};
    for (const auto& c : cases)
        EXPECT_FLOAT_EQ(m_node->GetMoveSpeed({10, 0}, 100, c.shortest, c.longest), c.speed) << c.shortest;
}

TEST_F(MovementTest, AMoverSlowsDownToAStopAndPausesWithItsAnimator)
{
    Animator* animator = m_node->MoveToIn({100, 0}, 1.0f);
    // Falling evenly from full speed to none within 0.5 seconds covers as much as 0.25 seconds at
    // full speed, which is 25 of the 100.
    m_node->GetMover()->RampDown(0.5f);
    RunFrames(60);
    EXPECT_NEAR(m_node->GetPosition().x, 25, 1);
    // Full speed is back almost at once, so only the pause holds the node during the next 60
    // frames.
    m_node->GetMover()->RampUp(0.001f);
    animator->SetPaused(true);
    RunFrames(60);
    EXPECT_NEAR(m_node->GetPosition().x, 25, 1);
    animator->SetPaused(false);
    RunFrames(30);
    EXPECT_NEAR(m_node->GetPosition().x, 75, 1);
}

TEST_F(MovementTest, AMoverTurnsBackInMidFlight)
{
    m_node->MoveToIn({100, 0}, 1.0f);
    RunFrames(30);
    m_node->GetMover()->SetTimeScale(-1, 0);
    RunFrames(15);
    EXPECT_THAT(m_node->GetPosition(), IsAt(25, 0));
    // Far more frames than the way back needs. The node stops at its start, and the move stays
    // alive there, so the same mover can be sent forward again.
    RunFrames(60);
    EXPECT_EQ(m_node->GetPosition(), math::vector2(0, 0));
    m_node->GetMover()->SetTimeScale(1, 0);
    RunFrames(61);
    EXPECT_EQ(m_node->GetPosition(), math::vector2(100, 0));
}

TEST_F(MovementTest, AnAnimationCanBendThePath)
{
    LoadXml(R"(<Splines aniname="arc"><Spline type="mod_position">
        <Point t="0" x="0" y="0"/><Point t="0.5" x="0.5" y="0.25"/><Point t="1" x="1" y="0"/></Spline></Splines>)");
    m_node->SetPosition({10, 10});
    // The keys are relative to the path: x runs along it, y to its side, both in units of its
    // length. Halfway, the node is 0.5 * 100 further down and 0.25 * 100 to the side, at (10 - 25,
    // 10 + 50).
    m_node->MoveToIn({10, 110}, 1.0f)->AddByName("arc");
    RunFrames(30);
    EXPECT_THAT(m_node->GetPosition(), IsAt(-15, 60));
    RunFrames(31);
    EXPECT_THAT(m_node->GetPosition(), IsAt(10, 110));
}

TEST_F(MovementTest, TheCallbackOfADestroyedSceneIsNotCalled)
{
    struct Scene : ref_object {
        void OnArrived(TransformNode*) { ++*arrived; }
        int* arrived;
    };
    // Lives outside the scene, so it can still be read after the scene is gone. It is not reset
    // between the rounds, which works because the dead scene comes first and must leave it at 0.
    int arrived = 0;
    for (const bool alive : {false, true}) {
        auto scene = std::make_unique<Scene>();
        scene->arrived = &arrived;
        m_node->MoveToWithCallback({1, 1}, 0.1f, &Scene::OnArrived, scene.get());
        if (!alive)
            scene.reset();
        RunFrames(10);
        EXPECT_EQ(arrived, alive);
    }
}

// Start with graphics, because OnActivate(false) does nothing without them.
TEST_F(GameTest, NothingMovesWhileTheWindowIsInactive)
{
    StartWithPictures();
    auto* node = new TransformNode;
    node->AttachTo(nullptr);
    node->MoveToIn({100, 0}, 1.0f);
    RunFrames(30);
    Application::Current()->OnActivate(false);
    RunFrames(120);
    // The 120 inactive frames would have been enough to finish the move. Afterwards it continues
    // from 50 without catching up.
    EXPECT_THAT(node->GetPosition(), IsAt(50, 0));
    Application::Current()->OnActivate(true);
    RunFrames(15);
    EXPECT_THAT(node->GetPosition(), IsAt(75, 0));
}

TEST_F(GameTest, TheExamplesOfAnimationsDoWhatThePageSays)
{
    Start();
    for (const std::string& example : GetExamples("Splines"))
        ASSERT_TRUE(LoadXml(example));
    auto* panel = new TransformNode;
    panel->AttachTo(nullptr);
    auto* ball = new TransformNode;
    ball->SetName("ball");
    ball->AttachTo(panel);

    panel->PlayAnimation("ex_move");
    RunSeconds(0.25f);
    EXPECT_THAT(ball->GetPosition(), IsAt(50, 0));
    RunSeconds(0.25f);
    EXPECT_THAT(ball->GetPosition(), IsAt(100, 0));
    RunSeconds(0.75f);
    EXPECT_THAT(ball->GetPosition(), IsAt(100, 25));
    // This brings the total to 2.25 seconds. The 2 second path has begun again and is back at its
    // place of 0.25 seconds.
    RunSeconds(1);
    EXPECT_THAT(ball->GetPosition(), IsAt(50, 0));

    Model* model = Model::Create(nullptr);
    model->PlayAnimation("ex_in");
    RunSeconds(0.15f);
    // The top byte of the colour is the alpha, here about half of 255.
    EXPECT_NEAR(model->GetColor() >> 24, 127, 1);
}
