#pragma once

#include "minigames/BoardNodes.h"
#include "minigames/PanelData.h"
#include "minigames/tracks/mgHanoiAdvanced.h"
#include "shell/krUnique.h"
#include "shell/story/krAdventure.h"
#include "shell/story/krGameManager.h"

// Shows the figures of the front door's lock where the player has left them in the puzzle. The scene's
// "bg_dummy_1" and "bg_slot_a" stand for the puzzle's "dummy_1" and "slot_a".
inline void PlaceDoorFigures(const krAdventure& scene)
{
    const char* start = mgHanoiAdvanced::GetStartAttribute(krGameManager::Instance().GetGameDifficulty());
    const krUnique* player = krUnique::Current();
    for (Model* figure : scene.FindObjects("bg_dummy_*")) {
        const std::string onBoard = GetNameOnBoard(*figure);
        std::string slot = ReadText(figure, start).value_or("");
        if (player && player->GetStringMap().contains(onBoard))
            slot = player->GetStringMap().at(onBoard);
        if (const Model* place = scene.FindObject("bg_" + slot))
            figure->SetPosition(place->GetPosition());
    }
}
