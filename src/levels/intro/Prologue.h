#pragma once

#include "game/CheatNames.h"
#include "game/GameCreator.h"
#include "shell/story/krAdventure.h"
#include "shell/story/krGameManager.h"

// What the places of the chapter Intro share.

// Also set for an expert, who is never asked.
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

// Automatic play presses no buttons by itself.
inline bool IsPlayedAutomatically()
{
    return krGameManager::Instance().IsCheatActive(CHEAT_AUTO_PLAY);
}
