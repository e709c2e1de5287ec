#pragma once

#include "adventure/scene/advAdventure.h"
#include "game/profile/Profile.h"
#include "scene/ShowNode.h"

// Shows the pieces of a puzzle in a scene, as the player has left them. The picture "bg_piece_7" is visible
// while the puzzle's saved value "item_7" is above 0, for example because the piece is in its place.
// Otherwise, the picture "bg_loose_7" is visible. If `replaced` is true, hides both pictures, because another
// picture has replaced all pieces.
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
