// Plays the real game with many threads at once: for films, music, sounds and the blur behind a close-up.
// This test has its own folder, so that the build for the thread sanitizer stays small.
#include "audio/SoundManager.h"
#include "support/ShellTest.h"

#include <cstdlib>

namespace {
class StoryThreads : public ShellTest
{
protected:
    void SetUp() override
    {
        setenv("ALSOFT_DRIVERS", "null", 1);
        StartShell({.pictures = true,
                    .width = 160,
                    .height = 90,
                    .commandLine = "-testAUTO SE",
                    .realChapters = true});
    }
};
} // namespace

TEST_F(StoryThreads, PlayTheFirstTwoChaptersTogether)
{
    SetWaitingFrame(0.2f);
    ASSERT_TRUE(RunUntil([] { return GetPlace().starts_with("Sisters_"); }, 600))
        << "Automatic play is stuck in " << GetPlace();
    EXPECT_TRUE(SoundManager::Instance().GetDevice());
    EXPECT_TRUE(HasLogged("Zoom effect: Blur all time"));
    EXPECT_THAT(GetLogProblems(), testing::IsEmpty());
}
