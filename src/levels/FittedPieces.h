#pragma once

#include "adventure/scene/advAdventure.h"
#include "game/profile/Profile.h"
#include "scene/ShowNode.h"

// Shows in a scene how its jigsaw was left. The picture "bg_piece_7" is there once the jigsaw's "item_7" is
// in its place, and "bg_loose_7" until then.
inline void ShowFittedPieces(const advAdventure& scene, const std::string& jigsaw)
{
    const auto show = [&](const std::string& prefix, bool fitted) {
        for (Model* picture : scene.FindObjects(prefix + "*")) {
            const std::string piece = "item_" + picture->GetName().substr(prefix.size());
            Show(picture, (Profile::Instance().GetLocalInt(piece, jigsaw) > 0) == fitted);
        }
    };
    show("bg_piece_", true);
    show("bg_loose_", false);
}
