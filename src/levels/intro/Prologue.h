#pragma once

#include "game/CheatNames.h"
#include "game/GameCreator.h"
#include "shell/story/krAdventure.h"
#include "shell/story/krGameManager.h"

// Constants and functions that the scenes of the chapter Intro share.

// Set if the player has declined the tutorial. Also set at the difficulty Expert, where the player isn't
// asked about it.
inline constexpr char TUTORIAL_DECLINED[] = "intro_tutorial_skiped";
inline constexpr char KNOCKING[] = "Intro_knock_x6";

inline void AddKnocking(krAdventure& scene)
{
    scene.AddAmbientSound(KNOCKING, 5, 20, false, 0.3f);
}

inline bool IsExpert()
{
    return krGameManager::Instance().GetGameDifficulty() == krGameManager::EXPERT;
}

// True while the game plays itself. It then presses no buttons, so the code must run their actions.
inline bool IsPlayedAutomatically()
{
    return krGameManager::Instance().IsCheatActive(CHEAT_AUTO_PLAY);
}
