#pragma once

#include "Require.h"
#include "Usage.h"
#include "audio/SoundManager.h"
#include "shell/menus/MainMenu.h"
#include "support/ShellTest.h"

// Plays the whole game automatically, with pictures and sound. Create only one in a process.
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

    // Plays until the game's end, or in a brief run until the first scene. Returns false if the game doesn't
    // get there, or has no sound.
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
