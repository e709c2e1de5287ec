#pragma once

#include "game/GameCreator.h"
#include "game/ValueNames.h"
#include "game/profile/Profile.h"
#include "scene/ShowNode.h"
#include "shell/story/krAdventure.h"

// What the scenes and puzzles of the chapter Gate tell each other, in global values.
inline constexpr char BOARDS_OFF[] = "Gate_boards_tearoff";
inline constexpr char MAILBOX_OPEN[] = "Gate_mailbox_opened";
inline constexpr char PORCH_SEEN[] = "gate_porch_porch1_played";
inline constexpr char HOLLY_IN[] = "Gate_dummy_holly_tipped";
inline constexpr char HEATHER_IN[] = "Gate_dummy_heather_tipped";
inline constexpr char DOOR_SOLVED[] = "Gate_door_minigame_finished";

// The chapter has no diary of its own.
inline constexpr char GATE_DIARY[] = "Sisters";

// The gate's boards come off one by one. Of these nodes "bg_board1" and the like show that with their number;
// one without a number shows all of them.
inline void ShowBoards(krAdventure& scene, const char* nodes, bool nailed)
{
    for (Model* board : scene.FindObjects(nodes)) {
        const char number = board->GetName().back();
        const bool isOne = number >= '0' && number <= '9';
        Show(board, IsSet(isOne ? std::string("gate_zone_board") + number : BOARDS_OFF) != nailed);
    }
}

inline void AddForestSounds(krAdventure& scene)
{
    scene.AddSound("Gate_Forest_Loop");
    scene.AddOutdoorAmbience();
}
