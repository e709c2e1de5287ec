#pragma once

#include "adventure/scene/advAdventure.h"
#include "game/profile/Profile.h"
#include "scene/ShowNode.h"

// Shows the pieces of a puzzle in a scene, as the player has left them. For each piece, the puzzle saves a
// value such as "item_7", which is above 0 once the piece is in its place. The scene shows the picture
// "bg_loose_7" until then, and "bg_piece_7" afterwards. If `replaced` is set, hides both pictures, because
// another picture has replaced all pieces.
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
