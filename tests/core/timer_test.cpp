#include "core/RunningTime.h"
#include "core/Timer.h"
#include "platform/System.h"

#include <gtest/gtest.h>

namespace {
class TimerTest : public testing::Test
{
protected:
    TimerTest()
    {
        System::SetFixedCounter(m_now);
        Timer::Destroy();
    }
    ~TimerTest() override
    {
        System::SetFixedCounter(-1);
        Timer::SetPlayback(false);
    }
    void Frame(double seconds)
    {
        Pass(seconds);
        Timer::Instance().Step();
    }
    // Lets time pass, and then calls GetRunningTime, as the other threads do.
    void RunOtherThread(double seconds)
    {
        Pass(seconds);
        GetRunningTime();
    }

private:
    void Pass(double seconds)
    {
        m_now += static_cast<std::int64_t>(seconds * 1e9);
        System::SetFixedCounter(m_now);
    }

    std::int64_t m_now = 1'000'000'000;
};

TEST_F(TimerTest, ALongFrameIsClamped)
{
    Timer& timer = Timer::Instance();
    // While a frame takes two seconds, the streaming thread keeps calling GetRunningTime.
    for (int i = 0; i < 100; ++i)
        RunOtherThread(0.02);
    Frame(0);
    // The mean of two values: the length of the last frame, and the average of the last 20 frames. The last
    // frame counts as 0.08 seconds. A new timer starts as if each earlier frame had taken 0.01 seconds.
    EXPECT_FLOAT_EQ(timer.GetDeltaTime(), (19 * 0.01f + 0.08f) / 40 + 0.04f);
    EXPECT_FLOAT_EQ(timer.GetRawDeltaTime(), 0.08f);
    EXPECT_FLOAT_EQ(timer.GetUnclampedRawDeltaTime(), 2);
    for (int i = 0; i < 20; ++i)
        Frame(1.0 / 60);
    EXPECT_NEAR(timer.GetDeltaTime(), 1.0 / 60, 1e-6);
    RunOtherThread(0.5);
    timer.Reset();
    EXPECT_FLOAT_EQ(timer.GetDeltaTime(), 0.01f);
    Frame(0.02);
    EXPECT_FLOAT_EQ(timer.GetUnclampedRawDeltaTime(), 0.02f);
}

TEST_F(TimerTest, NoTimePassesWhileTheWholeProgramIsSuspended)
{
    Timer& timer = Timer::Instance();
    RunOtherThread(0.02);
    // The program is suspended for 47 seconds, and later for 4 seconds. After the first suspension, the main
    // thread runs first. After the second, another thread does.
    Frame(47);
    EXPECT_FLOAT_EQ(timer.GetUnclampedRawDeltaTime(), 0.02f);
    RunOtherThread(0.02);
    RunOtherThread(4);
    RunOtherThread(0.02);
    Frame(0.01);
    EXPECT_FLOAT_EQ(timer.GetUnclampedRawDeltaTime(), 0.05f);
}

TEST_F(TimerTest, APlaybackSetsTheLengthOfEachFrame)
{
    Timer& timer = Timer::Instance();
    Timer::SetPlayback(true);
    timer.SetDeltaTime(0.02);
    Frame(30);
    EXPECT_FLOAT_EQ(timer.GetDeltaTime(), 0.02f);
    timer.SetDeltaTime(1);
    EXPECT_FLOAT_EQ(timer.GetDeltaTime(), 0.1f);
    // The first frame after the playback is measured as usual.
    Timer::SetPlayback(false);
    Frame(0.01);
    EXPECT_FLOAT_EQ(timer.GetUnclampedRawDeltaTime(), 0.01f);
}

TEST_F(TimerTest, TheCursorBlinksOnceASecond)
{
    Timer& timer = Timer::Instance();
    Timer::SetPlayback(true);
    std::string blinks;
    for (int i = 0; i < 20; ++i) {
        timer.SetDeltaTime(0.0999);
        Frame(0.1);
        blinks += timer.IsBlinkOn() ? '1' : '0';
    }
    EXPECT_EQ(blinks, "11111000001111110000");
}

TEST_F(TimerTest, OnlyTheTimeSourceAdvances)
{
    Timer::Instance().SetDeltaTime(0.05);
    const struct {
        const char* name;
        int source;
        float advanced;
    } cases[] = {{nullptr, -1, 1}, {"time", 0, 1.05f}, {"Time", 1, 1}};
    for (const auto& c : cases) {
        EXPECT_EQ(Timer::GetTimeSource(c.name), c.source);
        EXPECT_FLOAT_EQ(Timer::Instance().Advance(c.source, 1), c.advanced);
    }
}
} // namespace
