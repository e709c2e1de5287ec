#pragma once

#include "game/GameCreator.h"
#include "game/ValueNames.h"
#include "game/profile/Profile.h"
#include "scene/ShowNode.h"
#include "shell/story/krAdventure.h"

// Global values that the scenes and puzzles of the chapter Gate share.
inline constexpr char BOARDS_OFF[] = "Gate_boards_tearoff";
inline constexpr char MAILBOX_OPEN[] = "Gate_mailbox_opened";
inline constexpr char PORCH_SEEN[] = "gate_porch_porch1_played";
inline constexpr char HOLLY_IN[] = "Gate_dummy_holly_tipped";
inline constexpr char HEATHER_IN[] = "Gate_dummy_heather_tipped";
inline constexpr char DOOR_SOLVED[] = "Gate_door_minigame_finished";

// The chapter Gate uses the diary of the chapter Sisters.
inline constexpr char GATE_DIARY[] = "Sisters";

// Shows pictures of the gate's boards, which the player tears off one by one. If `nailed` is true, a picture
// is visible until its board has been torn off. Otherwise, the picture is hidden until then. A node such as
// "bg_board1" shows one board, and a node without a number shows all boards.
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
