#pragma once

#include "adventure/scene/advAdventure.h"
#include "game/profile/Profile.h"
#include "scene/ShowNode.h"

// Shows in a scene how the player has left a puzzle. The puzzle saves a value such as "item_7" for each
// piece. While this value is above 0, the scene shows the picture "bg_piece_7", and otherwise "bg_loose_7".
// If `replaced` is set, it shows neither, because another picture has replaced all pieces.
inline void ShowFittedPieces(const advAdventure& scene, const std::string& puzzle, bool replaced = false)
{
    const auto show = [&](const std::string& prefix, bool fitted) {
        for (Model* picture : scene.FindObjects(prefix + "*")) {
            const std::string piece = "item_" + picture->GetName().substr(prefix.size());
            Show(picture, !replaced && (Profile::Instance().GetLocalInt(piece, puzzle) > 0) == fitted);
        }
    };
    show("bg_piece_", true);
    show("bg_loose_", false);
}
