#pragma once

#include "Require.h"
#include "Usage.h"
#include "audio/SoundManager.h"
#include "shell/menus/MainMenu.h"
#include "support/ShellTest.h"

// The whole game as it plays itself, with pictures and sound. Once in a process.
class SelfPlay : public ShellTest
{
public:
    SelfPlay(int width, int height)
    {
        UseSilentSoundCard();
        StartShell({.pictures = true,
                    .width = width,
                    .height = height,
                    .commandLine = "-testAUTO SE -testAUTO CE",
                    .realChapters = true});
    }

    // False when it doesn't get to the end, or had no sound. The end of a brief one is the first scene.
    bool Play()
    {
        const auto isOver = [] {
            return IsBrief() ? CurrentLevel() != nullptr
                             : Profile::Instance().GetGlobalInt(GAME_OVER) == BONUS_FINISHED;
        };
        for (int frame = 0; frame < 200000 && !App::IsQuitting() && !isOver(); ++frame)
            Step();
        return isOver() && SoundManager::Instance().GetDevice();
    }

protected:
    virtual void Step() { RunFrames(1, 0.1f); }

private:
    void TestBody() override {}
};
