/*
 * Checks the key curves by themselves, then whole animations: how XML turns into changes of a
 * node, and what happens when an animation ends, loops, pauses, is replaced or is cut short.
 * PlayAnimation applies the values of time 0 at once, and Run moves on from there. The later tests
 * destroy nodes or restart animations from inside a callback, while the manager is still busy with
 * the same Animator. They pin down which events still arrive and what is left playing.
 */
#include "anim/AnimationTest.h"

#include "anim/animCurve.h"

using testing::ElementsAre;

TEST(AnimationCurve, GivesTheValueOfATime)
{
    math::animCurve<float> curve;
    curve.AddKey(0.5f, 20.0f);
    curve.AddKey(0.0f, 10.0f);
    curve.AddKey(1.0f, 0.0f);
    // The keys were added out of order, but the lookups go by time. At 0.49 the linear value is 10
    // + 10 * 0.98 = 19.8, while step holds the last key reached. Outside the keys both return the
    // value at the nearer end.
    curve.Sort();
    const struct {
        float time, linear, step;
    } cases[] = {{-1, 10, 10},   {0, 10, 10},     {0.25f, 15, 10}, {0.49f, 19.8f, 10},
                 {0.5f, 20, 20}, {0.75f, 10, 20}, {1, 0, 0},       {1.5f, 0, 0}};
    for (const auto& c : cases) {
        EXPECT_FLOAT_EQ(curve.GetLinear(c.time), c.linear) << c.time;
        EXPECT_FLOAT_EQ(curve.GetStep(c.time), c.step) << c.time;
    }
}

TEST(AnimationCurve, RoundsWholeNumbersAndColoursDown)
{
    math::animCurve<int> numbers;
    numbers.AddKey(0.0f, 0);
    numbers.AddKey(1.0f, -3);
    // The middle is -1.5, and cutting off its fraction toward zero gives -1.
    EXPECT_EQ(numbers.GetLinear(0.5f), -1);

    math::animCurve<std::uint32_t> colors;
    colors.AddKey(0.0f, 0x00000000);
    colors.AddKey(1.0f, 0xFFFFFFFF);
    // The four bytes are blended separately: 127.5 becomes 127, which is 0x7F. Blending the colour
    // as one number would give 0x7FFFFFFF.
    EXPECT_EQ(colors.GetLinear(0.5f), 0x7F7F7F7Fu);
    EXPECT_EQ(colors.GetLinear(1.0f), 0xFFFFFFFFu);
}

TEST(AnimationCurve, TwoKeysOfOneTimeMakeAJump)
{
    math::animCurve<float> curve;
    // Gives the keys (0, 0), (0.5, 1), (0.5, 5) and (1, 6).
    for (const float value : {0.0f, 1.0f, 5.0f, 6.0f})
        curve.AddKey(value == 1.0f || value == 5.0f ? 0.5f : value / 6.0f, value);
    // Sort has to leave the two keys at 0.5 in the order they were added. The curve then climbs to
    // 1 just before 0.5 and goes on from 5 at 0.5 itself.
    curve.Sort();
    EXPECT_NEAR(curve.GetLinear(0.4999f), 1.0f, 0.01f);
    EXPECT_FLOAT_EQ(curve.GetLinear(0.5f), 5.0f);
}

// --- From a document to a node ---

constexpr char moveAndTurn[] = R"(<Splines aniname="go">
    <Spline type="position" time="2"><Point f="0" x="0" y="0"/><Point f="10" x="100" y="0"/><Point f="40" x="100" y="50"/></Spline>
    <Spline type="scale" name="wheel"><Point t="0" x="1"/><Point t="1" x="3"/></Spline>
    <Spline type="rotation" name="wheel"><Point t="0" x="0"/><Point t="1" x="2"/></Spline>
</Splines>)";

TEST_F(AnimationTest, MovesANodeAndItsChildren)
{
    Load(moveAndTurn);
    TransformNode* wheel = AddChild("wheel");
    m_node->PlayAnimation("go");
    Run(0.25f, 60);
    // Frame 10 of 40 in a 2 second spline lies at 0.5 seconds, so 0.25 seconds is half of the
    // first stretch.
    EXPECT_THAT(m_node->GetPosition(), IsAt(50, 0));
    Run(1.0f, 60);
    EXPECT_THAT(m_node->GetPosition(), IsAt(100, 25));
    // Here t is a share of the whole 2 seconds: 1.25 / 2 = 0.625, so the scale is 1 + 2 * 0.625 =
    // 2.25 and the rotation 2 * 0.625 = 1.25. Without a y, the scale uses x for both axes.
    EXPECT_THAT(wheel->GetScale(), IsAt(2.25, 2.25));
    EXPECT_NEAR(wheel->GetRotation(), 1.25f, 0.001f);
}

TEST_F(AnimationTest, KeepsItsPaceAndEndsExactlyAtEveryFrameRate)
{
    Load(moveAndTurn);
    TransformNode* wheel = AddChild("wheel");
    for (const int rate : {15, 30, 60, 240}) {
        int ended = 0;
        m_node->PlayAnimationThen("go", [&](TransformNode* node) { ended += node == m_node.Get(); });
        Run(1.0f, rate);
        // One second is a third of the way from 0.5 to 2 seconds, and 50 / 3 = 16.667.
        EXPECT_THAT(m_node->GetPosition(), IsAt(100, 16.667)) << rate;
        Run(0.9f, rate);
        EXPECT_EQ(ended, 0) << rate;
        Run(0.2f, rate);
        EXPECT_EQ(ended, 1) << rate;
        // Compared exactly, because the last frame has to land on the final key even when it
        // overshoots the 2 seconds.
        EXPECT_EQ(m_node->GetPosition(), math::vector2(100, 50)) << rate;
        EXPECT_EQ(wheel->GetScale(), math::vector2(3, 3)) << rate;
        EXPECT_EQ(AnimationManager::Instance().FindAnimator(m_node.Get()), nullptr);
    }
    EXPECT_EQ(m_completed, 4);
}

TEST_F(AnimationTest, AKeyCanNameTheAnimationThatShapesTheMovementToIt)
{
    Load(R"(<Root>
        <Splines aniname="late"><Spline type="rotation">
            <Point t="0" x="0"/><Point t="0.8" x="0.1"/><Point t="1" x="1"/></Spline></Splines>
        <Splines aniname="go"><Spline type="position">
            <Point t="0" x="0"/><Point t="1" x="100" s="late"/></Spline></Splines>
        </Root>)");
    m_node->PlayAnimation("go");
    Run(0.4f, 10);
    // At 0.4 "late" gives 0.05, and this value takes the place of the linear progress: 100 * 0.05
    // = 5.
    EXPECT_THAT(m_node->GetPosition(), IsAt(5, 0));
    Run(0.4f, 10);
    EXPECT_THAT(m_node->GetPosition(), IsAt(10, 0));
}

TEST_F(AnimationTest, ALaterAnimationOfTheSameNameReplacesOneThatStillPlays)
{
    Load(moveAndTurn);
    m_node->PlayAnimation("go");
    const int index = AnimationManager::Instance().FindAnimation("go");
    Load(R"(<Splines aniname="go"><Spline type="position"><Point t="0" x="7"/></Spline></Splines>)");
    // The running Animator goes on with the definition it started with, although the name and its
    // index now stand for the new one.
    Run(0.25f, 60);
    EXPECT_THAT(m_node->GetPosition(), IsAt(50, 0));
    EXPECT_EQ(AnimationManager::Instance().FindAnimation("go"), index);
    m_node->PlayAnimation("go");
    EXPECT_THAT(m_node->GetPosition(), IsAt(7, 0));
}

TEST_F(AnimationTest, AnUnknownAnimationStillEndsAfterItsTime)
{
    int ended = 0;
    // No keys exist to take a length from, so the 0.5 seconds given here decide when the callback
    // comes.
    m_node->PlayAnimationThen("nothing", 0.5f, [&](TransformNode*) { ++ended; });
    Run(0.4f, 60);
    EXPECT_EQ(ended, 0);
    Run(0.2f, 60);
    EXPECT_EQ(ended, 1);
}

TEST_F(AnimationTest, ALoopContinuesWhileOtherAnimationsOfTheAnimatorEnd)
{
    Load(R"(<Root>
        <Splines aniname="loop" loop="true"><Spline type="position"><Point t="0" x="0"/><Point t="1" x="100"/></Spline></Splines>
        <Splines aniname="once"><Spline type="rotation"><Point t="0" x="0"/><Point t="1" x="3"/></Spline></Splines>
        </Root>)");
    int ended = 0;
    Animator* animator = m_node->PlayAnimationThen("loop", [&](TransformNode*) { ++ended; });
    animator->AddByName("once");
    Run(2.25f, 60);
    EXPECT_EQ(ended, 1);
    EXPECT_FLOAT_EQ(m_node->GetRotation(), 3.0f);
    // 2.25 seconds are two full rounds of the loop and a quarter of the third, while the rotation
    // rests on its last key.
    EXPECT_THAT(m_node->GetPosition(), IsAt(25, 0));
}

TEST_F(AnimationTest, APausedAnimationDoesNotMoveItsNode)
{
    Load(moveAndTurn);
    Animator* animator = m_node->PlayAnimation("go");
    animator->SetPaused(true);
    m_node->SetPosition({33, 44});
    Run(0.5f, 60);
    EXPECT_THAT(m_node->GetPosition(), IsAt(33, 44));
    animator->SetPaused(false);
    Run(0.25f, 60);
    // The paused time does not count, and the animation overwrites the position set meanwhile,
    // because its keys are absolute.
    EXPECT_THAT(m_node->GetPosition(), IsAt(50, 0));
}

TEST_F(AnimationTest, AnAnimationThatIsCutShortJumpsToItsEnd)
{
    Load(moveAndTurn);
    int ended = 0;
    m_node->PlayAnimationThen("go", [&](TransformNode*) { ++ended; });
    Run(0.5f, 60);
    m_node->RemoveAnimators();
    // Removing the animators applies the last keys, but the callback is not called, neither now
    // nor later.
    EXPECT_THAT(m_node->GetPosition(), IsAt(100, 50));
    Run(2.0f, 60);
    EXPECT_EQ(ended, 0);
}

// --- Events ---

constexpr char threeEvents[] = R"(<Splines aniname="tell"%s><Spline type="event">
    <Point t="0.1" x="event1"/><Point t="0.5" x="event2"/><Point t="0.97" x="event3"/></Spline></Splines>)";

TEST_F(AnimationTest, EventsComeOnceAndInTimeWhateverTheFrameRate)
{
    Load(FormatString(threeEvents, ""));
    for (const int rate : {10, 60, 240}) {
        m_events.clear();
        m_node->PlayAnimation("tell");
        EXPECT_THAT(m_events, ElementsAre());
        Run(0.5f, 10);
        EXPECT_THAT(m_events, ElementsAre(1, 2));
        // At 10 frames per second the time steps from 0.9 to 1.0, so the frame that passes 0.97
        // has to send event3. The run goes on beyond the end to show that nothing is sent twice.
        Run(1.0f, rate);
        EXPECT_THAT(m_events, ElementsAre(1, 2, 3)) << rate;
    }
}

TEST_F(AnimationTest, ALoopSendsItsEventsInEveryRound)
{
    Load(FormatString(threeEvents, R"( loop="true")"));
    for (const int rate : {12, 60}) {
        m_node->PlayAnimation("tell");
        // Clear after PlayAnimation, not before. The loop of the previous rate still plays at that
        // point, and cutting it short can send events that do not belong to this count.
        m_events.clear();
        Run(2.75f, rate);
        EXPECT_THAT(m_events, ElementsAre(1, 2, 3, 1, 2, 3, 1, 2)) << rate;
    }
}

// --- Callbacks may destroy anything ---

TEST_F(AnimationTest, TheEndMayDeleteTheNode)
{
    Load(moveAndTurn);
    // This destroys the node while the manager is still handling the end of its animation.
    m_node->PlayAnimationThen("go", [](TransformNode* node) { node->Release(); });
    Run(2.1f, 60);
    EXPECT_FALSE(m_node);
}

TEST_F(AnimationTest, TheEndMayStartTheNextOne)
{
    Load(moveAndTurn);
    // The time argument stretches or squeezes the whole animation. The first one uses up 0.5
    // seconds, so the second is halfway through its 1.0, which matches second 1 of the 2 in the
    // document.
    m_node->PlayAnimationThen("go", 0.5f, [&](TransformNode* node) { node->PlayAnimation("go", 1.0f); });
    Run(1.0f, 60);
    EXPECT_THAT(m_node->GetPosition(), IsAt(100, 16.667));
    EXPECT_EQ(m_completed, 1);
}

TEST_F(AnimationTest, AnEventMayDeleteTheNodeOrReplaceWhatPlays)
{
    // Put the two events between the other splines. Their callbacks then run while the Animator still has to
    // apply the last spline.
    Load(R"(<Splines aniname="tell">
        <Spline type="position"><Point t="0" x="0"/><Point t="1" x="100"/></Spline>
        <Spline type="event"><Point t="0.5" x="event1"/><Point t="0.5" x="event2"/></Spline>
        <Spline type="rotation"><Point t="0" x="0"/><Point t="1" x="1"/></Spline></Splines>)");
    m_node->PlayAnimation("tell");
    m_onEvent = [this] {
        m_onEvent = nullptr;
        m_node->PlayAnimation("tell");
    };
    Run(0.6f, 60);
    // The restart came at 0.5, so x is near 10 after another 0.1 seconds. A value near 60 would
    // mean that the replaced animation was still moving the node.
    EXPECT_LT(m_node->GetPosition().x, 15.0f);

    m_onEvent = [this] { m_node->Release(); };
    Run(0.6f, 60);
    EXPECT_FALSE(m_node);

    // An event at the very start may destroy the node. Then there is no Animator to return.
    Load(R"(<Splines aniname="now"><Spline type="event"><Point t="0" x="event1"/></Spline></Splines>)");
    m_node = new TransformNode;
    EXPECT_EQ(m_node->PlayAnimation("now"), nullptr);
    EXPECT_FALSE(m_node);
}

TEST_F(AnimationTest, AnAnimationStartedDuringItsNodesDestructionEndsWithTheNode)
{
    Load(FormatString(threeEvents, ""));
    m_node->PlayAnimation("tell");
    m_onEvent = [this] {
        m_onEvent = nullptr;
        m_node->PlayAnimation("tell");
    };
    TransformNode* address = m_node.Get();
    // Destroying the node cuts "tell" short and so sends an event, whose handler plays "tell"
    // again on the dying node.
    m_node->Release();
    EXPECT_EQ(AnimationManager::Instance().FindAnimator(address), nullptr);
    // Drop what the destruction sent, so that the run below shows only what a leftover Animator
    // would send.
    m_events.clear();
    Run(2.0f, 60);
    EXPECT_THAT(m_events, ElementsAre());
}

// The tests cut this animation short before its event. The event is then sent at once.
constexpr char late[] =
    R"(<Splines aniname="late"><Spline type="event"><Point t="0.5" x="event1"/></Spline></Splines>)";

TEST_F(AnimationTest, ANodeIsDestroyedOnceAndCannotBeAttachedMeanwhile)
{
    Load(late);
    const ref<TransformNode> other = new TransformNode;
    AddChild("child")->PlayAnimation("late");
    m_onEvent = [&] {
        // The child's event arrives during the destruction of m_node. Raising and lowering the
        // count at this point must not start a second destruction.
        m_node->AddRef();
        m_node->Release();
        m_node->AttachTo(other.Get());
    };
    m_node->Release();
    EXPECT_THAT(m_events, ElementsAre(1));
    EXPECT_FALSE(m_node);
    EXPECT_EQ(other->GetFirstChild(), nullptr);
    other->Release();
}

TEST_F(AnimationTest, AnEventMayCancelAMoveBeforeItBegins)
{
    Load(late);
    Load(R"(<Splines aniname="later"><Spline type="event"><Point t="0.5" x="event2"/></Spline></Splines>)");
    m_node->PlayAnimation("late");
    m_onEvent = [this] {
        // MoveTo cuts short "later" too, so its event is sent as well. The handler of that event then cancels
        // the move.
        m_onEvent = [this] { m_node->RemoveAnimators(); };
        m_node->PlayAnimation("later");
    };
    // Both events are sent before MoveTo returns: event1 when it cuts "late" short, then event2
    // when it cuts "later" short. No move is left by then, hence the null.
    EXPECT_EQ(m_node->MoveTo({9.0f, 9.0f}, 5.0f), nullptr);
    EXPECT_THAT(m_events, ElementsAre(1, 2));
}

// --- Special kinds of animations ---

TEST_F(AnimationTest, ShowActsOnTheNodesOwnFlag)
{
    Load(R"(<Splines aniname="hide"><Spline type="show"><Point t="0" x="0"/></Spline></Splines>)");
    TransformNode* child = AddChild("child");
    m_node->SetVisible(false);
    child->PlayAnimation("hide");
    // Under a hidden parent the child could not be seen anyway. Showing the parent again proves
    // that the child's own flag was cleared.
    m_node->SetVisible(true);
    EXPECT_FALSE(child->IsVisible());
}

TEST_F(AnimationTest, WithScaledRotationTheTagScalesTheAngle)
{
    Load(R"(<Splines aniname="turn"><Spline type="rotation"><Point t="0" x="2"/></Spline></Splines>)");
    // The factor is the tag divided by 1000: 2 * 500 / 1000 = 1 and 2 * -250 / 1000 = -0.5. A tag
    // of 0 leaves the angle as it is.
    const struct {
        bool scaled;
        int tag;
        float angle;
    } cases[] = {{false, 500, 2}, {true, 500, 1}, {true, 0, 2}, {true, -250, -0.5f}};
    for (const auto& c : cases) {
        TransformNode* node = AddChild("node");
        if (c.scaled)
            node->AddFlags(TransformNode::ScaledRotation);
        node->SetTag(c.tag);
        node->PlayAnimation("turn");
        EXPECT_FLOAT_EQ(node->GetRotation(), c.angle) << c.tag;
    }
}

TEST_F(AnimationTest, FindsTheTimeOfTheNearestPointWithoutMovingTheNode)
{
    Load(
        R"(<Splines aniname="track"><Spline type="position"><Point t="0" x="0"/><Point t="1" x="100"/></Spline></Splines>)");
    m_node->PlayAnimation("track")->SetPaused(true);
    m_node->SetPosition({1, 2});
    math::vector2 place;
    // The track runs along y = 0, so the place nearest to (25, 40) is (25, 0), a quarter of the
    // way.
    EXPECT_NEAR(AnimationManager::Instance().FindAnimationTimeNear(m_node.Get(), 25, 40, place), 0.25f,
                0.001f);
    EXPECT_NEAR(place.x, 25.0f, 0.1f);
    EXPECT_THAT(m_node->GetPosition(), IsAt(1, 2));
}
