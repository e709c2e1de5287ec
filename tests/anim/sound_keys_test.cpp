/*
 * Tests the sound keys of animations by counting the instances that still play. The fixture loads
 * a one-shot sound "hit" and a looped sound "hum" into a device that does not advance by itself,
 * so the count tells what was started and not stopped again. The tests cover normal ends, cuts,
 * loops and restarts from inside an event.
 */
#include "anim/AnimationTest.h"
#include "audio/SoundManager.h"
#include "support/Paths.h"

class SoundKeysTest : public AnimationTest
{
protected:
    SoundKeysTest()
    {
        // This device only advances when a test renders its output. So a sound plays until it is stopped.
        SoundManager::Instance().SetDevice(AudioDevice::OpenLoopback(44100));
        for (const bool looped : {false, true}) {
            SoundEntry sound;
            sound.looped = looped;
            sound.instanceCount = 9;
            SoundManager::Instance().LoadSound(sound, looped ? "hum" : "hit", TestData("/sound/tone.ogg"));
        }
    }
    ~SoundKeysTest() override
    {
        // The animations go first, while the sound manager they play through still exists. The
        // base destructor releases the node after both.
        AnimationManager::Destroy();
        SoundManager::Destroy();
    }

    static int CountPlaying()
    {
        int playing = 0;
        // Two sounds with 9 instances each give the numbers 1 to 18.
        for (int instance = 1; instance <= 18; ++instance)
            playing += SoundManager::Instance().IsPlaying(instance);
        return playing;
    }
};

TEST_F(SoundKeysTest, PlayWhenTheirTimeHasComeAndStopWithTheAnimation)
{
    const struct {
        const char* time;
        const char* sound;
        float cutAfter; // 0: the animation plays to its end
        // A one-shot sound outlives the normal end of its animation, but a cut stops it, and the
        // looped "hum" stops in either case. A key at 1, the very end, is not played, nor is one
        // that a cut skips.
        int playing;
    } cases[] = {
        {"0", "hit", 0, 1},      {"0.2", "hit", 0, 1},    {"0.97", "hit", 0, 1}, {"1", "hit", 0, 0},
        {"0.2", "hit", 0.5f, 0}, {"0.7", "hit", 0.5f, 0}, {"0.2", "hum", 0, 0},  {"0.2", "none", 0, 0},
    };
    for (const auto& c : cases) {
        Load(FormatString(
            R"(<Splines aniname="play"><Spline type="sound"><Point t="%s" x="%s"/></Spline></Splines>)",
            c.time, c.sound));
        m_node->PlayAnimation("play");
        if (c.cutAfter > 0) {
            Run(c.cutAfter, 10);
            m_node->RemoveAnimators();
        }
        Run(1.2f, 10);
        EXPECT_EQ(CountPlaying(), c.playing) << c.time << " " << c.sound << " " << c.cutAfter;
        // Silence this case, or its sounds would be counted in the next one.
        for (int instance = 1; instance <= 18; ++instance)
            SoundManager::Instance().Stop(instance);
    }
}

TEST_F(SoundKeysTest, PlayInEveryRoundOfALoop)
{
    Load(R"(<Splines aniname="play" loop="true"><Spline type="sound">
        <Point t="0" x="hit"/><Point t="0.97" x="hit"/></Spline></Splines>)");
    m_node->PlayAnimation("play");
    Run(2.5f, 10);
    // The key at 0 plays at 0, 1 and 2 seconds and the key at 0.97 in the two finished rounds: 3 +
    // 2 = 5.
    EXPECT_EQ(CountPlaying(), 5);
}

TEST_F(SoundKeysTest, PlayAfterAnEventRestartsAnAnimationThatWasCutShort)
{
    Load(R"(<Splines aniname="play">
        <Spline type="sound"><Point t="0" x="hum"/><Point t="0.6" x="hit"/></Spline>
        <Spline type="event"><Point t="0.5" x="event1"/><Point t="0.8" x="event2"/></Spline></Splines>)");
    m_node->PlayAnimation("play");
    Run(0.2f, 10);
    m_onEvent = [this] {
        // OnEvent has already stored the event, so a size of 1 means the first one. Later events
        // do not restart anything.
        if (m_events.size() == 1)
            m_node->PlayAnimation("play");
    };
    AnimationManager::Instance().RemoveAnimator(m_node.Get());
    EXPECT_THAT(m_events, testing::ElementsAre(1));
    // The first "hum" was stopped by the cut, and the restarted animation starts its own only with
    // the next frames.
    EXPECT_EQ(CountPlaying(), 0);

    Run(0.9f, 10);
    EXPECT_THAT(m_events, testing::ElementsAre(1, 1, 2));
    EXPECT_EQ(CountPlaying(), 2);
}

TEST_F(SoundKeysTest, RestartingFromEveryEventDoesNotRecurseForEver)
{
    Load(R"(<Splines aniname="play"><Spline type="event">
        <Point t="0.5" x="event1"/><Point t="0.8" x="event2"/></Spline></Splines>)");
    m_node->PlayAnimation("play");
    m_onEvent = [this] { m_node->PlayAnimation("play"); };
    // Sends event1, whose handler starts the animation again. If that start were cut short in
    // turn, it would send event1 once more, and so on without end.
    AnimationManager::Instance().RemoveAnimator(m_node.Get());
    // Keeps events sent during the teardown from starting the animation again.
    m_onEvent = nullptr;
    EXPECT_THAT(m_events, testing::ElementsAre(1));
}
