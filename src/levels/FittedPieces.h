#pragma once

#include "adventure/scene/advAdventure.h"
#include "game/profile/Profile.h"
#include "scene/ShowNode.h"

// Shows in a scene how a puzzle was left that lies there. The picture "bg_piece_7" is there while the value
// "item_7" that the puzzle has saved is above 0, and "bg_loose_7" while it isn't. Neither is when another
// picture has taken the place of all.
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
